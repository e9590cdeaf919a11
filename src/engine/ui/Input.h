// Touches, keys and typed text, from the window or from a test, and how touches reach components.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

enum class Key { None, Back, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, Other };

struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended };
    int finger = 0;  // the mouse is finger 0
    Phase phase = Phase::Stationary;
    Vector2 position;  // in pixels, from the lower left
    Vector2 delta;
};

// Scenes store the first six by their number. `Touch` tells what would take a drag that a finger has come.
enum class PointerKind : uint8_t { Enter, Exit, Down, Up, Click, Drag, BeginDrag, EndDrag, Scroll, Touch };

struct PointerEvent {
    PointerKind kind;
    int finger = 0;
    Vector2 position, pressPosition, delta;  // in pixels
    Vector2 scroll;
    bool dragsAtOnce = false;  // set on `Touch` by who wants the smallest movement
};

// A component that takes touches. A touch goes to the topmost graphic below it, and from there upward to
// the first active component that takes its kind. Dragging and pressing are taken separately, so a list
// scrolls under a finger that began on one of its buttons; the button then gets no click.
class PointerHandler {
public:
    virtual ~PointerHandler() = default;
    virtual bool Takes(PointerKind kind) const = 0;
    virtual void OnPointer(PointerEvent& event) = 0;
};

// The state of the input devices, changed between frames by the window or by a test.
class Input {
public:
    std::vector<Touch> touches;       // of this frame
    bool IsKeyHeld(Key key) const;
    std::string typedText;            // in this frame
    std::vector<Key> pressedKeys;     // in this frame, repeats too
    Ref<SceneObject> selected;        // what gets typed text; the next press elsewhere ends that

    void FingerDown(int finger, Vector2 position);
    void FingerMove(int finger, Vector2 position);
    void FingerUp(int finger, Vector2 position);
    void KeyDown(Key key);
    void KeyUp(Key key);
    void Type(std::string_view text);
    void Scroll(Vector2 position, Vector2 amount);

    void BeginFrame();  // what came since the last frame becomes this frame's

private:
    struct Message {
        enum Kind { Down, Move, Up, KeyPress, KeyRelease, Text, Wheel } kind;
        int finger = 0;
        Vector2 position{}, amount{};
        Key key = Key::None;
        std::string text{};
    };
    friend class PointerSystem;
    friend Input& GetInput(World& world);
    std::vector<Message> coming, current;
    std::set<Key> held;
    bool joined = false;  // the world's frames
};

// Hands touches to components. One stands in the scene; a second one would deliver them twice.
class PointerSystem : public Component {
public:
    float dragThreshold = 15;  // pixels
    bool multiTouch = false;    // else only the first finger on the screen counts

protected:
    void OnCreate() override;
    void OnPause(bool paused) override;

private:
    struct Finger {
        int number;
        Vector2 position{}, pressPosition{};
        Ref<SceneObject> over{}, pressed{}, clicked{}, dragged{};  // what takes each kind
        bool dragging = false, dragsAtOnce = false;
    };
    void Deliver();
    void Press(int number, Vector2 position);
    void Move(Finger& finger, Vector2 position);
    void Release(Finger& finger, bool clicks);
    void Hover(Finger& finger, SceneObject* under);
    void Send(SceneObject* to, PointerKind kind, Finger& finger, Vector2 delta = {}, Vector2 scroll = {});
    std::vector<Finger> fingers;
};

Input& GetInput(World& world);
// The topmost object that catches a touch at this point of the screen.
SceneObject* FindUnder(World& world, Vector2 position);
// A point of the screen in the object's own space, where its rectangle is.
Vector2 ToLocal(const SceneObject& object, Vector2 position);

}  // namespace Orvane
