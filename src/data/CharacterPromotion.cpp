/*
 * Converts a promotion row of the tables into the server's record format, so that both kinds can
 * go through the same record constructor.
 */
#include "data/CharacterPromotion.h"

#include "core/MathUtility.h"
#include "tables/Character.h"

namespace Orvane::Data {

NwoCharacterPromotion CharacterPromotion::MakeRecord(const CHARACTERPROMOTION& row) {
    // Undoes the division by 1000 in that constructor: a scale of 1.5 travels as 1500 and is read
    // back as 1.5.
    auto thousandths = [](float scale) { return Truncate(scale * 1000); };
    // Fields not named here, such as the priority, keep the record's default.
    return {
        .uid = row.uid,
        .base_character_id = row.baseCharacterId,
        .base_character_position_x = row.baseCharacterPosition[0],
        .base_character_position_y = row.baseCharacterPosition[1],
        .base_character_scale = thousandths(row.baseCharacterScale),
        .evolution_character_1_position_x = row.evolutionCharacterPosition1[0],
        .evolution_character_1_position_y = row.evolutionCharacterPosition1[1],
        .evolution_character_1_scale = thousandths(row.evolutionCharacterScale1),
        .evolution_character_2_position_x = row.evolutionCharacterPosition2[0],
        .evolution_character_2_position_y = row.evolutionCharacterPosition2[1],
        .evolution_character_2_scale = thousandths(row.evolutionCharacterScale2),
        .voice_id = row.voiceId,
    };
}

}  // namespace Orvane::Data
