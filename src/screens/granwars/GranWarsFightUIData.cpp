/*
 * Takes server replies and live news into the data of one round, then tells the listening pages.
 * The Apply overloads for whole rounds share ApplyTeams, and the two for a fight add points and
 * results through ApplyFight. The round's data is changed before an event goes out, so a listener
 * that reads it back finds the new state. The phase, the chosen round and whether the player
 * watches are not kept here but read from the global war data when asked.
 */
#include "screens/granwars/GranWarsFightUIData.h"

#include "core/Global.h"
#include "data/LocalData.h"
#include "net/Utility.h"

namespace Orvane {

using War = Data::GlobalGranWarsData;

static War& TheWar() { return *Global::localData().dataGranWars; }

// Round and own member are read once, here. Both must be chosen in the global war data before this
// is made, as a later choice does not reach currentRoundData.
GranWarsFightUIData::GranWarsFightUIData() : currentRoundData(TheWar().currentSeletedRound, TheWar().selfTeamMemberId) {}

int32_t GranWarsFightUIData::currentRound() const { return TheWar().currentSeletedRound; }
War::PhaseType GranWarsFightUIData::currentRoundPhase() const { return TheWar().GetCurrentRoundPhase(); }
bool GranWarsFightUIData::GetIsWatchWars() const { return TheWar().isUseingWatch; }
// A signed difference in seconds by the server's clock: an end at 1000 gives 10 at 990, and -5 at
// 1005.
int32_t GranWarsFightUIData::remainingTime() const { return int32_t(phaseEndDate - WebNetwork::Utility::NowServerDateTime().seconds); }

// --- Who is who

std::shared_ptr<GranWarsPlayerData> GranWarsFightUIData::GetSelf() const {
    // An id of 0 stands for no member of the team, so it is not looked up.
    return currentRoundData.selfTeamMemberId ? GetTeamData(true, currentRoundData.selfTeamMemberId) : nullptr;
}

bool GranWarsFightUIData::IsInThisForce(uint32_t forceId) const {
    // Without a self the answer is false for any number, so who watches belongs to no force.
    const auto self = GetSelf();
    return self && self->forceNumber == forceId;
}

bool GranWarsFightUIData::SelfIsMorwa() const {
    const auto self = GetSelf();
    return self && self->isMorwa;
}

GranWarsPlayers GranWarsFightUIData::GetBothAreaParty(bool isOwn) const {
    const War::PhaseType phase = currentRoundPhase();
    if (phase == War::PhaseFight || phase == War::PhaseResult) return currentRoundData.GetPlayerListOtherByForceId(isOwn);
    if (phase != War::PhaseFormation) return {};
    // A copy, because the parties are appended to it and the round's own list must keep the Morva
    // alone. Morva come first, then parties. Phases other than formation, fight and result have
    // left above with an empty list.
    GranWarsPlayers players = isOwn ? currentRoundData.ownMorvaDataList : currentRoundData.enemyMorvaDataList;
    const GranWarsPlayers& parties = isOwn ? currentRoundData.ownPartyDataList : currentRoundData.enemyPartyDataList;
    players.insert(players.end(), parties.begin(), parties.end());
    return players;
}

// Five kinds of camps, each for a hundred points of strength: a rank stands for forty.
static std::string GetCampIcon(std::string_view side, uint32_t partyRank) {
    // Rank 0 has to leave here: 0 * 40 - 1 would wrap round to a huge number and end as the
    // strongest kind.
    if (partyRank == 0) return "";
    // The -1 keeps a full hundred in the lower kind, and the cap holds the fifth. Rank 2 gives 79
    // / 100 = 0, so kind 1; rank 3 gives 119 / 100 = 1, so kind 2; rank 12 gives 479 / 100 = 4, so
    // kind 5.
    const uint32_t kind = std::min<uint64_t>((uint64_t(partyRank) * 40 - 1) / 100, 4) + 1;
    return "Icon_GvG_" + std::string(side) + "_00" + std::to_string(kind);
}
std::string GranWarsFightUIData::GetAllyCampIconByPartyRank(uint32_t partyRank) { return GetCampIcon("Camp01", partyRank); }
std::string GranWarsFightUIData::GetEnemyCampIconByPartyRank(uint32_t partyRank) { return GetCampIcon("Camp02", partyRank); }

// --- Replies and news

template <class Round>
void GranWarsFightUIData::ApplyTeams(const Round& round) {
    // A template since the replies are separate types that share these field names. A new kind of
    // reply needs the same names to pass through here.
    currentRoundData.SetTeamData(round.own_team, round.enemy_team);
    currentRoundData.SetTeamMorwaData(round.own_team_morvas, round.enemy_team_morvas);
    currentRoundData.SetTeamPartyData(round.own_team_parties, round.enemy_team_parties, int32_t(round.own_team_morvas.size()));
    phaseEndDate = round.phase_end_date;
}

template <class Round>
void GranWarsFightUIData::ApplyFight(const Round& round) {
    ApplyTeams(round);
    currentRoundData.ownPoint = round.own_team_statistics.total_get_point;
    currentRoundData.ownAttackedTime = round.own_team_statistics.total_attack_count;
    currentRoundData.enemyPoint = round.enemy_team_statistics.total_get_point;
    currentRoundData.enemyAttackedTime = round.enemy_team_statistics.total_attack_count;
    resultType = round.result_type;
    rankingScore = round.ranking_score;
    totalRankingScore = round.total_ranking_score;
    // A reply without an evaluation leaves the three values of an earlier one as they are.
    if (round.result_evaluate.present) {
        consecutiveWins = round.result_evaluate.consecutive_wins;
        toughEnemies = round.result_evaluate.tough_enemies;
        defenceSituation = round.result_evaluate.defence_situation;
    }
}

void GranWarsFightUIData::Apply(const ApiGranwarsfightperiodFormationinfo::Replace& round) {
    ApplyTeams(round);
    corpsMaxParty = round.party_member_number_max;
    onUpdateMapData();
}

void GranWarsFightUIData::Apply(const ApiGranwarsfightperiodFightinfo::Replace& round) {
    ApplyFight(round);
    // Only a blow that will be shown: else the reply holds.
    const bool isToBeShown = TheWar().battleResultData.present && currentRoundPhase() == War::PhaseFight;
    if (const auto before = TheWar().beforeTheBattleData; before && isToBeShown)
        if (const auto struck = GetTeamData(false, before->teamMemberId)) {
            // The order matters. ApplyFight has already put the struck player's new state into the
            // round; it is copied out here, and then the line below puts the old state back for
            // the map to start from.
            TheWar().afterTheBattleData = std::make_shared<GranWarsPlayerData>(*struck);
            currentRoundData.ApplyPlayerData(*before);
        }
    attackRemain = round.attack_remain;
    canAttackTime = round.attack_remain_max;
    battleLimitTime = round.time_limit;
    // Comes last, so that listeners find the attacks left and the time limit renewed as well.
    onUpdateMapData();
}

// Who watches has no attacks to count and no blow of their own to show, so the reply stands as it
// came.
void GranWarsFightUIData::Apply(const ApiGranwarswatchFightinfo::Replace& round) {
    ApplyFight(round);
    onUpdateMapData();
}

void GranWarsFightUIData::Apply(const List<NwoGranWarsForcePosition>& positions) {
    currentRoundData.ResetAllOwnPartyForceID(positions);
    onUpdateMapData();
}

void GranWarsFightUIData::DoChangePoint(uint32_t ownPoint, uint32_t enemyPoint, bool isSkipAnime) {
    // The points are stored even when the change is not animated: isSkipAnime is just handed on to
    // the listeners.
    currentRoundData.ownPoint = ownPoint;
    currentRoundData.enemyPoint = enemyPoint;
    onChangeHeaderPoint(ownPoint, enemyPoint, isSkipAnime);
}

void GranWarsFightUIData::DoUpdatePlayerDataBySource(bool isPlayOneShotEffect, const GranWarsPlayerData& data) {
    // Stored first, so a listener may use the data it is given or look the player up in the round,
    // and finds the same.
    currentRoundData.ApplyPlayerData(data);
    onUpdatePlayerData(data, isPlayOneShotEffect);
}

}  // namespace Orvane
