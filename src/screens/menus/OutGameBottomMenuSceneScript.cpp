/*
 * Shares one bottom menu among screens by keeping them on a stack, where the last one gets the
 * back button and the tab events. `Push` adds a screen and shows its settings; the closing and
 * restoring methods take it off again, but only while it is on top. Each entry keeps its tab
 * setting and its place for the back key, so a screen underneath can be shown again as it was.
 */
#include "screens/menus/OutGameBottomMenuSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(OutGameBottomMenuSceneScript);

bool OutGameBottomMenuSceneScript::Responser::IsUsingBackButton() const {
    // Asked first, because such a screen can refuse the button; a plain `IBackButton` always has
    // it.
    if (const auto* some = As<IBackButtonWithEnabled>()) return some->BackButtonEnabled();
    return As<IBackButton>() != nullptr;
}

void OutGameBottomMenuSceneScript::OnInitialize() {
    bottomMenu = std::make_shared<BottomMenu>(*this);
    // Both callbacks look for the top screen when they run, so they need no change as the stack
    // does. A top screen without the interface is passed over.
    bottomMenu->onClickBackButton = [this] {
        if (auto* screen = GetTopAs<IBackButton>()) screen->OnBackEvent();
    };
    bottomMenu->onOpened = [this] {
        if (auto* screen = GetTopAs<IBottomMennuTabEx>()) screen->OnOpened();
    };
}

// Tells whether the scene has a use for the menu, not whether it is on the stack.
bool OutGameBottomMenuSceneScript::IsOpen(uint32_t id) const {
    const SceneController& scenes = Global::sceneController();
    return scenes.FindSceneBase<IBackButton>(id) || scenes.FindSceneBase<IBottomMenu>(id);
}

void OutGameBottomMenuSceneScript::Push(uint32_t id, bool withCheck) {
    // The place for the back key is taken once, here, and used again whenever this entry is shown.
    Responser responser{id, Global::sceneController().FindSceneBase<UISceneBase>(id), Global::inputBackKeyController().TakePlace(), {}};
    if (auto* menu = responser.As<IBottomMenu>()) responser.tabSetting = menu->CreateBottomMenuTabSetting();
    const bool hasTabs = responser.tabSetting && !responser.tabSetting->empty();
    // A screen with neither back button nor tabs is not put on the stack, so a later `Close` with
    // its id leaves the menu alone.
    if (!bottomMenu || (!responser.As<IBackButton>() && !hasTabs)) return;
    eventResponser.push_back(responser);
    Show(responser, withCheck);
}

void OutGameBottomMenuSceneScript::Show(const Responser& responser, bool withCheck) {
    // With the same tab setting already on display, the check spares the menu another opening.
    if (withCheck && responser.tabSetting == bottomMenu->tabSetting) return;
    auto* tabs = responser.As<IBottomMenuTab>();
    bottomMenu->Open(responser.IsUsingBackButton(), tabs != nullptr, tabs ? tabs->GetFirstActiveTabIndex() : 0, responser.tabSetting,
                     responser.backKeyPlace);
}

void OutGameBottomMenuSceneScript::ShowTop() {
    // Works on a copy, since a reference into the vector would dangle if opening changed the
    // stack.
    if (!eventResponser.empty()) Show(Responser(eventResponser.back()));
}

bool OutGameBottomMenuSceneScript::PopEventResponser(uint32_t id) {
    if (eventResponser.empty() || eventResponser.back().sceneId != id) return false;
    eventResponser.pop_back();
    return true;
}

void OutGameBottomMenuSceneScript::Close(uint32_t id, Callback onClosed) {
    // `onClosed` is called at once if the screen is not on top, so its caller can go on either
    // way.
    if (PopEventResponser(id)) bottomMenu->Close(Owner::Nobody(), std::move(onClosed));
    else if (onClosed) onClosed();
}

void OutGameBottomMenuSceneScript::Reopen(uint32_t id) {
    if (eventResponser.empty() || eventResponser.back().sceneId != id) return;
    // The tabs are created again only once the menu has closed. The entry is looked up by its id
    // then, as the stack may have changed meanwhile.
    bottomMenu->Close(this, [this, id] {
        for (Responser& responser : eventResponser)
            if (auto* menu = responser.As<IBottomMenu>(); menu && responser.sceneId == id)
                responser.tabSetting = menu->CreateBottomMenuTabSetting();
        ShowTop();
    });
}

void OutGameBottomMenuSceneScript::RestoreBeforeScene(uint32_t id) {
    // The screen underneath gets the menu only after it has closed.
    if (PopEventResponser(id)) bottomMenu->Close(this, [this] { ShowTop(); });
}

void OutGameBottomMenuSceneScript::RestoreBeforeSceneWithoutCloseAnime(uint32_t id) {
    // Whether it was on top does not matter here: what is on top now is shown, or the menu closes
    // if nothing is left.
    PopEventResponser(id);
    if (!bottomMenu) return;
    if (eventResponser.empty()) bottomMenu->Close();
    else ShowTop();
}

void OutGameBottomMenuSceneScript::Release() {
    // Emptied before the menu closes, so its callbacks find no screen to call.
    eventResponser.clear();
    if (bottomMenu) bottomMenu->Close();
}

void OutGameBottomMenuSceneScript::Destroy() {
    // The member is emptied before the release, so later calls find no menu and do nothing.
    if (auto menu = std::exchange(bottomMenu, nullptr)) menu->Release();
}

void OutGameBottomMenuSceneScript::ChangeTab(int index) {
    if (bottomMenu) bottomMenu->ChangeTab(index);
}
void OutGameBottomMenuSceneScript::SetTabNumberIcon(int index, int64_t number) {
    if (bottomMenu) bottomMenu->SetTabNumberIcon(index, number);
}
void OutGameBottomMenuSceneScript::SetTabPossibleIcon(int index, bool isPossible) {
    if (bottomMenu) bottomMenu->SetTabPossibleIcon(index, isPossible);
}

}  // namespace Orvane
