#include "ui/lists/ReusingLayoutController.h"

#include "engine/ui/Layout.h"
#include "ui/layout/LayoutUtility.h"
#include "ui/lists/ReusingLayout.h"

namespace Orvane {

// The list may stay, and already have its next controller.
ReusingLayoutController::~ReusingLayoutController() {
    if (layout && layout->controller == this) layout->onUpdatePosition = nullptr, layout->onResized = nullptr;
}

void ReusingLayoutController::Setup(const UIElementObject& element, const std::vector<UIElementObject>& targets) {
    if (!layout && element.GetComponent<LayoutGroup>()) {
        layout = &element.GetSceneObject()->GetOrAdd<ReusingLayout>();
        layout->controller = this;
        layout->onResized = nullptr;
        layout->onUpdatePosition = [this](int index, SceneObject& cell) { Update(index, cell); };
    }
    cells.clear();
    for (const UIElementObject& target : targets)
        if (target) cells.push_back({target, 0});
}

int ReusingLayoutController::Setup(UISceneBase& screen, uint64_t layoutId, uint64_t templateId, int firstCopy) {
    const UIElementObject element = screen.GetElement(layoutId), pattern = screen.GetElement(templateId);
    auto fill = [=, this, screen = Ref(&screen), copies = std::vector<UIElementObject>()]() mutable {
        const auto needed = size_t(LayoutGroupUtility::CalcShowableNumInLayoutGroup(element, pattern));
        if (!screen || (copies.size() >= needed && !copies.empty())) return;
        while (copies.size() < needed) {
            copies.push_back(screen->DuplicateObject(templateId, firstCopy + int(copies.size())));
            copies.back().SetParent(layoutId);
        }
        Setup(element, copies);
    };
    fill();
    if (layout) layout->onResized = fill;
    // The pattern is no cell.
    pattern.SetActive(false);
    if (SceneObject* object = element.GetSceneObject(); object && pattern && pattern.GetSceneObject()->GetParent() == object)
        pattern.GetSceneObject()->SetParent(object->GetParent());
    return int(cells.size());
}

void ReusingLayoutController::Update(int index, const SceneObject& object) {
    auto cell = std::ranges::find(cells, &object, [](const Cell& one) { return one.element.GetSceneObject(); });
    if (cell == cells.end()) return;
    cell->index = index;
    const UpdateData update{index, cell->element.GetDuplicateIndex()};
    for (size_t i = 0; i < callbacks.size(); ++i)
        if (callbacks[i].first.IsAlive()) callbacks[i].second(update);
}

void ReusingLayoutController::SetLimited(int count) {
    if (layout) layout->SetLimited(count);
}
void ReusingLayoutController::ResetPosition() {
    if (layout) layout->ResetPosition();
}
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
