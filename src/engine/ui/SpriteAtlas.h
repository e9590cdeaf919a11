// Sprites that come together by name, and may come late: a picture that names an atlas which is not there
// yet asks for it, and is drawn once somebody has bound it.
#pragma once

#include "engine/Event.h"

namespace Orvane {

struct Sprite;

struct SpriteAtlas {
    std::string name;
    std::map<std::string, std::shared_ptr<const Sprite>, std::less<>> sprites;
};

struct AtlasRequests {
    using Bind = std::function<void(std::shared_ptr<SpriteAtlas>)>;
    Event<const std::string& /*name*/, const Bind&> requested;
};

// world.Service<AtlasRequests>()

}  // namespace Orvane
