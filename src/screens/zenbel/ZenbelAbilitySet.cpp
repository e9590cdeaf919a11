/*
 * Shows one ability in its place on a Zenbel and answers clicks and long presses on it. Setup
 * stores a copy of the ability, and the event handler later reads that copy to decide which
 * explanation to open.
 */
#include "screens/zenbel/ZenbelAbilitySet.h"

#include "scenes/ZenbelAbilitySet.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "tables/Accessor.h"
#include "tables/UISprite.h"
#include "tables/ZenbelAbility.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::ZenbelAbilitySet;

SCENE_SCRIPT(ZenbelAbilitySetSceneScript);

ZenbelAbilitySet::ZenbelAbilitySet(UISceneBase& scene, int duplicateIndex)
    : SubParts(scene, Btn_AbilityPool_uiIconAbilitySet, duplicateIndex) {
    SetActive(true);
}

void ZenbelAbilitySet::SetupZenbelAbility(const Data::ZenbelAbility& newAbility, Kind kind) {
    // Compared before the old ability is overwritten. A changed value alone does not count as an
    // arrival, so a raised ability does not play its entrance again.
    const bool hasCome = newAbility.uid != ability.uid || newAbility.abilityKitId != ability.abilityKitId;
    ability = newAbility;
    GetElement(SAtlas_uiIconAbilitySet_Bg)
        .ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(kind == Special ? TEXTURE::AbilityBG : TEXTURE::AbilityBGGold));
    // A place that is filled anew loses its frame, so whoever marks a choice must do so after the
    // setup.
    SetActiveEffect(false);
    for (const uint64_t part : {Img_Set_Icon01, TxtLabel_Set_TextNumRise}) GetElement(part).SetActive(!IsEmpty());
    // An empty place has no row to look up; it keeps just the background and stays still.
    if (IsEmpty()) return;
    const ZENBELABILITYICON icon = Accessor::ZenbelAbilityIcon[uint32_t(ability.Row().thumbnailId)];
    GetElement(SAtlas_Set_Icon01).ChangeAtlasSprite(icon.iconSpriteName);
    GetElement(TxtLabel_Set_TextNumRise).SetText(ability.ToStr());
    for (const uint64_t heading : {Img_Icon01_BgHeading, TxtLabel_Icon01_TextHeading})
        GetElement(heading).SetActive(icon.iconOverlayText != 0);
    if (icon.iconOverlayText) GetElement(TxtLabel_Icon01_TextHeading).SetDownloadMessageId(icon.iconOverlayText);
    if (hasCome) GetRoot().PlayAnimation("In");
}

void ZenbelAbilitySet::SetActiveEffect(bool isOn) const { GetElement(Img_uiIconAbilitySet_efFrame).SetActive(isOn); }

void ZenbelAbilitySet::OnUIEvent(UIEvent& event) {
    if (event.GetElementKey() != GetRoot().GetKey()) return;
    // A click explains the ability only where nobody listens to onClick. With a listener the click
    // belongs to it, and a long press still explains.
    const bool isForInfo = event.eventType == UIEventType::PressLong || (event.eventType == UIEventType::On && onClick.IsEmpty());
    if (event.eventType == UIEventType::On) onClick();
    if (!isForInfo || IsEmpty()) return;
    // An ability from a kit is explained by its kit, a learnt one by a copy of its own.
    if (ability.abilityKitId) IconInfoDialogSceneScript::ShowDialog(ability.abilityKitId, SceneId, Owner::Nobody(), {});
    else IconInfoDialogSceneScript::ShowDialog(std::make_shared<Data::ZenbelAbility>(ability), SceneId, Owner::Nobody(), {});
}

}  // namespace Orvane
