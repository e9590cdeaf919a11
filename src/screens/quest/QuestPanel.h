// A cell of a list of quests.
#pragma once

#include "screens/quest/QuestPartsQuestList.h"

namespace Orvane {

class QuestPanel {
public:
    QuestPanel(QuestSceneScript& scene, int copy);

    void Setup(const QuestUtility::QuestInfo& info, uint32_t specialQuestType);
    void Reset();
    void SetupRuleAndMissionText(bool isRuleView);
    uint32_t questId = 0;  // 0: it is hidden

private:
    UIElementObject Get(uint64_t element) const { return quest.GetElement(element, copy); }
    void Show(uint64_t element, std::string_view text) const;  // nothing hides it
    void SetupQuestType(uint32_t specialQuestType) const;
    void SetupQuestReward() const;
    std::string WriteRules() const;

    QuestSceneScript& quest;
    const int copy;
};

}  // namespace Orvane
