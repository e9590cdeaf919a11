/*
 * Starts the game in a battle or a story named in the settings, in place of the title. Begin only
 * adds a component and returns; its Update then moves the steps on frame by frame until they end.
 * Those steps connect first, since a story is looked up in tables that are loaded on the way.
 * Other tools use the connecting part by itself.
 */
#include "debug/DeveloperStart.h"

#include "assets/DownloadManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "core/Steps.h"
#include "core/TransitionController.h"
#include "data/Enumerations.h"
#include "data/MessageUtility.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/title/WebApiServerInitializer.h"
#include "story/ScenarioPlayer.h"
#include "tables/Accessor.h"
#include "tables/Scenario.h"
#include "tables/Scenes.h"

namespace Orvane {

Steps DeveloperStart::Connect() {
    // If the resources are ready already, only the texts are loaded.
    if (!Global::resourceSystem().isReady) {
        WebApiServerInitializer service;
        service.Initialize();
        while (service.state == WebApiServerInitializer::State::Running) co_yield nextFrame;
        // Offline, the download and the tables are skipped, but the texts are still loaded and
        // waited for.
        if (service.isOnline()) {
            Global::downloadManager().InitializeResourceSystem({});
            while (!Global::resourceSystem().isReady) co_yield nextFrame;
            // Waits for the resource system, because the tables are read from the bundles it
            // provides.
            Accessor::Reload(Accessor::LoadType::AssetBundle);
            while (!Accessor::IsLoadComplete()) co_yield nextFrame;
        }
    }
    MessageUtility::LoadAfterDownload();
    while (!MessageUtility::IsLoadComplete()) co_yield nextFrame;
}

namespace {

// Then the title.
void PlayStory() {
    // Serves both ends: the story is over, or there was none of that name.
    const auto goOn = [] { Global::transitionController().ResetScene(SCENES::Title); };
    const auto story = std::ranges::find(Accessor::ScenarioCondition, Setting("dummy_story"),
                                         [](const SCENARIOCONDITION& row) { return row.name.View(); });
    if (story == Accessor::ScenarioCondition.end()) {
        LogError("There is no story " + Setting("dummy_story"));
        return goOn();
    }
    Global::scenarioPlayer().PlayWithChangeScene(story->uid, PlayTiming::ScenarioOnlyInMenu, false, {.end = goOn});
}

Steps Enter() {
    auto connected = DeveloperStart::Connect();
    co_yield connected;
    // If both settings are filled in, the battle wins and the story is ignored.
    if (!Setting("dummy_battle").empty()) {
        TransitionUtility::ChangeBattleScene({}, TransitionController::BattleFadeOut);
    } else {
        NwoUserProfile reader;
        reader.name = "Aren";
        reader.gender = 1;
        // Has to be in place before the story begins.
        GlobalData::Instance().user_profile = reader;
        PlayStory();
    }
}

class DeveloperEntry : public Component {
protected:
    void Update() override {
        // When the steps have ended, the object removes itself along with them.
        if (!flow.Advance()) GetSceneObject()->Destroy();
    }
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    Steps flow = Enter();
};

}  // namespace

bool DeveloperStart::Begin() {
    if (Setting("dummy_battle").empty() && Setting("dummy_story").empty()) return false;
    // The steps belong to this object, so it must outlast the scenes that change while they run.
    Singleton<World>::Instance().GetLastingScene().AddRoot("DeveloperEntry").Add<DeveloperEntry>();
    return true;
}

}  // namespace Orvane
