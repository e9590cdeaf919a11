// Buttons, toggles, sliders, lists and fields. Their events are plain callbacks; several may listen.
// Whoever sets a value tells the listeners of its change, but for the `…Silently` ones, which only show it.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Input.h"

namespace Orvane {

class Graphic;
class TextGraphic;

// What can be pressed.
class Selectable : public Component, public PointerHandler {
public:
    bool IsInteractable() const;  // also by the groups above
    void SetInteractable(bool interactable);

    bool Takes(PointerKind kind) const override;
    void OnPointer(PointerEvent& event) override;

protected:
    virtual void OnInteractableChanged() {}
    bool interactable = true;
    bool pressed = false;
};

class Button : public ComponentOf<Button, Selectable> {
public:
    Event<> onClick;

    void OnPointer(PointerEvent& event) override;
};

class ToggleGroup;

class Toggle : public ComponentOf<Toggle, Selectable> {
public:
    Event<bool> onValueChanged;
    Ref<Graphic> mark;  // seen while it is on
    Ref<ToggleGroup> group;

    bool IsOn() const { return isOn; }
    void SetOn(bool on) { Change(on, true); }
    void SetOnSilently(bool on) { Change(on, false); }

    void OnPointer(PointerEvent& event) override;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnCopied(const CopyMap& copies) override;
    void ShowMark();
    void Change(bool on, bool tells);
    bool isOn = false;
};

// Of its toggles at most one is on, and exactly one unless `allowsNone`.
class ToggleGroup : public ComponentOf<ToggleGroup> {
public:
    bool allowsNone = false;
    std::vector<Ref<Toggle>> toggles;  // join by themselves when they become active

    Toggle* GetOn(const Toggle* except = nullptr) const;  // the first active one that is on

protected:
    void OnCopied(const CopyMap& copies) override;
};

class Slider : public ComponentOf<Slider, Selectable> {
public:
    Event<float> onValueChanged;
    float minValue = 0, maxValue = 1;
    bool wholeNumbers = false;
    Ref<SceneObject> fill, handle;  // follow the value by their anchors

    float GetValue() const { return value; }
    void SetValue(float value);
    void SetValueSilently(float value);  // shows it anew also when only the range has changed

    bool Takes(PointerKind kind) const override;
    void OnPointer(PointerEvent& event) override;

protected:
    void OnEnable() override;
    void OnCopied(const CopyMap& copies) override;
    void ShowValue();
    float value = 0;
};

class Scrollbar : public ComponentOf<Scrollbar, Selectable> {
public:
    Event<float> onValueChanged;
    bool vertical = true;
    Ref<SceneObject> handle;

    float GetValue() const { return value; }  // 1 at the top or right
    void SetValue(float value);
    void SetHandleSize(float fraction);

    bool Takes(PointerKind kind) const override;
    void OnPointer(PointerEvent& event) override;

protected:
    void OnCopied(const CopyMap& copies) override;
    void ShowValue();
    float value = 1, handleSize = 1;
    float grabbedAt = 0;  // from the handle's lower or left end
};

// Moves its content under the finger, and on by its own swing.
class ScrollRect : public ComponentOf<ScrollRect>, public PointerHandler {
public:
    Event<Vector2> onValueChanged;
    Ref<SceneObject> content, viewport;  // without a viewport, its own rectangle
    Ref<Scrollbar> horizontalBar, verticalBar;
    bool horizontal = false, vertical = true;
    bool inertia = true;
    enum class Edge { Free, Elastic, Firm } edge = Edge::Elastic;
    float elasticity = 0.1f, deceleration = 0.135f, scrollSpeed = 40;
    Vector2 velocity;  // in units of the content's parent, each second

    Vector2 GetNormalizedPosition() const;  // 0 … 1, from the left and from the bottom
    void SetNormalizedPosition(Vector2 position);
    void StopMovement() { velocity = {}; }

    bool Takes(PointerKind kind) const override;
    void OnPointer(PointerEvent& event) override;

protected:
    void OnCreate() override;
    void OnDisable() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Scrolling}; }
    void OnCopied(const CopyMap& copies) override;

private:
    struct Extent {
        Rect view, content;  // both as the view sees them
    };
    Extent Measure() const;
    Vector2 GetOvershoot(const Extent& extent) const;
    void MoveContent(Vector2 by);
    void TellPosition();
    bool dragging = false, settled = false;
    Vector2 dragStart, draggedFrom, lastPosition;
    uint32_t seenMoves = 0;
};

class InputField : public ComponentOf<InputField, Selectable> {
public:
    Event<const std::string&> onValueChanged, onEndEdit;
    Ref<TextGraphic> textGraphic, placeholder;
    int characterLimit = 0;  // 0: none
    bool multiLine = false;
    bool password = false;  // shows only how long it is
    enum class Content { Any, Digits, Alphanumeric } content = Content::Any;

    const std::string& GetText() const { return text; }
    void SetText(std::string text);
    void SetTextSilently(std::string text);
    void Focus();
    void Unfocus();

    void OnPointer(PointerEvent& event) override;

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }
    void OnEnable() override { ShowText(); }
    void OnDisable() override { Unfocus(); }
    void OnCopied(const CopyMap& copies) override;
    void Insert(std::string_view typed);
    void PressKey(Key key);
    void ShowText();
    std::string text;
    size_t caret = 0;  // a byte of the text
    bool focused = false;
};

class Dropdown : public ComponentOf<Dropdown, Selectable> {
public:
    Event<int> onValueChanged;
    std::vector<std::string> options;
    Ref<TextGraphic> caption;
    // Not active itself: a copy is seen over everything while there is a choice. It is a row for each option, copied from
    // its first child, or from its content's when it scrolls; then it is only as high as it need be.
    Ref<SceneObject> list;

    int GetValue() const { return value; }
    void SetValue(int value);
    void SetValueSilently(int value);  // shows it anew also when only the options have changed

    void OnPointer(PointerEvent& event) override;

protected:
    void OnEnable() override;
    void OnDisable() override { Close(); }
    void OnCopied(const CopyMap& copies) override;
    void Open();
    void Close();
    int value = 0;
    Ref<SceneObject> opened;  // catches what is touched beside the list
};

// Entries for single kinds of pointer events, for objects that are no control.
class EventTrigger : public ComponentOf<EventTrigger>, public PointerHandler {
public:
    std::map<PointerKind, Event<const PointerEvent&>> entries;

    bool Takes(PointerKind kind) const override { return entries.contains(kind) && !entries.at(kind).IsEmpty(); }
    void OnPointer(PointerEvent& event) override;
};

}  // namespace Orvane
