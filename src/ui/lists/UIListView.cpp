/*
 * Draws a long list through reused rows and fetches more entries as the reader reaches the end.
 * The controller reports each row to Show, which has it filled and, at the last entry, asks
 * callApiAddOffset for more. The answer raises itemNum and redraws the list where it stood. The
 * number in `list` ties an answer to the list that asked for it.
 */
#include "ui/lists/UIListView.h"

#include "core/Promised.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"

namespace Orvane {

UIListView::UIListView(UISceneBase& owner, const Ids& ids, Fill fill, int firstCopy) : owner(&owner), ids(ids), fill(std::move(fill)) {
    reusingLayout.RegisterCallback(this, [this](ReusingLayoutController::UpdateData update) { Show(update); });
    reusingLayout.Setup(owner, ids.viewContentId, ids.listItemId, firstCopy);
}

void UIListView::SetItemNum(int count, bool disableResetPos) {
    itemNum = count;
    // Reset before the controller is touched, since drawing rows can lead to Show, which reads
    // these flags. Raising `list` makes answers still under way for the former list void.
    waitUpdate = isComplete = false;
    ++list;
    const Vector2 place = reusingLayout.GetPosition();
    reusingLayout.SetLimited(count);
    reusingLayout.ResetPosition();
    if (disableResetPos) reusingLayout.SetPosition(place);
    StorePosition();
}

void UIListView::RedrawListView() {
    auto* scroll = owner ? owner->GetElement(ids.scrollRectId).GetComponent<ScrollRect>() : nullptr;
    const Vector2 velocity = scroll ? scroll->velocity : Vector2();
    StorePosition();
    reusingLayout.SetLimited(itemNum);
    reusingLayout.ResetPosition();
    RestorePosition();
    if (scroll) scroll->velocity = velocity;  // a thrown list flies on
}

void UIListView::Show(ReusingLayoutController::UpdateData update) {
    fill(update.index, update.duplicateIndex);
    // With 20 entries, row 19 asks with offset 20. An answer of 30 redraws with 30 entries, and 20
    // ends the asking. waitUpdate is set before the call, so drawing the row again meanwhile does
    // not ask twice.
    if (update.index + 1 != itemNum || waitUpdate || isComplete || !callApiAddOffset) return;
    constexpr int Unanswered = -1;
    waitUpdate = true;
    callApiAddOffset(itemNum, Promised<int>(
                                  this,
                                  [this, asked = list](int count) {
                                      if (asked != list) return;  // it shows something else by now
                                      waitUpdate = false;
                                      if (count == Unanswered) return;
                                      isComplete = count <= itemNum;
                                      if (std::exchange(itemNum, count) != count) RedrawListView();
                                  },
                                  Unanswered));
}

void UIListView::SetListPosition(int top) {
    const UIElementObject view = owner ? owner->GetElement(ids.scrollRectId) : UIElementObject(),
                          content = view ? owner->GetElement(ids.viewContentId) : UIElementObject();
    const UIElementObject pattern = content ? owner->GetElement(ids.listItemId) : UIElementObject();
    const auto* group = content.GetComponent<LineLayoutGroup>();
    auto* scroll = view.GetComponent<ScrollRect>();
    if (!pattern || !group || !scroll) return;
    const float row = pattern.GetSceneObject()->GetRect().height + group->spacing;
    if (row <= 0) return;
    reusingLayout.SetOverridePositionFromIndex(0);  // a new list has not been laid out yet
    // Rows that fit, rounded: a view of 500 with rows of 120 gives 4. Of 20 entries, top 5 leaves
    // 15 and goes to 600; top 18 leaves 2 and goes to the very end. In a list of 3, top 1 meets
    // neither condition and the list stays at its start.
    const int seen = int(std::floor(view.GetSceneObject()->GetRect().height / row + 0.5f));
    if (itemNum - top >= seen) reusingLayout.SetPosition({reusingLayout.GetPosition().x, float(top) * row});
    else if (top >= seen - 1) scroll->SetNormalizedPosition({scroll->GetNormalizedPosition().x, 0});
    StorePosition();
}

}  // namespace Orvane
