/*
 * Turns the raw values of a mission into what a panel shows: its number and progress as text, its
 * reward as an icon, its banner as a sprite. Nothing is kept here; the reward icons live in the
 * pool of icons, and without it neither function for rewards does anything. ShowReward files an
 * icon under the scene of its place and an index, and SetActiveReward finds it again by that
 * index, but only in the scene of the home screen's mission dialog.
 */
#include "screens/home/MissionPanel.h"

#include "data/Character.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "engine/draw/Pictures.h"
#include "scenes/HomeMissionDialog.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane::MissionPanel {

namespace HomeMissionDialog = UIElement::HomeMissionDialog;

// Only a single digit is padded: panel 8 gives "09", 9 gives "10" and 99 gives "100".
std::string GetNumberText(int panel) {
    const std::string number = std::to_string(panel + 1);
    return number.size() < 2 ? "0" + number : number;
}

std::string GetProgressText(uint32_t progress, uint32_t target, uint32_t unitType, bool isFraction) {
    // Indexed by the unit type, so the order matters. The entry for 0 only fills the place, since
    // type 0 is answered without a message.
    constexpr int Units[] = {0,
                             MsgId::UICommonUnitWinCount,
                             MsgId::UICommonUnitNumberOfPeople,
                             MsgId::UICommonUnitPoint,
                             MsgId::UICommonUnitTimes,
                             MsgId::UICommonUnitItem};
    // A type of 6 or more gives an empty text, which also keeps the index below inside the table.
    if (unitType >= std::size(Units)) return "";
    const std::string done = std::to_string(progress);
    if (unitType != 0) return done + MessageManager::GetMessage(Units[unitType]);
    // Without a unit, 3 of 10 becomes "3", the slash message and "10" as a fraction, or just "3".
    // With a unit the target is never shown.
    return isFraction ? done + MessageManager::GetMessage(MsgId::UICommonSlashHalf) + std::to_string(target) : done;
}

IconBase* ShowReward(const UIElementObject& place, int iconIndex, const Reward& reward, bool canBePressed) {
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    SceneObject* parent = place.GetSceneObject();
    if (!icons || !parent || reward.itemId == 0) return nullptr;
    const auto entry =
        ItemUtility::ConvertToItemOrZenbedOrCharacter(reward.itemId, reward.num, int32_t(reward.level), int32_t(reward.rarity));
    // Must come before Setup, which gets its data from this entry. A reward that names no rarity,
    // or too low a one, is raised to the character's minimum.
    if (entry.character) {
        entry.character->rarity = std::max(entry.character->rarity, entry.character->minRarity());  // with which it comes
        entry.character->EquipSkillAutomatically();
    }
    IconSet& set = icons->Duplicate(parent, place.GetSceneId(), iconIndex);
    // Fits the width alone and uses the same factor for the height, so the icon keeps its
    // proportions: a place 90 wide and an icon 180 wide give 0.5.
    const float scale = parent->GetRect().Size().x / set.node.GetSceneObject()->GetRect().Size().x;
    set.node.SetLocalScale({scale, scale, 1});
    set.SetActive(true);
    IconBase& icon = set.Setup(ToIconData(entry));
    icon.SetButtonEnabled(canBePressed);
    icon.SetLongPressStatus(CustomButton::LongPress::Oneshot);  // tells what it is
    return &icon;
}

void ShowBanner(const UIElementObject& header, std::shared_ptr<const Sprite> banner) {
    header.ChangeSprite(banner ? std::move(banner) : GetPicture("panel/inset"));
}

void SetActiveReward(int iconIndex, bool isActive) {
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (IconSet* set = icons ? icons->FindIcon(HomeMissionDialog::SceneId, iconIndex) : nullptr) set->SetActive(isActive);
}

}  // namespace Orvane::MissionPanel
