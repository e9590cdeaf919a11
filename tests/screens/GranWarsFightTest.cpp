// A round of the guild war: its map, its people, and blows as they fall.
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/api/GranWars.h"
#include "sample/Game.h"
#include "sample/People.h"
#include "scenes/GranSkillDialog.h"
#include "scenes/GranWarsFightHeader.h"
#include "scenes/GranWarsFightMap.h"
#include "scenes/GranWarsFightTeamList.h"
#include "scenes/GranwarsBattleResultDL.h"
#include "screens/granwars/GranWarsFightSceneScript.h"
#include "screens/menus/BottomMenu.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Guild.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::GranWarsFightMap;
namespace Header = UIElement::GranWarsFightHeader;
namespace Lists = UIElement::GranWarsFightTeamList;
using War = Data::GlobalGranWarsData;

namespace {

// In seconds: a whole number of days and twenty hours, so the stopped clock shows 20:00 UTC. Times
// in the tests are counted from here, such as the end of the phase at `Now + 500`.
constexpr int64_t Now = 1'767'225'600 + 20 * 3600;
// `Self` is the first own party that `Fill` makes: 0 + 21 + 0 = 21, "Neighbour 1" in force 1.
constexpr uint32_t OwnTeam = 5, RivalTeam = 9, Self = 21;

// Prepares a round that a test may change before it opens the scene. The server's handlers read
// `round` when a request comes, not when they are registered, so later changes are sent as well.
struct GranWarsFight : testing::Test {
    ApiGranwarsfightperiodFightinfo::Replace round;

    GranWarsFight() {
        // Stops a clock that is shared by the whole program, which is why the destructor sets it
        // running again.
        Clock::StopAt(Now);
        round.phase_end_date = uint32_t(Now + 500);
        round.own_team = Team(OwnTeam, "The Lanterns");
        round.enemy_team = Team(RivalTeam, "The Kettles");
        // The last argument is added to the member ids. Own Morva are 1 to 3 and own parties 21 to
        // 29; the rivals are 101 to 103 and 121 to 129.
        Fill(round.own_team_morvas, round.own_team_parties, 0);
        Fill(round.enemy_team_morvas, round.enemy_team_parties, 100);
        round.own_team_statistics.present = round.enemy_team_statistics.present = true;
        round.own_team_statistics.total_get_point = 12;
        round.enemy_team_statistics.total_get_point = 7;
        round.attack_remain = 2;
        round.attack_remain_max = 3;
        round.time_limit = 600;
        play.server.Change([this](Sample::Game& game) {
            // Sends a copy of the whole round each time and marks the copy as present, so tests
            // need not set that flag in `round` themselves.
            game.On<ApiGranwarsfightperiodFightinfo>([this](auto*, const auto&, ApiGranwarsfightperiodFightinfo::Response& reply) {
                reply.replace = round;
                reply.replace.present = true;
            });
            // Built from the same round, so both phases show the same teams and people. Scores and
            // remaining attacks are not part of this reply.
            game.On<ApiGranwarsfightperiodFormationinfo>([this](auto*, const auto&, ApiGranwarsfightperiodFormationinfo::Response& reply) {
                auto& replace = reply.replace;
                replace.present = true;
                replace.phase_end_date = round.phase_end_date;
                replace.party_member_number_max = 4;
                replace.own_team = round.own_team;
                replace.enemy_team = round.enemy_team;
                replace.own_team_morvas = round.own_team_morvas;
                replace.enemy_team_morvas = round.enemy_team_morvas;
                replace.own_team_parties = round.own_team_parties;
                replace.enemy_team_parties = round.enemy_team_parties;
            });
            // Grants the wish by naming the player as the one who stands at the force asked for.
            // It keeps nothing, so a later request starts afresh.
            game.On<ApiGranwarsfightperiodWishrequest>([](auto*, const auto& request, ApiGranwarsfightperiodWishrequest::Response& reply) {
                reply.replace.present = true;
                reply.replace.own_team_force_positions = {{Self, request.force_number}};
            });
        });
    }
    ~GranWarsFight() override { Clock::Run(); }

    static NwoGranWarsTeam Team(uint32_t id, const char* name) {
        NwoGranWarsTeam team;
        team.team_id = id;
        team.team_number = 1;
        team.guild_name = name;
        team.guild_frame = GUILDEMBLEM::Default_EmblemFlame;
        team.guild_emblem = GUILDEMBLEM::Default_EmblemMark;
        return team;
    }

    // Three Morva from 1, nine parties from 21: those of the other team behind a hundred.
    static void Fill(List<NwoGranWarsFightMorvaMember>& morvas, List<NwoGranWarsFightPartyMember>& parties, uint32_t first) {
        // Each Morva has a face and a giant of its own within the team. Parties share the three
        // faces in turn, so a face alone does not tell a party from a Morva.
        constexpr uint32_t Faces[] = {10000201, 10000300, 10000600}, Giants[] = {50001400, 50001500, 50001600};
        for (uint32_t i = 0; i < 3; ++i) {
            NwoGranWarsFightMorvaMember& morva = morvas.emplace_back();
            morva.user_profile.name = "Morva " + std::to_string(i + 1);
            morva.user_profile.present = true;
            morva.user_profile.avator_character_id = Faces[i];
            morva.main_core_character_id = Giants[i];
            morva.team_member_id = first + i + 1;
            morva.party_rank = 5 + i;
            morva.main_core_remain_point = 10;
            morva.law_core_remain_point = morva.chaos_core_remain_point = 5;
            morva.morva_status = uint32_t(MorwaStatus::AllCoreAlived);
        }
        // Deals the parties out to the three forces in turn. Index 4 is "Neighbour 5" in force 4 %
        // 3 + 1 = 2, with the id 125 among the rivals; force 2 thus holds 122, 125 and 128.
        for (uint32_t i = 0; i < 9; ++i) {
            NwoGranWarsFightPartyMember& party = parties.emplace_back();
            party.user_profile.name = "Neighbour " + std::to_string(i + 1);
            party.user_profile.present = true;
            party.user_profile.avator_character_id = Faces[i % 3];
            party.team_member_id = first + 21 + i;
            party.force_number = i % 3 + 1;
            party.party_rank = i + 2;
            party.party_remain_point = 5;
            party.party_status = uint32_t(PartyStatus::AllSideAlive);
        }
    }

    // What the own blow has left of somebody is still to be filled in.
    War& Strike(const auto& struck) {
        // Takes a party or a Morva, as `GranWarsPlayerData` can be made from either. It sets the
        // state of somebody who returns from a battle, but does not enter the scene: the caller
        // fills in the result and then goes there.
        play.ComeHome();
        StartDownloads(play);
        War& war = *Global::localData().dataGranWars;
        war.SetCurrentRoundAndPhase(3, War::PhaseFight);
        war.selfTeamMemberId = Self;
        war.attackTeamId = RivalTeam;
        war.attackTeamMemberId = struck.team_member_id;
        // Copies the struck one as it is now. Lower its points in `round` after this call, or the
        // record from before the battle would already show the damage.
        war.beforeTheBattleData = std::make_shared<GranWarsPlayerData>(struck, 3, false, Self);
        war.battleResultData.present = true;
        return war;
    }
    void Open(War::PhaseType phase) {
        // Changes to `round` must be made before this, because entering the scene asks the server
        // for it.
        play.ComeHome();
        StartDownloads(play);
        War& war = *Global::localData().dataGranWars;
        war.SetCurrentRoundAndPhase(3, phase);
        war.selfTeamMemberId = Self;
        play.GoTo(SCENES::GranWarsFight);
    }
    void Look(const std::string& name) {
        play.Wait(1);
        play.Picture(name);
    }
    // Where it stands on the screen, from 0 to 1; the rivals' are those from 3.
    float FindForce(int copy) {
        // Copies 0 to 2 are the own forces and 3 to 5 the rivals', so rival force 2 is copy 4. The
        // result is the centre divided by the width of the screen: below 0 it lies off to the
        // left, above 1 off to the right.
        const SceneObject& force =
            *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::GranWarsFightMap)->GetObject(Btn_uiGvGArrangement01_Force, copy);
        return force.GetWorldMatrix().TransformPoint(force.GetRect().Center()).x / GetScreen(play.client->world).size.x;
    }
    float GetListPosition() const {  // the list of a force's people: 1 at its first one, 0 at its last
        return Global::sceneController()
            .FindSceneBase<UISceneBase>(SCENES::GranWarsFightTeamList)
            ->GetElement(Lists::ScrRect_Panel_View)
            .GetComponent<ScrollRect>()
            ->GetNormalizedPosition()
            .y;
    }

    // Declared after `round` and so destroyed before it: the server's handlers hold `this` and
    // read `round` as long as they live.
    Play play;
};

}  // namespace

TEST_F(GranWarsFight, ShowsBothSidesAndWhoCanBeAttacked) {
    // Indexes 1 and 4 are "Neighbour 2" and "Neighbour 5", both in force 2, so the list opened
    // below has one who has fallen and one who is half standing.
    round.enemy_team_parties[1].party_status = uint32_t(PartyStatus::AllDestroyed);
    round.enemy_team_parties[1].party_remain_point = 0;
    round.enemy_team_parties[4].party_status = uint32_t(PartyStatus::LawSideAlive);
    round.enemy_team_parties[4].battle_finish_time = Now + 300;
    round.enemy_team_morvas[2].morva_status = uint32_t(MorwaStatus::SubCoreDestroyed);
    Open(War::PhaseFight);
    play.Wait(0.4f);
    play.Picture("war-card");
    // Tapped while the round is still being introduced, so it must do nothing and leave the first
    // tab chosen.
    play.Tap("Teams");
    play.Wait(0.2f);
    EXPECT_EQ(UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()->bottomMenu->currentTabIndex, 0)
        << "it is still being introduced";
    // Long enough for the introduction to end; until then the map does not take taps.
    play.Wait(20);
    Look("war-map");
    EXPECT_EQ(play.Text(Header::TxtLabel_AllyTeamSet_ScoreNum), "12");
    play.Tap(Btn_uiGvGArrangement01_Force, 4);
    Look("war-force");
    play.Sees("Neighbour 2");
    play.SeesNot("Our Side");  // beside their list
    for (int row : {0, 1}) EXPECT_EQ(play.Text(Lists::TxtLabel_Force_InForce_1, row), std::to_string(row + 1));
    // The list covers the right part of the screen, so the map has to bring the chosen force into
    // the left half.
    EXPECT_LT(FindForce(4), 0.5f) << "the list hides it";
    // Row 0 is the Morva of the force, so row 1 is "Neighbour 2", whose party was destroyed above.
    play.Tap(Lists::Btn_One_Member, 1);
    play.Sees("has already been defeated");
}

TEST_F(GranWarsFight, LeavesTimeToSeeEachGranSkill) {
    Open(War::PhaseFight);
    // A force counts as lit while its button has a child called "Effect".
    auto isLit = [](int force) {
        return Global::sceneController()
                   .FindSceneBase<UISceneBase>(SCENES::GranWarsFightMap)
                   ->GetObject(Btn_uiGvGArrangement01_Force, force)
                   ->Find("Effect") != nullptr;
    };
    // An assertion that ends the test: if force 2 did not light up, the check below would pass
    // without any skill having been shown.
    ASSERT_TRUE(play.Until([&] { return isLit(2); }, 2000));
    play.Wait(1.9f);
    EXPECT_FALSE(isLit(1));
}

TEST_F(GranWarsFight, ShowsTheLandOfThoseWhoseGranSkillsAreTold) {
    using namespace UIElement::GranSkillDialog;
    Open(War::PhaseFight);
    // The own skills are told first and the rivals' after them, so the loop must keep this order.
    for (bool isOwn : {true, false}) {
        const SceneObject& told = *Global::sceneController()
                                       .FindSceneBase<UISceneBase>(SCENES::GranSkillDialog)
                                       ->GetObject(isOwn ? Node_TextSet_Ef : Node_TextSet_RivalEf);
        ASSERT_TRUE(play.Until([&] { return told.IsActive(); }));
        // Takes the middle force of each side, copy 1 or 4. The map must have moved so that its
        // centre lies on the screen while the text is shown.
        const float middle = FindForce(isOwn ? 1 : 4);
        EXPECT_TRUE(middle > 0 && middle < 1) << isOwn;
    }
}

TEST_F(GranWarsFight, MarksForcesThatHaveFallen) {
    constexpr uint32_t Fallen = 2;
    NwoGranWarsFightMorvaMember& morva = round.enemy_team_morvas[Fallen - 1];
    morva.morva_status = uint32_t(MorwaStatus::MainCoreDestroyed);
    morva.main_core_remain_point = morva.law_core_remain_point = morva.chaos_core_remain_point = 0;
    // A force has fallen when its Morva and all its parties are destroyed, so 122, 125 and 128 go
    // together with the Morva 102.
    for (NwoGranWarsFightPartyMember& party : round.enemy_team_parties)
        if (party.force_number == Fallen) party.party_status = uint32_t(PartyStatus::AllDestroyed), party.party_remain_point = 0;
    Open(War::PhaseFight);
    play.Wait(20);
    play.Tap("Teams");
    Look("war-forces");
    // Reads the transparency of the group itself; anything below full opacity counts as dim.
    auto isDim = [](uint64_t mark, int copy) {
        return Global::sceneController()
                   .FindSceneBase<UISceneBase>(SCENES::GranWarsFightTeamList)
                   ->GetObject(mark, copy)
                   ->Get<Graphic>()
                   ->color.a < 1;
    };
    for (int copy : {0, 1, 2}) {
        EXPECT_FALSE(isDim(Lists::AnimGrp_OwnForces_OwnForce, copy)) << copy;
        // Force numbers begin at 1 and copies at 0, so the fallen force 2 is copy 1. The own side
        // is checked as well, lest the mark land on both.
        EXPECT_EQ(isDim(Lists::AnimGrp_RivalForces_RivalForce, copy), copy == 1) << copy;
    }
}

TEST_F(GranWarsFight, ShowsAllForcesAgainAfterOne) {
    Open(War::PhaseResult);
    play.Wait(4);
    play.Tap("Map");
    play.Wait(1);
    play.Tap(Btn_uiGvGArrangement01_Force, 5);
    play.Wait(1);
    // Moves the list towards its end, so that the next force would open at the wrong place if it
    // took the position over.
    play.Drag(Lists::ScrRect_Panel_View, {0, 300});
    play.Wait(1);
    EXPECT_LT(GetListPosition(), 0.5f);
    play.Tap(Lists::Btn_Panel_ArrowR);
    play.Wait(1);
    EXPECT_GT(GetListPosition(), 0.5f) << "the next one begins with its Morva";
    play.Tap(Lists::Btn_Panel_ArrowL);
    play.Wait(1);
    // With a single force in view the map is drawn closer, and the first rival force has left the
    // screen on the left.
    EXPECT_LT(FindForce(3), 0);
    // All rivals are in view when the first of them, copy 3, is past the left edge and the last,
    // copy 5, is before the right one.
    const auto seesAll = [this] { return FindForce(3) > 0 && FindForce(5) < 1; };
    play.Tap("Map");
    play.Wait(1);
    EXPECT_TRUE(seesAll());
    play.Drag(ScrRect_uiGvGArrangement01_MapScroll, {-600, 0});
    play.Wait(1);
    EXPECT_TRUE(seesAll()) << "nobody stands beyond the rivals";
    // One wide screen and one narrower, about 2.2 to 1 and 1.8 to 1, since the view of all forces
    // has to be fitted to the shape of the window.
    for (const Vector2 size : {Vector2{2400, 1080}, Vector2{1280, 720}}) {
        GetScreen(play.client->world).size = size;
        play.Wait(1);
        EXPECT_TRUE(seesAll()) << size.x;
    }
}

TEST_F(GranWarsFight, SaysWhoseSideIsSeenAlsoAfterADrag) {
    Open(War::PhaseFormation);
    play.Wait(4);
    play.Drag(ScrRect_uiGvGArrangement01_MapScroll, {-900, 0});
    auto* map = Global::sceneController()
                    .FindSceneBase<UISceneBase>(SCENES::GranWarsFightMap)
                    ->GetElement(ScrRect_uiGvGArrangement01_MapScroll)
                    .GetComponent<ScrollRect>();
    // Four frames, ending at 0.4. After this to and fro the message and the button must agree that
    // the rivals' side is seen.
    for (float place : {0.3f, 0.4f, 0.3f, 0.4f}) {  // a finger trembles between them
        map->SetNormalizedPosition({place, 0});
        // Keeps the map in motion during each of these frames, as a finger's drag would.
        map->velocity.x = 100;
        play.Frame();
    }
    play.Sees("Rival positions stay hidden");
    play.Wait(1);
    play.SeesNot("Their Side");
    play.Tap("Our Side");
    play.Wait(1);
    EXPECT_GT(FindForce(0), 0);
    play.Sees("Place your team");
}

TEST_F(GranWarsFight, TellsThatSomebodyElseWasFaster) {
    Open(War::PhaseFight);
    play.Wait(20);
    play.Tap(Btn_uiGvGArrangement01_Force, 4);
    play.Wait(1);
    play.Tap(Lists::Btn_One_Member, 1);
    play.Wait(1);
    play.Sees("Attack This Opponent?");
    play.Picture("war-confirm");
    auto& data = Global::sceneController().FindSceneBase<GranWarsFightSceneScript>(SCENES::GranWarsFight)->uiData;
    // Brings the news of a fall to the open scene as a copy of the record in which only the status
    // differs.
    const auto fall = [&](uint32_t number, PartyStatus status) {
        GranWarsPlayerData news = *data.GetTeamData(false, number);
        news.partyStatus = status;
        data.DoUpdatePlayerDataBySource(true, news);
        play.Wait(1);
    };
    // 125 belongs to the same force as 122, whose dialog is open. Its fall may change the list but
    // must not disturb the question.
    fall(125, PartyStatus::AllDestroyed);  // stands beside them
    play.SeesNot("has already been defeated");
    fall(122, PartyStatus::AllDestroyed);
    play.Sees("has already been defeated");
    play.Picture("war-too-late");
    play.Tap("Close");
    play.Sees("Neighbour 2");
}

TEST_F(GranWarsFight, LeadsFromAMorvasPartyBackToTheMorva) {
    play.server.Change([this](Sample::Game& game) {
        // The fixture has no answer for this request. The giant is taken from the first rival
        // Morva, the one whose button is tapped below.
        game.On<ApiGranwarsfightperiodMorvainfo>([this](auto*, const auto&, ApiGranwarsfightperiodMorvainfo::Response& reply) {
            reply.replace.present = reply.replace.morva_info.present = reply.replace.morva_party.present = true;
            reply.replace.morva_info.main_core_param.character_id = int32_t(round.enemy_team_morvas[0].main_core_character_id);
        });
    });
    Open(War::PhaseFormation);
    play.Wait(4);
    play.Tap("Teams");
    play.Wait(1);
    {
        // Holds the reply back until the block ends, so that the second tap comes while the first
        // is still waiting for it.
        Sample::Hold late(play.server, "/api/granwarsfightperiod/morvainfo");
        play.Tap(Lists::Btn_Neighbour_BtnInfo_3, 0);
        play.Frames(5);
        play.Tap(Lists::Btn_Neighbour_BtnInfo_3, 0);  // once is enough
        play.Frames(5);
    }
    // Going to the party and back twice shows that the way back does not wear out. The single
    // `Back` after it must reach the teams, which a second dialog from the double tap would
    // prevent.
    for (int visit = 0; visit < 2; ++visit) {
        play.Wait(1);
        play.Tap("Party");
        play.Wait(1);
        play.Back();
    }
    Look("war-morva-again");
    play.Back();
    play.Sees("Rival Team");
}

TEST_F(GranWarsFight, LetsPlayersChooseWhereTheyStand) {
    Open(War::PhaseFormation);
    play.Wait(4);
    Look("war-formation");
    // An own force, at which the player does not stand yet, so there is nothing to step back from.
    play.Tap(Btn_uiGvGArrangement01_Force, 1);
    play.SeesNot("Step Back");
    // Sends the wish, and the handler in the fixture names the player at this force. That answer
    // is what turns the button into "Step Back".
    play.Tap("Stand Here");
    play.Sees("Step Back");
    Look("war-stand");
    play.Back();
    play.Tap("Teams");
    Look("war-teams-both");
    play.Sees("Rival Team");
    play.Back();
    play.Sees("Place your team");
}

TEST_F(GranWarsFight, EndsInAResult) {
    // Set before `Open`, as the scene gets these numbers with the round. The total of 350 is
    // looked for once the result has given way to the score.
    round.ranking_score = 120;
    round.total_ranking_score = 350;
    round.result_evaluate.present = true;
    round.result_evaluate.consecutive_wins = 3;
    round.result_evaluate.tough_enemies = 1;
    Open(War::PhaseResult);
    Look("war-result");
    play.Sees("Victory");
    play.Wait(4);
    play.Picture("war-score");
    play.Sees("350");
    play.Wait(5);
    play.Sees("Your Team");
}

TEST_F(GranWarsFight, ShowsTheEndWhenThePhaseEndedDuringTheOwnBattle) {
    round.enemy_team_parties[0].party_status = uint32_t(PartyStatus::AllDestroyed);
    const uint32_t struck = round.enemy_team_parties[0].team_member_id;
    play.ComeHome();
    StartDownloads(play);
    War& war = *Global::localData().dataGranWars;
    war.SetCurrentRoundAndPhase(3, War::PhaseResult);
    // A record that is blank but for its id. The status checked at the end is the one in `round`,
    // so the server's news must hold against this leftover.
    war.beforeTheBattleData = std::make_shared<GranWarsPlayerData>();
    war.beforeTheBattleData->teamMemberId = struck;
    war.battleResultData.present = true;
    play.GoTo(SCENES::GranWarsFight);
    const auto& data = Global::sceneController().FindSceneBase<GranWarsFightSceneScript>(SCENES::GranWarsFight)->uiData;
    EXPECT_EQ(data.GetTeamData(false, struck)->partyStatus, PartyStatus::AllDestroyed);
}

TEST_F(GranWarsFight, ShowsWhatTheOwnBlowHasDone) {
    // Index 6 is the member 127 in force 6 % 3 + 1 = 1, after 121 and 124. Its place at the end is
    // what makes the list scroll in the last check.
    NwoGranWarsFightPartyMember& struck = round.enemy_team_parties[6];  // the last one of their force
    War& war = Strike(struck);
    war.battleResultData.party_point = 2;
    war.battleResultData.status = uint32_t(PartyStatus::AllSideAlive);
    // The blow took 2 of 5 points, so the server now says 3, while the record from before the
    // battle, made in `Strike`, still says 5.
    struck.party_remain_point = 3;
    play.GoTo(SCENES::GranWarsFight);
    play.Sees("A hit!");  // nobody has fallen
    play.Wait(0.7f);
    play.Picture("look-strike");
    play.SeesNot("A hit!");
    const auto& data = Global::sceneController().FindSceneBase<GranWarsFightSceneScript>(SCENES::GranWarsFight)->uiData;
    play.Wait(0.4f);
    // Once the overlay has gone, the old 5 points stay for a moment and change to 3 within the
    // next 0.2 seconds. A change in the timing of the scene will show here first.
    EXPECT_EQ(data.GetTeamData(false, struck.team_member_id)->partyRemainPoint, 5u) << "the map is seen before it is hit";
    play.Wait(0.2f);
    EXPECT_EQ(data.GetTeamData(false, struck.team_member_id)->partyRemainPoint, 3u);
    Look("look-struck");
    // The score is the server's 12, to which the points of the blow are not added once more.
    EXPECT_EQ(play.Text(Header::TxtLabel_AllyTeamSet_ScoreNum), "12");
    EXPECT_LT(GetListPosition(), 0.5f);
}

// Many guilds have the same giants.
TEST_F(GranWarsFight, ShowsWhoseMorvaWasStruck) {
    NwoGranWarsFightMorvaMember& struck = round.enemy_team_morvas[0];
    War& war = Strike(struck);
    war.battleResultData.main_core_point = 4;
    war.battleResultData.status = uint32_t(MorwaStatus::SubCoreDestroyed);
    play.GoTo(SCENES::GranWarsFight);
    play.Sees("-4");
    play.Wait(0.7f);
    play.Picture("look-strike-morva");
    // The face comes from the player's own character, as the giant would not tell whose Morva it
    // is.
    const std::string face(Accessor::Character[struck.user_profile.avator_character_id].iconTextureName);
    // A `std::function`, since a plain lambda cannot call itself by name. It goes down through the
    // children and stops at inactive objects, so a face that is hidden does not count.
    const std::function<bool(const SceneObject&)> shows = [&](const SceneObject& object) {
        const auto* image = object.Get<Image>();
        return object.IsActive() && ((image && image->sprite && image->sprite->name.find(face) != std::string::npos) ||
                                     std::ranges::any_of(object.GetChildren(), [&](const SceneObject* child) { return shows(*child); }));
    };
    EXPECT_TRUE(shows(*Global::sceneController()
                           .FindSceneBase<UISceneBase>(SCENES::GranwarsBattleResultDL)
                           ->GetObject(UIElement::GranwarsBattleResultDL::Canvas_uiGvGOverlays01)));
}

TEST_F(GranWarsFight, HearsAllThatHappenedWhileItsRoomWasOutOfReach) {
    Open(War::PhaseFight);  // whose room does not know the player yet
    play.Wait(20);
    // Both messages are said before the player is in the room "T5", that of the own team 5. Each
    // takes 2 points from a rival party that has 5, so 3 are left.
    for (const char* number : {"128", "129"})
        Sample::Say(play.server.chat, "T5", Sample::FirstPerson, Now + 5, "News", 5,
                    R"({"effectType":9,"roundNumber":3,"teamId":9,"partyStatus":2,"point":2,"teamMemberId":)" + std::string(number) + "}");
    // Lets the player into the room only now, so the game has to fetch what was said earlier
    // instead of hearing it live.
    play.server.Change([](Sample::Game& game) { game.server.chat.AddMember(game.players.front().GetNumber(), "T5", "The Lanterns"); });
    const auto& data = Global::sceneController().FindSceneBase<GranWarsFightSceneScript>(SCENES::GranWarsFight)->uiData;
    // Waits for the later message, 129, and then checks 128 without waiting: by then the earlier
    // one must have been heard too.
    EXPECT_TRUE(play.Until([&] { return data.GetTeamData(false, 129)->partyRemainPoint == 3; }, 3000));
    EXPECT_EQ(data.GetTeamData(false, 128)->partyRemainPoint, 3u);
}

TEST_F(GranWarsFight, LeadsToTheLobbyWhenTheRoundIsNoLongerKnown) {
    play.ComeHome();
    War& war = *Global::localData().dataGranWars;
    // The schedule has this round's battle, but its beginning and its end both lie before `Now`.
    war.phaseScheduleList = {{War::PhaseFight, 3, Now - 900, Now - 100, 0}};
    war.SetCurrentRoundAndPhase(3, War::PhaseFight);
    // Asks for the change directly, because the test is to end in the lobby and not in the scene
    // it asks for.
    Global::transitionController().ChangeScene(SCENES::GranWarsFight);
    play.IsAt(SCENES::GranWarsMain);
}

TEST_F(GranWarsFight, TellsWhoeverComesTooLateNothingElse) {
    play.server.Change([](Sample::Game& game) {
        // Takes the place of the fixture's handler for the same request, so the scene gets a
        // refusal instead of a round.
        game.On<ApiGranwarsfightperiodFightinfo>(
            [](auto*, const auto&, auto&) { throw Sample::Refusal{ApiGranwarsfightperiodFightinfo::ERROR_OUT_OF_PHASE}; });
    });
    play.ComeHome();
    Global::localData().dataGranWars->SetCurrentRoundAndPhase(3, War::PhaseFight);
    Global::transitionController().ChangeScene(SCENES::GranWarsFight);
    play.Sees("The Battle phase has ended.");
    Look("war-refused");
    // The scene's own introduction must not begin behind the message.
    play.SeesNot("Gran Skills");
    play.Tap("Confirm");
    play.IsAt(SCENES::GranWarsMain);
}

TEST_F(GranWarsFight, GoesOnWithWatchingInTheLobbyAlone) {
    play.server.Change([this](Sample::Game& game) {
        // Watching uses a request of its own, which the fixture does not answer. The teams and the
        // end of the phase are enough here.
        game.On<ApiGranwarswatchFightinfo>([this](auto*, const auto&, ApiGranwarswatchFightinfo::Response& reply) {
            reply.replace.present = true;
            reply.replace.phase_end_date = round.phase_end_date;
            reply.replace.own_team = round.own_team;
            reply.replace.enemy_team = round.enemy_team;
        });
    });
    play.ComeHome();
    StartDownloads(play);
    War& war = *Global::localData().dataGranWars;
    // Two ways to leave: a jump to another scene and the step back to the lobby. Both have to end
    // the watching, or the next battle would be entered as a spectator.
    for (uint32_t next : {SCENES::Home, SCENES::GranWarsMain}) {
        // Set anew in each pass, because leaving the scene has taken the flag down.
        war.SetCurrentRoundAndPhase(3, War::PhaseFight);
        war.isUseingWatch = true;
        play.GoTo(SCENES::GranWarsFight);
        play.Wait(1);
        if (next == SCENES::Home) play.GoTo(next);
        else play.Back();
        play.IsAt(next);
        EXPECT_FALSE(war.isUseingWatch);
    }
    // The last pass ends in the lobby, which must still show the watched teams although the flag
    // is down.
    play.Sees("Team B");
}
