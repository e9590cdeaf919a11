// The guild war as its screens and battles share it.
#pragma once

#include "net/records/GranWars.h"

namespace Orvane {

struct GranWarsPlayerData;

namespace Data {

struct GlobalGranWarsData {
    enum GranWarsSection : int32_t { Unassign = -1, Registrate, Fight, Result, OutOfTerm };
    enum PeriodType : int32_t { PeriodUndefine = -1, PeriodNone, PeriodEntry, PeriodFight, PeriodReward, PeriodInterval = 999 };
    enum PhaseType : int32_t { PhaseNone, PhaseFormation, PhaseFight, PhaseResult, PhaseInterval = 999 };

    // The calendar. The menu leads to the war in any period but none.
    PeriodType period = PeriodNone;
    GranWarsSection section = Registrate;
    bool isEntry = false;         // the player's guild takes part
    bool isNew = false;           // the opening story may be seen
    bool isFin = false;           // the closing one
    bool isUpdateStatus = false;  // it must be fetched anew
    void UpdateByNotice(const Maybe<NwoGranWarsNotice>& notice);

    // As the lobby has heard it. Both run on while screens are open, so everyone asks at every use.
    List<NwoGranWarsPeriod> periodScheduleList;
    List<NwoGranWarsPhase> phaseScheduleList;
    struct Now {
        PeriodType period = PeriodNone;
        int64_t remaining = 0;  // seconds: of the period, or of the phase while they fight
    };
    Now GetNow() const;
    // A phase begins with an interval, in which the round is between two of them; `isTruth` looks through it.
    PhaseType GetRoundPhase(int32_t round, bool isTruth) const;
    int64_t GetCurrentPhaseTime() const;  // seconds that are left to place people or to fight

    // What the screens have chosen. A visit to a round keeps the phase in which it began.
    int32_t currentSeletedRound = 0;  // from 1
    PhaseType currentSeletedRoundPhases = PhaseNone;
    PhaseType GetCurrentRoundPhase() const { return currentSeletedRound >= 1 ? currentSeletedRoundPhases : PhaseNone; }
    void SetCurrentRoundAndPhase(int32_t round, PhaseType phase) {
        currentSeletedRound = round;
        currentSeletedRoundPhases = phase;
    }
    uint32_t selfTeamMemberId = 0;
    uint32_t guildPartyMaximumNumberofpeople = 0, guildMorwaMaximumNumberofpeople = 0;
    bool isUseingWatch = false;  // another team's war
    uint32_t watchingTeamId = 0;
    bool isFromGransTransition = false;  // to the guild's screens, which clear it

    // The last battle. The map plays on return what it changed.
    uint32_t attackTeamId = 0, attackTeamMemberId = 0;
    Maybe<NwoGranWarsEffectData> battleResultData;
    std::shared_ptr<GranWarsPlayerData> beforeTheBattleData, afterTheBattleData;
    void ClearBattleData();
};

}  // namespace Data
}  // namespace Orvane
