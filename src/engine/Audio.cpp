#include "engine/Audio.h"

#include <SDL2/SDL_mixer.h>

#include "engine/Log.h"

namespace Orvane {
namespace {

bool isOpen = false;

template <class Number>
Number ReadAt(std::string_view file, size_t place) {
    Number number{};
    if (place + sizeof number <= file.size()) std::memcpy(&number, file.data() + place, sizeof number);
    return number;
}

int ToMixer(float volume) { return int(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME); }

}  // namespace

struct Audio::Wave {
    double seconds = 0;
    std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)> chunk{nullptr, &Mix_FreeChunk};
};

bool Audio::OpenDevice() {
    if (isOpen) return true;
    constexpr int Rate = 44100, Channels = 2, SamplesAtOnce = 1024, Voices = 64;
    isOpen = Mix_OpenAudio(Rate, MIX_DEFAULT_FORMAT, Channels, SamplesAtOnce) == 0;
    if (isOpen) Mix_AllocateChannels(Voices);
    else LogWarning(std::string("There is no sound: ") + Mix_GetError());
    return isOpen;
}

std::shared_ptr<const Audio::Wave> Audio::Read(std::string wavFile) {
    constexpr size_t Header = 44;
    const auto bytesPerSecond = ReadAt<uint32_t>(wavFile, 28);
    if (wavFile.size() < Header || !wavFile.starts_with("RIFF") || wavFile.compare(8, 8, "WAVEfmt ") != 0 || bytesPerSecond == 0) return nullptr;
    auto wave = std::make_shared<Wave>();
    wave->seconds = double(wavFile.size() - Header) / bytesPerSecond;
    if (isOpen) wave->chunk.reset(Mix_LoadWAV_RW(SDL_RWFromConstMem(wavFile.data(), int(wavFile.size())), 1));
    return wave;
}

int Audio::Play(std::shared_ptr<const Wave> wave, bool repeats, float volume) {
    if (!wave) return 0;
    const int channel = wave->chunk ? Mix_PlayChannel(-1, wave->chunk.get(), repeats ? -1 : 0) : -1;
    if (channel >= 0) Mix_Volume(channel, ToMixer(volume));
    const double length = repeats ? std::numeric_limits<double>::infinity() : wave->seconds;
    sounds.emplace(nextNumber, Sound{std::move(wave), length, false, channel});
    return nextNumber++;
}

void Audio::Stop(int sound) {
    auto found = sounds.find(sound);
    if (found == sounds.end()) return;
    if (found->second.channel >= 0) Mix_HaltChannel(found->second.channel);
    sounds.erase(found);
}

void Audio::Pause(int sound, bool pause) {
    auto found = sounds.find(sound);
    if (found == sounds.end()) return;
    found->second.isPaused = pause;
    if (found->second.channel >= 0) (pause ? Mix_Pause : Mix_Resume)(found->second.channel);
}

void Audio::SetVolume(int sound, float volume) {
    auto found = sounds.find(sound);
    if (found != sounds.end() && found->second.channel >= 0) Mix_Volume(found->second.channel, ToMixer(volume));
}

void Audio::Update(float seconds) {
    std::vector<int> ended;
    for (auto& [number, sound] : sounds)
        if (!sound.isPaused && (sound.secondsLeft -= double(seconds)) <= 0) ended.push_back(number);
    for (int number : ended) Stop(number);
}

Audio::~Audio() {
    while (!sounds.empty()) Stop(sounds.begin()->first);
}

}  // namespace Orvane
