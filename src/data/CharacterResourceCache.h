// How the units of a battle look: each asset is loaded once, for all who ask.
#pragma once

#include "assets/BattleResources.h"
#include "engine/Object.h"

namespace Orvane::Data {

class CharacterResourceCache {
public:
    // None when it could not be loaded.
    using OnLoaded = std::function<void(const std::shared_ptr<const Resource::CharacterBattleResource>& resource)>;

    CharacterResourceCache() : loads(std::make_shared<Loads>()) {}
    CharacterResourceCache(const CharacterResourceCache&) = delete;

    void Load(uint32_t characterUid, Owner owner, OnLoaded onLoaded);
    std::shared_ptr<const Resource::CharacterBattleResource> GetResource(uint32_t characterUid) const;
    bool IsLoaded() const;  // everything that was asked for
    std::string ToDebugString() const;

private:
    struct Entry {
        bool isLoaded = false;
        std::shared_ptr<const Resource::CharacterBattleResource> resource;
        std::vector<std::pair<Owner, OnLoaded>> waiting;
    };
    using Loads = std::map<std::string, Entry, std::less<>>;  // by asset name
    std::shared_ptr<Loads> loads;                             // requests that come later do not outlive it
};

}  // namespace Orvane::Data
