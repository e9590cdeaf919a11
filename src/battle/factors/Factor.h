// One effect line of a skill, a symbol, a unit or a bonus, made from its row. What a category does is a class
// of its family, which registers it (`FactorCategories`).
#pragma once

#include "battle/Arena.h"
#include "battle/conditions/Condition.h"
#include "core/MtRandom.h"

namespace Orvane::Data {
class Symbol;
}

namespace Orvane::Battle {

struct FactorOwnerInformation {
    FactorOwnerType type = FactorOwnerType::None;
    ContinuousSkill* continuousSkill = nullptr;
    const Data::Symbol* symbol = nullptr;
    const Data::Character* character = nullptr;
    bool isInner = false;  // it belongs to another factor

    bool isValid() const { return type != FactorOwnerType::None; }
};

// Between a status effect and a factor that it equipped.
struct ParentOperation {
    std::function<void(bool flag)> onNotifyParentFactor;  // the factor was used
    std::function<int32_t()> intFunction;
};

class Factor {
public:
    Factor(Arena& arena, Data::Factor data) : arena(arena), data(data) {}
    virtual ~Factor() = default;
    virtual void Setup();  // reads its row; those that derive call it first

    Arena& arena;
    const Data::Factor data;
    Condition* triggerCondition = nullptr;  // none: always
    Condition* targetCondition = nullptr;
    bool hasActivationCountLimit = false;
    std::vector<Factor*> innerFactors;
    FactorOwnerInformation ownerInfo;
    bool isIgnoreDetermineSuccess = false;
    ParentOperation* parentOperation = nullptr;

    // Of the activation that runs, or of the last one.
    Action* currentAction = nullptr;
    IEffectContainer* currentEffectContainer = nullptr;
    Character* currentOriginalTarget = nullptr;
    void SetupContext(Action* action, IEffectContainer* container, Character* originalTarget = nullptr);
    Command& currentCommand() const { return currentEffectContainer->command(); }

    // --- What a factor is: families override these.
    virtual bool Activate(Character& self, Character& target) = 0;  // false: nothing was applied
    virtual bool IsTriggerTypeMatched(FactorTriggerType) const { return false; }
    virtual Traits traits() const { return {}; }
    virtual bool isAttacked() const { return false; }  // it strikes
    virtual void OnSetContinuousSkill(ContinuousSkill&, int32_t) {}
    virtual void OnUnsetContinuousSkill(ContinuousSkill&, int32_t) {}
    virtual void OnSetSymbol(const Data::Symbol&, Character&, int32_t) {}
    virtual void OnActionPublishedInternal(Action&, Character&, Character&, Command*) {}
    virtual void OnActivated(bool isSuccess, Character& self);
    virtual void CreateEffectOnActionMissed(Character&, Character&) {}
    virtual void CreateEffectOnFailureToActivate(Character&, Character&) {}
    virtual std::vector<Character*> AdjustTargetList(std::vector<Character*> list) { return list; }
    virtual Action* CreateAction(Skill&, ActionTiming, bool) { return nullptr; }
    virtual ActionTarget* CreateActionTarget(Action&) { return nullptr; }
    virtual void OverwriteParamater(int32_t) {}
    virtual bool IsMatchedByFactor(const Factor& factor) const { return data->category == factor.data->category; }
    // For the computer's choice of skills.
    virtual uint32_t GetFollowingSkillId(uint32_t) const { return 0; }
    virtual Skill* GetFollowingSkill(Character&) const { return nullptr; }
    virtual bool showsFollowingSkill() const { return false; }
    virtual bool IsGoingOnProbably(const Character&) const { return false; }
    virtual bool IsAttackParameterBuff() const { return false; }
    virtual int32_t GetStatusEffectTurnDuration() const { return 0; }
    // For descriptions.
    virtual std::optional<std::string> CreateParameterText(int) const { return std::nullopt; }
    virtual std::optional<std::string> GetInnerCalculationParameterText(int, int) const { return std::nullopt; }
    virtual Factor* GetInnerFactor(int index) const { return size_t(index) < innerFactors.size() ? innerFactors[size_t(index)] : nullptr; }
    virtual Condition* GetInnerCondition() const { return nullptr; }

    // --- What the battle tells it. Each answers whether it has acted.
    bool BeforeHitOnSkill(Action& action);
    bool AfterHitOnSkill(Action& action);
    virtual bool OnInitialized(Character& self) { return Trigger(FactorTriggerType::Initialized, self); }
    virtual bool OnEnterToBattle(Character& self) { return Trigger(FactorTriggerType::EnterToBattle, self); }
    bool OnTurnBegin(Character& self) { return Trigger(FactorTriggerType::TurnBegin, self); }
    bool OnSoulSymbolActivate(Character& self, bool isActivated);
    bool IsSoulSymnbolActivatable(Character& self);
    // A Gran skill, a bonus card or a bonus flag takes effect.
    bool OnTeamBonusActivate(FactorTriggerType trigger, Character& self);
    bool OnStatusChangedWithoutAction(Character& self) { return Trigger(FactorTriggerType::StatusChangedWithoutAction, self); }
    bool OnDown(bool isBegin, Character& self, Command* command);
    bool OnActionCompleted(Action& action, Character& self);
    bool OnCharacterAffectedByAction(Action& action, Character& self, ActionEffect& effect);
    bool OnActionPublished(Action& publishedAction, Character& self, Character& target, Command* command);

    bool IsTriggerable(FactorTriggerType trigger) const;
    bool IsMatch(Condition* condition, bool useInnerFactor = true);

    // --- Acting.
    bool TryActivate(Character* self, Character* target);
    bool TryActivateWithAction(Action& action, Character* self, Character* target);
    bool TryActivateWithoutTrigger(Character* self, Character* target, Action* action, IEffectContainer* container);
    bool TryActivateSingleTarget(Character& self, Character& target);
    bool TryActivateSingleTargetWithoutTrigger(Character& self, Character& target, Action* action, IEffectContainer* container);
    bool ActivateFactor(Factor& other, Character& self, Character& target);  // in this activation's context
    bool IsTargetConditionMatched(Character& self, Character& target);
    bool IsInvalidated(Character& self, Action* action);

    // --- Owners.
    void SetContinuousSkill(ContinuousSkill& skill, int32_t factorIndex, bool isInner);
    void UnsetContinuousSkill(ContinuousSkill& skill, int32_t factorIndex);
    void SetSymbol(const Data::Symbol& symbol, Character& character, int32_t factorIndex, bool isInner);
    void SetCharacter(const Data::Character& character, bool isInner);
    void AddInnerFactor(Factor* factor);
    void NotifyParentFactor(bool flag) {
        if (parentOperation && parentOperation->onNotifyParentFactor) parentOperation->onNotifyParentFactor(flag);
    }

protected:
    template <class T, class... Arguments>
    T* AddCommandEffect(Character* self, Character* target, Arguments&&... arguments) {
        T* effect = arena.New<T>(std::forward<Arguments>(arguments)...);
        SetupCommandEffect(*effect, self, target);
        return effect;
    }
    void SetupCommandEffect(Effect& effect, Character* self, Character* target);
    void CreateComplexCommandEffect();  // takes what follows, so that it plays together
    MtRandom* GetRandom(Character* self, Character* target) const;
    float CalculateSuccessRateBoost(Character& self, Character& target, Action* action);
    bool IsWithinActivationCountLimit(Character& self);

private:
    bool Trigger(FactorTriggerType trigger, Character& self);  // outside actions
    bool IsTriggerConditionMatched(Character& self, Character& target);
    bool ActivateToTargets(Character& self);
    bool ActivateToActionTargets(Character& self);
    void CountActivation(Character& self);

    bool isActivationCountLimitBoostable = false;
    uint32_t activationCountLimitBoostCount = 0;
};

class FactorFactory {
public:
    static Factor* CreateById(Arena& arena, uint32_t uid);  // none: no such row, or a category that does nothing
    static StatusEffectFactor* CreateStatusEffectFactorById(Arena& arena, uint32_t uid);  // and none for all others
};

// A family names its categories where its classes stand:
//     const FactorCategories heals{{FACTORCATEGORY::HealRate, Makes<HealRateFactor>}, …};
using FactorMaker = Factor* (*)(Arena& arena, Data::Factor data);
template <class T>
Factor* Makes(Arena& arena, Data::Factor data) {
    return arena.Make<T>(arena, data);
}
struct FactorCategories {
    FactorCategories(std::initializer_list<std::pair<uint32_t, FactorMaker>> categories);
};

}  // namespace Orvane::Battle
