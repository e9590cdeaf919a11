// An offer in steps goes in rounds. Its schedules follow one another, each for as many rounds as its row says; one without a
// number serves every later round.
#pragma once

#include "net/records/Gacha.h"

namespace Orvane::GachaRounds {

constexpr int32_t Endless = std::numeric_limits<int32_t>::max();

int32_t GetRoundMax(const NwoGachaStepInfo& steps);
uint32_t GetScheduleID(const NwoGachaStepInfo& steps, int32_t round);  // the last one when the rounds run out
bool IsLoopRound(const NwoGachaStepInfo& steps, int32_t round);

// What a round shows: its steps, how many of them are over, and which comes next (0: none).
struct Round {
    const List<NwoGachaStepBase>* steps = nullptr;  // none: there is nothing to show
    int32_t next = 0;
    bool isCurrent = false;
};
Round GetRound(const NwoGachaParam& gacha, int32_t round);

}  // namespace Orvane::GachaRounds
