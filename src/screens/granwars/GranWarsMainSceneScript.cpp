#include "screens/granwars/GranWarsMainSceneScript.h"

#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(GranWarsMainSceneScript);

}  // namespace Orvane
