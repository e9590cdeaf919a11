// Developers who press anything in any of their tools. Whatever they do, they come home afterwards, as anybody does.
#include "RestlessPlayer.h"
#include "StartDownloads.h"
#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle/SampleBattles.h"
#include "battle_view/ShownBattle.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Battle.h"
#include "debug/DebugMenu.h"
#include "engine/Settings.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "screens/boot/TransitionUtility.h"
#include "tables/Scenes.h"

namespace Orvane {

// A player with the developers' tools at hand who acts by chance. A test calls Begin, Try and End
// once for each seed, and each seed has a game of its own, opened by Begin and closed by End. The
// draws come from the seed, and Tell records what was done, so that a failure can be told as a
// story.
class RestlessDeveloper : public RestlessPlayer, protected Battle::SampleBattles {
protected:
    // Set before Begin opens a game, and kept for all seeds of a test.
    RestlessDeveloper() { OverrideSetting("answers_tools", "yes"); }
    ~RestlessDeveloper() override { OverrideSetting("answers_tools", "no"); }

    // Brings a signed-in player with an account and downloads, then adds the tools' button. It
    // goes under a root named "Tools" in the lasting scene, where a change of scene does not
    // remove it; PressTools and End find it by that name.
    void Begin(uint32_t seed) {
        Open(seed, {"CommonDialog"});
        play->server.beginning = Sample::Server::Beginning::Veteran;
        play->SignIn("Dev");
        play->KeepAccount();
        StartDownloads(*play);
        play->client->world.GetLastingScene().AddRoot("Tools").Add<DebugMenuButton>();
    }

    // Calls the button's handler directly instead of pressing at its place, so it works even when
    // something lies on top of it.
    void PressTools() {
        Tell("opens the tools");
        for (const auto& root : play->client->world.GetLastingScene().GetRoots())
            if (root->name == "Tools") root->GetBelow<Button>()->onClick();
        Wait(0.3f);
    }

    // Does up to so many things and stops at the first failure, so that the story ends where the
    // trouble is. With no control on the screen it presses some point instead.
    void Try(int actions) {
        while (actions-- > 0 && !HasFailure()) {
            const auto controls = FindControls();
            SceneObject* control = controls.empty() ? nullptr : controls[size_t(Draw(0, int32_t(controls.size()) - 1))];
            const Vector2 place = control ? MiddleOf(*control) : DrawPoint();
            Tell("presses " + (control ? control->GetPath() : "nothing"));
            // The action is used up all the same, but without the wait and the call of onStep at
            // the end of the loop.
            if (control && control->name == "m_URLInputField") continue;  // no other servers
            if (control && control->Get<InputField>()) {
                // Numbers at and beyond the edges of 32 bits, and texts that are no integer, for
                // fields whose handlers expect one.
                static constexpr const char* Texts[] = {"0", "-1", "7", "99999", "-2147483648", "2147483647", "x", "1e30", "nan", ""};
                control->Get<InputField>()->Focus();
                // Draw includes both of its bounds, hence the -1: ten texts are drawn as 0 to 9.
                control->Get<InputField>()->SetText(Texts[Draw(0, std::size(Texts) - 1)]);
                control->Get<InputField>()->Unfocus();
            } else if (control && control->Get<Slider>()) {
                // Drags from the slider's middle to a chance point along its width. The rectangle
                // is in the slider's own coordinates, so the goal is taken through its matrix
                // before it is pressed.
                const Rect rect = control->GetRect();
                Press(place,
                      Vector2(control->GetWorldMatrix().TransformPoint({rect.x + rect.width * random.RangeF(0, 1), rect.Center().y})), 0);
            } else {
                Press(place, place, 0);
            }
            // One action in ten opens the tools as well, and one in twenty goes back.
            if (Draw(0, 9) == 0) PressTools();
            if (Draw(0, 19) == 0) PressKey(Key::Back);
            // Two waits in three are a short 0.1 seconds, so that presses often meet a screen
            // still in motion; the others last up to three seconds.
            Wait(Draw(0, 2) ? 0.1f : random.RangeF(0, 3));
            if (onStep) onStep();
        }
    }

    // Called after an action and its wait. A test sets it to check something while Try is running,
    // and empties it afterwards.
    std::function<void()> onStep;

    // The tools go first, so that their menu does not lie over the way home. After a failure the
    // way home is left out, but the game is closed in any case.
    void End() {
        for (SceneObject* root : play->client->world.GetLastingScene().GetRoots())
            if (root->name == "Tools") root->Destroy();
        Tell("goes to the title");
        if (!HasFailure()) Global::transitionController().ResetScene(SCENES::Title);
        if (!HasFailure() && !ComesHome()) ADD_FAILURE() << "The developer does not come home." << Story();
        // Tools can change the speed of the game, and at the title it must be the usual one again.
        EXPECT_EQ(play->client->world.timeScale, 1);
        Close();
    }
};

TEST_F(RestlessDeveloper, TriesAnyTool) {
    constexpr uint32_t Tools[] = {SCENES::BattleActorViewer,   SCENES::NetworkTest, SCENES::DebugChatTest, SCENES::DebugPurchase,
                                  SCENES::DebugBattleAntCheck, SCENES::ToolBoot,    SCENES::TestScenario,  SCENES::DebugCharacterPromotion};
    ForSeeds(8, 60, [&](uint32_t seed) {
        Begin(seed);
        // The remainder picks the tool: with eight in the list, seed 10 opens the one at index 2,
        // DebugChatTest.
        play->GoTo(Tools[seed % std::size(Tools)]);
        Wait(2);
        Try(Draw(20, 100));
        End();
    });
}

TEST_F(RestlessDeveloper, CheatsInBattles) {
    ForSeeds(6, 60, [&](uint32_t seed) {
        Begin(seed);
        SetOwnParty(60);
        // Seeds that 3 divides fight the raid, the others a quest of two waves: seed 3 meets the
        // giant, seed 4 three enemies and then one.
        Global::SetBattleData(
            seed % 3 ? Data::Battle::Quest(86, {Wave({30000100, 30000200, 30000300}, Draw(1, 60)), Wave({30000100}, Draw(1, 60))}, 0)
                     : Data::Battle::Raid(83, Giant(50001600, 300)));
        // Saves what SetBattleData has just set, so it comes after that and before the change of
        // scene.
        BattleSave::Battle::SaveRequiredData();
        TransitionUtility::ChangeBattleScene({}, TransitionController::Fade);
        // The tools open at some moment of the first eight seconds, be it while loading or in the
        // middle of the battle.
        Wait(random.RangeF(0, 8));
        PressTools();
        // Compares what is shown with the battle itself, but only while both wait for a command in
        // the same turn. In between, the two may rightly differ. The scene is looked up afresh
        // each time, because an action may have left the battle.
        onStep = [&] {
            using Battle::StateId;
            const auto* scene = Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle);
            if (!scene || !scene->viewModel || scene->viewModel->stateId() != StateId::SelectCommand ||
                scene->battleRoot->model->stateId() != StateId::SelectCommand)
                return;
            if (scene->viewModel->progress->turnCount != scene->battleRoot->model->progress->turnCount) return;  // it runs ahead
            Battle::ExpectAgreement(*scene->battleRoot);
            if (HasFailure()) ADD_FAILURE() << Story();
        };
        Try(Draw(50, 200));
        onStep = {};
        End();
    });
}

}  // namespace Orvane
