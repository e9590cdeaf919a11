// The world from high above, behind the tabs and the lists.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class QuestPartsWorldMap : public UIPartsBase {
public:
    explicit QuestPartsWorldMap(UISceneBase& scene);
    void PlayZoomInAnimation(Owner owner, std::function<void()> onEnd);  // down to an area; afterwards it lies as before
};

}  // namespace Orvane
