// What an actor's state graph can do. An action reads its words when it is made, and works on the graph's own actor.
//
//     class VisibleChange : public OrvaneActionWithDelay {
//     public:
//         explicit VisibleChange(const ActionWords& words) : OrvaneActionWithDelay(words), visible(words.Has("visible")) {}
//     protected:
//         void Act() override { actor->SetVisible(visible); Finish(); }
//         const bool visible;
//     };
//     static const ActorActions actions{{"VisibleChange", MakeStateAction<VisibleChange>}};
#pragma once

#include "battle_view/actors/BattleActor.h"
#include "engine/StateGraph.h"

namespace Orvane::Battle {

class BattleDirection;

// Actions become words of every actor's graph.
struct ActorActions {
    ActorActions(std::initializer_list<StateActionKind> kinds);
    static std::span<const StateActionKind> GetAll();
};

class OrvaneAction : public StateAction {
public:
    void OnEnter() final;

protected:
    // Whether it also acts while its actor only changes its looks; else it is over at once.
    virtual bool isChangingStaticVisualEnabled() const { return false; }
    virtual void Enter() {}  // with the actor there

    BattleActor* actor = nullptr;
    BattleDirection* direction = nullptr;  // none: outside a battle
    bool isInTheStateOfChangingStaticVisual = false;
};

// Acts after some seconds ("delay 0.2"), or when the actor's motion has come to a frame ("delayFrame 12") or to its
// first blow ("delayFrame hit").
class OrvaneActionWithDelay : public OrvaneAction {
public:
    explicit OrvaneActionWithDelay(const ActionWords& words)
        : delayTime(words.Number("delay")),
          isDelayedToHit(words.Text("delayFrame") == "hit"),
          delayFrame(words.Has("delayFrame") && !isDelayedToHit ? std::optional(words.Number("delayFrame")) : std::nullopt) {}
    void OnUpdate(float deltaTime) override;

protected:
    virtual void Act(float deltaTime) = 0;  // each frame after that, until it has finished
    virtual bool WaitDelay(float deltaTime);

private:
    float delayTime;
    const bool isDelayedToHit;
    const std::optional<float> delayFrame;
};

namespace FsmActionUtility {
// Fills in what differs from actor to actor: "{event}" is the motion of what it was told to do, "{idle}" how it stands
// while it does nothing, "{kind}" how it fights, and a star its element: "hit*" is "hitFire".
std::string Fill(std::string name, const BattleActor& actor);
// Tells the targets of the next blow what it does to them; only the last blow permits them to die.
void ExecuteFsmSendEventToTarget(BattleActor& actor, OrvaneEvent event, bool permitDeadDirection);
void ExecuteUINotify(BattleActor& actor, bool keepsTargetList);  // a blow has landed
bool IsEnabledPermitDeadDirection();
// What a blow does to this target: a guard, a step aside, nothing, or what it says.
OrvaneEvent ConvertDamageEvent(OrvaneEvent event, const TargetInformation& targetInfo, bool permitDeadDirection);
OrvaneEvent ConvertDeadEvent(OrvaneEvent event, const BattleActor* receiver);  // who dies covering others no longer does
}  // namespace FsmActionUtility

}  // namespace Orvane::Battle
