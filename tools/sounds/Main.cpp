// Composes the sounds of the sample game:   sound_builder CONTENT TARGET
//
// Every cue of the sound tables gets a wave of its own, in the archive of its sheet. The long waves of a sheet
// that is downloaded stand in its wave bank. A name always sounds the same: it seeds the choice of notes.
#include "assets/bundles/AssetBundle.h"
#include "core/Json.h"
#include "engine/Files.h"

namespace Orvane {

struct CueRow {
    std::string cue, cueSheet, category;
};
RECORD(CueRow, cue, cueSheet, category);

struct SheetRow {
    std::string cueSheet;
    int32_t loadOption = 0;
};
RECORD(SheetRow, cueSheet, loadOption);

namespace {

constexpr int Rate = 22050;
constexpr float Turn = 6.2831853f;

struct Dice {
    uint32_t state = 2166136261u;
    explicit Dice(std::string_view seed) {
        for (char c : seed) state = (state ^ uint8_t(c)) * 16777619u;
    }
    int Roll(int sides) {
        state = state * 1664525u + 1013904223u;
        return int((state >> 16) % uint32_t(sides));
    }
    float Noise() { return float(Roll(2001) - 1000) / 1000; }
};

class Piece {
public:
    explicit Piece(float seconds) : samples(size_t(seconds * Rate)) {}

    // `bend` is how many octaves the note rises on its way. Tones ring beyond the end of a piece that repeats.
    struct Note {
        float at, length, pitch, loudness;
        float bend = 0, attack = 0.01f, brightness = 0.3f;
    };
    void Play(const Note& note) {
        const auto count = size_t(note.length * Rate);
        float phase = 0;
        for (size_t i = 0; i < count; ++i) {
            const float t = float(i) / float(count), seconds = float(i) / Rate;
            phase += note.pitch * std::exp2(note.bend * t) / Rate;
            const float level = note.loudness * std::min(1.f, seconds / note.attack) * (1 - t) * (1 - t);
            Add(note.at, i, level * (std::sin(Turn * phase) + note.brightness * std::sin(2 * Turn * phase) + note.brightness / 2 * std::sin(3 * Turn * phase)));
        }
    }
    void Rustle(float at, float length, float loudness, float softness, Dice& dice) {
        const auto count = size_t(length * Rate);
        float value = 0;
        for (size_t i = 0; i < count; ++i) {
            value += (dice.Noise() - value) * (1 - softness);
            const float t = 1 - float(i) / float(count);
            Add(at, i, value * loudness * t * t);
        }
    }

    std::string ToWav() const {
        std::string file;
        auto put = [&](auto number) { file.append(reinterpret_cast<const char*>(&number), sizeof number); };
        const auto size = uint32_t(samples.size() * 2);
        file += "RIFF";
        put(uint32_t(size + 36));
        file += "WAVEfmt ";
        put(uint32_t(16)), put(uint16_t(1)), put(uint16_t(1)), put(uint32_t(Rate)), put(uint32_t(Rate * 2)), put(uint16_t(2)), put(uint16_t(16));
        file += "data";
        put(size);
        for (float sample : samples) put(int16_t(std::tanh(sample) * 30000));
        return file;
    }

private:
    void Add(float at, size_t i, float value) { samples[(size_t(at * Rate) + i) % samples.size()] += value; }
    std::vector<float> samples;
};

float Pitch(int halfTones) { return 220 * std::exp2(float(halfTones) / 12); }
bool Has(std::string_view name, std::initializer_list<std::string_view> words) {
    return std::ranges::any_of(words, [&](std::string_view word) { return name.find(word) != name.npos; });
}

// Four chords, each for a bar: a bass, held tones, and a melody that walks over the chord.
Piece Compose(const std::string& name) {
    constexpr int Major[] = {0, 2, 4, 5, 7, 9, 11}, Minor[] = {0, 2, 3, 5, 7, 8, 10};
    constexpr int Roads[][4] = {{0, 4, 5, 3}, {0, 5, 3, 4}, {0, 3, 1, 4}, {5, 3, 0, 4}, {0, 2, 3, 4}};
    Dice dice(name);
    const bool isBattle = Has(name, {"battle"});
    const auto& scale = isBattle ? Minor : Major;
    const int key = dice.Roll(7) - 3;
    const float beat = isBattle ? 0.42f : 0.62f + 0.04f * float(dice.Roll(4));
    const auto& road = Roads[dice.Roll(int(std::size(Roads)))];
    auto tone = [&](int step) { return Pitch(key + scale[size_t(step % 7)] + 12 * (step / 7)); };
    Piece piece(beat * 16);
    int melody = 7 + dice.Roll(5);
    for (int bar = 0; bar < 4; ++bar) {
        const float start = float(bar) * 4 * beat;
        const int chord = road[bar];
        for (int part : {0, 2, 4}) piece.Play({start, beat * 5, tone(chord + part), 0.07f, 0, 0.3f, 0.1f});
        for (int i = 0; i < 8; ++i) {
            const float at = start + float(i) * beat / 2;
            if (i % (isBattle ? 1 : 4) == 0) piece.Play({at, beat, tone(chord) / 2, 0.22f, 0, 0.01f, 0.5f});
            if (isBattle && i % 2 == 1) piece.Rustle(at, 0.08f, 0.25f, 0.2f, dice);
            piece.Play({at, beat, tone(chord + 7 + 2 * (i % 3)), 0.05f, 0, 0.005f, 0.2f});
            if (dice.Roll(3) == 0) continue;  // a rest
            melody = std::clamp(melody + dice.Roll(5) - 2, 7, 16);
            if (i % 4 == 0) melody = 7 + chord % 7 + 2 * dice.Roll(3);
            piece.Play({at, beat * 1.6f, tone(melody), 0.16f, 0, 0.02f, 0.35f});
        }
    }
    return piece;
}

Piece PlayTones(std::initializer_list<int> tones, float step, float bend = 0) {
    Piece piece(step * float(tones.size()) + 0.35f);
    float at = 0;
    for (int tone : tones) {
        piece.Play({at, 0.33f, Pitch(tone), 0.35f, bend, 0.004f, 0.3f});
        at += step;
    }
    return piece;
}

Piece MakeEffect(const std::string& name) {
    Dice dice(name);
    const int key = dice.Roll(5);
    if (Has(name, {"jingle", "Victory", "success", "Success", "Reward", "reward", "Complete", "GoodResult"})) return PlayTones({12, 16, 19, 24, 19, 24}, 0.11f);
    if (Has(name, {"error", "Lose", "Retreat", "Cancel", "Debuff", "Poison"})) return PlayTones({3 + key, -2 + key}, 0.09f, -0.2f);
    if (Has(name, {"close", "Leave"})) return PlayTones({19 + key, 12 + key}, 0.05f);
    if (Has(name, {"open", "popup", "Heal", "Buff", "up", "Up", "Unlock", "Appear"})) return PlayTones({12 + key, 16 + key, 19 + key}, 0.05f, 0.1f);
    if (Has(name, {"Attack", "Hit", "Flame", "Damage", "Morva", "Mrv", "put", "Stamp", "Start"})) {
        Piece piece(0.6f);
        piece.Rustle(0, 0.5f, 0.9f, 0.7f, dice);
        piece.Play({0, 0.5f, Pitch(-12 + key), 0.6f, -1});
        return piece;
    }
    return PlayTones({24 + dice.Roll(8)}, 0.02f);
}

template <class T>
std::vector<T> ReadRows(const std::string& file) {
    std::string error;
    auto rows = JsonMapper::ToObject<std::vector<T>>(ReadFile(file).value_or(""), &error);
    if (!rows) throw std::runtime_error(file + ": " + error);
    return *std::move(rows);
}

// No words, only the melody of speech.
Piece Speak(const std::string& name, bool isLow) {
    Dice dice(name);
    const int syllables = 2 + dice.Roll(4);
    Piece piece(0.15f * float(syllables) + 0.2f);
    for (int i = 0; i < syllables; ++i)
        piece.Play({0.15f * float(i), 0.2f, Pitch((isLow ? -5 : 7) + dice.Roll(6)), 0.3f, 0.2f * dice.Noise(), 0.03f, 0.6f});
    return piece;
}

}  // namespace
}  // namespace Orvane

int main(int count, char** words) {
    using namespace Orvane;
    if (count != 3) return std::fprintf(stderr, "usage: sound_builder CONTENT TARGET\n"), 2;
    try {
        const std::string tables = JoinPath(words[1], "tables/");
        std::set<std::string> downloaded;
        for (const SheetRow& row : ReadRows<SheetRow>(tables + "SoundCueSheet.json"))
            if (row.loadOption == 1) downloaded.insert(row.cueSheet);
        std::map<std::string, std::map<std::string, std::string>> archives;
        for (const CueRow& row : ReadRows<CueRow>(tables + "SoundCue.json")) {
            const bool repeats = row.category == "BGM" && !Has(row.cue, {"jingle"});
            const Piece piece = repeats                  ? Compose(row.cue)
                                : row.category == "VOICE" ? Speak(row.cue, Has(row.cueSheet, {"low"}))
                                                          : MakeEffect(row.cue);
            const bool isDownloaded = downloaded.contains(row.cueSheet);
            const std::string archive = (isDownloaded ? "Download/" : "Buildin/") + row.cueSheet;
            archives[archive + (isDownloaded && repeats ? ".awb" : ".acb")][row.cue + (repeats ? ".loop.wav" : ".wav")] = piece.ToWav();
            if (isDownloaded) archives[archive + ".acb"]["cues.txt"] += row.cue + "\n";
        }
        for (const auto& [name, waves] : archives)
            if (!WriteFile(JoinPath(words[2], name), AssetBundle::Pack(waves), false)) throw std::runtime_error("cannot write " + name);
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "sound_builder: %s\n", failure.what());
        return 1;
    }
}
