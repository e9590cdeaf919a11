/*
 * Runs a screen's states and parts through one MultiPartsController, which the first Bind creates
 * and which is dropped on leaving the screen or by ClearStateController. Back presses and events
 * reach it only while a state is running. Closing everything is a coroutine, advanced from
 * OnUpdate, that waits for rest, closes the parts, waits again and then calls back. Updates, back
 * presses and events work on a copy of the pointer, because a handler may drop the controller.
 */
#include "screens/common/UIFramework.h"

#include "engine/World.h"

namespace Orvane {

void UIFrameworkBase::Bind(int state, std::vector<int> parts) {
    // States and parts are handed over only here, so one added later stays unknown to this
    // controller.
    if (!controller) {
        controller = std::make_shared<MultiPartsController>();
        for (const auto& [number, object] : partsDict) controller->AddParts(number, [object = object.get()] { return object; });
        for (const auto& [number, object] : stateDict) controller->AddState(number, *object);
        controller->enablePartsOutCheckFunction = controller->enablePartsInCheckFunction =
            controller->enableRunningCheckFunction = [this] { return IsTitleAndGuideAnimationEnd(); };
    }
    controller->LinkPartsToState(state, std::move(parts));
}

bool UIFrameworkBase::ChangeState(int state, std::vector<int> stayParts) {
    if (!controller) return false;
    controller->ChangeState(state, std::move(stayParts));
    return true;
}

void UIFrameworkBase::SetVisible(bool isShow) {
    if (controller) controller->EvacuateParts(!isShow);
}

void UIFrameworkBase::ClearStateController() {
    // The member is emptied before input is enabled, and the next Bind builds a new controller
    // from the same dictionaries.
    if (auto dropped = std::exchange(controller, nullptr)) dropped->EnableInput();
}

void UIFrameworkBase::OnBackEvent() {
    if (auto running = controller; running && running->IsStateRunning()) running->OnBackEvent();
}

// What comes during a change waits for its end.
void UIFrameworkBase::DeliverUIEvents(UIEventManagement events) {
    auto running = controller;
    if (!running || !running->IsStateRunning()) return;
    // The count is read once, so the loop ends even if handling an event adds others.
    for (int count = events.Count(); count > 0; --count)
        if (auto event = events.Pop()) {
            running->OnUIEvent(*event);
            eventDistributor.Distribute(*event);
        }
}

void UIFrameworkBase::OnUpdate() {
    if (auto running = controller) running->Update(GetWorld().deltaTime);
    // CloseAll takes the first step in its own frame; a second one in that frame would cut the
    // wait short.
    if (!closing || closingSince == GetWorld().frameCount) return;
    // The copy keeps the steps alive while they clear the member themselves. A callback may have
    // begun another closing by then, hence the comparison.
    if (const Steps now = closing; !now.Advance() && closing == now) closing = {};
}

void UIFrameworkBase::OnOutEventPost() {
    if (controller) controller->Release();
    controller = nullptr;
}

// Without a controller nothing is left to wait for.
template <class Test>
bool UIFrameworkBase::AllParts(Test&& test) const {
    for (const auto& [number, object] : partsDict)
        if (UIPartsBase* parts = controller ? controller->GetPartsAs(number) : nullptr; parts && !test(*parts)) return false;
    return true;
}

void UIFrameworkBase::CloseAll(std::function<void()> callback) {
    if (!controller) {
        if (callback) callback();
        return;
    }
    if (callback) whenClosed.push_back(std::move(callback));
    // A second call during a closing only adds its callback to the run under way.
    if (closing) return;
    closing = CoCloseAll();
    closingSince = GetWorld().frameCount;
    const Steps now = closing;
    now.Advance();
}

Steps UIFrameworkBase::CoCloseAll() {
    auto isStill = [](const UIPartsBase& parts) { return parts.IsAnimationEnd(); };
    while (controller && (controller->GetControllerState() == ControllerState::RequestNext ||
                          controller->GetControllerState() == ControllerState::PartsOut))
        co_yield nextFrame;
    // Each loop yields once more after its test has passed. Called in frame 10 with nothing
    // moving, it closes the parts in frame 11 and calls back in frame 12 at the earliest.
    for (bool quiet = false; !quiet;) {
        quiet = AllParts(isStill);
        co_yield nextFrame;
    }
    // Returns true for each part, because AllParts stops at the first false and would leave the
    // rest open.
    AllParts([](UIPartsBase& parts) {
        parts.Close();
        return true;
    });
    for (bool closed = false; !closed;) {
        closed = AllParts(isStill);
        co_yield nextFrame;
    }
    closing = {};  // who is told may close it again
    // The list is taken out first, so a callback that closes again adds to a new list and not to
    // the one being walked.
    for (const auto& callback : std::exchange(whenClosed, {})) callback();
}

}  // namespace Orvane
