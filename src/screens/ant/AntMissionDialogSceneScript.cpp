/*
 * Turns the mission data of the event into the rows of a mission dialog, with stamps for what was
 * newly cleared. Open loads the icon set, borrows the scene and opens the dialog in it. OnOpen
 * then builds the rows from the data, shows them and resets the flags, so that the same missions
 * do not count as new at the next opening.
 */
#include "screens/ant/AntMissionDialogSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "data/AntMission.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "scenes/AntMissionDialog.h"
#include "tables/Sound.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::AntMissionDialog;

SCENE_SCRIPT(AntMissionDialogSceneScript);

AntMissionDialog::AntMissionDialog(UISceneBase& scene)
    : MissionDialog(scene, MISSION_DIALOG_ELEMENTS(Canvas_uiDialogANTMission01, AnimGrp_uiDialogANTMission01_Dialogset),
                    {.mission = SOUNDCUE::SE_SPMissionCompleteStamp02, .all = SOUNDCUE::SE_SPMissionCompleteStamp01}) {
    // While stamps are still being set the first press only skips them, and the next one closes
    // the dialog.
    OnClick(Canvas_uiDialogANTMission01, [this] { IsStamping() ? SkipStamps() : Close(); });  // the back key
}

void AntMissionDialog::OnOpen() {
    const auto& ant = Global::localData().antData;
    Data::AntMissionDataList& data = *ant.missionData;
    auto toReward = [](const NwoAntMission& mission) {
        return MissionPanel::Reward{mission.reward_item_id, mission.reward_item_num, mission.init_level, mission.init_reality};
    };
    std::vector<Mission> missions;
    for (const Data::AntMissionData& mission : data.missionDataList) {
        Mission& shown = missions.emplace_back();
        shown.number = int(missions.size());
        // A text that comes with the mission takes precedence. Only when it is empty is the
        // message looked up by its id, with the target filled in.
        shown.text = mission.message_str.empty()
                         ? MessageManager::GetDownloadMessageWithVariables(int(mission.message), {{"Count", mission.target_value}})
                         : std::string(mission.message_str);
        shown.progress = MissionPanel::GetProgressText(mission.progress, mission.target_value, mission.unitType(), true);
        // A target of 0 gives a full gauge instead of a division by zero. Otherwise 3 of 5 gives
        // 0.6.
        shown.gauge = mission.target_value ? float(mission.progress) / float(mission.target_value) : 1;
        shown.reward = toReward(mission);
        shown.isAchieved = mission.progress >= mission.target_value;
        shown.isNew = mission.isNewlyCleared;
    }
    // This has to be worked out before the flags are reset below, as the sound at the end still
    // depends on it.
    const bool isAllNew = data.isAllCleared && data.isExistNewlyCleared;
    std::optional<Mission> all;
    // Without a mission for completing all of them, `all` stays empty and the dialog gets no such
    // row.
    if (data.completeMissionData) all = {.reward = toReward(*data.completeMissionData), .isAchieved = data.isAllCleared, .isNew = isAllNew};
    GetElement(elements.headline).SetMessageId(ant.isAntSP ? MsgId::UIAntMissionDialogTitleSP : MsgId::UIAntMissionDialogTitle);
    GetElement(elements.guide)
        .SetMessageId(MsgId::UIRaidWeeklyGuid,
                      {{"EndDate", StringUtility::UnixTimeToDateString(data.endDate, TimeToStringFormat::yyyyMMddHHmmss)}});
    ShowMissions(missions, all);
    // The rows hold their own copies of the flags, so resetting them here does not take away the
    // stamps just requested.
    data.ResetNewlyClearedFlag();
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_popup);
    if (isAllNew) SoundManager::Instance().PlaySound(SOUNDCUE::SE_SPMissionComplete);
}

void AntMissionDialogSceneScript::Open(IconBase::DetailHost parentScene, Owner owner, std::function<void()> onClosed) {
    const auto end = Promised(std::move(owner), std::move(onClosed));
    IconSetSceneScript::Load(Owner::Nobody(), [=](IconSetSceneScript&) {
        Borrow<AntMissionDialogSceneScript>(SceneId, Owner::Nobody(), [=](AntMissionDialogSceneScript& screen) {
            // A dialog that is already up is left alone, and it keeps the parent scene of the
            // first request.
            if (screen.dialog->IsShow()) return;
            screen.parentScene = parentScene;
            screen.dialog->Open();
            screen.dialog->WhenClosed(Owner::Nobody(), end);
        });
    });
}

void AntMissionDialogSceneScript::OnUpdate() { dialog->Update(GetWorld().deltaTime); }

}  // namespace Orvane
