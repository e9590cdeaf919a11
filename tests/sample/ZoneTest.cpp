// Most players do not live at Greenwich.
#include "InZone.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/MessageUtility.h"
#include "net/Utility.h"
#include "net/api/Zenbel.h"
#include "sample/Game.h"
#include "sample/People.h"
#include "sample/SampleGame.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/zenbel/ZenbelRoomSceneScript.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// Runs each test once east and once west of Greenwich, to show that the client and the sample
// server agree whatever the local time is. The zone is a member of the fixture, so it is set
// before a test's body starts and holds until the test ends. Each test then stops the clock at a
// fixed Unix time, lets the game run, and compares the client's view with the server's: food in a
// bowl, the time on a message, gems after a draw.
struct Zones : testing::TestWithParam<const char*> {
    InZone zone{GetParam()};
};
// In this notation the sign counts westward: JST-9 is nine hours ahead of Greenwich, EST5 five
// hours behind.
INSTANTIATE_TEST_SUITE_P(EastAndWest, Zones, testing::Values("JST-9", "EST5"));

}  // namespace

TEST_P(Zones, ZenbelEatAsTheServerSays) {
    Clock::StopAt(1'800'259'200);
    Play play({"Blank"});
    play.ComeHome();
    play.GoTo(SCENES::ZenbelRoom);
    const ZenbelRoom& room = Global::sceneController().FindSceneBase<ZenbelRoomSceneScript>(SCENES::ZenbelRoom)->room;
    Clock::Advance(3600);
    play.Wait(2);
    ApiZenbelGetroominfo api;
    ASSERT_EQ(Send(play, api), 0);
    // The ten units allow for the seconds spent waiting and asking. A slip of a single hour would
    // show, as even one Zenbel eats 3600 in that time.
    EXPECT_NEAR(room.GetBowl().food, float(api.response->replace.zenbel_room.auto_growth_meter), 10);
}

// Else what they say would count as read, or never.
TEST_P(Zones, OthersSpeakWhenThePlayerHearsThem) {
    Clock::StopAt(1'800'259'200);
    Play play({"Loading"});
    play.SignIn();
    play.server.Change([](Sample::Game& game) {
        const Sample::Player& mia = game.players.front();
        Sample::Say(game.server.chat, "G1", Sample::FirstPerson, Sample::Now(), "Good morning.");
        const std::string said = game.server.chat.Answer(R"([{"action":"get","account":")" + mia.GetChatAccount() + R"(","password":")" +
                                                         mia.chatPassword + R"(","query":{"path":"chats/messages/G1"}}])");
        // The time is written without a zone, so a message stamped with local time would be nine
        // or five hours off and not be found.
        const std::string now = WebNetwork::Utility::FromUnixTime(WebNetwork::Utility::NowServerUnixTime()).ToString("yyyy-MM-ddTHH:mm:ss");
        EXPECT_NE(said.find(now), said.npos) << "not at " << now << ": " << said;
    });
}

// After a kill.
TEST_P(Zones, ADrawIsShownIfItWasPaidFor) {
    constexpr int32_t Stone = 3;
    Clock::StopAt(1'767'830'400);
    Play play;
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) { mia.Give(Sample::FreePoints, 700, gains); };
    play.ComeHome();
    StartDownloads(play);
    MessageUtility::LoadAfterDownload();
    play.KeepAccount();
    // Counts what the server holds, since the client may not have heard of the payment.
    auto countGems = [&] {
        int64_t gems = 0;
        play.server.Change([&](Sample::Game& game) { gems = game.players.back().CountGems(); });
        return gems;
    };
    const std::string path = "/api/gacha/execute";
    for (bool arrives : {true, false}) {
        SCOPED_TRACE(arrives ? "the answer is lost" : "the request is lost");
        GachaRoot::ChangeGachaScene(Stone, SCENES::Home, false);
        play.IsAt(SCENES::GachaSelect);
        const int64_t gems = countGems();
        std::atomic<bool> isAsked{false};
        // The assignment in the condition notes that the draw was asked for, and yields true so
        // that the answer is dropped. Other paths fail the first comparison and go through.
        play.server.loses = [&](const std::string& asked) { return asked == path && (isAsked = true); };
        if (!arrives)
            play.server.interrupt = [&](const std::string& asked, const std::string&) {
                // An answer of 500 is given in the server's place, so the draw is never carried
                // out or charged.
                return asked == path && (isAsked = true) ? std::optional(std::pair(500, std::string())) : std::nullopt;
            };
        play.Tap("Summon ×10");
        play.Tap("Confirm");
        ASSERT_TRUE(play.Until([&] { return isAsked.load(); }));
        // Both hooks are taken away before the restart, or the new run's requests would be caught
        // as well.
        play.server.loses = {};
        play.server.interrupt = {};
        play.Restart();
        play.StartGame();
        if (arrives) play.Tap("OK");  // the size of the download
        bool isSkipped = false;
        EXPECT_TRUE(play.Until([&] {
            const uint32_t scene = Global::sceneController().currentSceneId;
            // Until calls this again and again. The flag is set when a tap succeeds, so that the
            // staging is skipped once.
            if (!isSkipped && scene == SCENES::GachaStaging && play.Shows("Skip")) isSkipped = play.Tap("Skip");
            return scene == SCENES::GachaResult || scene == SCENES::Home;
        }));
        EXPECT_EQ(Global::sceneController().currentSceneId, uint32_t(arrives ? SCENES::GachaResult : SCENES::Home));
        // The draw costs 180. It is gone when just the answer was lost, and the result is then
        // shown after the restart; a lost request costs nothing and leads home.
        EXPECT_EQ(countGems(), gems - (arrives ? 180 : 0));
        play.Wait(6);
        Clock::Advance(600);
    }
}
