/*
 * Shows the special missions that the raid header holds, with progress and rewards, and stamps
 * those newly accomplished. The static Open loads the icons, then this scene, then opens the
 * dialog with the ids of the cleared missions. Setup turns the missions into rows and keeps the
 * one for all of them apart. The close button is hidden while stamps are due and returns with
 * OnStamped. A detail view replaces the dialog and the screens below it until ClosedDetail.
 */
#include "screens/raid/RaidSpecialMissionDialogSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "engine/World.h"
#include "scenes/RaidSpecialMissionDialog.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RaidSpecialMissionDialog;

SCENE_SCRIPT(RaidSpecialMissionDialogSceneScript);

static constexpr uint32_t AllMissions = 0;  // the one that the others accomplish

static void Play(uint32_t sound) { SoundManager::Instance().PlaySound(sound); }

// --- What there is to do

static std::string GetElementText(uint32_t element) {
    // The messages for elements 1 to 4 follow one another: element 3 gives 3193 + 3 - 1 = 3195.
    // Other values give an empty text.
    constexpr int First = 3193;
    return element >= 1 && element <= 4 ? MessageManager::GetMessage(First + int(element) - 1) : "";
}
static std::string GetRankText(uint32_t rank) {
    // Counts downwards: rank 1 gives 6842, rank 9 gives 6834. Other ranks give an empty text.
    constexpr int First = 6842;  // the higher ones before it
    return rank >= 1 && rank <= 9 ? MessageManager::GetMessage(First + 1 - int(rank)) : "";
}

std::string RaidSpecialMissionDialog::GetMissionText(const NwoRaidSpecialMission& mission) {
    using Morva = MORVAENUMERATION;
    std::vector<Variable> variables;
    // A condition that is not in the list reads as 0, and a 0 leaves its variable out of the
    // message.
    auto condition = [&](size_t i) { return i < mission.conditions.size() ? mission.conditions[i] : 0; };
    // For these two types the position carries the meaning: 0 is the element, 2 the character, 3
    // the rank. For an item mission position 0 is the item's id.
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
    : MissionDialog(scene, MISSION_DIALOG_ELEMENTS(Canvas_uiDialogSPMission01, AnimGrp_uiDialogSPMission01_Dialogset),
                    {.mission = SOUNDCUE::SE_SPMissionCompleteStamp01, .all = SOUNDCUE::SE_SPMissionCompleteStamp02}) {}

void RaidSpecialMissionDialog::Open(const std::vector<uint32_t>& newClearedMissionIds, std::function<void()> onClosed) {
    if (IsShow()) return;
    // Named in full, because the Open of this class hides the inherited one.
    UIPartsBase::Open();
    WhenClosed(Owner::Nobody(), std::move(onClosed));
    Setup(newClearedMissionIds);
    Play(SOUNDCUE::SE_popup);
}

void RaidSpecialMissionDialog::Setup(const std::vector<uint32_t>& clearedMissionIds) {
    constexpr int Attention = 6846, WeeklyHeadline = 7058, EventHeadline = 6843, EventGuide = 6845;
    GetElement(TxtLabel_Dialog_TextAttention).SetMessageId(Attention);
    std::vector<Mission> missions;
    std::optional<Mission> all;
    // The missions live in the header. Without it the list is shown empty, and headline and guide
    // are left as they were.
    if (const RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) {
        GetElement(elements.headline).SetMessageId(header->isWeeklyMission ? WeeklyHeadline : EventHeadline);
        if (header->isWeeklyMission)
            GetElement(elements.guide).SetMessageId(MsgId::UIRaidWeeklyGuid, {{"EndDate", header->GetEventEndTime()}});
        else GetElement(elements.guide).SetMessageId(EventGuide);
        for (const NwoRaidSpecialMission& mission : header->raidSpecialMissions) {
            // Cleared here means that the caller named the mission as just accomplished, which is
            // what earns it a stamp.
            const bool isCleared = std::ranges::count(clearedMissionIds, mission.mission_id) > 0;
            Mission shown{.number = int(mission.mission_id),
                          .reward = {mission.reward_item_id, mission.reward_item_num, mission.init_level, mission.init_reality},
                          .isAchieved = mission.state == 1 || isCleared,
                          .isNew = isCleared};
            // This mission is judged by its state or by the caller's list. It gets no text or
            // progress and is passed on apart from the rows.
            if (mission.mission_id == AllMissions) {
                all = std::move(shown);
                continue;
            }
            shown.text = GetMissionText(mission);
            shown.progress = std::to_string(mission.progress) + "/" + std::to_string(mission.target_value);
            // A target of 0 would divide by zero, so it counts as full; 3 of 4 gives 0.75.
            shown.gauge = mission.target_value ? float(mission.progress) / float(mission.target_value) : 1;
            // For a single mission the progress decides and replaces what was set from the state
            // above.
            shown.isAchieved = mission.progress >= mission.target_value;
            // A mission named as cleared is stamped only if its numbers agree: at 4 of 5 it is not
            // new.
            shown.isNew = shown.isAchieved && isCleared;
            missions.push_back(std::move(shown));
        }
    }
    ShowMissions(missions, all);
    // Needs ShowMissions first, which sets up the stamps. If there are none, OnStamped is not
    // waited for and the button is there at once.
    GetElement(elements.close).SetActive(!IsStamping());
}

void RaidSpecialMissionDialog::OnOpened() {
    if (IsStamping()) Play(SOUNDCUE::SE_SPMissionComplete);
}

void RaidSpecialMissionDialog::OnStamped() { GetElement(elements.close).SetActive(true); }

// --- The screen

void RaidSpecialMissionDialogSceneScript::Open(std::vector<uint32_t> clearedMissionIds, Owner owner, std::function<void()> onClosed) {
    const auto end = Promised(std::move(owner), std::move(onClosed));
    // Both loads may finish after this method has returned, so the lambdas keep copies of the ids
    // and of `end`.
    IconSetSceneScript::Load(Owner::Nobody(), [=](IconSetSceneScript&) {
        Borrow<RaidSpecialMissionDialogSceneScript>(
            SceneId, Owner::Nobody(), [=](RaidSpecialMissionDialogSceneScript& screen) { screen.dialog->Open(clearedMissionIds, end); });
    });
}

void RaidSpecialMissionDialogSceneScript::OnUpdate() { dialog->Update(GetWorld().deltaTime); }

void RaidSpecialMissionDialogSceneScript::OnRelease() { dialog->Release(); }

// The screen below makes room as well, with all that belongs to it.
static void SetScreensActive(bool isActive) {
    SceneController& scenes = Global::sceneController();
    // Each of the three is switched only if it has been loaded; the header or the title may not be
    // there.
    for (uint32_t sceneId : {scenes.currentSceneId, uint32_t(SCENES::RaidCommon), uint32_t(SCENES::CommonTitleGuide)})
        if (scenes.IsLoadComplete(sceneId, true)) scenes.SwitchSceneActive(sceneId, isActive);
}

bool RaidSpecialMissionDialogSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    SetScreensActive(false);
    // The dialog's own elements stay active until its animation has ended, and only then does the
    // detail open. The method has returned true before that.
    GetElement(AnimGrp_uiDialogSPMission01_Dialogset).PlayAnimation("Out", this, [this, openDetail = std::move(openDetail)] {
        SetActiveRegisterChilds(false);
        if (openDetail) openDetail();
    });
    return true;
}

void RaidSpecialMissionDialogSceneScript::ClosedDetail() {
    // Undoes RequestOpenDetail. The elements have to be active again before the animation is
    // played on them.
    SetScreensActive(true);
    SetActiveRegisterChilds(true);
    GetElement(AnimGrp_uiDialogSPMission01_Dialogset).PlayAnimation("In");
}

}  // namespace Orvane
