// Lets the particles on and below its object fly while it runs. Each time that it repeats, they begin anew.
#pragma once

#include "ui/animation/UITweener.h"

namespace Orvane {

class TweenParticle : public ComponentOf<TweenParticle, UITweener> {
public:
    void Play(bool forward) override;
    void ResetToBeginning() override { SetFactor(0); }

protected:
    void OnCreate() override { End(); }
    void OnUpdate(float factor, bool isFinished) override;

private:
    void Begin();
    void End();
    bool isPlaying = false;
    float before = 0;
};

}  // namespace Orvane
