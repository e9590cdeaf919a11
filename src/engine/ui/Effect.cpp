/*
 * Reads effects from text and runs them. In the text, a line at the margin names an effect and its
 * settings, and each indented line below it adds an emitter. A RunningEffect makes a child object
 * with particles for each emitter, starts each when its time has come, and may meanwhile tint, fly
 * to a target or follow a node. One that neither loops nor flies ends by itself; the others run on
 * until Stop, which the end of a flight also calls, and are destroyed once their last particles
 * have had time to fade.
 */
#include "engine/ui/Effect.h"

#include "engine/FindRecursive.h"
#include "engine/ParseNumber.h"
#include "engine/Words.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"

namespace Orvane {

// --- The text

namespace {

// What a tint fades back to, and what is sent when an effect is destroyed in the middle of one.
constexpr Color Usual{0.5f, 0.5f, 0.5f, 1};

// Cuts the next word off the front of `text`; commas count as spaces, so "at 1, 2" gives three
// words. An empty word means the end, which the reading loops rely on. Words are views and live
// only as long as the text.
std::string_view TakeWord(std::string_view& text) {
    const size_t begin = text.find_first_not_of(" \t\r,");
    if (begin == text.npos) return text = {};
    const size_t end = std::min(text.find_first_of(" \t\r,", begin), text.size());
    const std::string_view word = text.substr(begin, end - begin);
    text.remove_prefix(end);
    return word;
}

float ToNumber(std::string_view word) {
    if (const auto number = ParseNumber<float>(word)) return *number;
    throw std::invalid_argument("no number: " + std::string(word));
}

Particles::Between ToRange(std::string_view word) {  // "0.2" or "0.2..0.5"
    const size_t dots = word.find("..");
    if (dots == word.npos) return {ToNumber(word), ToNumber(word)};
    return {ToNumber(word.substr(0, dots)), ToNumber(word.substr(dots + 2))};
}

EffectTemplate::Emitter ReadEmitter(std::string_view line) {
    EffectTemplate::Emitter emitter;
    Particles& particles = emitter.particles;
    emitter.picture = TakeWord(line);
    particles.lifetime = ToRange(TakeWord(line));
    // What holds unless the line says otherwise: a single particle at once, at rest and of
    // constant size. Only the picture and the lifetime have fixed places; the other words may come
    // in any order.
    particles.rate = 0;
    particles.burst = 1;
    particles.duration = 0.01f;
    particles.size = {1, 1};
    particles.speed = {0, 0};
    particles.endSize = 1;
    particles.playsAtOnce = false;
    while (true) {
        const std::string_view word = TakeWord(line);
        if (word.empty()) break;
        auto number = [&] { return ToNumber(TakeWord(line)); };
        auto pair = [&] {
            const float x = number();
            return Vector2{x, number()};
        };
        // "rate" clears the burst, so a count is kept only if it comes later: "rate 10 count 5"
        // has both, "count 5 rate 10" only the stream.
        if (word == "count") particles.burst = int(number());
        else if (word == "rate") particles.burst = 0, particles.rate = number();
        else if (word == "for") particles.duration = number();
        else if (word == "after") emitter.after = number();
        else if (word == "size") particles.size = ToRange(TakeWord(line));
        else if (word == "grows") particles.endSize = number();
        else if (word == "speed") particles.speed = ToRange(TakeWord(line));
        else if (word == "way") particles.direction = ToRange(TakeWord(line));
        else if (word == "spin") particles.spin = ToRange(TakeWord(line));
        else if (word == "pull") particles.pull = pair();
        else if (word == "turn") emitter.turn = number();
        else if (word == "at") emitter.place = pair();
        else if (word == "in") emitter.area = pair();
        else if (word == "color") particles.color = ToColor(TakeWord(line));
        else if (word == "into") particles.endColor = ToColor(TakeWord(line));
        else if (word == "look") emitter.look = TakeWord(line);
        else throw std::invalid_argument("unknown word: " + std::string(word));
    }
    return emitter;
}

}  // namespace

// The time until the last particle is gone, or the flight if that is longer. An emitter that
// starts after 0.2, runs for 0.5 and has lifetimes of 0.3 to 0.4 needs 1.1 seconds.
float EffectTemplate::GetDuration() const {
    float duration = flightTime;
    for (const Emitter& emitter : emitters)
        duration = std::max(duration, emitter.after + emitter.particles.duration + emitter.particles.lifetime.most);
    return duration;
}

EffectTemplates ReadEffects(std::string_view text) {
    EffectTemplates effects;
    EffectTemplate* effect = nullptr;
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        std::string_view line = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
        // Kept for the error message, as reading eats up `line`.
        const std::string whole(line);
        line = line.substr(0, line.find("//"));
        if (line.find_first_not_of(" \t\r") == line.npos) continue;
        try {
            // Only a space marks an emitter; a line that begins with a tab is read as an effect.
            if (line.front() == ' ') {
                if (!effect) throw std::invalid_argument("it belongs to no effect");
                effect->emitters.push_back(ReadEmitter(line));
                continue;
            }
            effect = &effects[std::string(TakeWord(line))];
            // The words act from left to right. "like" replaces all that the effect has so far, so
            // it belongs before the settings that should differ, and the effect it names must
            // already have been read.
            for (std::string_view word = TakeWord(line); !word.empty(); word = TakeWord(line)) {
                if (word == "flies") {
                    effect->flightTime = ToNumber(TakeWord(line));
                } else if (word == "hits") {
                    effect->hitTime = ToNumber(TakeWord(line));
                } else if (word == "trembles") {
                    effect->tremble = ToNumber(TakeWord(line));
                } else if (word == "on") {
                    effect->node = TakeWord(line);
                } else if (word == "at") {
                    effect->offset.x = ToNumber(TakeWord(line));
                    effect->offset.y = ToNumber(TakeWord(line));
                } else if (word == "unmirrored") {
                    effect->isMirrored = false;
                } else if (word == "tints") {
                    const Color color = ToColor(TakeWord(line));
                    // The lower bound keeps the running tint from dividing by zero.
                    effect->tint = {color, std::max(ToNumber(TakeWord(line)), 0.01f)};
                } else if (word == "blurs") {
                    const float after = ToNumber(TakeWord(line));
                    effect->blur = {after, ToNumber(TakeWord(line))};
                } else if (word == "like") {
                    *effect = EffectTemplate(effects.at(std::string(TakeWord(line))));
                } else if (word == "color") {  // of all that it has from the other one
                    const Color color = ToColor(TakeWord(line));
                    // Multiplies only the emitters present by now, so it must follow "like"; those
                    // on the lines below keep their own colours.
                    for (EffectTemplate::Emitter& emitter : effect->emitters) emitter.particles.color = emitter.particles.color * color;
                } else {
                    throw std::invalid_argument("unknown word: " + std::string(word));
                }
            }
        } catch (const std::exception& error) {
            throw std::runtime_error("Breakage Data: the effects have the line \"" + whole + "\": " + error.what());
        }
    }
    return effects;
}

// --- One that trembles

void Jitter::OnCreate() { home = GetSceneObject()->GetLocalPosition(); }

// Always sets out from `home`, so the trembling never drifts; whatever else moves the object is
// overwritten. A given absoluteTime replaces the running clock.
void Jitter::Update() {
    time = absoluteTime.value_or(time + GetWorld().deltaTime);
    const auto noise = [this](float speed, float phase) {
        // The weights add up to 1, so the object strays at most `width` along each axis.
        return 0.6f * std::sin(time * speed + phase) + 0.4f * std::sin(time * speed * 2.7f + phase * 3);
    };
    GetSceneObject()->SetLocalPosition(home + Vector3(noise(31, 0.4f), noise(37, 2.1f), 0) * width);
}

// --- One that runs

void RunningEffect::OnCreate() {
    for (const EffectTemplate::Emitter& emitter : source.emitters) {
        SceneObject& object = GetSceneObject()->AddChild(emitter.picture);
        object.Place([&](Placement& place) {
            place.position = emitter.place;
            place.rotation = Quaternion::FromEuler({0, 0, emitter.turn});
            place.hasRect = true;
            place.sizeDelta = emitter.area;
        });
        // Added after the placing, because Jitter takes the position that it finds when created as
        // its home.
        if (source.tremble > 0) object.Add<Jitter>(source.tremble);
        auto& particles = object.Add<Particles>(emitter.particles);
        particles.sprite = GetPicture("effect/" + emitter.picture);
        particles.loops = loops;
        if (!emitter.look.empty()) particles.look = std::make_shared<Look>(Look{emitter.look, {}, {}});
        // One part for each emitter, in the same order: Update and FlyOn use one index for both
        // lists.
        parts.push_back({&particles});
    }
}

void RunningEffect::Update() {
    const float step = GetWorld().deltaTime;
    // The first step sends the full colour, and the one where `part` reaches 1 sends Usual and
    // ends it. With 0.5 seconds, the colour is halfway at 0.25. If stopped in between, OnDestroy
    // sends Usual.
    if (source.tint && !isStopped && (time == 0 || isTinting)) {
        const float part = Clamp01(time / source.tint->seconds);
        isTinting = part < 1;
        onTint(Lerp(source.tint->color, Usual, part));
    }
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].particles && !parts[i].hasBegun && !isStopped && source.emitters[i].after <= time) {
            parts[i].particles->Play();
            parts[i].hasBegun = true;
        }
    // Advanced only after the emitters were looked at, so those with an `after` of 0 start in the
    // first step.
    time += step;
    if (isFlying) {
        FlyOn(step);
        isFlying = flown < source.flightTime;
        if (!isFlying) Stop();
        // Arrival may be told before the flight is over, but no later: a hit at 0.3 of a flight of
        // 0.5 is told at 0.3, one at 0.8 is told at 0.5.
        const float hit = source.hitTime > 0 ? std::min(source.hitTime, source.flightTime) : source.flightTime;
        if (flown < hit || !onArrival) return;
        // Taken out before the call, so it is told once, and a callback that calls Fly again does
        // not lose its new one.
        const auto arrived = std::exchange(onArrival, {});
        if (owner.IsAlive()) arrived();
    } else if (isStopped || (!loops && source.flightTime == 0)) {
        if (time >= source.GetDuration()) GetSceneObject()->Destroy();
    }
}

// What streams out of it stays behind.
void RunningEffect::FlyOn(float step) {
    // The place is worked out from start and target, not added up, so the flight ends exactly at
    // `to` even when the last step is too long.
    flown += step;
    const Vector3 before = GetSceneObject()->GetPosition(), now = Lerp(from, to, Clamp01(flown / source.flightTime));
    GetSceneObject()->SetPosition(now);
    // Moving the object carries its particles along. Those of a stream are moved back by the same
    // step, turned into the object's own axes; bursts travel with it.
    for (size_t i = 0; i < parts.size(); ++i)
        if (Particles* stream = source.emitters[i].particles.rate > 0 ? parts[i].particles.Get() : nullptr)
            stream->Move(Vector2(stream->GetSceneObject()->GetWorldMatrix().Inverse().TransformVector(before - now)));
}

void RunningEffect::Follow(const SceneObject& whom) {
    if (!source.node.empty()) followed = FindRecursive(whom, source.node);
}

// The offset is in the node's own space, so it turns and scales with it. This comes after Update,
// so a followed node wins over a flight.
void RunningEffect::LateUpdate() {
    if (followed) GetSceneObject()->SetPosition(followed->GetWorldMatrix().TransformPoint(source.offset));
}

void RunningEffect::OnDestroy() {
    if (std::exchange(isTinting, false)) onTint(Usual);
}

// The clock starts again from 0, so what is still in the air has the effect's whole duration to
// fade before Update destroys it. A second call must not put that off, hence the early return.
void RunningEffect::Stop() {
    if (std::exchange(isStopped, true)) return;
    time = 0;
    for (const auto& part : parts)
        if (part.particles) part.particles->Stop();
}

// Starts from where the object stands, so it must be placed first. Called in mid flight, it sets
// out anew from there and drops the earlier callback untold.
void RunningEffect::Fly(Vector3 newTo, Owner newOwner, std::function<void()> newOnArrival) {
    from = GetSceneObject()->GetPosition();
    to = newTo;
    owner = std::move(newOwner);
    onArrival = std::move(newOnArrival);
    flown = 0;
    isFlying = true;
}

}  // namespace Orvane
