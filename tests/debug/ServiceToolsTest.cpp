// The developers' screens that ask a server or a service.
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/KitraManeger.h"
#include "data/LocalSave.h"
#include "debug/EBInfoManager.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/ui/Controls.h"
#include "net/api/Ant.h"
#include "sample/SampleGame.h"
#include "scenes/DebugBattleAntCheck.h"
#include "scenes/DebugChatTest.h"
#include "scenes/DebugPurchase.h"
#include "scenes/TestScenario.h"
#include "scenes/ToolBoot.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

// A game with a signed-in veteran for each test. As a member, play is made before the
// constructor's body runs, so the setting changes in a game that has started but has nobody signed
// in yet.
struct ServiceTools : testing::Test {
    ServiceTools() {
        OverrideSetting("answers_tools", "yes");
        play.server.beginning = Sample::Server::Beginning::Veteran;
        play.SignIn("Dev");
    }
    ~ServiceTools() override { OverrideSetting("answers_tools", "no"); }

    Play play{{"CommonDialog"}};
};

// Asks for a battle directly, beside any screen, and then expects the screen to show the same
// strengths that this answer held.
TEST_F(ServiceTools, TellHowTheRivalOfACourseWasFound) {
    ApiAntSetbattledata agreed;
    agreed.request = {.party_id = 1, .bonus_card_id = 1, .course_id = 1, .start_side_priority = 1, .boost_count = 1};
    // An ASSERT, because the response is read below.
    ASSERT_EQ(Send(play, agreed), ApiCore::SUCCESS);
    play.GoTo(SCENES::DebugBattleAntCheck);
    play.Sees(std::to_string(agreed.response->replace.own_party.strength_value));
    play.Sees(std::to_string(agreed.response->replace.enemy_party.strength_value));
    play.Sees(std::to_string(agreed.response->replace.enemy_party.correction_value) + "%");
    play.Picture("DebugBattleAntCheck");
    play.Tap(UIElement::DebugBattleAntCheck::Btn_Match_OnExit);  // the battle has not begun
    play.IsAt(SCENES::Home);
}

TEST_F(ServiceTools, AskTheAntServerOnlyForDevelopers) {
    // Undoes what the fixture has set, before the screen is opened and asks.
    OverrideSetting("answers_tools", "no");
    play.GoTo(SCENES::DebugBattleAntCheck);
    play.Sees("No battle");
}

// Goes through the buttons in the order they depend on each other: a device needs a token before
// it can be registered, and must be registered before it can send. Each step is first tried too
// early, to see its refusal.
TEST_F(ServiceTools, RegisterAndWriteToDevices) {
    using namespace UIElement::DebugPurchase;
    Device& device = Singleton<Device>::Instance();
    play.GoTo(SceneId);
    auto write = [&](uint64_t field, const char* text) {
        play.Tap(field);
        play.Type(text);
    };
    play.Tap(Btn_Buttons_debugButton12);
    play.Sees("デバイストークンがない");
    play.Tap(Btn_Buttons_debugButton11);
    play.Sees("デバイストークンを受け取った");
    play.Tap(Btn_Buttons_debugButton14);
    play.Sees("デバイスが登録されていない");
    write(Img_Fields_selfUidIF, "dev");
    write(Img_Fields_sendUidIF, "mia");
    // Options are parted at commas, then at "=", and blanks around them fall away. "a = 1" gives a
    // and 1, "b=2=3" keeps only the 2, and "c" without a value is left out.
    write(Img_Fields_optionIF, "a = 1, b=2=3, c");
    play.Tap(Btn_Buttons_debugButton12);
    play.Sees("デバイストークンの登録終了");
    EXPECT_FALSE(play.Shows(Setting("push_secret_key"))) << "keys are nobody's business";
    EXPECT_FALSE(play.Shows(device.uniqueId));
    play.Tap(Btn_Buttons_debugButton14);
    play.Tap(Btn_Buttons_debugButton24);
    // Exactly two: the press before the registration has sent nothing.
    ASSERT_EQ(device.push.sentMessages.size(), 2u);
    EXPECT_EQ(device.push.sentMessages[0].to, "mia");
    EXPECT_EQ(device.push.sentMessages[1].options, (std::map<std::string, std::string>{{"a", "1"}, {"b", "2"}}));
    // The game may have planned notifications of its own, so only the difference counts.
    const size_t planned = device.notifications.size();
    play.Tap(Btn_Buttons_debugButton31);
    EXPECT_EQ(device.notifications.size(), planned + 1);
    KitraManeger::Instance().Initialize();  // as the title does
    Data::LocalSave::SetString(Data::LocalSaveKey::SkyledgeUserId, "mia");
    play.Tap(Btn_Buttons_debugButton5);
    play.Sees("kitraManegerで送信, 1002");
    EXPECT_EQ(device.notifications[1002].message, "kitraManegerで送信");
    play.Picture("DebugPurchase");
}

// Two users come into the same room one after the other, and the second reads what the first has
// written.
TEST_F(ServiceTools, LetTestUsersTalkToEachOther) {
    using namespace UIElement::DebugChatTest;
    play.GoTo(SCENES::DebugChatTest);
    // Sets the value on the list itself instead of opening it and tapping a line. The chat screen
    // must be open, since the scene found is used unchecked.
    auto choose = [](uint64_t list, int value) {
        Global::sceneController()
            .FindSceneBase<UISceneBase>(SCENES::DebugChatTest)
            ->GetElement(list)
            .GetComponent<Dropdown>()
            ->SetValue(value);
    };
    auto enter = [&](int user) {
        choose(Img_Menu_UserNoDropDown, user);
        play.Tap(Btn_Menu_OnNewAccount);
        play.Sees("created successfully");
        play.Tap(Btn_Menu_OnLogin);
        play.Sees("signed in successfully");
    };
    choose(Img_Menu_RoomNoDropDown, 1);
    enter(1);
    play.Tap(Btn_Menu_OnAddUser);
    play.Tap(Btn_Menu_OnAddRoom);
    play.Tap(Img_uiDebugChatTest_messageInputField);
    play.Type("Is <b>anybody</b> there?");
    play.Tap(Btn_uiDebugChatTest_OnSendMessage);
    // User 1 is written as 10000001. The check ends just before the markup, so it does not depend
    // on how that is shown.
    play.Sees("(10000001) : Is ");
    play.Picture("DebugChatTest");
    play.Tap(Btn_Menu_OnLogout);
    // Cleared so that the message seen next must have come from the room, and is not a leftover of
    // the first user's screen.
    play.Tap(Btn_Menu_OnLogClear);
    play.SeesNot("(10000001)");
    enter(2);
    play.Sees("(10000001) : Is ");
    EXPECT_FALSE(play.Shows("Not written"));
}

// A story opened from this screen leads back to it, not on into the game.
TEST_F(ServiceTools, ReadAnyStoryAndComeBack) {
    StartDownloads(play);
    play.GoTo(SCENES::TestScenario);
    play.Picture("TestScenario");
    play.Tap("Prologue1");
    play.SkipStory();
    play.IsAt(SCENES::TestScenario);
}

TEST_F(ServiceTools, BringABundleAndFreeIt) {
    using namespace UIElement::ToolBoot;
    StartDownloads(play);
    play.GoTo(SceneId);
    play.Tap(Btn_Menu_OnClick);
    play.Sees("has come in");
    play.Tap(Btn_Menu_Edges);
    play.Wait(0.5f);
    play.Picture("ToolBoot");
    play.Tap(Btn_Menu_OnDeleteObject);
    play.SeesNot("has come in");
}

// The first line is a heading, the third a comment; a short row has empty fields.
TEST(EBInfoManager, ReadsTheDesignersLists) {
    TestFolder folder;
    // The rows end in \r\n, in a lone \r and in \n, and each of these ends a line. The third line,
    // "12", gives no entry, so two stages remain.
    WriteFile(folder / "stage_id_list.csv", "number,name\r\n1,Meadow,st_00001,7,more\r\n12\r2 ,Cave\n");
    EBInfoManager lists;
    lists.load(folder.path);
    ASSERT_EQ(lists.m_StageInfoList.size(), 2u);
    // The id is the fourth field of a row. Blanks are kept as they are written, as in "2 " below.
    EXPECT_EQ(lists.m_StageInfoList[0].id, "7");
    EXPECT_EQ(lists.m_StageInfoList[1].number, "2 ");
    EXPECT_EQ(lists.m_StageInfoList[1].templateName, "");
    // There is no list of enemies in the folder, which leaves that list empty and is no error.
    EXPECT_TRUE(lists.m_EnemyInfoList.empty());
}

}  // namespace Orvane
