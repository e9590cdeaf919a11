/*
 * Collects what the devices report and hands it out frame by frame. The calls for fingers, keys,
 * text and wheel queue messages; once a frame BeginFrame turns the queue into touches, keys and
 * text that code can look up. PointerSystem then walks the same messages in Deliver, finds the
 * topmost object under a finger with FindUnder, climbs to whoever takes the event with FindTaker,
 * and calls it through Send. BeginFrame must run before Deliver, or a frame would be handed the
 * messages of the last one.
 */
#include "engine/ui/Input.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

Input& GetInput(World& world) {
    Input& input = world.Service<Input>();
    // Joins the world's frames at the first call and not again, since a second source would run
    // BeginFrame twice a frame and empty `current` before it is read.
    if (!std::exchange(input.joined, true)) world.AddMessageSource(Owner::Nobody(), [&input] { input.BeginFrame(); });
    return input;
}

void Input::FingerDown(int finger, Vector2 position) { coming.push_back({.kind = Message::Down, .finger = finger, .position = position}); }
void Input::FingerMove(int finger, Vector2 position) { coming.push_back({.kind = Message::Move, .finger = finger, .position = position}); }
void Input::FingerUp(int finger, Vector2 position) { coming.push_back({.kind = Message::Up, .finger = finger, .position = position}); }
void Input::KeyDown(Key key) { coming.push_back({.kind = Message::KeyPress, .key = key}); }
void Input::KeyUp(Key key) { coming.push_back({.kind = Message::KeyRelease, .key = key}); }
void Input::Type(std::string_view text) { coming.push_back({.kind = Message::Text, .text = std::string(text)}); }
void Input::Scroll(Vector2 position, Vector2 amount) { coming.push_back({.kind = Message::Wheel, .position = position, .amount = amount}); }

bool Input::IsKeyHeld(Key key) const { return held.contains(key); }

void Input::BeginFrame() {
    current.clear();
    // `coming` is empty after the swap, so a message put into it during the loop waits for the
    // next frame and does not disturb the walk over `current`.
    std::swap(current, coming);
    typedText.clear();
    pressedKeys.clear();
    std::erase_if(touches, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
    for (Touch& touch : touches) touch.phase = Touch::Phase::Stationary, touch.delta = {};

    for (const Message& message : current) {
        auto touch = std::ranges::find(touches, message.finger, &Touch::finger);
        switch (message.kind) {
            case Message::Down:
                if (touch == touches.end()) touches.push_back({message.finger, Touch::Phase::Began, message.position, {}});
                break;
            case Message::Move:
            case Message::Up:
                if (touch == touches.end()) break;
                // Steps add up over the frame: from 10 to 13 and on to 18 gives a delta of 8.
                touch->delta += message.position - touch->position;
                touch->position = message.position;
                if (message.kind == Message::Up) touch->phase = Touch::Phase::Ended;
                else if (touch->phase == Touch::Phase::Stationary) touch->phase = Touch::Phase::Moved;
                break;
            case Message::KeyPress:
                held.insert(message.key);
                pressedKeys.push_back(message.key);
                break;
            // A release that is put off is handled next frame, when pressedKeys is empty again. It
            // stands ahead of later messages, so a new press after it leaves the key held.
            case Message::KeyRelease:
                // Who looks once a frame must see the key, however short it was held.
                if (std::ranges::find(pressedKeys, message.key) != pressedKeys.end()) coming.push_back(message);
                else held.erase(message.key);
                break;
            case Message::Text: typedText += message.text; break;
            case Message::Wheel: break;
        }
    }
}

// Undoes the shift, turn and scale of the matrix. With a shift of (100, 50) and a scale of 2, the
// point (140, 70) becomes (20, 10). An object scaled to nothing has no inverse; the infinite point
// then lies in no ordinary rectangle.
Vector2 ToLocal(const SceneObject& object, Vector2 position) {
    const auto& m = object.GetWorldMatrix().m;
    const Vector2 p = position - Vector2{m[12], m[13]};
    const float area = m[0] * m[5] - m[4] * m[1];
    if (area == 0) return {INFINITY, INFINITY};
    return {(p.x * m[5] - p.y * m[4]) / area, (p.y * m[0] - p.x * m[1]) / area};
}

static PointerHandler* AsTaker(Component& component, PointerKind kind) {
    auto* handler = component.IsActive() ? dynamic_cast<PointerHandler*>(&component) : nullptr;
    return handler && handler->Takes(kind) ? handler : nullptr;
}

static bool Takes(const SceneObject& object, PointerKind kind) {
    return std::ranges::any_of(object.GetComponents(), [kind](const auto& component) { return AsTaker(*component, kind) != nullptr; });
}

static SceneObject* FindTaker(SceneObject* object, PointerKind kind) {
    while (object && !Takes(*object, kind)) object = object->GetParent();
    return object;
}

// A finger that misses a small button by a little means it all the same.
static bool IsNear(const SceneObject& object, Vector2 local) {
    constexpr float Touched = 64;
    const Rect rect = object.GetRect();
    // Reckoned in the object's own space: a 40 by 80 button grows by 12 at the left and right to
    // 64 by 80, while a side of 64 or more stays.
    const Vector2 more{std::max(Touched - rect.width, 0.f) / 2, std::max(Touched - rect.height, 0.f) / 2};
    return Rect{rect.x - more.x, rect.y - more.y, rect.width + 2 * more.x, rect.height + 2 * more.y}.Contains(local);
}

// What is drawn last is asked first, and what a group hides not at all. `near`: the first button on the way that was missed by a little.
static SceneObject* FindRecursive(SceneObject& object, Vector2 position, SceneObject*& near) {
    if (!object.IsActive()) return nullptr;
    Graphic* graphic = nullptr;
    for (const auto& component : object.GetComponents()) {
        Component* one = component.get();
        // A disabled canvas hides the whole branch, while other disabled components are merely
        // skipped, so this test comes first. Components are asked before the children because a
        // group or mask shuts these out too.
        if (auto* canvas = dynamic_cast<Canvas*>(one); canvas && !canvas->IsEnabled()) return nullptr;
        if (!one->IsEnabled()) continue;
        if (auto* found = dynamic_cast<Graphic*>(one)) graphic = found;
        else if (auto* group = dynamic_cast<CanvasGroup*>(one); group && (!group->blocksTouches || group->alpha <= 0)) return nullptr;
        else if ((dynamic_cast<RectMask*>(one) || dynamic_cast<Mask*>(one)) && !object.GetRect().Contains(ToLocal(object, position)))
            return nullptr;
    }
    for (SceneObject* child : object.GetChildren() | std::views::reverse)
        if (SceneObject* found = FindRecursive(*child, position, near)) return found;
    if (!graphic || !graphic->catchesTouches) return nullptr;
    const Vector2 local = ToLocal(object, position);
    if (object.GetRect().Contains(local)) return &object;
    if (!near && IsNear(object, local) && Takes(object, PointerKind::Click)) near = &object;
    return nullptr;
}

SceneObject* FindUnder(World& world, Vector2 position) {
    SceneObject *near = nullptr, *found = nullptr;
    for (Canvas* canvas : GetCanvases(world) | std::views::reverse)
        if ((found = FindRecursive(*canvas->GetSceneObject(), position, near))) break;
    // A near miss counts only when the direct hit leads to nobody who takes a click. Beside a
    // small button on a plain panel the button wins; on a neighbouring button the neighbour does.
    return near && !FindTaker(found, PointerKind::Click) ? near : found;
}

void PointerSystem::OnCreate() {
    GetInput(GetWorld());  // its messages come first
    GetWorld().AddMessageSource(this, [this] { Deliver(); });
}

// Whoever is called away takes their fingers along, and nobody may tell when these rise.
void PointerSystem::OnPause(bool paused) {
    if (!paused) return;
    // Up, EndDrag and Exit still go out, so that handlers can let go, but no click.
    for (Finger& finger : fingers) Release(finger, false);
    fingers.clear();
    GetInput(GetWorld()).touches.clear();
}

void PointerSystem::Deliver() {
    if (!IsActive()) {
        for (Finger& finger : fingers) Release(finger, false);
        fingers.clear();
        return;
    }
    for (const Input::Message& message : GetInput(GetWorld()).current) {
        auto finger = std::ranges::find(fingers, message.finger, &Finger::number);
        const bool known = finger != fingers.end();
        switch (message.kind) {
            case Input::Message::Down:
                if (!known && (multiTouch || fingers.empty())) Press(message.finger, message.position);
                break;
            case Input::Message::Move:
                if (known) Move(*finger, message.position);
                break;
            case Input::Message::Up:
                if (!known) break;
                // The finger goes to its last place first, so that dragging and the search for the
                // click see it there.
                if (!(finger->position == message.position)) Move(*finger, message.position);
                Release(*finger, true);
                fingers.erase(finger);
                break;
            case Input::Message::Wheel: {
                Finger wheel{.number = -1, .position = message.position, .pressPosition = message.position};
                Send(FindTaker(FindUnder(GetWorld(), message.position), PointerKind::Scroll), PointerKind::Scroll, wheel, {},
                     message.amount);
                break;
            }
            default: break;
        }
    }
}

void PointerSystem::Press(int number, Vector2 position) {
    SceneObject* under = FindUnder(GetWorld(), position);
    Finger& finger = fingers.emplace_back();
    finger.number = number;
    finger.position = finger.pressPosition = position;
    finger.pressed = FindTaker(under, PointerKind::Down);
    finger.clicked = FindTaker(under, PointerKind::Click);
    finger.dragged = FindTaker(under, PointerKind::Drag);
    // Set before the handlers run, so one of them can claim the selection for its own object,
    // while a field elsewhere finds that it has lost it.
    GetInput(GetWorld()).selected = finger.pressed;
    Hover(finger, under);
    // Sent ahead of Down and of movement, since the answer in dragsAtOnce decides the distance at
    // which Move starts the drag.
    Send(finger.dragged.Get(), PointerKind::Touch, finger);
    Send(finger.pressed.Get(), PointerKind::Down, finger);
}

void PointerSystem::Move(Finger& finger, Vector2 position) {
    const Vector2 delta = position - finger.position;
    finger.position = position;
    Hover(finger, FindUnder(GetWorld(), position));
    if (!finger.dragged) return;
    if (!finger.dragging) {
        const float distance = (position - finger.pressPosition).Length();
        // Until the drag starts, movement sends nothing but hovering. Straight steps of 10 and 8
        // with a threshold of 15 start it at the second step, whose delta is 8; pressPosition
        // tells the whole way.
        if (distance < (finger.dragsAtOnce ? 1 : dragThreshold)) return;
        finger.dragging = true;
        // A button in a list lets go when the list begins to move.
        if (finger.pressed != finger.dragged) {
            Send(finger.pressed.Get(), PointerKind::Up, finger);
            finger.pressed = nullptr;
        }
        // Who takes both the click and the drag keeps the click, if the finger rises over it.
        if (finger.clicked != finger.dragged) finger.clicked = nullptr;
        Send(finger.dragged.Get(), PointerKind::BeginDrag, finger, delta);
    }
    Send(finger.dragged.Get(), PointerKind::Drag, finger, delta);
}

void PointerSystem::Release(Finger& finger, bool clicks) {
    // What answers the finger may fade as soon as it is gone.
    const Ref<SceneObject> under =
        clicks && finger.clicked ? FindTaker(FindUnder(GetWorld(), finger.position), PointerKind::Click) : nullptr;
    Send(finger.pressed.Get(), PointerKind::Up, finger);
    // A click needs the finger to rise over the same taker it was pressed on. The order is Up,
    // Click, EndDrag, Exit.
    if (under && finger.clicked == under) Send(finger.clicked.Get(), PointerKind::Click, finger);
    if (finger.dragging) Send(finger.dragged.Get(), PointerKind::EndDrag, finger);
    Hover(finger, nullptr);
}

void PointerSystem::Hover(Finger& finger, SceneObject* under) {
    // Taking Exit decides who counts as hovered, so moving between children of one taker sends
    // nothing.
    SceneObject* over = FindTaker(under, PointerKind::Exit);
    if (finger.over == over) return;
    Send(finger.over.Get(), PointerKind::Exit, finger);
    finger.over = over;
    Send(over, PointerKind::Enter, finger);
}

void PointerSystem::Send(SceneObject* to, PointerKind kind, Finger& finger, Vector2 delta, Vector2 scroll) {
    if (!to) return;
    PointerEvent event{.kind = kind,
                       .finger = finger.number,
                       .position = finger.position,
                       .pressPosition = finger.pressPosition,
                       .delta = delta,
                       .scroll = scroll};
    // A copy, because a handler may change the object's components; the shared pointers keep them
    // alive through the loop. AsTaker is asked just before the call, so a component disabled by an
    // earlier one is passed over.
    for (const std::shared_ptr<Component>& component : std::vector(to->GetComponents())) {
        PointerHandler* handler = AsTaker(*component, kind);
        if (!handler) continue;
        try {
            handler->OnPointer(event);
        } catch (const std::exception& error) {
            LogError("A touch of " + to->name + " failed: " + error.what());
        }
    }
    // The components share one event, so it is enough that one of them sets dragsAtOnce, and the
    // finger keeps it.
    finger.dragsAtOnce |= event.dragsAtOnce;
}

}  // namespace Orvane
