// Icons of the pool, as screens use them.
#include "Play.h"
#include "core/SceneScripts.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/LocalData.h"
#include "engine/World.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "scenes/IconSet.h"
#include "ui/icons/IconInfoDialogSceneScript.h"
#include "ui/icons/IconSetSceneScript.h"

using namespace Orvane;
using namespace UIElement::IconSet;
using UIElement::MakeId, UIElement::Type;

namespace {

constexpr uint32_t HostId = 9004;
// Host's text must agree with these: its scene number is HostId, and GLayout#0 is the grid that
// Place looks up.
constexpr uint64_t Place = MakeId(HostId, Type::GridLayoutGroup, 0);
const Play::Texts Host = {{"ExampleIcons", "scene 9004 ExampleIcons\nPage  Canvas#0\n  Icons  GLayout#0  grid:6 gap:8  center 780x500\n"}};

class ExampleIconsSceneScript : public UISceneBase, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    int requests = 0, closed = 0;
    // Opens at once, inside the call, so a test need not take a further step to let the detail
    // appear. The two counters tell how often the screen was asked and how often it was told of
    // the end.
    bool RequestOpenDetail(std::function<void()> open) override {
        ++requests;
        open();
        return true;
    }
    void ClosedDetail() override { ++closed; }
    bool usingItemDetail() const override { return true; }
};
SCENE_SCRIPT(ExampleIconsSceneScript);

// Members are built from top to bottom, and the order counts: the scene must run before its script
// can be found, and the pool is loaded with that script.
struct Icons : testing::Test {
    Play play{{"ExampleIcons"}, Host};
    ExampleIconsSceneScript& screen = *play.client->world.FindComponent<ExampleIconsSceneScript>();
    IconSetSceneScript& pool = Load();
    SceneObject* place = screen.GetObject(Place);

    IconSetSceneScript& Load() {
        IconSetSceneScript::Load(&screen);
        play.Until(IconSetSceneScript::Find);
        return *IconSetSceneScript::Find();
    }
};

}  // namespace

TEST_F(Icons, ShowWhatThePlayerOwns) {
    play.SignIn();
    int index = 0;
    const auto& player = Data::LocalData::Instance();
    // index grows with each icon, since Duplicate gives back the same icon for an index that is in
    // use. Characters come first, so copy 0 is the first of them, whose status is read below. At
    // the end index equals the number of icons under place.
    auto show = [&](const IconData& data) -> IconBase& { return pool.Duplicate(place, HostId, index++).Setup(data); };
    for (const auto& [id, unit] : player.characters) show(unit).SetDisplayType(int(UnitIcon::StatusText::HP));
    for (const auto& [id, symbol] : player.symbols) show(symbol);
    for (const auto& [id, item] : player.items) show(item);
    for (const auto& [id, zenbel] : player.zenbels) show(zenbel);
    show(std::make_shared<Data::Symbol>(200000003u, 5)).SetMark(IconMark::New, true);
    show(std::make_shared<Data::DataItem>(600000400u, 1234567)).SetMark(IconMark::MultiSelect, true);
    play.Frames(3);
    ASSERT_FALSE(player.characters.IsEmpty());
    EXPECT_EQ(screen.GetObject(Place)->GetChildren().size(), size_t(index));
    const auto& first = *player.characters.begin()->second;
    EXPECT_TRUE(play.Text(TxtLabel_uiUnitset01_Status, UIElement::Utility::ConvertToKey(HostId, 0)).ends_with(std::to_string(first.totalHp())));
}

TEST_F(Icons, BelongToTheirScreen) {
    IconSet& icon = pool.Duplicate(place, HostId, 5);
    // The screen's number stands above the lower 16 bits and the index within them: 9004 * 65536 +
    // 5 = 590086149.
    EXPECT_EQ(icon.key, int(HostId) * 65536 + 5);
    EXPECT_EQ(&pool.Duplicate(place, HostId, 5), &icon);
    int taps = 0;
    icon.Setup(std::make_shared<Data::DataItem>(600000400u, 3)).SetEvent(UIEventType::On, &screen, [&](UIEvent&) {
        ++taps;
        pool.DeleteIcon(HostId);  // from inside its own press
    });
    // Kept by value, because the tap deletes the icon and the reference must not be used after it.
    const int key = icon.key;
    play.Frames(2);
    play.Tap(Btn_uiIconSet01_uiItemSet01, key);
    play.Frames(2);
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(pool.FindIcon(HostId, 5), nullptr);

    // What went with its screen is made anew, with new handlers alone.
    pool.Duplicate(place, HostId, 5);
    pool.FindIcon(HostId, 5)->node.GetSceneObject()->Destroy();
    play.Frame();
    pool.Duplicate(place, HostId, 5).Setup(std::make_shared<Data::DataItem>(600000400u, 3)).SetEvent(UIEventType::On, &screen, [&](UIEvent&) { taps += 10; });
    play.Frames(2);
    play.Tap(Btn_uiIconSet01_uiItemSet01, key);
    play.Frames(2);
    // 1 from the first icon and 10 from the second; had the first handler survived as well, it
    // would be 12.
    EXPECT_EQ(taps, 11);
}

TEST_F(Icons, TellWhatTheyAreWhenHeld) {
    IconBase& icon = pool.Duplicate(place, HostId, 0).Setup(std::make_shared<Data::DataItem>(600000400u, 3));
    icon.SetLongPressStatus(CustomButton::LongPress::Oneshot);
    play.Frames(2);
    play.Hold(Btn_uiIconSet01_uiItemSet01, 1, icon.GetKey());
    EXPECT_TRUE(play.Until(IconInfoDialogSceneScript::IsActive));
    play.Back();
    EXPECT_TRUE(play.Until([] { return !IconInfoDialogSceneScript::IsActive(); }));

    IconBase& unit = pool.Duplicate(place, HostId, 1).Setup(std::make_shared<Data::Character>(10010000u, 5, 3, 0));
    unit.SetLongPressStatus(CustomButton::LongPress::Oneshot);
    play.Frames(2);
    play.Hold(Btn_uiIconSet01_uiUnitset01, 1, unit.GetKey());
    // The counts take in both holds: one request and one close in all, although the item's dialog
    // has been opened and closed too.
    EXPECT_EQ(screen.requests, 1);
    EXPECT_EQ(screen.closed, 1);
}
