// What the home screen asks for: news and mission boards.
#include "net/api/Home.h"
#include "net/api/Board.h"
#include "sample/Courses.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/GuildWar.h"
#include "sample/League.h"
#include "sample/News.h"
#include "sample/Quests.h"
#include "sample/Shop.h"
#include "sample/Summonings.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::Sample {

// Missions of the boards, from the moment when their reward was sent.
struct Accomplished {
    uint32_t uid = 0;
    // Compared with GetStart: a record from an earlier fair or an earlier return is older than
    // that start and no longer counts, so the same mission can be done and rewarded again.
    int64_t at = 0;
    bool isConfirmed = false;  // the player has seen it
};
struct Boards {
    std::vector<Accomplished> missions;
    // One time for the whole second week, not one for each mission. IsHidden compares it with the
    // start of that week, so the next fair hides its missions again without a reset.
    int64_t shownAt = 0;  // what had been hidden
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Accomplished, uid, at, isConfirmed);
RECORD(Sample::Boards, missions, shownAt);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<Boards> boards("boards");

constexpr uint32_t Comeback = 0, Welcome = 1, Limited = 2;
constexpr uint32_t Received = 3;
enum Way : uint32_t { Nowhere, DailyQuest, LevelUp, Gacha = 4, Quest, SymbolTop = 10, Friend, Events = 14, Achievements };

// Mission 0 is the reward for all of its group.
struct Mission {
    uint32_t group, id;
    const char* text;
    uint32_t target;
    Way way;
    uint32_t item, num;
    uint32_t deed = 0, what = 0;
};
using Deed = ACHIEVEMENTCATEGORY;
constexpr uint32_t Fair = 82101, LastTent = 60000301, SecondWeek = 5, Return = 6;
// The ids must stay below 100, or GetUid would give two missions the same number. FillBoards also
// relies on the order of the rows: the groups of one type stand in the order in which they are
// shown, each with its mission 0 last.
constexpr Mission Missions[] = {
    {1, 1, "Come to Orvane", 1, Nowhere, OatBiscuit, 1, Deed::LoginDays},
    {1, 2, "Clear $(Num) quests", 3, Quest, Coins, 2000, Deed::ClearAnyQuestCount},
    {1, 3, "Summon once", 1, Gacha, HoneyCake, 1, Deed::PlayAnyGachaCount},
    {1, 4, "Raise a character's level $(Num) times", 5, LevelUp, Coins, 1000, Deed::CharacterBuild},
    {1, 5, "Follow another player", 1, Friend, OatBiscuit, 3, Deed::FollowState},
    {1, 6, "Clear $(Num) quests", 10, Quest, FreePoints, 30, Deed::ClearAnyQuestCount},
    {1, 7, "Raise a symbol", 1, SymbolTop, Coins, 2000, Deed::SymbolBuild},
    {1, 8, "Take the rewards of $(Num) achievements", 3, Achievements, HoneyCake, 1, Deed::AchievementComplete},
    {1, 9, "Summon $(Num) times", 10, Gacha, FreePoints, 50, Deed::PlayAnyGachaCount},
    {1, 0, "", 1, Nowhere, ITEMSTACK::StarScroll, 2},
    {2, 1, "Clear $(Num) quests", 20, Quest, FreePoints, 100, Deed::ClearAnyQuestCount},
    {2, 2, "Summon $(Num) times", 20, Gacha, HoneyCake, 2, Deed::PlayAnyGachaCount},
    {2, 3, "Follow $(Num) players", 5, Friend, OatBiscuit, 5, Deed::FollowState},
    {2, 4, "Clear $(Num) daily quests", 5, DailyQuest, Coins, 3000, Deed::QuestClearByCategory, QUESTENUMERATION::TypeDaily},
    {2, 5, "Raise a character's level $(Num) times", 20, LevelUp, HoneyCake, 2, Deed::CharacterBuild},
    {2, 6, "Raise symbols $(Num) times", 10, SymbolTop, Coins, 5000, Deed::SymbolBuild},
    {2, 0, "", 1, Nowhere, ITEMSTACK::StarScroll, 3},
    {3, 1, "Clear $(Num) quests", 50, Quest, FreePoints, 100, Deed::ClearAnyQuestCount},
    {3, 2, "Raise a character's level $(Num) times", 50, LevelUp, HoneyCake, 5, Deed::CharacterBuild},
    {3, 3, "Clear $(Num) quests", 100, Quest, FreePoints, 150, Deed::ClearAnyQuestCount},
    {3, 0, "", 1, Nowhere, ITEMSTACK::PlatinumDoll, 1},
    {4, 1, "Bring in the first sheaf: clear $(Num) fair quest", 1, Events, Coins, 3000, Deed::QuestClearCountByGroup, Fair},
    {4, 2, "Clear $(Num) fair quests", 5, Events, OatBiscuit, 2, Deed::QuestClearCountByGroup, Fair},
    {4, 3, "Clear $(Num) fair quests", 15, Events, HoneyCake, 2, Deed::QuestClearCountByGroup, Fair},
    {4, 4, "Clear the last tent", 1, Events, OatBiscuit, 3, Deed::QuestClear, LastTent},
    {4, 5, "Clear the last tent $(Num) times", 3, Events, Coins, 4000, Deed::QuestClear, LastTent},
    {4, 6, "Clear $(Num) fair quests", 30, Events, Coins, 10000, Deed::QuestClearCountByGroup, Fair},
    {4, 0, "", 1, Nowhere, ITEMSTACK::StarScroll, 1},
    // Nobody knows of these before the second week.
    {5, 1, "Stay for the dance: clear $(Num) fair quests", 3, Events, Coins, 2000, Deed::QuestClearCountByGroup, Fair},
    {5, 2, "Clear the last tent", 1, Events, OatBiscuit, 1, Deed::QuestClear, LastTent},
    {5, 3, "Clear $(Num) fair quests", 10, Events, Coins, 3000, Deed::QuestClearCountByGroup, Fair},
    {5, 4, "Clear $(Num) daily quests", 3, DailyQuest, Coins, 1000, Deed::QuestClearByCategory, QUESTENUMERATION::TypeDaily},
    {5, 5, "Raise a character's level $(Num) times", 10, LevelUp, OatBiscuit, 1, Deed::CharacterBuild},
    {5, 6, "Raise symbols $(Num) times", 3, SymbolTop, Coins, 1000, Deed::SymbolBuild},
    {5, 0, "", 1, Nowhere, HoneyCake, 1},
    // For those who had been away.
    {6, 1, "Come back to Orvane", 1, Nowhere, OatBiscuit, 2, Deed::LoginDays},
    {6, 2, "Clear $(Num) quests", 3, Quest, Coins, 2000, Deed::ClearAnyQuestCount},
    {6, 3, "Raise a character's level $(Num) times", 5, LevelUp, HoneyCake, 1, Deed::CharacterBuild},
    {6, 4, "Play on $(Num) days", 3, Nowhere, Coins, 3000, Deed::LoginDays},
    {6, 5, "Clear $(Num) quests", 15, Quest, FreePoints, 30, Deed::ClearAnyQuestCount},
    {6, 0, "", 1, Nowhere, ITEMSTACK::StarScroll, 1},
};

constexpr uint32_t GetUid(const Mission& mission) { return mission.group * 100 + mission.id; }
// Return has to be asked for first, because group 6 would pass the second test as well. That
// leaves 1 to 3 for Welcome, and 4 and 5, the two weeks of the fair, for Limited.
constexpr uint32_t GetType(uint32_t group) { return group == Return ? Comeback : group >= SecondWeek - 1 ? Limited : Welcome; }

// The fair comes back every other week, and its board with it.
constexpr int64_t FairLength = 2 * Week;
// From when deeds count for a mission. Whole division rounds the time down to a multiple of two
// weeks: on day 30 the fair began on day 28, and group 5 starts on day 35, which is still ahead
// during the first week. Welcome missions start at 0, so no deed is too old for them.
int64_t GetStart(const Player& player, const Mission& mission) {
    if (mission.group == Return) return GetReturn(player);
    return GetType(mission.group) == Limited ? Now() / FairLength * FairLength + (mission.group == SecondWeek ? Week : 0) : 0;
}

int64_t GetReturnEnd(const Player& player) { return GetReturn(player) + 2 * Week; }

// Gives null if the mission has not been rewarded since its start. The pointer leads into the
// player's own list, so it must not be used once RewardMissions has erased or added records there.
const Accomplished* FindAccomplished(const Player& player, const Mission& mission) {
    const auto& known = boards(player).missions;
    auto one = std::ranges::find_if(
        known, [&](const Accomplished& one) { return one.uid == GetUid(mission) && one.at >= GetStart(player, mission); });
    return one == known.end() ? nullptr : &*one;
}

// Declared early because this and CountGroup call each other. That ends after one round:
// CountGroup skips mission 0, and GetProgress turns to CountGroup for mission 0 alone.
uint32_t GetProgress(const Player& player, const Mission& mission);

// How far its whole group is. The last is the reward for all.
std::pair<uint32_t, uint32_t> CountGroup(const Player& player, uint32_t group) {
    uint32_t done = 0, all = 0;
    for (const Mission& mission : Missions)
        if (mission.group == group && mission.id) ++all, done += GetProgress(player, mission) >= mission.target;
    // Group 3 has three missions besides its reward: with two of them done this gives {2, 4}, with
    // all three {4, 4}. The reward thus counts as done together with the last mission, and the two
    // numbers are equal just when the group is complete.
    return {done + (done == all), all + 1};
}

uint32_t GetProgress(const Player& player, const Mission& mission) {
    // Once rewarded, a mission stays at its target, even if what its deed counts should become
    // less afterwards.
    if (FindAccomplished(player, mission)) return mission.target;
    if (mission.id == 0) {
        const auto [done, all] = CountGroup(player, mission.group);
        return done == all;
    }
    // The smaller is taken in 64 bits before the cast, so a huge count cannot wrap, and no mission
    // tells more than its target: 37 quests cleared are 20 of 20 for mission 201.
    return uint32_t(std::min<int64_t>(Sample::GetProgress(player, mission.deed, mission.what, GetStart(player, mission)), mission.target));
}

bool IsNew(const Player& player, const Mission& mission) {
    const Accomplished* known = FindAccomplished(player, mission);
    return known && !known->isConfirmed;
}

bool IsOpen(const Player& player, const Mission& mission) {
    if (mission.group == Return) return Now() < GetReturnEnd(player);
    return GetType(mission.group) != Limited || player.state.user_data.rank >= Row(Accessor::Quest, LastTent).requiredPlayerRank;
}

// True through the whole first week, whatever was shown before, since the start is still ahead,
// and after that until the player reveals them. A shownAt of 0 means that nothing was revealed
// yet.
bool IsHidden(const Player& player, const Mission& mission) {
    return mission.group == SecondWeek && boards(player).shownAt < GetStart(player, mission);
}

std::string Write(const Mission& mission) {
    std::string text = mission.text;
    // This ends because a number never contains the pattern, whose length is the 6. "Summon $(Num)
    // times" with a target of 10 becomes "Summon 10 times".
    for (size_t place; (place = text.find("$(Num)")) != std::string::npos;) text.replace(place, 6, std::to_string(mission.target));
    return text;
}

// Their rewards wait among the presents, as the boards say.
void RewardMissions(Player& player) {
    // Runs after answers and again before the home screen is told, so it must be harmless to
    // repeat: the record that it leaves makes FindAccomplished skip the mission next time. A
    // target reached on a board that is not open brings nothing.
    for (const Mission& mission : Missions) {
        if (!IsOpen(player, mission) || FindAccomplished(player, mission) || GetProgress(player, mission) < mission.target) continue;
        std::vector<Accomplished>& known = boards(player).missions;
        // Only a record of an earlier round can be here. It has to go, so that each mission has
        // one record: ApiBoardConfirmed takes the first with the right number and would otherwise
        // mark the old one, leaving the new one unseen.
        std::erase_if(known, [&](const Accomplished& one) { return one.uid == GetUid(mission); });
        known.push_back({GetUid(mission), Now()});
        SendPresent(player, mission.item, mission.num,
                    mission.id ? "Mission: " + Write(mission) + "." : "Every mission of the board is done.");
    }
}

// Of each type, the first group that is not complete yet, or whose end is still to be shown.
void FillBoards(const Server& server, const Player& player, List<NwoBoardMissionNotice>& notices) {
    notices.resize(3);
    notices.present = true;
    for (const Mission& mission : Missions) {
        if (!IsOpen(player, mission)) continue;
        NwoBoardMissionNotice& board = notices[GetType(mission.group)];
        // A place keeps its group while that is incomplete or still has an end to show; otherwise
        // the next group of the type takes over. With group 1 at 10 of 10 and its reward
        // confirmed, the first row of group 2 replaces it. If all are complete, the last one
        // stays.
        const bool isChosen =
            board.is_display_board_mission || (board.group_id && board.board_mission_progress < board.board_mission_threshold);
        if (board.group_id != mission.group && !isChosen) {
            board.group_id = mission.group;
            std::tie(board.board_mission_progress, board.board_mission_threshold) = CountGroup(player, mission.group);
        }
        if (!server.announcesMissions) continue;
        // Mission 0 is the last row of its group, so this mark is set before the next group asks
        // for the place. On the welcome and limited boards just that reward counts; a returning
        // player's board is shown for each new mission.
        if (IsNew(player, mission) && (mission.id == 0 || mission.group == Return)) board.is_display_board_mission = true;
        // The second week has begun and waits to be revealed. Before its start the missions are
        // hidden too, but there is nothing to release yet.
        if (IsHidden(player, mission) && GetStart(player, mission) <= Now()) board.is_hidden_released = true;
    }
    notices[Limited].start_date = Now() / FairLength * FairLength;
    notices[Limited].end_date = notices[Limited].start_date + FairLength;
    notices[Comeback].start_date = GetReturn(player);
    notices[Comeback].end_date = GetReturnEnd(player);
}

// --- Banners, by what they lead to

enum Destination : uint32_t { ToSummonings = 2, ToQuests = 5, ToRaids, ToWar, ToLeague = 12 };

// Hands back the new banner for its caller to complete. Do that before advertising the next one,
// as a growing list may move its elements.
NwoBanner& Advertise(List<NwoBanner>& banners, const Server& server, std::string_view picture, Destination destination, int64_t end) {
    NwoBanner& banner = banners.emplace_back();
    banner.priority = uint32_t(banner.banner_id = std::ssize(banners));
    banner.trans_destination = destination;
    banner.image_name = server.Address() + "/banners/" + std::string(picture) + ".png";
    banner.end_date = end;
    return banner;
}

// Nobody is called to a door that is still shut.
void AdvertiseModes(const Server& server, const Player& player, const List<NwoGachaParam>& limited, List<NwoBanner>& banners) {
    const int64_t end = Now() + Week;
    const auto isOpen = [&](int32_t door) { return std::ranges::count(player.state.release_id_list, door) > 0; };
    Advertise(banners, server, "banner-story", ToQuests, end);
    NwoBanner& summoning = Advertise(banners, server, "banner-summon", ToSummonings, end);
    if (!limited.empty()) summoning.trans_gacha_id = limited[0].gacha_id;  // what will not stay for long
    if (isOpen(SYSTEMRELEASEFLAG::ReleaseGranWars)) Advertise(banners, server, GetWarBanner(player), ToWar, end);
    if (isOpen(SYSTEMRELEASEFLAG::ReleaseRaid)) Advertise(banners, server, "banner-raid", ToRaids, end);
}

void AdvertiseEvents(const Server& server, const Player& player, const List<NwoSpecialQuestInfo>& seasons, List<NwoBanner>& banners) {
    for (const SPECIALQUEST& event : Rows(Accessor::SpecialQuest)) {
        if (event.linkButtonSortId == 0) continue;  // it is always there
        const auto isPlayable = [&](const NwoQuestInfo& info) {
            const QUEST& quest = Row(Accessor::Quest, uint32_t(info.quest_id));
            return quest.specialQuestCondition == event.uid && player.state.user_data.rank >= quest.requiredPlayerRank;
        };
        const auto season = std::ranges::find(seasons, event.uid, &NwoSpecialQuestInfo::event_id);
        if (!season->is_held_event || std::ranges::none_of(player.state.quest_list, isPlayable)) continue;
        NwoBanner& banner = Advertise(banners, server, ReadText(event.questButtonTextureName), ToQuests, season->end_date);
        banner.trans_special_quest_ids = {event.uid};
        const bool isKnown = event.openingScenario == 0 || std::ranges::count(player.readOpenings, event.uid);
        if (isKnown) banner.trans_special_quest_trans_ids = int32_t(event.uid);  // else to the list, which tells the opening first
    }
}

// What has happened in every mode. The client asks for it again and again.
template <class Reply>
void TellNews(const Game& game, Player& player, Reply& reply) {
    reply.present = true;
    reply.mutual_follow_profile_id_list = player.friends;
    reply.polling_interval = game.server.pollingInterval;
    reply.shop_notice = HasNewSymbols(player);
    reply.granwars = GetWarNotice(player);
    reply.rod = GetLeagueNotice(player);
    reply.limited_gacha_list = GetLimitedSummonings();
    reply.special_quest_list = ListSeasons(game, player);
    // Reads the summonings put in just above, as AdvertiseEvents reads the seasons, so both lists
    // have to be filled before the banners.
    AdvertiseModes(game.server, player, reply.limited_gacha_list, reply.banner_list);
    if (reply.rod.present) Advertise(reply.banner_list, game.server, "banner-league", ToLeague, Now() + Week);
    // Counted after the league's banner, so that a greater number later can come from events
    // alone. If it has not grown, no event was advertised and the list of seasons is dropped as
    // well, which is possible only after AdvertiseEvents has read it.
    const size_t modes = reply.banner_list.size();
    AdvertiseEvents(game.server, player, reply.special_quest_list, reply.banner_list);
    if (reply.banner_list.size() == modes)
        reply.special_quest_list = nullptr;  // before they have seen the quests, the menu calls nobody to one that is still shut
    reply.global_menu_banner_list = reply.banner_list;
    FillBoards(game.server, player, reply.board_mission_notice_list);
    reply.boost_list = GetCampaigns(Now());
    reply.raid = GetRaidNotice(player);
    reply.raid_battle_special = HasRaidMissions(player);
    reply.ant = GetCourseNotice(player);
    reply.zenbel = GetRoomNotice(player);
    reply.last_season_guild_mission_reward_exists = HasGuildReward(player);
    reply.gacha_decoration = GetNewSummoning(player);
    reply.is_update_open_box_gacha_set = HasNewChest(player);
    reply.shop_decoration_id = GetShopDecoration(player);
    TellEvents(reply.event_character_list, reply.event_symbol_list);
}

}  // namespace

static const Feature home([](Game& game) {
    game.afterAnswer.push_back([](Player& player, ResponseCore&) { RewardMissions(player); });
    game.On<ApiHomeNotice>([&game](Player* player, const ApiHomeNotice::Request& request, ApiHomeNotice::Response& reply) {
        MeetIntroduced(*player, request.readed_character_promotion_id_list);
        RewardMissions(*player);  // what this tells of includes them
        TellNews(game, *player, reply.replace);
        // Replaces the side menu as a whole, so the mark for presents further down can be set only
        // after it.
        reply.replace.sidemenu = SumUpAchievements(*player);
        TellTimeBonuses(*player, reply.replace);
        reply.replace.guild_mission_reward_exists = game.server.announcesMissions && HasGuildAchieved(*player);
        // The guild's board opens at once and brings some.
        reply.replace.sidemenu.can_receive_present = HasPresents(*player) || reply.replace.guild_mission_reward_exists;
        if (!request.is_tutorial) TellPages(game.server, *player, reply);
    });
    game.On<ApiHomePolling>([&game](Player* player, ApiHomePolling::Response& reply) {
        ExpectToday(*player);
        TellNews(game, *player, reply.replace);
    });
    game.On<ApiHomeGetnow>([](Player* player, ApiHomeGetnow::Response& reply) {
        ExpectToday(*player);
        reply.replace.present = true;
        reply.replace.now = int32_t(Now());
    });
    game.On<ApiBoardCurrentinfo>(
        [&game](Player* player, const ApiBoardCurrentinfo::Request& request, ApiBoardCurrentinfo::Response& reply) {
            // Only 0 to 2 pass, which also keeps the index into the three notices below within
            // bounds.
            if (request.board_type < 0 || uint32_t(request.board_type) > Limited) throw Refusal{ApiCore::ERROR_VALIDATION};
            if (request.board_type == int32_t(Comeback) && GetReturnEnd(*player) <= Now())
                throw Refusal{ApiBoardCurrentinfo::ERROR_BOARD_EXPIRE};
            List<NwoBoardMissionNotice> notices;
            FillBoards(game.server, *player, notices);
            reply.replace.present = reply.replace.board_mission_list.present = true;
            for (const Mission& mission : Missions) {
                if (GetType(mission.group) != uint32_t(request.board_type)) continue;
                NwoBoardMission& record = reply.replace.board_mission_list.emplace_back();
                record.uid = GetUid(mission);
                record.group_id = mission.group;
                record.mission_id = mission.id;
                record.message_str = Write(mission);
                const auto [done, all] = CountGroup(*player, mission.group);
                // Mission 0 has a target of 1 in the table, but the client is shown the count of
                // its group: in group 1 that is 4 of 10 after four missions, and 10 of 10 once all
                // nine are done.
                record.target_value = mission.id ? mission.target : all;
                record.translation = mission.way;
                record.reward_item_id = mission.item;
                record.reward_item_num = mission.num;
                record.progress = mission.id ? GetProgress(*player, mission) : done;
                record.is_new = IsNew(*player, mission);
                record.start_date = GetStart(*player, mission);
                record.hidden_flag = IsHidden(*player, mission);
                record.end_date = notices[size_t(request.board_type)].end_date;
                if (record.progress >= record.target_value) record.state = Received;
            }
        });
    game.On<ApiBoardConfirmed>([](Player* player, const ApiBoardConfirmed::Request& request, ResponseCore&) {
        for (uint32_t uid : request.board_mission_ids) {
            auto& known = boards(*player).missions;
            const auto mission = std::ranges::find(known, uid, &Accomplished::uid);
            if (mission == known.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
            // From now on IsNew is false, so a complete group loses its hold on the board and
            // FillBoards goes on to the next.
            mission->isConfirmed = true;
        }
    });
    game.On<ApiBoardHiddenrelease>([](Player* player, const ApiBoardHiddenrelease::Request& request, ResponseCore&) {
        for (uint32_t uid : request.board_mission_ids) {
            const auto mission = std::ranges::find(Missions, uid, GetUid);
            // Being hidden is not enough, since that is so in the first week too: the start must
            // also have passed. Missions of other groups are never hidden and so are refused.
            if (mission == std::end(Missions) || !IsHidden(*player, *mission) || GetStart(*player, *mission) > Now())
                throw Refusal{ApiCore::ERROR_VALIDATION};
        }
        // Set only after every number has passed the check. One mission is enough to reveal all of
        // the week, because the time is shared; an empty list reveals nothing.
        if (!request.board_mission_ids.empty()) boards(*player).shownAt = Now();
    });
    game.On<ApiUserUpdatepassdialog>([](Player* player, ResponseCore&) { player->state.show_pass_dialog = false; });
});

}  // namespace Orvane::Sample
