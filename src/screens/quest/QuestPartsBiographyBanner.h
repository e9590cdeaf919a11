// A shortcut to the biography that the server recommends, on the tabs of the quest screen.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class QuestSceneScript;

class QuestPartsBiographyBanner : public UIPartsBase {
public:
    explicit QuestPartsBiographyBanner(QuestSceneScript& scene);
    void Setup(int32_t characterBaseId);  // 0: none, and it stays hidden

protected:
    void OnOpen() override;

private:
    QuestSceneScript& quest;
    uint32_t characterBaseId = 0;
};

}  // namespace Orvane
