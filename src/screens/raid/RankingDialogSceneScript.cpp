/*
 * Fetches the ranking of one season and shows it in a dialog over the current screen. The static
 * `Open` sends the request, and a successful answer brings up the scene through `OpenOver` and
 * goes to `Show`. That stores the ranking in the members from which the list view draws its rows,
 * so the members have to be set before the rows are counted.
 */
#include "screens/raid/RankingDialogSceneScript.h"

#include "core/MsgId.h"
#include "core/Promised.h"
#include "data/MessageManager.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "scenes/RankingDialog.h"
#include "tables/Morva.h"
#include "ui/lists/RankingRow.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RankingDialog;

SCENE_SCRIPT(RankingDialogSceneScript);

void RankingDialogSceneScript::Open(uint32_t season, uint32_t seasonId, int32_t raidType, std::function<void()> onOpened) {
    // The early return below never calls `end`, so it is `Promised` that has to keep the word
    // given in the header for that case.
    const auto end = Promised(Owner::Nobody(), std::move(onOpened));
    ApiRaidSeasonrankerlist api;
    api.request.event_id = seasonId;
    api.request.ranking_type = raidType;
    Global::networkManager().Connect(api, Owner::Nobody(), [=](ApiRaidSeasonrankerlist& done) {
        if (done.Result() != ApiCore::SUCCESS || !done.response->replace.present) return;
        // The ranking is copied into the callback, as the screen may be ready only after the
        // answer is gone. `end` comes after `Show`, so the caller hears of it when the rows are
        // set.
        OpenOver<RankingDialogSceneScript>(SceneId, Global::sceneController().currentSceneId,
                                           [=, ranking = done.response->replace.ranking_list](RankingDialogSceneScript& screen) {
                                               screen.Show(season, raidType, ranking);
                                               end();
                                           });
    });
}

void RankingDialogSceneScript::OnInitialize() {
    dialog =
        std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogTOP50List01, AnimGrp_uiDialogTOP50List01_Dialogset, Btn_Dialog_BtnCloses);
}

void RankingDialogSceneScript::Show(uint32_t season, int32_t raidType, List<NwoRaidRanker> ranking) {
    // Static, because the row callback uses it without capturing it, long after `Show` has
    // returned.
    static constexpr RankingRowIds Row{.listItemId = AnimGrp_Content_RankingPanel,
                                       .charaIcon = SAtlas_IconBG_CharaFace,
                                       .playeName = Txt_RankingPanel_PlayerNameText,
                                       .score = TxtLabel_RankingPanel_ScoreNumText,
                                       .scoreTitle = TxtLabel_RankingPanel_ScoreTitleText,
                                       .bg = SAtlas_RankingPanel_RankingNumPanelBG,
                                       .icon = SAtlas_RankingPanel_RankingIcon,
                                       .rankingNum = TxtLabel_RankingPanel_RankingNumText,
                                       .rankingSubordinateNum = TxtLabel_RankingPanel_SubordinateNumText,
                                       .basePanel = SAtlas_RankingPanel_InfoPanelBG};
    // Both are set before `SetItemNum`, since the row callback reads them from the members.
    rankingList = std::move(ranking);
    scoreTitle = raidType == MORVAENUMERATION::MorvaRankingTypeCreator ? MsgId::UIMrvRankingPanelScoreTitleCreator
                                                                       : MsgId::UIMrvRankingPanelScoreTitleSuppression;
    dialog->Open();
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(MsgId::AntScoreUiDialogANTTOP50List01Headline, {{"season", season}});
    // The list view is built once. A second `Show` only changes the members and the count, with
    // three rankers giving the indexes 0 to 2.
    if (!rows)
        rows.emplace(*this, UIListView::Ids{ScrRect_Dialog_ScrollView, VLayout_Viewport_Content, Node_Content_RankingPanel},
                     [this](int index, int copy) {
                         ShowRankingRow(*this, Row, copy, RankingRow::From(rankingList[size_t(index)]), RankingLook::Raid, scoreTitle);
                     });
    rows->SetItemNum(int(rankingList.size()));
}

}  // namespace Orvane
