// Lets a long list live on a few cells. It stands beside a layout group, reads how that one arranges its
// children, and takes its place: the content is as large as if every item had its own cell, and a cell that is
// scrolled out at one end shows the item that comes into view at the other.
//
// Screens use it through a ReusingLayoutController.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class LayoutGroup;

class ReusingLayout : public Component {
public:
    std::function<void(int index, SceneObject& cell)> onUpdatePosition;  // the cell must show this item
    std::function<void()> onResized;                                     // there may be room for more cells, as in a reshaped window
    const void* controller = nullptr;                                    // whose these are

    void SetLimited(int count);   // how many items there are; the cells stay until `ResetPosition`
    void ResetPosition();         // to the start, with every cell
    void SetOverrideIndex(int index);  // where later resets start

    // Objects that stand before the items, as long as they are active.
    void AddTopFixedObject(SceneObject& object);
    void RemoveTopFixedObject(SceneObject& object);

    Vector2 GetAnchoredPosition() const;  // of what scrolls
    void SetAnchoredPosition(Vector2 position);

protected:
    void OnCreate() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Lists}; }

private:
    // Lines follow each other in the direction of scrolling; a row of a vertical list is a line of one cell.
    struct Lines {
        bool across = false;  // they scroll sideways
        int cells = 1;        // in each
        Vector2 cell, spacing, first;  // `first`: the upper left corner of the first cell
        float Along(Vector2 v) const { return across ? v.x : v.y; }
        float GetStep() const { return Along(cell) + Along(spacing); }
    };

    void SetUp();
    void MeasureCells();
    bool HaveChildrenChanged() const;
    void Rebuild();
    void AnchorToUpperLeft(SceneObject& object) const;
    void ShowCells();
    void PlaceFixed();
    void SizeContent();
    void Follow();
    void PlaceLine(int line);
    void PlaceCell(int index);
    void Put(SceneObject& object, int position) const;
    bool IsFixed(const SceneObject* object) const;
    void StopMovement() const;
    float GetScrolled() const;  // 0 at the start, less further on
    float GetStart() const;     // how far inside what scrolls the list begins
    int CountLinesBefore() const;  // the first that is seen

    Ref<LayoutGroup> group;
    Ref<SceneObject> scrolled;  // this object, or the content that holds it
    Lines lines;
    Vector2 viewSize;
    std::vector<Ref<SceneObject>> cells, fixed;
    int fixedCount = 0;  // of active ones
    int limit = -1;
    int currentLine = 0;      // the first that has cells
    float currentPlace = 0;   // where it begins, as `GetScrolled` counts
    float overridePlace = 0;
    uint32_t seenChanges = 0;
    bool isSetUp = false;
};

}  // namespace Orvane
