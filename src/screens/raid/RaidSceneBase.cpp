/*
 * Gives the raid screens their header, the tabs at the foot and the way back. Each screen builds
 * its tab list once from the session; the tab marked as active and the one pressed are both
 * positions in that list. Changes of screen go through the transition controller, and CanLeave
 * lets a screen refuse them.
 */
#include "screens/raid/RaidSceneBase.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "net/GlobalData.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "screens/raid/RaidSpecialMissionDialogSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane {

void RaidSceneBase::OnPreAwake() { Needs({SCENES::RaidCommon}); }

bool RaidSceneBase::IsOwnMorvaCreated() {
    const GlobalData& session = GlobalData::Instance();
    return session.transform_morva_data.present && session.exist_previewhistory;
}

bool RaidSceneBase::IsOwnMorvaOver() {
    const auto& morva = GlobalData::Instance().transform_morva_data;
    // False also when there is no Morva at all, so this alone does not tell that one is still
    // alive.
    return morva.present && (GeneralUtility::HasPassed(morva.end_date) || morva.detail_info.main_core_param.hp < 1);
}

const std::vector<RaidSceneBase::Tab>& RaidSceneBase::GetTabs() {
    constexpr Tab Create{SCENES::RaidChange, 441}, Preview{SCENES::RaidPreview, 442};
    // Built once, so that an index keeps its meaning for the screen's whole life, even if the
    // second tab would be another by now.
    if (tabs.empty())
        tabs = {{SCENES::RaidTop, MsgId::UIRaidMenuBtnRaidSubjugation},
                IsOwnMorvaCreated() ? Preview : Create,
                {SCENES::RaidRanking, MsgId::UIRaidMenuBtnRaidRanking},
                {SCENES::RaidRecord, MsgId::UIRaidMenuBtnRaidRecord}};
    return tabs;
}

BottomMenuTabs RaidSceneBase::CreateBottomMenuTabSetting() {
    // The menu may call after the screen is gone, hence the Ref that is tested first.
    return MakeBottomMenuTabs(GetTabs(), &Tab::messageId, [self = Ref(this)](int index) {
        if (self) self->BottomMenuUIEvent(index);
    });
}

int RaidSceneBase::GetFirstActiveTabIndex() {
    // GetTabs fills `tabs` before the next line uses it. A screen without a tab of its own gets 0;
    // the record screen gets 3.
    const auto own = std::ranges::find(GetTabs(), sceneId, &Tab::sceneId);
    return own == tabs.end() ? 0 : int(own - tabs.begin());
}

void RaidSceneBase::BottomMenuUIEvent(int index) {
    const uint32_t next = GetTabs().at(size_t(index)).sceneId;
    if (next == sceneId || !CanLeave() || !Global::transitionController().CanChangeTo(next)) return;
    Global::transitionController().ChangeScene(next);
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Close();
}

void RaidSceneBase::OnBackEvent() {
    auto* missions = Global::sceneController().FindSceneBase<RaidSpecialMissionDialogSceneScript>(SCENES::RaidSpecialMissionDialog);
    // An open mission dialog takes the back button for itself, and the screen stays.
    if (missions && missions->IsShow()) return missions->Close();
    if (CanLeave()) Global::transitionController().ChangeScene(SCENES::Home);
}

}  // namespace Orvane
