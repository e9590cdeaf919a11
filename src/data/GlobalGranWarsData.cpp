/*
 * Works out from the server's schedules where the guild war stands. UpdateByNotice stores section,
 * period and story flags as of the moment a notice comes, while the queries below it search their
 * lists against the server's clock and store nothing. GetNow relies on GetCurrentPhaseTime for the
 * time left in a fight.
 */
#include "data/GlobalGranWarsData.h"

#include "net/Utility.h"

namespace Orvane::Data {

// The schedule lists the sections in their order; the last that has begun is on.
void GlobalGranWarsData::UpdateByNotice(const Maybe<NwoGranWarsNotice>& notice) {
    // Also the mark that the loop below has found nothing yet. Without a notice it stays, and
    // isEntry keeps its old value.
    section = OutOfTerm;
    isUpdateStatus = true;
    isNew = isFin = false;
    if (!notice.present) {
        period = PeriodNone;
        return;
    }
    isEntry = notice.is_entry_granwars;
    period = PeriodType(notice.period);
    const int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    for (int i = int(notice.period_schedule_list.size()) - 1; i >= 0 && section == OutOfTerm; --i) {
        const NwoGranWarsPeriod& entry = notice.period_schedule_list[size_t(i)];
        // The index in the list is the section. Sections other than Result wait for their
        // interval: a start of 1000 with an interval of 60 counts from 1060.
        const int64_t start = entry.period_start_date + (i == Result ? 0 : entry.period_interval_time);
        if (start <= now) section = GranWarsSection(i);
    }
    isNew = (section == Registrate || section == Fight) && notice.can_viewed_introduction_scenario;
    isFin = section == Result && notice.can_viewed_ending_scenario;
}

// --- The schedule: of entries that overlap, the first holds

static int64_t Time() { return WebNetwork::Utility::NowServerDateTime().seconds; }

GlobalGranWarsData::Now GlobalGranWarsData::GetNow() const {
    const int64_t now = Time();
    for (const NwoGranWarsPeriod& entry : periodScheduleList) {
        if (now < entry.period_start_date || now > entry.period_end_date) continue;
        const auto current = PeriodType(entry.period);
        if (current == PeriodFight) return {current, GetCurrentPhaseTime()};
        return {current, current == PeriodEntry || current == PeriodReward ? entry.period_end_date - now : 0};
    }
    return {};
}

GlobalGranWarsData::PhaseType GlobalGranWarsData::GetRoundPhase(int32_t round, bool isTruth) const {
    const int64_t now = Time();
    for (const NwoGranWarsPhase& entry : phaseScheduleList) {
        if (now < entry.phase_start_date || now > entry.phase_end_date || int64_t(entry.round_number) != round) continue;
        // With a start of 1000 and an interval of 300, time 1100 gives PhaseInterval, or the
        // entry's own phase if `isTruth` is set.
        return isTruth || now >= entry.phase_start_date + entry.phase_interval_time ? PhaseType(entry.phase) : PhaseInterval;
    }
    return PhaseNone;
}

int64_t GlobalGranWarsData::GetCurrentPhaseTime() const {
    const int64_t now = Time();
    for (const NwoGranWarsPhase& entry : phaseScheduleList) {
        if (now < entry.phase_start_date || now > entry.phase_end_date) continue;
        // An entry of another phase does not end the search; a later one that overlaps it may
        // still count.
        if (entry.phase == PhaseFight || entry.phase == PhaseFormation) return entry.phase_end_date - now;
    }
    return 0;
}

void GlobalGranWarsData::ClearBattleData() {
    battleResultData = nullptr;
    beforeTheBattleData = afterTheBattleData = nullptr;
}

}  // namespace Orvane::Data
