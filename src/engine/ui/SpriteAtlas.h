// Sprites that come together by name, and may come late: whoever names an atlas gets one to hold, which is
// empty until somebody has bound it.
#pragma once

#include "engine/Event.h"

namespace Orvane {

struct Sprite;

struct SpriteAtlas {
    std::string name;
    std::map<std::string, std::shared_ptr<const Sprite>, std::less<>> sprites;
    Event<> changed;
};

// world.Service<AtlasRequests>().Get("icon")
class AtlasRequests {
public:
    using Bind = std::function<void(std::shared_ptr<SpriteAtlas>)>;
    Event<const std::string& /*name*/, const Bind&> requested;  // once for as long as anyone holds it

    std::shared_ptr<SpriteAtlas> Get(const std::string& name) {
        std::weak_ptr<SpriteAtlas>& held = atlases[name];
        if (auto atlas = held.lock()) return atlas;
        auto atlas = std::make_shared<SpriteAtlas>();
        atlas->name = name;
        held = atlas;
        requested(name, [held = held](const std::shared_ptr<SpriteAtlas>& bound) {
            const auto late = held.lock();
            if (!late || !bound) return;
            late->sprites = bound->sprites;
            late->changed();
        });
        return atlas;
    }

private:
    std::map<std::string, std::weak_ptr<SpriteAtlas>> atlases;
};

}  // namespace Orvane
