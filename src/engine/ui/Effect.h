// Effects as text, so that adding one takes an editor and nothing else. content/effects/README.md has the words.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Particles.h"

namespace Orvane {

struct EffectTemplate {
    // Many small pictures, or a single one.
    struct Emitter {
        std::string picture;
        Vector2 place, area;
        float after = 0;  // seconds until it begins
        float turn = 0;   // degrees
        std::string look;
        Particles particles;
    };
    std::vector<Emitter> emitters;
    float flightTime = 0;  // of what flies to its target; 0: it does not
    float hitTime = 0;     // when that has hit, if not at the end of its flight
    float tremble = 0;     // how far, in units of the world
    // What it makes of whom it is on, until that is as usual again.
    struct Tint {
        Color color;
        float seconds;
    };
    std::optional<Tint> tint;
    // The whole picture runs outwards from it, after so many seconds and for so many.
    struct Blur {
        float after, seconds;
    };
    std::optional<Blur> blur;
    std::string node;         // it stays on this one of whom it is on
    Vector2 offset;           // in the node's space
    bool isMirrored = true;   // for the other side; not what bears letters

    float GetDuration() const;  // until nothing of it is left
};
using EffectTemplates = std::map<std::string, EffectTemplate, std::less<>>;

// Throws std::runtime_error with the damaged line.
EffectTemplates ReadEffects(std::string_view text);

// Moves its object about its place, never twice alike.
class Jitter : public ComponentOf<Jitter> {
public:
    explicit Jitter(float width) : width(width) {}
    float width;
    std::optional<float> absoluteTime;  // whoever keeps it in step sets this; else it runs by itself

protected:
    void OnCreate() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Particles - 2}; }

private:
    Vector3 home;
    float time = 0;
};

// On the object of a running effect: begins its parts, and removes it when all have ended.
class RunningEffect : public Component {
public:
    RunningEffect(const EffectTemplate& source, bool loops) : source(source), loops(loops) {}
    void Stop();  // no more is sent out
    void Fly(Vector3 to, Owner owner, std::function<void()> onArrival);
    bool canFly() const { return source.flightTime > 0; }
    void Follow(const SceneObject& whom);  // if it is to stay on one of the nodes below
    Event<Color> onTint;  // each frame while it tints; grey is as usual, and comes last

protected:
    void OnCreate() override;
    void Update() override;
    void LateUpdate() override;
    void OnDestroy() override;
    Schedule WhenToRun() const override { return {.update = Order::Particles - 1, .lateUpdate = Order::Cameras - 1}; }

private:
    void FlyOn(float step);

    const EffectTemplate source;
    const bool loops;
    struct Part {
        Ref<Particles> particles;
        bool hasBegun = false;
    };
    std::vector<Part> parts;  // one for each emitter
    float time = 0;
    bool isStopped = false, isTinting = false;
    Ref<SceneObject> followed;
    Vector3 from, to;
    float flown = 0;
    bool isFlying = false;
    Owner owner = Owner::Nobody();
    std::function<void()> onArrival;
};

}  // namespace Orvane
