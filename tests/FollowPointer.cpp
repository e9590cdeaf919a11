#include "FollowPointer.h"

#include "scenes/Tutorial.h"
#include "ui/element/UIElementManager.h"

namespace Orvane {

void FollowPointer(Play& play, Play::Place place) {
    play.Sees("Touch!", place);
    play.Wait(0.5f);
    play.Picture("pointer-" + std::to_string(place.line()));
    const UIElementObject pointer = UIElementGlobalManager::Instance().GetElement(UIElement::Tutorial::AnimGrp_uiTutorialfocusmaskBase00_uitutorialtoucharrowset01);
    const Vector2 target(pointer.GetSceneObject()->GetWorldMatrix().TransformPoint({}));
    Input& input = GetInput(play.client->world);
    input.FingerDown(0, target);
    play.Frames(3);
    input.FingerUp(0, target);
    play.Wait(0.5f);
}

}  // namespace Orvane
