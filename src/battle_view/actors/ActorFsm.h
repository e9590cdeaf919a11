// Leads an actor through its state graph: which events it takes now, which come later, and what it is showing.
#pragma once

#include "assets/ObjectProxy.h"
#include "battle_view/actors/OrvaneEvent.h"
#include "engine/StateGraph.h"

namespace Orvane::Battle {

class BattleActor;

class ActorFsm {
public:
    static constexpr int InvalidPartIndex = -1;
    static constexpr float limitOfPlaying = 20;  // seconds; whoever plays longer begins anew. Element blasts may
    enum class State { None, Down, Dead, ElementBlast, MeleeAttacking, ReverseRush };

    explicit ActorFsm(BattleActor& actor) : actor(actor) {}

    State currentState = State::None;
    bool isDamaging = false;  // it was hit in this play
    bool isBlownOff = false;
    bool canMoveBack = false;
    bool isUniqueDirection = false;  // the commander's charge plays on it
    std::function<void()> onEnteredUniqueDirectionPlayAction;
    int skipCountOfUINotify = 0;
    std::string GetMotionName() const;  // of the event that it plays; the usual attack where its figure lacks one

    bool isDeadDirection() const { return currentState == State::Dead; }
    bool isDownDirection() const { return currentState == State::Down; }
    bool isPlayingElementBlast() const { return currentState == State::ElementBlast; }
    bool isMeleeAttacking() const { return currentState == State::MeleeAttacking; }

    // False: its state does not take that. A reaction to a hit then comes as "Dead" when it can, a guard while the play
    // lasts, and anything else is dropped.
    bool SendEvent(std::string_view eventName, const std::function<void()>& onSentEvent = {});
    bool IsSendableEvent(std::string_view eventName) const { return player && player->Accepts(eventName); }
    void Update(float deltaTime);
    void FinishPlay();
    void ToTransitionInitialize();
    void ToTransitionAgain();
    void SetGuard(bool isBegin);
    bool SkipUINotify() { return skipCountOfUINotify > 0 && skipCountOfUINotify--; }
    void SetFsmBoolByName(std::string_view name, bool value) {
        if (player) player->bools.insert_or_assign(std::string(name), value);
    }
    bool GetBool(std::string_view name) const;
    std::string GetStateName() const;  // of its graph

    // Of a Morva: which part acts, and which one is struck. -1 while it does not play.
    void SetActivePartIndex(int partIndex) { activePartIndex = partIndex; }
    void SetTakenDirectionPartIndex(int partIndex) { takenDirectionPartIndex = partIndex; }
    int GetActivePartIndex() const;
    int GetTakenDirectionPartIndex() const;

    // --- Its graph, which comes with the actor's model.
    static std::string ResourceIdToTemplateName(int fsmResourceId);
    static int TemplateNameToResourceId(std::string_view name);  // 0: it is no such name
    static int GetResourceId(uint32_t characterUid, std::string_view modelName);
    static std::shared_ptr<const StateGraph> Read(const std::string& text);  // the same one each time
    std::shared_ptr<const StateGraph> graph;
    void Initialize(std::shared_ptr<const StateGraph> newGraph);
    void OverwriteFsm(std::shared_ptr<const StateGraph> otherGraph, bool isAtOnce);  // else it ends its play first
    void Stop();

private:
    void SendEventFromQueue(std::deque<std::string>& queue);

    BattleActor& actor;
    std::unique_ptr<StateGraphPlayer> player, former;  // which may still be in one of its calls
    std::shared_ptr<const StateGraph> graphAfterPlay;
    std::deque<std::string> eventsShouldSend, eventsShouldSendOnPlayEnd;
    std::string playedEvent;
    int activePartIndex = InvalidPartIndex, takenDirectionPartIndex = InvalidPartIndex;
    float timeElapsed = 0;
};

}  // namespace Orvane::Battle
