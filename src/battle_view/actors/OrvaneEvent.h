// The words in which everyone speaks to an actor's state graph.
#pragma once

#include "engine/Std.h"

namespace Orvane::Battle {

enum class OrvaneEvent {
    Damage,
    BlownUp,
    BlownOff,
    Dead,
    ReturnFromCoveredPosition,
    Guard,
    MoveBack,
    ForceDamage,
    ForceBlownUp,
    ForceBlownOff,
    ConditionNormal,
    ConditionAbnormal,
    StartGuard,
    EndGuard,
    Avoidance,
    BeginClone,
    EndClone,
    BeginDown,
    EndDown,
    BeginDownSmall,
    EndDownSmall,
    None,
};

namespace OrvaneEventUtility {
std::string_view ToEventName(OrvaneEvent event);  // "": none
// Reactions to a hit. One that cannot be taken now comes later, as "Dead".
constexpr bool IsDeadEvent(OrvaneEvent event) { return event <= OrvaneEvent::Dead || event == OrvaneEvent::ForceDamage; }
bool IsDeadEvent(std::string_view eventName);
constexpr bool IsForce(OrvaneEvent event) { return event >= OrvaneEvent::ForceDamage && event <= OrvaneEvent::ForceBlownOff; }
}  // namespace OrvaneEventUtility

// Variables of a state graph; each is called as it is here.
enum class BoolDefinition {
    None,
    IsStartDeadMotion,
    IsStartFatalDamageDirection1,
    IsStartFatalDamageDirection2,
    IsStartFatalDamageDirection3,
    IsStartPartBrokenDirection2,
    IsStartPartBrokenDirection3,
    IsSuperArmor,
    IsStartDownDirection,
    IsStartSmallDownDirection,
};
std::string_view NameOf(BoolDefinition definition);

// The event of an action: the name of its row in `BattleDirectionAction`. "": there is none.
std::string GetActionEventName(int32_t actionId);
bool IsValidActionId(int32_t actionId);

}  // namespace Orvane::Battle
