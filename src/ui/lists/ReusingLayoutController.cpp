/*
 * Supplies a ReusingLayout with cells and tells the registered callbacks which item a cell has to
 * show. Setup must come first, as the calls that are passed on do nothing without a layout. Update
 * notes the item in `cells`, where GetIndex looks it up by the duplicate's number.
 */
#include "ui/lists/ReusingLayoutController.h"

#include "engine/ui/Layout.h"
#include "ui/layout/LayoutUtility.h"
#include "ui/lists/ReusingLayout.h"

namespace Orvane {

// The list may stay, and already have its next controller.
ReusingLayoutController::~ReusingLayoutController() {
    // Both functions capture a controller, so they must not outlive it.
    if (layout && layout->controller == this) layout->onUpdatePosition = nullptr, layout->onResized = nullptr;
}

void ReusingLayoutController::Attach(const UIElementObject& element) {
    // A later Setup keeps the layout found first, even if it names another element.
    if (layout || !element.GetComponent<LayoutGroup>()) return;
    layout = &element.GetSceneObject()->GetOrAdd<ReusingLayout>();
    layout->controller = this;
    // Drops what a former controller left; only the Setup with a maker puts a new one in.
    layout->onResized = nullptr;
    layout->onUpdatePosition = [this](int index, SceneObject& cell) { Update(index, cell); };
}

void ReusingLayoutController::Setup(const UIElementObject& element, const std::vector<UIElementObject>& targets) {
    Attach(element);
    cells.clear();
    for (const UIElementObject& target : targets)
        if (target) cells.push_back({target, 0});
}

void ReusingLayoutController::Setup(const UIElementObject& element, Maker make) {
    Attach(element);
    cells.clear();
    if (!layout) return;
    MakeCells(element, make);
    // The maker is moved away here, so the first cells must be made before. Later calls add cells
    // when there is more room and remove none.
    layout->onResized = [=, this, make = std::move(make)] { MakeCells(element, make); };
}

void ReusingLayoutController::MakeCells(const UIElementObject& element, const Maker& make) {
    if (fitsColumns) LayoutGroupUtility::FitColumns(element);
    // The first cell is made without asking, because a line group is measured by it. If the number
    // can't be told it is 0, and the loop ends with that one cell.
    while (cells.empty() || int(cells.size()) < LayoutGroupUtility::CalcShowableNumInLayoutGroup(element, cells[0].element)) {
        const UIElementObject cell = make(int(cells.size()));
        if (!cell) return;
        cells.push_back({cell, 0});
    }
}

void ReusingLayoutController::Setup(UISceneBase& screen, uint64_t layoutId, uint64_t templateId, int firstCopy) {
    const UIElementObject element = screen.GetElement(layoutId), pattern = screen.GetElement(templateId);
    // The maker stays with the layout for later resizes, so it checks whether the screen still
    // exists.
    Setup(element, [=, screen = Ref(&screen)](int number) {
        const UIElementObject copy = screen ? screen->DuplicateObject(templateId, firstCopy + number) : UIElementObject();
        copy.SetParent(layoutId);
        return copy;
    });
    // The pattern is no cell.
    pattern.SetActive(false);
    // ReusingLayout takes each child that is not fixed for a cell, even an inactive one, so the
    // pattern has to leave the list.
    if (SceneObject* object = element.GetSceneObject(); object && pattern && pattern.GetSceneObject()->GetParent() == object)
        pattern.GetSceneObject()->SetParent(object->GetParent());
}

void ReusingLayoutController::Update(int index, const SceneObject& object) {
    auto cell = std::ranges::find(cells, &object, [](const Cell& one) { return one.element.GetSceneObject(); });
    if (cell == cells.end()) return;
    cell->index = index;
    const UpdateData update{index, cell->element.GetDuplicateIndex()};
    // Callbacks whose owner is gone are passed over, but stay in the list.
    for (size_t i = 0; i < callbacks.size(); ++i)
        if (callbacks[i].first.IsAlive()) callbacks[i].second(update);
}

void ReusingLayoutController::SetLimited(int count) {
    if (layout) layout->SetLimited(count);
}
void ReusingLayoutController::ResetPosition() {
    if (layout) layout->ResetPosition();
}
// Call this before ResetPosition, which is what scrolls to the index.
void ReusingLayoutController::SetOverridePositionFromIndex(int index) {
    if (layout) layout->SetOverrideIndex(index);
}

int ReusingLayoutController::GetIndex(int duplicateIndex) const {
    for (const Cell& cell : cells)
        if (cell.element.GetDuplicateIndex() == duplicateIndex) return cell.index;
    return InvalidIndex;
}

Vector2 ReusingLayoutController::GetPosition() const { return layout ? layout->GetAnchoredPosition() : Vector2(); }
void ReusingLayoutController::SetPosition(Vector2 position) {
    if (layout) layout->SetAnchoredPosition(position);
}
void ReusingLayoutController::AddTopFixedObject(SceneObject& object) {
    if (layout) layout->AddTopFixedObject(object);
}
void ReusingLayoutController::RemoveTopFixedObject(SceneObject& object) {
    if (layout) layout->RemoveTopFixedObject(object);
}

}  // namespace Orvane
