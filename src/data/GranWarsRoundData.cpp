/*
 * Turns the server's records of a guild war round into player objects and finds them again by
 * side, member and force. Morvas and parties are kept in separate lists for the own and the enemy
 * side, and each setter rebuilds its pair. selfTeamMemberId must be set before that, since it
 * decides who is marked as the player. The lookups hand out the shared objects themselves, so a
 * change made through one of them shows everywhere.
 */
#include "data/GranWarsRoundData.h"

#include "data/MessageManager.h"
#include "net/Utility.h"

namespace Orvane {

// --- One of them

static void ApplyProfile(GranWarsPlayerData& player, const NwoGranWarsUserProfile& profile) {
    player.playerName = profile.name;
    player.playerRank = profile.rank;
    player.playerCharacterID = profile.avator_character_id;
}

GranWarsPlayerData::GranWarsPlayerData(const NwoGranWarsOrganizeTeamMember& member) {
    constexpr uint32_t WishesToBeAMorva = 2;
    ApplyProfile(*this, member.team_member.user_profile);
    teamMemberId = member.team_member.team_member_id;
    partyRank = member.team_member.party_rank;
    morvaType = member.team_member.morva_type;
    isMorwa = member.battle_style_wish == WishesToBeAMorva;
    // This record's remaining points are not read, so all four start at 1 and none looks used up.
    partyRemainPoint = mainCoreRemainPoint = lawCoreRemainPoint = chaosCoreRemainPoint = 1;
}

template <class Member>
static void ApplyFighter(GranWarsPlayerData& player, const Member& member, int32_t forces, bool isAlly, uint32_t selfTeamMemberId) {
    ApplyProfile(player, member.user_profile);
    player.isAlly = isAlly;
    // The id alone does not settle it: an enemy with the same member id must not be taken for the
    // player.
    player.isSelf = isAlly && member.team_member_id == selfTeamMemberId;
    player.battleFinishTime = member.battle_finish_time;
    player.teamMemberId = member.team_member_id;
    player.partyRank = member.party_rank;
    player.forceNumber = member.force_number;
    player.maxMorwaCount = forces;
}

GranWarsPlayerData::GranWarsPlayerData(const NwoGranWarsFightMorvaMember& member, int32_t forces, bool isAlly, uint32_t selfTeamMemberId) {
    ApplyFighter(*this, member, forces, isAlly, selfTeamMemberId);
    isMorwa = true;
    // The morva is the first of its force; SetTeamPartyData numbers the parties from 2.
    teamNumber = 1;
    morvaType = member.morva_type;
    morvaStatus = MorwaStatus(member.morva_status);
    mainMorwaCharacterID = member.main_core_character_id;
    lawMorwaCharacterID = member.sub_law_core_character_id;
    chaosMorwaCharacterID = member.sub_chaos_core_character_id;
    mainCoreRemainPoint = member.main_core_remain_point;
    lawCoreRemainPoint = member.law_core_remain_point;
    chaosCoreRemainPoint = member.chaos_core_remain_point;
}

// teamNumber is left alone here, because it depends on who else is in the force. SetTeamPartyData
// counts it once the lists are complete.
GranWarsPlayerData::GranWarsPlayerData(const NwoGranWarsFightPartyMember& member, int32_t forces, bool isAlly, uint32_t selfTeamMemberId) {
    ApplyFighter(*this, member, forces, isAlly, selfTeamMemberId);
    partyRemainPoint = member.party_remain_point;
    partyStatus = PartyStatus(member.party_status);
}

// Compared with the clock at each call, so a battle ends by itself without new data. In the
// finishing second it is already over.
bool GranWarsPlayerData::isBattleing() const { return battleFinishTime > WebNetwork::Utility::NowServerDateTime().seconds; }

// --- The teams

void GranWarsRoundData::SetTeamData(const NwoGranWarsTeam& own, const NwoGranWarsTeam& enemy) {
    constexpr int OwnTeam = 3281, EnemyTeam = 3905;
    // A team without a guild name is shown under a general name from the messages, one for each
    // side.
    auto nameOf = [](const NwoGranWarsTeam& team, int otherwise) {
        return team.guild_name.empty() ? MessageManager::GetMessage(otherwise) : std::string(team.guild_name);
    };
    ownTeamId = own.team_id;
    ownTeamName = nameOf(own, OwnTeam);
    ownTeamEmblemFrame = own.guild_frame;
    ownTeamEmblemMark = own.guild_emblem;
    enemyTeamId = enemy.team_id;
    enemyTeamName = nameOf(enemy, EnemyTeam);
    enemyTeamEmblemFrame = enemy.guild_frame;
    enemyTeamEmblemMark = enemy.guild_emblem;
}

// Serves morvas and parties alike: the type of Member picks the matching constructor of
// GranWarsPlayerData.
template <class Member>
static GranWarsPlayers MakePlayers(const List<Member>& members, int32_t forces, bool isAlly, uint32_t selfTeamMemberId) {
    GranWarsPlayers players;
    for (const Member& member : members) players.push_back(std::make_shared<GranWarsPlayerData>(member, forces, isAlly, selfTeamMemberId));
    return players;
}

void GranWarsRoundData::SetTeamMorwaData(const List<NwoGranWarsFightMorvaMember>& own, const List<NwoGranWarsFightMorvaMember>& enemy) {
    ownMorvaDataList.clear();
    enemyMorvaDataList.clear();
    // The lists are emptied before this test, so sides of unequal size leave both empty and no
    // players of an earlier call remain.
    if (own.size() != enemy.size()) return;
    // Each morva leads a force, so the length of the list is passed on as the number of forces.
    ownMorvaDataList = MakePlayers(own, int32_t(own.size()), true, selfTeamMemberId);
    enemyMorvaDataList = MakePlayers(enemy, int32_t(enemy.size()), false, selfTeamMemberId);
    // A morva that comes without a force number takes its place in the list, counted from 1: the
    // third gets 3. Numbers that the server has set stay.
    for (GranWarsPlayers* side : {&ownMorvaDataList, &enemyMorvaDataList})
        for (uint32_t i = 0; i < side->size(); ++i)
            if (uint32_t& force = (*side)[i]->forceNumber; force == 0) force = i + 1;
}

void GranWarsRoundData::SetTeamPartyData(const List<NwoGranWarsFightPartyMember>& own, const List<NwoGranWarsFightPartyMember>& enemy,
                                         int32_t forces) {
    ownPartyDataList.clear();
    enemyPartyDataList.clear();
    // As with the morvas, unequal sides leave both lists empty. The number of forces comes from
    // the caller, since a force may hold several parties.
    if (own.size() != enemy.size()) return;
    ownPartyDataList = MakePlayers(own, forces, true, selfTeamMemberId);
    enemyPartyDataList = MakePlayers(enemy, forces, false, selfTeamMemberId);
    // The first force without a party on either side ends it.
    for (uint32_t force = 1, numbered = 1; numbered > 0; ++force) {
        // Counts the parties of both sides in this force, and the loop goes on while there are
        // some. Forces must therefore run from 1 without a gap: with parties in 1 and 3 alone, the
        // loop ends at 2 and those in 3 get no number.
        numbered = 0;
        for (const GranWarsPlayers* side : {&ownPartyDataList, &enemyPartyDataList}) {
            // Starts anew for each side, as 1 belongs to the morva.
            int32_t next = 2;
            for (const auto& player : *side)
                if (player->forceNumber == force) player->teamNumber = next++;
            // `next` has moved once for each party found: three parties get 2, 3 and 4, leave it
            // at 5 and add 3.
            numbered += uint32_t(next - 2);
        }
    }
}

void GranWarsRoundData::ResetAllOwnPartyForceID(const List<NwoGranWarsForcePosition>& positions) {
    for (const NwoGranWarsForcePosition& position : positions) {
        // Positions of members who have no party in the list are passed over. Just the force
        // changes; teamNumber stays as it was counted.
        auto player = std::ranges::find(ownPartyDataList, position.team_member_id, &GranWarsPlayerData::teamMemberId);
        if (player != ownPartyDataList.end()) (*player)->forceNumber = position.force_number;
    }
}

void GranWarsRoundData::ApplyPlayerData(const GranWarsPlayerData& data) {
    // Writes into the object that the list already holds and does not swap the pointer, so those
    // who keep it see the new values. An unknown member changes nothing.
    if (const auto player = GetPlayerData(data.isAlly, data.teamMemberId)) *player = GranWarsPlayerData(data);
}

// --- Who stands where

std::shared_ptr<GranWarsPlayerData> GranWarsRoundData::GetPlayerData(bool isOwn, uint32_t teamMemberId) const {
    // Morvas are searched first, so a member found in both lists is returned as a morva.
    for (const GranWarsPlayers* list : {&Morvas(isOwn), &Parties(isOwn)})
        for (const auto& player : *list)
            if (player->teamMemberId == teamMemberId) return player;
    return nullptr;
}

std::shared_ptr<GranWarsPlayerData> GranWarsRoundData::GetMorvaPlayerDataByForceId(int32_t forceNumber, bool isOwn) const {
    const GranWarsPlayers& morvas = Morvas(isOwn);
    // Takes the first morva with that number, or returns null if the side has none.
    const auto morva = std::ranges::find(morvas, uint32_t(forceNumber), &GranWarsPlayerData::forceNumber);
    return morva == morvas.end() ? nullptr : *morva;
}

GranWarsPlayers GranWarsRoundData::GetPlayerListOtherByForceId(bool isOwn) const {
    GranWarsPlayers players;
    // The result is grouped by force: a morva, then its parties, then the next morva. A party
    // whose force has no morva is left out.
    for (const auto& morva : Morvas(isOwn)) {
        players.push_back(morva);
        for (const auto& party : Parties(isOwn))
            if (party->forceNumber == morva->forceNumber) players.push_back(party);
    }
    return players;
}

GranWarsPlayers GranWarsRoundData::GetPlayerListInSameForceId(uint32_t forceId, bool isOwn) const {
    GranWarsPlayers players;
    // The morva comes before the parties. Unlike the list above, this one also finds parties whose
    // force has no morva.
    for (const GranWarsPlayers* list : {&Morvas(isOwn), &Parties(isOwn)})
        for (const auto& player : *list)
            if (player->forceNumber == forceId) players.push_back(player);
    return players;
}

bool GranWarsRoundData::GetForceAlive(uint32_t forceId, bool isOwn) const {
    // One living member, morva or party, keeps the force alive. A force with nobody in it counts
    // as dead.
    return std::ranges::any_of(GetPlayerListInSameForceId(forceId, isOwn), &GranWarsPlayerData::isAlive);
}

}  // namespace Orvane
