#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

// Where the client stands between a battle and the screens around it.
class BlankSceneScript : public UISceneBase {};
SCENE_SCRIPT(BlankSceneScript);

}  // namespace Orvane
