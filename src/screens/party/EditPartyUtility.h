// Who may stand where in a party, and where a unit stands already.
#pragma once

#include "data/Party.h"

namespace Orvane::EditPartyUtility {

bool IsSettableCharacter(const Data::Character* unit, ArmyId side);
void TellOtherSide(const Data::Character& unit);  // why it cannot stand on the side that is shown
bool IsChangeableCharacter(ArmyId currentSide, const Data::Party* party, const Data::PartyMember* selected, const Data::Character* unit);

// A unit of the same line counts as the same, and so do those of lines that are linked. With `inRestoreInfo`, looks among the
// units that the slots may get back.
std::optional<Data::Party::Position> TryGetMatchCharacter(const Data::Party& party, const Data::Character* unit,
                                                          bool inRestoreInfo = false);

// One of its line stands in that party of the player's; 0: in none.
bool IsInParty(int64_t partyNumber, const Data::Character& unit);

// In the guild league, whoever defends cannot attack. None: the party is not for attacks there, or nobody defends.
std::shared_ptr<Data::Party> FindLeagueDefence(const Data::Party& attack);
struct Defenders {
    bool isAny = false;
    bool isBlocked = false;  // one side has nobody else
};
Defenders FindDefenders(const Data::Party& attack, const Data::Party& defence);

}  // namespace Orvane::EditPartyUtility
