// What changes how a scroll view on the same object moves.
#pragma once

#include "engine/ui/Controls.h"

namespace Orvane {

// Stops on the nearest child after a drag, as pages do.
class UICenterOnChild : public ComponentOf<UICenterOnChild>, public PointerHandler {
public:
    Event<int> onCenter;             // the child that it moves to
    float springStrength = 8;
    float nextContentThreshold = 0;  // a faster release goes on to the next child; 0: never

    void CenterOn(int index, bool instantly);

    bool Takes(PointerKind kind) const override {
        return kind == PointerKind::BeginDrag || kind == PointerKind::Drag || kind == PointerKind::EndDrag;
    }
    void OnPointer(PointerEvent& event) override;

protected:
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Scrolling - 1}; }

private:
    void Recenter();
    Vector2 GetTarget(const SceneObject& child) const;

    std::optional<Vector2> target;  // of the content, while it is on its way
    Vector2 lastMove;
};

// Shows a long grid with a few items: those that leave the view come back at its other end. The content's grid
// places them once, and says how far apart they stand.
class InfiniteScroll : public ComponentOf<InfiniteScroll> {
public:
    enum class Direction { Vertical, Horizontal } direction = Direction::Vertical;
    bool isLimited = true;                    // else the indices go on behind the data, and below 0
    Event<int, SceneObject&> onUpdateItem;    // the item stands for this index now

    void SetItems(const std::vector<SceneObject*>& items, int itemsLimitNum);  // as many as fill whole lines
    void SetupLimited(int limitNum);
    void ResetItems();  // back to the start

protected:
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Scrolling + 1}; }

private:
    bool IsAcross() const { return direction == Direction::Horizontal; }
    void Tell(int index, SceneObject& item);
    void PutOnLine(SceneObject& item, int line) const;

    std::vector<Ref<SceneObject>> itemList;
    std::deque<Ref<SceneObject>> inOrder;  // as they are seen
    int itemsLimitNum = 0, lineItems = 1, firstLine = 0;
    float pitch = 0, itemSize = 0, firstPosition = 0;
};

// Keeps a scroll view where it is said to be, while it is enabled.
class ScrollPositionHolder : public ComponentOf<ScrollPositionHolder> {
public:
    enum class HoldType { None, Top, Bottom, Arbitrary } holdType = HoldType::Top;

    Vector2 GetPosition() const {
        return holdType == HoldType::Bottom ? Vector2{0, 0} : holdType == HoldType::Arbitrary ? saved : Vector2{1, 1};
    }
    void SavePosition(float horizon, float vertical) { saved = {Clamp01(horizon), Clamp01(vertical)}; }
    void PickUpCurrentPosition();
    void ResetPosition(bool isTop) { saved = isTop ? Vector2{1, 1} : Vector2{0, 0}; }
    void OverrideScrollPosition();

protected:
    void OnEnable() override { OverrideScrollPosition(); }
    void LateUpdate() override { OverrideScrollPosition(); }
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Scrolling - 1}; }

private:
    Vector2 saved{1, 1};
};

// A map that the player moves about; it remembers where it was left.
class UIScrollMapScript : public ComponentOf<UIScrollMapScript, ScrollRect> {
public:
    bool disabledDrag = false;
    void SetPosition(Vector2 position);
    void OnPointer(PointerEvent& event) override;
};

}  // namespace Orvane
