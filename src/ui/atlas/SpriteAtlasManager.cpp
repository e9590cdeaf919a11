/*
 * Counts the uses of atlases by name and hands each atlas to the callbacks that asked for it. On
 * first use Load looks among the client's own pictures, else it queues the callback and requests
 * the bundle asset; the answer fills the entry and runs the queue. Update repeats requests that
 * could not start or that failed, with growing pauses. An entry goes when its uses run out or by
 * force, and an answer that arrives afterwards finds nothing and is ignored.
 */
#include "ui/atlas/SpriteAtlasManager.h"

#include "assets/AssetBundleManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "engine/Log.h"
#include "engine/draw/Pictures.h"

namespace Orvane {
namespace {

constexpr std::string_view Extension = ".spriteatlas";

std::string WithoutExtension(std::string name) {
    if (name.ends_with(Extension)) name.resize(name.size() - Extension.size());
    return name;
}

}  // namespace

SpriteAtlasManager::Source SpriteAtlasManager::Load(uint32_t sceneId, std::string name, Bind bind) {
    name = WithoutExtension(std::move(name));
    namesOfScene[sceneId].insert(name);
    Entry& entry = entries[name];
    ++entry.uses;
    if (!entry.atlas && entry.uses == 1 && (entry.atlas = GetPictureAtlas(name))) entry.source = Source::Buildin;
    // Source and atlas are copied out first, so that nothing reads the entry after `bind`, which
    // may itself release it.
    const Source source = entry.source;
    if (const auto atlas = entry.atlas) {
        bind(atlas);
    } else {
        entry.waiting.push_back(std::move(bind));
        Request(name, entry);
    }
    return source;
}

void SpriteAtlasManager::Request(const std::string& name, Entry& entry) {
    ResourceSystem& resources = Global::resourceSystem();
    // While the index is not ready nothing is marked as requested, so Update can try again and the
    // callback stays queued.
    if (entry.isRequested || !resources.isReady) return;
    entry.isRequested = true;
    resources.RequestAsset(this, name + std::string(Extension), [this, name](std::shared_ptr<Asset> asset, const std::string& error) {
        const auto found = entries.find(name);
        if (found == entries.end()) return;  // nobody needs it any more
        Entry& entry = found->second;
        const auto loaded = std::dynamic_pointer_cast<AtlasAsset>(asset);
        if (!loaded) {
            entry.isRequested = false;
            if (error == ResourceSystem::Cancelled) return;
            // Pauses double from 60 frames: 60, 120, 240 and so on, up to 60 << 6 = 3840 from the
            // seventh failure on.
            entry.rest = 60 << std::min(entry.failures++, 6);
            return LogError("The atlas " + name + " cannot be loaded: " + error);
        }
        const auto atlas = entry.atlas = loaded->atlas;
        // The queue is emptied before the callbacks run, so that one which calls Load or releases
        // the atlas does not change the list being walked.
        for (const Bind& bind : std::exchange(entry.waiting, {})) bind(atlas);
    });
}

void SpriteAtlasManager::Update() {
    for (auto& [name, entry] : entries)
        if (!entry.atlas && --entry.rest <= 0) Request(name, entry);
}

void SpriteAtlasManager::GiveBack(const std::string& name, bool force) {
    const auto found = entries.find(name);
    // Erasing drops the waiting callbacks too; they are not called.
    if (found != entries.end() && (--found->second.uses <= 0 || force)) entries.erase(found);
}

void SpriteAtlasManager::Unload(uint32_t sceneId) {
    const auto found = namesOfScene.find(sceneId);
    if (found == namesOfScene.end()) return;
    for (const std::string& name : found->second) GiveBack(name, false);
    namesOfScene.erase(found);
}

void SpriteAtlasManager::Release(std::string name, bool force) {
    name = WithoutExtension(std::move(name));
    GiveBack(name, force);
    for (auto& [sceneId, names] : namesOfScene) names.erase(name);
}

void SpriteAtlasManager::Reset() {
    for (auto& [name, entry] : entries) entry.isRequested = entry.atlas != nullptr;  // the bundles forget who waits
    std::erase_if(entries, [this](const auto& one) {
        const auto& [name, entry] = one;
        // Entries still loading stay, with their callbacks, and Update requests them again; the
        // client's own atlases stay too.
        if (entry.source != Source::External || !entry.atlas) return false;
        for (auto& [sceneId, names] : namesOfScene) names.erase(name);
        return true;
    });
}

void SpriteAtlasManager::RegisterAtlasRequested(const std::string& name, Bind bind) {
    // One callback per name: a later registration replaces the earlier.
    AssetBundleManager::Instance().atlasReloads[name] = std::move(bind);
}

bool SpriteAtlasManager::IsReloadRegistedFromAssetName(const std::string& name) const {
    return AssetBundleManager::Instance().atlasReloads.contains(name);
}

void SpriteAtlasManager::ReloadAtlasRequested(const std::string& name, const std::shared_ptr<SpriteAtlas>& atlas) {
    const auto& reloads = AssetBundleManager::Instance().atlasReloads;
    if (const auto found = reloads.find(name); found != reloads.end()) found->second(atlas);
}

}  // namespace Orvane
