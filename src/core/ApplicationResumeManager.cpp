/*
 * Notes requests for the time from scenes in the settings table, and `Update` answers however many
 * came since the last frame with one call.
 */
#include "core/ApplicationResumeManager.h"

#include "engine/Log.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"

namespace Orvane {

void ApplicationResumeManager::RequestGetNowOnCurrentScene(uint32_t sceneId) {
    // The `|=` keeps a request that an earlier scene has left standing.
    for (const REFRESHONRESUMESETTINGS& screen : Accessor::RefreshOnResumeSettings) requestNetwork |= screen.sceneId == sceneId;
}

void ApplicationResumeManager::Update() {
    if (std::exchange(requestNetwork, false)) RequestGetNow();
}

void ApplicationResumeManager::RequestGetNow() { Pending("asks the server for the time"); }

}  // namespace Orvane
