// Bundles and the assets in them, asked for by name.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class Texture;
struct SpriteAtlas;

// What a bundle holds under a name: a picture, a sound, a prefab …
class Asset {
public:
    virtual ~Asset() = default;
};

class TextAsset : public Asset {
public:
    explicit TextAsset(std::string bytes) : bytes(std::move(bytes)) {}
    std::string bytes;
};

class TextureAsset : public Asset {
public:
    explicit TextureAsset(std::shared_ptr<Texture> texture) : texture(std::move(texture)) {}
    std::shared_ptr<Texture> texture;
};

class AtlasAsset : public Asset {
public:
    explicit AtlasAsset(std::shared_ptr<SpriteAtlas> atlas) : atlas(std::move(atlas)) {}
    std::shared_ptr<SpriteAtlas> atlas;
};

class ResourceSystem : public Component {
public:
    bool isReady = false;  // the index of the bundles is there

    // Calls back once, now or later: with the asset and no error, or with none and what went wrong.
    using OnFinished = std::function<void(std::shared_ptr<Asset> asset, const std::string& error)>;
    virtual void RequestAsset(Owner owner, std::string_view resourceName, OnFinished onFinished);

    void Release();
};

}  // namespace Orvane
