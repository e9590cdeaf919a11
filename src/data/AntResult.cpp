/*
 * Builds what the result screens show from the records of a reply. AntParty puts the player's name
 * in one line and then makes a member from each record of the law and chaos sides, passing each
 * side's own zenbel correction to all its members. AntBattleReward wraps the rewards that the
 * reply holds.
 */
#include "data/AntResult.h"

#include "data/Character.h"
#include "data/DataItem.h"
#include "data/StringUtility.h"

namespace Orvane::Data {

AntPartyMember::AntPartyMember(const NwoAntPartyMember& record, const Maybe<NwoAntCharacterCorrection>& zenbelCorrection,
                               std::string_view playerName)
    : number(record.number),
      isAlive(record.is_Alive),
      characterCorrection(record.character_correction),
      weaponSymbolCorrection(record.weapon_symbol_correction),
      soulSymbolCorrection(record.soul_symbol_correction),
      zenbelCorrection(zenbelCorrection) {
    // This comes before the corrections, which act on the character as it stands after the record
    // has been applied.
    ApplyRecord(record, playerName, false);
    if (character)
        character->ApplyNwoAntCharacterCorrection(record.character_correction, record.weapon_symbol_correction,
                                                  record.soul_symbol_correction, zenbelCorrection);
}

AntParty::AntParty(const NwoAntParty& record) : record(record), playerName(StringSurrogateUtility::DeleteCrLf(record.player_name)) {
    auto fill = [this](List<AntPartyMember>& side, const List<NwoAntPartyMember>& members, const Maybe<NwoAntCharacterCorrection>& zenbel) {
        // Carries over whether the reply had this side at all, so a missing side can be told from
        // an empty one.
        side.present = !(members == nullptr);
        for (const NwoAntPartyMember& member : members) side.emplace_back(member, zenbel, playerName);
    };
    fill(law, record.law, record.law_zenbel_correction);
    fill(chaos, record.chaos, record.chaos_zenbel_correction);
}

AntBattleReward::AntBattleReward(const NwoAntBattleReward& record) {
    // A reward that is not present leaves its pointer null, which readers have to check.
    if (record.reward_normal.present) rewardNormal = std::make_shared<DataItem>(record.reward_normal);
    if (record.reward_boost.present) rewardBoost = std::make_shared<DataItem>(record.reward_boost);
}

}  // namespace Orvane::Data
