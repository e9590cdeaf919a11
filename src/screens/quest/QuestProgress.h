// How far the player has come: what is cleared, new or still closed; the story's chapters; the points of the maps; and
// what each list offers. The server decides the state of every quest, the tables how quests open each other.
#pragma once

#include "engine/Std.h"

namespace Orvane::QuestUtility {

// A quest that the server has not listed is neither new nor cleared.
int32_t GetQuestStatus(uint32_t questId);  // a constant of `QUESTENUMERATION`
bool IsClearedStatus(int32_t status);
bool IsSelectableStatus(int32_t status);
bool IsClearedQuest(uint32_t questId);
bool IsDisableQuest(uint32_t questId);
bool IsClearedNotSelectableStatus(uint32_t questId);
bool IsNewQuest(uint32_t questId);
bool IsNewlyClearedQuest(uint32_t questId);  // by the last battle
int32_t GetQuestType(uint32_t questId);

// The quests that must come first are cleared; those of biographies may be left out.
bool IsReleaseFlagQuestCleared(uint32_t questId, bool isIgnoreReleaseFlagBiographyQuest = false);
bool IsQuestSelectableStory(uint32_t questId);  // the map still offers it

// --- Chapters, in two episodes. The last one stays current when it is cleared.

uint32_t GetCurrentChapterId();
uint32_t GetCurrentChapterIdEpTwo();
std::vector<uint32_t> GetClearedChapterIdList();
std::vector<uint32_t> GetClearedChapterIdListEpTwo();
bool IsLastChapterCleared();
bool IsLastChapterClearedEpTwo();
bool IsStartNewChapter();  // the quest just played has ended a chapter
bool IsLastQuestClear();   // it was won
bool IsClearPartOne();
bool IsClearPartTwo();
constexpr bool IsEpisodeTwoChapter(uint32_t chapterId) { return chapterId >= 1200 && chapterId < 1300; }
constexpr int32_t GetEpisodeNumber(uint32_t chapterId) { return chapterId == 0 ? 1 : int32_t(chapterId / 100 % 10); }
// Chapters of stories that belong to an event.
bool IsSpecialStoryChapterId(uint32_t chapterId);
bool IsSpecialStoryQuestId(uint32_t questId);
bool IsSpecialStoryEventId(uint32_t eventId);
std::string GetChapterAndSectionMessage(uint32_t questId);

// --- Where the story goes on. 0: nowhere

uint32_t GetLatestStoryQuestId();
uint32_t GetLatestStoryQuestIdInTargetChapter(uint32_t chapterId, uint32_t returnValueOnNoTarget);
std::vector<uint32_t> GetLatestStoryQuestIdList();
uint32_t GetLatestSpecialStoryQuestId(uint32_t chapterId);  // its last quest, once that is cleared
bool IsNextQuest(uint32_t questId);

// --- Points of a map: rows of `QuestMap`, each with up to ten quests

uint32_t GetQuestIdToQuestMapId(uint32_t questId);
std::vector<uint32_t> GetQuestMapByChapter(uint32_t chapterId);
bool IsNextPoint(uint32_t pointTableUid);
int32_t GetQuestCountNotClearedInPoint(uint32_t pointTableUid);
int32_t GetQuestCountNotClearedStory(uint32_t pointTableUid);
bool IsClearedPoint(uint32_t questMapId);      // what leads to it is cleared
bool IsNewlyClearPoint(uint32_t questMapId);   // by the last battle: it opens before the player's eyes
uint32_t SearchQuestIdToOpenAreaMapPoint(uint32_t questMapId);
std::vector<uint32_t> SearchNextAreaMapPointList(uint32_t questMapId);  // to which roads lead from it
bool GetMapReservedSquares(uint32_t questMapUid);
uint32_t GetLastPlayStoryQuestMapId(uint32_t chapterId);

// --- What the lists show, in the server's order

struct QuestInfo {
    uint32_t id = 0;
    bool isLocked = false;
    bool operator==(const QuestInfo&) const = default;
};
struct QuestInfoList : std::vector<QuestInfo> {
    bool heldBossQuest = false;  // there is one that costs items, or an event's strongest enemy
};
QuestInfoList GetQuestInfoListInAreaMapPoint(uint32_t pointTableUid);
QuestInfoList GetQuestInfoListByChapter(uint32_t chapterId);
QuestInfoList GetQuestInfoListDaily();
QuestInfoList GetQuestInfoListMaterial();
QuestInfoList GetQuestInfoListBeginner();
QuestInfoList GetQuestInfoListBond();
QuestInfoList GetQuestInfoListSpecial(uint32_t eventId);  // 0: of all events
QuestInfoList GetQuestInfoListTower(uint32_t eventId);
QuestInfoList GetQuestInfoListTutorial();

}  // namespace Orvane::QuestUtility
