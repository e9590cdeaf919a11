/*
 * Answers questions about the player's progress by joining the state of quests from the global
 * quest list with the table rows that say which quest opens which. Each layer builds on the one
 * before: a status tells whether a quest is over or can be played, this tells where a chapter goes
 * on, and this in turn marks the points of the map. The lists at the end pass the server's lists
 * through one shared filter that keeps their order. No answer is cached, so each call follows the
 * quest list as it stands, and without a list the quests have no status.
 */
#include "screens/quest/QuestProgress.h"

#include "core/Global.h"
#include "core/ListUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"

namespace Orvane::QuestUtility {
namespace {

using Data::QuestList;

const QUEST& Row(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId); }
const QUESTCHAPTER& Chapter(uint32_t chapterId) { return RowOrEmpty(Accessor::QuestChapter, chapterId); }
const QUESTMAP& Point(uint32_t pointId) { return RowOrEmpty(Accessor::QuestMap, pointId); }

// Takes a pointer to a member, so one function serves every list. The empty list is static because
// a reference to it is returned when there is no quest list.
const QuestList::Quests& Listed(QuestList::Quests QuestList::* list) {
    static const QuestList::Quests none;
    const QuestList* quests = Global::questList();
    return quests ? quests->*list : none;
}

// A disabled quest counts as over, so it does not hold up the points of the map that wait for it.
bool IsOver(uint32_t questId) { return IsClearedQuest(questId) || IsDisableQuest(questId); }
bool IsToBePlayed(uint32_t questId) {
    // The status alone is not enough: the quests that must come first are tested as well.
    const int32_t status = GetQuestStatus(questId);
    return (status == QUESTENUMERATION::StatusNew || status == QUESTENUMERATION::StatusNotClear) && IsReleaseFlagQuestCleared(questId);
}

int32_t CountInPoint(uint32_t pointId, bool (*counts)(uint32_t questId)) {
    // Unused places hold 0 and are passed over, wherever they are in the row.
    return int32_t(std::ranges::count_if(Point(pointId).questIds, [&](uint32_t quest) { return quest != 0 && counts(quest); }));
}

}  // namespace

// --- Status

int32_t GetQuestStatus(uint32_t questId) {
    const QuestList* quests = Global::questList();
    // 0 means no quest and is not looked up.
    return quests && questId != 0 ? quests->GetQuestStatus(questId) : int32_t(QUESTENUMERATION::StatusNone);
}

bool IsClearedStatus(int32_t status) {
    return status == QUESTENUMERATION::StatusClear || status == QUESTENUMERATION::StatusClearedNotSelectable;
}
bool IsSelectableStatus(int32_t status) {
    return status != QUESTENUMERATION::StatusDisable && status != QUESTENUMERATION::StatusClearedNotSelectable;
}
bool IsClearedQuest(uint32_t questId) { return IsClearedStatus(GetQuestStatus(questId)); }
bool IsDisableQuest(uint32_t questId) { return GetQuestStatus(questId) == QUESTENUMERATION::StatusDisable; }
bool IsClearedNotSelectableStatus(uint32_t questId) { return GetQuestStatus(questId) == QUESTENUMERATION::StatusClearedNotSelectable; }
bool IsNewQuest(uint32_t questId) { return GetQuestStatus(questId) == QUESTENUMERATION::StatusNew; }
int32_t GetQuestType(uint32_t questId) { return Row(questId).questType; }

bool IsNewlyClearedQuest(uint32_t questId) {
    const QuestList* quests = Global::questList();
    if (questId == 0 || !quests) return false;
    // Looks only at the entries that were updated or inserted, not at the whole list. Being among
    // them is not enough, since an entry may also have come with another state, such as new.
    return std::ranges::any_of(std::array{&quests->updatequestList, &quests->insertquestList}, [&](const List<NwoQuestInfo>* changed) {
        auto found = std::ranges::find(*changed, int32_t(questId), &NwoQuestInfo::quest_id);
        return found != changed->end() && IsClearedStatus(found->state);
    });
}

bool IsReleaseFlagQuestCleared(uint32_t questId, bool isIgnoreReleaseFlagBiographyQuest) {
    const QUEST& quest = Row(questId);
    const bool oneSuffices = quest.releaseOperator != 0;
    bool isClosed = false;
    for (uint32_t before : quest.releaseFlg) {
        if (before == 0 || (isIgnoreReleaseFlagBiographyQuest && GetQuestType(before) == QUESTENUMERATION::TypeBiography)) continue;
        const bool isCleared = IsClearedQuest(before);
        // Leaves as soon as one quest decides. Take releaseFlg {11, 12} with 11 uncleared and 12
        // cleared: with operator 0, quest 11 gives false == false and the answer is false; with
        // operator 1, quest 11 gives false == true, the loop goes on, and quest 12 returns true.
        if (isCleared == oneSuffices) return isCleared;
        // Reached only by a quest that did not decide. Where one suffices, it was uncleared, so
        // the answer is closed unless a later one is cleared. Where all are needed, this stays
        // false. If no entry counts, nothing sets it and the quest is open.
        isClosed = oneSuffices;
    }
    return !isClosed;
}

bool IsQuestSelectableStory(uint32_t questId) {
    const int32_t status = GetQuestStatus(questId);
    // A cleared story quest is no longer offered, while a quest of another type can be chosen
    // again with the same status.
    const bool isOver = status == QUESTENUMERATION::StatusClear && GetQuestType(questId) == QUESTENUMERATION::TypeStory;
    return IsSelectableStatus(status) && !isOver && IsReleaseFlagQuestCleared(questId);
}

// --- Chapters

static std::vector<uint32_t> ListClearedChapters(bool isEpisodeTwo) {
    std::vector<uint32_t> cleared;
    // Special chapters are left out, so their ids cannot become the highest one in
    // FindCurrentChapter.
    for (const QUESTCHAPTER& chapter : Accessor::QuestChapter)
        if (chapter.isSpecialChapter != 1 && IsEpisodeTwoChapter(chapter.uid) == isEpisodeTwo && IsClearedQuest(chapter.clearQuestId))
            cleared.push_back(chapter.uid);
    return cleared;
}

static uint32_t FindCurrentChapter(const std::vector<uint32_t>& cleared, uint32_t first) {
    if (cleared.empty()) return first;
    // The highest id counts as the furthest, so ids must rise with the story. If 1101 and 1102 are
    // cleared and 1102 names 1103 as its next, the result is 1103; if it names 0, the result is
    // 1102.
    const uint32_t last = std::ranges::max(cleared);
    const uint32_t next = Chapter(last).nextChapterId;
    return next != 0 ? next : last;
}

std::vector<uint32_t> GetClearedChapterIdList() { return ListClearedChapters(false); }
std::vector<uint32_t> GetClearedChapterIdListEpTwo() { return ListClearedChapters(true); }
uint32_t GetCurrentChapterId() { return FindCurrentChapter(GetClearedChapterIdList(), QUESTCHAPTER::Chapter0); }
uint32_t GetCurrentChapterIdEpTwo() { return FindCurrentChapter(GetClearedChapterIdListEpTwo(), QUESTCHAPTER::EP2Chapter1); }
bool IsLastChapterCleared() { return IsClearedQuest(Chapter(QuestList::lastChapterId()).clearQuestId); }
bool IsLastChapterClearedEpTwo() { return IsClearedQuest(Chapter(QuestList::lastChapterIdEpTwo()).clearQuestId); }

bool IsStartNewChapter() {
    const uint32_t played = Global::localData().temporary->currentSelectedQuestId();
    // That the quest ends a chapter is not enough: after a defeat it may still be uncleared.
    return IsClearedQuest(played) && std::ranges::count(Accessor::QuestChapter, played, &QUESTCHAPTER::clearQuestId) > 0;
}

bool IsLastQuestClear() {
    const Data::LocalData& player = Global::localData();
    return player.temporary->currentSelectedQuestId() != 0 && player.temporary->currentSelectedQuestResult;
}

// Reads the chapters reported in GlobalData, so this and the next answer do not depend on the
// quest list.
bool IsClearPartOne() { return std::ranges::count(GlobalData::Instance().clear_chapter_id_list, QUESTCHAPTER::Chapter15) > 0; }
bool IsClearPartTwo() { return std::ranges::count(GlobalData::Instance().clear_chapter_id_list, QUESTCHAPTER::EP2Chapter1) > 0; }

bool IsSpecialStoryChapterId(uint32_t chapterId) { return Chapter(chapterId).isSpecialChapter == 1; }
bool IsSpecialStoryQuestId(uint32_t questId) { return IsSpecialStoryChapterId(Row(questId).chapter); }
bool IsSpecialStoryEventId(uint32_t eventId) { return IsSpecialStoryChapterId(RowOrEmpty(Accessor::SpecialQuest, eventId).chapter); }

std::string GetChapterAndSectionMessage(uint32_t questId) {
    const QUEST& quest = Row(questId);
    // A chapter text of the quest's own goes before the plain number of its chapter.
    const std::string chapter = quest.chapterMessageId ? MessageManager::GetMessage(int(quest.chapterMessageId), MessageType::Download)
                                                       : std::to_string(Chapter(quest.chapter).chapter);
    return MessageManager::GetMessageWithVariables(
        MsgId::QuestUiQuest01Under,
        {{"Chapter", chapter}, {"Section", quest.section}, {"Param", MessageManager::GetMessage(quest.sectionParam)}});
}

// --- Where the story goes on

uint32_t GetLatestStoryQuestIdInTargetChapter(uint32_t chapterId, uint32_t returnValueOnNoTarget) {
    uint32_t latest = returnValueOnNoTarget;
    // Goes from the end, so the first match is the last one listed. Say 301, 302 and 303 of the
    // chapter are listed, 303 is still closed and 302 is new: 303 is passed over and 302 returned.
    for (const auto& listed : Listed(&QuestList::areaMapQuestList) | std::views::reverse) {
        const uint32_t id = uint32_t(listed->quest_id);
        if (Row(id).chapter != chapterId) continue;
        if (GetQuestType(id) == QUESTENUMERATION::TypeStory && IsToBePlayed(id)) return id;
        // The chapter is listed, so the caller's fallback no longer applies. If none of its quests
        // can be played the result is 0; the fallback is returned only when the chapter has no
        // quest in the list.
        latest = 0;
    }
    return latest;
}

uint32_t GetLatestStoryQuestId() {
    // While no quest of the current chapter is listed, the quest cleared last is given instead.
    return GetLatestStoryQuestIdInTargetChapter(GetCurrentChapterId(), Global::localData().temporary->lastClearQuestId);
}

std::vector<uint32_t> GetLatestStoryQuestIdList() {
    const uint32_t chapterId = GetCurrentChapterId();
    std::vector<uint32_t> latest;
    for (const auto& listed : Listed(&QuestList::areaMapQuestList)) {
        const uint32_t id = uint32_t(listed->quest_id);
        // Takes quests of every type. Whoever wants the story alone tests the type too, as
        // IsNextQuest does.
        if (Row(id).chapter == chapterId && IsToBePlayed(id)) latest.push_back(id);
    }
    return latest;
}

uint32_t GetLatestSpecialStoryQuestId(uint32_t chapterId) {
    const uint32_t last = Chapter(chapterId).clearQuestId;
    return IsClearedQuest(last) ? last : GetLatestStoryQuestIdInTargetChapter(chapterId, 0);
}

bool IsNextQuest(uint32_t questId) {
    if (GetQuestType(questId) != QUESTENUMERATION::TypeStory || !IsToBePlayed(questId)) return false;
    const uint32_t chapterId = Row(questId).chapter;
    // Several quests of the current chapter can be next at the same time, while a special chapter
    // has one at most.
    if (!IsSpecialStoryChapterId(chapterId)) return ListUtility::Contains(GetLatestStoryQuestIdList(), questId);
    return questId == GetLatestSpecialStoryQuestId(chapterId) && !IsClearedQuest(Chapter(chapterId).clearQuestId);
}

// --- Points of a map

uint32_t GetQuestIdToQuestMapId(uint32_t questId) {
    if (questId == 0) return 0;
    for (const QUESTMAP& point : Accessor::QuestMap) {
        // The search ends at the first 0, so a row must fill its places from the front: in {11,
        // 12, 0, 13}, quest 13 is not found. If several rows hold the quest, the first one wins.
        const auto last = std::ranges::find(point.questIds, 0u);
        if (std::find(point.questIds.begin(), last, questId) != last) return point.uid;
    }
    return 0;
}

std::vector<uint32_t> GetQuestMapByChapter(uint32_t chapterId) {
    std::vector<uint32_t> points;
    // Without this, 0 would match the quests whose row names no chapter.
    if (chapterId == 0) return points;
    for (const QUESTMAP& point : Accessor::QuestMap)
        if (std::ranges::any_of(point.questIds, [&](uint32_t quest) { return quest != 0 && Row(quest).chapter == chapterId; }))
            points.push_back(point.uid);
    return points;
}

bool IsNextPoint(uint32_t pointTableUid) { return CountInPoint(pointTableUid, IsNextQuest) > 0; }

int32_t GetQuestCountNotClearedInPoint(uint32_t pointTableUid) {
    // Stricter than the story count below: here a cleared quest of any type is left out, there one
    // that is not of the story still counts while it can be selected.
    return CountInPoint(pointTableUid, [](uint32_t quest) { return IsReleaseFlagQuestCleared(quest) && !IsOver(quest); });
}

int32_t GetQuestCountNotClearedStory(uint32_t pointTableUid) { return CountInPoint(pointTableUid, IsQuestSelectableStory); }

bool IsClearedPoint(uint32_t questMapId) {
    // The first quest speaks for the whole point: what it requires decides whether the point is
    // reached. A point without a first quest is not.
    const uint32_t first = Point(questMapId).questIds[0];
    if (first == 0) return false;
    const QUEST& quest = Row(first);
    if (quest.precondition == 0) return true;
    auto leading = quest.releaseFlg | std::views::filter([](uint32_t before) { return before != 0; });
    if (quest.releaseOperator != 1) return std::ranges::all_of(leading, IsOver);
    // any_of is false for an empty range, while all_of is true. The test for empty makes both
    // operators treat a point without leading quests as open.
    return leading.empty() || std::ranges::any_of(leading, IsOver);
}

// Also where one of several quests opens it, unless another one had done so before.
bool IsNewlyClearPoint(uint32_t questMapId) {
    const uint32_t first = Point(questMapId).questIds[0];
    const QUEST& quest = Row(first);
    if (first == 0 || quest.precondition == 0) return false;
    auto leading = quest.releaseFlg | std::views::filter([](uint32_t before) { return before != 0; });
    // A disabled quest neither opens the point nor counts as having opened it before. Where one of
    // 11 and 12 suffices and 11 was just cleared, the answer is true if 12 is disabled, but false
    // if 12 was cleared earlier.
    auto isNew = [](uint32_t before) { return IsNewlyClearedQuest(before) || IsDisableQuest(before); };
    if (quest.releaseOperator != 1 || leading.empty()) return std::ranges::all_of(leading, isNew);
    // One that was cleared before has opened it already.
    return std::ranges::any_of(leading, IsNewlyClearedQuest) &&
           std::ranges::none_of(leading, [&](uint32_t before) { return IsOver(before) && !isNew(before); });
}

uint32_t SearchQuestIdToOpenAreaMapPoint(uint32_t questMapId) {
    const QUEST& quest = Row(Point(questMapId).questIds[0]);
    // Gives the first release quest only, and 0 for a point that has no precondition.
    return quest.precondition != 0 ? quest.releaseFlg[0] : 0;
}

std::vector<uint32_t> SearchNextAreaMapPointList(uint32_t questMapId) {
    std::vector<uint32_t> next;
    for (const QUESTCLEAREVENT& event : Accessor::QuestClearEvent) {
        const bool opensRoad =
            event.actionType == QUESTENUMERATION::QuestMapEventOpenRoad || event.actionType == QUESTENUMERATION::QuestMapEventOpenRoadAsync;
        // Several events may open the same road, so each target is taken once. A target of 0 is no
        // point.
        if (opensRoad && event.mapPosition == questMapId && event.mapPosition2 != 0 && !ListUtility::Contains(next, event.mapPosition2))
            next.push_back(event.mapPosition2);
    }
    return next;
}

bool GetMapReservedSquares(uint32_t questMapUid) {
    const QUESTMAP& point = Point(questMapUid);
    // A condition of 0 ties the squares to no quest, so they are there from the start.
    return point.reservedSquares != 0 && (point.conditionSquares == 0 || IsOver(point.conditionSquares));
}

uint32_t GetLastPlayStoryQuestMapId(uint32_t chapterId) {
    uint32_t quest = Global::localData().temporary->currentSelectedQuestId();
    const List<int32_t>& played = GlobalData::Instance().last_play_quest_id_list;
    // The entry at index 1, if it is set, goes before the quest selected last. The size is tested
    // first because the list may be shorter.
    if (played.size() > 1 && played[1] != 0) quest = uint32_t(played[1]);
    // A quest of another chapter gives 0, so the caller never gets a point that belongs to a
    // different chapter's quest.
    return Row(quest).chapter == chapterId ? GetQuestIdToQuestMapId(quest) : 0;
}

// --- Lists

template <class Accepts, class IsBoss>
static QuestInfoList ListQuests(QuestList::Quests QuestList::* source, Accepts accepts, IsBoss isBoss) {
    QuestInfoList list;
    for (const auto& listed : Listed(source)) {
        const uint32_t id = uint32_t(listed->quest_id);
        const QUEST& quest = Row(id);
        // The filter comes before the boss test, so heldBossQuest speaks only of quests that are
        // in the result.
        if (!accepts(quest)) continue;
        list.push_back({id, listed->state == int32_t(QUESTENUMERATION::StatusLock)});
        list.heldBossQuest |= isBoss(quest);
    }
    return list;
}

static bool Any(const QUEST&) { return true; }
static bool None(const QUEST&) { return false; }
// Looks at the first cost alone; items in a later place do not raise the flag.
static bool CostsItem(const QUEST& quest) { return quest.conditions[0].type == QUESTENUMERATION::CostTypeItem; }
static bool IsBoss(const QUEST& quest) { return quest.bossQuest != 0; }
static auto BelongsTo(uint32_t eventId) {
    // The id is captured by value because the lambda is used after this function has returned.
    return [eventId](const QUEST& quest) { return eventId == 0 || quest.specialQuestCondition == eventId; };
}

QuestInfoList GetQuestInfoListInAreaMapPoint(uint32_t pointTableUid) {
    QuestInfoList list;
    // Comes from the row of the point and not from a server list, so isLocked and heldBossQuest
    // keep their default of false.
    for (uint32_t quest : Point(pointTableUid).questIds)
        if (quest != 0) list.push_back({quest});
    return list;
}

QuestInfoList GetQuestInfoListByChapter(uint32_t chapterId) {
    return ListQuests(&QuestList::areaMapQuestList, [&](const QUEST& quest) { return quest.chapter == chapterId; }, None);
}
QuestInfoList GetQuestInfoListDaily() { return ListQuests(&QuestList::dailyQuestList, Any, CostsItem); }
QuestInfoList GetQuestInfoListMaterial() { return ListQuests(&QuestList::materialQuestList, Any, CostsItem); }
QuestInfoList GetQuestInfoListBeginner() { return ListQuests(&QuestList::beginnerQuestList, Any, None); }
QuestInfoList GetQuestInfoListBond() { return ListQuests(&QuestList::bondQuestList, Any, None); }
QuestInfoList GetQuestInfoListSpecial(uint32_t eventId) { return ListQuests(&QuestList::specialQuestList, BelongsTo(eventId), IsBoss); }
QuestInfoList GetQuestInfoListTower(uint32_t eventId) { return ListQuests(&QuestList::towerQuestList, BelongsTo(eventId), IsBoss); }
QuestInfoList GetQuestInfoListTutorial() { return ListQuests(&QuestList::tutorialQuestList, Any, None); }

}  // namespace Orvane::QuestUtility
