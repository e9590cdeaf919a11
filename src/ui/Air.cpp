/*
 * Fills a scene object with floating particles chosen by name. FillWithAir looks the name up in a
 * fixed table and copies that row's numbers into a new Particles component.
 */
#include "ui/Air.h"

#include "engine/draw/Pictures.h"
#include "engine/ui/Particles.h"

namespace Orvane {
namespace {

using Between = Particles::Between;

// The names have to be kept equal to those in AirKinds in Air.h by hand; `none` stands there but
// has no row here.
struct Kind {
    const char *name, *picture;
    float rate;
    Between lifetime, size, speed, direction, spin;
    Vector2 pull;
    float endSize;
    Color color;
    bool shines;
};

constexpr Kind Kinds[] = {
    {"motes", "light/glow", 5, {5, 9}, {7, 20}, {6, 26}, {40, 140}, {}, {0, 1}, 0.7f, {1, 0.95f, 0.75f, 0.75f}, true},
    {"embers", "light/glow", 16, {3, 6}, {5, 13}, {30, 90}, {60, 110}, {}, {8, 14}, 0.3f, {1, 0.55f, 0.2f, 1}, true},
    {"snow", "light/glow", 26, {7, 11}, {7, 16}, {40, 90}, {250, 280}, {}, {-4, 0}, 1, {1, 1, 1, 0.9f}, false},
    {"petals", "mark/petal", 5, {7, 11}, {12, 22}, {40, 80}, {200, 250}, {-90, 90}, {-6, 0}, 1, {1, 0.8f, 0.88f, 0.95f}, false},
    {"bubbles", "light/ring", 6, {4, 8}, {10, 34}, {20, 60}, {80, 100}, {}, {}, 1.2f, {0.8f, 0.95f, 1, 0.5f}, false},
    {"sparks", "light/spark", 9, {0.6f, 1.6f}, {14, 44}, {0, 6}, {0, 360}, {-40, 40}, {}, 0.2f, {1, 0.97f, 0.8f, 1}, true},
};

}  // namespace

void FillWithAir(SceneObject& object, std::string_view name) {
    const auto kind = std::ranges::find(Kinds, name, &Kind::name);
    // `none` ends here like an unknown name, so the object gets no Particles at all.
    if (kind == std::end(Kinds)) return;
    auto& air = object.Add<Particles>();
    air.sprite = GetPicture(kind->picture);
    air.rate = kind->rate;
    air.lifetime = kind->lifetime;
    air.size = kind->size;
    air.speed = kind->speed;
    air.direction = kind->direction;
    air.spin = kind->spin;
    air.pull = kind->pull;
    air.endSize = kind->endSize;
    air.color = kind->color;
    air.catchesTouches = false;
    // After the longest lifetime, 11 for snow, the first particles have gone and the air is as
    // full as it gets.
    air.ahead = kind->lifetime.most;
    if (!kind->shines) return;
    // Kinds that shine get a Look of their own; the others keep what Particles starts with.
    air.look = std::make_shared<Look>();
    air.look->name = "Additive";
}

}  // namespace Orvane
