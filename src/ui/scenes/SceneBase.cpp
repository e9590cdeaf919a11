/*
 * Ties the script of a scene to the scene controller: it finds its own id by its class name, asks
 * for the scenes it needs and tells when they are there. Whoever waits for that is called at the
 * end of a frame in which everything is ready. The event methods put the screen's own hooks and
 * the common steps into a fixed order.
 */
#include "core/SceneBase.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/TypeName.h"
#include "ui/atlas/SpriteAtlasManager.h"
#include "ui/background/UIBackGroundManager.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

std::string SceneBase::ConvertTableSceneName(std::string className) { return SceneScripts::GetSceneName(std::move(className)); }

std::string SceneBase::ConvertTableSceneName(const SceneBase* script) {
    return script ? ConvertTableSceneName(ShortTypeName(typeid(*script))) : "";
}

void SceneBase::OnCreate() {
    GetWorld().Service<AtlasRequests>().requested.Add(this, [this](const std::string& name, const AtlasRequests::Bind& bind) {
        // One from a bundle may have to be bound again when its bundle is loaded anew.
        if (Global::spriteAtlasManager().Load(sceneId, name, bind) == SpriteAtlasManager::Source::External)
            Global::spriteAtlasManager().RegisterAtlasRequested(name, bind);
    });
    OnPreAwake();
    // The id is looked up between the two hooks, so OnPostAwake can rely on it and OnPreAwake
    // cannot.
    sceneId = SceneController::GetSceneIdBySceneName(ConvertTableSceneName(this));
    OnPostAwake();
}

void SceneBase::OnDestroy() {
    OnFinalize();
    OnFinalizeInternal();
    Global::spriteAtlasManager().Unload(sceneId);
}

bool SceneBase::IsSceneScriptAvailable(uint32_t otherSceneId) const { return Global::sceneController().IsLoadComplete(otherSceneId, true); }

// One that cannot be loaded is no longer waited for when its load has ended.
void SceneBase::Needs(const std::vector<uint32_t>& sceneIds) {
    SceneController& scenes = Global::sceneController();
    for (uint32_t needs : sceneIds) {
        if (std::ranges::count(needed, needs)) continue;
        needed.push_back(needs);
        // The callback does nothing but hold a copy of entry. With two loads on their way the use
        // count is 3, and HasWhatItNeeds says no until it is back to 1.
        scenes.LoadSceneAdditiveAutoUnload(needs, this, [hold = entry] {});
        if (const SceneBase* lent = scenes.FindSceneBase(needs)) Needs(lent->needed);  // else that goes with the screen before
    }
}

void SceneBase::NeedsForItself(uint32_t needs) {
    needed.push_back(needs);
    Global::sceneController().LoadOwnScene(needs, this, [hold = entry] {});
}

bool SceneBase::HasWhatItNeeds() const {
    const SceneController& scenes = Global::sceneController();
    auto isReady = [&](uint32_t needs) {
        const SceneBase* script = scenes.FindSceneBase(needs);
        // Asked when no load holds entry any more, so a scene that is not complete by now counts
        // as ready. One that is there must also have what its own script needs.
        return !scenes.IsLoadComplete(needs, true) || (IsSceneScriptAvailable(needs) && (!script || script->HasWhatItNeeds()));
    };
    return !scenes.IsResetting() && entry.use_count() == 1 && std::ranges::all_of(needed, isReady);
}

// In the order in which they came.
void SceneBase::WhenReady(Owner owner, std::function<void()> then) {
    // Goes on at once only if nobody waits, so a later caller cannot overtake an earlier one.
    if (waiting.IsEmpty() && HasWhatItNeeds()) return then();
    const bool isFirst = waiting.IsEmpty();
    waiting.Add(std::move(owner), std::move(then));
    if (isFirst) CheckAfterFrame();
}

void SceneBase::CheckAfterFrame() {
    GetWorld().AtEndOfFrame(this, [this] {
        // Taking empties the list before the callbacks run. One that calls WhenReady again is
        // answered at once or starts a new check.
        if (HasWhatItNeeds()) waiting.Take()();
        else CheckAfterFrame();
    });
}

SceneBase* SceneBase::GetOwner() const { return ownerSceneId ? Global::sceneController().FindSceneBase(ownerSceneId) : nullptr; }

void SceneBase::SetOwnerSceneIdToChild(uint32_t childSceneId) {
    if (SceneBase* child = Global::sceneController().FindSceneBase(childSceneId)) child->ownerSceneId = sceneId;
}

void SceneBase::InEventPre() {
    OnInEventPre();
    CommonInEventPre();
}

bool SceneBase::IsReadyToStart() { return Global::backGroundManager().CheckLoaded() && HasWhatItNeeds() && IsInEventStart(); }

void SceneBase::InEventPreStart() {
    OnInEventPreStart();
    CommonInEventPreStart();
}

void SceneBase::InEventPost() {
    OnInEventPost();
    CommonInEventPost();
}

void SceneBase::OutEventPre() {
    OnOutEventPre();
    CommonOutEvent();
}

void SceneBase::OutEventPost() {
    EventSystemController::Instance().ResetEvent(sceneId);
    OnOutEventPost();
}

void SceneBase::UnloadEventPre() {
    EventSystemController::Instance().ResetEvent(sceneId);
    OnUnloadEventPre();
}

}  // namespace Orvane
