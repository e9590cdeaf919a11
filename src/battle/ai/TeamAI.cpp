/*
 * Chooses what a team does in a turn: a target, a skill for each member who can act and finds one,
 * and perhaps a reverse rush. Root makes an AI for each team, and that makes one for each member.
 * SelectCommands resets the lists of the turn, then runs the steps of SelectSkills in a fixed
 * order. A step lines up candidates from unactedMembers and hands its choices to SelectSkill,
 * which moves their owners to actedMembers, so earlier steps have the first claim on the members.
 * The draws made here share the team's one random, so adding, dropping or moving one changes those
 * that follow.
 */
#include "battle/ai/TeamAI.h"
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"

namespace Orvane::Battle::AI {

int32_t Constant(uint32_t uid) { return RowOrEmpty(Accessor::AIConstant, uid).value; }
// The rows hold rates in thousandths: a value of 250 is a rate of 0.25.
float ConstantRate(uint32_t uid) { return float(Constant(uid)) / 1000.0f; }

// --- All teams

Root* GetRoot(const Model& model) { return model.characterController->aiRoot.get(); }

void Root::Initialize() {
    for (Team* team : model.teams()) {
        teams.push_back(CreateTeamAI(*team));
        // Initialize is virtual and so is called on the finished object; from the constructor of
        // TeamAI it would not reach the override of the kind.
        teams.back()->Initialize();
    }
}

void Root::InitializeTeam(TeamId id) { GetTeamAIById(id).Initialize(); }

void Root::UpdateMembersOnField() {
    for (TeamAI* team : teams) team->UpdateMembersOnField();
}

// --- A team

TeamAI::TeamAI(const Data::TeamAI& data, Team& team) : data(data), team(team) {}

const Team& TeamAI::opposingTeam() const { return *team.opposingTeam; }

void TeamAI::Initialize() {
    members.clear();
    for (Character* character : team.members) {
        members.push_back(CreateCharacterAI(*this, *character));
        members.back()->Initialize();
    }
    random = team.model.CreateRandom();
    // Needed after the members are made anew, since membersOnField still points to the AIs that
    // they replace.
    UpdateMembersOnField();
}

void TeamAI::RecreateMember(int memberId) {
    if (size_t(memberId) >= members.size()) return;  // a larger wave begins: all of them are made next
    // A reference to the slot, so the new AI keeps the index that its character has in
    // team.members.
    CharacterAI*& member = members.at(size_t(memberId));
    member = CreateCharacterAI(*this, *team.members.at(size_t(memberId)));
    member->Initialize();
    UpdateMembersOnField();
}

void TeamAI::UpdateMembersOnField() {
    membersOnField.clear();
    std::copy_if(members.begin(), members.end(), std::back_inserter(membersOnField),
                 [](CharacterAI* member) { return member->character.isOnField; });
}

void TeamAI::ToNextTurn(Progress& progress) {
    // The loop runs over a copy, so a member that changes who is on the field, for instance by
    // ending the wave, does not disturb it.
    for (CharacterAI* member : Members(membersOnField)) member->ToNextTurn(progress);
}

void TeamAI::SelectCommands() {
    InitializeOnBeginSelection();
    // Has to come before the skills: the debuff step and the step against those who pretend to be
    // dead both look at the team's target.
    SelectTeamTarget();
    SelectSkills();
    if (!isEstimatedToKillAllEnemyThisTurn && EvaluateReverseRushSelectablity() && DetermineReverseRush()) team.reverseRushes.Select();
}

void TeamAI::SelectCommandsOnlySkillSelection() {
    InitializeOnBeginSelection();
    SelectSkills();
}

void TeamAI::InitializeOnBeginSelection() {
    unactedMembers.clear();
    actedMembers.clear();
    lowHPMembers.clear();
    isEstimatedToKillAllEnemyThisTurn = isSelectedAttackElementBlastThisTurn = false;
    for (CharacterAI* member : membersOnField) {
        // Comes before canAct is read, because the members bring their state up to date here.
        member->InitializeOnBeginSelection();
        if (member->canAct) unactedMembers.push_back(member);
    }
}

// A part of the enemies' Morva: the main one for a Morva, else a sub part while they protect it.
void TeamAI::SelectTeamTarget() {
    team.UnselectTarget();
    const Morva* morva = opposingTeam().morva;
    if (!morva) return;
    if (team.hasMorva()) {
        team.SelectTarget(morva->mainPart->character.memberIndex);
    } else if (!morva->isGLineOver) {
        // Takes the first sub part that can be targeted; when there is none, the team stays
        // without a target.
        auto part =
            std::find_if(morva->subParts.begin(), morva->subParts.end(), [](MorvaPart* sub) { return sub->character.IsTargetable(); });
        if (part != morva->subParts.end()) team.SelectTarget((*part)->character.memberIndex);
    }
}

// --- Choosing skills

void TeamAI::SelectSkills() {
    SelectFinishBlowSkills();
    SelectAttackElementBlast();
    SelectHealSkills();
    SelectBuffSkills();
    SelectDebuffSkills();
    SelectAttackSkills();
    if (UnselectAgainstPretendingDead()) SelectAttackSkills();
}

TeamAI::Candidates TeamAI::LineUpSkillCandidates(Candidates CharacterAI::* skills) {
    Candidates candidates;
    for (CharacterAI* member : unactedMembers)
        if (!member->selectedSkill)
            for (Candidate* skill : member->*skills)
                if (skill->EvaluateSelectablity()) candidates.push_back(skill);
    return candidates;
}

void TeamAI::SelectByPriority(Candidates candidates, const std::function<bool(const Candidate& skill)>& isValid) {
    std::stable_sort(candidates.begin(), candidates.end(), [](auto* a, auto* b) { return a->priority > b->priority; });
    // The elements and isValid are asked about only when a candidate reaches the front, because
    // earlier choices in this loop may have changed the answer. Each round shortens the list:
    // SelectSkill removes the chosen one with the rest of its owner's, and a refused one is
    // erased.
    while (!candidates.empty()) {
        Candidate& first = *candidates.front();
        if (first.skill.CanConsumeElement() && (!isValid || isValid(first))) SelectSkill(first, candidates);
        else candidates.erase(candidates.begin());
    }
}

void TeamAI::SelectSkill(Candidate& selected, Candidates& candidates) {
    CharacterAI* member = &selected.ownerAI;
    // Whom a chosen heal can reach no longer needs another healer. The owner is moved to
    // actedMembers whatever Select returns, so it is not offered a second skill in the same step.
    if (selected.skill.Select() && selected.aiType() == SkillAIType::Heal)
        std::erase_if(lowHPMembers, [&](Character* healed) { return selected.CanTarget(*healed); });
    std::erase(unactedMembers, member);
    actedMembers.push_back(member);
    // Two members with the same skill compete for it: once one has it, the other's is dropped
    // unless the skill allows several acts in a turn.
    std::erase_if(candidates, [&](Candidate* skill) { return &skill->ownerAI == member || IsMatchUnusableSkill(*skill, selected); });
    OnSkillSelect(selected);
    member->selectedSkill = &selected;
}

bool TeamAI::IsMatchUnusableSkill(const Candidate& skill, const Candidate& selected) const {
    return !selected.skill.data->allowsMultipleActsOnTurn && skill.skill.id() == selected.skill.id();
}

void TeamAI::OnSkillSelect(Candidate& skill) {
    // Outside matches between players, the base lets an enemy team go on from here and aim its
    // skills for a single enemy at random. The question may draw, so it is asked once for each
    // chosen skill.
    if (team.isPlayerTeam() || EvaluateSkillTargetByEffectRateSelectablity()) return;
    if (skill.targetType() == TargetType::EnemySingle)
        skill.skill.target = TargetUtility::SelectSingleAtRandom(opposingTeam().survivorsOnField, random);
}

bool TeamAI::EvaluateSkillTargetByEffectRateSelectablity() { return team.model.isPlayerVersusPlayer(); }

bool TeamAI::EvaluateSkillSelectablity(Candidate& skill) {
    const auto& survivors = team.survivorsOnField;
    // Refuses only when the owner is the last survivor and the skill does not allow that. With two
    // survivors it passes without looking at the skill.
    return survivors.size() != 1 || survivors.front() != &skill.ownerAI.character || skill.skill.data->allowsOnOwnerAlone;
}

// Against the last enemy, whoever can fell it does.
void TeamAI::SelectFinishBlowSkills() {
    // Lined up before the enemies are counted, so the draws are made even when the step ends at
    // the next line.
    Candidates candidates = LineUpSkillCandidates(&CharacterAI::attackSkills);
    if (opposingTeam().survivorsOnField.size() != 1) return;
    Character* target = opposingTeam().survivorsOnField.front();
    // A copy, because SelectSkill removes members from unactedMembers during the loop. The shuffle
    // keeps the first member from getting the kill each time.
    Members shuffled = unactedMembers;
    ListUtility::ShuffleByMtRandom(shuffled, random);
    for (CharacterAI* member : shuffled)
        for (Candidate* skill : member->attackSkills) {
            if (member->selectedSkill) break;
            if (!skill->isSelectableOnSelectionBegin || !ListUtility::Contains(candidates, skill) || !skill->skill.CanConsumeElement())
                continue;
            // Damage equal to the hit points is enough: 100 against 100 counts. The loop does not
            // stop at the first member who manages it, and the flag set below rules out the blast
            // step and a reverse rush.
            if (skill->CalculateDamage({target}) < target->status->hp) continue;
            SelectSkill(*skill, candidates);
            isEstimatedToKillAllEnemyThisTurn = true;
        }
}

// Of a shared pool, those who would do most are likeliest to draw: each element has its own order.
void TeamAI::SelectAttackElementBlast() {
    if (isEstimatedToKillAllEnemyThisTurn) return;
    Candidates blasts, selectable;
    for (CharacterAI* member : unactedMembers) {
        if (!member->attackElementBlast || member->selectedSkill) continue;
        blasts.push_back(member->attackElementBlast);
        if (member->attackElementBlast->EvaluateSelectablity()) selectable.push_back(member->attackElementBlast);
    }
    if (selectable.empty()) return;
    if (!team.elementsList.front()->isElementShered()) return SelectByPriority(selectable);

    std::stable_sort(blasts.begin(), blasts.end(), [](auto* a, auto* b) { return a->damageAmount > b->damageAmount; });
    std::map<Element, uint32_t> orderByElement;
    for (Candidate* blast : blasts) {
        // The rank goes up for blasts that cannot be chosen too. With damages of 900, 700 and 500
        // in one element and the second not selectable, the third still draws with the rate of
        // rank 3. From the fifth on there is no draw. The rates are read by adding the rank to the
        // first id, so their rows must stay consecutive.
        const uint32_t order = orderByElement[blast->ownerAI.character.data->element()]++;
        if (!ListUtility::Contains(selectable, blast) || !blast->skill.CanConsumeElement() || order >= 4 ||
            !random.RandBoolWithRate(ConstantRate(AICONSTANT::AttackElementBlastDamageRank1 + order)))
            continue;
        SelectSkill(*blast, selectable);
        isSelectedAttackElementBlastThisTurn = true;
    }
}

void TeamAI::SelectHealSkills() {
    if (unactedMembers.empty()) return;
    const float threshold = ConstantRate(AICONSTANT::HealSkillTargetHPRateThreshold);
    for (Character* survivor : team.survivorsOnField)
        if (survivor->status->hpRate() <= threshold) lowHPMembers.push_back(survivor);
    std::stable_sort(lowHPMembers.begin(), lowHPMembers.end(), [](auto* a, auto* b) { return a->status->hpRate() < b->status->hpRate(); });
    if (lowHPMembers.empty() || !EvaluateHealSkillSelectablity()) return;

    Candidates candidates = LineUpSkillCandidates(&CharacterAI::healSkills);
    std::stable_sort(candidates.begin(), candidates.end(), [](auto* a, auto* b) { return a->priority > b->priority; });
    // Ends because each round shortens lowHPMembers: FindHealer takes out those it provides for,
    // and without a healer the neediest is given up.
    while (!lowHPMembers.empty() && !candidates.empty()) {
        Candidate* healer = FindHealer(candidates);
        if (healer) SelectSkill(*healer, candidates);
        else lowHPMembers.erase(lowHPMembers.begin());  // nobody can heal the neediest
    }
}

// Whom it finds has taken care of those it heals.
Candidate* TeamAI::FindHealer(Candidates& candidates) {
    // Needs at least one entry in lowHPMembers, which the caller checks. The first candidate that
    // fits wins, so the list has to be sorted by priority. A heal for oneself fits only if its
    // owner is the neediest.
    for (Candidate* candidate : candidates) {
        if (!candidate->skill.CanConsumeElement()) continue;
        switch (candidate->targetType()) {
            case TargetType::Self:
                if (lowHPMembers.front() != &candidate->ownerAI.character) continue;
                lowHPMembers.erase(lowHPMembers.begin());
                return candidate;
            case TargetType::FriendSingle:
                candidate->skill.target = lowHPMembers.front();
                lowHPMembers.erase(lowHPMembers.begin());
                return candidate;
            case TargetType::FriendAll:
            case TargetType::All: lowHPMembers.clear(); return candidate;
            default: break;
        }
    }
    return nullptr;
}

void TeamAI::SelectBuffSkills() {
    std::array<float, 4> rates;
    for (uint32_t level = 0; level < 4; ++level) rates[level] = ConstantRate(AICONSTANT::BuffSkillSelectionRateOnReverseRushLevel0 + level);
    // A single draw decides for the buffs of the whole team.
    if (!random.RandBoolWithRate(GetRateByReverseRushLevel(rates, ConstantRate(AICONSTANT::BuffSkillSelectionRateLongStayOnField)))) return;
    SelectByPriority(LineUpSkillCandidates(&CharacterAI::buffSkills), [](const Candidate& skill) {
        // The check serves to set the target just before the skill is chosen, and it refuses
        // nothing.
        skill.skill.target = skill.GetSingleBuffTarget();
        return true;
    });
}

// Not against those who will fall anyway.
void TeamAI::SelectDebuffSkills() {
    const Morva* morva = opposingTeam().morva;
    const float threshold =
        ConstantRate(morva ? AICONSTANT::DebuffSkillTargetMorvaHPRateThreshold : AICONSTANT::DebuffSkillTargetHPRateThreshold);
    auto isHealthy = [&](const Character* target) { return target && target->status->hpRate() >= threshold; };
    const auto& enemies = opposingTeam().survivorsOnField;
    // Against a Morva its main part alone decides; otherwise one enemy at or above the threshold
    // is enough. With no enemies left, none_of is true and the step ends.
    if (morva ? !isHealthy(&morva->mainPart->character) : std::none_of(enemies.begin(), enemies.end(), isHealthy)) return;
    SelectByPriority(LineUpSkillCandidates(&CharacterAI::debuffSkills), [&](const Candidate& skill) {
        // Asks for the target by effect rather than through GetTeamTarget, which may pick at
        // random and so answer differently next time.
        return morva || skill.targetType() != TargetType::EnemySingle || isHealthy(GetTeamTargetByEffectRate(skill.ownerAI.character));
    });
}

void TeamAI::SelectAttackSkills() {
    SelectByPriority(LineUpSkillCandidates(&CharacterAI::attackCharacterSkills));
    // Lines up only those whom the call before left without a skill.
    SelectByPriority(LineUpSkillCandidates(&CharacterAI::normalAttackSkills));
}

// An element blast is wasted on one who only pretends to be dead: some of those who would throw theirs at a
// single enemy choose again. The first to attack are the likeliest to.
bool TeamAI::UnselectAgainstPretendingDead() {
    auto isSingleBlast = [](const CharacterAI* member) {
        return member->selectedSkill == member->attackElementBlast &&
               member->selectedSkill->skill.data.targetType() == TargetType::EnemySingle;
    };
    const auto& enemies = opposingTeam().membersOnField;
    if (team.model.battleType() == BattleType::Ant || !isSelectedAttackElementBlastThisTurn || !team.isTargetSelected ||
        std::none_of(enemies.begin(), enemies.end(), [](Character* enemy) { return enemy->IsAlive() && enemy->isPretendingDead; }))
        return false;

    Members attackers;
    // Whoever is in actedMembers has a selectedSkill, since SelectSkill sets it, so it is used
    // without a check.
    std::copy_if(actedMembers.begin(), actedMembers.end(), std::back_inserter(attackers),
                 [](CharacterAI* member) { return member->selectedSkill->isAttack(); });
    std::stable_sort(attackers.begin(), attackers.end(), [](CharacterAI* a, CharacterAI* b) {
        ActionTiming timingOfA = a->selectedSkill->skill.timing(), timingOfB = b->selectedSkill->skill.timing();
        return timingOfA != timingOfB ? timingOfA > timingOfB : a->character.actionSpeed > b->character.actionSpeed;
    });
    const uint32_t rates = team.targetCharacter() && team.targetCharacter()->isPretendingDead
                               ? AICONSTANT::PretendingDeadSkillUnselectionRateActionSpeedRank1
                               : AICONSTANT::PretendingDeadSkillUnselectionRateActionSpeedRank1OnTargetedOther;
    bool isUnselected = false;
    // The rank counts attackers without a blast too: if a normal attack goes first and a blast
    // second, the blast draws with the second rate. From the fifth attacker on, choices stand.
    for (uint32_t order = 0; order < std::min<size_t>(attackers.size(), 4); ++order) {
        CharacterAI* member = attackers[order];
        if (!isSingleBlast(member) || !random.RandBoolWithRate(ConstantRate(rates + order))) continue;
        member->character.UnselectSkill();
        // SelectAttackSkills passes over members who still have a selectedSkill or are not in
        // unactedMembers, so both have to be put back.
        member->selectedSkill = nullptr;
        unactedMembers.push_back(member);
        std::erase(actedMembers, member);
        isUnselected = true;
    }
    return isUnselected;
}

// --- Targets

Character* TeamAI::GetTeamTarget(const Character& agent) {
    // For these teams the target follows from the state without a draw. Other teams fall back on a
    // random survivor when their chosen target cannot be hit.
    if (team.isPlayerTeam() || team.model.isPlayerVersusPlayer()) return GetTeamTargetByEffectRate(agent);
    Character* chosen = team.isTargetSelected ? team.targetCharacter() : nullptr;
    return chosen && chosen->IsTargetable() ? chosen : TargetUtility::SelectSingleAtRandom(opposingTeam().survivorsOnField, random);
}

// Whom the team chose, else the first who is weak against the agent, or at least does not resist it.
Character* TeamAI::GetTeamTargetByEffectRate(const Character& agent) const {
    Character* chosen = team.isTargetSelected ? team.targetCharacter() : nullptr;
    if (chosen && chosen->IsTargetable()) return chosen;
    Character* normal = nullptr;
    // Given enemies that resist, are normal and are weak, in that order, the third is returned.
    // Without a weak one it is the first normal, and failing that the top member that can be
    // targeted.
    for (Character* enemy : opposingTeam().survivorsOnField) {
        if (!enemy->IsTargetable()) continue;
        AttackEffectivity effectivity = agent.GetAttackEffectivityAgainst(*enemy, nullptr);
        if (effectivity == AttackEffectivity::Weak) return enemy;
        if (effectivity == AttackEffectivity::Normal && !normal) normal = enemy;
    }
    return normal ? normal : opposingTeam().GetTopTargetableMember();
}

// --- Rushing

float TeamAI::GetRateByReverseRushLevel(const std::array<float, 4>& ratesByLevel, float longStayOffset) const {
    const ReverseRushContainer& rushes = team.reverseRushes;
    // The offset needs both the highest level and enough turns: 0.4 for that level and an offset
    // of 0.2 make 0.6.
    const bool isLongStay =
        rushes.level == ReverseRushContainer::LevelMax && rushes.turnCurrentMembersStayOnField >= Constant(AICONSTANT::TurnOfLongStay);
    return ratesByLevel.at(size_t(rushes.level)) + (isLongStay ? longStayOffset : 0.0f);
}

namespace {
// From the least number on, more of them make it likelier. The constants stand together: least and most, then
// their rates.
float RateOf(int32_t count, uint32_t limitMin) {
    // With rows of 2, 4, 100 and 300, a count of 1 gives 0, and from 2 on the rate is taken
    // between 0.1 for 2 and 0.3 for 4. The four rows must keep this order.
    const int32_t least = Constant(limitMin);
    return count < least ? 0.0f
                         : MathUtility::LerpWithRateRange(count, least, Constant(limitMin + 1), ConstantRate(limitMin + 2),
                                                          ConstantRate(limitMin + 3));
}

int32_t CountStatusEffect(const Character& character, StatusEffectType type) {
    const auto& effects = character.status->statusEffects();
    return int32_t(std::count_if(effects.begin(), effects.end(), [&](StatusEffect* effect) {
        // An effect that the character holds but that does not target it is left out.
        return effect->isEnabled() && effect->data.type() == type && effect->Targets(&character);
    }));
}
}  // namespace

bool TeamAI::DetermineReverseRush() {
    // These refusals come before the draw; one of them is that both teams would rush in the same
    // turn.
    if (!reverseRushRatesByLevel || !team.CanReverseRush() || opposingTeam().reverseRushes.isSelected ||
        isSelectedAttackElementBlastThisTurn)
        return false;
    float rate = GetRateByReverseRushLevel(*reverseRushRatesByLevel, reverseRushRateOffsetLongStayOnField);

    const auto& enemies = opposingTeam().survivorsOnField;
    if (team.sideIdOnField == ArmyId::Chaos && std::any_of(enemies.begin(), enemies.end(), [](Character* enemy) {
            return enemy->elementBlast && enemy->elementBlast->CanSelect() &&
                   enemy->elementBlast->data.effectType() == SkillEffectType::Attack;
        }))
        rate += ConstantRate(AICONSTANT::ReverseRushRateOnEffectMatch);

    int32_t badConditions = 0, debuffs = 0, buffs = 0, dead = 0;
    for (const CharacterAI* member : membersOnField) {
        badConditions += member->character.status->effects().isBadCondition();
        debuffs += CountStatusEffect(member->character, StatusEffectType::Debuff);
        buffs += CountStatusEffect(member->character, StatusEffectType::Buff);
        dead += member->character.isDead;
    }
    rate += RateOf(badConditions, AICONSTANT::ReverseRushLimitOnBadConditionMin);
    rate += RateOf(debuffs, AICONSTANT::ReverseRushLimitOnDebuffMin);
    rate += RateOf(buffs, AICONSTANT::ReverseRushLimitOnBuffMin);
    rate += RateOf(dead, AICONSTANT::ReverseRushLimitOnDeadMin);
    if (opposingTeam().hasMorva() && opposingTeam().morva->isDown()) rate += ConstantRate(AICONSTANT::ReverseRushRateOnMorvaCoreExposed);
    // The reasons add up to one rate for one draw: 0.2 for the level, 0.1 for debuffs and 0.05 for
    // the dead make 0.35.
    return random.RandBoolWithRate(rate);
}

}  // namespace Orvane::Battle::AI
