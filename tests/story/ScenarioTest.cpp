// Stories of the tests' own, read as players read them.
#include "tables/Scenario.h"
#include "Play.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "assets/sound/SoundManager.h"
#include "battle/BattleSave.h"
#include "core/Global.h"
#include "core/MessageWriter.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Battle.h"
#include "data/Enumerations.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "scenes/CommonDialog.h"
#include "scenes/Event.h"
#include "story/ScenarioClient.h"
#include "story/ScenarioMessageLog.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioSceneScript.h"
#include "story/ScenarioSound.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;
using namespace UIElement::Event;

namespace {

// Writes small stories in place of a real one and plays them by touch or through the story's
// client. A test adds pages, changes fields of their rows and then calls Begin(), which packs rows
// and texts into the files that the game loads; later changes to the rows do not reach those
// files. Page n is row n, because row 0 stays empty. The callbacks append words to heard, so their
// order can be compared as one text. Some tests start further stories themselves and rely on the
// files of an earlier Begin().
constexpr uint32_t Arrival = 2;  // the test's story stands in its place

class ScenarioTest : public testing::Test {
protected:
    ScenarioTest() {
        NwoUserProfile reader;
        reader.name = "Mia";
        GlobalData::Instance().user_profile = reader;
    }

    // Ids count from 1 and are shared by speeches and answers: after six pages the first answer
    // gets 7. The size after the insertion is the id just given.
    int AddText(std::string_view text) {
        texts.emplace(int(texts.size()) + 1, EncodeMessageText(text));
        return int(texts.size());
    }
    // The reference holds only until the next page is added, since the rows may then move in
    // memory.
    SCENARIOEDITORBASE& AddPage(std::string_view text) {
        rows.emplace_back().speechId = AddText(text);
        return rows.back();
    }
    void AddPages(std::initializer_list<std::string_view> pages) {
        for (std::string_view text : pages) AddPage(text);
    }

    // Replaces both files at each call, so a test can change its story and begin again.
    bool Begin(PlayTiming timing = PlayTiming::Bonding) {
        play.assets["Arrival"] = MakeTableFile(rows);
        play.assets["Arrival_ja.msg.bytes"] = WriteMessageFile(texts);
        ScenarioCallbacks callbacks;
        callbacks.begin = [this] { heard += "begin "; };
        callbacks.end = [this] { heard += "end "; };
        callbacks.pause = [this] { heard += "pause "; };
        callbacks.skip = [this] { heard += "skip "; };
        return Global::scenarioPlayer().PlayOnCurrentScene(Arrival, timing, true, callbacks);
    }

    // To be used only while the story's scene exists; the pointer is not checked.
    ScenarioSceneScript& scene() { return *Global::scenarioPlayer().sceneScript(); }
    bool IsOver() { return !Global::scenarioPlayer().isPlayable(); }
    std::string Speech() { return play.Text(TxtLabel_moved_Text01); }
    // Counts the letters already visible, while Speech() and Sees() find the whole text before it
    // has appeared.
    int CountShown() {
        const TextGraphic* text = UIElementGlobalManager::Instance().GetElement(TxtLabel_moved_Text01).GetText();
        return text ? text->visibleCharacters : 0;
    }
    void Tap() { play.Tap(Btn_UIEventMain_BtnToushScreen); }

    // Turns pages until the end, and answers with their texts. A page with answers stands until one is chosen.
    std::string Read(std::string_view answer = "") {
        std::string read;
        const ScenarioInvoker* last = nullptr;
        play.Until(
            [&] {
                // Asked first, since at the end the scene and its page may be gone.
                if (IsOver()) return true;
                ScenarioSceneScript* playing = Global::scenarioPlayer().sceneScript();
                const ScenarioInvoker* page = playing && playing->IsPlaying() ? playing->client->GetPage() : nullptr;
                if (!page || !page->readMessage) return false;  // its text is still to come
                // A page is written down when it differs from the one before, so the many rounds
                // spent on it add its text once.
                if (page != std::exchange(last, page)) read += (read.empty() ? "" : " ") + Speech();
                // The answer is emptied as it is tapped, so it is given once even if the same
                // words are offered again.
                if (!answer.empty() && play.Shows(answer)) play.Tap(std::exchange(answer, ""));
                // Shows the rest of the page at once. A page still waiting for an answer is not
                // complete after that, and is not turned.
                playing->SkipPresentation();
                if (page->IsComplete()) playing->client->NextPage();
                return false;
            },
            3000);
        EXPECT_TRUE(IsOver()) << play.Screen();
        return read;
    }

    Play play{{"Blank"}};
    // One empty row, so that indices here agree with the page numbers that branches name.
    std::vector<SCENARIOEDITORBASE> rows{1};
    std::map<int, std::string> texts;
    std::string heard;
};

}  // namespace

TEST_F(ScenarioTest, AnswersLeadToTheirPagesAndJoinAgain) {
    struct Case {
        const char* answer;
        uint32_t next;
        const char* expected;
    };
    // A branch holds its text, its first and last page, and where to go on. "To A" has page 2
    // alone and 0 as the way on, which leads to 5, behind both branches. "To B" has 3 and 4: a 6
    // leaps over page 5, while a 1 leads on to 5 and not back to the start.
    for (const auto& [answer, next, expected] : {Case{"To A", 6, "1 2 5 6"}, Case{"To B", 6, "1 3 4 6"}, Case{"To B", 1, "1 3 4 5 6"}}) {
        SCOPED_TRACE(expected);
        // The rounds share one fixture, so rows and texts are emptied, or page numbers and text
        // ids would run on.
        rows.assign(1, {});
        texts.clear();
        AddPages({"1", "2", "3", "4", "5", "6"});
        rows[1].branch = {SCENARIOEDITORBASE_BRANCH{AddText("To A"), 2, 2, 0}, SCENARIOEDITORBASE_BRANCH{AddText("To B"), 3, 4, next}};
        ASSERT_TRUE(Begin());
        EXPECT_EQ(Read(answer), expected);
    }
}

TEST_F(ScenarioTest, ThePlayersNameMovesWhatStandsBehindIt) {
    // The bracket must come out as a wide one, so that a name cannot act as markup, and the line
    // break is dropped: three letters remain.
    GlobalData::Instance().user_profile.name = "A<B\n";
    AddPage("$(UserName){ruby small}xy{ruby_end}{wait 60000}z");
    ASSERT_TRUE(Begin());
    play.Sees("A＜Bxy");
    const UIElementObject ruby = UIElementGlobalManager::Instance().GetDuplicateElement(TxtLabel_Text01_Ruby, 0);
    // The small text belongs to x, the fourth letter once the name is filled in. With three
    // letters shown it has to be hidden, with four it appears.
    ASSERT_TRUE(play.Until([&] { return CountShown() == 3; }));
    EXPECT_FALSE(ruby.GetSceneObject()->IsActive());
    play.Until([&] { return CountShown() == 4; });
    EXPECT_TRUE(ruby.GetSceneObject()->IsActive());
    play.Wait(1);
    EXPECT_EQ(CountShown(), 5) << "the rest waits";
    Tap();
    // The tap ends the long wait, and z comes as the sixth letter.
    EXPECT_EQ(CountShown(), 6);
}

TEST_F(ScenarioTest, ALetterComesWithEachFrame) {
    AddPage("One{color FF4040FF}two{color_end}three");
    ASSERT_TRUE(Begin());
    ASSERT_TRUE(play.Until([&] { return CountShown() == 1; }));
    // Three, three and five letters make 11. The marks for colour stand between them and must not
    // cost a frame.
    for (int shown = 2; shown <= 11; ++shown) {
        play.Frame();
        EXPECT_EQ(CountShown(), shown);
    }
}

TEST_F(ScenarioTest, ATapDoesAllThatStandsBetweenTheLetters) {
    AddPage("{wait 900}a{BGM 1}{color FF4040FF}b{color_end}{textwin 9}{face 4 1}{face 1 2}{anim 0 0}c");
    AddPage("next");
    ASSERT_TRUE(Begin());
    play.Sees("abc");
    play.Wait(0.3f);
    // The text is already set, but the wait before its first letter still holds everything back.
    EXPECT_EQ(CountShown(), 0);
    // One tap runs the marks in passing and shows the three letters; it must not turn the page
    // yet.
    Tap();
    EXPECT_EQ(CountShown(), 3);
    play.Wait(0.2f);
    Tap();
    play.Sees("next");
}

TEST_F(ScenarioTest, AHeldFingerRunsThroughThePagesUntilOneHolds) {
    for (int i = 0; i < 30; ++i) AddPage("page " + std::to_string(i));
    // Row 20 is "page 19", because the texts count from 0 and the rows from 1.
    rows[20].action = SCENARIOACTION::Hold;
    ASSERT_TRUE(Begin());
    play.Sees("page 0");
    play.Hold(Btn_UIEventMain_BtnToushScreen, 1.7f);
    // Which page the run has reached is not asked, only that it left the first one and that
    // nothing moves on afterwards.
    const std::string stopped = Speech();
    EXPECT_NE(stopped, "page 0");
    play.Wait(1);
    EXPECT_EQ(Speech(), stopped);
}

TEST_F(ScenarioTest, TheLogKeepsWhatWasSaidAndChosenOnce) {
    AddPages({"<b>First</b>", "\n  \nSecond", "Third", "Fourth"});
    rows[1].nameId = SCENARIOCHARACTERNAME::EP2_Hero;
    rows[2].action = SCENARIOACTION::Narration;
    // The answer leads to page 4 alone and then back to 3, so the third page, the answer and the
    // fourth page come round again.
    rows[3].branch = {SCENARIOEDITORBASE_BRANCH{AddText("Again"), 4, 4, 3}};
    ASSERT_TRUE(Begin());
    auto turn = [&](std::string_view next) {
        // A tap on an unfinished page would only complete its words, so the page must be whole
        // before it is turned.
        play.Until([&] { return scene().client->GetPage()->IsComplete(); });
        Tap();
        play.Sees(next);
    };
    play.Sees("First");
    turn("Second");
    turn("Third");
    play.Tap("Again");
    play.Sees("Fourth");
    turn("Third");
    play.Tap("Again");
    play.SeesNot("Again");
    play.Tap(Btn_Textwindow_BtnLog);
    play.Sees("What Was Said");
    play.Sees("“First”");
    play.Wait(0.5f);
    play.Picture("log");
    const auto& log = scene().messageLog->logData;
    // First, Second, Third, Again and Fourth, in spite of the second round.
    ASSERT_EQ(log.size(), 5u) << "pages and answers that come again are not told twice";
    // The name of this speaker is that of the reader, taken from the profile.
    EXPECT_EQ(log[0].subText, "Mia");
    // The blank lines before the words shrink to a single break.
    EXPECT_EQ(log[1].message, "\nSecond");
    EXPECT_EQ(log[3].message, "Again");
    play.Back();
    play.SeesNot("What Was Said");
    // Opening the log and leaving it by Back must not pause, skip or end the story.
    EXPECT_EQ(heard, "begin ");
}

// Whoever has to choose may want to read again what was said.
TEST_F(ScenarioTest, TheLogOpensBeforeAnAnswerIsGiven) {
    AddPages({"Left or right?", "Right it is."});
    rows[1].branch = {SCENARIOEDITORBASE_BRANCH{AddText("Right"), 2, 2, 0}};
    ASSERT_TRUE(Begin());
    play.Sees("Right");
    play.Tap(Btn_Textwindow_BtnLog);
    play.Sees("What Was Said");
    play.Wait(0.5f);
    // Back has to reach the log; on the story itself it would ask whether to skip.
    play.Back();
    play.SeesNot("What Was Said");
    play.Tap("Right");
    play.Sees("Right it is.");
}

// Where most thumbs rest.
TEST_F(ScenarioTest, ATouchOfTheWordsTurnsThePage) {
    AddPages({"one", "two"});
    ASSERT_TRUE(Begin());
    play.Sees("one");
    ASSERT_TRUE(play.Until([this] { return scene().client->GetPage()->IsComplete(); }));
    const SceneObject* words = UIElementGlobalManager::Instance().GetElement(TxtLabel_moved_Text01).GetSceneObject();
    // The finger goes down on the words instead of being sent to the button for the page, so this
    // fails if the text keeps the touch to itself.
    const Vector2 middle(words->GetWorldMatrix().TransformPoint(words->GetRect().Center()));
    GetInput(play.client->world).FingerDown(0, middle);
    play.Frames(3);
    GetInput(play.client->world).FingerUp(0, middle);
    play.Sees("two");
}

TEST_F(ScenarioTest, NothingIsLeftOfASkippedPage) {
    AddPages({"one", "the second one takes its time"});
    rows[1].voice = SOUNDCUE::BGM_bgm_system_10002;  // long enough
    rows[2].action = SCENARIOACTION::Pause;
    ASSERT_TRUE(Begin(PlayTiming::TutorialSkippable));
    play.Sees("one");
    const auto isComplete = [this] { return scene().client->GetPage() && scene().client->GetPage()->IsComplete(); };
    ASSERT_TRUE(play.Until(isComplete));
    const auto speaks = [this] { return scene().soundPlayer->IsPlaying(ScenarioSound::Category::Voice); };
    // The voice must be heard before the skip, else the silence after it would show nothing.
    ASSERT_TRUE(speaks());
    play.SkipStory();
    ASSERT_TRUE(play.Until([this] { return heard == "begin skip pause "; })) << heard;
    EXPECT_FALSE(speaks()) << "over whatever the story has made room for";
    // Goes on with the page at which the skip stopped.
    Global::scenarioPlayer().Resume();
    play.Sees("the second one");
    // The mark for turning the page belongs to a complete page. This one has just begun, so a
    // visible mark would be left from the page before.
    ASSERT_FALSE(isComplete());
    EXPECT_FALSE(UIElementGlobalManager::Instance().GetElement(AnimGrp_UIEventMain_CurPagefeed001).GetSceneObject()->IsActive());
}

TEST_F(ScenarioTest, SkippingEndsAtAPauseElseAtTheEnd) {
    AddPages({"1", "2", "3", "4"});
    rows[1].branch = {SCENARIOEDITORBASE_BRANCH{AddText("Go on"), 2, 2, 0}};
    rows[3].action = SCENARIOACTION::Pause;
    ASSERT_TRUE(Begin(PlayTiming::EndWave));
    play.Sees("Go on");
    // Back and the button for skipping raise the same question. After a no the answer must still
    // be open, as the next skip starts from it.
    play.Back();
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnL02);  // no
    play.SeesNot("Skip this scene?");
    play.Tap(Btn_UIEventMain_BtnSkip);
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    // The skip passes the open question without an answer and stops at page 3, which asks for a
    // pause.
    ASSERT_TRUE(play.Until([&] { return heard == "begin skip pause "; })) << heard;
    play.SeesNot("Go on");
    Global::scenarioPlayer().Resume();
    play.Sees("3");
    EXPECT_FALSE(play.Shows("Go on"));
    play.Back();
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    ASSERT_TRUE(play.Until([&] { return IsOver(); }));
    // Resuming calls begin again. The second skip finds no further pause and so runs to the end.
    EXPECT_EQ(heard, "begin skip pause begin skip end ");
}

// What the story plays, or ends, is its own.
TEST_F(ScenarioTest, LeavesTheScreenBeneathItsMusic) {
    auto isHeard = [](uint32_t cueUid) {
        const auto music = SoundManager::Instance().GetCurrentBGM();
        return music && music->cueId == cueUid;
    };
    SoundManager::Instance().PlayBGM(SOUNDCUE::BGM_bgm_system_10005);
    AddPage("Listen!").bgm = SOUNDCUE::BGM_bgm_system_10002;
    ASSERT_TRUE(Begin(PlayTiming::BeginWave));
    ASSERT_TRUE(play.Until([&] { return isHeard(SOUNDCUE::BGM_bgm_system_10002); }));
    play.SkipStory();
    EXPECT_TRUE(play.Until([&] { return isHeard(SOUNDCUE::BGM_bgm_system_10005); }));

    // Whoever hurries is through while that still fades.
    play.Wait(1);
    ASSERT_TRUE(Begin(PlayTiming::Bonding));
    Read();
    // Checked after a second and not awaited, so that a fade that finishes late and leaves the
    // wrong piece is caught.
    play.Wait(1);
    EXPECT_TRUE(isHeard(SOUNDCUE::BGM_bgm_system_10005));
}

TEST_F(ScenarioTest, WhoHearsOfTheEndMayAskForTheNext) {
    AddPage("once");
    ASSERT_TRUE(Begin());
    int times = 0;
    // A std::function, because it hands itself on as the next end callback. It refers to itself
    // and to times, so both must outlive the last story.
    std::function<void()> again = [&] {
        if (++times < 3) Global::scenarioPlayer().PlayOnCurrentScene(Arrival, PlayTiming::Bonding, true, {.end = again});
    };
    // Takes the place of the story from Begin(), whose end is not counted. The ends that follow
    // make times 1 and 2, which start another, and then 3, which does not.
    Global::scenarioPlayer().PlayOnCurrentScene(Arrival, PlayTiming::Bonding, true, {.end = again});
    while (times < 3 && !HasFailure()) Read();
    EXPECT_EQ(times, 3);
}

TEST_F(ScenarioTest, GoesWithTheScreenThatItPlaysOver) {
    AddPages({"1", "2"});
    ASSERT_TRUE(Begin());
    play.Sees("1");
    Global::sceneController().UnloadScene(SCENES::Event);
    EXPECT_TRUE(play.Until([&] { return IsOver(); }));
    // The player must let go of the script along with the scene. If it kept the old one, the wait
    // below would be over at once.
    ASSERT_FALSE(Global::scenarioPlayer().sceneScript());
    Global::scenarioPlayer().Load();  // as the next battle does
    ASSERT_TRUE(play.Until([] { return Global::scenarioPlayer().sceneScript(); }));
    play.Wait(1);
    // Loading the scene again must not bring back the story that went with the old one.
    EXPECT_FALSE(scene().IsPlaying());
}

TEST_F(ScenarioTest, OneThatCannotBeReadEndsAfterADialog) {
    AddPage("never seen");
    ASSERT_TRUE(Begin(PlayTiming::ScenarioOnlyInMenu));
    // Replaced before a frame has passed, so the story finds this in place of the table that
    // Begin() wrote.
    play.assets["Arrival"] = "no table";
    play.Sees("An unexpected error has occurred.");
    play.Tap("Close");
    EXPECT_TRUE(play.Until([&] { return IsOver(); })) << play.Screen();
    // The story did not start, so begin is not told, but whoever waits for the end still hears of
    // it.
    EXPECT_EQ(heard, "end ");
    // An unknown story is refused at once by the answer false.
    EXPECT_FALSE(Global::scenarioPlayer().PlayOnCurrentScene(12345, PlayTiming::Bonding));
}

TEST_F(ScenarioTest, HasAScreenOfItsOwnAndLeadsIntoTheBattle) {
    AddPages({"Halt!", "Who goes there?"});
    ASSERT_TRUE(Begin());  // hands out its files
    Read();
    // The skip is noted in the battle and moves the saved state on, so both are set up before the
    // story starts.
    Global::SetBattleData(std::make_shared<Data::Battle>());
    Global::battleSaveData().state = BattleSave::State::ScenarioBeforeBattle;
    ASSERT_TRUE(Global::scenarioPlayer().PlayWithChangeScene(Arrival, PlayTiming::StartQuest, true));
    play.IsAt(SCENES::UnitPlayScenario);
    play.Sees("Halt!");
    play.Tap(Btn_UIEventMain_BtnSkip);
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    EXPECT_TRUE(play.Until([] { return Global::battleSaveData().state == BattleSave::State::ReadyToBattle; }));
    EXPECT_TRUE(Global::battleData()->isScenarioSkipped);
    EXPECT_TRUE(play.Until([] { return Global::sceneController().currentSceneId != SCENES::UnitPlayScenario; }))
        << "on the way to the battle";
}

// Before the first story of somebody's own a card names it, and the dark between the screens lifts for both.
TEST_F(ScenarioTest, SaysWhoseStoryBegins) {
    constexpr uint32_t Mirela = 100002, SisterSpring = 30000201;
    AddPage("My grandmother kept this spring.");
    ASSERT_TRUE(Begin());  // hands out its files
    Read();
    MessageUtility::LoadAfterDownload();
    Data::Temporary& left = *Global::localData().temporary;
    left.currentSelectedBiographyCharacterId = Mirela;
    left.SetCurrentSelectedQuestId(SisterSpring);
    // The quest is given as new, the case in which the card comes before the story.
    Singleton<Data::QuestList>::Instance().ApplyNwoQuestInfo({{.quest_id = SisterSpring, .state = QUESTENUMERATION::StatusNew}});
    ASSERT_TRUE(Global::scenarioPlayer().PlayWithChangeScene(Arrival, PlayTiming::StartQuest, true));
    // Text can be there while the screen is still dark, so the words and the finished fade are
    // asked for in the same moment.
    for (const char* text : {"The Sister Spring", "My grandmother kept this spring."})
        EXPECT_TRUE(play.Until([&] { return play.Shows(text) && Global::transitionController().IsTransitionFadeInFinished(); })) << text;
}

TEST_F(ScenarioTest, TheLastPlaceFadesAway) {
    AddPages({"There", "Here"});
    rows[2].action = SCENARIOACTION::CrossFadeBG;
    ASSERT_TRUE(Begin());
    play.Sees("There");
    play.Wait(1);
    Tap();
    // True while alpha lies between 0.2 and 0.8, so a picture that vanishes at once, from 1 to 0,
    // is not taken for a fade.
    const auto isHalfSeen = [this] {
        const auto* fade = scene().GetObject(Node_Cover_Fade)->Get<CanvasGroup>();
        return fade && fade->GetSceneObject()->IsActive() && std::abs(fade->alpha - 0.5f) < 0.3f;
    };
    EXPECT_TRUE(play.Until(isHalfSeen, 100));
}

// However long somebody has looked at it while it came closer.
TEST_F(ScenarioTest, ThePlaceDoesNotJump) {
    constexpr uint32_t Closer = 15;
    // The long wait keeps the page unfinished, so the first tap completes the words and the second
    // turns the page.
    AddPages({"Look{wait 60000} there", "Next"});
    rows[1].bgAnimation = Closer;
    ASSERT_TRUE(Begin());
    play.Sees("Look");
    // The length of a unit vector after the transformation is the scale as seen, with that of the
    // parents included.
    const auto size = [this] { return scene().GetObject(Img_Cover_Picture)->GetWorldMatrix().TransformVector({1, 0}).Length(); };
    const float before = size();
    play.Wait(10);
    for (const char* touch : {"the rest of the words", "the next page"}) {
        const float now = size();
        EXPECT_GT(now, before * 1.03f);
        Tap();
        play.Frames(2);
        // The picture has grown by more than 3 percent by now, so a fall back to its first size
        // would miss this margin of 1 percent.
        EXPECT_NEAR(size(), now, now * 0.01f) << touch;
    }
}

TEST_F(ScenarioTest, WhoHasSteppedUpStepsBack) {
    constexpr uint32_t Tamsin = 10000, StepUp = 14;
    StartDownloads(play);
    AddPages({"Here", "Closer", "And back"});
    // The same figure stands in the same place on all three pages, and only the second page has it
    // step up.
    for (size_t page : {1, 2, 3})
        rows[page].character[0] = {
            .position = SCENARIOCONSTANT::PositionCenter, .scale = 1, .icon = Tamsin, .animation = page == 2 ? StepUp : 0};
    ASSERT_TRUE(Begin());
    const auto size = [this] { return scene().GetObject(Node_moved_Model)->GetWorldMatrix().TransformVector({1, 0}).Length(); };
    play.Sees("Here");
    play.Wait(1);
    Tap();
    play.Sees("Closer");
    play.Wait(1);
    const float near = size();
    Tap();
    play.Frames(3);
    // Three frames after the turn it must still be nearly as large: it walks back and does not
    // jump. Half a second later it has to be clearly smaller.
    EXPECT_GT(size(), near * 0.93f);
    play.Wait(0.5f);
    EXPECT_LT(size(), near * 0.9f);
}

TEST_F(ScenarioTest, NobodyIsLeftInTheDark) {
    AddPage("From the menu");
    ASSERT_TRUE(Begin());
    Read();
    // No callbacks are handed in, so nobody but the player itself can lift the dark after the end.
    ASSERT_TRUE(Global::scenarioPlayer().PlayOnCurrentScene(Arrival, PlayTiming::ScenarioOnlyInMenu));
    Read();
    EXPECT_TRUE(play.Until([] { return Global::transitionController().IsTransitionFadeInFinished(); }));
}
