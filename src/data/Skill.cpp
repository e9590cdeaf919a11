/*
 * Works out what a skill's table rows imply, reading them anew at each call. Levels, continued
 * uses and following skills are chains of ids from row to row, and the walks along the first two
 * guard against loops in the data. The level questions share one climb and differ only in what
 * limits it: the character's level or a number of steps.
 */
#include "data/Skill.h"

#include "core/Record.h"
#include "data/Factor.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"

namespace Orvane {
RECORD(Data::Skill, uid);
}

namespace Orvane::Data {
std::string Skill::name() const { return MessageUtility::GetSkillName(uid); }
std::string Skill::textOnReady() const { return MessageUtility::GetSkillTextOnReady(uid); }

std::string Skill::GetTargetMessage() const {
    // Indexed by the number of the target type, so the order must match that enumeration. Several
    // types share a text.
    constexpr int messages[] = {1179, 1180, 1181, 1182, 1183, 1184, 1185, 1186, 1187, 1188, 1181, 8073, 8074, 8075, 1184, 1189, 1190, 1191};
    TargetType target = targetType();
    if (target == TargetType::SameAsSkill) return MessageManager::GetMessage(1192);
    // A negative target turns into a huge number here, so it gets the empty text as well.
    if (size_t(target) >= std::size(messages)) return {};
    return MessageManager::GetMessageWithVariables(messages[size_t(target)], {{"TargetNum", (*this)->numberOfHits}});
}

Skill Skill::nextLevelSkill() const {
    uint32_t next = (*this)->nextLevelSkill;
    // A row that names itself as its next level is the last one; id 0 makes the result invalid.
    return Skill(next == uid ? 0 : next);
}

std::pair<Skill, int> Skill::Climb(int steps, int characterLevel) const {
    std::vector<Skill> levels{*this};  // downloaded chains may lead back to themselves
    // The list includes the starting skill, so its size is the level reached. With `steps` 2 it
    // grows from 1 to 3 entries. The level required is read from the row being left, not from the
    // one being entered.
    while (int(levels.size()) <= steps && levels.back()->requiredCharecterLevelToLevelUp <= characterLevel) {
        const Skill next = levels.back().nextLevelSkill();
        if (!next.IsValid() || std::ranges::find(levels, next) != levels.end()) break;
        levels.push_back(next);
    }
    return {levels.back(), int(levels.size())};
}

Skill Skill::LevelUp(int characterLevel) const { return Climb(std::numeric_limits<int>::max(), characterLevel).first; }
int Skill::GetSkillLevel(int characterLevel) const { return Climb(std::numeric_limits<int>::max(), characterLevel).second; }
// Ability level 1 is the skill itself, hence one step less: level 3 climbs twice. The character's
// level sets no limit here.
Skill Skill::LevelUpByAbilityLevel(int abilityLevel) const { return Climb(abilityLevel - 1, std::numeric_limits<int>::max()).first; }

int Skill::CalculateContinuousUseCount() const {
    std::set<uint32_t> visited;
    // The insertion fails at a skill already seen, which ends a chain that runs in a circle and
    // counts each skill once.
    for (Skill skill = *this; skill.IsValid() && visited.insert(skill.uid).second;) skill = Skill(skill->next);
    return int(visited.size());
}

int Skill::CalculateTotalPower() const {
    const SKILL& row = *operator->();
    // Adds up the power of the hits that the skill really makes, 20 at most. With 3 hits, only the
    // first three entries count.
    return std::accumulate(row.powerOnHits.begin(), row.powerOnHits.begin() + std::min<size_t>(row.numberOfHits, 20), 0);
}

int Skill::CalculateTotalHealPower() const {
    int power = 0;
    if (aiType() != SkillAIType::Heal) return power;
    for (uint32_t id : (*this)->factors)
        if (Factor factor(id); factor->category == FACTORCATEGORY::HealStatusBased) power += factor.GetIntParameter(0);
    return power;
}

int Skill::CalculateFollowingSkillTotalPower() const {
    int power = 0;
    for (const Skill& skill : FindFollowingSkills(false)) power += skill.CalculateTotalPower();
    return power;
}

int Skill::CountFactor() const {
    // Zeros are empty places in the row.
    return int(std::ranges::count_if((*this)->factors, [](uint32_t id) { return id != 0; }));
}

Skill Skill::GetFollowingSkill() const {
    const std::vector<Skill> shown = FindFollowingSkills(true);
    return shown.empty() ? Skill() : shown.front();
}

}  // namespace Orvane::Data
