// One use of a skill: it finds its targets, strikes them hit by hit, lets factors and status effects act at
// fixed points, and leaves a command that tells all of it.
#pragma once

#include "battle/actions/ActionTarget.h"
#include "battle/actors/Elements.h"
#include "battle/skills/Damage.h"

namespace Orvane::Battle {

struct EffectModifyElementAmounts;

// What an action did to a character.
struct ActionEffect {
    Character* affected;
    int32_t damage = 0;
    bool isDamaged = false;
    bool isAttacked = false;  // struck at
    bool isHit = false;
    bool isReactable = true;  // it may react to the action

    void OnAttacked(int32_t damageAmount, bool hit) {
        isAttacked = true;
        isHit |= hit;
        OnDamaged(damageAmount);
    }
    void OnDamaged(int32_t damageAmount) {
        damage = WrappingAdd(damage, damageAmount);
        isDamaged |= damageAmount > 0;
    }
};

// The strikes of an action, for the damage rules.
class ActionAttacker : public IAttacker {
public:
    explicit ActionAttacker(Action& action) : currentAction(action) {}
    virtual ~ActionAttacker() = default;

    int32_t power = 0;
    bool isCurrentHitCritical = false;

    virtual Character& GetAttacker(int hitIndex);
    Action& action() override { return currentAction; }
    bool DetermineCritical(Character& agent, Character& target) override;
    int32_t CalculatePower(Character&, Character&) override { return power; }
    bool isAccumulable() const override { return true; }
    EffectAttack* CreateCommandEffect(Command& command) override;
    bool CanAttack(Character&) override { return true; }
    bool DetermineSuccess(Character*, Character&) override { return true; }
    bool CalculateHit(Character& target) override;
    int32_t FixDamageAmount(int32_t damageAmount, Character*, Character&) override { return damageAmount; }
    void OnAttacked(Character& attacked, int32_t damageAmount, bool isHit) override;

protected:
    Action& currentAction;
};

// What the skill costs and gains, recorded as one effect.
class ActionElement : public ElementModifier {
public:
    explicit ActionElement(Action& action);

    bool isConvertable = false;  // gains may become another element now
    void CalculateElementConsumption();
    void CalculateElementGainBonus(const std::vector<ActionEffect*>& effects);

protected:
    bool RunElementModificationInternal() override;
    void GainElementByKillEnemyInternal(Character& agent, Element targetElement, float difference) override;
    void ModifyElementAmount(Element element, float difference);

    Action& action;

private:
    void ModifyElementAmountWithElementGain(Element element, float difference);
    float elementConsumption = 0;
    float elementGainBonus = 0;
    EffectModifyElementAmounts* effect = nullptr;
};

class Action {
public:
    Action(Skill& skill, ActionTiming timing, bool createsCommandOnFailure);
    virtual ~Action() = default;
    void Setup() { Initialize(); }
    void Initialize();  // once, before it runs

    Model& model;
    Skill* skill;
    Character& publisher;
    ActionTiming timing;
    ActionTarget* targetInfo = nullptr;
    ActionAttacker* attacker = nullptr;
    ActionElement* element = nullptr;
    bool isDone = false;
    bool isAborted = false;
    bool isMiss = false;
    bool isReactable = true;
    bool isCalculatingHit = false;
    bool isCalculatingFatalWound = false;
    bool createsCommandOnFailure;

    MtRandom& random();
    bool hasCommand() const { return theCommand != nullptr; }
    Command& command();  // made on first use
    virtual bool isParticipatory() const { return false; }  // other members strike with the publisher

    void Run();
    void Abort(ActionTiming atTiming, Command* parent);
    void ChangeSkill(Skill& newSkill);

    bool CalculateHit(Character& target);  // rolled once for each target
    AttackEffectivity GetAttackEffectivity(AttackEffectivity original, const Character& attacker, const Character& target);
    virtual const std::vector<Character*>* GetHitTargets() const;
    virtual void OnSingleTarget();

    // Whoever does something to a character within the action says so here.
    ActionEffect& CreateActionEffect(Character& character);
    void OnAttacked(Character& character, int32_t damageAmount, bool isHit) {
        CreateActionEffect(character).OnAttacked(damageAmount, isHit);
    }
    void OnAttackedWithoutReaction(Character& character, int32_t damageAmount, bool isHit);
    void OnDamaged(Character& character, int32_t damageAmount) { CreateActionEffect(character).OnDamaged(damageAmount); }
    void OnAffected(Character& character) { CreateActionEffect(character); }
    int32_t CalculateTotalDamageOfCharacter(const Character& character) const;
    int32_t CalculateTotalDamageOfAction() const;
    bool IsAttacked() const;

    virtual void AddReaction(Reaction* reaction) {
        if (isReactable) reactionList.push_back(reaction);
    }
    void AddReactionForce(Reaction* reaction) { reactionList.push_back(reaction); }

protected:
    virtual ActionTarget* CreateActionTarget();
    virtual ActionAttacker* CreateActionAttacker();
    virtual ActionElement* CreateActionElement();
    virtual void PrepareHits();  // what conditions will compare with
    virtual int32_t GetPowerOfHit(int hitIndex) const;
    virtual void Attack(int hitIndex, int32_t power, Character& target, Character& originalTarget, IEffectContainer& container);
    virtual void NotifyActionDone();
    virtual void RegisterCommand();
    virtual bool IsFixedHit(Character& target);

    std::vector<Reaction*> reactionList;

private:
    void InitializeCommand();
    void Done(bool isCompleted);
    void CreateCommandOnFailure(Command* parent);
    void CalculateHitToTargets();
    void RunNormalAttack();
    void CloseActionEffectListenerList();
    void OpenActionEffectListenerList();
    void NotifyActionEffect();
    void NotifyModifyElementAmount();
    void RunReactions();

    Command* theCommand = nullptr;
    bool isActionEffectListenerListClosed = false;
    // Those affected while others are told of the action are told in the next pass.
    std::vector<std::vector<ActionEffect*>> effectByCharacterList{1};
    size_t effectEnumerationCount = 0;
};

// The answer to another action. It runs right after that one, whose command then links its own.
class Reaction : public Action {
public:
    Reaction(Skill& skill, Action& sourceAction, ReactionOrder order);

    const ReactionOrder order;
    Action& sourceAction;
    Condition* targetCondition = nullptr;

    const std::vector<Character*>* GetHitTargets() const override;
    void OnSingleTarget() override {}
    void AddReaction(Reaction* reaction) override;

protected:
    void RegisterCommand() override;

private:
    mutable std::vector<Character*> hitTargets;
};

}  // namespace Orvane::Battle
