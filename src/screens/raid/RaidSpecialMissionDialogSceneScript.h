// The special missions of a raid, over its screens (scene 245). After a result those that were accomplished are stamped.
#pragma once

#include "engine/Log.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class RaidSpecialMissionDialogSceneScript : public UISceneBase {
public:
    // Loads it when it is not there. `onClosed` comes also when it cannot be shown.
    static void Open(std::vector<uint32_t> clearedMissionIds, Owner owner = Owner::Nobody(), std::function<void()> onClosed = {});
    void Close() { Pending("closes the special missions of a raid"); }
};

}  // namespace Orvane
