/*
 * Answers the screens' questions about quests and carries out the steps around starting one. The
 * dialog for a locked feature is put together from the release table and the messages, while the
 * chosen quest and the change to battle are handed on to the local data and to TransitionUtility.
 * No function here keeps state of its own.
 */
#include "screens/quest/QuestUtility.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "engine/Log.h"
#include "screens/boot/TransitionUtility.h"
#include "tables/Accessor.h"
#include "tables/System.h"

namespace Orvane::QuestUtility {

void ShowNotSystemReleasedDialog(uint32_t systemReleaseFlagId) {
    const uint32_t rank = Accessor::SystemReleaseFlag[systemReleaseFlagId].releaseLevel;
    // A level of 0 means that no rank opens the feature, so the rank message would have nothing to
    // name.
    if (rank == 0) return Pending("names the quest that opens a feature");
    // Two messages are nested. With a releaseLevel of 12, this text is made with Rank 12 and then
    // becomes the Conditions of the dialog's message.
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

// Forgets the chosen quest by setting its id to 0, whatever the argument says.
void RefleshTemporaryQuestData(bool) { Global::localData().SetCurrentSelectedQuestId(0); }

void MoveToSpecialQuestList(uint32_t, Owner, std::function<void()> onScenarioSkipped) {
    Pending("plays the opening story of an event");
    // Called before this function returns, so the caller must be ready for it by then. It must not
    // be empty, since calling an empty std::function throws.
    onScenarioSkipped();
}

void ApplyQuestDownloadFilter(OrderedSet<std::string>&) { Pending("downloads only what the open quests need"); }

bool ConfirmOverAdventBoostSetting(uint32_t) {
    Pending("tells whether there is enough for several quests at once");
    return false;
}

int32_t GetMaxQuestBoostCount(uint32_t) {
    Pending("counts how many quests at once can be paid");
    return 1;
}

bool ConfirmItemEnough(uint32_t) {
    Pending("tells whether a quest's items are there");
    return true;
}

std::vector<ConfirmationParam> GetConfirmationNotEnougthParams(uint32_t) {
    Pending("lists what several quests at once would consume");
    return {};
}

void OpenQuestConfirmationDialog(uint32_t, std::function<void(DialogButton)>) { Pending("asks before a quest starts"); }
void OpenQuestConfirmationNotEnougthDialog(uint32_t, std::function<void(DialogButton)>) { Pending("offers to play a quest fewer times"); }

std::string GetRuleText(uint32_t) {
    Pending("describes a quest's rules");
    return "";
}

// Judged by the text of mission 0 alone: if that is empty, the quest counts as having none.
bool IsQuestMissionExist(uint32_t questId) { return !GetQuestMissionMessage(questId, 0).empty(); }

bool IsQuestMissionCleared(uint32_t, int) {
    Pending("tells which missions of a quest are cleared");
    return false;
}

std::string GetQuestMissionMessage(uint32_t, int) {
    Pending("describes a quest's missions");
    return "";
}

bool IsScenarioOnStartQuestExist(uint32_t) {
    Pending("tells whether a quest begins with a story");
    return false;
}

void StartQuest(uint32_t) {
    Pending("plays a quest's story before its battle");
    TransitionUtility::ChangeBattleScene({}, TransitionController::BattleFadeOut);
}

}  // namespace Orvane::QuestUtility
