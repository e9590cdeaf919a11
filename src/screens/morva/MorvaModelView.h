// The giant of the situation screen, in front of its background; or, at a touch, whoever leads it.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class ActorManagerSceneScript;
class Camera;
class UIPartsBase;

class MorvaModelView : public Object {
public:
    explicit MorvaModelView(UISceneBase& screen);
    ~MorvaModelView() override;

    void CreateMorvaActor(uint32_t characterId, bool isGray, const std::array<bool, 3>& rareParts);
    void CreateLeaderCharacter(uint32_t characterId, std::string_view playerName);
    void ChangeForm(bool isOptional);  // of a giant that has two, each stands in its own way
    void HideLeader();
    void Update();
    void SetActive(bool isActive) const;  // the giant alone: what is on the canvas goes with that

private:
    ActorManagerSceneScript* GetModels() const;
    void OnMorvaActorCreated(ActorManagerSceneScript& models);
    void PlaceCamera() const;
    void ToggleLeader();

    Ref<UISceneBase> screen;
    Ref<Camera> camera;
    Ref<UIPartsBase> loadingIcon;  // while the model loads
    uint32_t morvaId = 0, leaderId = 0;  // characters
    std::array<bool, 3> rareParts{};
    bool isGray = false, isOptional = false, isLoading = false, isLeaderView = false;
};

}  // namespace Orvane
