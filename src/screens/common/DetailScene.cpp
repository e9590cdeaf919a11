/*
 * Carries a detail screen from its opening to the return to the caller. OpenDetail only notes the
 * request; OnUpdate waits until the screen can appear and then calls Arrive, which opens menu,
 * title, page and first tab. When the page closes, Finish undoes this and calls back. SetPage must
 * come before OpenDetail, because OnUpdate uses the page without a check.
 */
#include "screens/common/DetailScene.h"

#include "core/Global.h"
#include "core/TransitionController.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "tables/Scenes.h"

namespace Orvane {

void DetailScene::SetPage(uint64_t root, uint64_t animated) { page = std::make_shared<DialogPartsBase>(*this, root, animated); }

void DetailScene::AddTab(uint64_t toggle, uint64_t node) {
    // Captures the size before the entry is added, which is the index it gets.
    OnClick(toggle, [this, tab = int(tabs.size())] { ChangeTab(tab); });
    tabs.push_back({toggle, node});
}

void DetailScene::ChangeTab(int tab) {
    for (int i = 0; i < int(tabs.size()); ++i) {
        GetElement(tabs[size_t(i)].node).SetActive(i == tab);
        if (i != tab) continue;
        GetElement(tabs[size_t(i)].node).PlayAnimation("In");
        // Silent, since a click on the toggle leads back to ChangeTab.
        GetElement(tabs[size_t(i)].toggle).ToggleSilently(true);
    }
    OnTabChanged(tab);
}

void DetailScene::OpenDetail(uint32_t title, std::function<void()> callback) {
    isOpened = isComing = true;
    titleId = title;
    onReturn = std::move(callback);
}

// The way back is the bottom menu's, which battles and summonings lack.
void DetailScene::OnPostAwake() {
    UISceneBase::OnPostAwake();
    Needs({SCENES::OutGameBottomMenu});
}

// Behind a change it would leave its way back to the next screen.
void DetailScene::OnUpdate() {
    if (isComing && !Global::transitionController().isTransitioning && page->IsHideAnimationEnd() && HasPictures()) Arrive();
}

void DetailScene::Arrive() {
    // Cleared first, so that the next update does not arrive again.
    isComing = false;
    if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()) menu->Open(sceneId);
    OpenTitleAndGuide(titleId, 0, true);
    page->Open();
    page->WhenClosed(this, [this] { Finish(); });
    ChangeTab(0);
    OnOpen();
}

void DetailScene::Finish() {
    RestoreTitleAndGuide();
    if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>())
        menu->RestoreBeforeSceneWithoutCloseAnime(sceneId);
    isOpened = false;
    OnClosed();
    // Emptied before the call, so the callback may open this detail again with another way back.
    if (const auto callback = std::exchange(onReturn, nullptr)) callback();
}

}  // namespace Orvane
