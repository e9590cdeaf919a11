/*
 * Turns the bytes of a named file into the asset that its extension calls for. Pictures become
 * sprites; atlases and figures are archives themselves, opened from memory and taken apart, with
 * an atlas making each of its pictures by the same way as a single one. Damaged data ends in an
 * exception that carries the name.
 */
#include "assets/Asset.h"

#include "assets/bundles/AssetBundle.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Figure.h"
#include "engine/ui/SpriteAtlas.h"

namespace Orvane {
namespace {

std::shared_ptr<const Sprite> MakeSprite(const std::string& name, std::string bytes) {
    std::shared_ptr<Texture> texture = Texture::DecodeLater(std::move(bytes));
    if (!texture) throw std::runtime_error("Breakage Data: " + name + " is no picture");
    // Only the last extension goes: a.b.png becomes a.b. The sprite covers the whole texture,
    // whose size must be known at once.
    return std::make_shared<Sprite>(
        Sprite{name.substr(0, name.rfind('.')), texture, {0, 0, float(texture->width), float(texture->height)}, {}, {0.5f, 0.5f}});
}

// An atlas is an archive of its pictures.
std::shared_ptr<Asset> MakeAtlas(const std::string& name, std::string bytes) {
    const auto pictures = AssetBundle::FromBytes(std::move(bytes));
    if (!pictures) throw std::runtime_error("Breakage Data: " + name + " is no atlas");
    auto atlas = std::make_shared<SpriteAtlas>();
    atlas->name = name.substr(0, name.rfind('.'));
    for (const std::string& picture : pictures->GetAssetNames()) {
        const auto sprite = MakeSprite(picture, pictures->Read(picture));
        atlas->sprites.emplace(sprite->name, sprite);
    }
    return std::make_shared<AtlasAsset>(atlas);
}

// A figure is an archive of its sheet and the text of its parts.
std::shared_ptr<Asset> MakeFigure(const std::string& name, std::string bytes) {
    const auto files = AssetBundle::FromBytes(std::move(bytes));
    const std::string stem = name.substr(0, name.rfind('.'));
    const std::string sheet = files ? files->Find(stem + ".png") : "", text = files ? files->Find(stem + ".txt") : "";
    // A missing sheet, a missing text and an archive that did not open all end as a null texture,
    // so one check serves them all.
    std::shared_ptr<Texture> texture = sheet.empty() || text.empty() ? nullptr : Texture::DecodeLater(files->Read(sheet));
    if (!texture) throw std::runtime_error("Breakage Data: " + name + " is no figure");
    return std::make_shared<FigureAsset>(std::make_shared<Figure>(ReadFigure(files->Read(text), texture)));
}

}  // namespace

// The base shares the sprite's texture, so code that wants just a TextureAsset can use a picture
// too.
SpriteAsset::SpriteAsset(std::shared_ptr<const Sprite> sprite) : TextureAsset(sprite->texture), sprite(sprite) {}

std::shared_ptr<Asset> MakeAsset(const std::string& name, std::string bytes) {
    if (name.ends_with(".png") || name.ends_with(".jpg")) return std::make_shared<SpriteAsset>(MakeSprite(name, std::move(bytes)));
    if (name.ends_with(".spriteatlas")) return MakeAtlas(name, std::move(bytes));
    if (name.ends_with(".figure")) return MakeFigure(name, std::move(bytes));
    // Any other extension is kept as raw bytes and not examined.
    return std::make_shared<TextAsset>(std::move(bytes));
}

}  // namespace Orvane
