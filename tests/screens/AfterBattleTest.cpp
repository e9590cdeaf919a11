// From a battle's end to where the player goes on.
#include "Play.h"
#include "TableRows.h"
#include "assets/sound/SoundManager.h"
#include "battle/Model.h"
#include "battle/SampleBattles.h"
#include "battle_view/flow/Result.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MessageWriter.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Battle.h"
#include "data/BattleOptions.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/PlayerStatus.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "scenes/CallRescue.h"
#include "scenes/CommonDialog.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/Event.h"
#include "scenes/FeatureReleaseNotification.h"
#include "scenes/FirstClearQuest.h"
#include "scenes/ReBattleOptionDialog.h"
#include "scenes/TogetherOptionDialog.h"
#include "scenes/UpProductionTimeLine.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/growth/UpProduction.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/result/CallRescueSceneScript.h"
#include "screens/result/OptionDialogs.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenario.h"
#include "tables/Scenes.h"
#include "tables/System.h"

using namespace Orvane;

namespace {

// Follows the player from a won quest through rewards, awakenings, stories and dialogs to the next
// screen. The fixture signs in first, and Win then leaves a quest's id and result where the game
// looks for them and starts the chain. A test waits for each step, touches it away and waits for
// the next, so the order of the taps is the order being checked. The tests outside the fixture
// open the option and rescue dialogs directly and record what their callbacks are told.
struct AfterQuest : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();

    AfterQuest() { play.SignIn(); }
    // Both the quest's id and its result have to be in place before the last call, which starts
    // showing them. The result is moved from, so a caller hands over a copy or a temporary.
    void Win(uint32_t questId, Data::Temporary::QuestResult result) {
        player.temporary->SetCurrentSelectedQuestId(questId);
        player.temporary->questResult = std::move(result);
        TransitionUtility::ShowQuestResults();
    }
};

// Without a category it is taken from the id's leading digits: 100'000'002 gives 1 and 2110000300
// gives 21. Small ids such as 1 would give 0, so their category is passed along.
NwoItem Reward(uint32_t id, int64_t num, int32_t category = 0) {
    return {.category = category ? category : int32_t(id / 100'000'000), .item_id = id, .num = num};
}

}  // namespace

TEST_F(AfterQuest, ShowsEachThingOnceAndLeadsOn) {
    const auto& [id, unit] = *player.characters.begin();
    unit->potential = 3;
    Win(12010100, {.first_clear_bonus_item_list = {Reward(1, 1, 40), Reward(100'000'002, 30)}, .potentialup_character_id = uint32_t(id)});
    play.Sees("First Clear Reward");
    // Checked as soon as the title is there. Later the same text has to appear, so this is about
    // the order and not about whether it comes.
    EXPECT_FALSE(play.Shows("Gems ×30")) << "it comes after its title";
    EXPECT_TRUE(SoundManager::Instance().GetCurrentBGM()) << "also when the story before it has ended in silence";
    play.Sees("Gems ×30");
    play.Picture("first-clear-0");
    play.Wait(0.6f);
    play.Picture("first-clear-1");
    play.Wait(1.2f);
    play.Picture("first-clear");
    play.Tap(UIElement::FirstClearQuest::Btn_uiQuestFirstClear_btnTouch);
    play.Sees("The potential of");
    play.Wait(1);
    play.Picture("potential");
    play.Tap(UIElement::FeatureReleaseNotification::Btn_uiDialogLineBasis_Screen);
    play.Sees("Awakened!");
    play.Wait(2);
    play.Picture("awakened");
    play.Tap(UIElement::UpProductionTimeLine::Btn_uicomUpProduction01_Touch);
    play.IsAt(SCENES::Quest);
    play.Picture("after-quest");
    SceneController& scenes = Global::sceneController();
    // One call has to be enough to unload both menus. Had they been loaded twice, they would still
    // count as loaded afterwards.
    scenes.UnloadOutGameCommon();  // as before the next battle
    EXPECT_TRUE(play.Until([&] {
        return !scenes.IsLoadComplete(SCENES::CommonHeader, true) && !scenes.IsLoadComplete(SCENES::OutGameBottomMenu, true);
    })) << "the menus have been asked for more than once";
}

TEST_F(AfterQuest, MayBringSomebodyAlong) {
    constexpr uint32_t Tamsin = 2110000300;
    // The reward is a character, so the same dialog has to show a unit's icon, which is read back
    // below.
    Win(12010100, {.first_clear_bonus_item_list = {Reward(Tamsin, 1)}});
    play.Sees("Tamsin Vale");
    play.Wait(1.8f);
    play.Picture("first-clear-unit");
    const IconSet* icon = IconSetSceneScript::Find()->FindIcon(SCENES::FirstClearQuest, 0);
    ASSERT_TRUE(icon);
    EXPECT_EQ(icon->currentViewType, IconType::Unit);
}

TEST_F(AfterQuest, ReriravsNewMorvaIsCelebrated) {
    player.characters[7777] = std::make_shared<Data::Character>(CHARACTER::Rerirav, 30, 4, 0);
    // The release has to be known before the quest's end is shown. Once the change has been
    // celebrated it is taken back, as the last two checks confirm.
    Global::playerStatus()->ApplyInsertReleaseIdList({SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav});
    Win(30000101, {.first_clear_bonus_item_list = {Reward(1, 1, 40)}});
    play.Sees("Morva type has changed");
    play.Wait(1);
    play.Picture("morva-type");
    play.Tap(UIElement::FeatureReleaseNotification::Btn_uiDialogLineBasis_Screen);
    play.Wait(2);
    play.Picture("morva-type-production");
    play.Tap(UIElement::UpProductionTimeLine::Btn_uicomUpProduction01_Touch);
    play.IsAt(SCENES::Quest);
    EXPECT_FALSE(Global::playerStatus()->IsReriravMorvaTypeChangeReleased()) << "to be told again";
    EXPECT_FALSE(Data::LocalSave::HasKey(Data::LocalSaveKey::SystemReleaseNotice)) << "nor after a restart";
}

// A level waits for a touch. Then each skill stays for a while, and nothing of it fades.
TEST_F(AfterQuest, GrowthHasAnEarlierForm) {
    const auto unit = player.characters.begin()->second;
    bool hasEnded = false;
    PlayUpProduction({.viewType = UpProduction::LevelUp, .current = 1, .revised = 60, .character = unit, .isPlain = true}, Owner::Nobody(),
                     [&] { hasEnded = true; });
    play.Sees("Level Up!");
    // Five seconds without a touch must not end it. After the touch below it runs to its end by
    // itself.
    play.Wait(5);
    play.Picture("growth-plain");
    EXPECT_FALSE(hasEnded);
    play.Tap(UIElement::UpProductionTimeLine::Btn_uicomUpProduction01_Touch);
    EXPECT_TRUE(play.Until([&] { return hasEnded; }));
    play.SeesNot("Level Up!");
}

// The whole chain, in its order: two rewards, a risen unit, its story, the names of all, and home.
TEST_F(AfterQuest, TheEndOfAnEpisodeLeadsHome) {
    // The rows are copied, changed and put back as a whole. The iterator found next points into
    // this copy, so the changes made through it reach the table with SetRows.
    std::vector<CHARACTERBASE> bases(Accessor::CharacterBase.begin(), Accessor::CharacterBase.end());
    auto base = std::ranges::find_if(bases, [](const CHARACTERBASE& row) { return row.biography[0].bondingScenario != 0; });
    ASSERT_NE(base, bases.end());
    constexpr uint32_t Arrival = 2;  // the test's story stands in its place
    // Ties this character's first story to the quest about to be won, and points it at the
    // scenario that is supplied below under the name for row 2.
    base->biography[0] = {QUEST::EpisodeOneFinal, Arrival};
    // Two pages, of which the first one has words. That is why the story is touched twice later
    // on.
    std::vector<SCENARIOEDITORBASE> pages(2);
    pages[1].speechId = 1;
    play.assets["Arrival"] = MakeTableFile(pages);
    play.assets["Arrival_ja.msg.bytes"] = WriteMessageFile({{1, EncodeMessageText("We made it.")}});
    // The story is looked up for the character chosen last, so this must be the one whose row was
    // changed.
    player.temporary->currentSelectedBiographyCharacterId = base->uid;
    SetRows(Accessor::CharacterBase, bases);
    GlobalData::Instance().clear_chapter_id_list.push_back(QUESTCHAPTER::Chapter15);
    const auto& [id, unit] = *player.characters.begin();
    unit->potential = 3;
    // Listed as new as well as among the rewards, so that the core carries the NEW mark when its
    // turn comes.
    player.temporary->questResultNewItemList = {Reward(ITEMSTACK::MorvaCore, 1)};
    Win(QUEST::EpisodeOneFinal,
        {.first_clear_bonus_item_list = {Reward(1, 1, 40), Reward(100'000'004, 500), Reward(ITEMSTACK::MorvaCore, 1)},
         .potentialup_character_id = uint32_t(id)});
    const auto touch = UIElement::FirstClearQuest::Btn_uiQuestFirstClear_btnTouch;
    play.Sees("Sulmet ×500");
    // The core is held back from the first list. It comes after the story and the names, under the
    // title of the episode, and brings the mark with it.
    play.SeesNot("NEW");
    play.Wait(2);
    play.Tap(touch);
    play.Sees("The potential of");
    play.Wait(0.5f);
    play.Tap(UIElement::FeatureReleaseNotification::Btn_uiDialogLineBasis_Screen);
    play.Sees("Awakened!");
    play.Wait(2);
    play.Picture("awakened");
    play.Tap(UIElement::UpProductionTimeLine::Btn_uicomUpProduction01_Touch);
    play.Sees("We made it.");
    play.Picture("bonding");
    play.Tap(UIElement::Event::Btn_UIEventMain_BtnToushScreen);
    play.Tap(UIElement::Event::Btn_UIEventMain_BtnToushScreen);
    play.Sees("The Traveller's Road");
    play.Wait(1);
    play.Tap("Skip");
    play.Wait(0.5f);
    // Skipping the names asks for confirmation first.
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    play.Sees("Episode 1 Cleared");
    play.Sees("NEW");
    play.Wait(2);
    play.Picture("episode-reward");
    play.Tap(touch);
    play.Sees("Congratulations!");
    play.Back();
    play.IsAt(SCENES::Home);
}

// What is chosen is kept when such a dialog closes, and both share one switch.
TEST(OptionDialogs, KeepHowAQuestIsRepeated) {
    using Data::LocalSave, Data::LocalSaveKey;
    Play play({"Blank"});
    std::string said;
    // Each callback adds a word. The whole string is compared every time, so a dialog that reports
    // twice, or out of turn, fails the check.
    auto listen = [&](bool isOn) { said += isOn ? "on " : "off "; };
    auto isClosed = [&](std::string_view expected) { return play.Until([&] { return said == expected; }, 100); };

    TogetherOptionDialogSceneScript::OpenDialog(Owner::Nobody(), listen);
    play.Sees("Several at Once");
    play.Wait(0.3f);
    play.Picture("together");
    namespace Together = UIElement::TogetherOptionDialog;
    EXPECT_EQ(play.Text(Together::TxtLabel_Btnset_NumText), "2");
    play.Hold(Together::Btn_Btnset_ButtonPlus1Set, 1);  // a slow finger
    EXPECT_EQ(play.Text(Together::TxtLabel_SortieNumSet_SortieNumAfterNum), "×3");
    // Three is the most that can be chosen here, so one more tap changes nothing. The minus then
    // brings it back to two, which is what is found saved after closing.
    play.Tap(Together::Btn_Btnset_ButtonPlus1Set);
    EXPECT_EQ(play.Text(Together::TxtLabel_SortieNumSet_SortieNumAfterNum), "×3");
    play.Tap(Together::Btn_Btnset_ButtonMinus1Set);
    play.Tap(Together::Tog_ToggleSet_ToggleOn);
    play.Back();
    EXPECT_TRUE(isClosed("on ")) << said;
    EXPECT_EQ(Global::localData().adventQuestBoostNum(), 2);

    namespace ReBattle = UIElement::ReBattleOptionDialog;
    ReBattleOptionDialogSceneScript::OpenDialog(Owner::Nobody(), listen);
    play.Sees("Repeat by Itself");
    play.Wait(0.3f);
    play.Picture("re-battle");
    play.Tap(ReBattle::Tog_ToggleSet_ToggleOff_1);
    play.Tap(ReBattle::Tog_ToggleSet_ToggleAll_1);
    play.Tap(ReBattle::Btn_Dialog_BtnCloses);
    // The string still holds the first dialog's answer, so the expected text grows from check to
    // check.
    EXPECT_TRUE(isClosed("on off ")) << said;
    EXPECT_TRUE(LocalSave::GetBool(LocalSaveKey::ReBattle_Switch));
    EXPECT_FALSE(Data::LocalDataReBattleOption::isPowerSave());
    EXPECT_EQ(Data::LocalDataReBattleOption::maxBondLevelSetting(), Data::LocalDataReBattleOption::SelectionValue::All);

    ReBattleOptionDialogSceneScript::OpenDialog(Owner::Nobody(), listen);
    // Closing from outside must tell the listener too, just as a tap would.
    ReBattleOptionDialogSceneScript::ForceHideDialog();  // the battle is over
    EXPECT_TRUE(isClosed("on off off ")) << said;
    play.SeesNot("Repeat by Itself");
}

// Whoever cannot pay for so many runs chooses fewer, and answers the usual question, which tells the first asker.
TEST(OptionDialogs, LeadBackFromTheNotEnoughDialog) {
    Play play({"Blank"});
    std::string said;
    for (bool isAtResult : {false, true}) {
        // With the result screen loaded, the way back leads through one more question before the
        // first asker hears anything.
        if (isAtResult) Global::sceneController().LoadSceneAdditive(SCENES::Result);
        // Set again in each round, because the dialog switches the option off before it closes.
        Data::LocalDataTogetherOption::SetEnableOption(true);
        Global::localData().SetAdventQuestBoostNum(5);
        Global::dialogManger().OpenConfirmationNotEnougthDialog(
            {{"Stamina", 30, 20, StringUtility::MaxDigit::Digit6, {}, ConfirmationParam::Change::AdventQuest}}, Owner::Nobody(),
            [&](DialogButton button) { said += button == DialogButton::Positive ? "yes " : "no "; });
        play.Sees("enough stamina");
        play.Wait(0.5f);
        play.Tap("Change");
        play.Sees("Several at Once");
        play.Wait(0.5f);
        play.Tap(UIElement::TogetherOptionDialog::Tog_ToggleSet_ToggleOff);
        play.Back();
        play.SeesNot("Several at Once");
        if (isAtResult) play.Sees("Start this quest again?");
        play.Wait(0.5f);
        play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
        // The answer has to reach the callback of the dialog that was opened first, although that
        // one was left through Change. It is told once a round: one yes, then two.
        EXPECT_TRUE(play.Until([&] { return said == (isAtResult ? "yes yes " : "yes "); }, 100)) << said;
    }
}

TEST(CallRescue, AsksWhomThePlayerChose) {
    Play play({"Blank"});
    play.SignIn();
    GlobalData::Instance().release_id_list.push_back(10);
    // The answer is captured by reference, so each round below can change what the server says
    // without a new hook.
    std::string asked, answer = R"({"result_code":"0"})";
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/raid/morvarescue") return std::nullopt;
        // Keeps the request from this word on. The expected texts therefore begin without the
        // opening quote and end with the closing brace of the whole body.
        asked = body.substr(body.find("target_data_list"));
        return std::pair(200, answer);
    };
    Global::SetBattleData(Data::Battle::Quest(1, {Battle::SampleBattles::Wave({30000900}, 60)}, 0));
    Battle::BattleRoot battle;
    Battle::Result result(battle);
    // Ann is 11 and Ben is 12, and both are chosen when the dialog opens.
    result.rescueProfileList = {
        {.profile_id = 11, .name = "Ann", .rank = 7, .avator_character_id = 10000100, .morva_rank = 2, .last_login_at = 1},
        {.profile_id = 12, .name = "Ben", .rank = 31, .avator_character_id = 10000300, .morva_rank = 3, .last_login_at = 1}};
    result.guildRescueDataList = {{.guild_id = 5, .picture_id = 1000102, .frame_id = 0, .guild_name = "Lanterns", .membership = 12}};
    int ends = 0;
    // Waits for Ann, so it serves as long as the list of profiles has her. The last case, with
    // nobody listed, opens the dialog by itself.
    auto open = [&] {
        CallRescueSceneScript::Open(result, Owner::Nobody(), [&] { ++ends; });
        play.Sees("Ann");
        play.Wait(0.5f);
    };
    using namespace UIElement::CallRescue;

    open();
    play.Picture("rescue");
    play.Tap(Tog_ToggleCheckBox_CheckBox, 0);
    // The first tap takes Ann out and the second puts her back at the end, which turns 11, 12 into
    // 12, 11.
    play.Tap(Tog_ToggleCheckBox_CheckBox, 0);
    play.Tap("Guild");
    play.Sees("Lanterns");
    play.Picture("rescue-guild");
    play.Tap("Anyone");
    // This too is chosen from the start, so the tap takes it away and no entry of type 2 is sent.
    play.Tap(Tog_ToggleCheckBox_CheckBox_2, 0);
    play.Picture("rescue-anyone");
    play.Tap(Btn_uiRescue01_BtnNEXT);
    play.Sees("Guild: Lanterns");
    // The guild was not tapped and is asked all the same, because it was chosen to begin with.
    EXPECT_EQ(asked, R"(target_data_list":[{"rescue_type":0,"target_id_list":[12,11]},{"rescue_type":1,"target_id_list":[5]}]})");
    play.Wait(0.5f);
    play.Picture("rescue-called");
    play.Tap(Btn_uiRescue01_BtnScreenTouch);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return ends == 1; }));
    play.Wait(1);
    // A second later the count is still one: closing must not report the end twice.
    EXPECT_EQ(ends, 1);

    // Where nobody can help any more, the battle ends as well, and leads home when the raid is over.
    result.guildRescueDataList.clear();
    for (bool isRaidOver : {true, false}) {
        // Code 1 stands for a raid that is over and 3 for one that goes on. Both close the dialog,
        // but just the first sets the flag checked below.
        answer = R"({"control_code":3,"title":[0,1234],"text":[0,1236],"result_code":")" + std::string(isRaidOver ? "1" : "3") + "\"}";
        open();
        // Takes back the choice of all profiles. With no guild left either, what remains is the
        // call to anyone, which has no list of ids.
        play.Tap(Tog_panelSet_ToggleBulk);
        play.Tap(Btn_uiRescue01_BtnNEXT);
        play.Tap("Close");
        EXPECT_TRUE(play.Until([&] { return ends == (isRaidOver ? 2 : 3); }));
        EXPECT_EQ(asked, R"(target_data_list":[{"rescue_type":2,"target_id_list":null}]})");
        EXPECT_EQ(Global::localData().temporary->isRaidElapsedForRescue, isRaidOver);
    }

    result.rescueProfileList.clear();
    CallRescueSceneScript::Open(result, Owner::Nobody(), [&] { ++ends; });
    play.Sees("Call for Help");
    play.Wait(0.5f);
    play.Tap("Anyone");
    // Profiles and guilds are both empty by now, so taking away this last choice leaves nobody,
    // and the button has to refuse.
    play.Tap(Tog_ToggleCheckBox_CheckBox_2, 0);
    EXPECT_FALSE(Global::sceneController()
                     .FindSceneBase<UISceneBase>(SCENES::CallRescue)
                     ->GetElement(Btn_uiRescue01_BtnNEXT)
                     .GetButton()
                     ->IsInteractable())
        << "there is nobody to ask";
    play.Back();
    // Leaving without having called anybody ends the battle as well. The count goes on from the
    // rounds before: one, two, three, and now four.
    EXPECT_TRUE(play.Until([&] { return ends == 4; }));
}
