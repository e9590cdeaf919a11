/*
 * Play only makes the tween ready; the particles start with the first unfinished update and are
 * cleared and switched off with the finished one.
 */
#include "ui/animation/TweenParticle.h"

#include "engine/ui/Particles.h"

namespace Orvane {

void TweenParticle::Play(bool) {
    isPlaying = false;
    before = 0;
    SetEnabled(true);
}

void TweenParticle::OnUpdate(float factor, bool isFinished) {
    if (isFinished) return End();
    // In a loop, a factor below the last one, such as 0.05 after 0.95, means a new round.
    if (!std::exchange(isPlaying, true) || (style == Style::Loop && factor < before)) Begin();
    before = factor;
}

void TweenParticle::Begin() {
    GetSceneObject()->ForEach<Particles>([](Particles& particles) {
        particles.SetEnabled(true);
        particles.Clear();
        particles.Play();
    });
}

void TweenParticle::End() {
    GetSceneObject()->ForEach<Particles>([](Particles& particles) {
        particles.Stop();
        particles.Clear();
        particles.SetEnabled(false);
    });
}

}  // namespace Orvane
