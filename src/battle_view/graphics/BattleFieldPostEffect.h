// What the battle's camera does with its finished picture. All of it is off until a stage or a staging asks for it.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

// On the battle's camera.
class BattleFieldPostEffect : public Component {
public:
    static BattleFieldPostEffect* Instance();  // of the running battle; none: no camera of its own is seen now

    void SwitchFlare(bool enable);  // of the lights that shine into it
    void SwitchBloom(bool enable) const;
    void SwitchAntialiasing(bool enable) const;
    void SwitchColorCorrection(bool enable) const;
    void ShowFlare(Vector3 light, float brightness) const;  // 0: none

private:
    void Switch(std::string_view name, bool enable, const std::array<float, 4>& value) const;
    bool hasFlare = false;
};

// A light of the stage that shines into the battle's camera.
class LensFlare : public ComponentOf<LensFlare> {
public:
    float brightness = 1;

protected:
    void LateUpdate() override { Show(brightness); }
    void OnDisable() override { Show(0); }
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Cameras + 1}; }

private:
    void Show(float shown) const;
};

}  // namespace Orvane
