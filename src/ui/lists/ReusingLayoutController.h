// A long list of a screen, on a few copies of one element:
//
//     rows.RegisterCallback(this, [this](ReusingLayoutController::UpdateData row) { Show(row.duplicateIndex, names[row.index]); });
//     rows.Setup(*this, VLayout_List_Rows, Btn_Rows_Row);
//     rows.SetLimited(names.size());
//     rows.ResetPosition();
//
// A click on a copy concerns the item `GetIndex(copy)`.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class ReusingLayout;

class ReusingLayoutController : public Object {
public:
    static constexpr int InvalidIndex = -1;
    struct UpdateData {
        int index;           // of the item
        int duplicateIndex;  // of the copy that must show it
    };
    using Callback = std::function<void(UpdateData)>;

    ReusingLayoutController() = default;
    ~ReusingLayoutController() override;
    ReusingLayoutController(const ReusingLayoutController&) = delete;
    ReusingLayoutController& operator=(const ReusingLayoutController&) = delete;

    // On a layout group. Copies of a template, or what `make` gives: as many as can be seen, and some more. A window that
    // takes another shape may ask for the next ones later.
    using Maker = std::function<UIElementObject(int number)>;
    void Setup(UISceneBase& screen, uint64_t layoutId, uint64_t templateId, int firstCopy = 0);
    void Setup(const UIElementObject& layout, Maker make);
    void Setup(const UIElementObject& layout, const std::vector<UIElementObject>& targets);  // these alone
    bool fitsColumns = false;  // a grid has as many columns as there is room for
    void RegisterCallback(Owner owner, Callback callback) { callbacks.push_back({std::move(owner), std::move(callback)}); }

    void SetLimited(int count);
    void ResetPosition();
    void SetOverridePositionFromIndex(int index);
    int GetIndex(int duplicateIndex) const;

    Vector2 GetPosition() const;
    void SetPosition(Vector2 position);
    void AddTopFixedObject(SceneObject& object);
    void RemoveTopFixedObject(SceneObject& object);

private:
    struct Cell {
        UIElementObject element;
        int index;
    };
    void Attach(const UIElementObject& layout);
    void MakeCells(const UIElementObject& layout, const Maker& make);
    void Update(int index, const SceneObject& object);

    Ref<ReusingLayout> layout;
    std::vector<Cell> cells;
    std::vector<std::pair<Owner, Callback>> callbacks;
};

}  // namespace Orvane
