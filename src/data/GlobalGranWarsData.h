// What the screens of the guild war share with its battles.
#pragma once

#include "net/records/GranWars.h"

namespace Orvane::Data {

struct GlobalGranWarsData {
    int32_t currentSeletedRound = 0;               // from 1
    Maybe<NwoGranWarsEffectData> battleResultData;  // of the last battle; the map plays it on return
};

}  // namespace Orvane::Data
