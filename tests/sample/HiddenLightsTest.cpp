/*
 * Sends up to 600 draw requests to the sample server, turns each reply into the data that the
 * lights are built from, and compares each light with the rarity of its prizes. The loop ends
 * early once a hidden and an announced rainbow have both turned up; the two flags are checked
 * after it.
 */
#include "SampleGame.h"
#include "net/api/Gacha.h"
#include "sample/Game.h"
#include "screens/gacha/GachaLights.h"
#include "screens/gacha/GachaUtility.h"
#include "tables/Item.h"

using namespace Orvane;

// Sometimes nobody expects somebody of the highest kind until the light comes down.
TEST_F(SampleGame, ALightMayHoldMoreThanItTells) {
    bool isSurprise = false, isAnnounced = false;
    constexpr int32_t Book = 3, Ten = 2;
    for (int draws = 0; draws < 600 && !(isSurprise && isAnnounced); ++draws) {
        play.server.Change([](Sample::Game& game) {
            Sample::Player& mia = game.players.back();
            Sample::Gains gains;
            // The currency is topped up before each request and the lists are cut back, so that
            // what earlier rounds drew doesn't pile up.
            mia.Give(ITEMNUMERIC::CashPointFree, 180, gains);
            mia.state.char_list.resize(1);
            mia.state.symbol_list.clear();
        });
        ApiGachaExecute ten;
        ten.request = {.schedule_id = 20000002, .gacha_id = Book, .gacha_button_id = Ten, .target_prize_id_list = {}};
        ASSERT_EQ(Send(ten), 0);
        const auto& reply = *ten.response;
        GachaData draw;
        draw.gachaResults = GachaUtility::ConvertToResultDatas(reply.replace.gacha_result_list, reply.insert, reply.update.item_list);
        draw.productionType = reply.replace.type_production;
        draw.bookType = reply.replace.type_book;
        draw.bookColor = reply.replace.type_book_color;
        const GachaLights shown(draw);
        for (size_t i = 0; i < shown.lights.size(); ++i) {
            const bool isRarest =
                std::ranges::any_of(draw.gachaResults[i].prizes, [](const PrizeData& prize) { return prize.rarity() >= 5; });
            EXPECT_EQ(shown.lights[i].falling == GachaLights::Rainbow, isRarest);  // in the end it tells the truth
            // The order of the enumerators matters here: a light that falls with a greater value
            // than it flew with has held something back.
            isSurprise |= shown.lights[i].flying < shown.lights[i].falling;
            isAnnounced |= shown.lights[i].flying == GachaLights::Rainbow;
        }
    }
    EXPECT_TRUE(isAnnounced);
    EXPECT_TRUE(isSurprise);
}
