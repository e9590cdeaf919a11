/*
 * Drives a staging step by step. `BeginInternal` takes it out of Idle, a subclass registers waits
 * and changes its state, and `Update` calls `OnWaitEnd` when those waits are over, until
 * `OnDirectionEnd` reports the end and returns it to Idle. Delayed actions and timelines feed the
 * same waits, so a step lasts as long as its slowest part.
 */
#include "battle_view/direction/FieldDirection.h"

#include "battle/actors/Character.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/timeline/ActorTimelineProxy.h"
#include "engine/SceneObject.h"

namespace Orvane::Battle {

Hud& FieldDirection::hud() const { return direction.hud(); }
BattleActor* FieldDirection::GetActorFromCharacter(const Character* character) const { return direction.GetActorFromCharacter(character); }

bool FieldDirection::BeginInternal() {
    if (isPlaying()) return false;
    state = Beginning;
    timeElapsedOnState = 0;
    return true;
}

void FieldDirection::Update(float deltaTime) {
    if (!isPlaying()) return;
    timeElapsedOnState += deltaTime;
    delayActions.Update(deltaTime);
    if (waits.isFinished || !waits.Update(deltaTime)) return;
    // Cleared before the next step starts, since `OnWaitEnd` registers that step's waits in the
    // same container.
    waits.Clear();
    OnWaitEnd();
}

// The state turns Idle only after the callback, so a `Begin` on this staging from within it is
// refused by `BeginInternal`.
void FieldDirection::OnDirectionEnd(bool isAborted) {
    onDirectionEnd.Take()(isAborted);  // who waits for this one does not wait for the next
    timeline = nullptr;
    timelineQueue.clear();
    state = Idle;
}

void FieldDirection::AddDelayAction(std::function<void()> action, float delaySeconds) {
    // One wait covers all pending actions: with delays of 0.4 and 1 second, the first call adds it
    // and it lasts until both have run.
    if (delayActions.IsEmpty()) waits.Add(FunctionReturnValueWait([this] { return delayActions.IsEmpty(); }, true));
    delayActions.Add(std::move(action), delaySeconds);
}

void FieldDirection::SendEventToCharacters(const std::vector<Character*>& characters, std::string_view eventName) {
    for (const Character* character : characters) {
        BattleActor* actor = character && !character->isDead ? GetActorFromCharacter(character) : nullptr;
        if (!actor) continue;
        actor->SendFsmEvent(eventName);
        WaitActorPlay(actor);
    }
}

// A dead Morva of the player's stays where it fell.
void FieldDirection::SetTeamVisible(TeamId teamId, bool isVisible) {
    for (const auto& actor : direction.actorContainer->GetActorsOnField(teamId))
        if (actor && actor->character) {
            const Character& character = *actor->character;
            actor->SetVisible(isVisible && (!character.isDead || (teamId == TeamId::Player && character.isMorva())));
        }
}

void FieldDirection::SetAllCharacterVisible(bool isVisible) {
    for (TeamId teamId : {TeamId::Player, TeamId::Enemy}) SetTeamVisible(teamId, isVisible);
}

void FieldDirection::LoadTimeline(const std::string& assetBundleName, const std::string& resourceName, SceneObject* parent) {
    SceneObject& object = parent->AddChild("timeline");
    object.SetLocalPosition(FieldProxy::Middle);
    auto& loaded = object.Add<ActorTimelineProxy>();
    loaded.assetBundleName = assetBundleName;
    loaded.resourceName = resourceName;
    loaded.isAutoPlay = false;
    if (timeline) timelineQueue.push_back(&loaded);
    else timeline = &loaded;
    // A proxy that has been destroyed counts as loaded, otherwise the step would wait for it
    // forever. `PlayTimeline` then finds no timeline and goes straight to its end.
    waits.Add(LoadWait([loaded = Ref(&loaded)] { return !loaded || loaded->isLoaded; }, assetBundleName));
}

void FieldDirection::PlayTimeline() {
    if (!timeline) return OnTimelinePlayEnd();
    timeline->PlayWithCallback(this, [this, hasEnded = WaitCallback(timeline->assetBundleName)] {
        // Closes the wait first; `OnTimelinePlayEnd` may then register those of the next step.
        hasEnded();
        OnTimelinePlayEnd();
    });
}

void FieldDirection::UpdateTimeline() {
    if (timelineQueue.empty()) return;
    timeline = timelineQueue.front();
    timelineQueue.pop_front();
}

void CutInDirection::ProcessTargetCommand(const std::deque<Command*>& commands) {
    for (Command* command : commands)
        if (IsTargets(*command)) ProcessTargetCommandInternal(*command);
}

}  // namespace Orvane::Battle
