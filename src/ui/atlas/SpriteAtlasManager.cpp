#include "ui/atlas/SpriteAtlasManager.h"

#include "engine/Log.h"

namespace Orvane {

SpriteAtlasManager::Source SpriteAtlasManager::Load(uint32_t, const std::string&, const AtlasRequests::Bind&) {
    Pending("loads a sprite atlas");
    return Source::None;
}
void SpriteAtlasManager::RegisterAtlasRequested(const std::string&, const AtlasRequests::Bind&) { Pending("binds a sprite atlas again"); }
void SpriteAtlasManager::Unload(uint32_t) { Pending("releases a scene's sprite atlases"); }
void SpriteAtlasManager::Release(const std::string&, bool) { Pending("releases a sprite atlas"); }
void SpriteAtlasManager::Reset() { Pending("releases every sprite atlas"); }
void SpriteAtlasManager::Update() { Pending("brings sprite atlases forward"); }

}  // namespace Orvane
