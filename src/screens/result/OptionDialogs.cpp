#include "screens/result/OptionDialogs.h"

#include "data/BattleOptions.h"
#include "engine/Log.h"

namespace Orvane {

void ReBattleOptionDialogSceneScript::OpenDialog(Owner, std::function<void(bool)> onClosed) {
    Pending("lets the player repeat quests by themselves");
    onClosed(Data::LocalDataReBattleOption::enableOption);
}

void TogetherOptionDialogSceneScript::OpenDialog(Owner, std::function<void(bool)> onClosed) {
    Pending("lets the player change how many quests are played at once");
    onClosed(Data::LocalDataTogetherOption::enableOption());
}

}  // namespace Orvane
