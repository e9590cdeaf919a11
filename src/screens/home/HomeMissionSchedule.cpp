// The half of the mission boards that plays by itself. Entries are due at times on `animationTimer`, which page
// set-ups and some entries turn back; the clock passes over an entry once, so a long frame plays only its first.
#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Board.h"
#include "scenes/HomeMissionDialog.h"
#include "screens/common/FeatureReleaseNotificationSceneScript.h"
#include "screens/home/HomeMissionDialogView.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using GeneralUtility::HasPassed;
using namespace UIElement::HomeMissionDialog;

// Seconds after the entry before.
constexpr float StampWaitTime = 0.3f, CompleteStampWaitTime = 0.8f, StampSoundWaitTime = 0.8f, MissionReleaseWaitTimeInSkip = 0.1f,
                MissionUnlockWaitTime = 2, MissionNextEffectTime = 1.8f;

// Adding.

void HomeMissionDialogView::AddStampAnimationInfo(int target) {
    // Each time builds on the last entry, so stamps play in the order they are added. Panels 0 and
    // 1 and then the complete reward get 0, 0.3 and 1.1 seconds, their sounds 0.8, 1.1 and 1.9.
    if (!animationInfoList || !soundInfoList) return;
    ScreenSkipEnable = true;
    const bool isLong = target >= CompleteReward && target <= NextEffect;
    const float timing =
        animationInfoList->empty() ? 0 : animationInfoList->back().timing + (isLong ? CompleteStampWaitTime : StampWaitTime);
    animationInfoList->push_back({target, timing});
    // The notice's entry makes no sound. As the last one it keeps the schedule running until the
    // notice is due, because IsAllPlayTimingUpdateEnd looks at the end of this list.
    soundInfoList->push_back({target, target == ReleaseNotice ? timing : timing + StampSoundWaitTime});
}

// The flag lets the effect survive a skip, which would otherwise end the run. Alone it is due at
// 1.8 seconds, after a complete reward at 1.1 it is due at 2.9.
void HomeMissionDialogView::AddNextMissionEffect() {
    if (!animationInfoList || !soundInfoList) return;
    MissionNextEffectEnable = true;
    const float timing = MissionNextEffectTime + (animationInfoList->empty() ? 0 : animationInfoList->back().timing);
    animationInfoList->push_back({NextEffect, timing});
    soundInfoList->push_back({NextEffect, timing});
}

// A page cleared just now still starts as Unachieved, because the stamp queued here plays Complete
// on the same header later. One cleared before is posed as Achieved at once.
void HomeMissionDialogView::SetupMissionCompleteInfo(const HomeMissionDataList& data) {
    const bool hasReward = data.completeMissionData.has_value();
    if (hasReward) ShowReward(GetElement(Img_MissionHeader_PositionItem), CompleteReward, *data.completeMissionData, true);
    const bool isNew = data.isAllCleared && data.isExistNewlyCleared;
    GetElement(AnimGrp_Dialog_MissionHeader).PlayAnimation(data.isAllCleared && !isNew ? "Achieved" : "Unachieved");
    if (!isNew || !hasReward) return;
    AddStampAnimationInfo(CompleteReward);
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_SPMissionComplete);
}

void HomeMissionDialogView::SetupMissionReleaseInfo(const HomeMissionDataList& data) {
    if (currentPage < maxPage && data.isAllCleared && data.isExistNewlyCleared) AddStampAnimationInfo(ReleaseNotice);
}

// Each later page that qualifies adds an entry 1.8 seconds after the last. The first to play
// empties the animation list, so the others are dropped with it.
void HomeMissionDialogView::SetupNextMissionEffect() {
    for (uint32_t number = currentPage + 1; number <= maxPage; ++number)
        if (const auto page = GetPage(number); page && !HasPassed(page->missionEndDate) && page->isExistNewlyCleared)
            AddNextMissionEffect();
}

// What was hidden before the flags are cleared is what the page still shows locked.
HomeMissionDialogView::HideState HomeMissionDialogView::AddUnlockAnimation(HomeMissionDataList& data) {
    // Before the start date the flags are only read, so the next set-up finds the page locked
    // again. After it they are taken, and the lock shows once.
    const bool hasStarted = HasPassed(data.missionStartDate);
    auto takeFlag = [&](HomeMissionData& mission) { return hasStarted ? std::exchange(mission.hidden_flag, false) : mission.hidden_flag; };
    bool hidesMission = false;
    // The |= calls takeFlag for every mission; a short-circuiting || would leave the flags behind
    // the first hidden one set.
    for (HomeMissionData& mission : data.missionDataList) hidesMission |= takeFlag(mission);
    const bool hidesReward = data.completeMissionData && takeFlag(*data.completeMissionData);
    if (data.isHiddenReleased && animationInfoList && soundInfoList) {
        MissionChangeAnimEnable = true;
        // Due at 0, so it plays only if the clock is still below zero when it is added.
        animationInfoList->push_back({Unlock, 0});
        soundInfoList->push_back({Unlock, 0});
    }
    if (hidesReward) return hidesMission ? HideState::HideAll : HideState::HideComplete;
    return hidesMission ? HideState::HideMission : HideState::UnHide;
}

// After an unlock: on to the next page, to one with something new, or the buttons work again.
void HomeMissionDialogView::AddChangePageAnimation(HomeMissionDataList& data) {
    // AddUnlockAnimation has to run before this, as it reads the flag that is cleared at the end
    // here. AddNewPages comes second because it moves currentPage.
    if (data.isHiddenReleased && !pageData.IsEmpty() && animationInfoList && soundInfoList) {
        data.UpdateMissionState();
        if (!AddNextPage() && !AddNewPages()) animationInfoList->push_back({AllEnd, MissionUnlockWaitTime});
    }
    data.isHiddenReleased = false;
}

bool HomeMissionDialogView::AddNextPage() {
    auto next = std::ranges::find_if(pageData, [&](const auto& page) { return page.first > currentPage; });
    if (next == pageData.end() || !HasPassed(next->second->missionStartDate)) return false;
    animationInfoList->push_back({ChangePage, MissionUnlockWaitTime});
    // Silent, and passed over together with the unlock's entry at 0. It therefore stays unended as
    // the last one and keeps the schedule alive until the page changes.
    soundInfoList->push_back({ChangePage, 0});
    // Makes the set-up of that page queue an unlock of its own, so opened pages follow one another
    // until one has not started yet.
    next->second->isHiddenReleased = true;
    return true;
}

// currentPage ends at the highest page that qualifies, and that number goes to SetupPage when the
// effect plays. After an unlock at 0, pages 2 and 4 add entries at 1.8 and 3.6; the first one
// passes on 4.
bool HomeMissionDialogView::AddNewPages() {
    bool hasNew = false;
    for (uint32_t number = 1; number <= maxPage; ++number) {
        const auto page = GetPage(number);
        if (!page || !page->isExistNewlyCleared || GeneralUtility::CalculateTimeDifferenceLong(page->missionEndDate, false) <= 0) continue;
        currentPage = number;
        AddNextMissionEffect();
        hasNew = true;
    }
    return hasNew;
}

// Playing.

bool HomeMissionDialogView::IsAllPlayTimingUpdateEnd() const {
    if (isSkip && !MissionNextEffectEnable) return true;
    return !soundInfoList || soundInfoList->empty() || soundInfoList->back().isEnd;
}

// Only times later than the clock count, so an entry that was reached needs no mark. With the
// clock at 0.25 and stamps at 0, 0.3 and 0.6, the result is place 1.
int HomeMissionDialogView::GetNextAnimationTarget() const {
    if (!animationInfoList) return -1;
    auto next =
        std::ranges::find_if(*animationInfoList, [&](const PlayTimingInfo& info) { return !info.isEnd && info.timing > animationTimer; });
    return next == animationInfoList->end() ? -1 : int(next - animationInfoList->begin());
}

// An effect for the next missions waits for the stamps that were added after it.
int HomeMissionDialogView::GetNextSoundTarget() const {
    if (!soundInfoList) return -1;
    for (auto info = soundInfoList->begin(); info != soundInfoList->end(); ++info) {
        if (info->isEnd || info->timing <= animationTimer) continue;
        // With the effect at 1.8 and the sound of a panel added after it at 2.9, the panel's place
        // is returned even while the clock is below 1.8.
        const bool waits = info->target == NextEffect &&
                           std::any_of(info + 1, soundInfoList->end(), [&](const auto& later) { return IsPanel(later.target); });
        if (!waits) return int(info - soundInfoList->begin());
    }
    return -1;
}

// The list is emptied but not removed: an empty one still takes entries, a missing one refuses
// them.
void HomeMissionDialogView::ClearAnimations() {
    animationTimer = 0;
    if (animationInfoList) animationInfoList->clear();
}

void HomeMissionDialogView::UpdateStampAnimation(float deltaTime) {
    if (IsAllPlayTimingUpdateEnd()) {
        // With nothing queued the clock does not move, so a start below zero lasts until entries
        // arrive, however long a reply takes.
        if (IsAnimationEnded()) return;
        animationInfoList.reset();
        ScreenSkipEnable = MissionChangeAnimEnable = false;
        return;
    }
    // Both are looked up at the old time and compared with the new one: from 0.29, a frame of 0.02
    // reaches the stamp at 0.3.
    const int animation = GetNextAnimationTarget(), sound = GetNextSoundTarget();
    animationTimer += deltaTime;
    if (animation >= 0 && animationTimer >= (*animationInfoList)[size_t(animation)].timing) PlayTarget(animation);
    // PlayTarget may have set up another page or turned the clock back, so the list, the place and
    // the time are checked again.
    if (sound < 0 || !soundInfoList || sound >= int(soundInfoList->size())) return;
    PlayTimingInfo& info = (*soundInfoList)[size_t(sound)];
    if (info.timing > animationTimer) return;
    info.isEnd = true;
    if (isSkip || (info.target != CompleteReward && !IsPanel(info.target))) return;
    SoundManager::Instance().PlaySound(info.target == CompleteReward ? SOUNDCUE::SE_SPMissionCompleteStamp01
                                                                     : SOUNDCUE::SE_SPMissionCompleteStamp02);
}

void HomeMissionDialogView::PlayTarget(int place) {
    PlayTimingInfo& info = (*animationInfoList)[size_t(place)];
    switch (info.target) {
        case NextEffect:
            MissionNextEffectEnable = ScreenSkipEnable = false;
            // Emptied before the set-up, or new entries would be timed after the old ones. The
            // reference `info` is invalid from here on.
            ClearAnimations();
            if (IsShow()) SetupPage(currentPage, false);  // else the player has closed it
            return;
        // Marked before the call, since a skip gives the notice a new time and an unmarked one
        // would be shown twice.
        case ReleaseNotice: info.isEnd = true; return ShowReleaseNotice();
        case CompleteReward: return GetElement(AnimGrp_Dialog_MissionHeader).PlayAnimation("Complete");
        case AllEnd:
            MissionChangeAnimEnable = false;
            ClearAnimations();
            return animationInfoList.reset();
        case ChangePage: ClearAnimations(); return SetupPage(currentPage + 1, false);
        case Unlock:
            GetElement(CanvasGroup_Dialog_BgRound).SetActive(false);
            for (uint64_t lock : {AnimGrp_Dialog_LockMissionSet, AnimGrp_MissionHeader_LockPaidSet}) {
                const UIElementObject element = GetElement(lock);
                if (element && element.GetSceneObject()->IsActive())
                    element.PlayAnimation("Lock_Off", this, [element] { element.SetActive(false); });
            }
            // The page change or the end queued after an unlock is due at 2 seconds, counted from
            // here.
            animationTimer = 0;
            return;
        default: return GetElement(Img_Dialogset_MissionSet, info.target).PlayAnimation("Mission_Clear");
    }
}

// Everything is posed as at its end. A notice of the next page still comes, and so does an effect for others.
void HomeMissionDialogView::SkipStampAnimation() {
    isSkip = true;
    auto pose = [&](const PlayTimingInfo& info) {
        auto skip = [&](uint64_t element, std::string_view group, int copy = UISceneBase::OriginalObject) {
            GetElement(element, copy).GetAnimationController().Skip(group);
        };
        if (info.target == CompleteReward) return skip(AnimGrp_Dialog_MissionHeader, "Complete");
        if (IsPanel(info.target)) return skip(Img_Dialogset_MissionSet, "Mission_Clear", info.target);
        if (info.target != Unlock) return;
        skip(AnimGrp_Dialog_LockMissionSet, "Lock_Off");
        skip(AnimGrp_MissionHeader_LockPaidSet, "Lock_Off");
    };
    for (Schedule* schedule : {&animationInfoList, &soundInfoList}) {
        if (!*schedule) continue;
        for (PlayTimingInfo& info : **schedule) {
            if (info.target == NextEffect) continue;
            if (info.target == ReleaseNotice) {
                // Brought forward in both lists: with the clock at 0.4, a notice due at 1.9 comes
                // at 0.5. Taking isSkip back keeps the run from ending before that.
                info.timing = animationTimer + MissionReleaseWaitTimeInSkip;
                isSkip = false;
                continue;
            }
            if (schedule == &animationInfoList) pose(info);
            info.isEnd = true;
        }
    }
}

// A page has been completed: the next one opens.

void HomeMissionDialogView::ShowReleaseNotice() {
    if (callbacks.onAbort) callbacks.onAbort();
    isReleasing = true;
    const auto end = Promised(this, [this] {
        isReleasing = false;
        // If the view was hidden in the meantime, its closing is reported only now.
        if (IsHideAnimationEnd()) TellClosed();
    });
    FeatureReleaseNotificationSceneScript::ShowMessage(this, [this, end] { RefreshAfterRelease(end); },
                                                       {MessageManager::GetMessage(MsgId::UIHomeMissionRelease)});
}

// Both lists are made anew because a run that has ended removes the first. The clock starts at
// minus 0.7, so a stamp at 0 waits that long.
void HomeMissionDialogView::RefreshAfterRelease(std::function<void()> end) {
    animationInfoList.emplace();
    soundInfoList.emplace();
    animationTimer = -InitStampWaitTime;
    isSkip = false;
    forcePlayClearAnim = true;
    const auto page = GetPage(currentPage);
    if (!page) return;
    ApiBoardCurrentinfo api;
    api.request.board_type = int32_t(page->missionType);
    Global::networkManager().Connect(api, this, [this, end, boardType = page->missionType](ApiBoardCurrentinfo& reply) {
        if (reply.Result() == ApiCore::SUCCESS) return ApplyRefresh(reply, boardType);
        // An expired board sends the player back to the home scene by way of the dialog; after any
        // other failure the pages stay as they are.
        if (reply.Result() != ApiBoardCurrentinfo::ERROR_BOARD_EXPIRE) return;
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::BoardMissionExpireErrorHeader,
                                                     MsgId::BoardMissionExpireError, Owner::Nobody(),
                                                     [](DialogButton) { Global::transitionController().ChangeScene(SCENES::HomeNavi); });
    });
}

void HomeMissionDialogView::ApplyRefresh(ApiBoardCurrentinfo& reply, uint32_t boardType) {
    GlobalData& session = GlobalData::Instance();
    session.homeMissionData->ApplyEventinfo(reply);
    pageData = session.homeMissionData->GetPageDataList(boardType);
    // A hidden view only moves the number on, so that the notice below describes the new page in
    // both cases.
    if (currentPage < maxPage) {
        if (IsShow()) UpdatePage(currentPage + 1);
        else ++currentPage;
    }
    forcePlayClearAnim = false;
    const auto page = GetPage(currentPage);
    if (page && page->completeMissionData && boardType < session.board_mission_notice_list.size()) {
        // HomeNotices::ShowMissions opens its dialog by the group_id kept here. The threshold is
        // one more than the missions listed: 8 give 9.
        NwoBoardMissionNotice& notice = session.board_mission_notice_list[boardType];
        notice.group_id = page->completeMissionData->group_id;
        notice.board_mission_progress = page->completeMissionData->progress;
        notice.board_mission_threshold = uint32_t(page->missionDataList.size()) + 1;
    }
    // Taken out first, so it is called at most once; while the view is still shown it is dropped
    // uncalled.
    auto closed = std::exchange(callbacks.onClosedReleaseNotification, nullptr);
    if (closed && !IsShow()) closed();
}

}  // namespace Orvane
