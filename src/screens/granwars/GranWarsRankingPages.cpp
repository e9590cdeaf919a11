/*
 * Fills two pages, each from a reply requested whenever it opens. The ranking page keeps its
 * reply, so that switching guilds or lists redraws from memory without asking again; the guild
 * index and the choice between top and surrounding places decide what is drawn. The reward page
 * keeps nothing and writes its rows straight from the reply.
 */
#include "screens/granwars/GranWarsRankingPages.h"

#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/Utility.h"
#include "scenes/GranWarsRankingList.h"
#include "scenes/GranWarsRewardList.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsView.h"
#include "screens/home/MissionPanel.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/lists/RankingRow.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsRankingList;
namespace Rewards = UIElement::GranWarsRewardList;
using StringSurrogateUtility::ToNameLine;

class GranWarsRankingListSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsRankingListSceneScript);
class GranWarsRewardListSceneScript : public UISceneBase, public IUsingDetailAttachedItemDetail {
public:
    bool usingItemDetail() const override { return true; }
};
SCENE_SCRIPT(GranWarsRewardListSceneScript);

// --- How the guilds stand

GranWarsRankingListPage::GranWarsRankingListPage(UISceneBase&, UISceneBase& scene) : UIPartsBase(scene, Canvas_uiGvGRanking01) {
    OnClick(Btn_GuildScorePanel_IcomArrowL, [this] { ShowGuild(-1); });
    OnClick(Btn_GuildScorePanel_IcomArrowR, [this] { ShowGuild(+1); });
    OnClick(Tog_Fram02R_ToggleTop, [this] { ShowList(false); });
    OnClick(Tog_Fram02R_TogglePeripheral, [this] { ShowList(true); });
}

void GranWarsRankingListPage::OnOpen() {
    constexpr int Title = 1912;
    GetParent()->OpenTitleMessage(MessageManager::GetMessage(Title));
    // Hidden until the reply comes, so that neither an earlier guild nor the text for having none
    // shows meanwhile.
    GetElement(Node_ViewL_GuildScorePanel).SetActive(false);
    GetElement(TxtLabel_ViewL_TextExcluded).SetActive(false);
    GranWars::Connect<ApiGranwarscommonRankinginfo>(
        ApiGranwarscommonRankinginfo(), WhileOpen(), [this](ApiGranwarscommonRankinginfo& done) {
            const auto& reply = done.response->replace;
        // Written the same everywhere.
            auto getDay = [](int64_t time) { return WebNetwork::Utility::FromUnixTime(time).ToString("yyyy/MM/dd"); };
            GetElement(TxtLabel_UpperPartSet_TextPeriod02)
                .SetMessageId(MsgId::GranWarsRankingTerm, {{"StartDate", getDay(reply.start_date)}, {"EndDate", getDay(reply.end_date)}});
            guilds = reply.guild_info;
            top = reply.top_ranking;
            // Reset before anything is drawn, as the new list may be shorter than the one the old
            // index belonged to.
            currentGuildIdx = 0;
            GetElement(TxtLabel_ViewL_TextExcluded).SetActive(guilds.empty());
            GetElement(Node_ViewL_GuildScorePanel).SetActive(!guilds.empty());
            for (uint64_t arrow : {Btn_GuildScorePanel_IcomArrowL, Btn_GuildScorePanel_IcomArrowR})
                GetElement(arrow).SetActive(guilds.size() > 1);
            // This comes first because it clears `isAround`; otherwise `ShowGuild` could draw the
            // surrounding list as well.
            ShowList(false);
            ShowGuild(0);
        });
}

void GranWarsRankingListPage::ShowGuild(int step) {
    // Also keeps the remainder below from dividing by zero.
    if (guilds.empty()) return;
    const int count = int(guilds.size());
    // Goes round at both ends. Adding the count keeps the left step from going negative: with
    // three guilds, -1 from index 0 gives (0 - 1 + 3) % 3 = 2, and +1 from index 2 gives 6 % 3 =
    // 0. A step of 0 redraws the current guild.
    currentGuildIdx = (currentGuildIdx + step + count) % count;
    const NwoGranWarsRankingGuildData& guild = guilds[size_t(currentGuildIdx)];
    constexpr int Place = 1000;  // of its emblem, beyond those of the rows
    GranWarsView::ShowEmblem(GetElement(Node_GuildScorePanel_IconEmblemSet01), guild.frame_id, guild.picture_id, Place);
    GetElement(Txt_GuildScorePanel_GuildNameFram).SetText(ToNameLine(guild.name));
    // A rank of 0 means that the guild has no place, and gets words instead of a number.
    if (guild.rank == 0) GetElement(TxtLabel_GuildScorePanel_TextRankNum).SetMessageId(MsgId::UIRodBattlePhaseRankingNone);
    else GetElement(TxtLabel_GuildScorePanel_TextRankNum).SetMessageId(MsgId::GranwarsRanking, {{"Rank", guild.rank}});
    auto showPoints = [](const UIElementObject& text, int64_t score) {
        text.SetMessageId(MsgId::GranwarsRankingScore, {{"Score", StringUtility::NumberToCommaSeparateString(score)}});
    };
    int64_t total = 0;
    // The sum takes in every team of the reply, even though at most two get a row of their own
    // below.
    for (const NwoGranWarsScore& team : guild.team_score_list) total += team.score;
    showPoints(GetElement(TxtLabel_GuildScorePanel_TextTotalScoreNum), total);
    GetParent()->FillList(Node_Teams_Team, std::min<size_t>(guild.team_score_list.size(), 2), [&](int copy) {
        const NwoGranWarsScore& team = guild.team_score_list[size_t(copy)];
        GetElement(TxtLabel_Team_Name, copy).SetMessageId(GranWarsView::GetTeamText(uint32_t(copy + 1)));
        showPoints(GetElement(TxtLabel_Team_TextScoreNum, copy), team.score);
        // Draws are counted as losses here: 3 wins, 1 defeat and 2 draws read as 3 won and 3 lost.
        GetElement(TxtLabel_Team_TextWinLoseNum, copy)
            .SetMessageId(MsgId::GranwarsWinLose, {{"Win", team.total_wins}, {"Lose", team.total_defeats + team.total_draws}});
    });
    // The surrounding places belong to the guild shown and must change with it; the top list is
    // the same for all of them.
    if (isAround) ShowList(true);
}

void GranWarsRankingListPage::ShowList(bool newIsAround) {
    isAround = newIsAround;
    // Both toggles are set on each call, so exactly one is on, also when the call comes from code
    // and not from a click.
    GetElement(Tog_Fram02R_ToggleTop).ToggleSilently(!isAround);
    GetElement(Tog_Fram02R_TogglePeripheral).ToggleSilently(isAround);
    // A copy, because the rows are drawn from it by index. Without guilds there are no
    // surroundings, and the index must not be used.
    shown = !isAround ? top : guilds.empty() ? List<NwoGranWarsRankingData>() : guilds[size_t(currentGuildIdx)].around_ranking;
    GetElement(Txt_List_Empty).SetActive(shown.empty());
    // Created at first need and reused. Its callback reads `shown` at the time of drawing, so a
    // new list needs no new view, only the new count.
    if (!rows)
        rows.emplace(*GetParent(), UIListView::Ids{ScrRect_List_ScrollView, VLayout_Viewport_Content, Node_Content_RankingPanel},
                     [this](int index, int copy) { ShowRow(index, copy); });
    // Must follow the change of `shown`, which `ShowRow` indexes without a check.
    rows->SetItemNum(int(shown.size()));
}

void GranWarsRankingListPage::ShowRow(int index, int copy) {
    static constexpr RankingRowIds Row{.listItemId = AnimGrp_Content_RankingPanel,
                                       .playeName = Txt_RankingPanel_GuildNameText,
                                       .score = TxtLabel_RankingPanel_ScoreNumText,
                                       .bg = SAtlas_RankingPanel_RankingNumPanelBG,
                                       .icon = SAtlas_RankingPanel_RankingIcon,
                                       .rankingNum = TxtLabel_RankingPanel_RankingNumText,
                                       .rankingSubordinateNum = TxtLabel_RankingPanel_SubordinateNumText,
                                       .basePanel = SAtlas_RankingPanel_InfoPanelBG};
    // `index` picks the guild from the data, `copy` the row's elements on the screen; the two need
    // not be equal.
    const NwoGranWarsRankingData& guild = shown[size_t(index)];
    ShowRankingRow(*GetParent(), Row, copy, {.ranking = int32_t(guild.rank), .playerName = ToNameLine(guild.name), .score = guild.score},
                   RankingLook::Raid);
    GranWarsView::ShowEmblem(GetElement(Node_RankingPanel_Emblem, copy), guild.frame_id, guild.picture_id, copy);
}

// --- What wins bring

GranWarsRewardListPage::GranWarsRewardListPage(UISceneBase&, UISceneBase& scene) : UIPartsBase(scene, Rewards::Canvas_uiRewardList) {}

void GranWarsRewardListPage::OnOpen() {
    constexpr int Title = 1913;
    GetParent()->OpenTitleMessage(MessageManager::GetMessage(Title));
    // Whether the list is empty is known only from the reply.
    GetElement(Rewards::Txt_List_Empty).SetActive(false);
    GranWars::Connect<ApiGranwarscommonRewardinfo>(ApiGranwarscommonRewardinfo(), WhileOpen(), [this](ApiGranwarscommonRewardinfo& done) {
        constexpr uint64_t Places[] = {Rewards::Node_Rewards_Reward1, Rewards::Node_Rewards_Reward2, Rewards::Node_Rewards_Reward3,
                                       Rewards::Node_Rewards_Reward4, Rewards::Node_Rewards_Reward5};
        const auto& steps = done.response->replace.team_reward_list;
        GetElement(Rewards::Txt_List_Empty).SetActive(steps.empty());
        GetParent()->FillList(Rewards::Node_Content_RewardPanel, steps.size(), [&](int row) {
            GetElement(Rewards::TxtLabel_RewardPanel_Text01, row)
                .SetMessageId(MsgId::GranWarsTeamRewardPanelTitle, {{"WinCount", steps[size_t(row)].winCount}});
            size_t count = 0;
            // A place is used up only when `ShowReward` succeeds, so a reward that can't be shown
            // leaves no gap: if the second of three fails, the third takes the second place. Items
            // beyond the fifth place are dropped. The number passed along is unique across rows:
            // row 2, third place gives 2 * 5 + 2 = 12.
            for (const NwoItemNumber& item : steps[size_t(row)].rewardItems)
                if (count < std::size(Places) &&
                    MissionPanel::ShowReward(GetElement(Places[count], row), row * int(std::size(Places)) + int(count),
                                             {item.item_id, item.num}, true))
                    ++count;
            // Set both ways, since a row may have been filled differently at an earlier opening.
            for (size_t i = 0; i < std::size(Places); ++i) GetElement(Places[i], row).SetActive(i < count);
        });
    });
}

}  // namespace Orvane
