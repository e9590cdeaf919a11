// A lasting state that a factor places on a character: a buff, a bad condition or another.
#pragma once

#include "battle/actors/StatusEffectContainer.h"
#include "battle/conditions/Condition.h"
#include "data/Battle.h"

namespace Orvane::Battle {

// What it shows on its bearer while it is on, for whoever shows the mirror. Most show nothing.
struct StatusEffectLooks {
    bool isOnActor = false;        // as the `directionType` of its row
    bool countsOnPattern = false;  // its bearer's loop says how many of its kind there are
    bool isPose = false;           // its bearer stands idle in a way of its own, which these directions begin and end
    int32_t beginAction = 0, endAction = 0;
    std::string_view beginEvent = {};  // or its name, when no row has it
    Skill* charged = nullptr;          // goes off when it is over
};

class StatusEffect : public IInactivator {
public:
    StatusEffect(uint32_t statusEffectId, Character* character) : data(statusEffectId), character(character) {}
    StatusEffect(StatusEffectFactor& factor, Character& target);
    virtual ~StatusEffect() = default;

    const Data::StatusEffect data;
    Character* character;  // the bearer
    bool enabled = false;
    int32_t turnElapsed = 0;
    int32_t durationTurn = Infinity;
    int32_t initialDurationTurn = 0;
    StatusEffectFactor* sourceFactor = nullptr;
    bool isRemovable = true;
    bool isDeadRemovable = false;
    Individuality appliesTo;
    int32_t damagedCount = 0;  // by actions, while it was on
    std::vector<StatusEffect*> children;
    StatusEffect* parent = nullptr;
    bool isPrevented = false;  // from being a part of it
    Character* causer = nullptr;
    bool isOverlappable = false;
    int32_t overlapLimit = 1;
    bool isSuspending = false;
    const StatusEffect* heldBy = nullptr;  // that suspended it last
    bool isOverlappedForView = false;  // while it ends for that
    IStatusEffectOverwritable* overwriter = nullptr;
    bool isDurationTurnModifiable = true;
    Character* originalCharacter = nullptr;  // before it was moved
    StatusEffect* linked = nullptr;
    std::function<void()> onLinked;  // once
    StatusEffect* twin = nullptr;    // that the mirror was last given for it
    StatusEffectLooks looks;         // of a twin

    bool isEnabled() const override { return enabled; }
    bool isBadEffect() const final { return IsBadEffect(data.type()); }
    Individuality individuality() const override { return appliesTo; }
    bool hasIndividuality() const { return appliesTo.character != nullptr; }
    bool hasOverlapLimit() const { return overlapLimit > 1; }
    int32_t continuationTurn() const { return std::max(0, durationTurn - turnElapsed); }  // left
    bool Targets(const Character* other) const { return appliesTo.Targets(other); }
    bool IsMatch(Condition* condition);
    bool IsSourceFactorTriggerTypeMatched(FactorTriggerType trigger) const;

    // --- What an effect is: kinds override these.
    virtual void BeginInternal() = 0;
    virtual void EndInternal(IEffectContainer* container);  // kinds call it too
    virtual Traits traits() const { return {}; }
    virtual bool shouldEndOnCharacterInactive() const { return false; }
    virtual bool isCharacterInactivator() const { return false; }
    virtual bool isEnabledDurationTurnAtDetail() const { return durationTurn != Infinity; }  // shown to the player
    virtual void BeginChildren();
    virtual bool CanBegin(StatusEffect& child) const;
    virtual void CreateEndCommandEffect(IEffectContainer& container);
    virtual void ProcessOnBeginInternal(Action*, Command&) {}
    virtual void OnTurnBegin() {}
    virtual void OnTurnEnd() {}
    virtual void OnCharacterDied(Command* command);
    virtual void OnCharacterResurrected(Command*) {}
    virtual void OnSelfAffectedByAction(Action& action, ActionEffect&) { OnStatusChanged(&action); }
    virtual void OnFriendAffectedByAction(Action& action, ActionEffect& effect);
    virtual void OnEnemyAffectedByAction(Action&, ActionEffect&) {}
    virtual void OnActionDoneInternal(Action&, Character&) {}
    virtual void OnStatusChangedInternal(Action*) {}
    void EndWithAction(Action* action);
    virtual void OnDownBegin(Command*) {}
    virtual void OnDownEnd(Command*) {}
    virtual void FinalizeEventInternal(Action*) {}
    virtual void OnTakenDamageInternal(int32_t, Character*, Action*, bool) {}
    virtual void OnTakenHealInternal(int32_t, Character*, Action*) {}
    virtual void Convert(ObjectConverter& converter);  // its mirror's twin, to the mirror's characters
    virtual std::optional<std::string> CreateParameterText(int) const { return std::nullopt; }

    // --- Its life.
    void Initialize(int32_t duration);
    void Begin();
    void ProcessOnBegin(Action* currentAction, Command& currentCommand);
    void End(IEffectContainer* container);  // children end with their parent alone
    void EndByParent(IEffectContainer* container);
    void Suspend(IEffectContainer* container);
    void Resume(int32_t turnElapsedDifference, IEffectContainer* container);
    void Link(StatusEffect& other);
    void ChangeCharacter(Character* newCharacter);
    void SetIndividuality(bool isIndividual) { appliesTo.character = isIndividual ? character : nullptr; }
    void SetOverlappable(int32_t limit);
    void AddChild(StatusEffect* child);
    void SetupChildStatusEffect(Character& self, Character& target);
    void CreateChildStatusEffectForView(Character& self, Character& target, StatusEffect& newTwin);
    void TakeStatistics();

    void ModifyDurationTurn(int32_t difference);
    void ModifyDurationTurnWithCheckExpiration(int32_t difference);
    bool IsDurationTurnModifiable(bool isForced) const { return IsDurationTurnModifiableWithDurationTurn(initialDurationTurn, isForced); }
    bool IsDurationTurnModifiableWithDurationTurn(int32_t initial, bool isForced) const;

    // --- What the bearer's handler tells it.
    void CheckExpiration();
    void OnCharacterAffectedByAction(Action& action, ActionEffect& effect);
    void OnStatusChanged(Action* action);
    void OnActionDone(Action& action, Character& self);
    void OnDown(bool isBegin, Command* command);
    void FinalizeEvent(Action* action);
    void OnTakenDamage(Character& victim, int32_t damageAmount, Character* causer, Action* action, bool isAccumulable);
    void OnTakenHeal(int32_t healAmount, Character* healer, Action* action);

    void InitializeForView(const StatusEffect& original);
    void EndOnOverlappedForView();  // a new twin takes its place at once
    bool isEndingOnOverlappedForView() const { return isOverlappedForView || (parent && parent->isEndingOnOverlappedForView()); }

protected:
    Model& model() const;
    void TellMirror();  // that it has begun or ended there
    bool ExistsOtherInactivator() const;
    IEffectContainer& GetEffectContainer(Command& command);  // a group of its own for a Morva
};

// The twin that a mirror gets when a kind has none of its own: it counts its turns and does nothing else.
class StatusEffectForView : public StatusEffect {
public:
    explicit StatusEffectForView(const StatusEffect& original)
        : StatusEffect(original.data.uid, original.character), copiedTraits(original.traits()) {
        InitializeForView(original);
    }
    void BeginInternal() override {}
    void CreateEndCommandEffect(IEffectContainer&) override {}
    Traits traits() const override { return copiedTraits; }

private:
    const Traits copiedTraits;
};

// Only one of its key stands on a character: a new one takes the place of the old.
template <class Base>
class OneOfAKind : public Base, public IStatusEffectOverwritable {
public:
    template <class... Arguments>
    OneOfAKind(StatusEffectFactor& factor, Character& target, Arguments&&... arguments)
        : Base(factor, target, std::forward<Arguments>(arguments)...) {
        this->overwriter = this;
    }
    int32_t groupId() const override { return 0; }
    int32_t overwritePriority() const override { return 0; }
    bool isEnabled() const override { return this->enabled; }
    void End(IEffectContainer* container) override { StatusEffect::End(container); }
};

// One at a time on a character.
class BadCondition : public StatusEffect {
public:
    BadCondition(uint32_t statusEffectId, Character* character, BadConditionType badConditionType)
        : StatusEffect(statusEffectId, character), badConditionType(badConditionType) {}
    BadCondition(StatusEffectFactor& factor, Character& target, BadConditionType badConditionType)
        : StatusEffect(factor, target), badConditionType(badConditionType) {}
    const BadConditionType badConditionType;
    Traits traits() const override { return {.badCondition = badConditionType}; }
};

// Of a whole team.
class TeamStatusEffect {
public:
    virtual ~TeamStatusEffect() = default;
    virtual bool isEnabled() const = 0;
    virtual const Factor* sourceFactor() const = 0;
    virtual void Initialize(int32_t durationTurn) = 0;
    virtual void Begin() = 0;
    virtual void End(IEffectContainer* container) = 0;
    virtual void OnTurnEnd() = 0;
};

}  // namespace Orvane::Battle
