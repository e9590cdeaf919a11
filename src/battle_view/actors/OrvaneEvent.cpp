/*
 * Translates the enums of the state graph into the strings it is addressed with, and action ids
 * into the names of their table rows. The enum values serve directly as array indices, so both
 * name lists must keep the order of their enums.
 */
#include "battle_view/actors/OrvaneEvent.h"

#include "tables/Accessor.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

std::string_view OrvaneEventUtility::ToEventName(OrvaneEvent event) {
    // Forced events share the names of the plain ones: ForceDamage, value 7, yields "Damage". The
    // size is fixed by None, so an entry left out at the end would silently become an empty name.
    static constexpr std::array<std::string_view, size_t(OrvaneEvent::None) + 1> names{
        "Damage",       "BlownUp",  "BlownOff",         "Dead",           "ReturnToPlace",
        "Guard",        "MoveBack", "Damage",           "BlownUp",        "BlownOff",
        "Normal",       "Abnormal", "StartGuardAction", "EndGuardAction", "Avoidance",
        "CloneBegin",   "CloneEnd", "DownBegin",        "DownEnd",        "DownSmallBegin",
        "DownSmallEnd", ""};
    return size_t(event) < names.size() ? names[size_t(event)] : "";
}

bool OrvaneEventUtility::IsDeadEvent(std::string_view eventName) {
    // Judged by name, ForceBlownUp counts as well, since it is sent as "BlownUp"; the overload for
    // the enum answers false for it.
    return eventName == "Damage" || eventName == "BlownUp" || eventName == "BlownOff" || eventName == "ForceDamage" || eventName == "Dead";
}

std::string_view NameOf(BoolDefinition definition) {
    static constexpr std::array<std::string_view, 10> names{"None",
                                                            "IsStartDeadMotion",
                                                            "IsStartFatalDamageDirection1",
                                                            "IsStartFatalDamageDirection2",
                                                            "IsStartFatalDamageDirection3",
                                                            "IsStartPartBrokenDirection2",
                                                            "IsStartPartBrokenDirection3",
                                                            "IsSuperArmor",
                                                            "IsStartDownDirection",
                                                            "IsStartSmallDownDirection"};
    // No range check here: a new enumerator needs its name added in the same place.
    return names[size_t(definition)];
}

// Id 0 is refused although it is a possible index. The sign is tested before the cast, so a
// negative id cannot pass as a large one.
bool IsValidActionId(int32_t actionId) { return actionId >= 1 && uint32_t(actionId) < Accessor::BattleDirectionAction.GetSize(); }

std::string GetActionEventName(int32_t actionId) {
    return IsValidActionId(actionId) ? std::string(Accessor::BattleDirectionAction[uint32_t(actionId)].name) : "";
}

}  // namespace Orvane::Battle
