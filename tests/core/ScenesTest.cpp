/*
 * Loads, changes, resets and cancels scenes at many moments and checks what is left standing.
 * SceneController counts who holds each scene, and TransitionController swaps the main screen on
 * top of it, while both work across several frames. Many tests therefore repeat the same steps
 * with a different number of frames between them, so that each stage of a load is interrupted
 * once. The screens of LogPage and RodPage write their hooks into one shared string, in which the
 * order of events can be read.
 */
#include "tables/Scenes.h"
#include "Play.h"
#include "Soak.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/TipsContainer.h"
#include "engine/ui/Graphics.h"
#include "tables/Text.h"
#include "ui/atlas/SpriteAtlasManager.h"
#include "ui/scenes/MultiSceneLoader.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;

namespace {

// Shared by the screens and the callbacks of the tests, and emptied by Said. It outlives a test,
// so the fixture clears it at the start.
std::string said;

// Tells what it is called for, as "Log.out".
template <char Name>
struct Stage : SceneBase {
    // Counts down by one each time IsInEventStart is asked, and is ready at the third: 2, 1, 0.
    // This puts some frames between "prepare" and "start", in which a change can be overtaken.
    int framesUntilReady = 3;
    // Ids of scenes to ask for, 0 for none. Each letter has its own pair, so the two screens can
    // be set apart. They are read in OnPreAwake and must be set before the screen is loaded.
    static inline uint32_t needs = 0, needsForItself = 0;
    void OnPreAwake() override {
        if (needs) Needs({needs});
        if (needsForItself) NeedsForItself(needsForItself);
    }
    static void Say(const char* what) { said += std::string{Name, '.'} + what + " "; }
    void OnOutEventPre() override { Say("leaving"); }
    void OnOutEventPost() override { Say("left"); }
    void OnUnloadEventPre() override { Say("unload"); }
    void OnLoadedEventPost() override { Say("main"); }
    void OnInEventPre() override { Say("prepare"); }
    bool IsInEventStart() override { return --framesUntilReady <= 0; }
    void OnInEventPreStart() override { Say("start"); }
    void OnInEventPost() override { Say("shown"); }
    void OnFinalize() override { Say("gone"); }
};
// Only these two have a script that speaks. Cheat and Plain come and go without a word in the
// string.
struct DebugZenbelSceneScript : Stage<'L'> {};
struct DebugRodSceneScript : Stage<'R'> {};
SCENE_SCRIPT(DebugZenbelSceneScript);
SCENE_SCRIPT(DebugRodSceneScript);

// LogPage and RodPage are mostly the main screens, Cheat is the scene that they need, borrow or
// share, and Plain is one more to be elsewhere.
constexpr uint32_t LogPage = SCENES::DebugZenbel, RodPage = SCENES::DebugRod, Cheat = SCENES::DebugQuestMap,
                   Plain = SCENES::DebugChangeBond;

struct SceneFlows : testing::Test, Soak {
    // The client starts at Blank and gets these scenes as texts. The last one has a line that
    // cannot be read, for the test of a broken scene.
    Play play{{"Blank"},
              {{"DebugZenbel", "scene 289 DebugZenbel\nPage  Canvas\n"},
               {"DebugRod", "scene 320 DebugRod\nPage  Canvas\n"},
               {"DebugChangeBond", "scene 118 DebugChangeBond\nPage  Canvas\n"},
               {"DebugQuestMap", "scene 227 DebugQuestMap\nPage  Canvas\n"},
               {"DebugAntGacha", "scene 271 DebugAntGacha\nPage  Nonsense!\n"}}};
    SceneController& scenes = Global::sceneController();
    TransitionController& transitions = Global::transitionController();

    SceneFlows() { said.clear(); }
    ~SceneFlows() override {
        // These are static and would otherwise make the screens of the next test ask for Cheat as
        // well.
        for (uint32_t* needs : {&DebugZenbelSceneScript::needs, &DebugZenbelSceneScript::needsForItself, &DebugRodSceneScript::needs,
                                &DebugRodSceneScript::needsForItself})
            *needs = 0;
    }
    std::string Said() { return std::exchange(said, {}); }
    bool IsThere(uint32_t id) { return scenes.IsLoadComplete(id, true); }
    void Load(uint32_t id, const char* name = "") {
        scenes.LoadSceneAdditive(id, Owner::Nobody(), [name] { said += name; });
    }
    // Ten frames are enough for these small scenes to come or go.
    void Settle() { play.Frames(10); }
    // Looks into the world itself, past the counts of the SceneController, and so finds a second
    // copy that the controller does not know of.
    int Copies(std::string_view name) {
        return int(std::ranges::count_if(play.client->world.GetScenes(), [&](const auto& scene) { return scene->GetName() == name; }));
    }
};

}  // namespace

TEST_F(SceneFlows, EachLoadIsAHold) {
    Load(Cheat, "first ");
    play.Frame();
    Load(Cheat, "second ");
    Settle();
    // Both asked while the scene was on its way. They are answered when it arrives, the latest
    // first.
    EXPECT_EQ(Said(), "second first ");
    Load(Cheat, "third ");
    // The scene is there already, so the answer comes within the call, before another frame.
    EXPECT_EQ(Said(), "third ");
    // Three loads need three unloads. The scene is still there before each of them, and gone after
    // the last.
    for (int holds = 3; holds > 0; --holds) {
        EXPECT_TRUE(IsThere(Cheat));
        EXPECT_TRUE(scenes.UnloadScene(Cheat));
        Settle();
    }
    EXPECT_FALSE(IsThere(Cheat));
    EXPECT_FALSE(scenes.UnloadScene(999999));
    EXPECT_FALSE(scenes.UnloadSceneArray({}));
}

// Whenever it is cancelled, and also when it is wanted again at once: nobody waits for ever, and one scene stands.
TEST_F(SceneFlows, ALoadCanBeCancelledAndAskedForAnew) {
    // With 0 frames the load has hardly begun, and with 3 it may be finished. The outcome must be
    // the same at each stage.
    for (int frames = 0; frames < 4; ++frames) {
        Load(RodPage, "answered ");
        play.Frames(frames);
        scenes.UnloadScene(RodPage);
        Settle();
        EXPECT_FALSE(IsThere(RodPage)) << frames;
        EXPECT_EQ(Copies("DebugRod"), 0) << frames;
        // A load that is given up is still answered, or whoever waits for it would hang.
        EXPECT_NE(Said().find("answered "), std::string::npos) << frames;

        bool isCancelled = false;
        // Answered by its own load, it finds isCancelled false and nothing loading. Answered by
        // the cancel, it finds both true. Were it kept until the second load had finished, nothing
        // would be loading although isCancelled is true, and the check would fail.
        scenes.LoadSceneAdditive(RodPage, Owner::Nobody(),
                                 [&] { EXPECT_EQ(scenes.IsLoading(RodPage), isCancelled) << frames << ": it waited for the next one"; });
        play.Frames(frames);
        // Set before the unload, since that may answer within the call.
        isCancelled = true;
        scenes.UnloadScene(RodPage);
        Load(RodPage);
        Settle();
        EXPECT_TRUE(IsThere(RodPage)) << frames;
        // The load that was given up may still deliver its scene; it must not stand beside the new
        // one.
        EXPECT_EQ(Copies("DebugRod"), 1) << frames;
        EXPECT_TRUE(scenes.FindSceneBase(RodPage)) << frames;
        scenes.UnloadScene(RodPage);
        Settle();
        EXPECT_FALSE(IsThere(RodPage)) << frames;
        Said();
    }
}

// Two want it, and one gives it back before it has come.
TEST_F(SceneFlows, WhoGivesBackWhatIsComingTakesItFromNobodyElse) {
    for (int frames = 0; frames < 4; ++frames) {
        SCOPED_TRACE(frames);
        Load(RodPage);
        // Two holds on one load. Giving one back must not cancel the load for the other.
        Load(RodPage);
        play.Frames(frames);
        scenes.UnloadScene(RodPage);
        Settle();
        EXPECT_TRUE(IsThere(RodPage));
        scenes.UnloadScene(RodPage);
        Settle();
        EXPECT_FALSE(IsThere(RodPage));

        transitions.ChangeScene(RodPage, {}, TransitionController::None);
        // The change and this load both want the scene. The unload takes back only the load's
        // hold, so the change still finds its main screen.
        Load(RodPage);
        play.Frames(frames);
        scenes.UnloadScene(RodPage);
        play.IsAt(RodPage);
        EXPECT_TRUE(IsThere(RodPage)) << "the main screen is empty";
        play.GoTo(LogPage);
    }
}

TEST_F(SceneFlows, ABrokenOneIsAnsweredToo) {
    Load(SCENES::DebugAntGacha, "answered ");
    Settle();
    EXPECT_EQ(Said(), "answered ");
    EXPECT_FALSE(IsThere(SCENES::DebugAntGacha) || scenes.IsLoading(SCENES::DebugAntGacha));
    // A change to a scene that cannot be built must end as well, or isTransitioning would block
    // whatever waits for it.
    transitions.ChangeScene(SCENES::DebugAntGacha);
    EXPECT_TRUE(play.Until([&] { return !transitions.isTransitioning; }));
}

// Over another screen it is there and empty; the player does not leave for it.
TEST_F(SceneFlows, OneThatIsStillToComeKeepsNobodyWaiting) {
    // It has an id, but the fixture gives no text for it. Loading it is answered and counts as
    // complete, though there is no script to find.
    constexpr uint32_t ToCome = SCENES::DebugParameterChange;
    Load(ToCome, "answered ");
    Settle();
    EXPECT_EQ(Said(), "answered ");
    EXPECT_TRUE(IsThere(ToCome));
    EXPECT_FALSE(scenes.FindSceneBase(ToCome));
    scenes.UnloadScene(ToCome);
    Settle();
    EXPECT_FALSE(IsThere(ToCome));
    play.GoTo(LogPage);
    Said();
    // The callback would run at the swap, which must not happen: the player gets a notice and
    // stays at LogPage.
    transitions.ChangeScene(ToCome, [] { said += "never"; });
    play.Sees("no way in here");
    play.IsAt(LogPage);
    EXPECT_EQ(Said(), "");
}

TEST_F(SceneFlows, AChangeToOneThatIsOnItsWayFollowsIt) {
    Load(RodPage);
    transitions.ChangeScene(RodPage, [] { said += "swapped "; }, TransitionController::None);
    play.IsAt(RodPage);
    // The change takes over the load that is under way. The screen hears of each step once, and
    // only after the swap.
    EXPECT_EQ(Said(), "swapped R.main R.prepare R.start R.shown ");
}

TEST_F(SceneFlows, GroupsComeAndGoTogether) {
    scenes.LoadSceneGroup(SCENEGROUP::OUTGAME_COMMON);
    EXPECT_TRUE(play.Until([&] { return scenes.IsLoadSceneGroup(SCENEGROUP::OUTGAME_COMMON); }));
    // Adds a second hold on a scene of the group. Unloading the group gives back the group's hold
    // alone.
    scenes.LoadSceneAdditive(SCENES::CommonHeader);
    scenes.UnloadSceneGroup(SCENEGROUP::OUTGAME_COMMON);
    Settle();
    EXPECT_FALSE(IsThere(SCENES::CommonGlobalMenu));
    EXPECT_TRUE(IsThere(SCENES::CommonHeader));  // somebody else holds it
    EXPECT_FALSE(scenes.IsLoadSceneGroup(0));
    scenes.UnloadScene(SCENES::CommonDialog);  // protected
    Settle();
    EXPECT_TRUE(IsThere(SCENES::CommonDialog));
}

// Also when it is wanted again before the last of it has gone.
TEST_F(SceneFlows, AGroupComesBackWhole) {
    for (int frames = 0; frames < 4; ++frames) {
        scenes.LoadSceneGroup(SCENEGROUP::OUTGAME_COMMON);
        // From the second round on, this asks for the group while the unload of the round before
        // is still going on, begun frames - 1 frames ago. Hence the number in the message.
        EXPECT_TRUE(play.Until([&] { return scenes.IsLoadSceneGroup(SCENEGROUP::OUTGAME_COMMON); })) << "after " << frames - 1;
        scenes.UnloadSceneGroup(SCENEGROUP::OUTGAME_COMMON, true);
        play.Frames(frames);
    }
}

// Else the header lies over the title. The menus may have been asked for while an earlier reset went on.
TEST_F(SceneFlows, AResetEndsAlsoWhatWasToFollow) {
    for (bool isSecond : {false, true}) {
        for (int frames = 0; frames < 4; ++frames) {
            play.GoTo(RodPage);
            // Puts an earlier reset under way, so that the group is asked for in the middle of it.
            // The second reset has to sweep away the group in this case too.
            if (isSecond) transitions.ResetScene(Plain, {}, TransitionController::None);
            scenes.LoadSceneGroup(SCENEGROUP::OUTGAME_COMMON);
            play.Frames(frames);
            transitions.ResetScene(LogPage, {}, TransitionController::None);
            play.IsAt(LogPage);
            Settle();
            EXPECT_FALSE(IsThere(SCENES::CommonGlobalMenu) || IsThere(SCENES::CommonHeader)) << isSecond << " after " << frames;
        }
    }
}

// They come with the game, and never go.
TEST_F(SceneFlows, AResetLeavesTheDialogsAlone) {
    // Makes sure that the dialogs are still on their way: the reset must neither cancel their load
    // nor unload them.
    ASSERT_TRUE(scenes.IsLoading(SCENES::CommonDialog));
    transitions.ResetScene(RodPage, {}, TransitionController::None);
    play.IsAt(RodPage);
    Settle();
    EXPECT_TRUE(scenes.IsLoadSceneGroup(SCENEGROUP::COMMON));
}

TEST_F(SceneFlows, ALoaderGivesBackWhatItHolds) {
    // Held by pointer, so that the end of the loader itself can be tested below.
    auto loader = std::make_unique<MultiSceneLoader>();
    const Owner nobody = Owner::Nobody();
    // Its owner dies before the scene arrives. The callback must stay silent, while the loader's
    // other requests for the same scene go on.
    auto gone = std::make_shared<Object>();
    loader->LoadSceneAdditive(Cheat, nobody, [] { said += "loaded "; });
    loader->LoadSceneAdditive(Cheat, gone.get(), [] { said += "too late "; });
    loader->LoadSceneAdditive(Cheat, nobody, [] { said += "again "; });
    loader->LoadSceneAdditive(999999, nobody, [] { said += "nothing "; });
    gone.reset();
    EXPECT_TRUE(loader->isLoading());
    EXPECT_TRUE(play.Until([&] { return !loader->isLoading(); }));
    // The unknown id is answered at once so that it blocks nobody. The other two follow when the
    // scene is there, in the order in which they asked.
    EXPECT_EQ(Said(), "nothing loaded again ");
    loader->LoadSceneAdditive(LogPage, nobody, [] { said += "too late "; });
    // Nothing is loading for this loader from now on, and the callback of the load that was given
    // up never runs.
    loader->UnloadAll();  // while one is still on its way
    EXPECT_FALSE(loader->isLoading());
    loader->LoadSceneAdditive(Cheat);
    // The destructor gives back what is held, even a load that has just begun.
    loader.reset();
    Settle();
    EXPECT_FALSE(IsThere(Cheat) || IsThere(LogPage));
    EXPECT_EQ(Said().find("too late"), std::string::npos);
}

TEST_F(SceneFlows, ScreensHearOfAChangeInOrder) {
    play.GoTo(LogPage);
    EXPECT_EQ(Said(), "L.main L.prepare L.start L.shown ");
    scenes.LoadSceneAdditiveAutoUnload(Cheat);
    Settle();
    // At the swap the old screen has heard its last hook and the new one has not heard its first.
    // There is no current scene in between, so the id is 0.
    transitions.ChangeScene(RodPage, [&] { said += "swapped:" + std::to_string(scenes.currentSceneId) + " "; });
    play.IsAt(RodPage);
    EXPECT_EQ(Said(), "L.leaving L.left L.unload L.gone swapped:0 R.main R.prepare R.start R.shown ");
    EXPECT_FALSE(IsThere(Cheat));  // went with its screen
    // A reset runs through leaving and coming even when the screen is the one that is already
    // open.
    transitions.ResetScene(RodPage);   // opens the same screen anew
    play.IsAt(RodPage);
    EXPECT_EQ(Said(), "R.leaving R.left R.unload R.gone R.main R.prepare R.start R.shown ");
    // An id that is in no table leads to the title instead of an empty screen.
    transitions.ChangeScene(999999);
    play.IsAt(SCENES::Title);
}

// It would look for what it needs, and crash.
TEST_F(SceneFlows, NoScreenBeginsWhileAResetTakesAwayWhatItNeeds) {
    // Cheat never becomes ready, so LogPage stays the screen that waits for what it needs. Both
    // lines must come before the change, as the screen reads its needs when it awakes.
    play.client->world.source.isReady = [](const std::string& name) { return name != "DebugQuestMap"; };
    DebugZenbelSceneScript::needs = Cheat;
    Load(Plain);
    transitions.ChangeScene(LogPage, {}, TransitionController::None);
    play.Frames(20);
    ASSERT_TRUE(scenes.IsLoading(Cheat));
    // Would run as soon as the screen took its needs for fulfilled, also if it did so only because
    // the reset had dropped them.
    scenes.FindSceneBase(LogPage)->WhenReady(Owner::Nobody(), [] { ADD_FAILURE() << "it is used"; });
    transitions.ResetScene(RodPage, {}, TransitionController::None);
    for (int frame = 0; frame < 20; ++frame) {
        play.Frame();
        const SceneBase* screen = scenes.FindSceneBase(LogPage);
        // Plain shows how far the reset is, as it is among the scenes that are taken away. While
        // LogPage is active, Plain must still stand and the need must be open. It is checked after
        // each frame, since a wrong state may last for just one.
        EXPECT_FALSE(screen && screen->IsActive() && (screen->HasWhatItNeeds() || !IsThere(Plain))) << frame;
    }
    play.IsAt(RodPage);
}

// What the next screen borrows stays for it, also when it came with the one that leaves, or for that.
TEST_F(SceneFlows, WhatIsBorrowedStaysForTheNextScreen) {
    for (int frames = 0; frames < 6; ++frames) {
        SCOPED_TRACE(frames);
        play.GoTo(LogPage);
        // LogPage has been opened anew, and what was tied to RodPage in the round before is gone
        // with it.
        EXPECT_FALSE(IsThere(Cheat));
        scenes.EnsureLoaded(Cheat, Owner::Nobody(), {});
        // The object lives only until the end of this statement, so its callback must never run,
        // though the scene still comes.
        scenes.EnsureLoaded(Cheat, std::make_shared<Object>(), [] { ADD_FAILURE() << "whoever asked is gone"; });
        play.Frames(frames);
        transitions.ChangeScene(RodPage, {}, TransitionController::None);
        // Stops as soon as the script of the new screen exists, while the change is still going
        // on. That is when a screen asks for what it borrows.
        EXPECT_TRUE(play.Until([&] { return scenes.FindSceneBase(RodPage); }));
        // Borrowing twice must do no harm. The answer may come at once, when the scene is left
        // from LogPage, or later, but the scene has to be there by then.
        for (int i = 0; i < 2; ++i) scenes.EnsureLoaded(Cheat, Owner::Nobody(), [&] { EXPECT_TRUE(IsThere(Cheat)); });
        play.IsAt(RodPage);
        Settle();
        EXPECT_TRUE(IsThere(Cheat));
        // This hold belongs to RodPage and ends with it, which the check at the start of the next
        // round shows.
        scenes.LoadSceneAdditiveAutoUnload(Cheat);  // still goes with it
    }
}

// Where a screen lays its own pages, the next one finds nothing of them. Whoever waits for it is told, also after a cancel.
TEST_F(SceneFlows, AScreensOwnSceneComesAnewToTheNext) {
    for (bool isCancelled : {false, true}) {
        play.GoTo(LogPage);
        scenes.LoadOwnScene(Cheat);
        Settle();
        // The Ref turns empty when the object is destroyed, and so tells the old copy from a new
        // one that has the same name.
        const Ref<SceneObject> old = play.client->world.FindScene("DebugQuestMap")->GetRoots()[0];
        Said();
        transitions.ChangeScene(RodPage, {}, TransitionController::None);
        EXPECT_TRUE(play.Until([&] { return scenes.FindSceneBase(RodPage); }));
        scenes.EnsureLoaded(Cheat, Owner::Nobody(), [&] { said += old ? "left over " : "new "; });
        // The old copy still stands here but is about to go with LogPage. The request must wait
        // instead of being answered with it.
        EXPECT_EQ(Said(), "L.leaving L.left ");
        // After a cancel LogPage stays, and so does its copy, which is then the right answer.
        // Otherwise the old one goes and a new one has to be loaded.
        if (isCancelled) transitions.Cancel();
        else play.IsAt(RodPage);
        Settle();
        const std::string heard = Said();
        EXPECT_NE(heard.find(isCancelled ? "left over " : "new "), heard.npos) << heard;
        EXPECT_TRUE(IsThere(Cheat));
        transitions.ResetScene(SCENES::Blank);
        play.IsAt(SCENES::Blank);
        EXPECT_FALSE(IsThere(Cheat));
    }
}

// Two screens need the same scene, each for itself or not, and the player asks for them in any order and at any time.
TEST_F(SceneFlows, NothingStaysBehindHoweverChangesMeet) {
    constexpr auto AtOnce = TransitionController::None;
    play.GoTo(Plain);
    ForSeeds(150, 60, [&](uint32_t) {
        // Each screen needs Cheat either shared or for itself, never both. This is drawn while
        // Plain is open, before one of the two is asked for.
        std::tie(DebugZenbelSceneScript::needs, DebugZenbelSceneScript::needsForItself) =
            Draw(0, 1) ? std::pair(Cheat, 0u) : std::pair(0u, Cheat);
        std::tie(DebugRodSceneScript::needs, DebugRodSceneScript::needsForItself) =
            Draw(0, 1) ? std::pair(Cheat, 0u) : std::pair(0u, Cheat);
        // Writes down each step and the frames after it, so that a failure can be played again by
        // hand.
        std::string way;
        auto ask = [&](uint32_t sceneId, bool isReset) {
            if (isReset) transitions.ResetScene(sceneId, {}, AtOnce);
            else transitions.ChangeScene(sceneId, {}, AtOnce);
            way += (isReset ? " anew " : " ") + std::to_string(sceneId);
        };
        // There are up to three steps, numbered from 0, and at most one of them is a reset. If
        // reset is drawn as 3 or more, or lies beyond the last step, the round has only changes.
        const int steps = Draw(0, 3), reset = Draw(0, 6);
        for (int step = 0; step < steps; ++step) {
            ask(std::array{LogPage, RodPage, Plain}[size_t(Draw(0, 2))], step == reset);
            const int frames = Draw(0, 12);
            play.Frames(frames);
            way += " +" + std::to_string(frames);
        }
        const uint32_t last = Draw(0, 1) ? LogPage : RodPage;
        ask(last, false);
        // Comes after the last step is written, because the trace copies the text when it is made.
        SCOPED_TRACE(way);
        play.IsAt(last);
        Settle();
        // Whatever happened on the way, the last screen needs Cheat: it must be there, and not
        // twice.
        EXPECT_EQ(Copies("DebugQuestMap"), 1);
        EXPECT_FALSE(IsThere(last == LogPage ? RodPage : LogPage));
        play.GoTo(Plain);
        Settle();
        EXPECT_FALSE(IsThere(Cheat) || IsThere(LogPage) || IsThere(RodPage));
    });
}

TEST_F(SceneFlows, OverlappingChangesEndAtTheLast) {
    // Asks for the next change from within the swap of the first, when LogPage is loaded but not
    // yet shown.
    transitions.ChangeScene(LogPage, [&] { transitions.ChangeScene(RodPage, {}, TransitionController::None); });
    EXPECT_TRUE(play.Until([&] { return scenes.currentSceneId == RodPage && !transitions.isTransitioning; }));
    // Gives a leftover of the first change time to show itself before the place is checked again.
    play.Wait(1);
    play.IsAt(RodPage);
    // LogPage becomes the main screen and is sent away before it prepares. It still hears the
    // whole way out, so that it can let go of what it took.
    EXPECT_EQ(Said(), "L.main L.leaving L.left L.unload L.gone R.main R.prepare R.start R.shown ");
    EXPECT_FALSE(IsThere(LogPage));
    EXPECT_TRUE(transitions.IsTransitionFadeInFinished());
    EXPECT_FALSE(transitions.IsActiveLoading());
}

// The player turns back while the next screen is on its way, or turns back and goes on all the same.
TEST_F(SceneFlows, ChangesThereAndBackEndAtTheLast) {
    // Hides the scene of the same name: within this test Plain is a kind of transition and not a
    // scene id.
    constexpr auto Plain = TransitionController::None;
    play.GoTo(LogPage);
    for (int frames = 1; frames < 8; ++frames) {
        SCOPED_TRACE(frames);
        transitions.ChangeScene(RodPage, {}, Plain);
        play.Frames(frames);
        // LogPage may still be the open screen, be leaving, or be gone by now. In each case the
        // change has to end there, with nothing left of RodPage.
        transitions.ChangeScene(LogPage, {}, Plain);
        play.Wait(1);
        play.IsAt(LogPage);
        EXPECT_FALSE(IsThere(RodPage));

        transitions.ChangeScene(RodPage, {}, Plain);
        play.Frames(frames);
        // Overtaken after a single frame by a change back to the screen that was wanted before it.
        // Cheat must not stay behind, and the first wish for RodPage must not get in the way of
        // the second.
        transitions.ChangeScene(Cheat, {}, Plain);
        play.Frame();
        transitions.ChangeScene(RodPage, {}, Plain);
        play.Wait(1);
        play.IsAt(RodPage);
        EXPECT_FALSE(IsThere(LogPage) || IsThere(Cheat));
        play.GoTo(LogPage);
    }
}

// Whatever the first one does on its way: fade, download, show tips, unload everything.
TEST_F(SceneFlows, AnOvertakenChangeEndsWhereverItStands) {
    for (uint32_t type : {TransitionController::TipsFade, TransitionController::BattleFadeOut, TransitionController::Fade}) {
        for (int frames : {1, 3, 20, 60}) {
            SCOPED_TRACE(std::to_string(type) + " after " + std::to_string(frames));
            // The round named Fade asks for a reset, which unloads everything else, and leaves the
            // transition at its default. Its type only appears in the trace.
            if (type == TransitionController::Fade) transitions.ResetScene(Cheat);
            else transitions.ChangeScene(Cheat, {}, type);
            play.Frames(frames);
            play.GoTo(LogPage);
            play.Wait(1);
            play.IsAt(LogPage);
            EXPECT_TRUE(transitions.IsTransitionFadeInFinished()) << "the screen is black";
            // The overtaken change may have opened the tips, its own scene and the sign for
            // loading. The one that follows has to take them all away.
            EXPECT_FALSE(IsThere(SCENES::LoadingTips) || IsThere(Cheat) || transitions.IsActiveLoading());
            transitions.ResetScene(SCENES::Blank);
            play.IsAt(SCENES::Blank);
        }
    }
}

TEST_F(SceneFlows, AChangeLetsGoOfTheAtlasesThatTablesName) {
    constexpr auto& rules = Accessor::SpriteAtlasReleaseSettings;
    // The change goes from LogPage to RodPage. This releases "left" as LogPage is left and
    // "entered" as RodPage comes. "kept" would go only when RodPage is left, which does not happen
    // here.
    SetRows(rules, {{LogPage, TextOf("left"), rules.OutScene},
                    {RodPage, TextOf("entered"), rules.InScene},
                    {RodPage, TextOf("kept"), rules.OutScene}});
    play.GoTo(LogPage);
    std::vector<std::weak_ptr<int>> waiting;  // for an atlas that never comes
    for (const char* name : {"left", "entered", "kept"}) {
        const auto one = std::make_shared<int>();
        waiting.push_back(one);
        // The callback owns the only shared pointer once the loop moves on. When the atlas is
        // released its callback goes too, and the weak pointer expires.
        Global::spriteAtlasManager().Load(SCENES::Root, name, [one](const auto&) {});
    }
    transitions.ChangeScene(RodPage, {}, TransitionController::None);
    play.Frames(2);
    // Asking again for the screen that is just arriving must not count as leaving it, or "kept"
    // would be released.
    play.GoTo(RodPage);  // asked for once more as it comes
    EXPECT_TRUE(waiting[0].expired() && waiting[1].expired() && !waiting[2].expired());
}

TEST_F(SceneFlows, OneThatIsCancelledLeavesRoomForTheNext) {
    for (int frames : {1, 20, 60}) {
        transitions.ChangeScene(Cheat, {}, TransitionController::BattleFadeOut);
        // Belongs to nobody's change. It must be answered although the change beside it is
        // cancelled.
        Load(RodPage, "answered ");
        play.Frames(frames);
        transitions.Cancel();
        // The cancel takes effect within the call, so a new change can be asked for without a
        // frame in between.
        EXPECT_FALSE(transitions.isTransitioning);
        play.GoTo(LogPage);
        EXPECT_TRUE(transitions.IsTransitionFadeInFinished());
        EXPECT_NE(Said().find("answered "), std::string::npos);
        play.GoTo(SCENES::Blank);
    }
}

TEST_F(SceneFlows, WhatIsCancelledDoesNotFollowTheSceneThatItWaitedFor) {
    play.GoTo(LogPage);
    Load(RodPage);
    transitions.ChangeScene(RodPage, {}, TransitionController::None);
    // The change was waiting for the load that Load had begun. That load still finishes, but must
    // no longer pull the screen along.
    transitions.Cancel();
    Settle();
    play.IsAt(LogPage);
}

TEST_F(SceneFlows, OneBlockIsSeenAtATime) {
    auto isInTheWay = [&] {
        // Looks for what a touch in the middle of the screen would meet. If it belongs to BasicUI,
        // the block lies over the page.
        const SceneObject* under = FindUnder(play.client->world, GetScreen(play.client->world).size * 0.5f);
        return under && under->GetScene().GetName() == "BasicUI";
    };
    // Loading is noted but not shown while blocks are invisible, and comes up once they are
    // visible again.
    transitions.ScreenBlockVisible = false;
    transitions.SetActiveLoading("a", true);
    play.Frame();
    EXPECT_FALSE(transitions.IsActiveLoading());
    transitions.ScreenBlockVisible = true;
    transitions.SetActiveConnecting("b", true);
    play.Frame();
    // Connecting goes before loading while both are wanted. The names "a" and "b" tell who asked,
    // and each has to be switched off under its own.
    EXPECT_TRUE(transitions.IsActiveConnecting() && !transitions.IsActiveLoading());
    EXPECT_TRUE(isInTheWay()) << "before it is seen, too";
    transitions.SetActiveConnecting("b", false);
    play.Frames(2);
    // Loading was never switched off, so it takes the place that connecting leaves.
    EXPECT_TRUE(!transitions.IsActiveConnecting() && transitions.IsActiveLoading());
    EXPECT_TRUE(isInTheWay());
    transitions.SetActiveLoading("a", false);
    play.Frame();
    EXPECT_FALSE(transitions.IsActiveLoading());
}

TEST_F(SceneFlows, TipsWaitForTheirQuest) {
    // The second tip needs quest 77, which this player has not done, so the draw below has one tip
    // to choose from.
    SetRows(Accessor::Tips, {TIPS{.uid = 4}, TIPS{.uid = 5, .conditionOfQuest = 77}});
    TipsContainer tips;
    EXPECT_EQ(tips.displayableTipsUids, std::vector<uint32_t>{4});
    EXPECT_EQ(tips.GetTipsAtRandom().uid, 4u);
    // With an empty list there is nothing to draw from, and the default tip is given instead.
    tips.displayableTipsUids.clear();
    EXPECT_EQ(tips.GetTipsAtRandom().uid, TipsContainer::DefaultUid);
}
