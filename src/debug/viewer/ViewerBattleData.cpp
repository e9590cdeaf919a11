/*
 * Reads the viewer's battles from a JSON file and chooses from them by kind. A special battle's
 * own team or stage is asked for first, and what it leaves empty comes from the common fields of
 * `BattleData`.
 */
#include "debug/viewer/ViewerBattleData.h"

#include "core/Json.h"
#include "engine/Files.h"

namespace Orvane {
RECORD(Battle::Graphic::PartyData, membersOnField, backupMembers);
RECORD(Battle::Graphic::SpecialBattle, type, setting, playerTeam, enemyTeam, backgroundResourceName);
RECORD(Battle::Graphic::BattleData, playerTeam, enemyTeam, playerTeamMorva, enemyTeamMorva, prologueBattle, partyVersusVorgathFirst,
       morvaVersusVorgathFirst, vorgathSecond, caveFirstVersusMorva, caveSecondVersusParty, testBattle, backgroundResourceName);
}  // namespace Orvane

namespace Orvane::Battle::Graphic {

// Throws for a file that is absent as well as for one that does not parse; the text set here is
// the reason given for the first.
BattleData BattleData::Read(const std::string& path) {
    std::string error = "cannot be read";
    const auto file = ReadFile(path);
    const auto data = file ? JsonMapper::ToObject<BattleData>(*file, &error) : std::nullopt;
    if (!data) throw std::runtime_error(path + ": " + error);
    return *data;
}

// The pointer leads into this object, so it must not outlive it.
const SpecialBattle* BattleData::GetSpecialBattleData(Kind kind) const {
    switch (kind) {
        case Kind::Normal:
        case Kind::Morva:
        case Kind::MorvaVersusMorva: return nullptr;
        case Kind::Prologue: return &prologueBattle;
        case Kind::VorgathFirstVersusParty: return &partyVersusVorgathFirst;
        case Kind::VorgathFirstVersusMorva: return &morvaVersusVorgathFirst;
        case Kind::VorgathSecondVersusParty: return &vorgathSecond;
        case Kind::CaveFirstVersusMorva: return &caveFirstVersusMorva;
        case Kind::CaveSecondVersusParty: return &caveSecondVersusParty;
        case Kind::Test: return &testBattle;
    }
    return nullptr;
}

// `hasMorva` counts only where no special team is set: a Prologue whose enemies have nobody on the
// field gets `enemyTeamMorva` or `enemyTeam` by it. Backup members alone do not make a team.
const PartyData& BattleData::GetTeamByBattleType(Kind kind, bool hasMorva, bool isPlayerSide) const {
    if (const SpecialBattle* special = GetSpecialBattleData(kind)) {
        const PartyData& team = isPlayerSide ? special->playerTeam : special->enemyTeam;
        if (!team.membersOnField.empty()) return team;
    }
    if (isPlayerSide) return hasMorva ? playerTeamMorva : playerTeam;
    return hasMorva ? enemyTeamMorva : enemyTeam;
}

// Both outcomes are members, so the reference never binds to a temporary.
const Text& BattleData::GetBackgroundResourceName(Kind kind) const {
    const SpecialBattle* special = GetSpecialBattleData(kind);
    return special && special->backgroundResourceName != nullptr ? special->backgroundResourceName : backgroundResourceName;
}

}  // namespace Orvane::Battle::Graphic
