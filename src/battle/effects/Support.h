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
    enum class Kind { Plain, Continuous, ContinuousWithHitEffect };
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

// Uses a skill each turn.
class StatusEffectContinuousPublishAction : public StatusEffect, public IActionPublishable {
public:
    StatusEffectContinuousPublishAction(StatusEffectFactor& factor, Character& target, ReactionSkill& reactionSkill,
                                        bool endOnCharacterInactive)
        : StatusEffect(factor, target), reactionSkill(reactionSkill), endOnCharacterInactive(endOnCharacterInactive) {}

    ReactionSkill& reactionSkill;

    bool isEnabled() const override { return enabled; }
    Individuality individuality() const override { return appliesTo; }
    bool shouldEndOnCharacterInactive() const override { return endOnCharacterInactive; }
    void BeginInternal() override;
    void EndInternal(IEffectContainer* container) override;
    void PublishAction(Character& publisher, Command& command) override { Publish(publisher, &command); }

protected:
    virtual bool isReactable() const { return false; }

private:
    void Publish(Character& publisher, const Command* command);
    const bool endOnCharacterInactive;
    Action* actionPublished = nullptr;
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

// Keeps its bearer alive once, at one hit point, until the action that would have killed it is over.
class StatusEffectGuts : public StatusEffect, public IImmortality {
public:
    using StatusEffect::StatusEffect;
    int32_t activationCount = 0, previousActivationCount = 0;

    bool isImmortal() const override { return isSaved; }
    bool isIgnorable() const override { return false; }
    void BeginInternal() override;
    void EndInternal(IEffectContainer* container) override;
    bool DetermineImmortality(Character& target, IEffectContainer* container) override;
    void OnStatusChangedInternal(Action* action) override;
    void FinalizeEventInternal(Action*) override { isSaved = false; }  // one that the action itself placed is not told of it

protected:
    virtual float successRate() const { return 1; }
    virtual void OnActivatedGuts(Action*) {}
    virtual void EndOnOverActivationCountLimit(Action*) {}
    Command* CommandOf(Action* action) const;  // the battle state's without one

private:
    bool isSaved = false;
};

}  // namespace Orvane::Battle
