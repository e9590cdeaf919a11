/*
 * Reads the numbers of the element rules from the battle constants, anew on each call.
 */
#include "data/ElementUtility.h"

#include "tables/Accessor.h"
#include "tables/Battle.h"

namespace Orvane::ElementUtility {
namespace {
// Rates are stored in thousandths, so 1500 becomes 1.5.
float Rate(uint32_t constant) { return float(Accessor::BattleConstant[constant].value) / 1000.0f; }
}  // namespace

// This is an amount, not a rate, so it is not divided.
float ElementAmountDefault() { return float(Accessor::BattleConstant[BATTLECONSTANT::ElementAmountDefault].value); }
float EffectRateNormal() { return Rate(BATTLECONSTANT::ElementEffectRateNormal); }
float EffectRateGood() { return Rate(BATTLECONSTANT::ElementEffectRateGood); }
float EffectRateBad() { return Rate(BATTLECONSTANT::ElementEffectRateBad); }
float ElementGainOnKillEnemy() { return Rate(BATTLECONSTANT::ElementGainOnKillEnemy); }
float ElementGainOnOverGLine() { return Rate(BATTLECONSTANT::ElementGainOnOverGLine); }

float GetElementGainBonusRateByAttackEffectivity(AttackEffectivity effectivity) {
    switch (effectivity) {
        case AttackEffectivity::Weak: return Rate(BATTLECONSTANT::ElementGainBonusOnAttackEffectivityWeak);
        // The stored value changes its sign here: 200 gives -0.2. Normal attacks get 0.
        case AttackEffectivity::Resist: return -Rate(BATTLECONSTANT::ElementGainBonusOnAttackEffectivityResist);
        default: return 0;
    }
}

}  // namespace Orvane::ElementUtility
