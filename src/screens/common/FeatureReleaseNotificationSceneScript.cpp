/*
 * Shows queued lines of text one by one, each opened when the one before is closed. ShowMessage
 * loads the scene if needed and adds to the queue, and ShowNext works through it and calls back at
 * the end.
 */
#include "screens/common/FeatureReleaseNotificationSceneScript.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "scenes/FeatureReleaseNotification.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FeatureReleaseNotification;

SCENE_SCRIPT(FeatureReleaseNotificationSceneScript);

void FeatureReleaseNotificationSceneScript::ShowMessage(Owner owner, std::function<void()> onFinished, std::vector<std::string> texts) {
    auto finish = Owned(std::move(owner), std::move(onFinished));
    if (texts.empty()) return finish();
    Global::sceneController().EnsureLoaded(SceneId, Owner::Nobody(), [finish = std::move(finish), texts = std::move(texts)] {
        auto* screen = Global::sceneController().FindSceneBase<FeatureReleaseNotificationSceneScript>(SceneId);
        if (!screen || !screen->IsInitialized()) return finish();
        std::ranges::copy(texts, std::back_inserter(screen->messages));
        // Callbacks wait for the whole queue: if C is added while A and B are being read, both
        // callers are told after C.
        screen->onNoticeFinished.push_back(finish);
        // A line still on screen goes on to the new texts when it closes; starting here would
        // replace it unread.
        if (screen->line->IsHideAnimationEnd()) screen->ShowNext();
    });
}

void FeatureReleaseNotificationSceneScript::OnInitialize() {
    line = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogLineBasis, AnimGrp_uiDialogLineBasis, Btn_uiDialogLineBasis_Screen);
    line->CloseOnClick(Btn_uiDialogLineBasis_Screen, [this] { ShowNext(); });
}

// Whoever is told may have more to show.
void FeatureReleaseNotificationSceneScript::ShowNext() {
    if (messages.empty()) {
        // The list is emptied first, since a callback may add to it through ShowMessage.
        for (const auto& callback : std::exchange(onNoticeFinished, {})) callback();
        return;
    }
    GetElement(Txt_Bg_TextContent).SetText(messages.front());
    messages.pop_front();
    line->Open();
}

void FeatureReleaseNotificationSceneScript::SetActiveBackImage(bool isActive) {
    GetElement(Img_uiDialogLineBasis_Blackout).SetActive(isActive);
}

}  // namespace Orvane
