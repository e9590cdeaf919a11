/*
 * Shows one page of a mission board at a time, with its panels, rewards, locks and header picture,
 * and lets the player turn the pages. Opening only stores a setup function; Update runs it when
 * the pictures have come or the wait is over, and it fills the dialog through Setup and
 * SetupContent. currentPage, maxPage and pageData decide what the arrows, the veil and the locks
 * show, so they are set before the content is built. The end is told through onClosed when the
 * dialog closes, or through onAbort when it is released without that.
 */
#include "screens/home/HomeMissionDialogView.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/NetworkManager.h"
#include "net/api/Board.h"
#include "scenes/HomeMissionDialog.h"
#include "screens/home/HomeSceneScript.h"
#include "screens/home/MissionPanel.h"
#include "screens/home/MissionTransition.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"

namespace Orvane {

using GeneralUtility::HasPassed;
using namespace BOARDENUMERATION;
using namespace UIElement::HomeMissionDialog;

static bool IsInFuture(int64_t date) { return GeneralUtility::CalculateTimeDifferenceLong(date, false) > 0; }
static std::string ToText(int64_t date) { return StringUtility::UnixTimeToDateString(date, TimeToStringFormat::yyyyMMddHHmm); }

HomeMissionDialogView::HomeMissionDialogView(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiDialogHomeMission01) {
    backKeyElementId = rootElementId;
    isModal = true;
    // These are the fixed pictures whose names SetupHeader builds from type and page: type 0 page
    // 1 gives Header01_001, and type 1 pages 1 to 3 give Header02_001 to Header02_003. A new page
    // of these boards needs its name here too.
    for (const char* name :
         {"ui_Home_MissionHeader01_001", "ui_Home_MissionHeader02_001", "ui_Home_MissionHeader02_002", "ui_Home_MissionHeader02_003"})
        banner.LoadRequest(name);
}

// Opening.

void HomeMissionDialogView::Open(std::shared_ptr<HomeMissionDataList> data, HomeMissionCallbacks newCallbacks) {
    BannerLoad(*data);
    // The function holds the page's shared pointer, so the page outlives the wait for its picture.
    OpenInternal([this, data] { Setup(*data); }, std::move(newCallbacks));
}

void HomeMissionDialogView::OpenPage(uint32_t startPage, HomeMissionPages pages, HomeMissionCallbacks newCallbacks) {
    for (const auto& [number, page] : pages) BannerLoad(*page);
    OpenInternal([this, startPage] { SetupPage(startPage, true); }, std::move(newCallbacks));
    // Stored only now because OpenInternal clears pageData. The setup function reads it later,
    // from Update.
    pageData = std::move(pages);
}

void HomeMissionDialogView::BannerLoad(const HomeMissionDataList& data) {
    // Boards below BoardTypeLimited use the pictures that the constructor asked for. The others
    // find theirs by the group of the page's common reward, so a page without that reward asks for
    // none.
    if (data.missionType >= BoardTypeLimited && data.completeMissionData)
        banner.LoadRequest(HomeMissionAllDataList::GetBoardSpriteName(data.completeMissionData->group_id));
}

void HomeMissionDialogView::OpenInternal(std::function<void()> setUp, HomeMissionCallbacks newCallbacks) {
    // The dialog stays hidden until Update has the setup function to run, so the player does not
    // see the content of an earlier opening.
    GetElement(AnimGrp_uiDialogHomeMission01_Dialogset).SetActive(false);
    animationInfoList.emplace();
    soundInfoList.emplace();
    callbacks = std::move(newCallbacks);
    pageData.Clear();
    // A board opened without pages keeps both at 0, which hides the page number and both arrows
    // and makes IsUnopenedPage false.
    currentPage = maxPage = 0;
    setup = std::move(setUp);
    waited = 0;
    UIPartsBase::Open();
}

void HomeMissionDialogView::Update(float deltaTime) {
    // The time is added only while pictures are still missing, because the right side is not
    // evaluated once they are loaded. After the longest wait the dialog opens without them.
    if (setup && (banner.IsLoaded() || (waited += deltaTime) > ResourceCacheSubdivisional::LongestWait)) {
        GetElement(AnimGrp_uiDialogHomeMission01_Dialogset).SetActive(true);
        GetElement(AnimGrp_uiDialogHomeMission01_Dialogset).PlayAnimation("In");
        // The member is emptied before the call, so the setup runs once, and a close from within
        // it cannot destroy the function that is running.
        std::exchange(setup, nullptr)();
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_popup);
    }
    if (ScreenSkipEnable && EventSystemController::Instance().TouchCount() > 0 && !IsAllPlayTimingUpdateEnd()) SkipStampAnimation();
    UpdateStampAnimation(deltaTime);
}

// The page to show.

std::shared_ptr<HomeMissionDataList> HomeMissionDialogView::GetPage(uint32_t page) const {
    const auto* found = pageData.Find(page);
    return found ? *found : nullptr;
}

// Picks the page to show; startPage is only a proposal. If its hidden part is released or its
// board has an end, the choosers below decide, and otherwise it stands. pageData must hold at
// least one page, since the fallback takes the first. Pages are expected to be numbered from 1
// without gaps, because maxPage is their count and the arrows move by one.
void HomeMissionDialogView::SetupPage(uint32_t startPage, bool checkUnlock) {
    currentPage = startPage;
    maxPage = uint32_t(pageData.Count());
    const auto start = GetPage(startPage);
    if (start && start->isHiddenReleased) currentPage = ChooseReleasedPage(checkUnlock);
    else if (start && start->endDate > 0) currentPage = ChoosePage();
    if (!GetPage(currentPage)) currentPage = pageData.begin()->first;
    const uint32_t shown = currentPage;  // the schedule may already name the next one
    const auto page = GetPage(shown);
    Setup(*page);
    UpdatePageObject(shown, *page);
}

// The first page, in their order, whose hidden part can be shown now. The server learns what has been unlocked.
uint32_t HomeMissionDialogView::ChooseReleasedPage(bool checkUnlock) {
    ApiBoardHiddenrelease api;
    for (const auto& [number, page] : pageData) {
        // Hidden missions of a page that has not started are not reported as unlocked.
        if (!HasPassed(page->missionStartDate)) continue;
        for (const HomeMissionData& mission : page->missionDataList)
            if (mission.hidden_flag) api.request.board_mission_ids.push_back(mission.uid);
        if (page->completeMissionData && page->completeMissionData->hidden_flag)
            api.request.board_mission_ids.push_back(page->completeMissionData->uid);
    }
    // The request is sent without waiting, and its reply changes nothing here: the choice below
    // rests on the pages as they are.
    if (checkUnlock && !api.request.board_mission_ids.empty())
        Global::networkManager().Connect(api, Owner::Nobody(), [](ApiBoardHiddenrelease&) {});

    uint32_t last = currentPage;
    for (const auto& [number, page] : pageData) {
        last = number;
        // Each page passed on the way gets its flag renewed, and those after the chosen one keep
        // theirs. If page 1 has ended and page 2 is hidden, 1 gets false, 2 gets true and is
        // returned, and 3 is not looked at. If none fits, the last page is returned.
        page->isHiddenReleased =
            !HasPassed(page->missionEndDate) && !page->missionDataList.empty() && page->missionDataList.front().hidden_flag;
        if (page->isHiddenReleased) break;
    }
    return last;
}

// The first with something new, else the first with something to do, else the last.
uint32_t HomeMissionDialogView::ChoosePage() const {
    std::optional<uint32_t> open;
    for (const auto& [number, page] : pageData) {
        // Ended pages are skipped even if they hold something new. With page 1 all cleared, page 2
        // unfinished and page 3 newly cleared, the answer is 3; without the news on page 3 it is
        // 2. When nothing is left, it is maxPage.
        if (HasPassed(page->missionEndDate) || (page->isAllCleared && !page->isExistNewlyCleared)) continue;
        if (page->isExistNewlyCleared) return number;
        if (!open) open = number;
    }
    return open.value_or(maxPage);
}

// The pages of the comeback and welcome boards open one after another.
bool HomeMissionDialogView::IsUnopenedPage() const {
    // Only the page just before counts: page 3 of a welcome board stays closed while page 2 has a
    // mission that is not cleared. Page 1 has none before it and is open.
    const auto before = currentPage >= 2 && maxPage >= 2 ? GetPage(currentPage - 1) : nullptr;
    return before && !before->isAllCleared && before->missionType != BoardTypeLimited;
}

// Its content.

void HomeMissionDialogView::Setup(HomeMissionDataList& data) {
    animationTimer = -InitStampWaitTime;
    isSkip = false;
    // Hidden first; CreatePanel turns on a panel for each mission of the page.
    GetElement(Img_Dialogset_MissionSet).SetActive(false);
    GetElement(Img_Dialogset_MissionSet02).SetActive(false);
    ScreenSkipEnable = MissionChangeAnimEnable = false;
    SetupContent(data);
    // The board may have ended before the dialog opened. Its content is already built underneath,
    // and the answer to the notice closes the dialog and goes back to the home screen. A page or
    // board whose end date is 0 does not come here.
    if (data.endDate > 0 && data.missionEndDate > 0 && HasPassed(data.endDate))
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UICommonDownloadSizeNoticeHeader,
                                                     MsgId::UIHomeMissionLimitedCaution, this, [this](DialogButton) {
                                                         Close();
                                                         Global::transitionController().ChangeScene(SCENES::Home);
                                                     });
}

void HomeMissionDialogView::SetupContent(HomeMissionDataList& data) {
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(MsgId::UIHomeMissionHeadline);
    GetElement(TxtLabel_Dialog_TextAttention).SetMessageId(MsgId::UIHomeMissionAttention);
    const HideState hidden = AddUnlockAnimation(data);
    UpdateBondText(data);

    const bool hasEnded = data.missionType == BoardTypeLimited && HasPassed(data.missionEndDate);
    // transitionList still describes the page shown before. If that had 6 missions and this one
    // has 4, panels 4 and 5 are hidden, so this must come before the list is cleared.
    for (size_t panel = data.missionDataList.size(); panel < transitionList.size(); ++panel)
        GetElement(Img_Dialogset_MissionSet, int(panel)).SetActive(false);  // of a page with more
    transitionList.clear();
    for (const HomeMissionData& mission : data.missionDataList) {
        CreatePanel(mission, int(transitionList.size()), hasEnded);
        // The position in this list is the panel's index, by which OnUIEvent finds the place to go
        // to.
        transitionList.push_back(mission.translation);
    }
    createdPanelCount = std::max(createdPanelCount, int(transitionList.size()));

    SetupMissionCompleteInfo(data);
    if (data.missionType == BoardTypeLimited) SetupNextMissionEffect();
    else SetupMissionReleaseInfo(data);
    const bool isInTerm = data.missionEndDate > 0 && IsInFuture(data.missionEndDate);
    // HideAll shows both locks, HideMission only the one over the missions and HideComplete only
    // the one over the common reward. Outside the term neither is shown.
    ShowLock(AnimGrp_Dialog_LockMissionSet, isInTerm && (hidden == HideState::HideAll || hidden == HideState::HideMission));
    ShowLock(AnimGrp_MissionHeader_LockPaidSet, isInTerm && (hidden == HideState::HideAll || hidden == HideState::HideComplete));
    SetupHeader(data);
    // Comes after the panels, which read the flags to choose their stamps. When the player turns
    // back to this page, the missions appear as achieved without a new stamp.
    data.ResetNewlyClearedFlag();
    // Needs the locks set above, because UpdateBondText asks whether the lock over the missions is
    // active.
    UpdatePageObject(currentPage, data);
    forcePlayClearAnim = false;
    AddChangePageAnimation(data);
}

void HomeMissionDialogView::ShowLock(uint64_t lock, bool isLocked) {
    GetElement(lock).SetActive(isLocked);
    GetElement(lock).PlayAnimation("Lock_On");
}

void HomeMissionDialogView::SetupHeader(const HomeMissionDataList& data) {
    const bool isFixed = data.missionType < BoardTypeLimited;
    // Type 1 on page 2 gives ui_Home_MissionHeader02_002. Without a name the header picture is
    // left as it was.
    const std::string name = isFixed ? "ui_Home_MissionHeader0" + std::to_string(data.missionType + 1) + "_00" + std::to_string(data.pageNo)
                             : data.completeMissionData ? HomeMissionAllDataList::GetBoardSpriteName(data.completeMissionData->group_id)
                                                        : "";
    if (!name.empty()) MissionPanel::ShowBanner(GetElement(Img_Dialog_MissionHeader), banner.GetResource(name));

    // The page's own end goes before that of the whole board. Welcome boards show no end, even if
    // they have one.
    const int64_t end = data.missionEndDate > 0 ? data.missionEndDate : data.endDate;
    const bool hasEnd = data.missionType != BoardTypeWelcome && end > 0;
    GetElement(TxtLabel_MissionHeader_TextGuide).SetActive(hasEnd);
    GetElement(Img_MissionHeader_BgGuide).SetActive(hasEnd);
    if (hasEnd) GetElement(TxtLabel_MissionHeader_TextGuide).SetMessageId(MsgId::UIHomeMissionGuid, {{"EndDate", ToText(end)}});
}

static std::string GetMissionText(const HomeMissionData& mission) {
    // A text that came with the record wins over the message from the tables.
    if (!mission.message_str.empty()) return std::string(mission.message_str);
    const uint32_t target = mission.target_value;
    std::vector<Variable> variables{{"Target", target}, {"Count", target}, {"Num", target}};
    // The target of such a mission was set to 1 when its data was made, so its text names the
    // chapter and section of the quest instead.
    if (mission.questId) {
        const QUEST quest = Accessor::Quest[mission.questId];
        variables = {{"Chapter", Accessor::QuestChapter[quest.chapter].chapter}, {"Section", quest.section}};
    }
    return MessageManager::GetDownloadMessageWithVariables(int(mission.message), variables);
}

void HomeMissionDialogView::CreatePanel(const HomeMissionData& mission, int panel, bool hasEnded) {
    const UIElementObject root = GetParent()->DuplicateObject(Img_Dialogset_MissionSet, panel);
    root.SetActive(true);
    root.SetParent(GLayout_Dialog_MissionContent, false);
    ShowReward(GetElement(Img_MissionSet_PositionItem, panel), panel, mission, false);
    GetElement(TxtLabel_MissionSet_TextMissonNum, panel).SetText(MissionPanel::GetNumberText(panel));
    GetElement(Txt_MissionSet_TextMission, panel).SetText(GetMissionText(mission));
    // The lower bound of 1 prevents a division by zero. 3 of 4 fills the gauge to 0.75, and a
    // target of 0 gives 0, as the progress is held to the target.
    GetElement(Img_BgMissionGage_Gagemask, panel).SetGauge(float(mission.progress) / float(std::max(mission.target_value, 1u)));
    GetElement(Txt_BgMissionGage_TextNum, panel)
        .SetText(MissionPanel::GetProgressText(mission.progress, mission.target_value, mission.unit_type, true));

    // A mission that is about to be stamped is first drawn as unachieved, so that the stamp has
    // something to change. On an unopened page there is no stamp, and even a cleared mission looks
    // unachieved.
    const bool isStamped = mission.isNewlyCleared || (forcePlayClearAnim && mission.IsCleared());
    const bool isAchieved = mission.IsCleared() && !isStamped;
    const bool isOpen = !IsUnopenedPage();
    root.PlayAnimation(isAchieved && isOpen ? "Achieved" : "Unachieved");
    if (isStamped && isOpen) AddStampAnimationInfo(panel);

    const UIElementObject go = GetElement(Btn_MissionSet_Btnpos, panel);
    go.SetActive(CanGoToMission(MissionTransition(mission.translation)));
    GetElement(TxtLabel_pos_Textpos, panel).SetMessageId(MsgId::UIHomeMissionTransition);
    // On an open page there is nowhere left to go for a mission that is cleared. After the end of
    // a limited board the button is off for all its missions.
    go.SetButtonInteractable(!((isAchieved || mission.isNewlyCleared) && isOpen) && !hasEnded);
}

void HomeMissionDialogView::ShowReward(const UIElementObject& place, int iconIndex, const HomeMissionData& mission,
                                       bool forceLongPress) const {
    // On an unopened page the reward does not answer to a long press unless the caller forces it.
    MissionPanel::ShowReward(place, iconIndex, {mission.reward_item_id, mission.reward_item_num, mission.init_level, mission.init_rarity},
                             forceLongPress || !IsUnopenedPage());
}

void HomeMissionDialogView::ShowVeil(int messageId, int64_t startDate) {
    GetElement(CanvasGroup_Dialog_BgRound).SetActive(true);
    GetElement(TxtLabel_BgRound_TextAttention02).SetMessageId(messageId, {{"StartDate", startDate ? ToText(startDate) : ""}});
}

void HomeMissionDialogView::UpdateBondText(const HomeMissionDataList& data) {
    if (data.missionStartDate == 0 || data.missionEndDate == 0) return;
    const SceneObject* lock = GetElement(AnimGrp_Dialog_LockMissionSet).GetSceneObject();
    // A lock that is still on comes before the notice of the end: the veil then tells when the
    // missions begin.
    if (lock && lock->IsActive() && !data.isHiddenReleased) return ShowVeil(MsgId::UIHomeMissionLimitedBegin, data.missionStartDate);
    if (!HasPassed(data.missionEndDate)) return;
    GetElement(Img_Dialog_black).SetActive(true);
    ShowVeil(MsgId::UIHomeMissionLimitedEnd);
}

void HomeMissionDialogView::UpdatePageObject(uint32_t page, const HomeMissionDataList& data) {
    const UIElementObject number = GetElement(TxtLabel_Dialog_TextPageNum);
    number.SetActive(maxPage > 1);
    number.SetText(std::to_string(page) + "/" + std::to_string(maxPage));
    // Page 1 of 3 has only the right arrow, page 2 both and page 3 only the left one.
    GetElement(Btn_Dialog_icomArrowL).SetActive(page > 1);
    GetElement(Btn_Dialog_icomArrowR).SetActive(page < maxPage);
    const bool isUnopened = IsUnopenedPage();
    // This puts the veil back to what the order of pages asks for; the dates may cover it again
    // below, so UpdateBondText has to follow.
    GetElement(CanvasGroup_Dialog_BgRound).SetActive(isUnopened);
    GetElement(Img_Dialog_black).SetActive(isUnopened);
    GetElement(TxtLabel_BgRound_TextAttention02).SetMessageId(MsgId::UIHomeMissionClose);
    // A board opened without pages stops here.
    if (!GetPage(page)) return;
    UpdateBondText(data);
    // A welcome page that is not open yet gets the message about closed pages in place of one
    // about dates, and locks over its hidden parts.
    if (data.missionType != BoardTypeWelcome || !isUnopened) return;
    ShowVeil(MsgId::UIHomeMissionClose);
    ShowLock(AnimGrp_Dialog_LockMissionSet, std::ranges::any_of(data.missionDataList, &HomeMissionData::hidden_flag));
    ShowLock(AnimGrp_MissionHeader_LockPaidSet, data.completeMissionData && data.completeMissionData->hidden_flag);
}

void HomeMissionDialogView::UpdatePage(uint32_t page) {
    const auto data = GetPage(page);
    if (!data) return;
    // Must be set before the content is built, since IsUnopenedPage reads it for the panels and
    // rewards.
    currentPage = page;
    SetupContent(*data);
    UpdatePageObject(page, *data);
}

// Input.

void HomeMissionDialogView::OnUIEvent(UIEvent& event) {
    // While the missions are being changed no input counts, not even the close button.
    if (MissionChangeAnimEnable) return;
    switch (event.uniqueId) {
        case Btn_Dialog_BtnCLOSURE: return Close();
        case Btn_Dialog_icomArrowL:
            if (IsAnimationEnded() && currentPage >= 2) UpdatePage(currentPage - 1);
            return;
        case Btn_Dialog_icomArrowR:
            if (IsAnimationEnded() && currentPage < maxPage) UpdatePage(currentPage + 1);
            return;
        case Btn_MissionSet_Btnpos:
            if (event.index >= 0 && event.index < int(transitionList.size()))
                GoToMission(MissionTransition(transitionList[size_t(event.index)]));
            return;
        // A touch beside the controls first skips the stamps that are still playing; when they are
        // done, or cannot be skipped, it closes the dialog.
        case Canvas_uiDialogHomeMission01: return IsAllPlayTimingUpdateEnd() || !ScreenSkipEnable ? Close() : SkipStampAnimation();
        default: return;
    }
}

// With the dark that lies over the screen below: else it would lie over the details.
void HomeMissionDialogView::OnDetailOpen() {
    GetRoot().PlayAnimation("Out");
    HomeSceneScript::HideForDetail();
}

void HomeMissionDialogView::OnDetailClose() {
    GetRoot().PlayAnimation("In");
    HomeSceneScript::ShowAfterDetail();
}

// Closing.

void HomeMissionDialogView::OnClosed() {
    // A dialog closed during the wait for its pictures must not be filled by a later Update.
    setup = nullptr;
    for (int panel = 0; panel < int(transitionList.size()); ++panel) GetElement(Img_Dialogset_MissionSet, panel).SetActive(false);
    MissionPanel::SetActiveReward(CompleteReward, false);
    // The close is told through onClosed, so OnRelease must find no onAbort left from the same
    // opening.
    callbacks.onAbort = nullptr;
    if (!isReleasing) TellClosed();
}

void HomeMissionDialogView::TellClosed() {
    // The callback is taken out before it runs: it is called at most once, and if it opens the
    // dialog again, the new callbacks are not overwritten.
    if (auto closed = std::exchange(callbacks.onClosed, nullptr)) closed();
}

// Also when a go button has changed the screen: what the player has seen must still be confirmed.
void HomeMissionDialogView::OnRelease() {
    // Dropped first, so that a release is told through onAbort alone.
    callbacks.onClosed = nullptr;
    if (auto abort = std::exchange(callbacks.onAbort, nullptr)) abort();
    // The pictures are kept when the dialog closes and given back only here, so a later opening
    // finds them loaded.
    banner.Release();
}

}  // namespace Orvane
