// The titles of chapters, films and the prologue: each ends and says so, whatever is missing.
#include "Play.h"
#include "StartDownloads.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/MessageUtility.h"
#include "scenes/CommonDialog.h"
#include "story/ChapterTitleSceneScript.h"
#include "story/MoviePlayer.h"
#include "story/PrologueSceneScript.h"
#include "story/ScenarioPlayer.h"
#include "tables/Accessor.h"
#include "tables/QuestMap.h"
#include "tables/Scenario.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/event/EventSystemController.h"

using namespace Orvane;

namespace {

// Shows chapter titles, preview films, the prologue and a story with a film, and checks that each
// comes to its end and leaves input or music as it should. Callbacks raise counters, so a test can
// tell an end that was told once from one told twice or not at all. Press() holds a finger at one
// point for the given frames and runs one more after lifting it, so that the release is noticed as
// well.
void Press(Play& play, int frames) {
    GetInput(play.client->world).FingerDown(0, {640, 360});
    play.Frames(frames);
    GetInput(play.client->world).FingerUp(0, {640, 360});
    play.Frames(1);
}

}  // namespace

TEST(ChapterTitle, ComesAndGoesByItselfOrByATouch) {
    Play play({"Blank"});
    int episode = 0;
    for (const auto show : {ChapterTitleSceneScript::ShowChapterTitleScene, ChapterTitleEpisodeTwoSceneScript::ShowChapterTitleScene}) {
        int started = 0, finished = 0;
        // The callbacks refer to the counters of this round, so a title must be over before the
        // round ends.
        auto begin = [&] { show(QUESTCHAPTER::EP2Chapter1, Owner::Nobody(), [&] { ++started; }, [&] { ++finished; }); };
        begin();
        play.Sees("The Night Traveller");
        play.Wait(2.6f);
        play.Picture("title" + std::to_string(++episode));
        EXPECT_TRUE(play.Until([&] { return finished == 1; }));
        EXPECT_TRUE(EventSystemController::Instance().Enabled());
        begin();
        ASSERT_TRUE(play.Until([&] { return started == 2; }));
        Press(play, 30);
        EXPECT_EQ(finished, 1) << "in the first second a touch does nothing";
        // The first touch took 31 frames; with these 35 it makes 66, a little over a second at 60
        // frames a second, and from then on touches count.
        play.Frames(35);
        Press(play, 3);
        // A second touch while the title leaves must not end it again: the count below is 2, not
        // 3.
        Press(play, 3);
        play.Frames(4);
        EXPECT_EQ(finished, 2);
    }
}

TEST(PreviewMovie, ReturnsToTheScreenBeneath) {
    Play play({"Blank"});
    StartDownloads(play);
    auto isShown = [] { return Global::sceneController().IsLoadComplete(SCENES::PreviewMovie, false); };
    auto isGone = [&] { return !isShown(); };
    MoviePlayer::Instance().PlaySubScene(MOVIE::Pv1_0002_001);
    ASSERT_TRUE(play.Until(isShown));
    play.Wait(1.5f);
    play.Picture("film");
    Press(play, 3);
    play.Sees("Skip this scene?");
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnL02);
    play.SeesNot("Skip this scene?");
    EXPECT_TRUE(play.Until(isGone)) << "it goes on to its end";
    MoviePlayer::Instance().PlaySubScene(MOVIE::Pv1_0003_001);
    // Waits for the loading first, since isGone is true before the scene has even begun to come
    // and would prove nothing.
    EXPECT_TRUE(play.Until([] { return Global::sceneController().IsLoading(SCENES::PreviewMovie); }));
    EXPECT_TRUE(play.Until(isGone)) << "there is no such film";
    EXPECT_TRUE(EventSystemController::Instance().Enabled());
}

TEST(Prologue, TellsOnceThatItHasEnded) {
    Play play({"Blank"});
    Global::sceneController().LoadSceneAdditive(SCENES::Prologue);
    PrologueSceneScript* scene = nullptr;
    // The scene loads over several frames, so the script is looked for again until it is there,
    // and the pointer is kept from then on.
    ASSERT_TRUE(play.Until([&] { return (scene = Global::sceneController().FindSceneBase<PrologueSceneScript>(SCENES::Prologue)); }));
    int finished = 0;
    scene->PlayTimeline(Owner::Nobody(), [&] { ++finished; });
    play.Sees("Eight suns went over the Highlands");
    play.Wait(2);
    play.Picture("prologue1");
    play.Sees("somebody lit a lamp");
    play.Wait(3.5f);
    play.Picture("prologue2");
    EXPECT_TRUE(play.Until([&] { return finished == 1; }));
    // An end that is reported again finds its callback already used up.
    scene->OnFinishedTimeline();
    EXPECT_EQ(finished, 1);
    // Once told, the prologue does not play again: the new callback runs within the call, before a
    // frame has passed.
    scene->PlayTimeline(Owner::Nobody(), [&] { ++finished; });
    EXPECT_EQ(finished, 2);
}

// It silences the music, and the next screen asks for the same piece.
TEST(StoryFilm, LeavesNoSilenceBehind) {
    Play play;
    play.ComeHome();
    StartDownloads(play);
    play.Tap("QUEST");
    play.IsAt(SCENES::Quest);
    // Music that is missing or in any state but Started counts as silence.
    const auto isHeard = [] {
        const auto music = SoundManager::Instance().GetCurrentBGM();
        return music && music->state == Sound::PlayInfo::State::Started;
    };
    // Without music to begin with, the silence awaited below would show nothing.
    ASSERT_TRUE(play.Until(isHeard));
    const auto story =
        std::ranges::find(Accessor::ScenarioCondition, "CountingSuns", [](const SCENARIOCONDITION& row) { return row.name.View(); });
    ASSERT_NE(story, Accessor::ScenarioCondition.end());
    ASSERT_TRUE(Global::scenarioPlayer().PlayWithChangeScene(story->uid, PlayTiming::SpecialQuestOpening));
    play.IsAt(SCENES::UnitPlayScenario);
    ASSERT_TRUE(play.Until([&] { return !isHeard(); }));
    play.SkipStory();
    play.IsAt(SCENES::Quest);
    EXPECT_TRUE(play.Until(isHeard));
}
