/*
 * Moves a cloud of particles forward in time and draws each as a turned quad in a single mesh.
 * `Play` starts the births; `Simulate`, which `Update` calls, ages, moves and removes particles
 * and bears new ones. `Stop` ends only the births, so what already flies lives out its life.
 */
#include "engine/ui/Particles.h"

#include "engine/World.h"
#include "engine/ui/Fingerprint.h"

namespace Orvane {
namespace {
constexpr size_t Most = 2000;
constexpr float Appearing = 0.15f;  // of its life, in which a particle fades in
}  // namespace

void Particles::OnEnable() {
    if (!playsAtOnce) return;
    Clear();  // what flew when it was last seen
    Play();
}

void Particles::Play() {
    plays = true;
    clock = due = 0;
    for (int i = 0; i < burst; ++i) Bear();
    // Runs in steps of 0.1 and rounds up: 0.25 ahead takes three steps.
    for (float passed = 0; passed < ahead; passed += 0.1f) Simulate(0.1f);
}

void Particles::Stop() { plays = false; }
void Particles::Clear() { particles.clear(); }
void Particles::Move(Vector2 way) {
    for (Particle& particle : particles) particle.position += way;
}
void Particles::Update() {
    // A looping cloud stands still while veiled; one that ends runs on, so that it does end.
    if (!loops || !IsVeiled(*GetSceneObject())) Simulate(GetWorld().deltaTime);
}

float Particles::Pick(Between range) {
    // The arithmetic wraps at 32 bits; the upper 24 fit a float exactly and give a share from 0 to
    // just below 1.
    random = random * 1664525 + 1013904223;
    return Lerp(range.least, range.most, float(random >> 8) / float(1 << 24));
}

void Particles::Bear() {
    if (particles.size() >= Most) return;
    const Rect area = GetSceneObject()->GetRect();
    const float way = Pick(direction) * Degree, fast = Pick(speed);
    Particle& born = particles.emplace_back();
    born.position = {Pick({area.x, area.XMax()}), Pick({area.y, area.YMax()})};
    born.velocity = {std::cos(way) * fast, std::sin(way) * fast};
    // Kept above 0, because `Build` divides the age by it.
    born.lifetime = std::max(Pick(lifetime), 0.01f);
    born.size = Pick(size);
    born.spin = Pick(spin);
    if (born.spin != 0) born.angle = Pick({0, 360});
}

void Particles::Simulate(float seconds) {
    for (Particle& particle : particles) {
        particle.age += seconds;
        particle.velocity += pull * seconds;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (!plays) return;
    clock += seconds;
    // The fraction carries over: at a rate of 10, 0.25 seconds from 0 make 2.5, so two are born
    // and 0.5 waits.
    for (due += rate * seconds; due >= 1; --due) Bear();
    if (clock < duration) return;
    plays = loops;
    clock = 0;
}

size_t Particles::Describe() const {
    Fingerprint now(sprite.get(), particles.size());
    // The ages stand for the movement, since each step adds to them.
    if (!particles.empty()) now.Add(particles.front().age + particles.back().age);
    return now.Get();
}

void Particles::Build(std::vector<Mesh>& meshes) {
    if (particles.empty()) return;
    Mesh& mesh = meshes.emplace_back();
    Rect uv{0, 0, 1, 1};
    float shape = 1;  // its height by its width
    if (sprite) {
        mesh.texture = sprite->texture;
        uv = sprite->GetUv();
        shape = sprite->area.height / sprite->area.width;
    }
    for (const Particle& particle : particles) {
        const float t = particle.age / particle.lifetime, half = particle.size * Lerp(1.f, endSize, t) / 2;
        auto part = [&](float end) { return Lerp(1.f, end, t); };
        mesh.AddQuad({-half, -half * shape, half * 2, half * shape * 2}, uv,
                     color * Color{part(endColor.r), part(endColor.g), part(endColor.b), part(endColor.a) * std::min(1.f, t / Appearing)});
        // The quad was made around 0, 0, so it can be turned about its middle before it is moved
        // to its place.
        const float sine = std::sin(particle.angle * Degree), cosine = std::cos(particle.angle * Degree);
        for (size_t i = mesh.corners.size() - 4; i < mesh.corners.size(); ++i) {
            Vector3& p = mesh.corners[i].position;
            p = {particle.position.x + p.x * cosine - p.y * sine, particle.position.y + p.x * sine + p.y * cosine};
        }
    }
}

}  // namespace Orvane
