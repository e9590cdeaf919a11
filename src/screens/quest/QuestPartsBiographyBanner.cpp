/*
 * Shows one recommended character as a button with portrait, name and captions: Setup chooses the
 * character, OnOpen decides whether the part may be seen, and a touch leads to that character's
 * biography.
 */
#include "screens/quest/QuestPartsBiographyBanner.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "scenes/Quest.h"
#include "screens/quest/QuestSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/System.h"

namespace Orvane {

using namespace UIElement::Quest;

QuestPartsBiographyBanner::QuestPartsBiographyBanner(QuestSceneScript& scene)
    : UIPartsBase(scene, AnimGrp_uiQuestMain01_SideQuestSet), quest(scene) {
    OnClick(Btn_SideQuestSet_PanelSet, [this] {
        const uint32_t related = Data::Character::GetCharacterRelatedBaseIdFromBaseId(characterBaseId);
        // Stored before SetupBiography, because the biography character list reads this id to
        // decide where its scrolling starts.
        Global::localData().temporary->currentSelectedBiographyCharacterId = related;
        quest.SetupBiography(related);
    });
}

void QuestPartsBiographyBanner::Setup(int32_t baseId) {
    const uint32_t characterId = RowOrEmpty(Accessor::CharacterBase, uint32_t(baseId)).evoRootCharacterID;
    const CHARACTER& character = RowOrEmpty(Accessor::Character, characterId);
    // An id that leads to no character ends here, before characterBaseId is touched. If none was
    // set earlier it is still 0, and OnOpen hides the part.
    if (character.uid == 0) return;
    characterBaseId = uint32_t(baseId);
    GetElement(SAtlas_PanelSet_Characterimage).ChangeAtlasSprite(character.iconTextureName);
    GetElement(TxtLabel_PanelSet_Name).SetText(MessageUtility::GetCharacterName(characterId));
    constexpr std::pair<uint64_t, int> Texts[] = {{TxtLabel_PanelSet_Text, MsgId::UIQyestBondInfoTitle},
                                                  {TxtLabel_PanelSet_TextClear, MsgId::UIQyestBondInfoClear},
                                                  {TxtLabel_PanelSet_TextGet, MsgId::UIQyestBondInfoGet}};
    for (const auto& [element, message] : Texts) GetElement(element).SetMessageId(message);
}

void QuestPartsBiographyBanner::OnOpen() {
    // This can only hide the part, so whoever opens it must make it active again once the release
    // flag is set.
    if (characterBaseId == 0 || !GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseFateQuest)) SetActive(false);
}

}  // namespace Orvane
