/*
 * Runs states one at a time: a change asks an open state to close, and the wanted one begins when
 * that end is reported. Windows report it through the child machine of their view state, after
 * their animation or, without a controller, at once.
 */
#include "ui/parts/ViewState.h"

#include "ui/animation/UIAnimationController.h"

namespace Orvane::UI {

void StateBase::Release() {
    if (!std::exchange(isRelease, true)) OnRelease();
}

void StateMachine::SetCurrentState(StateBase* wanted) {
    if (current == wanted) return;
    next = wanted;
    // A state that is still opening is not open yet: it is replaced at once and gets OnClosed and
    // OnEnd, but no OnClose.
    if (current && current->isOpen) current->OnClose();
    else StateFinished();
}

void StateMachine::StateOpend() {
    const Ref<StateBase> state = current;
    if (!state || state->isOpen) return;
    state->OnOpend();
    if (state) state->isOpen = true;
}

void StateMachine::StateFinished() {
    const Ref<StateBase> state = current;
    if (state) {
        state->OnClosed();
        if (state) state->isOpen = false;
    }
    // A window that closed by itself ends here: it stays current.
    if (current == next) return;
    if (state) state->OnEnd();
    current = next;
    if (current) current->OnBegin();
}

UIElementObject ViewStateBase::GetElement(uint64_t uniqueId, int duplicateIndex) const {
    return parentScene ? parentScene->GetElement(uniqueId, duplicateIndex) : UIElementObject();
}

void ViewWindowBase::OnOpen() {
    auto finished = [this] {
        if (parentViewState) parentViewState->childStateMachine.StateOpend();
    };
    if (animationController) animationController->Play("In", this, finished);
    else finished();
}

void ViewWindowBase::OnClose() {
    auto finished = [this] {
        if (parentViewState) parentViewState->childStateMachine.StateFinished();
    };
    if (animationController) animationController->Play("Out", this, finished);
    else finished();
}

void ViewWindowBase::OnClosed() {
    if (parentViewState) parentViewState->OnClosed();
}

}  // namespace Orvane::UI
