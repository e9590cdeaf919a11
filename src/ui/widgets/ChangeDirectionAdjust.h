// Shifts its object to the left on screens that are narrower than 16:9, the more the narrower they are.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class ChangeDirectionAdjust : public ComponentOf<ChangeDirectionAdjust> {
public:
    float slideSize = 100;  // for a screen that would be higher than 16:9 by its own width

protected:
    void OnStart() override;
};

}  // namespace Orvane
