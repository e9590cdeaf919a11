/*
 * Takes the player from a mission to the screen it points to. GoToMission sends each destination
 * down one of a few paths: a change of scene through Leave, a press on the global menu, or the
 * gacha's own entry. What the next screen should start with, such as a quest type, a tab or a
 * page, is written to shared state first, so those writes have to stay ahead of the call that
 * leaves.
 */
#include "screens/home/MissionTransition.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/home/HomeSceneScript.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "tables/Scenes.h"

namespace Orvane {
namespace {

// The change of scene is handed over as a callback for UICommonController to run. It captures
// copies, so it may run after this function has returned.
void Leave(uint32_t sceneId, uint32_t transitionType = TransitionController::Fade, std::vector<uint32_t> additiveSceneIds = {}) {
    UICommonController::Instance().LeaveScreen(
        sceneId, [=] { Global::transitionController().ChangeScene(sceneId, {}, transitionType, additiveSceneIds); });
}

// These numbers are stored as they are in selectedQuestType, so the gaps between them must stay.
enum QuestType { NoType = 0, Daily = 2, Biography = 3, Explore = 5, Beginner = 11 };

// NoType is written too, so a type chosen earlier does not linger when the quests are opened
// without one.
void LeaveForQuests(QuestType type) {
    Global::localData().temporary->selectedQuestType = type;
    Leave(SCENES::Quest);
}

// Calls the menu's own handler, so a mission takes the same path as the button. Without that menu
// nothing happens.
void Press(void (CommonGlobalMenuSceneScript::*button)(uint32_t)) {
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) (menu->*button)(0);
}

}  // namespace

// Relies on None being the first value and ExploreQuest the last: 18 is accepted, 19 is not. A
// destination added after ExploreQuest needs this bound moved, or it counts as leading nowhere.
bool CanGoToMission(MissionTransition transition) {
    return transition > MissionTransition::None && transition <= MissionTransition::ExploreQuest;
}

void GoToMission(MissionTransition transition) {
    using enum MissionTransition;
    // There is no default: a number outside the enum matches no case and simply does nothing.
    switch (transition) {
        case DailyQuest: return LeaveForQuests(Daily);
        case CharacterLevelUp: return Leave(SCENES::CharacterStrengthen);
        case RaidTop: return Press(&CommonGlobalMenuSceneScript::OnPressMorvaButton);
        case Gacha: return GachaRoot::ChangeGachaScene(0, 0, false);
        case Quest: return LeaveForQuests(NoType);
        case AntTop: return Press(&CommonGlobalMenuSceneScript::OnPressAntButton);
        case ZenbelRoom: return Press(&CommonGlobalMenuSceneScript::OnPressZenbelRoomButton);
        case BiographyQuest: return LeaveForQuests(Biography);
        case SymbolBuild:
            return Leave(SCENES::SymbolBuild, TransitionController::FadeInAtEnd,
                         {SCENES::IconSet, SCENES::IconList, SCENES::SymbolCard, SCENES::UpProductionTimeLine});
        case SymbolTop: CharacterCustomizeSceneScript::SetStartPageType(CustomizePage::Symbol); return Leave(SCENES::CharacterCustomize);
        case Friend: return Leave(SCENES::Friend);
        case BeginnerQuest: return LeaveForQuests(Beginner);
        case FateBranch: return Leave(SCENES::FateBranch);
        // Sets the tab and leaves selectedQuestType as it was, unlike the cases that go through
        // LeaveForQuests.
        case EventQuest: Global::localData().temporary->selectedQuestTabIndex = 1; return Leave(SCENES::Quest);
        case Achievement:
            // If the home scene is found, the achievements open as its sub-scene; only otherwise
            // is the whole scene changed.
            if (auto* home = Global::sceneController().FindSceneBase<HomeSceneScript>(SCENES::Home))
                return home->TransSubScene(SCENES::Achievement);
            return Leave(SCENES::Achievement);
        case RodTop: return Press(&CommonGlobalMenuSceneScript::OnPressRodButton);
        case GuildTop: return Press(&CommonGlobalMenuSceneScript::OnPressGuildButton);
        case ExploreQuest: return LeaveForQuests(Explore);
        case None: return;
    }
}

}  // namespace Orvane
