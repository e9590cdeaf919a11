#include "assets/ResourceCache.h"

#include "engine/Log.h"

namespace Orvane {

void ResourceCache::UnloadAll() { Pending("drops every cached asset"); }

}  // namespace Orvane
