#include "screens/raid/RaidSpecialMissionDialogSceneScript.h"

#include "core/Promised.h"

namespace Orvane {

void RaidSpecialMissionDialogSceneScript::Open(std::vector<uint32_t>, Owner owner, std::function<void()> onClosed) {
    Pending("shows the special missions of a raid");
    Promised(std::move(owner), std::move(onClosed));
}

}  // namespace Orvane
