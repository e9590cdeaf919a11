// A part that shows a long list of records, each on a panel:
//
//     class FriendList : public ReusingListBase<FriendFollowDetail, FriendProfileData> {
//     public:
//         explicit FriendList(UISceneBase& parent) : ReusingListBase(parent, VLayout_List_Rows, Btn_Rows_Friend) {}
//     };
#pragma once

#include "ui/lists/ReusingLayoutController.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

template <std::default_initializable Panel, class Data>
class ReusingListBase : public UIPartsBase {
public:
    ReusingListBase(UISceneBase& parent, uint64_t panelParentId, uint64_t panelId)
        : UIPartsBase(parent), panelParentId(panelParentId), panelId(panelId) {}

    void Initialize() final {
        if (!GetParent()) return Initialized();
        reusingLayout.RegisterCallback(this,
                                       [this](ReusingLayoutController::UpdateData update) { Show(update.duplicateIndex, update.index); });
        reusingLayout.Setup(*GetParent(), panelParentId, panelId);
        Initialized();
    }

    // Without `resetPosition`, cells go on showing what they show until they are scrolled or applied again.
    void Apply(std::vector<Data> records, bool resetPosition) {
        data = std::move(records);
        reusingLayout.SetLimited(int(data.size()));
        if (resetPosition) reusingLayout.ResetPosition();
    }

    // After records were changed in place: all that are seen, or one.
    void Reapplication() {
        for (int i = 0; i < int(std::min(panels.size(), data.size())); ++i) Show(i, reusingLayout.GetIndex(i));
    }
    void Reapplication(int index) {
        for (int i = 0; i < int(panels.size()); ++i)
            if (reusingLayout.GetIndex(i) == index) return Show(i, index);
    }

    // What a copy shows; an empty record when it shows none.
    Data GetData(int duplicateIndex) const {
        const int index = reusingLayout.GetIndex(duplicateIndex);
        return index >= 0 && index < int(data.size()) ? data[size_t(index)] : Data();
    }

    // Presses of an element of the panels, with the record.
    void AddUIEventCallback(uint64_t elementId, std::function<void(const Data&)> callback) {
        OnClick(elementId, [this, callback = std::move(callback)](int copy) { callback(GetData(copy)); });
    }

protected:
    virtual void Initialized() {}
    virtual void InitializedPanel(int /*copy*/) {}

    std::deque<Panel> panels;  // one for each copy that has been shown
    std::vector<Data> data;
    ReusingLayoutController reusingLayout;

private:
    void Show(int panel, int index) {
        if (panel < 0 || index < 0 || index >= int(data.size())) return;
        while (panel >= int(panels.size())) {
            const int next = int(panels.size());
            panels.emplace_back().Initialize(*GetParent(), next);
            InitializedPanel(next);
        }
        panels[size_t(panel)].Apply(data[size_t(index)]);
    }

    uint64_t panelParentId, panelId;
};

}  // namespace Orvane
