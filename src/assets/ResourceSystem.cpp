#include "assets/ResourceSystem.h"

#include "engine/Log.h"

namespace Orvane {

void ResourceSystem::RequestAsset(Owner, std::string_view, OnFinished onFinished) {
    Pending("finds an asset's bundle, downloads and loads it");
    onFinished(nullptr, "File Not Found");
}

void ResourceSystem::Release() { Pending("drops what was loaded from bundles"); }

}  // namespace Orvane
