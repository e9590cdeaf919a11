// A long list in a scroll view, which can ask for more while it is read:
//
//     UIListView rows(*this, {ScrRect_Log_View, VLayout_View_Content, Btn_Content_Row}, [this](int index, int copy) { … });
//     rows.callApiAddOffset = [this](int offset, auto arrived) { … arrived(int(places.size())); };
//     rows.SetItemNum(int(places.size()));
#pragma once

#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

class UIListView : public Object {
public:
    struct Ids {
        uint64_t scrollRectId, viewContentId, listItemId;  // the view, its layout group, the template
    };
    using Fill = std::function<void(int index, int copy)>;
    // Lists made from one template need copies of their own, from `firstCopy` on.
    UIListView(UISceneBase& owner, const Ids& ids, Fill fill, int firstCopy = 0);

    // Another list, whose rows are drawn from its first on; with `disableResetPos` from where the former one stood.
    void SetItemNum(int count, bool disableResetPos = false);
    int GetItemNum() const { return itemNum; }
    void RedrawListView();  // the same list, whose rows tell something new
    int GetListIndex(int copy) const { return reusingLayout.GetIndex(copy); }
    void SetListPosition(int topItemIndex);

    void StorePosition() { storedPosition = reusingLayout.GetPosition(); }
    void RestorePosition() { reusingLayout.SetPosition(storedPosition); }

    // Called when the last entry comes into view; `arrived` takes how many there are now. As many as before: that was the
    // end. Unanswered, it is asked again when that entry is next seen.
    std::function<void(int offset, std::function<void(int itemNum)> arrived)> callApiAddOffset;

private:
    void Show(ReusingLayoutController::UpdateData update);

    Ref<UISceneBase> owner;
    Ids ids;
    Fill fill;
    ReusingLayoutController reusingLayout;
    Vector2 storedPosition;
    int itemNum = 0;
    int list = 0;  // how many have been shown
    bool waitUpdate = false, isComplete = false;
};

}  // namespace Orvane
