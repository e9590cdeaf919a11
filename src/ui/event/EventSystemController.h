// Whether the player's input counts. Whoever needs it off holds a key, and it is on while nobody holds any:
//
//     EventSystemController::Instance().SetEnabled(false, "GachaTop");    // … and later
//     EventSystemController::Instance().SetEnabled(true, "GachaTop");
// or
//     std::shared_ptr<void> lock = EventSystemController::Instance().Lock("GachaTop");    // while it is kept
//
// Keys are counted. A change of the screen gives all back but the fixed ones.
#pragma once

#include "engine/ui/Input.h"

namespace Orvane {

class EventSystemController;
class UIElementObject;

// A place among the elements that may be touched at the same time; there is one.
class TouchExclusiveControl {
public:
    TouchExclusiveControl() = default;
    TouchExclusiveControl(const TouchExclusiveControl&) = delete;
    ~TouchExclusiveControl() { Clear(); }

    bool isTouched = false;  // holds a place
    bool isClicked = false;  // has given it back, so a click may follow

    bool Press();
    bool Release();
    void Clear();

private:
    Ref<EventSystemController> controller;
};

class EventSystemController : public Component {
public:
    static EventSystemController& Instance();

    static constexpr int DEFAULT_DRAG_THRESHOLD = 15;  // pixels

    bool Enabled() const { return normal.keys.empty() && fixed.keys.empty(); }
    void SetEnabled(bool request, std::string_view key) { normal.Set(request, key); }
    std::shared_ptr<void> Lock(std::string_view name);
    void FixedEnabled(bool request, std::string_view key) { fixed.Set(request, key); }

    // While an error is shown: puts all keys aside, so that input is on, and back again. Keys taken or
    // given back meanwhile are those put aside.
    void RecordReference();
    void RestoreReference();

    // Input is off while the answer is held, which is as long as a click is being answered.
    std::shared_ptr<void> AddEvent(const UIElementObject& clicked);
    void ResetEvent(uint32_t sceneId);  // forgets the scene's clicks, and the normal keys with the last click

    bool AddTouchingObject(const TouchExclusiveControl& object);
    bool RemoveTouchingObject(const TouchExclusiveControl& object) { return std::erase(touching, &object) > 0; }
    void InputMultiCount(uint32_t count) { inputMultiMaxCount = count; }
    int TouchCount() const;
    std::vector<Touch> Touches() const;

    void SetDragThreshold(int next);
    void ResetDragThreshold() { SetDragThreshold(DEFAULT_DRAG_THRESHOLD); }

    void Initialize();

protected:
    void OnCreate() override { Initialize(); }
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::LateManagers}; }

private:
    struct Keys {
        std::vector<std::string> keys;
        std::optional<std::vector<std::string>> aside;
        void Set(bool request, std::string_view key);
        void PutAside();
        void PutBack();
        void Clear();
    };
    struct Click {
        int number;
        int frame;
        uint32_t sceneId;
        std::string key;  // none: others could still be clicked
    };
    void RemoveEvent(int number);

    Keys normal, fixed;
    std::vector<Click> clicks;
    std::vector<const TouchExclusiveControl*> touching;
    uint32_t inputMultiMaxCount = 1;
    int nextNumber = 0;  // of clicks and locks
};

}  // namespace Orvane
