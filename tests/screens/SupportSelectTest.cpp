// From the touch on a quest to its battle: the party, whoever helps it, and what the server is asked.
#include "Play.h"
#include "TableRows.h"

#include "assets/FileUtility.h"
#include "battle/BattleSave.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/BattleOptions.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Party.h"
#include "net/api/Raid.h"
#include "sample/Player.h"
#include "scenes/CommonHeader.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/FriendSelect.h"
#include "scenes/PlayerDetail.h"
#include "scenes/StaminaRecoveryDialog.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"

using namespace Orvane;
using namespace UIElement::FriendSelect;

namespace {

using Answer = std::optional<std::pair<int, std::string>>;
// Both buttons are tapped by id, so these tests do not depend on the words written on the dialog.
constexpr uint64_t Accept = UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE,
                   Decline = UIElement::ConfirmationDialog::Btn_Dialog_BtnRETURN;

// Each test gets its own Play, with the clock stopped once that Play has been made. The usual path
// is ComeHome, then Choose, then touches, while play.server.interrupt watches or replaces single
// answers. What a test writes through player is the same global data that the screens read, so it
// counts from the next touch on, without opening the screen again.
struct SupportSelect : testing::Test {
    static constexpr uint32_t Open = 72000100;

    Play play{{"Agreement"}};
    Data::LocalData& player = Global::localData();

    SupportSelect() { Clock::StopAt(1'800'000'000); }  // who helps changes every hour
    void Choose(uint32_t questId) {
        Global::transitionController().ChangeScene(SCENES::Blank);  // the quest screen forgets the quest when it is left otherwise
        play.IsAt(SCENES::Blank);
        // The id can be set only after Blank has been reached. Set any earlier, it would be lost
        // as the quest screen closes, and FriendSelect would open without a quest.
        player.temporary->SetCurrentSelectedQuestId(questId);
        play.GoTo(SCENES::FriendSelect);
    }
    // The quest as the table has it, but for what the test changes.
    void Change(uint32_t questId, const std::function<void(QUEST&)>& change) {
        // SetRows is given a whole table, so all rows are copied and one of them is changed; the
        // other quests stay as they were. The quest id must be in the table, because the result of
        // the search is used without a check.
        std::vector<QUEST> quests(Accessor::Quest.begin(), Accessor::Quest.end());
        change(*std::ranges::find(quests, questId, &QUEST::uid));
        SetRows(Accessor::Quest, quests);
    }
    // The friend screen must be open, since the scene that is found is used at once. The copy
    // picks one row of an element that the list repeats; without it the element itself is meant.
    UIElementObject Get(uint64_t element, int copy = Play::Original) const {
        return Global::sceneController().FindSceneBase<UISceneBase>(SCENES::FriendSelect)->GetElement(element, copy);
    }
    // A row that cannot help still answers a touch: ShowsWhoMakesThePartyStrongEnough taps one and
    // expects to be told why.
    bool CanHelp(int row) const { return Get(Btn_uiquestfriend01_FriendPanelSet, row).GetButton()->IsInteractable(); }
    // Looks through rows 0 to 4 and stops at the first that can help: with rows 0 and 1 dimmed it
    // gives 2. When none of the five can help it gives 5, a row whose button has not been looked
    // at.
    int FindHelper() const {
        int row = 0;
        while (row < 5 && !CanHelp(row)) ++row;
        return row;
    }
};

}  // namespace

TEST_F(SupportSelect, IsSeenOnceItKnowsWhoMayHelp) {
    play.ComeHome();
    play.GoTo(SCENES::Friend);  // on the same background, so nothing gets dark between them
    // The hold has to stand before the scene changes, or the request could be answered before
    // anyone waits for it. No quest has been chosen here, and the list that is asked for is the
    // raid's.
    Sample::Hold late(play.server, "/api/raid/supportlist");
    Global::transitionController().ChangeScene(SCENES::FriendSelect);
    EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
    // Half a second gives the screen time to appear too early. Without this wait the next check
    // would pass merely because nothing had been drawn yet.
    play.Wait(0.5f);
    EXPECT_FALSE(play.Shows("Go Alone"));
    late.End();
    play.Sees("Go Alone");
}

TEST_F(SupportSelect, DimsWhoCannotHelpFromTheFirst) {
    play.ComeHome();
    Choose(Open);
    play.Wait(0.5f);
    // Remembers whether at least one row was dimmed. If all five could help, the comparison in the
    // loop would hold without having tried the dimmed case.
    bool cannot = false;
    for (int row = 0; row < 5; ++row) {
        cannot |= !CanHelp(row);
        // Compared as two truths, so both mistakes are caught: a helper who is dimmed, and a
        // bright row that cannot be chosen.
        EXPECT_EQ(CombineGroups(*Get(Btn_uiquestfriend01_FriendPanelSet, row).GetSceneObject()).alpha < 1, !CanHelp(row)) << row;
    }
    EXPECT_TRUE(cannot);
}

// Whose places are made when they are first seen.
TEST_F(SupportSelect, ShowsAllWhoHelpInAHighWindow) {
    play.ComeHome();
    Choose(Open);
    // The size changes only after the screen has opened, so the list has to make the further
    // places while it is already running.
    GetScreen(play.client->world).size = {960, 1080};
    play.Wait(0.5f);
    // Seven rows, two more than the other tests look at. A place that was made but never filled
    // would show an empty name.
    for (int row = 0; row < 7; ++row) EXPECT_NE(play.Text(Txt_CharacterSet_Name, row), "") << row;
}

TEST_F(SupportSelect, ShowsThePartysZenbelBesideWhoHelps) {
    play.ComeHome();
    Choose(Open);
    play.Wait(0.5f);
    play.Picture("support-zenbel");
    // The icon hangs below its node as a child, so a node without children means that nothing was
    // put there.
    for (uint64_t place : {Node_Law_Icon, Node_Chaos_Icon}) EXPECT_FALSE(Get(place).GetSceneObject()->GetChildren().empty());
}

// Party 2 is first stored on the server with Chaos in front, then taken to a quest that admits Law
// alone. Choosing the quest must turn the party round, the start request must carry that side, and
// the save written before the request must be enough to send it again.
TEST_F(SupportSelect, StartsAQuestForOneSide) {
    play.ComeHome();
    ApiPartySet set;
    // The server counts parties from 1 and the player's list from 0, so party_no 2 is index 1 in
    // the callback and in the check of the side below. Its members are copied from the first
    // party.
    set.request.party_no = 2;
    set.request.side_priority = int32_t(ArmyId::Chaos);
    set.request.update_party_info = GlobalData::Instance().party_list.at(0);
    bool isSet = false;
    Global::networkManager().Connect(set, Owner::Nobody(), [&](ApiPartySet& done) {
        player.ApplyPartyByNetworkPartyData(1, done.response->update.party_info);
        isSet = true;
    });
    ASSERT_TRUE(play.Until([&] { return isSet; }));
    GlobalData::Instance().using_party_number_quest = 2;
    Change(Open, [](QUEST& quest) { quest.rules = {uint8_t(QUESTENUMERATION::RulePartyLaw)}; });
    Choose(Open);
    // The server was told Chaos, so finding Law here shows that opening the screen for this quest
    // has changed the side.
    EXPECT_EQ(player.parties.at(1)->startingSideId, ArmyId::Law);

    std::string sent, saved;
    const std::string savePath = FileUtility::EncryptPath("battle@Orvane", FileUtility::persistentDataPath());
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        // The save is read at the moment the request arrives, which is what would be left on the
        // disk if the game ended right there. The empty Answer lets the sample server reply as
        // usual.
        if (path == "/api/quest/start") sent = body, saved = ReadFile(savePath).value_or("");
        return Answer();
    };
    play.Tap("Go Alone");
    play.Tap(Accept);
    play.IsAt(SCENES::Battle);
    // Only the end of the body is compared, as what stands before it is not this test's matter.
    // The use_stamina digit is taken from the body itself: the name has 11 letters and is followed
    // by a quote and a colon, so its value starts 13 further on. One character is copied, so any
    // single digit passes.
    EXPECT_TRUE(sent.ends_with(
        R"("quest_id":72000100,"party_no":2,"support_profile_id":0,"support_element":0,"npc_id":0,"is_tutorial":false,)"
        R"("enemy_pattern_index":0,"use_stamina":)" +
        sent.substr(sent.rfind("use_stamina") + 13, 1) + R"(,"start_side_priority":1,"auto_restart_flag":false,"boost_count":0})"))
        << sent;
    // The battle that has begun may have written its own state since, so the file is put back as
    // it was during the request before it is loaded.
    WriteFile(savePath, saved);
    const auto interrupted = BattleSave::Battle::Load(0);
    ASSERT_TRUE(interrupted);
    EXPECT_EQ(interrupted->state, BattleSave::State::RequestQuestStart);
    // The stored request has to equal the sent one to the letter, since it is what would be sent
    // again.
    EXPECT_EQ(interrupted->retransApiQuestStartJson, sent);
}

TEST_F(SupportSelect, TakesAHelperAlong) {
    play.ComeHome();
    Choose(Open);
    play.Wait(0.5f);
    play.Picture("support");
    std::string sent;
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        if (path == "/api/quest/start") sent = body;
        return Answer();
    };
    const int helper = FindHelper();
    // Read now, because the list is gone once the battle has opened, and the name is needed there
    // to see that the right helper came along.
    const std::string name = play.Text(Txt_CharacterSet_Name, helper);
    play.Tap(Btn_uiquestfriend01_FriendPanelSet, helper);
    // The first touch is taken back. Choosing a helper and then declining must leave no
    // supportCharacter behind, or a later start could bring someone the player turned down.
    play.Tap(Decline);
    play.Wait(0.5f);
    EXPECT_FALSE(player.temporary->supportCharacter) << "the player has changed their mind";
    play.Tap(Btn_uiquestfriend01_FriendPanelSet, helper);
    play.Tap(Accept);
    play.IsAt(SCENES::Battle);
    EXPECT_NE(sent.find(R"("support_element":255,"npc_id":0)"), sent.npos) << sent;
    ASSERT_TRUE(player.temporary->supportCharacter);
    EXPECT_EQ(player.temporary->supportCharacter->memberData->character->name(), name);
}

// What a party is worth without its fourth member, and what is lent to it.
TEST_F(SupportSelect, ShowsWhoMakesThePartyStrongEnough) {
    play.ComeHome();
    Change(Open, [](QUEST& quest) { quest.requiredStrengthValue = 1000; });
    for (const auto& party : player.parties) {
        // All worth is set to nothing first, of the party, its characters and their symbols. After
        // that the sums below consist only of the numbers that this test puts in.
        party->zenbelStrengthValueLaw = party->zenbelStrengthValueChaos = 0;
        for (const auto& member : party->GetAllMembers()) {
            if (member->character) member->character->strengthValueList = {0};
            for (const auto& symbol : {member->weaponSymbol, member->soulSymbol})
                if (symbol) symbol->strengthValueList = {0};
        }
    }
    Data::Side& side = *player.parties.at(0)->startingSide();
    side.memberData[0]->character->strengthValueList = {900};
    NwoSupportUser user{.profile_id = 7, .name = "Pim"};
    // The quest asks for 1000 and the party has 900. With 100 lent the sum is 1000 and the row is
    // to stay dimmed; with 101 it is 1001 and the row is to be open. A helper therefore has to
    // bring the party above the mark, not just up to it.
    for (uint32_t strength : {100u, 101u}) {
        // The reference is good only until the next emplace_back, which may move the list, so it
        // is taken anew in each round and not kept.
        NwoSupportCharacter& lent = user.support_character_list.emplace_back();
        lent.element = 255;
        lent.character.present = true;
        lent.character.char_id = int32_t(side.memberData[0]->character->uid);
        lent.character.level = 1;
        lent.character.strength_value_list = {strength};
    }
    // The reply is put together once and owned by the lambda, so it does not depend on the user
    // above. Other paths get an empty Answer and go on to the sample server.
    play.server.interrupt = [reply = R"({"result_code":"0","replace":{"support_user_list":[)" + JsonMapper::ToJson(user) + "]}}"](
                                const std::string& path, const std::string&) {
        return path == "/api/quest/supportlist" ? Answer(std::pair(200, reply)) : Answer();
    };
    Choose(Open);
    play.Wait(0.5f);
    play.Picture("support-strength");
    EXPECT_FALSE(CanHelp(0));
    EXPECT_TRUE(CanHelp(1));
    play.Tap(Btn_uiquestfriend01_FriendPanelSet, 0);
    play.Sees("not strong enough");
    play.Tap("Close");
    // The first notice must be gone before the next touch, because the same words are looked for
    // again and the old dialog would satisfy that check.
    play.SeesNot("not strong enough");
    play.Tap("Go Alone");
    play.Sees("not strong enough");
    play.Tap("Close");
    play.SeesNot("not strong enough");
    // The party now has 900 + 100 = 1000 of its own, and that is enough to go alone. The change is
    // made in the live member, so the next touch sees it without the screen being opened again.
    side.memberData[1]->character->strengthValueList = {100};
    play.Tap("Go Alone");
    play.Sees("Stamina");
}

// A start that fails leaves nothing behind, and the player knows where they are.
TEST_F(SupportSelect, LivesWithRefusals) {
    play.ComeHome();
    // Each row gives the reply to the start, the buttons that close what is then shown, and the
    // screen where the player must end up. The one with result code 0 reports success but carries
    // no data, and is to lead back to the quests like a refusal.
    const struct {
        const char* reply;
        std::vector<std::string> taps;
        uint32_t leadsTo;
    } Refusals[] = {
        {R"({"result_code":"7","control_code":3,"title":[0,1234],"text":[0,1236]})", {"OK"}, SCENES::Quest},
        {R"({"result_code":"11","control_code":3,"title":[0,1234],"text":[0,1236]})", {"OK"}, SCENES::Home},
        {R"({"result_code":"10","control_code":3})", {"OK"}, SCENES::Quest},
        {R"({"result_code":"0"})", {"OK"}, SCENES::Quest},
        {R"({"result_code":"3001","control_code":3})", {"Close"}, SCENES::Home},
    };
    for (const auto& refusal : Refusals) {
        SCOPED_TRACE(refusal.reply);
        // The last refusal is taken away before the walk back to the screen, and the next is put
        // in only when that screen is open.
        play.server.interrupt = {};
        Choose(Open);
        play.server.interrupt = [&](const std::string& path, const std::string&) {
            return path == "/api/quest/start" ? Answer(std::pair(200, std::string(refusal.reply))) : Answer();
        };
        play.Tap("Go Alone");
        play.Tap(Accept);
        for (const std::string& tap : refusal.taps) play.Tap(tap);
        play.IsAt(refusal.leadsTo);
        // Saving happens before the request goes out, as StartsAQuestForOneSide shows. A refused
        // start must therefore take its state back, or it would look like one that was
        // interrupted.
        EXPECT_EQ(Global::battleSaveData().state, BattleSave::State::Invalid);
        EXPECT_FALSE(player.temporary->supportCharacter);
    }
}

TEST_F(SupportSelect, StaysWhereTheDeviceIsFull) {
    play.ComeHome();
    const std::string savePath = FileUtility::EncryptPath("battle@Orvane", FileUtility::persistentDataPath());
    Choose(Open);
    std::filesystem::remove(savePath);
    // A directory now has the name of the save file, so no file can be written there. The entry
    // inside keeps it from being removed like a single file, since a directory that is not empty
    // stays.
    std::filesystem::create_directories(savePath + "/in the way");
    // Twice, because the first failure must leave the screen in a state where the same touches
    // work again.
    for (int i = 0; i < 2; ++i) {
        play.Tap("Go Alone");
        play.Tap(Accept);
        play.Tap("Close");
        play.Wait(0.5f);
        EXPECT_FALSE(player.temporary->supportCharacter);
    }
    // With the obstacle gone the same touches must reach the battle, which shows that the two
    // failures were not remembered.
    std::filesystem::remove_all(savePath);
    play.Tap("Go Alone");
    play.Tap(Accept);
    play.IsAt(SCENES::Battle);
}

TEST_F(SupportSelect, RecoversWhatSeveralRunsTake) {
    constexpr uint32_t Moss = 50010100;
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        mia.state.quest_list.push_back({.quest_id = int32_t(Moss), .state = QUESTENUMERATION::StatusClear, .clear_count = 1});
        // Brings the stamina to exactly 10, whatever it was: from 35 it adds -25, from 4 it adds
        // 6.
        mia.AddStamina(10 - mia.GetStamina());
        mia.Give(ITEMCONSUMABLE::StaminaHealHalf, 1, gains);
    };
    play.ComeHome();
    Data::LocalDataTogetherOption::SetEnableOption(true);
    // Three runs are started at once, so the 10 left above do not cover them, and the offer to
    // recover comes up.
    player.SetAdventQuestBoostNum(3);
    Choose(Moss);
    play.Tap("Go Alone");
    play.Tap("Recover");
    // Turning back from the recovery must lead to the same offer again, so that the second touch
    // on Recover finds it.
    play.Tap(UIElement::StaminaRecoveryDialog::Btn_Dialog_BtnRETURN_1);  // not yet
    play.Tap("Recover");
    play.Tap(UIElement::StaminaRecoveryDialog::Btn_Slots_Slot, 0);
    play.Tap(UIElement::StaminaRecoveryDialog::Btn_Dialog_BtnDECIDE_1);
    play.Tap(UIElement::StaminaRecoveryDialog::Btn_Dialog_BtnCloses_1);
    // Once the recovery is closed the question about the start follows by itself, without another
    // touch on Go Alone.
    play.Sees("Start this quest?");
    play.SeesNot("enough stamina");
}

TEST_F(SupportSelect, GoesOnWithoutHelpersWhenNobodyAnswers) {
    play.ComeHome();
    play.server.interrupt = [](const std::string& path, const std::string&) {
        return path == "/api/quest/supportlist"
                   ? Answer(std::pair(200, std::string(R"({"result_code":"1","control_code":3,"title":[0,1234],"text":[0,1236]})")))
                   : Answer();
    };
    // Home is being left here and not the quest screen, so the way through Blank that Choose takes
    // is not needed.
    player.temporary->SetCurrentSelectedQuestId(Open);
    Global::transitionController().ChangeScene(SCENES::FriendSelect);
    // The refusal shows a dialog first, so the test closes it before it expects to have arrived.
    play.Tap("Close");
    play.IsAt(SCENES::FriendSelect);
    play.Sees("There are no helpers.");
    play.Back();
    play.IsAt(SCENES::Quest);
}

TEST_F(SupportSelect, ChangesThePartyAndItsSide) {
    play.ComeHome();
    Choose(Open);
    const ArmyId first = player.currentParty()->startingSideId;
    play.Tap(Btn_PartyPanel_BtnChange);
    play.Wait(0.5f);
    EXPECT_EQ(player.currentParty()->startingSideId, ToOppositeSide(first));
    play.Tap(Btn_PartyNameSet_IconArrowL);
    play.Wait(0.5f);
    // One step to the left of the first party leads round to the last: from index 0 to size - 1.
    // The drag that follows goes the other way and comes round to 0 again.
    EXPECT_EQ(player.currentPartyIndex, int32_t(player.parties.size()) - 1);
    play.Drag(Sw_uiFriendSelect01_PartyPanel, {-200, 0});
    play.Wait(0.5f);
    EXPECT_EQ(player.currentPartyIndex, 0);
    play.Tap(Tog_Balls_Ball, 0);  // there it is already
    // A toggle touched while it is on could go off; the mark of the current party has to stay on.
    EXPECT_TRUE(Get(Tog_Balls_Ball, 0).GetToggle()->IsOn());
    play.Tap(Btn_PartyNameSet_IconArrowR);
    play.Wait(0.5f);
    play.Tap("Edit");
    play.IsAt(SCENES::EditParty);
    // Index 1 is shown as Party 2, since the names count from 1. For the same reason the number
    // kept at the end is 2 while currentPartyIndex is 1.
    play.Sees("Party 2");
    play.SeesNot("BtnMenu");  // the quest still waits
    play.Back();
    play.IsAt(SCENES::FriendSelect);
    EXPECT_EQ(player.currentPartyIndex, 1);
    EXPECT_TRUE(Get(Tog_Balls_Ball, 1).GetToggle()->IsOn());
    play.Back();
    play.IsAt(SCENES::Quest);
    EXPECT_EQ(GlobalData::Instance().using_party_number_quest, 2) << "the party is kept for the next quest";
}

TEST_F(SupportSelect, FightsARaidsMorva) {
    play.ComeHome();
    ApiRaidGeteventinfo raid;
    std::optional<NwoRaidPlateInfo> plate;
    Global::networkManager().Connect(raid, Owner::Nobody(),
                                     [&](ApiRaidGeteventinfo& done) { plate = done.response->replace.normal_morva_list.at(0); });
    ASSERT_TRUE(play.Until([&] { return plate.has_value(); }));
    // The raid's fields take the place of a quest id, so Choose is not used. The plate comes from
    // the server's own event answer, so the id and the details belong together.
    player.temporary->SetRaidTargetMorvaId(int32_t(plate->morva_id));
    player.temporary->raidTargetMorvaDetail = std::make_shared<NwoMorvaDetailInfo>(plate->detail_info);
    player.temporary->raidAttackType = 1;
    play.GoTo(SCENES::FriendSelect);
    play.Picture("support-raid");
    play.Tap(Btn_uiquestfriend01_FriendPanelSet, FindHelper());
    play.Sees("Raid Stamina");
    play.Tap(Accept);
    play.IsAt(SCENES::Battle);
}

// What a helper wears, who stands in the party, and what others take along: each leads back to the same screen.
TEST_F(SupportSelect, MakesRoomForACloserLook) {
    play.ComeHome();
    // Marks every quest as having a ranking, since the test opens the ranking from this screen
    // later on.
    for (const auto& quest : Global::questList()->questList) quest->used_ranking_available = true;
    Choose(Open);
    play.Wait(0.5f);
    // Called while something lies over the screen. The canvas below must be switched off, and one
    // step back must bring it up again. The name it is given also names the picture and the trace,
    // so a failure tells which view it was.
    auto comesBack = [&](const char* from) {
        SCOPED_TRACE(from);
        play.Wait(0.7f);
        play.Picture(std::string("support-") + from);
        EXPECT_FALSE(Get(Canvas_uiFriendSelect01).GetSceneObject()->IsActive());
        play.Back();
        play.Sees("Go Alone");
        play.Wait(0.7f);
    };
    play.Hold(Btn_FriendPanelSet_Weapon, 1, 0);
    play.Wait(0.7f);
    // Two layers lie over the screen now. The step back closes just the profile, so that comesBack
    // still finds the symbol open and the canvas hidden.
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);  // also over what lies over it
    play.Sees("Birthday");
    play.Back();
    play.SeesNot("Birthday");
    comesBack("symbol");
    play.Tap(Btn_uiFriendSelect01_BtnRanking);
    play.Sees("Usage Ranking");
    comesBack("ranking");
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Tap(UIElement::PlayerDetail::Btn_MySet_chIconSet);
    play.Sees("Who stands beside your name?");
    play.Wait(0.7f);
    // This step leads from the choice of a character to the profile; the one in comesBack then
    // leads from the profile to the screen.
    play.Back();
    comesBack("profile");
    play.Sees("Choose who comes along.");
    // A single step must now reach the quests. A layer left behind by one of the visits above
    // would swallow it.
    play.Back();
    play.IsAt(SCENES::Quest);
}
