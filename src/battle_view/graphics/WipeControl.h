// A curtain that sweeps over what the cameras see, and on over the other side.
#pragma once

#include "engine/ui/Graphics.h"

namespace Orvane {

class WipeControl : public ComponentOf<WipeControl, Graphic> {
public:
    static constexpr float CoverTime = 0.2f, RevealTime = 0.25f;

    void Cover() { MoveTo(0, 1); }
    void Complete() { MoveTo(1, 1); }
    void Reveal() { MoveTo(1, 2); }
    bool IsSeen() const { return rate > 0 && rate < 2; }

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Tweens}; }
    void Build(std::vector<Mesh>& meshes) override;
    size_t Describe() const override;

private:
    void MoveTo(float from, float to);
    float rate = 0, goal = 0;  // 0: not there yet, 1: it covers all, 2: it has gone
};

}  // namespace Orvane
