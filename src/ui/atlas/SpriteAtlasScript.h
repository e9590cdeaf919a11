// Shows a picture of one of its atlases by name.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

struct Look;
struct Sprite;
struct SpriteAtlas;

class SpriteAtlasScript : public ComponentOf<SpriteAtlasScript> {
public:
    std::vector<std::shared_ptr<SpriteAtlas>> atlasList;

    std::shared_ptr<const Sprite> GetSprite(std::string_view spriteName) const;  // from the first that has it
    bool ChangeSprite(std::string_view spriteName);
    bool SetSpriteMaterial(std::shared_ptr<Look> look);
};

}  // namespace Orvane
