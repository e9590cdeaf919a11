/*
 * Plays the zoom on the world picture, then puts the picture back to the start of the animation.
 */
#include "screens/quest/QuestPartsWorldMap.h"

#include "scenes/Quest.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using namespace UIElement::Quest;

QuestPartsWorldMap::QuestPartsWorldMap(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiWorldMap) {}

void QuestPartsWorldMap::PlayZoomInAnimation(Owner owner, std::function<void()> onEnd) {
    GetElement(Img_uiWorldMap_World).PlayAnimation("ZoomIn", std::move(owner), [self = Ref(this), onEnd = std::move(onEnd)] {
        onEnd();
        // The callback may have closed this part, so the reference is tested only after it.
        if (self) self->GetElement(Img_uiWorldMap_World).GetAnimationController().Sample("ZoomIn", 0, true);
    });
}

}  // namespace Orvane
