// A list of entries of several kinds and heights, such as a chat. Only the few that can be seen have
// elements; these are bound to other entries as the content scrolls.
//
//     list.Init(*this, content, {{AnimGrp_Content_Balloon, 120}, {TxtLabel_Content_Date, 40}}, 10, 15);
//     list.updateNode = [this](int listIndex, const UIElementObject& shown) { … };
//     list.AddList({{.nodeType = 1, .listIndex = -1}, {.nodeType = 0, .listIndex = 0, .height = 24}});
//
// It stands on the object of the visible rectangle.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

struct FlexScrollListItem {
    int nodeType = 0;
    int listIndex = 0;  // the caller's own number for it
    float height = 0;   // beyond that of its template
};

class FlexScrollController : public Component {
public:
    struct NodeType {
        uint64_t elementId = 0;  // of the template
        float height = 0;
    };
    // So many are usually seen. The copies get duplicate indexes from `firstDuplicateIndex` on.
    void Init(UISceneBase& screen, SceneObject& content, std::vector<NodeType> types, int displayNodeCount, float spacing,
              int firstDuplicateIndex = 0);
    std::function<void(int listIndex, const UIElementObject& shown)> updateNode;  // fills what comes into view

    void InitList();  // empties it
    void AddList(const std::vector<FlexScrollListItem>& items, const std::function<bool(int)>& onIsActive = {});
    void InsertList(int index, const FlexScrollListItem& item);
    void RemoveList(int index);
    void Redraw() { isStale = true; }  // fills all that is seen anew
    void CheckDisplayNode();           // each frame

    int Count() const { return int(entries.size()); }
    const FlexScrollListItem& GetItem(int index) const { return entries.at(size_t(index)).item; }
    float GetTop(int index) const { return entries.at(size_t(index)).top; }  // below the content's
    int GetLogIndex(int duplicateIndex) const;  // of the entry that this copy shows, or -1

protected:
    void LateUpdate() override { CheckDisplayNode(); }
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Lists}; }

private:
    struct Entry {
        FlexScrollListItem item;
        float top, height;  // below the content's top
    };
    struct DisplayNode {
        int entry = -1, listIndex = -1;  // which stays what is seen, until the next look
        std::vector<UIElementObject> copies;  // by node type, made when first needed
    };
    void LayOut(size_t from);
    void Show(DisplayNode& node, int index);

    Ref<UISceneBase> screen;
    Ref<SceneObject> content;
    std::vector<NodeType> types;
    std::vector<Entry> entries;
    std::vector<DisplayNode> displayNodes;
    float spacing = 0;
    int firstDuplicateIndex = 0;
    uint32_t seenMoves = 0;
    bool isStale = true;
};

}  // namespace Orvane
