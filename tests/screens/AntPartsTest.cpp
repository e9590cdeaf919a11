// What the courses' top screen shows besides the courses: missions, scores, who comes, and how it went.
#include "Play.h"
#include "assets/FileUtility.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/AntMission.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/api/Ant.h"
#include "sample/Game.h"
#include "scenes/AntBattleResult.h"
#include "scenes/AntMissionDialog.h"
#include "scenes/AntScore.h"
#include "scenes/AntSeriesOfBattleResult.h"
#include "scenes/AntTop.h"
#include "scenes/BonusCardSelect.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/IconSet.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/PartySet.h"
#include "scenes/PrePlayersBattle.h"
#include "screens/ant/AntBattleResultSceneScript.h"
#include "screens/ant/AntMissionDialogSceneScript.h"
#include "screens/ant/AntTopSceneScript.h"
#include "tables/Ant.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;

namespace {

constexpr uint32_t Gems = 100'000'002;

// Fills what the screens show of a party; its members stay as they were read. It also sets
// correction_value and side_priority, so a test that wants others must set them afterwards.
void Dress(NwoAntParty& party, const char* name, uint32_t avatar, uint32_t strength, int32_t rank) {
    party.player_name = name;
    party.avator_character_id = avatar;
    party.strength_value = party.correction_strength_value = strength;
    party.rank = rank;
    party.party_rank = 6;
    party.score = 9876;
    party.side_priority = 1;
    party.correction_value = 100;
}

// A battle agreed with the server, made from the sample's file, which must exist and parse, as
// both results are used unasked. The rival's name has a line break that the screens are expected
// to drop, showing "OldRook", and rank 0 is expected as "Rank -".
ApiAntSetbattledata::Replace Prepare() {
    auto prepared = *JsonMapper::ToObject<ApiAntSetbattledata::Replace>(*ReadFile(ContentFolder() + "/../sample/debug/Ant.json"));
    Dress(prepared.own_party, "Mia", 10000300, 1500, 12);
    Dress(prepared.enemy_party, "Old\nRook", 10000400, 1420, 0);
    // After Dress, which has just put 100 here for both parties.
    prepared.enemy_party.correction_value = 120;
    prepared.battle_id = 7;
    prepared.bonus_card_list = {{2, 1}, {3, 0}};
    return prepared;
}

// Opens single dialogs over a blank scene. The player is only signed in, and the tests hand the
// data to the client themselves. As members are built in order, play comes first and the reference
// to the local data after it.
struct AntParts : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();
    // Gathers what the callbacks say and is never emptied, so it tells their order as well as
    // their number.
    std::string said;
    struct Host : Object, IUsingDetail {
    } host;

    AntParts() { play.SignIn(); }
    // Makes a callback that adds its word when it is called, not now. It keeps the bare pointer,
    // so the word must live as long as the callback, as a literal does.
    std::function<void()> Say(const char* word) {
        return [this, word] { said += word; };
    }
    // Compares the whole text, not its end: "read stamped" needs both callbacks, once each and in
    // this order.
    bool HasSaid(std::string_view words) {
        return play.Until([&] { return said == words; }, 100);
    }
};

// What tells its news step by step comes once, and stays.
void ExpectToStay(Play& play, uint32_t sceneId, uint64_t element, int seconds) {
    const SceneObject* shown = Global::sceneController().FindSceneBase<UISceneBase>(sceneId)->GetElement(element).GetSceneObject();
    float before = 0;
    // Looks once before each frame, 60 times for a second: 4 seconds make 240 looks.
    for (int i = 0; i < 60 * seconds; ++i, play.Frame()) {
        const float now = CombineGroups(*shown).alpha;
        // The opacity with all groups above it counted in. It may rise or stand still; a single
        // drop means that something already shown has faded again.
        ASSERT_GE(now, before) << "in frame " << i;
        before = now;
    }
}

}  // namespace

TEST_F(AntParts, StampsTheMissionsThatABattleAccomplished) {
    using namespace UIElement::AntMissionDialog;
    // Builds one mission as the server sends it; the reward is the same for all of them.
    auto mission = [](uint32_t id, const char* text, uint32_t progress, uint32_t target) {
        return NwoAntMission{.mission_id = id,
                             .target_value = target,
                             .reward_item_id = Gems,
                             .reward_item_num = 10,
                             .message_str = text,
                             .progress = progress};
    };
    ApiAntEventinfo::Response news;
    news.replace.present = true;
    // Not in the order of the rows: the first row is expected to read "9/10", which is mission 1,
    // third in this list. Mission 3 has a target of 0, where a share worked out as progress by
    // target would divide by zero.
    news.replace.mission_list = {mission(0, "", 0, 1), mission(2, "Win 3 battles that Chaos has begun", 3, 3),
                                 mission(1, "Win 10 battles", 9, 10), mission(3, "Look in", 0, 0)};
    ApiAntEventinfo info;
    info.response = &news;
    player.antData.missionData->ApplyEventinfo(info);
    AntMissionDialogSceneScript::OpenAntMissionDialog(&host, Say("read "));
    play.Sees("Course Missions");
    play.Wait(0.4f);
    play.Picture("ant-missions");
    EXPECT_EQ(play.Text(Txt_BgMissionGage_TextNum, 0), "9/10");
    play.Back();
    ASSERT_TRUE(HasSaid("read "));

    ApiAntBattlefinish::Response won;
    won.update.present = true;
    // A battle's answer brings just the mission that moved on, from 9 to 10, and without its text.
    won.update.mission_list = {mission(1, "", 10, 10)};
    ApiAntBattlefinish finish;
    finish.response = &won;
    player.antData.missionData->ApplyAntBattlefinish(finish);
    // The older news once more, in which mission 1 still stands at 9 of 10. It must neither take
    // back the battle's progress nor the mark that something was newly cleared: the dialog is
    // expected to read "10/10".
    player.antData.missionData->ApplyEventinfo(info);
    ASSERT_TRUE(player.antData.missionData->isExistNewlyCleared);
    AntMissionDialogSceneScript::OpenAntMissionDialog(&host, Say("stamped"));
    play.Sees("10/10");
    play.Wait(1);
    play.Picture("ant-missions-stamped");
    // The first step back ends the stamping and leaves the dialog open, so nothing more has been
    // said yet; the second one closes it and calls back.
    play.Back();  // enough of it
    play.Wait(0.1f);
    play.Picture("ant-missions-skipped");
    EXPECT_EQ(said, "read ");
    play.Back();
    ASSERT_TRUE(HasSaid("read stamped"));
    EXPECT_FALSE(player.antData.missionData->isExistNewlyCleared) << "a mission is told once";
}

TEST_F(AntParts, TellWhatABattleHasBrought) {
    ApiAntSetbattledata::Replace prepared = Prepare();
    constexpr uint32_t CourseCoin = 500'000'010;
    using namespace UIElement::AntBattleResult;
    // Of the own party all stand but those with number 2, in Law as in Chaos; of the rival's party
    // nobody does. The result is expected to count 6 survivors.
    for (NwoAntParty* party : {&prepared.own_party, &prepared.enemy_party})
        for (auto* side : {&party->law, &party->chaos})
            for (NwoAntPartyMember& member : *side) member.is_Alive = party == &prepared.own_party && member.number != 2;
    AntOutcome outcome{
        .own = prepared.own_party, .enemy = prepared.enemy_party, .info = {}, .evaluation = {}, .rewards = {}, .boostCount = 2};
    outcome.info.total_turn = 7;
    // 3 is expected to read "Overwhelming Win", and the 6 further down "Defeat".
    outcome.info.battle_result = 3;
    outcome.info.score = 23456;
    // A low, a middle and a full value: the first label is expected to stay empty and the third to
    // read "Max".
    outcome.evaluation.score.element_point_fire = 19;
    outcome.evaluation.score.element_point_water = 45;
    outcome.evaluation.score.element_point_air = 100;
    outcome.evaluation.score.strength_value_boost_element = int32_t(Element::Water);
    NwoAntBattleReward& coins = outcome.rewards.emplace_back();
    // The same coin twice, 40 for the battle itself and 40 for the boost, as two parts of one
    // reward.
    coins.reward_normal = NwoItem{.item_id = CourseCoin, .num = 40};
    coins.reward_boost = NwoItem{.item_id = CourseCoin, .num = 40};
    bool isOver = false;
    // Holds the outcome by reference, so a change made to it before the next call is what the next
    // screen shows. The last argument is called when the player has gone on from the result.
    auto open = [&] { AntBattleResultSceneScript::Open(outcome, SCENES::Blank, Owner::Nobody(), [&] { isOver = true; }); };
    open();
    play.Sees("Overwhelming Win");
    ExpectToStay(play, SCENES::AntBattleResult, VLayout_Middle_Elements, 4);
    play.Picture("ant-battle");
    EXPECT_EQ(play.Text(TxtLabel_Ally_SurvivalNum), "6");
    play.Sees("Lv.");
    EXPECT_EQ(play.Text(TxtLabel_Element_TimesNum, 0), "");
    EXPECT_EQ(play.Text(TxtLabel_Element_TimesNum, 2), "Max");
    // Who has fallen, too.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::AntBattleResult, 1));
    play.Sees("Stats");
    play.Wait(1);
    play.Back();
    play.SeesNot("Stats");
    play.Wait(0.5f);
    constexpr int FirstMember = 400;
    play.Tap(Btn_Rival_BtnInfo);
    play.Wait(1);
    play.Tap(UIElement::PartySet::Btn_PartySetPool_uiPartySet01, FirstMember);
    play.Sees("Stats");
    play.Wait(1);
    // The member's stats lie over the rival's party, so the first way back closes the stats and
    // the second the party.
    for (int page = 0; page < 2; ++page) {  // each has a way back that a finger can take
        play.Tap(UIElement::OutGameBottomMenu::Btn_uiMainmenu02_ReturnBtn);
        play.Wait(1);
    }
    play.Tap(Btn_Middle_BtnDetail);
    play.Sees("Evaluation");
    play.Wait(0.5f);
    play.Back();
    play.Wait(0.5f);
    play.Tap(Btn_uiANTBattleResult01_BtnNEXT);
    EXPECT_TRUE(play.Until([&] { return isOver; }, 60));

    // Without the reset, the wait at the end would be content with the first result's callback.
    isOver = false;
    outcome.info.battle_result = 6;
    open();
    play.Sees("Defeat");
    // The first result was watched to its end; this one is cut short by a touch, and the way on
    // has to work all the same.
    play.Tap(Btn_uiANTBattleResult01_BtnScreenTouch);
    play.Wait(0.1f);
    play.Picture("ant-battle-lost");
    play.Tap(Btn_uiANTBattleResult01_BtnNEXT);
    EXPECT_TRUE(play.Until([&] { return isOver; }, 60));
}

// --- On the top screen, with a server that says what the test wants

namespace {

// Plays on the real top screen against the sample server, whose answers a test can replace. The
// usual order is to change info or prepared, to give further answers, and then to call Enter.
struct AntScreens : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();
    ApiAntEventinfo::Replace info;
    ApiAntSetbattledata::Replace prepared = Prepare();

    AntScreens() {
        play.ComeHome();
        info.ranking = 12;
        info.score = 34567;
        info.is_finished_beginner_course = true;
        info.battle_minimum_reward_list = {5, 10, 20, 40};
        info.bonus_card_list = {{1, 0}, {2, 0}, {3, 0}};
        info.reward_item_id = 500'000'010;
        // Ends in three days and a minute. The spare minute keeps the rest from falling below
        // three days while the test runs.
        info.ant_event_info = NwoAntEventInfo{
            .event_id = 3, .state = 1, .end_data = Clock::UnixSeconds() + 3 * 86400 + 60, .battle_field = 9, .is_sp = false};
    }
    // Makes the server give this reply to each call of the Api, whatever the request says. The
    // reply is copied into both lambdas, as it is needed long after this method has returned.
    // Where the answer depends on the request, a test sets its own handler instead.
    template <class Api>
    void Answer(typename Api::Replace reply) {
        play.server.Change([reply](Sample::Game& game) {
            game.On<Api>([reply](auto&&... arguments) {
                // The response is the last argument however many there are: of player, request and
                // response it is number 2, counted from 0.
                auto& response = std::get<sizeof...(arguments) - 1>(std::forward_as_tuple(arguments...));
                response.replace = reply;
                response.replace.present = true;
            });
        });
    }
    // Sends info as it stands at this moment, so changes to it must come before. The script
    // returned belongs to the scene; after leaving the courses, call this again rather than keep
    // the old reference.
    AntTopSceneScript& Enter() {
        Answer<ApiAntEventinfo>(info);
        play.GoTo(SCENES::AntTop);
        play.Wait(1);
        return *Global::sceneController().FindSceneBase<AntTopSceneScript>(SCENES::AntTop);
    }
};

}  // namespace

TEST_F(AntScreens, ShowBothPlayersBeforeABattle) {
    using namespace UIElement::PrePlayersBattle;
    AntTopSceneScript& top = Enter();
    play.Picture("ant-top");
    // The battle is put in by hand and the state set directly, which spares the test the course,
    // the cards and the request for a rival.
    top.eventData->bonus_card_list = prepared.bonus_card_list;
    top.battle = {7, prepared.own_party, prepared.enemy_party};
    top.ChangeState(AntTopSceneScript::State::PrePlayersBattle);
    play.Sees("OldRook");
    play.Wait(1);
    play.Picture("ant-versus");
    EXPECT_EQ(play.Text(TxtLabel_Rival_RankingNum), "Rank -");
    // The height of an element's upper or lower edge in the world. The two elements compared below
    // may hang under different parents, so their own coordinates would say nothing about each
    // other. Heights grow upwards, hence YMax for the top.
    auto getHeight = [](uint64_t element, bool isTop) {
        const SceneObject& object = *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::PrePlayersBattle)->GetObject(element);
        const Rect rect = object.GetRect();
        return object.GetWorldMatrix().TransformPoint(Vector2{rect.x, isTop ? rect.YMax() : rect.y}).y;
    };
    // The lower edge of the side's name must lie at or above the upper edge of the mark; touching
    // is allowed.
    EXPECT_GE(getHeight(TxtLabel_Law_Side, false), getHeight(Img_Law_First, true)) << "who begins covers the side's name";
    const ArmyId before = player.currentParty()->startingSideId;
    play.Tap(Btn_uiANTBattleStandby01_BtnChangeset);
    play.Wait(0.5f);
    play.Picture("ant-versus-side");
    EXPECT_NE(player.currentParty()->startingSideId, before);
    play.Tap(Btn_Rival_BtnInfo);
    play.Sees("High score");
    play.Wait(0.7f);
    play.Picture("ant-party");
    play.Back();
    play.Sees("Fight");
    play.Wait(0.5f);
    play.Picture("ant-versus-back");
    play.Tap(Btn_Rival_BtnPower);
    play.Wait(0.5f);
    play.Picture("ant-versus-strength");
    play.Back();
    play.Wait(0.5f);

    // More than was paid with the preparation.
    player.userData().ant_stamina = 4;
    // One boost is remembered from the top screen and three are set now. This difference is what
    // the way on must stop at; where the two are equal, as in StayWhereTheDeviceIsFull, it goes
    // through.
    player.antData.boostNumOnTop = 1;
    player.SetAntBoostNum(3);
    play.Tap(Btn_uiANTBattleStandby01_BtnNEXT);
    play.Sees("The boost has changed.");
    play.Wait(0.5f);
    play.Picture("ant-versus-boost");
    play.Back();
    play.SeesNot("The boost has changed.");
}

// The side that begins belongs to the battle: whoever was away meanwhile finds it as it was agreed, and can still change it.
TEST_F(AntScreens, KeepTheSideThatBegins) {
    using namespace UIElement::PrePlayersBattle;
    // The event's news names the battle that still waits, the same 7 as in the answer below. That
    // is why Enter ends at the versus screen here without a course being chosen.
    info.restart_battle_id = 7;
    ApiAntRestartbattle::Replace waiting;
    waiting.battle_id = 7;
    waiting.own_party = prepared.own_party;
    // Prepare has put 1 here. With 2 the waiting battle differs from it, and the first request can
    // be told from the second.
    waiting.own_party.side_priority = 2;
    waiting.enemy_party = prepared.enemy_party;
    waiting.boost_count = 1;
    Answer<ApiAntRestartbattle>(waiting);
    std::vector<int32_t> begun;
    play.server.Change([&](Sample::Game& game) {
        // Notes the side that the client asks for, and then refuses. So no battle begins, and the
        // same waiting one can be entered a second time.
        game.On<ApiAntBattlestart>([&](Sample::Player*, const ApiAntBattlestart::Request& request, ApiAntBattlestart::Response&) {
            begun.push_back(request.start_side_priority);
            Sample::Refuse(1, "Not now.");
        });
    });
    // Ends at Home, as the refusal throws the player out of the courses; whoever goes on must call
    // Enter again.
    auto fight = [&] {
        play.Tap(Btn_uiANTBattleStandby01_BtnNEXT);
        play.Sees("Not now.");
        play.Wait(0.5f);
        play.Tap("Close");
        play.IsAt(SCENES::Home);
    };
    // The party on the device has a choice of its own, but the first request is still expected to
    // carry the waiting battle's 2.
    player.currentParty()->startingSideId = ArmyId::Law;
    Enter();
    play.Sees("OldRook");
    play.Wait(1);
    fight();
    Enter();
    play.Sees("OldRook");
    play.Wait(1);
    play.Tap(Btn_uiANTBattleStandby01_BtnChangeset);
    play.Wait(1);
    // A look at the own party and back, since returning from it must not undo the change just
    // made.
    play.Tap(Btn_Ally_BtnInfo);
    play.Sees("High score");
    play.Wait(1);
    play.Back();
    play.Wait(1);
    play.Picture("ant-versus-kept");
    fight();
    // First the side as it was agreed, then the other one after the change.
    EXPECT_EQ(begun, (std::vector{2, 1}));
}

TEST_F(AntScreens, TellHowASeriesWent) {
    using namespace UIElement::AntSeriesOfBattleResult;
    auto fought = [](int32_t result, uint32_t score, const char* name, uint32_t avatar) {
        NwoAntResultEnemyInfo one{.battle_result = result, .score = score, .friend_profile = NwoFriendProfile(), .select_cource = 3};
        one.friend_profile.name = name;
        one.friend_profile.avator_character_id = avatar;
        return one;
    };
    // The total is the sum of the two battles below, 30000 and 15678, and is expected on the
    // screen as "45,678".
    info.result = NwoAntResult{.cource = 3, .total_score = 45678, .enemy_list = {}, .is_newrecord = true, .new_ranking = 41};
    // Two battles where a series has three, so the last place has to say "No battle".
    info.result.enemy_list = {fought(4, 30000, "Old Rook", 10000400), fought(6, 15678, "Wren", 10000500)};
    Enter();
    ExpectToStay(play, SCENES::AntSeriesOfBattleResult, VLayout_uiANTResult01_Rounds, 1);
    play.Picture("ant-series");
    play.Tap(Btn_uiANTResult01_BtnScreenTouch);
    play.Sees("Tap to go on");
    play.Wait(0.4f);
    play.Picture("ant-series-end");
    play.Sees("45,678");
    play.Sees("No battle");
    play.Back();
    play.Sees("Missions");
}

TEST_F(AntScreens, RankAllWhoRunTheCourses) {
    using namespace UIElement::AntScore;
    // Gives count places from first on, the scores falling as the ranks rise: rank(1, 50) runs
    // from 99999 down to 99950, and rank(51, 20) continues with 51 to 70.
    auto rank = [](uint32_t first, uint32_t count) {
        List<NwoAntRankingInfo> places;
        for (uint32_t i = first; i < first + count; ++i) {
            NwoAntRankingInfo& place = places.emplace_back();
            place.score_point = 100000 - i;
            place.score_rank = i;
            place.friend_profile = NwoFriendProfile();
            place.friend_profile.name = "Runner " + std::to_string(i);
            place.friend_profile.avator_character_id = 10000300;
            place.friend_profile.profile_id = 1000 + int32_t(i);
        }
        return places;
    };
    // One champion serves both the list of champions and the season's ranking. The party is the
    // rival's from Prepare, hence "OldRook" under the champions.
    NwoAntRanker champion;
    champion.party = prepared.enemy_party;
    champion.season_num = 2;
    champion.high_score = 77777;
    champion.rank = 1;
    ApiAntRecord::Replace record;
    record.event_info = info.ant_event_info;
    record.user_record = NwoAntRecord{.ranking = 12,
                                      .weekly_top_score = 34567,
                                      .weekly_total_score = 99999,
                                      .total_win_count = 21,
                                      .total_battle_count = 30,
                                      .top_score = 40000};
    // The player's rank, 12, lies within the places 1 to 20 that this reward is for.
    record.ranking_reward = {{.rank = 1, .rankStartNumber = 1, .rankEndNumber = 20, .reward_list = {}}};
    record.ranking_reward[0].reward_list.emplace_back().reward = NwoItem{.item_id = Gems, .num = 100};
    Answer<ApiAntRecord>(record);
    ApiAntRanking::Replace ranking;
    ranking.ranking_list = rank(1, 50);
    Answer<ApiAntRanking>(ranking);
    ApiAntChampionlist::Replace champions;
    champions.successive_champion_list = {champion};
    Answer<ApiAntChampionlist>(champions);
    ApiAntSeasonrankerlist::Replace season;
    season.ranking_list = {champion};
    Answer<ApiAntSeasonrankerlist>(season);

    std::vector<int32_t> offsets;
    play.server.Change([&](Sample::Game& game) {
        // Not done by Answer, as the reply depends on the offset: 50 brings the places 51 to 70,
        // and another offset an empty list, so that the ranking comes to an end.
        game.On<ApiAntOffsetranking>(
            [&](Sample::Player*, const ApiAntOffsetranking::Request& request, ApiAntOffsetranking::Response& reply) {
                offsets.push_back(request.ranking_offset);
                reply.replace.present = true;
                if (request.ranking_offset == 50) reply.replace.ranking_list = rank(51, 20);
            });
    });
    Enter().ChangeState(AntTopSceneScript::State::Score);
    play.Sees("Runner 1");
    play.Wait(0.7f);
    play.Picture("ant-score");
    play.Tap(Btn_Own_BtnReward);
    play.Sees("Your rank: 12");
    play.Wait(0.5f);
    play.Back();
    play.SeesNot("Your rank: 12");
    play.Tap("Around You");
    play.Sees("Not Ranked");
    play.Wait(0.5f);
    play.Tap("Close");
    play.Wait(0.5f);
    // Drags until the list asks for more, at most 40 times, so the test needn't know how far a
    // single drag goes.
    for (int i = 0; i < 40 && offsets.empty(); ++i) play.Drag(ScrRect_List_ScrollView, {0, 390});
    play.Reply();
    // Has to be an assertion that ends the test, as the next line reads the first entry.
    ASSERT_FALSE(offsets.empty());
    // The first 50 places are there already, so the list must ask for what follows them.
    EXPECT_EQ(offsets[0], 50);

    play.Tap("Champions");
    play.Sees("OldRook");
    play.Picture("ant-champions");
    play.Tap(Btn_ChampionSet_BtnTOP50, 0);
    play.Sees("Season 2 Top 50");
    play.Wait(0.5f);
    play.Picture("ant-season");
    play.Tap(Btn_Place_BtnReward, 0);
    play.Sees("High score");
    play.Wait(0.5f);
    play.Picture("ant-season-party");
    // From here each step back must uncover just the page below: from the party to the season,
    // from there to the champions, and at last Home.
    play.Back();
    play.Sees("Season 2 Top 50");
    play.Wait(0.5f);
    play.Picture("ant-season-back");
    play.Back();
    play.SeesNot("Season 2 Top 50");
    play.Wait(0.5f);
    play.Picture("ant-champions-back");
    play.Back();
    play.IsAt(SCENES::Home);
}

TEST_F(AntScreens, TellThatASeasonHasNoTimeLeft) {
    ApiAntRecord::Replace record;
    record.event_info = info.ant_event_info;
    // Over for 100 seconds. Only the record says so, while the event's news still has three days
    // left; the score page must follow the record and show zero instead of a negative time.
    record.event_info.end_data = Clock::UnixSeconds() - 100;
    Answer<ApiAntRecord>(record);
    Enter().ChangeState(AntTopSceneScript::State::Score);
    play.Wait(1);
    EXPECT_EQ(play.Text(UIElement::AntScore::TxtLabel_Own_TimeLeft), "00:00");
}

// Both sides fight, and both can be looked at.
TEST_F(AntScreens, ShowEveryMemberMoreClosely) {
    player.antTutorialProgress = ANTTUTORIAL::Finish;
    Enter().ChooseCourse(3);
    play.Wait(1);
    const auto party = player.currentParty();
    for (int side = 0; side < 2; ++side) {
        const auto& members = (side ? party->backupSide() : party->startingSide())->memberData;
        // A place in the party can be empty, so the first one that is filled is looked for.
        const auto member = std::ranges::find_if(members, [](const auto& one) { return one->isValid(); });
        ASSERT_NE(member, members.end());
        // Four places to a side, counted through: the third place of the second side is 4 + 2 = 6.
        play.Hold(UIElement::PartySet::Btn_PartySetPool_uiPartySet01, 1, side * 4 + int(member - members.begin()));
        play.Wait(1);
        // These words belong to the course's page. If they still show, the member's details have
        // not come over it.
        EXPECT_FALSE(play.Shows("Usage Ranking")) << (side ? "behind" : "in front");
        play.Back();
        play.Wait(1);
    }
}

TEST_F(AntScreens, TellOfWhomTheBestAreMade) {
    using namespace UIElement::AntScore;
    // Apart from the event's news, the sample server answers as it always does, so the best
    // players and their parties are its own.
    Enter().ChangeState(AntTopSceneScript::State::Score);
    play.Wait(1);
    play.Tap("Top");
    play.Wait(0.5f);
    play.Tap(Btn_Row_BtnReward, 0);
    play.Sees("High score");
    play.Wait(1);
    play.Tap(UIElement::PartySet::Btn_PartySetPool_uiPartySet01, 400);
    play.Sees("Stats");
    play.GoTo(SCENES::Home);  // by the menu: the party that waits for the details goes with its screen
    play.Wait(1);
}

// Whoever has turned to something else meanwhile is not called back.
TEST_F(AntScreens, FollowNobodyWithALateAnswer) {
    using namespace UIElement::AntScore;
    AntTopSceneScript& top = Enter();
    const struct {
        const char* path;
        const char* tab;
        uint64_t button;
        const char* opens;
    } late[] = {{"/api/ant/partydetails", "Top", Btn_Row_BtnReward, "High score"},
                {"/api/ant/seasonrankerlist", "Champions", Btn_ChampionSet_BtnTOP50, "Top 50"}};
    for (const auto& [path, tab, button, opens] : late) {
        top.ChangeState(AntTopSceneScript::State::Score);
        play.Wait(1);
        play.Tap(tab);
        play.Wait(0.5f);
        {
            // Keeps back the answers for this path until the block ends. The request must have
            // arrived before the player turns away, or there would be no late answer to test.
            Sample::Hold answer(play.server, path);
            play.Tap(button, 0);
            ASSERT_TRUE(play.Until([&] { return answer.HasCome(); }));
            play.Tap("Courses");
            play.Wait(1);
        }
        // Lets the answer come in first; asked earlier, the check below would pass without having
        // tested anything.
        play.Reply();
        play.Wait(1);
        EXPECT_FALSE(play.Shows(opens)) << play.Screen();
    }
    play.Back();
    play.IsAt(SCENES::Home);
}

// Nor does one open below what has come over the screen.
TEST_F(AntScreens, CoverNoQuestionWithALateRanking) {
    prepared.bonus_card_list = {{1, 0}, {3, 1}, {4, 0}};
    Answer<ApiAntSetbattledata>(prepared);
    player.antTutorialProgress = ANTTUTORIAL::Finish;
    AntTopSceneScript& top = Enter();
    // Three things that can come over the ranking: the cards, the question before a fight, and the
    // cards drawn after that question is answered. The last must stay last, as the loop ends with
    // it.
    for (const auto& [button, isDecided] : {std::pair(UIElement::AntTop::Btn_FightSet_BtnCard, false),
                                            {UIElement::AntTop::Btn_FightSet_BtnFigth, false},
                                            {UIElement::AntTop::Btn_FightSet_BtnFigth, true}}) {
        top.ChooseCourse(3);
        play.Wait(1);
        {
            // The ranking is asked for first and answered only when the other page has already
            // opened.
            Sample::Hold late(play.server, "/api/party/userateranking");
            play.Tap("Usage Ranking");
            ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
            play.Tap(button);
            play.Wait(1);
            if (isDecided) play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
            play.Wait(2);
        }
        play.Wait(2);
        EXPECT_FALSE(play.Shows("Most Used Characters"));
        // Once decided, the cards are on the screen and are needed below, so there is no way back
        // here. In the other rounds the two steps lead out again, and the course is chosen anew.
        if (isDecided) break;
        play.Back();
        play.Wait(1);
        play.Back();
        play.Wait(1);
    }
    // The cards must still take a tap and lead on to the rival, although the late ranking has come
    // in meanwhile.
    play.Tap(UIElement::BonusCardSelect::Btn_Cards_Card, 1);
    play.Sees("Rival");
}

// Whoever has made room on the device goes on where they were.
TEST_F(AntScreens, StayWhereTheDeviceIsFull) {
    int begun = 0;
    play.server.Change([&](Sample::Game& game) {
        game.On<ApiAntBattlestart>([&](Sample::Player*, const ApiAntBattlestart::Request&, ApiAntBattlestart::Response&) { ++begun; });
    });
    AntTopSceneScript& top = Enter();
    top.battle = {7, prepared.own_party, prepared.enemy_party};
    top.ChangeState(AntTopSceneScript::State::PrePlayersBattle);
    play.Sees("OldRook");
    play.Wait(1);
    // Makes both boosts equal, so that the question about a changed boost doesn't come before the
    // saving.
    player.antData.boostNumOnTop = player.antBoostNum();
    // A directory under the very name that the new file is to get: it can't be opened for writing
    // as a file, so the saving fails as it would on a full device.
    const std::string obstacle = FileUtility::EncryptPath("battle@Orvane", FileUtility::persistentDataPath()) + ".new";
    std::filesystem::create_directories(obstacle);
    play.Tap(UIElement::PrePlayersBattle::Btn_uiANTBattleStandby01_BtnNEXT);
    play.Sees("The data could not be saved.");
    play.Wait(0.5f);
    play.Tap("Close");
    play.Wait(1);
    // The server has heard of no battle, so the saving has to come before the request. Otherwise a
    // battle would have begun that the device knows nothing about.
    EXPECT_EQ(begun, 0);
    play.IsAt(SCENES::AntTop);
    // The directory is still empty, which remove requires. With it gone, the same button on the
    // same screen must work, without entering the courses again.
    std::filesystem::remove(obstacle);
    play.Tap(UIElement::PrePlayersBattle::Btn_uiANTBattleStandby01_BtnNEXT);
    play.IsAt(SCENES::Battle);
    // Exactly one: the failed attempt must not be made up for with a second request.
    EXPECT_EQ(begun, 1);
}
