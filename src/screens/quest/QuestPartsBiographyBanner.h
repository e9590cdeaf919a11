// A shortcut to the biography that the server recommends, on the tabs of the quest screen.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class QuestPartsBiographyBanner : public UIPartsBase {
public:
    explicit QuestPartsBiographyBanner(UISceneBase& scene);
    void Setup(int32_t characterBaseId);  // 0: none, and it stays closed
};

}  // namespace Orvane
