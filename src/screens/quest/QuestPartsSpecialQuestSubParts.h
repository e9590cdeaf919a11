// Beside the list of an event: its banner, how long it still runs, and what its items can be exchanged for.
#pragma once

#include "screens/quest/QuestSceneScript.h"

namespace Orvane {

class QuestPartsSpecialQuestSubParts : public UIPartsBase {
public:
    explicit QuestPartsSpecialQuestSubParts(QuestSceneScript& scene);
    void Update(float deltaTime) override;
    void OnUIEvent(UIEvent& event) override;
    void Setup(uint32_t eventId);

private:
    static bool IsConstantShop(uint32_t eventId);
    void SetupBanner();
    void ShowLimit();
    void OpenExchange();

    QuestSceneScript& quest;
    uint32_t eventId = 0;
    float sinceLimit = 0;
};

}  // namespace Orvane
