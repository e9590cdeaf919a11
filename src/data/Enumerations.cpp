/*
 * Turns the value of a fixed buff into text, or into nothing for types that show no number.
 */
#include "data/Enumerations.h"

namespace Orvane {

std::optional<std::string> GetFixedStatusValueString(StatusType type, int32_t value) {
    switch (type) {
        case StatusType::HP:
        case StatusType::Attack:
        case StatusType::Defense:
        case StatusType::Agility:
        case StatusType::ElementPower:
        case StatusType::ElementGainValue: return std::to_string(value);
        case StatusType::None:
        case StatusType::ElementAmount:
        case StatusType::ElementAmountTotal: return std::nullopt;
        default: break;
    }
    // The switch has already settled the plain values, so what remains up to
    // ElementEffectRateBadReduction is a rate.
    bool isRate = type <= StatusType::ElementEffectRateBadReduction || IsBadConditionResistanceRate(type) || IsResistanceRate(type);
    if (!isRate) return std::nullopt;
    // Integer division drops the rest: 125 gives "12".
    return std::to_string(value / 10);  // rates are kept in tenths
}

}  // namespace Orvane
