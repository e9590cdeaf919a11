/*
 * Spawns battle effects by name from templates read out of the effect bundle. Initialize requests
 * the bundle, and LoadProcess turns it into templates, pictures and resources once it has come.
 * Every spawn ends in the Spawn that takes a name, which builds a scene object under the view's
 * root with its layer, scale and RunningEffect; the overload for an EffectPlayInfo also ties it to
 * a target and turns it. Afterwards rotation, layer, end of emission and flight work on the
 * EffectInstance, whose object may be gone by then.
 */
#include "battle_view/effects/BattleEffect.h"

#include "assets/BattleResources.h"
#include "assets/ResourceSystem.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/graphics/RadialBlur.h"
#include "battle_view/graphics/SortingLayer.h"
#include "core/Global.h"
#include "engine/Guard.h"
#include "engine/draw/Pictures.h"

namespace Orvane::Battle {

constexpr float TenthsOfFrames = 6;  // in a second

// --- One that was spawned

void EffectInstance::ApplyPosition(Vector3 position) { instance->SetPosition(position); }
// Rotations are told for the left side.
void EffectInstance::ApplyRotation(Vector3 rotation) {
    // With a positive scale given, Spawn leaves x positive only for an effect that is flipped and
    // mirrored. Then (10, 20, 30) becomes (10, -20, -30).
    const bool isMirrored = instance->GetPlacement().scale.x > 0;
    instance->SetLocalRotation(Quaternion::FromEuler(isMirrored ? Vector3(rotation.x, -rotation.y, -rotation.z) : rotation));
}

void BattleEffect::StopEmission(EffectInstance& effect) {
    // An instance whose object has gone is passed over without a word.
    if (auto* running = effect.instance ? effect.instance->Get<RunningEffect>() : nullptr) running->Stop();
}

void BattleEffect::SetSortingLayer(EffectInstance& effect, std::string_view sortingLayer) {
    if (auto* group = effect.instance ? effect.instance->Get<WorldGroup>() : nullptr) group->layer = SortingLayer::Find(sortingLayer);
}

// --- The store

void BattleEffect::Initialize() { handle = Global::resourceSystem().Request("03_effect.ab"); }

bool BattleEffect::LoadProcess() {
    if (isReady) return true;
    // Stays false as long as the handle reports no success, so a caller has to go on asking.
    if (!handle || !handle->isSuccess) return false;
    if (const auto text = std::dynamic_pointer_cast<TextAsset>(handle->GetResource("effects")))
        Guarded("Reading the effects", [&] { templates = ReadEffects(text->bytes); });
    for (const auto& [name, effect] : templates)
        for (const EffectTemplate::Emitter& emitter : effect.emitters) pictures.push_back(GetPicture("effect/" + emitter.picture));
    // Sorting by pointer brings equal ones together, so that a picture shared by several emitters
    // stays in the list once.
    std::ranges::sort(pictures);
    pictures.erase(std::ranges::unique(pictures).begin(), pictures.end());
    badConditionEffectResource = ReadAsset<Resource::BadConditionEffectBattleResource>(handle->GetResource("eff_btl_res_badcondition"));
    commonEffectResource = ReadAsset<Resource::CommonEffectBattleResource>(handle->GetResource("eff_btl_res_common"));
    fsmParameters = ReadAsset<Resource::FsmParametersBattleResource>(handle->GetResource("fsm_parameters"));
    reverseRush = ReadAsset<Resource::ReverseRushBattleResource>(handle->GetResource("reverse_rush"));
    shortCutIns = ReadAsset<Resource::CutinResource>(handle->GetResource("short_cutins"));
    // Set last, so that IsLoaded holds only once all the steps above have been gone through.
    return isReady = true;
}

void BattleEffect::ReadPictures() const {
    // The answer is not used; each texture is asked only so that it gets ready.
    for (const auto& picture : pictures) picture->texture->IsReady();
}

SceneObject* BattleEffect::Spawn(const std::string& effectName, bool isFlip, Vector3 worldPosition, Vector3 scale, bool loops) {
    const auto found = templates.find(effectName);
    const BattleDirection* direction = BattleDirection::Instance();
    // Also none while there is no direction or no view root to hang it on.
    if (found == templates.end() || !direction || !direction->view.root) return nullptr;
    SceneObject& root = direction->view.root->AddChild(effectName);
    root.Add<WorldGroup>().layer = SortingLayer::Effect;
    root.SetPosition(worldPosition);
    // Drawn as it is seen, and the camera sees x grow to the left.
    root.SetLocalScale({isFlip && found->second.isMirrored ? scale.x : -scale.x, scale.y, scale.z});
    root.Add<RunningEffect>(found->second, loops);
    if (const auto& blur = found->second.blur) {
        auto& controller = root.Add<RadialBlurController>();
        controller.startTime = blur->after;
        // The length is counted in units of ten frames, six to a second: a blur of 0.5 seconds
        // gets 3.
        controller.AnimationLength = blur->seconds * TenthsOfFrames;
    }
    return &root;
}

SceneObject* BattleEffect::PlayEffect(const std::string& effectName, bool isFlip, Vector3 worldPosition, Vector3 scale) {
    return Spawn(effectName, isFlip, worldPosition, scale, false);
}
SceneObject* BattleEffect::PlayEffectLoop(const std::string& effectName, bool isFlip, Vector3 worldPosition, Vector3 scale) {
    return Spawn(effectName, isFlip, worldPosition, scale, true);
}

std::optional<EffectInstance> BattleEffect::Spawn(const EffectPlayInfo& info, Vector3 rotation, bool loops) {
    SceneObject* root = Spawn(info.effectName, info.isFlip, info.CalcPosition(), info.scale, loops);
    if (!root) return std::nullopt;
    if (info.target) {
        root->Get<WorldGroup>()->root = info.target->GetSceneObject();  // as near as whom it is on
        root->Get<RunningEffect>()->Follow(*info.target->GetSceneObject());
        root->Get<RunningEffect>()->onTint.Add(info.target.Get(),
                                               [target = info.target.Get()](Color color) { target->SetControlColor(color); });
    }
    EffectInstance spawned{root, info, {}, {}};
    // Only now, as ApplyRotation reads the sign of the scale that the other Spawn has set.
    spawned.ApplyRotation(rotation);
    return spawned;
}

std::optional<EffectInstance> BattleEffect::PlayEffect(const EffectPlayInfo& info) { return Spawn(info, info.CalcRotation(), false); }
std::optional<EffectInstance> BattleEffect::PlayEffectLoop(const EffectPlayInfo& info) { return Spawn(info, info.CalcRotation(), true); }
std::optional<EffectInstance> BattleEffect::PlayEffectShot(const EffectPlayInfo& info, Vector3 rotation) {
    auto shot = Spawn(info, rotation, false);
    // A shot that could not be spawned leaves the earlier one as the last.
    if (shot) lastShot = shot->instance;
    return shot;
}

// What cannot fly has arrived.
void BattleEffect::StartMoveAnimation(EffectInstance& shot, Vector3 endPosition, Owner owner, std::function<void()> onHit) {
    auto* running = shot.instance && shot.instance->IsActive() ? shot.instance->Get<RunningEffect>() : nullptr;
    // Here onHit is handed on to the running effect. In every other case, also when the shot has
    // ended or is inactive, it is called at once, so that whoever waits for the hit can go on.
    if (running && running->canFly()) return running->Fly(endPosition, std::move(owner), std::move(onHit));
    if (onHit) onHit();
}

}  // namespace Orvane::Battle
