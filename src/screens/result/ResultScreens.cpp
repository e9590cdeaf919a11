/*
 * Opens the result screen that fits the kind of battle and afterwards acts on what the player
 * chose there. Show hands two battle types to screens of their own; any other goes to
 * ResultSceneScript, whose closing leads either to the rescue screen or straight to onEnd.
 * LeaveQuest reads the choices from that same scene, so it has to run while the scene can still be
 * found.
 */
#include "screens/result/ResultScreens.h"

#include "battle_view/flow/Result.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Battle.h"
#include "screens/ant/AntBattleResultSceneScript.h"
#include "screens/quest/QuestStart.h"
#include "screens/result/CallRescueSceneScript.h"
#include "screens/result/ResultSceneScript.h"
#include "screens/rod/RodBattleResultSceneScript.h"
#include "screens/shop/Shop.h"
#include "tables/Scenes.h"

namespace Orvane {

static ResultSceneScript* FindScreen() { return Global::sceneController().FindSceneBase<ResultSceneScript>(SCENES::Result); }

void ResultScreens::Show(Battle::Result& result, Owner owner, std::function<void()> onEnd) {
    const BattleType type = result.battleData().type;
    if (type == BattleType::Ant) return AntBattleResultSceneScript::Open(result, SCENES::Battle, std::move(owner), std::move(onEnd));
    if (type == BattleType::Rod) return RodBattleResultSceneScript::Show(owner, std::move(onEnd));
    // The battle result is captured by reference, so it must outlive the screen.
    ResultSceneScript::ShowResultByBattleResult(result, SCENES::Battle, owner, [&result, owner, onEnd = std::move(onEnd)] {
        const ResultSceneScript* screen = FindScreen();
        if (screen && screen->callRescue) return CallRescueSceneScript::Open(result, owner, onEnd);
        onEnd();
    });
}

bool ResultScreens::LeaveQuest() {
    ResultSceneScript* screen = FindScreen();
    if (!screen) return false;
    // A restart goes before any chosen scene; with neither, false leaves the way on to whoever
    // asked.
    if (screen->battleIdForRestart()) {
        screen->RestartQuest();
        return true;
    }
    const uint32_t next = screen->overrideTransitionSceneId;
    if (next == 0 || !Global::transitionController().CanChangeTo(next)) return false;
    QuestUtility::RefleshTemporaryQuestData(false);
    Global::transitionController().ChangeScene(
        SCENES::Blank,
        [next] {
            // The common scenes are loaded from the blank scene, before the next one is entered.
            // The shop has its own entrance because it needs to know which products to open with.
            Global::sceneController().LoadOutGameCommon();
            if (next == SCENES::Shop) ShopScene::ChangeScene(ShopProductType::Expansion, -1, false);
            else Global::transitionController().ChangeScene(next);
        },
        TransitionController::FadeOutAtStart);
    return true;
}

}  // namespace Orvane
