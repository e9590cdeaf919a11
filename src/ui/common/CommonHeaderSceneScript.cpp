/*
 * Keeps the common header and the player's profile page and passes calls on to them. OnInitialize
 * makes both; OpenCommonHeader brings the header up, for a screen that opens as well as on the way
 * back from the profile page. Calls meant for commonHeader test it first, so they do not reach for
 * a header before OnInitialize or after Destroy.
 */
#include "ui/common/CommonHeaderSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/SceneScripts.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/UI.h"
#include "ui/common/CommonGlobalMenuSceneScript.h"
#include "ui/common/UICommonController.h"

namespace Orvane {

SCENE_SCRIPT(CommonHeaderSceneScript);

bool CommonHeaderSceneScript::HasSceneId(uint32_t sceneId) {
    return std::ranges::count(Accessor::UICommonHeaderSettings, sceneId, &UICOMMONHEADERSETTINGS::visibleSceneId) > 0;
}

void CommonHeaderSceneScript::OnInitialize() {
    playerDetailView = std::make_shared<PlayerDetailView>(*this);
    commonHeader = std::make_shared<CommonHeader>(*this, [this] { OnOpenPlayerDetail(); });
    commonHeader->OnOpen();
}

void CommonHeaderSceneScript::OnUpdate() {
    if (commonHeader) commonHeader->Update(GetWorld().deltaTime);
}

void CommonHeaderSceneScript::OnApplicationPauseCalled(bool pause) {
    if (commonHeader) commonHeader->OnAppPause(pause);
}

void CommonHeaderSceneScript::Open(uint32_t sceneId, Callback) {
    Ref<UISceneBase> screen = Global::sceneController().FindSceneBase<UISceneBase>(sceneId);
    // A screen that opens twice stands in the list once, and one that is not found is left out.
    if (screen && std::ranges::find(screens, screen) == screens.end()) screens.push_back(screen);
    OpenCommonHeader();
}

void CommonHeaderSceneScript::OpenCommonHeader() {
    SetActive(true);  // the first time, this makes the part
    if (commonHeader) commonHeader->OnOpen();
}

void CommonHeaderSceneScript::Close(uint32_t, Callback onClosed) {
    if (!commonHeader) return;
    // The scene is switched off in the callback and not here, so the header can finish closing
    // first; onClosed runs after that.
    commonHeader->OnClose([this, onClosed = std::move(onClosed)] {
        SetActive(false);
        if (onClosed) onClosed();
    });
}

void CommonHeaderSceneScript::Destroy() {
    // The member is emptied before Release, so a call that comes back during it finds no header.
    if (auto header = std::exchange(commonHeader, nullptr)) header->Release();
    playerDetailView = nullptr;
}

void CommonHeaderSceneScript::RefleshUserData() {
    if (commonHeader) commonHeader->RefleshUserData();
}
void CommonHeaderSceneScript::RefleshItemCount() {
    if (commonHeader) commonHeader->RefleshItemCount();
}

void CommonHeaderSceneScript::SetActiveGlobalMenu(bool active) {
    // Without a menu scene nothing happens.
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(active);
}

// The profile page.

void CommonHeaderSceneScript::OnOpenPlayerDetail() {
    Tell(&ICommonHeader::OnPressUserProfile);
    playerDetailView->Open(GlobalData::Instance().user_profile);
}

void CommonHeaderSceneScript::OnPressReturnButton() {
    Tell(&IPlayerDetail::OnPressReturnButton);
    OpenCommonHeader();
}

}  // namespace Orvane
