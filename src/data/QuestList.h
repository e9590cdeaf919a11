// How far the player has come in every quest, as the server last said.
#pragma once

#include "net/records/Quest.h"

namespace Orvane::Data {

class QuestList {
public:
    // The lists of the kinds hold the same records as the whole one, in the server's order.
    using Quests = std::vector<std::shared_ptr<NwoQuestInfo>>;
    Quests questList;
    Quests areaMapQuestList;  // the story's
    Quests biographyQuestList;
    Quests dailyQuestList;
    Quests bondQuestList;
    Quests materialQuestList;
    Quests specialQuestList;
    Quests towerQuestList;
    Quests beginnerQuestList;
    Quests tutorialQuestList;
    void ApplyNwoQuestInfo(const List<NwoQuestInfo>& source);  // a missing list changes nothing
    void ReplaceNwoQuestInfo(const NwoQuestInfo& source);      // in the whole list only
    bool IsUsedRankingAvailable(uint32_t questId) const;
    int32_t GetQuestStatus(uint32_t questId) const;  // a constant of `QUESTENUMERATION`; none for an unknown quest
    bool IsClearedQuest(uint32_t questId) const;

    // What the last quest changed, until a screen has shown it.
    List<NwoQuestInfo> updatequestList;
    List<NwoQuestInfo> insertquestList;
    void MargeQuestInfo();

    // Events, the ones to show first in front.
    std::vector<NwoSpecialQuestInfo> specialQuestEventList;
    void ApplyNwoUpdateQuestEventInfoList(const List<NwoSpecialQuestInfo>& source);
    uint32_t GetLinkButtonQuestEventId() const;  // of the event that the menu leads to; 0: none
    bool IsSpecialQuestEventActive(uint32_t eventId) const;
    bool IsSpecialQuestOpeningEventShown(uint32_t eventId) const;
    void SetSpecialQuestOpeningEventShown(uint32_t eventId);

    std::vector<NwoTowerInfo> towerEventList;
    void ApplyNwoUpdateTowerEventInfoList(const List<NwoTowerInfo>& source);
    const NwoTowerInfo* GetTowerEventInfo(uint32_t eventId) const;
    // Towers whose rewards are shown when the player next comes to them.
    std::set<uint32_t> isShownTowerRemunerationDialogNext;
    void ApplyAutomaticallyRemunerationDialogOpenSetup(const NwoTowerInfo& source);

    std::vector<uint32_t> shownChapterTitleList;
    bool IsChapterTitleShown(uint32_t chapterId) const { return std::ranges::count(shownChapterTitleList, chapterId) > 0; }
    void SetChapterTitleShown(uint32_t chapterId);

    // Of the story's episodes, as far as the tables go.
    static uint32_t lastChapterId();
    static uint32_t lastChapterIdEpTwo();

private:
    Quests* ListOf(const NwoQuestInfo& quest);
    const NwoSpecialQuestInfo* FindEvent(uint32_t eventId) const;
};

}  // namespace Orvane::Data
