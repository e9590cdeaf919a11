/*
 * Holds for each background the screens that need it and whether each wants to see it. The tables
 * turn a screen into its backgrounds; the first holder loads the background's scene, later ones
 * share it, and the last to leave unloads it. A script that is not there yet cannot be shown or
 * closed, so SetupBackGround has to run once CheckLoaded is true, and settles what is seen from
 * all the wishes.
 */
#include "ui/background/UIBackGroundManager.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/ui/Graphics.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "ui/background/UIBackGroundSceneScript.h"

namespace Orvane {
namespace {

constexpr uint32_t Shown = 1;

// A kind that is switched off has no scene.
bool IsBackGround(uint32_t sceneId) {
    // Kinds that are switched off hold 0, so 0 must not match them.
    return sceneId != 0 && std::ranges::find(Accessor::UIBackgroundEnabled, sceneId, &UIBACKGROUNDENABLED::enabledSceneId) !=
                               Accessor::UIBackgroundEnabled.end();
}

// The scene that lies under a screen, and whether the screen wants to see it.
std::vector<std::pair<uint32_t, bool>> ListBackGrounds(uint32_t sceneId) {
    std::vector<std::pair<uint32_t, bool>> found;
    if (!Accessor::IsValidateInstance()) return found;
    for (const UIBACKGROUNDSETTINGS& row : Accessor::UIBackgroundSettings)
        if (row.sceneId == sceneId)
            found.emplace_back(Accessor::UIBackgroundEnabled[uint32_t(row.bgSceneId)].enabledSceneId, row.status == Shown);
    return found;
}

void Show(UIBackGroundSceneScript* script, bool show) {
    if (!script) return;  // it shows itself when it is there, until the next screen is set up
    if (show) script->Open();
    else script->Close();
}

}  // namespace

void UIBackGroundManager::Load(uint32_t sceneId) {
    for (const auto& [backGroundId, show] : ListBackGrounds(sceneId)) Load(sceneId, backGroundId, show);
}

void UIBackGroundManager::Unload(uint32_t sceneId) {
    for (const auto& [backGroundId, show] : ListBackGrounds(sceneId)) Unload(sceneId, backGroundId);
}

void UIBackGroundManager::Load(uint32_t sceneId, uint32_t backGroundId, bool show) {
    if (!IsBackGround(backGroundId)) return;
    // Asked before the next line, whose `[]` creates the entry.
    const bool isNew = !wishes.Contains(backGroundId);
    wishes[backGroundId][sceneId] = show;
    // A background already held follows the newest wish at once; SetupBackGround later weighs all
    // of them.
    if (isNew) Global::sceneController().LoadSceneAdditive(backGroundId);
    else Show(GetBackGroundFromSceneId(backGroundId), show);
}

void UIBackGroundManager::Unload(uint32_t sceneId, uint32_t backGroundId) {
    auto* screens = wishes.Find(backGroundId);
    if (!screens) return;
    screens->erase(sceneId);
    // While another screen holds it the scene stays, and what it shows is not settled anew here.
    if (!screens->empty()) return;
    wishes.Remove(backGroundId);
    Global::sceneController().UnloadScene(backGroundId);
}

bool UIBackGroundManager::CheckLoaded() const {
    return std::ranges::none_of(wishes, [](const auto& one) { return Global::sceneController().IsLoading(one.first); });
}

void UIBackGroundManager::SetupBackGround() {
    // One refusal is enough to close it: with the wishes {screen 1: true, screen 2: false} the
    // background is closed.
    for (const auto& [backGroundId, screens] : wishes)
        Show(GetBackGroundFromSceneId(backGroundId), std::ranges::all_of(screens, [](const auto& screen) { return screen.second; }));
}

UIBackGroundSceneScript* UIBackGroundManager::GetCurrentView() const {
    for (const auto& [backGroundId, screens] : wishes)
        if (auto* script = GetBackGroundFromSceneId(backGroundId); script && script->IsActive()) return script;
    return nullptr;
}

const Image* UIBackGroundManager::FindShared(uint32_t sceneId, uint32_t nextSceneId) const {
    // Both lists must match in scenes, wishes and order: {7, true} against {7, false} shares
    // nothing. Two screens without backgrounds share nothing either, hence the test for empty.
    const auto grounds = ListBackGrounds(sceneId);
    const UIBackGroundSceneScript* seen = !grounds.empty() && grounds == ListBackGrounds(nextSceneId) ? GetCurrentView() : nullptr;
    return seen && seen->GetSceneObject() ? seen->GetSceneObject()->GetBelow<Image>(false) : nullptr;
}

UIBackGroundSceneScript* UIBackGroundManager::GetBackGroundFromSceneId(uint32_t backGroundId) const {
    return IsBackGround(backGroundId) ? Global::sceneController().FindSceneBase<UIBackGroundSceneScript>(backGroundId) : nullptr;
}

}  // namespace Orvane
