// Carries a screen from state to state, and with it the parts that each state shows.
//
//     controller.AddState(State::Main, stateMain);            // objects that the screen owns
//     controller.AddParts(Parts::List, partsList);
//     controller.LinkPartsToState(State::Main, {Parts::List});
//     controller.ChangeState(State::Main);
//
// A change takes input off, waits for the sub-scenes that the next state needs, closes the parts of the
// current one, ends it and begins the next one, opens that one's parts, starts it running and turns input
// on again. The screen drives it with `Update`.
#pragma once

#include "core/Ordered.h"
#include "ui/parts/UIPartsBase.h"
#include "ui/parts/UIStateBase.h"

namespace Orvane {

enum class ControllerState {
    None,         // no change has been asked for yet
    RequestNext,  // waits until the next state can be entered
    PartsOut,     // the current state's parts close
    PartsIn,      // the next state has begun and its parts open
    Running,
};

// Serves every enumeration of states and parts.
class MultiPartsController {
public:
    using Parts = std::vector<int>;
    using GetParts = std::function<UIPartsBase*()>;  // of another scene: none while that is not loaded
    using Check = std::function<bool()>;

    // Further conditions of the screen for closing the current parts, opening the next and running.
    Check enablePartsOutCheckFunction, enablePartsInCheckFunction, enableRunningCheckFunction;

    ControllerState GetControllerState() const { return controllerState; }
    bool IsStateRunning() const { return controllerState == ControllerState::Running; }
    bool IsUIEventProcessable() const { return IsStateRunning() && !isEvacuateParts; }
    // As `UIPartsBase::WhileOpen`, for the state that runs: until another one is asked for, or its parts make room.
    Owner WhileShown() const { return shown; }

    void Update(float deltaTime);
    void OnUIEvent(UIEvent& event);
    void OnBackEvent();
    void EvacuateParts(bool isHide);  // while it runs, all but those that stay
    void Release();                   // the parts, and input; nothing changes any more
    void EnableInput();               // gives back what a change has taken

    // What is registered twice keeps its first registration.
    void AddState(int state, UIStateBase& object) { states.Add(state, &object); }
    void AddParts(int parts, GetParts get) { partsList.Add(parts, std::move(get)); }
    void LinkPartsToState(int state, Parts parts);
    bool IsLinkParts(int state) const { return links.Contains(state); }
    void SetStayPartsOnEvacuate(int state, Parts parts);
    void ChangeState(int state, Parts stayParts);
    int GetCurrentState() const { return currentState; }
    int GetNextState() const { return nextState; }
    UIPartsBase* GetPartsAs(int parts) const;

private:
    UIStateBase* GetState(int state) const;
    template <class Action>
    void ForParts(int state, const Parts& except, Action&& action) const;
    std::vector<uint32_t> GetRequiredSceneIds(int state) const;
    bool IsNextReady() const;
    bool IsPartsAnimationEnd(bool isIn) const;
    void UpdateCurrentStateAndParts(float deltaTime);
    void StartPartsIn();
    void StartRunning();

    OrderedMap<int, Ref<UIStateBase>> states;
    OrderedMap<int, GetParts> partsList;
    OrderedMap<int, Parts> links, staysOnEvacuate;
    int currentState = 0, nextState = 0;
    int requests = 0;
    Parts stayParts;  // in the change that runs now: neither closed nor opened nor waited for
    ControllerState controllerState = ControllerState::None;
    std::shared_ptr<void> shown;  // owns what concerns the state that runs
    bool isFirstChangeState = true;
    bool isEventSystemEnabled = true;
    bool isEvacuateParts = false;
    bool isReleased = false;
};

template <class Enums>
std::vector<int> ToInts(const Enums& values) {
    std::vector<int> ints;
    for (auto value : values) ints.push_back(int(value));
    return ints;
}

template <class EnumState, class EnumParts>
class UIMultiPartsController : public MultiPartsController {
    using Base = MultiPartsController;

public:
    using PartsList = std::vector<EnumParts>;

    void AddState(EnumState state, UIStateBase& object) { Base::AddState(int(state), object); }
    void AddParts(EnumParts parts, UIPartsBase& object) {
        Base::AddParts(int(parts), [object = Ref(&object)] { return object.Get(); });
    }
    void AddParts(EnumParts parts, GetParts get) { Base::AddParts(int(parts), std::move(get)); }
    void LinkPartsToState(EnumState state, const PartsList& parts) { Base::LinkPartsToState(int(state), ToInts(parts)); }
    bool IsLinkParts(EnumState state) const { return Base::IsLinkParts(int(state)); }
    void SetStayPartsOnEvacuate(EnumState state, const PartsList& parts) { Base::SetStayPartsOnEvacuate(int(state), ToInts(parts)); }
    void ChangeState(EnumState state, const PartsList& stayParts = {}) { Base::ChangeState(int(state), ToInts(stayParts)); }
    EnumState GetCurrentState() const { return EnumState(Base::GetCurrentState()); }
    EnumState GetNextState() const { return EnumState(Base::GetNextState()); }
    template <class T = UIPartsBase>
    T* GetPartsAs(EnumParts parts) const {
        return dynamic_cast<T*>(Base::GetPartsAs(int(parts)));
    }
};

}  // namespace Orvane
