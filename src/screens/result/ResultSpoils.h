// What a battle has left behind, and which of the quest's missions it has fulfilled.
#pragma once

#include "core/DelayAction.h"
#include "screens/icons/DropList.h"

namespace Orvane {

struct ResultData;

class UIResultQuestMissionPanel : public UIPartsBase {
public:
    explicit UIResultQuestMissionPanel(UISceneBase& scene);

    void Setup(const ResultData& data);  // of the selected quest; stays hidden when that has none
    void Update(float deltaTime) override { delayActions.Update(deltaTime); }

    static bool IsQuestMissionCleared(uint32_t questId, int index);  // by what the last reply told, if it did

private:
    void SetupMarks(uint32_t questId, const std::vector<int32_t>& clearedBefore);

    DelayActionContainer delayActions;
};

class ResultSpoils : public UIPartsBase {
public:
    explicit ResultSpoils(UISceneBase& scene);

    void Show(const ResultData& data);
    void Update(float deltaTime) override;

private:
    void ShowItems(const ResultData& data);

    const std::shared_ptr<UIResultQuestMissionPanel> missions;
    DropList items;
    float secondsToGoOn = 0;
};

}  // namespace Orvane
