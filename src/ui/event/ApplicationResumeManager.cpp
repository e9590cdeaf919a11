/*
 * Gathers resume reports into one request: a scene id found in the settings table raises a flag,
 * and the next update lowers it and asks the server.
 */
#include "ui/event/ApplicationResumeManager.h"

#include "core/Global.h"
#include "net/NetworkManager.h"
#include "net/api/Home.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"

namespace Orvane {

void ApplicationResumeManager::RequestGetNowOnCurrentScene(uint32_t sceneId) {
    // `|=` keeps what an earlier screen has asked for.
    for (const REFRESHONRESUMESETTINGS& screen : Accessor::RefreshOnResumeSettings) requestNetwork |= screen.sceneId == sceneId;
}

void ApplicationResumeManager::Update() {
    if (std::exchange(requestNetwork, false)) RequestGetNow();
}

// Any reply brings the time, and nothing waits for it.
void ApplicationResumeManager::RequestGetNow() {
    NetworkManager& network = Global::networkManager();
    // One request under way is enough.
    if (network.HasRequestApi<ApiHomeGetnow>()) return;
    network.Connect(ApiHomeGetnow(), Owner::Nobody(), [](ApiHomeGetnow&) {});
}

}  // namespace Orvane
