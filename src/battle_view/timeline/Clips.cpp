/*
 * Gives battle clips their way to the player, the bound actor and the striker's element, and
 * gathers the clip kinds of all groups into one list. Each lookup passes a missing link on as
 * null, so a clip has to check what it gets.
 */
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

// Nobody at all, or a character without data that is no morvaPart, counts as not huge.
bool IsHuge(const Battle::Character* character) {
    return character && (character->morvaPart || (character->data && character->data->size() >= Data::CharacterSize::SizeXL));
}

namespace {
struct ElementLook {
    std::string_view name;
    Color color;
};
const ElementLook& GetElement(const BattleClip& clip) {
    static constexpr ElementLook Elements[] = {{"Fire", {1, 0.54f, 0.23f, 1}},
                                               {"Water", {0.35f, 0.69f, 1, 1}},
                                               {"Air", {0.61f, 0.92f, 0.63f, 1}},
                                               {"Earth", {0.9f, 0.7f, 0.35f, 1}}};
    const TimelinePlayer* player = clip.GetPlayer();
    const Battle::Character* attacker = player ? player->GetAttacker() : nullptr;
    const Element ofPlay = player ? player->GetPlay().element : Element::None;
    // The table follows the Element values from Fire on. A value below Fire wraps round to a huge
    // size_t, so it fails the same bound check as one past Earth, and both fall back to the first
    // entry.
    const size_t element = size_t(attacker ? attacker->data->element() : ofPlay) - size_t(Element::Fire);
    return Elements[element < std::size(Elements) ? element : 0];
}
}  // namespace

Color GetElementColor(const BattleClip& clip) { return GetElement(clip).color; }

std::string WithElement(std::string name, const BattleClip& clip) {
    if (name.ends_with('*')) name.replace(name.size() - 1, 1, GetElement(clip).name);
    return name;
}

std::span<const TimelineClipKind> TimelineClips::GetAll() {
    // Joined once, at the first call; the vector is static, so the returned span stays valid
    // afterwards.
    static const auto all = [] {
        std::vector<TimelineClipKind> kinds;
        for (const auto& some : {OfActors(), OfMaterials(), OfCutIns(), OfLenses(), OfSounds()})
            kinds.insert(kinds.end(), some.begin(), some.end());
        return kinds;
    }();
    return all;
}

}  // namespace Orvane
