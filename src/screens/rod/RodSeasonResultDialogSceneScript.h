// How the guild league's seasons have ended for the player's guild.
#pragma once

#include "data/DataRod.h"
#include "engine/Object.h"

namespace Orvane {

class RodSeasonResultDialogSceneScript {
public:
    static void OpenSeasonResultDialog(std::vector<Data::DataRodSeasonBattleResult> results, Owner owner = Owner::Nobody(), std::function<void()> onClosed = {});
};

}  // namespace Orvane
