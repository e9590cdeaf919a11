/*
 * Fetches the pictures of mission boards as bundles, one for each name, and hands out a sprite
 * when its bundle has arrived. Load records a handle in bannerDict, IsLoadedBanner looks at those
 * handles, and GetSprite unpacks a sprite at its first use and keeps it there until Release.
 */
#include "screens/home/HomeMissionBanner.h"

#include "assets/AssetBundleManager.h"
#include "assets/ResourceSystem.h"
#include "assets/bundles/BundleNames.h"
#include "core/Global.h"
#include "engine/Log.h"

namespace Orvane {

static std::string ConvertToAssetBundleName(std::string_view resourceName) {
    std::string name(resourceName);
    for (char& letter : name) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    return resourceName.ends_with(".ab") ? name : name + ".ab";
}

void HomeMissionBanner::Load(const std::string& resourceName) {
    if (resourceName.empty() || bannerDict.contains(resourceName)) return;
    const std::string bundle = ConvertToAssetBundleName(resourceName);
    // A bundle that the server's index lacks gets no entry: it cannot hold up IsLoadedBanner, and
    // GetSprite answers null for it.
    if (!AssetBundleManager::Instance().serverIndex.Find(BundleNames::ToKey(bundle))) return;
    bannerDict[resourceName].handle = Global::resourceSystem().Request(bundle);
}

bool HomeMissionBanner::IsLoadedBanner() const {
    return std::ranges::all_of(bannerDict, [](const auto& one) { return one.second.handle->isSuccess; });
}

std::shared_ptr<const Sprite> HomeMissionBanner::GetSprite(const std::string& resourceName) {
    auto found = bannerDict.find(resourceName);
    if (found == bannerDict.end()) return nullptr;
    BannerSprite& banner = found->second;
    if (banner.sprite || !banner.handle->isSuccess) return banner.sprite;
    try {
        if (auto asset = std::dynamic_pointer_cast<SpriteAsset>(banner.handle->GetResource(resourceName))) banner.sprite = asset->sprite;
    } catch (const std::exception& damage) {
        LogWarning(std::string("A mission board has no picture: ") + damage.what());
    }
    return banner.sprite;
}

void HomeMissionBanner::Release() {
    // The map is emptied before the handles go back, so the destructor's Release after an earlier
    // one finds nothing.
    for (auto& [name, banner] : std::exchange(bannerDict, {})) banner.handle->Release();
}

}  // namespace Orvane
