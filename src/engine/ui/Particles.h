// Many small pictures that come, fly and go: sparks, snow, dust in the light.
#pragma once

#include "engine/ui/Graphics.h"

namespace Orvane {

// They are born anywhere in their object's rectangle and move within its space.
class Particles : public ComponentOf<Particles, Graphic> {
public:
    struct Between {
        float least = 0, most = 0;
    };
    std::shared_ptr<const Sprite> sprite;
    float rate = 10;  // born in a second
    int burst = 0;    // born at once at the beginning
    float duration = 1;
    bool loops = true, playsAtOnce = true;
    Between lifetime{1, 1}, size{16, 16}, speed{40, 40};  // the size is how wide they are
    Between direction{0, 360};  // in degrees: 0 to the right, 90 upward
    Between spin;               // degrees in a second
    Vector2 pull;               // of gravity or wind, in a second
    float ahead = 0;            // seconds that have already passed when it begins
    float endSize = 0;          // by the size at birth
    Color endColor{1, 1, 1, 0};  // by the colour at birth

    void Play();
    void Stop();   // no more are born
    void Clear();  // none is left
    void Move(Vector2 way);  // those that fly already
    bool IsPlaying() const { return plays; }
    void Simulate(float seconds);

protected:
    void OnEnable() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Particles}; }
    void Build(std::vector<Mesh>& meshes) override;
    size_t Describe() const override;

private:
    struct Particle {
        Vector2 position, velocity;
        float age = 0, lifetime = 1, size = 0, angle = 0, spin = 0;
    };
    float Pick(Between range);
    void Bear();

    std::vector<Particle> particles;
    float clock = 0, due = 0;  // since the beginning; births that are to come
    uint32_t random = 1;
    bool plays = false;
};

}  // namespace Orvane
