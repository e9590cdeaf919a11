#include "Play.h"
#include "engine/World.h"
#include "scenes/Title.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::Title;

TEST(Title, ComesAfterItsLogosAndOpensTheSupportMenu) {
    Play play;
    play.Sees("Orvane Works");
    play.Sees("Brenvo");
    play.Sees("Please take a rest");
    play.Tap(CanvasGroup_NoticePage);  // skips it
    play.Sees("TOUCH TO START");
    play.IsAt(SCENES::Title);

    play.Tap(Btn_TitlePage_Support);
    play.Sees("Privacy Policy");
    play.Back();
    play.SeesNot("Privacy Policy");
    play.Sees("TOUCH TO START");
}

TEST(Title, AsksBeforeItQuits) {
    Play play;
    play.Sees("TOUCH TO START");
    play.Wait(1);
    play.Back();
    play.Tap("Cancel");
    EXPECT_FALSE(play.client->world.isQuitting);
    play.Wait(1);
    play.Back();
    play.Tap("Confirm");
    play.Wait(0.1f);
    EXPECT_TRUE(play.client->world.isQuitting);
}
