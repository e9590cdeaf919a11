// A unit that the server presents together with the forms that it can take.
#pragma once

#include "net/records/Unit.h"

namespace Orvane {
// A declaration is enough here, as the row is only taken by reference.
struct CHARACTERPROMOTION;
}

namespace Orvane::Data {

struct CharacterPromotion {
    // Where one form is drawn and how large. The constructor fills it by position, so the order x,
    // y, scale must stay.
    struct Figure {
        int32_t x = 0, y = 0;
        float scale = 0;
    };

    uint32_t uid = 0;
    // Comes from server records; MakeRecord does not set it.
    int32_t priority = 0;
    // Taken from the record's base character id, which is separate from the promotion's own uid.
    int64_t rootCharacterId = 0;
    Figure baseCharacter, evolutionCharacter1, evolutionCharacter2;
    uint32_t voiceId = 0;

    CharacterPromotion() = default;
    // Scales arrive as whole thousandths, so 1250 becomes 1.25.
    explicit CharacterPromotion(const NwoCharacterPromotion& record)
        : uid(record.uid),
          priority(record.priority),
          rootCharacterId(record.base_character_id),
          baseCharacter{record.base_character_position_x, record.base_character_position_y, float(record.base_character_scale) / 1000.0f},
          evolutionCharacter1{record.evolution_character_1_position_x, record.evolution_character_1_position_y,
                              float(record.evolution_character_1_scale) / 1000.0f},
          evolutionCharacter2{record.evolution_character_2_position_x, record.evolution_character_2_position_y,
                              float(record.evolution_character_2_scale) / 1000.0f},
          voiceId(record.voice_id) {}
    // As the server would present the table's own ones.
    static NwoCharacterPromotion MakeRecord(const CHARACTERPROMOTION& row);
};

}  // namespace Orvane::Data
