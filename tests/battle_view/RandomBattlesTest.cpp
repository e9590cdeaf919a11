/*
 * Plays battles made from seeds and interferes with them at random, to show that they still come
 * to an end. One test lets a battle run for a random number of frames, disturbs it, and repeats
 * until the fight is over, then checks that speed, frame rate and direction are back to normal.
 * The other breaks off a battle, alters its save, writes and reloads it, and accepts either a
 * refusal or a battle that can be played to its end. Both cap their rounds, so a battle that hangs
 * fails instead of running forever.
 */
#include "ShownBattle.h"
#include "Soak.h"

#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle_view/direction/BattleDirection.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Input.h"
#include "scenes/BattleContinueDialog.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

namespace Orvane::Battle {

// Any battle, whatever its player does: taps anywhere, sets it aside, changes its speed, gives up, or loses the device's
// power in the middle. It goes on as it was, ends, and leaves nothing behind.
class RandomBattles : public ShownBattle, protected Soak {
protected:
    // Draw includes both bounds. Of the numbers 0 to 9, the six from 4 up lead to a tap, while
    // giving up needs a 3 and then a 0, so that most battles are not cut short.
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
        Touch(DrawPlace());
    }

    void Touch(Vector2 place) {
        GetInput(play.client->world).FingerDown(0, place);
        // The frame between down and up lets the game see the finger held before it is lifted.
        play.Frame();
        GetInput(play.client->world).FingerUp(0, place);
    }

    // What stands in a file may be anything.
    void Alter(BattleSave::Battle& save) {
        // Ten values for the ten draws: plausible small ones, a negative one, some too large, and
        // both ends of the range.
        const auto number = [this] { return std::array{0, 1, 2, 3, -1, 4, 7, 100, INT32_MAX, INT32_MIN}[size_t(Draw(0, 9))]; };
        switch (Draw(0, 10)) {
            case 0: save.battleStateId = StateId(Draw(0, 25)); break;
            // Never more than the turns on record, and at most three ahead: with 5 turns recorded,
            // a count of 1 gives 0 to 4 and a count of 4 gives 0 to 5.
            case 1: save.turnCount = Draw(0, std::min<int32_t>(int32_t(save.turns.size()), save.turnCount + 3)); break;
            case 2: save.waveCount = number(); break;
            case 3: save.turnCountOnCurrentWave = number(); break;
            case 4: save.randomSeed = uint32_t(number()); break;
            case 5:
                // At least one wave stays.
                if (save.battleData->waves.size() > 1) save.battleData->waves.pop_back();
                break;
            case 6: save.battleData->deadlineTurn = number(); break;
            case 7: save.state = BattleSave::State(Draw(0, 6)); break;
            case 8:
                save.battleData->waves = Data::Battle::Quest(1, {Wave({30000900, 30001000}, Draw(1, 99))}, 0)->waves;
                break;  // as after an update
            default:
                for (BattleSave::Turn& turn : save.turns) {
                    // Draw(0, 2) is zero for one number in three, so about two thirds of the turns
                    // stay as they were.
                    if (Draw(0, 2)) continue;
                    turn.isReverseRushed = Draw(0, 1);
                    turn.isTargetSelected = Draw(0, 1);
                    turn.targetEnemyIndex = number();
                    turn.continueState = ContinueState(Draw(0, 4));
                    for (auto& command : turn.commands) command = {number(), number(), number(), TeamId(Draw(0, 3))};
                    if (Draw(0, 3) == 0) turn.commands.clear();
                }
        }
    }

    // Anywhere; often on an answer when the player is asked whether the fallen rise again.
    Vector2 DrawPlace() {
        using namespace UIElement::BattleContinueDialog;
        const uint64_t answer = Draw(0, 1) ? Btn_Dialog_BtnDECIDE : Btn_Dialog_BtnRETURN;
        const SceneObject* button = UIElementGlobalManager::Instance().GetElement(answer).GetSceneObject();
        // Taps the middle of the button. With no such button, or on the other half of the draws,
        // the place is anywhere on the screen.
        if (button && Draw(0, 1)) return Vector2(button->GetWorldMatrix().TransformPoint(button->GetRect().Center()));
        const Vector2 size = GetScreen(play.client->world).size;
        return {float(Draw(0, int32_t(size.x))), float(Draw(0, int32_t(size.y)))};
    }

    // Speed changes and pauses touch what outlives the battle, so time scale and frame rate must
    // be back at their usual values once it has closed.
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
            // Counts down after comparing: a draw of 1 ends the watch on its second look.
            Watch([&] { return frames-- <= 0; });
            if (!HasFailure() && IsFighting()) Disturb();
        }
        ExpectNothingLeft();
    });
}

// It is fought on somehow, or refused.
TEST_F(RandomBattles, StandAlteredSaves) {
    mayBeRefused = true;
    ForSeeds(4, 120, [this](uint32_t seed) {
        Start(MakeRandom(seed));
        int frames = Draw(1, 1500);
        Watch([&] { return frames-- <= 0; });
        // Read while the battle is still open, since the save is loaded again by this id after the
        // scenes are gone.
        const uint32_t battleId = Global::battleSaveData().id();
        // A battle that ended within those frames leaves nothing to resume.
        if (HasFailure() || !IsFighting()) return;
        for (uint32_t sceneId : {SCENES::BattleContinueDialog, SCENES::Battle}) Global::sceneController().UnloadScene(sceneId, {}, true);
        ASSERT_TRUE(HasClosed());
        if (battleId == 0) return;  // nobody resumes a guild war
        ASSERT_TRUE(Global::LoadBattleSaveData(battleId));
        for (int i = Draw(1, 4); i > 0; --i) Alter(Global::battleSaveData());
        ASSERT_TRUE(Global::battleSaveData().Save());
        // A save that can't be loaded any more counts as refused, which is a good end here.
        if (!Global::LoadBattleSaveData(battleId)) return;
        BattleSave::Battle::LoadRequiredData();
        // What was seen of the turns before the change is no measure for the altered battle.
        seenByTurn.clear();
        if (!Open()) return;
        for (int visits = 0; !HasFailure() && IsFighting(); ++visits) {
            ASSERT_GT(200, visits) << Visited();
            // Visits 0 to 12 play on, up to 3900 looks at 300 each; from then on the player gives
            // up, so even a battle altered to be endless should finish well below the cap of 200.
            if (visits > 12 && !view().progress->isBattleFinished) view().progress->Resign();
            int left = 300;
            Watch([&] { return --left <= 0; });
            if (!HasFailure() && IsFighting()) Touch(DrawPlace());
        }
        EXPECT_TRUE(HasClosed() || IsRefused());
    });
}

}  // namespace Orvane::Battle
