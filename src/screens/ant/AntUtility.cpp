#include "screens/ant/AntUtility.h"

#include "core/Global.h"
#include "data/DataUtility.h"
#include "data/Party.h"
#include "data/PlayerStatus.h"
#include "net/Utility.h"
#include "screens/ant/StrengthDetailDialogSceneScript.h"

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

void AntUtility::OpenStrengthDetailDialog(const Data::Party& party) {
    const DataUtility::PartyStrength parts = DataUtility::GetDetailedStrengthFromParty(party, false);
    StrengthDetailDialogSceneScript::OpenStrengthDetailDialog({.characterStrength = parts.character + parts.characterAntBoost + parts.characterMorvaBoost,
                                                               .symbolStrength = parts.symbol + parts.symbolAntBoost + parts.symbolMorvaBoost,
                                                               .symbolStrengthAntBoost = parts.symbolAntBoost,
                                                               .symbolStrengthMorvaBoost = parts.symbolMorvaBoost,
                                                               .zenbelStrength = party.zenbelStrengthValue(),
                                                               .specialStrength = parts.special});
}

}  // namespace Orvane
