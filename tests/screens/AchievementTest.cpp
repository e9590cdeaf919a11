// Achievements: their list, what they bring, and the pop-up that tells of progress.
#include "net/api/Achievement.h"
#include "Play.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/AchievementProgressManager.h"
#include "data/ItemUtility.h"
#include "net/api/Present.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "scenes/Achievement.h"
#include "scenes/AchievementProgress.h"
#include "screens/achievement/AchievementUtility.h"
#include "screens/achievement/AchievementVoice.h"
#include "tables/Accessor.h"
#include "tables/Achievement.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;
using namespace UIElement::Achievement;

namespace {

// Plays through the achievement screen against a server whose answers the tests write themselves.
// A test fills the list of what the server tells, calls Enter, which installs the answers and
// opens the screen, then taps and compares what the server was asked. The list is read anew at
// each request, so changing it midway changes the next answer. The later tests leave the screen
// aside and check the voice that answers a reward and the pop-up that reports progress.
constexpr uint32_t ThreeQuests = 100001, DailyQuest = 100002, Crossroads = 200001;

NwoAchievement Tell(uint32_t id, uint32_t state, uint32_t progress = 1, uint32_t threshold = 1) {
    NwoAchievement told;
    told.achievement_id = id;
    told.state = state;
    told.progress = progress;
    told.threshold = threshold;
    // Just a completed achievement counts as new, so one in progress or already received is not
    // expected among the confirmed.
    told.is_new = state == AchievementData::Completed;
    return told;
}

// Stands in for the server's side of achievements. Enter replaces four answers, which read from
// and write to the members here, so the fixture must outlive the game's requests. What a test
// wants told has to be set before Enter, unless it means to change a later answer.
struct AchievementScreen : testing::Test {
    Play play{{"Blank"}};
    std::vector<NwoAchievement> told;                // the server's
    // One entry for each request, so a bulk receipt is a single list of ids and not several lists.
    std::vector<std::vector<uint32_t>> received;     // each time
    // Overwritten by each request. A check that finds two ids here therefore shows that both came
    // in the same one.
    std::vector<uint32_t> confirmed;
    // Any value but zero makes single receipts fail with it. The refusal is thrown before anything
    // is noted, so received stays as it was.
    int32_t refusal = 0;

    void Enter() {
        play.ComeHome();
        play.server.Change([this](Sample::Game& game) {
            game.On<ApiAchievementCurrentinfo>([this](auto*, auto& reply) {
                reply.replace.present = true;
                reply.replace.achievement_list = told;
                reply.replace.copper_trophy = 7;
            });
            // Takes any reply, since single and bulk receipts are different types with the same
            // fields. The handlers copy it because they are called long after Enter has returned.
            auto receive = [](uint32_t id, auto& reply) {
                reply.update.present = reply.replace.present = true;
                reply.update.achievement_list.push_back(Tell(id, AchievementData::Received));
                reply.update.copper_trophy = 8;
            };
            game.On<ApiAchievementReceived>([=, this](auto*, const auto& request, auto& reply) {
                if (refusal) throw Sample::Refusal{refusal, Sample::LeftToCaller, "Too late."};
                received.push_back({request.achievement_id});
                receive(request.achievement_id, reply);
                reply.replace.reward_item_list = {Sample::MakeItem(Sample::Coins, 1000)};
            });
            game.On<ApiAchievementBulkreceived>([=, this](auto*, const auto& request, auto& reply) {
                received.push_back(request.achievement_ids);
                for (uint32_t id : request.achievement_ids) receive(id, reply);
                // Two entries of the same thing, 1000 and 500, which the screen has to add up to
                // 1,500.
                reply.replace.daily_reward_item_list = {Sample::MakeItem(Sample::Coins, 1000), Sample::MakeItem(Sample::Coins, 500)};
            });
            game.On<ApiAchievementConfirmed>([this](auto*, const auto& request, auto&) { confirmed = request.achievement_ids; });
        });
        play.GoTo(SCENES::Achievement);
    }
    void Look(const std::string& name) {
        play.Wait(0.8f);
        play.Picture(name);
    }
};

}  // namespace

TEST(Achievements, LeadToWhereTheyAreDone) {
    Play play({"Agreement"});
    play.server.beginning = Sample::Server::Beginning::Veteran;
    play.ComeHome();
    play.GoTo(SCENES::Achievement);
    // The entry is further down the list, so the panel is pulled before the tap.
    play.Drag(Btn_Content_PanelSet, {0, 200}, 0);
    play.Wait(1);
    play.Tap("Feed the Zenbel.");
    play.IsAt(SCENES::ZenbelRoom);
}

TEST_F(AchievementScreen, AreReceivedAllAtOnceAlsoFromTabsThatNobodyOpened) {
    told = {Tell(DailyQuest, AchievementData::Received), Tell(ThreeQuests, AchievementData::Completed),
            Tell(Crossroads, AchievementData::Completed)};
    Enter();
    play.Sees("Clear three quests.");
    Look("achievements");
    play.Tap(Btn_MainFrame_Btnall);
    play.Sees("1,500");  // each thing once, with all that came of it
    Look("achievements-received");
    // The daily quest was told as received already and is left out. The other two sit in different
    // tabs, one of which was not opened, and still go in one request.
    EXPECT_EQ(received, std::vector<std::vector<uint32_t>>({{ThreeQuests, Crossroads}}));
    play.Tap("Close");
    // The answers have marked both as received, so a second press finds nothing and says so. No
    // further request is expected.
    play.Tap(Btn_MainFrame_Btnall);
    play.Sees("There are no rewards to receive.");
    play.Tap("Close");
    play.Back();
    play.IsAt(SCENES::Home);
    EXPECT_TRUE(confirmed.empty());  // what was new has been received, or never seen
}

TEST_F(AchievementScreen, AreNewUntilTheyHaveBeenSeen) {
    told = {Tell(ThreeQuests, AchievementData::Completed), Tell(Crossroads, AchievementData::Completed),
            Tell(DailyQuest, AchievementData::InProgress, 0, 3)};
    Enter();
    play.Sees("0/3");
    play.Tap("Limited");
    play.Sees("There are no achievements.");
    play.Tap("Close");
    play.Tap("Lifetime");
    play.Sees("Reach the crossroads.");
    EXPECT_EQ(play.Text(TxtLabel_TrophySetBronze_TextNun), "7");
    Look("achievements-lifetime");
    play.Back();
    play.IsAt(SCENES::Home);
    EXPECT_EQ(confirmed, (std::vector{ThreeQuests, Crossroads}));
}

// Where they don't belong, not even for a moment.
TEST_F(AchievementScreen, ShowTrophiesBesideThoseOfALifetime) {
    constexpr uint32_t Weekly = 300001;
    // The frame is moved out of the picture and not removed, so its position tells whether it can
    // be seen.
    const auto isSeen = [] {
        return UIElementGlobalManager::Instance().GetElement(AnimGrp_uiPerformance01_AllTrophyFrame).GetSceneObject()->GetPosition().x > 0;
    };
    told = {Tell(ThreeQuests, AchievementData::Completed), Tell(Weekly, AchievementData::Completed)};
    Enter();
    play.Tap("Lifetime");
    play.Wait(0.5f);
    EXPECT_TRUE(isSeen());
    play.Tap("Daily");
    play.Wait(0.5f);
    // No wait follows, unlike after the other tabs: the frame must be gone at once, even if it
    // would slide away later.
    play.Tap("Limited");
    EXPECT_FALSE(isSeen());
}

TEST_F(AchievementScreen, AreAskedForAgainWhenARewardCameTooLate) {
    told = {Tell(ThreeQuests, AchievementData::Completed)};
    refusal = ApiAchievementReceived::ERROR_RECEIPT_TIME_LIMIT_EXCEEDED;
    Enter();
    play.Tap("Take");
    play.Sees("Too late.");
    // Set while the refusal is still on show. Closing it asks for the list again, and that answer
    // must already hold the new content.
    told = {Tell(DailyQuest, AchievementData::InProgress, 0, 1)};
    play.Tap("Close");
    play.Sees("Clear a daily quest.");
    play.SeesNot("Clear three quests.");
}

TEST_F(AchievementScreen, OpenWhereThereAreAny) {
    // The daily tab would be empty, so the screen has to open on the lifetime one without a tap.
    told = {Tell(Crossroads, AchievementData::Completed)};
    Enter();
    play.Sees("Reach the crossroads.");
    play.Sees("Lifetime Achievements");
}

TEST_F(AchievementScreen, OpenWithNothingWhereTheServerDoesNotAnswer) {
    play.ComeHome();
    // Returning nothing lets the server answer as usual. The one path picked out gets an error
    // code, and after it is confirmed the screen still opens, though empty.
    play.server.interrupt = [](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/achievement/currentinfo") return std::nullopt;
        return std::pair(200, R"({"result_code": "77"})");
    };
    Global::transitionController().ChangeScene(SCENES::Achievement);
    play.Tap("Confirm");
    play.IsAt(SCENES::Achievement);
    play.Sees("There are no achievements.");
}

TEST_F(AchievementScreen, AreAnsweredByTheVoiceThatMattersMost) {
    AchievementVoice voice;
    const auto voices = [](uint32_t row) { return Accessor::AchievementReceivedVoice[row].voice; };
    using Row = ACHIEVEMENTRECEIVEDVOICE;
    voice.Play({{ThreeQuests, Crossroads}}, true);
    EXPECT_EQ(voice.GetLastCue(), voices(Row::PermanentlyCopper));  // before that of a day's
    voice.Play({{ThreeQuests}, true}, true);
    EXPECT_EQ(voice.GetLastCue(), voices(Row::DailyComplete));
    // The same rewards as before, whose voice has just been heard, so another one must be chosen.
    voice.Play({{ThreeQuests}, true}, false);
    EXPECT_NE(voice.GetLastCue(), voices(Row::DailyComplete));  // never twice in a row
    const uint32_t last = voice.GetLastCue();
    // Neither id is a known achievement, so nothing is said and the last cue stays.
    voice.Play({{0, 77}}, true);
    EXPECT_EQ(voice.GetLastCue(), last);
}

TEST_F(AchievementScreen, ArePoppedUpOneAfterAnotherAlsoThoseThatComeMeanwhile) {
    namespace Popup = UIElement::AchievementProgress;
    play.ComeHome();
    auto& progress = Global::achievementProgressManager();
    // Passed with the completed one first, yet the one in progress is expected on show before it.
    progress.ShowAchievementProgress(
        {Tell(Crossroads, AchievementData::Completed, 10, 10), Tell(ThreeQuests, AchievementData::InProgress, 1, 3)});
    play.Sees("Clear three quests.");
    EXPECT_EQ(play.Text(Popup::TxtLabel_TextSet_TextNum), "1/3");
    play.Wait(0.5f);
    play.Picture("achievement-progress");
    play.Sees("Reach the crossroads.");
    play.Sees("Achieved!");
    play.Wait(0.5f);
    play.Picture("achievement-achieved");
    play.SeesNot("Reach the crossroads.");
    // The same achievement twice in one call: each step is shown by itself, 1/3 and then 2/3, and
    // the two are not merged.
    progress.ShowAchievementProgress(
        {Tell(ThreeQuests, AchievementData::InProgress, 1, 3), Tell(ThreeQuests, AchievementData::InProgress, 2, 3)});  // while it goes
    play.Sees("1/3");
    play.Sees("2/3");
    play.SeesNot("Clear three quests.");
}

// The server tells of it with whatever it answers next.
TEST_F(AchievementScreen, TellOfADeed) {
    play.ComeHome();
    play.server.Change([](Sample::Game& game) {
        game.On<ApiPresentList>([](Sample::Player* player, ApiPresentList::Response& reply) {
            reply.replace.present = true;
            // Three clears reach the threshold at once, while a request about presents is being
            // answered. The pop-up must appear though that answer's own content has nothing to do
            // with achievements.
            Sample::Count(*player, ACHIEVEMENTCATEGORY::QuestClear, 0, 3);
        });
    });
    play.GoTo(SCENES::PresentBox);
    play.Sees("Clear three quests.");
    play.Sees("Achieved!");
}
