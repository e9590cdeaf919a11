// Values that screens show, and what they make of birthdays, times and numbers.
#include "ui/widgets/Converters.h"

#include "Play.h"
#include "data/DataItem.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/zenbel/ZenbelFoodList.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/UIComponents.h"
#include "ui/widgets/UIValue.h"

using namespace Orvane;
using UIElement::MakeId, UIElement::Type;

TEST(Converters, BirthdaysHaveSignsAndElements) {
    using namespace ConvertToZodiac;
    const std::pair<const char*, ZodiacSign> cases[] = {
        {"1222", ZodiacSign::Capricorn}, {"0101", ZodiacSign::Capricorn}, {"0120", ZodiacSign::Aquarius}, {"0321", ZodiacSign::Aries},
        {"1232", ZodiacSign::None},      {"0100", ZodiacSign::None},      {"", ZodiacSign::None}};
    for (const auto& [day, sign] : cases) EXPECT_EQ(BirthDayToZodiac(day), sign) << day;
    EXPECT_EQ(BirthDayToAttribute("0321"), Element::Fire);
}

TEST(Converters, NumbersRollToTheirEnd) {
    NumberTextRoll roll(42, 3, 1, 0);
    roll.Update(0.5f);
    const auto first = roll.GetNumber();
    ASSERT_TRUE(first);
    EXPECT_TRUE(*first >= 100 && *first < 999);
    EXPECT_FALSE(roll.GetNumber());
    roll.Update(0.6f);
    roll.Update(0);
    EXPECT_TRUE(roll.IsEnd());
    EXPECT_EQ(roll.GetNumber(), 42);
}

TEST(Converters, ValuesTellOfChanges) {
    Object owner;
    UIInt value(3);
    std::string told;
    value.valueChanged.Add(&owner, [&](int now) { told += std::to_string(now) + " "; });
    value.SetValue(3);
    value.SetValue(4);
    value.Apply();
    EXPECT_EQ(told, "4 4 ");
}

namespace {

constexpr uint32_t HostId = 9005;
class ExampleFoodSceneScript : public UISceneBase {};
SCENE_SCRIPT(ExampleFoodSceneScript);

}  // namespace

TEST(Converters, FoodFillsAZenbel) {
    Play play({"ExampleFood"}, {{"ExampleFood", R"(scene 9005 ExampleFood
Page  Canvas#0
  Foods  ScrRect#0  center 600x400
    View  fill
      Content  GLayout#0  grid:4
        Cell  120x120 hidden
  Hour  TxtLabel#0  top 100x40
  Minute  TxtLabel#1  top 100x40+0+40
)"}});
    auto& screen = *play.client->world.FindComponent<ExampleFoodSceneScript>();
    IconSetSceneScript::Load(&screen);
    play.Until(IconSetSceneScript::Find);
    ZenbelFoodList list(screen, MakeId(HostId, Type::GridLayoutGroup, 0));
    list.foodGauge = 4000, list.foodMax = 40'000;
    uint32_t fragment = 0;  // of the highest rarity that counts
    for (uint32_t id = 800'000'001; id < 800'000'100 && !fragment; ++id)
        if (Data::DataItem(id, 1).rarity() == 4) fragment = id;
    ASSERT_NE(fragment, 0u);
    list.foods = {{std::make_shared<Data::DataItem>(fragment, 5)}};
    list.Redraw();
    play.Frames(3);
    EXPECT_TRUE(list.AddItemNum(0, 1));
    EXPECT_TRUE(list.AddItemNum(0, 1));
    EXPECT_TRUE(list.AddItemNum(0, 1));
    EXPECT_FALSE(list.AddItemNum(0, 1));  // it is full
    EXPECT_EQ(list.foodSupplyDelta, 48'000);
    EXPECT_TRUE(list.AddItemNum(0, -1));
    EXPECT_EQ(list.foodSupplyDelta, 32'000);
    const auto selected = list.GetSelectedItems();
    ASSERT_EQ(selected.size(), 1u);
    EXPECT_EQ(selected[0].num, 2);

    const UITextTime time(screen, {.hour = MakeId(HostId, Type::TextLabel, 0), .minute = MakeId(HostId, Type::TextLabel, 1)});
    time.SetTimeSeconds(3725);
    EXPECT_TRUE(play.Text(MakeId(HostId, Type::TextLabel, 1)).ends_with("02"));
    time.SetTimeSeconds(-1);
    EXPECT_EQ(play.Text(MakeId(HostId, Type::TextLabel, 0)), "--");
}
