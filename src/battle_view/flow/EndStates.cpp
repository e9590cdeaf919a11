// What comes when a battle is over, or when everybody has fallen.
#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/results/BattleLog.h"
#include "battle_view/BattleContinueDialogSceneScript.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/FieldDirection.h"
#include "battle_view/flow/BattleExit.h"
#include "battle_view/flow/Result.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/flow/ViewStates.h"
#include "battle_view/hud/Hud.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "screens/result/ResultScreens.h"
#include "tables/Scenes.h"

namespace Orvane::Battle {
namespace {

// The server hears how the battle ended, while its last staging plays.
class FinishState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    void Enter(BattleState* previousState) override {
        BattleStateForView::Enter(previousState);
        // A battle that comes back to a state its save already holds is not written a second time.
        if (!viewModel.saveData->IsAlreadySaved(id)) Save();
    }

    // The request goes out before the staging starts, so the reply can arrive while it plays. Both
    // must be over before the state is left, and so must a dialog that the reply's handler opened.
    Steps Run() override {
        // A resigned battle has no staging, so the pointer stays null and Begin is skipped.
        FieldDirection* staging = id == StateId::Win    ? direction().winDirection.get()
                                  : id == StateId::Lose ? direction().loseDirection.get()
                                                        : nullptr;
        // A lost or resigned wave is ended in the log here, before Request gathers the battle's
        // figures.
        if (id != StateId::Win) viewModel.root.log->OnWaveEnd();
        Result& result = *viewModel.result;
        result.Request();
        if (staging) staging->Begin();
        while (Plays(staging)) co_yield nextFrame;
        while (!result.isResponseReceived || result.isWaitingForInput) co_yield nextFrame;
        Go(HasResult() ? StateId::Result : StateId::End);
    }

    // Whoever loses a quest or a guild war has won nothing to show, but hears of a refusal.
    bool HasResult() const {
        // This test comes first because the error dialog is opened by the Result state. A lost
        // raid goes there anyway; a lost quest or a resigned battle goes there only with an error
        // to show, otherwise straight to End.
        if (viewModel.result->apiOnError) return true;
        const BattleType type = viewModel.battleType();
        return id == StateId::Win || (id == StateId::Lose && type != BattleType::Quest && type != BattleType::GranWars);
    }
};

// The tutorial goes on by itself.
class TutorialWinState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    // Nothing is requested from the server here. The Result state passes a battle tutorial on to
    // End without opening a screen.
    Steps Run() override {
        FieldDirection* staging = DataUtility::IsMorvaBattleTutorial() ? nullptr : direction().winDirection.get();
        if (staging) staging->Begin();
        while (Plays(staging)) co_yield nextFrame;
        Go(StateId::Result);
    }
};

// Everybody has fallen, and may rise again for a price. Each step of the offer is saved with its turn, so an
// interrupted battle makes it again from there.
class WipedOutState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    // Picks up at the step saved with the turn: an open offer is shown again, a request without an
    // answer is sent again without asking the player, and a decision already made is handed to the
    // model once more. The choice is read from progress only when the model waits for input again,
    // because the decision reaches it through the mediator.
    Steps Run() override {
        switch (turn().continueState) {
            case ContinueState::None:
            case ContinueState::ShowDialog: Offer(); break;
            case ContinueState::SendRequest: SendRequest(); break;
            case ContinueState::ServerAccepted: Decide(true); break;
            case ContinueState::PlayerDenied: Decide(false); break;
        }
        while (!isDecided || !viewModel.root.model->isWaitingForInput()) co_yield nextFrame;
        Go(progress().continues ? StateId::Continue : StateId::Lose);
    }

    // Turns count from 1 and the list from 0, so turn 3 is entry 2. With no entry for the turn,
    // at() throws.
    BattleSave::Turn& turn() const { return viewModel.saveData->turns.at(size_t(progress().turnCount - 1)); }

    void SetContinueState(ContinueState continueState) {
        turn().continueState = continueState;
        Save();
    }

    void Offer() {
        SetContinueState(ContinueState::ShowDialog);
        OpenDialog();
    }

    void OpenDialog() {
        // Loading takes time, and the state may be gone when it ends; self then tests false and
        // the callback touches nothing.
        hud().LoadScene(SCENES::BattleContinueDialog, [this, self = Ref(this)] {
            auto* dialog = Global::sceneController().FindSceneBase<BattleContinueDialogSceneScript>(SCENES::BattleContinueDialog);
            if (!self || !dialog) return;
            dialog->UpdateDialog(progress());
            dialog->Show(this, [this](bool continues) { continues ? SendRequest() : Decide(false); });
        });
    }

    void SendRequest() {
        // Saved before the request leaves, so a battle interrupted while it waits sends the
        // request again and does not start with a new offer.
        SetContinueState(ContinueState::SendRequest);
        ApiQuestBattlecontinue api;
        api.request.continue_key = viewModel.battleData->continueKey;
        Global::networkManager().Connect(
            api, this,
            [this](ApiQuestBattlecontinue& done) {
                if (done.Result() != ApiCore::SUCCESS) {
                    SetContinueState(ContinueState::ShowDialog);  // nothing is paid
                    return false;
                }
                // The next time everybody falls, the request needs the key from this reply, not
                // the one just used.
                if (done.response->update.present) viewModel.battleData->continueKey = done.response->update.continue_key;
                Decide(true);
                return true;
            },
            [this] { OpenDialog(); });  // it may be paid: whoever comes back to the battle asks for the answer first
    }

    // The decision is saved before the model hears of it, so an interruption in between repeats
    // the same decision. isDecided then lets Run go on.
    void Decide(bool continues) {
        SetContinueState(continues ? ContinueState::ServerAccepted : ContinueState::PlayerDenied);
        ModelMediator::SendDecisionToContinue(viewModel, continues);
        isDecided = true;
    }

    bool isDecided = false;
};

// The screen fades out, the commands still waiting play to their end, and the screen fades in
// again. Only then does progress continue and the turn end.
class RisingState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    Steps Run() override {
        hud().PlayContinue(true, waits.AddCallback("Continue.FadeOut"));
        while (IsWaiting()) co_yield nextFrame;
        while (PlaysCommands()) co_yield nextFrame;
        hud().PlayContinue(false, waits.AddCallback("Continue.FadeIn"));
        while (IsWaiting()) co_yield nextFrame;
        progress().Continue();
        Go(StateId::TurnEnd);
    }
};

class ResultState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    Steps Run() override {
        Result& result = *viewModel.result;
        if (DataUtility::IsBattleTutorial()) {
            // It has no result.
        } else if (viewModel.battleType() == BattleType::GranWars || !result.isResponseSucceeded) {
            // A guild war without an error falls through to End, as it has no result screen here.
            // So does a failed request whose error was not kept.
            if (result.apiOnError)
                Global::dialogManger().OpenApiErrorDialog(*result.apiOnError, ErrorDialogType::ButtonOk, this, {},
                                                          [isClosed = waits.AddCallback("Error")](DialogButton) { isClosed(); });
            while (IsWaiting()) co_yield nextFrame;
        } else {
            // Reached only after a successful reply, so the save is deleted once the server has
            // taken the result and not before. The enemy team is copied before the battle scene
            // starts to unload.
            KeepEnemyTeam();
            BattleSave::Battle::Delete();
            if (auto* scene = viewModel.stage.GetAbove<BattleSceneScript>()) scene->UnloadBeforeLoadResultScene();
            viewModel.SetScreenNeverSleep(false);
            ResultScreens::Show(result, this, waits.AddCallback("Result"));
            while (IsWaiting()) co_yield nextFrame;
        }
        Go(StateId::End);
    }

    // Takes down side, death and hit points as they are now, since the result screens open after
    // the battle scene has begun to unload. The list is cleared first, or an earlier battle's
    // enemies would stay in it.
    void KeepEnemyTeam() const {
        auto& kept = Global::localData().temporary->enemyTeam;
        kept.clear();
        for (const Character* enemy : viewModel.team(TeamId::Enemy).members)
            kept.push_back({enemy->data, enemy->sideId, enemy->isDead, enemy->status->hp, enemy->status->hpRate()});
    }
};

class EndState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    // Settings and the sleep setting come first, because Leave frees what the battle held.
    Steps Run() override {
        hud().SaveSettings();
        viewModel.SetScreenNeverSleep(false);
        auto leaving = BattleExit::Leave(viewModel);
        co_yield leaving;
        for (;;) co_yield nextFrame;  // until the scene has gone
    }
};

// Ends at once and asks for no next state; it stands in for ids that are not an end of battle.
class NoState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;
    Steps Run() override { co_return; }
};

}  // namespace

// A won tutorial gets its own state and so sends no result, while a lost or resigned one takes the
// same path as other battles.
std::shared_ptr<BattleState> CreateEndState(BattleStateMachineForView& machine, StateId id) {
    switch (id) {
        case StateId::Win:
            if (DataUtility::IsBattleTutorial()) return std::make_shared<TutorialWinState>(machine, id);
            return std::make_shared<FinishState>(machine, id);
        case StateId::Lose:
        case StateId::Resign: return std::make_shared<FinishState>(machine, id);
        case StateId::WipedOut: return std::make_shared<WipedOutState>(machine, id);
        case StateId::Continue: return std::make_shared<RisingState>(machine, id);
        case StateId::Result: return std::make_shared<ResultState>(machine, id);
        case StateId::End: return std::make_shared<EndState>(machine, id);
        default: return std::make_shared<NoState>(machine, id);
    }
}

}  // namespace Orvane::Battle
