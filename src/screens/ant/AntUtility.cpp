#include "screens/ant/AntUtility.h"

#include "core/Global.h"
#include "data/PlayerStatus.h"
#include "engine/Log.h"
#include "net/Utility.h"

namespace Orvane {

int32_t AntUtility::GetAntServerBoostEffect() {
    constexpr int32_t AntBoost = 3, CoinGain = 6;
    const Data::PlayerStatus* status = Global::playerStatus();
    if (!status) return 0;
    const int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    for (const NwoBoostInfo& boost : status->boostInfoList) {
        if (boost.boost_category != AntBoost || boost.end_date <= now) continue;
        for (const NwoBoostEffect& effect : boost.boost_effect_list)
            if (effect.boost_effect_category == CoinGain) return effect.magnification;
    }
    return 0;
}

void AntUtility::OpenStrengthDetailDialog(const Data::Party&) { Pending("tells of what a party's strength is made"); }

}  // namespace Orvane
