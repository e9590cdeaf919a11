// Plays a reverse rush: those who charge in strike one after another, each with a hit of its own. What follows the
// hits is released step by step by the staging.
#pragma once

#include "battle_view/direction/CommandExecutor.h"

namespace Orvane::Battle {

// Whether effects of a command come with a message for one side, which the camera then shows.
class ReverseRushDirectionParameterExtractor final : public EffectActivator {
public:
    bool hasPlayerTeamFocusDirection = false;
    bool hasEnemyTeamFocusDirection = false;

    void ExtractParameter(const Command& command);
    void Clear() { hasPlayerTeamFocusDirection = hasEnemyTeamFocusDirection = false; }
    bool HasFocusDirection(TeamId id) const { return id == TeamId::Player ? hasPlayerTeamFocusDirection : hasEnemyTeamFocusDirection; }

    bool Heal(EffectHeal& effect) override;
    bool StatusEffectBegin(EffectStatusEffectBegin& effect) override;
    bool RemoveStatusEffect(EffectRemoveStatusEffect& effect) override;
    bool ModifyElementAmount(EffectModifyElementAmount& effect) override;
    bool ModifyElementAmounts(EffectModifyElementAmounts& effect) override;
    bool TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) override;
    bool ModifySkillCooldownTurn(EffectModifySkillCooldownTurn& effect) override;
    bool ModifyStatusEffectDurationTurn(EffectModifyStatusEffectDurationTurn& effect) override;
    bool ModifyReverseRushLevel(EffectModifyReverseRushLevel& effect) override;

private:
    bool Focus(const Effect& effect);
};

class ReverseRushDirectionCommandExecutor final : public DirectionCommandExecutor {
public:
    using DirectionCommandExecutor::DirectionCommandExecutor;
    enum class State { Idle, Attack, Dead, Linked };

    State currentState = State::Idle;
    int attackerNumber = 0;  // who strikes now, and the number of its hit
    Actors attacker;
    ReverseRushDirectionParameterExtractor commandExtractor;  // of the whole command

    bool IsPlayingDirection() const { return currentState != State::Idle; }
    bool IsActorsPlaying() const;

    void Update(float deltaTime) override;
    void ActivateEffect(BattleActor& actor);  // its blow has landed
    void ActivateEffect(bool keepsTargetList) override;
    void UpdateTargetList() override;

    // In this order, once `Execute` has let all strike.
    void ActivateEffectsUntilHitEnd();
    void BeginDeadDirection();
    void ActivateBuffEffects(TeamId id);
    void EndDirection();

protected:
    void InitializeActiveCommand() override;
    void PlayEvent() override;
    void OnCommandExecutionEnd(bool isAborted) override;

private:
    void Play();
    void PermitDeadDirection(const Character* character);

    ReverseRushDirectionParameterExtractor effectExtractor;  // of one effect
};

}  // namespace Orvane::Battle
