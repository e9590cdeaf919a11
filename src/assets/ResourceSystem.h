// Bundles and the assets in them, asked for by name.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class ResourceSystem : public Component {
public:
    void Release();
};

}  // namespace Orvane
