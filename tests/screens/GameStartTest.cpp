#include "Play.h"
#include "data/LocalSave.h"
#include "scenes/AttentionDialog.h"
#include "scenes/Title.h"
#include "scenes/UserCreate.h"
#include "tables/Scenes.h"

using namespace Orvane;
using Data::LocalSave, Data::LocalSaveKey;

namespace {

void TouchTitle(Play& play) {
    play.Sees("TOUCH TO START");
    play.Wait(0.5f);
    play.Picture("title");
    play.Tap(UIElement::Title::Btn_TitlePage_GameStart);
}

}  // namespace

TEST(GameStart, BringsANewPlayerHomeAndBackAgain) {
    Play play;
    TouchTitle(play);
    play.Sees("Terms of Use");
    play.IsAt(SCENES::Agreement);
    play.Picture("agreement");
    play.Tap(UIElement::AttentionDialog::Btn_Dialog_BtnDISAGREEL);
    play.Wait(1);
    play.Tap("Confirm");  // reads them again
    play.Wait(1);
    play.Tap(UIElement::AttentionDialog::Btn_Dialog_BtnAGREER);
    play.Wait(1);
    play.Picture("download");
    play.Tap("OK");  // the size of the download
    play.Sees("name");
    play.Wait(1);
    play.Tap(UIElement::UserCreate::Btn_Window_EditName);
    play.Type("Mia");
    play.Wait(0.2f);
    play.Picture("name");
    play.Tap(UIElement::UserCreate::Btn_Window_Decide);
    play.IsAt(SCENES::Home);
    play.Wait(3);
    play.Picture("home");
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::TermsVersion), 1);
    EXPECT_FALSE(LocalSave::GetString(LocalSaveKey::SkyledgeUuid).empty());

    // The next start asks nothing.
    play.Restart();
    play.server.TakeRequests();
    TouchTitle(play);
    play.IsAt(SCENES::Home);
    play.SeesNot("Terms of Use");
    const auto requests = play.server.TakeRequests();
    EXPECT_EQ(std::ranges::count(requests, "/api/user/create"), 0);
    EXPECT_EQ(std::ranges::count(requests, "/api/user/login"), 1);

    // Without what was downloaded, it is downloaded again.
    play.Restart();
    play.Sees("TOUCH TO START");
    play.Wait(0.5f);
    play.Tap(UIElement::Title::Btn_TitlePage_Support);
    play.Wait(0.5f);
    play.Tap(UIElement::Title::Btn_Choices_ClearCache);
    play.Sees("Clear the stored data?");
    play.Wait(0.5f);
    play.Picture("clear");
    play.Tap("Confirm");
    play.Sees("has been cleared");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Tap(UIElement::Title::Btn_Window_Back);
    TouchTitle(play);
    play.Sees("MB");
    play.Tap("OK");
    play.IsAt(SCENES::Home);
}
