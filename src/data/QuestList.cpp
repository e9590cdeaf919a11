/*
 * Takes the quests, events and towers that the server sends and answers questions about them. A
 * full quest list refills the whole list and sorts the same shared records into a list for their
 * kind, by the quest's row in the tables. Status questions search the whole list, so a quest
 * replaced there counts at once. Events are kept sorted for display, and their questions join the
 * server's record with the table row of the same id. Towers are looked up by the event they belong
 * to, not by their own id.
 */
#include "data/QuestList.h"

#include "core/ListUtility.h"
#include "data/Growth.h"
#include "net/Utility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"

namespace Orvane::Data {
namespace {

// The flag alone is not enough: an event also stops counting in the second its end date is
// reached, even if no new list has arrived.
bool IsRunning(const NwoSpecialQuestInfo& event) {
    return event.is_held_event && event.end_date > WebNetwork::Utility::NowServerDateTime().seconds;
}

const SPECIALQUEST& Row(uint32_t eventId) { return RowOrEmpty(Accessor::SpecialQuest, eventId); }

// Follows the chapters from the given one on, within its episode.
uint32_t FindLastChapter(uint32_t chapter, bool isEpisodeTwo) {
    // Takes at most as many steps as the table has rows, so chapters that lead back to themselves
    // cannot hang the loop.
    for (uint32_t steps = Accessor::QuestChapter.GetSize(); steps > 0; --steps) {
        uint32_t next = RowOrEmpty(Accessor::QuestChapter, chapter).nextChapterId;
        // Ids 1200 to 1299 belong to episode two. From 1100 with `isEpisodeTwo` false, a next
        // chapter of 1201 gives 12, so the walk stops before it.
        if (next == 0 || (next / 100 == 12) != isEpisodeTwo) break;
        chapter = next;
    }
    return chapter;
}

}  // namespace

QuestList::Quests* QuestList::ListOf(const NwoQuestInfo& info) {
    const QUEST& quest = RowOrEmpty(Accessor::Quest, uint32_t(info.quest_id));
    switch (quest.questType) {
        case QUESTENUMERATION::TypeFree:
        // A story or free quest with a special condition counts as special only if it has no map
        // data; with map data it stays on the area map.
        case QUESTENUMERATION::TypeStory: return quest.specialQuestCondition && !quest.mapData ? &specialQuestList : &areaMapQuestList;
        case QUESTENUMERATION::TypeDaily: return &dailyQuestList;
        case QUESTENUMERATION::TypeBiography: return &biographyQuestList;
        case QUESTENUMERATION::TypePeriodLimit: return &specialQuestList;
        case QUESTENUMERATION::TypeLearning: return &tutorialQuestList;
        case QUESTENUMERATION::TypeMaterial: return &materialQuestList;
        case QUESTENUMERATION::TypeBeginner: return &beginnerQuestList;
        case QUESTENUMERATION::TypeBond: return &bondQuestList;
        case QUESTENUMERATION::TypeTower: return &towerQuestList;
        // Such a quest is still found by its id, as the caller puts it in the whole list anyway.
        default: return nullptr;
    }
}

void QuestList::ApplyNwoQuestInfo(const List<NwoQuestInfo>& source) {
    // Only a missing list is ignored. An empty one goes on and clears everything.
    if (source == nullptr) return;
    for (Quests* list : {&questList, &areaMapQuestList, &biographyQuestList, &dailyQuestList, &bondQuestList, &materialQuestList,
                         &specialQuestList, &towerQuestList, &beginnerQuestList, &tutorialQuestList})
        list->clear();
    for (const NwoQuestInfo& record : source) {
        auto quest = std::make_shared<NwoQuestInfo>(record);
        // Copies the pointer, not the record, so both lists see the same object. This must come
        // before the move below, which empties `quest`.
        if (Quests* list = ListOf(record)) list->push_back(quest);
        questList.push_back(std::move(quest));
    }
}

void QuestList::ReplaceNwoQuestInfo(const NwoQuestInfo& source) {
    auto quest = std::make_shared<NwoQuestInfo>(source);
    auto found = std::ranges::find(questList, source.quest_id, [](const auto& known) { return known->quest_id; });
    // Swaps the pointer in its old place, which keeps the order. The former record itself is not
    // written to, so whoever holds it still reads the old values.
    if (found != questList.end()) *found = std::move(quest);
    else questList.push_back(std::move(quest));
}

static const NwoQuestInfo* Find(const QuestList::Quests& quests, uint32_t questId) {
    // Both ids are widened to 64 bits, so the comparison does not depend on whether the record's
    // id is signed.
    auto found = std::ranges::find(quests, int64_t(questId), [](const auto& known) { return int64_t(known->quest_id); });
    return found != quests.end() ? found->get() : nullptr;
}

bool QuestList::IsUsedRankingAvailable(uint32_t questId) const {
    const NwoQuestInfo* quest = Find(questList, questId);
    return quest && quest->used_ranking_available;
}

int32_t QuestList::GetQuestStatus(uint32_t questId) const {
    const NwoQuestInfo* quest = Find(questList, questId);
    return quest ? quest->state : int32_t(QUESTENUMERATION::StatusNone);
}

bool QuestList::IsClearedQuest(uint32_t questId) const {
    const int32_t status = GetQuestStatus(questId);
    return status == QUESTENUMERATION::StatusClear || status == QUESTENUMERATION::StatusClearedNotSelectable;
}

void QuestList::MargeQuestInfo() {
    updatequestList = {};
    insertquestList = {};
}

// --- Events

void QuestList::ApplyNwoUpdateQuestEventInfoList(const List<NwoSpecialQuestInfo>& source) {
    specialQuestEventList = source;
    // Highest `sortId` first. The sort is stable, so events with equal ids stay in the server's
    // order.
    std::ranges::stable_sort(specialQuestEventList, std::greater(), [](const auto& event) { return Row(event.event_id).sortId; });
}

const NwoSpecialQuestInfo* QuestList::FindEvent(uint32_t eventId) const {
    // The result points into the vector and is valid only until the next list is applied.
    auto found = std::ranges::find(specialQuestEventList, eventId, &NwoSpecialQuestInfo::event_id);
    return found != specialQuestEventList.end() ? &*found : nullptr;
}

uint32_t QuestList::GetLinkButtonQuestEventId() const {
    uint32_t chosen = 0, highest = 0;
    for (const NwoSpecialQuestInfo& event : specialQuestEventList) {
        uint32_t sortId = Row(event.event_id).linkButtonSortId;
        // As `highest` starts at 0, an event with sort id 0 is never chosen. On a tie the first
        // one stays: of 3, 5 and 5, all running, the second wins.
        if (sortId <= highest || !IsRunning(event)) continue;
        highest = sortId;
        chosen = event.event_id;
    }
    return chosen;
}

bool QuestList::IsSpecialQuestEventActive(uint32_t eventId) const {
    const NwoSpecialQuestInfo* event = FindEvent(eventId);
    return event && IsRunning(*event);
}

bool QuestList::IsSpecialQuestOpeningEventShown(uint32_t eventId) const {
    const NwoSpecialQuestInfo* event = FindEvent(eventId);
    // An unknown event, or one without an opening, counts as shown, so nobody waits for a scene
    // that does not exist.
    return !event || Row(eventId).openingScenario == 0 || event->is_read_opening_secnario;
}

void QuestList::SetSpecialQuestOpeningEventShown(uint32_t eventId) {
    // Casting const away is allowed here: the record lies in this object's own vector, and this
    // method is not const. The mark is local and lasts until the next event list replaces it.
    if (const NwoSpecialQuestInfo* event = FindEvent(eventId)) const_cast<NwoSpecialQuestInfo*>(event)->is_read_opening_secnario = true;
}

// --- Towers and chapters

void QuestList::ApplyNwoUpdateTowerEventInfoList(const List<NwoTowerInfo>& source) { towerEventList = source; }

static uint32_t EventOf(const NwoTowerInfo& tower) { return RowOrEmpty(Accessor::QuestTower, uint32_t(tower.tower_uid)).specialQuestUid; }

const NwoTowerInfo* QuestList::GetTowerEventInfo(uint32_t eventId) const {
    auto found = std::ranges::find(towerEventList, eventId, EventOf);
    return found != towerEventList.end() ? &*found : nullptr;
}

void QuestList::ApplyAutomaticallyRemunerationDialogOpenSetup(const NwoTowerInfo& source) {
    // Stores the id of the tower's event, the same key that `GetTowerEventInfo` takes. Adding it
    // twice changes nothing.
    isShownTowerRemunerationDialogNext.insert(EventOf(source));
}

void QuestList::SetChapterTitleShown(uint32_t chapterId) {
    if (!IsChapterTitleShown(chapterId)) shownChapterTitleList.push_back(chapterId);
}

uint32_t QuestList::lastChapterId() { return FindLastChapter(1100, false); }
uint32_t QuestList::lastChapterIdEpTwo() { return FindLastChapter(1202, true); }

}  // namespace Orvane::Data
