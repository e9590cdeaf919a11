/*
 * Plays short timelines written as text on two fighters and checks what happens to them, the
 * camera and the pictures while a staging runs, and what is put back afterwards. A staging needs
 * its actor, the others and a loaded timeline before it is played; frames of the world then move
 * it on. It may end by itself, be skipped, be hidden or be destroyed, and the tests follow each
 * way out, since it borrows the fighters' places, sides and tints and the world's time scale. The
 * last tests cover tools beside the staging and the timelines in the content folder.
 */
#include "battle_view/timeline/ActorTimelineProxy.h"

#include "assets/Asset.h"
#include "battle_view/graphics/ActorProxy.h"
#include "battle_view/timeline/SimpleCutEventItem.h"
#include "core/Singleton.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Figure.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Lens.h"

namespace Orvane {
namespace {

// A fighter with a figure of one part, "hips", which the timelines below name as the place for
// their pictures. The empty OnStart keeps the start of the base class from running, so nothing but
// Appear gives it an actor.
class Fighter : public ActorProxy {
public:
    void Appear() {
        const auto sheet = std::make_shared<Texture>(10, 10, std::vector<uint8_t>(400, 255));
        InstantiateActor(
            std::make_shared<Figure>(ReadFigure("figure nothing\nunit 10\nradius 1\npart hips - 0 0.8\n  look - 0 0 10 10 5 5\n", sheet)));
    }

protected:
    void OnStart() override {}
};

// Takes its timeline from text instead of loading an asset, and therefore sets isLoaded itself.
// The fighters in others are bound on top of what the base class binds, so a test decides who is
// there by filling that list before it plays.
class Staging : public ActorTimelineProxy {
public:
    void Load(const char* text) {
        timeline = ReadTimelineAsset(std::make_shared<TextAsset>(text));
        EXPECT_TRUE(timeline);
        isLoaded = true;
    }
    std::vector<Ref<Fighter>> others;

protected:
    void OnStart() override {}
    std::vector<TimelineBindInfo> CreateBindActorList() const override {
        auto list = ActorTimelineProxy::CreateBindActorList();
        // Targets count from 1: the first of others becomes target 1, which the timelines call
        // TargetTrackGroup01. A group whose number has no entry here stays without an actor.
        for (size_t i = 0; i < others.size(); ++i) list.emplace_back(GetBindName(TimelineTarget(1 + int(i))), *others[i]);
        return list;
    }
};

struct TimelinePlayerTest : testing::Test {
    ManagerStore managers;
    World world;
    Scene& scene = world.OpenScene("Battle");
    SceneObject& slot = scene.AddRoot("Slot");
    // The members are made in the order they are declared, and AddFighter hangs the fighter on
    // slot. So world, scene and slot must stay above the fighters.
    Fighter& striker = AddFighter({3, 0, 20}, false);
    Fighter& struck = AddFighter({-3, 0, 20}, true);
    Staging& staging = scene.AddRoot("timeline").Add<Staging>();

    Fighter& AddFighter(Vector3 place, bool isRight) {
        auto& fighter = slot.AddChild("Fighter").Add<Fighter>();
        fighter.GetSceneObject()->SetPosition(place);
        fighter.isFlipped = isRight;
        fighter.Appear();
        return fighter;
    }
    void SetUp() override {
        staging.actor = &striker;
        staging.others = {&struck};
    }
    void Run(int frames) {
        // Each frame is a tenth of a second, so Run(5) is half a second of a timeline.
        for (int i = 0; i < frames; ++i) world.Frame(0.1f);
    }
    // Looks among the roots of the scene only. The pictures of a timeline appear there under their
    // own path as name, even when they follow a part of a fighter.
    SceneObject* FindThing(std::string_view name) const {
        const auto found = std::ranges::find(scene.GetRoots(), name, &SceneObject::name);
        return found != scene.GetRoots().end() ? *found : nullptr;
    }
    static Vector3 At(const Fighter& fighter) { return fighter.GetSceneObject()->GetPosition(); }
};

// Touches everything that must be put back later: place, size, tint and side of the fighters, and
// a camera that exists only while it plays.
constexpr const char* Leap = R"(timeline 1
AttackerTrackGroup01
  0           Stand at -2 0 0 to 2 1 0, steady, size 1 to 2
  0 to 0.5    Tint from ff0000
  0           Seen
TargetTrackGroup01
  0           Side left
  0.5         Stand at 1 0 0
View
  0           Camera at 0 1 9, look 0 1 0
)";

TEST_F(TimelinePlayerTest, TakesTheActorsAndPutsThemBack) {
    std::string told;
    staging.Load(Leap);
    // The staging holds the world at a time scale of 1 while it plays and gives back the 2 when it
    // ends.
    staging.fixesTimeScale = true;
    world.timeScale = 2;
    striker.SetControlColor({0.2f, 0.5f, 0.5f, 1});
    staging.PlayWithCallback(Owner::Nobody(), [&] { told += "end"; });
    Run(3);
    EXPECT_EQ(world.timeScale, 1);
    EXPECT_EQ(striker.GetActor()->controlColor, (Color{1, 0, 0, 1}));
    EXPECT_FALSE(struck.isRightSide());
    EXPECT_TRUE(world.FindComponent<Camera>());
    Run(3);
    EXPECT_NEAR(At(striker).x, 0, 0.5f);  // the left side sees x grow towards itself
    // The place 1 comes out as -1, since x is mirrored for a staging that is not flipped. Both
    // fighters are under the same mirror, whichever side they stood on before.
    EXPECT_NEAR(At(struck).x, -1, 0.001f);
    EXPECT_EQ(told, "");
    Run(8);
    EXPECT_EQ(told, "end");
    EXPECT_EQ(world.timeScale, 2);
    EXPECT_EQ(At(striker), Vector3(3, 0, 20));
    EXPECT_EQ(striker.GetActorScaleX(), 1);
    EXPECT_EQ(striker.GetActor()->controlColor.r, 0.5f) << "what tinted it before has gone meanwhile";
    EXPECT_TRUE(struck.isRightSide());
    EXPECT_EQ(struck.GetSceneObject()->GetParent(), &slot);
    EXPECT_FALSE(world.FindComponent<Camera>());
    // The staging removes itself with its end, so the reference in the fixture must not be used
    // after this.
    EXPECT_FALSE(world.FindComponent<Staging>());
}

TEST_F(TimelinePlayerTest, IsSkippedOrClosedAtAnyMoment) {
    std::string told;
    staging.Load(Leap);
    staging.PlayWithCallback(Owner::Nobody(), [&] { told += "end "; });
    Run(2);
    // Both callbacks are told, first the one given to the play, then the one given to the skip.
    staging.Skip([&] { told += "skipped"; });
    Run(1);
    EXPECT_EQ(told, "end skipped");
    EXPECT_EQ(At(striker), Vector3(3, 0, 20));

    auto& other = scene.AddRoot("timeline").Add<Staging>();
    other.Load(Leap);
    other.actor = &striker;
    other.fixesTimeScale = true;
    world.timeScale = 2;
    other.PlayWithCallback(Owner::Nobody(), [&] { told += "never"; });
    Run(2);
    // Being destroyed is not an end: the callback stays silent, yet the place of the striker and
    // the time scale are given back all the same.
    other.GetSceneObject()->Destroy();
    Run(1);
    EXPECT_EQ(told, "end skipped");
    EXPECT_EQ(world.timeScale, 2);
    EXPECT_TRUE(striker.IsActive());
    EXPECT_EQ(At(striker), Vector3(3, 0, 20));
}

TEST_F(TimelinePlayerTest, EachPlayMakesItsOwnChoices) {
    // The two branches differ only in x, 1 or 2, so the place of the striker alone tells which one
    // was played.
    staging.Load(
        "timeline 1, alone\nConditionalBranch00\n  AttackerTrackGroup01\n    0 Stand at 1 0 0\nConditionalBranch01\n  AttackerTrackGroup01\n    0 Stand at 2 0 0\n");
    staging.isFlip = true;
    striker.ChangeSide(true);
    staging.Play(GraphicUtility::ProjectionMode::EB, -1, 1, false);
    Run(2);
    EXPECT_NEAR(At(striker).x, 2, 0.001f) << "who strikes from the right looks the other way";
    EXPECT_FALSE(striker.isRightSide());  // within what is mirrored as a whole
    EXPECT_EQ(At(struck), Vector3(-3, 0, 20));
}

TEST_F(TimelinePlayerTest, TheBattleIsSeenUntilTheOpeningHasEnded) {
    // The opening lasts 0.7 - 0.2 = 0.5 seconds. After 4 frames, 0.4 seconds, the striker is still
    // in its old place; after 7 it has gone to the timeline's.
    staging.Load("timeline 3\nOpening\n  0.2 to 0.7 Timeline Nothing\nAttackerTrackGroup01\n  0 Stand at 1 0 0\n");
    staging.Play(GraphicUtility::ProjectionMode::EB, 0, 0, true);
    Run(4);
    EXPECT_EQ(At(striker), Vector3(3, 0, 20));
    Run(3);  // after half a second, whenever the opening began
    EXPECT_NEAR(At(striker).x, -1, 0.001f);
}

TEST_F(TimelinePlayerTest, WhatAnOpeningDidToThemIsUndoneToo) {
    staging.Load("timeline 3\nOpening\n  0 to 2 Timeline Nothing\nTargetTrackGroup01\n  0 Side left\n");
    staging.Play(GraphicUtility::ProjectionMode::EB, 0, 0, true);
    Run(2);
    EXPECT_FALSE(struck.isRightSide());
    // Only 0.2 of the opening's 2 seconds have passed, so the skip falls into it. The side has
    // changed by then and must be put back although the opening never ended.
    staging.Skip({});
    Run(1);
    EXPECT_TRUE(struck.isRightSide());
}

TEST_F(TimelinePlayerTest, BlursAndLightsThePictureMeanwhile) {
    staging.Load(
        "timeline 2\nView\n  0 Camera at 0 1 9\n  0.5 to 1 Blur from 2, to 8, at 0.25 0.75\n  0.5 to 1.5 SunShafts at 0.5 1, strength 1\n");
    staging.Play(GraphicUtility::ProjectionMode::AppearOrDead, -1, 0, false);
    // Looks for the camera each time and needs one to exist, which the View group sees to. The
    // lens itself is there only while some effect uses it.
    const auto lens = [&] { return GetLens(*world.FindComponent<Camera>()); };
    Run(2);
    EXPECT_FALSE(lens());
    Run(5);
    // At 0.7 seconds blur and shafts overlap, at 1.2 only the shafts are left, and at 1.7 the lens
    // has gone with the last of them.
    ASSERT_TRUE(lens());
    EXPECT_EQ(lens()->values.at("blur")[0], 0.25f);
    EXPECT_EQ(lens()->values.at("blur")[1], 0.75f);
    EXPECT_TRUE(lens()->values.contains("shafts"));
    Run(5);
    EXPECT_EQ(lens()->values.size(), 1u);
    Run(5);
    EXPECT_FALSE(lens());
}

TEST_F(TimelinePlayerTest, WhatBelongsToSomebodyComesWithThemAlone) {
    staging.Load(
        "timeline 1\nTargetTrackGroup01\n  0 Stand at 1 0 0\n  0 to 0.5 Picture light/glow, on hips\nTargetTrackGroup02\n  0 Picture light/rays, on hips\n");
    staging.Play(GraphicUtility::ProjectionMode::EB, 0, 0, false);
    Run(2);
    // Only one fighter is in others, so the second target group has nobody and shows nothing,
    // rather than a picture at some default place.
    EXPECT_FALSE(FindThing("light/rays")) << "nobody is there";
    ASSERT_TRUE(FindThing("light/glow"));
    EXPECT_EQ(FindThing("light/glow")->GetPosition(), struck.SearchNode("hips")->GetPosition());
    Run(5);
    EXPECT_FALSE(FindThing("light/glow"));
}

TEST_F(TimelinePlayerTest, WhatIsOnSomebodyMayTurnAndGrowWithThem) {
    // Turned by 30 degrees and doubled in size, so that a picture which takes on rotation or scale
    // differs clearly from one that takes only the place.
    for (const Fighter* one : {&striker, &struck})
        one->SearchNode("hips")->Place(
            [](Placement& place) { place.rotation = Quaternion::FromEuler({0, 0, 30}), place.scale = {2, 2, 1}; });
    for (bool isFlip : {false, true}) {
        auto& play = scene.AddRoot("timeline").Add<Staging>();
        play.Load(
            "timeline 1\nAttackerTrackGroup01\n  0 Picture light/glow, on hips, at 1 0 0, turns, grows\n  0 Picture light/rays, on hips, at 1 0 0\n");
        play.actor = isFlip ? &struck : &striker;
        play.isFlip = isFlip;
        play.PlayWithCallback(Owner::Nobody(), {});
        Run(2);
        ASSERT_TRUE(FindThing("light/glow") && FindThing("light/rays"));
        const Matrix4& hips = play.actor->SearchNode("hips")->GetWorldMatrix();
        const SceneObject &with = *FindThing("light/glow"), &without = *FindThing("light/rays");
        const auto getUp = [](const SceneObject& thing) { return thing.GetWorldMatrix().TransformVector({0, 1, 0}); };
        EXPECT_LT((with.GetPosition() - hips.TransformPoint({1, 0, 0})).Length(), 0.01f);
        // The height of the plain picture serves as the measure. Sent through the matrix of the
        // hips, it must give the up vector of the picture that turns and grows, whatever size the
        // pictures have themselves.
        EXPECT_LT((getUp(with) - hips.TransformVector({0, getUp(without).y, 0})).Length(), 0.01f);
        EXPECT_EQ(0, getUp(without).x);
        // Both rounds use the same picture names, so the first play has to go before the second is
        // looked at.
        play.GetSceneObject()->Destroy();
        Run(1);
    }
}

TEST_F(TimelinePlayerTest, AGiantsPartDecidesWhatIsSeenOfIt) {
    // Each picture stands for one look of the part, so the names found tell which looks were let
    // through. "whole" goes with any unbroken part, rare or not; the other four each need their
    // own pair of isRare and isBroken.
    constexpr std::pair<const char*, const char*> things[] = {{"whole", "light/glow"},
                                                              {"normal", "light/rays"},
                                                              {"rare", "effect/lines"},
                                                              {"broken", "effect/puff"},
                                                              {"brokenRare", "effect/shock"}};
    std::string text = "timeline 1\nAttackerTrackGroup01\n  0 Picture light/ring, part 2\n";
    for (const auto& [look, picture] : things) text += std::string("  0 Picture ") + picture + ", part 1, as " + look + "\n";
    auto& parts = striker.GetActor()->morvaParts;
    // Leaves the indices 0 and 1, so "part 2" in the text names a part that does not exist.
    parts.resize(2);
    for (const auto& [isRare, isBroken, expected] :
         {std::tuple(false, false, "whole normal "), {true, false, "whole rare "}, {false, true, "broken "}, {true, true, "brokenRare "}}) {
        parts[1].isRare = isRare;
        parts[1].isBroken = isBroken;
        auto& play = scene.AddRoot("timeline").Add<Staging>();
        play.Load(text.c_str());
        play.actor = &striker;
        play.PlayWithCallback(Owner::Nobody(), {});
        Run(1);
        std::string seen;
        for (const auto& [look, picture] : things)
            if (FindThing(picture)) seen += look + std::string(" ");
        EXPECT_EQ(seen, expected);
        EXPECT_FALSE(FindThing("light/ring")) << "it has no such part";
        play.GetSceneObject()->Destroy();
    }
}

TEST_F(TimelinePlayerTest, HiddenMeanwhileItStillTellsItsEnd) {
    int ends = 0;
    staging.Load(Leap);
    staging.PlayWithCallback(Owner::Nobody(), [&] { ++ends; });
    Run(2);
    SceneObject& object = *staging.GetSceneObject();
    // Switching the object off puts the fighters back within a frame. The end is counted rather
    // than flagged, because switching it on again must not tell it twice.
    object.SetActive(false);
    Run(1);
    EXPECT_EQ(At(striker), Vector3(3, 0, 20));
    object.SetActive(true);
    Run(3);
    EXPECT_EQ(ends, 1);
}

TEST_F(TimelinePlayerTest, WithoutATimelineItEndsAtOnce) {
    bool hasEnded = false;
    // Loaded, but with no timeline set: whoever waits for the end must still be told, here within
    // one frame.
    staging.isLoaded = true;
    staging.PlayWithCallback(Owner::Nobody(), [&] { hasEnded = true; });
    Run(1);
    EXPECT_TRUE(hasEnded);
}

TEST_F(TimelinePlayerTest, ToolsOfThoseWhoMakeStagings) {
    SceneObject& label = scene.AddRoot("Label");
    const auto& text = label.Add<PlainText>();
    auto& director = scene.AddRoot("timeline")
                         .Add<TimelineDirector>(ReadTimelineAsset(std::make_shared<TextAsset>("timeline 1\nLabel\n  0 FrameTime\n")));
    // The key is the name of the group in the text; that is how the director finds the object for
    // it.
    director.bound["Label"] = &label;
    director.Play();
    world.Frame(0.05f);
    EXPECT_EQ(text.GetText(), "deltaTime : 0.05");

    SceneObject& source = slot.AddChild("Spark");
    source.SetActive(false);
    auto& item = slot.AddChild("Cut").AddChild("Item").Add<SimpleCutEventItem>();
    // The copy appears beside the item, under "Cut", with the name of its template. It is active
    // although the template is not.
    item.templates[2] = &source;
    item.ExecuteEvent();
    ASSERT_TRUE(slot.Find("Cut/Spark"));
    EXPECT_TRUE(slot.Find("Cut/Spark")->IsActive());
}

TEST(Timelines, ThoseOfTheGameAreWhole) {
    // Notes in .md are passed over; everything else in the two folders must be readable as a
    // timeline. A missing folder throws, which fails the test too.
    for (const char* folder : {"timelines", "blasts"})
        for (const auto& file : std::filesystem::directory_iterator(JoinPath(ContentFolder(), folder)))
            EXPECT_TRUE(file.path().extension() == ".md" || ReadTimelineAsset(std::make_shared<TextAsset>(*ReadFile(file.path()))))
                << file.path();
}

}  // namespace
}  // namespace Orvane
