// The pictures of units and Zenbel units, by the names in their tables.
//
//     CharacterResource{uid}.RequestWholeTexture(this, [this](std::shared_ptr<const Sprite> picture) {
//         CharacterResource::CreateWholeTextureObject(picture, GetObject(Node_Window_Unit));
//     });
#pragma once

#include "engine/Object.h"

namespace Orvane {

class Asset;
class SceneObject;
struct Sprite;

struct CharacterResource {
    uint32_t uid = 0;

    std::string GetBattleResourceAssetBundleName() const;  // of its `CharacterBattleResource`
    bool IsWholeTextureTemplateNameValid() const;
    bool IsPartyTextureTemplateNameValid() const;

    // Answers with none when the picture cannot be loaded, and not at all when the unit has no whole picture.
    using OnLoaded = std::function<void(std::shared_ptr<const Sprite>)>;
    void RequestWholeTexture(Owner owner, OnLoaded onLoaded) const;
    void RequestPartyTexture(Owner owner, OnLoaded onLoaded) const;
    void RequestTopTexture(Owner owner, OnLoaded onLoaded) const;

    // An object that shows such a picture, standing inside the parent's rectangle; none without a picture.
    static SceneObject* CreateWholeTextureObject(std::shared_ptr<const Sprite> picture, SceneObject* parent);
    static SceneObject* CreatePartyTextureObject(std::shared_ptr<const Sprite> picture, SceneObject* parent) {
        return CreateWholeTextureObject(std::move(picture), parent);
    }

    // The picture that was asked for by this name, or the one that ships inside the client.
    static std::shared_ptr<const Sprite> GetPictureOf(const std::shared_ptr<Asset>& asset, std::string_view resourceName);
    static std::string GetModelName(std::string_view resourceName);  // "TopAren" shows Aren

private:
    void Request(std::string_view name, Owner owner, OnLoaded onLoaded) const;
};

struct ZenbelResource {
    uint32_t uid = 0;
    void LoadWholeTexture(Owner owner, CharacterResource::OnLoaded onLoadFinished) const;  // always answers
};

}  // namespace Orvane
