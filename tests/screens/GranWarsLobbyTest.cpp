// The guild war's lobby: entries, rounds and others' wars.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "net/api/GranWars.h"
#include "sample/Game.h"
#include "scenes/GranWarsCommonMenu.h"
#include "scenes/GranWarsCommonMenuTeamList.h"
#include "tables/Guild.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::GranWarsCommonMenu;
using War = Data::GlobalGranWarsData;

namespace {

constexpr int64_t Now = 1'767'225'600 + 20 * 3600;

struct GranWarsLobby : testing::Test {
    ApiGranwarscommonMenu::Replace menu;
    List<NwoGranWarsEntryTeam> teams;

    GranWarsLobby() {
        Clock::StopAt(Now);
        menu.event_id = 7;
        menu.round_number_max = 5;
        menu.guild_match_opened = menu.single_match_opened = menu.can_entry_guild_team = true;
        Begin(War::PeriodEntry);
        NwoGranWarsEntryTeam team;
        team.guild_name = "The Lanterns";
        team.team_number = 1;
        team.guild_frame = GUILDEMBLEM::Default_EmblemFlame;
        team.guild_emblem = GUILDEMBLEM::Default_EmblemMark;
        for (const char* name : {"Wren", "Marrow"}) {
            NwoGranWarsUserProfile& person = team.member_list.emplace_back();
            person.name = name;
            person.rank = 30;
            person.avator_character_id = 10000201;
            person.last_login_at = Now - 7200;
        }
        teams = {team, team};
        teams[1].team_number = 2;
        play.server.Change([this](Sample::Game& game) {
            game.On<ApiGranwarscommonMenu>([this](auto*, ApiGranwarscommonMenu::Response& reply) {
                reply.replace = menu;
                reply.replace.present = true;
            });
            game.On<ApiGranwarsentryperiodTeamlist>([this](auto*, ApiGranwarsentryperiodTeamlist::Response& reply) {
                reply.replace.present = true;
                reply.replace.team_list = teams;
            });
            game.On<ApiGranwarsentryperiodGuildteamentry>([](auto*, const auto&, ApiGranwarsentryperiodGuildteamentry::Response& reply) {
                reply.replace.present = true;
                reply.replace.entry_team_type = 1;
            });
        });
    }
    ~GranWarsLobby() override { Clock::Run(); }

    void Begin(War::PeriodType period) {
        menu.period = period;
        menu.period_schedule_list = {{uint32_t(period), Now - 100, Now + 3600, 0}};
    }
    void Look(const std::string& name) {
        play.Wait(1);
        play.Picture(name);
    }
    void Open() {
        play.ComeHome();
        play.GoTo(SCENES::GranWarsMain);
    }

    Play play;
};

}  // namespace

TEST_F(GranWarsLobby, LetsPlayersJoinATeam) {
    Open();
    Look("war-entry");
    play.Tap(Btn_JoinSet_GuildEntry);
    Look("war-teams");
    play.Tap(UIElement::GranWarsCommonMenuTeamList::Btn_Content_JoinBrigade, 1);
    Look("war-members");
    play.Sees("Marrow");
    play.Tap("Join");
    play.Sees("You have joined the team.");
    EXPECT_TRUE(Global::localData().dataGranWars->isEntry);
}

TEST_F(GranWarsLobby, ShowsHowRoundsStand) {
    Begin(War::PeriodFight);
    menu.entry_team_type = 1;
    menu.phase_schedule_list = {{War::PhaseResult, 1, Now - 50, Now + 900, 0}, {War::PhaseFight, 2, Now - 50, Now + 900, 0}, {War::PhaseFormation, 3, Now - 50, Now + 60, 100}};
    Open();
    Look("war-rounds");
    EXPECT_EQ(play.Text(TxtLabel_Round_State, 0), "Results");
    EXPECT_EQ(play.Text(TxtLabel_Round_State, 1), "Battle");
    EXPECT_EQ(play.Text(TxtLabel_Round_State, 2), "Preparing");
    play.Tap(Btn_Content_Round, 3);
    play.Sees("This round is not open yet.");
}

TEST_F(GranWarsLobby, LeadsHomeWhenThereIsNoWar) {
    play.server.Change([](Sample::Game& game) {
        game.On<ApiGranwarscommonMenu>([](auto*, auto&) { throw Sample::Refusal{ApiGranwarscommonMenu::ERROR_EVENT_IS_NOT_HELD}; });
    });
    play.ComeHome();
    Global::transitionController().ChangeScene(SCENES::GranWarsMain);
    play.Sees("This Guild War has ended.");
    play.Wait(1);
    play.Tap("Confirm");
    play.IsAt(SCENES::Home);
}

TEST_F(GranWarsLobby, EndsWithItsPeriod) {
    Open();
    Clock::Advance(3601);
    play.Sees("The entry period is over.");
}
