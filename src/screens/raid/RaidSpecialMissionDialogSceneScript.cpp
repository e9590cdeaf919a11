#include "screens/raid/RaidSpecialMissionDialogSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "engine/World.h"
#include "scenes/RaidSpecialMissionDialog.h"
#include "screens/home/MissionPanel.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RaidSpecialMissionDialog;

SCENE_SCRIPT(RaidSpecialMissionDialogSceneScript);

static constexpr uint32_t AllMissions = 0;  // the one that the others accomplish

static void Play(uint32_t sound) { SoundManager::Instance().PlaySound(sound); }

// --- What there is to do

static std::string GetElementText(uint32_t element) {
    constexpr int First = 3193;
    return element >= 1 && element <= 4 ? MessageManager::GetMessage(First + int(element) - 1) : "";
}
static std::string GetRankText(uint32_t rank) {
    constexpr int First = 6842;  // the higher ones before it
    return rank >= 1 && rank <= 9 ? MessageManager::GetMessage(First + 1 - int(rank)) : "";
}

std::string RaidSpecialMissionDialog::GetMissionText(const NwoRaidSpecialMission& mission) {
    using Morva = MORVAENUMERATION;
    std::vector<Variable> variables;
    auto condition = [&](size_t i) { return i < mission.conditions.size() ? mission.conditions[i] : 0; };
    if (mission.type == Morva::SpMissionConditionTypeMorvaCreate || mission.type == Morva::SpMissionConditionTypeMorvaSubjugation) {
        if (condition(0)) variables.push_back({"Element", GetElementText(condition(0))});
        if (condition(2)) variables.push_back({"Morva", MessageUtility::GetCharacterName(condition(2))});
        if (condition(3)) variables.push_back({"Rank", GetRankText(condition(3))});
    } else if (mission.type == Morva::SpMissionConditionTypeItemGet && condition(0)) {
        variables.push_back({"Item", ItemUtility::GetItemName(condition(0))});
    }
    variables.push_back({"Count", mission.target_value});
    return MessageManager::GetDownloadMessageWithVariables(int(mission.message), variables);
}

RaidSpecialMissionDialog::RaidSpecialMissionDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogSPMission01, AnimGrp_uiDialogSPMission01_Dialogset) {
    CloseOnClick(Btn_Dialog_BtnCLOSURE);
}

void RaidSpecialMissionDialog::Open(std::vector<uint32_t> newClearedMissionIds, std::function<void()> onClosed) {
    if (IsShow()) return;
    clearedMissionIds = std::move(newClearedMissionIds);
    isStamping = !clearedMissionIds.empty();
    isTouched = true;  // a finger that is still there means something else
    UIPartsBase::Open();
    WhenClosed(Owner::Nobody(), std::move(onClosed));
    Setup();
    Play(SOUNDCUE::SE_popup);
}

void RaidSpecialMissionDialog::Setup() {
    constexpr int Attention = 6846, Reward = 6847, WeeklyHeadline = 7058, WeeklyGuide = 7057, EventHeadline = 6843, EventGuide = 6845;
    GetElement(TxtLabel_MissionHeader_TextReward).SetMessageId(Reward);
    GetElement(TxtLabel_Dialog_TextAttention).SetMessageId(Attention);
    GetElement(Btn_Dialog_BtnCLOSURE).SetActive(!isStamping);
    GetElement(AnimGrp_Dialog_MissionHeader).PlayAnimation("Unachieved");
    stampedPanels.clear();
    const RaidCommonSceneScript* header = RaidCommonSceneScript::Find();
    if (!header) return GetParent()->FillList(AnimGrp_MissionContent_Mission, 0, {});
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(header->isWeeklyMission ? WeeklyHeadline : EventHeadline);
    if (header->isWeeklyMission) GetElement(TxtLabel_MissionHeader_TextGuide).SetMessageId(WeeklyGuide, {{"EndDate", header->GetEventEndTime()}});
    else GetElement(TxtLabel_MissionHeader_TextGuide).SetMessageId(EventGuide);

    std::vector<const NwoRaidSpecialMission*> missions;
    for (const NwoRaidSpecialMission& mission : header->raidSpecialMissions) {
        if (mission.mission_id != AllMissions) {
            missions.push_back(&mission);
            continue;
        }
        constexpr int IconIndex = 1000;
        MissionPanel::ShowReward(GetElement(Node_MissionHeader_PositionItem), IconIndex,
                                 {mission.reward_item_id, mission.reward_item_num, mission.init_level, mission.init_reality}, true);
        if (mission.state == 1 && !IsCleared(AllMissions)) GetElement(AnimGrp_Dialog_MissionHeader).PlayAnimation("Achieved");
    }
    GetParent()->FillList(AnimGrp_MissionContent_Mission, missions.size(), [&](int panel) { ShowMission(*missions[size_t(panel)], panel); });
}

void RaidSpecialMissionDialog::ShowMission(const NwoRaidSpecialMission& mission, int panel) {
    const bool isAchieved = mission.progress >= mission.target_value, isNew = isAchieved && IsCleared(mission.mission_id);
    if (isNew) stampedPanels.push_back(panel);
    GetElement(AnimGrp_MissionContent_Mission, panel).PlayAnimation(isAchieved && !isNew ? "Achieved" : "Unachieved");
    GetElement(TxtLabel_Mission_TextMissonNum, panel).SetText(MissionPanel::GetNumberText(int(mission.mission_id) - 1));
    GetElement(TxtLabel_Mission_TextMission, panel).SetText(GetMissionText(mission));
    MissionPanel::ShowReward(GetElement(Node_Mission_PositionItem, panel), panel,
                             {mission.reward_item_id, mission.reward_item_num, mission.init_level, mission.init_reality}, true);
    GetElement(Img_BgMissionGage_Gagemask, panel).SetGauge(mission.target_value ? float(mission.progress) / float(mission.target_value) : 1);
    GetElement(Txt_BgMissionGage_TextNum, panel).SetText(std::to_string(mission.progress) + "/" + std::to_string(mission.target_value));
}

// --- What is accomplished

void RaidSpecialMissionDialog::OnOpened() {
    if (clearedMissionIds.empty()) return;
    Play(SOUNDCUE::SE_SPMissionComplete);
    if (isStamping) Stamp();
}

// One after another, then the one for all of them. The player can close the dialog afterwards.
void RaidSpecialMissionDialog::Stamp() {
    constexpr float InitStampWaitTime = 0.7f, StampWaitTime = 0.3f, CompleteStampWaitTime = 0.8f, SoundWaitTime = 0.8f;
    float time = InitStampWaitTime;
    auto stamp = [&](const UIElementObject& element, const char* group, uint32_t sound) {
        stamping.Add([element, group] { element.PlayAnimation(group); }, time);
        stamping.Add([sound] { Play(sound); }, time + SoundWaitTime);
        time += StampWaitTime;
    };
    for (int panel : stampedPanels) stamp(GetElement(AnimGrp_MissionContent_Mission, panel), "Mission_Clear", SOUNDCUE::SE_SPMissionCompleteStamp01);
    if (IsCleared(AllMissions)) {
        if (!stampedPanels.empty()) time += CompleteStampWaitTime - StampWaitTime;
        stamp(GetElement(AnimGrp_Dialog_MissionHeader), "Complete", SOUNDCUE::SE_SPMissionCompleteStamp02);
    }
    stamping.Add([this] { EndStamps(); }, time);
}

void RaidSpecialMissionDialog::Update(float deltaTime) {
    if (!IsShow()) return;
    stamping.Update(deltaTime);
    const bool wasTouched = std::exchange(isTouched, EventSystemController::Instance().TouchCount() > 0);
    if (isStamping && isTouched && !wasTouched) SkipStamps();
}

void RaidSpecialMissionDialog::SkipStamps() {
    stamping.Clear();
    auto show = [](const UIElementObject& element) {
        element.GetAnimationController().StopAll();
        element.PlayAnimation("Achieved");
    };
    for (int panel : stampedPanels) show(GetElement(AnimGrp_MissionContent_Mission, panel));
    if (IsCleared(AllMissions)) show(GetElement(AnimGrp_Dialog_MissionHeader));
    EndStamps();
}

void RaidSpecialMissionDialog::EndStamps() {
    isStamping = false;
    GetElement(Btn_Dialog_BtnCLOSURE).SetActive(true);
}

// --- The screen

void RaidSpecialMissionDialogSceneScript::Open(std::vector<uint32_t> clearedMissionIds, Owner owner, std::function<void()> onClosed) {
    const auto end = Promised(std::move(owner), std::move(onClosed));
    IconSetSceneScript::Load(Owner::Nobody(), [=](IconSetSceneScript&) {
        Borrow<RaidSpecialMissionDialogSceneScript>(SceneId, Owner::Nobody(),
                                                    [=](RaidSpecialMissionDialogSceneScript& screen) { screen.dialog->Open(clearedMissionIds, end); });
    });
}

void RaidSpecialMissionDialogSceneScript::OnUpdate() { dialog->Update(GetWorld().deltaTime); }

void RaidSpecialMissionDialogSceneScript::OnRelease() {
    dialog->Release();
}

// The screen below makes room as well, with all that belongs to it.
static void SetScreensActive(bool isActive) {
    SceneController& scenes = Global::sceneController();
    for (uint32_t sceneId : {scenes.currentSceneId, uint32_t(SCENES::RaidCommon), uint32_t(SCENES::CommonTitleGuide)})
        if (scenes.IsLoadComplete(sceneId, true)) scenes.SwitchSceneActive(sceneId, isActive);
}

bool RaidSpecialMissionDialogSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    SetScreensActive(false);
    GetElement(AnimGrp_uiDialogSPMission01_Dialogset).PlayAnimation("Out", this, [this, openDetail = std::move(openDetail)] {
        SetActiveRegisterChilds(false);
        if (openDetail) openDetail();
    });
    return true;
}

void RaidSpecialMissionDialogSceneScript::ClosedDetail() {
    SetScreensActive(true);
    SetActiveRegisterChilds(true);
    GetElement(AnimGrp_uiDialogSPMission01_Dialogset).PlayAnimation("In");
}

}  // namespace Orvane
