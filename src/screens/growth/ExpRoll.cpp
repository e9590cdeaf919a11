/*
 * Feeds a growing part of the gain into the unit as total experience, and ends either with all of
 * it or exactly at the start of the last level reached.
 */
#include "screens/growth/ExpRoll.h"

#include "core/MathUtility.h"
#include "data/Character.h"

namespace Orvane {

ExpRoll::ExpRoll(std::shared_ptr<Data::Character> unit, int32_t gain)
    : originLevel(unit->level), unit(std::move(unit)), begin(this->unit->characterTotalExp), gain(std::max(gain, 0)) {}

ExpRoll::State ExpRoll::Update(float deltaTime) {
    const int32_t need = unit->GetThisLevelNeedExp(unit->level);  // none at the highest level
    // At 100 points a level, 0.1 seconds add 10 points. A gain of 0 ends at once.
    rolled += deltaTime * float(need);
    if (need <= 0 || rolled >= float(gain)) return Skip();
    unit->UpdateTotalExp(WrappingAdd(begin, Truncate(rolled)));
    return unit->level > originLevel ? Skip() : Rolls;
}

ExpRoll::State ExpRoll::Skip() {
    rolled = float(gain);
    unit->UpdateTotalExp(WrappingAdd(begin, gain));
    if (unit->level == originLevel) return Ends;
    unit->UpdateTotalExp(unit->CalculateTotalExp(unit->level));
    return LevelUp;
}

}  // namespace Orvane
