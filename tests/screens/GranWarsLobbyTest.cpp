// The guild war's lobby: entries, rounds and others' wars.
#include "InZone.h"
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "net/api/GranWars.h"
#include "sample/Game.h"
#include "scenes/EditPartyTopSubScene.h"
#include "scenes/GranWarsCommonMenu.h"
#include "scenes/GranWarsCommonMenuMemberList.h"
#include "scenes/GranWarsCommonMenuTeamList.h"
#include "scenes/GranWarsPartyContent.h"
#include "scenes/GranWarsRankingList.h"
#include "scenes/GranWarsResult.h"
#include "scenes/GranWarsSetBattleType.h"
#include "scenes/IconSet.h"
#include "screens/granwars/GranWarsMainSceneScript.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "tables/Character.h"
#include "tables/Guild.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::GranWarsCommonMenu;
using War = Data::GlobalGranWarsData;

namespace {

// Drives the guild war's lobby through its screens with a player who taps, waits and reads,
// against a server whose answers are made up here. The fixture stops the clock, keeps menu, teams
// and comrades as plain data, and registers handlers that copy them into a reply when a request
// comes, so a test sets these fields before it opens the war or opens it again. Tests that need
// another answer register a handler of their own first. The checks look at shown text, the scene
// reached, local data or the request sent.
constexpr int64_t Now = 1'767'225'600 + 20 * 3600;

// The handlers hold a pointer to this object, so menu, teams and comrades must outlive the server.
// Members are destroyed in reverse order, and play stands last, so it goes first.
struct GranWarsLobby : testing::Test {
    ApiGranwarscommonMenu::Replace menu;
    List<NwoGranWarsEntryTeam> teams;
    List<NwoGranWarsOrganizeTeamMember> comrades;  // of the team that the player joins

    GranWarsLobby() {
        // Now is 20:00 UTC on 1 January 2026, which in Japan is already 05:00 on 2 January; the
        // ranking test needs that gap. With the clock stopped here, schedules written relative to
        // Now hold whatever day the tests run on.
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
        // Two copies of one team, with the same name and members, told apart by team_number, which
        // is the index plus one.
        teams = {team, team};
        teams[1].team_number = 2;
        play.server.Change([this](Sample::Game& game) {
            game.On<ApiGranwarscommonMenu>([this](auto*, ApiGranwarscommonMenu::Response& reply) {
                // Copied when the request comes, so a later change to menu shows in the next
                // answer, not on a screen that already has one.
                reply.replace = menu;
                reply.replace.present = true;
            });
            game.On<ApiGranwarsentryperiodTeamlist>([this](auto*, ApiGranwarsentryperiodTeamlist::Response& reply) {
                reply.replace.present = true;
                reply.replace.team_list = teams;
            });
            game.On<ApiGranwarsentryperiodGuildteamentry>(
                [this](auto*, const auto& request, ApiGranwarsentryperiodGuildteamentry::Response& reply) {
                    // Team number 2 marks teams[1], and the mark stays, so the next team list
                    // tells the player which team is theirs. at() throws for a number without a
                    // team instead of writing elsewhere.
                    teams.at(request.team_number - 1).own_entry_team = true;
                    reply.replace.present = true;
                    reply.replace.entry_team_type = 1;
                    reply.replace.team_member_list = comrades;
                });
        });
    }
    // The clock is shared by the whole program and must run again, or the next test would start at
    // this one's stopped time.
    ~GranWarsLobby() override { Clock::Run(); }

    // Replaces the whole schedule with one period, open from 100 seconds before Now until 3600
    // after. It alters just the data for the next answer, so call it before Open; the rounds are
    // set apart from it, in phase_schedule_list.
    void Begin(War::PeriodType period) {
        menu.period = period;
        menu.period_schedule_list = {{uint32_t(period), Now - 100, Now + 3600, 0}};
    }
    // The wait lets the screen settle, so that the picture is not taken halfway through a change.
    void Look(const std::string& name) {
        play.Wait(1);
        play.Picture(name);
    }
    // Tests that need StartDownloads in between, or that are not meant to arrive, take these steps
    // by hand.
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
    // Index 1 is the second team, with number 2, so a screen that took the first by mistake would
    // be found out at the cancel button below.
    play.Tap(UIElement::GranWarsCommonMenuTeamList::Btn_Content_JoinBrigade, 1);
    Look("war-members");
    play.Sees("Marrow");
    play.Tap("Join");
    play.Sees("You have joined the team.");
    EXPECT_TRUE(Global::localData().dataGranWars->isEntry);
    play.Wait(1);
    play.Tap("Close");
    play.Wait(1);
    play.Back();
    Look("war-joined");
    play.Tap(UIElement::GranWarsCommonMenuTeamList::Btn_JoinBrigade_BtnCancel, 1);  // the teams are shown as they are now
    play.Sees("The Lanterns");
}

TEST_F(GranWarsLobby, ShowsEachTeamFromItsFirstMember) {
    using namespace UIElement::GranWarsCommonMenuMemberList;
    // Fourteen members make the list long enough to scroll.
    for (NwoGranWarsEntryTeam& team : teams) team.member_list.resize(14, team.member_list.front());
    Open();
    play.Tap(Btn_JoinSet_GuildEntry);
    // The first pass leaves the list dragged away from its top, and the second must still begin at
    // the top for the other team.
    for (int team : {0, 1}) {
        play.Wait(1);
        play.Tap(UIElement::GranWarsCommonMenuTeamList::Btn_Content_JoinBrigade, team);
        play.Wait(1);
        const auto* list =
            UIElementGlobalManager::Instance().GetDuplicateElement(ScrRect_MemberListSet_List, Play::Original).GetComponent<ScrollRect>();
        // A y near 1 is the top of the list; the drag below has to bring it under 0.9, or the next
        // pass would prove nothing.
        EXPECT_GT(list->GetNormalizedPosition().y, 0.9f) << team;
        play.Drag(ScrRect_MemberListSet_List, {0, 300});
        play.Wait(1);
        EXPECT_LT(list->GetNormalizedPosition().y, 0.9f);
        play.Back();
    }
}

TEST_F(GranWarsLobby, CallsEachHeroByTheirPlayersName) {
    // Style 1 gives member 101 and style 2 gives member 102, so the info buttons 0 and 1 below
    // open one comrade of either kind.
    for (uint32_t style : {1, 2}) {
        NwoGranWarsOrganizeTeamMember& comrade = comrades.emplace_back();
        comrade.team_member.present = comrade.team_member.user_profile.present = true;
        comrade.team_member.team_member_id = 100 + style;
        comrade.team_member.user_profile.name = "Barin";
        comrade.battle_style_wish = style;
    }
    constexpr uint64_t firstUnit = UIElement::GranWarsPartyContent::TxtLabel_CharaPanel_CharaText;
    // Static, so that the handlers below can call it without capturing anything; they run later,
    // when the server is asked.
    static constexpr auto fill = [](List<NwoGranWarsPartyMember>& side) {
        NwoGranWarsPartyMember& hero = side.emplace_back();
        hero.character.present = true;
        hero.character.id = 7;
        hero.character.char_id = CHARACTER::EP2_Hero;
        hero.character.level = 10;
        hero.character.rarelity = 3;
    };
    // These answers ignore which member was asked about, so both comrades bring the same hero,
    // once in a party and once beside a Morva.
    play.server.Change([](Sample::Game& game) {
        game.On<ApiGranwarsentryperiodPartyinfo>([](auto*, const auto&, ApiGranwarsentryperiodPartyinfo::Response& reply) {
            reply.replace.present = reply.replace.party_info.present = true;
            fill(reply.replace.party_info.law);
        });
        game.On<ApiGranwarsentryperiodEstimatemorva>([](auto*, const auto&, ApiGranwarsentryperiodEstimatemorva::Response& reply) {
            auto& party = reply.replace.estimate_morva_info;
            reply.replace.present = party.present = true;
            party.leader_army = 1;
            fill(party.law_core_character_list);
        });
    });
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::GranWarsMain);
    play.Tap(Btn_JoinSet_GuildEntry);
    play.Wait(1);
    play.Tap(UIElement::GranWarsCommonMenuTeamList::Btn_Content_JoinBrigade, 0);
    play.Wait(1);
    play.Tap("Join");
    play.Wait(1);
    play.Tap("Close");
    play.Wait(1);
    play.Tap(UIElement::GranWarsSetBattleType::Btn_Member_BtnInfo_1, 0);
    Look("war-comrade");
    EXPECT_EQ(play.Text(firstUnit, 0), "Barin");
    // The icon is used in more than one scene; the key made from the scene and 0 picks the first
    // one on the party's page.
    play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(SCENES::GranWarsPartyContent, 0));
    play.Sees("Destiny");  // the hero, more closely
    play.Wait(1);
    play.Back();
    play.Wait(1);
    play.Back();
    play.Wait(1);
    // This comrade wishes for style 2, the Morva, which must not be called the player's own. Party
    // then leads to the units beside it, filled from law_core_character_list, where the name has
    // to hold as well.
    play.Tap(UIElement::GranWarsSetBattleType::Btn_Member_BtnInfo_1, 1);
    play.Wait(1);
    play.SeesNot("Your Morva");
    play.Tap("Party");
    play.Wait(1);
    EXPECT_EQ(play.Text(firstUnit, 0), "Barin");
}

TEST_F(GranWarsLobby, ShowsHowRoundsStand) {
    Begin(War::PeriodFight);
    // With 1 the player counts as entered with a guild team; the next test leaves this out and is
    // told so.
    menu.entry_team_type = 1;
    // Rounds 1, 2 and 3 stand in different phases at the same moment, so the labels 0, 1 and 2
    // must differ too. round_number_max is 5, but rounds 4 and 5 get no row.
    menu.phase_schedule_list = {{War::PhaseResult, 1, Now - 50, Now + 900, 0},
                                {War::PhaseFight, 2, Now - 50, Now + 900, 0},
                                {War::PhaseFormation, 3, Now - 50, Now + 60, 100}};
    Open();
    Look("war-rounds");
    EXPECT_EQ(play.Text(TxtLabel_Round_State, 0), "Results");
    EXPECT_EQ(play.Text(TxtLabel_Round_State, 1), "Battle");
    EXPECT_EQ(play.Text(TxtLabel_Round_State, 2), "Preparing");
    // Index 3 is round 4, which has no row in the schedule and so must refuse to open.
    play.Tap(Btn_Content_Round, 3);
    play.Sees("This round is not open yet.");
}

TEST_F(GranWarsLobby, PromisesOnlyWhatCanBeWatched) {
    Begin(War::PeriodFight);
    // entry_team_type is left unset, so the player is an onlooker. While round 1 is being prepared
    // they are told that they have not entered; the offer to watch is expected once it is fought.
    menu.phase_schedule_list = {{War::PhaseFormation, 1, Now - 50, Now + 900, 0}};
    Open();
    play.Sees("You have not entered");
    play.GoTo(SCENES::Home);
    // The scene that was open had its answer already. Coming back from Home asks again, and the
    // new phase arrives with that.
    menu.phase_schedule_list = {{War::PhaseFight, 1, Now - 50, Now + 900, 0}};
    play.GoTo(SCENES::GranWarsMain);
    play.Sees("You can still watch.");
}

TEST_F(GranWarsLobby, LeadsHomeWhenThereIsNoWar) {
    play.server.Change([](Sample::Game& game) {
        // Takes the place of the fixture's handler; the refusal has to reach the player as the
        // message that the war has ended.
        game.On<ApiGranwarscommonMenu>([](auto*, auto&) { throw Sample::Refusal{ApiGranwarscommonMenu::ERROR_EVENT_IS_NOT_HELD}; });
    });
    play.ComeHome();
    // Asked of the transition controller directly, as this visit is meant to end at Home rather
    // than in the war.
    Global::transitionController().ChangeScene(SCENES::GranWarsMain);
    play.Sees("This Guild War has ended.");
    play.Wait(1);
    play.Tap("Confirm");
    play.IsAt(SCENES::Home);
}

TEST_F(GranWarsLobby, EndsWithItsPeriod) {
    Open();
    // The entry period ends 3600 seconds after Now, so 3601 is one second past it. The screen must
    // notice by itself, without a tap.
    Clock::Advance(3601);
    play.Sees("The entry period is over.");
}

TEST_F(GranWarsLobby, LetsPlayersEnterAlone) {
    // Filled by the handler when the player confirms, so the checks at the end see what the screen
    // has sent.
    ApiGranwarsentryperiodSingleteamentry::Request entry;
    play.server.Change([&entry](Sample::Game& game) {
        game.On<ApiGranwarsentryperiodSingleteamentryinfo>([](auto*, ApiGranwarsentryperiodSingleteamentryinfo::Response& reply) {
            reply.replace.present = true;
            // Style 2 is recommended, so choosing a party, style 1, has to ask for a confirmation
            // first.
            reply.replace.recommend = 2;
        });
        game.On<ApiGranwarsentryperiodSingleteamentry>(
            [&entry](auto*, const auto& request, ApiGranwarsentryperiodSingleteamentry::Response& reply) {
                entry = request;
                reply.replace.present = true;
                reply.replace.entry_team_type = 2;
            });
    });
    Open();
    play.Tap(Btn_JoinSet_SelfEntry);
    Look("war-choice");
    // The Morva comes first, though a party is entered in the end: going in, selecting and backing
    // out would reveal a title or a choice left behind.
    play.Tap(Btn_uiGvGapplication04_BtnMrv);
    play.Wait(1);
    play.Tap("Select");
    play.Wait(1);
    play.Back();
    play.Sees("Choose a Battle Type");  // no longer the Morva's own title
    play.Wait(1);
    play.Back();
    play.Wait(1);
    play.Tap(Btn_uiGvGapplication04_BtnCharacter);
    Look("war-against-advice");
    play.Tap("Yes");
    Look("war-party");
    play.Tap("Enter");
    play.Wait(1);
    play.Tap("Yes");
    play.Wait(1);
    // 1 is the party, chosen against the advice, not the Morva given up on the way. The answer's
    // entry_team_type of 2 must have become GranWarsEntry::Self in the scene's data.
    EXPECT_EQ(entry.battle_style, 1u);
    EXPECT_EQ(entry.party_number, 1u);
    EXPECT_EQ(Global::sceneController().FindSceneBase<GranWarsMainSceneScript>(SCENES::GranWarsMain)->uiData.entryType,
              GranWarsEntry::Self);
}

TEST_F(GranWarsLobby, LeadsWhoeverHasNoPartyThereAndBack) {
    play.server.Change([](Sample::Game& game) {
        game.On<ApiGranwarsentryperiodTeamlist>(
            [](auto*, auto&) { throw Sample::Refusal{ApiGranwarsentryperiodTeamlist::ERROR_PARTY_NOT_READY}; });
    });
    Open();
    play.Tap(Btn_JoinSet_GuildEntry);
    play.Wait(1);
    play.Tap("Yes");
    play.IsAt(SCENES::EditParty);
    play.Wait(1);
    play.Tap(UIElement::EditPartyTopSubScene::Btn_uipartyTop01_IcomArrowR);  // the screen is there
    play.Wait(1);
    // Back must return to the war that sent the player here, not to Home.
    play.Back();
    play.IsAt(SCENES::GranWarsMain);
}

TEST_F(GranWarsLobby, LeadsWhoeverHasNoMorvaThereAndBack) {
    Open();
    // Emptied once the war is open, so that loading on the way there cannot fill it again.
    Global::localData().morvaPresetList.clear();
    play.Tap(Btn_JoinSet_SelfEntry);
    play.Wait(1);
    play.Tap(Btn_uiGvGapplication04_BtnMrv);
    play.Wait(1);
    // No handler is set for the recommendation here, so the sample game decides whether this extra
    // question comes. The Yes after it answers the offer to go and prepare a Morva.
    if (play.Shows("not the recommended")) play.Tap("Yes");  // the war may need parties more
    play.Wait(1);
    play.Tap("Yes");
    play.IsAt(SCENES::EditRaidPreset);
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::GranWarsMain);
}

TEST_F(GranWarsLobby, TellsWhatTheWarHasBrought) {
    Begin(War::PeriodReward);
    // Three rewards are marked present and are shown one after another: team, place, emblem. The
    // next appears when the one before is closed.
    menu.team_reward = {};
    menu.team_reward.present = true;
    menu.team_reward.guild_name = "The Lanterns";
    menu.team_reward.win_count = 4;
    menu.team_reward.item_list = {{6, 600000001, 30}};
    menu.guild_ranking_reward.present = true;
    menu.guild_ranking_reward.guild_name = "The Lanterns";
    menu.guild_ranking_reward.rank = 2;
    menu.guild_ranking_reward.item_list = {{5, 500000012, 8}};
    menu.guild_emblem_reward_list.present = true;
    NwoGranWarsGuildEmblemReward& emblem = menu.guild_emblem_reward_list.emplace_back();
    emblem.guild_name = "The Lanterns";
    emblem.rank = 2;
    emblem.rewardEmblems.push_back({.picture_id = GUILDEMBLEM::Default_EmblemMark, .frame_id = GUILDEMBLEM::Default_EmblemFlame});
    play.server.Change([](Sample::Game& game) {
        game.On<ApiGranwarscommonRankinginfo>([](auto*, ApiGranwarscommonRankinginfo::Response& reply) {
            reply.replace.present = true;
            reply.replace.end_date = Now;
            // The points fall by integer division: rank 1 has 90000, rank 7 has 12857 and rank 12
            // has 7500.
            for (uint32_t rank = 1; rank <= 12; ++rank)
                reply.replace.top_ranking.push_back(
                    {rank, GUILDEMBLEM::Default_EmblemMark, GUILDEMBLEM::Default_EmblemFlame, "The Lanterns", 90000 / rank});
            // Rank 0 stands for a guild without a place and must read Unranked. Rank 2 comes
            // first, so the arrow leads from The Lanterns to The Wall.
            for (uint32_t rank : {2, 0}) {
                NwoGranWarsRankingGuildData& guild = reply.replace.guild_info.emplace_back();
                guild.rank = rank;
                guild.name = rank == 2 ? "The Lanterns" : "The Wall";
                guild.frame_id = GUILDEMBLEM::Default_EmblemFlame;
                guild.picture_id = GUILDEMBLEM::Default_EmblemMark;
                // The first team has 3 wins and two further counts, 1 and 2, which together make
                // the 3 L expected below, as a draw is put with the losses.
                guild.team_score_list = {{12000, 3, 1, 2}, {500, 0, 0, 6}};
            }
        });
        game.On<ApiGranwarscommonRewardinfo>([](auto*, ApiGranwarscommonRewardinfo::Response& reply) {
            reply.replace.present = true;
            for (uint32_t wins : {5, 3, 1}) reply.replace.team_reward_list.push_back({wins, {{0, 1}, {600000001, wins}, {600001010, 5}}});
        });
    });
    Open();
    Look("war-team-reward");
    // Holding an item's icon must open its description, and Back closes it, or the next tap would
    // meet the dialog. The scene is a parameter because the rewards and the reward list share the
    // icon.
    const auto tellsWhatItIs = [this](uint32_t scene) {
        play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(int(scene), 0));
        EXPECT_TRUE(IconInfoDialogSceneScript::IsActive());
        play.Wait(1);
        play.Back();
        play.Wait(1);
    };
    tellsWhatItIs(SCENES::GranWarsResult);
    play.Tap("Close");
    Look("war-place-reward");
    play.Sees("Rank 2");
    play.Tap("Close");
    Look("war-emblem");
    play.Tap(UIElement::GranWarsResult::Btn_GetSet_btnTouch);
    play.Wait(1);
    {
        // The zone object lives until the closing brace. There Now falls on 2 January, yet the
        // ranking is expected to say 1 January, so printing the local date would fail here.
        const InZone japan("JST-9");
        play.Tap(MessageManager::GetMessage(1912));
        Look("war-ranking");
        play.Sees("2026/01/01");  // there it is the next day already
    }
    play.Sees("3 W / 3 L");  // a draw is no win
    play.Tap(UIElement::GranWarsRankingList::Btn_GuildScorePanel_IcomArrowL);
    play.Sees("The Wall");
    play.Sees("Unranked");
    play.Tap(MessageManager::GetMessage(1913));
    Look("war-rewards");
    play.Sees("Wins: 5");
    tellsWhatItIs(SCENES::GranWarsRewardList);
}

TEST_F(GranWarsLobby, TellsItsStoryBeforeTheRewards) {
    Begin(War::PeriodReward);
    // A scenario id in the answer makes the war begin with a story. The rewards of the same answer
    // have to wait for its end, so their title is looked for before and after the skip.
    menu.playing_scenario_id = 61;
    menu.team_reward.present = true;
    menu.team_reward.item_list = {{6, 600000001, 30}};
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::GranWarsMain);
    Look("war-story");
    EXPECT_FALSE(play.Shows("Guild War Rewards"));
    play.SkipStory();
    play.Sees("Guild War Rewards");
    Look("war-after-story");
}
