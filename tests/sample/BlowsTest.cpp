/*
 * Holds the sample server's reckoned fights against battles and against its own rules. The first
 * test lets the computer play battles between made-up rivals and compares the wins with what
 * GetOdds promises. The others take the blows that GetBlows derives from a fight, a list of own
 * blows and a moment, and check that an earlier moment gives the beginning of the same list and
 * that the fallen neither strike nor are struck.
 */
#include "sample/Blows.h"

#include "../battle/PlayedByComputer.h"
#include "SampleGame.h"
#include "battle/Progress.h"
#include "data/Battle.h"
#include "data/LocalData.h"
#include "sample/Courses.h"
#include "sample/Rivals.h"

using namespace Orvane;
using namespace Sample;

namespace {

bool Wins(const NwoAntParty& attacker, const NwoAntParty& defender) {
    Clock::Advance(1);  // which gives the battle its chance
    Global::SetBattleData(Data::Battle::Ant(1, attacker, defender, 0, 0));
    Battle::BattleRoot battle;
    const auto simulator = Battle::OpenBattle(battle);
    // Stops as soon as the battle no longer asks for a command, or after 30 turns.
    for (int turn = 0; turn < 30 && simulator->state == Battle::StateId::SelectCommand; ++turn) Battle::PlayTurn(battle, *simulator);
    return battle.model->progress->hasPlayerWon;
}

Fight MakeFight() {
    Fight fight{.id = 7, .start = 1000, .end = 9000, .sides = {}};
    // Both sides get the same five strengths, from 9500 for number 1 to 11500 for number 5.
    for (uint32_t number = 1; number <= 5; ++number)
        for (auto& side : fight.sides) side.push_back({.number = number, .strength = 9000 + number * 500});
    return fight;
}

}  // namespace

// The server fights no battles, but whoever fought them all would find the same odds.
TEST_F(SampleGame, BlowsFallAsTheComputersBattlesEnd) {
    constexpr int Pairs = 20;
    double won = 0, expected = 0;
    std::string story;
    for (const int32_t levels : {-160, -60, 0, 60, 160}) {
        int wonHere = 0;
        double expectedHere = 0;
        for (uint32_t pair = 0; pair < Pairs; ++pair) {
            const Person rival = GetPerson(FirstPerson + 100 + pair * 37);
            // The attacker is the person 19 places after the rival, 119 against 100 for the first
            // pair. The same pairs return at each level, so the training makes the difference.
            const NwoAntParty attacker = MakeRivalParty(Train(GetPerson(FirstPerson + 119 + pair * 37), levels)),
                              defender = MakeRivalParty(rival);
            wonHere += Wins(attacker, defender);
            // Odds are in thousandths: 650 adds 0.65 of a win.
            expectedHere += GetOdds(attacker.strength_value, defender.strength_value) / 1000.0;
        }
        story += std::to_string(levels) + ": " + std::to_string(wonHere) + " won, " + std::to_string(expectedHere) + " expected\n";
        // Luck may shift 6 of 20 battles here, but 12 of all 100 below.
        EXPECT_NEAR(wonHere, expectedHere, Pairs * 0.3) << story;
        won += wonHere;
        expected += expectedHere;
    }
    EXPECT_NEAR(won, expected, 12) << story;
    if (std::getenv("ORVANE_EVENING")) std::printf("%s", story.c_str());
}

TEST(SampleBlows, AreTheSameForWhoeverLooksLater) {
    const Fight fight = MakeFight();
    const std::vector<Blow> all = GetBlows(fight, {}, fight.end);
    ASSERT_GE(all.size(), 5u);
    const std::vector<Blow> half = GetBlows(fight, {}, all[all.size() / 2].time);
    // The moment asked for is included: of 11 blows, the one at index 5 is the sixth, and six come
    // back.
    ASSERT_EQ(half.size(), all.size() / 2 + 1);
    for (size_t i = 0; i < half.size(); ++i) {
        EXPECT_EQ(all[i].time, half[i].time);
        EXPECT_EQ(all[i].damage, half[i].damage);
    }
}

TEST(SampleBlows, ComeFromNobodyWhoHasFallen) {
    Fight fight = MakeFight();
    const std::vector<Blow> before = GetBlows(fight, {}, fight.end);
    // The first striker of side 1 becomes the victim, as a blow of its own is known to be due.
    const auto late = std::ranges::find(before, 1, &Blow::side);
    ASSERT_NE(late, before.end());
    const uint32_t victim = late->striker;
    fight.sides[0].push_back({.number = 99, .strength = 20000, .strikes = 0});
    const Blow own{.time = fight.start, .side = 0, .striker = 99, .target = victim, .damage = 5000};
    std::map<std::pair<int32_t, uint32_t>, int32_t> health;
    for (const Blow& blow : GetBlows(fight, {own}, fight.end)) {
        // Whoever is named for the first time starts with full health; the reference lets the
        // lines below subtract from it.
        auto left = [&](int32_t side, uint32_t number) -> int32_t& { return health.try_emplace({side, number}, FullHealth).first->second; };
        EXPECT_GT(left(blow.side, blow.striker), 0) << blow.time;
        EXPECT_GT(left(1 - blow.side, blow.target), 0) << blow.time;
        left(blow.side, blow.striker) -= blow.cost;
        left(1 - blow.side, blow.target) -= blow.damage;
        EXPECT_GE(left(1 - blow.side, blow.target), 0);
        // A blow takes no more than is left, and it fells exactly when nothing remains.
        EXPECT_EQ(left(1 - blow.side, blow.target) == 0, blow.fells);
        EXPECT_FALSE(blow.side == 1 && blow.striker == victim);
    }
}
