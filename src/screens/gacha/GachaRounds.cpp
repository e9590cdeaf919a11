/*
 * Turns a round number of a stepped offer into the schedule that serves it, by walking step_dict
 * in its order and adding up how many rounds each schedule lasts. GetRound builds on that to say
 * which steps to show and how far they are done.
 */
#include "screens/gacha/GachaRounds.h"

#include "tables/Accessor.h"
#include "tables/Gacha.h"

namespace Orvane::GachaRounds {

static uint32_t ToSchedule(const std::string& key) {
    uint32_t id = 0;
    std::from_chars(key.data(), key.data() + key.size(), id);
    return id;
}
static int32_t CountRounds(uint32_t schedule) { return RowOrEmpty(Accessor::GachaSchedule, schedule).round; }

int32_t GetRoundMax(const NwoGachaStepInfo& steps) {
    int32_t rounds = 0;
    for (const auto& [key, list] : steps.step_dict) {
        if (key.empty()) continue;
        const int32_t own = CountRounds(ToSchedule(key));
        if (own == 0) return Endless;
        rounds += own;
    }
    return rounds;
}

uint32_t GetScheduleID(const NwoGachaStepInfo& steps, int32_t round) {
    uint32_t schedule = 0;
    int32_t rounds = 0;
    for (const auto& [key, list] : steps.step_dict) {
        schedule = ToSchedule(key);
        const int32_t own = CountRounds(schedule);
        // With schedules of 2, 3 and 0 rounds, round 2 stops at the first, round 4 at the second
        // (2 + 3 >= 4), and round 6 or later at the third, whose 0 ends the walk.
        if (own == 0 || (rounds += own) >= round) break;
    }
    return schedule;
}

bool IsLoopRound(const NwoGachaStepInfo& steps, int32_t round) {
    return round >= 1 && round <= GetRoundMax(steps) && CountRounds(GetScheduleID(steps, round)) == 0;
}

Round GetRound(const NwoGachaParam& gacha, int32_t round) {
    constexpr int32_t AllOver = 99;
    const NwoGachaStepInfo& info = gacha.step_info;
    const bool isOwn = round == gacha.round_count;
    // An earlier round that falls to the endless schedule is shown like the present one, with its
    // steps as far as they are done now.
    const bool isCurrent = isOwn || (round < gacha.round_count && IsLoopRound(info, round));
    const uint32_t schedule = isOwn ? uint32_t(gacha.schedule_id) : GetScheduleID(info, round);
    return {info.step_dict.Find(std::to_string(schedule)), isCurrent ? gacha.step : round < gacha.round_count ? AllOver : 0, isCurrent};
}

}  // namespace Orvane::GachaRounds
