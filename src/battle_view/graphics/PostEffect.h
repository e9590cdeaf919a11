// A filter over all that a camera sees, as stories ask for it.
#pragma once

#include "engine/ui/Camera.h"

namespace Orvane::PostEffect {

// 9: shades of grey, 7: the brown of old pictures; any other number leaves it as it is.
inline void SetEffect(Camera& camera, uint32_t postEffectId) {
    if (postEffectId == 9) camera.filter = {1, 1, 1, 1};
    if (postEffectId == 7) camera.filter = {1, 0.88f, 0.68f, 1};
}

}  // namespace Orvane::PostEffect
