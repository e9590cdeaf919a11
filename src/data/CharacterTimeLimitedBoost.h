// The server lets some characters fight stronger in the quests of an event while it runs.
#pragma once

#include "data/Enumerations.h"

namespace Orvane {
struct EVENTCHARACTERGROWTH;
}

namespace Orvane::Data {

class Character;

struct CharacterTimeLimitedBoost {
    uint32_t eventCharacterGrowrhId = 0;  // row of `EventCharacterGrowth`; 0: none

    CharacterTimeLimitedBoost() = default;
    CharacterTimeLimitedBoost(uint32_t characterBaseId, uint32_t questId);

    EVENTCHARACTERGROWTH Row() const;
    int32_t GetStatusValue(StatusType type) const;
    std::string GetAbilityDescription(const Character& character) const;
};

}  // namespace Orvane::Data
