/*
 * Checks what a special battle brings itself and what it takes from the common data. The teams are
 * compared by address, so it is the very team inside the data that must come back, not an equal
 * one.
 */
#include "debug/viewer/ViewerBattleData.h"

using namespace Orvane::Battle::Graphic;

TEST(ViewerBattleData, SpecialBattlesBringWhatTheyHave) {
    using enum BattleData::Kind;
    BattleData data;
    data.backgroundResourceName = "meadow";
    data.prologueBattle.playerTeam.membersOnField = {10000100};
    const PartyData* own = &data.prologueBattle.playerTeam;
    EXPECT_EQ(&data.GetTeamByBattleType(Prologue, true, true), own);
    EXPECT_EQ(&data.GetTeamByBattleType(Prologue, true, false), &data.enemyTeamMorva) << "it has no enemies of its own";
    // The last argument picks the player's side. The one before it picks the Morva teams, to which
    // the prologue falls back where it has no team.
    EXPECT_EQ(&data.GetTeamByBattleType(Normal, false, true), &data.playerTeam);
    EXPECT_EQ(data.GetBackgroundResourceName(Prologue), "meadow");
    data.prologueBattle.backgroundResourceName = "";
    EXPECT_EQ(data.GetBackgroundResourceName(Prologue), "") << "an empty name is one too";
}
