#include "screens/granwars/GranWarsResultSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/GranWarsResult.h"
#include "screens/granwars/GranWarsView.h"
#include "screens/home/MissionPanel.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsResult;
using StringSurrogateUtility::ToNameLine;

SCENE_SCRIPT(GranWarsResultSceneScript);

void GranWarsResultSceneScript::OnInitialize() {
    rewardDialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogGvGReward01, AnimGrp_uiDialogGvGReward01_Dialogset01b,
                                                     Btn_Dialog_BtnCenter);
    emblemDialog =
        std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogGvGReward02, AnimGrp_uiDialogGvGReward02_GetSet, Btn_GetSet_btnTouch);
}

// One after another; what has brought nothing is left out.
void GranWarsResultSceneScript::Open(const GvGResultUIData& result) {
    next.clear();
    if (!result.IsTeamRewardEmpty())
        next.push_back([this, result] {
            ShowRewards(TeamReward, result.teamGuildName,
                        MessageManager::GetMessageWithVariables(MsgId::GranWarsTeamRewardPanelTitle, {{"WinCount", result.teamGuildWins}}),
                        result.teamRewards);
        });
    if (!result.IsRankRewardEmpty())
        next.push_back([this, result] {
            ShowRewards(RankingReward, result.rankingGuildName, GetRankText(result.rankingGuildRank), result.rankRewards);
        });
    for (const GvGResultUIData::Emblem& emblem : result.emblems) next.push_back([this, emblem] { ShowEmblem(emblem); });
    ShowNext();
}

void GranWarsResultSceneScript::ShowNext() {
    if (next.empty()) return;
    const auto show = next.front();
    next.pop_front();
    show();
}

std::string GranWarsResultSceneScript::GetRankText(uint32_t rank) {
    return MessageManager::GetMessageWithVariables(MsgId::GranwarsRanking, {{"Rank", rank}});
}

void GranWarsResultSceneScript::ShowRewards(int firstText, const std::string& guildName, const std::string& merit,
                                            const List<NwoItem>& items) {
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(firstText);
    GetElement(TxtLabel_Dialog_RemunerationText).SetMessageId(firstText + 1);
    GetElement(TxtLabel_Dialog_TextWarning).SetMessageId(firstText + 2);
    GetElement(Txt_Dialog_GuildNameText).SetText(ToNameLine(guildName));
    GetElement(TxtLabel_Dialog_RankText).SetText(merit);
    FillList(Node_Content_Reward, items.size(), [&](int copy) {
        const NwoItem& item = items[size_t(copy)];
        MissionPanel::ShowReward(GetElement(Node_Content_Reward, copy), copy, {item.item_id, uint32_t(item.num), 1, 1}, true);
    });
    SoundManager::Instance().PlaySound(firstText == TeamReward ? SOUNDCUE::Se_gvgreward00 : SOUNDCUE::Se_gvgscorebonus);
    rewardDialog->Open();
    rewardDialog->WhenClosed(this, [this] { ShowNext(); });
}

void GranWarsResultSceneScript::ShowEmblem(const GvGResultUIData::Emblem& emblem) {
    GranWarsView::ShowEmblem(GetElement(Node_GetSet_EmblemIcon), emblem.frame_id, emblem.picture_id, 0);
    const GUILDEMBLEM &frame = RowOrEmpty(Accessor::GuildEmblem, emblem.frame_id),
                      &mark = RowOrEmpty(Accessor::GuildEmblem, emblem.picture_id);
    GetElement(TxtLabel_GetSet_EmblemNameText).SetMessageId(int((frame.defaultFlag ? mark : frame).titleMsgId));  // what not everybody has
    GetElement(Txt_GetSet_GuildNameText).SetText(ToNameLine(emblem.guild_name));
    GetElement(TxtLabel_GetSet_RankText).SetText(GetRankText(emblem.rank));
    SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvgreward01);
    emblemDialog->Open();
    emblemDialog->WhenClosed(this, [this] { ShowNext(); });
}

}  // namespace Orvane
