/*
 * Connects the elements of the covering scene to the controllers that drive them. Initialization
 * creates the screen mask and registers the two waiting blocks with the transition controller, to
 * which the network's connecting state is passed on by key. SetGround switches the fade canvas
 * between a plain cover and a copy of a background picture; it does nothing while the scene is not
 * there.
 */
#include "ui/basic/BasicUISceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "engine/ui/Graphics.h"
#include "net/NetworkManager.h"
#include "scenes/BasicUI.h"
#include "tables/Scenes.h"
#include "ui/basic/ScreenMask.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BasicUI;

SCENE_SCRIPT(BasicUISceneScript);

BasicUISceneScript* BasicUISceneScript::Instance() { return Global::sceneController().FindSceneBase<BasicUISceneScript>(SCENES::BasicUI); }

SceneObject* BasicUISceneScript::GetParentObject() const { return GetObject(Canvas_Fades); }
UIElementObject BasicUISceneScript::GetFadeObject() const { return GetElement(Img_Fades_Cover); }

void BasicUISceneScript::SetGround(const Image* ground) {
    // 89 is one below the canvas order that ScreenMask sets for itself, 90, so the mask's bars
    // stay above the ground; 1001 puts the plain cover above them.
    constexpr int AboveAll = 1001, BelowMenus = 89;
    const BasicUISceneScript* basic = Instance();
    if (!basic) return;
    const UIElementObject shown = basic->GetElement(Img_Cover_Ground);
    basic->GetParentObject()->Get<Canvas>()->order = ground ? BelowMenus : AboveAll;
    basic->GetFadeObject().SetVisible(!ground);  // else the ground would darken on the way
    shown.SetActive(ground != nullptr);
    if (!ground) return;
    shown.ChangeSprite(ground->sprite);
    shown.SetColor(ground->color);
    // Takes over the placement as well as sprite and colour, so that the copy can stand where the
    // original did.
    shown.GetSceneObject()->Place([&](Placement& place) { place = ground->GetSceneObject()->GetPlacement(); });
}

void BasicUISceneScript::OnInitialize() {
    GetSceneObject()->AddChild("ScreenMask").Add<ScreenMask>();
    TransitionController& transitions = Global::transitionController();
    if (auto connecting = GetElement(AnimGrp_Waits_Connecting)) {
        connectingController.Initialize(connecting);
        transitions.RegisterScreenBlockController(TransitionController::ScreenBlockType::Connecting, &connectingController);
        // Goes through the global controller and captures nothing, so the callback does not depend
        // on this scene object.
        Global::networkManager().visibleAction = [](const std::string& key, bool active) {
            Global::transitionController().SetActiveConnecting(key, active);
        };
    }
    if (auto loading = GetElement(AnimGrp_Waits_Loading)) {
        loadingController.Initialize(loading);
        transitions.RegisterScreenBlockController(TransitionController::ScreenBlockType::Loading, &loadingController);
    }
}

}  // namespace Orvane
