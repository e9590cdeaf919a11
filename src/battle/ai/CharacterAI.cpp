/*
 * Rates a member's skills for the automatic choice of commands and finds whom a buff should go to.
 * Initialize wraps the skills in candidates and sorts them into lists by their AI type. At the
 * start of each selection, InitializeOnBeginSelection refreshes whether a candidate can be chosen
 * and its priority. EvaluateSelectablity builds on those stored results, so it has to come after.
 * Random decisions draw from the generator of the team AI, which the members of a team share.
 */
#include "battle/Model.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Damage.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"

namespace Orvane::Battle::AI {

namespace {

constexpr int32_t PriorityStep = 10000;  // between two that differ in what they cost or heal
constexpr size_t NumberOfRanks = 4;      // coefficients and rates of a group

// Ranks past the fourth share the last row: index 7 gives first + 3, the same as index 3.
uint32_t InGroup(uint32_t first, size_t index) { return first + uint32_t(std::min(index, NumberOfRanks - 1)); }

// The first factor that names a nonzero following skill decides. Without one, or for a skill that
// is no trigger, the result is a default row.
Data::Skill FindTriggeredSkill(const Skill& skill) {
    if (skill.data.aiType() == SkillAIType::Trigger)
        for (Factor* factor : skill.GetFactorList())
            if (uint32_t following = factor->GetFollowingSkillId(skill.id())) return Data::Skill(following);
    return Data::Skill();
}

}  // namespace

// --- A skill

Candidate::Candidate(Skill& skill, const Data::Skill& triggered, CharacterAI& ownerAI)
    : skill(skill), triggered(triggered), ownerAI(ownerAI) {
    for (Factor* factor : skill.GetFactorList())
        if (factor->IsAttackParameterBuff()) {
            // Only the first factor that buffs an attack parameter sets the duration; later ones
            // are not looked at.
            isAttackParameterBuff = true;
            durationTurn = factor->GetStatusEffectTurnDuration();
            break;
        }
}

MtRandom& Candidate::random() const { return ownerAI.teamAI.random; }

void Candidate::InitializeOnBeginSelection() {
    const bool isBuff = aiType() == SkillAIType::Buff || aiType() == SkillAIType::Debuff;
    // A buff or debuff whose effect still seems to be running is held back, so that a turn isn't
    // spent on renewing it.
    isSelectableOnSelectionBegin = skill.CanSelect() && !(isBuff && IsEffectGoingOn(true));
    priority = isSelectableOnSelectionBegin ? CalculatePriority() : 0;
    // Only the attacking element blast needs a damage estimate; the other candidates leave here.
    if (this != ownerAI.attackElementBlast) return;
    TargetType type = skill.currentData().targetType();
    // CalculateDamage applies every hit to every target in one fixed list, so a skill that picks
    // an enemy anew for each hit is estimated as if all hits struck one enemy.
    if (type == TargetType::RandomEnemy1EachHit) type = TargetType::EnemySingle;
    auto targets = TargetUtility::CreateTargetList(ownerAI.character, type, nullptr, nullptr, random(), nullptr);
    damageAmount = targets ? CalculateDamage(*targets) : 0;
}

// The worth is the element cost, or for a heal the first parameter of its HealStatusBased factor.
// Multiplying by the step leaves room for a random part that orders equals: a worth of 3 gives
// 30000 plus that part, a worth of 2 gives 20000 plus it. A heal without such a factor has only
// the random part.
int32_t Candidate::CalculatePriority() const {
    int32_t worth = skill.requiredElementAmount();
    if (aiType() == SkillAIType::Heal) {
        const auto& factors = skill.GetFactorList();
        auto heal = std::find_if(factors.begin(), factors.end(),
                                 [](Factor* factor) { return factor->data->category == FACTORCATEGORY::HealStatusBased; });
        worth = heal != factors.end() ? (*heal)->data.GetIntParameter(0) : 0;
    }
    return WrappingAdd(WrappingMultiply(worth, PriorityStep), random().Range(0, PriorityStep));
}

bool Candidate::EvaluateSelectablity() {
    if (!isSelectableOnSelectionBegin || !ownerAI.EvaluateSkillSelectablity(*this)) return false;
    // Both rolls apply when both conditions hold, and the skill's own probability comes on top.
    // With rates of 0.5 each, a quarter of the tries would reach the last roll.
    if (!isAttack()) {  // there are moments to attack
        const Morva* morva = ownerAI.teamAI.opposingTeam().morva;
        if (morva && morva->isDown() && !random().RandBoolWithRate(ConstantRate(AICONSTANT::UnattackedSkillSelectionRateOnEnemyMorvaDown)))
            return false;
        if (ownerAI.isActivatedAttackBuffBySoulSymbol &&
            !random().RandBoolWithRate(ConstantRate(AICONSTANT::UnattackedSkillSelectionRateOnActivatedAttackBuffBySoulSymbol)))
            return false;
    }
    return random().RandBoolWithRate(skill.data.selectionProbaility());
}

bool Candidate::CanTarget(const Character& target) const {
    const Character& owner = ownerAI.character;
    // The owner is tested before IsFriend, so it counts as Self and not as one of its friends.
    return Contains(targetType(), &target == &owner         ? TargetType::Self
                                  : owner.IsFriend(&target) ? TargetType::FriendSingle
                                                            : TargetType::EnemySingle);
}

int32_t Candidate::CalculateDamage(const std::vector<Character*>& targets) const {
    const Data::Skill& row = skill.currentData();
    int32_t total = 0;
    // Bounded by the shorter of the hit count and the power list, so no power is read past its
    // end. Three hits with two powers on two targets add up four results.
    for (size_t hit = 0; hit < std::min<size_t>(row->numberOfHits, row->powerOnHits.size()); ++hit)
        for (Character* target : targets)
            total = WrappingAdd(
                total, AttackProcessor::CalculateDamage(nullptr, ownerAI.character, target, row->powerOnHits[hit], false, false, true));
    return total;
}

bool Candidate::IsEffectGoingOn(bool isFollowingSkillEnabled) const {
    const auto& factors = skill.GetFactorList();
    // With the flag set, a trigger skill none of whose factors yields a following skill now counts
    // as not going on, whatever its factors say.
    if (isFollowingSkillEnabled && skill.data.aiType() == SkillAIType::Trigger &&
        std::none_of(factors.begin(), factors.end(), [&](Factor* factor) { return factor->GetFollowingSkill(ownerAI.character); }))
        return false;
    return std::any_of(factors.begin(), factors.end(), [&](Factor* factor) { return factor->IsGoingOnProbably(ownerAI.character); });
}

// A buff of the attack goes to whom it makes strongest.
Character* Candidate::GetSingleBuffTarget() const {
    if (targetType() != TargetType::FriendSingle) return nullptr;
    const Team& team = ownerAI.character.team;
    // A copy, so the sort below leaves the team's own order alone.
    std::vector<Character*> population = ownerAI.GetOverwriteSingleBuffTargetCandidates().value_or(team.survivorsOnField);
    if (population.size() == 1) return population.front();
    if (aiType() != SkillAIType::Buff || !isAttackParameterBuff || team.hasMorva())
        return TargetUtility::SelectSingleAtRandom(population, random());

    auto attack = [](const Character* character) { return character->status->values.attack(); };
    // Stable, so members with equal attack keep their order and the ranks don't depend on the
    // sort.
    std::stable_sort(population.begin(), population.end(), [&](auto* a, auto* b) { return attack(a) > attack(b); });
    // Durations of 0 and 1 use the first row, 2 the second, and 4 or more the last.
    const int32_t ofSelf = Constant(
        InGroup(AICONSTANT::BuffSkillTargetSelectionCoefficientDurationTurn1OnTargetedSelf, size_t(std::max(durationTurn, 1) - 1)));
    const int32_t ofOther = Constant(AICONSTANT::BuffSkillTargetSelectionCoefficientOnTargetedExceptSelf);
    Character* best = nullptr;
    int32_t bestScore = 0;
    for (size_t rank = 0; rank < population.size(); ++rank) {
        int32_t score =
            WrappingMultiply(attack(population[rank]), Constant(InGroup(AICONSTANT::BuffSkillTargetSelectionCoefficientAttackRank1, rank)));
        score = WrappingMultiply(score, population[rank] == &skill.owner ? ofSelf : ofOther);
        // Only a higher score replaces the best, so a tie goes to the member with more attack.
        // With coefficients 10 and 12 for the ranks, attacks of 100 and 90 score 1000 and 1080,
        // and the second wins if the other factor is equal. Scores of 0 or less don't count: if
        // constants are missing and read as 0, the result is null.
        if (score <= bestScore) continue;
        best = population[rank];
        bestScore = score;
    }
    return best;
}

// --- A member

void CharacterAI::Initialize() {
    for (Skill* skill : character.skills) {
        if (!skill) continue;
        auto* candidate = character.model.arena.New<Candidate>(*skill, FindTriggeredSkill(*skill), *this);
        switch (candidate->aiType()) {
            case SkillAIType::Heal: healSkills.push_back(candidate); break;
            case SkillAIType::Buff: buffSkills.push_back(candidate); break;
            case SkillAIType::Debuff: debuffSkills.push_back(candidate); break;
            case SkillAIType::Attack:
                if (candidate->isElementBlast()) {
                    // Kept out of attackSkills; it joins the full list on its own below.
                    attackElementBlast = candidate;
                    break;
                }
                attackSkills.push_back(candidate);
                (candidate->data().type() == SkillType::NormalAttack ? normalAttackSkills : attackCharacterSkills).push_back(candidate);
                break;
            // Other types enter no list, so they are not refreshed at the start of a selection.
            default: break;
        }
    }
    for (const Candidates* list : {&healSkills, &buffSkills, &debuffSkills, &attackSkills}) ListExtension::AddRangeSafe(skills, *list);
    if (attackElementBlast) skills.push_back(attackElementBlast);
    // Searches by the skill's own type, so a blast that heals or buffs is found too, unlike
    // attackElementBlast, which must be an attack.
    auto blast = std::find_if(skills.begin(), skills.end(),
                              [](Candidate* candidate) { return candidate->skill.data.type() == SkillType::ElementBlast; });
    elementBlast = blast != skills.end() ? *blast : nullptr;
}

void CharacterAI::InitializeOnBeginSelection() {
    selectedSkill = nullptr;
    canAct = character.IsActive();
    // The candidates keep their values from the last selection here, so canAct must be checked
    // before they are used.
    if (!canAct) return;
    for (Candidate* skill : skills) skill->InitializeOnBeginSelection();
    for (StatusEffect* effect : character.status->statusEffects())
        isActivatedAttackBuffBySoulSymbol |= effect->IsSourceFactorTriggerTypeMatched(FactorTriggerType::SymbolActivate) &&
                                             effect->sourceFactor->IsAttackParameterBuff() && effect->Targets(&character);
}

bool CharacterAI::EvaluateSkillSelectablity(Candidate& skill) {
    return !ListUtility::Contains(ignoreSkillIds, skill.skill.id()) && teamAI.EvaluateSkillSelectablity(skill);
}

}  // namespace Orvane::Battle::AI
