// What the sample game gives for deeds, for a new rank, and for coming back.
#include "Challenge.h"
#include "SampleGame.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "net/api/Achievement.h"
#include "net/api/Board.h"
#include "net/api/Guild.h"
#include "net/api/Home.h"
#include "net/api/Present.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "sample/Game.h"
#include "sample/Raids.h"
#include "screens/quest/QuestPartsTopList.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/System.h"

using namespace Orvane;

namespace {

// Plays short quests on a new account and checks what the sample server gives for them: presents,
// board progress, quest goals, unlocked features and gems. Start asks for a battle, and Win hands
// its battle id to the finish request, so a won quest goes through both. Tests that need a higher
// rank or an open feature edit the server's players through play.server.Change, and then read the
// outcome from replies or from the client's session. Send waits for the reply before it returns,
// so requests reach the server in the order in which they are written.
struct SampleRewards : SampleGame {
    static constexpr int32_t Light = 12010100, PostRoad = 12010200, River = 12010300, Welcome = 1;

    SampleRewards() : SampleGame(Sample::Server::Beginning::New) {}

    ApiQuestStart::Replace Start(int32_t quest, int32_t stamina, uint32_t npc = 0) {
        // Stamina is filled to 40 before every start, so a test can begin quests at costs of 6 or
        // 8 as often as it likes without being refused for lack of it.
        play.server.Change([](Sample::Game& game) { game.players.back().state.user_data.stamina = 40; });
        ApiQuestStart start;
        start.request = {.quest_id = quest, .party_no = 1, .npc_id = npc, .use_stamina = stamina, .start_side_priority = 1};
        EXPECT_EQ(Send(start), 0);
        return start.response->replace;
    }
    ApiQuestFinish::Response Win(int32_t quest, int32_t stamina, uint32_t npc = 0) {
        ApiQuestFinish finish;
        finish.request.battle_id = Start(quest, stamina, npc).battle_id;
        // Two of the eight slots are filled; the rest stay empty. GoalsCountWhatGuestsDid rests on
        // both: the blast in slot 3 has to count although a guest used it, and the fall in slot 0
        // must not be taken for the guest's.
        NwoBattleLogBase log{.last_turn = 5, .my_charactor_data = std::vector<Maybe<NwoBattleLogCharacter>>(8)};
        log.my_charactor_data[0] = NwoBattleLogCharacter{.dead_num = 1};
        log.my_charactor_data[3] = NwoBattleLogCharacter{.elemental_blast_use_num = 1};  // the guest's
        log.my_morva_data.present = true;                                                // as the client always sends it
        finish.request.battle_log.present = true;
        finish.request.battle_log.battle_base = log;
        EXPECT_EQ(Send(finish), 0);
        return *finish.response;
    }
    void WinThree() {
        Win(Light, 6);
        Win(PostRoad, 6);
        Win(River, 8);
    }
    List<NwoPresent> GetPresents() {
        ApiPresentList list;
        EXPECT_EQ(Send(list), 0);
        return list.response->replace.present_list;
    }
    static int64_t Gems() { return ItemUtility::GetItemCount(ITEMNUMERIC::CashPointFree); }
};

TEST_F(SampleRewards, AdvertisesOnlyWhatIsOpen) {
    constexpr std::array<uint32_t, 3> Doors{6, 7, 12};  // raids, the guild war and the league
    // A banner counts once if it leads to one of the doors or carries special quests, even if both
    // are true of it.
    auto countShut = [&] {
        ApiHomeNotice notice;
        EXPECT_EQ(Send(notice), 0);
        return std::ranges::count_if(notice.response->replace.banner_list, [&](const NwoBanner& banner) {
            return std::ranges::count(Doors, banner.trans_destination) || !banner.trans_special_quest_ids.empty();  // or events
        });
    };
    EXPECT_EQ(countShut(), 0);
    play.server.Change([](Sample::Game& game) {
        for (int32_t door : {SYSTEMRELEASEFLAG::ReleaseRaid, SYSTEMRELEASEFLAG::ReleaseGranWars})
            game.players.front().state.release_id_list.push_back(door);
        game.players.front().state.user_data.rank = 15;
    });
    // Three doors and the fair make four. The league has no flag of its own in the change above,
    // so its banner has to follow from the two flags or from rank 15.
    EXPECT_EQ(countShut(), 4) << "and the fair";
}

TEST_F(SampleRewards, AGuildLeadsNobodyToRaidsThatAreShutOrOver) {
    using Api = ApiGuildReceivemorvarescue;
    std::vector<Sample::RaidEntry> calls;
    play.server.Change([&](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        MakeMember(mia);
        calls = GetCalls(mia);
    });
    auto answer = [&](const Sample::RaidEntry& call) {
        Api api;
        api.request = {7, uint32_t(call.id), 0};
        return Send(api);
    };
    // The same call is asked again in the loop below, once the flag is set. Here it is refused for
    // the missing flag, whatever state the raid itself is in.
    EXPECT_EQ(answer(calls.at(0)), Api::ERROR_OUT_OF_TERM_EVENT);
    play.server.Change([](Sample::Game& game) { game.players.front().state.release_id_list.push_back(SYSTEMRELEASEFLAG::ReleaseRaid); });
    ApiRaidGeteventinfo raids;
    EXPECT_EQ(Send(raids), 0);
    for (const Sample::RaidEntry& call : calls) {
        // The expected answer comes from the server's own list, fetched before any call is
        // accepted: a raid that it still names must let the player in, and one that it leaves out
        // must count as defeated.
        const bool stands = std::ranges::count(raids.response->replace.rescue_morva_list, call.id, &NwoRaidPlateInfo::morva_id) > 0;
        EXPECT_EQ(answer(call), stands ? 0 : Api::ERROR_ALREADY_MORVA_DEFEATED);
    }
}

TEST_F(SampleRewards, BoardsCountWhatWasDoneAndPayOnce) {
    // Looking is itself a request to the server, which matters for the order of the checks below.
    // The mission has to be on the board, since the result of the search is dereferenced at once.
    auto look = [&](uint32_t mission) {
        ApiBoardCurrentinfo board;
        board.request.board_type = Welcome;
        EXPECT_EQ(Send(board), 0);
        return *std::ranges::find(board.response->replace.board_mission_list, mission, &NwoBoardMission::mission_id);
    };
    constexpr uint32_t ThreeQuests = 2;
    EXPECT_EQ(look(ThreeQuests).progress, 0u);
    WinThree();
    const auto countRewards = [&] {
        return std::ranges::count_if(GetPresents(), [](const NwoPresent& present) {
            return present.present_item.item_id == ITEMNUMERIC::Sulmet && present.present_item.num == 2000;
        });
    };
    // The last look was before the three wins. The present must therefore come from the third win
    // itself, and the look that follows must not pay a second time.
    EXPECT_EQ(countRewards(), 1) << "before anybody has looked";
    EXPECT_TRUE(look(ThreeQuests).is_new);
    EXPECT_EQ(countRewards(), 1);
}

TEST_F(SampleRewards, GoalsCountWhatGuestsDid) {
    Win(Light, 6);
    Win(PostRoad, 6);
    const NwoQuestInfo light = *std::ranges::find(session.quest_list, Light, &NwoQuestInfo::quest_id);
    EXPECT_TRUE(std::ranges::count(light.clear_mission_list, 3)) << "somebody used an element blast";
    // The guest's id is taken from the quest table. Were no row to match, it would stay 0, which
    // is what Start sends when no guest is asked for.
    uint32_t mirela = 0;
    for (const QUEST& quest : Accessor::Quest)
        if (quest.uid == uint32_t(River)) mirela = quest.npcIdList[0];
    const auto river = Win(River, 8, mirela);
    // The log still says that the unit in slot 0 fell once. The goal is about the guest alone, so
    // that fall must not spoil it.
    EXPECT_TRUE(std::ranges::count(river.replace.clear_mission_list, 3)) << "Mirela is alive";
}

TEST_F(SampleRewards, RanksOpenDoorsAndInviteThroughThem) {
    // Experience is added in steps of 100 instead of writing the rank directly, so that each new
    // rank is reached through AddExperience and can leave its present.
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.back();
        while (mia.state.user_data.rank < 8) mia.AddExperience(100);
    });
    const auto reply = Win(Light, 6);
    // The ranks were gained outside any request, so the reply to the next win is where the client
    // hears of both features, in this order.
    EXPECT_EQ(reply.insert.release_id_list, (List<int32_t>{SYSTEMRELEASEFLAG::ReleaseIlvane, SYSTEMRELEASEFLAG::ReleaseZenbel}));
    EXPECT_TRUE(QuestPartsTopList::IsTutorialQuestActive());
    const auto getInvitations = [this] {
        List<NwoPresent> presents = GetPresents();
        // The win brings presents for missions as well. They are told apart by the beginning of
        // their message and dropped, so that the count below concerns ranks alone.
        std::erase_if(presents, [](const NwoPresent& present) { return present.message.starts_with("Mission"); });
        return presents;
    };
    const List<NwoPresent> presents = getInvitations();
    // Ranks 2 to 8 are seven steps, but 4 and 5 bring nothing, which leaves five presents.
    ASSERT_EQ(presents.size(), 5u) << "of ranks 2, 3, 6, 7 and 8";
    ApiPresentReceive receive;
    receive.request.target_present_ids = {presents[0].present_id};
    const int64_t gems = Gems();
    ASSERT_EQ(Send(receive), 0);
    EXPECT_EQ(Gems(), gems + 50);
    // The result is left unchecked on purpose: whether the server refuses or not, the gems must
    // stay the same and one present of the five must be gone.
    Send(receive);
    EXPECT_EQ(Gems(), gems + 50) << "it was taken already";
    EXPECT_EQ(getInvitations().size(), 4u);
}

TEST_F(SampleRewards, DefeatsInAStoryLowerItsEnemies) {
    Win(Light, 6);
    Win(PostRoad, 6);
    auto getLevel = [](const ApiQuestStart::Replace& start) { return start.battle_wave.at(0).enemy_list.at(0).enemy_level; };
    const int32_t level = getLevel(Start(River, 8));
    // With a first level of 5 the enemies would have to come at 2, then at max(-1, 1) = 1, and
    // stay at 1 for the last two rounds.
    for (int32_t expected : {level - 3, level - 6, 1, 1}) {
        ApiQuestRetire lost;
        // The id is read from the server anew in each round, because the Start at the end of the
        // round before has begun another battle.
        play.server.Change([&](Sample::Game& game) { lost.request.battle_id = game.players.back().battle.id; });
        lost.request.process = 1;
        ASSERT_EQ(Send(lost), 0);
        EXPECT_EQ(getLevel(Start(River, 8)), std::max(expected, 1));
    }
}

TEST_F(SampleRewards, DailyRewardsComeEachDayAndSomeWaitForTheAbsent) {
    constexpr uint32_t Daily = 100001;
    WinThree();
    ApiAchievementReceived receive;
    receive.request.achievement_id = Daily;
    const int64_t gems = Gems();
    ASSERT_EQ(Send(receive), 0);
    EXPECT_EQ(Gems(), gems + 20);
    EXPECT_NE(Send(receive), 0);
    const size_t before = GetPresents().size();

    // Six days pass, but the last new present holds 3 * 20 = 60 gems and not 120: what waits for
    // the absent is capped at three days.
    Clock::Advance(6 * 24 * 3600);
    LogIn();
    EXPECT_NE(Send(receive), 0) << "today has only begun";
    const List<NwoPresent> presents = GetPresents();
    ASSERT_EQ(presents.size(), before + 3);
    EXPECT_EQ(presents.back().present_item.num, 3 * 20) << "of three days, however long it was";
    const int64_t owned = Gems();
    // The clock stands still between the two logins, so this one falls on the same day and must
    // add neither a present nor gems.
    LogIn();
    EXPECT_EQ(GetPresents().size(), before + 3);
    EXPECT_EQ(Gems(), owned) << "a login counts once a day";
}

// The client takes what is new last.
TEST_F(SampleRewards, WhatIsNewAndComesTwiceIsToldWithAllThereIs) {
    constexpr uint32_t MossClaw = 400000001;
    play.server.Change([](Sample::Game& game) {
        Sample::Gains gains;
        // Both gifts go into the same gains, 1 and then 2. Each list must tell the total of 3; if
        // the list of new items still said 1, a client that applies it last would end with 1.
        for (int64_t num : {1, 2}) game.players.back().Give(MossClaw, num, gains);
        for (const List<NwoItem>& told : {gains.items, gains.newItems}) EXPECT_EQ(told.at(0).num, 3);
    });
}

}  // namespace
