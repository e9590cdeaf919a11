// Evenings at the raids: what roams, who fights it, and what becomes of it.
#include "LeaveResult.h"
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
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

TEST_F(RaidTop, LeadsToABattle) {
    play.ComeHome();
    Enter();
    play.Wait(1);
    play.Picture("raid-top");
    play.Tap(Btn_Content_Plate, 0);
    play.IsAt(SCENES::FriendSelect);
    EXPECT_EQ(player.raidAttackType, MORVAENUMERATION::AttackTypeNormal);
    play.Back();
    play.IsAt(SCENES::RaidTop);
    EXPECT_EQ(player.raidTargetMorvaId(), 0);
}
