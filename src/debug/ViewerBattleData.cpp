/*
 * Picks the teams and the stage for a kind of battle from what BattleData holds.
 * GetSpecialBattleData maps the kind to its own record, or to null, and the other two methods ask
 * it first and fall back to the common values. What they return points into the BattleData itself,
 * so it must outlive its users.
 */
#include "debug/ViewerBattleData.h"

namespace Orvane::Battle::Graphic {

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
    // Reached only by a value outside the enum. Without a default case, compilers can warn of a
    // kind left out above.
    return nullptr;
}

const PartyData& BattleData::GetTeamByBattleType(Kind kind, bool hasMorva, bool isPlayerSide) const {
    if (const SpecialBattle* special = GetSpecialBattleData(kind)) {
        const PartyData& team = isPlayerSide ? special->playerTeam : special->enemyTeam;
        // A special team counts only with somebody on the field; backup members alone do not stop
        // the fallback.
        if (!team.membersOnField.empty()) return team;
    }
    if (isPlayerSide) return hasMorva ? playerTeamMorva : playerTeam;
    return hasMorva ? enemyTeamMorva : enemyTeam;
}

const Text& BattleData::GetBackgroundResourceName(Kind kind) const {
    const SpecialBattle* special = GetSpecialBattleData(kind);
    // Only a null name falls back to the common stage.
    return special && special->backgroundResourceName != nullptr ? special->backgroundResourceName : backgroundResourceName;
}

}  // namespace Orvane::Battle::Graphic
