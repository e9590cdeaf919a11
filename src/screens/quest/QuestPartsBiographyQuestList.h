// The stories of one character, and the way to their fates.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class QuestPartsBiographyQuestList : public UIPartsBase {
public:
    explicit QuestPartsBiographyQuestList(UISceneBase& scene);
    void Initialize() override;
    void Setup(uint32_t newCharacterBaseId) { characterBaseId = newCharacterBaseId; }  // shown when it opens next
    void OnUIEvent(UIEvent& event) override;

protected:
    void OnOpen() override;

private:
    void SetupQuestPanel(int copy, uint32_t questId);
    void SetupLockedPanel(int copy);
    void SetupFateBranchPanel(bool isShown);
    void TouchQuest(int copy, bool isStart);
    void TouchFateBranch(bool isStart);

    uint32_t characterBaseId = 0;
    std::vector<uint32_t> quests;  // by their cells; 0: not there yet
};

}  // namespace Orvane
