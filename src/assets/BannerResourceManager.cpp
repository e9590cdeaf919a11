#include "assets/BannerResourceManager.h"

#include "engine/Log.h"

namespace Orvane {

void BannerResourceManager::Update() { Pending("brings banner downloads forward"); }
void BannerResourceManager::Reset() { Pending("drops every banner"); }

}  // namespace Orvane
