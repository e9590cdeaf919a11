#include "debug/DebugMenu.h"

#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/Log.h"
#include "engine/ui/Controls.h"
#include "scenes/DebugMenu.h"
#include "tables/Scenes.h"

namespace Orvane {

TEST(DebugMenu, LiesOverAnyScreenAndLeadsToTheTools) {
    using namespace UIElement::DebugMenu;
    Play play;
    play.ComeHome();
    SceneObject& button = play.client->world.GetLastingScene().AddRoot("Tools");
    button.Add<DebugMenuButton>();
    play.Frames(2);
    auto press = [&] {
        button.GetBelow<Button>()->onClick();
        play.Sees("Introductions");
    };
    press();
    play.Picture("tools");
    play.Back();
    play.SeesNot("Introductions");
    play.IsAt(SCENES::Home);
    press();
    play.Tap("Log");
    LogWarning("A <b>picture</b> is missing");
    std::thread([] { LogError("said elsewhere " + std::string(200, 'x')); }).join();
    play.Sees("is missing");
    play.Sees("x......");
    play.Tap("is missing");
    play.Picture("tools-log");
    play.Tap("Close");
    play.SeesNot("x......");
    press();
    play.GoTo(SCENES::Camp);
    play.SeesNot("Introductions");
    press();
    play.Tap("Introductions");
    play.IsAt(SCENES::DebugCharacterPromotion);
}

}  // namespace Orvane
