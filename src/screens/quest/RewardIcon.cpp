/*
 * Puts a reward's icon in its place and lets a touch open the dialog about that item.
 */
#include "screens/quest/RewardIcon.h"

#include "data/ItemUtility.h"
#include "screens/home/MissionPanel.h"
#include "screens/icons/IconBase.h"
#include "screens/icons/IconInfoDialogSceneScript.h"

namespace Orvane {

IconBase* ShowRewardIcon(const UIElementObject& place, int number, uint32_t itemId, int64_t num) {
    // Id 0 hides the place, so an unused one leaves no gap to touch.
    place.SetActive(itemId != 0);
    IconBase* icon = MissionPanel::ShowReward(place, number, {.itemId = itemId, .num = uint32_t(num), .level = 1, .rarity = 1}, true);
    if (!icon) return nullptr;
    // Holds copies of the ids, since the place is only borrowed for this call.
    auto tell = [itemId, sceneId = place.GetSceneId()](UIEvent&) {
        IconInfoDialogSceneScript::ShowDialog(itemId, sceneId, Owner::Nobody(), {});
    };
    for (auto* press : {&icon->onClick, &icon->onDisableClick, &icon->onLongPress}) {
        press->Clear();  // it may have shown something else before
        // What is not an item stays without an answer to a press.
        if (ItemUtility::IsItem(itemId)) press->Add(Owner::Nobody(), tell);
    }
    return icon;
}

}  // namespace Orvane
