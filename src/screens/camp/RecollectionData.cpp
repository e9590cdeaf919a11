/*
 * Collects the stories, movies and endings that the player may see again, and gives each its label
 * and title. Gather walks the known quests and passes the ids that qualify to AddRecollections,
 * which turns one quest into entries for its scenarios and its movie. An entry holds only ids and
 * kinds; the texts are looked up in the tables when asked for. Gather leaves its lists in the
 * order of collection, and SortRecollections is a separate step for the caller.
 */
#include "screens/camp/RecollectionData.h"

#include "core/Global.h"
#include "core/Ordered.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "screens/quest/QuestUtility.h"
#include "story/ScenarioUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/System.h"

namespace Orvane {
namespace {

using Quests = std::vector<std::shared_ptr<NwoQuestInfo>>;

std::string GetDownloaded(uint32_t messageId) { return MessageManager::GetMessage(int(messageId), MessageType::Download); }
const QUEST& QuestOf(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId); }

// The test for special stories comes first, so such a quest is LimitedQuest whatever its questType
// says. Types not named here give no value, and AddRecollections then adds no story for them.
std::optional<RecollectionType> GetKind(uint32_t questId) {
    if (QuestUtility::IsSpecialStoryQuestId(questId)) return RecollectionType::LimitedQuest;
    switch (QuestOf(questId).questType) {
        case QUESTENUMERATION::TypeStory: return RecollectionType::StoryQuest;
        case QUESTENUMERATION::TypeBiography: return RecollectionType::BiographyQuest;
        case QUESTENUMERATION::TypePeriodLimit: return RecollectionType::LimitedQuest;
        default: return {};
    }
}

// An event's opening belongs to no quest, so only the event's id is stored. An event whose
// openingScenario is 0 adds nothing.
void AddOpening(uint32_t eventId, RecollectionList& stories) {
    if (const uint32_t opening = RowOrEmpty(Accessor::SpecialQuest, eventId).openingScenario)
        stories.push_back({.type = RecollectionType::LimitedQuest, .controlCode = opening, .specialQuestId = eventId});
}

// Those that are cleared, and what must have been seen before them.
template <class Filter>
void AddCleared(const Quests& quests, RecollectionList& stories, RecollectionList& movies, Filter&& isWanted) {
    // A set, because one quest can be cleared itself and also be required by others, and must be
    // listed once.
    OrderedSet<uint32_t> ids;
    for (const auto& quest : quests) {
        if (!QuestUtility::IsClearedStatus(quest->state) || !isWanted(uint32_t(quest->quest_id))) continue;
        ids.Add(uint32_t(quest->quest_id));
        // Required quests are taken without a look at their state or at the filter: a cleared
        // quest 12 with completedQuestId {11, 0} yields both 12 and 11.
        for (uint32_t earlier : QuestOf(uint32_t(quest->quest_id)).completedQuestId) {
            // The first 0 ends the list, and whatever follows it is not read.
            if (earlier == 0) break;
            ids.Add(earlier);
        }
    }
    for (uint32_t id : ids) AddRecollections(id, stories, movies);
}

}  // namespace

// --- One of them

std::string RecollectionData::GetLabelName() const {
    constexpr int Ending = 7609;
    switch (type) {
        case RecollectionType::StoryQuest: {
            const QUESTCHAPTER& chapter = RowOrEmpty(Accessor::QuestChapter, QuestOf(questId).chapter);
            return MessageManager::GetDownloadMessageWithVariables(int(chapter.chapterNameId), {{"chapter", chapter.chapter}});
        }
        case RecollectionType::BiographyQuest:
            return GetDownloaded(RowOrEmpty(Accessor::QuestType, QuestOf(questId).questType).questTypeMessageId);
        case RecollectionType::LimitedQuest: return GetDownloaded(RowOrEmpty(Accessor::SpecialQuest, specialQuestId).nameMessageId);
        case RecollectionType::Movie: {
            // Checked against the table's size before it is used as an index. Through the unsigned
            // type a negative kind would become a huge number and fail the same test.
            const auto kind = uint32_t(RowOrEmpty(Accessor::Movie, controlCode).movieType);
            return kind < Accessor::MovieType.GetSize() ? GetDownloaded(Accessor::MovieType[kind].movieTypeMessageId) : "";
        }
        case RecollectionType::Ending: return MessageManager::GetMessage(Ending);
    }
    return "";
}

std::string RecollectionData::GetTitleName() const {
    constexpr int Ending = 7608, Dash = 1909, Beginning = 1386, End = 1387;
    // Movies and endings are settled before the quest id is looked at: a movie's entry carries the
    // id of its quest but is named after the movie.
    if (type == RecollectionType::Movie) return GetDownloaded(RowOrEmpty(Accessor::Movie, controlCode).titleName);
    if (type == RecollectionType::Ending) return MessageManager::GetMessage(Ending);
    // With no quest the entry is the opening of an event, as AddOpening makes them.
    if (questId == 0) return GetDownloaded(RowOrEmpty(Accessor::SpecialQuest, specialQuestId).openingScenarioName);
    const std::string title = GetDownloaded(QuestOf(questId).nameId);
    // A quest with a single scenario needs no addition. Otherwise the title is followed by the
    // dash and the word for beginning or end, so that the entries of one quest can be told apart.
    if (questScenarioType == QuestScenarioType::NormalScenario) return title;
    return title + MessageManager::GetMessage(Dash) +
           MessageManager::GetMessage(questScenarioType == QuestScenarioType::BeginScenario ? Beginning : End);
}

void AddRecollections(uint32_t questId, RecollectionList& stories, RecollectionList& movies) {
    if (const auto kind = GetKind(questId)) {
        const std::vector<uint32_t> ids = ScenarioUtility::GetRecollectionScenarioIdListInQuest(questId);
        for (size_t i = 0; i < ids.size(); ++i) {
            // One scenario is the normal one. Of two, the first is the beginning and the second
            // the end; any further one counts as an end too.
            const auto part = ids.size() < 2 ? QuestScenarioType::NormalScenario
                              : i == 0       ? QuestScenarioType::BeginScenario
                                             : QuestScenarioType::EndScenario;
            stories.push_back(
                {*kind, ids[i], questId, part, *kind == RecollectionType::LimitedQuest ? QuestOf(questId).specialQuestCondition : 0});
        }
    }
    // Independent of the kind above, so a quest that adds no story can still add its movie.
    if (const uint32_t movie = QuestOf(questId).movieId)
        movies.push_back({.type = RecollectionType::Movie, .controlCode = movie, .questId = questId});
}

// Entries of one quest stand together already, also beside another with the same place.
void SortRecollections(RecollectionList& list) {
    // Entries without a quest come first, as false sorts before true; the rest follow by falling
    // sortId, so an opening and quests with 3 and 7 end up as opening, 7, 3. The number is made
    // signed before it is negated, since an unsigned one would wrap around.
    std::ranges::stable_sort(list, {},
                             [](const RecollectionData& one) { return std::pair(one.questId != 0, -int(QuestOf(one.questId).sortId)); });
}

// --- All of them

Recollections Recollections::Gather(const List<NwoSpecialQuestInfo>& events) {
    Recollections all;
    const Data::QuestList* known = Global::questList();
    // Without a quest list the result is empty in all its parts.
    if (!known) return all;
    auto isAny = [](uint32_t) { return true; };
    // The area map's list can hold special stories as well; they are kept out here and picked up
    // for `limited` further down.
    AddCleared(known->areaMapQuestList, all.story, all.movies, [](uint32_t quest) { return !QuestUtility::IsSpecialStoryQuestId(quest); });
    AddCleared(known->biographyQuestList, all.biography, all.movies, isAny);

    std::vector<NwoSpecialQuestInfo> held;
    // Null means that the caller has no event list, so the events already known stand in and none
    // is reported as ended. An empty list is different: it leaves no event at all.
    if (events == nullptr) held = known->specialQuestEventList;
    else
        for (const NwoSpecialQuestInfo& event : events) {
            if (!QuestUtility::ExistEventToSpecialQuest(event.event_id)) continue;
            // Held events go on to the steps below. Ended ones are only noted by id, unless their
            // row asks to be ignored.
            if (event.is_held_event) held.push_back(event);
            else if (!RowOrEmpty(Accessor::SpecialQuest, event.event_id).ignoreRecollect) all.endedEvents.push_back(event.event_id);
        }
    std::set<uint32_t> isOpen;  // to everybody, cleared or not
    for (const NwoSpecialQuestInfo& event : held) {
        if (event.is_free_reading) isOpen.insert(event.event_id);
        // Free reading opens the opening even to a player who has not read it yet.
        if (event.is_free_reading || event.is_read_opening_secnario) AddOpening(event.event_id, all.limited);
    }
    // A copy, because special stories from the area map are appended to it and the shared list
    // must stay as it is.
    Quests special = known->specialQuestList;
    std::ranges::copy_if(known->areaMapQuestList, std::back_inserter(special),
                         [](const auto& quest) { return QuestUtility::IsSpecialStoryQuestId(uint32_t(quest->quest_id)); });
    // Quests of open events are skipped here, because the loop below adds every quest of those
    // events; a cleared one would otherwise appear twice.
    AddCleared(special, all.limited, all.movies, [&](uint32_t quest) { return !isOpen.contains(QuestOf(quest).specialQuestCondition); });
    // Goes through the whole quest table, so it is done only if some event is open.
    if (!isOpen.empty())
        for (const QUEST& quest : Accessor::Quest)
            if (isOpen.contains(quest.specialQuestCondition)) AddRecollections(quest.uid, all.limited, all.movies);

    if (QuestUtility::IsClearPartOne()) all.ending.push_back({.type = RecollectionType::Ending});
    return all;
}

}  // namespace Orvane
