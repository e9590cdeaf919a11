/*
 * Turns the names in a unit's table row into sprites and puts them on the screen. A request goes
 * to the resource system, and its answer passes through a lookup that prefers the loaded asset and
 * falls back on a shipped picture. Zenbel units go their own way: they load a plain texture and
 * wrap it in a sprite, with no shipped picture to fall back on.
 */
#include "assets/CharacterResource.h"

#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Graphics.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Zenbel.h"

namespace Orvane {

// Those who ship inside the client have their pictures by the name of their model.
std::string CharacterResource::GetModelName(std::string_view resourceName) {
    // One prefix at most is cut: "CardAren" gives "Aren", and a name with none of them comes back
    // whole.
    for (std::string_view prefix : {"Top", "Whole", "Party", "Card", "Change", "Story"})
        if (resourceName.starts_with(prefix)) return std::string(resourceName.substr(prefix.size()));
    return std::string(resourceName);
}

std::shared_ptr<const Sprite> CharacterResource::GetPictureOf(const std::shared_ptr<Asset>& asset, std::string_view resourceName) {
    // The cast yields null for a missing asset and for one of another kind alike, and either way
    // the shipped picture is tried: "TopAren" leads to "character/Aren".
    if (const auto loaded = std::dynamic_pointer_cast<SpriteAsset>(asset)) return loaded->sprite;
    const std::string picture = "character/" + GetModelName(resourceName);
    return HasPicture(picture) ? GetPicture(picture) : nullptr;
}

std::string CharacterResource::GetBattleResourceAssetBundleName() const {
    return std::string(RowOrEmpty(Accessor::Character, uid).battleResourceName.View()) + ".ab";
}
bool CharacterResource::IsWholeTextureTemplateNameValid() const {
    return !RowOrEmpty(Accessor::Character, uid).wholeResourceName.View().empty();
}
bool CharacterResource::IsPartyTextureTemplateNameValid() const {
    return !RowOrEmpty(Accessor::Character, uid).partyResourceName.View().empty();
}

void CharacterResource::Request(std::string_view name, Owner owner, OnLoaded onLoaded) const {
    // The whole picture's name decides for party and top pictures too, so a unit without one gets
    // no answer for those either.
    if (name.empty() || !IsWholeTextureTemplateNameValid()) return;
    Global::resourceSystem().RequestAsset(
        std::move(owner), name,
        [onLoaded = std::move(onLoaded), name = std::string(name)](std::shared_ptr<Asset> asset, const std::string&) {
            if (onLoaded) onLoaded(GetPictureOf(asset, name));
        });
}

void CharacterResource::RequestWholeTexture(Owner owner, OnLoaded onLoaded) const {
    Request(RowOrEmpty(Accessor::Character, uid).wholeResourceName, std::move(owner), std::move(onLoaded));
}
void CharacterResource::RequestPartyTexture(Owner owner, OnLoaded onLoaded) const {
    Request(RowOrEmpty(Accessor::Character, uid).partyResourceName, std::move(owner), std::move(onLoaded));
}
void CharacterResource::RequestTopTexture(Owner owner, OnLoaded onLoaded) const {
    Request(RowOrEmpty(Accessor::Character, uid).topResourceName, std::move(owner), std::move(onLoaded));
}

SceneObject* CharacterResource::CreateWholeTextureObject(std::shared_ptr<const Sprite> picture, SceneObject* parent) {
    if (!picture || !parent) return nullptr;
    SceneObject& object = parent->AddChild("Whole");
    Image& image = object.Add<Image>();
    image.sprite = std::move(picture);
    image.catchesTouches = false;
    // The object takes the picture's own size first, because the scale below is worked out from
    // it.
    image.SetNativeSize();
    const Vector2 room = parent->GetRect().Size(), size = object.GetRect().Size();
    if (room == Vector2{} || size.x <= 0 || size.y <= 0) return &object;  // a mere position
    // The smaller ratio keeps the shape and fits both sides: a picture of 800 by 1000 in a room of
    // 400 by 600 gets min(0.5, 0.6) and becomes 400 by 500. Small pictures are enlarged in the
    // same way.
    const Vector2 fitted = size * std::min(room.x / size.x, room.y / size.y);
    object.Place([&](Placement& place) {
        place.anchorMin = place.anchorMax = {0.5f, 0}, place.sizeDelta = fitted, place.position = {0, fitted.y / 2};
    });
    return &object;
}

void ZenbelResource::LoadWholeTexture(Owner owner, CharacterResource::OnLoaded onLoadFinished) const {
    const std::string name(RowOrEmpty(Accessor::Zenbel, uid).wholeTextureName);
    // The callback is called without a test, here and below, so it must not be empty.
    if (name.empty()) return onLoadFinished(nullptr);
    Global::resourceSystem().RequestAsset(
        std::move(owner), name, [onLoadFinished = std::move(onLoadFinished), name](std::shared_ptr<Asset> asset, const std::string&) {
            const auto loaded = std::dynamic_pointer_cast<TextureAsset>(asset);
            if (!loaded) return onLoadFinished(nullptr);
            const Rect whole{0, 0, float(loaded->texture->width), float(loaded->texture->height)};
            onLoadFinished(std::make_shared<Sprite>(Sprite{name, loaded->texture, whole, {}, {0, 0}}));
        });
}

}  // namespace Orvane
