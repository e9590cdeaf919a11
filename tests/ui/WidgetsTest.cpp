/*
 * Drives the widgets of the screens with made-up taps, drags and seconds and checks what they tell
 * or show. Stage supplies a canvas and the pointer, PressStage adds one control whose events are
 * gathered as words, and ScreenStage adds a screen with its event distributor for the tabs. The
 * timer, the picture container and the label names are tested directly, without a pointer.
 */
#include "engine/ui/Stage.h"
#include "ui/ScreenStage.h"
#include "ui/widgets/ChangeDirectionAdjust.h"
#include "ui/widgets/CustomButton.h"
#include "ui/widgets/LocalizeSubstituteText.h"
#include "ui/widgets/Masks.h"
#include "ui/widgets/OnTimeCallbackController.h"
#include "ui/widgets/Swipe.h"
#include "ui/widgets/Tab.h"
#include "ui/widgets/ToggleGroupFacade.h"

using namespace Orvane;

namespace {

// A control in the corner that notes what it tells.
template <class Control>
struct PressStage : Stage {
    // Covers 0 to 100 on both axes, so a tap at {50, 50} hits it and a drag to {150, 50} leaves
    // it.
    Control& control = Put(canvas, "Control", {0, 0, 100, 100}).template Add<Control>();
    std::string said;

    PressStage() {
        control.onPress.Add(Owner::Nobody(), [this](PressEvent event) {
            // Indexed by the event's number, so the words must stay in the order of PressEvent's
            // values.
            static constexpr const char* names[] = {"click ", "down ", "up ", "refused ", "active ", "disabled "};
            said += names[int(event)];
        });
    }
    // Empties the record, so that an expectation sees just what was told since the one before.
    std::string Said() { return std::exchange(said, {}); }
};

}  // namespace

TEST(ChangeDirectionAdjust, StandsFurtherLeftOnNarrowScreens) {
    // A screen of 1280 by 720 leaves the picture at 0, while the taller 1280 by 960 moves it 18.75
    // to the left.
    for (const auto& [height, shift] : {std::pair(720.f, 0.f), {960, -18.75f}}) {
        Stage stage;
        GetScreen(stage.world).size = {1280, height};
        SceneObject& object = stage.canvas.AddChild("Picture");
        object.Add<ChangeDirectionAdjust>();
        stage.Frame();
        EXPECT_EQ(object.GetPlacement().position.x, shift);
    }
}

TEST(CustomButton, TellsWhatAPressDoes) {
    PressStage<CustomButton> stage;
    stage.Tap({50, 50});
    EXPECT_EQ(stage.Said(), "down up click ");
    stage.Drag({{50, 50}, {150, 50}, {50, 50}});
    EXPECT_EQ(stage.Said(), "down up ") << "leaving ends the press";
    // With this off, the press outlives the way out and back, and the release counts as a click.
    stage.control.callEventOnPointerExit = false;
    stage.Drag({{50, 50}, {150, 50}, {50, 50}});
    EXPECT_EQ(stage.Said(), "down up click ");
    stage.control.SetInteractable(false);
    // The repeated call changes nothing and must tell nothing: "disabled" is expected once.
    stage.control.SetInteractable(false);
    stage.Tap({50, 50});
    EXPECT_EQ(stage.Said(), "disabled down up refused ");
}

TEST(CustomToggle, ChangesUnlessTheClickIsIgnored) {
    PressStage<CustomToggle> stage;
    stage.Tap({50, 50});
    EXPECT_TRUE(stage.control.IsOn());
    stage.control.onPress.Add(Owner::Nobody(), [&](PressEvent event) {
        // Called from inside the click's own event. The second tap would otherwise turn the toggle
        // off again.
        if (event == PressEvent::Click) stage.control.IgnoresCurrentClick();
    });
    stage.Tap({50, 50});
    EXPECT_TRUE(stage.control.IsOn());
}

TEST(Swipe, IsToldOnceForADrag) {
    Stage stage;
    std::vector<Swipe::SwipeType> swipes;
    stage.Put(stage.canvas, "Area", {0, 0, 1280, 720}).Add<Swipe>().action.Add(Owner::Nobody(), [&](auto type) { swipes.push_back(type); });
    using enum Swipe::SwipeType;
    // Three moves to the left within one drag make a single Left.
    stage.Drag({{300, 300}, {280, 300}, {240, 300}, {100, 300}});
    EXPECT_EQ(swipes, std::vector{Left});
    // Moves by 100 on both axes, which tells two swipes, the horizontal one before the vertical
    // one.
    stage.Drag({{300, 300}, {400, 400}});
    EXPECT_EQ(swipes, (std::vector{Left, Right, Up})) << "across first";
}

TEST(Tabs, ShowOneContentAtATime) {
    ScreenStage stage;
    const uint64_t toggles[] = {stage.Put<CustomToggle>("A", {0, 0, 100, 100}), stage.Put<CustomToggle>("B", {100, 0, 100, 100})};
    const uint64_t contents[] = {stage.Put("ContentA", {0, 300, 100, 100}), stage.Put("ContentB", {0, 300, 100, 100})};
    // The elements are looked up by their ids on stage.screen, so the screen is opened before the
    // tabs are built.
    stage.Open();
    TabGroup tabs;
    for (int i : {0, 1}) {
        stage.screen->GetElement(contents[i]).SetActive(false);
        tabs.AddTab(std::make_shared<Tab>(stage.screen->GetElement(toggles[i]), stage.screen->GetElement(contents[i])));
    }
    tabs.RegisterSwitchEventListenerWith(stage.screen->eventDistributor);
    // Taps reach the tabs by this way: the screen hands its events to the distributor, where the
    // tabs listen.
    stage.screen->onEvent = [&](UIEvent& event) { stage.screen->eventDistributor.Distribute(event); };
    // Small letters are toggles that are on, capitals are contents that are active. "aA" therefore
    // means that the first tab is chosen and its content alone is shown.
    auto shown = [&] {
        std::string names;
        for (int i : {0, 1}) {
            if (stage.screen->GetElement(toggles[i]).GetToggle()->IsOn()) names += i ? "b" : "a";
            if (stage.screen->GetObject(contents[i])->IsActive()) names += i ? "B" : "A";
        }
        return names;
    };
    tabs.SwitchByIndex(0);
    EXPECT_EQ(shown(), "aA");
    // The second round taps the tab that is already chosen, which must not turn it off.
    for (int i = 0; i < 2; ++i) {
        stage.Tap({150, 50});
        EXPECT_EQ(shown(), "bB");
    }
    // Hiding clears both halves, the toggles as well as the contents.
    tabs.OnHide();
    EXPECT_EQ(shown(), "");
}

TEST(ToggleGroups, KnowWhichOneIsOn) {
    Stage stage;
    SceneObject& root = stage.canvas.AddChild("Toggles");
    auto& group = root.Add<ToggleGroup>();
    for (const char* name : {"A", "B", "C"}) {
        // The toggles lie two levels below the root, so the facade has to find them through the
        // rows.
        auto& toggle = root.AddChild("Row").AddChild(name).Add<Toggle>();
        toggle.group = &group;
        group.toggles.emplace_back(&toggle);
    }
    const ToggleGroupFacade toggles(root);
    // The test has switched nothing on yet, and the answer is the first index, not a negative one.
    EXPECT_EQ(toggles.GetActiveToggleIndex(), 0);
    toggles.toggles.at(2)->SetOn(true);
    EXPECT_EQ(toggles.GetActiveToggleIndex(), 2);
}

TEST(TextureContainer, FindsPicturesByAPartOfTheirName) {
    TextureContainer container;
    for (const char* name : {"stage/sea", "stage/seashore"}) container.textures.push_back(std::make_shared<Sprite>(Sprite{.name = name}));
    // "sea" is part of both names, and the earlier picture wins. "shore" fits the second alone,
    // and a capital letter fits neither.
    EXPECT_EQ(container.GetTexture("sea"), container.textures[0]);
    EXPECT_EQ(container.GetTexture("shore"), container.textures[1]);
    EXPECT_EQ(container.GetTexture("Sea"), nullptr);
}

TEST(Masks, GiveBackTheLookOfTheirGraphic) {
    Stage stage;
    auto& image = stage.canvas.AddChild("Image").Add<Image>();
    // Keeps the pointer itself, because the test asks for the very same look back and not for an
    // equal one.
    const auto own = image.look = std::make_shared<Look>();
    auto& mask = image.GetSceneObject()->Add<PointMask>();
    EXPECT_EQ(image.look->name, "Hole");
    // Copied while the mask is on, when the image wears the mask's look. The copy needs a look of
    // its own, yet must still know the original one to give it back.
    SceneObject& copy = image.GetSceneObject()->Copy();
    EXPECT_NE(copy.Get<Image>()->look, image.look);
    mask.SetEnabled(false);
    copy.Get<PointMask>()->SetEnabled(false);
    EXPECT_EQ(image.look, own);
    EXPECT_EQ(copy.Get<Image>()->look, own);
}

TEST(Masks, AHoleGrowsWithTheScreen) {
    Stage stage;
    auto& image = stage.canvas.AddChild("Image").Add<Image>();
    image.GetSceneObject()->SetLocalScale({1.5f, 1.5f, 1});
    image.GetSceneObject()->Add<PointMask>().endMaskRange = 100;
    stage.Frame();
    // The range of 100 is scaled by the object's 1.5, which makes 150.
    EXPECT_FLOAT_EQ(image.look->values["circle"][2], 150);
}

TEST(OnTimeCallbacks, ComeAfterTheirTimes) {
    UI::OnTimeCallbackController timer;
    std::string called;
    auto say = [&](char name) { return [&called, name] { called += name; }; };
    auto update = [&](float seconds) {
        timer.Update(seconds);
        return std::exchange(called, {});
    };
    // Stacked calls queue up one after another: a is due at 1, b at 2 and c at 3. Start counts
    // from now, so s is due at 1 as well.
    for (char name : {'a', 'b', 'c'}) timer.Stack(1, say(name));
    timer.Start(1, say('s'));
    EXPECT_EQ(update(1), "") << "due now, and called when it is past";
    EXPECT_EQ(update(0.5f), "sa");
    // Leaves b and c at their times. It affects what is stacked next: d comes at 1.5 + 1 = 2.5,
    // between them, and not after c.
    timer.ResetStackTime();
    timer.Stack(1, say('d'));  // at 2.5
    EXPECT_EQ(update(0.75f), "b");
    EXPECT_EQ(update(0.5f), "d");
    EXPECT_EQ(update(1), "c");
    // All three fall due in the one long update. x is heard, a y started meanwhile does not come
    // within the same update, and the reset drops whatever still waits.
    timer.Stack(1, [&] { timer.Reset(); });
    timer.Start(1, say('x'));
    timer.Start(2, [&] { timer.Start(0.5f, say('y')); });
    EXPECT_EQ(update(3), "x");
    EXPECT_EQ(update(3), "") << "nobody is left after a reset";
}

TEST(LocalizeSubstituteText, IsLabelledByWhereItStands) {
    Stage stage;
    SceneObject& title = stage.canvas.AddChild("SafeAreaPanel").AddChild("left_panel").AddChild("txt title");
    // Names are joined with capitals where blanks and underscores stood, so "txt title" gives
    // "TxtTitle".
    const std::string root = LocalizeSubstituteData::DefineName(title.GetRoot().name);
    EXPECT_EQ(root + "TxtTitle", LocalizeSubstituteData::GetMsgIdLabel(title, 0));
    // Two levels up, left_panel enters the label while SafeAreaPanel is left out.
    EXPECT_EQ(root + "LeftPanelTxtTitle", LocalizeSubstituteData::GetMsgIdLabel(title, 2));
    // A name made of separators alone leaves nothing.
    EXPECT_EQ("", LocalizeSubstituteData::DefineName("_"));
}
