#include "screens/common/FeatureReleaseNotificationSceneScript.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "scenes/FeatureReleaseNotification.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FeatureReleaseNotification;

SCENE_SCRIPT(FeatureReleaseNotificationSceneScript);

void FeatureReleaseNotificationSceneScript::ShowMessage(Owner owner, std::function<void()> onFinished, std::vector<std::string> texts) {
    auto finish = Owned(std::move(owner), std::move(onFinished));
    if (texts.empty()) return finish();
    Global::sceneController().EnsureLoaded(SceneId, [finish = std::move(finish), texts = std::move(texts)] {
        auto* screen = Global::sceneController().FindSceneBase<FeatureReleaseNotificationSceneScript>(SceneId);
        if (!screen) return finish();
        std::ranges::copy(texts, std::back_inserter(screen->messages));
        screen->onNoticeFinished.push_back(finish);
        if (screen->state == State::None) screen->state = State::Wait;
    });
}

void FeatureReleaseNotificationSceneScript::OnInitialize() {
    GetElement(Canvas_uiDialogLineBasis).SetActive(false);
    eventDistributor.AddListenerById(Btn_uiDialogLineBasis_Screen, [this](UIEvent&) { OnPressScreen(); });
}

void FeatureReleaseNotificationSceneScript::OnUpdate() {
    if (state != State::Wait) return;
    if (messages.empty()) return Finished();
    state = State::Show;
    GetElement(Canvas_uiDialogLineBasis).SetActive(true);
    GetElement(Txt_Bg_TextContent).SetText(messages.front());
    messages.pop_front();
    Global::inputBackKeyController().Add(GetElement(Btn_uiDialogLineBasis_Screen));
    GetElement(AnimGrp_uiDialogLineBasis).PlayAnimation("In", this, [this] { state = State::Update; });
}

void FeatureReleaseNotificationSceneScript::OnPressScreen() {
    if (state != State::Update) return;
    state = State::Hide;
    Global::inputBackKeyController().Remove(GetElement(Btn_uiDialogLineBasis_Screen));
    GetElement(AnimGrp_uiDialogLineBasis).PlayAnimation("Out", this, [this] { state = State::Wait; });
}

// Whoever is told may have more to show.
void FeatureReleaseNotificationSceneScript::Finished() {
    GetElement(Canvas_uiDialogLineBasis).SetActive(false);
    state = State::None;
    for (const auto& callback : std::exchange(onNoticeFinished, {})) callback();
}

void FeatureReleaseNotificationSceneScript::SetActiveBackImage(bool isActive) { GetElement(Img_uiDialogLineBasis_Blackout).SetActive(isActive); }

}  // namespace Orvane
