// Assets kept by name for the screens that share them.
#pragma once

#include "engine/Object.h"

namespace Orvane {

class Asset;

class ResourceCache : public Object {
public:
    using OnLoaded = std::function<void(std::shared_ptr<Asset>)>;  // none: it could not be loaded; the next one may try again

    void Load(const std::string& assetName, Owner owner, OnLoaded onLoadFinished);
    bool IsLoadComplete(const std::string& assetName) const;
    void Unload(const std::string& assetName);
    void UnloadAll();  // those that are loaded

private:
    struct Data {
        std::shared_ptr<Asset> resource;  // none while it loads
        std::vector<std::pair<Owner, OnLoaded>> waiting;
    };
    std::unordered_map<std::string, Data> entries;
};

}  // namespace Orvane
