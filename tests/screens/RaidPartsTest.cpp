// What the raids' top screen shows over itself: how a raid has ended, the special missions, quick battles, and what ranks earn.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Party.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "net/records/Rod.h"
#include "scenes/IconSet.h"
#include "scenes/RaidQuickBattle.h"
#include "scenes/RaidQuickBattleDialog.h"
#include "scenes/RaidRankUp.h"
#include "scenes/RaidResult.h"
#include "scenes/RaidSpecialMissionDialog.h"
#include "scenes/RaidTop.h"
#include "scenes/RankingRewardList.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "screens/raid/RaidQuickBattle.h"
#include "screens/raid/RaidRankUpSceneScript.h"
#include "screens/raid/RaidResultSceneScript.h"
#include "screens/raid/RaidSpecialMissionDialogSceneScript.h"
#include "screens/ranking/RankingRewardListSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// Opens the raids' dialogs one by one, mostly over a blank scene and at last on the real top
// screen, and checks what they show and when they let go. The fixture signs in and loads the
// icons; a test then fills the session or builds the data and opens a dialog with a callback from
// Say. These callbacks append to one string that is not cleared within a test, so its exact text
// tells which of them ran, how often and in what order.
constexpr uint32_t Coins = 100'000'004, Gems = 100'000'002;

// The category is the id's leading part by whole division: 100'000'004 gives 1, 200'000'003 gives
// 2.
NwoItem Thing(uint32_t id, int64_t num, int32_t dropType = 0) {
    return {.category = int32_t(id / 100'000'000), .item_id = id, .num = num, .drop_type = dropType};
}

struct RaidParts : testing::Test {
    Play play{{"Blank"}};
    // The shared instance. The result dialog is activated with an index and finds the matching
    // results here, so they must be filled in first.
    GlobalData& session = GlobalData::Instance();
    std::string said;

    RaidParts() {
        play.SignIn();
        IconSetSceneScript::Load(Owner::Nobody());
        EXPECT_TRUE(play.Until([] { return IconSetSceneScript::Find(); }));
    }
    // The function keeps the fixture and the bare pointer, so the word has to outlive it; string
    // literals do.
    std::function<void()> Say(const char* word) {
        return [this, word] { said += word; };
    }
    // Compares the whole text. Since text is only added, a callback that ran once too often keeps
    // every later comparison from matching.
    bool HasSaid(std::string_view words) {
        return play.Until([&] { return said == words; }, 100);
    }
    template <class Screen>
    Screen& Load(uint32_t sceneId) {
        // Right after the request there may be no scene yet, so it is looked up anew on each try,
        // and handed out once it says it is initialized.
        Global::sceneController().LoadSceneAdditive(sceneId);
        auto find = [=] { return Global::sceneController().FindSceneBase<Screen>(sceneId); };
        EXPECT_TRUE(play.Until([&] { return find() && find()->IsInitialized(); }));
        return *find();
    }
};

}  // namespace

TEST_F(RaidParts, TellsHowRaidsHaveEnded) {
    using namespace UIElement::RaidResult;
    using Type = RaidResultDialog::DialogType;
    // Two of the three drops have drop type 1, and 2 is the number of treasure boxes expected to
    // be saved further down.
    session.creator_result = NwoMorvaCreatorData{.drop = {Thing(Gems, 30, 1), Thing(Coins, 5000, 1), Thing(Coins, 300)},
                                                 .score = 12450,
                                                 .defeated_num = 34,
                                                 .survival_time = 13262,
                                                 .total_turn = 51,
                                                 .creator_user_name = "Mia",
                                                 .morva_rank = 5,
                                                 .morva_character_id = RowOrEmpty(Accessor::Morva, MORVA::Orvela).baseCharacterUid};
    session.transform_morva_data.present = session.exist_previewhistory = true;
    NwoMorvaSuppressionData& strike = session.entrant_result.emplace_back();
    strike = {.drop = {Thing(Coins, 500), Thing(Coins, 500)},
              .boost_item = {Thing(Coins, 500)},
              .score = 3210,
              .bonus_score = 640,
              .creator_user_name = "Pim<b>",
              .morva_rank = 3,
              .morva_character_id = session.creator_result.morva_character_id};
    // Given out of order on purpose: the dialog has to sort by rank. Mia, marked with 1, is the
    // player at rank 7 and gets a row of her own, and the line break in the second name must
    // vanish, giving OldRook.
    strike.damage_ranking = {{4, "Fenn", 900, 0}, {7, "Mia", 120, 1}, {1, "Pim", 5400, 0}, {3, "Tove", 1200, 0}, {2, "Old\nRook", 3100, 0}};
    // Adding an element can move the list's storage, so strike is not used after this; the copy is
    // changed by its index.
    session.entrant_result.push_back(strike);
    // Here the player is second and already among the leading rows, so no separate row with #7 may
    // be left from the strike before.
    session.entrant_result[1].damage_ranking = {{2, "Mia", 120, 1}, {1, "Pim", 5400, 0}};
    session.entrant_result[1].drop = {};
    session.entrant_result[1].bonus_score = 0;

    RaidResultDialog& dialog = *Load<RaidResultSceneScript>(SCENES::RaidResult).dialog;
    dialog.SetNewItemList({Thing(Gems, 30)}, {});
    dialog.Activate(Type::Creator, 0, true, Owner::Nobody(), Say("own "));
    play.Sees("12,450");
    play.Wait(0.7f);
    play.Picture("raid-own");
    EXPECT_EQ(play.Text(TxtLabel_Crushingset_Num), "34");
    EXPECT_EQ(Data::LocalSave::GetInt(Data::LocalSaveKey::MorvaCreateTreasureBoxCount), 2);
    play.Back();  // not before all is told
    play.Wait(0.8f);
    play.Picture("raid-cutin");
    play.Sees("All Treasures Won!");
    play.Wait(2);
    // Neither the early Back nor the waiting may have ended the dialog.
    EXPECT_EQ(said, "");
    play.Back();
    play.Back();
    ASSERT_TRUE(HasSaid("own "));

    // Set to 0 so that a wrong write would show. An end date an hour ahead and 1 hp left then
    // stand for a giant still alive, whose count must not be touched by the older result.
    Data::LocalSave::SetInt(Data::LocalSaveKey::MorvaCreateTreasureBoxCount, 0);
    session.transform_morva_data.end_date = Clock::UnixSeconds() + 3600;
    session.transform_morva_data.detail_info.main_core_param.hp = 1;
    // The empty word leaves the text as it is, so the comparison after the next dialog still
    // expects "own first ".
    dialog.Activate(Type::Creator, 0, false, Owner::Nobody(), Say(""));
    play.Sees("12,450");
    EXPECT_EQ(Data::LocalSave::GetInt(Data::LocalSaveKey::MorvaCreateTreasureBoxCount), 0) << "the next giant's boxes are still closed";
    play.Wait(0.7f);
    play.Back();
    play.Wait(1);

    dialog.Activate(Type::Entrant, 0, false, Owner::Nobody(), Say("first "));
    play.Wait(0.7f);
    play.Picture("raid-strike");
    EXPECT_EQ(play.Text(Txt_Categorymyself_TextName), "Mia");
    EXPECT_EQ(play.Text(TxtLabel_Categorymyself_TextRankNum), "#7");
    EXPECT_EQ(play.Text(Txt_Category2nd_TextName), "OldRook");
    play.Sees("+640");
    play.Tap(Btn_Dialogset_BtnCloses);
    ASSERT_TRUE(HasSaid("own first "));

    dialog.Activate(Type::Entrant, 1, false, Owner::Nobody(), Say("second "));
    play.Wait(0.7f);
    play.Picture("raid-strike2");
    EXPECT_EQ(play.Text(Txt_Category2nd_TextName), "Mia");
    play.SeesNot("#7");
    play.SeesNot("+640");
    play.Sees("nothing to bring home");
    play.Back();
    ASSERT_TRUE(HasSaid("own first second "));
    // Two strikes are stored, so index 2 is out of range. The callback must come all the same, or
    // the caller would wait forever.
    dialog.Activate(Type::Entrant, 2, false, Owner::Nobody(), Say("none"));  // the session has heard of no third one
    EXPECT_TRUE(HasSaid("own first second none"));
}

TEST_F(RaidParts, AsksBeforeQuickBattles) {
    using namespace UIElement::RaidQuickBattleDialog;
    using Dialog = RaidQuickBattleDialogSceneScript;
    using Type = RaidQuickBattleDialog::DialogType;
    std::vector<std::shared_ptr<NwoRaidPlateInfo>> plates;
    // The cast gives all three values one type, which the braced list needs.
    for (uint32_t uid : {140100u, 140200u, uint32_t(MORVA::Orvela)}) {
        plates.push_back(std::make_shared<NwoRaidPlateInfo>());
        plates.back()->detail_info.main_core_param.character_id = int32_t(RowOrEmpty(Accessor::Morva, uid).baseCharacterUid);
        plates.back()->detail_info.morva_rank = 4;
    }
    // Both answers are wired up, so the text shows whether yes or no was called.
    auto open = [&](Type type, const QuickDialogData& data) {
        Dialog::OpenDialog(SCENES::Blank, type, data, Owner::Nobody(), Say("yes "), Say("no "));
    };
    const QuickDialogData cost(plates);
    open(Type::BattleCheck, cost);
    play.Sees("Start a quick battle");
    play.Wait(0.4f);
    play.Picture("quick-check");
    // Three plates cost 3 stamina, one for each.
    EXPECT_EQ(play.Text(TxtLabel_SortieNumSet_SortieNumAfterNum), std::to_string(cost.staminaBeforeNum - 3));
    play.Back();
    // A second Back while the dialog is closing must not answer again; another "no " would spoil
    // the next comparison.
    play.Back();
    ASSERT_TRUE(HasSaid("no "));
    open(Type::BattleCheck, cost);
    play.Tap(Btn_Content01_BtnDECIDE);
    ASSERT_TRUE(HasSaid("no yes "));

    NwoMorvaBattleRejectionInfo refused;
    refused.morva_rejection_list = {{.morva_type = 140100, .morva_rank = 2}, {.morva_type = 140200, .morva_rank = 6}};
    refused.before_refund_raid_stamina = 1;
    refused.refund_raid_stamina = 3;
    refused.refund_item = Thing(ITEMSTACK::MorvaCore, 2);
    const QuickDialogData refund(refused);
    // How many the player owns beforehand does not matter here, so just the gain of 2 is compared.
    EXPECT_EQ(refund.itemAfterNum - refund.itemBeforeNum, 2);
    open(Type::BattleFailure, refund);
    play.Sees("could not be fought");
    play.Wait(0.4f);
    play.Picture("quick-refused");
    play.Back();  // it wants to be read
    // Next answers with yes. Had the Back before it counted, the text would hold one word more.
    play.Tap(Btn_Content02_BtnNext);
    ASSERT_TRUE(HasSaid("no yes yes "));

    RaidQuickBattleSceneScript::PlayAnimation(SCENES::Blank, Owner::Nobody(), Say("done "));
    for (int i = 1; i < 8; ++i) {
        play.Wait(0.2f);
        play.Picture("quick-battle" + std::to_string(i));
    }
    ASSERT_TRUE(HasSaid("no yes yes done "));
    RaidQuickBattleSceneScript::PlayAnimation(SCENES::Blank, Owner::Nobody(), Say("skipped"));
    play.Wait(0.2f);
    play.Tap(UIElement::RaidQuickBattle::Btn_uiRaidQuick01_BtnScreen);
    // Read after three frames and not with HasSaid, which would wait and might accept an animation
    // that simply ran to its end.
    play.Frames(3);
    EXPECT_EQ(said, "no yes yes done skipped");
}

TEST_F(RaidParts, StampsTheMissionsThatWereAccomplished) {
    using namespace UIElement::RaidSpecialMissionDialog;
    // The dialog takes its missions from this header scene, so the scene must be loaded and given
    // the server's answer first.
    auto& header = Load<RaidCommonSceneScript>(SCENES::RaidCommon);
    ApiRaidGeteventinfo api;
    bool isTold = false;
    Global::networkManager().Connect(api, Owner::Nobody(), [&](ApiRaidGeteventinfo& done) {
        header.SetApiRaidGeteventinfoResponse(done);
        isTold = true;
    });
    // The callback refers to local variables, so the test waits here until it has run.
    ASSERT_TRUE(play.Until([&] { return isTold; }));
    header.isWeeklyMission = true;  // also while there is an event
    using Dialog = RaidSpecialMissionDialogSceneScript;
    // With no ids there is nothing to stamp, and the list can be closed straight away.
    Dialog::Open({}, Owner::Nobody(), Say("read "));
    play.Sees("Weekly Missions");
    play.Wait(0.4f);
    play.Picture("missions");
    play.Tap(Btn_Dialog_BtnCLOSURE);
    ASSERT_TRUE(HasSaid("read "));

    std::vector<uint32_t> all;
    // Taken by reference, as the header's own records have to change: each mission is brought to
    // its target before all of them are passed on as news.
    for (NwoRaidSpecialMission& mission : header.raidSpecialMissions) {
        all.push_back(mission.mission_id);
        mission.progress = mission.target_value;
        mission.state = 1;
    }
    Dialog::Open(all, Owner::Nobody(), Say("stamped "));
    play.Wait(0.5f);
    // While stamps are falling there is no way out yet; Close appears later.
    play.SeesNot("Close");
    play.Wait(1.5f);
    play.Picture("missions-stamping");
    play.Sees("Close");
    play.Wait(1);
    play.Picture("missions-stamped");
    play.Back();
    // The second press must not call back again, which the exact text below and after the next
    // dialog would show.
    play.Back();
    ASSERT_TRUE(HasSaid("read stamped "));
    Dialog::Open({0}, Owner::Nobody(), Say("all"));  // only the one for all of them is news
    play.Sees("Close");
}

// A single step is cut short with Back. The rise from 3 to 5 is left alone: it is still running
// after 4.5 seconds, over a second later, and calls back once although two ranks are gained.
TEST_F(RaidParts, CelebratesEachHigherRank) {
    RaidRankUp& rankUp = *Load<RaidRankUpSceneScript>(SCENES::RaidRankUp).dialog;
    rankUp.Activate(2, 3, Owner::Nobody(), Say("one "));
    play.Wait(0.9f);
    play.Picture("raid-rank");
    play.Back();
    ASSERT_TRUE(HasSaid("one "));
    rankUp.Activate(3, 5, Owner::Nobody(), Say("two"));
    play.Wait(4.5f);
    EXPECT_EQ(said, "one ");
    play.Wait(1);
    EXPECT_EQ(said, "one two");
}

TEST_F(RaidParts, ListsWhatEachPlaceEarns) {
    using namespace UIElement::RankingRewardList;
    using Screen = RankingRewardListSceneScript;
    // Builds the reward for places first to last. Equal ends are shown as a single rank, and a
    // last of 0 means no lower end, so 11 and 0 become "Rank 11 and below".
    auto band = [](int32_t first, int32_t last, std::vector<NwoItem> things) {
        NwoMorvaRankingReward reward{.rankStartNumber = first, .rankEndNumber = last, .reward = {}};
        for (const NwoItem& thing : things) {
            reward.reward.emplace_back().reward = thing;
            reward.reward.back().level = 1;
        }
        return reward;
    };
    const NwoItem gems = Thing(Gems, 100), coins = Thing(Coins, 5000);
    // The first band opens with an empty item ahead of seven real ones, so the list has to cope
    // with both.
    const List<NwoMorvaRankingReward> rewards{band(1, 1, {{}, gems, coins, gems, coins, gems, coins, gems}), band(2, 10, {gems, coins}),
                                              band(11, 0, {coins})};
    // Stands in for the screen that opened the list. It lets the detail open at once, and its own
    // text, separate from the fixture's, records that room was made before the detail closed.
    struct Host : Object, IUsingDetail {
        std::string said;
        bool RequestOpenDetail(std::function<void()> open) override {
            said += "room ";
            open();
            return true;
        }
        void ClosedDetail() override { said += "back"; }
    } host;
    // A null of type Host*, for opening the list without a host.
    Host* none = nullptr;
    Screen::OpenRankingRewardList({rewards, 5}, none);
    play.Sees("Ranking Rewards");
    play.Wait(0.4f);
    play.Picture("ranking-rewards");
    const std::pair<const char*, bool> bands[] = {{"Rank 1", false}, {"Rank 2 – 10", true}, {"Rank 11 and below", false}};
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(play.Text(TxtLabel_Band_TextRank, i), bands[i].first);
    }
    // Rank 5 lies between 2 and 10, so the player's own rank is written on the second band, index
    // 1.
    EXPECT_EQ(play.Text(TxtLabel_Band_TextOwnRank, 1), "Your rank: 5");
    play.Back();
    play.SeesNot("Ranking Rewards");
    List<NwoRodSeasonBattleReward> points;
    points.emplace_back().startNumber = 12000;
    points.back().endNumber = 20000;
    // Counted in points, the band is named by its lower end alone. Nothing of the ranks shown
    // before may remain.
    Screen::OpenRankingRewardList({points, RankType::Point, 0}, none, 8169);
    play.Sees("Individual Season Rewards");
    play.Sees("12,000 pt or more");
    play.SeesNot("Rank 11");
    play.Back();
    play.SeesNot("12,000");

    // The table's first row serves as an item that is shown as a unit, so no particular id has to
    // exist.
    const uint32_t unit = Accessor::ItemCharacter.begin()->uid;
    Screen::OpenRankingRewardList({{band(1, 1, {Thing(unit, 1)})}, 0}, &host);
    play.Sees("Rank 1");
    play.Wait(0.4f);
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SceneId, 0));
    play.Sees("Destiny");
    play.Wait(0.5f);
    play.Back();
    // Room was made once and given back once, in that order. Afterwards the list must be there
    // again, and a further Back closes it.
    ASSERT_TRUE(play.Until([&] { return host.said == "room back"; }, 300));
    play.Sees("Rank 1");
    play.Wait(0.4f);
    play.Back();
    play.SeesNot("Rank 1");
}

// Over the raids' top screen, which makes room and is there again afterwards.
TEST_F(RaidParts, StandOnTheTopScreen) {
    using namespace UIElement::RaidTop;
    // Set before the screen is opened, so that it starts from this party.
    session.using_party_number_raid = 3;
    play.GoTo(SCENES::RaidTop);
    play.Wait(0.5f);
    play.Tap(Btn_QuickSet_BtnQuick);
    play.Tap(Btn_PartyNameSet_IconArrowR);
    play.Wait(0.1f);
    play.Tap(Btn_QuickSet_BtnQuick);  // while the parties still change places
    play.Wait(0.5f);
    play.Tap(Btn_QuickSet_BtnQuick);
    play.Wait(0.5f);
    play.Picture("raid-party");
    // After the arrow and all the taps have settled, the name must be that of entry 3.
    EXPECT_EQ(play.Text(Txt_PartyNameSet_PartyName), Global::localData().parties.at(3)->name);
    play.Sees("Empty");
    play.Tap(Btn_QuickSet_BtnQuick);
    play.Wait(0.5f);

    constexpr uint32_t Sword = 200'000'003;
    RaidCommonSceneScript& header = *RaidCommonSceneScript::Find();
    // Replaced before the dialog opens, so that its first icon is an item with a detail to show
    // when held.
    header.raidSpecialMissions.at(0).reward_item_id = Sword;
    // Which button is in use depends on whether missions are weekly or belong to an event; the
    // test works with either.
    play.Tap(header.isWeeklyMission ? Btn_EventSet_BtnWeekly : Btn_EventSet_BtnSpecial);
    play.Sees("Completion Reward");
    play.Wait(0.4f);
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(SCENES::RaidSpecialMissionDialog, 0));
    // The dialog steps aside for the detail. The first Back returns to it, and the second leaves
    // it for the top screen.
    play.SeesNot("Completion Reward");
    play.Wait(1);
    play.Picture("mission-detail");
    play.Back();
    play.Sees("Completion Reward");
    play.Wait(0.5f);
    play.Picture("mission-detail-closed");
    play.Back();
    play.SeesNot("Completion Reward");
    play.Wait(0.5f);
    play.Picture("raid-top");
    play.Tap(Btn_QuickSet_BtnQuick);
    // Opened once more after all this, the quick selection has to start with nothing chosen.
    play.Sees("Selected: 0");
}
