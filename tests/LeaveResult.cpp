/*
 * Gets a test past the end of a battle, whichever of three result screens it ends on. LeaveResult
 * does nothing unless one of them runs, so a caller may ask for it at any time. Both waits build
 * on Play::Until, with conditions that press and play frames themselves.
 */
#include "LeaveResult.h"

#include <gtest/gtest.h>

#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/ui/Graphics.h"
#include "scenes/FirstClearQuest.h"
#include "screens/ant/AntBattleResultSceneScript.h"
#include "screens/result/ResultSceneScript.h"
#include "screens/rod/RodBattleResultSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane {

bool IsResultShown() {
    auto isRunning = [](const auto* screen) { return screen && screen->IsRunning(); };
    const SceneController& scenes = Global::sceneController();
    return isRunning(scenes.FindSceneBase<ResultSceneScript>(SCENES::Result)) ||
           isRunning(scenes.FindSceneBase<AntBattleResultSceneScript>(SCENES::AntBattleResult)) ||
           isRunning(scenes.FindSceneBase<RodBattleResultSceneScript>(SCENES::RodBattleResult));
}

void LeaveResult(Play& play) {
    if (!IsResultShown()) return;
    const bool hasLeft = play.Until(
        [&] {
            // Until also plays a frame between two tries, in which the result may have closed.
            // Pressing again would then reach the screen behind it.
            if (!IsResultShown()) return true;
            const Vector2 size = GetScreen(play.client->world).size;
            Input& input = GetInput(play.client->world);
            input.FingerDown(0, {size.x / 2, size.y - 4});
            input.KeyDown(Key::Back);
            play.Frame();
            input.FingerUp(0, {size.x / 2, size.y - 4});
            input.KeyUp(Key::Back);
            play.Frame();
            return !IsResultShown();
        },
        3000);
    EXPECT_TRUE(hasLeft) << "The result leads nowhere:\n" << play.Screen();
}

void ComeBackFromFirstWin(Play& play) {
    EXPECT_TRUE(play.Until(
        [&] {
            // While the battle still runs this returns at once, so it can be tried again and again
            // until the result appears and the scene changes.
            LeaveResult(play);
            return Global::sceneController().currentSceneId != SCENES::Battle;
        },
        30'000));
    play.SkipStory();
    play.Sees("First Clear Reward");
    play.Wait(2);
    play.Tap(UIElement::FirstClearQuest::Btn_uiQuestFirstClear_btnTouch);
}

}  // namespace Orvane
