#include "battle/factors/Factor.h"
#include "data/Skill.h"

namespace Orvane::Data {

// What its factors make follow it; those alone that the skill's detail shows, or all.
std::vector<Skill> Skill::FindFollowingSkills(bool areShown) const {
    std::vector<Skill> following;
    for (uint32_t id : (*this)->factors) {
        Battle::Arena arena;
        const Battle::Factor* factor = id ? Battle::FactorFactory::CreateById(arena, id) : nullptr;
        uint32_t skillId = factor && (!areShown || factor->showsFollowingSkill()) ? factor->GetFollowingSkillId(uid) : 0;
        if (skillId) following.emplace_back(skillId);
    }
    return following;
}

}  // namespace Orvane::Data
