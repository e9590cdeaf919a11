// The home screen and its mission boards.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Board.h"
#include "scenes/Home.h"
#include "scenes/HomeMissionDialog.h"
#include "screens/home/GuildMissionBoardData.h"
#include "screens/home/HomeMissionDialogSceneScript.h"
#include "screens/home/HomeParts.h"
#include "screens/home/HomeSceneScript.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::Home;
namespace Missions = UIElement::HomeMissionDialog;

namespace {

struct Home : testing::Test {
    Play play{{"Blank"}};

};

}  // namespace

TEST_F(Home, ShowsWhatThereIsToDo) {
    play.ComeHome();
    play.Sees("Mia");
    EXPECT_EQ(play.Text(TxtLabel_Set01_WelcomeCount), "1/9");
    play.Tap(Btn_IconWelcome_BtnWelcome);
    play.Sees("Come to Orvane");
    play.Sees("1/3");  // pages
    play.Wait(3);
    play.Back();
    play.SeesNot("Come to Orvane");
}
