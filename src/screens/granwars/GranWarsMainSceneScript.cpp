/*
 * Runs the guild war's menu: it asks the server for the present state, adds the pages that the
 * period allows, and moves between them. OnInitialize sends the request, and OnMenu must have
 * stored the reply before the pages are made and the first is opened. From then on OnUpdate
 * compares the period remembered at that moment with the current one and sends the player away
 * when it is over. Requests to enter or cancel are kept here, because several pages need them and
 * each ends on the common menu.
 */
#include "screens/granwars/GranWarsMainSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsChoicePages.h"
#include "screens/granwars/GranWarsDetailPages.h"
#include "screens/granwars/GranWarsEntryPages.h"
#include "screens/granwars/GranWarsMainTopPage.h"
#include "screens/granwars/GranWarsRankingPages.h"
#include "screens/granwars/GranWarsRoundList.h"
#include "screens/granwars/GranWarsWatchWarPage.h"
#include "screens/menus/UICommonController.h"
#include "story/ScenarioPlayer.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using War = Data::GlobalGranWarsData;
using Page = GranWarsPageType;

SCENE_SCRIPT(GranWarsMainSceneScript);

static War& TheWar() { return *Global::localData().dataGranWars; }

// --- Coming

void GranWarsMainSceneScript::OnPreAwake() { Needs({SCENES::IconSet, SCENES::EmblemSet, SCENES::PartySet}); }

void GranWarsMainSceneScript::OnInitialize() {
    War& war = TheWar();
    war.isFromGransTransition = false;
    war.ClearBattleData();
    // Read and cleared in one step: the old value decides in OnMenu which page comes first, and
    // the war must no longer count as watched.
    isBackFromWatchWar = std::exchange(war.isUseingWatch, false);
    // What DelayEntry returns is held by the reply's callback and so lives as long as that does.
    // If the request fails, the player leaves the screen.
    GranWars::Connect<ApiGranwarscommonMenu>(
        ApiGranwarscommonMenu(), this, [this, entry = DelayEntry()](ApiGranwarscommonMenu& done) { OnMenu(done.response->replace); },
        [this] { LeaveScreen(); });
}

void GranWarsMainSceneScript::OnMenu(const ApiGranwarscommonMenu::Replace& menu) {
    // Between wars with nothing scheduled there is no menu to show: no page is added, and closing
    // the notice leaves the screen. An interval that has a schedule goes on as usual.
    if (menu.period == War::PeriodInterval && menu.phase_schedule_list.empty())
        return GranWars::ShowNotice(MsgId::GranwarsDialogOutPhaseTitle, 195, this, [this] { LeaveScreen(); });
    uiData.SetUpdateCommonMenuPageData(menu);
    // Taken from GetNow after the reply is stored, not from the reply itself, because OnUpdate
    // compares it with GetNow.
    period = TheWar().GetNow().period;
    // An id of 0 means no story, and the player is then not asked. Otherwise the result tells
    // whether there is one to start in OnInEventPost.
    hasStory =
        menu.playing_scenario_id != 0 && Global::scenarioPlayer().PlayOnCurrentScene(
                                             menu.playing_scenario_id, PlayTiming::GranWars, false,
                                             {.owner = this, .end = [this] {
                                                  // From here on OnUpdate may again tell that the
                                                  // period is over. The rewards had to wait for the
                                                  // story too, and are told if the top page is the one
                                                  // in view.
                                                  isStoryAhead = false;
                                                  Global::transitionController().FadeIn();
                                                  if (auto* top = GetPage<GranWarsMainTopPage>(Page::CommonMenu); top && top->IsShow())
                                                      top->TellRewards();
                                              }});
    // Two flags, as they end at different times: hasStory falls when the story is started,
    // isStoryAhead when it has finished.
    isStoryAhead = hasStory;

    AddPage<GranWarsMainTopPage>(Page::CommonMenu, {.scene = SCENES::GranWarsCommonMenu, .isRoot = true});
    AddPage<GranWarsWatchWarPage>(Page::Watch, {.scene = SCENES::GranWarsCommonMenu});
    AddPage<GranWarsRankingListPage>(Page::RankingList, {.scene = SCENES::GranWarsRankingList});
    AddPage<GranWarsRewardListPage>(Page::RewardList, {.scene = SCENES::GranWarsRewardList});
    // These pages exist in the entry period alone. Whoever opens one with data has to test GetPage
    // first, as OpenParty and OpenMorvaInfo do.
    if (period == War::PeriodEntry) {
        AddPage<GranWarsCommonMenuTeamListPage>(Page::EntryTeamList, {.scene = SCENES::GranWarsCommonMenuTeamList});
        AddPage<GranWarsCommonMenuMemberListPage>(Page::EntryMemberList, {.scene = SCENES::GranWarsCommonMenuMemberList, .isOver = true});
        AddPage<GranWarsSetBattleTypePage>(Page::SetBattleType, {.scene = SCENES::GranWarsSetBattleType});
        AddPage<GranWarsSetSelfBattleTypePage>(Page::SetSelfBattleType, {.scene = SCENES::GranWarsCommonMenu});
        AddPage<GranWarsSelectParty>(Page::SelectParty, {.scene = SCENES::EditPartyTopSubScene});
        AddPage<GranWarsMorwaPresetPage>(Page::MorvaPreSetSelect, {.scene = SCENES::MorvaMemberSelect});
        AddPage<GranWarsMorvaInfoPage>(Page::MorvaInfo, {.scene = SCENES::MorvaSituation});
        AddPage<GranWarsPartyContentPage>(Page::PartyContent, {.scene = SCENES::GranWarsPartyContent});
        AddPage<GranSkillListDialogPage>(Page::GranSkill, {.scene = SCENES::GranSkillListDialog, .isOver = true});
    }
    // Comes after the pages have been added, as it opens one of them.
    ChangeState(isBackFromWatchWar ? Page::Watch : Page::CommonMenu);
}

void GranWarsMainSceneScript::OnInEventPost() {
    // The exchange lets the story start once, however often this is called.
    auto tellStory = [this] {
        if (std::exchange(hasStory, false)) Global::scenarioPlayer().PlayRequest();
    };
    auto& lessons = Singleton<TutorialSystemManager>::Instance();
    // A first visit may begin with a lesson. The story then waits for its end, so that the two do
    // not run over each other.
    if (lessons.StartFirstScreenPhase(TUTORIALPHASEID::FirstScreenGranWarsPhaseId)) lessons.AddFinishedCallback(this, tellStory);
    else tellStory();
}

// --- The period may end while the player is here

void GranWarsMainSceneScript::OnUpdate() {
    PagedScreen::OnUpdate();
    if (rounds) rounds->Update(GetWorld().deltaTime);
    // PeriodNone means there is nothing to watch: TellThatPeriodIsOver sets it, so the message
    // comes once and not on each update.
    if (period == War::PeriodNone || TheWar().GetNow().period == period) return;
    // The step from fight to reward does not send the player away: the new period is remembered
    // and the pages are told to renew themselves.
    if (period == War::PeriodFight && TheWar().GetNow().period == War::PeriodReward) {
        period = War::PeriodReward;
        uiData.onUpdateAllCommonMenu();
        return;
    }
    // While this holds back, period keeps its old value, so the test is made again on each update
    // and the message comes once the way is free.
    if (!Global::transitionController().isTransitioning && !isStoryAhead) TellThatPeriodIsOver();  // else they are coming or leaving
}

void GranWarsMainSceneScript::TellThatPeriodIsOver() {
    // The old period is needed to choose the text, while the member is emptied at once against a
    // second message. A fight gets here only if something other than the reward period followed
    // it.
    const PeriodType over = std::exchange(period, War::PeriodNone);
    const int text = over == War::PeriodEntry   ? 195
                     : over == War::PeriodFight ? MsgId::GranWarsEndPhaseDialogContent
                                                : MsgId::GranWarsEndEventDialogContent;
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonDecide, MessageManager::GetMessage(MsgId::GranwarsDialogOutPhaseTitle),
        MessageManager::GetMessageWithVariables(text, {{"PhaseName", MessageManager::GetMessage(MsgId::GranwarsFightCellTitle)}}), this, {},
        [this](DialogButton) { LeaveScreen(); });
}

// --- From page to page

void GranWarsMainSceneScript::ChangePage(Page page) {
    // The team list is the one page that needs fresh data from the server before it opens; the
    // rest change at once.
    if (page != Page::EntryTeamList) return ChangeState(page);
    // The request is tied to the page the player is on, so a late reply does not pull them to the
    // list from somewhere else.
    GranWars::Connect<ApiGranwarsentryperiodTeamlist>(ApiGranwarsentryperiodTeamlist(), FindPage(current)->WhileOpen(),
                                                      [this](ApiGranwarsentryperiodTeamlist& done) {
                                                          if (auto* list = GetPage<GranWarsCommonMenuTeamListPage>(Page::EntryTeamList)) {
                                                              list->teams = done.response->replace.team_list;
                                                              // Set together with the teams and before the page
                                                              // opens, so that it can tell a new list from one it
                                                              // has already shown.
                                                              list->isFresh = true;
                                                          }
                                                          ChangeState(Page::EntryTeamList);
                                                      });
}

void GranWarsMainSceneScript::ConfirmCancelled() {
    GranWars::ShowNotice(MsgId::GranwarsDialogDecideEnterTitle, MsgId::GranwarsDialogCancelSelfBattleDone, this,
                         [this] { ChangeState(Page::CommonMenu); });
}

void GranWarsMainSceneScript::CancelEntry() {
    GranWars::Connect<ApiGranwarsentryperiodEntrycancel>(ApiGranwarsentryperiodEntrycancel(), this,
                                                         [this](ApiGranwarsentryperiodEntrycancel& done) {
                                                             // The entry type is taken from the reply, not
                                                             // assumed, and is stored before the notice, so the
                                                             // menu that follows it already shows the new state.
                                                             uiData.DoUpdateEntryType(done.response->replace.entry_team_type);
                                                             ConfirmCancelled();
                                                         });
}

void GranWarsMainSceneScript::EnterAlone(ApiGranwarsentryperiodSingleteamentry::Request entry) {
    ApiGranwarsentryperiodSingleteamentry api;
    api.request = entry;
    GranWars::Connect<ApiGranwarsentryperiodSingleteamentry>(api, this, [this](ApiGranwarsentryperiodSingleteamentry& done) {
        // As with cancelling: first the server's entry type, then the notice, and the common menu
        // when that is closed.
        uiData.DoUpdateEntryType(done.response->replace.entry_team_type);
        GranWars::ShowNotice(MsgId::GranwarsDialogDecideEnterTitle, MsgId::GranwarsDialogEntryCharacterBattleDone, this,
                             [this] { ChangeState(Page::CommonMenu); });
    });
}

// --- Closer looks

void GranWarsMainSceneScript::OpenParty(const Data::Party& party, bool isOwnEntry) {
    auto* page = GetPage<GranWarsPartyContentPage>(Page::PartyContent);
    if (!page) return;
    // The party must be in place before the page is changed. Outside the entry period there is no
    // such page, and the call has done nothing.
    page->SetPartyData(party, false);
    if (isOwnEntry) page->onCancelParty = [this] { CancelEntry(); };
    ChangeState(Page::PartyContent);
    CloseTitleAndGuide();  // it needs their room
}

void GranWarsMainSceneScript::OpenMorvaInfo(std::shared_ptr<Data::Party> party, bool isOwnEntry) {
    auto* page = GetPage<GranWarsMorvaInfoPage>(Page::MorvaInfo);
    if (!page) return;
    // Both are read when the page opens, so they are set before ChangeState.
    page->party = std::move(party);
    page->isOwnEntry = isOwnEntry;
    ChangeState(Page::MorvaInfo);
}

void GranWarsMainSceneScript::OpenGranSkills(std::vector<uint32_t> granSkills) {
    auto* page = GetPage<GranSkillListDialogPage>(Page::GranSkill);
    if (!page) return;
    page->granSkills = std::move(granSkills);
    // The dialog lies over another page, so returning from it is a plain step back to that one.
    page->onReturn = [this] { Back(); };
    ChangeState(Page::GranSkill);
}

void GranWarsMainSceneScript::OpenGranSkillOf(const Data::Character* leader) {
    // A single skill goes in as a list of one, so that the same dialog serves. Without a leader
    // nothing opens.
    if (leader) OpenGranSkills({RowOrEmpty(Accessor::Morva, leader->morvaId()).granSkill});
}

void GranWarsMainSceneScript::LeaveScreen() { Global::transitionController().ChangeScene(SCENES::HomeNavi); }

// --- The tabs at the foot, which the deeper pages do without

static constexpr struct {
    // The order of the rows is that of the tabs, and the index is used elsewhere:
    // CreateBottomMenuTabSetting finds the watch tab at 1, so a row put before it would move that
    // handling to the wrong tab.
    int name;
    Page page;
} Tabs[] = {{1910, Page::CommonMenu}, {1911, Page::Watch}, {1912, Page::RankingList}, {1913, Page::RewardList}};

int GranWarsMainSceneScript::GetFirstActiveTabIndex() {
    // The rows' type has no name, so it is taken from the table itself. RankingList gives 2; a
    // page without a row, such as SelectParty, gives NoTab.
    const auto* tab = std::ranges::find(Tabs, GetCurrentPage(), &std::remove_all_extents_t<decltype(Tabs)>::page);
    return tab == std::end(Tabs) ? NoTab : int(tab - Tabs);
}

void GranWarsMainSceneScript::OnPageChanged() {
    // Stored before anything is reopened, as CreateBottomMenuTabSetting goes by shownTab.
    const int before = std::exchange(shownTab, GetFirstActiveTabIndex());
    auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>();
    // Whether the bar still fits: the watch button was made for a certain answer of CanWatchWar,
    // and that may have changed since. Without tabs there is no such button to be out of date.
    const bool isAsMade = shownTab == NoTab || uiData.isCanWatchWar == GranWarsUIData::CanWatchWar();
    if (!menu || (before == shownTab && isAsMade)) return;
    // A change of tab is enough between two tabbed pages: from the common menu to the ranking, 0
    // becomes 2. From the common menu to SelectParty the tabs have to go, so the bar is made anew,
    // as it is when the watch button is out of date.
    if (before == NoTab || shownTab == NoTab || !isAsMade) menu->Reopen(sceneId);
    else menu->ChangeTab(shownTab);
}

BottomMenuTabs GranWarsMainSceneScript::CreateBottomMenuTabSetting() {
    if (shownTab == NoTab) return nullptr;
    BottomMenuTabs tabs =
        MakeBottomMenuTabs(Tabs, &std::remove_all_extents_t<decltype(Tabs)>::name, [this](int tab) { OnTab(Tabs[tab].page); });
    BottomMenuTabSetting& watch = tabs->at(1);
    // A tap on the disabled button is handled like any other, so OnTab can say why there is
    // nothing to watch yet.
    watch.onDisableClick = watch.onClick;
    watch.onInitialize = [this](int, UIElementObject button) {
        // Stores the answer while it sets the button: OnPageChanged compares it later to see
        // whether the button is still right.
        button.SetButtonInteractableEx(uiData.isCanWatchWar = GranWarsUIData::CanWatchWar());
    };
    return tabs;
}

void GranWarsMainSceneScript::OnTab(Page page) {
    // During entry, or while the first round is still in formation, no fight can be watched: the
    // player gets a notice and stays on the page.
    if (page == Page::Watch && (period == War::PeriodEntry || TheWar().GetRoundPhase(1, true) == War::PhaseFormation))
        return GranWars::ShowNotice(MsgId::GranwarsDialogEntryConditionsTitle, MsgId::OutPhaseInWatchWar);
    ChangePage(page);
}

}  // namespace Orvane
