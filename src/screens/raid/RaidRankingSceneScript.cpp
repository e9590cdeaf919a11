/*
 * Fills two rankings from the server and shows one at a time in a list of reused rows, under three
 * tabs. Two requests sent before the scene enters fill `rankings`: one brings the champions, the
 * other the places, scores and rewards. After that SelectRanking and SelectTab change
 * `selectedRanking` and `tab` and pass on to ShowList, which sets the length and start of the
 * list; the list then calls ShowRow for the rows it needs. When ShowRow reaches the last of the
 * top places it asks for a further page, which is appended while the scroll position is kept.
 */
#include "screens/raid/RaidRankingSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "scenes/RaidRanking.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "screens/raid/RankingDialogSceneScript.h"
#include "screens/ranking/RankingRewardListSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/event/EventSystemController.h"
#include "ui/lists/RankingRow.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RaidRanking;

SCENE_SCRIPT(RaidRankingSceneScript);

namespace {

// Once this many top places are held, no more pages are asked for. The page that reaches the
// number is kept whole: with pages of 30 the list grows 30, 60, 90, 120 and stops there.
constexpr size_t RankingTopDisplayMax = 100;

struct KindElements {
    int32_t type;  // as the server calls it
    uint64_t toggle, group, points, rank, rewards;
    int scoreTitle, notRanked;
};
// Read as Kinds[kind], so the entries must stand in the order of the enum: Creator, then
// Suppression.
constexpr KindElements Kinds[] = {
    {MORVAENUMERATION::MorvaRankingTypeCreator, Tog_ViewL_BtnMrvPoint, AnimGrp_ViewL_BtnMrvPoint, TxtLabel_MrvPoint_TextPointNum,
     TxtLabel_MrvPoint_TextRankNum, Btn_ViewL_BtnMorwaPresent, MsgId::UIMrvRankingPanelScoreTitleCreator,
     MsgId::UIMrvRankingErrorOutRangeIdCreate},
    {MORVAENUMERATION::MorvaRankingTypeSuppression, Tog_ViewL_BtnSubjugationPoint, AnimGrp_ViewL_BtnSubjugationPoint,
     TxtLabel_SubjugationPoint_TextPointNum, TxtLabel_SubjugationPoint_TextRankNum, Btn_ViewL_BtnSubjugationPresent,
     MsgId::UIMrvRankingPanelScoreTitleSuppression, MsgId::UIMrvRankingErrorOutRangeSubjugation},
};

// Indexed by Tab, and OnInitialize casts the index back to one, so the order must stay Top,
// AroundMe, Champion.
constexpr uint64_t TabToggles[] = {Tog_Fram02R_ToggleTop, Tog_Fram02R_TogglePlayer, Tog_Fram02R_ToggleSuccessive};

constexpr RankingRowIds Row{.listItemId = AnimGrp_Content_RankingPanel,
                            .charaIcon = SAtlas_IconBG_CharaFace,
                            .playeName = Txt_RankingPanel_PlayerNameText,
                            .score = TxtLabel_RankingPanel_ScoreNumText,
                            .scoreTitle = TxtLabel_RankingPanel_ScoreTitleText,
                            .bg = SAtlas_RankingSet_RankingNumPanelBG,
                            .icon = SAtlas_RankingSet_RankingIcon,
                            .rankingNum = TxtLabel_RankingSet_RankingNumText,
                            .rankingSubordinateNum = TxtLabel_RankingSet_SubordinateNumText,
                            .basePanel = SAtlas_RankingPanel_InfoPanelBG,
                            .championRoot = Node_RankingPanel_ChampionSet,
                            .championSeason = TxtLabel_ChampionSet_SeasonText,
                            .championDate = TxtLabel_ChampionSet_DateText};

}  // namespace

// --- Coming

void RaidRankingSceneScript::OnPreAwake() {
    Needs({SCENES::RaidCommon});
    // OnInEventPreStart reads what this reply stores, which is why the callback holds a
    // DelayEntry. After a failure the champions stay empty and their tab is disabled.
    Global::networkManager().Connect(ApiRaidChampionlist(), this, [this, entry = DelayEntry()](ApiRaidChampionlist& done) {
        if (done.Result() != ApiCore::SUCCESS) return;
        rankings[Creator].champions = done.response->replace.creator_champion_list;
        rankings[Suppression].champions = done.response->replace.suppression_champion_list;
    });
    // Without an event there is no id to ask with. Both rankings then keep their defaults: no
    // places, a score of 0, and a dash for the rank.
    if (GlobalData::Instance().raid_event_info.present) CallApiRaidRanking();
}

void RaidRankingSceneScript::CallApiRaidRanking() {
    ApiRaidRanking api;
    api.request.morva_event_id = uint32_t(GlobalData::Instance().raid_event_info.event_id);
    Global::networkManager().Connect(api, this, [this, entry = DelayEntry()](ApiRaidRanking& done) {
        if (done.Result() != ApiCore::SUCCESS) return;
        const ApiRaidRanking::Replace& reply = done.response->replace;
        // One reply carries both rankings under different field names, and this copies either set
        // into its Ranking. It leaves `champions` alone, since the other request fills them and
        // the two replies may come in either order.
        auto take = [](Ranking& ranking, const auto& top, const auto& aroundMe, const auto& rewards, int64_t score, int32_t ownRank) {
            ranking.top = top;
            ranking.aroundMe = aroundMe;
            ranking.rewards = rewards;
            ranking.score = score;
            ranking.ownRank = ownRank;
        };
        take(rankings[Creator], reply.creator_ranking, reply.around_me_creator_ranking, reply.creator_ranking_reward, reply.creator_score,
             reply.my_creator_rank);
        take(rankings[Suppression], reply.suppression_ranking, reply.around_me_suppression_ranking, reply.suppression_ranking_reward,
             reply.suppression_score, reply.my_suppression_rank);
    });
}

void RaidRankingSceneScript::OnInitialize() {
    // `index` is the place in the data, `duplicateIndex` the copy of the row's elements that shows
    // it. The two differ as soon as rows are reused.
    rows.RegisterCallback(this, [this](ReusingLayoutController::UpdateData row) { ShowRow(row.index, row.duplicateIndex); });
    for (int kind = 0; kind < KindCount; ++kind) {
        // Each handler copies `kind`, because the loop variable is gone by the time of a click.
        OnClick(Kinds[kind].toggle, [this, kind] { SelectRanking(Kind(kind)); });
        OnClick(Kinds[kind].rewards, [this, kind] { OpenRewards(Kind(kind)); });
    }
    for (int i = 0; i < int(std::size(TabToggles)); ++i) OnClick(TabToggles[i], [this, i] { SelectTab(Tab(i)); });
    OnClick(Btn_ChampionSet_BtnTOP50, [this](int row) { OpenSeason(row); });
}

void RaidRankingSceneScript::OnInEventPreStart() {
    rows.Setup(*this, VLayout_Viewport_Content, Node_Content_RankingPanel);  // by now the list is as high as the device lets it be
    for (int kind = 0; kind < KindCount; ++kind) {
        const Ranking& ranking = rankings[size_t(kind)];
        // A score of 0 counts as not ranked, whatever rank was sent: score 1200 with rank 37 gives
        // "37", score 0 gives "-".
        const std::string rank = ranking.score > 0 ? std::to_string(ranking.ownRank) : "-";
        GetElement(Kinds[kind].points)
            .SetMessageId(MsgId::UIMrvRankingViewLPointNum, {{"Point", StringUtility::NumberToCommaSeparateString(ranking.score)}});
        GetElement(Kinds[kind].rank).SetMessageId(MsgId::UIMrvRankingViewLRankNum, {{"Rank", rank}});
    }
    // The creators' champions decide for both rankings. Should the other list be empty while the
    // tab is open, ShowList shows the text for an empty list.
    const bool hasChampions = !rankings[Creator].champions.empty();
    GetElement(Tog_Fram02R_ToggleSuccessive).SetToggleInteractable(hasChampions);
    GetElement(AnimGrp_Fram02R_ToggleSuccessive).PlayAnimation(hasChampions ? "Basis" : "Disabled");
    // Has to come after rows.Setup, as it goes on into ShowList, which uses the rows.
    SelectRanking(Suppression);
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaRanking);
}

void RaidRankingSceneScript::OnInEventPost() {
    RaidSceneBase::OnInEventPost();
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Open(RaidCommonSceneScript::Type::Ranking);
}

void RaidRankingSceneScript::OnUpdate() {
    const auto& event = GlobalData::Instance().raid_event_info;
    if (event.present) countdown.Show(TxtLabel_UpperPartSet_TextPeriod, event.end_date);
}

// --- What is listed

void RaidRankingSceneScript::SelectRanking(Kind kind) {
    selectedRanking = kind;
    for (int one = 0; one < KindCount; ++one) GetElement(Kinds[one].group).PlayAnimation(one == kind ? "On" : "Off");
    GetElement(Kinds[kind].toggle).ToggleSilently(true);
    // The tab around the player is kept on a change of ranking only if they have a score in the
    // new one. Here it falls back without the dialog that SelectTab opens.
    if (tab == Tab::AroundMe && selected().score <= 0) tab = Tab::Top;
    ShowList();
}

void RaidRankingSceneScript::SelectTab(Tab newTab) {
    // Without a score there is nobody to list around the player, so a dialog says so and the first
    // places are shown instead.
    if (newTab == Tab::AroundMe && selected().score <= 0) {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIMrvRankingErrorOutRangeTitle,
                                                     Kinds[selectedRanking].notRanked);
        newTab = Tab::Top;
    }
    tab = newTab;
    ShowList();
}

void RaidRankingSceneScript::ShowList() {
    // Set here as well as by the click, since the tab may have fallen back to Top and the toggle
    // must follow it.
    GetElement(TabToggles[size_t(tab)]).ToggleSilently(true);
    // places() returns `aroundMe` for every tab but Top, so the champions have to be told apart
    // before it is used.
    const size_t count = tab == Tab::Champion ? selected().champions.size() : places().size();
    GetElement(Txt_List_Empty).SetActive(count == 0);
    // The list around the player starts at their own row: found at index 5, it opens at 5. If
    // their profile is not in it, it starts at the beginning.
    int first = 0;
    if (tab == Tab::AroundMe) {
        const auto own = std::ranges::find(places(), Global::localData().userData().profile_id, &NwoRaidRankingInfo::profile_id);
        if (own != places().end()) first = int(own - places().begin());
    }
    rows.SetLimited(int(count));
    rows.SetOverridePositionFromIndex(first);
    rows.ResetPosition();
}

void RaidRankingSceneScript::ShowRow(int index, int row) {
    const bool isChampion = tab == Tab::Champion;
    // Everything below indexes the shown list without a further check, so a row outside it is
    // dropped here.
    if (!(isChampion ? ListUtility::IsInRange(selected().champions, index) : ListUtility::IsInRange(places(), index))) return;
    const auto shown =
        isChampion ? RankingRow::FromChampion(selected().champions[size_t(index)]) : RankingRow::From(places()[size_t(index)]);
    ShowRankingRow(*this, Row, row, shown, RankingLook::Raid, Kinds[selectedRanking].scoreTitle);
    GetElement(Node_RankingPanel_RankingSet, row).SetActive(!isChampion);
    GetElement(SAtlas_RankingSet_RankingNumPanelBG, row).SetActive(true);
    // With 30 places, showing index 29 asks for more. The tab is not checked here; the method
    // called does that itself.
    if (!isChampion && size_t(index) + 1 == places().size()) CallApiRaidOffsetRanking();
}

// The next page, once the last place is seen. A page that fails is asked for again when it is seen anew.
void RaidRankingSceneScript::CallApiRaidOffsetRanking() {
    // At least 1, because a page shorter than this marks the end. With 0 an empty page would not
    // count as short, and the last row would go on asking.
    const auto page = size_t(std::max<int64_t>(Accessor::MorvaConstant[MORVACONSTANT::MorvaRankingDisplayNumber].value, 1));
    // One request at a time, and only for the first places. If the first reply held less than a
    // page, say 12 places of 30, there is nothing more to fetch.
    if (tab != Tab::Top || isNetwork || selected().isOffsetEnd || selected().top.size() < page) return;
    isNetwork = true;
    ApiRaidOffsetranking api;
    api.request.morva_event_id = uint32_t(GlobalData::Instance().raid_event_info.event_id);
    api.request.ranking_type = Kinds[selectedRanking].type;
    // The number of places held is the offset of the next one: with 60 held, the request asks from
    // 60.
    api.request.ranking_offset = int32_t(selected().top.size());
    // `kind` and `page` are copied, since the player may switch rankings before the reply comes;
    // it must still go to the ranking that asked. Both callbacks clear `isNetwork`, or no later
    // page could be requested.
    Global::networkManager().Connect(
        api, this,
        [this, kind = selectedRanking, page](ApiRaidOffsetranking& done) {
            isNetwork = false;
            if (done.Result() != ApiCore::SUCCESS) return;
            const auto& reply = done.response->replace;
            const List<NwoRaidRankingInfo>& next = kind == Creator ? reply.creator_ranking : reply.suppression_ranking;
            Ranking& ranking = rankings[kind];
            ranking.top.insert(ranking.top.end(), next.begin(), next.end());
            ranking.isOffsetEnd = next.size() < page || ranking.top.size() >= RankingTopDisplayMax;
            // The new places are stored either way, but if another list is on screen by now, its
            // length and position must not be touched.
            if (kind != selectedRanking || tab != Tab::Top) return;
            // Read before the reset, which moves the list, and put back after it, so the player
            // stays where they were.
            const Vector2 seen = rows.GetPosition();
            rows.SetLimited(int(ranking.top.size()));
            rows.ResetPosition();  // else rows that had nobody stay empty
            rows.SetPosition(seen);
        },
        [this] { isNetwork = false; });
}

// --- What it brings, and brought

void RaidRankingSceneScript::OpenRewards(Kind kind) {
    RankingRewardListSceneScript::OpenRankingRewardList({rankings[kind].rewards, rankings[kind].ownRank}, this);
}

void RaidRankingSceneScript::OpenSeason(int row) {
    // The click gives the row's copy, not the place in the data, so the list has to translate it.
    // The check after it covers a row that no longer shows a champion.
    const int index = rows.GetIndex(row);
    if (tab != Tab::Champion || !ListUtility::IsInRange(selected().champions, index)) return;
    const NwoRaidRanker& champion = selected().champions[size_t(index)];
    // Input stays off until the dialog's callback turns it on again under the same name.
    EventSystemController::Instance().SetEnabled(false, "RaidRankingSceneScript");
    RankingDialogSceneScript::Open(champion.season_num, champion.season_id, Kinds[selectedRanking].type,
                                   [] { EventSystemController::Instance().SetEnabled(true, "RaidRankingSceneScript"); });
}

bool RaidRankingSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // The screen and the header make room before the detail opens; ClosedDetail brings both back.
    SetActiveRegisterChilds(false);
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Close();
    openDetail();
    return true;
}

void RaidRankingSceneScript::ClosedDetail() {
    SetActiveRegisterChilds(true);
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Open(RaidCommonSceneScript::Type::Ranking);
}

}  // namespace Orvane
