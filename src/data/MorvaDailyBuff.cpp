/*
 * Works out whom a raid's daily buff favours and how much a status gains from it. `IsThere` is the
 * gate for all questions: a null buff or one without details favours nobody. `GetSubjectedElement`
 * and `GetSubjectedArmy` exclude each other, and the test for a unit tries the element first.
 * `GetAppendValue` returns only the gain, which the caller adds to the unit's total itself.
 */
#include "data/MorvaDailyBuff.h"

#include "data/Character.h"
#include "net/records/Raid.h"

namespace Orvane::Data {
namespace {

bool IsThere(const NwoRaidDailyBuff* buff) { return buff && !buff->detail_list.empty(); }

// Numbers above `ElementPower` become `None` instead of an enum value that does not exist.
StatusType ToStatusType(uint32_t param) { return param <= uint32_t(StatusType::ElementPower) ? StatusType(param) : StatusType::None; }

int32_t GetTotal(const Character& unit, StatusType status) {
    switch (status) {
        case StatusType::HP: return unit.totalHp();
        case StatusType::Attack: return unit.totalAttack();
        case StatusType::Defense: return unit.totalDefence();
        case StatusType::Agility: return unit.totalAgility();
        case StatusType::ElementPower: return unit.totalElementPower();
        default: return 0;
    }
}

}  // namespace

std::optional<Element> MorvaDailyBuff::GetSubjectedElement(const NwoRaidDailyBuff* buff) {
    return IsThere(buff) && buff->element ? std::optional(Element(buff->element)) : std::nullopt;
}
std::optional<ArmyId> MorvaDailyBuff::GetSubjectedArmy(const NwoRaidDailyBuff* buff) {
    // An element of 0 marks a buff for an army.
    return IsThere(buff) && !buff->element ? std::optional(ArmyId(buff->army)) : std::nullopt;
}

bool MorvaDailyBuff::IsSubjectedEffect(const NwoRaidDailyBuff* buff, const Character& unit) {
    if (const auto element = GetSubjectedElement(buff)) return unit.element() == *element;
    const auto army = GetSubjectedArmy(buff);
    return army && unit.armyId() == *army;
}

bool MorvaDailyBuff::IsSubjectedEffect(const NwoRaidDailyBuff* buff, StatusType status) {
    return IsThere(buff) &&
           std::ranges::any_of(buff->detail_list, [&](const auto& detail) { return ToStatusType(detail.param) == status; });
}

float MorvaDailyBuff::GetAppendValue(const NwoRaidDailyBuff* buff, StatusType status, const Character& unit) {
    float gain = 0;
    if (!IsSubjectedEffect(buff, unit)) return gain;
    // Details for the same status add up, and each is taken from the plain total: 2000 with
    // coefficients 10 and 5 gains 200 + 100 = 300.
    for (const auto& detail : buff->detail_list)
        if (ToStatusType(detail.param) == status) gain += float(GetTotal(unit, status)) * (float(detail.coefficient) / 100.0f);
    return gain;
}

}  // namespace Orvane::Data
