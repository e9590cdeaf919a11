/*
 * Shows rank, event dates and rewards of a ranking in a borrowed dialog scene. The static opener
 * wraps the callback, waits for the scene, fills it through Setup and passes the callback on to
 * the closing of the dialog. Icons come from a scene of their own and are put into rows that Setup
 * has made beforehand.
 */
#include "screens/common/RewardNoticeDialogSceneScript.h"

#include "core/MsgId.h"
#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/records/Player.h"
#include "scenes/RewardNoticeDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RewardNoticeDialog;

SCENE_SCRIPT(RewardNoticeDialogSceneScript);

void RewardNoticeDialogSceneScript::OpenRewardNoticeDialog(const RewardNoticeDialogData& data, Owner owner,
                                                           std::function<void()> onClosed) {
    auto end = Promised(std::move(owner), std::move(onClosed));
    // Nobody owns the borrowing or the closing; the asker's owner is bound to the wrapped callback
    // alone, so the dialog does not hang on the screen that asked.
    Borrow<RewardNoticeDialogSceneScript>(SceneId, Owner::Nobody(), [=](RewardNoticeDialogSceneScript& screen) {
        // A dialog already showing keeps its contents, and this request is let go of.
        if (screen.dialog->IsShow()) return;
        screen.Setup(data);
        screen.dialog->Open();
        screen.dialog->WhenClosed(Owner::Nobody(), end);
    });
}

void RewardNoticeDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogGetReward01, AnimGrp_uiDialogGetReward01_Dialogset01b,
                                               Btn_Dialog_BtnCenter);
}

void RewardNoticeDialogSceneScript::Setup(const RewardNoticeDialogData& data) {
    auto getDay = [](int64_t time) { return StringUtility::UnixTimeToDateString(time, TimeToStringFormat::yyyyMMdd); };
    GetElement(TxtLabel_TextSet_RemunerationText).SetMessageId(data.headlineMessageId);
    GetElement(TxtLabel_Dialog_TextWarning)
        .SetMessageId(MsgId::UIRaidGetRewardWarning, {{"BeginDate", getDay(data.eventStartDate)}, {"EndDate", getDay(data.eventEndDate)}});
    GetElement(TxtLabel_TextSet_RankText).SetMessageId(MsgId::UIRaidGetRewardRanking, {{"Rank", data.rank}});
    GetElement(Txt_TextSet_GuildNameText).SetText(StringSurrogateUtility::DeleteCrLf(Data::LocalData::Instance().userData().name));
    // The rows must exist before the icons are placed, as each icon looks up its row by index.
    // There is nothing else to fill in them.
    FillList(Node_Content_Reward, data.rewardItemList.size(), [](int) {});
    // The rewards are copied, because the icons may come after the caller's data is gone.
    IconSetSceneScript::Load(this, [this, rewards = data.rewardItemList](IconSetSceneScript& icons) {
        for (size_t i = 0; i < rewards.size(); ++i) {
            const RewardNoticeItemData& reward = rewards[i];
            const auto entry =
                ItemUtility::ConvertToItemOrZenbedOrCharacter(reward.reward.item_id, reward.reward.num, reward.level, reward.rarelity);
            IconBase& icon = icons.Duplicate(GetObject(Node_Content_Reward, int(i)), SceneId, int(i)).Setup(ToIconData(entry));
            icon.SetButtonEnabled(false);
            // A character does not get the mark, even when its reward is flagged as new.
            icon.SetMark(IconMark::New, reward.isNew && !entry.character);
        }
    });
}

}  // namespace Orvane
