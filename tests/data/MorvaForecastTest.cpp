/*
 * Checks the forecast of what a core made from two sides of units and a leader will be worth, and
 * the rank given to such values. The fixture fills small tables with round numbers, so that each
 * expected figure can be worked out by hand. A forecast adds the core's growth, read at a level
 * drawn from the units, to what the units bring, then gives a lowest and a highest outcome. The
 * raid's daily buff and the stage rank come in as optional extras.
 */
#include "data/MorvaForecast.h"

#include "PlayerFixture.h"
#include "data/Character.h"
#include "data/MorvaDailyBuff.h"
#include "net/records/Raid.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/System.h"

using namespace Orvane;
using namespace Orvane::Data;

class MorvaForecasts : public PlayerFixture {
protected:
    MorvaForecasts() {
        SetRows(Accessor::Character, {{.uid = 10000101, .morva_type = 5, .element = 1}, {.uid = 10000201, .morva_type = 6}});
        // Core 1 has growthId 1, which has rows below. Core 3, the one core of type 6, has
        // growthId 2, which has none.
        SetRows(Accessor::MorvaCore, {{.uid = 1, .morva_type = 5, .core_type = 1, .growthId = 1, .rare = 1},
                                      {.uid = 2, .morva_type = 5, .core_type = 1, .growthId = 2},
                                      {.uid = 3, .morva_type = 6, .core_type = 1, .growthId = 2, .rare = 1}});
        SetRows(Accessor::MorvaCoreGrowth,
                {{}, {.patternID = 1, .hp = 100, .attack = 10, .level = 10}, {.patternID = 1, .hp = 200, .attack = 20, .level = 20}});
        // With factors of one and RandMin 1 the lowest forecast is the plain sum, which keeps the
        // expected numbers readable.
        SetRows(
            Accessor::MorvaCorrectionParam,
            std::vector(6, MORVACORRECTIONPARAM{
                               .baseParamA = 1, .baseParamB = 1, .baseParamC = 1, .ParamB = 1, .ParamC = 1, .RandMin = 1, .RandMax = 2}));
        SetRows(Accessor::MorvaStageRank, {{.uid = 2, .createRankCorrection = 1}});
    }
    static MorvaUnits Side(int32_t level, int32_t hp) {
        auto unit = std::make_shared<Character>();
        unit->uid = 10000101;
        unit->level = level;
        unit->hpMax = hp;
        unit->attack = 100;
        return {unit, nullptr};
    }
    using Values = MorvaForecast::Values;
    // Members are initialised before the constructor's body, so this is built while the base
    // fixture's Character rows still stand.
    const Character leader{10000101, 1, 1, 0};
};

TEST_F(MorvaForecasts, FollowFromTheCoreAndTheParty) {
    MorvaForecast forecast(Side(60, 1000), Side(60, 2000), leader);
    // The levels add up to 120, and an eighth of that is core level 15, worth 150 hp and 15
    // attack. So hp is 1000 + 2000 + 150 and attack 100 + 100 + 15; the last two places give each
    // side's hp plus 150.
    EXPECT_EQ(forecast.lowest, (Values{3150, 215, 0, 0, 0, 1150, 2150}));
    EXPECT_EQ(forecast.highest, (Values{12600, 860, 0, 0, 0, 4600, 8600}));

    // A level times 8 on one unit gives that core level. Outside the rows at 10 and 20 the growth
    // keeps its 10 hp a level, and an empty party counts as level 1.
    auto growthAt = [&](int32_t level) { return MorvaForecast(Side(level * 8, 0), {}, leader).lowest[MorvaForecast::Hp]; };
    EXPECT_EQ(growthAt(5), 50);
    EXPECT_EQ(growthAt(10), 100);
    EXPECT_EQ(growthAt(30), 300);
    EXPECT_EQ(MorvaForecast({}, {}, leader).lowest[MorvaForecast::Hp], 10);
    EXPECT_EQ(MorvaForecast(Side(60, 1000), {}, Character(10000201, 1, 1, 0)).highest, Values{});
}

TEST_F(MorvaForecasts, CountTheRaidsBuffAndTheStageRank) {
    NwoRaidDailyBuff buff{.element = 1, .detail_list = {{.param = 2, .coefficient = 30}}};
    // The buff adds 30 percent to the units' 200 attack but nothing to the core's 15; the
    // correction of stage rank 2 then doubles the sum.
    EXPECT_EQ(MorvaForecast(Side(60, 0), Side(60, 0), leader, &buff, 2).lowest[MorvaForecast::Attack], 2 * (15 + 260));
    buff.element = 2;
    EXPECT_EQ(MorvaForecast(Side(60, 0), Side(60, 0), leader, &buff, 2).lowest[MorvaForecast::Attack], 2 * (15 + 200));
}

TEST_F(MorvaForecasts, FavourAnElementOrElseAnArmy) {
    namespace Buff = MorvaDailyBuff;
    const Character& fire = leader;
    NwoRaidDailyBuff buff{.army = uint32_t(fire.armyId()), .element = 2, .detail_list = {{.param = 6, .coefficient = 50}}};
    // A buff that names an element goes by that alone, even when its army matches. The army counts
    // once the element is 0.
    EXPECT_FALSE(Buff::IsSubjectedEffect(&buff, fire));
    EXPECT_FALSE(Buff::GetSubjectedArmy(&buff));
    buff.element = 0;
    EXPECT_TRUE(Buff::IsSubjectedEffect(&buff, fire));
    EXPECT_FALSE(Buff::IsSubjectedEffect(&buff, StatusType::Attack));
    buff.detail_list.clear();
    EXPECT_FALSE(Buff::IsSubjectedEffect(&buff, fire)) << "it gives nothing";
    EXPECT_FALSE(Buff::IsSubjectedEffect(nullptr, fire));
}

TEST_F(MorvaForecasts, AreRankedByTheFirstRowThatTheyReach) {
    SetRows(Accessor::Constant, {{CONSTANT::RankCalculateHpStatusDenominator, 2000}, {CONSTANT::RankCalculateHpOffsetValue, 0}});
    SetRows(Accessor::MorvaConstant, {{6000, 1000}, {6001, 1000}});
    // The higher rank has to stand first: 1200 hp would reach the row of 120 as well. With these
    // constants 60 attack counts as 120 hp.
    SetRows(Accessor::MorvaRank, {{.uid = 9, .mainCoreConditionsHP = 1200, .rank = 9}, {.uid = 4, .mainCoreConditionsHP = 120, .rank = 4}});
    EXPECT_EQ(GetMorvaRank({1200}), 9);
    EXPECT_EQ(GetMorvaRank({1199, 0, 0, 99999}), 4);
    EXPECT_EQ(GetMorvaRank({0, 60}), 4);
    EXPECT_EQ(GetMorvaRank({}), MORVAENUMERATION::MorvaRank_D);

    SetRows(Accessor::Constant, {{CONSTANT::RankCalculateHpStatusDenominator, 1000}, {CONSTANT::RankCalculateHpOffsetValue, 0}});
    SetRows(Accessor::MorvaConstant, {{6000, 1500}, {6001, 1000}});
    SetRows(Accessor::MorvaRank,
            {{.uid = 2, .mainCoreConditionsHP = 100, .subCoreConditionsHP = 100, .coreConditionsParameter = 600, .rank = 2}});
    EXPECT_EQ(GetMorvaRank({100, 600, 600, 0, 600, 100, 100}), 2) << "just what it asks for";
}
