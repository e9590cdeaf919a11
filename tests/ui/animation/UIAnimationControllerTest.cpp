/*
 * Checks how named groups of tweens and changers on an element are played, stopped and answered.
 * Play starts a group and takes a callback. What can be played is answered from a later Update, so
 * frames and updates must alternate, while what cannot be played is answered inside Play. A queue
 * builds on this and plays entries in turn, and a synchronizer keeps repeating groups of several
 * elements in step. The callbacks add words to one string, whose order proves the order of the
 * calls.
 */
#include "ui/animation/UIAnimationController.h"

#include "engine/Log.h"
#include "engine/Mistake.h"
#include "engine/World.h"
#include "ui/animation/AnimationSynchronizer.h"
#include "ui/animation/Tweens.h"
#include "ui/animation/UIAnimationQueue.h"
#include "ui/animation/UIChanger.h"
#include "ui/animation/UIGroupContainer.h"

using namespace Orvane;

namespace {

// Counts its changes, which shows how often a group has really been started.
class CountingChanger : public ComponentOf<CountingChanger, UIChanger> {
public:
    int changes = 0;

protected:
    void Change() override { ++changes; }
};

// A panel below a parent; its group "In" takes half a second.
struct AnimationGroups : testing::Test {
    World world;
    SceneObject& parent = world.OpenScene("One").AddRoot("Root");
    SceneObject& panel = parent.AddChild("Panel");
    // AddTween uses the panel, so the panel has to be declared above.
    TweenScale& tween = AddTween("In", 0.5f);
    UIAnimationController controller;
    std::string heard;

    TweenScale& AddTween(std::string group, float duration) {
        auto& added = panel.Add<TweenScale>();
        added.tweenGroup = std::move(group);
        added.duration = duration;
        // With a start of 0 and an end of 1, the panel's scale shows how far a group has come.
        added.from = {0, 0, 0};
        return added;
    }
    // Registers what the panel has by now. Tests that add tweens or changers to it later register
    // it again.
    void SetUp() override { controller.RegisterAnimations(panel); }
    std::function<void()> Says(std::string what) {
        return [this, what] { heard += what + " "; };
    }
    void Play(std::string_view group, std::string what, bool allowDelay = false) {
        // The panel owns the callback, which is dropped when the panel is destroyed.
        controller.Play(group, &panel, Says(std::move(what)), allowDelay);
    }
    void Frames(int count) {
        while (count-- > 0) {
            world.Frame(0.1f);
            controller.Update();
        }
    }
    std::string Heard() { return std::exchange(heard, {}); }
};

}  // namespace

// No test passes when a screen names a group that its element lacks.
TEST_F(AnimationGroups, MissingOnesAreMistakes) {
    UIAnimationController element(panel);
    // "Out" and "Wait" are missing here as well, but these names may be lacking without a mistake
    // being noted.
    for (const char* group : {"In", "Out", "Wait"}) element.Play(group);
    EXPECT_TRUE(TakeMistakes().empty());
    element.Play("Gline_Out");
    EXPECT_EQ(TakeMistakes(), std::vector<std::string>{"Root/Panel has no animation \"Gline_Out\""});
}

// A banner that comes and goes by itself: its way out must not show it before it has come.
TEST_F(AnimationGroups, BeginAsTheFirstOfThemSays) {
    TweenScale& out = AddTween("In", 0.5f);
    out.delay = 1;
    // The later tween starts at 1 and the first one at 0. Play has to leave the panel at 0
    // although both belong to the group.
    std::swap(out.from, out.to);
    controller.RegisterAnimations(panel);
    controller.Play("In");
    EXPECT_EQ(panel.GetPlacement().scale.x, 0);
}

TEST_F(AnimationGroups, WhatCannotPlayCallsBackInsidePlay) {
    Play("Missing", "missing");
    EXPECT_EQ(Heard(), "missing ");
    parent.SetActive(false);
    Play("In", "hidden");
    EXPECT_EQ(Heard(), "hidden ");
    parent.SetActive(true);
    Play("In", "first");
    // The group is already running, so the second caller is answered at once and the first keeps
    // waiting for the end.
    Play("In", "second");
    EXPECT_EQ(Heard(), "second ");
    Frames(10);
    EXPECT_EQ(Heard(), "first ");
    UIAnimationController().Play("In", &panel, Says("nothing"));
    EXPECT_EQ(Heard(), "nothing ");
}

TEST_F(AnimationGroups, WithoutDurationTheTweensEndInsidePlayAndTheGroupWithItsUpdate) {
    tween.duration = 0;
    Play("In", "in");
    // The pose is reached inside Play, but the caller still has to wait for Update.
    EXPECT_EQ(panel.GetPlacement().scale, Vector3(1, 1, 1));
    EXPECT_EQ(Heard(), "");
    controller.Update();
    EXPECT_EQ(Heard(), "in ");
    EXPECT_TRUE(controller.Play("In"));
}

TEST_F(AnimationGroups, AreAnsweredWhenForcedToEnd) {
    // The scale is where the panel must stand afterwards. No frame has run, so 0 is the start, and
    // 1 means that the group was carried to its end.
    struct {
        const char* how;
        std::function<void()> force;
        float scale;
    } const cases[] = {
        {"stop", [&] { controller.Stop("In"); }, 1},
        {"stop at the start", [&] { controller.Stop(false); }, 0},
        {"stop all", [&] { controller.StopAll(); }, 1},
        {"skip", [&] { controller.Skip(); }, 1},
        {"skip by name", [&] { controller.Skip("In"); }, 1},
        {"pause", [&] { controller.Pause(); }, 0},
        {"hide", [&] { parent.SetActive(false); }, 0},
        {"stop and pose", [&] { controller.Stop("In"), controller.Sample("In", 0, false); }, 0},
        {"destroy", [&] { tween.Destroy(); }, 0},
    };
    for (const auto& one : cases) {
        // Undoes the case that hides the parent. A hidden group would be answered inside Play.
        parent.SetActive(true);
        Play("In", "end");
        one.force();
        // Forcing an end does not call back by itself. The answer comes with the next Update, even
        // for a hidden or destroyed tween.
        EXPECT_EQ(Heard(), "") << one.how;
        EXPECT_EQ(panel.GetPlacement().scale.x, one.scale) << one.how;
        controller.Update();
        EXPECT_EQ(Heard(), "end ") << one.how;
        EXPECT_FALSE(controller.IsPlaying()) << one.how;
    }
}

TEST_F(AnimationGroups, CallersCanBeLeftOut) {
    Play("In", "in");
    // The last argument drops the waiting callers, so the group ends without an answer.
    controller.Stop("In", true, true);
    Frames(1);
    Play("In", "in");
    controller.StopAll(true, true);
    Frames(1);
    Play("In", "in");
    controller.ResetFinishedCallback("In");
    Frames(10);
    Play("In", "in");
    panel.Destroy();  // their owner
    Frames(1);
    EXPECT_EQ(Heard(), "");
}

TEST_F(AnimationGroups, ACallbackMayPlayAndListenAgain) {
    auto& changer = panel.Add<CountingChanger>();
    changer.changeGroup = "In";
    controller.RegisterAnimations(panel);
    controller.Play("In", &panel, [&] {
        // The group counts as running while its end is told, so this caller is answered at once.
        Play("In", "inside");
        EXPECT_EQ(Heard(), "inside ");
        // Listens for the next end. It must not be called in the round that is under way.
        controller.AddFinishedCallback("In", &panel, Says("next"));
        // A failing callback must not keep the others from being called: "too" is still heard.
        throw std::runtime_error("no matter");
    });
    controller.AddFinishedCallback("In", &panel, Says("too"));
    Frames(10);
    EXPECT_EQ(changer.changes, 2);
    EXPECT_EQ(Heard(), "too ");
    EXPECT_TRUE(controller.Play("In"));
    Frames(10);
    EXPECT_EQ(Heard(), "next ");
}

TEST_F(AnimationGroups, ACallbackMayEndTheController) {
    auto own = std::make_unique<UIAnimationController>(panel);
    // Destroys the controller from inside its own Update, which must not touch its members after
    // the call.
    own->Play("In", &panel, [&] { own.reset(); });
    own->Skip();
    own->Update();
    EXPECT_FALSE(own);
}

TEST_F(AnimationGroups, WaitForNoRepetition) {
    AddTween("Wait", 0.2f).style = UITweener::Style::Loop;
    controller.RegisterAnimations(panel);
    Play("Wait", "wait");
    Frames(1);
    // A looping tween has no end to wait for, so the caller is answered after one frame and the
    // group does not count as playing, though it moves on.
    EXPECT_EQ(Heard(), "wait ");
    EXPECT_FALSE(controller.IsPlaying());
    const float before = panel.GetPlacement().scale.x;
    Frames(1);
    EXPECT_NE(panel.GetPlacement().scale.x, before);
}

TEST_F(AnimationGroups, WithDelayTheyWaitForTheirParent) {
    parent.SetActive(false);
    // With allowDelay a hidden parent does not lead to an answer inside Play. The group waits and
    // runs once the parent is shown.
    Play("In", "in", true);
    parent.SetActive(true);
    Frames(3);
    EXPECT_TRUE(controller.IsPlaying());
    Frames(5);
    EXPECT_EQ(Heard(), "in ");
}

// Looks hold when they are seen again, whichever was asked for last.
TEST_F(AnimationGroups, OnlyMotionHasToBeSeen) {
    auto& on = AddTween("On", 0);
    auto& off = AddTween("Off", 0);
    on.from = on.to = {1, 1, 1};
    off.from = off.to = {0.5f, 0.5f, 1};
    AddTween("Wait", 0.2f).style = UITweener::Style::PingPong;
    auto& changer = panel.Add<CountingChanger>();
    changer.changeGroup = "On";
    controller.RegisterAnimations(panel);
    // Hiding the parent and hiding the panel itself must have the same effect.
    for (SceneObject* hidden : {&parent, &panel}) {
        changer.changes = 0;
        hidden->SetActive(false);
        // Groups without duration are applied even when hidden, but leave nothing to wait for. The
        // last one asked for, "Off", decides the pose.
        for (const char* look : {"On", "Off", "On", "Off"}) EXPECT_FALSE(controller.Play(look));
        EXPECT_EQ(panel.GetPlacement().scale.x, 0.5f);
        EXPECT_EQ(changer.changes, 2);
        // A motion that nobody can see is not posed at its start either, so the look of 0.5 stays.
        controller.Play("In");
        EXPECT_EQ(panel.GetPlacement().scale.x, 0.5f);
        controller.Play("Wait");
        hidden->SetActive(true);
        Frames(2);
        const float before = panel.GetPlacement().scale.x;
        Frames(1);
        EXPECT_NE(panel.GetPlacement().scale.x, before) << "it repeats";
        controller.Stop("Wait");
        Frames(1);
    }
}

// Others no longer count as running when somebody stops them.
TEST_F(AnimationGroups, ThatRepeatAreStoppedByTheirName) {
    AddTween("Wait", 0.2f).style = UITweener::Style::PingPong;
    controller.RegisterAnimations(panel);
    controller.Play("Wait");
    Frames(3);
    // The group has long been answered as finished, and its name must still reach the tweens that
    // go on.
    controller.Stop("Wait", false);
    const float before = panel.GetPlacement().scale.x;
    Frames(3);
    EXPECT_EQ(panel.GetPlacement().scale.x, before);
}

TEST_F(AnimationGroups, AContainerNamesItsOwn) {
    auto& changer = panel.Add<CountingChanger>();
    // The container's names replace the tween's own, so "In" is unknown to the copy's controller
    // below.
    panel.Add<UIGroupContainer>().groups = {{"Out", {&tween}, {}}, {"On", {}, {&changer}}};
    SceneObject& copy = panel.Copy();
    UIAnimationController own(copy);
    EXPECT_FALSE(own.IsContainsGroupId("In"));
    // The copied container must point to the copy's tween and not to the original's.
    EXPECT_EQ(own.GetTweeners("Out").at(0).Get(), copy.Get<TweenScale>());
    EXPECT_FALSE(own.Play("On"));  // changers alone keep nobody waiting
    // Played again before an Update, the group does not run its changers twice. After the Update
    // it does.
    own.Play("On");
    EXPECT_EQ(copy.Get<CountingChanger>()->changes, 1);
    own.Update();
    own.Play("On");
    EXPECT_EQ(copy.Get<CountingChanger>()->changes, 2);
}

struct AnimationQueue : AnimationGroups {
    UI::Common::UIAnimationQueue queue;

    // Replaces the setup above, so this one has to register the panel itself, after the four short
    // groups are added.
    void SetUp() override {
        for (const char* group : {"A", "B", "C", "D"}) AddTween(group, 0.15f);
        controller.RegisterAnimations(panel);
    }
    void Add(std::vector<std::string> groups, const std::string& what) {
        // Notes the bare name when the entry starts and the name with "-end" when it is over.
        queue.EnqueueAnimationData(&controller, std::move(groups), &panel, Says(what + "-end"), Says(what));
    }
    void Run(int count) {
        while (count-- > 0) {
            Frames(1);
            queue.Update();
        }
    }
};

TEST_F(AnimationQueue, PlaysOneEntryAfterAnother) {
    // Without a controller there is nothing to wait for, and the end is told inside the call.
    queue.EnqueueAnimationData(nullptr, {"A"}, &panel, Says("none"));
    // The missing group must not hold up the entry, which ends with "A".
    Add({"A", "Missing"}, "a");
    Add({"B"}, "b");
    EXPECT_EQ(Heard(), "none ");
    Run(1);
    EXPECT_EQ(Heard(), "a ");
    Run(10);
    EXPECT_EQ(Heard(), "a-end b b-end ");
    EXPECT_FALSE(queue.IsPlaying());
}

TEST_F(AnimationQueue, SkipsToAGroup) {
    Add({"A"}, "a");
    Run(1);
    for (const char* group : {"C", "B", "D"}) Add({group}, group);
    // The entry of "A" is the one that runs, so there is nothing to skip.
    queue.Skip("A");
    EXPECT_EQ(Heard(), "a ");
    // Ends the running entry and passes over "C", telling both its start and its end. "B" itself
    // waits for the next Update to start.
    queue.Skip("B");
    EXPECT_EQ(Heard(), "a-end C C-end ");
    queue.Update();
    EXPECT_EQ(Heard(), "B ");
    // Without a name it ends the running entry and all that wait behind it.
    queue.Skip();
    EXPECT_EQ(Heard(), "B-end D D-end ");
    Add({"C"}, "c");
    Run(1);
    // Drops the entries silently: the end of "c" is not told.
    queue.Clear();
    Run(5);
    EXPECT_EQ(Heard(), "c ");
}

TEST_F(AnimationGroups, BlinkTogether) {
    AddTween("Wait", 1).style = UITweener::Style::Loop;
    UIAnimationController first(panel), second(panel.Copy());
    UI::AnimationSynchronizer synchronizer("Wait");
    auto factor = [](const UIAnimationController& of) { return of.GetTweeners("Wait")[0]->GetFactor(); };
    second.Play("Wait");
    Frames(1);  // what runs for the first time is a step ahead
    second.Stop("Wait");
    second.Update();
    synchronizer.Play(first);
    Frames(3);
    synchronizer.Play(second);
    Frames(3);
    // Six frames of 0.1 have passed for the first. Had it begun anew when the second joined, it
    // would stand near 0.3.
    EXPECT_GT(factor(first), 0.4f);
    EXPECT_EQ(factor(first), factor(second));
    synchronizer.Stop(first);
    EXPECT_EQ(factor(first), 1);
}
