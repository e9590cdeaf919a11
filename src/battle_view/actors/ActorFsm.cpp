/*
 * Feeds events to the player of an actor's state graph and keeps the record of the play that they
 * start. SendEvent begins a play if the present state accepts the event; otherwise a few kinds are
 * queued and the rest dropped. Update advances the player, breaks off a play that lasts too long
 * and then offers the queued events again. FinishPlay clears the record and brings in a graph that
 * had to wait. No event is accepted before Initialize has been given a graph.
 */
#include "battle_view/actors/ActorFsm.h"

#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/effects/EffectPlayer.h"
#include "engine/Log.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane::Battle {

// --- Its graph

std::string ActorFsm::ResourceIdToTemplateName(int fsmResourceId) {
    char name[32];
    // The reverse of TemplateNameToResourceId: 10001801 gives "fsm_100018_01".
    std::snprintf(name, sizeof name, "fsm_%06d_%02d", fsmResourceId / 100, fsmResourceId % 100);
    return name;
}

int ActorFsm::TemplateNameToResourceId(std::string_view name) {
    int character = 0, variant = 0, read = 0;
    const std::string text(name);
    // Skips whatever precedes the first underscore, so "ch_100018_01" and "fsm_100018_01" both
    // give 100018 * 100 + 1 = 10001801. The %n stores how far the reading came without adding to
    // the count of 2; compared with the length, it refuses names with anything after the variant.
    const bool isRead = std::sscanf(text.c_str(), "%*[^_]_%6d_%2d%n", &character, &variant, &read) == 2;
    return isRead && size_t(read) == text.size() && character >= 0 && variant >= 0 ? character * 100 + variant : 0;
}

// The unit's row names it, or its model does, as "ch_100018_01".
int ActorFsm::GetResourceId(uint32_t characterUid, std::string_view modelName) {
    const std::string_view own = RowOrEmpty(Accessor::Character, characterUid).fsmName;
    // A name in the unit's row wins even if it cannot be read; the result is then 0 and the model
    // is not asked.
    return TemplateNameToResourceId(own.empty() ? modelName : own);
}

std::shared_ptr<const StateGraph> ActorFsm::Read(const std::string& text) {
    // Holds the graphs weakly: actors with the same text share one, and it goes when the last of
    // them lets go. OverwriteFsm compares pointers and relies on this sharing.
    static std::map<std::string, std::weak_ptr<const StateGraph>, std::less<>> known;
    auto& kept = known[text];
    auto graph = kept.lock();
    if (!graph) kept = graph = std::make_shared<const StateGraph>(ReadStateGraph(text, ActorActions::GetAll()));
    return graph;
}

void ActorFsm::Initialize(std::shared_ptr<const StateGraph> newGraph) {
    graph = std::move(newGraph);
    if (!graph) return;
    player = std::make_unique<StateGraphPlayer>(graph, actor);
    const StateGraph::State* stay = graph->Find("Stay");
    canMoveBack = stay && stay->Accepts(OrvaneEventUtility::ToEventName(OrvaneEvent::MoveBack));
    player->Start();
}

void ActorFsm::OverwriteFsm(std::shared_ptr<const StateGraph> otherGraph, bool isAtOnce) {
    graphAfterPlay = nullptr;
    if (otherGraph == graph) return;  // what it plays goes on
    if (!isAtOnce && actor.BattleActor::isPlaying()) {
        // Waits for FinishPlay. A later call replaces or cancels it, as graphAfterPlay is cleared
        // first each time.
        graphAfterPlay = std::move(otherGraph);
        return;
    }
    Stop();
    // The old player may be the one whose action led here, so it is kept alive until the next
    // Update.
    former = std::move(player);
    Initialize(std::move(otherGraph));
}

void ActorFsm::Stop() {
    if (player) player->Stop();
}

// How its figure fights is one of them.
bool ActorFsm::GetBool(std::string_view name) const {
    if (name == actor.GetKind()) return true;
    if (!player) return false;
    const auto found = player->bools.find(name);
    return found != player->bools.end() && found->second;
}

int ActorFsm::GetActivePartIndex() const { return actor.BattleActor::isPlaying() ? activePartIndex : InvalidPartIndex; }
int ActorFsm::GetTakenDirectionPartIndex() const { return actor.BattleActor::isPlaying() ? takenDirectionPartIndex : InvalidPartIndex; }

// --- Events

bool ActorFsm::SendEvent(std::string_view eventName, const std::function<void()>& onSentEvent) {
    if (!actor.GetSceneObject()->IsActiveSelf()) return false;  // it has fallen and gone: it would never finish
    const bool isDeadEvent = OrvaneEventUtility::IsDeadEvent(eventName);
    auto queueOnce = [](std::deque<std::string>& queue, std::string_view queued) {
        if (std::ranges::find(queue, queued) == queue.end()) queue.emplace_back(queued);
    };
    if (!IsSendableEvent(eventName)) {
        // Any refused reaction to a hit is remembered simply as "Dead", and once at most. It
        // outlives the play, while a waiting guard is dropped by FinishPlay.
        if (isDeadEvent) queueOnce(eventsShouldSend, "Dead");
        if (eventName == "StartGuardAction") queueOnce(eventsShouldSendOnPlayEnd, eventName);
        return false;
    }
    actor.StartPlay();
    if (onSentEvent) onSentEvent();
    isDamaging |= isDeadEvent;
    isBlownOff |= eventName == "BlownOff" && actor.size == Data::CharacterSize::SizeS;
    // Has to be set before the player gets the event, since GetMotionName answers from it.
    playedEvent = eventName;
    player->SendEvent(eventName);
    return true;
}

void ActorFsm::SendEventFromQueue(std::deque<std::string>& queue) {
    // Only the front is tried, so an event that is still refused holds back those behind it.
    if (queue.empty() || !IsSendableEvent(queue.front())) return;
    const std::string next = std::move(queue.front());
    queue.pop_front();
    SendEvent(next);
}

// --- Its plays

std::string ActorFsm::GetMotionName() const {
    const ActorAnimator* animator = actor.GetAnimator(false);
    return !animator || animator->Knows(actor.GetAnimatorStateName(playedEvent)) ? playedEvent : "Attack1";
}

void ActorFsm::Update(float deltaTime) {
    former = nullptr;
    if (!player) return;
    player->Update(deltaTime);
    // The time is added last in this test, so it stands still outside a play and during an element
    // blast.
    if (actor.BattleActor::isPlaying() && currentState != State::ElementBlast && (timeElapsed += deltaTime) > limitOfPlaying) {
        LogWarning(actor.GetSceneObject()->name + " played longer than anyone may, in its state " + player->GetState()->name);
        ToTransitionInitialize();
        actor.FinishPlay();
    }
    SendEventFromQueue(eventsShouldSend);
    SendEventFromQueue(eventsShouldSendOnPlayEnd);
}

std::string ActorFsm::GetStateName() const { return player && player->GetState() ? player->GetState()->name : ""; }

void ActorFsm::FinishPlay() {
    currentState = State::None;
    isDamaging = isBlownOff = false;
    timeElapsed = 0;
    activePartIndex = InvalidPartIndex;
    eventsShouldSendOnPlayEnd.clear();
    // The graph is passed by value, so that copy survives when OverwriteFsm clears graphAfterPlay.
    if (graphAfterPlay) OverwriteFsm(graphAfterPlay, true);
}

void ActorFsm::ToTransitionInitialize() {
    actor.effectPlayer->StopAllEffect();
    if (player) player->Start();
}

void ActorFsm::ToTransitionAgain() { actor.SendFsmEventByOrvaneEvent(OrvaneEvent::ConditionNormal); }

void ActorFsm::SetGuard(bool isBegin) {
    // Only a figure whose Stay state does not take MoveBack has its effects switched off while it
    // guards.
    if (!canMoveBack) actor.effectPlayer->SetPlayEnabled(!isBegin);
}

}  // namespace Orvane::Battle
