/*
 * Decides whether input is on, from two lists of keys, and hands out the places for simultaneous
 * touches. Clicks take keys too: `AddEvent` records a click and may switch input off, and letting
 * go of its answer ends both. A `TouchExclusiveControl` must win a place in `Press` before
 * `Release` can report a click.
 */
#include "ui/event/EventSystemController.h"

#include "core/SceneObjectSingleton.h"
#include "ui/element/UIElementObject.h"

namespace Orvane {

EventSystemController& EventSystemController::Instance() { return SceneObjectSingleton<EventSystemController>::Instance(); }

void EventSystemController::Keys::Set(bool request, std::string_view key) {
    // While keys are put aside, changes go there, so `keys` stays empty and this list keeps input
    // on.
    auto& held = aside ? *aside : keys;
    // The same key may be held twice and must then be given back twice. Giving back one that is
    // not held does nothing.
    if (!request) held.emplace_back(key);
    else if (auto found = std::ranges::find(held, key); found != held.end()) held.erase(found);
}

void EventSystemController::Keys::PutAside() {
    // A second call finds `keys` empty and changes nothing, so a single `PutBack` ends both.
    if (!aside) aside.emplace();
    std::ranges::move(keys, std::back_inserter(*aside));
    keys.clear();
}

void EventSystemController::Keys::PutBack() {
    if (aside) keys = std::move(*aside);
    aside.reset();
}

void EventSystemController::Keys::Clear() {
    keys.clear();
    if (aside) aside->clear();
}

void EventSystemController::Initialize() {
    inputMultiMaxCount = 1;
    // `nextNumber` runs on: a lock from before cannot give back a key taken after.
    normal = fixed = {};
    clicks.clear();
    GetSceneObject()->GetOrAdd<PointerSystem>().SetEnabled(true);
    ResetDragThreshold();
}

// Each has a key of its own: one that a change of the screen has taken must not give back another's.
std::shared_ptr<void> EventSystemController::Lock(std::string_view name) {
    // With `nextNumber` at 7, "GachaTop" becomes "GachaTop 7".
    const std::string key = std::string(name) + " " + std::to_string(nextNumber++);
    SetEnabled(false, key);
    // The pointer is null but still runs its deleter when the last copy goes, so testing it tells
    // nothing about the lock.
    return {nullptr, [self = Ref(this), key](void*) {
                if (self) self->SetEnabled(true, key);
            }};
}

void EventSystemController::RecordReference() {
    fixed.PutAside();
    normal.PutAside();
}

void EventSystemController::RestoreReference() {
    fixed.PutBack();
    normal.PutBack();
}

std::shared_ptr<void> EventSystemController::AddEvent(const UIElementObject& clicked) {
    const SceneObject* object = clicked.GetSceneObject();
    if (!object) return nullptr;
    const int frame = GetWorld().frameCount, number = nextNumber++;
    clicks.push_back({number, frame, clicked.GetSceneId(), {}});
    // Only clicks of this frame count. With a maximum of 2, the first leaves input on and the
    // second switches it off.
    if (std::ranges::count(clicks, frame, &Click::frame) >= int(inputMultiMaxCount)) {
        clicks.back().key = object->name;
        SetEnabled(false, object->name);
    }
    return {nullptr, [self = Ref(this), number](void*) {
                if (self) self->RemoveEvent(number);
            }};
}

void EventSystemController::RemoveEvent(int number) {
    auto click = std::ranges::find(clicks, number, &Click::number);
    if (click == clicks.end()) return;
    if (!click->key.empty()) SetEnabled(true, click->key);
    clicks.erase(click);
}

void EventSystemController::ResetEvent(uint32_t sceneId) {
    // Goes through a copy, since `RemoveEvent` erases from `clicks`.
    for (const Click& click : std::vector(clicks))
        if (click.sceneId == sceneId) RemoveEvent(click.number);
    if (clicks.empty()) normal.Clear();
}

bool EventSystemController::AddTouchingObject(const TouchExclusiveControl& object) {
    if (touching.size() >= inputMultiMaxCount || std::ranges::find(touching, &object) != touching.end()) return false;
    touching.push_back(&object);
    return true;
}

int EventSystemController::TouchCount() const { return int(std::min(GetInput(GetWorld()).touches.size(), size_t(inputMultiMaxCount))); }

std::vector<Touch> EventSystemController::Touches() const {
    const auto& touches = GetInput(GetWorld()).touches;
    return {touches.begin(), touches.begin() + TouchCount()};
}

void EventSystemController::SetDragThreshold(int next) { GetSceneObject()->GetOrAdd<PointerSystem>().dragThreshold = float(next); }

// A press whose end never came must not keep others out.
void EventSystemController::LateUpdate() {
    const Input& input = GetInput(GetWorld());
    // The back key takes a place as well, so it must be up too.
    if (input.touches.empty() && !input.IsKeyHeld(Key::Back)) touching.clear();
}

bool TouchExclusiveControl::Press() {
    controller = &EventSystemController::Instance();
    isTouched = controller->AddTouchingObject(*this);
    isClicked = false;
    return isTouched;
}

bool TouchExclusiveControl::Release() {
    // Read first, because `Clear` resets both flags.
    const bool held = isTouched;
    Clear();
    return isClicked = held;
}

void TouchExclusiveControl::Clear() {
    if (isTouched && controller) controller->RemoveTouchingObject(*this);
    isTouched = isClicked = false;
}

}  // namespace Orvane
