// Spheres boost the types of a character's forms.
#include "Play.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "sample/Game.h"
#include "sample/Player.h"
#include "scenes/FateBranchTypeBoostDialog.h"
#include "scenes/FateBranchTypeBoostTop.h"
#include "scenes/IconSet.h"
#include "screens/fate/TypeBoostPage.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "ui/parts/PagedScreen.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;
using namespace UIElement::FateBranchTypeBoostTop;

namespace {

enum class Page { Boost };

class DebugChangeBondSceneScript : public PagedScreen<Page> {
protected:
    void OnPreAwake() override { Needs({SCENES::IconSet}); }
    void OnInitialize() override { AddPage<TypeBoostPage>(Page::Boost, {.scene = SCENES::FateBranchTypeBoostTop}); }
    void OnInEventPost() override {
        ChangeState(Page::Boost);
        GetPage<TypeBoostPage>(Page::Boost)->Choose(Data::LocalData::Instance().characters.begin()->second);
    }
};
SCENE_SCRIPT(DebugChangeBondSceneScript);

}  // namespace

TEST(TypeBoost, SpendsTheChosenSpheres) {
    constexpr int LargeLaw = 3 + 1, Law = 0;  // the icon's number, and the form's
    Play play{{"Blank"}, {{"DebugChangeBond", "scene 118 DebugChangeBond\nHost  Canvas#0\n  Ground  Backdrop\n"}}};
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        for (uint32_t sphere : {ITEMSPECIAL::TypeSphere_Attack_L, ITEMSPECIAL::TypeSphere_Attack_S, ITEMSPECIAL::TypeSphere_Power_L}) mia.Give(sphere, 12, gains);
        for (NwoCharacterBase& line : mia.state.character_base_list)
            if (line.character_base_id == int32_t(CHARACTERBASE::EP2_Hero)) line.boost_level_law = 75;
    };
    play.ComeHome();
    play.GoTo(SCENES::DebugChangeBond);
    play.Sees("75%");
    const uint64_t icon = UIElement::IconSet::Btn_uiIconSet01_uiItemSet01;
    const int sphere = UIElement::Utility::ConvertToKey(SCENES::FateBranchTypeBoostTop, LargeLaw);
    play.Tap(icon, sphere);
    play.Sees("85%");
    play.Wait(0.5f);
    play.Picture("boost-chosen");
    play.Hold(icon, 3, sphere);
    play.Sees("3/12");  // a fourth one is of no use
    play.Sees("MAX");

    auto confirm = [&] {
        play.Tap(Btn_uiTypeBoostTop01_BtnDECIDE);
        play.Sees("Nothing above the maximum counts.");
        play.Wait(0.5f);
        play.Picture("boost-dialog");
        play.Tap(UIElement::FateBranchTypeBoostDialog::Btn_Dialog_BtnDECIDE);
        EXPECT_TRUE(play.Until([] { return Global::networkManager().HasRequestApi<ApiCharacterTypeboost>(); }));
        EXPECT_TRUE(play.Until([] { return !Global::networkManager().HasRequestApi<ApiCharacterTypeboost>(); }));
    };
    int refusals = 0;
    play.server.interrupt = [&](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path.find("typeboost") == std::string::npos || refusals++ > 0) return {};
        return std::pair(200, std::string(R"({"result_code":"1","control_code":1003})"));
    };
    confirm();
    EXPECT_EQ(refusals, 1);
    play.Sees("3/12");  // they stay chosen
    confirm();
    play.Wait(1.2f);
    play.Picture("boost-feast");
    play.Tap(Btn_uiTypeBoostPerformance01_Touch);
    play.Sees("0/9");
    EXPECT_EQ(play.Text(TxtLabel_Level_Now, Law), "MAX");
    play.Wait(0.5f);
    play.Picture("boost-done");
}
