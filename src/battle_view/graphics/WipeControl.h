// Bands that sweep over what the battle's camera sees. Behind them another camera shows the next stage.
#pragma once

#include "engine/ui/Graphics.h"

namespace Orvane {

class Camera;

class WipeControl : public ComponentOf<WipeControl, Graphic> {
public:
    static constexpr float SweepTime = 0.4f;  // as long as the party needs to run on

    Ref<Camera> endCamera;     // sees the next stage
    Vector3 endPosition;       // to which it draws back
    void Reset() { rate = 0; }  // it begins anew

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Tweens}; }
    void Build(std::vector<Mesh>& meshes) override;
    size_t Describe() const override;

private:
    struct Bands {
        float left, width, slant;  // at the lower edge: of the rearmost, of each, and how far they lean
    };
    Bands GetBands() const;
    void MoveCamera(Camera& camera) const;
    float rate = 0;  // 0: not there yet, 1: it has gone
};

}  // namespace Orvane
