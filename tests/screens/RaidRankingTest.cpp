// The ranking of a raid, with more people than the sample game has.
#include "scenes/RaidRanking.h"
#include "Play.h"
#include "core/Global.h"
#include "core/Json.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/api/Raid.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::RaidRanking;

namespace {

// Drives the ranking screen with scripted replies in place of the sample server's own. The
// constructor comes home, fills in a running event, hooks the two ranking requests and then opens
// the screen, so each test starts with the first page on view. Further pages are made on demand,
// and their offsets are noted for the tests to compare. Names carry the rank, which lets a test
// tell from the text alone which rows are visible.
struct RaidRankingScreen : testing::Test {
    Play play{{"Blank"}};
    std::vector<int32_t> offsets;

    // Makes consecutive ranks that start just behind the given one: Places(190, 30) gives 191 to
    // 220.
    static List<NwoRaidRankingInfo> Places(int32_t after, int32_t count) {
        List<NwoRaidRankingInfo> places(std::vector<NwoRaidRankingInfo>{});
        for (int32_t rank = after + 1; rank <= after + count; ++rank) {
            NwoRaidRankingInfo& place = places.emplace_back();
            place.profile_id = uint32_t(rank);
            place.score_rank = rank;
            place.score_point = 100000 - rank;
            place.friend_profile.present = true;
            place.friend_profile.name = "Player " + std::to_string(rank);
            place.friend_profile.avator_character_id = 10000300;
        }
        return places;
    }
    template <class Replace>
    static std::pair<int, std::string> Reply(const Replace& replace) {
        return {200, R"({"result_code":"0","replace":)" + JsonMapper::ToJson(replace) + "}"};
    }

    RaidRankingScreen() {
        play.ComeHome();
        const uint32_t self = GlobalData::Instance().user_data.profile_id;
        GlobalData::Instance().raid_event_info.present = true;
        GlobalData::Instance().raid_event_info.event_id = 7;
        // The greatest signed 32-bit number, so that the event does not end during a test.
        GlobalData::Instance().raid_event_info.end_date = 0x7fffffff;
        play.server.interrupt = [this, self](const std::string& path,
                                             const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (path == "/api/raid/ranking") {
                ApiRaidRanking::Replace reply;
                reply.suppression_score = 1234;
                reply.my_suppression_rank = 205;
                reply.suppression_ranking = reply.creator_ranking = Places(0, 20);
                // The creators' list around the player stays empty, which is what makes "Around
                // You" fail there.
                reply.around_me_suppression_ranking = Places(190, 30);
                // The list starts at 191, so index 14 is rank 205, the same as my_suppression_rank
                // above.
                reply.around_me_suppression_ranking[14].profile_id = self;
                return Reply(reply);
            }
            if (path != "/api/raid/offsetranking") return std::nullopt;
            const auto request = JsonMapper::ToObject<ApiRaidOffsetranking::Request>(body).value();
            offsets.push_back(request.ranking_offset);
            // An offset counts the places already shown: 20 asks for ranks 21 to 40. The reply
            // fills just the list of the type that was asked for.
            ApiRaidOffsetranking::Replace reply;
            (request.ranking_type == MORVAENUMERATION::MorvaRankingTypeCreator ? reply.creator_ranking : reply.suppression_ranking) =
                Places(request.ranking_offset, 20);
            return Reply(reply);
        };
        play.GoTo(SCENES::RaidRanking);
        play.Wait(1);
    }
    // The hook writes to offsets, which is destroyed before play, so it has to be gone before the
    // members are.
    ~RaidRankingScreen() override { play.server.interrupt = {}; }
    void ScrollDown() {
        play.Drag(ScrRect_List_ScrollView, {0, 300});
        play.Reply();
        play.Wait(0.5f);
    }
};

}  // namespace

TEST_F(RaidRankingScreen, GrowsWhileThePlayerReads) {
    play.Picture("ranking");
    play.Sees("Player 1");
    play.Sees("1,234 pt");
    play.Sees("Rank 205");
    bool isNextSeen = false;
    // The limit of 60 drags ends the test even if the list stops growing.
    for (int i = 0; i < 60 && !play.Shows("Player 100"); ++i) {
        ScrollDown();
        // Player 21 is the first row of the second page and may scroll out again, so one sighting
        // is remembered.
        isNextSeen |= play.Shows("Player 21");
        if (offsets.size() == 1) {
            // The closing quote keeps "Player 1" from matching Player 10 to 19.
            EXPECT_FALSE(play.Shows("Player 1\"")) << "the view keeps its place\n" << play.Screen();
        }
    }
    play.Sees("Player 100");
    EXPECT_TRUE(isNextSeen) << "whose row had nobody when it came";
    play.Picture("ranking-end");
    // Scrolling on at the end must ask for nothing more. The first 20 and four pages of 20 make
    // 100, though the scripted replies would go on.
    for (int i = 0; i < 3; ++i) ScrollDown();
    EXPECT_EQ(offsets, (std::vector<int32_t>{20, 40, 60, 80}));
}

TEST_F(RaidRankingScreen, ShowsTheTopToThoseWhoHaveNoPlace) {
    play.Tap("Around You");
    play.Wait(0.5f);
    play.Sees("Player 205");
    // The list around the player begins at 191, so its absence shows that the view has moved to
    // the player's own row.
    play.SeesNot("Player 191");
    play.Picture("ranking-own");
    play.Tap(Tog_ViewL_BtnMrvPoint);
    play.Wait(0.5f);
    play.Sees("Player 1");
    play.Sees("Morva Score");
    // In this ranking the player has no place: a message comes instead, and the top stays on view
    // behind it.
    play.Tap("Around You");
    play.Sees("You have no points as a Morva yet.");
    play.Wait(0.5f);
    play.Picture("ranking-none");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Sees("Player 1");
    play.Tap("Champions");
    play.Wait(0.5f);
    play.Sees("Season ");
    play.Picture("ranking-champions");
}

TEST_F(RaidRankingScreen, FillsScreensOfAnyShape) {
    for (const Vector2 size : {Vector2{1024, 768}, {2400, 1080}}) {
        // Leaving for another scene makes the ranking open anew with the changed size.
        play.GoTo(SCENES::RaidRecord);
        auto& screen = GetScreen(play.client->world);
        screen.size = size;
        screen.safeArea = {0, 0, size.x, size.y};
        play.GoTo(SCENES::RaidRanking);
        play.Tap("Around You");
        play.Wait(0.5f);
        play.Picture("ranking-" + std::to_string(int(size.x)));
        // 1024 is less than 768 * 1.5 = 1152, so the squarer screen must show ranks 205 to 210;
        // 2400 is more than 1620, so the wide one need show no further than 207.
        for (int rank = 205; rank <= (size.x < size.y * 1.5f ? 210 : 207); ++rank)
            EXPECT_TRUE(play.Shows("Player " + std::to_string(rank))) << rank;
    }
}

// As when it is moved to one half of the desktop.
TEST_F(RaidRankingScreen, FillsAWindowThatTakesAnotherShape) {
    GetScreen(play.client->world).size = {960, 1080};
    play.Sees("Player 12");
    ScrollDown();
    play.SeesNot("Player 1\"");
    // The shape changes while the list is scrolled down, and the new layout must not throw it back
    // to the top.
    GetScreen(play.client->world).size = {800, 1280};
    play.Wait(0.5f);
    EXPECT_FALSE(play.Shows("Player 1\"")) << "the view keeps its place\n" << play.Screen();
}
