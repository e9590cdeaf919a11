/*
 * Lays out entries of differing heights as offsets below the content's top, and binds a small set
 * of copies to those in view. A change to the list recomputes offsets from the changed entry on
 * and sets `isStale`; the copies follow at the next CheckDisplayNode. That finds the visible
 * range, frees the nodes outside it and has Show bind them to entries that came into view. Init
 * must come before any entry is added, since the node types supply the heights.
 */
#include "ui/layout/FlexScrollController.h"

#include "engine/ui/Input.h"

namespace Orvane {

void FlexScrollController::Init(UISceneBase& owner, SceneObject& contentObject, std::vector<NodeType> nodeTypes, int displayNodeCount,
                                float gap, int firstIndex) {
    screen = &owner;
    content = &contentObject;
    types = std::move(nodeTypes);
    spacing = gap;
    firstDuplicateIndex = firstIndex;
    displayNodes.assign(size_t(displayNodeCount), {.copies = std::vector<UIElementObject>(types.size())});
    isStale = true;
}

void FlexScrollController::InitList() {
    entries.clear();
    LayOut(0);
}

// `onIsActive` is asked with the position in `items`, not with the item's `listIndex`.
void FlexScrollController::AddList(const std::vector<FlexScrollListItem>& items, const std::function<bool(int)>& onIsActive) {
    const size_t from = entries.size();
    for (int i = 0; i < int(items.size()); ++i)
        if (!onIsActive || onIsActive(i)) entries.push_back({items[size_t(i)], 0, 0});
    LayOut(from);
}

void FlexScrollController::InsertList(int index, const FlexScrollListItem& item) {
    // An index past the end appends: with 3 entries, 9 becomes 3. RemoveList ignores such an index
    // instead.
    index = std::clamp(index, 0, Count());
    entries.insert(entries.begin() + index, {item, 0, 0});
    LayOut(size_t(index));
}

void FlexScrollController::RemoveList(int index) {
    if (index < 0 || index >= Count()) return;
    entries.erase(entries.begin() + index);
    LayOut(size_t(index));
}

// Entries before `from` must already have right offsets. With spacing 15, heights 40 and 144 give
// tops 0 and 55 and a content height of 214, the last spacing included.
void FlexScrollController::LayOut(size_t from) {
    float contentSize = from > 0 ? entries[from - 1].top + entries[from - 1].height + spacing : 0;
    for (size_t i = from; i < entries.size(); ++i) {
        Entry& entry = entries[i];
        entry.top = contentSize;
        entry.height = types.at(size_t(entry.item.nodeType)).height + std::max(entry.item.height, 0.f);
        contentSize += entry.height + spacing;
    }
    if (content) content->SetSize({content->GetRect().width, contentSize});
    isStale = true;
}

void FlexScrollController::CheckDisplayNode() {
    if (!content || !screen) return;
    const SceneObject& view = *GetSceneObject();
    // Nothing is done unless the list changed or the content moved since the last look.
    if (!isStale && seenMoves == content->GetMoves()) return;

    const Rect seen = view.GetRect();
    const Matrix4& place = view.GetWorldMatrix();
    const float contentTop = content->GetRect().YMax();
    // Local y grows upwards but entry tops grow downwards, hence the subtraction: with the
    // content's top at 0, a view edge at -300 lies at 300.
    const float top = contentTop - ToLocal(*content, Vector2(place.TransformPoint({seen.x, seen.YMax()}))).y;
    const float bottom = contentTop - ToLocal(*content, Vector2(place.TransformPoint({seen.x, seen.y}))).y;
    seenMoves = content->GetMoves();

    // Those that touch the edge alone are not seen.
    const auto first = std::ranges::partition_point(entries, [&](const Entry& entry) { return entry.top + entry.height <= top; });
    // Both searches need offsets that rise with the index, as LayOut makes them. The range
    // excludes its end, so 4 to 7 shows entries 4, 5 and 6.
    const auto last = std::partition_point(first, entries.end(), [&](const Entry& entry) { return entry.top < bottom; });
    const int from = int(first - entries.begin()), to = int(last - entries.begin());

    // A node still in view keeps its entry and is not filled again, unless the list is stale.
    for (DisplayNode& node : displayNodes)
        if (isStale || node.entry < from || node.entry >= to) node.entry = -1;
    isStale = false;
    for (int index = from; index < to; ++index) {
        if (std::ranges::find(displayNodes, index, &DisplayNode::entry) != displayNodes.end()) continue;
        auto free = std::ranges::find(displayNodes, -1, &DisplayNode::entry);
        // Inserting can move the nodes in memory, so `free` is taken from the result. Growing at
        // the end keeps the positions that duplicate numbers are made from.
        if (free == displayNodes.end()) free = displayNodes.insert(free, {.copies = std::vector<UIElementObject>(types.size())});
        Show(*free, index);
    }
    // Hiding comes last, so a copy that was just bound again is not switched off in between.
    for (const DisplayNode& node : displayNodes)
        if (node.entry < 0)
            for (const UIElementObject& copy : node.copies) copy.SetActive(false);
}

void FlexScrollController::Show(DisplayNode& node, int index) {
    node.entry = index;
    const Entry entry = entries[size_t(index)];
    const auto type = size_t(entry.item.nodeType);
    node.listIndex = entry.item.listIndex;
    if (!node.copies[type]) {
        // Gives each pair of node and type its own number: with 2 types, node 3 and type 1 get 3 *
        // 2 + 1 = 7.
        const auto number = int(size_t(&node - displayNodes.data()) * types.size() + type);
        node.copies[type] = screen->DuplicateObject(types[type].elementId, firstDuplicateIndex + number);
        if (SceneObject* object = node.copies[type].GetSceneObject()) object->SetParent(content.Get(), false);
    }
    for (size_t i = 0; i < types.size(); ++i) node.copies[i].SetActive(i == type);
    const UIElementObject copy = node.copies[type];
    if (SceneObject* object = copy.GetSceneObject()) {
        // Puts the copy's top edge at the entry's top wherever its pivot is: content top 0, entry
        // top 55 and a scaled YMax of 60 give y = -115.
        const float y = content->GetRect().YMax() - entry.top - object->GetRect().YMax() * object->GetPlacement().scale.y;
        object->SetLocalPosition({object->GetLocalPosition().x, y});
    }
    if (updateNode) updateNode(entry.item.listIndex, copy);
}

// Reads the number kept in the node, so a press between a list change and the next look still
// finds what is on screen.
int FlexScrollController::GetLogIndex(int duplicateIndex) const {
    for (const DisplayNode& node : displayNodes)
        for (const UIElementObject& copy : node.copies)
            if (node.entry >= 0 && copy && copy.GetDuplicateIndex() == duplicateIndex) return node.listIndex;
    return -1;
}

}  // namespace Orvane
