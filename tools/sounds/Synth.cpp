/*
 * Builds sound by arithmetic: each timbre is a formula that Play evaluates sample by sample and
 * sums into the piece's buffer, so notes may overlap. Echo works on what has been played so far,
 * Level and Settle rescale the whole buffer, and ToWav squeezes it into 16 bits, so they belong
 * after the notes, in that order. Speak runs this path for a short voice line, with choices drawn
 * from dice seeded by its name: the same arguments give the same sound.
 */
#include "Synth.h"

namespace Orvane::Synth {
namespace {

// A sine by its phase in turns: close enough, and many times as fast.
float Wave(float phase) {
    // Keeps only the fraction, so negative phases work too. At 0.25, x is -0.5 and y is -1, which
    // gives the crest, 1.
    phase -= std::floor(phase);
    const float x = phase * 2 - 1;  // -1 … 1
    const float y = 4 * x * (1 - std::abs(x));
    return -(0.775f * y + 0.225f * y * std::abs(y));
}

float Saw(float phase) { return 2 * (phase - std::floor(phase)) - 1; }

}  // namespace

void Piece::Play(Timbre timbre, const Note& note) {
    const float step = 1 / float(rate);
    const auto start = size_t(note.at * float(rate)), count = size_t(note.length * float(rate));
    const float end = note.to > 0 ? note.to : note.pitch;
    // A constant factor per sample slides the pitch evenly in half tones: from 440 to 220 it
    // passes about 311 halfway. The pitch must be above zero, as it is divided by here and below.
    const float bend = count ? std::pow(end / note.pitch, 1 / float(count)) : 1;
    const auto noise = [&] {
        // Unsigned overflow is the wrap that this generator needs. The state belongs to the piece,
        // so a second note gets different noise, and the order of the notes matters to it.
        air = air * 1664525u + 1013904223u;
        return float(int32_t(air)) / 2147483648.f;
    };
    // A plucked string is a loop of noise that loses its edges.
    std::vector<float> string;
    if (timbre == Timbre::Pluck) {
        // Rounded up to whole samples: 440 at a rate of 22050 gives 51, and the pace below, about
        // 1.008, makes up for the rounding.
        string.resize(std::max<size_t>(2, size_t(std::ceil(float(rate) / note.pitch + 0.5f))));
        float soft = 0, mean = 0;
        // Each sample takes the smoothed noise, while mean gathers the sum. Taking the average
        // away leaves the string without a constant offset.
        for (float& sample : string) mean += sample = soft += (noise() - soft) * 0.55f;
        for (float& sample : string) sample -= mean / float(string.size());
    }
    // The loop sounds half a sample higher than its length: it is read as much more slowly as its pitch asks for.
    const float pace = (float(string.size()) - 0.5f) * note.pitch * step;
    float place = 0, before = 0, after = 0;
    size_t turned = 0;
    float pitch = note.pitch, phase = 0, low = 0, band = 0, low2 = 0, band2 = 0, filtered = 0;
    for (size_t i = 0; i < count; ++i, pitch *= bend) {
        const float t = float(i) / float(count), seconds = float(i) * step;
        // With a fall of 2 a note is at a quarter halfway through; with 0 it holds until its last
        // twelfth. As t stays below 1, the power's base stays above zero.
        const float fade = note.fall > 0 ? std::pow(1 - t, note.fall) : std::min(1.f, (1 - t) * 12);
        const float level = note.loudness * std::min(1.f, seconds / note.attack) * fade;
        // Summed step by step, so that a sliding pitch never makes the wave jump.
        phase += pitch * step;
        float value = 0;
        switch (timbre) {
            case Timbre::Sine: value = Wave(phase) + 0.15f * Wave(2 * phase); break;
            case Timbre::Flute: {
                const float tremble = 0.004f * Wave(5.2f * seconds) * std::min(1.f, seconds * 3);
                value =
                    Wave(phase * (1 + tremble * 0.01f) + tremble * 2) + 0.22f * Wave(2 * phase) + 0.07f * Wave(3 * phase) + 0.03f * noise();
                break;
            }
            case Timbre::Strings: {
                const float raw = (Saw(phase) + Saw(phase * 1.0045f + 0.3f) + Saw(phase * 0.9958f + 0.7f)) / 3;
                // The filter opens in proportion to the pitch, so high and low notes are about
                // equally bright. The cap keeps it from overshooting.
                filtered += (raw - filtered) * std::min(0.9f, pitch * step * 14);
                value = filtered;
                break;
            }
            case Timbre::Brass: {
                const float open = std::min(1.f, seconds * 14) * (1 - 0.5f * t);
                filtered += (Saw(phase) * 0.8f + 0.2f * Saw(phase * 1.003f) - filtered) * std::min(0.9f, pitch * step * (4 + 16 * open));
                value = filtered * 1.1f;
                break;
            }
            case Timbre::Bass: value = std::tanh(1.6f * (Wave(phase) + 0.35f * Wave(2 * phase))) * 0.8f; break;
            case Timbre::Pluck: {
                // Moves on by whole samples and keeps the last two, between which the remaining
                // fraction, below 1, interpolates. Averaging neighbours dulls the string with each
                // turn, and 0.4985 instead of a half makes it die away.
                for (place += pace; place >= 1; --place, ++turned) {
                    float& now = string[turned % string.size()];
                    before = std::exchange(after, now);
                    now = (now + string[(turned + 1) % string.size()]) * 0.4985f;
                }
                value = (before + (after - before) * place) * 1.6f;
                break;
            }
            case Timbre::Bell:
                value = Wave(phase) + 0.5f * Wave(phase * 2.76f) * (1 - t) + 0.3f * Wave(phase * 5.4f) * (1 - t) * (1 - t) +
                        0.25f * Wave(phase * 2);
                value *= 0.7f;
                break;
            case Timbre::Noise: {
                // Two steps a sample: with one it howls at the highest pitches.
                const float f = std::min(0.9f, 3.14f * pitch * step), q = 0.08f + note.width * 1.3f, air = noise();
                for (int half = 0; half < 2; ++half) {
                    band += f * (air - low - q * band);
                    low += f * band;
                }
                value = band * (0.5f + note.width * 0.6f);
                break;
            }
            case Timbre::Voice: {
                // The first formant opens the mouth, the second moves the tongue.
                const float source = Saw(phase * (1 + 0.006f * Wave(5 * seconds)));
                // With a width of 0.5 the first formant falls from 590 to 170 while the second
                // rises from 1100 towards 1550, whatever the note's pitch.
                const float f1 = 6.28f * (380 + 420 * note.width * Wave(0.25f + t * 0.5f)) * step,
                            f2 = 6.28f * (1100 + 900 * note.width * t) * step;
                // The low part must use the band just updated; with the old one the filter would
                // lose its stability.
                band += f1 * (source - low - 0.18f * band), low += f1 * band;
                band2 += f2 * (source - low2 - 0.16f * band2), low2 += f2 * band2;
                value = (band + band2 * 0.6f) * 0.4f;
                break;
            }
        }
        Add(start + i, level * value);
    }
}

void Piece::Echo(float room, float loudness) {
    // Four echoes of different lengths, each feeding itself.
    const std::vector<float> dry = samples;
    for (float length : {0.0297f, 0.0371f, 0.0411f, 0.0437f}) {
        std::vector<float> line(std::max<size_t>(1, size_t(length * (1 + room * 1.6f) * float(rate))));
        // Must stay below 1, or the echo would grow: a room of 1 gives 0.88.
        const float again = 0.62f + 0.26f * room;
        float soft = 0;
        // One that repeats is already full of its own echo when it begins.
        for (int round = repeats ? 0 : 1; round < 2; ++round)
            for (size_t i = 0; i < dry.size(); ++i) {
                // The slot is read before it is overwritten, so it holds what was stored one line
                // length ago.
                float& delayed = line[i % line.size()];
                soft += (delayed - soft) * 0.6f;
                if (round == 1) samples[i] += soft * loudness * 0.4f;
                delayed = dry[i] + soft * again;
            }
    }
}

void Piece::Level() {
    float peak = 0.001f;
    for (float sample : samples) peak = std::max(peak, std::abs(sample));
    // The root halves differences in decibels: peaks of 0.25 and 1 become 0.45 and 0.9. Louder
    // ones may pass 1, which ToWav bends back.
    const float scale = 0.9f / std::sqrt(peak);
    for (float& sample : samples) sample *= scale;
}

void Piece::Settle(float average) {
    float sum = 0;
    for (float sample : samples) sum += sample * sample;
    const float scale = average / std::sqrt(std::max(sum / float(samples.size()), 1e-9f));
    for (float& sample : samples) sample *= scale;
}

std::string Piece::ToWav() const {
    std::string file;
    file.reserve(samples.size() * 2 + 44);
    // The type of the argument sets how many bytes are written, so the casts below are part of the
    // format. Bytes go out as they lie in memory, which relies on a little-endian machine.
    auto put = [&](auto number) { file.append(reinterpret_cast<const char*>(&number), sizeof number); };
    const auto size = uint32_t(samples.size() * 2);
    file += "RIFF";
    put(uint32_t(size + 36));
    file += "WAVEfmt ";
    put(uint32_t(16)), put(uint16_t(1)), put(uint16_t(1)), put(uint32_t(rate)), put(uint32_t(rate * 2)), put(uint16_t(2)),
        put(uint16_t(16));
    file += "data";
    put(size);
    // Whatever still sounds where a piece ends would click.
    const float close = repeats ? 0 : 0.03f * float(rate);
    for (size_t i = 0; i < samples.size(); ++i)
        put(int16_t(std::tanh(samples[i]) * (close > 0 ? std::min(1.f, float(samples.size() - 1 - i) / close) : 1) * 30000));
    return file;
}

Piece Speak(const std::string& name, bool isLow) {
    Dice dice(name);
    const bool isCry = name.find("urt") != name.npos || name.find("own") != name.npos;
    const bool isLoud = name.find("last") != name.npos || name.find("ush") != name.npos || name.find("ictory") != name.npos;
    // A cry takes precedence over a loud name; the others get two to five syllables. Each roll
    // moves the dice on, so an added or reordered one changes all that follow.
    const int syllables = isCry ? 1 : isLoud ? 2 : 2 + dice.Roll(4);
    const float beat = isCry ? 0.32f : 0.15f, ground = isLow ? -5.f : 7.f;
    Piece piece(beat * float(syllables) + 0.35f, 22050, false);
    for (int i = 0; i < syllables; ++i) {
        const float tone = ground + float(dice.Roll(6)) + (isLoud ? 5.f * float(i) : 0);
        piece.Play(Timbre::Voice, {.at = beat * float(i),
                                   .length = beat * 1.5f,
                                   .pitch = Pitch(tone),
                                   .loudness = isLoud || isCry ? 0.9f : 0.6f,
                                   .to = Pitch(tone + (isCry ? -7.f : 2.f * dice.Noise())),
                                   .attack = 0.02f,
                                   .width = float(dice.Roll(100)) / 100,
                                   .fall = 0.8f});
        if (dice.Chance(40))
            piece.Play(Timbre::Noise, {.at = beat * float(i), .length = 0.05f, .pitch = 3500, .loudness = 0.12f, .width = 0.6f});
    }
    piece.Echo(0.1f, 0.15f);
    piece.Level();
    return piece;
}

}  // namespace Orvane::Synth
