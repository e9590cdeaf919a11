/*
 * Mixes 16-bit waves into the stereo stream of one SDL device, and apart from that counts down how
 * long each sound lasts. `Play` makes a `Sound` for the game and, with an open device, a `Voice`
 * that the mixer shares. The device's thread calls `Mix`, which adds up the voices and then limits
 * the sum. Whatever both threads touch is changed through `Mixer::Change`, under the device's
 * lock.
 */
#include "engine/Audio.h"

#include <SDL2/SDL.h>

#include "engine/Log.h"

namespace Orvane {
namespace {

// Zero where the file is too short, which the checks in `Read` then refuse. Copied, because the
// place need not be aligned for the number.
template <class Number>
Number ReadAt(std::string_view file, size_t place) {
    Number number{};
    if (place + sizeof number <= file.size()) std::memcpy(&number, file.data() + place, sizeof number);
    return number;
}

constexpr size_t Header = 44;
constexpr int Rate = 44100;  // of the device, which has two sides

}  // namespace

// It stays as its file holds it, mostly one side at half the device's rate: as the device wants it, a piece of music
// would take 20 MB.
struct Audio::Wave {
    std::string file;
    size_t sides = 0, count = 0;  // so many moments
    double rate = 0;

    // A wave with one side gives the same sample for both, as `min(1, 0)` is 0. `moment` must be
    // below `count`; nothing checks it here.
    float At(size_t moment, size_t side) const {
        int16_t sample;
        std::memcpy(&sample, file.data() + Header + (moment * sides + std::min(side, sides - 1)) * sizeof sample, sizeof sample);
        return float(sample) / 32768;
    }
};

struct Audio::Voice {
    std::shared_ptr<const Wave> wave;
    bool repeats = false, isPaused = false, isStopped = false;
    // `heard` is the loudness that the last block ended with.
    float volume = 1, heard = 1;  // it goes from one to the other without a click
    double place = 0;
    bool hasEnded = false;

    void AddTo(std::span<float> output);
};

// Adds to what other voices have written. A paused or stopped voice fades to 0 within one block,
// about 23 ms for 1024 moments; after that a paused one keeps its place, and a stopped one has
// ended.
void Audio::Voice::AddTo(std::span<float> output) {
    const float target = isPaused || isStopped ? 0 : volume;
    if (target == 0 && heard == 0) {
        hasEnded = isStopped;
        return;
    }
    // Moments of the wave per moment of the device: 0.5 for a file at 22050.
    const double pace = wave->rate / Rate;
    const float change = (target - heard) / (float(output.size()) / 2);
    // With 100 moments, moment 101 becomes 1 in a repeating wave and 99 in any other.
    auto wrap = [&](size_t moment) { return moment < wave->count ? moment : repeats ? moment - wave->count : wave->count - 1; };
    for (size_t i = 0; i + 1 < output.size(); i += 2) {
        // A curve through the four samples around the place.
        const auto now = size_t(place);
        const float part = float(place - double(now));
        // A repeating wave takes its last sample as the one before its first, so the curve has no
        // seam there.
        const size_t before = now > 0 ? now - 1 : repeats ? wave->count - 1 : 0, next = wrap(now + 1), after = wrap(now + 2);
        heard += change;
        for (size_t side = 0; side < 2; ++side) {
            float value = wave->At(now, side);
            // The curve meets `b` at part 0 and `c` at part 1; samples 0, 1, 2, 3 give 1.5 at part
            // 0.5. On a whole place it is `b` itself, so the other three need not be read.
            if (part > 0) {
                const float a = wave->At(before, side), b = value, c = wave->At(next, side), d = wave->At(after, side);
                value = b + part / 2 * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)));
            }
            output[i + side] += value * heard;
        }
        place += pace;
        if (place < double(wave->count)) continue;
        if (!repeats) {
            hasEnded = true;
            return;
        }
        place -= double(wave->count);
    }
    // Set exactly, because the many small steps leave a rounding error and the test for silence
    // above compares with 0.
    heard = target;
}

// What plays, and the device that takes it from a thread of its own.
class Audio::Mixer {
public:
    static Mixer& Get() {
        static Mixer mixer;
        return mixer;
    }
    // Closing ends the callback before `voices` is destroyed.
    ~Mixer() {
        if (device) SDL_CloseAudioDevice(device);
    }
    bool Open();
    bool IsOpen() const { return device != 0; }

    // Ended voices stay in the list until the next one is added, so they are released on the
    // caller's thread and not in the callback.
    void Add(std::shared_ptr<Voice> voice) {
        Change([&] {
            std::erase_if(voices, [](const auto& one) { return one->hasEnded; });
            voices.push_back(std::move(voice));
        });
    }
    // Not while the device listens.
    template <class Action>
    void Change(Action&& action) {
        // Callers come here only with a voice, and voices are made only while the device is open.
        // The callback waits meanwhile, so actions must be short.
        SDL_LockAudioDevice(device);
        action();
        SDL_UnlockAudioDevice(device);
    }

private:
    void Mix(std::span<float> output);

    std::vector<std::shared_ptr<Voice>> voices;
    float gain = 1;
    SDL_AudioDeviceID device = 0;
};

bool Audio::Mixer::Open() {
    if (device) return true;
    SDL_AudioSpec wanted{};
    wanted.freq = Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* mixer, Uint8* bytes, int length) {
        static_cast<Mixer*>(mixer)->Mix({reinterpret_cast<float*>(bytes), size_t(length) / sizeof(float)});
    };
    // With no place for an obtained format, SDL converts to the wanted one, so `Mix` can count on
    // floats with two sides. A device starts paused, hence the call below.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device) SDL_PauseAudioDevice(device, 0);
    else LogWarning(std::string("There is no sound: ") + SDL_GetError());
    return IsOpen();
}

void Audio::Mixer::Mix(std::span<float> output) {
    std::ranges::fill(output, 0.f);
    for (const auto& voice : voices)
        if (!voice->hasEnded) voice->AddTo(output);
    // Many sounds at once are turned down together: nothing is cut off.
    constexpr float Master = 0.6f, Ceiling = 0.89f, Attack = 0.05f, Release = 1 / (0.15f * Rate);
    for (size_t i = 0; i + 1 < output.size(); i += 2) {
        const float peak = std::max(std::abs(output[i]), std::abs(output[i + 1])) * Master;
        // Two sounds at full level add up to 2, which is a peak of 1.2 and asks for a gain of
        // about 0.74. Both sides share the gain, which keeps their balance.
        const float wanted = peak > Ceiling ? Ceiling / peak : 1;
        // Falls by a twentieth of the difference each moment, but rises over about 0.15 seconds,
        // so the loudness does not flutter.
        gain += (wanted - gain) * (wanted < gain ? Attack : Release);
        // The clamp holds the moments in which the gain is still on its way down.
        for (size_t side : {i, i + 1}) output[side] = std::clamp(output[side] * Master * gain, -1.f, 1.f);
    }
}

bool Audio::OpenDevice() { return Mixer::Get().Open(); }

std::shared_ptr<const Audio::Wave> Audio::Read(std::string wavFile) {
    const auto sides = ReadAt<uint16_t>(wavFile, 22), bits = ReadAt<uint16_t>(wavFile, 34);
    const auto rate = ReadAt<uint32_t>(wavFile, 24);
    const bool isWave =
        wavFile.starts_with("RIFF") && wavFile.compare(8, 8, "WAVEfmt ") == 0 && bits == 16 && rate > 0 && (sides == 1 || sides == 2);
    // At least one whole moment is needed: the mixing reads `count - 1`.
    if (!isWave || wavFile.size() < Header + sides * sizeof(int16_t)) return nullptr;
    auto wave = std::make_shared<Wave>();
    wave->sides = sides;
    wave->count = (wavFile.size() - Header) / (sides * sizeof(int16_t));
    wave->rate = rate;
    wave->file = std::move(wavFile);
    return wave;
}

int Audio::Play(std::shared_ptr<const Wave> wave, bool repeats, float volume) {
    if (!wave) return 0;
    // Taken before the wave is moved into the voice. An endless length never runs out in `Update`.
    const double length = repeats ? std::numeric_limits<double>::infinity() : double(wave->count) / wave->rate;
    std::shared_ptr<Voice> voice;
    if (Mixer::Get().IsOpen()) {
        volume = std::clamp(volume, 0.f, 1.f);
        // `heard` begins at the volume, so the start of a sound is not faded in.
        voice = std::make_shared<Voice>(Voice{.wave = std::move(wave), .repeats = repeats, .volume = volume, .heard = volume});
        Mixer::Get().Add(voice);
    }
    sounds.emplace(nextNumber, Sound{length, false, std::move(voice)});
    return nextNumber++;
}

// The game forgets the sound at once, while the mixer's share keeps the voice alive for its fade.
void Audio::Stop(int sound) {
    auto found = sounds.find(sound);
    if (found == sounds.end()) return;
    if (Voice* voice = found->second.voice.get()) Mixer::Get().Change([&] { voice->isStopped = true; });
    sounds.erase(found);
}

void Audio::Pause(int sound, bool pause) {
    auto found = sounds.find(sound);
    if (found == sounds.end()) return;
    found->second.isPaused = pause;
    if (Voice* voice = found->second.voice.get()) Mixer::Get().Change([&] { voice->isPaused = pause; });
}

void Audio::SetVolume(int sound, float volume) {
    auto found = sounds.find(sound);
    Voice* voice = found == sounds.end() ? nullptr : found->second.voice.get();
    if (voice) Mixer::Get().Change([&] { voice->volume = std::clamp(volume, 0.f, 1.f); });
}

// What has ended goes on by itself until the device has played it.
void Audio::Update(float seconds) {
    for (auto& [number, sound] : sounds)
        if (!sound.isPaused) sound.secondsLeft -= double(seconds);
    std::erase_if(sounds, [](const auto& one) { return one.second.secondsLeft <= 0; });
}

// Dropping the map alone would leave repeating voices playing in the mixer.
Audio::~Audio() {
    while (!sounds.empty()) Stop(sounds.begin()->first);
}

}  // namespace Orvane
