// Modes of a screen that switches them by itself: a view state, and inside it windows that come and go.
//
// The machine lets the current state close before the next one begins. A state that takes its time to open
// or close tells the machine when it has, by `StateOpend` and `StateFinished`.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {
class UIAnimationController;
}

namespace Orvane::UI {

class StateBase : public Object {
public:
    virtual void OnInitialize() {}
    virtual void OnBegin() {}   // has become current
    virtual void OnOpen() {}    // starts to open
    virtual void OnOpend() {}   // has opened
    virtual void OnClose() {}   // is to close, and to report `StateFinished`
    virtual void OnClosed() {}  // has closed
    virtual void OnEnd() {}     // is no longer current
    void Release();             // once

    bool isOpen = false;

protected:
    virtual void OnRelease() {}

private:
    bool isRelease = false;
};

class StateMachine {
public:
    StateBase* GetCurrentState() const { return current.Get(); }
    void SetCurrentState(StateBase* next);  // none: an empty machine
    void StateOpend();
    void StateFinished();

private:
    Ref<StateBase> current, next;
};

class ViewStateBase : public StateBase {
public:
    explicit ViewStateBase(UISceneBase& parent) : parentScene(&parent) {}

    virtual void OnUIEvent(UIEvent&) {}
    virtual void Update(float /*deltaTime*/) {}

    UISceneBase* GetParentScene() const { return parentScene.Get(); }
    std::function<void()> onClosedCallback;  // for states that tell their screen

    StateMachine childStateMachine;

protected:
    UIElementObject GetElement(uint64_t uniqueId, int duplicateIndex = UISceneBase::OriginalObject) const;
    void OnRelease() override { parentScene = nullptr; }

private:
    Ref<UISceneBase> parentScene;
};

// Opens and closes with the groups "In" and "Out" of its controller; without one, at once.
class ViewWindowBase : public StateBase {
public:
    explicit ViewWindowBase(ViewStateBase& parent) : parentViewState(&parent) {}

    void OnBegin() override { OnOpen(); }
    void OnOpen() override;
    void OnClose() override;
    void OnClosed() override;

protected:
    Ref<ViewStateBase> parentViewState;
    Ref<UIAnimationController> animationController;
};

}  // namespace Orvane::UI
