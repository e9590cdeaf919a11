/*
 * Works out how many cells cover the visible part of a list, how many columns a grid has room for,
 * and which scroll position belongs to a child. The counts share CountFitting and measure their
 * room by a mask above, or else by the screen. Both scroll functions rebuild the content first,
 * because what they set or measure depends on its current size.
 */
#include "ui/layout/LayoutUtility.h"

#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"

namespace Orvane {
namespace {

constexpr int LinesMore = 3;
constexpr float SmallestSize = 1;

// The last cell has no spacing after it, so one spacing is added to the room: 320 with cells of
// 100 and a spacing of 10 gives 330 / 110 = 3, where 320 / 110 would give 2.
int CountFitting(float room, float size, float spacing) { return size + spacing > 0 ? int((room + spacing) / (size + spacing)) : 0; }

}  // namespace

Vector2 LayoutGroupUtility::GetMaskSizeInParent(const SceneObject& layoutGroup) {
    if (const auto* mask = layoutGroup.GetAbove<Mask>()) return mask->GetSceneObject()->GetRect().Size();
    if (const auto* mask = layoutGroup.GetAbove<RectMask>()) return mask->GetSceneObject()->GetRect().Size();
    return GetScreen(layoutGroup.GetScene().GetWorld()).size;
}

int LayoutGroupUtility::CalcShowableNumInLayoutGroup(const UIElementObject& layoutGroup, const UIElementObject& child) {
    if (layoutGroup.GetType() == UIElement::Type::GridLayoutGroup) return CalcShowableNumInGridLayout(layoutGroup).showableNum;
    const auto* group = layoutGroup.GetComponent<LineLayoutGroup>();
    if (!group || !child) return 0;
    const bool isVertical = layoutGroup.GetType() == UIElement::Type::VerticalLayoutGroup;
    const Vector2 room = GetMaskSizeInParent(*layoutGroup.GetSceneObject()), size = child.GetSceneObject()->GetRect().Size();
    const float along = isVertical ? room.y : room.x, one = isVertical ? size.y : size.x;
    // A room of 500 with rows of 90 and a spacing of 10 fits 5, so 8 are needed.
    return along > 0 && one > SmallestSize ? LinesMore + CountFitting(along, one, group->spacing) : 0;
}

LayoutGroupUtility::GridCount LayoutGroupUtility::CalcShowableNumInGridLayout(const UIElementObject& layoutGroup) {
    const auto* grid = layoutGroup.GetComponent<GridLayoutGroup>();
    if (!grid) return {};
    // Lines that start along the vertical axis follow each other sideways, so their thickness is
    // the cell's width.
    const bool isAcross = grid->startAxis == GridLayoutGroup::Axis::Vertical;
    const Vector2 room = GetMaskSizeInParent(*layoutGroup.GetSceneObject());
    const float size = isAcross ? grid->cellSize.x : grid->cellSize.y;
    if (size <= SmallestSize) return {};
    const int lines = CountFitting(isAcross ? room.x : room.y, size, isAcross ? grid->spacing.x : grid->spacing.y);
    // With 4 cells in a line and 5 lines fitting, this is 20, and the showable number is 32.
    const int fitting = std::max(grid->constraintCount * lines, 0);
    return {std::max(fitting + LinesMore * grid->constraintCount, 0), fitting};
}

void LayoutGroupUtility::FitColumns(const UIElementObject& layoutGroup) {
    auto* grid = layoutGroup.GetComponent<GridLayoutGroup>();
    if (!grid) return;
    // Taken from the parent, which must exist, as ReusingLayout derives the grid's own width from
    // its column count.
    const float width = grid->GetSceneObject()->GetParent()->GetRect().width;
    grid->constraintCount = std::max(1, CountFitting(width, grid->cellSize.x, grid->spacing.x));
}

void ScrollAreaUtility::SetScrollNormalizedPositionAndContentForceRebuild(ScrollRect* scroll, float normalizedPosition) {
    if (!scroll) return;
    if (scroll->content) RebuildLayout(*scroll->content);
    scroll->SetNormalizedPosition({scroll->GetNormalizedPosition().x, normalizedPosition});
    scroll->StopMovement();
}

float ScrollAreaUtility::GetVerticalScrollNormalizedPositionFromChild(ScrollRect* scroll, int childIndex) {
    if (!scroll || !scroll->content || childIndex < 0 || childIndex >= int(scroll->content->GetChildren().size())) return 1;
    RebuildLayout(*scroll->content);
    const SceneObject& view = scroll->viewport ? *scroll->viewport : *scroll->GetSceneObject();
    const SceneObject& child = *scroll->content->GetChildren()[size_t(childIndex)];
    const float range = view.GetRect().y - scroll->content->GetRect().y;
    if (range == 0) return 1;
    const float top = std::abs(child.GetRect().height * child.GetPlacement().pivot.y + child.GetLocalPosition().y);
    // With a range of 800, a top of 200 gives 0.75.
    return Clamp01(1 - top / range);
}

}  // namespace Orvane
