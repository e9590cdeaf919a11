#include "debug/DeveloperStart.h"

#include "assets/DownloadManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "core/Steps.h"
#include "core/TransitionController.h"
#include "engine/Settings.h"
#include "engine/World.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/title/WebApiServerInitializer.h"
#include "tables/Accessor.h"

namespace Orvane {
namespace {

// As the title does it, without asking anybody.
Steps EnterBattle() {
    WebApiServerInitializer service;
    service.Initialize();
    while (service.state == WebApiServerInitializer::State::Running) co_yield nextFrame;
    if (service.isOnline()) {
        Global::downloadManager().InitializeResourceSystem({});
        while (!Global::resourceSystem().isReady) co_yield nextFrame;
        Accessor::Reload(Accessor::LoadType::AssetBundle);
        while (!Accessor::IsLoadComplete()) co_yield nextFrame;
    }
    TransitionUtility::ChangeBattleScene({}, TransitionController::BattleFadeOut);
}

class BattleStart : public Component {
protected:
    void Update() override {
        if (!flow.Advance()) GetSceneObject()->Destroy();
    }
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    Steps flow = EnterBattle();
};

}  // namespace

bool DeveloperStart::Begin() {
    if (Setting("dummy_battle").empty()) return false;
    Singleton<World>::Instance().GetLastingScene().AddRoot("BattleStart").Add<BattleStart>();
    return true;
}

}  // namespace Orvane
