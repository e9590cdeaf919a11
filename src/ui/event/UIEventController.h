// Collects what elements tell and hands it to their screens, once a frame.
#pragma once

#include "core/Ordered.h"
#include "core/Singleton.h"
#include "ui/event/UIEvent.h"

namespace Orvane {

class UIEventController : public Singleton<UIEventController> {
public:
    void Initialize();  // forgets what waits

    void EnqueueUIEvent(const UIElementObject& element, UIEventType eventType, float value = 0);
    void AddUIEvent(std::shared_ptr<UIEvent> event);
    // Whether an event of this kind waits for the element's screen, from whatever element.
    bool IssuedUIEvent(const UIElementObject& element, UIEventType eventType) const;

    void Update();

private:
    using Queues = OrderedMap<uint32_t, UIEventManagement>;  // by scene id
    Queues waiting;
    Queues coming;  // what is told during a delivery is delivered in the next frame
};

}  // namespace Orvane
