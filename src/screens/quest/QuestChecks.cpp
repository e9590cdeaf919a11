/*
 * Decides whether a quest may start, then asks whether the player wants it. Each check compares
 * the quest's table row with the player's data; when it fails, a dialog gives the reason and false
 * tells the caller to stop. ConfirmQuestPlayable chains the checks for rank, release, box and
 * items, while the period checks stand apart because they also send the player back to the quest
 * scene. The second half builds the text, the cost rows and the caution of the confirmation
 * dialog. Locked quests and locked features share WriteCondition for their wording.
 */
#include "screens/quest/QuestChecks.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/QuestList.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/common/CapacityOver.h"
#include "screens/quest/BiographyQuests.h"
#include "screens/quest/QuestCost.h"
#include "screens/quest/QuestProgress.h"
#include "screens/quest/QuestRules.h"
#include "screens/quest/QuestStart.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane::QuestUtility {
namespace {

constexpr uint32_t StarScrollId = 600000200;

const QUEST& Row(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId); }
std::string Downloaded(uint32_t messageId) { return MessageManager::GetMessage(int(messageId), MessageType::Download); }

void Tell(int headerId, int messageId, const std::vector<Variable>& variables) {
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(headerId),
                                      MessageManager::GetMessageWithVariables(messageId, variables));
}

// "Clear …", with where the quest is found.
std::string WriteCondition(uint32_t questId, int storyMessageId, int otherMessageId) {
    // Both wordings receive the same variables, so a message can use whichever it needs. The type
    // of the quest named in the condition picks the wording, not the type of the quest that is
    // locked.
    const QUEST& quest = Row(questId);
    const std::string episode =
        MessageManager::GetMessageWithVariables(MsgId::UICommonEpisodeShort, {{"Num", GetEpisodeNumber(quest.chapter)}});
    return MessageManager::GetMessageWithVariables(
        quest.questType == QUESTENUMERATION::TypeStory ? storyMessageId : otherMessageId,
        {{"QuestType", Downloaded(RowOrEmpty(Accessor::QuestType, quest.questType).questTypeMessageId)},
         {"Episode", episode},
         {"Chapter", RowOrEmpty(Accessor::QuestChapter, quest.chapter).chapter},
         {"Section", quest.section},
         {"QuestName", Downloaded(quest.nameId)}});
}

// An end date of 0 means that there is no end. Otherwise the period is over once less than one
// unit of time is left: a difference of 1 still passes, 0 does not.
bool IsOver(int64_t endDate) { return endDate != 0 && GeneralUtility::CalculateTimeDifferenceLong(endDate, false) < 1; }

bool ConfirmPeriod(int64_t endDate) {
    if (!IsOver(endDate)) return true;
    OpenOverQuestPeriodDialog();
    return false;
}

}  // namespace

// --- May it be played?

bool ConfirmQuestPlayable(uint32_t questId, bool needCheckItemNum) {
    // The first check that fails ends the chain, so the later ones open no dialog of their own.
    // Quest 0 is refused silently.
    if (questId == 0 || !ConfirmOverRequiredPlayerRank(questId) || !ConfirmQuestReleased(questId) ||
        !ItemUtility::CheckCharacterSymbolBox())
        return false;
    // Without needCheckItemNum a shortage passes unnoticed here, and the caller has to deal with
    // it.
    const uint32_t missing = needCheckItemNum ? FindMissingItem(questId) : 0;
    if (missing == 0) return true;
    const std::string item = ItemUtility::GetItemName(missing);
    if (IsPeriodLimitTreasureBossQuest(questId))
        Tell(MsgId::QuestConfirmationTitle, MsgId::QuestConfirmationNotEnoughItem,
             {{"Item", item}, {"Num", GetConfirmItem(questId).num}, {"Num2", ItemUtility::GetItemCount(missing)}});
    else Tell(MsgId::UIQuestErrorItemShortageHeader, MsgId::UIQuestErrorItemShortageMessage, {{"Item", item}});
    return false;
}

bool ConfirmOverRequiredPlayerRank(uint32_t questId) {
    // A rank equal to the required one is enough: with 10 required, rank 10 passes and rank 9 gets
    // the dialog.
    const int32_t required = Row(questId).requiredPlayerRank;
    if (Global::localData().userData().rank >= required) return true;
    Tell(MsgId::QuestErrorPlayerRankShortageHeader, MsgId::QuestErrorPlayerRankShortageMessage, {{"Rank", required}});
    return false;
}

bool ConfirmQuestReleased(uint32_t questId, QuestPlayableCheckType checkType) {
    // This call alone decides. All that follows only words the refusal, so a condition added to
    // the text below would not lock anything, and checkType changes nothing but the messages.
    if (IsPlayableBiographyQuest(questId)) return true;
    const QUEST& quest = Row(questId);
    // One line for each quest in releaseFlg, where 0 marks an empty place. Quests that the player
    // has already cleared are listed too, since nothing here asks about them.
    std::string conditions;
    for (uint32_t before : quest.releaseFlg)
        if (before != 0)
            conditions +=
                WriteCondition(before, MsgId::QuestReleaseConditionQuestCompleteChapterSection, MsgId::QuestReleaseConditionQuestComplete) +
                "\n";
    if (quest.questType == QUESTENUMERATION::TypeBiography) {
        // The name shown is that of the character's evoRootCharacterID, not of the target's own
        // row.
        const uint32_t character = RowOrEmpty(Accessor::CharacterBase, quest.targetCharacterBaseId).evoRootCharacterID;
        conditions += MessageManager::GetMessageWithVariables(
                          MsgId::QuestReleaseConditionOverBondLevel,
                          {{"CharacterName", MessageUtility::GetCharacterAnotherFullName(character)}, {"Num", quest.bondLevel}}) +
                      "\n";
    }
    // Each condition ends with a line break, and the last one is taken off again. The test is
    // needed because pop_back on an empty string is undefined.
    if (!conditions.empty()) conditions.pop_back();
    const bool isNext = checkType == QuestPlayableCheckType::NextRelease;
    Tell(isNext ? MsgId::QuestErrorNotReleasedNextHeader : MsgId::QuestErrorNotReleasedHeader,
         isNext ? MsgId::QuestErrorNotReleasedNextMessage : MsgId::QuestErrorNotReleasedMessage, {{"Conditions", conditions}});
    return false;
}

bool ConfirmOverQuestPeriod(uint32_t questId) {
    const Data::QuestList* quests = Global::questList();
    // With no list loaded, or for a quest that is not in it, there is no end date to compare and
    // the check passes.
    if (!quests) return true;
    auto found = std::ranges::find(quests->questList, int32_t(questId), [](const auto& quest) { return quest->quest_id; });
    return found == quests->questList.end() || ConfirmPeriod((*found)->end_date);
}

// An unknown event yields 0, which counts as having no end, so it passes as well.
bool ConfirmOverSpecialQuestEventPeriod(uint32_t eventId) { return ConfirmPeriod(GetSpecialQuestEventEndTime(eventId)); }

void OpenOverQuestPeriodDialog() {
    RefleshTemporaryQuestData(false);
    // The callback ignores which button was pressed: any answer leaves for the quest scene. A
    // caller whose period check fails must therefore not start a change of scene of its own.
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonOk, MsgId::QuestOutOfPeriodHeader, MsgId::QuestOutOfPeriodMessage, Owner::Nobody(),
        [](DialogButton) { TransitionUtility::LeaveFor(SCENES::Quest, [] { TransitionUtility::ChangeQuestScene(); }); });
}

int64_t GetSpecialQuestEventEndTime(uint32_t eventId) {
    const Data::QuestList* quests = Global::questList();
    if (!quests) return 0;
    auto found = std::ranges::find(quests->specialQuestEventList, eventId, &NwoSpecialQuestInfo::event_id);
    return found != quests->specialQuestEventList.end() ? found->end_date : 0;
}

// --- Does the player want it?

void OpenQuestConfirmationDialog(uint32_t questId, Owner owner, DialogCallback onClick, std::string message) {
    // The average level is only worked out when no text was passed. To judge another party, a
    // caller builds the text with GetConfirmationMessage and passes it in.
    if (message.empty()) message = GetConfirmationMessage(questId, CalcPartyAverageLevel(questId));
    Global::dialogManger().OpenConfirmationDialog(std::move(message), GetConfirmationParams(questId), std::move(owner), std::move(onClick),
                                                  {}, GetQuestCautionText(questId));
}

void OpenQuestConfirmationNotEnougthDialog(uint32_t questId, Owner owner, DialogCallback onClick) {
    Global::dialogManger().OpenConfirmationNotEnougthDialog(GetConfirmationParams(questId), std::move(owner), std::move(onClick), {},
                                                            GetQuestCautionText(questId));
}

void OpenQuestStartDialog(uint32_t questId, Owner owner, DialogCallback onClick, std::string message) {
    // The dialog for a shortage appears only if several runs are switched on for a cleared boost
    // quest and the chosen number cannot be paid. It takes no text, so the message is dropped on
    // that path.
    if (IsWantedSeveralTimes(questId) && !ConfirmOverAdventBoostSetting(questId))
        OpenQuestConfirmationNotEnougthDialog(questId, std::move(owner), std::move(onClick));
    else OpenQuestConfirmationDialog(questId, std::move(owner), std::move(onClick), std::move(message));
}

std::string GetConfirmationMessage(uint32_t questId, int32_t averageLevel) {
    const QUEST& quest = Row(questId);
    const bool isTreasureBoss = IsPeriodLimitTreasureBossQuest(questId);
    const uint32_t item = GetConfirmItem(questId).id;
    // Signed 64-bit arithmetic keeps a low quest level from wrapping round. With level 50 and a
    // threshold of 10, an average below 40 brings the warning; with level 5 the result is -5,
    // which is raised to 0 below, so no warning appears.
    const int64_t warningLevel = int64_t(quest.lv) - Accessor::QuestConstant[QUESTCONSTANT::RecommendedLevelWarningThreshold].value;
    std::string message;
    auto add = [&](int messageId, const std::vector<Variable>& variables = {}) {
        message += MessageManager::GetMessageWithVariables(messageId, variables) + "\n";
    };
    add(MsgId::QuestConfirmationBattleStart);
    if (isTreasureBoss && item != 0) add(MsgId::QuestConfirmationUseItem, {{"Item", ItemUtility::GetItemName(item)}});
    // Only said before the first clear, and once at most, however many conditions name the item.
    if (!isTreasureBoss && !IsClearedQuest(questId) && std::ranges::count(quest.conditions, StarScrollId, &QUEST_CONDITIONS::id) > 0)
        add(MsgId::QuestConfirmationUseStarScroll);
    if (averageLevel < std::max<int64_t>(warningLevel, 0)) add(MsgId::QuestConfirmationLowAverageLevel);
    // The cost already includes running campaigns, so this line also appears when they have
    // brought it down to 0.
    if (!isTreasureBoss && GetQuestCostStamina(questId) == 0) add(MsgId::QuestConfirmationNotUseStamina);
    return message;
}

std::vector<ConfirmationParam> GetConfirmationParams(uint32_t questId) {
    std::vector<ConfirmationParam> rows;
    for (const QUEST_CONDITIONS& cost : Row(questId).conditions)
        if (IsConsumeItem(questId, cost)) rows.push_back(ConfirmationParam::CreateItemConfirmationParam(cost.id, cost.num));
    const uint32_t stamina = GetQuestCostStamina(questId);
    // Stamina goes in front of the items. It is left out only when it costs nothing and an item is
    // listed, so the result is never empty.
    if (rows.empty() || stamina != 0)
        rows.insert(rows.begin(), {.name = MessageManager::GetMessage(MsgId::QuestConfirmationStaminaConsumed),
                                   .possessionNum = Global::localData().GetCurrentStamina(),
                                   .consumedNum = stamina,
                                   .digitType = StringUtility::MaxDigit::Digit6,
                                   .consumedText = {}});
    // Done after the stamina row has been inserted, so that this row is marked too.
    if (IsBoostQuest(questId) && IsClearedQuest(questId))
        for (ConfirmationParam& row : rows) row.changeDialogType = ConfirmationParam::Change::FixedAdventQuest;
    return rows;
}

std::string GetQuestCautionText(uint32_t questId) {
    // A negative limit means no caution, 0 means that continuing is not possible, and a positive
    // one is quoted as the count.
    const int32_t limit = Row(questId).continueLimit;
    if (limit < 0) return "";
    return limit == 0 ? MessageManager::GetMessage(MsgId::QuestConfirmationInfoDisableContinue)
                      : MessageManager::GetMessageWithVariables(MsgId::QuestConfirmationInfoContinueLimit, {{"count", limit}});
}

// --- Locked features

uint32_t GetQuestIdForUnlockSystemReleaseFlag(uint32_t systemReleaseFlagId) {
    // 0 is the end mark of the lists searched below, so it cannot be looked up. If several quests
    // carry the flag, the first in table order is returned.
    if (systemReleaseFlagId == 0) return 0;
    for (const QUEST& quest : Accessor::Quest) {
        // Flags behind the first 0 do not count: in 7, 0, 9 the 7 is found and the 9 is not. A
        // failed search returns its own end, hence the comparison with last.
        const auto last = std::ranges::find(quest.functionReleaseFlagList, 0);
        if (std::find(quest.functionReleaseFlagList.begin(), last, systemReleaseFlagId) != last) return quest.uid;
    }
    return 0;
}

void ShowNotSystemReleasedDialog(uint32_t systemReleaseFlagId) {
    std::string conditions;
    // A release level takes precedence: the dialog then speaks of the rank alone, and no quest is
    // searched for.
    if (const uint32_t rank = Accessor::SystemReleaseFlag[systemReleaseFlagId].releaseLevel) {
        conditions = MessageManager::GetMessageWithVariables(MsgId::SystemReleaseConditionRankComplete, {{"Rank", rank}});
    } else {
        const uint32_t quest = GetQuestIdForUnlockSystemReleaseFlag(systemReleaseFlagId);
        // With neither a rank nor a quest to name, no dialog opens.
        if (quest == 0) return;
        conditions =
            WriteCondition(quest, MsgId::SystemReleaseConditionQuestCompleteChapterSection, MsgId::SystemReleaseConditionQuestComplete);
    }
    Tell(MsgId::SystemReleaseNotReleasedTitle, MsgId::SystemReleaseNotReleasedMessage, {{"Conditions", conditions}});
}

}  // namespace Orvane::QuestUtility
