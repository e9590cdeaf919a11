// The guild war as its lobby shows it: what the menu's reply has told, the team that is being put together, and what the
// war has brought. Periods and phases are asked of `GlobalGranWarsData`.
#pragma once

#include "data/DataItem.h"
#include "engine/Event.h"
#include "net/api/GranWars.h"
#include "screens/granwars/GranWarsTypes.h"

namespace Orvane {

struct GvGResultUIData {
    std::string teamGuildName, rankingGuildName;
    uint32_t teamGuildWins = 0, rankingGuildRank = 0;
    List<NwoItem> teamRewards, rankRewards;
    struct Emblem {
        std::string guild_name;
        uint32_t rank = 0, picture_id = 0, frame_id = 0;
    };
    std::vector<Emblem> emblems;  // in the order in which they are told
    bool isGettedReward = false;  // it has been looked at, once in a visit

    bool IsTeamRewardEmpty() const { return teamRewards.empty(); }
    bool IsRankRewardEmpty() const { return rankRewards.empty(); }
    bool IsEmblemEmpty() const { return emblems.empty(); }
    std::vector<Data::DataItem> GetAttackRoundRewardAndSettNull() { return std::exchange(roundAttackReward, {}); }

    void Apply(const ApiGranwarscommonMenu::Replace& menu);  // what it leaves out stays

private:
    std::vector<Data::DataItem> roundAttackReward;
};

struct GranWarsUIData {
    uint32_t roundNumberMax = 0, eventId = 0;
    GranWarsEntry entryType = GranWarsEntry::NotEntry;
    GvGResultUIData result;
    List<NwoBanner> bannerList;
    // The player's guild, the guilds' war, the one for all.
    bool haveEntryingGuild = false, haveOpenGuildWars = false, haveOpenSelfWars = false;
    bool isCanWatchWar = false;  // when the tabs were made

    // The guild's team that the player has entered.
    GranWarsBattleType currentEntryBattleType = GranWarsBattleType::None;
    NwoGranWarsTeam ownGuildTeam;
    List<NwoGranWarsOrganizeTeamMember> ownTeamMemberList;
    List<NwoGranWarsParty> partyList;
    List<NwoGranWarsOrganizeMorvaParty> morvaPartyList;
    uint32_t currentSelectingPartyindex = 0, currentSelectMorwaindex = 0;

    Event<> onUpdateAllCommonMenu;   // what the menu's reply tells
    Event<> onUpdateEntryType;
    Event<> onUpdateGuildTeamInfo;

    const NwoBanner* currentBanner() const { return bannerList.empty() ? nullptr : &bannerList[0]; }
    static bool CanWatchWar();

    // What successful replies say.
    void SetUpdateCommonMenuPageData(const ApiGranwarscommonMenu::Replace& menu);
    void DoUpdateEntryType(uint32_t entryTeamType);
    void DoupdateGuildEntyiedData(const ApiGranwarsentryperiodGuildteamentry::Replace& team);
    void DoupdateGuildEntyiedData(const ApiGranwarsentryperiodGuildteaminfo::Replace& team);
    void Apply(const ApiGranwarsentryperiodSetparty::Response& done);
    void Apply(const ApiGranwarsentryperiodSetmorva::Response& done);

private:
    template <class Team>
    void ApplyTeam(const Team& team);
};

}  // namespace Orvane
