/*
 * Finds out whether a campaign names a quest, and puts the icon of the first clear bonus on a
 * quest's cell.
 */
#include "screens/quest/QuestCells.h"

#include "core/Global.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "data/PlayerStatus.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/quest/QuestCost.h"
#include "screens/quest/QuestProgress.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::QuestUtility {

bool IsNamedByCampaign(uint32_t questId) {
    const Data::PlayerStatus* status = Global::playerStatus();
    // The campaign must apply to the quest and also list its id as a selected quest. One that
    // applies in a wider way gives false, as does a missing player status.
    return status && std::ranges::any_of(status->boostInfoList, [&](const NwoBoostInfo& boost) {
        return IsBoostTargetQuest(boost, questId) && std::ranges::any_of(boost.boost_conditions_list, [&](const NwoBoostConditions& condition) {
            return std::ranges::any_of(condition.boost_target_list, [&](const NwoBoostTarget& target) {
                return target.target_category == ENUMERATION::BoostTargetSelectQuest && target.target_category_param == questId;
            });
        });
    });
}

void ShowFirstClearBonus(const UIElementObject& place, int copy, uint32_t questId) {
    const QUEST_FIRSTCLEARBONUS& bonus = RowOrEmpty(Accessor::Quest, questId).firstClearBonus[0];
    // Switched before the early return, so a cell that is used again for a quest without a bonus
    // hides its place.
    place.SetActive(bonus.itemId != 0);
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (!icons || bonus.itemId == 0 || !place) return;
    const uint32_t sceneId = place.GetSceneId();
    ItemIcon& icon = icons->DuplicateItem(place.GetSceneObject(), sceneId, copy);
    icon.Setup(ToIconData(Data::DataItemAll(bonus.itemId, 0, 1)));
    icon.SetItemAmountText(bonus.num != 0, bonus.num);
    icon.SetIntalactable(!IsClearedQuest(questId));
    // An icon that served another quest may still carry its handler, so that is removed before the
    // new one is set.
    icon.ResetLongPressEvent();
    // Item and scene are captured as values, so the handler needs neither the row nor the place
    // later.
    icon.SetEvent(UIEventType::PressLong, Owner::Nobody(), [item = bonus.itemId, sceneId](UIEvent&) {
        if (ItemUtility::IsItem(item)) IconInfoDialogSceneScript::ShowDialog(item, sceneId, Owner::Nobody(), {});
    });
}

}  // namespace Orvane::QuestUtility
