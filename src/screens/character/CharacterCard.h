// The card of a unit: its picture in the frame of its side and rarity, and what it is. Other screens copy it out of scene 112:
//
//     Borrow<CharacterCardSceneScript>(SCENES::CharacterCard, this, [this](CharacterCardSceneScript& cards) {
//         CharacterCard& card = cards.Duplicate(GetObject(Node_Window_Card), SceneId, 0);
//         card.Setup(unit.get());
//         card.Open();
//     });
#pragma once

#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

namespace Data {
class Character;
}

class CharacterCard : public SubParts {
public:
    CharacterCard(UISceneBase& scene, int duplicateIndex);

    void Setup(const Data::Character* unit);  // none: closes it

    bool isLoadingResource = false;  // its picture is still on its way
    Ref<SceneObject> textureSet;     // the picture

private:
    void ShowMarks(const Data::Character& unit) const;
    void SetImage(const Data::Character& unit);

    uint32_t shownUid = 0;
    int load = 0;  // the picture of a former unit may come last
};

class CharacterCardSceneScript : public UISubPartsSceneBase<CharacterCard> {};

}  // namespace Orvane
