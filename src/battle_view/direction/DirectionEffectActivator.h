// Applies each effect to the mirror and shows it: on the actors, by their voices, in the HUD.
#pragma once

#include "battle/Mirror.h"

namespace Orvane::Battle {

class BattleActor;
class BattleDirection;
class DirectionCommandExecutor;
// This declaration is enough to pass the event by value. Its underlying type is int, and the full
// definition must keep that.
enum class OrvaneEvent;

// Bound to one executor, whose current command it reads and whose playing actors it adds to. The
// base class works on the view model of that executor's direction.
class DirectionEffectActivator final : public ModelUpdateEffectActivator {
public:
    explicit DirectionEffectActivator(DirectionCommandExecutor& commandExecutor);

    // Safe to repeat: it sets the look from the character's present state and adds nothing up.
    void UpdateActorCondition(const Character* character);  // its bad condition

    // For the overrides, true can also mean that there was nothing to show. False comes from the
    // HUD, or from ContinuousDamage and StatusEffectBegin when they stop early.
    bool Attack(EffectAttack& effect) override;
    bool Heal(EffectHeal& effect) override;
    bool StatusEffectBegin(EffectStatusEffectBegin& effect) override;
    bool StatusEffectEnd(EffectStatusEffectEnd& effect) override;
    bool RemoveStatusEffect(EffectRemoveStatusEffect& effect) override;
    bool ContinuousDamage(EffectContinuousDamage& effect) override;
    bool ModifyElementAmount(EffectModifyElementAmount& effect) override;
    bool ModifyElementAmounts(EffectModifyElementAmounts& effect) override;
    bool ChangeElement(EffectChangeElement& effect) override;
    bool KillInstantly(EffectInstantDeath& effect) override;
    bool FatalWound(EffectFatalWound& effect) override;
    bool TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) override;
    bool TeamStatusEffectEnd(EffectTeamStatusEffectEnd& effect) override;
    bool ChangeDirectionPattern(EffectChangeDirectionPattern& effect) override;
    bool Escape(EffectEscape& effect) override;
    bool ModifyImmortality(EffectModifyImmortality& effect) override;
    bool ModifySkillCooldownTurn(EffectModifySkillCooldownTurn& effect) override;
    bool ModifyStatusEffectDurationTurn(EffectModifyStatusEffectDurationTurn& effect) override;
    bool Resurrect(EffectResurrect& effect) override;
    bool DownMorva(EffectMorvaDown& effect) override;
    bool ChangeIdleCondition(EffectChangeIdleCondition& effect) override;
    bool ChangeMode(EffectChangeMode& effect) override;
    bool ModifyReverseRushLevel(EffectModifyReverseRushLevel& effect) override;
    bool ModifyDeadlineTurn(EffectModifyDeadlineTurn& effect) override;
    bool DecorateDamageDirection(EffectDecorateDamageDirection& effect) override;
    bool PlayCommonEffect(EffectPlayCommonEffect& effect) override;
    bool PlayUniqueEffect(EffectPlayUniqueEffect& effect) override;
    bool SwitchStatusEffect(EffectStatusEffectSwitch& effect) override;
    bool PlayMessage(EffectPlayMessage& effect) override;
    bool ModifyHp(EffectModifyHp& effect) override;
    bool OpenOrCloseStatusEffectAddition(EffectStatusEffectAddition& effect) override;
    // Forwards to the private overload below, which deaths by continuous damage use as well.
    bool SendFsmEvent(EffectSendFsmEvent& effect) override;

private:
    void AddPlayingCharacters(const Effect& effect);
    // The pattern tells layers of an overlapping status effect apart; other callers leave it at 0.
    void ActivateDirectionEffect(CommonEffectType type, const Character* target, int pattern = 0);
    void SendFsmEvent(const Character* character, OrvaneEvent orvaneEvent);
    BattleActor* GetActor(const Character* character) const;
    EffectActivator& hud() const;

    // Neither reference is owned. The executor and its direction must outlive this object.
    DirectionCommandExecutor& commandExecutor;
    BattleDirection& direction;
};

}  // namespace Orvane::Battle
