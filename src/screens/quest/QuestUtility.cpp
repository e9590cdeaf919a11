#include "screens/quest/QuestUtility.h"

#include "core/Global.h"
#include "core/MessageManager.h"
#include "core/dialog/DialogManager.h"
#include "data/LocalData.h"
#include "engine/Log.h"
#include "tables/Accessor.h"
#include "tables/System.h"

namespace Orvane::QuestUtility {

void ShowNotSystemReleasedDialog(uint32_t systemReleaseFlagId) {
    const uint32_t rank = Accessor::SystemReleaseFlag[systemReleaseFlagId].releaseLevel;
    if (rank == 0) return Pending("names the quest that opens a feature");
    const std::string conditions = MessageManager::GetMessageWithVariables(MsgId::SystemReleaseConditionRankComplete, {{"Rank", rank}});
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::SystemReleaseNotReleasedTitle),
        MessageManager::GetMessageWithVariables(MsgId::SystemReleaseNotReleasedMessage, {{"Conditions", conditions}}));
}

bool IsLastChapterCleared() {
    Pending("asks whether the story is cleared");
    return false;
}

bool IsSpecialStoryChapterId(uint32_t) {
    Pending("tells chapters of special stories");
    return false;
}

void RefleshTemporaryQuestData(bool) { Global::localData().SetCurrentSelectedQuestId(0); }

void MoveToSpecialQuestList(uint32_t, Owner, std::function<void()> onScenarioSkipped) {
    Pending("plays the opening story of an event");
    onScenarioSkipped();
}

}  // namespace Orvane::QuestUtility
