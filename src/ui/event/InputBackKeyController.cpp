#include "ui/event/InputBackKeyController.h"

#include "core/SceneObjectSingleton.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "ui/event/UIEventController.h"

namespace Orvane {

void InputBackKeyController::Add(const UIElementObject& target) {
    if (!target) return;
    Remove(target);
    backKeys.push_back(target);
}

// While input is off the key stands still: one that was pressed before acts when it is let go after.
void InputBackKeyController::Update() {
    if (!EventSystemController::Instance().Enabled()) return;
    const bool wasHeld = std::exchange(isHeld, GetInput(GetWorld()).IsKeyHeld(Key::Back));
    if (isHeld && !wasHeld) touch.Press();
    if (isHeld || !wasHeld || !touch.Release()) return;

    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    if (tutorial.EnabledBackEvent()) return tutorial.OnBackEvent();
    std::erase_if(backKeys, [](const UIElementObject& element) { return !element; });  // their scenes have gone
    if (backKeys.empty()) return;
    const UIElementObject& top = backKeys.back();
    auto& events = UIEventController::Instance();
    if (top.GetSceneObject()->GetScene().IsLoaded() && !events.IssuedUIEvent(top, UIEventType::BackKey))
        events.EnqueueUIEvent(top, UIEventType::BackKey);
}

void BackKeyElementRegister::Add(const UIElementObject& element) {
    if (!element || std::ranges::find(elements, element) != elements.end()) return;
    elements.push_back(element);
    SceneObjectSingleton<InputBackKeyController>::Instance().Add(element);
}

void BackKeyElementRegister::Remove(const UIElementObject& element) {
    if (element && std::erase(elements, element) > 0) SceneObjectSingleton<InputBackKeyController>::Instance().Remove(element);
}

void BackKeyElementRegister::RemoveAll() {
    for (const UIElementObject& element : std::exchange(elements, {}))
        if (element) SceneObjectSingleton<InputBackKeyController>::Instance().Remove(element);
}

}  // namespace Orvane
