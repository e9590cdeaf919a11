/*
 * Builds a story's particle effect from a text resource below a given node, and tracks at most one
 * of them per controller. AddScenarioEffect does the building and leaves the effect to its node;
 * the controller remembers the id and whether the effect lasts, so that Want can let it run on
 * over several pages.
 */
#include "story/ScenarioEffectController.h"

#include "assets/Asset.h"
#include "engine/Log.h"
#include "engine/ui/Effect.h"
#include "story/ScenarioActor.h"
#include "story/ScenarioResourceManager.h"
#include "story/ScenarioSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Scenario.h"

namespace Orvane {
namespace {

// "1, 2.5, 0". None: it is not told.
std::optional<Vector3> ReadVector(std::string_view text) {
    // Spaces and commas both part the numbers, so "1 2 3" reads like "1, 2, 3". Only two numbers,
    // or one that is not finite, give none; what follows the third is ignored.
    std::array<float, 3> parts{};
    for (float& part : parts) {
        const size_t begin = text.find_first_not_of(" ,");
        if (begin == text.npos) return {};
        text.remove_prefix(begin);
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), part);
        if (error != std::errc() || !std::isfinite(part)) return {};
        text.remove_prefix(size_t(end - text.data()));
    }
    return Vector3{parts[0], parts[1], parts[2]};
}

}  // namespace

RunningEffect* AddScenarioEffect(ScenarioSceneScript& scene, uint32_t resourceId, SceneObject& node, bool* isLoop) {
    const auto file = scene.resourceManager->GetResource<TextAsset>(resourceId);
    if (!file) return nullptr;
    EffectTemplates read;
    try {
        read = ReadEffects(file->bytes);
    } catch (const std::exception& error) {
        LogError(error.what());
    }
    // A file that could not be read ends here too, after it was logged.
    if (read.empty()) return nullptr;
    const EffectTemplate& source = read.begin()->second;
    // One emitter with a rate above 0 is enough for the whole effect to count as lasting.
    const bool lasts = std::ranges::any_of(source.emitters, [](const auto& emitter) { return emitter.particles.rate > 0; });
    if (isLoop) *isLoop = lasts;

    const SCENARIORESOURCES& row = RowOrEmpty(Accessor::ScenarioResources, resourceId);
    const Vector3 scale = ReadVector(row.scale).value_or(Vector3{1, 1, 1}) * ScenarioActor::UnitSize;
    SceneObject& object = node.AddChild("Effect");
    object.Place([&](Placement& place) {
        place.position = ReadVector(row.position).value_or(Vector3());
        place.rotation = Quaternion::FromEuler(ReadVector(row.rotation).value_or(Vector3()));
        place.scale = scale;
    });
    return &object.Add<RunningEffect>(source, lasts);
}

void ScenarioEffectController::Release() {
    if (effect) effect->GetSceneObject()->Destroy();
    effect = nullptr;
    effectId = 0;
}

void ScenarioEffectController::Play(uint32_t newId, SceneObject* node) {
    Release();
    if (newId == 0 || !node) return;
    effect = AddScenarioEffect(parent, newId, *node, &isLoop);
    if (effect) effectId = newId;
}

void ScenarioEffectController::Stop() {
    // Unlike Release, this does not destroy the object: the effect is told to stop and is then no
    // longer tracked, so the Release within a following Play does not cut it off.
    if (effect) effect->Stop();
    effect = nullptr;
    effectId = 0;
}

void ScenarioEffectController::Want(uint32_t wantedId, SceneObject* node) {
    if (wantedId != 0 && wantedId == effectId && isLoop) return;
    Stop();
    Play(wantedId, node);
}

}  // namespace Orvane
