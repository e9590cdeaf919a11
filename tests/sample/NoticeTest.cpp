// What the home screen hears of other places.
#include "SampleGame.h"
#include "net/api/Board.h"
#include "net/api/Guild.h"
#include "net/api/Home.h"
#include "net/api/Present.h"
#include "net/api/Raid.h"
#include "net/api/Zenbel.h"
#include "sample/Calendar.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/News.h"
#include "sample/Rivals.h"

using namespace Orvane;

namespace {

// Asks for the home screen's notices after the player, the clock or another screen has changed
// something, and checks which of them appear or fall silent. Hear sends a fresh request and hands
// back the contents of the answer; Visit sends another screen's request, which is often what
// settles a notice. Some tests put the state they need straight into the sample server with
// play.server.Change. The order of calls matters, since one notice is used up by being heard, and
// others wait for a login or for time to pass.
struct SampleNotice : SampleGame {
    ApiHomeNotice::Replace Hear() {
        ApiHomeNotice news;
        // An ASSERT would not compile here, as it returns without a value; a failed request is
        // noted and the contents are read all the same.
        EXPECT_EQ(Send(news), 0);
        return news.response->replace;
    }
    // Thanks to the default argument a request without fields can be named by its type alone,
    // while a prepared one is passed in. It is copied, so whoever wants the answer has to call
    // Send instead.
    template <class Api>
    void Visit(Api api = {}) {
        EXPECT_EQ(Send(api), 0);
    }
};

}  // namespace

TEST_F(SampleNotice, ZenbelCallWhenTheyHaveGrownOrTheBowlIsEmpty) {
    Visit<ApiZenbelGetroominfo>();
    EXPECT_FALSE(Hear().zenbel.is_level_up);
    Clock::Advance(1000);
    EXPECT_TRUE(Hear().zenbel.is_level_up);
    EXPECT_FALSE(Hear().zenbel.is_food_shortage);
    Visit<ApiZenbelGetroominfo>();
    EXPECT_FALSE(Hear().zenbel.is_level_up);
    // The second visit has settled the growth. A week without feeding then empties the bowl, which
    // the 1000 seconds before did not.
    Clock::Advance(Sample::Week);
    EXPECT_TRUE(Hear().zenbel.is_food_shortage);
}

// Elsewhere the game may be closed before anybody has read it.
TEST_F(SampleNotice, WhatIsToldOnceWaitsForALogin) {
    play.server.Change([](Sample::Game& game) {
        Sample::WelcomeWithNews(game);
        game.players.back().state.user_data.rank = 7;
    });
    LogIn();
    EXPECT_FALSE(Hear().review_request);
    // The rank rises from 7 to 8 in the middle of a session, which is not enough yet: the request
    // waits for the next login.
    play.server.Change([](Sample::Game& game) { game.players.back().state.user_data.rank = 8; });
    EXPECT_FALSE(Hear().review_request);
    LogIn();
    auto fight = [this](bool isFighting) {
        play.server.Change([=](Sample::Game& game) {
            Sample::OpenBattle& battle = game.players.back().battle;
            battle.hasBegun = true;
            battle.isOver = !isFighting;
        });
    };
    // A battle that has begun and is not over holds the request back without using it up, so it
    // still comes once fight(false) has marked the same battle as over.
    fight(true);  // they go on with a battle first
    EXPECT_FALSE(Hear().review_request);
    fight(false);
    EXPECT_TRUE(Hear().review_request);
    // Hearing it has spent it, for neither a visit nor a login lies between these two calls.
    EXPECT_FALSE(Hear().review_request);
}

// Only those who have read a page are offered another pass.
TEST_F(SampleNotice, APassIsTalkedOfOnceBeforeItEnds) {
    play.server.Change([](Sample::Game& game) {
        Sample::WelcomeWithNews(game);
        Sample::SellPass(game.players.back(), 10);
        game.players.back().state.user_data.rank = 1;
    });
    LogIn();
    EXPECT_TRUE(Hear().first_notice_list.empty());
    Clock::Advance(8 * 86400);
    LogIn();
    const List<NwoFirstNotice> pages = Hear().first_notice_list;
    // The page is read by its index below, so an empty list must end the test here.
    ASSERT_EQ(pages.size(), 1u);
    ApiHomeReadfirstnotice read;
    read.request.notice_ids = {pages[0].notice_id};
    Visit(read);
    EXPECT_TRUE(Hear().first_notice_list.empty());
}

TEST_F(SampleNotice, TheOwnGiantComesHomeOnce) {
    ApiRaidCreatemorva create;
    create.request.main_core_user_character_id = 1;
    create.request.law_core_user_character_id_list = {1, 2, 3, 4};
    create.request.chaos_core_user_character_id_list = {5, 6, 7, 8};
    Visit(create);
    EXPECT_FALSE(Hear().raid.flg_creator_result);
    Clock::Advance(5 * 3600);
    EXPECT_TRUE(Hear().raid.flg_creator_result);
    // No time passes between this visit and the last question, so it is the visit that silences
    // the notice.
    Visit<ApiRaidGeteventinfo>();
    EXPECT_FALSE(Hear().raid.flg_creator_result);
}

TEST_F(SampleNotice, TheHuntCallsWhileItsMissionsAreOpen) {
    EXPECT_TRUE(Hear().raid_battle_special);
    Visit<ApiRaidGeteventinfo>();
    // With these seven marked as rewarded the call stops. The test does not take them back, so
    // after four weeks the game itself must no longer count them.
    play.server.Change([](Sample::Game& game) { game.players.back().raids.rewarded = {0, 1, 2, 3, 4, 5, 6}; });
    EXPECT_FALSE(Hear().raid_battle_special);
    Clock::Advance(4 * Sample::Week);
    EXPECT_TRUE(Hear().raid_battle_special) << "a new season brings them back";
}

// The fair's second week brings missions of its own, which are uncovered once.
TEST_F(SampleNotice, WhatIsHiddenIsShownInItsWeek) {
    play.server.announcesMissions = true;
    // Rounds down to a stretch of two weeks and goes on to the next one. At 5.3 weeks the division
    // gives 2, so the stretch began at week 4 and the fair is taken to start at week 6. The result
    // is later than now even on a boundary.
    const int64_t fair = Clock::UnixSeconds() / (2 * Sample::Week) * 2 * Sample::Week + 2 * Sample::Week;
    ApiBoardHiddenrelease show;
    show.request.board_mission_ids = {501, 500};
    Clock::StopAt(fair + 60);
    EXPECT_FALSE(Hear().board_mission_notice_list.at(2).is_hidden_released);
    // In the first week the release is refused. The same request is accepted a week later.
    EXPECT_NE(Send(show), 0);
    Clock::StopAt(fair + Sample::Week + 60);
    EXPECT_TRUE(Hear().board_mission_notice_list.at(2).is_hidden_released);
    Visit(show);
    // The flag is true while something waits to be uncovered, and false both before its week and
    // after the release.
    EXPECT_FALSE(Hear().board_mission_notice_list.at(2).is_hidden_released);
}

// The others alone need most of the week.
TEST_F(SampleNotice, TheGuildGetsOnWithItsMissions) {
    // Looking is not without effect: it marks achievements as seen and brings their presents. A
    // board that is checked several times must therefore be kept, as boards is below.
    auto look = [this] {
        ApiGuildMissionboard board;
        EXPECT_EQ(Send(board), 0);
        return board.response->replace.board_mission_list;
    };
    auto hear = [this] {
        ApiHomeNotice news;
        EXPECT_EQ(Send(news), 0);
        return news.response->replace.guild_mission_reward_exists;
    };
    // Their share comes as the board says, once.
    auto countPresents = [this] {
        // Counts what lies in the present list by the start of its message. Earlier presents stay
        // in the count, so the numbers below are totals: 1, 4, 8 and 12.
        ApiPresentList presents;
        EXPECT_EQ(Send(presents), 0);
        return std::ranges::count_if(presents.response->replace.present_list, [](const NwoPresent& present) {
            return std::string_view(present.message).starts_with("Guild mission: ");
        });
    };
    play.server.announcesMissions = true;
    const int64_t week = Clock::UnixSeconds() / Sample::Week * Sample::Week + Sample::Week;
    Clock::StopAt(week + 60);
    EXPECT_LT(look().at(0).missions.at(1).progress, 5u);
    EXPECT_FALSE(hear());
    // The multiplication comes first; 42 / 100 on its own would be 0 in whole numbers.
    Clock::StopAt(week + Sample::Week * 42 / 100);
    EXPECT_TRUE(hear());
    const auto boards = look();
    EXPECT_TRUE(boards.at(0).missions.at(1).new_achieved);
    EXPECT_EQ(boards.at(0).missions.at(0).progress, 1u);
    EXPECT_EQ(boards.at(1).missions.at(0).state, 0u) << "the first board comes first";
    EXPECT_FALSE(look().at(0).missions.at(1).new_achieved) << "it has been seen";
    EXPECT_EQ(countPresents(), 1);
    EXPECT_FALSE(hear());
    Clock::StopAt(week + Sample::Week / 2);
    EXPECT_TRUE(hear());
    EXPECT_EQ(look().at(1).missions.at(0).state, 1u);
    // The look at the second board has brought three more to the one from before.
    EXPECT_EQ(countPresents(), 4);

    // The rest waits for a week, or until the player leaves.
    Clock::StopAt(week + Sample::Week + 60);
    // The first visit shows last week's achievement as new and raises the total from 4 to 8. The
    // second finds it seen and adds nothing.
    for (int visit = 0; visit < 2; ++visit) {
        ApiGuildLasttimemissionboard last;
        EXPECT_EQ(Send(last), 0);
        EXPECT_EQ(last.response->replace.board_mission_list.at(1).missions.at(0).new_achieved, visit == 0);
        EXPECT_EQ(countPresents(), 8);
    }
    // Half of the second week is over and nobody has looked at its board. Leaving has to bring its
    // four presents, as many as the first half week gave: 8 + 4 = 12.
    Clock::StopAt(week + Sample::Week * 3 / 2);
    ApiGuildLeave leave;
    leave.request.guild_id = 1;
    Visit(leave);
    EXPECT_EQ(countPresents(), 12);
}

// Whoever founds one does everything alone until somebody has come.
TEST_F(SampleNotice, OnlyThoseInTheGuildGetOnWithItsMissions) {
    const int32_t guild = FoundGuild(NeedAccept);
    Clock::Advance(Sample::Week - 60);
    auto look = [this] {
        ApiGuildMissionboard board;
        EXPECT_EQ(Send(board), 0);
        return board.response->replace.board_mission_list.at(0).missions.at(1);
    };
    // Whoever still waits to be accepted adds nothing, even after nearly a week.
    EXPECT_EQ(look().progress, 0u);
    ApiGuildParticipatependinglist waiting;
    waiting.request.guild_id = guild;
    ASSERT_EQ(Send(waiting), 0);
    const NwoGuildPendingMember first = waiting.response->replace.guild_participate_pending_list.at(0);
    ApiGuildParticipateaccept accept;
    accept.request = {guild, first.user_id};
    Visit(accept);
    // The clock has not moved since the last look, so the progress comes from the new member
    // alone, who is also named as the best.
    EXPECT_GT(look().progress, 0u);
    EXPECT_EQ(look().mvp_user_name, first.user_name);
}

// Once the rewards of a whole week came after it; then a board that had been seen had brought nothing yet.
TEST_F(SampleNotice, GamesOfBeforeGetEachGuildRewardOnce) {
    const int64_t week = Clock::UnixSeconds() / Sample::Week * Sample::Week;
    Clock::StopAt(week + Sample::Week / 2);
    // Kept in the older form: rewards are taken up to the start of this week, and its four first
    // missions are listed as seen though nothing came for them.
    const std::string kept = "{\"takenUntil\":" + std::to_string(week) + ",\"seenWeek\":" + std::to_string(week) + ",\"seen\":[0,1,2,3]}";
    play.server.Change([&](Sample::Game& game) {
        game.players.back().usedParts.erase("guildMissions");
        game.players.back().parts["guildMissions"].text = kept;
    });
    ApiGuildLasttimemissionboard last;
    EXPECT_EQ(Send(last), 0);
    // Last week lies before takenUntil, so it must not pay again. This week's mission still counts
    // as new, although it is in the seen list.
    EXPECT_FALSE(last.response->replace.board_mission_list.at(0).missions.at(0).new_achieved);
    ApiGuildMissionboard board;
    EXPECT_EQ(Send(board), 0);
    EXPECT_TRUE(board.response->replace.board_mission_list.at(0).missions.at(0).new_achieved);
}

// They get no share of this week's rewards, and the board must not promise any.
TEST_F(SampleNotice, WhoJoinsAGuildLateTakesPartInItsNextMissions) {
    play.server.announcesMissions = true;
    const int64_t week = Clock::UnixSeconds() / Sample::Week * Sample::Week + Sample::Week;
    Clock::StopAt(week + Sample::Week * 3 / 4);
    Visit<ApiGuildParticipatinglist>();
    play.server.Change([=](Sample::Game& game) {
        // One minute into the week is already too late for it.
        for (Sample::GuildDeeds& deeds : Sample::GetDeeds(game.players.back())) deeds.joinedAt = week + 60;
    });
    ApiHomeNotice news;
    EXPECT_EQ(Send(news), 0);
    EXPECT_FALSE(news.response->replace.guild_mission_reward_exists);
    // The first round still lies in the week they joined, so their date is after its start. A week
    // later the board starts at week + Sample::Week, which is past week + 60, and they take part.
    for (const bool isLate : {true, false}) {
        ApiGuildMissionboard board;
        EXPECT_EQ(Send(board), 0);
        EXPECT_EQ(board.response->replace.member_join_date > board.response->replace.start_date, isLate);
        Clock::Advance(Sample::Week);
    }
}
