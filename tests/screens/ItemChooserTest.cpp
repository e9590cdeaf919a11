// Items that are taken by touches and by held fingers.
#include "screens/icons/ItemChooser.h"
#include "Play.h"
#include "data/DataItem.h"
#include "engine/World.h"
#include "sample/Player.h"
#include "scenes/IconSet.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::IconSet;
using UIElement::MakeId, UIElement::Type;

namespace {

// Hosts an item chooser in a small scene of its own and checks how taps and held fingers change
// the chosen count. OnUpdate passes the frame's time to the chooser. The test loads one icon into
// the scene's grid, shows it as entry 0, then works its two buttons and reads the outcome from the
// screen and from items.
class DebugApiAddConsumedItemSceneScript : public UISceneBase {
public:
    ChosenItems items;
    // Stands after items, because members are initialised in this order and the chooser is handed
    // items.
    ItemChooser chooser{items, [this] { ++changes; }};
    int changes = 0;

private:
    void OnUpdate() override { chooser.Update(GetWorld().deltaTime); }
};
SCENE_SCRIPT(DebugApiAddConsumedItemSceneScript);

}  // namespace

TEST(ItemChooser, TakesWhatIsTouchedOrHeld) {
    constexpr uint32_t HostId = SCENES::DebugApiAddConsumedItem, Book = ITEMCONSUMABLE::ExpTicketWater;
    Play play{
        {"Blank"},
        {{"DebugApiAddConsumedItem", "scene 122 DebugApiAddConsumedItem\nShelf  Canvas#0\n  Icons  GLayout#0  grid:8  fill +40+160\n"}}};
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) { mia.Give(Book, 30, gains); };
    play.ComeHome();
    play.GoTo(HostId);
    auto& shelf = *play.client->world.FindComponent<DebugApiAddConsumedItemSceneScript>();
    shelf.items.Offer({Book});
    int icon = 0;
    // The icon arrives through a callback, so icon stays 0 until then and the wait below can tell.
    IconSetSceneScript::Load(&shelf, [&](IconSetSceneScript& icons) {
        ItemIcon& shown = icons.DuplicateItem(shelf.GetObject(MakeId(HostId, Type::GridLayoutGroup, 0)), HostId, 0);
        shelf.chooser.Show(0, shown);
        icon = shown.GetKey();
    });
    ASSERT_TRUE(play.Until([&] { return icon != 0; }));
    play.Sees("0/30");

    play.Tap(Btn_uiIconSet01_uiItemSet01, icon);
    play.Sees("1/30");
    play.Hold(Btn_uiIconSet01_uiItemSet01, 1.5f, icon);
    const int64_t held = shelf.items.Count();
    // The tap left 1, so the hold must have added 5 to 18 more.
    EXPECT_GT(held, 5);
    EXPECT_LT(held, 20);
    play.Wait(0.5f);
    EXPECT_EQ(shelf.items.Count(), held) << "nobody holds it any more";
    play.Picture("chosen-items");
    play.Tap(Btn_uiItemSet01_Counter, icon);
    EXPECT_EQ(shelf.items.Count(), held - 1);
    play.Hold(Btn_uiIconSet01_uiItemSet01, 4, icon);
    play.Sees("30/30");
    play.Hold(Btn_uiItemSet01_Counter, 4, icon);
    play.Sees("0/30");
    // Up to held, down one, up to 30 and down to 0 makes 62 single steps, whatever held is.
    EXPECT_GT(shelf.changes, 30);
}
