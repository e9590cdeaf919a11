/*
 * Takes an effect on a bearer through its life: set-up, begin, turns, suspension and end. Begin
 * registers it, sets enabled and begins the children; End leads through EndByParent to
 * EndInternal, which also ends children and a linked partner, while a child ignores End and goes
 * only with its whole. The enabled flag guards both begin and end, and also what the bearer hears,
 * which is filtered here before it reaches the Internal methods. On a model for view a twin copies
 * the settings of its original, and TellMirror reports its changes.
 */
#include "battle/effects/StatusEffect.h"
#include "battle/Mirror.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/factors/StatusEffectFactor.h"

namespace Orvane::Battle {

StatusEffect::StatusEffect(StatusEffectFactor& factor, Character& target) : StatusEffect(factor.statusEffectId(), &target) {
    sourceFactor = &factor;
}

Model& StatusEffect::model() const { return character->model; }
bool StatusEffect::IsMatch(Condition* condition) { return condition && condition->IsMatched({.statusEffect = this}); }

bool StatusEffect::IsSourceFactorTriggerTypeMatched(FactorTriggerType trigger) const {
    if (!enabled || !sourceFactor) return false;
    for (int i = 0; i < 4; ++i)
        if (sourceFactor->data.GetOverwriteTriggerType(i) == trigger) return true;
    return false;
}

bool StatusEffect::ExistsOtherInactivator() const {
    return character->status->effects().inactivators.Any([&](IInactivator& inactivator) { return &inactivator != this; });
}

// A Morva gets a new complex at every call, so records that belong together need one call and the
// container it returned.
IEffectContainer& StatusEffect::GetEffectContainer(Command& command) {
    if (!character->isMorva()) return command;
    auto* complex = model().arena.New<EffectComplex>(command);
    command.AddEffect(complex);
    return *complex;
}

// --- Set-up

void StatusEffect::Initialize(int32_t duration) {
    initialDurationTurn = durationTurn = duration;
    turnElapsed = damagedCount = 0;
    if (!enabled) linked = nullptr;  // that was its last life
    if (originalCharacter) ChangeCharacter(originalCharacter);
}

void StatusEffect::ChangeCharacter(Character* newCharacter) {
    // Only the first move is remembered, so Initialize can bring the effect back to its first
    // bearer after several.
    if (!originalCharacter) originalCharacter = character;
    character = newCharacter;
    SetIndividuality(hasIndividuality());
    if (enabled) TellMirror();
}

void StatusEffect::SetOverlappable(int32_t limit) {
    isOverlappable = limit > 1;
    overlapLimit = limit;
}

void StatusEffect::AddChild(StatusEffect* child) {
    // A child listed twice would have its turns advanced and its statistics taken twice.
    if (std::find(children.begin(), children.end(), child) != children.end()) return;
    children.push_back(child);
    child->parent = this;
}

void StatusEffect::SetupChildStatusEffect(Character& self, Character& target) {
    for (StatusEffect* child : children) child->sourceFactor->SetupChildStatusEffect(self, target);
}

// Something on the bearer may prevent a part of the whole.
bool StatusEffect::CanBegin(StatusEffect& child) const {
    return !child.sourceFactor->DetermineInhibition(*child.causer, *child.character) &&
           !child.sourceFactor->IsInvalidated(*child.character, sourceFactor ? sourceFactor->currentAction : nullptr);
}

// Asked once for both, as it may be drawn.
void StatusEffect::CreateChildStatusEffectForView(Character& self, Character& target, StatusEffect& newTwin) {
    for (StatusEffect* child : children) {
        // Has to run before Begin, as BeginChildren reads isPrevented; once the whole is on, the
        // earlier answer stands.
        if (!enabled) child->isPrevented = !CanBegin(*child);
        child->twin = child->isPrevented ? nullptr : child->sourceFactor->CreateChildStatusEffectForView(self, target);
        if (child->twin) newTwin.AddChild(child->twin);
    }
}

// --- Its life

void StatusEffect::Begin() {
    if (!character || enabled) return;
    character->status->effectHandler->AddStatusEffect(this);
    // Set before BeginInternal and the children, so whatever they set off already finds the effect
    // on, and a second Begin returns at once.
    enabled = true;
    isSuspending = false;
    if (isCharacterInactivator()) character->status->effectHandler->AddInactivator(this);
    BeginInternal();
    BeginChildren();
    TellMirror();
}

void StatusEffect::TellMirror() {
    if (!model().isForView()) return;
    if (const auto& tell = static_cast<ViewModel&>(model()).onStatusEffectChanged) tell(*this);
}

void StatusEffect::BeginChildren() {
    for (StatusEffect* child : children)
        if (!child->isPrevented) child->Begin();
}

void StatusEffect::ProcessOnBegin(Action* currentAction, Command& currentCommand) {
    ProcessOnBeginInternal(currentAction, currentCommand);
    for (StatusEffect* child : children) child->ProcessOnBeginInternal(currentAction, currentCommand);
    // The overwriter comes after the begin steps of whole and children; EndInternal takes it off
    // again.
    if (!overwriter) return;
    auto* complex = model().arena.New<EffectComplex>(currentCommand);
    currentCommand.AddSideEffect(complex);
    character->status->effectHandler->AddStatusEffectOverwriter(overwriter, complex);
}

void StatusEffect::End(IEffectContainer* container) {
    if (!parent) EndByParent(container);
}

void StatusEffect::EndByParent(IEffectContainer* container) {
    if (!character || !enabled) return;
    // Removed first, so nothing that EndInternal sets off still counts this effect among the
    // inactivators.
    if (isCharacterInactivator()) character->status->effects().inactivators.Remove(this);
    EndInternal(container);
    TellMirror();
}

void StatusEffect::EndInternal(IEffectContainer* container) {
    // Cleared before anything else is ended, so an End that comes back here from a child or
    // partner stops in EndByParent.
    enabled = isSuspending = false;
    if (container) CreateEndCommandEffect(*container);
    for (StatusEffect* child : children) child->EndByParent(container);
    if (linked && linked->linked == this) {  // else it has found another since
        linked->linked = nullptr;
        linked->End(container);
    }
    linked = nullptr;  // if it comes back, it does so alone
    if (overwriter) character->status->effectHandler->RemoveStatusEffectOverwriter(overwriter, container);
}

void StatusEffect::CreateEndCommandEffect(IEffectContainer& container) {
    auto* record = model().NewEffect<EffectStatusEffectEnd>(container, nullptr, character);
    record->sourceFactor = sourceFactor;
    record->ended = twin;
}

void StatusEffect::EndWithAction(Action* action) { End(action ? &action->command() : model().stateCommand()); }

void StatusEffect::Suspend(IEffectContainer* container) {
    End(container);
    // Comes after End, since EndInternal clears the flag.
    isSuspending = !enabled;  // a part goes on with its whole
    heldBy = nullptr;
}

void StatusEffect::Resume(int32_t turnElapsedDifference, IEffectContainer* container) {
    if (!std::exchange(isSuspending, false)) return;  // it was given anew meanwhile
    // With a duration of 3 and 1 turn elapsed, a difference of 1 begins it again at 2; a
    // difference of 2 reaches 3 and only writes the end record, if there is a container.
    turnElapsed += turnElapsedDifference;
    for (StatusEffect* child : children) child->turnElapsed += turnElapsedDifference;
    if (turnElapsed < durationTurn) Begin();
    else if (container) CreateEndCommandEffect(*container);
}

void StatusEffect::Link(StatusEffect& other) {
    for (StatusEffect* one : {this, &other})
        if (one->linked) one->linked->linked = nullptr;
    linked = &other;
    other.linked = this;
    // Runs once both links stand. Each callback is cleared before its call, so it is heard once
    // even if it links again.
    for (StatusEffect* one : {this, &other})
        if (auto tell = std::exchange(one->onLinked, nullptr)) tell();
}

void StatusEffect::TakeStatistics() {
    if (data.isExcludedFromCalculation()) return;
    // A Morva's effect without individuality is counted for each survivor of the team on the
    // field, not for the bearer alone.
    if (!character->isMorva() || hasIndividuality()) character->statistics.OnStatusEffectTaken(*this);
    else
        for (Character* part : character->team.survivorsOnField) part->statistics.OnStatusEffectTaken(*this);
    if (causer) causer->statistics.OnStatusEffectCaused(*this);
    for (StatusEffect* child : children) child->TakeStatistics();
}

// --- Its turns

void StatusEffect::ModifyDurationTurn(int32_t difference) {
    if (durationTurn != Infinity) durationTurn = WrappingAdd(durationTurn, difference);
}

void StatusEffect::ModifyDurationTurnWithCheckExpiration(int32_t difference) {
    // Read before End, which clears linked; a partner of type None then moves by the same turns
    // even if this one has expired.
    StatusEffect* partner = linked;
    ModifyDurationTurn(difference);
    if (turnElapsed >= durationTurn) End(model().stateCommand());
    if (partner && partner->data.type() == StatusEffectType::None) partner->ModifyDurationTurn(difference);
}

bool StatusEffect::IsDurationTurnModifiableWithDurationTurn(int32_t initial, bool isForced) const {
    // Force passes over the initial duration but not over isDurationTurnModifiable. Unforced, a
    // Buff given for 1 turn is refused, one for 2 turns accepted.
    return isDurationTurnModifiable && (isForced || (initial != Infinity && !(initial == 1 && data.type() == StatusEffectType::Buff)));
}

void StatusEffect::CheckExpiration() {
    if (!enabled) return;
    // Counts first, so a duration of 2 ends at the second call. An infinite one still counts its
    // turns.
    ++turnElapsed;
    if (durationTurn != Infinity && turnElapsed >= durationTurn) End(model().stateCommand());
}

// --- What its bearer hears

void StatusEffect::OnCharacterDied(Command* command) {
    if (enabled && isDeadRemovable) End(command);
}

void StatusEffect::OnCharacterAffectedByAction(Action& action, ActionEffect& effect) {
    if (!enabled || !Targets(character)) return;
    if (effect.affected == character) OnSelfAffectedByAction(action, effect);
    else if (character->IsFriend(effect.affected)) OnFriendAffectedByAction(action, effect);
    else OnEnemyAffectedByAction(action, effect);
}

void StatusEffect::OnFriendAffectedByAction(Action& action, ActionEffect& effect) {
    // For a Morva, what befalls another Morva friend is taken as a change of its own status.
    if (character->isMorva() && effect.affected->isMorva()) OnStatusChanged(&action);
}

// An effect that ends here is spared OnStatusChangedInternal. One that inactivates its bearer
// needs a second inactivator beside it to end this way.
void StatusEffect::OnStatusChanged(Action* action) {
    if (!enabled || !Targets(character)) return;
    // What alone keeps its bearer from acting does not end by that.
    if (shouldEndOnCharacterInactive() && !character->IsActive() && (!isCharacterInactivator() || ExistsOtherInactivator()))
        EndWithAction(action);
    else OnStatusChangedInternal(action);
}

void StatusEffect::OnActionDone(Action& action, Character& self) {
    if (enabled && Targets(character)) OnActionDoneInternal(action, self);
}

void StatusEffect::OnDown(bool isBegin, Command* command) {
    if (!enabled || !Targets(character)) return;
    if (isBegin) OnDownBegin(command);
    else OnDownEnd(command);
}

void StatusEffect::FinalizeEvent(Action* action) {
    if (enabled && Targets(character)) FinalizeEventInternal(action);
}

void StatusEffect::OnTakenDamage(Character& victim, int32_t damageAmount, Character* damager, Action* action, bool isAccumulable) {
    if (!enabled || !Targets(&victim)) return;
    // Counts only damage that came with an action; damage without one is still passed on.
    if (action) ++damagedCount;
    OnTakenDamageInternal(damageAmount, damager, action, isAccumulable);
}

void StatusEffect::OnTakenHeal(int32_t healAmount, Character* healer, Action* action) {
    if (enabled && Targets(character)) OnTakenHealInternal(healAmount, healer, action);
}

// --- Its twin on a mirror

void StatusEffect::InitializeForView(const StatusEffect& original) {
    // Elapsed turns, causer, children and partner are not copied; the children's twins are added
    // by CreateChildStatusEffectForView.
    sourceFactor = original.sourceFactor;
    durationTurn = original.durationTurn;
    initialDurationTurn = original.initialDurationTurn;
    isRemovable = original.isRemovable;
    isDeadRemovable = original.isDeadRemovable;
    isOverlappable = original.isOverlappable;
    overlapLimit = original.overlapLimit;
    isDurationTurnModifiable = original.isDurationTurnModifiable;
    appliesTo = original.appliesTo;
}

void StatusEffect::EndOnOverlappedForView() {
    // Up only while End runs. Without a container no end record is written, and clearing
    // isSuspending keeps a later Resume from bringing it back.
    isOverlappedForView = true;
    End(nullptr);
    isOverlappedForView = isSuspending = false;
}

void StatusEffect::Convert(ObjectConverter& converter) {
    // The pointers are replaced in place, and each child does its own, so converting the whole is
    // enough for its children.
    for (Character** converted : {&character, &causer, &appliesTo.character}) *converted = converter.ConvertCharacter(*converted);
    looks.charged = converter.ConvertSkill(looks.charged);
    for (StatusEffect* child : children) child->Convert(converter);
}

}  // namespace Orvane::Battle
