// Stagings that take over the field for a while: a new wave, a side change, a cut-in. Each goes on in steps. A step
// starts something and registers what it waits for; when all of that has ended, `OnWaitEnd` starts the next one.
//
//     void SideChangeDirection::Begin() {
//         if (!BeginInternal()) return;
//         SendEventToCharacters(team->membersOnField, "SideChangeOut");
//         WaitDuration(0.25f);
//         ChangeState(State::ExitFromField);
//     }
//     void SideChangeDirection::OnWaitEnd() {
//         switch (GetState<State>()) {
//             case State::ExitFromField: …
#pragma once

#include "battle_view/direction/DirectionParameters.h"
#include "battle_view/direction/Waits.h"
#include "core/DelayAction.h"
#include "engine/Event.h"

namespace Orvane {
class ActorTimelineProxy;
class SceneObject;
}  // namespace Orvane

namespace Orvane::Battle {

class Hud;

class FieldDirection : public Object {
public:
    explicit FieldDirection(BattleDirection& direction) : direction(direction) {}
    FieldDirection(const FieldDirection&) = delete;

    BattleDirection& direction;
    Event<bool> onDirectionEnd;  // isAborted: it has played nothing. It still plays while this is told

    bool isPlaying() const { return state != Idle; }
    virtual void Begin() { BeginInternal(); }
    virtual void Update(float deltaTime);

protected:
    // Each staging has its own `enum class State { Idle, Begin, … }` that begins with these.
    static constexpr int Idle = 0, Beginning = 1;
    template <class State>
    State GetState() const {
        return State(state);
    }
    template <class State>
    void ChangeState(State next) {
        if (int(next) != std::exchange(state, int(next))) timeElapsedOnState = 0;
    }
    float timeElapsedOnState = 0;

    bool BeginInternal();  // false: it plays already
    virtual void OnWaitEnd() = 0;
    virtual void OnDirectionEnd(bool isAborted);

    // --- What a step starts and waits for.
    WaitContainer waits;
    void WaitDuration(float seconds) { waits.Add(DurationWait(seconds)); }
    void WaitActorPlay(BattleActor* actor) { waits.Add(ActorPlayWait(actor)); }
    void WaitActorInAction(BattleActor* actor) { waits.Add(ActorInActionWait(actor)); }
    void WaitCamera() { waits.Add(CameraWait()); }
    std::function<void()> WaitCallback(std::string description) { return waits.AddCallback(std::move(description)); }
    void AddDelayAction(std::function<void()> action, float delaySeconds);

    // To those who live; the step waits until they have played it.
    void SendEventToCharacters(const std::vector<Character*>& characters, std::string_view eventName);
    void SetTeamVisible(TeamId teamId, bool isVisible);
    void SetAllCharacterVisible(bool isVisible);

    // The first one becomes the current one, the others follow when it has played.
    void LoadTimeline(const std::string& assetBundleName, const std::string& resourceName, SceneObject* parent);
    void PlayTimeline();
    virtual void OnTimelinePlayEnd() { UpdateTimeline(); }
    void UpdateTimeline();
    Ref<ActorTimelineProxy> timeline;

    Hud& hud() const;
    BattleActor* GetActorFromCharacter(const Character* character) const;

private:
    int state = Idle;
    DelayActionContainer delayActions;
    std::deque<Ref<ActorTimelineProxy>> timelineQueue;
};

// A staging that looks through the commands of a state before they play, and shows first what it finds in them.
class CutInDirection : public FieldDirection {
public:
    using FieldDirection::FieldDirection;

    virtual bool hasDirection() const = 0;                    // it has found something
    virtual bool executesCommand() const { return false; }    // itself, in place of the direction's executor
    virtual bool IsTargets(Command& command) = 0;
    virtual void ProcessTargetCommandInternal(Command& command) = 0;

    void ProcessTargetCommand(const std::deque<Command*>& commands);
    bool IsExecutedCommand(Command& command) { return executesCommand() && IsTargets(command); }
};

// What a staging is besides, in which several charge in turn: the reverse rush, and the one that a commander calls.
class Rush {
public:
    virtual ~Rush() = default;
    virtual bool IsPlayingDirection() const = 0;
    virtual Vector3 GetReverseRushStepPosition() const = 0;  // where who charges now strikes from
    virtual bool OnBlow(BattleActor& actor) = 0;             // false: it shows the next effect, like any blow
    virtual DirectionCommandExecutor* executor() { return nullptr; }  // when it has one of its own
};

}  // namespace Orvane::Battle
