// Moving an account to another device.
#include "Play.h"
#include "battle/BattleSave.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalSave.h"
#include "data/PlayerStatus.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Reflection.h"
#include "net/api/Takeover.h"
#include "sample/Game.h"
#include "scenes/DialogOneTimePass.h"
#include "scenes/OptionInheritancePassword.h"
#include "scenes/TermsDialog.h"
#include "scenes/Title.h"
#include "scenes/TitleInheritanceSelect.h"
#include "screens/title/OptionInheritancePasswordSceneScript.h"
#include "tables/Scenes.h"
#include "tables/System.h"

using namespace Orvane;
using Data::LocalSave, Data::LocalSaveKey;
namespace Old = UIElement::OptionInheritancePassword;
namespace New = UIElement::TitleInheritanceSelect;
namespace OneTime = UIElement::DialogOneTimePass;
namespace Title = UIElement::Title;

namespace {

// Needs a client on its way to the title, and leaves it where the player chooses between password
// and account.
void OpenTransfer(Play& play) {
    play.Sees("TOUCH TO START");
    play.Wait(1);
    play.Tap(Title::Btn_TitlePage_Support);
    play.Wait(0.5f);
    play.Picture("support");
    play.Tap("Transfer Data");
}

// As on a device on which nobody has played.
void StartOnNewDevice(Play& play) {
    // The emptied store is saved before Restart, so that the new start finds nothing of the old
    // player. The server is left alone and keeps the account that is to be moved.
    LocalSave::DeleteBackup();
    LocalSave::DeleteAll();
    LocalSave::Save();
    play.Restart();
}

// The tap comes first because Type names no field: the text goes to the one that was tapped last.
void TypeInto(Play& play, uint64_t button, std::string_view text) {
    play.Tap(button);
    play.Type(text);
    play.Wait(0.1f);
}

// The player ID is shown with commas but typed without them, so "123,456" becomes "123456". The
// text is taken by value, and the label's own string stays as it was.
std::string WithoutCommas(std::string text) {
    std::erase(text, ',');
    return text;
}

}  // namespace

TEST(Transfer, MovesAnAccountWithThePasswordOfTheOldDevice) {
    Play play({"Blank"});
    play.ComeHome("Mia");
    OptionInheritancePasswordSceneScript::ShowDialog(SCENES::Home);
    play.Sees("move your data");
    play.Wait(0.5f);
    play.Picture("issuance");
    play.Tap(Old::Btn_Offer_Issue);
    play.Sees("write it down");
    play.Wait(0.5f);
    play.Picture("issued");
    // Both are read while the dialog still shows them. The ID also serves at the end, to tell that
    // the right account has arrived.
    const std::string playerId = play.Text(Old::TxtLabel_PlayerIdGround_PlayerId),
                      password = play.Text(Old::TxtLabel_PasswordGround_Password);
    EXPECT_EQ(password.size(), 12u);
    play.Back();
    play.SeesNot("write it down");
    OptionInheritancePasswordSceneScript::ShowDialog(SCENES::Home);
    play.Sees("already have");
    play.Tap(Old::Btn_Password_Reissue);
    play.Sees("You can issue a new password in ");  // not so soon

    StartOnNewDevice(play);
    // Set after the wipe, so that the transfer meets it. The start further down must still end at
    // Home and not in this quest.
    Global::battleSaveData().state = BattleSave::State::RequestQuestStart;  // of somebody who has played here before
    Global::battleSaveData().Save();
    OpenTransfer(play);
    play.Wait(0.5f);
    play.Picture("transfer");
    play.Tap(New::Btn_Choose_UsePassword);
    TypeInto(play, New::Btn_Password_EditId, WithoutCommas(playerId));
    TypeInto(play, New::Btn_Password_EditId, "x");  // is refused
    TypeInto(play, New::Btn_Password_EditPassword, "1234");
    play.Tap(New::Btn_Password_Check);
    play.Sees("check the format");
    play.Tap("Close");
    play.Wait(0.5f);
    // This adds to the "1234" already there: 4 and 8 characters make the 12 of an issued password.
    // The format now passes, and the refusal comes from the comparison instead.
    TypeInto(play, New::Btn_Password_EditPassword, "56789012");
    play.Picture("transfer-password");
    play.Tap(New::Btn_Password_Check);
    play.Sees("is not right");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Tap(New::Btn_Password_Back);
    play.Tap(New::Btn_Choose_UsePassword);
    // Only the password is typed again after going back, so the form has to keep the ID and empty
    // the password.
    TypeInto(play, New::Btn_Password_EditPassword, password);

    std::set<std::string> names;  // by which the account is to be known
    // Watches the requests without answering them: nullopt leaves the answer to the server. The
    // piece cut out starts at the key new_uuid, and as a set holds equal pieces once, a size of 1
    // means that all takeover requests carried the same name. The key must be in the body, since
    // substr throws when find gives npos.
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        if (path.find("takeover") != path.npos) names.insert(body.substr(body.find("new_uuid"), 49));
        return std::nullopt;
    };
    play.Tap(New::Btn_Password_Check);
    play.Sees("Player: Mia");
    play.Wait(0.5f);
    play.Picture("transfer-confirm");
    play.Tap("Confirm");
    play.Sees("has been transferred");
    play.Tap("Close");
    play.Sees("TOUCH TO START");
    EXPECT_EQ(names.size(), 1u);
    EXPECT_EQ(play.Text(Title::Txt_TitlePage_ProfileId), playerId);
    EXPECT_FALSE(LocalSave::HasKey(LocalSaveKey::InheritanceUuid)) << "the next transfer has another name";

    // The account is there, also after another start.
    play.Restart();
    // Read after the restart, so the ID must have been saved and not just held in memory.
    EXPECT_EQ(LocalSave::GetString(LocalSaveKey::UserProfileId), playerId);
    EXPECT_FALSE(LocalSave::HasKey(LocalSaveKey::InheritanceUuid));
    play.Sees("TOUCH TO START");
    play.Wait(1);
    play.Tap(Title::Btn_TitlePage_GameStart);
    play.Sees("Welcome to Orvane");
    play.Wait(0.5f);
    play.Picture("terms");
    play.Tap(UIElement::TermsDialog::Btn_Dialog_BtnAGREER);
    play.Wait(1);
    play.Tap("OK");
    play.IsAt(SCENES::Home);
    EXPECT_EQ(GlobalData::Instance().GetUserName(), "Mia");

    // The old device has it no more.
    LocalSave::SetString(LocalSaveKey::Uuid, "device of Mia");
    // Saved before Restart, so that the client starts under the old uuid. The title still comes
    // up; the refusal follows only when the game is started.
    LocalSave::Save();
    play.Restart();
    play.Sees("TOUCH TO START");
    play.Wait(1);
    play.Tap(Title::Btn_TitlePage_GameStart);
    play.Sees("moved to another device");
}

TEST(Transfer, TellsHowLongAUsedPasswordStillCounts) {
    Play play({"Blank"});
    play.ComeHome();
    bool isIssued = false;
    Global::networkManager().Connect(ApiTakeoverpasswordIssue(), Owner::Nobody(), [&](ApiTakeoverpasswordIssue&) { isIssued = true; });
    // ASSERT ends the test here on failure, because the dialog below needs a password that has
    // been issued.
    ASSERT_TRUE(play.Until([&] { return isIssued; }));
    // Answers only the password query and lets other requests through. The clock is read once,
    // when the lambda is made, so both times rest on the same moment: the end lies 90000 seconds,
    // or 25 hours, ahead. The remaining time must therefore not begin with 0, although used_at is
    // set.
    play.server.interrupt = [now = Clock::UnixSeconds()](const std::string& path,
                                                         const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/takeoverpassword/get") return std::nullopt;
        return std::pair(200, R"({"result_code":"0","replace":{"password_data":{"password":"123456789012","used_at":5,"active_from_at":)" +
                                  std::to_string(now) + R"(,"active_to_at":)" + std::to_string(now + 90000) + "}}}");
    };
    OptionInheritancePasswordSceneScript::ShowDialog(SCENES::Home);
    play.Sees("You can issue a new password in ");
    EXPECT_FALSE(play.Shows("new password in 0"));
}

TEST(Transfer, MovesAnAccountWithOneAtTheMaker) {
    Play play;
    play.SignIn("Mia");
    // Done before the device is wiped, while Mia is the last player the server has. With a
    // oneTimePassword set, the check asks for a code as well.
    play.server.Change([](Sample::Game& game) {
        game.players.back().makerAccount = {.id = "mia2026", .password = "sesame-1", .oneTimePassword = "4711"};
    });
    StartOnNewDevice(play);
    OpenTransfer(play);
    play.Tap(New::Btn_Choose_UseAccount);
    TypeInto(play, New::Btn_Account_EditId, "mia2026");
    TypeInto(play, New::Btn_Account_EditPassword, "mia2026-1");
    play.Tap(New::Btn_Account_Check);
    play.Sees("check the format");  // the password tells the ID
    play.Tap("Close");
    play.Wait(0.5f);
    play.Tap(New::Btn_Account_Back);
    play.Tap(New::Btn_Choose_UseAccount);
    TypeInto(play, New::Btn_Account_EditPassword, "sesame-1");
    play.Wait(0.5f);
    // Tapping the ID takes the input away from the password, which must not be readable then.
    play.Tap(New::Btn_Account_EditId);
    EXPECT_FALSE(play.Shows("sesame"));
    play.Picture("transfer-account");
    play.Tap(New::Btn_Account_Check);
    play.Tap(OneTime::Btn_Window_Return);
    // Return leads back to the account form with its fields still filled, so Check works again
    // without typing.
    play.Tap(New::Btn_Account_Check);
    TypeInto(play, OneTime::Btn_Window_EditCode, "4711");
    play.Type("x");  // is refused
    play.Wait(0.5f);
    play.Picture("one-time");
    // The refused "x" must not have spoiled the code, or this would not lead on to Mia.
    play.Tap(OneTime::Btn_Window_Decide);
    play.Sees("Player: Mia");
    play.Tap("Confirm");
    play.Sees("has been transferred");
    EXPECT_FALSE(LocalSave::GetString(LocalSaveKey::AuthentificationToken).empty());
}

// Somebody has played here just before, who had been taught all, and neither read a letter nor heard what their new rank opens.
TEST(Transfer, LeavesNothingOfTheLastPlayer) {
    Play play;
    // Beginning is set before each sign-in: Mia starts as New, Noa as Settled. What Noa has
    // already seen or opened must not count for Mia later.
    play.server.beginning = Sample::Server::Beginning::New;
    play.SignIn("Mia");
    play.server.beginning = Sample::Server::Beginning::Settled;
    play.server.Change([](Sample::Game& game) {
        // Mia has to be changed before Noa comes, as back() means the last player. She gets no
        // oneTimePassword, so the check below goes straight to the confirmation.
        Sample::Player& mia = game.players.back();
        mia.makerAccount = {.id = "mia2026", .password = "sesame-1"};
        mia.state.zenbel_tutorial_progress_key = 0;
    });
    play.ComeHome("Noa");
    Global::playerStatus()->ApplyInsertLevelReleaseIdList({SYSTEMRELEASEFLAG::ReleaseGuild});
    GlobalData::Instance().login_message_list = {{1, "A letter for Noa", ""}};
    NetRefLoginMessage::SaveLoginMessageList();
    // Goes to the title without a restart or a wipe, so that the transfer itself has to clear what
    // Noa left in memory and in the save.
    Global::transitionController().ResetScene(SCENES::Title);
    OpenTransfer(play);
    play.Tap(New::Btn_Choose_UseAccount);
    TypeInto(play, New::Btn_Account_EditId, "mia2026");
    TypeInto(play, New::Btn_Account_EditPassword, "sesame-1");
    play.Tap(New::Btn_Account_Check);
    play.Tap("Confirm");
    play.Tap("Close");
    play.Tap(Title::Btn_TitlePage_GameStart);
    play.Tap(UIElement::TermsDialog::Btn_Dialog_BtnAGREER);
    play.Tap("OK");
    play.IsAt(SCENES::Home);
    // Gives late dialogs time to appear; without it the checks for their absence could pass too
    // early.
    play.Wait(3);
    EXPECT_FALSE(play.Shows("Guilds are open"));
    EXPECT_FALSE(play.Shows("A letter for Noa"));
    EXPECT_FALSE(play.Shows("SpecialQuest")) << "no event is open to newcomers";
    // Mia's progress here was set to 0, so the explanation has to come although Noa played on this
    // device before.
    play.GoTo(SCENES::ZenbelRoom);
    play.Sees("Fill the bowl and choose who may sit at it.");
}

TEST(Transfer, LeavesEverythingWhenThePlayerDeclines) {
    Play play;
    play.SignIn("Mia");
    play.server.Change([](Sample::Game& game) { game.players.back().makerAccount = {.id = "mia2026", .password = "sesame-1"}; });
    StartOnNewDevice(play);
    OpenTransfer(play);
    play.Tap(New::Btn_Choose_UseAccount);
    TypeInto(play, New::Btn_Account_EditId, "mia2026");
    TypeInto(play, New::Btn_Account_EditPassword, "sesame-1");
    play.Tap(New::Btn_Account_Check);
    play.Sees("Player: Mia");
    play.Wait(0.5f);
    // Going back at the confirmation declines. The account has been checked by then but not moved.
    play.Back();
    play.SeesNot("Player: Mia");
    play.Sees("Privacy Policy");
    play.Wait(0.5f);
    EXPECT_TRUE(LocalSave::GetString(LocalSaveKey::AuthentificationToken).empty());
    // Unlike after a finished transfer, the name stays saved for another try, while no token may
    // be left.
    EXPECT_TRUE(LocalSave::HasKey(LocalSaveKey::InheritanceUuid));
    play.Tap("Transfer Data");  // the menu answers again
    play.Tap(New::Btn_Choose_Close);
    play.Wait(0.5f);
    play.Back();
    play.Sees("TOUCH TO START");
}
