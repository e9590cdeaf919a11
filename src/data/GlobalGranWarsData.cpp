#include "data/GlobalGranWarsData.h"

#include "net/Utility.h"

namespace Orvane::Data {

// The schedule lists the sections in their order; the last that has begun is on.
void GlobalGranWarsData::UpdateByNotice(const Maybe<NwoGranWarsNotice>& notice) {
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
        const int64_t start = entry.period_start_date + (i == Result ? 0 : entry.period_interval_time);
        if (start <= now) section = GranWarsSection(i);
    }
    isNew = (section == Registrate || section == Fight) && notice.can_viewed_introduction_scenario;
    isFin = section == Result && notice.can_viewed_ending_scenario;
}

void GlobalGranWarsData::ClearBattleData() {
    battleResultData = nullptr;
    beforeTheBattleData = afterTheBattleData = nullptr;
}

}  // namespace Orvane::Data
