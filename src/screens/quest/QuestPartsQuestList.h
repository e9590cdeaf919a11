// A list of quests: those of a point or a chapter, of an event or a tower, or of one kind. Each cell says what its quest
// costs, gives and demands; a touch leads into it.
#pragma once

#include "core/DialogTypes.h"
#include "screens/quest/QuestProgress.h"
#include "screens/quest/QuestSceneScript.h"

namespace Orvane {

class QuestPanel;

class QuestPartsQuestList : public UIPartsBase {
public:
    using QuestType = QuestSceneScript::QuestType;

    explicit QuestPartsQuestList(QuestSceneScript& scene);
    ~QuestPartsQuestList() override;
    void Initialize() override;
    void OnUIEvent(UIEvent& event) override;

    // `index` is a point, a chapter or an event, as the type wants it. Without a map, the story's type lists a chapter.
    void Setup(QuestType type, uint32_t index = 0, bool storyUseMap = true);
    void SetSelectedQuestId(uint32_t questId) { selectedQuestId = questId; }  // where the list is scrolled to when it is next built
    // The cells are built when the list is first seen, or by this before.
    void SetupQuestPanelListInManual();
    bool isFinishedSetup() const { return !hasUpdate; }
    // Goes there, too, if there is stamina.
    void SelectQuest(uint32_t questId, CommonDialogType whenTooMuch = CommonDialogType::ButtonClose);

    uint32_t specialQuestType = 0;  // of the event: a constant of `QUESTENUMERATION`

protected:
    void OnOpen() override;

private:
    static bool IsQuestSelectable(uint32_t questId);
    void SetupListItems(QuestUtility::QuestInfoList list);
    void ShowItemStock(std::vector<uint32_t> items);
    void SetupBannerTower(uint32_t eventId, bool isShown);
    void SetScrollPosition();
    void ShowRulesOrMissions();

    QuestSceneScript& quest;
    QuestUtility::QuestInfoList currentQuestInfoList;
    std::vector<std::unique_ptr<QuestPanel>> panels;  // by their copies; those not in use are hidden
    size_t used = 0;
    uint32_t selectedQuestId = 0;
    bool hasUpdate = false;
};

}  // namespace Orvane
