// A bonus card of the player-versus-player courses, by its row of `AntBonusCard`. Other screens copy it out of scene 265.
#pragma once

#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

class BonusCard : public SubParts {
public:
    BonusCard(UISceneBase& scene, int duplicateIndex);
    void Setup(uint32_t bonusCardId);
};

class BonusCardSetSceneScript : public UISubPartsSceneBase<BonusCard> {};

}  // namespace Orvane
