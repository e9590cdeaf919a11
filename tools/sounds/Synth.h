// Instruments, and the paper that they write on.
#pragma once

#include "engine/Std.h"

namespace Orvane::Synth {

struct Dice {
    uint32_t state = 2166136261u;
    explicit Dice(std::string_view seed) {
        for (char c : seed) state = (state ^ uint8_t(c)) * 16777619u;
    }
    int Roll(int sides) {
        state = state * 1664525u + 1013904223u;
        return int((state >> 16) % uint32_t(sides));
    }
    bool Chance(int percent) { return Roll(100) < percent; }
    float Noise() { return float(Roll(2001) - 1000) / 1000; }
};

// Half tones from the A below the middle.
inline float Pitch(float halfTones) { return 220 * std::exp2(halfTones / 12); }

enum class Timbre {
    Sine,    // a whistle, a drum's body
    Flute,   // with breath and a slow tremble
    Strings, // three that are not quite in tune
    Brass,   // opens as it sounds
    Bass,
    Pluck,   // a string that was let go: harp, guitar
    Bell,    // glass, a music box
    Noise,   // air: its pitch is where it is loudest
    Voice,   // two formants: from one vowel to another
};

struct Note {
    float at = 0, length = 0.3f, pitch = 440, loudness = 0.3f;
    float to = 0;             // the pitch at its end; 0: the same
    float attack = 0.005f;
    float width = 0.5f;       // of air: from a whistle to a storm; of a voice: its openness
    float fall = 2;           // how fast it fades; 0: not until its end
};

class Piece {
public:
    // What rings beyond the end of one that repeats is heard at its beginning.
    Piece(float seconds, int rate, bool repeats) : samples(size_t(seconds * float(rate))), rate(rate), repeats(repeats) {}

    void Play(Timbre timbre, const Note& note);
    void Echo(float room, float loudness);  // of the place where it is played
    void Level();                           // brings the quiet ones and the loud ones nearer to each other
    void Settle(float average);             // so loud as a whole
    std::string ToWav() const;
    float Length() const { return float(samples.size()) / float(rate); }

private:
    void Add(size_t place, float value) {
        if (place >= samples.size()) {
            if (!repeats) return;
            place %= samples.size();
        }
        samples[place] += value;
    }

    std::vector<float> samples;
    int rate;
    bool repeats;
    uint32_t air = 1;
};

Piece MakeEffect(const std::string& name);
Piece MakeMusic(const std::string& name);
Piece MakeAmbience(const std::string& name);
Piece Speak(const std::string& name, bool isLow);  // no words, only the melody of speech

}  // namespace Orvane::Synth
