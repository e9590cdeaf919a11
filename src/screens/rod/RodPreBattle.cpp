/*
 * Adds the match's state before a battle: it opens a scene with the player and the chosen target,
 * and goes back to the main state when that scene reports its closing.
 */
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "screens/rod/RodPreBattleSceneScript.h"

namespace Orvane {

namespace {

// Both parties, before the player strikes. The lists come back when nobody has.
struct StatePreBattle : UIStateBase {
    explicit StatePreBattle(RodBattlePhaseSceneScript& match) : UIStateBase(match), match(match) {}

    void OnBegin() override {
        const auto& model = *match.model;
        RodPreBattleSceneScript::Open(
            {.player = model.GetUserMember(), .enemy = model.GetTarget(), .phaseEnd = model.eventInfo.state_finished_at}, &match,
            [&match = match] { match.ChangeState(RodBattlePhaseState::Main); });
    }
    // The scene takes it: an open party detail goes first, then the scene itself.
    void OnBackEvent() override { RodPreBattleSceneScript::GoBack(); }

    RodBattlePhaseSceneScript& match;
};

}  // namespace

void AddRodPreBattle(RodBattlePhaseSceneScript& match) { match.AddState<StatePreBattle>(RodBattlePhaseState::SubScenePreBattle); }

}  // namespace Orvane
