// A screen that needs little more than its states and parts:
//
//     class CacheReductionSceneScript : public UIFramework<State, Parts> {
//         void OnInitialize() override {
//             AddState<StateMain>(State::Main);
//             AddParts<PartsMain>(Parts::Main);
//             Bind(State::Main, {Parts::Main});
//         }
//         void OnInEventPre() override { ChangeState(State::Main); }
//     };
//
// It counts as entered once its first state runs.
#pragma once

#include "core/Steps.h"
#include "ui/multipart/UIMultiPartsController.h"

namespace Orvane {

class UIFrameworkBase : public UISceneBase, public IBackButton, public IPartsCloseNotify {
public:
    void SetVisible(bool isShow);
    // Waits until nothing moves, closes every part, and calls back once they are hidden.
    void CloseAll(std::function<void()> callback);
    void ClearStateController();  // its states and parts can be bound again
    void OnBackEvent() override;
    void OnPartsClose(UIPartsBase&) override {}
    void DeliverUIEvents(UIEventManagement events) override;

protected:
    void OnUpdate() override;
    bool IsInEventStart() override { return controller && controller->IsStateRunning(); }
    void OnOutEventPost() override;

    void Bind(int state, std::vector<int> parts);
    bool ChangeState(int state, std::vector<int> stayParts);

    OrderedMap<int, std::shared_ptr<UIPartsBase>> partsDict;
    OrderedMap<int, std::shared_ptr<UIStateBase>> stateDict;
    std::shared_ptr<MultiPartsController> controller;  // may be dropped by what it calls

private:
    template <class Test>
    bool AllParts(Test&& test) const;
    Steps CoCloseAll();
    Steps closing;
    std::vector<std::function<void()>> whenClosed;
    int closingSince = 0;  // frame
};

template <class TState, class TParts>
class UIFramework : public UIFrameworkBase {
public:
    bool ChangeState(TState state, std::initializer_list<TParts> stayParts = {}) {
        return UIFrameworkBase::ChangeState(int(state), ToInts(stayParts));
    }
    void Transition(int number) {
        if (const TState* to = transition.Find(number)) ChangeState(*to);
    }
    template <class T>
    T* GetPartsAs(TParts parts) const {
        const auto* found = partsDict.Find(int(parts));
        return found ? dynamic_cast<T*>(found->get()) : nullptr;
    }

protected:
    // Before the first `Bind`. What is there already stays. Their constructors take the screen.
    template <class T>
    void AddState(TState state) {
        if (!stateDict.Contains(int(state))) stateDict.Add(int(state), std::make_shared<T>(AnyScreen{*this}));
    }
    template <class T>
    void AddParts(TParts parts) {
        if (partsDict.Contains(int(parts))) return;
        auto made = std::make_shared<T>(AnyScreen{*this});
        made->Initialize();
        partsDict.Add(int(parts), std::move(made));
    }
    void Bind(TState state, std::initializer_list<TParts> parts) { UIFrameworkBase::Bind(int(state), ToInts(parts)); }

    TState GetCurrentState() const { return controller ? TState(controller->GetCurrentState()) : TState(); }
    ControllerState GetCurrentControllerState() const { return controller ? controller->GetControllerState() : ControllerState::None; }

    OrderedMap<int, TState> transition;  // changes that other screens ask for by number
};

}  // namespace Orvane
