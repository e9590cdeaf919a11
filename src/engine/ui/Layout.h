// Objects that arrange what stands below them. One pass ends each frame, and touches only what has
// changed: which children are there and active, how large they are, or what `MarkContentChanged` tells.
// `RebuildLayout` does it at once.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

// Where the children stand as a whole when they do not fill the rectangle: 0, 0 is the upper left.
struct LayoutAlign {
    float x = 0, y = 0;  // 0, 0.5 or 1
};

// Widths are settled everywhere before heights, because a text's height follows from its width.
enum class LayoutAxis { Horizontal, Vertical };

class LayoutController : public Component {
protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class LayoutPass;
    uint32_t seenChanges = 0;
    Vector2 seenSize;
    bool seen = false;
};

class LayoutGroup : public LayoutController {
public:
    struct Padding {
        float left = 0, right = 0, top = 0, bottom = 0;
    } padding;
    LayoutAlign align;

    virtual float GetPreferred(LayoutAxis axis) const = 0;
    virtual void Arrange(LayoutAxis axis) = 0;

protected:
    // Active children with a rectangle that do not ignore the layout.
    std::vector<SceneObject*> GetArranged() const;
    float GetPadding(LayoutAxis axis) const;
    float GetSpace(LayoutAxis axis) const;  // the own size without the padding
    // `start` is measured from the left or the top, inside the padding.
    void PutChild(SceneObject& child, LayoutAxis axis, float start, float size) const;
};

class LineLayoutGroup : public LayoutGroup {
public:
    float spacing = 0;
    bool fitsWidth = false, fitsHeight = false;        // gives children their preferred size
    bool expandsWidth = false, expandsHeight = false;  // shares out what is left

    float GetPreferred(LayoutAxis axis) const override;
    void Arrange(LayoutAxis axis) override;

protected:
    virtual LayoutAxis GetAxis() const = 0;
};
class VerticalLayoutGroup : public ComponentOf<VerticalLayoutGroup, LineLayoutGroup> {
protected:
    LayoutAxis GetAxis() const override { return LayoutAxis::Vertical; }
};
class HorizontalLayoutGroup : public ComponentOf<HorizontalLayoutGroup, LineLayoutGroup> {
protected:
    LayoutAxis GetAxis() const override { return LayoutAxis::Horizontal; }
};

class GridLayoutGroup : public ComponentOf<GridLayoutGroup, LayoutGroup> {
public:
    Vector2 cellSize{100, 100}, spacing;
    using Axis = LayoutAxis;
    Axis startAxis = Axis::Horizontal;
    enum class Constraint { Flexible, Columns, Rows } constraint = Constraint::Flexible;
    int constraintCount = 2;

    float GetPreferred(LayoutAxis axis) const override;
    void Arrange(LayoutAxis axis) override;

private:
    struct Shape {
        int columns, rows;
    };
    Shape GetShape(int count) const;
};

// What an object asks of the layout above it; below 0: what its graphic or own layout prefers.
class LayoutElement : public ComponentOf<LayoutElement> {
public:
    bool ignoresLayout = false;
    Vector2 minSize{-1, -1}, preferredSize{-1, -1}, flexibleSize{-1, -1};
};

// Gives its own object the size that its content prefers.
class ContentSizeFitter : public ComponentOf<ContentSizeFitter, LayoutController> {
public:
    enum class Fit { Unconstrained, MinSize, PreferredSize };
    Fit horizontal = Fit::Unconstrained, vertical = Fit::Unconstrained;
};

Vector2 GetPreferredSize(const SceneObject& object);
void RebuildLayout(SceneObject& object);

}  // namespace Orvane
