// One number in the description of a skill, a status effect or a bonus. A row of `ParameterText` says which: a
// parameter of a factor or of its conditions, the power of a skill; or it names further rows, each of which leads
// on from what the last one found.
#pragma once

#include "battle/Types.h"
#include "data/Skill.h"

namespace Orvane::Data {
class Character;
class Symbol;
}  // namespace Orvane::Data

namespace Orvane::Battle {

class ParameterText {
public:
    using Text = std::optional<std::string>;  // none: the row does not tell of this

    ParameterText(Arena& arena, uint32_t uid);

    bool exists() const { return !steps.empty(); }
    bool IsStatic() const;  // the text stays the same while a status effect lasts

    Text FromFactor(Factor& factor, uint32_t skillId = 0) const { return Follow(0, &factor, Data::Skill(skillId)); }
    Text FromSkill(const Data::Skill& skill) const { return Follow(0, nullptr, skill); }
    Text FromStatusEffect(StatusEffect& effect) const;
    Text FromSymbol(const Data::Symbol& symbol, Factor& factor) const;
    Text FromCharacter(const Data::Character& character, Factor& factor) const;

    // Of a status effect that stands several times on its bearer.
    static std::string OfOverlapped(const StatusEffect& effect, int32_t value, float rate);

private:
    void AddStep(uint32_t uid, std::vector<uint32_t> path);
    Text Follow(size_t step, Factor* factor, Data::Skill skill) const;  // without a factor, of the skill itself

    Arena& arena;
    std::vector<uint32_t> steps;  // rows; those that name others stand before them
};

}  // namespace Orvane::Battle
