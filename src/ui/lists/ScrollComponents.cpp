/*
 * Steers the content of scroll views beyond plain dragging. For stopping on a child, the end of a
 * drag sets a target and LateUpdate glides towards it. For long grids, SetItems measures the grid,
 * ResetItems lays the items out once, and LateUpdate then carries whole lines from one end to the
 * other as the content moves. The holder writes its position back when the view strays from it,
 * and the map limits each drag and notes where it ended up.
 */
#include "ui/lists/ScrollComponents.h"

#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "engine/ui/Layout.h"

namespace Orvane {

// A new drag drops the target, or LateUpdate would pull the content against the finger. The last
// delta before the release stands for the speed of the throw.
void UICenterOnChild::OnPointer(PointerEvent& event) {
    if (event.kind == PointerKind::BeginDrag) target.reset();
    if (event.kind == PointerKind::Drag) lastMove = event.delta;
    if (event.kind == PointerKind::EndDrag) Recenter();
}

// The present content position plus the way from the child's centre to the view's, both in the
// view's coordinates. With the content at -300 and the child 120 to the right of the centre, that
// is -420. An axis that does not scroll stays as it is.
Vector2 UICenterOnChild::GetTarget(const SceneObject& child) const {
    const auto& scroll = *GetSceneObject()->Get<ScrollRect>();
    const Matrix4& place = child.GetWorldMatrix();
    const Vector2 inView = ToLocal(*GetSceneObject(), Vector2(place.TransformPoint(Vector3(child.GetRect().Center()))));
    Vector2 away = GetSceneObject()->GetRect().Center() - inView;
    if (!scroll.horizontal) away.x = 0;
    if (!scroll.vertical) away.y = 0;
    return Vector2(scroll.content->GetPlacement().position) + away;
}

void UICenterOnChild::Recenter() {
    const auto* scroll = GetSceneObject()->Get<ScrollRect>();
    if (!scroll || !scroll->content) return;
    const Vector2 now(scroll->content->GetPlacement().position);
    // Sibling indices in child order, so a step to the neighbour skips hidden children and the
    // result still fits CenterOn.
    std::vector<int> children;  // those that are there
    for (SceneObject* child : scroll->content->GetChildren())
        if (child->IsActiveSelf()) children.push_back(child->GetSiblingIndex());
    if (children.empty()) return;
    auto away = [&](int child) {
        const Vector2 way = GetTarget(*scroll->content->GetChildren()[size_t(child)]) - now;
        return scroll->horizontal ? way.x : way.y;
    };
    auto nearest = std::ranges::min_element(children, {}, [&](int child) { return std::abs(away(child)); });
    // What was thrown goes on, unless the nearest already lies ahead.
    const float move = scroll->horizontal ? lastMove.x : lastMove.y;
    // A negative product means that the nearest child lies against the throw. Across, with a
    // threshold of 10, a last move of -30 and a nearest child that needs +40, the next child is
    // taken; at either end the nearest stays.
    if (nextContentThreshold > 0 && std::abs(move) > nextContentThreshold && away(*nearest) * move < 0) {
        const bool isNext = scroll->horizontal ? move < 0 : move > 0;
        if (isNext && nearest + 1 != children.end()) ++nearest;
        if (!isNext && nearest != children.begin()) --nearest;
    }
    CenterOn(*nearest, false);
}

void UICenterOnChild::CenterOn(int index, bool instantly) {
    auto* scroll = GetSceneObject()->Get<ScrollRect>();
    if (!scroll || !scroll->content || index < 0 || index >= int(scroll->content->GetChildren().size())) return;
    const SceneObject& child = *scroll->content->GetChildren()[size_t(index)];
    if (!child.IsActive()) return;
    scroll->StopMovement();
    onCenter(index);
    const Vector2 whole = scroll->content->GetRect().Size(), one = child.GetRect().Size();
    if (scroll->horizontal ? one.x >= whole.x : one.y >= whole.y) return;
    target = GetTarget(child);
    if (!instantly) return;
    scroll->content->Place([&](Placement& place) { place.position.x = target->x, place.position.y = target->y; });
    target.reset();
}

void UICenterOnChild::LateUpdate() {
    const auto* scroll = GetSceneObject()->Get<ScrollRect>();
    if (!target || !scroll || !scroll->content) return;
    // Compared with a squared distance, so the content snaps into place within 0.1 units. Before
    // that each frame covers a share of the rest, about 13 % at 60 frames a second and strength 8.
    constexpr float Near = 0.01f;
    const Vector2 now(scroll->content->GetPlacement().position);
    Vector2 next = Lerp(now, *target, Clamp01(GetWorld().deltaTime * springStrength));
    const Vector2 left = *target - next;
    if (left.x * left.x + left.y * left.y <= Near) next = *target, target.reset();
    scroll->content->Place([&](Placement& place) { place.position.x = next.x, place.position.y = next.y; });
}

void InfiniteScroll::SetItems(const std::vector<SceneObject*>& items, int limitNum) {
    auto* scroll = GetSceneObject()->Get<ScrollRect>();
    const auto* grid = scroll && scroll->content ? scroll->content->Get<GridLayoutGroup>() : nullptr;
    if (!grid || items.empty()) return;
    lineItems = grid->constraint == GridLayoutGroup::Constraint::Flexible ? 1 : std::max(grid->constraintCount, 1);
    // LateUpdate carries lineItems items at a time and leaves their columns alone, so an
    // incomplete line would mix up the columns.
    if (items.size() % size_t(lineItems) != 0) return;
    itemSize = IsAcross() ? grid->cellSize.x : grid->cellSize.y;
    pitch = itemSize + (IsAcross() ? grid->spacing.x : grid->spacing.y);
    scroll->horizontal = IsAcross();
    scroll->vertical = !IsAcross();
    scroll->edge = isLimited ? ScrollRect::Edge::Elastic : ScrollRect::Edge::Free;
    if (auto* fitter = scroll->content->Get<ContentSizeFitter>()) fitter->SetEnabled(false);
    for (SceneObject* item : items) {
        item->SetParent(scroll->content.Get(), false);
        item->SetActive(true);
        itemList.push_back(item);
    }
    if (isLimited) SetupLimited(limitNum);
    ResetItems();
}

// Rounds up to whole lines and leaves out the gap after the last: 10 items in lines of 3 make 4
// lines, and a pitch of 110 with items of 100 gives 440 - 10 = 430.
void InfiniteScroll::SetupLimited(int limitNum) {
    itemsLimitNum = limitNum;
    const int lines = (limitNum + lineItems - 1) / lineItems;
    const float length = pitch * float(lines) - (pitch - itemSize);
    GetSceneObject()->Get<ScrollRect>()->content->Place(
        [&](Placement& place) { (IsAcross() ? place.sizeDelta.x : place.sizeDelta.y) = length; });
}

void InfiniteScroll::ResetItems() {
    if (itemList.empty()) return;
    SceneObject& content = *GetSceneObject()->Get<ScrollRect>()->content;
    content.Place([&](Placement& place) { (IsAcross() ? place.position.x : place.position.y) = 0; });
    // The grid has to place all items once, so hidden ones are shown first. It is switched off
    // afterwards, or a later layout would undo what PutOnLine does.
    for (const auto& item : itemList) item->SetActive(true);
    auto& grid = *content.Get<GridLayoutGroup>();
    grid.SetEnabled(true);
    RebuildLayout(content);
    grid.SetEnabled(false);
    const Vector3 first = itemList[0]->GetPlacement().position;
    firstPosition = IsAcross() ? first.x : first.y;
    firstLine = 0;
    inOrder.assign(itemList.begin(), itemList.end());
    for (size_t i = 0; i < itemList.size(); ++i) Tell(int(i), *itemList[i]);
}

// With a limit, items out of range are hidden, but onUpdateItem is raised for them too, so
// listeners must check the index.
void InfiniteScroll::Tell(int index, SceneObject& item) {
    if (isLimited) item.SetActive(index >= 0 && index < itemsLimitNum);
    onUpdateItem(index, item);
}

void InfiniteScroll::PutOnLine(SceneObject& item, int line) const {
    const float way = pitch * float(line);
    item.Place([&](Placement& place) { (IsAcross() ? place.position.x : place.position.y) = firstPosition + (IsAcross() ? way : -way); });
}

void InfiniteScroll::LateUpdate() {
    if (inOrder.empty()) return;
    const Vector3 place = GetSceneObject()->Get<ScrollRect>()->content->GetPlacement().position;
    const float scrolled = IsAcross() ? -place.x : place.y;
    const int lines = int(inOrder.size()) / lineItems;
    while (scrolled - pitch * float(firstLine) > 2 * itemSize) {
        for (int i = 0; i < lineItems; ++i) {
            const Ref<SceneObject> item = inOrder.front();
            inOrder.pop_front();
            inOrder.push_back(item);
            PutOnLine(*item, firstLine + lines);
            Tell((firstLine + lines) * lineItems + i, *item);
        }
        ++firstLine;
    }
    while (scrolled - pitch * float(firstLine) < 0) {
        --firstLine;
        // Runs backwards because push_front reverses the order; the line then stands in inOrder
        // with its first column in front.
        for (int i = lineItems - 1; i >= 0; --i) {
            const Ref<SceneObject> item = inOrder.back();
            inOrder.pop_back();
            inOrder.push_front(item);
            PutOnLine(*item, firstLine);
            Tell(firstLine * lineItems + i, *item);
        }
    }
}

void ScrollPositionHolder::PickUpCurrentPosition() {
    if (const auto* scroll = GetSceneObject()->Get<ScrollRect>()) {
        const Vector2 now = scroll->GetNormalizedPosition();
        SavePosition(now.x, now.y);
    }
}

// Runs each frame while enabled, so small differences are tolerated and axes that do not scroll
// cannot trigger a write.
void ScrollPositionHolder::OverrideScrollPosition() {
    auto* scroll = GetSceneObject()->Get<ScrollRect>();
    if (!scroll || !scroll->content || holdType == HoldType::None) return;
    const Vector2 now = scroll->GetNormalizedPosition(), wanted = GetPosition();
    if ((scroll->horizontal && std::abs(now.x - wanted.x) > 0.0001f) || (scroll->vertical && std::abs(now.y - wanted.y) > 0.0001f))
        scroll->SetNormalizedPosition(wanted);
}

void UIScrollMapScript::OnPointer(PointerEvent& event) {
    if (disabledDrag && event.kind >= PointerKind::Drag) return;
    ScrollRect::OnPointer(event);
    if (event.kind != PointerKind::Drag || !content) return;
    const Vector2 view = GetSceneObject()->GetRect().Size(), size = content->GetRect().Size();
    if (view.x <= 0 || view.y <= 0) return;
    // The limit grows with the square of the content's size: 2000 in a view of 1000 may move 2000
    // / 8 * 2 = 500 either way.
    const Vector2 most{size.x / 8 * size.x / view.x, size.y / 8 * size.y / view.y};
    content->Place([&](Placement& place) {
        place.position.x = std::clamp(place.position.x, -most.x, most.x);
        place.position.y = std::clamp(place.position.y, -most.y, most.y);
    });
    Data::LocalData::Instance().temporary->questMapLastPosition = Vector2(content->GetPlacement().position);
}

// Moves this object, not its content, and the opposite way: for a content 2000 wide the limit is
// 500, so an x of 700 puts it at -500.
void UIScrollMapScript::SetPosition(Vector2 position) {
    if (!content) return;
    const Vector2 most = content->GetRect().Size() * 0.25f;
    GetSceneObject()->SetLocalPosition(
        {-std::clamp(position.x, -most.x, most.x), -std::clamp(position.y, -most.y, most.y), GetSceneObject()->GetLocalPosition().z});
}

}  // namespace Orvane
