/*
 * Decides who may stand on a side of a party and finds units that stand in one already. The
 * functions read the party they are given or the player's stored ones and change neither; acting
 * on the answer is left to callers such as the choice lists and `PartyTop`.
 */
#include "screens/party/EditPartyUtility.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "net/GlobalData.h"

namespace Orvane::EditPartyUtility {

bool IsSettableCharacter(const Data::Character* unit, ArmyId side) {
    // The side itself has to be Law or Chaos. A neutral unit then fits both, while a Chaos unit is
    // refused for Law.
    if (!unit || !unit->isValid() || (side != ArmyId::Law && side != ArmyId::Chaos)) return false;
    return unit->armyId() == ArmyId::Neutral || unit->armyId() == side;
}

void TellOtherSide(const Data::Character& unit) {
    constexpr int Header = 8380, Text = 8381, Law = 1254, Chaos = 1255;
    // Whatever is not Law is named Chaos, which suits units refused for their side, as neutral
    // ones fit both.
    const std::string side = MessageManager::GetMessage(unit.armyId() == ArmyId::Law ? Law : Chaos);
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonClose, MessageManager::GetMessage(Header),
        MessageManager::GetMessageWithVariables(Text, {{"Name", MessageUtility::GetCharacterName(unit.uid)}, {"Side", side}}));
}

bool IsChangeableCharacter(ArmyId currentSide, const Data::Party* party, const Data::PartyMember* selected, const Data::Character* unit) {
    return selected && party && IsSettableCharacter(unit, currentSide);
}

std::optional<Data::Party::Position> TryGetMatchCharacter(const Data::Party& party, const Data::Character* unit, bool inRestoreInfo) {
    if (!unit || !unit->isValid()) return std::nullopt;
    auto matches = [&](const Data::Character& other) { return DestinyBonusUtility::AreOfOneLine(*unit, other); };
    return inRestoreInfo ? party.FindRestoreCharacter(matches) : party.FindCharacter(matches);
}

bool IsInParty(int64_t partyNumber, const Data::Character& unit) {
    const auto& parties = Data::LocalData::Instance().parties;
    // Numbers start at one: party 3 is `parties[2]`. Numbers outside the list and empty entries
    // give false.
    const bool isThere = partyNumber > 0 && partyNumber <= int64_t(parties.size()) && parties[size_t(partyNumber - 1)];
    return isThere && DataUtility::InParty(*parties[size_t(partyNumber - 1)], unit);
}

std::shared_ptr<Data::Party> FindLeagueDefence(const Data::Party& attack) {
    using enum DataUtility::PartyStrengthType;
    const GlobalData& session = GlobalData::Instance();
    const auto shown = DataUtility::GetPartyStrengthType();
    // An attack party passes at once; under `Other` it must be the very party in use for league
    // attacks.
    if (shown != RodAttack && (shown != Other || attack.number != session.using_party_number_rod_attack)) return nullptr;
    const auto& parties = Data::LocalData::Instance().parties;
    // Compares numbers, not positions, and skips empty entries.
    const auto defence =
        std::ranges::find_if(parties, [&](const auto& one) { return one && one->number == session.using_party_number_rod_defence; });
    return defence != parties.end() ? *defence : nullptr;
}

Defenders FindDefenders(const Data::Party& attack, const Data::Party& defence) {
    Defenders found;
    for (const Data::Side& side : attack.sides) {
        // Counts the valid units of this side that do not defend. Of three units with two
        // defending, one is free and just `isAny` is set; with all three defending, the side is
        // blocked. One blocked side is enough for the whole party.
        int free = 0;
        for (const auto& member : side.memberData)
            if (member->isValid()) DataUtility::InParty(defence, *member->character) ? void(found.isAny = true) : void(++free);
        found.isBlocked |= free == 0;
    }
    return found;
}

}  // namespace Orvane::EditPartyUtility
