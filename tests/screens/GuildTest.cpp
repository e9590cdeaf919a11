// The guild screen: founding, finding, joining, leading and leaving.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "net/api/Guild.h"
#include "sample/Game.h"
#include "sample/Rivals.h"
#include "scenes/GuildCreateDialog.h"
#include "scenes/GuildManager.h"
#include "scenes/GuildManagerDetail.h"
#include "scenes/GuildManagerEmblem.h"
#include "scenes/GuildManagerSetStyleDialog.h"
#include "scenes/GuildSearchDialog.h"
#include "scenes/GuildSetAcceptModeDialog.h"
#include "screens/guild/GuildSettingsPanel.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::GuildManager;
namespace Page = UIElement::GuildManagerDetail;
namespace Create = UIElement::GuildCreateDialog;
namespace Wanted = UIElement::GuildSearchDialog;

namespace {

struct Guilds : testing::Test {
    Guilds() {
        Clock::StopAt(1'767'225'600 + 10 * 3600);
        play.furnish = [](Sample::Player& mia, Sample::Gains&) { mia.state.user_data.rank = mia.state.user_profile.rank = 60; };  // she may have three guilds
        play.ComeHome();
    }

    void Open() { play.GoTo(SCENES::GuildManager); }
    void Later(int64_t seconds) { Clock::StopAt(Clock::UnixSeconds() + seconds); }
    const Data::DataGuild* GetOwn(int32_t id) const {
        const auto* found = Global::localData().guilds.Find(id);
        return found ? found->get() : nullptr;
    }

    Play play{{"Blank"}};
};

}  // namespace

TEST_F(Guilds, ShowsThePlayersGuilds) {
    Open();
    play.Sees("The Lamplighters");
    play.Picture("guild-top");
    play.Tap(Btn_Joined_GuildPanelSet01, 0);
    play.Sees("We keep the lamp on the hill lit.");
    play.Picture("guild-detail-member");
    play.Tap(Page::Btn_BtnSet_BtnMembers);
    play.Sees("Wren");
    play.Picture("guild-members");
    play.Back();
    play.Sees("We keep the lamp on the hill lit.");
    play.Back();
    play.Sees("My Guilds");
    play.Back();
    play.IsAt(SCENES::HomeNavi);
}

TEST_F(Guilds, IsFoundedAndLed) {
    Open();
    play.Tap("Found a Guild");
    play.Tap("Found It");
    play.Sees("Please enter a guild name.");
    play.Tap("Close");
    play.Tap(Create::Img_Name_InputField);
    play.Type("Nine Owls");
    play.Tap(Create::Img_Says_Introduction);
    play.Picture("guild-create");
    play.Tap("Found It");
    play.Sees("Disband");
    play.Picture("guild-detail-leader");
}

TEST_F(Guilds, AreFoundByWhatTheyAreLike) {
    Open();
    play.Tap("Find a Guild");
    play.Wait(0.5f);
    play.Picture("guild-search");
    play.Tap(Wanted::Tog_Set04_ToggleSort03);
    play.Tap(Wanted::Btn_Dialog_BtnDECIDE);
    play.Sees("Search Results");
    play.Picture("guild-results");
}
