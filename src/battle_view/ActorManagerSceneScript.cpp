/*
 * Keeps at most one Morva model in the scene as a child object whose ActorProxy is given the
 * resource names from the character table. Creating another first destroys the former, and leaving
 * the scene destroys the last one. The setters do nothing while there is no model.
 */
#include "battle_view/ActorManagerSceneScript.h"

#include "battle_view/graphics/ActorProxy.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(ActorManagerSceneScript);

// When the id is already current, onCreated is dropped without being called, so the caller must
// act on false itself.
bool ActorManagerSceneScript::CreateMorvaActor(uint32_t morvaId, std::function<void()> onCreated) {
    if (morvaId == currentMorvaId) return false;
    DestroyMorvaActor();
    // Has to follow DestroyMorvaActor, which resets the id to 0.
    currentMorvaId = morvaId;
    const CHARACTER& unit = RowOrEmpty(Accessor::Character, morvaId);
    actorProxy = &GetSceneObject()->AddChild("MorvaActor").Add<ActorProxy>();
    actorProxy->actorResourceName = unit.modelResourceName;
    actorProxy->actorFlipResourceName = unit.flipModelResourceName;
    actorProxy->isFlipped = true;
    actorProxy->onCreatedCallback = std::move(onCreated);
    return true;
}

void ActorManagerSceneScript::DestroyMorvaActor() {
    if (actorProxy) actorProxy->GetSceneObject()->Destroy();
    currentMorvaId = 0;
}

void ActorManagerSceneScript::SetLocalPosition(Vector3 position) {
    if (actorProxy) actorProxy->GetSceneObject()->SetLocalPosition(position);
}
void ActorManagerSceneScript::SetMorvaActorVisible(bool isVisible) {
    if (actorProxy) actorProxy->SetVisible(isVisible);
}
void ActorManagerSceneScript::SetActorCamera(Camera* camera) {
    if (actorProxy) actorProxy->SetActorCamera(camera);
}
bool ActorManagerSceneScript::IsActorLoadEnd() const { return actorProxy && actorProxy->isLoadEnd; }

void ActorManagerSceneScript::OnOutEventPost() {
    SceneBase::OnOutEventPost();
    DestroyMorvaActor();
}

}  // namespace Orvane
