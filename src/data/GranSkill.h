// A skill of guild wars by its id. A giant's core brings it, and it helps the whole party.
#pragma once

#include "data/MessageUtility.h"
#include "data/TableRow.h"
#include "tables/Skill.h"

namespace Orvane::Data {

class GranSkill : public TableRow<Accessor::GranSkill> {
public:
    using TableRow::TableRow;

    std::string name() const { return MessageUtility::GetGranSkillName(uid); }
    std::string description() const { return MessageUtility::GetGranSkillDescription(uid); }
    bool HasFactorOnAttack() const { return HasAny((*this)->inAttackFactorId); }
    bool HasFactorOnDefence() const { return HasAny((*this)->inDefenceFactorId); }

private:
    static bool HasAny(const auto& factors) {
        return std::ranges::any_of(factors, [](uint32_t id) { return id != 0; });
    }
};

}  // namespace Orvane::Data
