// The tabs' panels: the story, the events that run, the kinds of quests, and the chapters to explore. A panel's copy has a
// key, from which the tab learns what was touched.
#pragma once

#include "screens/quest/QuestSceneScript.h"

namespace Orvane {

class QuestPartsTopList : public UIPartsBase {
public:
    using QuestType = QuestSceneScript::QuestType;
    enum class Mode { MainTab, EventTab, ExploreTab };

    explicit QuestPartsTopList(QuestSceneScript& scene);
    void Initialize() override;
    void Update(float deltaTime) override;

    void SetupListItems(Mode mode);
    void SetupMainBanner(QuestType type);  // another of those panels, beside the list that it has led to

    static constexpr int DuplicateIndexPerQuestType = 256;
    static constexpr int ToDuplicateKey(QuestType type, int index) { return int(type) * DuplicateIndexPerQuestType + index; }
    static constexpr QuestType DuplicateKeyToQuestType(int key) { return QuestType(key / DuplicateIndexPerQuestType); }
    static constexpr int DuplicateKeyToIndex(int key) { return key % DuplicateIndexPerQuestType; }
    std::vector<uint32_t> specialQuestEventIdList;  // those that run, the first to show in front
    std::vector<uint32_t> exploreChapterIdList;

    static bool IsBeginnerQuestActive();
    static bool IsTutorialQuestActive();
    static bool IsEpisodeSelect();  // the first episode can be played beside the second

private:
    struct Panel;
    void SetupPanel(int& sibling, bool isShown, QuestType type, int index = 0);
    void FillPanel(const Panel& panel) const;
    void SetupEvents(int& sibling, bool isShown, int from, int to);
    void ShowPicture(const Panel& panel) const;
    void ShowStory(const Panel& panel, uint32_t chapterId, bool isCleared) const;
    void ShowMessages(const Panel& panel) const;
    void ShowLimits() const;

    QuestSceneScript& quest;
    float sinceLimits = 0;
};

// How much time is left until a date, on a panel or a banner: days, or hours and minutes.
struct QuestLimit {
    uint64_t days, hoursAndMinutes;  // groups
    uint64_t day, hour, minute;      // texts
    void Show(UISceneBase& screen, int copy, int64_t endDate) const;
};

}  // namespace Orvane
