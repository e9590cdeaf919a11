/*
 * Places status effects on characters and remembers the latest instance that a factor has made for
 * each of them. Activate runs the checks, takes an instance from GetStatusEffectInstance, sets it
 * up, gives it a twin for the view and begins it, noting the outcome in one record. Set-up,
 * children and views find the instance again through the same table, where the parts of a Morva
 * share one key if the effect has no individuality. Effects tied to another line of the skill are
 * looked up through the current action, then linked or ended together.
 */
#include "battle/factors/StatusEffectFactor.h"
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "data/Symbol.h"

namespace Orvane::Battle {

// A key with a wearer equals only those of the same unit in the same place; a mirror's twin included.
bool StatusEffectUniqueKey::Equals(const StatusEffectUniqueKey& other) const {
    // An id of 0 stands for no key and equals nothing, not even another 0.
    if (id == 0 || id != other.id || factorIndex != other.factorIndex) return false;
    if (!wearer) return true;
    return other.wearer && wearer->data->uid == other.wearer->data->uid && wearer->team.id == other.wearer->team.id &&
           wearer->memberId == other.wearer->memberId;
}

void StatusEffectFactor::OnSetContinuousSkill(ContinuousSkill& skill, int32_t factorIndex) {
    uniqueKey = {skill.parent.initialData.uid, factorIndex};
}

void StatusEffectFactor::OnSetSymbol(const Data::Symbol& symbol, Character& character, int32_t factorIndex) {
    uniqueKey = {symbol.uid, factorIndex, &character};
}

// --- Placing an effect

bool StatusEffectFactor::Activate(Character& self, Character& target) {
    if (!currentEffectContainer) SetupContext(nullptr, target.model.stateCommand());
    EffectStatusEffectBegin& record = *CreateCommandEffect(self, target);

    // The effects of a Morva also reach its broken parts.
    const bool isSharedWithMain = !HasIndividuality() && target.isMorva() && !target.morvaPart->isMain();
    if (target.status->hp <= 0 && !isSharedWithMain) {
        record.isNoEffect = true;
        return false;
    }
    // Inhibition is asked first, so a prevented effect never reaches the roll; swapping the two
    // would change the sequence of random draws.
    if (DetermineInhibition(self, target) || !DetermineSuccess(self, target)) {
        record.isFailure = true;
        return false;
    }
    StatusEffect* effect = GetStatusEffectInstance(self, target);
    if (!effect) {
        record.isNoEffect = true;
        return false;
    }

    int32_t duration = GetTurnDuration();
    if (duration != Infinity) duration += CalculateDurationTurnDifference(duration, *effect, self);
    // A standing effect with 3 turns left is kept against a new duration of 2, but refreshed by
    // one of 3. Keeping it still returns true. A standing endless effect skips this test and is
    // set up again.
    if (effect->enabled && effect->continuationTurn() != Infinity && duration < effect->continuationTurn()) {
        record.isNoEffect = record.isDirectableOnNoEffect = true;  // it lasts longer as it is
    } else {
        SetupStatusEffect(*effect, self);
        if (effect->linked) record.linked = effect->linked->twin;
        // Set-up may have shortened the duration to nothing: 2 turns with a difference of -2 leave
        // 0, and such an effect must not begin.
        if (effect->durationTurn < 1) {
            record.isFailure = true;
            return false;
        }
        // The old twin has to be recorded before CreateTwin overwrites effect->twin.
        if (effect->enabled || effect->isSuspending) record.refreshed = effect->twin;
        record.statusEffectForView = CreateTwin(*effect, self, target);
        // A refreshed effect already stands, so it is not begun again. For a new one the rivals
        // are removed before Begin, so that the two do not stand together.
        if (!effect->enabled) {
            RemoveOverlappedStatusEffect(*effect, target, record);
            effect->Begin();
            effect->ProcessOnBegin(currentAction, currentCommand());
        }
        if (currentAction) currentAction->OnAffected(target);
    }
    effect->TakeStatistics();
    return true;
}

const Character* StatusEffectFactor::ConvertKey(const Character& character) const {
    // Without individuality, any part of a Morva is turned into the character of the main part, so
    // a hit on one part finds the effect placed through another.
    return !HasIndividuality() && character.isMorva() ? &character.morvaPart->morva->mainPart->character : &character;
}

StatusEffect* StatusEffectFactor::FindInstance(const Character& target) const {
    for (auto& [character, effect] : statusEffectInstanceByCharacter)
        if (character == ConvertKey(target)) return effect;
    return nullptr;
}

constexpr int32_t MostStacked = 300;  // of one kind on one character: at every hit, each of them looks at all the others

StatusEffect* StatusEffectFactor::GetStatusEffectInstance(Character& self, Character& target) {
    if (GetOverlapLimit() < 1) return nullptr;
    StatusEffect* instance = FindInstance(target);
    // Of those that may stack, each begins afresh, even where only one may stand.
    const bool isReused = places.overlapLimit < 0 || (instance && (instance->enabled || instance->isSuspending));
    // With no overlap parameter even an ended instance is taken up again, and SetupStatusEffect
    // then sets its state anew. With one, reuse needs an instance that is still enabled or
    // suspending.
    if (!isOverlappable() && instance && isReused) return instance;
    // A limit of 999 is cut to 300. At the limit the new effect is refused, and none of the
    // standing ones is removed here.
    if (isOverlappable() && StatusUtility::CountStatusEffectByFactor(*this, target) >= std::min(GetOverlapLimit(), MostStacked))
        return nullptr;

    StatusEffect* created = CreateStatusEffect(self, target);
    if (!created) return nullptr;
    created->sourceFactor = this;
    if (places.overlapLimit >= 0) {
        UnderConstruction guard(arena, &Accessor::Factor, data.uid);  // it may lead back here
        if (StatusEffectFactor* additional = CreateAdditionalFactor()) additional->CreateChildStatusEffect(self, target, *created);
        created->SetOverlappable(GetOverlapLimit());
    }
    const Character* key = ConvertKey(target);
    // The table keeps one entry for each key, so a further stacked effect takes the place of the
    // one before. FindInstance therefore knows only the latest, and it may return one that has
    // already ended.
    for (auto& [character, effect] : statusEffectInstanceByCharacter)
        if (character == key) return effect = created;
    statusEffectInstanceByCharacter.push_back({key, created});
    return created;
}

// Serves new and refreshed effects alike. The duration is changed before Link, because Link passes
// on how far durationTurn has moved from its initial value, and an earlier call would miss that
// change.
void StatusEffectFactor::SetupStatusEffect(StatusEffect& effect, Character& self) {
    const int32_t duration = GetTurnDuration();
    effect.Initialize(duration);
    effect.causer = &self;
    effect.isRemovable = IsRemovable();
    effect.isDeadRemovable = IsDeadRemovable();
    effect.SetIndividuality(HasIndividuality());
    effect.SetupChildStatusEffect(self, *effect.character);
    effect.ModifyDurationTurn(CalculateDurationTurnDifference(duration, effect, self));
    if (linkedFactorId) Link(effect, self);
}

// Sums what the bearer's modifiers for taken effects and the causer's for caused ones give: 2 and
// -1 make 1. A modifier that the effect does not accept for this initial duration counts as 0.
// Activate uses the same sum to compare durations before it touches a standing effect.
int32_t StatusEffectFactor::CalculateDurationTurnDifference(int32_t initial, StatusEffect& effect, Character& self) {
    auto difference = [&](IDurationTurnModifier& modifier) {
        return effect.IsDurationTurnModifiableWithDurationTurn(initial, modifier.isForced()) ? modifier.GetDurationTurnDifference(effect)
                                                                                             : 0;
    };
    return effect.character->status->effects().statusEffectDurationTurnOnTakenModifiers.Sum(difference) +
           self.status->effects().statusEffectDurationTurnOnCausedModifiers.Sum(difference);
}

bool StatusEffectFactor::DetermineSuccess(Character& self, Character& target) {
    // A tied effect without a standing partner fails before the roll, even when
    // isIgnoreDetermineSuccess is set.
    if (linkedFactorId && !GetLinkedStatusEffect(self)) return false;
    return isIgnoreDetermineSuccess ||
           GetRandom(&self, &target)
               ->RandBoolWithRate(CalculateSuccessRate(self, target) + CalculateSuccessRateBoost(self, target, currentAction));
}

// Those that count their uses are asked only when nobody else prevents it.
bool StatusEffectFactor::DetermineInhibition(Character& self, Character& target) {
    const auto& inhibitors = target.status->effects().statusEffectInhibitors;
    for (bool isCounting : {false, true})
        if (inhibitors.Any([&](IStatusEffectInhibitor& inhibitor) {
                return inhibitor.hasActivationCountLimit() == isCounting && inhibitor.DetermineInhibition(*this, &self, &target);
            }))
            return true;
    return false;
}

// What the same line of another copy of the skill placed gives way.
void StatusEffectFactor::RemoveOverlappedStatusEffect(StatusEffect& effect, Character& target, EffectStatusEffectBegin& record) {
    if (isOverlappable()) return;
    auto removeFrom = [&](Character& character) {
        // End may change the list being walked, so a copy is used. The twin is noted before its
        // effect ends.
        for (StatusEffect* other : std::vector(character.status->statusEffects())) {
            if (other == &effect || !other->enabled || !other->sourceFactor || !other->sourceFactor->uniqueKey.Equals(uniqueKey) ||
                !other->Targets(&character))
                continue;
            if (other->twin) record.overlapped.push_back(other->twin);
            other->End(currentEffectContainer);
        }
    };
    removeFrom(target);
    // The earlier copy of a tied effect may stand on another member of the team, so the survivors
    // on the field are searched too.
    if (linkedFactorId)
        for (Character* survivor : std::vector(target.team.survivorsOnField)) removeFrom(*survivor);
}

bool StatusEffectFactor::SetUnremovable(Character& self, bool isActivated) {
    StatusEffect* effect = isActivated ? FindInstance(self) : nullptr;
    if (!effect) return false;
    effect->isRemovable = false;
    if (effect->twin) effect->twin->isRemovable = false;
    return true;
}

// --- Looking them up

namespace {
template <class Test>
StatusEffect* FindStatusEffect(const Character& target, Test test) {
    const StatusEffectContainer& effects = target.status->effects();
    // While additions are closed, a second list is searched too, and before the main one, so an
    // effect held only there is still found.
    for (const auto* list :
         {effects.isStatusEffectAdditionClosed ? &effects.statusEffectsOnAddtionClosed : nullptr, &effects.statusEffects})
        if (list)
            for (StatusEffect* effect : *list)
                if (effect->enabled && effect->Targets(&target) && effect->sourceFactor && test(*effect)) return effect;
    return nullptr;
}
}  // namespace

StatusEffect* StatusEffectFactor::FindStatusEffectByFactor(const Character& target) const {
    return FindStatusEffect(target, [&](StatusEffect& effect) { return effect.sourceFactor == this; });
}

StatusEffect* StatusEffectFactor::FindStatusEffectShouldRemove(const Character& target) const {
    return isOverlappable() && GetTurnDuration() != Infinity ? FindStatusEffectRemainedTurnShortest(target)
                                                             : FindStatusEffectByFactor(target);
}

StatusEffect* StatusEffectFactor::FindStatusEffectRemainedTurnShortest(const Character& target) const {
    const uint32_t kind = statusEffectId();  // each of them may ask this of all others
    StatusEffect* found = nullptr;           // the one that would end first
    // Remaining turns decide, not the full duration: 5 turns with 4 elapsed go before 3 with 1. Of
    // equals, the first in the list stays. Endless effects are left out, and effects of the same
    // kind from other factors count too.
    for (StatusEffect* effect : target.status->statusEffects())
        if (effect->enabled && effect->data.uid == kind && effect->Targets(&target) && effect->durationTurn != Infinity &&
            (!found || effect->durationTurn - effect->turnElapsed < found->durationTurn - found->turnElapsed))
            found = effect;
    return found;
}

bool StatusEffectFactor::IsGoingOnProbably(const Character& owner) const {
    return std::any_of(statusEffectInstanceByCharacter.begin(), statusEffectInstanceByCharacter.end(),
                       [&](auto& entry) { return entry.second->enabled && owner.IsFriend(entry.second->causer); });
}

// --- Children

StatusEffectFactor* StatusEffectFactor::CreateAdditionalFactor() const {
    return places.additionalFactor < 0
               ? nullptr
               : FactorFactory::CreateStatusEffectFactorById(arena, data.GetUint32Parameter(places.additionalFactor));
}

StatusEffect* StatusEffectFactor::CreateChildStatusEffect(Character& self, Character& target, StatusEffect& parent) {
    // Neither inhibition nor success is asked for a child. It is only created and attached here;
    // SetupChildStatusEffect fills it in when the parent is set up.
    StatusEffect* child = GetStatusEffectInstance(self, target);
    if (child) parent.AddChild(child);
    return child;
}

void StatusEffectFactor::SetupChildStatusEffect(Character& self, Character& target) {
    if (StatusEffect* effect = FindInstance(target)) SetupStatusEffect(*effect, self);
}

StatusEffect* StatusEffectFactor::CreateChildStatusEffectForView(Character& self, Character& target) {
    StatusEffect* effect = FindInstance(target);
    return effect ? CreateTwin(*effect, self, target) : nullptr;
}

StatusEffect* StatusEffectFactor::CreateTwin(StatusEffect& effect, Character& self, Character& target) {
    // The twin must exist before the looks and the children's twins can be attached to it. Each
    // call makes a new one, so a refresh replaces the former twin.
    effect.twin = CreateStatusEffectForView(effect);
    effect.twin->looks = GetLooks(effect);
    effect.CreateChildStatusEffectForView(self, target, *effect.twin);
    return effect.twin;
}

StatusEffect* StatusEffectFactor::CreateStatusEffectForView(StatusEffect& effect) { return arena.New<StatusEffectForView>(effect); }

StatusEffectLooks StatusEffectFactor::GetLooks(StatusEffect&) const {
    const bool isShown = places.hasDirection >= 0 && data.GetBoolParameter(places.hasDirection);
    return {.isOnActor = places.notifiesActor || isShown, .countsOnPattern = isShown};
}

// --- Records

EffectStatusEffectBegin* StatusEffectFactor::CreateCommandEffect(Character& self, Character& target) {
    auto* record = AddCommandEffect<EffectStatusEffectBegin>(&self, &target);
    record->sourceFactor = this;
    record->statusEffectId = statusEffectId();
    return record;
}

void StatusEffectFactor::CreateEffectOnActionMissed(Character& self, Character& target) {
    auto* record = CreateCommandEffect(self, target);
    record->isNoEffect = record->isMiss = true;
}

void StatusEffectFactor::CreateEffectOnFailureToActivate(Character& self, Character& target) {
    CreateCommandEffect(self, target)->isNoEffect = true;
}

std::vector<Character*> StatusEffectFactor::AdjustTargetList(std::vector<Character*> list) {
    // Parts that share one effect are reduced in the list, so that a single use does not place the
    // same effect again for each part.
    return HasIndividuality() ? list : TargetUtility::RemoveOverlappedMorvaCharacterFromList(list);
}

std::optional<std::string> StatusEffectFactor::CreateParameterText(int index) const {
    if (index >= 0 && index == places.overlapLimit) return std::to_string(GetOverlapLimit());
    return index == places.turnDuration ? std::to_string(GetTurnDuration()) : Factor::CreateParameterText(index);
}

Factor* StatusEffectFactor::GetInnerFactor(int index) const {
    // Made on the first request and kept for later ones. Once it exists, it is returned for
    // whatever index was asked.
    if (places.additionalFactor >= 0 && !textFactor) textFactor = CreateAdditionalFactor();
    return textFactor ? textFactor : Factor::GetInnerFactor(index);
}

// --- Effects that live and die with those of another line of the same skill

// Of those that this causer placed, on the last character that bears one.
StatusEffect* StatusEffectFactor::GetLinkedStatusEffect(const Character& causer) const {
    if (!linkedFactorId || !currentAction) return nullptr;
    const auto& factors = currentAction->skill->GetFactorList();
    auto partner = std::find_if(factors.begin(), factors.end(), [&](Factor* factor) { return factor->data.uid == linkedFactorId; });
    if (partner == factors.end()) return nullptr;
    TargetType type = (*partner)->data.targetType();
    if (type == TargetType::SameAsSkill) type = currentAction->skill->data.targetType();
    if (!IsSingleTarget(type)) return nullptr;

    const Team& team = currentAction->publisher.team;
    StatusEffect* candidate = nullptr;
    for (Character* survivor : (TargetsFriend(type) ? team : *team.opposingTeam).survivorsOnField)
        for (StatusEffect* effect : survivor->status->statusEffects())
            if (effect->causer == &causer && effect->sourceFactor == *partner) {
                candidate = effect;
                // Leaves only the inner loop, so a bearer later in the order replaces this one.
                // Whether the effect is enabled is asked only of the last one found.
                break;
            }
    return candidate && candidate->enabled ? candidate : nullptr;
}

void StatusEffectFactor::Link(StatusEffect& effect, Character& causer) {
    StatusEffect* linked = GetLinkedStatusEffect(causer);
    if (!linked) return;
    // Former partners are collected before Link changes the pointers, and ended only after the new
    // tie stands, so that ending them does not pull down the effects just joined.
    std::vector<StatusEffect*> left;
    if (effect.linked && effect.linked != linked) left.push_back(effect.linked);
    if (linked->linked && linked->linked != &effect) left.push_back(linked->linked);
    effect.Link(*linked);

    // The one without a kind lasts as much longer as the other was made to.
    for (StatusEffect* one : {&effect, linked})
        if (one->data.type() == StatusEffectType::None) {
            // If the other went from 3 turns to 5, this one gains 2. If neither lacks a kind, no
            // duration is touched.
            one->ModifyDurationTurn(one->linked->durationTurn - one->linked->initialDurationTurn);
            break;
        }
    for (StatusEffect* partner : left) EndLinked(partner, causer);
}

// A null effect is accepted, so callers can pass a look-up result directly. Outside an action the
// state command takes the record, and the complex gathers what the ending brings about.
void StatusEffectFactor::EndLinked(StatusEffect* effect, Character& causer) {
    if (!effect) return;
    Command* command = currentAction ? &currentAction->command() : causer.model.stateCommand();
    auto* complex = arena.New<EffectComplex>(*command);
    command->AddSideEffect(complex);
    effect->End(complex);
}

void StatusEffectFactor::OnActivated(bool isSuccess, Character& self) {
    Factor::OnActivated(isSuccess, self);
    // When this line fails, the partner that the other line placed is ended too, since the two
    // stand only together.
    if (linkedFactorId && !isSuccess) EndLinked(GetLinkedStatusEffect(self), self);
}

}  // namespace Orvane::Battle
