#include "screens/quest/RewardIcon.h"

#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane {

static constexpr float IconSize = 120;

ItemIcon* ShowRewardIcon(const UIElementObject& place, int number, uint32_t itemId, int64_t num) {
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    place.SetActive(itemId != 0);
    if (!icons || !place || itemId == 0) return nullptr;
    IconSet& set = icons->Duplicate(place.GetSceneObject(), place.GetSceneId(), number);
    const float scale = place.GetSceneObject()->GetRect().width / IconSize;
    set.node.SetLocalScale({scale, scale, 1});
    const IconData data = ToIconData(Data::DataItemAll(itemId, 0, 1));
    ItemIcon& icon = set.GetItemIcon();
    icon.Setup(data);
    icon.SetItemAmountText(num != 0, uint32_t(num));
    icon.ResetLongPressEvent();
    icon.SetEvent(UIEventType::PressLong, Owner::Nobody(), [itemId, sceneId = place.GetSceneId()](UIEvent&) {
        if (ItemUtility::IsItem(itemId)) IconInfoDialogSceneScript::ShowDialog(itemId, sceneId, Owner::Nobody(), {});
    });
    return &icon;
}

}  // namespace Orvane
