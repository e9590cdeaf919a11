/*
 * Fills and opens a dialog with one row per league: its score range, a medal icon, the points from
 * one entry of its reward list, and a mark on the league the given guild is in. Open passes the
 * guild on to Show, which builds the rows anew from the league table before it opens the dialog.
 * While the dialog is showing, Show leaves it as it is.
 */
#include "screens/rod/RodRankRewardDialogSceneScript.h"

#include "core/Global.h"
#include "data/DataItem.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/RodRankRewardDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Rod.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RodRankRewardDialog;
using StringUtility::NumberToCommaSeparateString;

SCENE_SCRIPT(RodRankRewardDialogSceneScript);

void RodRankRewardDialogSceneScript::Open(const Maybe<NwoRodGuildInfo>& guild) {
    // The guild is captured by value, so the caller's reference need not outlive this call.
    OpenOver<RodRankRewardDialogSceneScript>(SceneId, Global::sceneController().currentSceneId,
                                             [guild](auto& screen) { screen.Show(guild); });
}

void RodRankRewardDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiRODRankReward01, AnimGrp_uiRODRankReward01_Dialog, Btn_Dialog_BtnRETURN);
}

void RodRankRewardDialogSceneScript::Show(const Maybe<NwoRodGuildInfo>& guild) {
    constexpr int Between = 8002, From = 8003, Times = 8004, Points = 8005;
    constexpr size_t Best = 5;  // of what a match can bring the guild
    if (dialog->IsShow()) return;
    std::vector<RODLEAGUE> leagues;
    // A row with uid 0 stands for no league and is left out.
    for (const RODLEAGUE& league : Accessor::RodLeague)
        if (league.uid) leagues.push_back(league);
    // The highest uid comes first. The uids rise with the leagues, so the top league heads the
    // list.
    std::ranges::sort(leagues, std::greater(), &RODLEAGUE::uid);
    FillList(Node_Content_CopyBase, leagues.size(), [&](int row) {
        const RODLEAGUE& league = leagues[size_t(row)];
        GetElement(Txt_CopyBase_TextRank, row).SetText(league.leagueName);
        GetElement(SAtlas_CopyBase_RankingIcon, row).ChangeAtlasSprite(league.leagueIcon);
        const std::string least = NumberToCommaSeparateString(league.rankDownThreshold),
                          most = NumberToCommaSeparateString(league.rankUpThreshold);
        // A negative upper threshold means that the league has no upper end. With 3000 and -1 the
        // text names just the lower bound, with 3000 and 3999 it names both.
        if (league.rankUpThreshold < 0) GetElement(TxtLabel_CopyBase_TextNumber, row).SetMessageId(From, {{"min", least}});
        else GetElement(TxtLabel_CopyBase_TextNumber, row).SetMessageId(Between, {{"min", least}, {"max", most}});
        // The callback may come after this loop has moved on, so it takes the place and the row by
        // value. The row also serves as the icon's number, under which FindIcon looks it up again.
        IconSetSceneScript::Load(Owner::Nobody(), [place = GetElement(Node_CopyBase_ItemIcon, row), row](IconSetSceneScript& icons) {
            IconSetSceneScript::Show(place, row, std::make_shared<Data::DataItem>(ITEMSTACKEXCHANGE::GuildMedal, 0));
            if (IconSet* medal = icons.FindIcon(SceneId, row)) medal->GetItemIcon().SetHasNumActive(false, -1);  // it stands beside it
        });
        GetElement(Txt_CopyBase_Text02, row)
            .SetMessageId(Times, {{"num", Accessor::RodRewardParameter[league.rewardParam].guildRewardList[Best].point}});
        // Without a guild no row is marked, whatever the league field holds.
        const bool isOwn = guild.present && uint32_t(guild.league) == league.uid;
        GetElement(Img_CopyBase_Own, row).SetActive(isOwn);
        GetElement(TxtLabel_CopyBase_TextNow, row).SetActive(isOwn);
        if (isOwn) GetElement(TxtLabel_CopyBase_TextNow, row).SetMessageId(Points, {{"point", NumberToCommaSeparateString(guild.score)}});
    });
    GetElement(ScrRect_Dialog_ScrollView).ScrollToTop();
    dialog->Open();
}

}  // namespace Orvane
