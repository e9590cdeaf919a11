/*
 * Takes over from a layout group: it switches the group off, reads its settings into `lines` and
 * places a few cells itself inside a content sized for the full number of items. LateUpdate drives
 * it, with SetUp once, Rebuild when the children or the size across the lines change, and Follow
 * to move cells after the scrolling. Item i uses cell i modulo the number of cells, and PlaceCell
 * reports it through onUpdatePosition. Positions count the active fixed objects first, so an
 * item's position is its index plus fixedCount.
 */
#include "ui/lists/ReusingLayout.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"

namespace Orvane {
namespace {

constexpr float SmallestLine = 1;
constexpr float LinesBehind = 2;  // that may be out of sight before the first is used again

// Of a list inside a scrolled content, that content moves.
SceneObject& FindScrolled(SceneObject& object) {
    const auto* scroll = object.GetAbove<ScrollRect>();
    for (SceneObject* above = &object; scroll && above; above = above->GetParent())
        if (scroll->content == above) return *above;
    return object;
}

}  // namespace

void ReusingLayout::OnCreate() {
    SceneObject& object = *GetSceneObject();
    group = object.Get<LayoutGroup>();
    // Left on, the group and the fitter would compete with the positions and the size set here.
    // The group is still read for its settings, and without one LateUpdate does nothing.
    if (group) group->SetEnabled(false);
    if (auto* fitter = object.Get<ContentSizeFitter>()) fitter->SetEnabled(false);
}

void ReusingLayout::SetUp() {
    isSetUp = true;
    scrolled = &FindScrolled(*GetSceneObject());
    if (const auto* grid = dynamic_cast<GridLayoutGroup*>(group.Get())) {
        // As wide as its columns, it stays in the middle of whatever shows it.
        if (grid->startAxis == LayoutAxis::Horizontal && &*scrolled == GetSceneObject())
            GetSceneObject()->Place([](Placement& place) { place.anchorMin.x = place.anchorMax.x = place.pivot.x; });
        // Positions count from the upper left corner with y upwards, so the top padding is
        // negative.
        lines = {.across = grid->startAxis == LayoutAxis::Vertical,
                 .cell = grid->cellSize,
                 .spacing = grid->spacing,
                 .first = {grid->padding.left, -grid->padding.top}};
    } else if (const auto* line = dynamic_cast<LineLayoutGroup*>(group.Get())) {
        lines.across = dynamic_cast<const HorizontalLayoutGroup*>(line);
        lines.spacing = {line->spacing, line->spacing};
    }
}

// Cells in one line after another are as large as they are on average.
void ReusingLayout::MeasureCells() {
    // At least 1, because lines.cells is used as a divisor and for remainders.
    if (const auto* grid = dynamic_cast<GridLayoutGroup*>(group.Get())) lines.cells = std::max(grid->constraintCount, 1);
    const auto* line = dynamic_cast<LineLayoutGroup*>(group.Get());
    if (!line) return;
    if (!cells.empty()) {
        Vector2 sum;
        for (const auto& cell : cells) sum = sum + cell->GetRect().Size();
        lines.cell = {sum.x / float(cells.size()), sum.y / float(cells.size())};  // exactly their size, when they are alike
    }
    const auto& pad = line->padding;
    const Vector2 size = GetSceneObject()->GetRect().Size();
    // The align value shares out the free space: in a list 200 high with cells of 100, no padding
    // and 0.5, the first cell begins at -50, in the middle.
    if (lines.across) lines.first = {pad.left, -((size.y - lines.cell.y - pad.top - pad.bottom) * (1 - line->align.y) + pad.top)};
    else lines.first = {(size.x - lines.cell.x - pad.left - pad.right) * line->align.x + pad.left, -pad.top};
}

void ReusingLayout::LateUpdate() {
    if (!group) return;
    const bool isNew = !isSetUp;
    if (isNew) SetUp();
    const Vector2 size = scrolled->GetParent()->GetRect().Size(), before = std::exchange(viewSize, size);
    // Comes before the children are looked at, so cells that the callback makes are picked up in
    // this same update. The view size starts at zero, so the first update normally gets here too.
    if (size != before && onResized) onResized();
    // Only the size across the scrolling direction can change how cells are arranged; a longer
    // view just shows more lines.
    const bool hasOtherLines = lines.across ? size.y != before.y : size.x != before.x;
    const uint32_t changes = GetSceneObject()->GetContentChanges();
    if (isNew || hasOtherLines || (changes != seenChanges && HaveChildrenChanged())) {
        // Saved first, as Rebuild may change lines.cells and goes back to the start.
        const Vector2 place = GetAnchoredPosition();
        const int inLine = lines.cells, line = CountLinesBefore();
        Rebuild();
        if (!isNew && size != before) {  // the player reads on, also where lines hold more or less now
            const float moved = float(std::lround(float(line * inLine) / float(lines.cells)) - line) * lines.GetStep();
            SetAnchoredPosition(lines.across ? Vector2{place.x - moved, place.y} : Vector2{place.x, place.y + moved});
        }
    }
    // Read again, so that changes made by Rebuild itself are not taken for new ones in the next
    // update.
    seenChanges = GetSceneObject()->GetContentChanges();
    Follow();
}

// Compares the children with `cells` in order, leaving out fixed ones, of which just the number of
// active ones matters. Whether a cell is active is not compared, since ShowCells switches that
// itself.
bool ReusingLayout::HaveChildrenChanged() const {
    size_t seen = 0;
    int seenFixed = 0;
    for (SceneObject* child : GetSceneObject()->GetChildren()) {
        if (IsFixed(child)) seenFixed += child->IsActiveSelf();
        else if (seen == cells.size() || cells[seen++] != child) return true;
    }
    return seen != cells.size() || seenFixed != fixedCount;
}

// The order matters: measuring fills `lines`, which placing needs; PlaceFixed counts the fixed
// objects, which SizeContent needs; and ResetPosition places the cells with all of these.
void ReusingLayout::Rebuild() {
    cells.clear();
    for (SceneObject* child : GetSceneObject()->GetChildren()) {
        AnchorToUpperLeft(*child);
        if (!IsFixed(child)) cells.push_back(child);
    }
    MeasureCells();
    PlaceFixed();
    ShowCells();
    SizeContent();
    ResetPosition();
}

// Rows that fill the width of their list go on doing so.
void ReusingLayout::AnchorToUpperLeft(SceneObject& object) const {
    const bool isGrid = dynamic_cast<GridLayoutGroup*>(group.Get());
    // The size is taken before the anchors change, because with stretched anchors sizeDelta is
    // relative to the parent, and with joined ones it is the size itself.
    object.Place([&, size = object.GetRect().Size()](Placement& place) {
        const bool fillsWidth = place.anchorMin.x != place.anchorMax.x && !isGrid && !lines.across;
        const bool fillsHeight = place.anchorMin.y != place.anchorMax.y && !isGrid && lines.across;
        if (fillsWidth) place.position.x = 0;
        else place.anchorMin.x = place.anchorMax.x = 0, place.sizeDelta.x = size.x;
        if (fillsHeight) place.position.y = 0;
        else place.anchorMin.y = place.anchorMax.y = 1, place.sizeDelta.y = size.y;
    });
}

void ReusingLayout::PlaceFixed() {
    fixedCount = 0;
    // An inactive fixed object takes no position, so those after it move up.
    for (SceneObject* child : GetSceneObject()->GetChildren())
        if (IsFixed(child) && child->IsActiveSelf()) Put(*child, fixedCount++);
}

void ReusingLayout::ShowCells() {
    // Of 8 cells with a limit of 3, the last 5 are hidden. The initial limit of -1 hides all of
    // them.
    for (size_t i = 0; i < cells.size(); ++i)
        if (cells[i]) cells[i]->SetActive(int(i) < limit);
}

void ReusingLayout::SizeContent() {
    const int count = std::max(limit, 0) + fixedCount;
    // Rounds up: 10 items and 2 fixed objects in lines of 5 need 3 lines. With cells of 100 and a
    // spacing of 10 they measure 320, without padding.
    const int along = (count + lines.cells - 1) / lines.cells;
    const auto& pad = group->padding;
    auto measure = [](int number, float cell, float spacing) { return float(number) * cell + float(std::max(number - 1, 0)) * spacing; };
    Vector2 size = GetSceneObject()->GetRect().Size();
    const bool isGrid = dynamic_cast<GridLayoutGroup*>(group.Get());
    if (lines.across || isGrid) size.x = measure(lines.across ? along : lines.cells, lines.cell.x, lines.spacing.x) + pad.left + pad.right;
    if (!lines.across || isGrid) size.y = measure(lines.across ? lines.cells : along, lines.cell.y, lines.spacing.y) + pad.top + pad.bottom;
    GetSceneObject()->SetSize(size);
}

void ReusingLayout::SetLimited(int count) {
    limit = count;
    if (!isSetUp) return;  // all of it follows with the first late update
    ShowCells();
    SizeContent();
}

void ReusingLayout::ResetPosition() {
    if (!isSetUp) return;
    StopMovement();
    const float start = overridePlace > 0 ? overridePlace + GetStart() : 0;
    scrolled->Place([&](Placement& place) { (lines.across ? place.position.x : place.position.y) = 0; });
    currentPlace = 0;
    currentLine = 0;
    // Cells are first placed for the start of the list, even with an override; the next Follow
    // then brings them to the place that is scrolled to below.
    for (int i = 0; i < int(cells.size()); ++i) PlaceCell(i);
    if (start > 0)
        scrolled->Place([&](Placement& place) { (lines.across ? place.position.x : place.position.y) = lines.across ? -start : start; });
}

void ReusingLayout::SetOverrideIndex(int index) {
    if (index < 0) return;
    // The number of cells in a line and the step are known only after this, so it can't wait for
    // the first late update.
    if (!isSetUp && group) SetUp(), Rebuild();
    overridePlace = float(index / lines.cells) * lines.GetStep();
}

void ReusingLayout::AddTopFixedObject(SceneObject& object) {
    if (!IsFixed(&object)) fixed.push_back(&object);
    if (!isSetUp) return;
    PlaceFixed();
    SizeContent();
}

void ReusingLayout::RemoveTopFixedObject(SceneObject& object) {
    std::erase(fixed, &object);
    if (!isSetUp) return;
    PlaceFixed();
    SizeContent();
}

Vector2 ReusingLayout::GetAnchoredPosition() const { return Vector2((scrolled ? *scrolled : *GetSceneObject()).GetPlacement().position); }

void ReusingLayout::SetAnchoredPosition(Vector2 position) {
    StopMovement();
    (scrolled ? *scrolled : *GetSceneObject()).Place([&](Placement& place) {
        place.position.x = position.x, place.position.y = position.y;
    });
}

void ReusingLayout::StopMovement() const {
    if (auto* scroll = GetSceneObject()->GetAbove<ScrollRect>()) scroll->StopMovement();
}

float ReusingLayout::GetScrolled() const {
    const Vector3 position = scrolled->GetPlacement().position;
    // Further on, a sideways content has a smaller x and a vertical one a larger y, so y is
    // negated to make both count downwards.
    return lines.across ? position.x : -position.y;
}

float ReusingLayout::GetStart() const {
    const SceneObject& object = *GetSceneObject();
    if (scrolled == &object) return 0;
    const Rect own = object.GetRect(), whole = scrolled->GetRect();
    // Goes through world space, as other objects may lie between the list and the content. A list
    // that begins 300 below the top of the content gives 300.
    const Vector3 corner = object.GetWorldMatrix().TransformPoint({own.x, own.YMax()});
    const Vector2 inside = ToLocal(*scrolled, Vector2(corner));
    return lines.across ? inside.x - whole.x : whole.YMax() - inside.y;
}

int ReusingLayout::CountLinesBefore() const {
    const float before = -(GetScrolled() + GetStart()), step = lines.GetStep();
    return before > 0 && step >= SmallestLine ? int(before / step) : 0;
}

void ReusingLayout::Follow() {
    const float size = lines.Along(lines.cell), step = lines.GetStep();
    if (!scrolled || cells.empty() || size < SmallestLine || step < SmallestLine) return;
    const float position = std::min(GetScrolled() + GetStart(), 0.f);  // nothing comes before the first
    int moved = 0;
    auto move = [&](float beyond, int direction) {
        if (!(beyond > 0)) return;
        // The cap keeps the number within the range of int, however far the jump.
        const int count = int(std::ceil(std::min(beyond / step, 1e9f)));
        moved += direction * count;
        currentPlace -= float(direction * count) * step;
    };
    // With cells of 100 and a step of 110, a place of 0 and a position of -250 leave 50 beyond the
    // two spare cells, so one line moves and the place becomes -110. The call after it starts from
    // that new place, and moves back when the position lies before it.
    move(currentPlace - position - LinesBehind * size, 1);
    move(position - currentPlace, -1);
    if (!moved) return;

    const int pooled = int(cells.size()) / lines.cells, before = std::exchange(currentLine, currentLine + moved);
    if (moved > 0)
        for (int line = std::max(currentLine - pooled, before); line < currentLine; ++line) PlaceLine(line + pooled);
    else
        for (int line = std::min(currentLine + pooled, before) - 1; line >= currentLine; --line) PlaceLine(line);
}

void ReusingLayout::PlaceLine(int line) {
    for (int i = 0; i < lines.cells; ++i) PlaceCell(line * lines.cells + i - fixedCount);
}

void ReusingLayout::PlaceCell(int index) {
    if (index < 0 || index >= limit) return;
    SceneObject* cell = cells[size_t(index) % cells.size()].Get();
    if (!cell) return;
    Put(*cell, index + fixedCount);
    if (onUpdatePosition) onUpdatePosition(index, *cell);
}

void ReusingLayout::Put(SceneObject& object, int position) const {
    const float line = float(position / lines.cells), place = float(position % lines.cells);
    const Vector2 pivot = object.GetPlacement().pivot, step = lines.cell + lines.spacing;
    const float x = lines.first.x + (lines.across ? line : place) * step.x + lines.cell.x * pivot.x;
    const float y = lines.first.y - (lines.across ? place : line) * step.y - lines.cell.y * (1 - pivot.y);
    object.Place([&](Placement& now) {
        // A stretched axis keeps the 0 set by AnchorToUpperLeft, so the row goes on filling its
        // list.
        if (now.anchorMin.x == now.anchorMax.x) now.position.x = x;
        if (now.anchorMin.y == now.anchorMax.y) now.position.y = y;
    });
}

bool ReusingLayout::IsFixed(const SceneObject* object) const {
    return std::ranges::any_of(fixed, [&](const auto& one) { return one == object; });
}

}  // namespace Orvane
