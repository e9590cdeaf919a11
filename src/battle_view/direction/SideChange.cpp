// Everybody of a party has fallen, and those who wait behind it run in. Both sides may fall in one turn: then one after
// the other.
#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/Stagings.h"
#include "battle_view/effects/EffectPlayer.h"
#include "battle_view/hud/Hud.h"

namespace Orvane::Battle {
namespace {

// Handles the fallen teams as a queue: the front one exits, its backup enters after a wait, and
// OnDirectionEnd pops it and starts the next. With both teams fallen, this gives exit, enter,
// exit, enter.
class SideChangeDirection final : public FieldDirection {
public:
    using FieldDirection::FieldDirection;
    enum class State { Idle, Begin, ExitFromField, EnterToField };

    void Begin() override {
        if (!BeginInternal()) return;
        for (Team* team : direction.viewModel().teams()) {
            // A team that is down but cannot change is left out of the queue and gets no wave
            // change either.
            if (team->isAllDeadOnField && team->CanSideChange()) fallen.push_back(team);
            if (team->isAllDeadOnField) continue;
            for (const Character* member : team->members)
                if (BattleActor* actor = GetActorFromCharacter(member)) actor->OnWaveChange();  // those against it are gone
        }
        // Goes straight to the base class, because the override below pops the queue, which must
        // not happen while it is empty.
        if (fallen.empty()) return FieldDirection::OnDirectionEnd(true);
        Exit();
    }

protected:
    void OnWaitEnd() override {
        if (GetState<State>() == State::EnterToField) return OnDirectionEnd(false);
        ChangeState(State::EnterToField);
        Enter(*fallen.front());
    }

    void OnDirectionEnd(bool isAborted) override {
        fallen.pop_front();
        if (fallen.empty()) FieldDirection::OnDirectionEnd(isAborted);
        else Exit();
    }

private:
    void Exit() {
        StepMembers(*fallen.front(), "SideChangeOut", false);
        WaitDuration(0.25f);
        ChangeState(State::ExitFromField);
    }

    void Enter(Team& team) {
        // Those who wait are placed 10 outside their initial x while backupMembers still names
        // them: 4 becomes 14 for the player's team, -4 becomes -14 for the other. After the swap
        // StepMembers reaches them through membersOnField.
        for (const Character* member : team.backupMembers)
            if (BattleActor* actor = member && !member->isDead ? GetActorFromCharacter(member) : nullptr)
                actor->Move(actor->GetInitialPos() + Vector3{team.isPlayerTeam() ? 10.f : -10.f, 0, 0});
        if (team.SwapMembersToBackup()) hud().UpdateTeam(team.id);
        direction.UpdateMembersOnField(team.id, true);
        StepMembers(team, "SideChangeIn", true);
    }

    void StepMembers(const Team& team, std::string_view eventName, bool hasEffects) {
        SendEventToCharacters(team.membersOnField, eventName);
        // Effects go off for those who leave and on again for those who enter.
        for (const Character* member : team.membersOnField)
            if (BattleActor* actor = GetActorFromCharacter(member)) actor->effectPlayer->SetPlayEnabled(hasEffects);
    }

    std::deque<Team*> fallen;
};

}  // namespace

std::unique_ptr<FieldDirection> CreateSideChangeDirection(BattleDirection& direction) {
    return std::make_unique<SideChangeDirection>(direction);
}

}  // namespace Orvane::Battle
