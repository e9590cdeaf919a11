// What the Book of Lights gives, and whether it keeps its word.
#include "sample/Summonings.h"
#include "SampleGame.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "debug/SummoningLines.h"
#include "net/api/Gacha.h"
#include "sample/Game.h"
#include "tables/Gacha.h"
#include "tables/Item.h"

using namespace Orvane;

namespace {

struct SampleSummonings : SampleGame {
    static constexpr uint32_t Gems = ITEMNUMERIC::CashPointFree, Medals = ITEMSTACKEXCHANGE::GachaMedal, CourseCoins = 500000010;

    // Puts items straight into the belongings of the last player on the server, without a
    // purchase. What Player::Give reports in gains is dropped.
    void Give(uint32_t item, int64_t num) {
        play.server.Change([=](Sample::Game& game) {
            Sample::Gains gains;
            game.players.back().Give(item, num, gains);
        });
    }
    // Asks for the catalog anew each time, so the offer shows the step and buttons of the moment.
    // The result is a copy, for the catalog ends with this call. An unknown name gives an empty
    // offer without buttons.
    NwoGachaParam Find(std::string_view name) {
        ApiGachaCatalog catalog;
        EXPECT_EQ(Send(catalog), 0);
        for (const NwoGachaParam& offer : catalog.response->replace.gacha_list)
            if (offer.name == name) return offer;
        return {};
    }
    // The button is an index into the offer's button_list, not an id. Each call overwrites result
    // and sent, so a test has to read them before the next draw.
    ApiGachaExecute Draw(const NwoGachaParam& offer, size_t button, int32_t count = 0, uint32_t chosen = 0, bool isLucky = false) {
        ApiGachaExecute draw;
        draw.request = {.schedule_id = offer.schedule_id,
                        .gacha_id = offer.gacha_id,
                        .gacha_button_id = offer.button_list.at(button).gacha_button_id,
                        .is_use_ticket = false,
                        .is_onechance = isLucky,
                        .target_prize_id_list = {},
                        .specify_discharge_id = int32_t(chosen),
                        .count = count};
        draw.onSending = [this](const std::string& json) { sent = json; };
        result = Send(draw);
        return draw;
    }
    int32_t result = 0;
    std::string sent;
};

}  // namespace

// 100,000 draws, and each prize comes as often as the player was told.
TEST_F(SampleSummonings, DrawsByTheRatesThatItShows) {
    const NwoGachaRatioInfo rates = Find("The Book of Lights").button_list.at(0).ratio_list.at(0);
    std::map<uint32_t, int> come;
    constexpr int Draws = 100000;
    for (int i = 0; i < Draws; ++i) {
        const Sample::Drawn drawn = Sample::Draw(rates);
        // The key must match the one given to check below: characters add their rarity there,
        // symbols pass item_id alone, so for a symbol the item and rarity together have to make
        // that id.
        ++come[drawn.item + uint32_t(drawn.rarity)];
    }
    double told = 0;
    auto check = [&](uint32_t key, const std::string& text) {
        const double chance = std::stod(text) / 100, expected = chance * Draws;
        // The margin is about five standard deviations plus 1 for the rounding. A prize told at 2%
        // is expected 2000 times and may stray by 5 * 44.7 + 1, about 225. One that never came
        // counts 0.
        EXPECT_NEAR(come[key], expected, 5 * std::sqrt(expected) + Draws * 0.00001) << key;  // the text is rounded
        told += chance;
    };
    for (const NwoGachaRatioCharacter& prize : rates.character_list)
        check(2100000000 + uint32_t(prize.item_id) + uint32_t(prize.rarelity), prize.ratio_text);
    for (const auto* symbols : {&rates.weapon_symbol_list, &rates.soul_symbol_list})
        for (const NwoGachaRatioSymbol& prize : *symbols) check(uint32_t(prize.item_id), prize.ratio_text);
    // The prizes add up as fractions, the bands below as percents, hence 1 here and 100 there.
    EXPECT_NEAR(told, 1, 0.001);
    double bands = 0;
    for (const auto* kind : {&rates.character, &rates.weapon_symbol, &rates.soul_symbol})
        for (const NwoGachaRatioCategory& band : *kind) bands += std::stod(band.ratio_text);
    EXPECT_DOUBLE_EQ(bands, 100);
}

TEST_F(SampleSummonings, TellsDevelopersTheSameRates) {
    const std::vector<std::string> lines = SummoningLines::ListOffers({Find("The Book of Lights")});
    // Whole lines are compared, tabs included, so another depth in the listing fails just like
    // another rate.
    for (const char* line : {"\t[1]Once", "\t\t\tキャラクタ★5[2%]", "\t\t\tシンボル★5[4%]"})
        EXPECT_TRUE(std::ranges::count(lines, line)) << line;
}

TEST_F(SampleSummonings, KeepsWhatWasDrawnAndPaidForOnce) {
    const int64_t gems = ItemUtility::GetItemCount(Gems),
                  units = Global::localData().characters.Count() + Global::localData().symbols.Count();
    const ApiGachaExecute ten = Draw(Find("The Book of Lights"), 1);
    ASSERT_EQ(result, 0);
    ApiGachaExecute again;  // as if the answer had been lost
    // The recorded JSON of the first draw goes out again. Were it taken for a new draw, 360 gems
    // would be gone and 20 units added; the checks below allow 180 and 10.
    ASSERT_TRUE(again.SetupRetransmission(sent));
    ASSERT_EQ(Send(again), 0);
    EXPECT_EQ(again.response->insert.symbol_list.size(), ten.response->insert.symbol_list.size());
    EXPECT_EQ(ItemUtility::GetItemCount(Gems), gems - 180);
    EXPECT_EQ(ItemUtility::GetItemCount(Medals), 10);
    EXPECT_EQ(Global::localData().characters.Count() + Global::localData().symbols.Count(), units + 10);
    const auto& reply = *ten.response;
    ASSERT_EQ(reply.replace.gacha_result_list.size(), 10u);
    // The tenth prize has to be a character of rarity 4 or more. History lists the newest first,
    // so the same character is entry 0 there.
    EXPECT_EQ(reply.replace.gacha_result_list.back().category, int32_t(ITEMCATEGORY::Character));
    EXPECT_GE(reply.insert.character_list.back().rarelity, 4);
    EXPECT_EQ(reply.replace.bonus_list.at(0).item_id, ITEMNUMERIC::Sulmet);

    ApiGachaHistory history;
    history.request.history_type = GACHAENUMERATION::HistoryTypeNormal;
    ASSERT_EQ(Send(history), 0);
    EXPECT_EQ(history.response->replace.history_count, 10u);
    EXPECT_EQ(history.response->replace.history_list.at(0).rarelity, reply.insert.character_list.back().rarelity);
}

// Some bring a weapon along.
TEST_F(SampleSummonings, RecordsAllThatCame) {
    Clock::StopAt(1'767'225'600 + 14 * 86400 + 3600);
    Give(Gems, 9000);
    const NwoGachaParam light = Find("Light of Law");
    // Counts by the insert lists, not by the results, so that a weapon brought by a character is
    // an arrival of its own and the history has to show both.
    size_t come = 0;
    for (bool isArmed = false; !isArmed;) {
        const auto& reply = *Draw(light, 1).response;
        ASSERT_EQ(result, 0);
        come += reply.insert.character_list.size() + reply.insert.symbol_list.size();
        isArmed = std::ranges::any_of(reply.replace.gacha_result_list,
                                      [](const NwoGachaResult& one) { return one.character_weapon_symbol_id != 0; });
    }
    ApiGachaHistory history;
    history.request.history_type = GACHAENUMERATION::HistoryTypeNormal;
    ASSERT_EQ(Send(history), 0);
    EXPECT_EQ(history.response->replace.history_count, come);
}

TEST_F(SampleSummonings, TakesThreeStepsOnceAndLetsThePlayerChoose) {
    Give(Gems, 1000);
    for (int32_t step = 1; step <= 3; ++step) {
        // Looked up again in each round, for the step moves on with each draw.
        const NwoGachaParam offer = Find("Three Steps");
        ASSERT_EQ(offer.step, step);
        const auto& choices = offer.button_list.at(0).specify_discharge_character_list;
        EXPECT_EQ(choices.empty(), step < 3);
        const uint32_t chosen = choices.empty() ? 0 : uint32_t(choices[0].char_id);
        const ApiGachaExecute ten = Draw(offer, 0, 0, chosen);
        ASSERT_EQ(result, 0);
        EXPECT_EQ(ten.response->replace.gacha_result_list.size(), step < 3 ? 10u : 11u);
        EXPECT_EQ(ten.response->replace.next_gacha_param.present, step < 3);
        if (step < 3) continue;
        EXPECT_EQ(uint32_t(ten.response->insert.character_list.back().char_id), chosen);
        EXPECT_EQ(ten.response->insert.character_list.back().rarelity, 5);
        // Uses the offer from before the last draw: a fresh one has no button left to press, as
        // the check after the loop shows.
        Draw(offer, 0, 0, chosen);
        EXPECT_EQ(result, ApiGachaExecute::ERROR_OUT_OF_TRIM);
    }
    EXPECT_TRUE(Find("Three Steps").button_list.empty());
}

TEST_F(SampleSummonings, EmptiesAChestStepByStep) {
    Give(CourseCoins, 810);
    const NwoGachaParam first = Find("The Course Chest");
    EXPECT_EQ(Draw(first, 1, 10).response->replace.gacha_box_result.next_gacha_button.at(1).total_count, 10);
    auto step = Draw(first, 1, 20).response->replace;  // there are only ten left
    EXPECT_EQ(step.gacha_result_list.size(), 10u);
    EXPECT_EQ(step.gacha_box_result.next_gacha_step, 2);
    EXPECT_EQ(step.gacha_box_result.next_gacha_button.at(0).total_count, 0);
    const auto last = Draw(first, 1, 20).response->replace;
    EXPECT_TRUE(last.gacha_box_result.is_dischage_pickup_item);
    EXPECT_EQ(last.gacha_box_result.next_gacha_box_set_no, 2);
    // The draws brought 10 + 10 + 20 = 40 prizes, and at 20 coins each 810 - 800 = 10 remain.
    // Paying for the 20 asked for in the second draw, not the 10 that came, would take 1000. The
    // 10 left do not buy another.
    EXPECT_EQ(ItemUtility::GetItemCount(CourseCoins), 10);
    EXPECT_EQ(ItemUtility::GetItemCount(ITEMSTACK::PlatinumDoll), 1);
    Draw(first, 0);
    EXPECT_EQ(result, ApiGachaExecute::ERROR_SHOTAGE_TICKET);

    // A knot was among the prizes: for an hour, three summonings have better chances.
    const NwoGachaParam stone = Find("The Book of Lights");
    for (int i = 0; i < 3; ++i) Draw(stone, 0, 0, 0, true);
    EXPECT_EQ(result, 0);
    // Refused for the number of draws, not the hour: nothing in this test sets the clock forward.
    Draw(stone, 0, 0, 0, true);
    EXPECT_EQ(result, ApiGachaExecute::ERROR_ONECHANCE_ENDED);
}

// Who has no room for people may still want the things.
TEST_F(SampleSummonings, OpensAChestOfThingsToAFullHouse) {
    Give(CourseCoins, 800);
    const NwoGachaParam chest = Find("The Course Chest");
    // Clears the first step. The loop then draws one at a time until the character is out, so that
    // only things are left in the chest.
    Draw(chest, 1, 20);
    // One comes out of the second step.
    for (int i = 0; i < 20 && Draw(chest, 0).response->insert.character_list.empty(); ++i) {
    }
    play.server.Change([](Sample::Game& game) {
        constexpr uint32_t Tamsin = 2110000300;
        Sample::Player& mia = game.players.back();
        Sample::Gains gains;
        // Fills exactly the room that is left. After that the chest must still open, while the
        // book, which can bring characters, must refuse.
        mia.Give(Tamsin, mia.GetRoomForUnits(), gains);
    });
    Draw(chest, 0);
    EXPECT_EQ(result, 0);
    Draw(Find("The Book of Lights"), 0);
    EXPECT_EQ(result, ApiGachaExecute::ERROR_CHARACTER_POSSESSION_LIMIT);
}
