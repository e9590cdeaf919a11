/*
 * Plays short timelines and checks the order in which their clips are entered, left and stopped.
 * Each Says clip adds its text to heard on entering, the text and a full stop on leaving, and an
 * exclamation mark on stopping. The director is driven either by the world's frames or by SetTime.
 * As heard is shared by the tests, it has to be cleared before each play.
 */
#include "engine/Timeline.h"

#include "engine/World.h"

namespace Orvane {
namespace {

std::string heard;

struct Says : TimelineClip {
    explicit Says(const ActionWords& words) : text(words.Text()) {
        // std::invalid_argument is not a std::runtime_error, so ReadTimeline must turn it into one
        // for the last test to hold.
        if (text.empty()) throw std::invalid_argument("it says nothing");
    }
    void OnEnter() override { heard += text; }
    void OnLeave() override { heard += text + "."; }
    void OnStop() override { heard += "!"; }
    std::string text;
};
struct Destroys : TimelineClip {
    void OnEnter() override { director->GetSceneObject()->Destroy(); }
};
constexpr TimelineClipKind kinds[] = {{"Says", MakeTimelineClip<Says>}, {"Destroys", MakeTimelineClip<Destroys>}};

struct TimelineTest : testing::Test {
    World world;
    SceneObject& object = world.OpenScene("Stage").AddRoot("Timeline");

    TimelineDirector& Play(std::string_view text) {
        heard.clear();
        auto& director = object.Add<TimelineDirector>(std::make_shared<const Timeline>(ReadTimeline(text, kinds)));
        director.Play();
        return director;
    }
    void Run(int frames, float seconds = 0.1f) {
        for (int i = 0; i < frames; ++i) world.Frame(seconds);
    }
};

TEST_F(TimelineTest, ClipsComeInTheirTimeAndNoneIsLost) {
    auto& director =
        Play("timeline 1\nA\n  0 Says a\n  0.52 to 0.55 Says b\n  B\n    0.53 to 0.56 Says c\nQuiet muted\n  0 Says q\n  D\n    0 Says d");
    Run(1);
    EXPECT_EQ(heard, "a");
    Run(6);
    // The frame from 0.5 to 0.6 passes over b and c whole, so each is entered and left within it.
    EXPECT_EQ(heard, "abb.cc.") << "shorter than a frame";
    director.Pause();
    Run(3);
    // Pausing leaves the clip that is running, and playing on enters it again.
    EXPECT_EQ(heard, "abb.cc.a.");
    director.Play();
    Run(10);
    // The end leaves a, then stops a, b and c once each; the muted q and d hear nothing, d because
    // its parent group is muted.
    EXPECT_EQ(heard, "abb.cc.a.aa.!!!");
    EXPECT_FALSE(director.IsPlaying());
    EXPECT_EQ(director.GetTime(), 1);
}

TEST_F(TimelineTest, OnePlayChoosesItsGroupsAndItsClock) {
    heard.clear();
    auto& director = object.Add<TimelineDirector>(
        std::make_shared<const Timeline>(ReadTimeline("timeline 2\nA\n  0 Says a\nB muted\n  1 Says b", kinds)));
    // These override what the text says: A is silenced and B, muted there, is heard.
    director.mutes = {{"A", true}, {"B", false}};
    director.holdsAtEnd = director.isManual = true;
    director.Play();
    Run(30);
    EXPECT_EQ(heard, "");
    // Past the end of 2 seconds, but holdsAtEnd keeps b entered and the director playing.
    director.SetTime(5);
    EXPECT_EQ(heard, "b");
    EXPECT_TRUE(director.IsPlaying());
    director.SetTime(0.5);
    EXPECT_EQ(heard, "bb.");
    director.SetTime(1.5);
    object.Destroy();
    EXPECT_EQ(heard, "bb.bb.!") << "whoever is destroyed within a clip still ends it";
}

TEST_F(TimelineTest, AClipMayEndItsOwnTimeline) {
    Play("timeline 1\nA\n  0 Says a\n  0 Destroys\n  0 Says b");
    Run(3);
    // The second clip ends everything at once: a is left, and both Says clips are stopped although
    // b was never entered.
    EXPECT_EQ(heard, "aa.!!");
}

TEST_F(TimelineTest, SaysWhichLineIsDamaged) {
    for (const char* text :
         {"", "A\n  0 Says a", "timeline x", "timeline 1\n0 Says a", "timeline 1\nA\n  0 Says", "timeline 1\nA\n  0 Sings a",
          "timeline 1\nA\n  0 Says a, syze 2", "timeline 1\nA\n  1 Says a", "timeline 1\nA\n  0.5 to 0.5 Says a",
          "timeline 1\nA\n  0 to 2 Says a", "timeline 1\nA loud", "timeline 1\n    A"})
        EXPECT_THROW(ReadTimeline(text, kinds), std::runtime_error) << text;
}

}  // namespace
}  // namespace Orvane
