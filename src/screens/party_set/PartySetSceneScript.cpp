/*
 * Copies party panels into other screens, fills them, and passes presses on to the screen in
 * charge. Duplicate enters a panel in the scene's list, where the set-up methods find it again by
 * its number. A click goes to the interface given to SetInterface; a long press, or a click when
 * there is no such interface, opens details through the base class.
 */
#include "screens/party_set/PartySetSceneScript.h"

#include "scenes/PartySet.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::PartySet;

SCENE_SCRIPT(PartySetSceneScript);

std::shared_ptr<PartySet> PartySetSceneScript::Duplicate(int duplicateId, const UIElementObject& place, PartySet::ViewType viewType) {
    // The former panel goes first, since the new one makes its copy under the same number.
    if (UnitPanel* former = Find(duplicateId)) former->Release();
    auto set = std::make_shared<PartySet>(*this, duplicateId, viewType);
    Add(*set, place);
    constexpr float SmallestWithName = 0.6f;  // nobody could read it
    // Has to follow Add, whose FitInto sets the scale: a card 200 wide in a place 100 wide gets at
    // most 0.5 and loses its name.
    if (const SceneObject* root = set->GetRoot().GetSceneObject())
        set->GetElement(Txt_Unit_Name).SetActive(root->GetPlacement().scale.x >= SmallestWithName);
    return set;
}

void PartySetSceneScript::SetupPartyMember(const Data::PartyMember& member, int duplicateId) {
    if (UnitPanel* set = Find(duplicateId)) static_cast<PartySet*>(set)->SetupPartyMember(member);
}
void PartySetSceneScript::SetupCharacter(const Data::Character* unit, int duplicateId) {
    if (UnitPanel* set = Find(duplicateId)) static_cast<PartySet*>(set)->SetupCharacter(unit);
}

void PartySetSceneScript::KeepPicture(std::shared_ptr<const Sprite> picture) {
    constexpr size_t UnloadCounterLimit = 40;
    keptPictures.push_back(std::move(picture));
    if (keptPictures.size() >= UnloadCounterLimit) keptPictures.clear();
}

// One picture a frame: each is fetched from a bundle of its own.
void PartySetSceneScript::OnUpdate() {
    for (const Ref<UnitPanel>& panel : panels)
        if (panel && panel->GetParent() && static_cast<PartySet&>(*panel).RequestPicture()) return;
}

// click is not null here, as the base class calls this only when IsChosenByClick is true.
void PartySetSceneScript::OnClick(const UIEvent& event) {
    if (event.uniqueId == Btn_PartySetPool_uiPartySet01) click->OnClickPartySetPanel(event.index);
    if (event.uniqueId == Btn_uiPartySet01_Weapon) click->OnClickWeaponIcon(event.index);
    if (event.uniqueId == Btn_uiPartySet01_Soul) click->OnClickSoulIcon(event.index);
}

void PartySetSceneScript::OnLongPress(const UIEvent& event, const Data::PartyMember& member) {
    // Without a character in the slot, the one who may return is shown instead; with neither,
    // nothing opens.
    if (event.uniqueId == Btn_PartySetPool_uiPartySet01) OpenCharacterDetail(member.character ? member.character : member.restoreCharacter);
    if (event.uniqueId == Btn_uiPartySet01_Weapon) OpenSymbolDetail(member.weaponSymbol);
    if (event.uniqueId == Btn_uiPartySet01_Soul) OpenSymbolDetail(member.soulSymbol);
}

}  // namespace Orvane
