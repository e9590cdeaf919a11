/*
 * Answers whether the selected quest may be fought again straight away. Both checks read the quest
 * from the shared temporary data, and the one for the result screen adds its own refusals before
 * it hands over to the general one.
 */
#include "screens/result/ResultUtility.h"

#include "data/Enumerations.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "screens/quest/QuestCost.h"
#include "story/ScenarioUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"

namespace Orvane {

bool ResultUtility::IsPossibleToRestart() {
    const uint32_t questId = Data::LocalData::Instance().temporary->currentSelectedQuestId();
    const QUEST& quest = RowOrEmpty(Accessor::Quest, questId);
    if (questId == 0 || !RowOrEmpty(Accessor::QuestType, quest.questType).canRetry) return false;
    // A nonzero scenario id for the finish of the quest rules a restart out.
    if (ScenarioUtility::GetPlayableScenarioIdInQuest(questId, PlayTiming::FinishQuest)) return false;
    if (RowOrEmpty(Accessor::SpecialQuest, quest.specialQuestCondition).type == QUESTENUMERATION::SpecialQuestTypeBreakthrough)
        return false;
    return QuestUtility::IsBoostQuest(questId);
}

bool ResultUtility::IsPossibleToRestartAtResult() {
    const Data::LocalData& player = Data::LocalData::Instance();
    const auto& [firstClearItems, raisedUnit] = player.temporary->questResult;
    // First clear items, a raised unit or too few items for another attempt each refuse by
    // themselves.
    if (!firstClearItems.empty() || raisedUnit || !QuestUtility::ConfirmItemEnough(player.temporary->currentSelectedQuestId()))
        return false;
    return IsPossibleToRestart();
}

}  // namespace Orvane
