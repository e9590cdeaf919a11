/*
 * Turns a row of the parameter text table into one piece of text. The constructor flattens the row
 * and those it names into `steps`, and `Follow` walks them in that order, carrying along the
 * factor or skill that the last step reached, until a step yields text or does not fit. The other
 * `From` methods look at the first row themselves, for the one type that needs the status effect,
 * symbol or character, and leave the rest to `FromFactor`. Without steps there is no text from
 * anywhere. `OfOverlapped` needs no row at all.
 */
#include "battle/factors/ParameterText.h"

#include "battle/actors/Status.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/Factor.h"
#include "battle/factors/StatusEffectFactor.h"
#include "core/ListUtility.h"
#include "data/Character.h"
#include "data/Symbol.h"

namespace Orvane::Battle {
namespace {

const PARAMETERTEXT& Row(uint32_t uid) { return RowOrEmpty(Accessor::ParameterText, uid); }

// An empty list of categories applies to all; a 0 ends it.
bool IsApplicable(const PARAMETERTEXT& row, const Factor& factor) {
    // With {3, 5, 0, 0} the search stops at the third place, so only categories 3 and 5 fit. With
    // {0, 0} it stops at the first, and any factor fits.
    const auto& categories = row.applicableFactorCategories;
    auto end = std::ranges::find(categories, 0);
    return end == categories.begin() || std::find(categories.begin(), end, factor.data->category) != end;
}

ParameterText::Text TextOf(const Condition* condition, int index) {
    return condition ? condition->CreateParameterText(index) : std::nullopt;
}

}  // namespace

ParameterText::ParameterText(Arena& arena, uint32_t uid) : arena(arena) { AddStep(uid, {}); }

// Depth first, a sequence before what it names: A naming B and C gives A, B, C. Each call has its
// own copy of `path`, which holds only the sequences above it. So a row cannot contain itself, but
// may stand twice side by side.
void ParameterText::AddStep(uint32_t uid, std::vector<uint32_t> path) {
    const PARAMETERTEXT& row = Row(uid);
    if (row.type == PARAMETERTEXT::TypeNone || row.type > PARAMETERTEXT::TypeNoneText || ListUtility::Contains(path, uid)) return;
    steps.push_back(uid);
    if (row.type != PARAMETERTEXT::TypeSequence) return;
    path.push_back(uid);
    for (uint32_t next : row.parameters) {
        // A name that adds no step ends the sequence, since later rows would otherwise go on from
        // the wrong place. With {7, 0, 9}, where 0 adds nothing, 9 is not looked at.
        const size_t before = steps.size();
        AddStep(next, path);
        if (steps.size() == before) break;
    }
}

bool ParameterText::IsStatic() const {
    return std::ranges::none_of(steps, [](uint32_t uid) { return Row(uid).type == PARAMETERTEXT::TypeStatusEffectParameter; });
}

ParameterText::Text ParameterText::Follow(size_t step, Factor* factor, Data::Skill skill) const {
    if (step >= steps.size()) return std::nullopt;
    const PARAMETERTEXT& row = Row(steps[step]);
    const int index = row.parameters[0] - 1;  // rows count from 1
    // A sequence has no text of its own and hands on what it was given. One that does not fit the
    // factor falls through to the check below and gives none.
    if (row.type == PARAMETERTEXT::TypeSequence && (!factor || IsApplicable(row, *factor))) return Follow(step + 1, factor, skill);
    if (!factor) {
        switch (row.type) {
            case PARAMETERTEXT::TypeSkillPowerTotalOfHits: return std::to_string(skill.CalculateTotalPower());
            case PARAMETERTEXT::TypeSkillPowerTotalOfOptionalHits: {
                const auto& powers = skill->powerOnHits;
                // With powers {100, 100, 50} and 2 hits, the sum is 50. If there are no more
                // powers than hits, the text is "0", not none.
                const size_t regular = std::min<size_t>(skill->numberOfHits, powers.size());
                return std::to_string(std::accumulate(powers.begin() + std::ptrdiff_t(regular), powers.end(), 0));
            }
            case PARAMETERTEXT::TypeFactor: {
                // A parameter of 0 makes the index -1, which as `size_t` is beyond any size, so
                // one comparison guards both ends.
                Factor* own =
                    size_t(index) < skill->factors.size() ? FactorFactory::CreateById(arena, skill->factors[size_t(index)]) : nullptr;
                return own ? Follow(step + 1, own, skill) : std::nullopt;
            }
            default: return std::nullopt;
        }
    }
    // Checked anew at each step, against the factor reached by then and not the one the walk began
    // with.
    if (!IsApplicable(row, *factor)) return std::nullopt;
    switch (row.type) {
        case PARAMETERTEXT::TypeSkill: {
            // Counted from the skill the walk came with. `FromFactor` without a skill id starts
            // from 0.
            Data::Skill following(factor->GetFollowingSkillId(skill.uid));
            return following.IsValid() ? Follow(step + 1, nullptr, following) : std::nullopt;
        }
        case PARAMETERTEXT::TypeFactor: {
            Factor* inner = factor->GetInnerFactor(index);
            return inner ? Follow(step + 1, inner, skill) : std::nullopt;
        }
        case PARAMETERTEXT::TypeFactorParameter: return factor->CreateParameterText(index);
        case PARAMETERTEXT::TypeFactorTriggerConditionParameter: return TextOf(factor->triggerCondition, index);
        case PARAMETERTEXT::TypeFactorTargetConditionParameter: return TextOf(factor->targetCondition, index);
        case PARAMETERTEXT::TypeFactorInnerConditionParameter: return TextOf(factor->GetInnerCondition(), index);
        case PARAMETERTEXT::TypeFactorInnerCalculationParameter: return factor->GetInnerCalculationParameterText(index, int(skill.uid));
        case PARAMETERTEXT::TypeFactorActivationCountLimitParameter: return std::to_string(factor->data.GetActivationCountLimit(index));
        default: return std::nullopt;
    }
}

// Only the first row can ask the effect itself. The same type further down a sequence ends in the
// default case of `Follow` and gives none. An effect without a source factor still tells its own
// parameters, as there is no category to check.
ParameterText::Text ParameterText::FromStatusEffect(StatusEffect& effect) const {
    if (!exists()) return std::nullopt;
    const PARAMETERTEXT& row = Row(steps.front());
    Factor* source = effect.sourceFactor;
    if (row.type != PARAMETERTEXT::TypeStatusEffectParameter) return source ? FromFactor(*source) : std::nullopt;
    return !source || IsApplicable(row, *source) ? effect.CreateParameterText(row.parameters[0] - 1) : std::nullopt;
}

// What grows with the symbol's level or with the character's potential.
ParameterText::Text ParameterText::FromSymbol(const Data::Symbol& symbol, Factor& factor) const {
    if (!exists() || !symbol.isValid()) return std::nullopt;
    const PARAMETERTEXT& row = Row(steps.front());
    if (row.type != PARAMETERTEXT::TypeFactorInnerCalculationParameter) return FromFactor(factor);
    return IsApplicable(row, factor) ? factor.GetInnerCalculationParameterText(row.parameters[0] - 1, symbol.level) : std::nullopt;
}

ParameterText::Text ParameterText::FromCharacter(const Data::Character& character, Factor& factor) const {
    if (!exists() || !character.isValid()) return std::nullopt;
    const PARAMETERTEXT& row = Row(steps.front());
    if (row.type != PARAMETERTEXT::TypeFactorInnerCalculationParameter) return FromFactor(factor);
    // Level 0 with the bonus is passed as 1 and level 2 as 3, so that 0 is left to mean no bonus.
    const bool hasBonus = character.destinyBonusStatus != Data::CharacterDestinyBonus::StatusDisable;
    return IsApplicable(row, factor) ? factor.GetCharacterParameterText(character.potential, hasBonus ? character.destinyBonusLevel + 1 : 0)
                                     : std::nullopt;
}

std::string ParameterText::OfOverlapped(const StatusEffect& effect, int32_t value, float rate) {
    // Needs both the source factor and the bearer. The rate counts only when the value is 0, and
    // signs are dropped: 3 effects of -20 give "60".
    const int32_t count = StatusUtility::CountStatusEffectByFactor(*effect.sourceFactor, *effect.character);
    return std::to_string(WrappingMultiply(count, std::abs(value != 0 ? value : MathUtility::GetPercentageFromFloat(std::abs(rate)))));
}

}  // namespace Orvane::Battle
