// What a bundle holds under a name: a picture, a table, a sound …
#pragma once

#include "core/Json.h"

namespace Orvane {

class Texture;
struct Figure;
struct Sprite;
struct SpriteAtlas;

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

class SpriteAsset : public TextureAsset {
public:
    explicit SpriteAsset(std::shared_ptr<const Sprite> sprite);
    std::shared_ptr<const Sprite> sprite;
};

class AtlasAsset : public Asset {
public:
    explicit AtlasAsset(std::shared_ptr<SpriteAtlas> atlas) : atlas(std::move(atlas)) {}
    std::shared_ptr<SpriteAtlas> atlas;
};

class FigureAsset : public Asset {
public:
    explicit FigureAsset(std::shared_ptr<const Figure> figure) : figure(std::move(figure)) {}
    std::shared_ptr<const Figure> figure;
};

// By the extension of its name: a picture, an atlas, a figure, or bytes. Throws when it is damaged.
std::shared_ptr<Asset> MakeAsset(const std::string& name, std::string bytes);

// What a file describes in JSON, such as the effects of a battle. None: it is something else.
template <class T>
std::shared_ptr<const T> ReadAsset(const std::shared_ptr<Asset>& asset) {
    const auto* file = dynamic_cast<const TextAsset*>(asset.get());
    auto value = file ? JsonMapper::ToObject<T>(file->bytes) : std::nullopt;
    return value ? std::make_shared<const T>(std::move(*value)) : nullptr;
}

}  // namespace Orvane
