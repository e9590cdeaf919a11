// Evenings at the raids: what roams, who fights it, and what becomes of it.
#include "LeaveResult.h"
#include "Play.h"
#include "TableRows.h"
#include "assets/DownloadManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "scenes/BattleUI.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/FriendSelect.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/RaidTop.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"

using namespace Orvane;
using namespace UIElement::RaidTop;

namespace {

using Answer = std::optional<std::pair<int, std::string>>;

struct RaidTop : testing::Test {
    Play play{{"Agreement"}};
    Data::LocalData& player = Global::localData();

    RaidTop() { Clock::StopAt(1'800'000'000); }
    void Enter() {
        Global::transitionController().ChangeScene(SCENES::RaidTop);
        play.IsAt(SCENES::RaidTop);
    }
    UIElementObject Get(uint64_t element, int copy = Play::Original) const {
        return Global::sceneController().FindSceneBase<UISceneBase>(SCENES::RaidTop)->GetElement(element, copy);
    }
};

}  // namespace

// A whole evening: a giant is found, struck, and left to those who answer the call; later comes the news.
TEST_F(RaidTop, AnEveningWithTheHunt) {
    play.ComeHome();
    GlobalData& session = GlobalData::Instance();
    session.res_url = play.server.Address() + "/resources";
    session.SetResVersion(play.server.resourceVersion);
    session.UpdateResVersion();
    Global::downloadManager().InitializeResourceSystem({});
    ASSERT_TRUE(play.Until([] { return Global::resourceSystem().isReady; }));
    play.Wait(1);
    play.Tap("RAID");
    play.IsAt(SCENES::RaidTop);
    play.Wait(1);
    play.Picture("raid-top");
    play.Tap(Btn_Plate_BtnHistory, 0);
    play.Sees("has found it");
    play.Wait(0.5f);
    play.Picture("raid-log");
    play.Tap(Btn_LogSet_BtnClose);
    play.Wait(0.5f);
    play.Tap(Btn_Plate_BtnDetail, 0);
    play.Wait(1.5f);
    play.Picture("raid-situation");
    play.Back();
    play.Wait(1);
    play.Tap("Relief");
    play.Wait(0.5f);
    play.Picture("raid-relief");
    play.Tap("Discover");
    play.Wait(0.5f);
    play.Tap(Btn_QuickSet_BtnQuick);
    play.Wait(1);
    play.Picture("raid-quick");
    play.Tap(Btn_Content_Plate, 0);
    play.Wait(0.5f);
    play.Picture("raid-quick-chosen");
    play.Back();
    play.Wait(1);
    play.Tap(Btn_Content_Plate, 0);
    play.IsAt(SCENES::FriendSelect);
    play.Tap("Go Alone");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Fight!");
    play.Picture("raid-battle");
    play.Tap(UIElement::BattleUI::Tog_SystemSet02_BtnSystem02);  // it fights by itself
    play.Until([&] { return play.client->world.FindScene("Result"); }, 30000);
    play.Wait(4);
    play.Picture("raid-result");
    LeaveResult(play);
    play.IsAt(SCENES::RaidTop);
    play.Wait(1);
    play.Picture("raid-top-after");
}
