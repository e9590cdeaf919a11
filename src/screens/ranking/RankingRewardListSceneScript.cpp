/*
 * Turns reward records from the server, of two kinds, into one common list of bands and shows it
 * in a dialog. A band covers a stretch of ranks or starts at a number of points; it gets a text,
 * up to five reward icons, an emblem if it has one, and a mark if the player's own rank lies in
 * it. Opening goes through two loads first, the icon scene and then the emblem scene, because
 * filling the bands draws on both. After that the dialog's own scene is borrowed and filled in one
 * go.
 */
#include "screens/ranking/RankingRewardListSceneScript.h"

#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/records/Raid.h"
#include "net/records/Rod.h"
#include "scenes/RankingRewardList.h"
#include "screens/home/MissionPanel.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RankingRewardList;

SCENE_SCRIPT(RankingRewardListSceneScript);

// --- What there is to win

namespace {

template <class Reward>
RankingRewardData ToBand(int32_t start, int32_t end, const List<Reward>& rewards) {
    RankingRewardData band{start, end, {}, {}};
    for (const Reward& reward : rewards) band.rewardItemList.push_back({reward.reward, reward.level, reward.rarelity});
    return band;
}

}  // namespace

RankingRewardListData::RankingRewardListData(const List<NwoMorvaRankingReward>& rewards, int32_t ownRank) : ownRank(ownRank) {
    for (const NwoMorvaRankingReward& reward : rewards)
        rewardDataList.push_back(ToBand(reward.rankStartNumber, reward.rankEndNumber, reward.reward));
}

RankingRewardListData::RankingRewardListData(const List<NwoRodSeasonBattleReward>& rewards, RankType rankType, int32_t ownRank)
    : ownRank(ownRank), rankType(rankType) {
    for (const NwoRodSeasonBattleReward& reward : rewards) {
        // The reference leads to the band already in the list, so the emblem set below lands there
        // and not in a copy. It is used before the next turn adds another band, which could move
        // the elements.
        RankingRewardData& band = rewardDataList.emplace_back(ToBand(reward.startNumber, reward.endNumber, reward.reward));
        // Without both the frame and the rank text the optional stays empty, and ShowBand then
        // hides the emblem's place.
        if (reward.rewardEmblemFrame.present && reward.rewardDialogEmblemRankString != nullptr)
            band.rewardEmblemData = {reward.rewardEmblemFrame.frame_id, reward.rewardEmblemFrame.param_1,
                                     reward.rewardDialogEmblemRankString};
    }
}

// The first case that fits decides. By points just the start is named, with commas. By place, 1 to
// 1 is a single place, 101 to 0 is open and reads from 101 on, and 11 to 50 is a range.
static std::string GetBandText(const RankingRewardData& band, RankType type) {
    constexpr int Place = 6977, Range = 6978, From = 6979, Points = 8171;
    const Variable top{"RankTop", band.startNumber};
    if (type == RankType::Point)
        return MessageManager::GetMessageWithVariables(Points, {{"RankTop", StringUtility::NumberToCommaSeparateString(band.startNumber)}});
    if (band.startNumber == band.endNumber) return MessageManager::GetMessageWithVariables(Place, {top});
    if (band.endNumber == 0) return MessageManager::GetMessageWithVariables(From, {top});
    return MessageManager::GetMessageWithVariables(Range, {top, {"RankBottom", band.endNumber}});
}

// --- The list

RankingRewardList::RankingRewardList(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiRankingReward01, AnimGrp_uiRankingReward01_Dialogset, Btn_Dialog_BtnReturn),
      ownHeadline(GetElement(TxtLabel_Dialog_TextHeadline).GetTextString()) {}

// A call while the dialog is shown changes nothing. The headline is written both ways because the
// label keeps what an earlier opening set: id 0 brings back the scene's own text, which the
// constructor read before anything replaced it.
void RankingRewardList::Open(const RankingRewardListData& data, int headLineMessageId) {
    if (IsShow()) return;
    UIPartsBase::Open();
    if (headLineMessageId) GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(headLineMessageId);
    else GetElement(TxtLabel_Dialog_TextHeadline).SetText(ownHeadline);
    GetElement(Txt_Dialog_NoContent).SetActive(data.rewardDataList.empty());
    GetParent()->FillList(Node_Content_Band, data.rewardDataList.size(),
                          [&](int panel) { ShowBand(data.rewardDataList[size_t(panel)], panel, data); });
    GetElement(ScrRect_Dialog_ScrollView).ScrollToTop();
}

void RankingRewardList::ShowBand(const RankingRewardData& band, int panel, const RankingRewardListData& data) {
    GetElement(TxtLabel_Band_TextRank, panel).SetText(GetBandText(band, data.rankType));
    // An end of 0 means no upper limit, so rank 500 lies in 101 to 0, while rank 30 lies in 11 to
    // 50 by both comparisons. An own rank of 0 is below a start of 1 or more and marks nothing.
    const bool isOwn = data.ownRank >= band.startNumber && (band.endNumber == 0 || data.ownRank <= band.endNumber);
    GetElement(Img_Band_Own, panel).SetActive(isOwn);
    GetElement(TxtLabel_Band_TextOwnRank, panel).SetActive(isOwn);
    if (isOwn) GetElement(TxtLabel_Band_TextOwnRank, panel).SetMessageId(MsgId::UIMenuRankingRewardCurrentRank, {{"Rank", data.ownRank}});

    const UIElementObject emblem = GetElement(Node_Band_EmblemPosition, panel);
    emblem.SetActive(band.rewardEmblemData.has_value());
    if (const auto& won = band.rewardEmblemData)
        GuildUtility::SetEmblem(SceneId, emblem, {won->frameId, 0, won->seasonNum, won->seasonRank}, panel);

    constexpr uint64_t Places[] = {Node_Rewards_Reward1, Node_Rewards_Reward2, Node_Rewards_Reward3, Node_Rewards_Reward4,
                                   Node_Rewards_Reward5};
    // Icon numbers must not collide between bands: the third reward of panel 3 gets 3 + 256 * 2 =
    // 515. This holds as long as panel numbers stay below 256.
    constexpr int PanelCountMax = 256;  // each with icons of its own
    size_t count = 0;
    for (const RankingRewardItemData& item : band.rewardItemList) {
        // Rewards beyond the fifth are left out, as there is no place for them.
        if (count == std::size(Places)) break;
        IconBase* icon =
            MissionPanel::ShowReward(GetElement(Places[count], panel), panel + PanelCountMax * int(count),
                                     {item.reward.item_id, uint32_t(item.reward.num), uint32_t(item.level), uint32_t(item.rarelity)}, true);
        // A reward that yields no icon does not use up its place; the next one tries the same
        // place again, so the icons stand without gaps.
        if (!icon) continue;
        if (auto* unit = dynamic_cast<UnitIcon*>(icon)) unit->SetDisplayType(int(UnitIcon::StatusText::Level));
        if (auto* thing = dynamic_cast<ItemIcon*>(icon)) thing->detailStatusButtonActive = true;
        ++count;
    }
    // Here count is the number of places filled, so the rest go dark, including those a previous
    // list had used.
    for (size_t i = 0; i < std::size(Places); ++i) GetElement(Places[i], panel).SetActive(i < count);
}

// --- The screen

void RankingRewardListSceneScript::Open(RankingRewardListData data, IconBase::DetailHost parentScene, int headLineMessageId) {
    // Captures by value, since the loads below may finish after the caller's data has gone. If the
    // dialog is already showing, neither its content nor its host is replaced.
    auto open = [=](RankingRewardListSceneScript& screen) {
        if (screen.dialog->IsShow()) return;
        screen.parentScene = parentScene;
        screen.dialog->Open(data, headLineMessageId);
    };
    IconSetSceneScript::Load(Owner::Nobody(), [open = std::move(open)](IconSetSceneScript&) {
        EmblemSetSceneScript::Load(Owner::Nobody(), [open] { Borrow<RankingRewardListSceneScript>(SceneId, Owner::Nobody(), open); });
    });
}

}  // namespace Orvane
