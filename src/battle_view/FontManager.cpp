/*
 * Loads the materials for a battle's numbers from a bundle and looks them up by font id.
 * `RequestFontMaterialLoad` starts the load; the first lookup after it succeeds reads the whole
 * font table into a map, which serves later lookups until `Reset`.
 */
#include "battle_view/FontManager.h"

#include "assets/AssetMap.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "tables/Accessor.h"
#include "tables/Text.h"

namespace Orvane {

// As the bundle has it.
struct WrittenFontMaterial {
    std::string color, outlineColor;  // "FF9A9A"
    float outline = 0;
};
RECORD(WrittenFontMaterial, color, outlineColor, outline);

// "FF9A9A" gives red 255/255 = 1 and green and blue 154/255, about 0.6. Alpha is fixed at 1, and
// text that does not begin with a hexadecimal number leaves the colour white.
static Color ToColor(const std::string& text) {
    uint32_t value = 0xffffff;
    std::from_chars(text.data(), text.data() + text.size(), value, 16);
    const auto part = [&](int shift) { return float(value >> shift & 255) / 255; };
    return {part(16), part(8), part(0), 1};
}

constexpr const char* FontAssetBundleName = "font.ab";

void FontManager::RequestFontMaterialLoad() {
    if (handle.expired() && AssetMapManager::Instance().ExistsByAssetBundleName(FontAssetBundleName))
        handle = Global::resourceSystem().Request(FontAssetBundleName);
}

bool FontManager::IsLoaded() const {
    const auto request = handle.lock();
    return request ? request->isSuccess : !AssetMapManager::Instance().ExistsByAssetBundleName(FontAssetBundleName);
}

const FontMaterial* FontManager::GetFontMaterial(uint32_t fontUid) {
    const auto request = handle.lock();
    if (!materials && request && request->isSuccess) {
        materials.emplace();
        // A font whose material can't be read gets no entry, so looking it up gives null.
        for (const FONT& font : Accessor::Font)
            if (const auto written = ReadAsset<WrittenFontMaterial>(request->GetResource(font.materialName.View())))
                materials->emplace(font.uid, FontMaterial{ToColor(written->color), ToColor(written->outlineColor), written->outline});
    }
    if (!materials) return nullptr;
    const auto found = materials->find(fontUid);
    return found == materials->end() ? nullptr : &found->second;
}

void FontManager::Reset() {
    // Pointers from `GetFontMaterial` lead into this map and are invalid from here on.
    materials.reset();
    if (const auto request = handle.lock()) request->Release();
    handle.reset();
}

}  // namespace Orvane
