// What a battle has brought, as the player sees it count up.
#include <random>

#include "Play.h"
#include "StartDownloads.h"
#include "assets/sound/SoundManager.h"
#include "battle/BattleSave.h"
#include "battle/Model.h"
#include "battle/SampleBattles.h"
#include "battle_view/flow/Result.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/BattleOptions.h"
#include "data/DataItem.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Party.h"
#include "data/PartyMember.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "scenes/AntBattleResult.h"
#include "scenes/CommonDialog.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/IconSet.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/Result.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/result/ResultSceneScript.h"
#include "screens/result/ResultScreens.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"

using namespace Orvane;
using namespace UIElement::Result;

// However long the frames are, the player hears once of all ranks, and the gauge stands where the last one begins.
TEST(CountUp, ReachesTheSameInFramesOfAnyLength) {
    // The points at which each rank begins. at() throws for a rank outside 5 to 8, so a count that
    // asks for another one fails here.
    auto getPoints = [](int32_t rank) { return std::map<int32_t, int64_t>{{5, 1000}, {6, 1100}, {7, 1250}, {8, 1450}}.at(rank); };
    for (const float frame : {0.25f, 1.0f, 0.01f}) {
        // 1050 + 250 = 1300 points, past 1100 and 1250 but short of 1450. So the rank goes from 5
        // to 7, the gauge stands at (1300 - 1250) / (1450 - 1250) = 0.25, and 150 points are left
        // to rank 8.
        CountUp count(5, 1050, 250, getPoints);
        while (!count.IsEnd()) count.Advance(frame);
        EXPECT_EQ(count.currentLevel, 5) << frame;
        EXPECT_EQ(count.revisedLevel, 7) << frame;
        EXPECT_FLOAT_EQ(count.CalculateGaugeRate(), 0.25f) << frame;
        EXPECT_EQ(count.GetRemaining(), 150) << frame;
    }

    // Beyond what a single-precision number tells apart, and where nothing more can be reached.
    CountUp large(1, (1 << 24) + 1, 1, [](int32_t level) { return level == 1 ? 0 : level == 2 ? (1 << 24) + 2 : CountUp::PointAtMax; });
    // 16,777,217 + 1 is just the 16,777,218 at which level 2 begins. A float holds 16,777,217 as
    // 16,777,216, so a count summed in floats would stop short of it.
    EXPECT_TRUE(large.Skip());
    EXPECT_EQ(large.revisedLevel, 2);
    // Level 3 begins at PointAtMax, so the gauge has no next level to head for and must stand
    // full, although level 2 has only just begun.
    EXPECT_FLOAT_EQ(large.CalculateGaugeRate(), 1);
}

namespace {

constexpr uint32_t WalkByTheRiver = 120000101;  // can be repeated

// Signs a player in and gives them a won quest whose result holds a state before and a state
// after. A test changes that result first and then calls Open, since the screen is filled from it.
// FightGiant and End swap the battle beneath the result, and ends counts how often the screen has
// told that the player goes on.
struct ResultScreen : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();
    // The result is made from the battle. Members are destroyed in reverse order, so battle has to
    // stand before result to outlive it.
    std::unique_ptr<Battle::BattleRoot> battle;
    std::unique_ptr<Battle::Result> result;
    int ends = 0;

    // As if the player had gone up by two ranks and the party by a level.
    ResultScreen() {
        play.SignIn();
        player.temporary->SetCurrentSelectedQuestId(WalkByTheRiver);
        // The battle data is set before End makes the battle and its result; FightGiant and the
        // test with battles against players keep the same order.
        Global::SetBattleData(Data::Battle::Quest(1, {Battle::SampleBattles::Wave({30000900}, 60)}, 0));
        // A number to know this battle by: EndsAtWhatThePlayerHas looks for 77 when the quest is
        // to be fought again.
        Global::battleData()->id = 77;
        End(true);
        result->isRestartable = true;
        player.userData().rank = 7;
        player.userData().sum_exp = int32_t(DataUtility::GetPlayerRankExpForRankUp(7)) + 20;
        // The old data starts from the present one and differs in rank and experience alone. Both
        // totals come from the same table function, so they stay in step with their ranks, 5 and
        // 7, if the table changes.
        result->userDataOld = player.userData();
        result->userDataOld.rank = 5;
        result->userDataOld.sum_exp = int32_t(DataUtility::GetPlayerRankExpForRankUp(result->userDataOld.rank)) + 1;
        for (const auto& unit : player.currentParty()->GetAllCharacters()) {
            // Two copies, so that setting one back touches neither the other nor the unit in the
            // player's party. A unit of level 30 counts from 29 to 30; one of level 1 cannot go
            // lower and does not rise.
            auto now = std::make_shared<Data::CharacterTotalInfo>(*unit), old = std::make_shared<Data::CharacterTotalInfo>(*unit);
            old->level = std::max(unit->level - 1, 1);
            // Level and total experience must tell the same, so the total is worked out anew for
            // the lowered level.
            old->characterTotalExp = int32_t(unit->CalculateTotalExp(old->level));
            now->bondPoint = old->bondPoint + 5;
            result->partyCharactersLaw.push_back(old);
            // Both copies keep the unit's serverId, and by it the tests find the new state that
            // belongs to an old one.
            result->updatedPartyCharacters[unit->serverId] = now;
            if (result->partyCharactersLaw.size() == 4) break;
        }
        player.temporary->supportCharacter = std::make_shared<Data::SupportCharacter>();
        player.temporary->supportCharacter->userProfileId = 300000002;
        // The helper is the same before and after, so no level rises there; what they gain is the
        // bond of 10 below.
        result->partyCharacterSupport = std::make_shared<Data::CharacterTotalInfo>(*result->partyCharactersLaw[0]);
        result->updatedPartyCharacterSupport = std::make_shared<Data::CharacterTotalInfo>(*result->partyCharactersLaw[0]);
        result->updateSupportBond = 10;
        result->supportUserName = "Post Rider";
    }

    // As when it is told of: its save is gone.
    void End(bool hasWon) {
        // What was gained outlives the change of battle: it is copied out of the old result and
        // put into the new one. In the constructor there is no result yet, so the gains begin
        // empty.
        const Battle::Gains gains = result ? *result : Battle::Gains();
        // The old result has to go before the battle that it was made from is replaced in the next
        // line.
        result = nullptr;
        battle = std::make_unique<Battle::BattleRoot>();
        result = std::make_unique<Battle::Result>(*battle);
        // The cast assigns the Gains part alone and leaves the rest of the new result as its
        // constructor made it from the new battle.
        static_cast<Battle::Gains&>(*result) = gains;
        result->data = {.turnCount = 3, .totalDamage = 12345, .hasPlayerWon = hasWon};
        BattleSave::Battle::Delete();
    }
    // Turns the quest of the constructor into a raid. The gains stay, so a test changes them after
    // this call only where the raid should differ.
    void FightGiant(bool hasWon) {
        player.temporary->SetCurrentSelectedQuestId(0);
        Global::SetBattleData(Data::Battle::Raid(1, Battle::SampleBattles::Giant(50001400, 50)));
        End(hasWon);
    }

    // Looked up at each call, because the scene comes and goes. It is null while there is no such
    // scene, so a test opens the result before it reaches through this pointer.
    ResultSceneScript* Screen() { return Global::sceneController().FindSceneBase<ResultSceneScript>(SCENES::Result); }
    void Open() {
        ResultSceneScript::ShowResultByBattleResult(*result, SCENES::Blank, Owner::Nobody(), [this] { ++ends; });
        play.Sees("Total");
    }
};

}  // namespace

// Where the counting ends, the numbers are those that the player then has.
TEST_F(ResultScreen, EndsAtWhatThePlayerHas) {
    Open();
    play.Wait(1);
    play.Picture("result-spoils");
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    play.Wait(0.5f);
    play.Picture("result-counting");
    play.Sees("Play Again");
    play.Wait(0.5f);
    play.Picture("result");
    // Rank 7 in the fixture, counted up from 5.
    EXPECT_EQ(play.Text(TxtLabel_RANK01_NumRANK), std::to_string(player.userData().rank));
    EXPECT_EQ(play.Text(TxtLabel_Total_NumTotal), "12,345");
    EXPECT_EQ(play.Text(TxtLabel_Clear_NumClear), "3");
    int shown = 0;
    // Compared with the player's own units and not with the copies in the result, so a count that
    // stops at the old level, one short, is noticed. The index runs along with the units, as the
    // lines stand in the order of partyCharactersLaw.
    for (const auto& unit : result->partyCharactersLaw)
        EXPECT_EQ(play.Text(TxtLabel_TextLv_NumLv, shown++), std::to_string(player.GetOwnCharacter(unit->serverId)->level));

    {
        // The answer is held back while both touches fall, so the second comes before the first
        // has been answered. The braces end the hold, and only then can "Following" appear.
        Sample::Hold late(play.server, "/api/friend/follow");
        for (int touch = 0; touch < 2; ++touch) play.Tap("Follow");  // one is enough
    }
    play.Sees("Following");
    EXPECT_EQ(GlobalData::Instance().user_profile.follow_count, 1) << "as the own profile says";

    // The same quest again, once it has been confirmed.
    play.Tap(Btn_BtnReBattleset_BtnReBattle);
    // The question is first left with Back, which must close it alone: ends is still 0 and the
    // result can be asked again. Only the second time is it confirmed.
    play.Sees("again");
    play.Wait(0.5f);
    play.Back();
    play.Wait(0.5f);
    EXPECT_EQ(ends, 0);
    play.Tap(Btn_BtnReBattleset_BtnReBattle);
    play.Wait(0.5f);
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    EXPECT_TRUE(play.Until([&] { return ends == 1; }));
    EXPECT_EQ(Screen()->battleIdForRestart(), 77u);
}

// Also of those whose line has no road.
TEST_F(ResultScreen, TellsOfEveryGiftOfABond) {
    // Both are shared pointers into the result, so what is changed here is what Open will show.
    const auto old = result->partyCharactersLaw[1], now = result->updatedPartyCharacters[old->serverId];
    // Level and total are equal before and after, so the growth can be told from bondPoint alone.
    // The old state lacks one point to the end of the loop and the new one stands at 20, a smaller
    // number although the bond has grown.
    old->bond = now->bond = DataUtility::GetMaxBondLevel();
    old->totalBondPoint = now->totalBondPoint = DataUtility::GetExpForMaxBondLevel();
    old->bondPoint = DataUtility::GetExpForMaxBondLevelLoop() - 1;
    now->bondPoint = 20;
    // The gift carries the unit's base id as its parameter, which ties it to the one whose bond
    // has grown.
    result->bondRewardItemList = {Data::DataItem(NwoItem{.item_id = ITEMSTACK::StarScroll, .num = 1, .parameter = old->relatedBaseId()})};
    Open();
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    play.Sees("A Gift!");
}

TEST_F(ResultScreen, IsHeardToCountUntilAllLevelsHaveRisen) {
    const auto unit = result->partyCharactersLaw[0];
    Open();
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    // Waits for the moment at which the first unit's number changes, from its old level to the one
    // above.
    EXPECT_TRUE(play.Until([&] { return play.Text(TxtLabel_TextLv_NumLv, 0) == std::to_string(unit->level + 1); }));
    play.Frames(5);
    // The test below takes a count of 1 for silence, so 2 leaves room for one sound. Were the
    // counting still heard beside that of the level, it would be more.
    EXPECT_EQ(SoundManager::Instance().sheetManager.Find(SOUNDCUESHEET::se_system)->refCount, 2) << "the level's own sound";
}

TEST_F(ResultScreen, CountsNoFurtherWhileASkillIsCelebrated) {
    const auto old = result->partyCharactersLaw[0], now = result->updatedPartyCharacters[old->serverId];
    // The step from 19 to 20 is the one that brings a new skill. The experience is set along with
    // the level, for the count runs on points.
    for (const auto& [unit, level] : {std::pair(old, 19), {now, 20}}) {
        unit->level = level;
        unit->characterTotalExp = int32_t(unit->CalculateTotalExp(level));
    }
    Open();
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    play.Sees("Skill up");
    const auto sounds = SoundManager::Instance().sheetManager.Find(SOUNDCUESHEET::se_system);
    // Nothing is tapped after "Skill up", so the sounds have to fall silent while the celebration
    // is still open.
    EXPECT_TRUE(play.Until([&] { return sounds->refCount == 1; }, 60)) << "it is still heard";
}

// Battles have no menus, but whatever is looked at more closely has a way back that a finger can take.
TEST_F(ResultScreen, LeadsBackFromWhatWasWon) {
    constexpr uint32_t Fragment = 800000001;
    result->dropItemList =
        ItemUtility::ConvertToDataItemAllList(List<NwoItem>(std::vector<NwoItem>{{.item_id = Fragment, .num = 3}}), false);
    Open();
    play.Wait(1);
    // Icons share one button id and are told apart by a key made of the scene and their place,
    // here the first.
    play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, UIElement::Utility::ConvertToKey(SCENES::Result, 0));
    play.SeesNot("Total");
    play.Wait(1);
    play.Picture("result-fragment");
    play.Tap(UIElement::OutGameBottomMenu::Btn_uiMainmenu02_ReturnBtn);
    play.Sees("Total");
}

// Of the Zenbel, those that have eaten jump.
TEST_F(ResultScreen, ShowsWhoHasEaten) {
    constexpr uint32_t Biscuit = 1270000100, Soot = 1270000200;
    // The order of this list is that of the places: Biscuit stands at NbPos01 and Soot at NbPos02.
    result->zenbelDataList = {{.zenbel_type_id = Biscuit, .is_consumed = true}, {.zenbel_type_id = Soot, .is_consumed = false}};
    Open();
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    play.Sees("Zenbel meals");
    auto getHeight = [&](uint64_t zenbel) { return Screen()->GetElement(zenbel).GetPos().y; };
    // The height is compared with that of the one who stays on the ground, and a single moment is
    // enough, since a jump soon comes down again.
    EXPECT_TRUE(play.Until([&] { return getHeight(AnimGrp_NbSet_NbPos01) > getHeight(AnimGrp_NbSet_NbPos02) + 5; }, 60));
}

// Touches at any moment hurry on; none is too many, and the way on is told once.
TEST_F(ResultScreen, LeadsOnWhereverItIsTouched) {
    // With a fixed seed, mt19937 gives the same numbers on every platform, so a failing row of
    // touches can be repeated. It is made outside the loop, so each round goes on to other
    // touches.
    std::mt19937 random(7);
    for (int round = 1; round <= 12; ++round) {
        Open();
        Input& input = GetInput(play.client->world);
        // Until is given the touches themselves as its condition: each try presses, lets one to
        // three frames pass, lets go, and then looks whether the way on has been told.
        EXPECT_TRUE(play.Until(
            [&] {
                const Vector2 place{float(random() % 1280), float(random() % 720)};
                // Kept for the whole touch, so that what was pressed is also what is let go. About
                // one in four is the Back key.
                const bool isKey = random() % 4 == 0;
                isKey ? input.KeyDown(Key::Back) : input.FingerDown(0, place);
                play.Frames(1 + int(random() % 3));
                isKey ? input.KeyUp(Key::Back) : input.FingerUp(0, place);
                return ends == round;
            },
            6000))
            << play.Screen();
        // A second more, in which a way on that is told twice would show. ends is never set back,
        // so it has to equal the round, and the test stops here if it does not, as later rounds
        // would compare wrongly.
        play.Wait(1);
        ASSERT_EQ(ends, round);
        EXPECT_FALSE(Screen()->IsRunning());
    }
}

// A quest that repeats by itself turns its pages alone, and says why it stops.
TEST_F(ResultScreen, TellsWhyARowOfBattlesEnds) {
    player.reBattleOption->isAutoReBattleMode = true;
    Data::LocalDataReBattleOption::SetMaxLevelSetting(Data::LocalDataReBattleOption::SelectionValue::None);
    // Without stamina the quest cannot begin again. The last change lies as far ahead as the type
    // allows, so no time has passed in which some could have come back.
    player.userData().stamina = 0;
    player.userData().stamina_last_change_time = INT32_MAX;
    Open();
    // Nobody has tapped NEXT, so the pages have turned by themselves to get here.
    play.Sees("Re-battle Ended");
    play.Back();
    play.Wait(0.5f);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return ends == 1; })) << play.Screen();
}

// Others can be asked only so often. When the wait ends before the player's eyes, they can be asked at once.
TEST_F(ResultScreen, OffersTheCallForHelpWhenItsWaitIsOver) {
    Clock::StopAt(1'800'000'000);
    FightGiant(false);
    // Sets the last call so that 20 seconds of the wait are left. Were 300 seconds required, it
    // would have been 280 seconds ago.
    result->lastRescueRequestAt =
        Clock::UnixSeconds() + 20 - int64_t(Accessor::MorvaConstant[MORVACONSTANT::RescueAgainRequestRequiredTime].value);
    Open();
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    play.Sees("0:2");  // the server may be a second ahead
    play.Wait(2);
    play.Picture("rescue-wait");
    play.SeesNot("Call for Help");
    play.Tap("Profile");
    play.Sees("Old Pell");
    // 30 seconds are more than the 20 that are left, so the wait ends while the profile lies over
    // the result, which has to offer the call once it is seen again.
    Clock::Advance(30);
    play.Wait(1);
    play.Back();  // to the result, not past it
    play.SeesNot("Old Pell");
    play.Sees("Call for Help");
    play.SeesNot("0:2");
    play.Wait(0.5f);
    play.Picture("rescue");
    play.Tap(Btn_BtnRescueset_BtnCANCEL);
    EXPECT_TRUE(play.Until([&] { return ends == 1; }));
}

// Of whoever helped against a giant, the server tells the bond alone.
TEST_F(ResultScreen, ShowsWhoeverHelpedAgainstAGiant) {
    FightGiant(true);
    result->attackBonusScore = 120;
    // Without a new state of the helper there is nothing to compare with, so the "+10" can come
    // only from updateSupportBond.
    result->updatedPartyCharacterSupport = nullptr;
    result->updateSupportBond = 10;
    result->supportUserName = "Post Rider";
    Open();
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    play.Sees("Post Rider");
    play.Sees("Bonus");
    EXPECT_TRUE(play.Until([&] { return play.Text(TxtLabel_BgBondsGage_NumLvBonds, ResultData::SupporterUnitIndex) == "+10"; }));
    play.Wait(1);
    play.Picture("result-raid");
    const SceneObject* card = Screen()->GetObject(Node_lawpanelset_CharacterSet01, ResultData::SupporterUnitIndex);
    EXPECT_TRUE(card && card->IsActive());
}

// One rank rises without the other.
TEST_F(ResultScreen, LeavesTheRankAloneWhenTheStageRises) {
    FightGiant(true);
    // Takes back the two ranks that the constructor let the player rise, so that the stage alone
    // has something to count.
    result->userDataOld = player.userData();
    result->stageRankExpAfter = 150;
    Open();
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    EXPECT_TRUE(play.Until([&] { return play.Text(TxtLabel_GageNextStage01_TextStage) == "Rookie II"; }));
    EXPECT_FALSE(Screen()->GetElement(AnimGrp_RANK01_NumRANK).GetAnimationController().IsPlaying());
}

// Whoever helped in the last battle has no part in giants that are fought at once.
TEST_F(ResultScreen, MarksNoHelperWhereNobodyHelped) {
    // Shown without Open and without a battle. The helper that the constructor put into temporary
    // is still there, and it is this one that must not be marked.
    ResultDataSetupParameter quick;
    quick.SetupPreApiRaidQuick();
    quick.updatedPartyCharacters = result->updatedPartyCharacters;
    ResultSceneScript::ShowResultBySetupParameter(quick, SCENES::Blank, Owner::Nobody(), {});
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    constexpr int HelpersPlace = 3;
    play.Wait(0.5f);
    // The fourth place has to be taken by somebody first, since a mark missing from an empty place
    // would prove nothing.
    ASSERT_TRUE(Screen()->GetObject(Node_lawpanelset_CharacterSet01, HelpersPlace)->IsActive());
    EXPECT_FALSE(Screen()->GetObject(Img_Card_Help, HelpersPlace)->IsActive());
}

// They have screens of their own.
TEST_F(ResultScreen, IsNotForBattlesAgainstPlayers) {
    Global::SetBattleData(Battle::SampleBattles::MakeRandom(4));
    End(true);
    // Without this the test could pass for a battle of another kind.
    ASSERT_EQ(result->battleData().type, BattleType::Ant);
    // Goes through ResultScreens, which chooses the screen by the kind of battle; Open would bring
    // up ResultSceneScript in any case.
    ResultScreens::Show(*result, Owner::Nobody(), [this] { ++ends; });
    play.Tap(UIElement::AntBattleResult::Btn_uiANTBattleResult01_BtnScreenTouch);
    play.Tap(UIElement::AntBattleResult::Btn_uiANTBattleResult01_BtnNEXT);
    EXPECT_TRUE(play.Until([&] { return ends == 1; }));
    EXPECT_FALSE(Screen());
}

// Whose boxes are full may go and make room. Battles have no menus, so these come first.
TEST_F(ResultScreen, LeadsElsewhereWithTheMenus) {
    Open();
    // Needs the screen, so it comes after Open. The way then leads to Home and not to Blank, which
    // Open had named as the next scene.
    Screen()->overrideTransitionSceneId = SCENES::Home;
    EXPECT_TRUE(ResultScreens::LeaveQuest());
    play.IsAt(SCENES::Home);
    EXPECT_TRUE(play.Until([] { return Global::sceneController().IsLoadOutGameCommon(); }));
}

// From a real battle through its result into the next one.
TEST(PlayAgain, ComesAfterARealBattle) {
    Clock::StopAt(1'800'000'000);
    Play play({"Blank"});
    play.ComeHome();
    StartDownloads(play);
    // Sends a request and gives it back with its answer. The callback writes to locals of this
    // call, so the wait has to happen in here, before they are gone.
    auto send = [&](auto api) {
        bool isDone = false;
        Global::networkManager().Connect(api, Owner::Nobody(), [&](auto& done) {
            EXPECT_EQ(done.Result(), ApiCore::SUCCESS);
            api = done;
            isDone = true;
        });
        EXPECT_TRUE(play.Until([&] { return isDone; }));
        return api;
    };
    auto start = [&] {
        ApiQuestStart api;
        api.request = {.quest_id = WalkByTheRiver, .party_no = 1, .use_stamina = 5, .start_side_priority = 1};
        return send(api).response->replace;
    };
    ApiQuestFinish won;  // once before
    won.request.battle_id = start().battle_id;
    send(won);

    Data::Temporary& selection = *Global::localData().temporary;
    selection.SetCurrentSelectedQuestId(WalkByTheRiver);
    selection.PreserveBattleMember();
    const auto setup = start();
    // The battle is built from what the server answered to the second start, and has to be set
    // before its data is saved and the scene changes.
    Global::SetBattleData(Data::Battle::Quest(setup.battle_id, setup.battle_wave, setup.continue_key));
    BattleSave::Battle::SaveRequiredData();
    // Nobody touches the screen until the result is there, so the battle has to choose its
    // commands by itself, and quickly.
    for (auto key : {Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, Data::LocalSaveKey::Battle_IsFastMode_Quest})
        Data::LocalSave::SetBool(key, true);
    TransitionUtility::ChangeBattleScene({}, TransitionController::Fade);
    // Asked from before the result exists: the scene may be missing, not yet initialized or
    // without the element, and each of these counts as not seen.
    auto isSeen = [&](uint64_t element) {
        const auto* screen = Global::sceneController().FindSceneBase<ResultSceneScript>(SCENES::Result);
        const SceneObject* object = screen && screen->IsInitialized() ? screen->GetObject(element) : nullptr;
        return object && object->IsActive();
    };
    ASSERT_TRUE(play.Until([&] { return isSeen(Btn_uiResultBootyList01_BtnNEXT); }, 60'000)) << play.Screen();
    play.Wait(0.5f);
    play.Picture("result-real-spoils");
    play.Tap(Btn_uiResultBootyList01_BtnNEXT);
    ASSERT_TRUE(play.Until([&] { return isSeen(Btn_BtnReBattleset_BtnReBattle); }, 5000)) << play.Screen();
    play.Wait(0.5f);
    play.Picture("result-real");
    // Empties the list of requests, so that what is found afterwards was asked after the tap.
    play.server.TakeRequests();
    play.Tap(Btn_BtnReBattleset_BtnReBattle);
    play.Wait(0.7f);
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    std::vector<std::string> asked;
    EXPECT_TRUE(play.Until([&] {
        // TakeRequests hands out each request once, so they are gathered over the tries.
        std::ranges::move(play.server.TakeRequests(), std::back_inserter(asked));
        return std::ranges::count(asked, "/api/quest/restart") > 0;
    })) << play.Screen();
    // While the next battle is on its way there may be no data, or data without an id, so both are
    // ruled out before the id is compared with the old one.
    EXPECT_TRUE(
        play.Until([&] { return Global::battleData() && Global::battleData()->id != 0 && Global::battleData()->id != setup.battle_id; }));
}
