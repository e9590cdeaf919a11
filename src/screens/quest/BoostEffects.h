// What a quest gives more of to some units.
#pragma once

#include "engine/Std.h"

namespace Orvane {
enum class BoostEffectType;
namespace Data {
class Character;
}
}  // namespace Orvane

namespace Orvane::QuestUtility {

BoostEffectType GetAffectBoostEffect(uint32_t questId, const Data::Character* character);  // several at once; their icon: UI::Utility

}  // namespace Orvane::QuestUtility
