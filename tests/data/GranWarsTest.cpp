// The guild war's schedule and its rounds.
#include "data/GlobalGranWarsData.h"
#include "data/GranWarsRoundData.h"
#include "data/PlayerFixture.h"
#include "engine/Clock.h"

using namespace Orvane;
using War = Data::GlobalGranWarsData;

namespace {

struct GranWars : PlayerFixture {
    War war;
    void SetUp() override {
        war.periodScheduleList = {{War::PeriodEntry, 1000, 2000, 0}, {War::PeriodFight, 2000, 5000, 0}};
        war.phaseScheduleList = {{War::PhaseFormation, 1, 2000, 2600, 60}, {War::PhaseFight, 1, 2600, 3200, 60}};
    }
};

}  // namespace

TEST_F(GranWars, PhasesBeginWithAnInterval) {
    struct {
        int64_t time;
        War::PeriodType period;
        int64_t remaining;
        War::PhaseType shown, truth;
    } cases[] = {
        {999, War::PeriodNone, 0, War::PhaseNone, War::PhaseNone},
        {2000, War::PeriodEntry, 0, War::PhaseInterval, War::PhaseFormation},
        {2060, War::PeriodFight, 540, War::PhaseFormation, War::PhaseFormation},
        {2600, War::PeriodFight, 0, War::PhaseFormation, War::PhaseFormation},
        {2601, War::PeriodFight, 599, War::PhaseInterval, War::PhaseFight},
        {5001, War::PeriodNone, 0, War::PhaseNone, War::PhaseNone},
    };
    for (const auto& one : cases) {
        Clock::StopAt(one.time);
        EXPECT_EQ(war.GetNow().period, one.period) << one.time;
        EXPECT_EQ(war.GetNow().remaining, one.remaining) << one.time;
        EXPECT_EQ(war.GetRoundPhase(1, false), one.shown) << one.time;
        EXPECT_EQ(war.GetRoundPhase(1, true), one.truth) << one.time;
        EXPECT_EQ(war.GetRoundPhase(2, true), War::PhaseNone) << one.time;
    }
}

TEST_F(GranWars, GoesOnInAPeriodThatItDoesNotKnow) {
    war.periodScheduleList = {{100'000, 1000, 2000, 0}};
    war.phaseScheduleList = {{100'000, 1, 1000, 2000, 0}};
    Clock::StopAt(1500);
    EXPECT_EQ(war.GetNow().remaining, 0);
    EXPECT_NE(war.GetRoundPhase(1, false), War::PhaseNone);
}

TEST_F(GranWars, ForcesAreAMorvaAndItsParties) {
    GranWarsRoundData round(1, 21);
    List<NwoGranWarsFightMorvaMember> morvas(std::vector<NwoGranWarsFightMorvaMember>(2));
    List<NwoGranWarsFightPartyMember> parties(std::vector<NwoGranWarsFightPartyMember>(3));
    for (uint32_t i = 0; i < 2; ++i) morvas[i].team_member_id = 11 + i;
    for (uint32_t i = 0; i < 3; ++i) {
        parties[i].team_member_id = 21 + i;
        parties[i].force_number = i == 1 ? 2 : 1;
    }
    parties[1].party_remain_point = 3;
    round.SetTeamMorwaData(morvas, morvas);
    round.SetTeamPartyData(parties, parties, 2);

    std::vector<uint32_t> order;
    for (const auto& player : round.GetPlayerListOtherByForceId(true)) order.push_back(player->teamMemberId);
    EXPECT_EQ(order, (std::vector<uint32_t>{11, 21, 23, 12, 22}));
    EXPECT_EQ(round.GetPlayerData(true, 23)->teamNumber, 3);
    EXPECT_TRUE(round.GetPlayerData(true, 21)->isSelf);
    EXPECT_FALSE(round.GetPlayerData(false, 21)->isSelf);
    EXPECT_EQ(round.GetPlayerData(true, 11)->forShowForceNumber(), 2);
    EXPECT_FALSE(round.GetForceAlive(1, true));
    EXPECT_TRUE(round.GetForceAlive(2, true));

    round.ResetAllOwnPartyForceID({{22, 1}});
    EXPECT_FALSE(round.GetForceAlive(2, true));
    EXPECT_TRUE(round.GetForceAlive(2, false));
    round.SetTeamMorwaData(morvas, {});
    EXPECT_TRUE(round.ownMorvaDataList.empty()) << "teams of different sizes show nobody";
}
