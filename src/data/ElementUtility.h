// The numbers of the element rules.
#pragma once

#include "data/Enumerations.h"

namespace Orvane::ElementUtility {

constexpr float ElementAmountMin = 0;
constexpr float ElementAmountMax = 10;
constexpr float ElementAmountMaxVariable = 65535;  // in a parameter: as much as the unit can hold

float ElementAmountDefault();
float EffectRateNormal();
float EffectRateGood();
float EffectRateBad();
float ElementGainOnKillEnemy();
float ElementGainOnOverGLine();
float GetElementGainBonusRateByAttackEffectivity(AttackEffectivity effectivity);

}  // namespace Orvane::ElementUtility
