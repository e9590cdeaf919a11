// What the home screen asks for: news and mission boards.
#include "net/api/Board.h"
#include "net/api/Guild.h"
#include "net/api/Home.h"
#include "sample/Game.h"
#include "sample/Quests.h"
#include "sample/Tables.h"

namespace Orvane::Sample {

struct GuildBoards {
    List<NwoGuildMissionBoard> guildBoards;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::GuildBoards, guildBoards);
}

namespace Orvane::Sample {
namespace {

constexpr uint32_t Comeback = 0, Welcome = 1, Limited = 2;
constexpr uint32_t Achieved = 2, Received = 3;
enum Way : uint32_t { Nowhere, DailyQuest, LevelUp, Gacha = 4, Quest, SymbolTop = 10, Friend, Events = 14, Achievements };

// A player has done the first of all by coming here. Mission 0 is the reward for all of its group.
struct Mission {
    uint32_t group, id;
    const char* text;
    uint32_t target;
    Way way;
    uint32_t item, num;
};
constexpr Mission Missions[] = {
    {1, 1, "Come to Orvane", 1, Nowhere, FreePoints, 20},
    {1, 2, "Clear $(Num) quests", 3, Quest, Coins, 2000},
    {1, 3, "Summon a hero", 1, Gacha, HoneyCake, 1},
    {1, 4, "Raise a hero's level $(Num) times", 5, LevelUp, Coins, 1000},
    {1, 5, "Follow another player", 1, Friend, OatBiscuit, 3},
    {1, 6, "Clear $(Num) quests", 10, Quest, FreePoints, 30},
    {1, 7, "Strengthen a symbol", 1, SymbolTop, Coins, 2000},
    {1, 8, "Accomplish $(Num) achievements", 3, Achievements, HoneyCake, 1},
    {1, 9, "Summon $(Num) heroes", 5, Gacha, FreePoints, 50},
    {1, 0, "", 1, Nowhere, FreePoints, 100},
    {2, 1, "Clear $(Num) quests", 20, Quest, Coins, 5000},
    {2, 2, "Summon $(Num) heroes", 10, Gacha, HoneyCake, 2},
    {2, 3, "Follow $(Num) players", 5, Friend, OatBiscuit, 5},
    {2, 4, "Clear $(Num) daily quests", 5, DailyQuest, Coins, 3000},
    {2, 5, "Raise a hero's level $(Num) times", 20, LevelUp, HoneyCake, 2},
    {2, 6, "Strengthen symbols $(Num) times", 10, SymbolTop, Coins, 5000},
    {2, 0, "", 1, Nowhere, FreePoints, 200},
    {3, 1, "Clear $(Num) quests", 50, Quest, Coins, 10000},
    {3, 2, "Raise a hero's level $(Num) times", 50, LevelUp, HoneyCake, 5},
    {3, 0, "", 1, Nowhere, FreePoints, 300},
    {4, 1, "Bring in the first sheaf: clear $(Num) fair quest", 1, Events, Coins, 3000},
    {4, 2, "Clear $(Num) fair quests", 5, Events, OatBiscuit, 2},
    {4, 3, "Clear $(Num) fair quests", 15, Events, HoneyCake, 2},
    {4, 4, "Bake a honey cake for the fair", 1, Events, OatBiscuit, 3},
    {4, 5, "Beat the scarecrow $(Num) times", 3, Events, Coins, 4000},
    {4, 6, "Clear $(Num) fair quests", 30, Events, FreePoints, 60},
    {4, 0, "", 1, Nowhere, FreePoints, 150},
};

constexpr uint32_t GetUid(const Mission& mission) { return mission.group * 100 + mission.id; }
constexpr uint32_t GetType(uint32_t group) { return group == 4 ? Limited : Welcome; }
constexpr bool IsAchieved(const Mission& mission) { return mission.group == 1 && mission.id == 1; }

}  // namespace

// The fair lasts from a week ago to the end of the next one.
static void FillBoards(const Server& server, const Player& player, List<NwoBoardMissionNotice>& boards) {
    const int64_t today = Now() / Day * Day;
    boards.resize(3);
    boards.present = true;
    for (const Mission& mission : Missions) {
        NwoBoardMissionNotice& board = boards[GetType(mission.group)];
        if (board.group_id == 0) board.group_id = mission.group;
        if (board.group_id != mission.group) continue;
        ++board.board_mission_threshold;
        board.board_mission_progress += IsAchieved(mission);
        if (server.announcesMissions && IsAchieved(mission) && std::ranges::count(player.confirmedMissions, GetUid(mission)) == 0) board.is_display_board_mission = true;
    }
    boards[Limited].start_date = today - Week;
    boards[Limited].end_date = today + Week;
}

static const Feature home([](Game& game) {
    auto notice = [&game](const Player& player, auto& reply) {
        reply.present = true;
        reply.mutual_follow_profile_id_list = player.friends;
        reply.polling_interval = game.server.pollingInterval;
        constexpr uint32_t Gacha = 2, Quest = 5, Raid = 6;
        for (auto [picture, destination] : {std::pair("story", Quest), {"summon", Gacha}, {"raid", Raid}}) {
            NwoBanner banner;
            banner.banner_id = int64_t(reply.banner_list.size()) + 1;
            banner.priority = uint32_t(banner.banner_id);
            banner.trans_destination = destination;
            banner.image_name = game.server.Address() + "/banners/banner-" + picture + ".png";
            banner.end_date = Now() + Week;
            reply.banner_list.push_back(banner);
        }
        reply.global_menu_banner_list = reply.banner_list;
        FillBoards(game.server, player, reply.board_mission_notice_list);
        reply.boost_list = GetCampaigns();
        for (NwoBoostInfo& campaign : reply.boost_list) {
            campaign.start_date = Now() / Week * Week;
            campaign.end_date = campaign.start_date + Week;
        }
        const NwoRaidEventInfo raids = GetRaidEvent();
        reply.raid.present = true;
        reply.raid.event_id = uint32_t(raids.event_id);
        reply.raid.event_state = raids.state;
        reply.raid.end_date = raids.end_date;
        reply.raid.rescue_count = int32_t(GetCalls(player).size());
    };
    game.On<ApiHomeNotice>([notice](Player* player, const ApiHomeNotice::Request&, ApiHomeNotice::Response& reply) {
        notice(*player, reply.replace);
        reply.replace.sidemenu.present = true;
        reply.replace.sidemenu.daily_acievement_threshold = 5;
    });
    game.On<ApiHomePolling>([notice](Player* player, ApiHomePolling::Response& reply) { notice(*player, reply.replace); });
    game.On<ApiHomeGetnow>([](Player*, ApiHomeGetnow::Response& reply) {
        reply.replace.present = true;
        reply.replace.now = int32_t(Now());
    });
    game.On<ApiHomeReadfirstnotice>([](Player*, const ApiHomeReadfirstnotice::Request&, ResponseCore&) {});
    game.On<ApiBoardCurrentinfo>([&game](Player* player, const ApiBoardCurrentinfo::Request& request, ApiBoardCurrentinfo::Response& reply) {
        if (request.board_type < 0 || uint32_t(request.board_type) > Limited) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (request.board_type == int32_t(Comeback)) throw Refusal{ApiBoardCurrentinfo::ERROR_BOARD_EXPIRE};
        List<NwoBoardMissionNotice> boards;
        FillBoards(game.server, *player, boards);
        reply.replace.present = reply.replace.board_mission_list.present = true;
        for (const Mission& mission : Missions) {
            if (GetType(mission.group) != uint32_t(request.board_type)) continue;
            NwoBoardMission& record = reply.replace.board_mission_list.emplace_back();
            record.uid = GetUid(mission);
            record.group_id = mission.group;
            record.mission_id = mission.id;
            record.message_str = mission.text;
            for (size_t place; (place = record.message_str.find("$(Num)")) != std::string::npos;) record.message_str.replace(place, 6, std::to_string(mission.target));
            record.target_value = mission.target;
            record.translation = mission.way;
            record.reward_item_id = mission.item;
            record.reward_item_num = mission.num;
            record.progress = IsAchieved(mission);
            record.state = IsAchieved(mission) ? Received : 0;
            record.is_new = IsAchieved(mission) && std::ranges::count(player->confirmedMissions, record.uid) == 0;
            record.start_date = boards[size_t(request.board_type)].start_date;
            record.end_date = boards[size_t(request.board_type)].end_date;
        }
    });
    game.On<ApiBoardConfirmed>([](Player* player, const ApiBoardConfirmed::Request& request, ResponseCore&) {
        for (uint32_t uid : request.board_mission_ids) {
            if (std::ranges::none_of(Missions, [&](const Mission& mission) { return GetUid(mission) == uid && IsAchieved(mission); }))
                throw Refusal{ApiCore::ERROR_VALIDATION};
            player->confirmedMissions.push_back(uid);
        }
    });
    // Nothing is hidden on these boards.
    game.On<ApiBoardHiddenrelease>([](Player*, const ApiBoardHiddenrelease::Request&, ResponseCore&) { throw Refusal{ApiCore::ERROR_VALIDATION}; });
    game.On<ApiUserUpdatepassdialog>([](Player* player, ResponseCore&) { player->state.show_pass_dialog = false; });
    game.On<ApiGuildMissionboard>([&game](Player* player, ApiGuildMissionboard::Response& reply) {
        if (player->state.user_profile.participating_guild_list.empty()) throw Refusal{ApiGuildMissionboard::ERROR_NOT_AFFILIATION};
        reply.replace.present = true;
        reply.replace.start_date = reply.replace.member_join_date = Now() - Week;
        reply.replace.end_date = Now() + Week;
        reply.replace.board_mission_list = World<GuildBoards>().guildBoards;
    });
});

}  // namespace Orvane::Sample
