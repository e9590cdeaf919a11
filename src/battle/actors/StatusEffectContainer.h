// The status effects of one character, or of all parts of a Morva, and the capabilities that they lend.
// Whoever wants to know asks the registry in question, never the effects themselves.
#pragma once

#include "battle/Calculators.h"
#include "core/MtRandom.h"

namespace Orvane::Battle {

// An effect or a down may apply to one part of a Morva, or to all who share the container.
struct Individuality {
    Character* character = nullptr;
    // Compares by pointer. With no character set it matches everyone who shares the container,
    // otherwise just that one object.
    bool Targets(const Character* other) const { return !character || character == other; }
};
struct IIndividuality {
    virtual Individuality individuality() const = 0;
};
// Being an IIndividuality as well, the same object can stand in two registries: inactivators,
// where isEnabled is asked again on each check, and actionCanceler, where it is not.
struct IInactivator : IIndividuality {
    virtual bool isEnabled() const = 0;
    virtual bool isBadEffect() const = 0;
};
struct IActionPublishable {
    // Once this is false, OnTurnEnd takes the publisher out of the registry, so one that should
    // merely pause over a turn's end must not report false then.
    virtual bool isEnabled() const = 0;
    virtual Individuality individuality() const = 0;
    virtual void PublishAction(Character& character, Command& command) = 0;
};
struct IMarkable {
    virtual bool isEnabled() const = 0;
    virtual MarkingType markingType() const = 0;
};
struct IOverlapedMarkable {
    virtual bool isEnabled() const = 0;
    virtual OverlapedMarkingType markingType() const = 0;
};
struct ITaunt {
    // Must not be null while the taunt is registered: SelectTaunter asks the result at once
    // whether it can be targeted.
    virtual Character* taunter() const = 0;
};
struct IAvoidable {
    virtual float CalculateAvoidanceRate(Action* action, Character* target) = 0;
};
struct IInvincible {
    virtual bool isEnabled() const = 0;
};
struct IClone {
    // Counted on top of the bearer: with 2 clones, one survivor counts as 3 where clones are
    // included.
    virtual int32_t number() const = 0;
    virtual bool isRandomizedTarget() const = 0;
};
struct IStatusEffectInhibitor {
    virtual bool hasActivationCountLimit() const = 0;  // asked last
    virtual bool DetermineInhibition(StatusEffectFactor& factor, Character* self, Character* target) = 0;
};
struct IDurationTurnModifier {
    virtual bool isForced() const = 0;
    virtual int32_t GetDurationTurnDifference(StatusEffect& effect) = 0;
};
// Two kinds of rescue in one interface. isImmortal is a standing state that can be asked at any
// time, while DetermineImmortality is reached only when no standing one holds. Ignorable ones are
// passed over in both steps if the caller asks for that.
struct IImmortality {
    virtual bool isImmortal() const = 0;
    // Read when an immortality is added, because the list is sorted then. A priority that changes
    // later does not move its entry until the next addition.
    virtual int32_t priority() const = 0;
    virtual bool isIgnorable() const = 0;
    virtual bool DetermineImmortality(Character& target, IEffectContainer* effectContainer) = 0;  // at the moment of death
};
struct ISkillModifiable {
    virtual bool isModifiable() const = 0;
    virtual Skill* ModifySkill(Skill* selected, ActionTiming timing) = 0;
    virtual Character* ModifySelectableSingleTarget(Skill& skill, TargetType type) = 0;
};
struct ISkillRecastIgnorable {
    virtual bool isEnabled() const = 0;
};
struct IInstantDeathResistance {
    virtual bool hasInstantDeathResistance() const = 0;
};
struct IFactorActivator {
    virtual bool DetermineActivateFactor(Factor& activated, Character* self, Character* target) = 0;
    virtual Factor* factor() const = 0;
};
struct IStatusEffectSwitchable {
    virtual void SwitchStatusEffect(int32_t index) = 0;
};
struct IFactorInvalidator {
    virtual bool DetermineInvalidateFactor(Factor& factor, Character* self, Action* action) = 0;
    virtual bool targetsSoulSymbol() const = 0;
};
struct IActionTimingModifiable {
    virtual ActionTiming ModifyActionTiming(Skill& skill) = 0;
};
// The uniqueKey names a place that one effect can hold at a time. Within the same groupId the
// priority decides who may take it; a different group is not held back by priority.
struct IStatusEffectOverwritable {
    virtual uint32_t uniqueKey() const = 0;
    virtual int32_t groupId() const = 0;
    virtual int32_t overwritePriority() const = 0;
    virtual bool isEnabled() const = 0;
    // Called by the handler after the entry has left the registry, and just when it is still
    // enabled. An implementation may therefore unregister itself again without harm.
    virtual void End(IEffectContainer* effectContainer) = 0;
};
struct IStatusEffectProtectable {
    // Like the priority of an immortality, this is read for sorting when a protector is added.
    virtual int32_t priority() const = 0;
    virtual bool IsStatusEffectProtectable(StatusEffect& effect, Action* action, Character* causer) = 0;
    virtual void OnRemoveEffectEnd(Action* action) = 0;
};
struct IBuffBoostable {
    virtual int32_t CalculateBuffBoostValue(StatusType type, Factor& factor, bool isGoodEffect) = 0;
    virtual float CalculateBuffBoostRate(StatusType type, Factor& factor, bool isGoodEffect) = 0;
};
struct IElementConverter {
    virtual Element ConvertElement(Element element, float difference, Character* character, Action* action) = 0;
};
struct IFactorActivationCountBoostable {
    virtual bool DetermineFactorActivationCountBoost(Factor& factor, Character* self, Period period) = 0;
};
struct IFactorConditionIgnorable {
    virtual bool DetermineIgnorableActivationCountLimit(Factor& factor, Period period) = 0;
    virtual bool DetermineIgnorableTriggerCondition(Factor& factor) = 0;
    virtual bool DetermineIgnorableTargetCondition(Factor& factor) = 0;
};
struct IDamageAccumulator {
    virtual Character* causer() const = 0;
    virtual Character* bearer() const = 0;
    virtual int32_t damageAmount() const = 0;
    virtual void OnAttacked(Action& action) = 0;
};

struct StatusEffectContainer {
    std::vector<StatusEffect*> statusEffects;  // those that ended stay until the turn ends
    // While this is set, each effect that is added is also noted in the list below, so that it
    // does not hear of the very action that brought it.
    bool isActionEffectListenerListClosed = false;
    std::vector<StatusEffect*> statusEffectsIgnoresActionEffect;  // made by the action that runs
    // While this is set, new effects go to the waiting list below instead of statusEffects, and
    // hooks do not reach them yet.
    bool isStatusEffectAdditionClosed = false;
    std::vector<StatusEffect*> statusEffectsOnAddtionClosed;  // wait until it opens
    // A pointer here is not proof of a condition in force, since it may have been switched off.
    // Ask isBadCondition, which checks both.
    BadCondition* badCondition = nullptr;
    std::map<BadConditionType, int32_t> badConditionCountByType;

    // An inactivator that is enabled when added is entered here too. IsActionCanceled does not ask
    // whether it is still enabled, so losing the inactivator during the turn does not give the
    // action back.
    Registry<IIndividuality> actionCanceler;  // until the turn ends
    Registry<IActionPublishable> actionPublishers;
    Registry<IMarkable> markers;
    Registry<IOverlapedMarkable> overlapedMarkers;
    Registry<ITaunt> taunts;
    // Entries may be disabled or aimed at another part, so a filled registry does not mean that a
    // character is inactive. IsActive checks both for each entry.
    Registry<IInactivator> inactivators;
    Registry<IAvoidable> avoidances;
    Registry<IInvincible> invincibles;
    Registry<IStatusEffectInhibitor> statusEffectInhibitors;
    Registry<IDurationTurnModifier> statusEffectDurationTurnOnTakenModifiers;
    Registry<IDurationTurnModifier> statusEffectDurationTurnOnCausedModifiers;
    Registry<IImmortality> immortalities;  // the highest priority first
    Registry<ISkillLock> skillLocks;
    Registry<ISkillRecastIgnorable> skillRecastIgnores;
    Registry<IInstantDeathResistance> instantDeathResistances;
    Registry<IFactorActivator> factorActivators;
    Registry<IFactorInvalidator> factorInvalidators;
    // Holds at most one entry for each uniqueKey as long as additions go through
    // AddStatusEffectOverwriter, which first takes out the one that had the key.
    Registry<IStatusEffectOverwritable> statusEffectOverwriters;
    Registry<IStatusEffectProtectable> statusEffectProtectors;  // the highest priority first
    Registry<IBuffBoostable> buffBoosters;
    Registry<IElementConverter> elementConverters;
    Registry<IFactorActivationCountBoostable> factorActivationCountBoosters;
    Registry<IDamageAccumulator> damageAccumulators;
    Registry<IFactorConditionIgnorable> factorConditionIgnorers;

    // One at a time; a later one takes the place.
    IClone* clone = nullptr;
    // Because a later modifier takes the place, an earlier one that ends must not simply clear
    // this. RemoveSkillSelect compares first.
    ISkillModifiable* skillModifiable = nullptr;
    IStatusEffectSwitchable* statusEffectSwitcher = nullptr;
    IActionTimingModifiable* actionTimingModifier = nullptr;
    bool isSkillElementGainBlocked = false;
    int32_t modeIndex = 0;

    int32_t cloneNumber() const { return clone ? clone->number() : 0; }
    bool isBadCondition() const;
};

// Changes a container on behalf of one character. Registries without a rule of their own are changed directly.
class StatusEffectHandler {
public:
    // The parts of a Morva share a container, whose turns, deaths and resurrections run through the main part.
    StatusEffectHandler(StatusEffectContainer& container, Character& character, bool isMorvaSubPart = false)
        : container(container), character(character), isMorvaSubPart(isMorvaSubPart) {}

    void AddStatusEffect(StatusEffect* effect);
    // Just sets the flag; effects already listed go on as before. Each call needs a later
    // OpenStatusEffectAddition, or the waiting effects never get into the list.
    void CloseStatusEffectAddition() { container.isStatusEffectAdditionClosed = true; }
    void OpenStatusEffectAddition();
    // Does not hold back additions, unlike closing the addition itself. It decides who hears of
    // the running action.
    void CloseActionEffectListenerList() { container.isActionEffectListenerListClosed = true; }
    void OpenActionEffectListenerList();

    void OnTurnBegin();
    void OnTurnEnd();
    void OnConstructWave();
    void OnDied(Command* command);
    void OnResurrected(Command* command);
    void OnCharacterAffectedByAction(Action& action, ActionEffect& effect);
    void OnActionDone(Action& action, Character& self);
    void OnChangedWithoutAction();
    void OnDown(bool isBegin, Command* command);
    void OnTakenDamage(Character& victim, int32_t damageAmount, Character* causer, Action* action, bool isAccumulable);
    void OnTakenHeal(int32_t healAmount, Character* healer, Action* action);
    void FinalizeEvent(Action* action);

    void BeginBadCondition(BadCondition* badCondition);
    void EndBadContidtion(IEffectContainer* effectContainer);
    void AddInactivator(IInactivator* inactivator);
    void AddImmortality(IImmortality* immortality);
    void AddStatusEffectProtector(IStatusEffectProtectable* protector);
    void AddStatusEffectOverwriter(IStatusEffectOverwritable* overwriter, IEffectContainer* effectContainer);
    void RemoveStatusEffectOverwriter(IStatusEffectOverwritable* overwriter, IEffectContainer* effectContainer);
    // Null if nobody holds the key.
    IStatusEffectOverwritable* FindStatusEffectOverwriter(uint32_t uniqueKey) const;
    bool CanOverwriteStatusEffect(uint32_t uniqueKey, int32_t groupId, int32_t priority) const;  // none of its group comes before it
    void RemoveSkillSelect(ISkillModifiable* modifier);

    // Pass the inactivator that is asking as ignored to learn whether something else holds the
    // character down; null ignores none.
    bool IsActive(const IInactivator* ignored) const;
    bool IsActionCanceled() const;
    bool IsImmortal(bool isIgnoreImmortal) const;
    // Unlike IsImmortal this is meant for the moment of death: it can run the immortalities' own
    // decision and add a side effect to the command, so it should not be used as a mere query.
    bool DetermineImmortal(IEffectContainer* effectContainer, bool isIgnoreImmortal);
    void TellSaved(Character& saver, IEffectContainer* effectContainer);  // mirrors keep it alive until the command is over
    bool IsInvincible() const;
    bool HasInstantDeathResistance() const;
    // Null if nobody who taunts can be targeted.
    Character* SelectTaunter(MtRandom& random) const;

    // A reference, so the container has to outlive the handler. Several handlers may refer to the
    // same one.
    StatusEffectContainer& container;
    Character& character;

private:
    const bool isMorvaSubPart;
};

}  // namespace Orvane::Battle
