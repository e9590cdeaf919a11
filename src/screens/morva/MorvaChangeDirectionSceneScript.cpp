#include "screens/morva/MorvaChangeDirectionSceneScript.h"

#include "core/Global.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(MorvaChangeDirectionSceneScript);

void MorvaChangeDirectionSceneScript::Setup(const Data::Party&, const NwoMorvaDetailInfo*, bool, Owner owner, std::function<void()> onClose) {
    Pending("play how eight units become a giant");
    if (onClose && owner.IsAlive()) onClose();
}

}  // namespace Orvane
