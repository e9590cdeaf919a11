#include "screens/party/EditPartyUtility.h"

#include "data/DataUtility.h"
#include "data/LocalData.h"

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

bool IsInParty(int64_t partyNumber, const Data::Character& unit) {
    const auto& parties = Data::LocalData::Instance().parties;
    const bool isThere = partyNumber > 0 && partyNumber <= int64_t(parties.size()) && parties[size_t(partyNumber - 1)];
    return isThere && DataUtility::InParty(*parties[size_t(partyNumber - 1)], unit);
}

Defenders FindDefenders(const Data::Party& attack, const Data::Party& defence) {
    Defenders found;
    for (const Data::Side& side : attack.sides) {
        int free = 0;
        for (const auto& member : side.memberData)
            if (member->isValid()) DataUtility::InParty(defence, *member->character) ? void(found.isAny = true) : void(++free);
        found.isBlocked |= free == 0;
    }
    return found;
}

}  // namespace Orvane::EditPartyUtility
