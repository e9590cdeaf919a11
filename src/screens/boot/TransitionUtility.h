// Changes of the main screen that need more than its number.
#pragma once

#include "core/TransitionController.h"

namespace Orvane::TransitionUtility {

// What a quest has earned, after its last story. From there the player is led on.
void ShowQuestResults();

void ChangeQuestScene(uint32_t transitionType = TransitionController::Fade, std::function<void()> onFinished = {},
                      std::vector<uint32_t> additiveSceneIds = {});
// By way of the blank scene, which leaves the memory to the battle. The menus are gone afterwards.
void ChangeBattleScene(std::function<void()> onFinished, uint32_t transitionType, std::vector<uint32_t> additiveSceneIds = {});

// Loads the screen anew even where it is the main one: by the blank scene. `change` then opens it.
void LeaveFor(uint32_t nextSceneId, std::function<void()> change);

}  // namespace Orvane::TransitionUtility
