/*
 * Drives single actors without a battle around them, and checks which events and flags they are
 * sent, which state their graph reaches and what they leave in the scene. Most tests use an actor
 * that notes what it is told before passing it on. Its graph is either a few lines of text written
 * for the test or the fighter graph from the content folder. Nothing moves by itself: a test steps
 * the graph or the whole world frame by frame.
 */
#include "battle_view/actors/BattleActor.h"

#include "Play.h"
#include "assets/sound/SoundManager.h"
#include "battle_view/actions/OrvaneAction.h"
#include "core/Singleton.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/World.h"
#include "engine/ui/Figure.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"

namespace Orvane::Battle {
namespace {

// Notes are taken before the base class acts, so an event that it refuses is noted as well.
// InstantiateActor is made public for the tests.
class Told : public BattleActor {
public:
    std::string events, flags;
    using BattleActor::InstantiateActor;

    bool SendFsmEventWithCallback(std::string_view eventName, const std::function<void()>& onSentEvent) override {
        events += std::string(eventName) + " ";
        return BattleActor::SendFsmEventWithCallback(eventName, onSentEvent);
    }
    void SetFsmBoolByName(std::string_view name, bool value) override {
        // Only flags that are set are noted; clearing one leaves no trace, which keeps ResetActor
        // out of the expected text.
        if (value) flags += std::string(name) + " ";
        BattleActor::SetFsmBoolByName(name, value);
    }
    // Hands over the flags and empties the note, so each check sees just what came since the last.
    std::string TakeFlags() { return std::exchange(flags, {}); }
};

// The order of the members matters: the managers are built before the world and outlive it, and
// the actor lives in that world.
struct BattleActors : testing::Test {
    ManagerStore managers;
    World world;
    Told& actor = world.OpenScene("Battle").AddRoot("Actor").Add<Told>();
};

TEST_F(BattleActors, StandAsTheirLastingStateSays) {
    using Condition = ActorCondition::Condition;
    actor.SetBadCondition(BadConditionType::Poison);
    actor.SetIdleCondition(true, "Sing");
    EXPECT_EQ("Sing", actor.condition.GetMotionName());
    // A one-time condition covers the lasting pose without removing it: Stay while it holds, and
    // Sing again after the reset.
    actor.condition.SetOneTimeCondition(Condition::Normal);
    EXPECT_EQ("Stay", actor.condition.GetMotionName());
    actor.condition.ResetOneTimeCondition();
    EXPECT_EQ("Sing", actor.condition.GetMotionName());
    actor.SetIdleCondition(false, "");
    actor.SetBadCondition(BadConditionType::None);
    EXPECT_EQ("Abnormal Sing Normal Abnormal Abnormal Normal ", actor.events);
}

// A blow may reach whoever has fallen beside its target. The battle would wait for them for ever.
TEST_F(BattleActors, ReactToNothingOnceTheyHaveGone) {
    // Damage leads to a state that takes a second, so an actor that accepted it would be seen
    // playing.
    actor.fsm.Initialize(std::make_shared<const StateGraph>(
        ReadStateGraph("Stay\n  on Damage: Hurt\nHurt\n  OrvaneWait waitTime 1\n  then Stay\n", ActorActions::GetAll())));
    actor.SetActive(false);
    EXPECT_FALSE(actor.SendFsmEvent("Damage"));
    EXPECT_FALSE(actor.isPlaying());
    // The same event is accepted once the actor is active, so it was not the graph that refused it
    // before.
    actor.SetActive(true);
    EXPECT_TRUE(actor.SendFsmEvent("Damage"));
}

// Each part shows what befell it when the last blow of its command lands.
TEST_F(BattleActors, AGiantFallsBeforeItBreaksAndDiesWithItsMainPart) {
    // 10 by 10 pixels with 4 bytes each make the 400 bytes.
    const auto sheet = std::make_shared<Texture>(10, 10, std::vector<uint8_t>(400, 255));
    // Piece 0 is the body, the main part, and piece 1 the arm; the indices used below are these.
    actor.InstantiateActor(std::make_shared<Figure>(ReadFigure(
        "figure nothing\nunit 10\npart body - 0 0\n  look - 0 0 1 1 0 0\npart arm body 0 0\n  look - 0 0 1 1 0 0\npiece 0 body\npiece 1 arm\n",
        sheet)));
    for (int i = 0; i < 2; ++i) actor.GetMorvaPart(i)->Initialize(actor, i);

    actor.GetMorvaPart(1)->isGLineOver = true;
    actor.OnFinalHit();
    EXPECT_EQ("IsStartDownDirection ", actor.TakeFlags());
    actor.ResetActor();
    actor.OnDeadWithMorvaPartIndex(1);
    actor.OnFinalHit();
    // The flag counts from 1, so part 1 gives the ending 2. isGLineOver is not set again after the
    // reset, yet the fall is told once more, after the break.
    EXPECT_EQ("IsStartPartBrokenDirection2 IsStartDownDirection ", actor.TakeFlags());
    actor.ResetActor();
    actor.OnDeadWithMorvaPartIndex(0);
    actor.OnFinalHit();
    // With part 0 the whole giant dies, and neither a break nor a fall is told.
    EXPECT_EQ("IsStartDeadMotion ", actor.TakeFlags());
    EXPECT_EQ("Abnormal ", actor.events);
}

// Whoever tells it to stop names no colour and no pace: those that are there fade as they began to.
TEST_F(BattleActors, LeaveImagesBehindThatOnlyFade) {
    SceneObject& field = world.OpenScene("Field").AddRoot("Field");
    Told& runner = field.AddChild("Runner").Add<Told>();
    const auto sheet = std::make_shared<Texture>(10, 10, std::vector<uint8_t>(400, 255));
    runner.InstantiateActor(
        std::make_shared<Figure>(ReadFigure("figure nothing\nunit 10\npart body - 0 0\n  look - 0 0 1 1 0 0\n", sheet)));
    // The images stand beside the runner under the same parent, so all children but the runner are
    // taken, keyed by their address to be followed from frame to frame.
    const auto getImages = [&] {
        std::map<const SceneObject*, Color> images;
        for (const SceneObject* child : field.GetChildren())
            if (child != runner.GetSceneObject()) images[child] = child->GetChildren().front()->Get<FigureGraphic>()->color;
        return images;
    };
    runner.SwitchAfterImage(true, {0.2f, 0.4f, 0.6f, 1}, 0.03f, 0);
    // 13 frames are about 0.22 seconds, long enough for several images at one each 0.03 seconds.
    for (int i = 0; i < 13; ++i) world.Frame(1 / 60.f);
    auto before = getImages();
    ASSERT_FALSE(before.empty());
    // White is passed with the stop, and must not be taken over: the blue of those already there
    // stays 0.6.
    runner.SwitchAfterImage(false, {1, 1, 1, 1}, 0.05f, 0);
    for (int i = 0; i < 10; ++i) {
        world.Frame(1 / 60.f);
        auto now = getImages();
        for (const auto& [image, color] : now) {
            EXPECT_LT(color.a, before[image].a);
            EXPECT_EQ(0.6f, color.b);
        }
        // An image that has gone is no longer in the new map, so before is empty at the end if all
        // have faded within the 10 frames.
        before = std::move(now);
    }
    EXPECT_TRUE(before.empty());
}

struct OwnGraphs : BattleActors {
    // Starts the graph at its first state and gives it one step, in which actions that take no
    // time are carried out.
    void Play(std::string_view text) {
        actor.fsm.Initialize(std::make_shared<const StateGraph>(ReadStateGraph(text, ActorActions::GetAll())));
        actor.fsm.Update(1 / 60.f);
    }
};

TEST_F(OwnGraphs, ChooseByHowSomebodyStands) {
    using Condition = ActorCondition::Condition;
    // Down sets isDown and leads to Lie, and Normal leads to Stand. With None the check does not
    // finish, so the graph stays in Look.
    for (const auto& [condition, state] : {std::pair(Condition::Down, "Lie"), {Condition::Normal, "Stand"}, {Condition::None, "Look"}}) {
        actor.condition.currentCondition = condition;
        Play(
            "Look\n  ConditionCheck isDown, condition Down\n  then Choose\n"
            "Choose\n  FsmBoolTest isDown, isTrue Lie, isFalse Stand\n  on Lie: Lie\n  on Stand: Stand\nLie\nStand\n");
        EXPECT_EQ(state, actor.fsm.GetStateName());
    }
}

TEST_F(OwnGraphs, KeepTheFallenDownInElementBlasts) {
    const auto sheet = std::make_shared<Texture>(10, 10, std::vector<uint8_t>(400, 255));
    actor.InstantiateActor(std::make_shared<Figure>(ReadFigure("figure nothing\nunit 10\npart body - 0 0\n  look - 0 0 1 1 0 0\n", sheet)));
    for (const auto& [condition, kept] : {std::pair(ActorCondition::Condition::Down, "Down"), {ActorCondition::Condition::Normal, ""}}) {
        actor.condition.currentCondition = condition;
        Play("Stay\n  AnimationChange {idle}\n");
        EXPECT_EQ(kept, actor.GetActor()->animationNameOnElementBlastTimeline);
    }
}

TEST_F(OwnGraphs, TellTargetsAnythingThatActorsUnderstand) {
    Told& target = world.OpenScene("Other").AddRoot("Target").Add<Told>();
    // The list is filled by hand, since no command has chosen a target here.
    actor.targetInfo.infoList = {{&target, 0, nullptr, true}};
    Play("Tell\n  FsmSendEventToTarget orvaneEvent BeginDownSmall\n  FsmSendEventToTarget orvaneEvent Avoidance\n");
    // BeginDownSmall reaches the target under another name, DownSmallBegin, while Avoidance keeps
    // its own.
    EXPECT_EQ("DownSmallBegin Avoidance ", target.events);
}

// Pattern 0 has none, and the third is not named.
TEST(PatternSounds, FollowTheSkill) {
    Play play{{"Blank"}};
    play.ComeHome();
    auto& singer = play.client->world.OpenScene("Battle").AddRoot("Singer").Add<BattleActor>();
    // Whether the sound was played is read from how often its cue sheet is held; a sheet that is
    // not loaded counts as 0.
    const auto count = [] {
        const auto sheet =
            SoundManager::Instance().sheetManager.Find(RowOrEmpty(Accessor::SoundCue, SOUNDCUE::SE_SPMissionCompleteStamp02).cueSheet);
        return sheet ? sheet->refCount : 0;
    };
    // There are three patterns but only two ids: pattern 0 finds 0, pattern 1 the cue, and pattern
    // 2 is past the end.
    const std::string text =
        "Sing\n  EffectPlay effectNames none none none, patternUids 0 " + std::to_string(SOUNDCUE::SE_SPMissionCompleteStamp02) + "\n";
    for (int pattern : {0, 1, 2}) {
        // Counted anew for each pattern, because the sheet may still be held from the one before.
        const int before = count();
        singer.skillDirectionPattern = pattern;
        singer.fsm.Initialize(std::make_shared<const StateGraph>(ReadStateGraph(text, ActorActions::GetAll())));
        singer.fsm.Update(1 / 60.f);
        EXPECT_EQ(count() - before, pattern == 1) << pattern;
    }
}

struct FightersWithoutPictures : BattleActors {
    void SetUp() override {
        const auto text = ReadFile(JoinPath(ContentFolder(), "graphs/fighter")).value();
        actor.fsm.Initialize(std::make_shared<const StateGraph>(ReadStateGraph(text, ActorActions::GetAll())));
    }
    // Steps until the actor has finished, at most the given number of frames; 240 are 4 seconds.
    // False means that it was still playing then.
    bool PlaysTo(int frames) {
        for (int i = 0; i < frames && actor.isPlaying(); ++i) actor.fsm.Update(1 / 60.f);
        return !actor.isPlaying();
    }
};

TEST_F(FightersWithoutPictures, FinishWhateverTheyAreTold) {
    // Going through the first state's transitions tries each event that the graph takes there,
    // including ones added to the file later.
    for (const auto& [event, state] : std::vector(actor.fsm.graph->states.front().transitions)) {
        // Back to the start, so that each event is sent from the first state and not from where
        // the last one ended.
        actor.fsm.ToTransitionInitialize();
        EXPECT_TRUE(actor.SendFsmEvent(event)) << event;
        EXPECT_TRUE(PlaysTo(240)) << event;
        EXPECT_FALSE(actor.isInAction()) << event;
    }
}

// The blow throws a giant down, and the battle's own word for it comes afterwards.
TEST_F(FightersWithoutPictures, FallOnlyOnceWhenTheyGoDown) {
    actor.SendFsmEvent("BeginDown");
    EXPECT_EQ("Topple", actor.fsm.GetStateName());
    EXPECT_TRUE(PlaysTo(240));
    // The condition is what tells the two apart: the same event leads to Topple before it and to
    // Bare after it.
    actor.condition.ChangeCondition(ActorCondition::Condition::Down);
    actor.SendFsmEvent("BeginDown");
    EXPECT_EQ("Bare", actor.fsm.GetStateName());
}

TEST_F(FightersWithoutPictures, GetUpWhenTheyAreBroughtBack) {
    const auto sheet = std::make_shared<Texture>(10, 10, std::vector<uint8_t>(400, 255));
    actor.InstantiateActor(std::make_shared<Figure>(ReadFigure("figure blade\nunit 10\npart hips - 0 0\n  look - 0 0 1 1 0 0\n", sheet)));
    actor.isReady = true;
    const auto seen = [&] { return actor.GetAnimator(false)->GetState(); };
    actor.AnimatorCrossFade(false, "Dead", 0, 0, 0);
    actor.OnDead();
    actor.SetActive(false);
    // Called once for each part, but the actor gets up only once: Rise after the first frame and
    // Stay a second later.
    for (int part = 0; part < 3; ++part) actor.Resurrect(true);  // of a giant
    world.Frame(0.1f);
    EXPECT_EQ("Rise", seen());
    for (int i = 0; i < 10; ++i) world.Frame(0.1f);
    EXPECT_EQ("Stay", seen());
}

TEST_F(FightersWithoutPictures, TakeABlowLaterWhenTheyAreBusy) {
    actor.SendFsmEvent("Guard");
    actor.fsm.Update(0.01f);
    // Refused while it guards. The death is then left in isDead and OnFinalHit, to be shown when
    // the guard is over.
    EXPECT_FALSE(actor.SendFsmEvent("Dead"));
    actor.isDead = true;
    actor.OnFinalHit();
    EXPECT_TRUE(PlaysTo(240));
    // The first run ends the guard; this step lets what was put off begin, and the second run
    // plays it out.
    actor.fsm.Update(0.01f);
    EXPECT_TRUE(PlaysTo(240));
    EXPECT_FALSE(actor.SendFsmEvent("Attack1")) << "it has fallen";
}

}  // namespace
}  // namespace Orvane::Battle
