// How much of a list can be seen, and where it must be scrolled to.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane {

class ScrollRect;

namespace LayoutGroupUtility {

// How many children a recycling list needs: those that fit into the part that its mask shows, and three
// lines more. 0 when that cannot be told.
int CalcShowableNumInLayoutGroup(const UIElementObject& layoutGroup, const UIElementObject& child);

struct GridCount {
    int showableNum = 0;
    int fitInMaskNum = 0;
};
GridCount CalcShowableNumInGridLayout(const UIElementObject& layoutGroup);

void FitColumns(const UIElementObject& grid);  // as many as its place has room for: wider screens show more

// Of the nearest mask above, else of the screen.
Vector2 GetMaskSizeInParent(const SceneObject& layoutGroup);

}  // namespace LayoutGroupUtility

namespace ScrollAreaUtility {

void SetScrollNormalizedPositionAndContentForceRebuild(ScrollRect* scroll, float normalizedPosition);
float GetVerticalScrollNormalizedPositionFromChild(ScrollRect* scroll, int childIndex);

}  // namespace ScrollAreaUtility

}  // namespace Orvane
