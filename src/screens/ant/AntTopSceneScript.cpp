/*
 * Runs the courses' top screen as a set of states fed by one server answer. `OnPreAwake` asks for
 * the event info, and `OnUpdate` waits for it and for the needed scenes before it builds the
 * parts, links them to the states by the table `States` and enters the first state. A state with
 * something to tell tells it once the player sees the screen, and its callback then moves on to
 * the next state. For a battle, `Prepare` stores the reply in `battle`, from which `BattleStart`
 * reads it, while the boost already paid waits in `antData.boostNumOnTop`.
 */
#include "screens/ant/AntTopSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/AntMission.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "scenes/AntTop.h"
#include "screens/ant/AntCourseParts.h"
#include "screens/ant/AntMissionDialogSceneScript.h"
#include "screens/ant/AntPartsPartySet.h"
#include "screens/ant/AntSubScene.h"
#include "screens/ant/AntTopParts.h"
#include "screens/common/EventPeriod.h"
#include "screens/common/RewardNoticeDialogSceneScript.h"
#include "screens/common/StartBattle.h"
#include "screens/friend/OwnProfile.h"
#include "screens/menus/Banner.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/CommonHeaderSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/quest/QuestPartsCharacter.h"
#include "screens/ranking/RankingLists.h"
#include "screens/ranking/UseRateRankingListSceneScript.h"
#include "tables/Ant.h"
#include "ui/background/UIBackGroundSceneScript.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::AntTop;

SCENE_SCRIPT(AntTopSceneScript);

// Stands in `selectedCourseAtAntTopUI` until `ApplyEventinfo` replaces it by the series' real
// course. `OnOutEventPost` leaves it alone, so it survives the way out of this screen.
static constexpr int32_t CourseOfBattle = -1;  // that of the series in which a battle has begun

// What each state shows, from which scenes, and what it does once the player sees it.
struct AntTopSceneScript::StateRow {
    State state;
    std::vector<Parts> parts;
    // Handed to the state as `requiredSubSceneIds`; lent parts are looked up in such scenes.
    std::vector<uint32_t> scenes;
    Menus menus;
    // Null where there is nothing to do. Otherwise `StateBase::Update` calls it once for each time
    // the state starts running.
    void (AntTopSceneScript::*onSeen)();
};

using State = AntTopSceneScript::State;
using Parts = AntTopSceneScript::Parts;
// States that share a list keep all of it on screen when one follows the other, as from
// `MissionClearToSelectCourse` to `SelectCourse`. Both lists must stand above `States`, whose rows
// copy them while the program's statics are set up in order of definition.
static const std::vector<Parts> Lobby = {Parts::PlayerInfo, Parts::BannerSet, Parts::SpBannerSet, Parts::CourseButtons,
                                         Parts::CharacterTop},
                                Series = {Parts::PlayerInfo, Parts::PartySet, Parts::SeriesOfBattle};

// Every `State` needs a row here, because `GetRow` uses what it finds without a check. The order
// of the rows does not matter.
const AntTopSceneScript::StateRow AntTopSceneScript::States[] = {
    {State::SelectCourse, Lobby, {}, Menus::Tabs, &AntTopSceneScript::StartAntTutorial},
    {State::OnSeriesOfBattle, Series, {}, Menus::Back, &AntTopSceneScript::StartAntTutorial},
    {State::SeriesOfBattleResult, {Parts::SeriesOfBattleResult}, {SCENES::AntSeriesOfBattleResult}, Menus::None, nullptr},
    {State::SeriesOfBattleFailure, Lobby, {}, Menus::None, &AntTopSceneScript::TellOfFailure},
    {State::BonusCardSelect, {Parts::BonusCardSelect}, {SCENES::BonusCardSelect, SCENES::BonusCardSet}, Menus::None, nullptr},
    {State::RestartBattle, {}, {}, Menus::None, &AntTopSceneScript::CallApiRestartbattle},
    {State::PrePlayersBattle, {Parts::PrePlayersBattle}, {SCENES::PrePlayersBattle, SCENES::BonusCardSet}, Menus::None, nullptr},
    {State::Score, {Parts::Score}, {SCENES::AntScore}, Menus::Tabs, nullptr},
    {State::Reward, Lobby, {}, Menus::None, &AntTopSceneScript::TellOfReward},
    {State::MissionClearToSelectCourse, Lobby, {}, Menus::None, &AntTopSceneScript::TellOfMissions},
    {State::MissionClearToOnSeriesOfBattle, Series, {}, Menus::None, &AntTopSceneScript::TellOfMissions},
};

AntTopSceneScript::AntTopSceneScript() = default;
AntTopSceneScript::~AntTopSceneScript() = default;

static void GoHome() { Global::transitionController().ChangeScene(SCENES::HomeNavi); }

// --- What the server says

void AntTopSceneScript::OnPreAwake() {
    // `OnUpdate` builds nothing until `HasWhatItNeeds` is true.
    Needs({SCENES::IconSet, SCENES::PartySet});
    Data::LocalData& player = Global::localData();
    player.temporary->SetCurrentSelectedQuestId(0);  // parties belong to the courses here
    // Forgets a boost paid earlier. If a battle still waits to be restarted,
    // `CallApiRestartbattle` takes the number back from the server's reply.
    player.antData.boostNumOnTop = 0;
    // The answer comes later; until then `eventData` is null, and `OnUpdate` waits for it.
    Ask<ApiAntEventinfo>({}, [this](ApiAntEventinfo& done) { ApplyEventinfo(done); });
}

// Nothing can be done here without an answer.
template <class Api>
void AntTopSceneScript::Ask(const Api& api, std::function<void(Api& done)> onDone) {
    // There are three ways out: success goes to `onDone`, another result leaves by
    // `LeaveEndedEvent`, and a failed connection goes home. So `onDone` may rely on a successful
    // result, though `Prepare` still checks whether the reply holds a battle.
    Global::networkManager().Connect(
        api, this,
        [onDone = std::move(onDone)](Api& done) {
            if (done.Result() == ApiCore::SUCCESS) onDone(done);
            else LeaveEndedEvent(done, SCENES::HomeNavi);
        },
        GoHome);
}

void AntTopSceneScript::ApplyEventinfo(const ApiAntEventinfo& api) {
    Data::LocalData& player = Global::localData();
    // Comes first, since the season flag and the current course below are read from it.
    eventData = std::make_shared<AntEventData>(api);
    player.antData.missionData->ApplyEventinfo(api);
    player.antData.isAntSP = eventData->ant_event_info.is_sp;
    int32_t& course = player.temporary->selectedCourseAtAntTopUI;
    // Course 0 means none is chosen, so after the tutorial's battle the player starts at the
    // choice of courses, unless `ChangeToFirstState` finds something more urgent.
    if (player.antTutorialProgress == ANTTUTORIAL::AntPostBattle) course = 0;
    else if (course == CourseOfBattle) course = eventData->GetCurrentCource();
}

// --- Its parts and states

void AntTopSceneScript::OnInitialize() {
    // Must exist before `MakeParts`, where `ShowBanner` registers with it.
    bannerManager = std::make_shared<BannerManager>(*this);
    constexpr int Tabs[] = {MsgId::UIAntTabTop, MsgId::UIAntTabScore};
    // The tabs are given as message ids already, so the first function returns them unchanged.
    // Index 0 is the top and 1 the score, as in `GetFirstActiveTabIndex`.
    tabs = MakeBottomMenuTabs(
        Tabs, [](int message) { return message; },
        [this](int tab) {
            // A tab touched while the controller takes no touches is ignored, so it cannot break
            // into a running change of state.
            if (controller.IsUIEventProcessable()) ChangeState(tab == 0 ? State::SelectCourse : State::Score);
        });
}

// Needs `eventData` for the banners, and must run before `MakeStates`, which hands the raw
// pointers to the controller.
void AntTopSceneScript::MakeParts() {
    // Takes the class to create from the member's own `shared_ptr` type, so a new part needs only
    // its member and one more call.
    auto make = [this](auto& part) {
        part = std::make_shared<typename std::remove_reference_t<decltype(part)>::element_type>(*this);
        part->Initialize();
    };
    make(playerInfo);
    make(bannerSet);
    make(spBannerSet);
    make(partySet);
    make(courseButtons);
    make(seriesOfBattle);
    ShowBanner(eventData->banner_list, Btn_bannerSet_BannerSet, Img_bannerSet_BannerSet);
    ShowBanner(eventData->gacha_banner_list, Btn_LSet_BannerSet, Img_LSet_BannerSet);
    ShowBanner(eventData->sp_banner_list, Btn_SPBannerSet_BannerSet, Img_SPBannerSet_BannerSet);

    auto runner = std::make_shared<QuestPartsCharacter>(*this, 0);
    runner->RegisterAttachElementId(Node_characterSet_Positioncharacter, AnimGrp_uiANTTop01_characterSet, false, false);
    runner->Initialize();
    // Holds a plain pointer, so the callback does not keep the runner alive; `character` owns it.
    // If the player does not have the avatar's character, what was shown before is left as it is.
    auto showAvatar = [runner = runner.get()] {
        if (const auto avatar = Global::localData().GetOwnCharacter(GlobalData::Instance().user_profile.avator_character_id))
            runner->Load(avatar->uid);
    };
    showAvatar();
    // Shown at once with what is known, and again when the profile is answered, as the avatar may
    // be another by then.
    OwnProfile::Instance().onAnswer.Add(runner.get(), showAvatar);
    character = runner;
}

// An empty list hides the button and loads nothing. Of a longer list only the first banner is
// shown.
void AntTopSceneScript::ShowBanner(const List<NwoBanner>& banners, uint64_t button, uint64_t image) {
    GetElement(button).SetActive(!banners.empty());
    if (!banners.empty()) bannerManager->RegisterBanner(button, image, OriginalObject)->RequestLoad(banners[0]);
}

// One class serves all states; what differs between them comes from the row. The row is held by
// reference, which is fine as the table lives as long as the program.
class AntTopSceneScript::StateBase : public UIStateBase {
public:
    StateBase(AntTopSceneScript& top, const StateRow& row) : UIStateBase(top), top(top), row(row) { requiredSubSceneIds = row.scenes; }

    // Refreshes the top parts at the start of every state, shown or not, so they must have been
    // made before the first `ChangeState`.
    void OnBegin() override { top.SetupTopParts(); }
    void OnStartRunning() override { isUnseen = row.onSeen != nullptr; }
    void Update(float) override {
        // The first state can run while the screen is still coming in. What it has to tell then
        // waits here until `CommonInEventPost` sets `hasEntered`.
        if (!isUnseen || !top.hasEntered) return;
        // Cleared before the call, since the call may change the state, and a fresh start sets the
        // flag again.
        isUnseen = false;
        (top.*row.onSeen)();
    }

private:
    AntTopSceneScript& top;
    const StateRow& row;
    bool isUnseen = false;
};

void AntTopSceneScript::MakeStates() {
    using enum Parts;
    const std::pair<Parts, UIPartsBase*> own[] = {{PlayerInfo, playerInfo.get()},       {BannerSet, bannerSet.get()},
                                                  {SpBannerSet, spBannerSet.get()},     {PartySet, partySet.get()},
                                                  {CourseButtons, courseButtons.get()}, {SeriesOfBattle, seriesOfBattle.get()},
                                                  {CharacterTop, character.get()}};
    for (auto [part, object] : own) controller.AddParts(part, *object);
    // These parts belong to other scenes, which may not be there yet.
    const std::pair<Parts, uint32_t> lent[] = {{SeriesOfBattleResult, SCENES::AntSeriesOfBattleResult},
                                               {BonusCardSelect, SCENES::BonusCardSelect},
                                               {PrePlayersBattle, SCENES::PrePlayersBattle},
                                               {Score, SCENES::AntScore}};
    // The controller gets a function instead of an object, so the part is looked up when it is
    // wanted. It gives null if the lending scene is not found.
    for (auto [part, scene] : lent)
        controller.AddParts(part, [part, scene]() -> UIPartsBase* {
            const auto* lender = Global::sceneController().FindSceneBase<AntSubScene>(scene);
            return lender ? lender->GetParts(part) : nullptr;
        });
    // `states` owns the objects that the controller refers to. Once it has an entry, `OnUpdate`
    // also takes the building as done.
    for (const StateRow& row : States) {
        states.push_back(std::make_shared<StateBase>(*this, row));
        controller.AddState(row.state, *states.back());
        controller.LinkPartsToState(row.state, row.parts);
    }
}

void AntTopSceneScript::OnUpdate() {
    if (!states.empty()) return controller.Update(GetWorld().deltaTime);
    // Waits for the server's answer, the needed scenes and this scene being the current one, and
    // tries again at the next update.
    if (!eventData || !HasWhatItNeeds() || !Data::LocalData::IsCurrentScene(SceneId)) return;
    // The order is fixed: states link to parts, and the first state sets up parts as it begins.
    MakeParts();
    MakeStates();
    ChangeToFirstState();
}

// --- Coming and going

bool AntTopSceneScript::IsInEventStart() { return controller.IsStateRunning(); }

void AntTopSceneScript::CommonInEventPost() {
    UISceneBase::CommonInEventPost();  // the menus come
    // The base class has just brought the menus with tabs, so this records what is seen.
    // `ShowMenus` then only corrects the difference: a first state with `Menus::None` closes them
    // again, one with `Menus::Back` reopens the bottom menu without tabs.
    menus = Menus::Tabs;
    // Must be set before `ShowMenus`, which does nothing until then.
    hasEntered = true;
    ShowMenus();
}

// A chosen course is kept for whoever comes back, and for the battle.
void AntTopSceneScript::OnOutEventPost() {
    Data::LocalData& player = Global::localData();
    controller.Release();
    bannerManager->Release();
    int32_t& course = player.temporary->selectedCourseAtAntTopUI;
    // The choice is dropped only if no scene leads back here. Course 2 stays 2 while this scene is
    // the back target and becomes 0 otherwise.
    if (course != CourseOfBattle && !player.IsSetSceneBackTarget(SceneId)) course = 0;
}

void AntTopSceneScript::OnBackEvent() {
    if (!controller.IsUIEventProcessable()) return;
    // From a series the back key leads to the choice of courses; from other states it leads home.
    if (GetCurrentState() == State::OnSeriesOfBattle) ChangeStateSelectCourse();
    else GoHome();
}

// --- Where the player is

void AntTopSceneScript::ChangeToFirstState() {
    // The most urgent case wins: a battle that was prepared but not finished, then a failed
    // series, then a result not yet seen. Only after these does a course chosen earlier lead
    // straight into its series.
    if (eventData->restart_battle_id != 0) ChangeState(State::RestartBattle);
    else if (eventData->is_battlefailure) ChangeState(State::SeriesOfBattleFailure);
    else if (eventData->result.present) ChangeState(State::SeriesOfBattleResult);
    else if (GetSelectedCourse() != 0) ChangeStateOnSeriesOfBattle();
    else ChangeStateSelectCourse();
}

const AntTopSceneScript::StateRow& AntTopSceneScript::GetRow(State state) { return *std::ranges::find(States, state, &StateRow::state); }

// What both states show stays.
void AntTopSceneScript::ChangeState(State state) {
    // Holds the parts found in both rows. From `SelectCourse` to `OnSeriesOfBattle` that is only
    // `PlayerInfo`; the others go and come.
    std::vector<Parts> stay;
    // Before the first change there is no current state to compare with, so nothing stays.
    if (controller.GetControllerState() != ControllerState::None)
        for (Parts part : GetRow(GetCurrentState()).parts)
            if (std::ranges::count(GetRow(state).parts, part)) stay.push_back(part);
    controller.ChangeState(state, stay);
    // Comes after the change, because `ShowMenus` reads the controller's next state.
    ShowMenus();
}

void AntTopSceneScript::ChangeStateSelectCourse() {
    // Reward, missions and choice come in this order. Each telling removes its own cause and calls
    // this method again, so with both kinds of news the player passes `Reward`, then
    // `MissionClearToSelectCourse`, then `SelectCourse`.
    if (eventData->ranking_reward_notice.present) ChangeState(State::Reward);
    else if (Global::localData().antData.missionData->isExistNewlyCleared) ChangeState(State::MissionClearToSelectCourse);
    else ChangeState(State::SelectCourse);
}

void AntTopSceneScript::ChangeStateOnSeriesOfBattle() {
    const bool hasNews = Global::localData().antData.missionData->isExistNewlyCleared;
    ChangeState(hasNews ? State::MissionClearToOnSeriesOfBattle : State::OnSeriesOfBattle);
}

void AntTopSceneScript::ChooseCourse(int32_t course) {
    // Stored before the change of state, and in the player's temporary data, so that it outlives
    // this screen.
    Global::localData().temporary->selectedCourseAtAntTopUI = course;
    ChangeStateOnSeriesOfBattle();
}

int32_t AntTopSceneScript::GetSelectedCourse() const { return Global::localData().temporary->selectedCourseAtAntTopUI; }

void AntTopSceneScript::SetupTopParts() {
    const bool isSpecial = Global::localData().antData.isAntSP;
    playerInfo->Setup();
    bannerSet->Setup();
    courseButtons->Setup();
    seriesOfBattle->ShowBoost();
    // The background may be absent; then only its animation is skipped.
    if (UIBackGroundSceneScript* background = GetBackGroundFromSceneId(SCENES::BackGroundColosseum))
        background->PlayRootAnimation(isSpecial ? "SP" : "Normal");
}

void AntTopSceneScript::OnChangeParty() {
    // The party can change before `MakeParts` has run, when there is no part to tell.
    if (seriesOfBattle) seriesOfBattle->OnChangeParty();
}

// --- The menus around it

BottomMenuTabs AntTopSceneScript::CreateBottomMenuTabSetting() {
    // Asks for the next state, as the menu may be built while the change is still running. Null
    // means no tabs.
    return GetRow(controller.GetNextState()).menus == Menus::Tabs ? tabs : nullptr;
}

void AntTopSceneScript::ShowMenus() {
    const Menus before = menus, now = GetRow(controller.GetNextState()).menus;
    // Before the screen has entered, `menus` does not yet tell what is seen. `CommonInEventPost`
    // catches up with the state reached by then.
    if (!hasEntered || before == now) return;
    menus = now;
    const UICommonController& common = UICommonController::Instance();
    // Going between `Tabs` and `Back` reopens the bottom menu, so that it asks
    // `CreateBottomMenuTabSetting` again.
    if (auto* bottom = common.GetAs<OutGameBottomMenuSceneScript>()) {
        if (now == Menus::None) bottom->Close(SceneId);
        else if (before == Menus::None) bottom->Open(SceneId);
        else bottom->Reopen(SceneId);
    }
    // Header and global menu look the same for `Tabs` and `Back`, so they change only on the way
    // to or from `None`.
    if (before != Menus::None && now != Menus::None) return;
    if (auto* header = common.GetAs<CommonHeaderSceneScript>()) now == Menus::None ? header->Close(SceneId) : header->Open(SceneId);
    if (auto* menu = common.GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(now != Menus::None);
}

void AntTopSceneScript::EvacuateUIParts(bool isHide) { controller.EvacuateParts(isHide); }

// The ranking makes room by itself.
bool AntTopSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    if (!UseRateRankingListSceneScript::FindOpen()) {
        EvacuateUIParts(true);
        openDetail();
    }
    return true;
}

void AntTopSceneScript::ClosedDetail() {
    if (UseRateRankingListSceneScript::FindOpen()) return CloseTitleAndGuide();
    EvacuateUIParts(false);
    // The detail screen may have changed the members, so the panel is filled again.
    partySet->panel.UpdateParty();
}

std::shared_ptr<Data::PartyMember> AntTopSceneScript::GetPartyMemberForDetail(int duplicateIndex) {
    return partySet->panel.GetPartyMemberForDetail(duplicateIndex, PartyPanelView::SideNum);
}

void AntTopSceneScript::OpenUseRateRankingList() {
    // The parts step aside while the list is open and return when it closes.
    OpenCourseRanking(SceneId, controller.WhileShown(), [this](bool isOpen) { EvacuateUIParts(isOpen); });
}

// --- Touches

bool AntTopSceneScript::DeliverUIEvent(UIEvent& event) {
    if (!controller.IsUIEventProcessable()) return false;
    controller.OnUIEvent(event);
    return true;
}

void AntTopSceneScript::DeliverUIEvents(UIEventManagement events) {
    // An event the controller cannot take now is dropped here and does not reach the distributor
    // either.
    for (UIEvent& event : events)
        if (DeliverUIEvent(event)) eventDistributor.Distribute(event);
}

// --- What the player hears before they go on

void AntTopSceneScript::StartAntTutorial() {
    TutorialSystemManager& tutorial = Singleton<TutorialSystemManager>::Instance();
    const uint32_t step = Global::localData().antTutorialProgress;
    if (step == ANTTUTORIAL::None || step == ANTTUTORIAL::Finish) return;
    // This step has no scene to play: it is reported at once, whichever of the two states is
    // shown. If the progress then stands at `Finish`, that is reported as well, with nothing
    // waiting for it.
    if (step == ANTTUTORIAL::ReleaseLevelSelection)
        return tutorial.RequestAntTutorialProgress(step, this, [this, &tutorial] {
            bannerSet->Setup();  // with the coins that it has brought
            if (Global::localData().antTutorialProgress == ANTTUTORIAL::Finish)
                tutorial.RequestAntTutorialProgress(ANTTUTORIAL::Finish, Owner::Nobody(), {});
        });
    // The two `AntBTutorial` steps belong to the series, the remaining ones to the choice of
    // courses. A step that does not fit the current state waits until the other state calls this
    // method.
    const bool isInSeries = step == ANTTUTORIAL::AntBTutorial1 || step == ANTTUTORIAL::AntBTutorial2;
    if (isInSeries != (GetCurrentState() == State::OnSeriesOfBattle)) return;
    if (!tutorial.StartPhaseByAntTutorial(step) || Global::localData().IsAntTutorialFinished(ANTTUTORIAL::AntPostBattle)) return;
    const uint32_t phase = RowOrEmpty(Accessor::AntTutorial, ANTTUTORIAL::AntPostBattle).tutorialPhaseId;
    // The banners are set up again once the phase of `AntPostBattle` has ended on this scene.
    tutorial.AddFinishedCallbackOnCurrentScene(this, [this] { bannerSet->Setup(); }, SceneId, phase);
}

void AntTopSceneScript::TellOfFailure() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIAntBattleIncompleteErrorHeader,
                                                 MsgId::UIAntBattleIncompleteErrorMessage, this, {},
                                                 [this](DialogButton) { ChangeState(State::SeriesOfBattleResult); });
}

void AntTopSceneScript::TellOfReward() {
    RewardNoticeDialogData data;
    data.SetupByAntEventData(&eventData->ranking_reward_notice, eventData->rewardNewItemIdList);
    // Emptied after the dialog's data were set up from it. If it stayed, `ChangeStateSelectCourse`
    // would return to `Reward` each time the dialog closes.
    eventData->ranking_reward_notice = {};
    RewardNoticeDialogSceneScript::OpenRewardNoticeDialog(data, this, [this] { ChangeStateSelectCourse(); });
}

void AntTopSceneScript::TellOfMissions() {
    // Read now and kept for the callback, which runs only when the dialog is done.
    const bool isInSeries = GetCurrentState() == State::MissionClearToOnSeriesOfBattle;
    AntMissionDialogSceneScript::OpenAntMissionDialog(this, [this, isInSeries] {
        Global::localData().antData.missionData->ResetNewlyClearedFlag();  // also when they could not be shown
        // Comes after the reset, since both methods read the flag and would open the dialog again.
        isInSeries ? ChangeStateOnSeriesOfBattle() : ChangeStateSelectCourse();
    });
}

// --- Battles

// The boost that was paid with the preparation counts as stamina until the battle begins.
static int32_t GetBoost() {
    const Data::LocalData& player = Global::localData();
    const int32_t wanted = player.antBoostNum();
    // With 3 paid and 2 stamina left, a wish of 5 is granted; a wish of 6 falls back to 1, not to
    // 5.
    return player.antData.boostNumOnTop + player.userData().ant_stamina < wanted ? 1 : wanted;
}

void AntTopSceneScript::CallApiSetBattleData(int32_t cardPosition, std::function<void()> onPrepared) {
    Data::LocalData& player = Global::localData();
    // A new preparation starts without a paid boost, so `GetBoost` below counts stamina alone.
    player.antData.boostNumOnTop = 0;
    ApiAntSetbattledata api;
    // The party index counts from 0 here and from 1 in the request: index 0 is sent as party 1.
    api.request = {.party_id = player.currentPartyIndex + 1,
                   .bonus_card_id = cardPosition,
                   .course_id = GetSelectedCourse(),
                   .start_side_priority = int32_t(player.currentParty()->startingSideId),
                   .boost_count = GetBoost()};
    // Captures the boost that was sent, because `GetBoost` could give another number by the time
    // the answer is there.
    Ask<ApiAntSetbattledata>(api, [this, boost = api.request.boost_count, onPrepared = std::move(onPrepared)](ApiAntSetbattledata& done) {
        if (!Prepare(done)) return;
        // Must follow `Prepare`, which overwrites `battle` with the reply.
        battle.own.side_priority = uint32_t(Global::localData().currentParty()->startingSideId);
        Global::localData().antData.boostNumOnTop = boost;
        onPrepared();
    });
}

void AntTopSceneScript::CallApiRestartbattle() {
    Ask<ApiAntRestartbattle>({}, [this](ApiAntRestartbattle& done) {
        if (!Prepare(done)) return;
        // The boost was paid before the player left, so the server's number is used instead of the
        // present wish.
        Global::localData().antData.boostNumOnTop = done.response->replace.boost_count;
        ChangeState(State::PrePlayersBattle);
    });
}

template <class Api>
bool AntTopSceneScript::Prepare(Api& done) {
    const auto& reply = done.response->replace;
    // A successful answer can still lack a battle. The player then leaves, and the caller must
    // stop at the false return, as `battle` was not filled.
    if (!reply.present) {
        LeaveEndedEvent(done, SCENES::HomeNavi);
        return false;
    }
    // `BattleStart` takes the active bonus card from `eventData`, so the list must be the one that
    // belongs to this battle.
    eventData->bonus_card_list = reply.bonus_card_list;
    battle = {reply.battle_id, reply.own_party, reply.enemy_party};
    Global::localData().temporary->encryptKey = reply.encrypt_key;
    return true;
}

void AntTopSceneScript::BattleStart() {
    ApiAntBattlestart api;
    // Relies on `boostNumOnTop` being set by the preparation: with 3 paid and no stamina left, a
    // wish of 3 is still sent as 3.
    api.request = {battle.battleId, int32_t(battle.own.side_priority), GetBoost()};
    const BattleOf<ApiAntBattlestart> row{battle.own, battle.enemy, eventData->GetActiveBonusCardId(),
                                          eventData->ant_event_info.battle_field};
    StartBattle(
        std::move(api), row, this, [](ApiAntBattlestart& refused) { LeaveEndedEvent(refused, SCENES::HomeNavi); },
        [] {
            if (Global::battleSaveData().state == BattleSave::State::RequestAntBattlestart)
                GoHome();  // else it was never sent: the device is full
        });
}

void AntTopSceneScript::OnBattleRetire() {
    // Does nothing while no battle of a series has been counted.
    if (!IsBattleRetire()) return;
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonYesNo, MsgId::UIAntRetireDialogHead, MsgId::UIAntRetireDialogMessage, this, [this](DialogButton button) {
            if (button != DialogButton::Positive) return;
            // Only after the server has accepted does the scene load itself again, so that
            // `OnPreAwake` asks how the player stands now.
            Ask<ApiAntCourseretire>({}, [](ApiAntCourseretire&) {
                UICommonController::Instance().LeaveScreen(SceneId, [] { Global::transitionController().ChangeScene(SceneId); });
            });
        });
}

}  // namespace Orvane
