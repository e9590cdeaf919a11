#include "screens/rod/RodBattlePhaseSceneScript.h"

#include "engine/Log.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(RodBattlePhaseSceneScript);

void RodBattlePhaseSceneScript::Open() { Pending("shows the league's match"); }
void RodBattlePhaseSceneScript::OpenPreviousResult() { Pending("shows the league's last match"); }
void RodBattlePhaseSceneScript::NotifyRodSystemCommand() { Pending("looks again at the league's match"); }
void RodBattlePhaseSceneScript::CloseWithHeader(std::function<void()> callback) { CloseAll(std::move(callback)); }
bool RodBattlePhaseSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    openDetail();
    return true;
}

}  // namespace Orvane
