// What the player may see again: the stories of quests that are cleared and of events that have begun, films, and the ending.
#pragma once

#include "net/records/Quest.h"

namespace Orvane {

enum class RecollectionType { StoryQuest, BiographyQuest, LimitedQuest, Movie, Ending };
enum class QuestScenarioType { NormalScenario, BeginScenario, EndScenario };  // the quest's only story, its first, a later one

struct RecollectionData {
    RecollectionType type{};
    uint32_t controlCode = 0;  // the story or film
    uint32_t questId = 0;      // 0: an event's opening, or the ending
    QuestScenarioType questScenarioType{};
    uint32_t specialQuestId = 0;  // the event

    std::string GetLabelName() const;
    std::string GetTitleName() const;
};
using RecollectionList = std::vector<RecollectionData>;

struct Recollections {
    RecollectionList story, biography, limited, movies, ending;
    std::vector<uint32_t> endedEvents;  // are named, and cannot be seen now

    // With the events that the server knows of; without any, those that are held.
    static Recollections Gather(const List<NwoSpecialQuestInfo>& events);
};

// One quest's stories, and its film.
void AddRecollections(uint32_t questId, RecollectionList& stories, RecollectionList& movies);
void SortRecollections(RecollectionList& list);  // openings, then the latest quest first

}  // namespace Orvane
