#include "screens/granwars/GranWarsUIData.h"

#include "core/Global.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"

namespace Orvane {

using War = Data::GlobalGranWarsData;

static War& TheWar() { return *Global::localData().dataGranWars; }

void GvGResultUIData::Apply(const ApiGranwarscommonMenu::Replace& menu) {
    if (!menu.round_attack_reward.empty()) {
        roundAttackReward.clear();
        for (const NwoItem& item : menu.round_attack_reward) roundAttackReward.emplace_back(item);
    }
    if (const auto& team = menu.team_reward; team.present) {
        teamGuildName = team.guild_name;
        teamGuildWins = team.win_count;
        teamRewards = team.item_list;
    }
    if (const auto& ranking = menu.guild_ranking_reward; ranking.present) {
        rankingGuildName = ranking.guild_name;
        rankingGuildRank = ranking.rank;
        rankRewards = ranking.item_list;
    }
    if (menu.guild_emblem_reward_list.present) {
        emblems.clear();
        for (const NwoGranWarsGuildEmblemReward& guild : menu.guild_emblem_reward_list)
            for (const NwoGuildEmblemInfo& emblem : guild.rewardEmblems)
                emblems.push_back({guild.guild_name, guild.rank, uint32_t(emblem.picture_id), uint32_t(emblem.frame_id)});
    }
}

bool GranWarsUIData::CanWatchWar() {
    return TheWar().GetNow().period != War::PeriodEntry && !Global::localData().GetParticipatingGuilDataList().empty() &&
           TheWar().GetRoundPhase(1, true) != War::PhaseFormation;
}

void GranWarsUIData::SetUpdateCommonMenuPageData(const ApiGranwarscommonMenu::Replace& menu) {
    constexpr uint32_t MostRounds = 100;
    War& war = TheWar();
    war.selfTeamMemberId = menu.own_team_member_id;
    war.periodScheduleList = menu.period_schedule_list;
    war.phaseScheduleList = menu.phase_schedule_list;
    eventId = menu.event_id;
    roundNumberMax = std::min(menu.round_number_max, MostRounds);
    haveEntryingGuild = menu.can_entry_guild_team;
    haveOpenGuildWars = menu.guild_match_opened;
    haveOpenSelfWars = menu.single_match_opened;
    entryType = GranWarsEntry(menu.entry_team_type);
    bannerList = menu.banner_list;
    result.Apply(menu);
    using Data::LocalSave, Data::LocalSaveKey;
    if (war.GetNow().period == War::PeriodEntry ||
        LocalSave::GetUint(LocalSaveKey::GranwarsEventId) != eventId) {  // a new war, whose rounds have no results yet
        LocalSave::SetUint(LocalSaveKey::GranwarsEventId, eventId);
        LocalSave::SetUint(LocalSaveKey::GranwrasCurrentFomationRound, 0);
        LocalSave::SetUint(LocalSaveKey::GranwrasCurrentBattleRound, 0);
        LocalSave::SetString(LocalSaveKey::GranwarsResultRound, std::string(roundNumberMax, '0'));
        LocalSave::Save();
    }
    onUpdateAllCommonMenu();
}

void GranWarsUIData::DoUpdateEntryType(uint32_t entryTeamType) {
    entryType = GranWarsEntry(entryTeamType);
    TheWar().isEntry = entryType != GranWarsEntry::NotEntry;
    onUpdateEntryType();
}

template <class Team>
void GranWarsUIData::ApplyTeam(const Team& team) {
    War& war = TheWar();
    war.selfTeamMemberId = team.own_team_member_id;
    war.guildMorwaMaximumNumberofpeople = team.morva_member_max;
    war.guildPartyMaximumNumberofpeople = team.party_member_max;
    ownGuildTeam = team.own_team;
    ownTeamMemberList = team.team_member_list;
    partyList = team.party_list;
    morvaPartyList = team.morva_party_list;
    currentSelectingPartyindex = team.current_party_number;
    currentSelectMorwaindex = team.current_morva_party_number;
    onUpdateGuildTeamInfo();
}
void GranWarsUIData::DoupdateGuildEntyiedData(const ApiGranwarsentryperiodGuildteamentry::Replace& team) {
    ApplyTeam(team);
    DoUpdateEntryType(team.entry_team_type);
}
void GranWarsUIData::DoupdateGuildEntyiedData(const ApiGranwarsentryperiodGuildteaminfo::Replace& team) { ApplyTeam(team); }

void GranWarsUIData::Apply(const ApiGranwarsentryperiodSetparty::Response& done) {
    currentSelectingPartyindex = done.replace.current_party_number;
    ownTeamMemberList = done.replace.team_member_list;
    const auto& changed = done.update.party;
    auto party = std::ranges::find(partyList, changed.party_number, &NwoGranWarsParty::party_number);
    if (changed.present && party != partyList.end()) *party = changed;
    onUpdateGuildTeamInfo();
}

void GranWarsUIData::Apply(const ApiGranwarsentryperiodSetmorva::Response& done) {
    currentSelectMorwaindex = done.replace.current_morva_party_number;
    ownTeamMemberList = done.replace.team_member_list;
    const auto& changed = done.update.morva_party;
    auto party = std::ranges::find(morvaPartyList, changed.morva_party_number, &NwoGranWarsOrganizeMorvaParty::morva_party_number);
    if (changed.present && party != morvaPartyList.end()) *party = changed;
    onUpdateGuildTeamInfo();
}

}  // namespace Orvane
