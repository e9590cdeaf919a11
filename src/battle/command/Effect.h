// The changes that a battle has made to itself, for its mirrors. An effect names its kind by the operation
// of `EffectActivator` that it calls; players override the operations that mean something to them.
#pragma once

#include "battle/command/Command.h"

namespace Orvane::Data {
// Declared only: a shared_ptr member, as in EffectUpdateOptionalCharacter, does not need the full
// type.
class Character;
}

namespace Orvane::Battle {

// Named ahead because the two sides need each other: the operations take these kinds by reference,
// and the kinds below hand pointers to those operations to EffectOf, which needs EffectActivator
// complete.
struct EffectAttack;
struct EffectChangeDirectionPattern;
struct EffectChangeElement;
struct EffectChangeIdleCondition;
struct EffectChangeMode;
struct EffectChangeStatusEffectCharacter;
struct EffectComplex;
struct EffectContinuousDamage;
struct EffectCutInActivate;
struct EffectDecorateDamageDirection;
struct EffectDropItem;
struct EffectEndWave;
struct EffectEscape;
struct EffectFatalWound;
struct EffectHeal;
struct EffectInstantDeath;
struct EffectModifyBuff;
struct EffectModifyDeadlineTurn;
struct EffectModifyElementAmount;
struct EffectModifyElementAmounts;
struct EffectModifyHp;
struct EffectModifyImmortality;
struct EffectModifyReverseRushLevel;
struct EffectModifySkillCooldownTurn;
struct EffectModifyStatusEffectDurationTurn;
struct EffectMorvaDown;
struct EffectPlayCommonEffect;
struct EffectPlayMessage;
struct EffectPlayUniqueEffect;
struct EffectRemoveStatusEffect;
struct EffectResurrect;
struct EffectSendFsmEvent;
struct EffectStatusEffectAddition;
struct EffectStatusEffectBegin;
struct EffectStatusEffectEnd;
struct EffectStatusEffectSwitch;
struct EffectTeamStatusEffectBegin;
struct EffectTeamStatusEffectEnd;
struct EffectUpdateOptionalCharacter;

// The receiving end of Effect::Activate, with an operation per kind of effect. The defaults answer
// true, so a kind that a player ignores does not turn the result of ActivateEffects to false. A
// new kind needs its declaration above, an operation here and a struct built on EffectOf.
class EffectActivator {
public:
    virtual ~EffectActivator() = default;

    virtual bool Attack(EffectAttack&) { return true; }
    virtual bool Heal(EffectHeal&) { return true; }
    // The one operation whose default does some work: it plays the group's members. An override
    // that does not pass on to it, or to ActivateEffects, leaves them unplayed.
    virtual bool ActivateComplex(EffectComplex& complex);
    virtual bool StatusEffectBegin(EffectStatusEffectBegin&) { return true; }
    virtual bool StatusEffectEnd(EffectStatusEffectEnd&) { return true; }
    virtual bool RemoveStatusEffect(EffectRemoveStatusEffect&) { return true; }
    virtual bool ContinuousDamage(EffectContinuousDamage&) { return true; }
    virtual bool ModifyElementAmount(EffectModifyElementAmount&) { return true; }
    virtual bool ModifyElementAmounts(EffectModifyElementAmounts&) { return true; }
    virtual bool ChangeElement(EffectChangeElement&) { return true; }
    virtual bool KillInstantly(EffectInstantDeath&) { return true; }
    virtual bool FatalWound(EffectFatalWound&) { return true; }
    virtual bool TeamStatusEffectBegin(EffectTeamStatusEffectBegin&) { return true; }
    virtual bool TeamStatusEffectEnd(EffectTeamStatusEffectEnd&) { return true; }
    virtual bool ChangeDirectionPattern(EffectChangeDirectionPattern&) { return true; }
    virtual bool EndWave(EffectEndWave&) { return true; }
    virtual bool DropItem(EffectDropItem&) { return true; }
    virtual bool ActivateCutIn(EffectCutInActivate&) { return true; }
    virtual bool Escape(EffectEscape&) { return true; }
    virtual bool ModifyImmortality(EffectModifyImmortality&) { return true; }
    virtual bool ModifySkillCooldownTurn(EffectModifySkillCooldownTurn&) { return true; }
    virtual bool ModifyStatusEffectDurationTurn(EffectModifyStatusEffectDurationTurn&) { return true; }
    virtual bool Resurrect(EffectResurrect&) { return true; }
    virtual bool DownMorva(EffectMorvaDown&) { return true; }
    virtual bool ChangeIdleCondition(EffectChangeIdleCondition&) { return true; }
    virtual bool ChangeMode(EffectChangeMode&) { return true; }
    virtual bool ModifyReverseRushLevel(EffectModifyReverseRushLevel&) { return true; }
    virtual bool UpdateOptionalCharacter(EffectUpdateOptionalCharacter&) { return true; }
    virtual bool ModifyDeadlineTurn(EffectModifyDeadlineTurn&) { return true; }
    virtual bool DecorateDamageDirection(EffectDecorateDamageDirection&) { return true; }
    virtual bool PlayCommonEffect(EffectPlayCommonEffect&) { return true; }
    virtual bool PlayUniqueEffect(EffectPlayUniqueEffect&) { return true; }
    virtual bool SwitchStatusEffect(EffectStatusEffectSwitch&) { return true; }
    virtual bool PlayMessage(EffectPlayMessage&) { return true; }
    virtual bool ModifyHp(EffectModifyHp&) { return true; }
    virtual bool OpenOrCloseStatusEffectAddition(EffectStatusEffectAddition&) { return true; }
    virtual bool ChangeStatusEffectCharacter(EffectChangeStatusEffectCharacter&) { return true; }
    virtual bool SendFsmEvent(EffectSendFsmEvent&) { return true; }
    virtual bool ModifyBuff(EffectModifyBuff&) { return true; }

    bool ActivateEffects(const std::vector<Effect*>& effects);  // all of them; true when each said so
};

// What a change carries whatever its kind. The character pointers stand for the model's objects
// until Convert swaps them for the mirror's; Activate calls the operation of the kind. Side
// effects are effects in their own right, so both calls go down through them.
struct Effect {
    virtual ~Effect() = default;

    Character* agent = nullptr;
    Character* target = nullptr;
    Character* originalTarget = nullptr;  // before someone took the target's place
    // Empty is not the same as 0: 0 means that no hit points remain, empty that they were not
    // changed.
    std::optional<int32_t> hpLeft;        // of the target, when its hit points were changed
    bool isFailure = false;               // the roll failed, or something on the target prevented it
    bool isNoEffect = false;              // it could not act on the target at all
    std::vector<Effect*> sideEffects;     // apply right after it
    // 0 stands for no message; GetMessageOnActivate then gives an empty text, unless the kind
    // finds one of its own.
    uint32_t messageOnActivate = 0;       // downloaded message to show over the target

    // Tells how the change went in the model. It is not what Activate returns, which combines the
    // answers of the activator for this effect and its side effects.
    bool isSuccess() const { return !isFailure && !isNoEffect; }
    void Set(Character* newAgent, Character* newTarget) {
        agent = newAgent;
        target = originalTarget = newTarget;
    }
    bool Activate(EffectActivator& activator);  // the side effects too, whatever it answers
    virtual std::string GetMessageOnActivate() const;
    // An override has to call the version of its base as well, or agent, target, originalTarget
    // and the side effects keep pointing to the model.
    virtual void Convert(ObjectConverter& converter);  // to the mirror's objects

private:
    // Private, so that callers go through Activate and the side effects are not left out.
    virtual bool ActivateInternal(EffectActivator& activator) = 0;
};

// Ties a kind to its operation, so that the struct need not write ActivateInternal itself. Kind
// has to be the struct being declared, since the cast below relies on it. For EffectHeal, Activate
// leads to ActivateInternal, which calls Heal with the effect as EffectHeal&. Base is for kinds
// that extend another one, as EffectContinuousDamage does with EffectAttack.
template <class Kind, bool (EffectActivator::*Operation)(Kind&), class Base = Effect>
struct EffectOf : Base {
private:
    // A call through a pointer to a virtual member still dispatches, so the player's override
    // runs, not the default.
    bool ActivateInternal(EffectActivator& activator) override { return (activator.*Operation)(static_cast<Kind&>(*this)); }
};

// Shown together.
struct EffectComplex final : EffectOf<EffectComplex, &EffectActivator::ActivateComplex>, IEffectContainer {
    // The group keeps a reference to its command, which therefore has to outlive it.
    explicit EffectComplex(Command& command) : owner(command) {}
    std::vector<Effect*> effectList;

    // Members go here and not into the command's list, where the whole group is one entry: a hit
    // that groups 3 effects counts as 1 in numberOfHitEffect.
    void AddEffect(Effect* effect) override { effectList.push_back(effect); }
    Command& command() override { return owner; }
    void Convert(ObjectConverter& converter) override;

private:
    // Needs no conversion: Command::Convert changes the command in place, so the reference still
    // holds.
    Command& owner;
};

// --- Damage and hit points

struct EffectAttack : EffectOf<EffectAttack, &EffectActivator::Attack> {
    int32_t damageAmount = 0;
    bool isCritical = false;
    bool isMiss = false;
    AttackEffectivity effectivity = AttackEffectivity::Normal;
    Character* publisher = nullptr;  // of the action
    bool isDisabledOnFailure = false;
    bool isHitEffectEnabled = false;

    // isNoEffect is enough by itself; isFailure counts only together with isDisabledOnFailure. A
    // failed attack with that flag off is still enabled, though isSuccess answers false.
    bool isDisabled() const { return isNoEffect || (isDisabledOnFailure && isFailure); }
    // Leaves isFailure, isNoEffect and hpLeft alone; they have to be set apart from this.
    void SetDamage(int32_t amount, bool critical, bool miss) {
        damageAmount = amount;
        isCritical = critical;
        isMiss = miss;
    }
    void Convert(ObjectConverter& converter) override;
};
// Takes damage, publisher and Convert from EffectAttack, but the outer EffectOf overrides
// ActivateInternal, so it arrives at ContinuousDamage and not at Attack. A dynamic_cast to
// EffectAttack matches it as well.
struct EffectContinuousDamage : EffectOf<EffectContinuousDamage, &EffectActivator::ContinuousDamage, EffectAttack> {};
struct EffectFatalWound : EffectOf<EffectFatalWound, &EffectActivator::FatalWound, EffectAttack> {
    bool isInstantDeath = false;
};
struct EffectHeal : EffectOf<EffectHeal, &EffectActivator::Heal> {
    int32_t healAmount = 0;
    bool isDisabledOnFailure = false;
    // Looks at isFailure, and only with the flag on; unlike for an attack, isNoEffect does not
    // count here.
    bool isDisabled() const { return isDisabledOnFailure && isFailure; }
};
struct EffectModifyHp : EffectOf<EffectModifyHp, &EffectActivator::ModifyHp> {
    int32_t difference = 0;
};

// --- Status effects

struct EffectStatusEffectBegin : EffectOf<EffectStatusEffectBegin, &EffectActivator::StatusEffectBegin> {
    StatusEffectFactor* sourceFactor = nullptr;
    uint32_t statusEffectId = 0;
    // When set, it also gives the text: its generated name goes before messageOnActivate.
    StatusEffect* statusEffectForView = nullptr;  // the twin: an instance of its own for the mirror
    StatusEffect* refreshed = nullptr;            // twins that stand there: whose place it takes,
    std::vector<StatusEffect*> overlapped;        // those that give way to it
    StatusEffect* linked = nullptr;               // and the one that it is linked to
    bool isMiss = false;
    bool isDirectableOnNoEffect = false;

    std::string GetMessageOnActivate() const override;
    void Convert(ObjectConverter& converter) override;
};
struct EffectStatusEffectEnd : EffectOf<EffectStatusEffectEnd, &EffectActivator::StatusEffectEnd> {
    StatusEffectFactor* sourceFactor = nullptr;
    // Belongs to the mirror from the start, so the inherited Convert, which does not touch it, is
    // enough.
    StatusEffect* ended = nullptr;  // the twin
};
struct EffectRemoveStatusEffect : EffectOf<EffectRemoveStatusEffect, &EffectActivator::RemoveStatusEffect> {};
struct EffectChangeStatusEffectCharacter : EffectOf<EffectChangeStatusEffectCharacter, &EffectActivator::ChangeStatusEffectCharacter> {
    StatusEffect* moved = nullptr;   // the twin
    // Unlike moved, it starts as a character of the model, so Convert has to swap it.
    Character* character = nullptr;  // who bears it now
    void Convert(ObjectConverter& converter) override;
};
struct EffectStatusEffectSwitch : EffectOf<EffectStatusEffectSwitch, &EffectActivator::SwitchStatusEffect> {
    int32_t modeIndex = 0;
};
struct EffectTeamStatusEffectBegin : EffectOf<EffectTeamStatusEffectBegin, &EffectActivator::TeamStatusEffectBegin> {
    int32_t durationTurn = 0;
    TeamStatusEffectFactor* sourceFactor = nullptr;
    Team* targetTeam = nullptr;
    std::vector<Character*> directionTargets;
    void Convert(ObjectConverter& converter) override;
};
struct EffectTeamStatusEffectEnd : EffectOf<EffectTeamStatusEffectEnd, &EffectActivator::TeamStatusEffectEnd> {
    Factor* sourceFactor = nullptr;
    Team* targetTeam = nullptr;
    void Convert(ObjectConverter& converter) override;
};
struct EffectStatusEffectAddition : EffectOf<EffectStatusEffectAddition, &EffectActivator::OpenOrCloseStatusEffectAddition> {
    Team* team = nullptr;
    bool isClosed = false;
    void Convert(ObjectConverter& converter) override;
};
struct EffectModifyStatusEffectDurationTurn
    : EffectOf<EffectModifyStatusEffectDurationTurn, &EffectActivator::ModifyStatusEffectDurationTurn> {
    // Twins already, so the inherited Convert leaves the list alone.
    std::vector<StatusEffect*> modified;  // the twins
    int32_t difference = 0;
};
struct EffectModifyBuff : EffectOf<EffectModifyBuff, &EffectActivator::ModifyBuff> {  // of one that follows its bearer's values
    Buff* buff = nullptr;  // the twin
    int32_t value = 0;
    float rate = 0;
};
struct EffectModifyImmortality : EffectOf<EffectModifyImmortality, &EffectActivator::ModifyImmortality> {
    bool isImmortal = false;
};

// --- Elements

struct EffectModifyElementAmount : EffectOf<EffectModifyElementAmount, &EffectActivator::ModifyElementAmount> {
    Element targetElement = Element::None;
    float difference = 0;  // that was really made
};
struct EffectModifyElementAmounts : EffectOf<EffectModifyElementAmounts, &EffectActivator::ModifyElementAmounts> {
    // The braces set it to zeros, so an element that nobody fills in reports no change.
    std::array<float, ElementNum> differences{};
};
struct EffectChangeElement : EffectOf<EffectChangeElement, &EffectActivator::ChangeElement> {
    Element element = Element::None;
};

// --- Life, death and turns

struct EffectInstantDeath : EffectOf<EffectInstantDeath, &EffectActivator::KillInstantly> {
    bool isDeadOnInitialized = false;
};
struct EffectEscape : EffectOf<EffectEscape, &EffectActivator::Escape> {};
struct EffectResurrect : EffectOf<EffectResurrect, &EffectActivator::Resurrect> {};
struct EffectModifySkillCooldownTurn : EffectOf<EffectModifySkillCooldownTurn, &EffectActivator::ModifySkillCooldownTurn> {
    // Skills of the model until Convert; add them through SetSkill, which drops a repeated one.
    std::vector<Skill*> skills;
    int32_t difference = 0;
    void SetSkill(Skill* skill);  // once
    void Convert(ObjectConverter& converter) override;
};
struct EffectModifyDeadlineTurn : EffectOf<EffectModifyDeadlineTurn, &EffectActivator::ModifyDeadlineTurn> {
    int32_t difference = 0;
};
struct EffectModifyReverseRushLevel : EffectOf<EffectModifyReverseRushLevel, &EffectActivator::ModifyReverseRushLevel> {
    int32_t difference = 0;
    std::vector<Character*> directionTargets;
    void Convert(ObjectConverter& converter) override;
};
struct EffectUpdateOptionalCharacter : EffectOf<EffectUpdateOptionalCharacter, &EffectActivator::UpdateOptionalCharacter> {
    // Shared, so the data stays alive as long as this effect holds it.
    std::shared_ptr<Data::Character> unit;
    Character* twinOf = nullptr;  // on the mirror: the target in the model
    void Convert(ObjectConverter& converter) override {
        // Has to come before Effect::Convert, which overwrites target: afterwards the model's
        // character could no longer be read from there.
        twinOf = target;
        Effect::Convert(converter);
    }
};
struct EffectChangeMode : EffectOf<EffectChangeMode, &EffectActivator::ChangeMode> {
    int32_t modeIndex = 0;
};
struct EffectDropItem : EffectOf<EffectDropItem, &EffectActivator::DropItem> {
    bool isExtraDrop = false;
    int32_t indexOfDropList = 0;
};
struct EffectEndWave : EffectOf<EffectEndWave, &EffectActivator::EndWave> {
    WinCondition winCondition = WinCondition::None;
};

// --- Morva and looks

struct EffectMorvaDown : EffectOf<EffectMorvaDown, &EffectActivator::DownMorva> {
    bool isBegun = false;
    bool isSmall = false;
    DownProcessor* inactivator = nullptr;
    bool isRegenerated = false;
};
struct EffectChangeIdleCondition : EffectOf<EffectChangeIdleCondition, &EffectActivator::ChangeIdleCondition> {
    bool isEnabled = false;
    int32_t actionId = 0;           // the direction that the change plays; 0: none
    // A view does not own its text: the characters it points to have to outlive the effect, as
    // those of a string literal do.
    std::string_view eventName = {};  // or its name, when no row has it
};
struct EffectChangeDirectionPattern : EffectOf<EffectChangeDirectionPattern, &EffectActivator::ChangeDirectionPattern> {
    int32_t pattern = 0;
    bool isSkillDirection = false;  // else of the character's lasting effects
    bool isAppliedOnBeforeHit = false;
    bool isAppliedOnBeforePlay = false;
};
struct EffectPlayCommonEffect : EffectOf<EffectPlayCommonEffect, &EffectActivator::PlayCommonEffect> {
    CommonEffectType type = CommonEffectType::None;
    CommonEffectTiming timing = CommonEffectTiming::None;
};
struct EffectPlayUniqueEffect : EffectOf<EffectPlayUniqueEffect, &EffectActivator::PlayUniqueEffect> {
    int32_t index = 0;
};
struct EffectDecorateDamageDirection : EffectOf<EffectDecorateDamageDirection, &EffectActivator::DecorateDamageDirection> {
    enum class DecorationType { None, RepeatAttack };
    DecorationType decorationType = DecorationType::None;
};
struct EffectSendFsmEvent : EffectOf<EffectSendFsmEvent, &EffectActivator::SendFsmEvent> {
    static constexpr int32_t Dead = 3;
    int32_t orvaneEvent = 0;
};
// Has no fields of its own; the inherited messageOnActivate is what GetMessageOnActivate turns
// into text.
struct EffectPlayMessage : EffectOf<EffectPlayMessage, &EffectActivator::PlayMessage> {};
struct EffectCutInActivate : EffectOf<EffectCutInActivate, &EffectActivator::ActivateCutIn> {
    enum class Type { SoulSymbol, GranSkill, BonusCard, BonusFlag };
    // There is no default constructor and no initializer for type, so whoever creates a cut-in has
    // to name its kind.
    explicit EffectCutInActivate(Type type) : type(type) {}
    Type type;
};

}  // namespace Orvane::Battle
