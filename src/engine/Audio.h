// Plays waves. How long each lasts is counted here, so that the game goes on alike with and without a device.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Audio {
public:
    // From here on it can be heard. False: this machine has no sound.
    static bool OpenDevice();

    struct Wave;
    static std::shared_ptr<const Wave> Read(std::string wavFile);  // none: it is no 16-bit WAV file

    // Numbers are never 0 and never used again.
    int Play(std::shared_ptr<const Wave> wave, bool repeats, float volume);
    void Stop(int sound);
    void Pause(int sound, bool pause);
    void SetVolume(int sound, float volume);
    bool IsPlaying(int sound) const { return sounds.contains(sound); }  // also while it is paused

    void Update(float seconds);

    Audio() = default;
    ~Audio();
    Audio(const Audio&) = delete;

private:
    struct Voice;
    class Mixer;
    struct Sound {
        double secondsLeft;
        bool isPaused;
        std::shared_ptr<Voice> voice;  // none: silent
    };
    std::map<int, Sound> sounds;
    int nextNumber = 1;
};

}  // namespace Orvane
