#include "assets/DownloadManager.h"

#include "engine/Log.h"

namespace Orvane {

void DownloadManager::Update() { Pending("brings downloads forward"); }
void DownloadManager::Reset() { Pending("drops every download"); }

}  // namespace Orvane
