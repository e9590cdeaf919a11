// What several families of status effects share.
#pragma once

#include "battle/actions/Action.h"
#include "battle/effects/StatusEffect.h"
#include "battle/skills/Skill.h"

namespace Orvane::Battle {

// How often an effect may take effect: an action counts once, however many hits it has.
class ActivationLimit {
public:
    explicit ActivationLimit(StatusEffect& effect) : effect(effect) {}

    bool isEffectOverlappable = false;  // each of several on one bearer works, or only the one that ends first
    Condition* endCondition = nullptr;
    bool shouldEndOnActionDone = false;

    void Initialize(int32_t newLimit);  // 0: none
    bool IsActivatable() const;
    // After it took effect: whether it was the last time. Its end then waits for the end of the action.
    bool Use(Action* action, Character* self, Character* target);
    bool EndIfUsedUp(Action* action);  // when its bearer hears of the action
    void OnTurnEnd() { activatedActions.clear(); }

private:
    bool IsOver(Action* action);
    StatusEffect& effect;
    int32_t limit = 0, count = 0;
    std::vector<Action*> activatedActions;
};

// Deals damage of its own, and never kills.
class StatusEffectDamageAttacker : public IDamager {
public:
    enum class Kind { Plain, WithHitEffect, Continuous };
    StatusEffectDamageAttacker(Model& model, Kind kind) : model(model), kind(kind) {}
    Action* currentAction = nullptr;

    bool isAccumulable() const override { return false; }
    EffectAttack* CreateCommandEffect(Command& command) override;
    bool CanAttack(Character& target) override;
    bool DetermineSuccess(Character*, Character&) override { return true; }
    bool CalculateHit(Character&) override { return true; }
    int32_t FixDamageAmount(int32_t damageAmount, Character*, Character& target) override {
        return DamageProcessor::ClampDamageAmountToSurvive(damageAmount, target);
    }
    void OnAttacked(Character& attacked, int32_t damageAmount, bool isHit) override;

private:
    Model& model;
    const Kind kind;
};

// Answers actions with a skill, each once.
class StatusEffectWithReaction : public StatusEffect {
public:
    StatusEffectWithReaction(StatusEffectFactor& factor, Character& target, uint32_t skillId, Skill* sourceSkill);

    ReactionSkill* const reactionSkill;

    void BeginInternal() override {}
    void OnTurnEnd() override { unreactableActions.clear(); }
    bool shouldEndOnCharacterInactive() const override { return true; }

protected:
    virtual ReactionOrder reactionOrder() const = 0;
    virtual Reaction* CreateReactionInternal(Action& action);
    bool IsReactable(const Action& action) const;
    Reaction* CreateReaction(Action& action, Character* target);  // none: whomever the skill aims at

private:
    std::vector<const Action*> unreactableActions;
};

}  // namespace Orvane::Battle
