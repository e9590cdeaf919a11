// The flag that a party carries in the guild league, by its row of `RodBattleBonus`. It fills the place to which another
// screen copies it out of scene 322:
//
//     Borrow<BonusFlagSetSceneScript>(SCENES::BonusFlagSet, this, [this](BonusFlagSetSceneScript& flags) {
//         flags.Duplicate(GetObject(Node_Party_Flag), SceneId, 0).SetupWithEffectCheck(party.bonusFlagId, party.GetAllCharacters());
//     });
#pragma once

#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

namespace Data {
class Character;
}

class BonusFlag : public SubParts {
public:
    BonusFlag(UISceneBase& scene, int duplicateIndex);

    void Setup(uint32_t bonusFlagId, bool isSecret = false);
    // It shines when it favours one of them; some may be missing.
    void SetupWithEffectCheck(uint32_t bonusFlagId, const std::vector<std::shared_ptr<Data::Character>>& units, bool isSecret = false);
    void PlayBonusEffect(bool isActive) const;

    static std::string GetSpriteName(uint32_t bonusFlagId);
    static bool Favours(uint32_t bonusFlagId, const Data::Character* unit);
};

class BonusFlagSetSceneScript : public UISubPartsSceneBase<BonusFlag> {};

}  // namespace Orvane
