// Bundles and the assets in them, asked for by name.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

struct Sprite;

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

class SpriteAsset : public Asset {
public:
    explicit SpriteAsset(std::shared_ptr<const Sprite> sprite) : sprite(std::move(sprite)) {}
    std::shared_ptr<const Sprite> sprite;
};

class ResourceSystem : public Component {
public:
    // Calls back once, now or later: with the asset and no error, or with none and what went wrong.
    using OnFinished = std::function<void(std::shared_ptr<Asset> asset, const std::string& error)>;
    virtual void RequestAsset(Owner owner, std::string_view resourceName, OnFinished onFinished);

    void Release();
};

}  // namespace Orvane
