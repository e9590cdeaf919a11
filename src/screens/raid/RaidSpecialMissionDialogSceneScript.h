// The special missions of a raid, over its screens (scene 245).
#pragma once

#include "engine/Log.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class RaidSpecialMissionDialogSceneScript : public UISceneBase {
public:
    void Close() { Pending("closes the special missions of a raid"); }
};

}  // namespace Orvane
