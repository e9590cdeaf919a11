/*
 * Leads out of a finished battle. Leave runs over several frames: it waits until the common menus
 * are unloaded, clears the saved battle and the caches, and only then opens the next screen. Which
 * one that is depends on the battle type, on whether the server's response succeeded, and for
 * quests on victory. The battle tutorial opens no screen here but reports its end to the tutorial
 * manager.
 */
#include "battle_view/flow/BattleExit.h"

#include "assets/ResourceCache.h"
#include "assets/sound/SoundManager.h"
#include "battle/BattleSave.h"
#include "battle_view/flow/Result.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Battle.h"
#include "data/DataUtility.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "engine/Settings.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/result/ResultScreens.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioUtility.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/atlas/SpriteAtlasManager.h"

namespace Orvane::Battle {
namespace {

using Transition = TransitionController;

// By way of the blank scene, since the menus come back first.
void OpenWithMenus(uint32_t sceneId, uint32_t transition, uint32_t transitionToBlank = Transition::FadeOutAtStart) {
    // Two changes in a row: the menus are loaded in the callback of the first, which then starts
    // the second. The lambda copies both numbers, as it may run after this function has returned.
    Global::transitionController().ChangeScene(
        SCENES::Blank,
        [sceneId, transition] {
            Global::sceneController().LoadOutGameCommon();
            Global::transitionController().ChangeScene(sceneId, {}, transition);
        },
        transitionToBlank);
}

void LeaveQuest(bool hasWon) {
    Data::LocalData& player = Global::localData();
    const uint32_t questId = player.temporary->currentSelectedQuestId();
    if (questId == 0) return Global::transitionController().ChangeScene(SCENES::HomeNavi, {}, Transition::FadeOutAtStart);
    // Asked before victory is looked at; when it answers true, the way on is already settled.
    if (ResultScreens::LeaveQuest()) return;
    if (!hasWon) return OpenWithMenus(SCENES::Quest, Transition::TipsFade);
    // Noted only after a victory, since a defeat has returned above.
    player.temporary->lastClearQuestId = questId;
    const uint32_t story = ScenarioUtility::GetPlayableScenarioIdInQuest(questId, PlayTiming::FinishQuest);
    // A story that cannot be started falls through to the results, as does an id of 0.
    if (story && Global::scenarioPlayer().PlayWithChangeScene(story, PlayTiming::FinishQuest)) return;
    TransitionUtility::ShowQuestResults();
}

void OpenNextScreen(const ShownViewModel& battle) {
    // Stands before the choice by type, so such a battle ends at the title whatever its kind.
    if (!Setting("dummy_battle").empty()) {  // from now on the game is played as usual
        OverrideSetting("dummy_battle", "");
        return Global::transitionController().ChangeScene(SCENES::Title, {}, Transition::Fade);
    }
    // Tells whether the response came through, not who won; a lost battle can have it set.
    const bool isSuccess = battle.result->isResponseSucceeded;
    Data::LocalData& player = Global::localData();
    switch (battle.battleType()) {
        case BattleType::Quest: return LeaveQuest(battle.result->data.hasPlayerWon);
        case BattleType::Raid:
            if (!isSuccess) return OpenWithMenus(SCENES::HomeNavi, Transition::TipsFade);
            // The exchange clears the mark, so it sends the player to Home once and the next raid
            // leads back to RaidTop. After a failed response it stays as it is.
            return OpenWithMenus(std::exchange(player.temporary->isRaidElapsedForRescue, false) ? SCENES::Home : SCENES::RaidTop,
                                 Transition::TipsFade);
        case BattleType::GranWars: {  // a new start has forgotten which round's map the attack came from
            const uint32_t back = player.dataGranWars->currentSeletedRound ? SCENES::GranWarsFight : SCENES::GranWarsMain;
            return OpenWithMenus(isSuccess ? back : SCENES::HomeNavi, Transition::Fade, Transition::Fade);
        }
        case BattleType::Ant:
            player.temporary->selectedCourseAtAntTopUI = -1;  // that of the series, also when it was resumed
            return OpenWithMenus(isSuccess ? SCENES::AntTop : SCENES::HomeNavi, Transition::TipsFade);
        case BattleType::Rod: return OpenWithMenus(SCENES::RodTop, Transition::TipsFade);
        default: return Global::transitionController().ChangeScene(SCENES::Title, {}, Transition::Fade);
    }
}

}  // namespace

// The battle is held by reference across the frames, so it must live until the last step has run.
Steps BattleExit::Leave(ShownViewModel& battle) {
    SceneController& scenes = Global::sceneController();
    // Asked first, so that nothing is unloaded twice; the loop below gives a frame back at each
    // turn until they are gone.
    if (scenes.IsLoadOutGameCommon()) scenes.UnloadOutGameCommon();
    while (scenes.IsLoadOutGameCommon()) co_yield nextFrame;
    // An end that the server never heard of is told after the next login.
    if (!battle.result->isGivenUp) BattleSave::Battle::Delete();
    Global::localData().OnBattleEnd();
    // Only after the wait above, when the menus no longer use what is thrown away here, and before
    // the next screen begins to load.
    Global::resourceCache().UnloadAll();
    Global::spriteAtlasManager().Reset();
    if (!DataUtility::IsBattleTutorial()) {
        OpenNextScreen(battle);
        co_return;
    }
    SoundManager::Instance().PlaySound(SOUNDCUE::BGM_bgm_event_20200);
    Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::BattleEnd);
}

}  // namespace Orvane::Battle
