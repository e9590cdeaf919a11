#include "battle_view/timeline/Clips.h"

#include "battle/actors/Character.h"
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

std::string WithElement(std::string name, const BattleClip& clip) {
    if (!name.ends_with('*')) return name;
    static constexpr std::string_view Elements[] = {"Fire", "Fire", "Water", "Air", "Earth"};
    const TimelinePlayer* player = clip.GetPlayer();
    const Battle::Character* attacker = player ? player->GetAttacker() : nullptr;
    const size_t element = attacker ? size_t(attacker->data->element()) : 0;
    return name.replace(name.size() - 1, 1, Elements[element < std::size(Elements) ? element : 0]);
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
