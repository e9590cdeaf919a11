/*
 * Fills one copy of the unit card. Setup takes sprites and frame material from the table row for
 * the unit's side and rarity and sets icons, stars, names and marks, while SetImage requests the
 * picture, which may arrive later. Two fields link one Setup to the next: shownUid tells whether
 * the picture can stay, and load lets a late answer be dropped. SetImage therefore has to run
 * before Setup stores the new shownUid.
 */
#include "screens/character/CharacterCard.h"

#include "assets/CharacterResource.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ErrorReport.h"
#include "data/FateBranchUtility.h"
#include "data/MessageUtility.h"
#include "engine/draw/Painter.h"
#include "scenes/CharacterCard.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/UISprite.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::CharacterCard;

SCENE_SCRIPT(CharacterCardSceneScript);

namespace {

constexpr uint64_t Stars[] = {SAtlas_Stars_Star1, SAtlas_Stars_Star2, SAtlas_Stars_Star3,
                              SAtlas_Stars_Star4, SAtlas_Stars_Star5, SAtlas_Stars_Star6};

// Each side has its rows one after another, by the rarity from which they hold.
UICHARACTERCARDSPRITE GetSpriteSetting(ArmyId army, int rarity) {
    // The row where the side begins. The walk ends at a gap in the numbers or at the first row of
    // another side, so the rows of a side must lie together.
    const uint32_t first = army == ArmyId::Law ? 3 : army == ArmyId::Chaos ? 6 : 0;
    uint32_t best = 0;
    for (uint32_t row = first; const auto* setting = Accessor::UICharacterCardSprite.Find(row); ++row) {
        if (int(setting->army) != int(army)) break;
        // A later match replaces an earlier one, so the rows must rise in rarity: if a side's rows
        // held from 1, 4 and 5, rarity 4 would end on the second. Without a match row 0 is used,
        // whatever the side.
        if (int64_t(setting->rarity) <= rarity) best = row;
    }
    return Accessor::UICharacterCardSprite[best];
}

std::string GetPictureName(uint32_t uid) { return std::string(RowOrEmpty(Accessor::Character, uid).cardResourceName); }

}  // namespace

CharacterCard::CharacterCard(UISceneBase& scene, int duplicateIndex)
    : SubParts(scene, CanvasGroup_CharacterCardPool_uiCharacterCard01, duplicateIndex) {}

void CharacterCard::Setup(const Data::Character* unit) {
    constexpr int GoldRarity = 4;
    if (!unit) return Close();
    SetImage(*unit);
    const UICHARACTERCARDSPRITE look = GetSpriteSetting(unit->armyId(), unit->rarity);
    GetElement(SAtlas_uiCharacterCard01_Background).ChangeAtlasSprite(look.spriteBackgrond);
    GetElement(SAtlas_uiCharacterCard01_Frame).ChangeAtlasSprite(look.spriteFrame);
    GetElement(SAtlas_uiCharacterCard01_Frame)
        .SetAtlasSpriteMaterial(std::make_shared<Look>(Look{std::string(look.materialFrame), {}, nullptr}));
    GetElement(SAtlas_uiCharacterCard01_RoverFrame).ChangeAtlasSprite(look.spriteRover);
    GetElement(SAtlas_uiCharacterCard01_RoverFrame).SetActive(unit->Row().rover == 1);
    GetElement(Node_uiCharacterCard01_Glitter).SetActive(unit->rarity > GoldRarity);
    GetElement(SAtlas_uiCharacterCard01_Element).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(unit->element()));
    GetElement(SAtlas_uiCharacterCard01_Class).ChangeAtlasSprite(unit->characterClass()->iconTextureName);
    const std::string branch = FateBranchUtility::GetTypeBoostMiniIcon(unit->fateBranchType());
    GetElement(SAtlas_uiCharacterCard01_FateBranch).SetActive(!branch.empty());
    GetElement(SAtlas_uiCharacterCard01_FateBranch).ChangeAtlasSprite(branch);
    // At rarity 4 the first four stars show and the last two hide. The sprite depends on the
    // rarity, not on the star's place.
    for (int i = 0; i < int(std::size(Stars)); ++i) {
        GetElement(Stars[i]).SetActive(i < unit->rarity);
        GetElement(Stars[i]).ChangeAtlasSprite(UI::Utility::GetCardStarName(unit->rarity));
    }
    const std::string epithet = MessageUtility::GetCharacterAnotherName(unit->uid);
    GetElement(TxtLabel_NamePlate_Name).SetText(unit->name());
    GetElement(TxtLabel_NamePlate_AnotherName).SetActive(!epithet.empty());
    GetElement(TxtLabel_NamePlate_AnotherName).SetText(epithet);
    ShowMarks(*unit);
    shownUid = unit->uid;
}

void CharacterCard::ShowMarks(const Data::Character& unit) const {
    const auto bonus = DataUtility::GetBonusIconVisible(unit.baseId(), 0);
    GetElement(Img_Marks_Limited).SetActive(RowOrEmpty(Accessor::CharacterBase, unit.baseId()).isLimitedCharacter == 1);
    GetElement(Img_Marks_Drop).SetActive(bonus.drop);
    GetElement(Img_Marks_Morva).SetActive(bonus.morva);
    GetElement(Img_Marks_Rod).SetActive(bonus.rod);
}

void CharacterCard::SetImage(const Data::Character& unit) {
    const std::string name = GetPictureName(unit.uid);
    const UIElementObject place = GetElement(Node_uiCharacterCard01_Picture);
    if (name.empty()) {
        // Raising load without a new request makes an answer still on its way stale, so that it
        // can't put an old picture on a card that has none.
        ++load;
        isLoadingResource = false;
        return place.SetActive(false);
    }
    const bool isSame = shownUid && GetPictureName(shownUid) == name;
    if (isSame && Global::sceneController().currentSceneId != SCENES::FateBranch) {
        // The picture in place, or still loading, serves again. If the lines differ, the error is
        // logged and the picture stays too.
        if (DataUtility::CharacterUidToBaseId(shownUid) == unit.baseId()) return;
        ErrorReport::Error("Character Resource Error");
        return ErrorReport::Log("Units " + std::to_string(shownUid) + " and " + std::to_string(unit.uid) + " share " + name);
    }
    isLoadingResource = true;
    place.SetActive(false);
    // number keeps the value of load at this request. If request 2 follows request 1, the late
    // answer to 1 finds load at 2 and leaves isLoadingResource alone, which by then belongs to
    // request 2.
    Global::resourceSystem().RequestAsset(
        this, name, [this, name, place, number = ++load](std::shared_ptr<Asset> asset, const std::string&) {
            if (number != load) return;
            isLoadingResource = false;
            const auto picture = CharacterResource::GetPictureOf(asset, name);
            if (!picture || !place) return;
            place.SetActive(true);
            // Destroyed before the reference is overwritten, or the former picture would stay
            // beside the new one.
            if (textureSet) textureSet->Destroy();
            textureSet = Ref(CharacterResource::CreateWholeTextureObject(picture, place.GetSceneObject()));
        });
}

}  // namespace Orvane
