/*
 * Keeps a stack of elements for the back key and sends a `BackKey` event to the top one. Screens
 * have hold number 0, while holds are numbered upwards and appended, so their numbers rise along
 * `entries`. `BackKeyElementRegister` remembers what one screen added and takes it out again.
 */
#include "ui/event/InputBackKeyController.h"

#include "core/Global.h"
#include "core/SceneObjectSingleton.h"
#include "core/TransitionController.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "ui/event/UIEventController.h"

namespace Orvane {

void InputBackKeyController::Add(const UIElementObject& target) { Add(target, TakePlace()); }

// Place 0 lies below every hold, and `lastHold` above all there are now.
int InputBackKeyController::TakePlace() const { return Global::transitionController().isTransitioning ? 0 : lastHold; }

bool InputBackKeyController::IsCovered(int place) const {
    return std::ranges::any_of(entries, [place](const Entry& entry) { return entry.hold > place; });
}

void InputBackKeyController::Add(const UIElementObject& target, int place) {
    if (!target) return;
    Remove(target);
    // With holds 1, 2 and 3, place 2 puts the element right before hold 3, above any screen
    // already between 2 and 3.
    entries.insert(std::ranges::find_if(entries, [place](const Entry& entry) { return entry.hold > place; }), {target});
}

void InputBackKeyController::Remove(const UIElementObject& target) {
    // A hold on the same element stays; only its owner ends it.
    std::erase_if(entries, [&](const Entry& entry) { return !entry.hold && entry.target == target; });
}

std::shared_ptr<void> InputBackKeyController::Hold(std::optional<UIElementObject> target) {
    const int number = ++lastHold;
    entries.push_back({std::move(target), number});
    return {nullptr, [self = Ref(this), number](void*) {
                if (self) std::erase_if(self->entries, [number](const Entry& entry) { return entry.hold == number; });
            }};
}

// While input is off the key stands still: one that was pressed before acts when it is let go after.
void InputBackKeyController::Update() {
    if (!EventSystemController::Instance().Enabled()) return;
    const bool wasHeld = std::exchange(isHeld, GetInput(GetWorld()).IsKeyHeld(Key::Back));
    if (isHeld && !wasHeld) touch.Press();
    // Goes on only in the update that sees the key let go, and only if the press had won a place.
    if (isHeld || !wasHeld || !touch.Release()) return;

    std::erase_if(entries, [](const Entry& entry) { return entry.target && !*entry.target; });  // their scenes have gone
    const auto last = std::find_if(entries.rbegin(), entries.rend(), [](const Entry& entry) { return entry.hold != 0; });
    // This local `isHeld` hides the member: it means that some hold exists, not that the key is
    // down.
    const bool isHeld = last != entries.rend(), isPaused = isHeld && !last->target;
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    if ((!isHeld || isPaused) && tutorial.EnabledBackEvent()) return tutorial.OnBackEvent();
    if (isPaused || entries.empty()) return;
    // The top has an element here: screens are added with one, and a topmost hold without one has
    // returned above.
    const UIElementObject& top = *entries.back().target;
    auto& events = UIEventController::Instance();
    // One waiting back event for the screen is enough; another press adds none.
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
    // The list is emptied before the first removal.
    for (const UIElementObject& element : std::exchange(elements, {}))
        if (element) SceneObjectSingleton<InputBackKeyController>::Instance().Remove(element);
}

}  // namespace Orvane
