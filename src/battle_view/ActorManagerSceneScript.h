// Holds the model of one Morva, for the screens outside battles that show one.
//
//     auto* models = Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager);
//     models->CreateMorvaActor(morvaId, [this] { … });
#pragma once

#include "core/SceneBase.h"

namespace Orvane {

class ActorProxy;
class Camera;

class ActorManagerSceneScript : public SceneBase {
public:
    bool CreateMorvaActor(uint32_t morvaId, std::function<void()> onCreated);  // false: it is that one already
    void DestroyMorvaActor();
    void SetLocalPosition(Vector3 position);
    void SetMorvaActorVisible(bool isVisible);
    void SetActorCamera(Camera* camera);
    bool IsActorLoadEnd() const;

    Ref<ActorProxy> actorProxy;  // none: there is no model

protected:
    void OnOutEventPost() override;

private:
    uint32_t currentMorvaId = 0;
};

}  // namespace Orvane
