// What the home screen hears of other places.
#include "SampleGame.h"
#include "net/api/Board.h"
#include "net/api/Guild.h"
#include "net/api/Home.h"
#include "net/api/Raid.h"
#include "net/api/Zenbel.h"
#include "sample/Calendar.h"

using namespace Orvane;

namespace {

struct SampleNotice : SampleGame {
    ApiHomePolling::Replace Hear() {
        ApiHomePolling news;
        EXPECT_EQ(Send(news), 0);
        return news.response->replace;
    }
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
    Clock::Advance(Sample::Week);
    EXPECT_TRUE(Hear().zenbel.is_food_shortage);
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
    Visit<ApiRaidGeteventinfo>();
    EXPECT_FALSE(Hear().raid.flg_creator_result);
}

// The fair's second week brings missions of its own, which are uncovered once.
TEST_F(SampleNotice, WhatIsHiddenIsShownInItsWeek) {
    play.server.announcesMissions = true;
    const int64_t fair = Clock::UnixSeconds() / (2 * Sample::Week) * 2 * Sample::Week + 2 * Sample::Week;
    ApiBoardHiddenrelease show;
    show.request.board_mission_ids = {501, 500};
    Clock::StopAt(fair + 60);
    EXPECT_FALSE(Hear().board_mission_notice_list.at(2).is_hidden_released);
    EXPECT_NE(Send(show), 0);
    Clock::StopAt(fair + Sample::Week + 60);
    EXPECT_TRUE(Hear().board_mission_notice_list.at(2).is_hidden_released);
    Visit(show);
    EXPECT_FALSE(Hear().board_mission_notice_list.at(2).is_hidden_released);
}

// The others alone need most of the week.
TEST_F(SampleNotice, TheGuildGetsOnWithItsMissions) {
    auto look = [this] {
        ApiGuildMissionboard board;
        EXPECT_EQ(Send(board), 0);
        return board.response->replace.board_mission_list.at(0).missions;
    };
    auto hear = [this] {
        ApiHomeNotice news;
        EXPECT_EQ(Send(news), 0);
        return news.response->replace.guild_mission_reward_exists;
    };
    play.server.announcesMissions = true;
    const int64_t week = Clock::UnixSeconds() / Sample::Week * Sample::Week + Sample::Week;
    Clock::StopAt(week + 60);
    EXPECT_LT(look().at(1).progress, 5u);
    EXPECT_FALSE(hear());
    Clock::StopAt(week + Sample::Week * 3 / 4);
    EXPECT_TRUE(hear());
    const auto missions = look();
    EXPECT_TRUE(missions.at(1).new_achieved);
    EXPECT_EQ(missions.at(0).progress, 1u);
    EXPECT_FALSE(look().at(1).new_achieved) << "it has been seen";
    EXPECT_FALSE(hear());
}
