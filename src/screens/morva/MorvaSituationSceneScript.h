// Shows one Morva closely (scene 216): one that is there, or the one that a party would become.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoMorvaDetailInfo;
struct NwoRaidDailyBuff;
struct NwoRaidPlateInfo;
namespace Data {
class Character;
}

enum class ExpectationType {
    Quest, Raid, GranWarsIndividual, GranWarsIndividualEntry, GranWarsBrigade, GranWarsBrigadeChangeSet, GranWarsBrigadeEntry, Favorite
};

using MorvaUnits = std::vector<std::shared_ptr<Data::Character>>;  // four of a side; some may be missing

}  // namespace Orvane
