/*
 * Finds out which biography and fate branch quests a character has, whether they can be played and
 * how many still wait, and plays the stories that open events. The quests of a character come from
 * BiographyOf, so lines that share a biography get the same answers. Two questions are kept apart:
 * playable looks at the quests before it and at the bond, released looks at the quest list from
 * the server. The dialog and the count ask both. FateBranchChoice takes the chosen character out
 * of the temporary data until GiveBack puts it back.
 */
#include "screens/quest/BiographyQuests.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "screens/quest/QuestChecks.h"
#include "screens/quest/QuestProgress.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioUtility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::QuestUtility {

static const CHARACTERBASE& Base(uint32_t characterBaseId) { return RowOrEmpty(Accessor::CharacterBase, characterBaseId); }
static const SPECIALQUEST& Event(uint32_t eventId) { return RowOrEmpty(Accessor::SpecialQuest, eventId); }

// Lines that share their progress share these, too, unless they have their own.
static const auto& BiographyOf(uint32_t characterBaseId) {
    const CHARACTERBASE& base = Base(characterBaseId);
    // One quest of its own is enough: a biography of {7, 0, 0, 0, 0} is used as it stands, and its
    // empty places are not filled from the related line.
    const bool hasOwn = std::ranges::any_of(base.biography, [](const CHARACTERBASE_BIOGRAPHY& part) { return part.quest != 0; });
    // Only one step is taken: the related line's row is used even if it names a further one. The
    // result refers to a table row and is not a copy.
    return hasOwn ? base.biography : Base(base.relatedBaseId).biography;
}

std::array<uint32_t, BiographyQuestCount> GetBiographyQuestIds(uint32_t characterBaseId) {
    std::array<uint32_t, BiographyQuestCount> ids{};
    // One id is written for each entry of the row, so the row must not have more entries than
    // BiographyQuestCount.
    std::ranges::transform(BiographyOf(characterBaseId), ids.begin(), &CHARACTERBASE_BIOGRAPHY::quest);
    return ids;
}

uint32_t GetBiographyCharacterBaseId(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId).targetCharacterBaseId; }

uint32_t GetBondingScenarioId(uint32_t characterBaseId, uint32_t questId) {
    const auto& biography = BiographyOf(characterBaseId);
    // The search covers the shared biography as well, so a quest of the related line is found. A
    // quest outside it gives 0.
    const auto found = std::ranges::find(biography, questId, &CHARACTERBASE_BIOGRAPHY::quest);
    return found != biography.end() ? found->bondingScenario : 0;
}

uint32_t GetFateBranchQuestId(uint32_t characterBaseId) { return GetBiographyQuestIds(characterBaseId)[FateBranchQuestIndex]; }

// --- Is it open?

bool IsPlayableBiographyQuest(uint32_t questId, bool isIgnoreReleaseFlagBiographyQuest) {
    if (!IsReleaseFlagQuestCleared(questId, isIgnoreReleaseFlagBiographyQuest)) return false;
    // Quests of other types need no bond; for them the release check above decides alone.
    return GetQuestType(questId) != QUESTENUMERATION::TypeBiography || IsOverRequiredBondLevel(questId);
}

bool IsFateBranchQuestPlayable(uint32_t characterBaseId) {
    const uint32_t quest = GetFateBranchQuestId(characterBaseId);
    return quest != 0 && IsPlayableBiographyQuest(quest);
}

bool IsOverRequiredBondLevel(uint32_t questId) {
    const NwoCharacterBase* base = Global::localData().GetCharacterBase(GetBiographyCharacterBaseId(questId));
    // The bond has to exceed the level in the table: with bondLevel 4, a bond of 4 is not enough
    // and 5 is. A character without a record counts as bond 1, which still passes a bondLevel of
    // 0.
    return RowOrEmpty(Accessor::Quest, questId).bondLevel < (base ? base->bond : 1);
}

bool IsBiographyQuestReleased(uint32_t characterBaseId, int32_t biographyQuestIndex) {
    if (biographyQuestIndex < 0 || biographyQuestIndex >= BiographyQuestCount) return false;
    const auto ids = GetBiographyQuestIds(characterBaseId);
    // The first quest opens the whole biography. With the ids {11, 12, 0, 14, 15} and 11 in the
    // list, index 3 is released although 14 is not looked up, and index 2 is not, for it is empty.
    const bool isOpened = std::ranges::count(GlobalData::Instance().quest_list, int32_t(ids[0]), &NwoQuestInfo::quest_id) > 0;
    return isOpened && ids[size_t(biographyQuestIndex)] != 0;
}

bool IsFateBranchQuestReleased(uint32_t characterBaseId) { return IsBiographyQuestReleased(characterBaseId, FateBranchQuestIndex); }

bool IsBiographyQuestListUpTargetCharacter(uint32_t characterBaseId, bool isGotCharacter) {
    const CHARACTERBASE& base = Base(characterBaseId);
    // Characters from a collaboration are listed only once the player has got them.
    if (base.evoRootCharacterID == 0 || base.disallowFateBranch || (base.isCollaboCharacter && !isGotCharacter)) return false;
    return base.relationType != ENUMERATION::CharacterBaseRelationTypeEx;
}

void ShowBiographyQuestConditionDialog(uint32_t characterBaseId) {
    auto tell = [](int headerId, int messageId) {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, headerId, messageId);
    };
    if (DataUtility::IsHeroOfEpisode2(characterBaseId))
        return tell(MsgId::FateBranchHeroConditionTitle, MsgId::FateBranchHeroConditionText);
    const uint32_t related = Data::Character::GetCharacterRelatedBaseIdFromBaseId(characterBaseId);
    const auto ids = GetBiographyQuestIds(characterBaseId);
    // Goes through the places in order and stops at the first that cannot be played yet, so the
    // player is told about the nearest obstacle.
    for (int32_t i = 0; i < BiographyQuestCount; ++i) {
        const uint32_t quest = ids[size_t(i)];
        // An empty place is skipped only if the biography has a first quest. If all are 0, the
        // first place goes on to the checks below instead of ending in the message that all are
        // released.
        const bool isLeftOut = quest == 0 && ids[0] != 0;  // not everybody has as many
        if (isLeftOut || (quest != 0 && IsPlayableBiographyQuest(quest))) continue;
        // The second fate branch quest (index 4) is judged by the first (3), since min keeps the
        // index there.
        if (!IsBiographyQuestReleased(related, std::min(i, FateBranchQuestIndex)))
            return tell(MsgId::QuestNotReleasedHeader, MsgId::QuestNotReleasedNextMessage);
        // A false ends the search without a dialog from here; after a true the next place is
        // looked at.
        if (!ConfirmQuestReleased(quest, QuestPlayableCheckType::NextRelease)) return;
    }
    tell(MsgId::QuestAllReleasedHeader, MsgId::QuestAllReleasedMessage);
}

uint32_t GetPlayableBiographyQuestCount(const std::vector<int32_t>& characterBaseIds) {
    if (!GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseFateQuest)) return 0;
    auto related = [](uint32_t baseId) { return Data::Character::GetCharacterRelatedBaseIdFromBaseId(baseId); };
    std::set<uint32_t> owned;
    // Compared by related base, so owning any character of a related line counts for the fate
    // branch below.
    for (const auto& [id, character] : Global::localData().characters) owned.insert(character->relatedBaseId());

    const List<NwoCharacterBase>& known = GlobalData::Instance().character_base_list;
    // Lines that share a biography have the same five ids, and this set lets them count once. Ids
    // are added only after the check for listing, so a line that is left out does not use up the
    // turn of one that shares its quests.
    std::set<std::array<uint32_t, BiographyQuestCount>> told;
    uint32_t count = 0;
    for (int32_t id : characterBaseIds) {
        const auto base = std::ranges::find(known, id, &NwoCharacterBase::character_base_id);
        if (base != known.end() && !IsBiographyQuestListUpTargetCharacter(uint32_t(id), base->is_got_character)) continue;
        const auto quests = GetBiographyQuestIds(uint32_t(id));
        if (!told.insert(quests).second) continue;
        auto waits = [&](int32_t i) {
            return IsBiographyQuestReleased(uint32_t(id), i) && IsPlayableBiographyQuest(quests[size_t(i)], true);
        };
        // Each of the first three counts for itself.
        for (int32_t i = 0; i < FateBranchQuestIndex; ++i) count += waits(i) && !IsClearedQuest(quests[size_t(i)]);
        // The two fate branch quests count as one, until both are cleared. With one of the first
        // three cleared, two waiting and the branch open for an owned character, the result is 2 +
        // 1 = 3.
        const bool isBranchCleared = IsClearedQuest(quests[FateBranchQuestIndex]) && IsClearedQuest(quests[FateBranchQuestIndex + 1]);
        count += waits(FateBranchQuestIndex) && !isBranchCleared && owned.contains(related(uint32_t(id)));
    }
    return count;
}

// --- Events

static bool HasOpeningToShow(uint32_t eventId) {
    const Data::QuestList* quests = Global::questList();
    return eventId != 0 && quests && quests->IsSpecialQuestEventActive(eventId) && !quests->IsSpecialQuestOpeningEventShown(eventId) &&
           !IsSpecialStoryEventId(eventId);
}

void MoveToSpecialQuestList(uint32_t eventId, Owner owner, std::function<void()> onScenarioSkipped) {
    if (HasOpeningToShow(eventId) && ScenarioUtility::IsValidId(Event(eventId).openingScenario)) {
        // Set before the scene changes, because the quest screen reads from it where to open. If
        // the story does not start, it goes back to 0 below.
        Global::localData().temporary->selectedEventId = eventId;
        const ScenarioCallbacks callbacks{.end = [eventId] { CallApiQuestReadSpecialScenario(eventId); }};
        if (Global::scenarioPlayer().PlayWithChangeScene(Event(eventId).openingScenario, PlayTiming::SpecialQuestOpening, true, callbacks))
            return;
        Global::localData().temporary->selectedEventId = 0;
    }
    // Reached only when no story was started. The owner may be gone by now, and then its callback
    // must not run.
    if (onScenarioSkipped && owner.IsAlive()) onScenarioSkipped();
}

void CallApiQuestReadSpecialScenario(uint32_t eventId) {
    ApiQuestReadspecialscenario api;
    api.request.event_id = int32_t(eventId);
    Global::networkManager().Connect(api, Owner::Nobody(), [eventId](ApiQuestReadspecialscenario& done) {
        // Fetched anew when the answer arrives, as the list may not be there any more. After a
        // failure the mark stays unset, so the opening remains due.
        Data::QuestList* quests = Global::questList();
        if (done.Result() == ApiCore::SUCCESS && quests) quests->SetSpecialQuestOpeningEventShown(eventId);
    });
}

bool ExistEventToSpecialQuest(uint32_t specialQuestId) {
    const uint32_t type = Event(specialQuestId).type;
    return type == QUESTENUMERATION::SpecialQuestTypeTraining || type == QUESTENUMERATION::SpecialQuestTypeTreasure ||
           type == QUESTENUMERATION::SpecialQuestTypeAreaMap;
}

FateBranchChoice::FateBranchChoice() {
    Data::LocalData& player = Global::localData();
    // Taken out, not just read: 0 stays behind, so a second FateBranchChoice made before GiveBack
    // is empty.
    userId = std::exchange(player.temporary->currentSelectedBiographyCharacterUserId, 0);
    baseIdBefore = player.temporary->currentSelectedBiographyCharacterId;
    // The base id follows the character as it is now; without an owned one it stays. GiveBack
    // restores the earlier id in both cases.
    if (const auto unit = player.GetOwnCharacter(userId)) player.temporary->currentSelectedBiographyCharacterId = unit->baseId();
}

void FateBranchChoice::GiveBack() const {
    Global::localData().temporary->currentSelectedBiographyCharacterUserId = userId;
    Global::localData().temporary->currentSelectedBiographyCharacterId = baseIdBefore;
}

}  // namespace Orvane::QuestUtility
