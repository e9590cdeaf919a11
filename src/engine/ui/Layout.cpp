/*
 * Sizes and places objects that depend on their content or on the group around them. Controllers
 * enter a list of their world when enabled; in the late update LayoutPass looks for those whose
 * content or size has changed and rebuilds the tree they belong to. LayOut goes downward, one axis
 * at a time: an object fits itself, its group places the children with PutChild, then the children
 * do the same. Wishes travel the other way, from the inner content up through GetWishes and
 * GetPreferred.
 */
#include "engine/ui/Layout.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"

namespace Orvane {
namespace {

constexpr LayoutAxis BothAxes[] = {LayoutAxis::Horizontal, LayoutAxis::Vertical};

float Along(const Vector2& v, LayoutAxis axis) { return axis == LayoutAxis::Horizontal ? v.x : v.y; }
float& Along(Vector2& v, LayoutAxis axis) { return axis == LayoutAxis::Horizontal ? v.x : v.y; }

template <class T>
T* GetActive(const SceneObject& object) {
    T* found = object.Get<T>();
    return found && found->IsActive() ? found : nullptr;
}

struct Wishes {
    float min = 0, preferred = 0, flexible = 0;
};

Wishes GetWishes(const SceneObject& object, LayoutAxis axis) {
    Wishes wishes;
    const auto* element = GetActive<LayoutElement>(object);
    // The first that answers wins: a preferred size on the element, where a negative one means
    // unset, then the group, then the graphic. A line group asks its children in turn. With a min
    // of 50, a graphic that prefers 30 ends up with a preferred size of 50.
    if (element && Along(element->preferredSize, axis) >= 0) wishes.preferred = Along(element->preferredSize, axis);
    else if (const auto* group = GetActive<LayoutGroup>(object)) wishes.preferred = group->GetPreferred(axis);
    else if (auto* graphic = GetActive<Graphic>(object)) wishes.preferred = Along(graphic->GetPreferredSize(), axis);
    if (element) {
        wishes.min = std::max(Along(element->minSize, axis), 0.f);
        wishes.flexible = std::max(Along(element->flexibleSize, axis), 0.f);
        wishes.preferred = std::max(wishes.preferred, wishes.min);
    }
    return wishes;
}

void SetSizeAlong(SceneObject& object, LayoutAxis axis, float size) {
    Vector2 wanted = object.GetRect().Size();
    if (std::abs(Along(wanted, axis) - size) < 0.001f) return;
    Along(wanted, axis) = size;
    object.SetSize(wanted);
}

void FitToContent(SceneObject& object, LayoutAxis axis) {
    const auto* fitter = GetActive<ContentSizeFitter>(object);
    if (!fitter) return;
    const auto fit = axis == LayoutAxis::Horizontal ? fitter->horizontal : fitter->vertical;
    if (fit == ContentSizeFitter::Fit::Unconstrained) return;
    const Wishes wishes = GetWishes(object, axis);
    SetSizeAlong(object, axis, fit == ContentSizeFitter::Fit::MinSize ? wishes.min : wishes.preferred);
}

void LayOut(SceneObject& object, LayoutAxis axis) {
    if (!object.IsActive()) return;
    // The object's own size comes first: the group divides that size, and the children then lay
    // out inside what it gave them.
    FitToContent(object, axis);
    if (auto* group = GetActive<LayoutGroup>(object)) group->Arrange(axis);
    for (SceneObject* child : object.GetChildren()) LayOut(*child, axis);
}

}  // namespace

struct LayoutControllers {
    std::vector<LayoutController*> active;
    Ref<Component> pass;
};

class LayoutPass : public Component {
public:
    // Called after the layout, so the sizes it has just set do not ask for another one.
    static void Remember(SceneObject& object) {
        for (const auto& component : object.GetComponents())
            if (auto* controller = dynamic_cast<LayoutController*>(component.get())) {
                controller->seen = true;
                controller->seenChanges = object.GetContentChanges();
                controller->seenSize = object.GetRect().Size();
            }
        for (SceneObject* child : object.GetChildren()) Remember(*child);
    }

protected:
    void LateUpdate() override {
        for (LayoutController* controller : GetWorld().Service<LayoutControllers>().active) {
            SceneObject* object = controller->GetSceneObject();
            if (controller->seen && controller->seenChanges == object->GetContentChanges() &&
                controller->seenSize == object->GetRect().Size())
                continue;
            while (object->GetParent() && GetActive<LayoutGroup>(*object->GetParent())) object = object->GetParent();
            // The rebuild starts at the top of the unbroken chain of groups, because a child's new
            // wish may move its siblings and resize the groups above. Remember then marks the
            // whole tree, so its other controllers are passed over further on in this loop.
            RebuildLayout(*object);
        }
    }
    Orvane::Schedule WhenToRun() const override { return {.lateUpdate = Order::Layout}; }
};

void LayoutController::OnEnable() {
    // Forces a layout in the next pass even if size and content are as before.
    seen = false;
    auto& controllers = GetWorld().Service<LayoutControllers>();
    controllers.active.push_back(this);
    if (!controllers.pass) controllers.pass = &GetWorld().GetLastingScene().AddRoot("Layout").Add<LayoutPass>();
}

// The list holds bare pointers, so a controller must leave it before it goes.
void LayoutController::OnDisable() { std::erase(GetWorld().Service<LayoutControllers>().active, this); }

void RebuildLayout(SceneObject& object) {
    // The widths of the whole tree are done before the heights, since in a grid filled by rows the
    // width can decide how many rows there are.
    for (LayoutAxis axis : BothAxes) LayOut(object, axis);
    LayoutPass::Remember(object);
}

Vector2 GetPreferredSize(const SceneObject& object) {
    return {GetWishes(object, LayoutAxis::Horizontal).preferred, GetWishes(object, LayoutAxis::Vertical).preferred};
}

std::vector<SceneObject*> LayoutGroup::GetArranged() const {
    std::vector<SceneObject*> arranged;
    for (SceneObject* child : GetSceneObject()->GetChildren()) {
        if (!child->IsActiveSelf() || !child->GetPlacement().hasRect) continue;
        const auto* element = GetActive<LayoutElement>(*child);
        if (!element || !element->ignoresLayout) arranged.push_back(child);
    }
    return arranged;
}

float LayoutGroup::GetPadding(LayoutAxis axis) const {
    return axis == LayoutAxis::Horizontal ? padding.left + padding.right : padding.top + padding.bottom;
}

float LayoutGroup::GetSpace(LayoutAxis axis) const { return Along(GetSceneObject()->GetRect().Size(), axis) - GetPadding(axis); }

void LayoutGroup::PutChild(SceneObject& child, LayoutAxis axis, float start, float size) const {
    const Placement& now = child.GetPlacement();
    const bool across = axis == LayoutAxis::Horizontal;
    const float anchor = across ? 0 : 1;
    // `start` counts from the left or from the top, while y grows upward, hence the minus. With
    // padding 10, start 20, size 40 and pivot 0.5 the child gets a y of -50.
    const float position = across ? padding.left + start + size * now.pivot.x : -(padding.top + start + size * (1 - now.pivot.y));
    const Vector2 anchorMin = now.anchorMin, anchorMax = now.anchorMax;
    if (Along(anchorMin, axis) == anchor && Along(anchorMax, axis) == anchor && Along(Vector2(now.position), axis) == position &&
        Along(now.sizeDelta, axis) == size)
        return;
    child.Place([&](Placement& place) {
        Along(place.anchorMin, axis) = Along(place.anchorMax, axis) = anchor;
        Along(place.sizeDelta, axis) = size;
        (across ? place.position.x : place.position.y) = position;
    });
}

float LineLayoutGroup::GetPreferred(LayoutAxis axis) const {
    const bool fits = axis == LayoutAxis::Horizontal ? fitsWidth : fitsHeight;
    const auto children = GetArranged();
    float sum = 0, largest = 0;
    for (SceneObject* child : children) {
        // A child that keeps its size may have a fitter, which must run before that size is read.
        if (!fits) FitToContent(*child, axis);
        const float size = fits ? GetWishes(*child, axis).preferred : Along(child->GetRect().Size(), axis);
        sum += size;
        largest = std::max(largest, size);
    }
    if (axis != GetAxis()) return GetPadding(axis) + largest;
    // There is one gap less than children. The max keeps the unsigned count from wrapping below 0
    // in an empty group.
    return GetPadding(axis) + sum + spacing * float(std::max<size_t>(children.size(), 1) - 1);
}

void LineLayoutGroup::Arrange(LayoutAxis axis) {
    const bool across = axis == LayoutAxis::Horizontal;
    const bool fits = across ? fitsWidth : fitsHeight, expands = across ? expandsWidth : expandsHeight;
    const float alignment = across ? align.x : align.y;
    const float space = GetSpace(axis);
    const auto children = GetArranged();

    std::vector<Wishes> wishes;
    for (SceneObject* child : children) {
        if (!fits) FitToContent(*child, axis);
        wishes.push_back(GetWishes(*child, axis));
        if (!fits) wishes.back().min = wishes.back().preferred = Along(child->GetRect().Size(), axis);
        if (expands) wishes.back().flexible = std::max(wishes.back().flexible, 1.f);
    }
    if (axis != GetAxis()) {
        for (size_t i = 0; i < children.size(); ++i) {
            const Placement& now = children[i]->GetPlacement();
            if (!fits && Along(now.anchorMin, axis) != Along(now.anchorMax, axis))
                continue;  // it fills the line, whatever shape the window takes
            const Wishes& wish = wishes[i];
            // A flexible child takes the full space. Others stay between min and preferred: with
            // 40 and 100, a space of 70 gives 70 and a space of 20 gives 40.
            const float size = !fits               ? wish.preferred
                               : wish.flexible > 0 ? space
                                                   : std::clamp(space, std::min(wish.min, wish.preferred), wish.preferred);
            PutChild(*children[i], axis, (space - size) * alignment, size);
        }
        return;
    }

    Wishes all;
    for (const Wishes& wish : wishes) all.min += wish.min, all.preferred += wish.preferred, all.flexible += wish.flexible;
    const float left = space - spacing * float(std::max<size_t>(children.size(), 1) - 1);
    const float extra = std::max(left - all.preferred, 0.f);
    // Too little room takes from what children prefer, down to what they need.
    const float granted = all.preferred > all.min ? Clamp01((left - all.min) / (all.preferred - all.min)) : 1;
    // Flexible children use up the free room, so the line starts at 0. Without them, if even the
    // needs do not fit, this is negative and the alignment decides on which side the line sticks
    // out.
    float place = all.flexible > 0 ? 0 : (left - Lerp(all.min, all.preferred, granted)) * alignment;
    for (size_t i = 0; i < children.size(); ++i) {
        const Wishes& wish = wishes[i];
        const float share = all.flexible > 0 ? extra * wish.flexible / all.flexible : 0;
        const float size = Lerp(wish.min, wish.preferred, granted);
        // A child that may be resized grows by its share; one that keeps its size is aligned
        // within it.
        PutChild(*children[i], axis, fits ? place : place + share * alignment, fits ? size + share : size);
        place += size + share + spacing;
    }
}

GridLayoutGroup::Shape GridLayoutGroup::GetShape(int count) const {
    auto divide = [](int value, int by) { return (value + by - 1) / by; };
    const int fixed = std::max(constraintCount, 1);
    if (constraint == Constraint::Columns) return {fixed, divide(count, fixed)};
    if (constraint == Constraint::Rows) return {divide(count, fixed), fixed};
    auto fitting = [&](LayoutAxis axis) {
        const float cell = Along(cellSize, axis) + Along(spacing, axis);
        // A line of n cells has n - 1 gaps, so one more gap is added before dividing: 320 of space
        // with cells of 100 and gaps of 10 gives 330 / 110 = 3. The 0.001 saves a cell that
        // rounding would lose.
        return cell <= 0 ? 1 : std::max(int((GetSpace(axis) + Along(spacing, axis) + 0.001f) / cell), 1);
    };
    if (startAxis == Axis::Horizontal) {
        const int columns = fitting(LayoutAxis::Horizontal);
        return {columns, divide(count, columns)};
    }
    const int rows = fitting(LayoutAxis::Vertical);
    return {divide(count, rows), rows};
}

float GridLayoutGroup::GetPreferred(LayoutAxis axis) const {
    const Shape shape = GetShape(int(GetArranged().size()));
    const int cells = axis == LayoutAxis::Horizontal ? shape.columns : shape.rows;
    return GetPadding(axis) + float(cells) * Along(cellSize, axis) + float(std::max(cells - 1, 0)) * Along(spacing, axis);
}

void GridLayoutGroup::Arrange(LayoutAxis axis) {
    const auto children = GetArranged();
    const Shape shape = GetShape(int(children.size()));
    const bool across = axis == LayoutAxis::Horizontal, byRows = startAxis == Axis::Horizontal;
    const int inLine = std::max(byRows ? shape.columns : shape.rows, 1);
    // Along the lines, fewer children than fit count as they are, so 2 children in lines of 3 are
    // aligned as 2. Across them it is the number of lines, rounded up: 7 children make 3.
    const int cells = across == byRows ? std::min(inLine, int(children.size())) : (int(children.size()) + inLine - 1) / inLine;
    const float cell = Along(cellSize, axis), gap = Along(spacing, axis);
    const float used = float(cells) * cell + float(std::max(cells - 1, 0)) * gap;
    const float start = (GetSpace(axis) - used) * (across ? align.x : align.y);
    for (int i = 0; i < int(children.size()); ++i) {
        const int index = across == byRows ? i % inLine : i / inLine;
        PutChild(*children[size_t(i)], axis, start + float(index) * (cell + gap), cell);
    }
}

}  // namespace Orvane
