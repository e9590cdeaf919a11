// Every story of the content, to be read at once.
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/Enumerations.h"
#include "debug/DebugMenu.h"
#include "scenes/TestScenario.h"
#include "story/ScenarioPlayer.h"
#include "tables/Scenario.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::TestScenario;

// Shows a button for each story and plays the one pressed. The buttons know only their place in
// the list, so uids turns that place into a story.
class TestScenarioSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        SoundManager::Instance().StopBGM();
        std::vector<uint32_t> uids;
        // Records with uid 0 get no button; hence places in the list and in the table can differ.
        for (const SCENARIOCONDITION& story : Accessor::ScenarioCondition)
            if (story.uid) uids.push_back(story.uid);
        FillList(Btn_Content_Story, uids.size(),
                 [&](int i) { GetElement(Txt_Story_Name, i).SetText(Accessor::ScenarioCondition[uids[size_t(i)]].name.View()); });
        // The listener holds its own copy of uids, since the local one is gone when a button is
        // pressed. The story's end leads back to this scene.
        OnClick(Btn_Content_Story, [uids](int i) {
            auto comeBack = [] { Global::transitionController().ChangeScene(SCENES::TestScenario); };
            Global::scenarioPlayer().PlayWithChangeScene(uids[size_t(i)], PlayTiming::ScenarioOnlyInMenu, false, {.end = comeBack});
        });
        OnClick(Btn_uiTestScenario_Home, LeaveTool);
    }
};
SCENE_SCRIPT(TestScenarioSceneScript);

}  // namespace Orvane
