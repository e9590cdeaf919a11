// What one screen has asked for and given up while it was on its way comes to the next one that asks.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;

TEST(ScenesOnTheirWay, ComeToTheNextScreenAfterTheFirstOneGaveThemUp) {
    constexpr uint32_t First = SCENES::DebugChangeBond, Next = SCENES::DebugRod, Shared = SCENES::DebugQuestMap;
    Play play{{"Blank"},
              {{"DebugChangeBond", "scene 118 DebugChangeBond\nPage  Canvas\n"},
               {"DebugRod", "scene 320 DebugRod\nPage  Canvas\n"},
               {"DebugQuestMap", "scene 227 DebugQuestMap\nPage  Canvas\n"}}};
    SceneController& scenes = Global::sceneController();
    play.GoTo(First);
    scenes.LoadSceneAdditiveAutoUnload(Shared);
    scenes.UnloadScene(Shared);
    play.Frames(10);
    ASSERT_FALSE(scenes.IsLoadComplete(Shared, true));

    Global::transitionController().ChangeScene(Next, {}, TransitionController::None);
    ASSERT_TRUE(play.Until([&] { return scenes.IsLoadComplete(Next, true); }));
    scenes.LoadSceneAdditiveAutoUnload(Shared);  // as screens do when they come
    play.IsAt(Next);
    play.Frames(10);
    EXPECT_TRUE(scenes.IsLoadComplete(Shared, true));
    play.GoTo(First);
    play.Frames(10);
    EXPECT_FALSE(scenes.IsLoadComplete(Shared, true));
}
