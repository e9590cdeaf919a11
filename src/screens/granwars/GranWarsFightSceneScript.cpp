#include "screens/granwars/GranWarsFightSceneScript.h"

#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(GranWarsFightSceneScript);

}  // namespace Orvane
