// What stands behind an element's handle. Only the element layer sees it.
#pragma once

#include "ui/animation/UIAnimationController.h"
#include "ui/element/UIElementObject.h"
#include "ui/event/UIEventPublisher.h"

namespace Orvane {

struct UIElementObject::Node : Object {
    Node(UIElementData data, int duplicateIndex, SceneObject& sceneObject)
        : data(std::move(data)), duplicateIndex(duplicateIndex), sceneObject(&sceneObject) {}

    UIElementData data;
    int duplicateIndex;
    Ref<SceneObject> sceneObject;
    UIElement::Key inside{0};  // the copy that holds it, unless it is the top of one
    size_t place = 0;          // in its manager's order
    std::unique_ptr<UIAnimationController> animation;
    std::unique_ptr<UIEventPublisher> publisher;

    UIElement::Key GetKey() const { return {data.uniqueId, duplicateIndex}; }
    UIAnimationController* GetAnimation();
    void Update();
    void Release();  // every handle reads as absent; the memory stays until the next frame
};

}  // namespace Orvane
