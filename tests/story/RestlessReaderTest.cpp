// Readers who tap, hold, skip, choose, open the log, go back, ask for another story meanwhile and kill the game. Whatever
// they do, a patient reader comes to the end afterwards.
#include "Play.h"
#include "Soak.h"
#include "StartDownloads.h"
#include "assets/AssetMap.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/Enumerations.h"
#include "data/MessageUtility.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "scenes/CommonDialog.h"
#include "scenes/Event.h"
#include "story/ScenarioBranch.h"
#include "story/ScenarioClient.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioResourceAnalyzer.h"
#include "story/ScenarioSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Scenario.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"

using namespace Orvane;
using namespace UIElement::Event;

namespace {

// Lets chance play a reader of stories and then checks that plain reading still reaches the end.
// Begin() draws a story and its timing, DoSomething() makes one move, and ReadToTheEnd() takes
// over as the patient reader. They share isOver, set by the end callback, and done, the record of
// moves that a failure prints. Connect() comes before the first story and again after a restart.
// Two further tests leave chance out: one looks for the assets that stories name, the other reads
// a single tale.
class RestlessReader : public testing::Test, protected Soak {
protected:
    RestlessReader() { Clock::StopAt(1'800'000'000); }  // what a busy machine does late counts as done in time

    // Stories can put the reader's name into their words, so a profile with a name is set beside
    // the downloads.
    void Connect() {
        StartDownloads(play);
        NwoUserProfile reader;
        reader.name = "Mia";
        GlobalData::Instance().user_profile = reader;
    }

    void Begin() {
        constexpr PlayTiming timings[] = {PlayTiming::Bonding,  PlayTiming::EndWave,           PlayTiming::ScenarioOnlyInMenu,
                                          PlayTiming::Tutorial, PlayTiming::TutorialSkippable, PlayTiming::Gacha};
        // Draw() includes both bounds, hence the size less one.
        const uint32_t story = Accessor::ScenarioCondition.begin()[Draw(0, int32_t(Accessor::ScenarioCondition.GetSize()) - 1)].uid;
        const PlayTiming timing = timings[Draw(0, int32_t(std::size(timings)) - 1)];
        done += "\nstory " + std::to_string(story) + " at " + std::to_string(int(timing)) + ":";
        // Cleared before the start; afterwards it could wipe out an end that has already been
        // told.
        isOver = false;
        ScenarioCallbacks callbacks;
        callbacks.end = [this] {
            isOver = true;
            Global::transitionController().FadeIn();  // some end in the dark, for who goes on
        };
        // Nobody else would resume a paused story here, and it would stand still for good.
        callbacks.pause = [] { Global::scenarioPlayer().Resume(); };
        // A failed ASSERT leaves only this method, so callers have to look at HasFailure()
        // themselves.
        ASSERT_TRUE(Global::scenarioPlayer().PlayOnCurrentScene(story, timing, true, callbacks));
    }

    // Puts a finger there, whatever it falls on.
    void Touch(uint64_t element, int frames) {
        // The element is looked up at each touch, and if it is not there the move does nothing.
        // The finger goes to a point of the screen, so whatever covers the element gets the touch.
        const SceneObject* object = UIElementGlobalManager::Instance().GetElement(element).GetSceneObject();
        if (!object) return;
        Input& input = GetInput(play.client->world);
        const Vector2 middle(object->GetWorldMatrix().TransformPoint(object->GetRect().Center()));
        input.FingerDown(0, middle);
        Pass(frames);
        input.FingerUp(0, middle);
        Pass(1);
    }
    // The server answers before each frame, so requests do not pile up during a long hold.
    void Pass(int frames) {
        while (frames-- > 0) {
            play.Reply();
            play.Frame();
        }
    }

    void DoSomething() {
        constexpr std::pair<const char*, uint64_t> places[] = {{"taps", Btn_UIEventMain_BtnToushScreen},
                                                               {"taps", Btn_UIEventMain_BtnToushScreen},
                                                               {"taps", Btn_UIEventMain_BtnToushScreen},
                                                               {"skips", Btn_UIEventMain_BtnSkip},
                                                               {"log", Btn_Textwindow_BtnLog},
                                                               {"returns", Btn_Window_BtnRETURN},
                                                               {"first", Btn_BtnSelectSet_BtnSelect001},
                                                               {"second", Btn_BtnSelectSet_BtnSelect002},
                                                               {"yes", UIElement::CommonDialog::Btn_Dialog_BtnR02},
                                                               {"no", UIElement::CommonDialog::Btn_Dialog_BtnL02}};
        // Ten places and four more numbers make 0 to 13: 0 to 9 touch a place, 10 and 11 wait, 12
        // and 13 go back. Tapping the screen stands in the table three times and so comes up in 3
        // of 14 moves.
        const int what = Draw(0, int(std::size(places)) + 3);
        if (what < int(std::size(places))) {
            done += std::string(" ") + places[what].first;
            // One touch in ten is held for 80 frames, the others for 1 to 4.
            Touch(places[what].second, Draw(0, 9) == 0 ? 80 : Draw(1, 4));
        } else if (what < int(std::size(places)) + 2) {
            done += " waits";
            Pass(Draw(1, 90));
        } else {
            done += " back";
            Input& input = GetInput(play.client->world);
            input.KeyDown(Key::Back);
            Pass(1);
            input.KeyUp(Key::Back);
            Pass(Draw(0, 3));
        }
    }

    // Looks at what stands in front before what lies behind: a dialog, then the log, then the
    // answers, and only then the page. Dialogs get the left button, which says no to skipping, so
    // the story is really read.
    void ReadToTheEnd() {
        const bool ends = play.Until(
            [this] {
                if (isOver) return true;
                if (Global::dialogManger().IsOpenDialog()) Touch(UIElement::CommonDialog::Btn_Dialog_BtnL02, 2);
                else if (play.Shows("What Was Said")) Touch(Btn_Window_BtnRETURN, 2);
                else if (ScenarioSceneScript* scene = Global::scenarioPlayer().sceneScript();
                         scene && scene->IsPlaying() && scene->branch->IsActive())
                    Touch(Btn_BtnSelectSet_BtnSelect001, 2);
                else Touch(Btn_UIEventMain_BtnToushScreen, 2);
                return false;
            },
            6000);
        // Asked for again after the loop, as the scene may be gone by now. A missing page shows as
        // -1 in the message.
        const ScenarioSceneScript* scene = Global::scenarioPlayer().sceneScript();
        const ScenarioInvoker* page = scene && scene->IsPlaying() ? scene->client->GetPage() : nullptr;
        EXPECT_TRUE(ends) << "The story stands still" << (EventSystemController::Instance().Enabled() ? "" : ", input is off")
                          << ", its page at " << (page ? int(page->state) : -1) << ", under the finger "
                          << (FindUnder(play.client->world, {640, 360}) ? FindUnder(play.client->world, {640, 360})->GetPath() : "") << done
                          << "\n"
                          << play.Screen();
    }

    Play play{{"Blank"}};
    bool isOver = false;
    std::string done;
};

}  // namespace

TEST_F(RestlessReader, FindsAllThatTheStoriesName) {
    Connect();
    for (const SCENARIOCONDITION& row : Accessor::ScenarioCondition) {
        ScenarioResourceAnalyzer story;
        // Empty until the analysis answers, so a late answer is not taken for a failed one.
        std::optional<bool> succeeded;
        story.SetData(row.uid);
        story.Analyze(Owner::Nobody(), [&](bool success) { succeeded = success; });
        ASSERT_TRUE(play.Until([&] { return succeeded.has_value(); }));
        EXPECT_TRUE(*succeeded) << row.name.View();
        for (const std::string& name : story.requestAssetNames)
            EXPECT_TRUE(name == "StoryBlack" || AssetMapManager::Instance().ExistsByAssetName(name))
                << row.name.View() << " names " << name;
    }
}

// The tale that uses everything, or what ORVANE_STORY names, page by page.
TEST_F(RestlessReader, ReadsATaleToItsEnd) {
    Connect();
    const char* wanted = std::getenv("ORVANE_STORY");
    const std::string name = wanted ? wanted : "Prologue1";
    const auto story = std::ranges::find(Accessor::ScenarioCondition, name, [](const SCENARIOCONDITION& row) { return row.name.View(); });
    ASSERT_NE(story, Accessor::ScenarioCondition.end());
    ScenarioCallbacks callbacks;
    callbacks.end = [this] { isOver = true; };
    ASSERT_TRUE(Global::scenarioPlayer().PlayOnCurrentScene(story->uid, PlayTiming::Bonding, true, callbacks));
    int pages = 0;
    auto show = [&] { play.Picture(name + std::to_string(++pages)); };
    EXPECT_TRUE(play.Until(
        [&] {
            ScenarioSceneScript* scene = Global::scenarioPlayer().sceneScript();
            // Once the story is over its page is no longer touched.
            ScenarioInvoker* page = !isOver && scene && scene->IsPlaying() ? scene->client->GetPage() : nullptr;
            // No page means either that the story is over or that it is still loading; isOver
            // tells which and ends or prolongs the wait.
            if (!page) return isOver;
            // A page with answers goes on by a choice, not by NextPage(), so this is asked before
            // completeness. A page that is neither complete nor waiting for an answer just gets
            // more frames.
            if (scene->branch->IsActive()) {
                play.Wait(0.3f);
                show();
                scene->branch->Selected(Btn_BtnSelectSet_BtnSelect001);
                play.Wait(0.5f);
            } else if (page->IsComplete()) {
                show();
                scene->client->NextPage();
            }
            return false;
        },
        60 * 200))
        << play.Screen();
    // A story that ended at once would satisfy the wait above, so more than one picture is asked
    // for.
    EXPECT_GT(pages, 1);
}

TEST_F(RestlessReader, IsNeverStuck) {
    Connect();
    ForSeeds(12, 60, [this](uint32_t seed) {
        // One fixture serves all seeds, so the record starts afresh to describe this one alone.
        done.clear();
        Begin();
        // Up to 40 moves; with none drawn, the story is simply read.
        for (int i = Draw(0, 40); i > 0 && !isOver; --i) {
            DoSomething();
            if (Draw(0, 60) == 0) Begin();  // in place of the other one
        }
        // Seeds 0, 6, 12 and so on kill the game in the middle of whatever the moves left, then
        // connect and begin anew.
        if (seed % 6 == 0) {
            play.Restart();
            Global::transitionController().ChangeScene(SCENES::Blank);  // on the title a touch would begin the game
            play.IsAt(SCENES::Blank);
            Connect();
            Begin();
        }
        // If Begin() failed there may be no story to read, and waiting for its end would only hide
        // the first failure.
        if (!HasFailure()) ReadToTheEnd();
        // Lets what is still closing finish before the next seed begins in the same game.
        Pass(60);
    });
}
