// What a raid's buff of the day does: the units of one element, or else of one army, gain some percent of some of their values.
// Without a buff (a null) nobody does.
#pragma once

#include "data/Enumerations.h"

namespace Orvane {
struct NwoRaidDailyBuff;
}
namespace Orvane::Data {
class Character;
}

namespace Orvane::Data::MorvaDailyBuff {

bool IsSubjectedEffect(const NwoRaidDailyBuff* buff, const Character& unit);
bool IsSubjectedEffect(const NwoRaidDailyBuff* buff, StatusType status);  // whoever gains
float GetAppendValue(const NwoRaidDailyBuff* buff, StatusType status, const Character& unit);
std::optional<Element> GetSubjectedElement(const NwoRaidDailyBuff* buff);
std::optional<ArmyId> GetSubjectedArmy(const NwoRaidDailyBuff* buff);  // none, too, when it is about an element

}  // namespace Orvane::Data::MorvaDailyBuff
