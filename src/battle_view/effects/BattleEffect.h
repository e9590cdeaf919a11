// The battle's store of effects: what the effect bundle holds, and whatever is spawned from it.
#pragma once

#include "battle_view/effects/EffectPlayInfo.h"
#include "engine/ui/Effect.h"

namespace Orvane {
class Handle;
namespace Resource {
struct BadConditionEffectBattleResource;
struct FsmParametersBattleResource;
struct CommonEffectBattleResource;
struct CutinResource;
struct ReverseRushBattleResource;
}  // namespace Resource
}  // namespace Orvane

namespace Orvane::Battle {

// An effect that has been spawned. It may have ended by itself.
struct EffectInstance {
    Ref<SceneObject> instance;
    EffectPlayInfo info;
    Vector3 fromVector, toVector;  // of a shot

    void ApplyPosition(Vector3 position);
    void ApplyRotation(Vector3 rotation);
    void ApplyRotation() { ApplyRotation(info.CalcRotation()); }
};

class BattleEffect {
public:
    void Initialize();
    bool LoadProcess();  // each frame, until it answers true
    bool IsLoaded() const { return isReady; }
    void ReadPictures() const;  // beside the frames, so that none comes late when it is played

    // None: the bundle has not come yet.
    const Resource::BadConditionEffectBattleResource* GetBadConditionEffectResource() const { return badConditionEffectResource.get(); }
    const Resource::CommonEffectBattleResource* GetCommonEffectResource() const { return commonEffectResource.get(); }

    const Resource::FsmParametersBattleResource* GetFsmParameters() const { return fsmParameters.get(); }
    std::shared_ptr<const Resource::ReverseRushBattleResource> GetReverseRush() const { return reverseRush; }
    const Resource::CutinResource* GetShortCutIns() const { return shortCutIns.get(); }

    // Each answers none when there is no such effect.
    SceneObject* PlayEffect(const std::string& effectName, bool isFlip, Vector3 worldPosition, Vector3 scale = {1, 1, 1});
    SceneObject* PlayEffectLoop(const std::string& effectName, bool isFlip, Vector3 worldPosition, Vector3 scale = {1, 1, 1});
    std::optional<EffectInstance> PlayEffect(const EffectPlayInfo& info);
    std::optional<EffectInstance> PlayEffectLoop(const EffectPlayInfo& info);
    std::optional<EffectInstance> PlayEffectShot(const EffectPlayInfo& info, Vector3 rotation);
    // Lets a shot fly, and calls back when it arrives.
    void StartMoveAnimation(EffectInstance& shot, Vector3 endPosition, Owner owner, std::function<void()> onHit);
    SceneObject* GetLastEffect() const { return lastShot.Get(); }  // the last shot

    static void StopEmission(EffectInstance& effect);  // what it has sent out goes on, and then it is gone
    static void SetSortingLayer(EffectInstance& effect, std::string_view sortingLayer);

private:
    SceneObject* Spawn(const std::string& effectName, bool isFlip, Vector3 worldPosition, Vector3 scale, bool loops);
    std::optional<EffectInstance> Spawn(const EffectPlayInfo& info, Vector3 rotation, bool loops);

    std::shared_ptr<Handle> handle;
    EffectTemplates templates;
    std::vector<std::shared_ptr<const Sprite>> pictures;  // of them all
    std::shared_ptr<const Resource::BadConditionEffectBattleResource> badConditionEffectResource;
    std::shared_ptr<const Resource::CommonEffectBattleResource> commonEffectResource;
    std::shared_ptr<const Resource::FsmParametersBattleResource> fsmParameters;
    std::shared_ptr<const Resource::ReverseRushBattleResource> reverseRush;
    std::shared_ptr<const Resource::CutinResource> shortCutIns;
    Ref<SceneObject> lastShot;
    bool isReady = false;
};

}  // namespace Orvane::Battle
