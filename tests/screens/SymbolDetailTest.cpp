// A symbol seen closely, over the screen whose icon was held.
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/DataItem.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "scenes/IconSet.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/SymbolPossessionDetail.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;
using namespace UIElement::SymbolPossessionDetail;
using UIElement::MakeId, UIElement::Type;

namespace {

// The id of a scene that serves here as a stand for icons; its layout is given to Play by the
// fixture.
constexpr uint32_t HostId = SCENES::DebugApiAddSymbol;

// Plays the screen whose icon is held. It makes room by hiding its canvas, opens the detail at
// once, and shows itself again when told that the detail has closed. The counter lets a test see
// that this message came, and how often.
class DebugApiAddSymbolSceneScript : public UISceneBase, public IUsingDetail {
public:
    int closed = 0;
    bool RequestOpenDetail(std::function<void()> open) override {
        GetElement(Canvas).SetActive(false);
        open();
        return true;
    }
    void ClosedDetail() override {
        GetElement(Canvas).SetActive(true);
        ++closed;
    }

private:
    // Must agree with Canvas#0 in the layout text below, as Hold's grid must with GLayout#0.
    static constexpr uint64_t Canvas = MakeId(HostId, Type::Canvas, 0);
};
SCENE_SCRIPT(DebugApiAddSymbolSceneScript);

struct SymbolDetail : testing::Test {
    Play play{{"Blank"},
              {{"DebugApiAddSymbol", "scene 120 DebugApiAddSymbol\nShelf  Canvas#0\n  Icons  GLayout#0  grid:8  fill +40+160\n"}}};
    // Declared after play because GoToShelf uses it, and members are made in the order in which
    // they are declared.
    DebugApiAddSymbolSceneScript& shelf = GoToShelf();

    DebugApiAddSymbolSceneScript& GoToShelf() {
        play.ComeHome();
        play.GoTo(HostId);
        return *play.client->world.FindComponent<DebugApiAddSymbolSceneScript>();
    }

    // Puts an icon on the shelf and holds it. The icon scene answers through a callback, so key
    // stays 0 until the icon exists, and the wait below also keeps the locals alive that the
    // callback writes to. A failed ASSERT here ends only this helper; the test that called it goes
    // on.
    void Hold(const IconData& data, const std::function<void(ItemIcon&)>& prepare = {}) {
        int key = 0;
        IconSetSceneScript::Load(&shelf, [&](IconSetSceneScript& icons) {
            ItemIcon& icon = icons.DuplicateItem(shelf.GetObject(MakeId(HostId, Type::GridLayoutGroup, 0)), HostId, 0);
            icon.Setup(data);
            // Runs after Setup, so that what a test changes on the icon is not overwritten by it.
            if (prepare) prepare(icon);
            key = icon.GetKey();
        });
        ASSERT_TRUE(play.Until([&] { return key != 0; }));
        play.Frames(2);
        play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, key);
    }
    // Also false while the detail is not open or lacks the element. A check that something is not
    // seen therefore means something only after the screen has been seen open.
    bool IsSeen(uint64_t element) const {
        const auto* screen = Global::sceneController().FindSceneBase<UISceneBase>(SceneId);
        return screen && screen->GetObject(element) && screen->GetObject(element)->IsActive();
    }
    // The count runs on through the whole test: 1 after the first detail, 2 after the second.
    void Leave(int timesClosed) {
        play.Tap(UIElement::OutGameBottomMenu::Btn_uiMainmenu02_ReturnBtn);
        EXPECT_TRUE(play.Until([&] { return shelf.closed == timesClosed; }));
    }
};

}  // namespace

TEST_F(SymbolDetail, OpensWhereAnIconIsHeld) {
    const auto owned = Data::LocalData::Instance().symbols.begin()->second;
    owned->optionBonus[0] = Data::SymbolOptionBonus(SYMBOLOPTIONBONUS::Attack, 12, true);
    Hold(owned);
    play.Sees(owned->name());
    play.Wait(0.5f);
    play.Picture("symbol-detail");
    EXPECT_FALSE(IsSeen(Tog_Views_Max));
    EXPECT_FALSE(IsSeen(Tog_Views_Bonus));
    EXPECT_FALSE(IsSeen(Tog_Tabs_Limit));
    EXPECT_FALSE(IsSeen(Node_Status_Critical)) << "it raises none";
    play.Tap(Btn_Window_BtnLock);
    // The lock goes through the server, so the symbol changes only some frames after the touch.
    EXPECT_TRUE(play.Until([&] { return owned->userLock; }));
    play.Tap(Tog_Tabs_Relief);
    play.Sees("Weapon");
    play.Wait(0.3f);
    play.Picture("symbol-detail-about");
    Leave(1);

    // Pieces stand for the symbol that they make.
    const auto pieces = std::make_shared<Data::DataItem>(Data::Symbol(200000003).Row().fragment, 3);
    Hold(pieces);
    play.Sees(pieces->name());
    // Pieces are not an owned symbol, so there is nothing to lock.
    EXPECT_FALSE(IsSeen(Btn_Window_BtnLock));
    play.Wait(0.5f);
    // Closed with the back key this time, not with the button that Leave taps; the shelf has to
    // hear of both.
    play.Back();
    EXPECT_TRUE(play.Until([&] { return shelf.closed == 2; }));
}

TEST_F(SymbolDetail, ShowsWhatItWillBeAndWhatItIsElsewhere) {
    const auto sword = std::make_shared<Data::Symbol>(200000015);  // stronger against a Morva
    // With this flag the detail offers the views tapped below. In the test before, which leaves it
    // alone, they are not seen.
    Hold(sword, [](ItemIcon& icon) { icon.detailStatusButtonActive = true; });
    play.Sees("Morva Bonus");
    auto value = [&](uint64_t text) { return play.Text(text); };
    const std::string withBonus = value(TxtLabel_Attack_Value);
    EXPECT_TRUE(IsSeen(Img_Attack_Morva));
    play.Wait(0.5f);
    play.Picture("symbol-detail-bonus");
    play.Tap(Tog_Views_Bonus);
    // The detail opens with the bonus counted in. Switching that view leaves the bare 44, so the
    // value read before must be a different one.
    EXPECT_EQ(value(TxtLabel_Attack_Value), "44");
    EXPECT_NE(withBonus, "44");
    play.Tap(Tog_Views_Max);
    // Searched for and not compared, so that the text may hold more than the number.
    EXPECT_NE(value(TxtLabel_Attack_Value).find("132"), std::string::npos);
    play.Sees("Symbol Details (Max)");
    Leave(1);

    const auto moon = std::make_shared<Data::Symbol>(300000008);
    // The end lies as far off as the type allows, so the event is running whatever the clock says.
    GlobalData::Instance().event_symbol_list = {
        {.event_id = 1, .event_type = 1, .end_date = std::numeric_limits<int64_t>::max(), .symbol_list = {moon->uid}}};
    Hold(moon);
    play.Sees("Raid score up");
    play.Wait(0.5f);
    play.Picture("symbol-detail-limited");
    play.Tap(Btn_DiscoveryPage_BtnLimited);
    play.Sees("While the harvest fair lasts");
    play.Wait(0.3f);
    play.Picture("symbol-detail-limited2");
    play.Tap(Tog_Tabs_Relief);
    play.Sees("The Orvane Workshop");
    Leave(2);
}

TEST_F(SymbolDetail, NamesTheClassOnAnIconThatSeveralShare) {
    SetRows(Accessor::CharacterClass, {{.uid = 1, .name = TextOf("All blades"), .iconTextureName = TextOf("ui_card_class92")}});
    Hold(std::make_shared<Data::Symbol>(200000003));
    EXPECT_TRUE(play.Until([&] { return IsSeen(Txt_EquipLimit_ClassName); }));
    EXPECT_EQ(play.Text(Txt_EquipLimit_ClassName), "All blades");
    Leave(1);
}

// Whoever made room for it hears of the end, also when it does not come.
TEST_F(SymbolDetail, AnswersEveryoneOnce) {
    int returned = 0;
    auto open = [&](std::shared_ptr<Data::Symbol> symbol) {
        SymbolPossessionDetailSceneScript::Open(std::move(symbol), Owner::Nobody(), {.onReturn = [&] { ++returned; }});
    };
    open(nullptr);
    open(std::make_shared<Data::Symbol>(200000003));
    open(std::make_shared<Data::Symbol>(200000004));
    // Three were opened and two have heard: the empty one, which never had anything to show, and
    // one of the two symbols, as only one detail can stay. The last hears when the back key closes
    // it.
    EXPECT_TRUE(play.Until([&] { return returned == 2; }));
    play.Sees("Symbol Details");
    play.Wait(0.5f);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return returned == 3; }));
    play.SeesNot("Symbol Details");
}

// A match keeps the player's party as it stood when the guilds were matched.
TEST_F(SymbolDetail, LocksWhatTheSymbolIsNow) {
    const auto symbol = Global::localData().symbols.begin()->second;
    // A copy that stays as it was while the player's own symbol changes. In the second round it
    // still says unlocked, so a screen that went by the copy would ask for the lock again and not
    // take it off.
    const auto older = std::make_shared<Data::Symbol>(*symbol);
    ASSERT_FALSE(symbol->userLock);
    for (const bool isLocked : {true, false}) {
        SymbolPossessionDetailSceneScript::Open(older, Owner::Nobody(), {});
        play.Tap(Btn_Window_BtnLock);
        play.Wait(1);
        EXPECT_EQ(symbol->userLock, isLocked);
        play.Back();
        play.Wait(1);
    }
}
