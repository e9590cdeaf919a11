/*
 * Fills a copy of the bonus card panel from its table row: a colour animation, an icon, and a
 * description with the element's name and the signed parameter put in. Other screens find the
 * scene script registered here, let it duplicate a card into their own place, and then call Setup
 * on the copy.
 */
#include "screens/ant/BonusCard.h"

#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "scenes/BonusCardSet.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BonusCardSet;

SCENE_SCRIPT(BonusCardSetSceneScript);

BonusCard::BonusCard(UISceneBase& scene, int duplicateIndex) : SubParts(scene, AnimGrp_BonusCardPool_uiBonusCard01, duplicateIndex) {}

void BonusCard::Setup(uint32_t bonusCardId) {
    constexpr std::string_view Colors[] = {"", "support", "Interference"};
    const ANTBONUSCARD card = RowOrEmpty(Accessor::AntBonusCard, bonusCardId);
    SetActive(true);
    // A colour type beyond the three listed plays no animation and never reads past the array.
    if (card.colorType < std::size(Colors)) GetRoot().PlayAnimation(Colors[card.colorType]);
    GetElement(SAtlas_uiBonusCard01_Icon).ChangeAtlasSprite(Accessor::AntBonusCardIcon[card.targetIconType].spriteName);
    const auto element = Element(card.targetIconType);
    // The plus is put in front by hand because to_string writes only a minus: 15 becomes "+15",
    // -15 stays "-15", and 0 leaves the text empty.
    const std::string parameter = card.parameter ? (card.parameter > 0 ? "+" : "") + std::to_string(card.parameter) : "";
    GetElement(TxtLabel_uiBonusCard01_Description)
        .SetDownloadMessageId(int(card.descMsgId),
                              {{"Target", IsValid(element) ? MessageUtility::GetElementString(element) : ""}, {"Parameter", parameter}});
}

}  // namespace Orvane
