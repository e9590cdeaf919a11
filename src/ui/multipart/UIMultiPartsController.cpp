/*
 * Runs state changes as a machine that handles one phase per `Update`. `ChangeState` only records
 * the target, takes input off and asks for the sub-scenes; closing, `OnEnd`, `OnBegin`, opening
 * and running follow from later `Update` calls. `requests` counts the changes asked for, so that a
 * step can tell when a state's own callback has asked for another. After `Release`, neither
 * `ChangeState` nor `Update` does anything.
 */
#include "ui/multipart/UIMultiPartsController.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

static constexpr std::string_view LockKey = "UIMultiPartsController`2";

UIStateBase* MultiPartsController::GetState(int state) const {
    const Ref<UIStateBase>* found = states.Find(state);
    return found ? found->Get() : nullptr;
}

UIPartsBase* MultiPartsController::GetPartsAs(int parts) const {
    const GetParts* get = partsList.Find(parts);
    return get ? (*get)() : nullptr;
}

// An empty list registers nothing, so `IsLinkParts` stays false and the sub-scenes of that state
// are not asked for.
void MultiPartsController::LinkPartsToState(int state, Parts parts) {
    if (!parts.empty()) links.Add(state, std::move(parts));
}

// Call it after `LinkPartsToState` for the same state; before that it is ignored.
void MultiPartsController::SetStayPartsOnEvacuate(int state, Parts parts) {
    if (!parts.empty() && IsLinkParts(state)) staysOnEvacuate.Add(state, std::move(parts));
}

// Parts that are not there hold nothing up.
template <class Action>
void MultiPartsController::ForParts(int state, const Parts& except, Action&& action) const {
    const Parts* linked = links.Find(state);
    if (!linked) return;
    // Each part is looked up anew on every pass, so one whose scene has gone in the meantime is
    // skipped.
    for (int one : *linked)
        if (UIPartsBase* parts = std::ranges::find(except, one) == except.end() ? GetPartsAs(one) : nullptr) action(*parts);
}

void MultiPartsController::ChangeState(int state, Parts stay) {
    if (isReleased) return;  // a late answer
    // `currentState` is 0 from the start, so a state numbered 0 looks current before it was ever
    // entered. The test for `None` lets that first request through.
    if (state == currentState && controllerState != ControllerState::None) return;
    // Input is taken once, even when a new request overtakes a change that is still under way;
    // `EnableInput` gives it back once.
    if (std::exchange(isEventSystemEnabled, false)) EventSystemController::Instance().SetEnabled(false, LockKey);
    stayParts = std::move(stay);
    SceneController& scenes = Global::sceneController();
    for (uint32_t sceneId : GetRequiredSceneIds(state))
        if (!scenes.IsLoading(sceneId) && !scenes.IsLoadComplete(sceneId, true)) scenes.LoadSceneAdditiveAutoUnload(sceneId);
    // A request made in the middle of a change starts over from here with the new target, whatever
    // phase the old one had reached.
    controllerState = ControllerState::RequestNext;
    shown = nullptr;
    nextState = state;
    ++requests;
}

void MultiPartsController::Update(float deltaTime) {
    if (isReleased) return;
    auto allows = [](const Check& check) { return !check || check(); };
    switch (controllerState) {
        case ControllerState::None: break;
        case ControllerState::RequestNext:
            // The scenes are tested first, so the screen's own check is asked only once they are
            // loaded. A state that was not added is never ready, and the change waits here.
            if (!IsNextReady() || !allows(enablePartsOutCheckFunction)) break;
            if (!isFirstChangeState) ForParts(currentState, stayParts, [](UIPartsBase& parts) { parts.Close(); });
            controllerState = ControllerState::PartsOut;
            break;
        case ControllerState::PartsOut:
            // The old state and its parts go on being updated while they close, or their closing
            // could not be followed by the state.
            UpdateCurrentStateAndParts(deltaTime);
            if (controllerState != ControllerState::PartsOut) break;  // it has chosen another next one
            if (!allows(enablePartsInCheckFunction) || !IsPartsAnimationEnd(false)) break;
            // Cleared only after `IsPartsAnimationEnd(false)` has been asked, which relies on it
            // to pass the first change.
            isFirstChangeState = false;
            StartPartsIn();
            break;
        case ControllerState::PartsIn:
            if (allows(enableRunningCheckFunction) && IsPartsAnimationEnd(true)) StartRunning();
            break;
        case ControllerState::Running: UpdateCurrentStateAndParts(deltaTime); break;
    }
}

std::vector<uint32_t> MultiPartsController::GetRequiredSceneIds(int state) const {
    std::vector<uint32_t> ids;
    const UIStateBase* object = GetState(state);
    // Without linked parts a state waits for no scene, even if it names some.
    if (!object || !IsLinkParts(state)) return ids;
    // 0 stands for no scene, and repeats are dropped: {7, 0, 7} gives {7}.
    for (uint32_t id : object->requiredSubSceneIds)
        if (id && std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
    return ids;
}

bool MultiPartsController::IsNextReady() const {
    const SceneController& scenes = Global::sceneController();
    return GetState(nextState) &&
           std::ranges::all_of(GetRequiredSceneIds(nextState), [&](uint32_t sceneId) { return scenes.IsLoadComplete(sceneId, true); });
}

bool MultiPartsController::IsPartsAnimationEnd(bool isIn) const {
    // Before the first change nothing has been opened, so there is no closing to wait for.
    if (!isIn && isFirstChangeState) return true;
    if (!GetState(currentState)) return true;
    bool ended = true;
    // Parts that stay through the change are left out, since they neither open nor close; with no
    // parts left the answer is true.
    ForParts(currentState, stayParts, [&](UIPartsBase& parts) { ended &= isIn ? parts.IsShowAnimationEnd() : parts.IsHideAnimationEnd(); });
    return ended;
}

void MultiPartsController::UpdateCurrentStateAndParts(float deltaTime) {
    UIStateBase* state = GetState(currentState);
    if (!state) return;
    state->Update(deltaTime);
    // Nothing is excepted here: parts that stay through a change still need their updates.
    ForParts(currentState, {}, [&](UIPartsBase& parts) { parts.Update(deltaTime); });
}

// A state may ask for another one as soon as it begins or runs.
void MultiPartsController::StartPartsIn() {
    // Both are copied because `OnEnd`, `OnBegin` or `Open` may call `ChangeState`, which
    // overwrites `nextState`. Say state 2 is entered with `requests` at 5 and its `OnBegin` asks
    // for 3: `requests` is 6 and `nextState` 3, yet `currentState` becomes 2, and the phase stays
    // `RequestNext`, so that 2 is closed in its turn.
    const int entered = nextState, before = requests;
    if (UIStateBase* state = GetState(currentState)) state->OnEnd();
    if (UIStateBase* state = GetState(entered)) state->OnBegin();
    ForParts(entered, stayParts, [](UIPartsBase& parts) { parts.Open(); });
    currentState = entered;
    if (requests == before) controllerState = ControllerState::PartsIn;
}

void MultiPartsController::StartRunning() {
    const int before = requests;
    if (UIStateBase* state = GetState(currentState)) state->OnStartRunning();
    // The state asked for another one at once, so input stays off and the new request keeps its
    // phase.
    if (requests != before) return;
    controllerState = ControllerState::Running;
    // Made after `OnStartRunning`, so `WhileShown` is still empty inside that call.
    shown = std::make_shared<int>();
    EnableInput();
}

void MultiPartsController::EnableInput() {
    if (!std::exchange(isEventSystemEnabled, true)) EventSystemController::Instance().SetEnabled(true, LockKey);
}

void MultiPartsController::OnUIEvent(UIEvent& event) {
    UIStateBase* state = GetState(currentState);
    // The state hears an event first, and its parts only if it returns false. While the parts make
    // room, neither does.
    if (isEvacuateParts || !state || state->OnUIEvent(event)) return;
    ForParts(currentState, {}, [&](UIPartsBase& parts) { parts.OnUIEvent(event); });
}

void MultiPartsController::OnBackEvent() {
    if (UIStateBase* state = GetState(currentState)) state->OnBackEvent();
}

void MultiPartsController::EvacuateParts(bool isHide) {
    if (!IsStateRunning()) return;
    // The owner is replaced only when the flag really changes; hiding twice does not disturb it.
    if (std::exchange(isEvacuateParts, isHide) != isHide) shown = isHide ? nullptr : std::make_shared<int>();
    const Parts* stay = staysOnEvacuate.Find(currentState);
    ForParts(currentState, stay ? *stay : Parts(), [&](UIPartsBase& parts) { isHide ? parts.Close() : parts.Open(); });
}

void MultiPartsController::Release() {
    // Set first, so that a `ChangeState` called while the parts are released is ignored.
    isReleased = true;
    shown = nullptr;
    for (const auto& [number, get] : partsList)
        if (UIPartsBase* parts = get()) parts->Release();
    // The release may fall in the middle of a change, with input still taken.
    EnableInput();
}

}  // namespace Orvane
