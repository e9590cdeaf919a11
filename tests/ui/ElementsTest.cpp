/*
 * Drives a screen by hand through ScreenStage, to check how long the screen, its elements and its
 * copies live. Put returns the id under which an element is later found, and Said returns what the
 * screen has reported since it was last asked. Elements are handles: once their object is
 * destroyed they turn false, and using them does nothing. Release comes one frame later than the
 * destruction.
 */
#include "ui/ScreenStage.h"
#include "ui/widgets/CustomButton.h"

using namespace Orvane;

TEST(Elements, AScreenLivesFromItsFirstActivationUntilItsSceneHasGone) {
    ScreenStage stage;
    const uint64_t button = stage.Put<CustomButton>("Button", {0, 0, 100, 100});
    // This entry names an object that does not exist. The screen must still initialize, and id 1
    // is then simply not found.
    stage.container.data.push_back({"Canvas/Missing", 1});
    // The root is off before the screen is attached, so that the first activation can be told
    // apart from attaching.
    stage.root.SetActive(false);
    stage.root.Attach(stage.screen);
    EXPECT_EQ(stage.Said(), "");
    stage.root.SetActive(true);
    EXPECT_EQ(stage.Said(), "initialize ");
    stage.root.SetActive(false);
    stage.root.SetActive(true);
    EXPECT_EQ(stage.Said(), "");

    UIElementObject element = stage.screen->GetElement(button);
    EXPECT_TRUE(element);
    EXPECT_EQ(UIElementGlobalManager::Instance().GetElement(button), element);
    EXPECT_FALSE(stage.screen->GetElement(1));
    stage.Frame();
    stage.Frame();
    EXPECT_EQ(stage.screen->updates, 2);

    stage.root.Destroy();
    EXPECT_FALSE(element);
    element.SetText("nothing happens");
    EXPECT_EQ(element.GetPos(), Vector3());
    EXPECT_EQ(stage.Said(), "");
    stage.Frame();
    EXPECT_EQ(stage.Said(), "release ");
    EXPECT_FALSE(UIElementGlobalManager::Instance().Find(ScreenStage::SceneId));
}

TEST(Elements, ACoveredScreenIsSeenWhenAllThatCoveredItHasGone) {
    ScreenStage stage;
    SceneObject& page = stage.root.AddChild("Page");
    stage.Open();
    // Covers are counted: two that came must both go before the canvas returns.
    stage.screen->SetCovered(true);
    stage.screen->SetCovered(true);
    page.SetActive(false);  // closed meanwhile
    stage.screen->SetCovered(false);
    EXPECT_FALSE(stage.canvas.IsActive());
    stage.screen->SetCovered(false);
    EXPECT_TRUE(stage.canvas.IsActive());
    // Uncovering brings back the canvas, not a page that was closed while it was hidden.
    EXPECT_FALSE(page.IsActive());
}

TEST(Elements, CopiesKeepWhatStandsInsideThem) {
    ScreenStage stage;
    const uint64_t row = stage.Put("Row", {0, 0, 100, 100}), rowButton = stage.Put<Button>("Row/Btn", {0, 0, 100, 100});
    const uint64_t row2 = stage.Put("Row2", {200, 0, 100, 100}), row2Button = stage.Put<Button>("Row2/Btn", {0, 0, 100, 100});
    stage.Open();
    UISceneBase& screen = *stage.screen;
    // Both copies have index 0. Copies are told apart by their original and the index together, so
    // the two do not collide.
    UIElementObject copy = screen.DuplicateObject(row, 0), copy2 = screen.DuplicateObject(row2, 0);
    EXPECT_EQ(screen.DuplicateObject(row, 0), copy);
    copy.SetLocalPos({0, 300});
    copy2.SetLocalPos({200, 300});
    uint64_t pressed = 0;
    stage.screen->onEvent = [&](UIEvent& event) { pressed = event.uniqueId; };
    // 50 and 50 is the middle of the copy. The event carries the id of the original button, with
    // the index of the copy beside it.
    EXPECT_EQ(stage.Tap(Vector2(copy2.GetPos()) + Vector2{50, 50}), "2#0 ");
    EXPECT_EQ(pressed, row2Button);

    EXPECT_FALSE(screen.GetElement(rowButton, 1));
    const Ref<SceneObject> object = copy.GetSceneObject();
    screen.DeleteDuplicateObject(rowButton, 0);
    EXPECT_FALSE(object || copy || screen.GetElement(rowButton, 0)) << "with a part goes the whole copy";
    EXPECT_TRUE(copy2 && screen.GetElement(row2Button, 0));
    // Destroying the object directly, without telling the screen, must also make the copy unknown
    // to it.
    copy2.GetSceneObject()->Destroy();
    EXPECT_FALSE(screen.GetElement(row2, 0));
}
