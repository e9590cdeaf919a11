#include "assets/ResourceSystem.h"

#include "engine/Log.h"

namespace Orvane {

void ResourceSystem::Release() { Pending("drops what was loaded from bundles"); }

}  // namespace Orvane
