#include "screens/rod/RodSeasonResultDialogSceneScript.h"

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

void RodSeasonResultDialogSceneScript::OpenSeasonResultDialog(std::vector<Data::DataRodSeasonBattleResult>, Owner owner, std::function<void()> onClosed) {
    Pending("shows how the league's season has ended");
    Promised(std::move(owner), std::move(onClosed))();
}

}  // namespace Orvane
