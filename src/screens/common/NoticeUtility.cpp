/*
 * Gathers the texts for a newly cleared chapter and for released features, shows them in turn and
 * then marks the notice as read. What is pending lies in the player status, which is read when the
 * texts are built and reset when the last dialog is done. Releases by level bring one more dialog
 * after the messages.
 */
#include "screens/common/NoticeUtility.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/TutorialSystemManager.h"
#include "screens/common/FeatureReleaseNotificationSceneScript.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {
namespace {

// The order of the cases counts: whatever is neither special, nor the prologue, nor between
// Chapter1 and Chapter15 is worded as the second episode, so special chapters have to be picked
// out first.
std::string DescribeClearedChapter(uint32_t chapterId) {
    const QUESTCHAPTER row = Accessor::QuestChapter[chapterId];
    auto name = [](uint32_t messageId) { return MessageManager::GetMessage(int(messageId), MessageType::Download); };
    if (QuestUtility::IsSpecialStoryChapterId(chapterId))
        return MessageManager::GetMessageWithVariables(
            MsgId::SpecialChapterClear, {{"ChapterName", name(row.chapterNameId)}, {"ChapterTitle", name(row.chapterTitleId)}});
    if (chapterId == QUESTCHAPTER::Chapter0)
        return MessageManager::GetMessageWithVariables(MsgId::UIQuestChapterClearPrologue, {{"chapter", name(row.chapterNameId)}});
    const bool isFirstEpisode = chapterId >= QUESTCHAPTER::Chapter1 && chapterId <= QUESTCHAPTER::Chapter15;
    return MessageManager::GetMessageWithVariables(isFirstEpisode ? MsgId::UIQuestChapterClearEp1 : MsgId::UIQuestChapterClearEp2,
                                                   {{"chapter", row.chapter}});
}

}  // namespace

void NoticeUtility::ShowSystemReleaseInfo(bool showQuestClearMessage, Owner owner, std::function<void()> onNoticeFinished) {
    Data::PlayerStatus* status = Global::playerStatus();
    if (!status || !status->IsQuestNoticeExist()) return onNoticeFinished();

    std::vector<std::string> texts;
    // A chapter id of 0 stands for no cleared chapter.
    if (showQuestClearMessage && status->insertClearedChapterId) texts.push_back(DescribeClearedChapter(status->insertClearedChapterId));
    for (const auto* releases : {&status->insertSystemReleaseIdList, &status->insertSystemLevelReleaseIdList})
        for (int32_t id : *releases)
            if (const SYSTEMRELEASEFLAG* row = Accessor::SystemReleaseFlag.Find(uint32_t(id)); row && row->releaseMessageId)
                texts.push_back(MessageManager::GetMessage(int(row->releaseMessageId)));

    // The notice is reset before the asker hears of it, so asking again from the callback does not
    // show the same news twice. Only the callback depends on the owner; the reset and the tutorial
    // trigger happen even when the asker is gone.
    auto finish = [owner, onNoticeFinished = std::move(onNoticeFinished)](DialogButton) {
        Global::playerStatus()->ResetNotice();
        Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::SystemReleaseRead);
        if (owner.IsAlive()) onNoticeFinished();
    };
    // Read now and kept by value, since the lists belong to the status.
    const bool isByLevel = !status->insertSystemLevelReleaseIdList.empty();
    // Nobody owns the dialogs, so that leaving the screen does not cut them off before finish has
    // run.
    FeatureReleaseNotificationSceneScript::ShowMessage(
        Owner::Nobody(),
        [isByLevel, finish = std::move(finish)] {
            if (!isByLevel) return finish(DialogButton::Positive);
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::SystemReleaseDialogTitle,
                                                         MsgId::SystemReleaseDialogMessage, Owner::Nobody(), {}, finish);
        },
        std::move(texts));
}

}  // namespace Orvane
