// Shows a picture by name: from one of its atlases, else from those that ship with the client.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

struct Look;
struct Sprite;
struct SpriteAtlas;

class SpriteAtlasScript : public ComponentOf<SpriteAtlasScript> {
public:
    SpriteAtlasScript() = default;
    SpriteAtlasScript(const SpriteAtlasScript& other) : ComponentOf(other), atlasNames(other.atlasNames) {}

    std::vector<std::string> atlasNames;

    std::shared_ptr<const Sprite> GetSprite(std::string_view spriteName);  // from the first that has it
    bool ChangeSprite(std::string_view spriteName);  // one that is not there yet is shown when its atlas comes
    bool SetSpriteMaterial(std::shared_ptr<Look> look);

private:
    std::vector<std::shared_ptr<SpriteAtlas>> atlases;  // asked for when first needed
    std::string wanted;
};

}  // namespace Orvane
