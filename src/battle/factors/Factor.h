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

// How a number of a factor follows one of the battle: four parameters from `limits` on give a lower limit with
// its output, and an upper one. Without a source, the parameter at `limits` is the number.
enum class GrowthSource : int8_t {
    None,
    StatusValue,         // its type, whom it compares
    StatusRate,          // its type, whom it compares
    OwnStatusValue,      // its type, of the target
    Statistics,          // their type, the period, whom it compares
    SingleStatistics,    // the same of one character, then a condition for what counts
    OwnStatistics,       // their type, the period, of the target
    StatusEffects,       // a condition for what counts, whom it compares
    TeamStatus,          // its type, whose team
    ComparedTeamStatus,  // the same, when the comparison may name a team
    TeamStatusRate,      // its type, whose team
    DestinyBonus,        // of the target
};
struct Growth {
    GrowthSource source = GrowthSource::None;
    int8_t at = 0;  // of what the source names above
    int8_t limits = 0;
    int8_t condition = -1;  // of a team's status: who counts

    bool isOfRate() const { return source == GrowthSource::StatusRate || source == GrowthSource::TeamStatusRate; }
};

// Turns, hits, targets and the like are added up and turned round: a million is as good as any more.
template <class Row, class Index>
int32_t GetCount(const Row& row, Index index) {
    return std::clamp(row.GetIntParameter(index), -1'000'000, 1'000'000);
}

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
    bool isStartedByActivator = false;  // an effect that starts it on others' activation does not start it again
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
    virtual std::optional<std::string> CreateParameterText(int index) const;
    virtual std::optional<std::string> GetInnerCalculationParameterText(int index, int variable) const;
    // By its potential and destiny bonus.
    virtual std::optional<std::string> GetCharacterParameterText(int, int) const { return std::nullopt; }
    virtual Factor* GetInnerFactor(int index) const { return size_t(index) < innerFactors.size() ? innerFactors[size_t(index)] : nullptr; }
    virtual Condition* GetInnerCondition() const { return nullptr; }
    virtual Growth growth() const { return {}; }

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
    Factor* CreateInnerFactor(int parameter);  // none: the parameter names none
    Condition* ConditionAt(int parameter);     // none: it names none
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
    // Whom a change of a whole team is shown on.
    std::vector<Character*> GetDirectionTargets(Character& target, bool isGoodEffect) const;
    int32_t GrowValue(const Growth& growth, Character* owner, Character* target, Action* action);
    float GrowRate(const Growth& growth, Character* owner, Character* target, Action* action);
    int32_t GetQuantity(const Growth& growth, Character* owner, Character* target, Action* action);
    float CalculateSuccessRateBoost(Character& self, Character& target, Action* action);
    bool IsWithinActivationCountLimit(Character& self);

private:
    char GetKindOfParameter(int index) const;  // for descriptions, by its category
    bool Trigger(FactorTriggerType trigger, Character& self);  // outside actions
    bool IsTriggerConditionMatched(Character& self, Character& target);
    bool ActivateToTargets(Character& self);
    bool ActivateToActionTargets(Character& self);
    void CountActivation(Character& self);

    std::array<std::optional<Condition*>, 10> conditions;  // by parameter, once asked for
    bool isActivationCountLimitBoostable = false;
    uint32_t activationCountLimitBoostCount = 0;
};

class FactorFactory {
public:
    static Factor* CreateById(Arena& arena, uint32_t uid);  // none: no such row, or a category that does nothing
    static StatusEffectFactor* CreateStatusEffectFactorById(Arena& arena, uint32_t uid);  // and none for all others
};

// A family names its categories where its classes stand:
//     const FactorCategories heals{{FACTORCATEGORY::HealRate, Makes<HealRateFactor>, "%"}, …};
// What follows the class in `Makes` is handed to its constructor.
using FactorMaker = Factor* (*)(Arena& arena, Data::Factor data);
template <class T, auto... arguments>
Factor* Makes(Arena& arena, Data::Factor data) {
    return arena.Make<T>(arena, data, arguments...);
}
struct FactorCategory {
    uint32_t category;
    FactorMaker maker;
    // How descriptions show the parameters, one letter each: i a number, % a rate, f a fraction, s a value of the
    // status type that the first parameter names.
    const char* texts = "";
};
struct FactorCategories {
    FactorCategories(std::initializer_list<FactorCategory> categories);
};

}  // namespace Orvane::Battle
