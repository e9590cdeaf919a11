/*
 * Shows a season's boards in a dialog and plays back what is newly achieved. OpenDialog asks for
 * the banners, Update waits for them and then calls Setup once, which either shows the current
 * board or starts PlayAchievedAnimation. Filling a board with animation on puts timed entries into
 * `animationInfoList`; UpdateAnimation plays them against `animationTimer` and, when the last has
 * ended, runs `achievedAnimationFinished`, which may go on to the next board. While that list
 * holds anything, paging and the missions' buttons are ignored, but closing still works.
 */
#include "screens/home/GuildMissionDialogView.h"

#include "data/DataItem.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/HomeMissionDialog.h"
#include "screens/home/HomeMissionDialogSceneScript.h"
#include "screens/home/MissionPanel.h"
#include "screens/home/MissionTransition.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Guild.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using namespace UIElement::HomeMissionDialog;

constexpr int FirstPanel = 1000;  // duplicate indexes: the panels of the home screen's missions have those from 0 on
// Icon index of the board's own reward. Panels use 1000 plus their number for their icons, so
// panel 1000 would be the first to clash with it.
constexpr int CompleteReward = 2000;
// In seconds. The stamp times count from the entry queued before, not from the opening of the
// board; AddAnimationInfo adds them up.
constexpr float InitStampWaitTime = 0.4f, StampWaitTime = 0.3f, CompleteStampWaitTime = 0.8f, StampSoundWaitTime = 0.8f,
                MissionReleaseAfterDelayTime = 1.8f;

static std::string GetBannerName(const GuildMissionBoardData& board) {
    return std::string(Accessor::GuildMissionBoard[board.boardUid].headerBanner);
}

GuildMissionDialogView::GuildMissionDialogView(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiDialogHomeMission01) {
    // OnUIEvent closes the dialog on this same id.
    backKeyElementId = rootElementId;
    isModal = true;
}

// A call without boards leaves the dialog's state alone. Otherwise the banners of all boards are
// requested at once, as the arrows and the playback can reach any page, and the body stays hidden
// until Setup.
void GuildMissionDialogView::OpenDialog(std::shared_ptr<const GuildMissionBoardDataList> boards, std::function<void()> onClosed) {
    if (!boards || boards->list.empty()) {
        if (onClosed) onClosed();
        return;
    }
    boardDataList = std::move(boards);
    onClosedCallback = std::move(onClosed);
    for (const GuildMissionBoardData& board : boardDataList->list) banner.LoadRequest(GetBannerName(board));
    GetElement(AnimGrp_uiDialogHomeMission01_Dialogset).SetActive(false);
    waited = 0;
    Open();
}

void GuildMissionDialogView::Update(float deltaTime) {
    // Loaded banners end the wait at once; otherwise the frame's time is added, and past
    // LongestWait the dialog goes on without them. `waited` drops below 0 before Setup, so that it
    // runs once for each opening.
    if (waited >= 0 && (banner.IsLoaded() || (waited += deltaTime) > ResourceCacheSubdivisional::LongestWait)) {
        waited = -1;
        Setup();
    }
    UpdateAnimation(deltaTime);
}

void GuildMissionDialogView::Setup() {
    GetElement(AnimGrp_uiDialogHomeMission01_Dialogset).SetActive(true);
    GetElement(AnimGrp_uiDialogHomeMission01_Dialogset).PlayAnimation("In");
    GetElement(Img_Dialogset_MissionSet).SetActive(false);
    GetElement(Img_Dialogset_MissionSet02).SetActive(false);
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(MsgId::UIHomeMissionHeadline);
    // A season without an end date has 0 here and shows neither the text nor its background.
    const bool hasEnd = boardDataList->endDate > 0;
    GetElement(TxtLabel_MissionHeader_TextGuide).SetActive(hasEnd);
    GetElement(Img_MissionHeader_BgGuide).SetActive(hasEnd);
    GetElement(TxtLabel_MissionHeader_TextGuide)
        .SetMessageId(MsgId::UIHomeMissionGuid,
                      {{"EndDate", StringUtility::UnixTimeToDateString(boardDataList->endDate, TimeToStringFormat::yyyyMMddHHmm)}});

    // Only members who were there from the start get the playback, and only if an ordinary mission
    // is newly achieved.
    if (boardDataList->isParticipation() && boardDataList->existAchievedMission()) {
        // Skips boards completed before the last look and those still closed. If no board fits,
        // the search ends past the list and the last page is taken.
        const auto first = std::ranges::find_if(boardDataList->list, [](const GuildMissionBoardData& board) {
            const auto& complete = board.completeMissionData;
            return complete && (complete->isAchieved() || complete->state == GuildMissionData::Open);
        });
        // Must be set before the playback starts: SetupPageInfo compares with it, so the first
        // board appears without an unlocking and the later ones with it.
        prevCurrentPageIndex = std::min(int(first - boardDataList->list.begin()), GetPageMax() - 1);
        PlayAchievedAnimation(prevCurrentPageIndex);
    } else {
        SetupBoardInfo(boardDataList->currentBoardIndex, false);
    }
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_popup);
}

// One board.

void GuildMissionDialogView::SetupBoardInfo(int page, bool playAnimation) {
    // The page comes first, since SetupPageInfo reads it for the arrows and the lock. The order of
    // the calls below is also the order of the queue: the lock opens, then the panels are stamped,
    // then the whole board.
    currentPageIndex = page;
    const GuildMissionBoardData& board = GetBoard(page);
    SetupPageInfo(board, playAnimation);
    const int count = int(board.missions.size());
    for (int panel = 0; panel < count; ++panel)
        SetupPanel(panel, board.missions[size_t(panel)], page == boardDataList->currentBoardIndex, playAnimation);
    // Panels are hidden, not removed. After a board of five missions, one of three hides panels 3
    // and 4, and `panelCount` stays 5 so that later boards and OnClosed still reach them.
    for (int panel = count; panel < panelCount; ++panel) GetElement(Img_Dialogset_MissionSet02, FirstPanel + panel).SetActive(false);
    panelCount = std::max(panelCount, count);
    SetupComplete(board, playAnimation);
    if (const std::string name = GetBannerName(board); !name.empty())
        MissionPanel::ShowBanner(GetElement(Img_Dialog_MissionHeader), banner.GetResource(name));
}

void GuildMissionDialogView::SetupPageInfo(const GuildMissionBoardData& board, bool playAnimation) {
    GetElement(Btn_Dialog_icomArrowL).SetActive(currentPageIndex > 0);
    GetElement(Btn_Dialog_icomArrowR).SetActive(currentPageIndex < GetPageMax() - 1);
    GetElement(TxtLabel_Dialog_TextPageNum).SetActive(GetPageMax() > 1);
    GetElement(TxtLabel_Dialog_TextPageNum).SetText(std::to_string(currentPageIndex + 1) + "/" + std::to_string(GetPageMax()));

    // Someone who joined after the start sees the cover on every board, released or not.
    const bool isParticipation = boardDataList->isParticipation(), isClosed = !isParticipation || !board.isReleased();
    GetElement(CanvasGroup_Dialog_BgRound).SetActive(isClosed);
    GetElement(Img_Dialog_black).SetActive(isClosed);
    const UIElementObject why = GetElement(TxtLabel_BgRound_TextAttention02);
    // The index counts from 0 but pages are shown from 1, so "Num" is the shown number of the
    // board before: page 3 has index 2 and names board 2.
    if (isParticipation) why.SetMessageId(MsgId::UIGuildMissionClose, {{"Num", currentPageIndex}});
    else why.SetMessageId(MsgId::UIGuildMissionNewMemberClose);

    // In the playback a board after the first is shown locked even though it is released, so that
    // its lock can be seen to open.
    const bool isUnlocked = playAnimation && currentPageIndex > prevCurrentPageIndex, isLocked = isUnlocked || !board.isReleased();
    GetElement(Img_Dialog_LockMissionSet).SetActive(isLocked);
    GetElement(Img_MissionHeader_LockPaidSet).SetActive(isLocked);
    if (!isLocked) return;
    const UIElementObject body = GetElement(AnimGrp_uiDialogHomeMission01_Dialogset);
    body.PlayAnimation("Lock_On");
    ChangeImageCompleteLockUI(board);
    // Timing 0 opens the lock as soon as the timer reaches 0, and the delay keeps the first stamp
    // back until the lock is gone.
    if (isUnlocked)
        AddAnimationInfo({.target = body, .groups = {"Lock_Off"}, .timing = 0, .nextTimingDelayBase = MissionReleaseAfterDelayTime});
}

// The reward's category chooses the picture on the lock. A board without a completion mission
// counts as None and gets the plain item.
void GuildMissionDialogView::ChangeImageCompleteLockUI(const GuildMissionBoardData& board) {
    auto choose = [&] {
        switch (board.completeMissionData ? ItemCategoryUtility::GetItemCategoryFromUid(board.completeMissionData->reward_item_id)
                                          : ItemCategory::None) {
            case ItemCategory::WeaponSymbol:
            case ItemCategory::SoulSymbol: return "Lock_Symbol";
            case ItemCategory::Character: return "Lock_Unit";
            case ItemCategory::StackWeaponSymbolFragment:
            case ItemCategory::StackSoulSymbolFragment: return "Lock_Fragment";
            case ItemCategory::Zenbel:
            case ItemCategory::ZenbelSet: return "Lock_Zenbel";
            default: return "Lock_Item";
        }
    };
    GetElement(Img_MissionHeader_LockPaidSet).PlayAnimation(choose());
}

// A unit's details are shown over the screen below, which makes room for them.
void GuildMissionDialogView::ShowReward(const UIElementObject& place, int iconIndex, const GuildMissionData& mission) {
    IconBase* icon = MissionPanel::ShowReward(
        place, iconIndex, {mission.reward_item_id, mission.reward_item_num, mission.init_level, mission.init_rarity}, true);
    if (!icon || !GetIf<Data::Character>(icon->GetData())) return;
    // The parent must be a HomeMissionDialogSceneScript, as the cast does not check. The callbacks
    // run later, when the details open and close, so they test the Ref before using the screen.
    const Ref screen(static_cast<HomeMissionDialogSceneScript*>(GetParent()));
    auto tell = [screen](void (HomeMissionDialogSceneScript::*what)()) {
        return [screen, what] {
            if (screen) (screen.Get()->*what)();
        };
    };
    icon->SetDetail({.outAnimation = GetRoot(),
                     .showMaxStatusButton = true,
                     .preOpen = tell(&HomeMissionDialogSceneScript::OpenUnitDetail),
                     .postClose = tell(&HomeMissionDialogSceneScript::ClosedUnitDetail)});
}

// Fills one mission's panel, whose elements and reward icon all share the index 1000 plus `panel`;
// OnUIEvent subtracts the same base to find the mission again.
void GuildMissionDialogView::SetupPanel(int panel, const GuildMissionData& mission, bool isCurrentBoard, bool playAnimation) {
    const int copy = FirstPanel + panel;
    const UIElementObject root = GetParent()->DuplicateObject(Img_Dialogset_MissionSet02, copy);
    root.SetParent(HLayout_Dialog_MissionContent02, false);
    root.SetActive(true);
    const uint32_t target = mission.target_value;
    GetElement(TxtLabel_MissionSet02_TextMissonNum, copy).SetText(MissionPanel::GetNumberText(panel));
    // The message may name its number in any of three ways, so all three stand for the target.
    GetElement(Txt_MissionSet02_TextMission, copy)
        .SetText(MessageManager::AssignValueToVariables(std::string(mission.message_str),
                                                        {{"Target", target}, {"Count", target}, {"Num", target}}));
    GetElement(Txt_BgMissionGage_TextNum_1, copy)
        .SetText(MissionPanel::GetProgressText(mission.progress, target, mission.unitType(), mission.isFraction()));
    // A target of 0 is taken as 1 to avoid dividing by zero; 3 of 10 fills the gauge to 0.3.
    GetElement(Img_BgMissionGage_Gagemask_1, copy).SetGauge(float(mission.progress) / float(std::max(target, 1u)));
    ShowReward(GetElement(Img_MissionSet02_PositionItem, copy), copy, mission);

    const UIElementObject go = GetElement(Btn_MissionSet02_Btnpos, copy);
    // The button is there only in the running season for missions that lead somewhere, and can be
    // pressed only on the current board while the mission is open.
    go.SetActive(boardDataList->currentSeason && mission.translation != 0);
    go.SetButtonInteractable(isCurrentBoard && mission.state == GuildMissionData::Open);

    // Without progress there is nobody to name: a hyphen is shown, and the character table is not
    // asked for a face.
    const bool hasHelper = mission.progress != 0;
    GetElement(Txt_MissionSet02_TextName, copy)
        .SetText(hasHelper ? std::string(mission.mvp_user_name) : MessageManager::GetMessage(MsgId::UICommonHyphen));
    const UIElementObject face = GetElement(SAtlas_IconBG_CharaFace, copy);
    face.SetActive(hasHelper);
    if (hasHelper) face.ChangeAtlasSprite(Accessor::Character[uint32_t(mission.mvp_avator_character_id)].iconTextureName);

    Stamp(root, mission, playAnimation,
          {.target = root,
           .groups = {"Mission_Clear", "Mvp_Clear"},
           .timing = StampWaitTime,
           .sound = SOUNDCUE::SE_SPMissionCompleteStamp02,
           .soundTiming = StampWaitTime + StampSoundWaitTime});
}

void GuildMissionDialogView::SetupComplete(const GuildMissionBoardData& board, bool playAnimation) {
    const UIElementObject header = GetElement(AnimGrp_Dialog_MissionHeader);
    // The icon must be hidden here, or the reward of the board shown before would stay when
    // paging.
    if (!board.completeMissionData) {
        MissionPanel::SetActiveReward(CompleteReward, false);
        return header.PlayAnimation("UnAchieved");
    }
    ShowReward(GetElement(Img_MissionHeader_PositionItem), CompleteReward, *board.completeMissionData);
    Stamp(header, *board.completeMissionData, playAnimation,
          {.target = header,
           .groups = {"Complete"},
           .timing = CompleteStampWaitTime,
           .sound = SOUNDCUE::SE_SPMissionCompleteStamp01,
           .soundTiming = CompleteStampWaitTime + StampSoundWaitTime});
}

// A newly achieved mission starts unstamped in the playback and has its stamp queued. Without the
// playback it shows the finished stamp at once, like one achieved earlier, so paging back never
// stamps again.
void GuildMissionDialogView::Stamp(const UIElementObject& target, const GuildMissionData& mission, bool playAnimation,
                                   const PlayTimingInfo& stamp) {
    const bool isStamped = playAnimation && mission.isAchieved();
    target.PlayAnimation(!isStamped && (mission.isAchieved() || mission.isCompleted()) ? "Achieved" : "Unachieved");
    if (isStamped) AddAnimationInfo(stamp);
}

// What has been achieved.

void GuildMissionDialogView::PlayAchievedAnimation(int page) {
    // Going past the last board ends the chain.
    if (page >= GetPageMax()) return;
    // Starting below zero holds the whole queue back by 0.4 seconds. The timer is set anew for
    // each board, whose queue starts empty and counts its times from 0.
    animationTimer = -InitStampWaitTime;
    SetupBoardInfo(page, true);
    // A completed board hands on to the next once its queue has ended. The next one queues at
    // least its Lock_Off, so the chain does not stall there. The first uncompleted board ends it
    // and only has its lock pictures put away.
    if (GetBoard(page).isCompleted()) {
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_SPMissionComplete);
        achievedAnimationFinished = [this, page] { PlayAchievedAnimation(page + 1); };
    } else {
        achievedAnimationFinished = [this] {
            GetElement(Img_MissionHeader_LockPaidSet).SetActive(false);
            GetElement(Img_Dialog_LockMissionSet).SetActive(false);
        };
    }
}

// Times are made to follow the last entry. After a Lock_Off at 0 with its delay of 1.8, a panel's
// stamp at 0.3 moves to 2.1 and its sound from 1.1 to 2.9; the next panel's stamp comes at 2.4. An
// entry for an empty queue keeps its own times.
void GuildMissionDialogView::AddAnimationInfo(PlayTimingInfo info) {
    if (!animationInfoList.empty()) {
        const float delay = animationInfoList.back().timing + animationInfoList.back().nextTimingDelayBase;
        info.timing += delay;
        info.soundTiming += delay;
    }
    animationInfoList.push_back(std::move(info));
}

bool GuildMissionDialogView::PlayTimingInfo::CheckEnd() {
    // An entry cannot end before its animation, and its sound if it has one, has been started.
    // Once ended it stays so, even if the target plays something else later.
    if (isEnd || !isPlayed || (sound && !isSoundPlayed)) return isEnd;
    return isEnd = !target.GetAnimationController().IsPlaying() && !(soundHandle.isValid() && soundHandle.playInfo->IsPlaying());
}

void GuildMissionDialogView::UpdateAnimation(float deltaTime) {
    if (animationInfoList.empty()) return;
    animationTimer += deltaTime;
    for (PlayTimingInfo& info : animationInfoList) {
        if (info.CheckEnd()) continue;
        // The time is tested before the exchange, so the flag is set only when the entry is due,
        // and each animation starts once.
        if (animationTimer >= info.timing && !std::exchange(info.isPlayed, true))
            for (const char* group : info.groups) info.target.PlayAnimation(group);
        if (info.sound && animationTimer >= info.soundTiming && !std::exchange(info.isSoundPlayed, true))
            info.soundHandle = SoundManager::Instance().PlaySound(info.sound);
    }
    // The last entry alone decides when the queue has ended.
    if (!animationInfoList.back().CheckEnd()) return;
    // The queue is cleared and the callback taken out of its member before it runs, because it may
    // call PlayAchievedAnimation, which fills both again. Clearing afterwards would lose the next
    // board's entries.
    animationInfoList.clear();
    if (auto finished = std::exchange(achievedAnimationFinished, nullptr)) finished();
}

// Input and the end.

void GuildMissionDialogView::OnUIEvent(UIEvent& event) {
    // Comes before the test for a running playback, so the player can always leave.
    if (event.uniqueId == Btn_Dialog_BtnCLOSURE || event.uniqueId == Canvas_uiDialogHomeMission01) return Close();
    if (PlayingAnimation() || !boardDataList) return;
    if (event.uniqueId == Btn_Dialog_icomArrowL && currentPageIndex > 0) SetupBoardInfo(currentPageIndex - 1, false);
    else if (event.uniqueId == Btn_Dialog_icomArrowR && currentPageIndex < GetPageMax() - 1) SetupBoardInfo(currentPageIndex + 1, false);
    else if (event.uniqueId == Btn_MissionSet02_Btnpos) {
        const auto& missions = GetBoard(currentPageIndex).missions;
        // Index 1002 means mission 2. An index below FirstPanel turns into a huge number and is
        // dropped by the range check.
        const size_t mission = size_t(event.index - FirstPanel);
        if (mission >= missions.size()) return;
        const auto transition = MissionTransition(missions[mission].translation);
        if (transition != MissionTransition::ExploreQuest) GoToMission(transition);
    }
}

void GuildMissionDialogView::OnClosed() {
    // Stops a wait for banners, so that Update does not call Setup on a closed dialog.
    waited = -1;
    for (int panel = 0; panel < panelCount; ++panel) GetElement(Img_Dialogset_MissionSet02, FirstPanel + panel).SetActive(false);
    MissionPanel::SetActiveReward(CompleteReward, false);
    achievedAnimationFinished = nullptr;
    // Emptying the queue ends PlayingAnimation at once, and the entries taken out are used to stop
    // what their targets still play.
    for (const PlayTimingInfo& info : std::exchange(animationInfoList, {})) info.target.GetAnimationController().StopAll();
    // Comes last, when the dialog's own state is settled. The member is emptied first, so the
    // callback runs once and may open the dialog again with a new one.
    if (auto closed = std::exchange(onClosedCallback, nullptr)) closed();
}

// Drops the callback without running it; only OnClosed and a refused OpenDialog call it. Without
// boards GetPageMax gives 0, and OnUIEvent answers nothing but closing.
void GuildMissionDialogView::OnRelease() {
    boardDataList = nullptr;
    onClosedCallback = nullptr;
    banner.Release();
}

}  // namespace Orvane
