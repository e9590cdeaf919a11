/*
 * Shows the player's season score, the ranking lists and the champions of past seasons, and opens
 * rewards, seasons and parties from them. The lists live in the shared antScoreData, so what is
 * kept there is drawn first and then renewed: the record reply brings the event id, the ranking is
 * asked for with it, and the record, ranking and champion replies are each drawn with ShowAll. The
 * selected tab decides which list the rows read. The scene owns the score parts and the season
 * dialog, and opens parties through RequestOpenDetail, which makes the score parts keep their
 * lists for the player's return.
 */
#include "screens/ant/AntScoreSceneScript.h"

#include "core/DialogManager.h"
#include "core/ListUtility.h"
#include "core/TransitionController.h"
#include "data/AntScore.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/NetworkManager.h"
#include "net/api/Ant.h"
#include "scenes/AntScore.h"
#include "screens/ant/AntUtility.h"
#include "screens/ant/PlayersBattlePartyInfoSceneScript.h"
#include "screens/ranking/RankingRewardListSceneScript.h"
#include "tables/UI.h"
#include "ui/lists/RankingRow.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::AntScore;

SCENE_SCRIPT(AntScoreSceneScript);

namespace {

// In the order of enum Tab: positions here are cast to Tab, and the current tab is used as an
// index into this array.
constexpr uint64_t Tabs[] = {Tog_Fram02R_ToggleTop, Tog_Fram02R_TogglePlayer, Tog_Fram02R_ToggleSuccessive};

constexpr RankingRowIds Row{.listItemId = AnimGrp_Content_Row,
                            .charaIcon = SAtlas_IconBG_CharaFace,
                            .playeName = Txt_Row_PlayerNameText,
                            .score = TxtLabel_Row_ScoreNumText,
                            .bg = SAtlas_Row_RankingNumPanelBG,
                            .icon = SAtlas_Row_RankingIcon,
                            .rankingNum = TxtLabel_Row_RankingNumText,
                            .rankingSubordinateNum = TxtLabel_Row_SubordinateNumText,
                            .basePanel = SAtlas_Row_InfoPanelBG,
                            .partyButton = Btn_Row_BtnReward,
                            .championRoot = Node_Row_ChampionSet,
                            .championSeason = TxtLabel_ChampionSet_SeasonText,
                            .championDate = TxtLabel_ChampionSet_DateText};
// The rows of the season dialog. They have no champion part, so those ids stay at their defaults.
constexpr RankingRowIds SeasonRow{.listItemId = AnimGrp_Places_Place,
                                  .charaIcon = SAtlas_IconBG_CharaFace_1,
                                  .playeName = Txt_Place_PlayerNameText,
                                  .score = TxtLabel_Place_ScoreNumText,
                                  .bg = SAtlas_Place_RankingNumPanelBG,
                                  .icon = SAtlas_Place_RankingIcon,
                                  .rankingNum = TxtLabel_Place_RankingNumText,
                                  .rankingSubordinateNum = TxtLabel_Place_SubordinateNumText,
                                  .basePanel = SAtlas_Place_InfoPanelBG,
                                  .partyButton = Btn_Place_BtnReward};

std::string Comma(int64_t number) { return StringUtility::NumberToCommaSeparateString(number); }
void GoHome() { Global::transitionController().ChangeScene(SCENES::HomeNavi); }

}  // namespace

// --- What the server knows

AntPartsScore::AntPartsScore(AntScoreSceneScript& screen)
    : UIPartsBase(screen, Canvas_uiANTRecord),
      screen(screen),
      data(*Global::localData().antData.antScoreData),
      rows(screen, {ScrRect_List_ScrollView, VLayout_Viewport_Content, Node_Content_Row},
           [this](int index, int row) { ShowRow(index, row); }),
      countdown(screen, AntUtility::GetTimeLeftText) {
    rows.callApiAddOffset = [this](int offset, auto arrived) { AskForMore(offset, std::move(arrived)); };
    for (int i = 0; i < int(std::size(Tabs)); ++i) OnClick(Tabs[i], [this, i] { SelectTab(Tab(i)); });
    OnClick(Btn_Own_BtnReward, [this] { OpenRewards(); });
    // A click names the row element, not the entry it shows; GetListIndex turns the one into the
    // other before any list is read.
    OnClick(Btn_ChampionSet_BtnTOP50, [this](int row) { OpenSeason(rows.GetListIndex(row)); });
    OnClick(Btn_Row_BtnReward, [this](int row) { OpenParty(rows.GetListIndex(row)); });
}

// What was seen last is there at once, and renewed as soon as the server answers.
void AntPartsScore::OnOpen() {
    screen.OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideAntScore);
    // The flag holds for one opening only. After a closer look nothing is redrawn or asked for, so
    // the scroll position and loaded pages stay; the opening after that renews everything again.
    if (std::exchange(keepsLists, false)) return;
    ShowAll();
    AskForRecord();
}

void AntPartsScore::OnClose() { screen.CloseTitleAndGuide(); }

// First link of the chain: the ranking request needs the event id this reply brings, so it cannot
// be sent alongside.
void AntPartsScore::AskForRecord() {
    Global::networkManager().Connect(
        ApiAntRecord(), this,
        [this](ApiAntRecord& done) {
            // On failure the player leaves for the home scene, and neither the ranking nor the
            // champions are asked for.
            if (done.Result() != ApiCore::SUCCESS) return LeaveEndedEvent(done, SCENES::HomeNavi);
            const auto& reply = done.response->replace;
            // A reply without content leaves the kept record, event and rewards as they were; they
            // are still drawn and used below.
            if (reply.present) {
                data.userRecord = reply.user_record;
                data.eventInfo = reply.event_info;
                data.rewardList = reply.ranking_reward;
            }
            ShowAll();
            // Event id 0 stands for no season, so there is no ranking to ask for.
            if (data.eventInfo.event_id != 0) AskForRanking();
            // Champions are asked for until they have come once in the life of these parts, while
            // the ranking is renewed with each record. The two replies may come in either order,
            // as each draws everything again.
            if (!hasChampions) AskForChampions();
        },
        GoHome);
}

void AntPartsScore::AskForRanking() {
    ApiAntRanking api;
    api.request.event_id = uint32_t(data.eventInfo.event_id);
    Global::networkManager().Connect(api, this, [this](ApiAntRanking& done) {
        if (done.Result() != ApiCore::SUCCESS || !done.response->replace.present) return;
        // Set even if the lists are empty: from now on an empty list means that nobody is placed,
        // not that the answer is still to come.
        hasPlaces = true;
        // Replaces the whole list, with any further pages AskForMore had added to it.
        data.topRankingList = done.response->replace.ranking_list;
        data.myRankingList = done.response->replace.around_me_ranking_list;
        ShowAll();
    });
}

void AntPartsScore::AskForChampions() {
    Global::networkManager().Connect(ApiAntChampionlist(), this, [this](ApiAntChampionlist& done) {
        if (done.Result() != ApiCore::SUCCESS || !done.response->replace.present) return;
        hasChampions = true;
        data.championList = done.response->replace.successive_champion_list;
        ShowAll();
    });
}

// Each path ends in `arrived`, with the number of entries the list is to have.
void AntPartsScore::AskForMore(int offset, std::function<void(int itemNum)> arrived) {
    // Only the top list comes in pages. For the other tabs the offset is handed straight back,
    // which says that nothing was added.
    if (tab != Tab::Top) return arrived(offset);
    ApiAntOffsetranking api;
    api.request.event_id = uint32_t(data.eventInfo.event_id);
    api.request.ranking_offset = offset;
    Global::networkManager().Connect(api, this, [this, offset, arrived = std::move(arrived)](ApiAntOffsetranking& done) {
        // Appends only if the list still ends where this page begins. If page 100 was asked for
        // and AskForRanking has since cut the list back to 50 entries, 50 is not 100, so the page
        // is dropped and `arrived` gets 50. A second answer for the same offset is dropped
        // likewise, which keeps out duplicates.
        if (done.Result() == ApiCore::SUCCESS && size_t(offset) == data.topRankingList.size()) {
            const auto& more = done.response->replace.ranking_list;
            data.topRankingList.insert(data.topRankingList.end(), more.begin(), more.end());
        }
        arrived(int(data.topRankingList.size()));
    });
}

// --- What is seen

void AntPartsScore::ShowAll() {
    const NwoAntRecord& own = data.userRecord;
    GetElement(TxtLabel_Own_TextPower).SetMessageId(MsgId::AntScoreUiANTRecordPower, {{"rank", AntUtility::GetRankText(own.ranking)}});
    GetElement(TxtLabel_Own_TextScorenum).SetMessageId(MsgId::AntScoreUiANTRecordHighScoreNum, {{"score", Comma(own.weekly_top_score)}});
    GetElement(TxtLabel_Own_TextAllScorenum)
        .SetMessageId(MsgId::AntScoreUiANTRecordAllScoreNum, {{"score", Comma(own.weekly_total_score)}});
    GetElement(TxtLabel_Own_TextTotalScorenum).SetMessageId(MsgId::AntScoreUiANTRecordTotalScoreNum, {{"win", Comma(own.total_win_count)}});
    GetElement(TxtLabel_Own_TextTotalHighScorenum)
        .SetMessageId(MsgId::AntScoreUiANTRecordTotalHighScoreNum, {{"score", Comma(own.top_score)}});
    // Without an event the end date means nothing, so the period is hidden.
    GetElement(TxtLabel_Own_TextPeriod).SetActive(data.eventInfo.event_id != 0);
    GetElement(TxtLabel_Own_TextPeriod)
        .SetMessageId(MsgId::AntScoreUiANTRecordPeriod,
                      {{"period", StringUtility::UnixTimeToDateString(data.eventInfo.end_data, TimeToStringFormat::yyyyMMddHHmmss)}});
    // The champion tab can be chosen only once there are champions, so ShowAll has to run again
    // after their reply to open it up.
    const bool hasAnyChampion = !data.championList.empty();
    GetElement(AnimGrp_Fram02R_ToggleSuccessive).PlayAnimation(hasAnyChampion ? "Basis" : "Disabled");
    GetElement(Tog_Fram02R_ToggleSuccessive).SetToggleInteractable(hasAnyChampion);
    ShowList();
}

void AntPartsScore::Update(float) { countdown.Show(TxtLabel_Own_TimeLeft, data.eventInfo.end_data); }

void AntPartsScore::SelectTab(Tab newTab) {
    if (newTab == Tab::AroundMe && data.myRankingList.empty()) {
        // The refused toggle has already switched itself on. `tab` has not changed, so the old
        // toggle is put back to match the list still shown.
        GetElement(Tabs[size_t(tab)]).ToggleSilently(true);
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::AntScoreErrorOutRangeTitle,
                                                            MsgId::AntScoreErrorOutRangeMessage);
    }
    tab = newTab;
    ShowList();
}

// On the champion tab this gives the list around the player, so callers deal with Tab::Champion
// before they ask for places.
const List<NwoAntRankingInfo>& AntPartsScore::GetPlaces() const { return tab == Tab::Top ? data.topRankingList : data.myRankingList; }

void AntPartsScore::ShowList() {
    const size_t count = tab == Tab::Champion ? data.championList.size() : GetPlaces().size();
    // Makes the toggles agree with `tab` also when ShowList comes from ShowAll and no toggle was
    // touched.
    GetElement(Tabs[size_t(tab)]).ToggleSilently(true);
    // Before the ranking has come the list may be empty only because it is still on its way, so
    // the text waits for hasPlaces.
    GetElement(Txt_List_Empty).SetActive(count == 0 && hasPlaces);
    rows.SetItemNum(int(count));
    if (tab != Tab::AroundMe) return;
    // The list around the player scrolls to their own entry, found by profile id. If they are the
    // 13th entry, SetListPosition gets 12; if they are not in it, the position is left alone.
    const auto own = std::ranges::find(GetPlaces(), Global::localData().userData().profile_id,
                                       [](const NwoAntRankingInfo& place) { return place.friend_profile.profile_id; });
    if (own != GetPlaces().end()) rows.SetListPosition(int(own - GetPlaces().begin()));
}

// `index` is the entry in the list of the current tab, `row` the element that shows it. An index
// outside the list leaves the row untouched.
void AntPartsScore::ShowRow(int index, int row) const {
    if (tab == Tab::Champion) {
        if (ListUtility::IsInRange(data.championList, index))
            ShowRankingRow(screen, Row, row, RankingRow::FromChampion(data.championList[size_t(index)]), RankingLook::Ant);
    } else if (ListUtility::IsInRange(GetPlaces(), index)) {
        ShowRankingRow(screen, Row, row, RankingRow::From(GetPlaces()[size_t(index)]), RankingLook::Ant);
    }
}

// --- What can be looked at more closely

void AntPartsScore::OpenRewards() {
    // The reward list scene takes another band type, so the bands are copied over one by one; the
    // player's rank goes with them.
    List<NwoMorvaRankingReward> bands;
    for (const NwoAntRankingReward& band : data.rewardList)
        bands.push_back({.rankStartNumber = band.rankStartNumber, .rankEndNumber = band.rankEndNumber, .reward = band.reward_list});
    RankingRewardListSceneScript::OpenRankingRewardList({bands, data.userRecord.ranking}, &screen);
}

void AntPartsScore::OpenSeason(int index) {
    if (tab != Tab::Champion || !ListUtility::IsInRange(data.championList, index)) return;
    const uint32_t season = data.championList[size_t(index)].season_num;
    // A season that has been fetched is kept by its number in the shared data, so opening it again
    // sends no request.
    if (data.seasonRankerList.contains(season)) return screen.OpenSeasonRankingDialog(season);
    ApiAntSeasonrankerlist api;
    // For this request the event id is the season number of the champion, not the id of the
    // running event.
    api.request.event_id = season;
    Global::networkManager().Connect(api, WhileOpen(), [this, season](ApiAntSeasonrankerlist& done) {
        if (done.Result() == ApiCore::SUCCESS && done.response->replace.present)
            data.seasonRankerList[season] = done.response->replace.ranking_list;
        // The dialog opens after a failure too, with an empty list. As nothing was stored then,
        // the next tap asks again.
        screen.OpenSeasonRankingDialog(season);
    });
}

void AntPartsScore::OpenParty(int index) {
    if (tab == Tab::Champion) {
        // Champion entries are shown with rank 1 here, whereas the season dialog passes on the
        // rank each entry carries.
        constexpr int32_t First = 1;
        if (ListUtility::IsInRange(data.championList, index)) screen.OpenParty(data.championList[size_t(index)], First);
    } else if (ListUtility::IsInRange(GetPlaces(), index) && GetPlaces()[size_t(index)].friend_profile.profile_id != 0) {
        // An entry of the ranking comes without the party to show, so Find gets it first and the
        // scene opens it when it arrives. Places with profile id 0 are skipped above.
        PlayersBattlePartyInfoSceneScript::Find(GetPlaces()[size_t(index)], WhileOpen(),
                                                [this](const NwoAntParty& party) { screen.OpenPartyInfo(party); });
    }
}

// --- A past season

AntPartsSeasonRankingDialog::AntPartsSeasonRankingDialog(AntScoreSceneScript& screen)
    : DialogPartsBase(screen, Canvas_uiDialogANTTOP50List01, AnimGrp_uiDialogANTTOP50List01_Dialogset, Btn_Dialog_BtnCloses),
      data(*Global::localData().antData.antScoreData),
      rows(screen, {ScrRect_Dialog_Ranking, VLayout_Viewport_Places, Node_Places_Place}, [this, &screen](int index, int row) {
          // The places are looked up anew for each row, so the same list view serves whichever
          // season is open.
          if (ListUtility::IsInRange(GetPlaces(), index))
              ShowRankingRow(screen, SeasonRow, row, RankingRow::From(GetPlaces()[size_t(index)]), RankingLook::Ant);
      }) {
    OnClick(Btn_Place_BtnReward, [this, &screen](int row) {
        const int index = rows.GetListIndex(row);
        if (ListUtility::IsInRange(GetPlaces(), index))
            screen.OpenParty(GetPlaces()[size_t(index)], int32_t(GetPlaces()[size_t(index)].rank));
    });
}

const List<NwoAntRanker>& AntPartsSeasonRankingDialog::GetPlaces() const {
    // Gives the returned reference something lasting to point to when the season is not there.
    // Looking it up with [] would insert an empty entry, and OpenSeason would then take that
    // season as fetched and not ask for it again.
    static const List<NwoAntRanker> None;
    const auto found = data.seasonRankerList.find(season);
    return found == data.seasonRankerList.end() ? None : found->second;
}

void AntPartsSeasonRankingDialog::Open(uint32_t newSeason) {
    // Has to come first: the headline, the row count and the rows themselves all go by the season
    // set here.
    season = newSeason;
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(MsgId::AntScoreUiDialogANTTOP50List01Headline, {{"season", season}});
    // The base class is named because Open(uint32_t) hides the Open without arguments.
    UIPartsBase::Open();
    rows.SetItemNum(int(GetPlaces().size()));
}

// --- The scene

void AntScoreSceneScript::OnInitialize() {
    // Both parts take a reference to antScoreData when they are made, so it must exist by now and
    // outlive them.
    partsScore = std::make_shared<AntPartsScore>(*this);
    partsScore->Initialize();
    partsDialog = std::make_shared<AntPartsSeasonRankingDialog>(*this);
}

void AntScoreSceneScript::OnRelease() {
    partsScore->Release();
    partsDialog->Release();
}

void AntScoreSceneScript::OpenParty(const NwoAntRanker& ranker, int32_t rank) {
    // Works on a copy: score and rank are taken from the place, and the entry kept in the shared
    // data stays as it was.
    NwoAntParty party = ranker.party;
    party.score = ranker.high_score;
    party.rank = rank;
    OpenPartyInfo(party);
}

void AntScoreSceneScript::OpenPartyInfo(const NwoAntParty& party) {
    // The party is captured by value, as the opening may run after the caller's reference has
    // gone. Closing the party scene calls ClosedDetail, which undoes the covering.
    RequestOpenDetail([this, party] { PlayersBattlePartyInfoSceneScript::Open(party, this, [this] { ClosedDetail(); }); });
}

// All is as it was when the player comes back, a dialog too.
bool AntScoreSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // Set before the detail is opened, so that the next OnOpen of the score parts finds it and
    // leaves the lists alone.
    partsScore->keepsLists = true;
    SetCovered(true);
    return AntSubScene::RequestOpenDetail(std::move(openDetail));
}

void AntScoreSceneScript::ClosedDetail() {
    // Counterpart of SetCovered(true) in RequestOpenDetail; without it the scene would stay
    // covered after the detail has closed.
    SetCovered(false);
    AntSubScene::ClosedDetail();
}

}  // namespace Orvane
