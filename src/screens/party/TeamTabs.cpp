/*
 * Builds the tabs that lead between the party screen and the raid preset screen, or gives null
 * where they do not belong. A screen inherits this class beside SceneBase, and its sceneId tells
 * which tab is its own; a touch on the other tab changes the scene.
 */
#include "screens/party/TeamTabs.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "net/GlobalData.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {

static constexpr struct {
    uint32_t sceneId;
    int message;
} Tabs[] = {{SCENES::EditParty, 6694}, {SCENES::EditRaidPreset, 6695}};

BottomMenuTabs TeamTabs::CreateBottomMenuTabSetting() {
    const uint32_t own = Tabs[GetFirstActiveTabIndex()].sceneId;
    if (SceneController::HasScene(SCENES::CharacterCustomize) || Global::localData().GetSceneBackTarget(own) || DataUtility::IsTutorial()) return nullptr;
    auto settings = std::make_shared<std::vector<BottomMenuTabSetting>>();
    const bool hasPresets = GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseMorvaPreset);
    for (const auto& tab : Tabs) {
        BottomMenuTabSetting& setting = settings->emplace_back();
        setting.message = tab.message;
        setting.onClick = [own, next = tab.sceneId](int) {
            if (next != own) Global::transitionController().ChangeScene(next);
        };
        // Only the presets wait for their release, and even they stay open on their own screen.
        setting.isInteractable = tab.sceneId == own || tab.sceneId != SCENES::EditRaidPreset || hasPresets;
        setting.onDisableClick = [](int) { QuestUtility::ShowNotSystemReleasedDialog(SYSTEMRELEASEFLAG::ReleaseMorvaPreset); };
    }
    return settings;
}

// The bool serves as an index into Tabs: 1 for EditRaidPreset, 0 for any other scene. The order of
// Tabs must match it.
int TeamTabs::GetFirstActiveTabIndex() { return dynamic_cast<SceneBase&>(*this).sceneId == SCENES::EditRaidPreset; }

}  // namespace Orvane
