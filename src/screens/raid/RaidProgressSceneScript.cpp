/*
 * Puts the player's own giant on the shared situation screen and the raid's header above it. The
 * two scenes are asked for in OnPreAwake; the later steps look them up and do nothing with one
 * that is not found. Before the start, the session's giant goes to the situation screen;
 * afterwards the header opens, and the missions it reports as accomplished are told in a dialog,
 * with the global menu hidden for that time.
 */
#include "screens/raid/RaidProgressSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "net/GlobalData.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "screens/raid/RaidSpecialMissionDialogSceneScript.h"
#include "tables/Scenes.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(RaidProgressSceneScript);

namespace {

MorvaSituationSceneScript* GetMorvaSituationSceneScript() {
    return Global::sceneController().FindSceneBase<MorvaSituationSceneScript>(SCENES::MorvaSituation);
}

// If this screen has it at all.
void ShowGlobalMenu(bool isShown) {
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>())
        menu->SetActive(isShown && menu->IsActive(SCENES::RaidProgress));
}

}  // namespace

void RaidProgressSceneScript::OnPreAwake() { Needs({SCENES::RaidCommon, SCENES::MorvaSituation}); }

void RaidProgressSceneScript::OnInEventPreStart() {
    MorvaSituationSceneScript* situation = GetMorvaSituationSceneScript();
    const GlobalData& session = GlobalData::Instance();
    if (!situation || !session.transform_morva_data.present || !session.transform_morva_data.detail_info.present) return;
    NwoRaidPlateInfo plate = session.transform_morva_data;
    // The name is written into a copy, so the session's own record stays as it was.
    plate.creator_name = session.user_profile.name;
    // Emptied first, so that nothing set by a former user of the situation screen remains.
    situation->host = {};
    situation->host.owner = this;
    situation->host.onBack = [this] { OnBackEvent(); };
    situation->SetRaidSituation(plate, false);
}

void RaidProgressSceneScript::OnInEventPost() {
    SetOwnerSceneIdToChild(SCENES::RaidCommon);
    RaidCommonSceneScript* header = RaidCommonSceneScript::Find();
    if (!header) return;
    header->Open(RaidCommonSceneScript::Type::Progress);
    const std::vector<uint32_t> accomplished = header->UpdateSpecialMissions();
    if (accomplished.empty()) return;
    ShowGlobalMenu(false);
    // The callback captures nothing of this screen and looks the menu up again, so it can run
    // without an owner.
    RaidSpecialMissionDialogSceneScript::Open(accomplished, Owner::Nobody(), [] { ShowGlobalMenu(true); });
}

void RaidProgressSceneScript::OnBackEvent() {
    Global::transitionController().ChangeScene(SCENES::RaidPreview);
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Close();
}

}  // namespace Orvane
