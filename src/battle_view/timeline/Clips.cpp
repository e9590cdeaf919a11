#include "battle_view/timeline/Clips.h"

#include "battle_view/graphics/ActorProxy.h"

namespace Orvane {

TimelinePlayer* BattleClip::GetPlayer() const { return director->GetSceneObject()->GetAbove<TimelinePlayer>(); }

ActorProxy* BattleClip::GetActorProxy() const {
    const SceneObject* bound = GetBound();
    return bound ? bound->Get<ActorProxy>() : nullptr;
}

Actor* BattleClip::GetActor() const {
    const ActorProxy* proxy = GetActorProxy();
    return proxy ? proxy->GetActor() : nullptr;
}

std::span<const TimelineClipKind> TimelineClips::GetAll() {
    static const auto all = [] {
        std::vector<TimelineClipKind> kinds;
        for (const auto& some : {OfActors(), OfCutIns(), OfSounds()}) kinds.insert(kinds.end(), some.begin(), some.end());
        return kinds;
    }();
    return all;
}

}  // namespace Orvane
