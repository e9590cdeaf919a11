/*
 * Sums what the registered effects add to or take off a skill's consumption, then lets at most one
 * effect that waives it be spent.
 */
#include "battle/Calculators.h"

namespace Orvane::Battle {

float ActionParameterCalculatorContainer::CalculateElementConsumption(float consumption, Skill& skill,
                                                                      bool isIgnoreConsumptionWithoutComsumptionModification) const {
    auto isSkipped = [&](ISkillDataModifiable& modifier) {
        return isIgnoreConsumptionWithoutComsumptionModification && modifier.isConsumableWithoutConsumptionModification();
    };
    skillDataModifiers.ForEach([&](ISkillDataModifiable& modifier) {
        if (!isSkipped(modifier) && !modifier.isIgnoredEffect()) consumption += float(modifier.GetElementConsumptionDifference(skill));
    });
    // When the sum is already 0, no waiver is used up: 3 with a difference of -3 keeps it for
    // later.
    if (consumption > 0)
        if (auto* ignoring = skillDataModifiers.Find([&](ISkillDataModifiable& modifier) {
                return !isSkipped(modifier) && modifier.isIgnoredEffect() && modifier.GetElementConsumptionDifference(skill) != 0;
            })) {
            consumption += float(ignoring->GetElementConsumptionDifference(skill));
            ignoring->OnElementConsumptionIgnored();
        }
    // 3 with a difference of -5 gives 0, not -2.
    return std::max(consumption, 0.0f);
}

}  // namespace Orvane::Battle
