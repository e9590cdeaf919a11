#include "ShownBattle.h"
#include "Soak.h"

#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle_view/direction/BattleDirection.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Input.h"
#include "scenes/BattleContinueDialog.h"
#include "ui/element/UIElementManager.h"

namespace Orvane::Battle {

// Any battle, whatever its player does: taps anywhere, sets it aside, changes its speed, gives up, or loses the device's
// power in the middle. It goes on as it was, ends, and leaves nothing behind.
class RandomBattles : public ShownBattle, protected Soak {
protected:
    void Disturb() {
        World& world = play.client->world;
        switch (Draw(0, 9)) {
            case 0: return KillAndResume();
            case 1: return view().SetFastMode(Draw(0, 1), Draw(0, 1));
            case 2:
                world.Pause(true);
                play.Frames(Draw(0, 5));
                return world.Pause(false);
            case 3:
                if (Draw(0, 9) == 0 && !view().progress->isBattleFinished) view().progress->Resign();
                return;
            default: break;
        }
        const Vector2 place = DrawPlace();
        GetInput(world).FingerDown(0, place);
        play.Frame();
        GetInput(world).FingerUp(0, place);
    }

    // Anywhere; often on an answer when the player is asked whether the fallen rise again.
    Vector2 DrawPlace() {
        using namespace UIElement::BattleContinueDialog;
        const uint64_t answer = Draw(0, 1) ? Btn_Dialog_BtnDECIDE : Btn_Dialog_BtnRETURN;
        const SceneObject* button = UIElementGlobalManager::Instance().GetElement(answer).GetSceneObject();
        if (button && Draw(0, 1)) return Vector2(button->GetWorldMatrix().TransformPoint(button->GetRect().Center()));
        const Vector2 size = GetScreen(play.client->world).size;
        return {float(Draw(0, int32_t(size.x))), float(Draw(0, int32_t(size.y)))};
    }

    void ExpectNothingLeft() {
        EXPECT_TRUE(HasClosed());
        EXPECT_EQ(1, play.client->world.timeScale);
        EXPECT_EQ(60, GetScreen(play.client->world).frameRate);
        EXPECT_FALSE(BattleDirection::Instance());
    }
};

TEST_F(RandomBattles, GoOnAndEnd) {
    ForSeeds(4, 60, [this](uint32_t seed) {
        Start(MakeRandom(seed));
        for (int visits = 0; !HasFailure() && IsFighting(); ++visits) {
            ASSERT_GT(2000, visits) << Visited();
            int frames = Draw(1, 400);
            Watch([&] { return frames-- <= 0; });
            if (!HasFailure() && IsFighting()) Disturb();
        }
        ExpectNothingLeft();
    });
}

}  // namespace Orvane::Battle
