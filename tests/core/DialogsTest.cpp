/*
 * Opens dialogs in a running game and checks who gets which answer, what waits behind what, and
 * what is left once a dialog has gone. The fixture starts at the Blank scene and gathers callbacks
 * in one string, so comparing it with "click1 close1 " covers their order and button numbers at
 * once. Tests wait until a dialog is opened before they answer it, as input can be off until then.
 * Later tests cover amounts to be consumed, the player's time zone and the return to the title.
 */
#include "InZone.h"
#include "Play.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/BattleOptions.h"
#include "data/DataSupportUser.h"
#include "data/LocalData.h"
#include "data/QuestList.h"
#include "data/StringUtility.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "net/NetworkManager.h"
#include "net/api/Home.h"
#include "scenes/CommonDialog.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/ConfirmationNotEnougthDialog.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Text.h"
#include "ui/dialog/CommonDialog.h"
#include "ui/event/EventSystemController.h"

using namespace Orvane;

namespace {

struct DialogQueues : testing::Test {
    Play play{{"Blank"}};
    DialogManager& dialogs = Global::dialogManger();
    std::string said;

    // Button 1 under "click" is noted as "click1 ". The callback points to this fixture, so it
    // must not be called after the test has ended.
    DialogCallback Say(const std::string& what) {
        return [this, what](DialogButton button) { said += what + std::to_string(int(button)) + " "; };
    }
    // Hands over what was noted and empties it, so the next case starts from nothing.
    std::string Said() { return std::exchange(said, {}); }
    bool IsOpened() {
        return play.Until([&] { return dialogs.IsOpenedDialog(); }, 100);
    }
    bool AreClosed() {
        return play.Until([&] { return !dialogs.IsOpenDialog(); }, 100) && play.Until([&] { return !dialogs.IsOpenDialog(); }, 5);
    }
    void Open(CommonDialogType type, const std::string& text, DialogManager::Options options = {}) {
        dialogs.OpenDialog(type, "", text, Owner::Nobody(), Say("click"), Say("close"), options);
    }
};

}  // namespace

TEST_F(DialogQueues, ButtonsAndTheBackKeyAnswer) {
    using namespace UIElement::CommonDialog;
    struct Case {
        CommonDialogType type;
        uint64_t button;  // 0: the back key
        const char* said;
    };
    // Click runs before close, and both get the same number. The back key counts as 1 on a yes/no
    // dialog and as 0 where there is just Ok.
    for (const Case& one : {Case{CommonDialogType::ButtonYesNo, Btn_Dialog_BtnL02, "click1 close1 "},
                            Case{CommonDialogType::ButtonYesNo, Btn_Dialog_BtnR02, "click0 close0 "},
                            Case{CommonDialogType::ButtonYesNo, 0, "click1 close1 "}, Case{CommonDialogType::ButtonOk, 0, "click0 close0 "},
                            Case{CommonDialogType::ButtonOverBoxCapacity, Btn_Dialog_BtnL01, "click0 close0 "},
                            Case{CommonDialogType::ButtonOverBoxCapacity, Btn_Dialog_BtnCenter, "click2 close2 "},
                            Case{CommonDialogType::ButtonOverBoxCapacity, Btn_Dialog_BtnR01, "click3 close3 "}}) {
        Open(one.type, "Well?");
        ASSERT_TRUE(IsOpened());
        one.button ? void(play.Tap(one.button)) : play.Back();
        EXPECT_TRUE(play.Until([&] { return said == one.said; }, 100)) << said << "for " << one.said;
        Said();
    }
}

TEST_F(DialogQueues, ScrollALongText) {
    using namespace UIElement::CommonDialog;
    std::string rules;
    for (int i = 1; i < 40; ++i) rules += "Rule " + std::to_string(i) + "\n";
    Open(CommonDialogType::ButtonOk, rules, {.useScroll = true});
    ASSERT_TRUE(IsOpened());
    play.Picture("long message");
    const SceneObject& text =
        *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::CommonDialog)->GetObject(VLayout_Viewport_Content);
    // The 39 lines must make the content taller than 600, so that there is something to scroll;
    // the drag of 100 then has to move it by more than 50.
    EXPECT_GT(text.GetRect().height, 600);
    play.Drag(ScrRect_Dialog_ScrollView, {0, 100});
    EXPECT_GT(text.GetPlacement().position.y, 50);
}

TEST_F(DialogQueues, WaitForTheirKindAlone) {
    // While this is set, common dialogs queue without being shown; clearing it lets the first of
    // them in.
    dialogs.suppressesDialog = true;
    Open(CommonDialogType::ButtonOk, "One");
    Open(CommonDialogType::ButtonOk, "Two");
    play.Frames(20);
    EXPECT_FALSE(play.Shows("One"));
    dialogs.suppressesDialog = false;
    play.Sees("One");
    ASSERT_TRUE(IsOpened());
    EXPECT_FALSE(play.Shows("Two"));
    // With ignoreRichText the dialog does not queue behind One, and neither does an error, so
    // Three and Four show while Two still waits.
    Open(CommonDialogType::ButtonOk, "<b>Three</b>", {.ignoreRichText = true});
    dialogs.OpenErrorDialog(ErrorDialogType::ButtonOk, "", "Four");
    play.Sees("Three");
    play.Sees("Four");
    play.Sees("One");

    play.Wait(0.5f);
    // Two is dropped from the queue without a call to its callbacks. One was not clicked, so just
    // its close is heard, with button 1.
    EXPECT_TRUE(dialogs.CloseDialog(DialogManager::Kind::Common));  // with all that wait
    EXPECT_TRUE(play.Until([&] { return said == "close1 "; }, 100)) << said;
    play.Wait(0.5f);
    EXPECT_FALSE(play.Shows("Two"));
    EXPECT_TRUE(play.Shows("Three") && play.Shows("Four"));
}

TEST_F(DialogQueues, AQuestionGoesWithWhoeverAsks) {
    // A yes/no question goes once its owner is gone, since nobody is left to hear the answer; an
    // Ok message stays.
    for (CommonDialogType type : {CommonDialogType::ButtonYesNo, CommonDialogType::ButtonOk}) {
        auto asker = std::make_shared<int>();
        dialogs.OpenDialog(type, "", "Well?", asker);
        ASSERT_TRUE(IsOpened());
        asker = nullptr;
        play.Wait(1);
        EXPECT_EQ(play.Shows("Well?"), type == CommonDialogType::ButtonOk) << "what is told can still be read";
    }
}

TEST_F(DialogQueues, AFailingAnswerLeavesNoDialogBehind) {
    // Both callbacks throw, click as well as close, and still the queue has to move on to Two.
    dialogs.OpenDialog(
        CommonDialogType::ButtonOk, "", "One", Owner::Nobody(), [](DialogButton) { throw std::runtime_error("no such row"); },
        [](DialogButton) { throw std::runtime_error("nor this"); });
    Open(CommonDialogType::ButtonOk, "Two");
    ASSERT_TRUE(IsOpened());
    play.Back();
    play.Sees("Two");
    TakeLog();
}

TEST_F(DialogQueues, AnErrorCanAlwaysBeAnswered) {
    EventSystemController& input = EventSystemController::Instance();
    // Each name is a hold of its own: input is enabled again when the last name has let go.
    input.SetEnabled(false, "Before");
    dialogs.OpenErrorDialog(ErrorDialogType::ButtonOk, "", "Oh", Owner::Nobody(),
                            [&](DialogButton) { input.SetEnabled(false, "Meanwhile"); });
    ASSERT_TRUE(IsOpened());
    play.Picture("error");
    // The open error dialog overrides the hold named Before, or its button could not be pressed.
    EXPECT_TRUE(input.Enabled());
    play.Back();
    EXPECT_TRUE(AreClosed());
    play.Wait(0.5f);
    // Once the dialog has closed, Before holds again, and so does Meanwhile, set from the
    // callback. Releasing the first is therefore not enough.
    input.SetEnabled(true, "Before");
    EXPECT_FALSE(input.Enabled());
    input.SetEnabled(true, "Meanwhile");
    EXPECT_TRUE(input.Enabled());
}

TEST_F(DialogQueues, LeadBackToTheTitleWhileRequestsWait) {
    play.SignIn();
    const Data::QuestList* quests = Global::questList();
    // Puts in one supporter, so that the count of zero below shows that something was cleared.
    Global::supportUser().supportUserList.emplace_back();
    play.GoTo(SCENES::Loading);
    dialogs.OpenErrorDialogAtReturnToTitle("", "Start again", {}, SCENES::Title);
    ASSERT_TRUE(IsOpened());
    // Requests that still wait when the player goes back must be dropped, not carried into the new
    // start.
    for (int i = 0; i < 3; ++i)
        Global::networkManager().Connect(ApiHomeGetnow(), Owner::Nobody(), [&](ApiHomeGetnow&) { said += "late "; });
    // Nothing in the test releases this name, so the return to the title has to free the input
    // itself.
    EventSystemController::Instance().SetEnabled(false, "Nobody frees it");
    play.Back();
    EXPECT_TRUE(play.Until([] { return Global::sceneController().currentSceneId == SCENES::Blank; }));
    play.IsAt(SCENES::Title);
    EXPECT_TRUE(play.Until([] { return Global::transitionController().IsTransitionFadeInFinished(); }));
    EXPECT_TRUE(EventSystemController::Instance().Enabled());
    EXPECT_EQ(Global::localData().items.Count() + Global::supportUser().supportUserList.size(), 0);
    EXPECT_FALSE(Global::networkManager().HasRequestApi<ApiHomeGetnow>());
    // The quest list is at the same address as before, so a pointer taken earlier still leads to
    // it.
    EXPECT_EQ(Global::questList(), quests);
}

TEST_F(DialogQueues, TellWhatIsConsumed) {
    using namespace UIElement::ConfirmationDialog;
    using Change = ConfirmationParam::Change;
    constexpr auto Digits = StringUtility::MaxDigit::Digit6;
    Data::LocalDataTogetherOption::SetEnableOption(true);
    Global::localData().SetAdventQuestBoostNum(3);
    auto isShown = [&](uint64_t element) {
        const SceneObject* object = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::ConfirmationDialog)->GetObject(element);
        return object && object->IsActive();
    };
    // Stamina is marked AdventQuest, so its 10 is taken three times: 20 - 30 = -10. Herb has no
    // such mark, and its 3 - 5 is shown as 0 rather than as a negative number.
    dialogs.OpenConfirmationDialog("Begin?", {{"Herb", 3, 5, Digits, {}, {}}, {"Stamina", 20, 10, Digits, {}, Change::AdventQuest}},
                                   Owner::Nobody(), Say("click"), Say("close"), "Careful");
    // Input is off from this call until the dialog is opened, so taps in between reach nothing.
    EXPECT_FALSE(EventSystemController::Instance().Enabled());
    dialogs.OpenConfirmationDialog("And then?", {}, Owner::Nobody());
    play.Sees("Begin?");
    ASSERT_TRUE(IsOpened());
    play.Picture("confirmation");
    EXPECT_TRUE(EventSystemController::Instance().Enabled());
    EXPECT_NE(play.Text(TxtLabel_PossessionSet03_PossessionItemAfterNum).find(">-10<"), std::string::npos);
    EXPECT_EQ(play.Text(TxtLabel_PossessionSet03_TextContent), "×3");
    EXPECT_EQ(play.Text(TxtLabel_PossessionSet01_PossessionItemBeforeNum), "3");
    EXPECT_NE(play.Text(TxtLabel_PossessionSet01_PossessionItemAfterNum).find(">0<"), std::string::npos);
    // The plain amount fills Set01 and the boosted one Set03; the two other sets and the red text
    // stay hidden.
    EXPECT_TRUE(isShown(CanvasGroup_Content_PossessionSet01) && isShown(CanvasGroup_Content_PossessionSet03));
    EXPECT_FALSE(isShown(CanvasGroup_Content_PossessionSet00) || isShown(CanvasGroup_Content_PossessionSet02) ||
                 isShown(Txt_Content_TextRed));
    play.Tap(Btn_Dialog_BtnDECIDE);
    EXPECT_TRUE(play.Until([&] { return said == "click0 close0 "; }, 100)) << said;
    Said();
    play.Sees("And then?");
    play.Tap(Btn_Dialog_BtnRETURN);
    play.SeesNot("And then?");

    dialogs.OpenConfirmationDialog("Again?", {{"Herb", 0, 0, Digits, "none", {}}}, Owner::Nobody(), Say("click"), Say("close"), "Careful");
    play.Sees("Careful");
    ASSERT_TRUE(IsOpened());
    // A common dialog closed from code hears close1; a confirmation closed this way calls neither
    // callback.
    dialogs.CloseDialog(DialogManager::Kind::Confirmation);  // nobody has answered
    play.SeesNot("Again?");
    EXPECT_EQ(Said(), "");
}

TEST_F(DialogQueues, OfferLessThanWasAskedFor) {
    using namespace UIElement::ConfirmationNotEnougthDialog;
    Data::LocalDataTogetherOption::SetEnableOption(true);
    Global::localData().SetAdventQuestBoostNum(3);
    // Three boosts would need 3 * 20 = 60 of the 30 stamina. One can be paid for, so the offer
    // falls from 3 to 1 and leaves 30 - 20 = 10.
    dialogs.OpenConfirmationNotEnougthDialog(
        {{"Stamina", 30, 20, StringUtility::MaxDigit::Digit6, {}, ConfirmationParam::Change::AdventQuest}}, Owner::Nobody(), Say("click"));
    play.Sees("enough stamina");
    ASSERT_TRUE(IsOpened());
    play.Picture("not enough");
    EXPECT_EQ(play.Text(TxtLabel_PossessionSet01_PossessionItemBeforeNum), "3");
    EXPECT_EQ(play.Text(TxtLabel_PossessionSet01_PossessionItemAfterNum), "1");
    EXPECT_NE(play.Text(TxtLabel_PossessionSet02_PossessionItemAfterNum).find(">10<"), std::string::npos);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return said == "click1 "; }, 100)) << said;
}

TEST_F(DialogQueues, AnErrorTellsThePlayersOwnTime) {
    // POSIX writes zones east of Greenwich with a minus, so JST-9 is nine hours ahead and 08:00
    // becomes 17:00.
    const InZone japan("JST-9");
    Clock::StopAt(1'800'000'000);  // 08:00 in Greenwich
    dialogs.OpenErrorDialog(ErrorDialogType::ButtonOk, "", "Oh", Owner::Nobody(), {}, {}, {5, "", 0});
    play.Sees("2027/01/15 17:00:00");
}

// One is told for all of them, after what is on the screen, and the way back to the title stands on the former rows.
TEST_F(DialogQueues, DamagedTablesLeadBackToTheTitle) {
    dialogs.OpenErrorDialog(ErrorDialogType::ButtonOk, "", "The network is gone");
    play.Sees("The network is gone");
    play.Wait(0.5f);
    constexpr uint32_t size = sizeof(TableHeader);
    // Its record is missing.
    const TableHeader header{.table_number = 1, .textarea_start = size, .textarea_size = 1, .tabledata_start = size + 1};
    // The text area is the single zero byte added here. Table data would start at size + 1, which
    // is just where these bytes end.
    const std::string damaged = std::string(reinterpret_cast<const char*>(&header), size) + '\0';
    for (int table : {Accessor::Scenes.number, Accessor::SceneGroup.number, Accessor::MessageResource.number})
        Accessor::Instance().Attach(table, damaged);
    play.Back();
    play.SeesNot("The network is gone");
    play.Tap("To Title");
    play.Sees("TOUCH TO START");
    EXPECT_FALSE(dialogs.IsOpenErrorDialog());
    TakeLog();
}
