/*
 * Holds, for each category, what a condition tests and how its parameters are read. KindOf looks
 * the category up in a table that CreateKinds fills, and Condition picks from the entry the test
 * that suits the question: about a character, a factor or status effect, a character's data, a
 * skill or the battle. The tests read their parameters from the row, and owner, target and action
 * from the condition, so these have to be set before. The row's or and not are left to Condition,
 * except in HasTriggerTypes and HasFactors. The ranking by value keeps its order in the condition
 * between calls.
 */
#include "battle/conditions/Kinds.h"
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"
#include "core/MathUtility.h"
#include "data/MessageUtility.h"
#include "data/Symbol.h"

namespace Orvane::Battle {

namespace {

int32_t Int(const Condition& condition, int parameter) { return condition.data.GetIntParameter(parameter); }
float Float(const Condition& condition, int parameter) { return condition.data.GetFloatParameter(parameter); }

template <class Value>
bool IsBetween(Value low, Value value, Value high) {
    // Both ends count, so equal limits ask for exactly that number, and a lowest above the highest
    // matches nothing.
    return low <= value && value <= high;
}

// Within the parameters that give the lowest and the highest number.
bool IsWithin(const Condition& condition, int parameter, int32_t value) {
    return IsBetween(Int(condition, parameter), value, Int(condition, parameter + 1));
}
bool IsWithinRate(const Condition& condition, int parameter, float value) {
    return IsBetween(Float(condition, parameter), value, Float(condition, parameter + 1));
}

bool PassesPart(const Condition& condition, int parameter, Character& character) {
    Condition* part = condition.Part(parameter);
    // Without a part everyone passes. The part is asked by IsCharacterMatched, which hands it no
    // owner, target or action.
    return !part || part->IsCharacterMatched(&character);
}

// --- Characters

// The owner unless the row names another who is there.
Character* AgentOf(Condition& condition, int parameter) {
    auto type = ComparisonTarget(Int(condition, parameter));
    Character* agent = ComparisonUtility::GetComparisonCharacter(type, condition.owner, condition.target, condition.action);
    // Null when there is no owner either, which callers have to check. A type that names a team or
    // several characters also falls back to the owner.
    return agent ? agent : condition.owner;
}

int32_t StatusValueOf(const Condition& condition, const Character& character) {
    auto type = StatusType(Int(condition, 0));
    // For hit points parameter 4 chooses the moment, such as the beginning of the turn. Other
    // status values ignore parameter 4 and use the current number.
    return type == StatusType::HP ? ConditionUtility::GetHpIntByType(character, ReferenceHPType(Int(condition, 4)), condition.action)
                                  : ConditionUtility::GetCurrentStatusValueIntByType(character, type, condition.action);
}

float StatusRateOf(const Condition& condition, const Character& character) {
    auto type = StatusType(Int(condition, 0));
    return type == StatusType::HP ? ConditionUtility::GetHpRateByType(character, ReferenceHPType(Int(condition, 4)), condition.action)
                                  : ConditionUtility::GetStatusValueRateByType(character, type, condition.action);
}

std::vector<Character*> CandidatesOf(const Condition& condition, const Character& character) {
    std::vector<Character*> candidates = character.team.survivorsOnField;
    // Goes backwards, so that an erase moves only places already visited. On an empty team 0 > 0
    // fails and the body is never entered, though i has no negative values.
    for (size_t i = candidates.size(); i-- > 0;)
        if (!candidates[i]->IsTargetable() || !PassesPart(condition, 3, *candidates[i]))
            candidates.erase(candidates.begin() + ptrdiff_t(i));
    return candidates;
}

bool IsAmongFirst(const Condition& condition, const std::vector<Character*>& ranked, const Character& character) {
    auto found = std::find(ranked.begin(), ranked.end(), &character);
    // Parameter 2 is how many places count: with 2, the places 0 and 1 match. Someone filtered out
    // by CandidatesOf is not found and does not match.
    return found != ranked.end() && found - ranked.begin() < Int(condition, 2);
}

// Ties are drawn, once for each timing of a turn.
bool IsRankedByValue(Condition& condition, Character& character) {
    const int32_t turnCount = character.model.progress->turnCount;
    const ActionTiming timing = character.model.characterController->actionContainer.GetCurrentActionTiming(nullptr);
    // The bool picks the slot, 0 or 1. With a single slot the battle and its mirror would
    // overwrite each other's drawn ties.
    auto& ranking = condition.rankings[character.model.isForView()];
    // The kept order stands only while turn and timing agree and it has as many candidates as
    // there are survivors; when one of three ranked characters falls, the rest are ranked anew.
    // While it stands, changed values move nobody.
    if (!ranking || ranking->candidates.size() != character.team.survivorsOnField.size() || ranking->turnCount != turnCount ||
        ranking->timing != timing) {
        ranking = {turnCount, timing, CandidatesOf(condition, character)};
        const bool isDescending = condition.data.GetBoolParameter(1);
        InsertionSort(ranking->candidates, [&](Character* a, Character* b) {
            int32_t valueOfA = StatusValueOf(condition, *a), valueOfB = StatusValueOf(condition, *b);
            // Equal values draw from a's random numbers at every comparison, so the sorting
            // algorithm decides how many are drawn, and another one would shift the sequence. Such
            // answers are also inconsistent, which std::sort does not allow. Comparing someone
            // with himself draws nothing.
            if (valueOfA == valueOfB) return a == b ? 0 : a->random().RandBool() ? 1 : -1;
            // Descending with 300 against 500: 300 < 500 is true and equals isDescending, so the
            // result is 1 and a comes after b. Ascending gives -1.
            return (valueOfA < valueOfB) == isDescending ? 1 : -1;
        });
    }
    return IsAmongFirst(condition, ranking->candidates, character);
}

bool IsRankedByRate(Condition& condition, Character& character) {
    auto candidates = CandidatesOf(condition, character);
    const bool isDescending = condition.data.GetBoolParameter(1);
    // Nothing is kept or drawn here: the stable sort leaves equal rates in the order of
    // survivorsOnField, so whoever stands first there wins a tie.
    std::stable_sort(candidates.begin(), candidates.end(), [&](Character* a, Character* b) {
        float rateOfA = StatusRateOf(condition, *a), rateOfB = StatusRateOf(condition, *b);
        return isDescending ? rateOfA > rateOfB : rateOfA < rateOfB;
    });
    return IsAmongFirst(condition, candidates, character);
}

bool HasElement(Condition& condition, Character& character) {
    auto element = Element(Int(condition, 0));
    if (IsValid(element)) return character.status->element == element;
    if (element != Element::Advantage && element != Element::Disadvantage) return false;
    Character* agent = AgentOf(condition, 1);
    // Advantage is meant for the agent: his attack has to be Weak against the character, and for
    // Disadvantage it has to be Resist. Without an agent neither holds.
    return agent && agent->GetAttackEffectivityAgainst(character, condition.action) ==
                        (element == Element::Advantage ? AttackEffectivity::Weak : AttackEffectivity::Resist);
}

bool HasElementAmount(Condition& condition, Character& character) {
    constexpr int32_t Maximum = 65535;
    // The parameter is first turned into an element with the help of the character's own. If that
    // gives no valid one, the answer is no.
    Element element =
        GetElementFromElementType(Element(Int(condition, 0)), character.status->element, Element::None, Element::None, Element::None);
    const Elements* elements = character.GetElements();
    if (!IsValid(element) || !elements) return false;
    // 65535 as the upper limit stands for the character's own maximum of that element. With limits
    // 50 and 65535 and a maximum of 100, amounts from 50 to 100 match.
    float limit = Int(condition, 2) == Maximum ? elements->GetAmountMaxByElement(element) : float(Int(condition, 2));
    // Cut to a whole number before comparing, so 99.9 counts as 99 and does not reach a lowest
    // limit of 100.
    int32_t amount = Truncate(elements->GetAmountByReferenceType(ReferenceElementAmountType(Int(condition, 3)), element));
    return Int(condition, 1) <= amount && float(amount) <= limit;
}

bool DiffersInElementAmount(Condition& condition, Character& character) {
    Character* agent = AgentOf(condition, 2);
    if (!agent) return false;
    int32_t ofAgent = agent->GetElementAmountTruncated(), own = character.GetElementAmountTruncated();
    // The distance must reach parameter 0 and lie on the side that parameter 1 names. With 20 and
    // true, agent 30 and character 60 match: the distance is 30 and the agent has less. Equal
    // amounts never match, even with a distance of 0.
    return std::abs(ofAgent - own) >= Int(condition, 0) && (condition.data.GetBoolParameter(1) ? ofAgent < own : ofAgent > own);
}

// A unit may also only behave like a Morva: then as its main part.
template <class OfPart>
bool IsMorvaMatched(Character& character, bool matchesBehaving, OfPart ofPart) {
    // morvaPart is dereferenced only after isMorva says yes. Behaving units are not asked for a
    // part, so the caller decides by matchesBehaving: MorvaPartType admits them only when it wants
    // Main.
    return (character.isMorva() && ofPart(*character.morvaPart)) || (matchesBehaving && character.isBehavingMorva());
}

bool HasMode(Condition& condition, Character& character) {
    auto initial = ArmyId(Int(condition, 0));
    if (!condition.owner || !character.data || character.data->armyId() == ArmyId::Neutral) return false;
    ArmyId opposite = initial == ArmyId::Law ? ArmyId::Chaos : ArmyId::Law;
    // Parameter 0 names the army wanted while the owner's modeIndex is 0; at any other index the
    // opposite is wanted. With Law and index 1, Chaos characters match. Neutral ones were refused
    // above.
    return character.data->armyId() == (condition.owner->status->effects().modeIndex == 0 ? initial : opposite);
}

// A shorter id names every unit whose id begins with its digits.
bool HasCharacterId(Condition& condition, Character& character) {
    auto digits = [](int64_t number) { return std::to_string(std::max<int64_t>(number, 0)); };
    if (!character.data) return false;
    std::string id = digits(character.data->uid);
    auto begins = [&](int64_t wanted) {
        // A parameter of 0 names nobody. Without this line its text "0" would match an id of 0.
        if (wanted <= 0) return false;
        std::string text = digits(wanted);
        // For the id 10203, 102 matches as its beginning. A longer number matches only as the id
        // filled up with zeros: for the id 102, 10200 does and 10203 does not.
        return text.size() <= id.size() ? id.starts_with(text) : text == id + std::string(text.size() - id.size(), '0');
    };
    return begins(Int(condition, 0)) || begins(Int(condition, 1));
}

// As the action aimed; those it never aimed at were neither hit nor missed.
template <bool isHit>
bool WasAimedAt(Condition& condition, Character& character) {
    if (!condition.action || !condition.action->targetInfo) return false;
    // The first entry for a character decides, so Hit and Miss cannot both hold.
    for (auto& [target, wasHit] : condition.action->targetInfo->isHitByTarget)
        if (target == &character) return wasHit == isHit;
    return false;
}

bool IsBadConditionListed(const Condition& condition, BadConditionType type) {
    // All matches every valid type, but an invalid one is refused even then.
    return BadConditionUtility::IsValid(type) && (condition.Lists(int64_t(BadConditionType::All)) || condition.Lists(int64_t(type)));
}

bool HadBadConditionAtSlowest(Condition& condition, Character& character) {
    const CharacterStorage* storage = character.GetStorage(StorageTiming::Slowest);
    // Asks the state kept at the Slowest timing and not whether the bad condition is still
    // enabled, so one that has ended since then can match.
    return storage && storage->badCondition && IsBadConditionListed(condition, storage->badCondition->badConditionType);
}

const CharacterStorage* StorageOf(const Condition& condition, const Character& character) {
    auto timing = StorageTiming(condition.data->storageTiming);
    // Null sends IsBadCondition and HasSkills to the present state, both when the row names no
    // timing and when GetStorage has nothing for it.
    return timing == StorageTiming::None ? nullptr : character.GetStorage(timing);
}

bool HasSkills(Condition& condition, Character& character) {
    Condition *chosen = condition.Part(0), *wanted = condition.Part(1);
    if (!wanted) return false;
    const CharacterStorage* storage = StorageOf(condition, character);
    const auto& skills = storage ? storage->skillsContainedOptional : character.skillsContainedOptional;
    return std::all_of(skills.begin(), skills.end(), [&](Skill* skill) {
        // Every chosen skill must also be wanted. If the first part picks two of five skills, only
        // those two need to pass the second; without a first part all five do. When the first part
        // picks none, the answer is yes.
        return (chosen && !chosen->IsSkillMatched(condition.action, skill)) || wanted->IsSkillMatched(condition.action, skill);
    });
}

bool IsLinkedToAgent(Condition& condition, Character& character) {
    // An action is required even when parameter 0 names the owner, who could be found without one.
    Character* agent = condition.action ? AgentOf(condition, 0) : nullptr;
    if (!agent) return false;
    const auto& effects = agent->status->statusEffects();
    return std::any_of(effects.begin(), effects.end(), [&](StatusEffect* effect) {
        // The effect on the agent must be enabled and caused by the agent himself, and its linked
        // counterpart must sit on this character. Whether the counterpart is enabled is not asked.
        return effect->isEnabled() && effect->linked && effect->causer == agent && effect->linked->character == &character;
    });
}

int32_t CountSlaves(const Team& team) {
    return int32_t(
        std::count_if(team.survivorsOnField.begin(), team.survivorsOnField.end(), [](Character* member) { return member->isSlave; }));
}

// --- Factors and status effects

bool HasEffectMatched(Condition& condition, const Character& character) {
    const auto& effects = character.status->statusEffects();
    return std::any_of(effects.begin(), effects.end(), [&](StatusEffect* effect) {
        // Parts of a Morva share their effects, so an enabled effect found here may be meant for
        // another part. Targets sorts those out.
        return effect->isEnabled() && effect->Targets(&character) && effect->IsMatch(&condition);
    });
}

// The factor asked, or the one that placed the effect asked.
Factor* FactorOf(const Subject& subject) { return subject.statusEffect ? subject.statusEffect->sourceFactor : subject.factor; }

// Questions about that factor alone. Characters do not answer them.
template <bool (*test)(Condition& condition, Factor& factor)>
bool OfFactor(Condition& condition, const Subject& subject) {
    Factor* factor = FactorOf(subject);
    return factor && test(condition, *factor);
}

bool IsMarked(Condition& condition, const Subject& subject) {
    auto isListed = [&](MarkingType type) { return type != MarkingType::None && condition.Lists(int64_t(type)); };
    if (subject.character)
        return subject.character->status->effects().markers.Any(
            [&](IMarkable& marker) { return marker.isEnabled() && isListed(marker.markingType()); });
    // A bare factor gets no for an answer here, unlike with overlaped marks, where its traits are
    // asked.
    return subject.statusEffect && subject.statusEffect->isEnabled() && isListed(subject.statusEffect->traits().marking);
}

bool IsOverlapedMarked(Condition& condition, const Subject& subject) {
    auto isListed = [&](OverlapedMarkingType type) { return type != OverlapedMarkingType::None && condition.Lists(int64_t(type)); };
    if (subject.character)
        return subject.character->status->effects().overlapedMarkers.Any(
            [&](IOverlapedMarkable& marker) { return marker.isEnabled() && isListed(marker.markingType()); });
    if (subject.statusEffect) return subject.statusEffect->isEnabled() && isListed(subject.statusEffect->traits().overlapedMarking);
    // A subject must hold at least one of the three, since the factor is used unchecked here.
    return isListed(subject.factor->traits().overlapedMarking);
}

bool IsBadCondition(Condition& condition, const Subject& subject) {
    if (Character* character = subject.character) {
        const CharacterStorage* storage = StorageOf(condition, *character);
        // A stored state is final: if it holds no bad condition the answer is no, even when the
        // character has one now.
        BadCondition* effect = storage ? storage->badCondition : character->status->badCondition();
        return effect && effect->isEnabled() && effect->IsMatch(&condition);
    }
    if (StatusEffect* effect = subject.statusEffect) {
        // What code looks for, to remove it, may have ended.
        if (!effect->isEnabled() && condition.comparisonTargetType != ComparisonTarget::None) return false;
        return IsBadConditionListed(condition, effect->traits().badCondition);
    }
    return IsBadConditionListed(condition, subject.factor->traits().badCondition);
}

bool IsAvoidance(Condition&, const Subject& subject) {
    if (subject.character) return !subject.character->status->effects().avoidances.IsEmpty();
    return subject.statusEffect && subject.statusEffect->isEnabled() && subject.statusEffect->traits().isAvoidance;
}

bool IsStatusEffectType(Condition& condition, const Subject& subject) {
    if (subject.character) return HasEffectMatched(condition, *subject.character);
    // A bare factor is judged by the row of the status effect it names, without any effect having
    // to be in place.
    Data::StatusEffect row = subject.statusEffect ? subject.statusEffect->data : Data::StatusEffect(subject.factor->data->statusEffect);
    return condition.Lists(int64_t(row.type()));
}

bool IsStatusEffectId(Condition& condition, const Subject& subject) {
    if (subject.character) return HasEffectMatched(condition, *subject.character);
    return condition.Lists(subject.statusEffect ? subject.statusEffect->data.uid : subject.factor->data->statusEffect);
}

bool HasFactorCategory(Condition& condition, const Subject& subject) {
    if (subject.character) return HasEffectMatched(condition, *subject.character);
    Factor* factor = FactorOf(subject);
    return factor && condition.Lists(factor->data->category);
}

bool IsOwnedBy(Condition& condition, Factor& factor) {
    enum { OwnerType = 1, SymbolType = 2 };
    const FactorOwnerInformation& info = factor.ownerInfo;
    // Parameter 0 chooses the question: 1 compares the owner's type with parameter 1, and 2 asks
    // whether the symbol's type is parameter 1 or parameter 2. Any other value gives no.
    if (Int(condition, 0) == OwnerType) return info.isValid() && int32_t(info.type) == Int(condition, 1);
    if (Int(condition, 0) != SymbolType || info.type != FactorOwnerType::Symbol) return false;
    // Comes after the check of the owner's type, because symbol is used here without a null check.
    auto type = int32_t(info.symbol->symbolType());
    return type == Int(condition, 1) || type == Int(condition, 2);
}

bool HasTriggerTypes(Condition& condition, Factor& factor) {
    auto isTriggerable = [&](int64_t type) { return factor.IsTriggerable(FactorTriggerType(type)); };
    const auto& types = condition.list;
    // The row's or and not are applied here because IsMatched does not do it. An empty list gives
    // yes under "and" and no under "or", before the not.
    return (condition.data.isOrCondition() ? std::any_of(types.begin(), types.end(), isTriggerable)
                                           : std::all_of(types.begin(), types.end(), isTriggerable)) != condition.data.isNotCondition();
}

bool IsInner(Condition& condition, Factor& factor) { return factor.ownerInfo.isInner == condition.data.GetBoolParameter(0); }

bool HasFactorTargetType(Condition& condition, const Subject& subject) {
    // Looks at the subject's own factor and not, as FactorOf does, at the one behind a status
    // effect, so an effect alone does not match.
    return subject.factor && condition.Lists(int64_t(subject.factor->data.targetType()));
}

bool HasFactorTargetTypeEnemy(Condition& condition, const Subject& subject) {
    return subject.factor && (HasFactorTargetType(condition, subject) || TargetsEnemy(subject.factor->data.targetType()));
}

// Within the limits. Both 0: the fewest turns of those on the same bearer; both infinite: the most.
template <auto turns>
bool HasTurns(Condition& condition, const Subject& subject) {
    StatusEffect* effect = subject.statusEffect;
    Condition* part = condition.Part(0);
    if (!effect || (part && !effect->IsMatch(part))) return false;
    const int32_t least = Int(condition, 1), most = Int(condition, 2), own = std::invoke(turns, effect);
    // Equal limits mean something special only when they are 0 or Infinity. Limits 3 and 3 still
    // end here and ask for exactly 3 turns.
    if (least != most || (least != 0 && least != Infinity)) return IsBetween(least, own, most);

    // Starts at the far end, so that the first effect counted replaces it. With turns 2, 3 and 5
    // on the bearer, both limits 0 match the effect with 2, both Infinity the one with 5.
    int32_t extreme = least == 0 ? Infinity : 0;
    // Effects of infinite duration are passed over, also when continuation turns are compared. If
    // none remains, the starting value itself is compared with own.
    for (StatusEffect* other : effect->character->status->statusEffects())
        if (other->isEnabled() && other->durationTurn != Infinity && (!part || other->IsMatch(part))) {
            int32_t value = std::invoke(turns, other);
            extreme = least == 0 ? std::min(extreme, value) : std::max(extreme, value);
        }
    return own == extreme;
}

// --- Skills

TargetType TargetTypeOf(const Condition& condition, const Skill& skill) {
    // The target type of the running action goes before that of the skill's row, which is used
    // when there is no action or it has no target information.
    return condition.action && condition.action->targetInfo ? condition.action->targetInfo->type : skill.data.targetType();
}

bool Attacks(Condition&, Skill& skill) {
    const auto& factors = skill.GetFactorList();
    // Only the first entry of powerOnHits is looked at. A skill without power there can still
    // attack through one of its factors.
    return skill.data->powerOnHits[0] > 0 ||
           std::any_of(factors.begin(), factors.end(), [](Factor* factor) { return factor->isAttacked(); });
}

// Its own not turns the answer here, and once more where skill conditions end.
bool HasFactors(Condition& condition, Skill& skill) {
    const auto& factors = skill.GetFactorList();
    // A skill without factors answers no here, before this function's not. IsSkillMatched then
    // applies the not, so such a skill matches a row that has it.
    if (factors.empty()) return false;
    const bool isOr = condition.data.isOrCondition();
    bool result = !isOr;
    // Every factor meets every part in one flat combination: two factors and two parts make four
    // tests, of which "and" needs all and "or" needs one. Once result has changed, IsMatch is not
    // called again.
    for (Factor* factor : factors)
        for (Condition* part : condition.conditions)
            if (result == !isOr && factor->IsMatch(part) == isOr) result = isOr;
    // For a skill with factors this turn and the one in IsSkillMatched cancel each other, so the
    // row's not leaves the final answer as the factors gave it.
    return result != condition.data.isNotCondition();
}

bool HasRequiredElementAmount(Condition& condition, Skill& skill) {
    // Parameter 2 chooses between the skill's requiredElementAmount method and the number in its
    // current data. Parameters 0 and 1 are the limits.
    return IsWithin(condition, 0,
                    condition.data.GetBoolParameter(2) ? skill.requiredElementAmount() : skill.currentData()->requiredElementAmount);
}

// --- The battle

bool IsTeamStatisticsMatched(Condition& condition) {
    auto compared =
        ComparisonUtility::GetComparisonCharacters(condition.comparisonTargetType, condition.owner, condition.target, condition.action);
    auto period = Period(Int(condition, 1));
    // The empty list is tested first, because front needs at least one character. The first one's
    // team alone decides whether the period is enabled.
    if (compared.empty() || !StatisticsUtility::IsEnabled(compared.front()->team, period)) return false;
    int32_t total = 0;
    // The total is compared, not each character: 2, 1 and 4 make 7 and match the limits 5 and 10,
    // though none of them reaches 5. StatisticsValue, by contrast, asks each character alone.
    for (Character* character : compared)
        total = WrappingAdd(total, StatisticsUtility::GetStatisticsValueByTypeInPeriodsWithCondition(
                                       *character, StatisticsType(Int(condition, 0)), period, condition.Part(4)));
    return IsWithin(condition, 2, total);
}

bool IsTeamOfMorva(Condition& condition) {
    Team* team = ComparisonUtility::GetComparisonTeam(condition.comparisonTargetType, condition.owner, condition.target, condition.action);
    return team && (team->hasMorva() || team->GetCharacterBehavingMorva());
}

bool IsNumberOfTargets(Condition& condition) {
    const ActionTarget* target = condition.action ? condition.action->targetInfo : nullptr;
    // A missing or empty list of hit targets does not match. With a teamScapegoat the number of
    // targets no longer matters and the limits are passed over.
    return target && target->hitTargets && !target->hitTargets->empty() &&
           (target->teamScapegoat || IsWithin(condition, 0, int32_t(target->hitTargets->size())));
}

std::optional<std::string> LimitText(const Condition& condition, int index) {
    if (index != 1 && index != 2) return std::nullopt;
    return StatusUtility::GetParameterStringFromValue(StatusType(Int(condition, 0)), Int(condition, index));
}

std::optional<std::string> RateText(const Condition& condition, int index) {
    return index == 1 || index == 2 ? std::optional(condition.data.GetParameterAsPercentageString(index)) : std::nullopt;
}

std::optional<std::string> BadConditionText(const Condition& condition, int) {
    std::string names;
    for (int64_t type : condition.list) {
        if (!BadConditionUtility::IsValid(BadConditionType(type)) && type != int64_t(BadConditionType::All)) continue;
        if (!names.empty()) names += "・";
        names += MessageUtility::GetBadCondtionName(BadConditionType(type));
    }
    // The index is ignored, so each parameter shows the whole list. A list without a type to name
    // gives an empty text, not a missing one.
    return names;
}

// Most of a character's own answers need no more than this.
#define OF_CHARACTER(test) [](Condition& condition [[maybe_unused]], Character& character [[maybe_unused]]) -> bool { return test; }
// These lambdas capture nothing, so a test reaches the battle only through its arguments. A comma
// outside parentheses would split the macro's argument, so a test that has one needs a pair around
// it.
#define OF_SKILL(test) [](Condition& condition [[maybe_unused]], Skill& skill [[maybe_unused]]) -> bool { return test; }
#define OF_BATTLE(test) [](Condition& condition [[maybe_unused]]) -> bool { return test; }
#define OF_DATA(test) [](Condition& condition, const Data::Character& character) -> bool { return test; }

std::array<ConditionKind, 84> CreateKinds() {
    using Category = BATTLECONDITIONCATEGORY;
    // Categories serve as indices, so the size, here and in the return type, has to exceed the
    // highest one. The set function below does not check it.
    std::array<ConditionKind, 84> kinds;
    // CreateById returns null for rows of these categories.
    for (uint32_t none : {Category::None, Category::ElementAmountTidemark}) kinds[none].exists = false;
    // Replaces the whole entry, so fields that are not named return to their defaults. Designated
    // initializers have to follow the order in which ConditionKind declares its members. Bit n of
    // parts marks parameter n as the uid of another condition, and bit n of numberTexts marks it
    // as a number to show: 0b1000 is parameter 3, 0b110 are 1 and 2. listFrom is the first
    // parameter that belongs to the list.
    auto set = [&](uint32_t category, ConditionKind kind) { kinds[category] = kind; };

    set(Category::Element, {.character = HasElement,
                            .subject =
                                [](Condition& condition, const Subject& subject) {
                                    Element changed = subject.factor ? subject.factor->traits().element : Element::None;
                                    auto wanted = Element(Int(condition, 0));
                                    // All accepts any element that the factor changes, but not a
                                    // factor that changes none. A subject without a factor counts
                                    // as None and does not match.
                                    return changed != Element::None && (wanted == Element::All || wanted == changed);
                                },
                            .characterData = OF_DATA(IsValid(character.element()) && int32_t(character.element()) == Int(condition, 0))});
    set(Category::ElementAmount, {.numberTexts = 0b110, .character = HasElementAmount});
    set(Category::ElementAmountComparison, {.character = DiffersInElementAmount});
    set(Category::ElementShared, {.character = OF_CHARACTER(character.GetElements() && character.GetElements()->isElementShered() ==
                                                                                           condition.data.GetBoolParameter(0))});
    set(Category::ElementAmountElementBlast,
        {.character = OF_CHARACTER(character.elementBlast && character.elementBlast->HasOwnerEnoughElement())});

    set(Category::StatusValue,
        {.parts = 0b1000,
         .character = OF_CHARACTER(PassesPart(condition, 3, character) && IsWithin(condition, 1, StatusValueOf(condition, character))),
         .text = LimitText});
    set(Category::StatusValueRate,
        {.parts = 0b1000,
         .character = OF_CHARACTER(PassesPart(condition, 3, character) && IsWithinRate(condition, 1, StatusRateOf(condition, character))),
         .text = RateText});
    set(Category::TeamStatusValue,
        {.parts = 0b1000,
         .numberTexts = 0b110,
         .character = OF_CHARACTER(IsWithin(condition, 1,
                                            TeamStatusUtility::GetCurrentTeamStatusValueIntByType(
                                                character.team, TeamStatusType(Int(condition, 0)), condition.Part(3))))});
    set(Category::TeamStatusValueRate,
        {.character = OF_CHARACTER(IsWithinRate(
             condition, 1, TeamStatusUtility::GetCurrentTeamStatusValueRateByType(character.team, TeamStatusType(Int(condition, 0))))),
         .text = RateText});
    set(Category::StatisticsValue,
        {.parts = 0b10000,
         .numberTexts = 0b1100,
         .character =
             OF_CHARACTER(StatisticsUtility::IsEnabled(character.team, Period(Int(condition, 1))) &&
                          IsWithin(condition, 2,
                                   StatisticsUtility::GetStatisticsValueByTypeInPeriodsWithCondition(
                                       character, StatisticsType(Int(condition, 0)), Period(Int(condition, 1)), condition.Part(4))))});
    set(Category::TeamStatisticsValue, {.parts = 0b10000, .numberTexts = 0b1100, .battle = IsTeamStatisticsMatched});
    set(Category::StatusValueRankOrder, {.parts = 0b1000, .numberTexts = 0b100, .character = IsRankedByValue});
    set(Category::StatusValueRateRankOrder, {.parts = 0b1000, .numberTexts = 0b100, .character = IsRankedByRate});

    // What a character is and how it stands.
    set(Category::Unacted, {.character = OF_CHARACTER(!character.hasActedAfterReadyTiming)});
    set(Category::Alive, {.character = OF_CHARACTER(character.IsAlive())});
    set(Category::Dead, {.character = OF_CHARACTER(!character.IsAlive())});
    set(Category::ArmyId, {.character = OF_CHARACTER(ArmyId(Int(condition, 0)) == ArmyId::All ||
                                                     (character.data && int32_t(character.data->armyId()) == Int(condition, 0)))});
    set(Category::CurrentSideOnField, {.character = OF_CHARACTER(ArmyId(Int(condition, 0)) == ArmyId::All ||
                                                                 int32_t(character.team.sideIdOnField) == Int(condition, 0))});
    set(Category::Morva, {.character = OF_CHARACTER(character.isMorva() || character.isBehavingMorva()), .battle = IsTeamOfMorva});
    set(Category::MorvaDown, {.character = OF_CHARACTER(character.downProcessor && character.downProcessor->isDown)});
    set(Category::MorvaPart,
        {.parts = AllParts,
         .character = OF_CHARACTER((character.isMorva() || character.isBehavingMorva()) &&
                                   std::all_of(condition.conditions.begin(), condition.conditions.end(),
                                               [&](Condition* part) { return part->IsCharacterMatched(&character); }))});
    set(Category::MorvaPartType,
        {.character = OF_CHARACTER(IsMorvaMatched(character, Data::MorvaPartType(Int(condition, 0)) == Data::MorvaPartType::Main,
                                                  [&](MorvaPart& part) { return int32_t(part.data->type) == Int(condition, 0); }))});
    set(Category::MorvaPartRare,
        {.character = OF_CHARACTER(IsMorvaMatched(character, true, [](MorvaPart& part) { return part.isRare(); }))});
    set(Category::ModeLibra, {.character = HasMode});
    set(Category::Clone, {.character = OF_CHARACTER(character.status->effects().clone != nullptr)});
    set(Category::CharacterId, {.character = HasCharacterId});
    set(Category::OnField, {.character = OF_CHARACTER(character.isOnField)});
    set(Category::Backup, {.character = OF_CHARACTER(!character.isOnField)});
    set(Category::Hit, {.character = WasAimedAt<true>});
    set(Category::Miss, {.character = WasAimedAt<false>});
    set(Category::StatusStorage, {.listFrom = 2, .character = HadBadConditionAtSlowest});
    set(Category::DownCount,
        {.numberTexts = 0b11,
         .character = OF_CHARACTER(character.downProcessor && IsWithin(condition, 0, character.downProcessor->downCount))});
    set(Category::OverGLineCount,
        {.numberTexts = 0b11,
         .character = OF_CHARACTER(character.downProcessor && IsWithin(condition, 0, character.downProcessor->overGLineCount))});
    set(Category::SlaveCharacter, {.character = OF_CHARACTER(character.isSlave)});
    set(Category::SlaveCharacterCount,
        {.numberTexts = 0b11, .character = OF_CHARACTER(IsWithin(condition, 0, CountSlaves(character.team)))});
    set(Category::CharacterClass, {.listFrom = 0,
                                   .character = OF_CHARACTER(character.data && condition.IsCharacterDataMatched(*character.data)),
                                   .characterData = OF_DATA(condition.Lists(character.characterClass().uid))});
    set(Category::FateBranchType, {.listFrom = 0,
                                   .character = OF_CHARACTER(character.data && condition.IsCharacterDataMatched(*character.data)),
                                   .characterData = OF_DATA(condition.Lists(int64_t(character.fateBranchType())))});
    set(Category::CharacterSize, {.character = OF_CHARACTER(character.data && character.data->size() != Data::CharacterSize::None &&
                                                            IsWithin(condition, 0, int32_t(character.data->size())))});
    set(Category::ActionPublisher, {.character = OF_CHARACTER(condition.action && &condition.action->publisher == &character)});
    set(Category::Skills, {.parts = 0b11, .character = HasSkills});

    // The action and the battle.
    set(Category::Critical,
        {.battle = OF_BATTLE(condition.action && condition.action->isCalculatingHit && condition.action->attacker->isCurrentHitCritical)});
    set(Category::FatalWound, {.battle = OF_BATTLE(condition.action && condition.action->isCalculatingFatalWound)});
    set(Category::ElapsedTurn, {.battle = OF_BATTLE(condition.target && Int(condition, 0) < condition.target->model.progress->turnCount)});
    set(Category::FinalWave, {.battle = OF_BATTLE(condition.target && condition.target->model.progress->IsFinalWave())});
    set(Category::BattleType,
        {.battle = OF_BATTLE(condition.target && int32_t(condition.target->model.battleType()) == Int(condition, 0))});
    set(Category::NumberOfTargets, {.numberTexts = 0b11, .battle = IsNumberOfTargets});
    set(Category::Complex, {.parts = AllParts});

    // Status effects and the factors behind them.
    set(Category::BadCondition, {.listFrom = 0, .subject = IsBadCondition, .text = BadConditionText});
    set(Category::Marked, {.listFrom = 0, .subject = IsMarked});
    set(Category::OverlapedMark, {.listFrom = 0, .subject = IsOverlapedMarked});
    set(Category::Avoidance, {.subject = IsAvoidance});
    set(Category::FactorCategory, {.listFrom = 0, .subject = HasFactorCategory});
    set(Category::FactorOwnerInformation, {.subject = OfFactor<IsOwnedBy>});
    set(Category::FactorTriggerType, {.listFrom = 0, .subject = OfFactor<HasTriggerTypes>});
    set(Category::FactorTargetType, {.listFrom = 0, .subject = HasFactorTargetType});
    set(Category::FactorTargetTypeEnemy, {.listFrom = 0, .subject = HasFactorTargetTypeEnemy});
    set(Category::InnerFactor, {.subject = OfFactor<IsInner>});
    set(Category::StatusEffectType, {.listFrom = 0, .subject = IsStatusEffectType});
    set(Category::StatusEffectId, {.listFrom = 0, .subject = IsStatusEffectId});
    set(Category::StatusEffectCount,
        {.parts = 1,
         .numberTexts = 0b110,
         .character = OF_CHARACTER(IsWithin(condition, 1, character.status->CountStatusEffectMatchedCondition(condition.Part(0))))});
    set(Category::StatusEffectRemovable,
        {.subject = [](Condition&, const Subject& subject) { return subject.statusEffect && subject.statusEffect->isRemovable; }});
    set(Category::StatusEffectDurationTurn, {.parts = 1, .numberTexts = 0b110, .subject = HasTurns<&StatusEffect::durationTurn>});
    set(Category::StatusEffectContinuationTurn, {.parts = 1, .numberTexts = 0b110, .subject = HasTurns<&StatusEffect::continuationTurn>});
    set(Category::StatusEffectDurationTurnModifiable, {.subject = [](Condition&, const Subject& subject) {
            return subject.statusEffect && subject.statusEffect->IsDurationTurnModifiable(false);
        }});
    set(Category::StatusEffectLinked, {.character = IsLinkedToAgent});
    set(Category::StatusType, {.listFrom = 0, .subject = [](Condition& condition, const Subject& subject) {
                                   StatusEffect* effect = subject.statusEffect;
                                   // An effect whose status is None does not match, whatever the
                                   // list holds. Characters and bare factors carry no effect here
                                   // and get no as well.
                                   return effect && effect->isEnabled() && effect->traits().status != StatusType::None &&
                                          condition.Lists(int64_t(effect->traits().status));
                               }});
    set(Category::EffectType, {.subject = [](Condition& condition, const Subject& subject) {
            auto isGood = subject.factor ? subject.factor->traits().isGoodEffect : std::nullopt;
            // A factor without a verdict matches neither way. Any parameter but Good asks for
            // effects that are not good, so a verdict of false then gives yes.
            return isGood && *isGood == (EffectType(Int(condition, 0)) == EffectType::Good);
        }});

    // Skills.
    set(Category::SkillType,
        {.skill = OF_SKILL(ConvertToValidType(skill.data.type()) == ConvertToValidType(SkillType(Int(condition, 0))))});
    set(Category::SkillEffectType, {.skill = OF_SKILL(int32_t(skill.data.effectType()) == Int(condition, 0))});
    set(Category::AttackSkill, {.skill = Attacks});
    set(Category::ActionTiming, {.listFrom = 0, .skill = OF_SKILL(condition.Lists(int64_t(skill.timing())))});
    set(Category::SkillFactors, {.parts = AllParts, .skill = HasFactors});
    set(Category::NormalSkillLevel,
        {.skill = OF_SKILL(skill.data.type() == SkillType::NormalAttack && skill.continuousUseCount >= Int(condition, 0))});
    set(Category::NumberOfSkillTargets,
        {.numberTexts = 0b11, .skill = OF_SKILL(IsWithin(condition, 0, ToMaxNumberOfTargets(TargetTypeOf(condition, skill))))});
    set(Category::ReverseRushLevel,
        {.skill = OF_SKILL(skill.data.type() == SkillType::ReverseRush && skill.data->level >= Int(condition, 0))});
    set(Category::CurrentActionSkill, {.skill = OF_SKILL(condition.action && condition.action->skill == &skill)});
    set(Category::CooldownSkill, {.skill = OF_SKILL(skill.cooldownTurn > 0)});
    set(Category::SourceSkill,
        {.parts = 1,
         .skill = OF_SKILL(skill.GetSourceSkill() &&
                           (!condition.Part(0) || condition.Part(0)->IsSkillMatched(condition.action, skill.GetSourceSkill())))});
    set(Category::SkillTargetType, {.listFrom = 0, .skill = OF_SKILL(condition.Lists(int64_t(TargetTypeOf(condition, skill))))});
    set(Category::SkillCooldownTurnModifiable, {.skill = OF_SKILL(skill.GetMaximumCooldownTurn() > 0)});
    set(Category::SkillRequiredElementAmount, {.numberTexts = 0b11, .skill = HasRequiredElementAmount});
    set(Category::ReactableSkill, {.skill = OF_SKILL(condition.action && condition.action->isReactable)});
    return kinds;
}

}  // namespace

const ConditionKind& KindOf(uint32_t category) {
    // Built on the first call and kept until the program ends, so callers may hold references to
    // its entries. The language makes this first initialisation thread-safe.
    static const auto kinds = CreateKinds();
    // Numbers past the table share entry 0 instead of reading beyond its end.
    return kinds[category < kinds.size() ? category : 0];
}

}  // namespace Orvane::Battle
