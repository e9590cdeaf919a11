/*
 * Carries events from elements to screens and, within a screen, to listeners and clicks. New
 * events gather in `coming`; `Update` moves them to `waiting`, delivers each active screen's queue
 * and then ages it. `UIEventDistributor` is the receiving end: it looks up the listener by element
 * and copy, then the click actions by element alone.
 */
#include "ui/event/UIEventController.h"

#include "engine/Guard.h"
#include "engine/World.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/OutOfUse.h"
#include "ui/event/UIEventDistributor.h"

namespace Orvane {

UIEvent::UIEvent(const UIElementObject& element, UIEventType eventType, float value)
    : uniqueId(element.GetUniqueId()),
      index(element.GetDuplicateIndex()),
      time(float(Singleton<World>::Instance().time)),
      eventType(eventType),
      value(value) {}

std::string UIEvent::ToString() const {
    char text[400];
    std::snprintf(text, sizeof text,
                  "sceneName[%s], sceneId[%u]\nuniqueId[%llX]    \nindex[%d]\neventType[%u]\nvalue[%g]\ntime[%g]\nlifeTimeFrame[%d]\n",
                  std::string(Accessor::Scenes[GetSceneId()].sceneName).c_str(), GetSceneId(), static_cast<unsigned long long>(uniqueId),
                  index, uint32_t(eventType), double(value), double(time), lifeTimeFrame);
    return text;
}

UIEvent& UIEventManagement::Iterator::operator*() const {
    UIEvent& event = *(*events.list)[size_t(at)];
    // Visiting counts as receiving: `Age` drops the event even if nobody acted on it. Use `Get` to
    // look without taking.
    event.received = true;
    return event;
}

UIEvent* UIEventManagement::Get(int index) const { return index >= 0 && index < Count() ? (*list)[size_t(index)].get() : nullptr; }

std::shared_ptr<UIEvent> UIEventManagement::Pop(int index) {
    if (!Get(index)) return nullptr;
    std::shared_ptr<UIEvent> event = (*list)[size_t(index)];
    list->erase(list->begin() + index);
    event->received = true;
    return event;
}

void UIEventManagement::Age() {
    // An unmarked event starts at 15 and loses one after each delivery, so it is offered 15 times
    // and goes after the last.
    std::erase_if(*list, [](const auto& event) { return event->received || --event->lifeTimeFrame <= 0; });
}

void UIEventDistributor::AddListenerByKey(UIElement::Key key, Listener listener) {
    if (!listeners.emplace(key, std::move(listener)).second) throw std::invalid_argument("the element has a listener already");
}

void UIEventDistributor::AddClick(uint64_t elementId, Owner owner, std::function<void(int copy)> action) {
    clicks[elementId].Add(std::move(owner), std::move(action));
}

void UIEventDistributor::AddClick(uint64_t elementId, Owner owner, std::function<void()> action) {
    AddClick(elementId, std::move(owner), [action = std::move(action)](int) { action(); });
}

void UIEventDistributor::Distribute(UIEvent& event) const {
    const auto found = listeners.find(event.GetElementKey());
    const bool isHeard = found != listeners.end() && found->second;
    // Calls a copy of the listener, which may remove itself from the map while it runs.
    if (isHeard) Listener(found->second)(event);
    // A back key counts as a press only where no listener took it; `On` reaches both the listener
    // and the click.
    const bool isPress = event.eventType == UIEventType::On || (event.eventType == UIEventType::BackKey && !isHeard);
    if (!isPress && event.eventType != UIEventType::DisableOn) return;
    // A `DisableOn` looks under the id with its top bit set, so the actions for a usable button
    // and a dimmed one stay apart.
    if (auto click = clicks.find(isPress ? event.uniqueId : OutOfUse(event.uniqueId)); click != clicks.end()) click->second(event.index);
}

void UIEventDistributor::DistributeWithManagement(const UIEventManagement& events) const {
    for (UIEvent& event : events) Distribute(event);
}

void UIEventController::Initialize() {
    waiting.Clear();
    coming.Clear();
}

void UIEventController::EnqueueUIEvent(const UIElementObject& element, UIEventType eventType, float value) {
    AddUIEvent(std::make_shared<UIEvent>(element, eventType, value));
}

void UIEventController::AddUIEvent(std::shared_ptr<UIEvent> event) {
    if (event) coming[event->GetSceneId()].list->push_back(std::move(event));
}

bool UIEventController::IssuedUIEvent(const UIElementObject& element, UIEventType eventType) const {
    // Looks in both queues, since an event may still be on offer from earlier frames or not yet
    // have had its first delivery.
    return std::ranges::any_of(std::array{&waiting, &coming}, [&](const Queues* queues) {
        const UIEventManagement* events = queues->Find(element.GetSceneId());
        return events && std::ranges::any_of(*events->list, [&](const auto& event) { return event->eventType == eventType; });
    });
}

void UIEventController::Update() {
    for (auto& [sceneId, events] : coming) std::ranges::move(*events.list, std::back_inserter(*waiting[sceneId].list));
    coming.Clear();
    // Handlers may clear `waiting`, so the loop runs over a copy. The copied queues share their
    // lists with the originals, and what is popped or aged here is gone there too.
    for (auto& [sceneId, events] : std::vector(waiting.begin(), waiting.end())) {
        if (!waiting.Contains(sceneId)) continue;  // a screen has reset the client
        UISceneBase* screen = UIElementGlobalManager::Instance().FindScreen(sceneId);
        if (screen && screen->IsActive()) {
            // Ageing comes after the delivery, so a new event is offered before it loses a frame.
            Guarded("A screen's handling of its events", [&] { screen->DeliverUIEvents(events); });
            events.Age();
            if (events.Count() > 0) continue;
        }
        // Reached with an empty queue, or when the screen is absent or inactive: its events are
        // then dropped, not kept for its return.
        waiting.Remove(sceneId);
    }
}

}  // namespace Orvane
