/*
 * Lists the treasures with their boxes and opens those whose number of defeated characters has
 * been reached. Setup must come first: it fills rewardIconList, whose positions are also the
 * duplicate indices of the rows that the other methods animate. How many boxes are open is kept in
 * the local save, so an opening isn't played again on the next visit.
 */
#include "screens/raid/RaidPreviewReward.h"

#include "core/MsgId.h"
#include "data/ItemUtility.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "net/GlobalData.h"
#include "scenes/RaidPreview.h"

namespace Orvane {

using namespace UIElement::RaidPreview;
using Data::LocalSave, Data::LocalSaveKey;

void RaidPreviewReward::Setup(const List<NwoMorvaCreateTreasure>& treasures) {
    static constexpr std::string_view Boxes[] = {"", "Copper", "Silver", "Gold"};
    // Just a number is saved, not which boxes: with 2 saved, rows 0 and 1 count as open. This
    // holds as long as the treasures come in ascending order of their count.
    const int openCount = LocalSave::GetInt(LocalSaveKey::MorvaCreateTreasureBoxCount);
    rewardIconList.clear();
    for (const NwoMorvaCreateTreasure& treasure : treasures) {
        const int i = int(rewardIconList.size());
        rewardIconList.push_back({treasure.suppression_count, i < openCount});
        const UIElementObject row = screen.DuplicateObject(AnimGrp_uiRaidPreview01_Rewardset, i);
        row.SetParent(HLayout_AchieveReward_RewardPos);
        row.SetActive(true);
        // Kinds outside 1 to 3 play no box animation.
        if (treasure.treasure_box > 0 && size_t(treasure.treasure_box) < std::size(Boxes)) row.PlayAnimation(Boxes[treasure.treasure_box]);
        row.PlayAnimation(rewardIconList.back().isOpenTreasureBox ? "Achieved" : "Unachieved");
        screen.GetElement(Txt_Rewardset_TextNum, i)
            .SetMessageId(MsgId::UIRaidPreviewRewardSuppressionCount, {{"Count", treasure.suppression_count}});
        screen.GetElement(SAtlas_Rewardset_ItemIcon, i).ChangeAtlasSprite(ItemUtility::GetItemTextureName(treasure.reward_id));
        screen.GetElement(TxtLabel_Rewardset_TextItemNum, i)
            .SetMessageId(MsgId::UIRaidPreviewRewardItemNum, {{"Count", treasure.reward_num}});
    }
    const NwoMorvaDetailInfo& morva = GlobalData::Instance().transform_morva_data.detail_info;
    const bool isRare = morva.main_core_param.rare || morva.sub_law_core_param.rare || morva.sub_chaos_core_param.rare;
    screen.GetElement(Img_AchieveReward_RareRewardUp).SetActive(isRare);
}

void RaidPreviewReward::PlayOpenTreasureBox(std::function<void()> onOpened) {
    const auto& morva = GlobalData::Instance().transform_morva_data;
    bool opens = false;
    for (size_t i = 0; i < rewardIconList.size(); ++i) {
        RewardIcon& icon = rewardIconList[i];
        // With counts 10, 30 and 50, the first open and 35 defeated, just the second opens here
        // and 2 is saved.
        if (icon.isOpenTreasureBox || !morva.present || morva.defeated_characters_count < icon.suppressionCount) continue;
        icon.isOpenTreasureBox = true;
        // The first box alone carries the callback, so onOpened isn't called once for each box.
        const bool isFirst = !std::exchange(opens, true);
        screen.GetElement(AnimGrp_uiRaidPreview01_Rewardset, int(i)).PlayAnimation("Get", this, isFirst ? onOpened : nullptr);
    }
    if (!opens) return onOpened();
    LocalSave::SetInt(LocalSaveKey::MorvaCreateTreasureBoxCount,
                      int32_t(std::ranges::count_if(rewardIconList, &RewardIcon::isOpenTreasureBox)));
    LocalSave::Save();
}

// The count must match exactly: one between two thresholds flashes nothing.
void RaidPreviewReward::PlayItemIconflash(int achievementDefeatCount) {
    for (size_t i = 0; i < rewardIconList.size(); ++i)
        if (rewardIconList[i].suppressionCount == achievementDefeatCount)
            screen.GetElement(AnimGrp_uiRaidPreview01_Rewardset, int(i)).PlayAnimation("In");
}

}  // namespace Orvane
