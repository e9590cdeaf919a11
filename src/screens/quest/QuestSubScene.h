// A scene that lends parts to the quest screen.
#pragma once

#include "screens/quest/QuestSceneScript.h"
#include "tables/Scenes.h"
#include "ui/multipart/LendingScene.h"

namespace Orvane {

using QuestSubScene = LendingScene<QuestSceneScript, SCENES::Quest>;

}  // namespace Orvane
