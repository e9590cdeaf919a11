/*
 * Checks how a World runs its components, scenes and objects, mostly by letting Speakers write
 * each call they get into one shared string. Said hands that string out and empties it, so each
 * expectation covers just the steps since the last one. Tests that do not care about creation call
 * Said first to drop those words. Nearly everything happens inside world.Frame, and errors are
 * read back with TakeLog, which is emptied beforehand where its exact content matters.
 */
#include "engine/World.h"
#include "engine/Log.h"

using namespace Orvane;

namespace {

std::string said;

class Speaker : public ComponentOf<Speaker> {
public:
    explicit Speaker(std::string name = "", int order = Order::Scripts) : name(std::move(name)), order(order) {}
    std::string name;
    int order;
    std::function<void()> onUpdate;
    // May point to an object inside or outside the one being copied; OnCopied has to lead it over
    // to the copy.
    Ref<SceneObject> friendObject;

protected:
    void OnCreate() override { Say("create"); }
    void OnEnable() override { Say("enable"); }
    void OnStart() override { Say("start"); }
    void Update() override {
        Say("update");
        // Runs after the word is written, so an update that throws or destroys something is still
        // on record.
        if (onUpdate) onUpdate();
    }
    void LateUpdate() override { Say("late"); }
    void OnDisable() override { Say("disable"); }
    void OnDestroy() override { Say("destroy"); }
    // Only the update order can be chosen; the late update is the same for all Speakers, so late
    // calls show the order of scenes and adding alone.
    Orvane::Schedule WhenToRun() const override { return {.update = order, .lateUpdate = Order::LateScripts}; }
    void OnCopied(const CopyMap& copies) override { copies.Follow(friendObject); }

private:
    void Say(const char* what) { said += name + "." + what + " "; }
};

std::string Said() { return std::exchange(said, {}); }

}  // namespace

TEST(World, TellsComponentsTheirLifeInOrder) {
    Said();  // forgets what the end of another test's world has said
    World world;
    SceneObject& root = world.OpenScene("One").AddRoot("Root");
    root.Add<Speaker>("a");
    EXPECT_EQ(Said(), "a.create a.enable ");
    world.Frame(0.016f);
    // Start waits for the first frame, while create and enable come at once with Add.
    EXPECT_EQ(Said(), "a.start a.update a.late ");
    root.SetActive(false);
    world.Frame(0.016f);
    root.SetActive(true);
    world.Frame(0.016f);
    // The frame spent inactive adds nothing, and there is no second start after enabling again.
    EXPECT_EQ(Said(), "a.disable a.enable a.update a.late ");
    Ref<SceneObject> ref = &root;
    root.Destroy();
    // The reference is empty right after Destroy, without waiting for a frame.
    EXPECT_FALSE(ref);
    EXPECT_EQ(Said(), "a.disable a.destroy ");
    world.Frame(0.016f);
    EXPECT_EQ(Said(), "");
}

TEST(World, RunsByOrderThenTheSceneOnTopFirst) {
    World world;
    Scene& below = world.OpenScene("Below");
    Scene& above = world.OpenScene("Above");
    below.AddRoot("1").Add<Speaker>("below");
    below.AddRoot("2").Add<Speaker>("tween", Order::Tweens);
    above.AddRoot("3").Add<Speaker>("above");
    Said();
    world.Frame(0.016f);
    // Starts follow the order of adding. Updates go by order first, so the tween leads although
    // its scene lies below; with equal order the scene opened last comes first. All late updates
    // share one order, so only the scenes and then the adding decide.
    EXPECT_EQ(Said(),
              "below.start tween.start above.start tween.update above.update below.update "
              "above.late below.late tween.late ");
}

TEST(World, AnErrorOrADeathEndsOneScriptAlone) {
    World world;
    SceneObject& root = world.OpenScene("One").AddRoot("Root");
    SceneObject& victim = root.AddChild("Victim");
    auto& killer = root.Add<Speaker>("killer");
    victim.Add<Speaker>("victim");
    root.Add<Speaker>("other");
    killer.onUpdate = [&] {
        // The victim's update is still to come in this very frame; it has to be skipped, not
        // called on a dead object.
        victim.Destroy();
        throw std::runtime_error("guilt");
    };
    Said();
    TakeLog();
    world.Frame(0.016f);
    // The exception costs the killer only the rest of its update: it still gets its late update,
    // and so does the other.
    EXPECT_EQ(Said(),
              "killer.start victim.start other.start killer.update victim.disable victim.destroy other.update "
              "killer.late other.late ");
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"Speaker failed: guilt"});
    EXPECT_TRUE(root.GetChildren().empty());
}

TEST(World, DestructorsMayDestroyMore) {
    struct Keeper : Component {
        Ref<SceneObject> kept;
        // Runs while the world is getting rid of the keeper, so the list of dying objects may grow
        // while it is being worked through.
        ~Keeper() override {
            // The reference is empty if the other object went first, as can happen when the whole
            // world ends.
            if (kept) kept->Destroy();
        }
    };
    World world;
    Scene& scene = world.OpenScene("One");
    SceneObject &kept = scene.AddRoot("Kept"), &keeper = scene.AddRoot("Keeper");
    kept.Add<Speaker>("kept");
    keeper.Add<Keeper>().kept = &kept;
    world.Frame(0.016f);
    keeper.Destroy();
    // Whatever the destructor has set going must be finished by the end of this frame.
    world.Frame(0.016f);
    Said();
    world.Frame(0.016f);
    // A kept object still alive would have said update and late here.
    EXPECT_EQ(Said(), "");
}

TEST(World, AnErrorAtTheEndOfAFrameKeepsNothingFromTheOthers) {
    World world;
    bool isTold = false;
    // Added first, so the second step only runs if this error is caught on its own.
    world.AtEndOfFrame(Owner::Nobody(), [] { throw std::runtime_error("guilt"); });
    world.AtEndOfFrame(Owner::Nobody(), [&] { isTold = true; });
    TakeLog();
    world.Frame(0.016f);
    EXPECT_TRUE(isTold);
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"A step at the end of a frame failed: guilt"});
}

TEST(World, ScenesOpenAndCloseBetweenFrames) {
    World world;
    // The first function says whether a scene exists, the second fills it.
    world.source = {[](std::string_view name) { return name != "Missing"; },
                    [](Scene& scene) {
                        if (scene.GetName() == "Broken") throw std::runtime_error("line 3: no such control");
                        scene.AddRoot("Root").AddChild("Leaf").Add<Speaker>("leaf");
                    }};
    Said();
    // An unknown name is refused at once, with no request to wait for.
    EXPECT_FALSE(world.LoadScene("Missing"));
    auto good = world.LoadScene("Good"), broken = world.LoadScene("Broken");
    EXPECT_FALSE(good->isDone);
    TakeLog();
    world.Frame(0.016f);
    // A failed scene is done as well, so whoever waits for isDone must also look at failed.
    EXPECT_TRUE(good->isDone && !good->failed && broken->isDone && broken->failed);
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"Scene Broken cannot be opened: line 3: no such control"});
    // The scene is opened early enough in the frame for its components to start and update in that
    // same frame.
    EXPECT_EQ(Said(), "leaf.create leaf.enable leaf.start leaf.update leaf.late ");
    auto gone = world.UnloadScene("Good");
    world.Frame(0.016f);
    EXPECT_TRUE(gone->isDone);
    EXPECT_FALSE(world.FindScene("Good"));
    world.LoadScene("Good");
    // Cancels the loading, so the scene does not show up one frame later.
    world.UnloadScene("Good");  // before it has come
    world.Frame(0.016f);
    EXPECT_FALSE(world.FindScene("Good"));
}

// Also when one before it ends another that was to open with it.
TEST(World, ALateSceneIsWaitedFor) {
    World world;
    bool isReady = false;
    world.source = {.has = [](std::string_view) { return true; },
                    .build =
                        [&](Scene& scene) {
                            // Second has been requested and is waiting its turn while First is
                            // being built, so the list of waiting scenes changes during the work
                            // on it.
                            if (scene.GetName() == "First") world.UnloadScene("Second");
                        },
                    .isReady = [&](const std::string& name) { return name != "Late" || isReady; }};
    for (const char* name : {"First", "Second", "Late"}) world.LoadScene(name);
    for (bool isThere : {false, true}) {
        world.Frame(0.016f);
        // First opens although Late is not ready: a scene that is waited for does not hold up the
        // others.
        EXPECT_TRUE(world.FindScene("First") && !world.FindScene("Second"));
        EXPECT_EQ(isThere, world.FindScene("Late") != nullptr);
        // Set after the first round, so Late is missing in the first frame and there in the
        // second.
        isReady = true;
    }
}

TEST(World, CopiesAnObjectWithWhatBelongsTogether) {
    World world;
    SceneObject& root = world.OpenScene("One").AddRoot("Root");
    SceneObject& row = root.AddChild("Row");
    row.Add<Speaker>("s").friendObject = &row.AddChild("Button");
    SceneObject& copy = row.Copy();
    EXPECT_EQ(copy.GetParent(), &root);
    // The reference led to the Button inside the row, so in the copy it must lead to the copied
    // Button, not back to the first.
    EXPECT_EQ(copy.Get<Speaker>()->friendObject.Get(), copy.Find("Button"));
    EXPECT_NE(copy.Find("Button"), row.Find("Button"));
}

TEST(SceneObject, StandsWhereItsAnchorsSay) {
    World world;
    SceneObject& screen = world.OpenScene("One").AddRoot("Screen");
    screen.Place([](Placement& place) {
        place.hasRect = true;
        place.sizeDelta = {1280, 720};
    });
    SceneObject& panel = screen.AddChild("Panel");
    panel.Place([](Placement& place) {
        // The anchors span the lower edge of the screen, so the width is the screen's plus
        // sizeDelta: 1280 - 80 = 1200. In height the anchors coincide, and sizeDelta alone gives
        // 100.
        place.anchorMin = {0, 0};
        place.anchorMax = {1, 0};
        place.pivot = {0.5f, 0};
        place.sizeDelta = {-80, 100};
    });
    SceneObject& button = panel.AddChild("Button");
    button.Place([](Placement& place) {
        place.anchorMin = place.anchorMax = {1, 1};
        place.position = {-10, -10};
        place.sizeDelta = {20, 20};
    });
    // Measured from the pivot, which lies in the middle of the lower edge: half of 1200 to the
    // left, nothing below.
    EXPECT_EQ(panel.GetRect(), (Rect{-600, 0, 1200, 100}));
    // The panel's upper right corner is at 600, -360 + 100 = -260; ten less each way gives 590,
    // -270.
    EXPECT_EQ(button.GetPosition(), Vector3(590, -270));
    screen.SetSize({1000, 720});
    // The panel is now 1000 - 80 = 920 wide, so its right edge is at 460 and the button at 450.
    EXPECT_EQ(button.GetPosition(), Vector3(450, -270));
    button.SetParent(&screen);
    // A new parent leaves the object where it stands in the world.
    EXPECT_EQ(button.GetPosition(), Vector3(450, -270));
}
