// Sprite atlases by name: built into the client, or from downloaded bundles.
#pragma once

#include "engine/ui/SpriteAtlas.h"

namespace Orvane {

class SpriteAtlasManager {
public:
    enum class Source { None = 0, Buildin = 1, External = 2 };

    Source Load(uint32_t sceneId, const std::string& tag, const AtlasRequests::Bind& bind);
    void RegisterAtlasRequested(const std::string& tag, const AtlasRequests::Bind& bind);
    void Unload(uint32_t sceneId);
    void Release(const std::string& name, bool force);
    void Reset();
    void Update();
};

}  // namespace Orvane
