/*
 * Finds out whether an event strengthens a character in a quest, and reads the values. The
 * constructor matches the quest's event against the server's list and keeps just the id of the
 * growth row. The other methods look that row up again on each call.
 */
#include "data/CharacterTimeLimitedBoost.h"

#include "core/Global.h"
#include "core/Record.h"
#include "data/EffectDescription.h"
#include "data/Growth.h"
#include "net/GlobalData.h"
#include "net/Utility.h"
#include "tables/Accessor.h"
#include "tables/CharacterGrowth.h"
#include "tables/Quest.h"

namespace Orvane {
RECORD(Data::CharacterTimeLimitedBoost, eventCharacterGrowrhId);
}

namespace Orvane::Data {

CharacterTimeLimitedBoost::CharacterTimeLimitedBoost(uint32_t characterBaseId, uint32_t questId) {
    uint32_t event = RowOrEmpty(Accessor::Quest, questId).specialQuestCondition;
    // An ordinary quest, or none, leaves the id at 0.
    if (questId == 0 || event == 0) return;
    int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    for (const NwoEventCharacter& entry : GlobalData::Instance().event_character_list) {
        // The start is exclusive and the end inclusive: from 100 to 200, the seconds 101 to 200
        // count.
        bool isRunning = entry.event_id == event && entry.start_date < now && now <= entry.end_date;
        // The search does not stop at a match, so with several running entries the last one wins.
        if (isRunning && std::ranges::count(entry.character_base_list, characterBaseId)) eventCharacterGrowrhId = entry.growth_id;
    }
}

EVENTCHARACTERGROWTH CharacterTimeLimitedBoost::Row() const { return Accessor::EventCharacterGrowth[eventCharacterGrowrhId]; }

int32_t CharacterTimeLimitedBoost::GetStatusValue(StatusType type) const {
    const EVENTCHARACTERGROWTH row = Row();
    switch (type) {
        case StatusType::HP: return row.hp;
        case StatusType::Attack: return row.attack;
        case StatusType::Defense: return row.defense;
        case StatusType::Agility: return row.agility;
        // The event raises only the four basic values.
        default: return 0;
    }
}

std::string CharacterTimeLimitedBoost::GetAbilityDescription(const Character& character) const {
    return Global::eventCharacterDescriptionGenerator().GenerateDescriptionWithTag(character, Row().messageId, eventCharacterGrowrhId);
}

}  // namespace Orvane::Data
