// A round of the guild war (scene 172): the map, on which both teams stand and strike, and their people.
#pragma once

#include "screens/granwars/GranWarsFightUIData.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

enum class GranWarsFightPageType {
    Map, TeamList, BothList, PartyContent, MorvaInfo,
    // Laid over them.
    DecideAttack, CardInDialog, GranSkill,
};

class GranWarsFightSceneScript : public PagedScreen<GranWarsFightPageType> {
public:
    GranWarsFightUIData uiData;
};

}  // namespace Orvane
