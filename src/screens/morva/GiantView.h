// A giant in front of a screen's background. It stands in a place of the screen, and looks towards what is told of it there.
//
//     giant->Show(characterId, {.isGray = true});    // as soon as its model is there
//
// There is one model for all screens: whoever shows it again takes it back.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class ActorManagerSceneScript;
class Camera;

class GiantView : public Object {
public:
    GiantView(UISceneBase& screen, uint64_t placeId);
    ~GiantView() override;

    struct Look {
        bool isGray = false;
        std::array<bool, 3> rareParts{};
        std::function<void()> onShown{};
    };
    void Show(uint32_t newCharacterId, Look newLook);
    void Remove();
    void Update();                        // each frame
    void SetActive(bool isActive) const;  // together with its screen

    uint32_t characterId = 0;
    static ActorManagerSceneScript* GetModels();

private:
    void PlaceCamera() const;

    Ref<UISceneBase> screen;
    const uint64_t placeId;
    Ref<Camera> camera;
    Look look;
    bool isLoading = false;
};

}  // namespace Orvane
