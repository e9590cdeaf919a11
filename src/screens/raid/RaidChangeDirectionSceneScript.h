// The player's own Morva appears in the raid (scene 30): its emblem, then it. Its history follows, or comes at once when the
// player has seen enough.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class ActorManagerSceneScript;
class ActorTimelineProxy;
namespace Data {
class Character;
class CharacterResourceCache;
}  // namespace Data

class RaidChangeDirectionSceneScript : public UISceneBase {
protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    bool IsInEventStart() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPost() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    void Setup(ActorManagerSceneScript& models);
    void CreateMorvaObject();
    void Close();

    std::shared_ptr<Data::Character> morvaCharacter;  // none: there is nobody to show, or not yet
    std::shared_ptr<Data::CharacterResourceCache> resources;
    Ref<ActorTimelineProxy> timeline;
    bool isActorCreated = false, isClosed = false;
};

}  // namespace Orvane
