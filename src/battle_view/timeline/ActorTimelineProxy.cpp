/*
 * Loads a timeline resource and plays it once through a player added to its own scene object. Show
 * reads the asset that Initialize asked for and may start at once; a Play that came too early is
 * turned into such an automatic start. At the end OnFinish restores the time scale and the
 * battle's state, destroys the object and then tells whoever waited. OnDestroy shares that
 * restoring, so a timeline that is cut short is undone too.
 */
#include "battle_view/timeline/ActorTimelineProxy.h"

#include "battle_view/direction/BattleDirection.h"
#include "battle_view/graphics/ActorProxy.h"
#include "engine/World.h"

namespace Orvane {

using Battle::BattleDirection;

void ActorTimelineProxy::Initialize() { resource = CreateResource(assetBundleName, resourceName); }

void ActorTimelineProxy::Show() {
    timeline = ReadTimelineAsset(resource->GetResource());
    isLoaded = true;
    if (isAutoPlay) Play(ProjectionMode::AppearOrDead, -1, 0, false);
}

void ActorTimelineProxy::Play(ProjectionMode projectionMode, int army, int branchNo, bool delayBind) {
    if (!isLoaded) {
        isAutoPlay = true;
        return;
    }
    if (isPlaying) return;
    if (fixesTimeScale) originalTimeScale = std::exchange(GetWorld().timeScale, 1.f);
    isPlaying = true;
    // Remembered now, so that GiveBack can tell a battle that closed meanwhile from one that was
    // never there.
    isOfBattle = BattleDirection::Instance();
    if (auto* direction = BattleDirection::Instance(); direction && hideEffect && !delayBind) direction->BeginElementBlastTimeline();
    player = &GetSceneObject()->Add<TimelinePlayer>();
    player->Play(timeline, {CreateBindActorList(), isFlip, projectionMode, army, branchNo, delayBind, hideEffect, cutIn},
                 [this] { OnFinish(); });
    onBeginPlay();
}

void ActorTimelineProxy::PlayWithCallback(Owner owner, std::function<void()> onEnd) {
    playEndCallback.Add(std::move(owner), std::move(onEnd));
    Play(ProjectionMode::AppearOrDead, -1, 0, false);
}

void ActorTimelineProxy::Skip(std::function<void()> onSkipped) {
    if (player) player->Skip(std::move(onSkipped));
}

std::vector<TimelineBindInfo> ActorTimelineProxy::CreateBindActorList() const {
    std::vector<TimelineBindInfo> list;
    if (actor) list.emplace_back(GetBindName(TimelineTarget::Attacker01), *actor);
    return list;
}

void ActorTimelineProxy::OnFinish() {
    // Taken into a local first, because the callbacks run after Destruct has given up the object
    // that holds the event.
    const Event<> ended = playEndCallback.Take();
    if (auto* direction = BattleDirection::Instance(); direction && hideEffect) direction->EndElementBlastTimeline();
    GiveBack();
    Destruct();
    ended();
}

void ActorTimelineProxy::GiveBack() {
    // OnFinish and OnDestroy both come here. The flag lets the first through and stops the second,
    // which could otherwise write the old time scale over a newer one.
    if (!std::exchange(isPlaying, false)) return;
    if (auto* direction = BattleDirection::Instance(); direction && hideEffect) direction->isElementBlastTimelineDirection = false;
    const bool hasBattleClosed = isOfBattle && !BattleDirection::Instance();  // which has given the world its own pace back
    if (fixesTimeScale && !hasBattleClosed) GetWorld().timeScale = originalTimeScale;
}

void ActorTimelineProxy::Destruct() { GetSceneObject()->Destroy(); }

void ActorTimelineProxy::OnDestroy() {
    GiveBack();
    ObjectProxy::OnDestroy();
}

}  // namespace Orvane
