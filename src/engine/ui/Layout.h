// Objects that arrange what stands below them. The pass runs once a frame, last, and only where something
// has changed; `RebuildLayout` runs it at once.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

// Where the children stand as a whole when they do not fill the rectangle: 0, 0 is the upper left.
struct LayoutAlign {
    float x = 0, y = 0;  // 0, 0.5 or 1
};

class LayoutGroup : public Component {
public:
    struct Padding {
        float left = 0, right = 0, top = 0, bottom = 0;
    } padding;
    LayoutAlign align;

    virtual Vector2 GetPreferredSize() const = 0;
    virtual void Arrange() = 0;

protected:
    // Active children with a rectangle that do not ignore the layout.
    std::vector<SceneObject*> GetArranged() const;
    void OnEnable() override;
};

class LineLayoutGroup : public LayoutGroup {
public:
    float spacing = 0;
    bool fitsWidth = false, fitsHeight = false;        // gives children their preferred size
    bool expandsWidth = false, expandsHeight = false;  // shares out what is left

    Vector2 GetPreferredSize() const override;
    void Arrange() override;

protected:
    virtual bool IsVertical() const = 0;
};
class VerticalLayoutGroup : public ComponentOf<VerticalLayoutGroup, LineLayoutGroup> {
protected:
    bool IsVertical() const override { return true; }
};
class HorizontalLayoutGroup : public ComponentOf<HorizontalLayoutGroup, LineLayoutGroup> {
protected:
    bool IsVertical() const override { return false; }
};

class GridLayoutGroup : public ComponentOf<GridLayoutGroup, LayoutGroup> {
public:
    Vector2 cellSize{100, 100}, spacing;
    enum class Axis { Horizontal, Vertical } startAxis = Axis::Horizontal;
    enum class Constraint { Flexible, Columns, Rows } constraint = Constraint::Flexible;
    int constraintCount = 2;

    Vector2 GetPreferredSize() const override;
    void Arrange() override;
};

// What an object asks of the layout above it; below 0: what its graphic or own layout prefers.
class LayoutElement : public ComponentOf<LayoutElement> {
public:
    bool ignoresLayout = false;
    Vector2 minSize{-1, -1}, preferredSize{-1, -1}, flexibleSize{-1, -1};
};

// Gives its own object the size that its content prefers.
class ContentSizeFitter : public ComponentOf<ContentSizeFitter> {
public:
    enum class Fit { Unconstrained, MinSize, PreferredSize };
    Fit horizontal = Fit::Unconstrained, vertical = Fit::Unconstrained;

protected:
    void OnEnable() override;
};

Vector2 GetPreferredSize(const SceneObject& object);
// Asks for a pass over this object's group, and the groups above that depend on it.
void MarkForLayout(SceneObject& object);
void RebuildLayout(SceneObject& object);

}  // namespace Orvane
