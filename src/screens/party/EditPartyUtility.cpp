#include "screens/party/EditPartyUtility.h"

#include "data/DataUtility.h"

namespace Orvane::EditPartyUtility {

bool IsSettableCharacter(const Data::Character* unit, ArmyId side) {
    if (!unit || !unit->isValid() || (side != ArmyId::Law && side != ArmyId::Chaos)) return false;
    return unit->armyId() == ArmyId::Neutral || unit->armyId() == side;
}

bool IsChangeableCharacter(ArmyId currentSide, const Data::Party* party, const Data::PartyMember* selected, const Data::Character* unit) {
    return selected && party && IsSettableCharacter(unit, currentSide);
}

std::optional<Data::Party::Position> TryGetMatchCharacter(const Data::Party& party, const Data::Character* unit, bool inRestoreInfo) {
    if (!unit || !unit->isValid()) return std::nullopt;
    const bool isLinked = DataUtility::IsCharacterBaseRelationTypeLink(unit->baseId());
    auto matches = [&](const Data::Character& other) {
        return isLinked ? other.relatedBaseId() == unit->relatedBaseId() : other.baseId() == unit->baseId();
    };
    return inRestoreInfo ? party.FindRestoreCharacter(matches) : party.FindCharacter(matches);
}

}  // namespace Orvane::EditPartyUtility
