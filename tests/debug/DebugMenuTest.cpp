/*
 * Opens the developers' menu from its button over several screens, and follows it to the log and
 * to the introductions and out again. The button stands in the lasting scene, so the one made by
 * the fixture still works after a change of screen. Messages are logged between the steps, also
 * from another thread, and the log page must show them while it is open.
 */
#include "debug/DebugMenu.h"

#include "Play.h"
#include "core/DialogManager.h"
#include "core/FilteredLog.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "engine/Log.h"
#include "engine/ui/Controls.h"
#include "scenes/DebugLog.h"
#include "tables/Scenes.h"

namespace Orvane {

struct DebugMenuTest : testing::Test {
    DebugMenuTest() {
        play.ComeHome();
        button = &play.client->world.GetLastingScene().AddRoot("Tools");
        button->Add<DebugMenuButton>();
        // press looks for a Button below this object, and these frames give it time to appear.
        play.Frames(2);
    }
    void press() {
        button->GetBelow<Button>()->onClick();
        play.Sees("Introductions");
    }

    Play play;
    SceneObject* button;
};

TEST_F(DebugMenuTest, LiesOverAnyScreenAndLeadsToTheTools) {
    press();
    play.Picture("tools");
    play.Back();
    play.SeesNot("Introductions");
    play.IsAt(SCENES::Home);
    press();
    play.Tap("Log");
    LogWarning("A <b>picture</b> is missing");
    // Joined at once, so the message has been logged before the check. At over 200 characters it
    // is cut in its row, which ends in dots.
    std::thread([] { LogError("said elsewhere " + std::string(200, 'x')); }).join();
    play.Sees("is missing");
    play.Sees("x......");
    play.Tap("is missing");
    EXPECT_GT(std::ranges::count(play.Text(UIElement::DebugLog::TxtLabel_wholeText_message), '\n'), 3)
        << "It does not say who has logged it.";
    play.Picture("tools-log");
    Debug::SetLogFilterColorTag(LogFilter::Network, "00FF00");
    Debug::EnableFilter(LogFilter::Network);
    Debug::Log(LogFilter::Network, LogLevel::Warning, "a green line");
    play.Sees("a green line");
    EXPECT_NE(std::string::npos, play.Text(UIElement::DebugLog::TxtLabel_line_lineText, 0).find("<color=#00FF00>a green line</color>"));
    play.Tap("Log more");
    play.Tap("Scene: off");
    press();  // over the log
    play.Tap("Log");
    play.Tap("Close");
    play.SeesNot("x......");
    press();
    // The change of screen closes the open menu, and press opens it anew.
    play.GoTo(SCENES::Camp);
    play.SeesNot("Introductions");
    press();
    play.Tap("Log");
    play.Sees("The screen is Camp");
    play.Back();
    press();
    play.Tap("Introductions");
    play.IsAt(SCENES::DebugCharacterPromotion);
}

// Where nobody has signed in yet, or no more.
TEST_F(DebugMenuTest, LeadsFromTheTitleAndBackToIt) {
    Global::transitionController().ResetScene(SCENES::Title);
    play.IsAt(SCENES::Title);
    press();
    play.Tap("Introductions");
    play.IsAt(SCENES::DebugCharacterPromotion);
    play.Sees("The Night Traveller");
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, "", "Can you hear me?");
    play.Sees("Can you hear me?");  // though the title's page had not come yet
    // Closes the dialog alone; the introductions stay, since Home is still there to tap.
    play.Back();
    play.SeesNot("Can you hear me?");
    play.Tap("Home");
    play.IsAt(SCENES::Title);
}

}  // namespace Orvane
