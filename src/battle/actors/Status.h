// A character's body: hit points, the values that buffs change, its element, its own factors and its status
// effects.
#pragma once

#include "battle/actors/StatusEffectContainer.h"
#include "core/SafeLoopList.h"
#include "data/PartyMember.h"
#include "data/Zenbel.h"

namespace Orvane::Battle {

// What buffs (good) and debuffs (bad, negative) add.
struct StatusValueAppendant {
    int32_t buffValue = 0, debuffValue = 0;
    double buffRate = 0, debuffRate = 0;

    // Debuffs are stored as negative numbers, so plain addition gives the net: 300 of buffs and
    // -120 of debuffs make 180. The rate below works the same way.
    int32_t value() const { return buffValue + debuffValue; }
    double rate() const { return buffRate + debuffRate; }
    void Add(int32_t value, float rate, bool isGoodEffect);
};

class StatusValue {
public:
    // The member initialisers have set every field to zero before this body runs, so
    // OverwriteDefaultValue starts from a value without buffs. The parameter hides the member of
    // the same name here.
    explicit StatusValue(int32_t defaultValue = 0) { OverwriteDefaultValue(defaultValue); }

    int32_t defaultValue = 0;
    // Each layer works on the result of the one before.
    StatusValueAppendant defaultValueAppendant, staticValueAppendant, valueAppendant;
    int32_t fixedDefaultValue = 0, staticValue = 0;
    int32_t fixedValue = 0;  // the one in force

    // Turns thousandths into a fraction: a fixedValue of 250 gives 0.25. The cast comes first,
    // since dividing whole numbers would cut it to 0.
    float fixedRate() const { return float(fixedValue) / 1000.0f; }
    void UpdateValue();
    void OverwriteDefaultValue(int32_t newDefault);
    int32_t GetFixedValueWithoutAppendant() const;  // without the buffs of the last layer
    int32_t GetBuffAppendant() const;
    int32_t GetDebuffAppendant() const;
};

// Which layer a buff appends to.
enum class StatusValueType { None, Default, Static };

class StatusValueContainer {
public:
    StatusValueContainer();

    // None for the types that others hold, or nobody. Rates are in thousandths.
    StatusValue* GetStatusValueIntByType(StatusType type);
    // Borrows the lookup above instead of repeating it. Casting const away does no harm as long as
    // that lookup changes nothing, and the result is const again for the caller.
    const StatusValue* GetStatusValueIntByType(StatusType type) const {
        return const_cast<StatusValueContainer*>(this)->GetStatusValueIntByType(type);
    }
    // Follows the looked-up pointer without a check, as does GetRate, so both may be asked only
    // for types that this container holds. For any other type, call GetStatusValueIntByType and
    // test for null.
    int32_t Get(StatusType type) const { return GetStatusValueIntByType(type)->fixedValue; }
    float GetRate(StatusType type) const { return GetStatusValueIntByType(type)->fixedRate(); }

    int32_t hpMax() const { return Get(StatusType::HP); }
    int32_t attack() const { return Get(StatusType::Attack); }
    int32_t agility() const { return Get(StatusType::Agility); }
    int32_t elementPower() const { return Get(StatusType::ElementPower); }
    // Resilience has a member of its own outside the arrays, and is read from there directly
    // instead of by type.
    int32_t resilience() const { return resilienceValue.fixedValue; }

    void AppendStatusValue(StatusType type, int32_t value, float rate, bool isGoodEffect, StatusValueType layer = StatusValueType::None);
    void InitializeResistanceParameters(uint32_t characterUid, int32_t level);

    StatusValue resilienceValue;

private:
    std::array<StatusValue, 22> values;
    std::array<StatusValue, 15> badConditionResistanceRates;
    std::array<StatusValue, 1> resistanceRates;
};

class Status final : public IInstantDeathResistance {
public:
    Status(Character& character, bool isTeamCharacter);

    Character& character;
    StatusValueContainer values;
    // Starts as null, while effects(), badCondition() and IsActive() follow it unchecked, so it
    // has to be set before any of them is called.
    StatusEffectHandler* effectHandler = nullptr;
    int32_t hp = 0;  // 0 and alive: until the command has run its deaths
    Element element = Element::None;
    int32_t hpBeforeHitOnSkill = 0;
    int32_t hpOnTurnBegin = 0;
    SafeLoopList<Factor*> factors;

    int32_t hpMax() const { return values.hpMax(); }
    // A maximum of 0 would divide by zero, so it yields 0 instead. Otherwise 450 of 600 hit points
    // give 0.75.
    float hpRate() const { return hpMax() > 0 ? float(hp) / float(hpMax()) : 0.0f; }
    // Goes through the handler to its container, so parts of a Morva that share one container see
    // the same effects here.
    StatusEffectContainer& effects() const { return effectHandler->container; }
    const std::vector<StatusEffect*>& statusEffects() const { return effects().statusEffects; }
    BadCondition* badCondition() const { return effects().badCondition; }
    bool hasInstantDeathResistance() const override;
    // Also true when hit points lie above the maximum, as they can when the maximum has dropped
    // below them.
    bool IsHPFull() const { return hp >= hpMax(); }
    // Not a test for death: a character may stand at 0 and still count as alive until its death
    // has been carried out.
    bool IsHPEmpty() const { return hp == 0; }

    void Initialize(const Data::Zenbel* zenbel);
    void OverwriteData(const std::shared_ptr<Data::Character>& newData);        // hit points keep their rate
    void OverwriteStatusData(const std::shared_ptr<Data::Character>& newData);  // and here their number
    void ShareParameterBetweenMorvaParts(Status& mainPart);

    void OnTakenDamage(int32_t damageAmount, Character* causer, IEffectContainer* effectContainer, bool isAccumulable);
    void OnTakenDamageByAction(int32_t damageAmount, Action& action);
    void OnDead(Character* causer, IEffectContainer* effectContainer, Action* action);
    void OnTakenHeal(int32_t healAmount, Character* healer, Action* action);
    int32_t ModifyHp(int32_t difference);  // never kills; the change that was made
    void OnResurrected(Command* command);
    // A snapshot that later changes of hp leave alone, so the state before the hit can still be
    // compared after it.
    void PreserveHPBeforeHitOnSkill() { hpBeforeHitOnSkill = hp; }

    void OnInitialized();
    void OnEnterToBattle();
    void OnTurnBegin();
    bool OnActivateSoulSymbol(bool isActivated);
    bool IsSoulSymbolActivatable();
    void OnActionDone(Action& action);
    void OnCharacterAffectedByAction(Action& action, ActionEffect& effect);
    void OnChangedWithoutAction();
    void OnDown(bool isBegin, Command* command);

    void AddFactor(Factor* factor);
    void RemoveFactor(Factor* factor) { factors.Remove(factor); }
    void CloseActionEffectListenerList();
    void OpenActionEffectListenerList();

    // Needs at least 1 hit point and no enabled inactivator aimed at this character. The one
    // passed as ignored does not count; with null, all of them do.
    bool IsActive(const IInactivator* ignored) const { return hp >= 1 && effectHandler->IsActive(ignored); }
    int32_t CountStatusEffectMatchedCondition(Condition* condition) const;

private:
    void Calculate(Data::PartyMember& member, const Data::Zenbel* zenbel);
    void TakeDamage(int32_t damageAmount, Character* causer, IEffectContainer* effectContainer, Action* action);

    bool isActionEffectListenerListClosed = false;
    std::vector<Factor*> factorsIgnoresActionEffect;  // made by the action that runs
};

namespace StatusUtility {
int32_t GetCurrentStatusValueIntByType(const Character& character, StatusType type);
float GetStatusValueRateByType(const Character& character, StatusType type);  // 0 to 1
int32_t CountStatusEffectByFactor(Factor& factor, const Character& target);
std::string GetParameterStringFromValue(StatusType type, int32_t value);
}  // namespace StatusUtility

}  // namespace Orvane::Battle
