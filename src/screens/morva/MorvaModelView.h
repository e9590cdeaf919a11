// The giant of the situation screen, in front of its background; or, at a touch, whoever leads it.
#pragma once

#include "screens/morva/GiantView.h"

namespace Orvane {

class UIPartsBase;

class MorvaModelView : public Object {
public:
    explicit MorvaModelView(UISceneBase& screen);

    void CreateMorvaActor(uint32_t characterId, bool isGray, const std::array<bool, 3>& rareParts);
    void CreateLeaderCharacter(uint32_t characterId, std::string_view playerName);
    void ChangeForm(bool isOptional);  // of a giant that has two, each stands in its own way
    void HideLeader();
    void Update() { giant.Update(); }
    void SetActive(bool isActive) const { giant.SetActive(isActive); }  // the giant alone: what is on the canvas goes with that

private:
    void OnMorvaActorCreated();
    void ToggleLeader();

    Ref<UISceneBase> screen;
    GiantView giant;
    Ref<UIPartsBase> loadingIcon;  // while the model loads
    uint32_t leaderId = 0;         // a character
    bool isOptional = false, isLeaderView = false;
};

}  // namespace Orvane
