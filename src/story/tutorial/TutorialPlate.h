// Shows the player the one control to use next: the screen darkens, but for a round hole, and a copy of the control lies
// above it. What is done to the copy is done to the control itself; nothing else can be touched.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {
class PointMask;
}

namespace Orvane::Tutorial {

class TutorialPlate : public Object {
public:
    struct Element {
        uint64_t id = 0;
        int copy = UISceneBase::OriginalObject;
    };
    struct Target {
        Element element;
        std::vector<Element> additional{};  // only shown
        float maskRadius = 0;
        bool isHighlight = false;  // it is only shown, too
        bool isUpsideDown = false;  // the arrow comes from the other side
        bool staysInPlace = false;  // else the copy goes wherever the control goes
        std::string words{};        // what it is, and why one should touch it
    };

    explicit TutorialPlate(UISceneBase& scene);

    // `onUsed` runs when the control has accepted a touch; at once when there is nothing to touch. The answer is the copy.
    SceneObject* DuplicateObject(const Target& target, std::function<void()> onUsed);
    void DestroyDuplicateObject();
    void Update();
    bool IsEnabled() const;
    bool HasControl() const { return !shown.empty() && shown.front().original; }  // its screen may have gone

private:
    SceneObject* Copy(const UIElementObject& original);
    void Follow();
    void KeepWordsOnScreen(float x) const;

    Ref<UISceneBase> scene;
    struct Shown {
        Ref<SceneObject> copy, original;
    };
    std::vector<Shown> shown;  // the one to use first
    bool isNew = false;        // its movements are still to be matched
    bool staysInPlace = false;
    std::shared_ptr<void> backKey;
    std::function<void()> restore;  // what was changed on the control
    std::string usualWords;
};

}  // namespace Orvane::Tutorial
