// Music: a style gives chords, a beat and instruments; the piece's name seeds the melody. A tune is made of a few
// short thoughts that come back, so that it can be remembered, and is played twice, the second time more richly.
#include "Synth.h"

namespace Orvane::Synth {
namespace {

using enum Timbre;

constexpr int Rate = 22050;

enum Scale { Major, Minor, Dorian };
// Half tones above the key for the seven steps of a scale. The rows stand in the order of Scale,
// whose value is the index here.
constexpr std::array<std::array<int, 7>, 3> Scales{{{0, 2, 4, 5, 7, 9, 11}, {0, 2, 3, 5, 7, 8, 10}, {0, 2, 3, 5, 7, 9, 10}}};

// What accompanies a bar, in sixteenths (or twelve of them in a waltz): x is loud, o is soft.
struct Groove {
    // All five strings of a groove must be equally long: MakeMusic walks along kick and uses the
    // same index for the others. A quarter of that length is the number of beats, 16 / 4 = 4, or
    // 12 / 4 = 3 in Waltz.
    std::string_view kick, snare, hat, bass, chords;
};
constexpr Groove Still{"................", "................", "................", "x.......o.......", "o...o...o...o..."};
constexpr Groove Walk{"x.......x.......", "....o.......o...", "o.o.o.o.o.o.o.o.", "x.....o.x.......", "..o...o...o...o."};
constexpr Groove Sway{"x.....o.x.......", "....x.......x..o", "o..oo..oo..oo..o", "x..o..o.x..o..o.", "....x..o....x..o"};
constexpr Groove Waltz{"x...........", "....o...o...", "....o...o...", "x...........", "....o...o..."};
constexpr Groove March{"x...x...x...x...", "x.oox.o.x.oox.oo", "................", "x...o...x...o...", "..o...o...o...o."};
constexpr Groove Fight{"x...o.x.x...o.x.", "....x.......x..o", "x.o.x.o.x.o.x.o.", "x.x.x.x.x.x.x.x.", "x..x..x.x..x..x."};
constexpr Groove Giant{"x..x..x...x..x..", "....x.......x.xx", "x...x...x...x...", "x.xxx.xxx.xxx.xx", "x.......x..x...."};

struct Style {
    std::string_view cue;
    int beatsPerMinute;
    int key;  // half tones from A
    Scale scale;
    std::array<int, 8> road;  // the chord of each bar, by its step in the scale
    // Has to stay a reference: MakeMusic knows battle music by the address of Fight or Giant, so a
    // copy of either would not count.
    const Groove& groove;
    Timbre lead, second, chords;
};

// Tried from the top; the first row whose cue occurs anywhere in the name is taken, so the order
// of rows decides. MakeMusic uses the result without a test, so the last row has to take whatever
// name is left.
const Style Styles[] = {
    {"system_10000", 76, 3, Major, {0, 4, 5, 2, 3, 0, 3, 4}, Still, Flute, Strings, Pluck},    // the title
    {"system_10001", 96, 5, Major, {0, 5, 3, 4, 0, 2, 3, 4}, Walk, Flute, Pluck, Pluck},       // home
    {"system_10002", 108, 0, Major, {0, 3, 0, 4, 5, 3, 1, 4}, March, Brass, Flute, Strings},   // the map
    {"system_10003", 104, 7, Major, {0, 2, 3, 4, 5, 2, 3, 4}, Still, Bell, Flute, Pluck},      // summons
    {"system_10004", 112, 2, Major, {0, 5, 1, 4, 0, 5, 1, 4}, Sway, Pluck, Flute, Pluck},      // shops
    {"system_10005", 80, -2, Major, {0, 3, 0, 4, 3, 0, 1, 4}, Waltz, Pluck, Flute, Pluck},     // the camp
    {"system_10006", 100, -3, Minor, {0, 5, 3, 6, 0, 3, 5, 4}, March, Strings, Brass, Pluck},  // walls between guilds
    {"system_10007", 138, -4, Dorian, {0, 3, 0, 6, 2, 3, 5, 4}, Fight, Strings, Flute, Pluck},  // battles of courses and guilds
    {"system_10008", 118, -3, Dorian, {0, 3, 0, 6, 0, 3, 5, 4}, March, Brass, Strings, Strings},
    {"system_10009", 88, -4, Major, {0, 4, 3, 0, 5, 2, 3, 4}, March, Strings, Brass, Strings}, // guilds
    {"system_10010", 120, 0, Dorian, {0, 6, 3, 0, 5, 6, 3, 4}, March, Strings, Brass, Pluck},
    {"system_10011", 120, 8, Major, {0, 3, 4, 0, 5, 1, 4, 0}, Sway, Bell, Pluck, Pluck},       // where the Zenbel live
    {"system_10020", 92, -5, Minor, {0, 5, 3, 4, 0, 5, 6, 4}, Giant, Strings, Brass, Strings}, // raids
    {"battle_10100", 140, 0, Minor, {0, 5, 6, 4, 0, 5, 3, 4}, Fight, Brass, Flute, Strings},   // the common battle
    {"battle_10101", 148, -2, Dorian, {0, 3, 6, 0, 5, 3, 1, 4}, Fight, Flute, Brass, Strings},
    {"battle_10102", 152, 2, Minor, {0, 6, 5, 6, 0, 2, 3, 4}, Fight, Strings, Brass, Pluck},
    {"battle_10103", 136, -5, Minor, {0, 0, 5, 6, 0, 0, 3, 4}, Giant, Brass, Strings, Strings}, // Morva
    {"battle_10106", 144, -3, Minor, {0, 5, 2, 6, 3, 0, 5, 4}, Giant, Strings, Brass, Strings},
    {"battle_10153", 128, -7, Minor, {0, 1, 0, 4, 0, 1, 5, 4}, Giant, Brass, Strings, Strings},
    {"battle_20101", 142, 5, Dorian, {0, 2, 6, 3, 0, 2, 5, 4}, Fight, Flute, Strings, Pluck},   // where water runs
    {"battle_20102", 132, -4, Minor, {0, 0, 3, 4, 0, 5, 6, 4}, Giant, Brass, Strings, Pluck},   // between rocks
    {"battle_20103", 150, -1, Minor, {0, 5, 2, 6, 0, 3, 5, 4}, Fight, Strings, Flute, Strings}, // where the wind blows
    {"battle", 146, 0, Minor, {0, 5, 3, 4, 0, 2, 6, 4}, Fight, Brass, Flute, Strings},
    {"battle_20105", 150, 1, Dorian, {0, 6, 5, 6, 0, 3, 5, 4}, Fight, Brass, Strings, Strings},  // league battles
    {"event_20200", 100, 3, Major, {0, 3, 0, 4, 5, 3, 1, 4}, Sway, Flute, Bell, Pluck},         // the first steps
    {"event", 104, 3, Major, {0, 5, 3, 4, 0, 2, 3, 4}, Walk, Flute, Pluck, Pluck},
    {"", 100, 0, Major, {0, 4, 5, 3, 0, 4, 3, 4}, Walk, Flute, Strings, Pluck},
};

// One bar of a tune: how long each note is, in eighths, and how many steps it goes from the one before.
struct Thought {
    // Both lists have one entry per note, and the lengths add up to the eighths of a bar, 8 or 6.
    // Any other sum would run into the next bar or leave a hole.
    std::vector<int> lengths, steps;
};

// Draws a rhythm first, then a step for each of its notes, so the number of rolls depends on the
// rhythm. One more roll in here changes the tunes.
Thought Think(Dice& dice, int eighths) {
    static const std::vector<std::vector<int>> fours{{2, 2, 2, 2}, {3, 1, 2, 2}, {4, 2, 2},       {2, 1, 1, 4},
                                                     {3, 3, 2},    {1, 1, 2, 4}, {2, 2, 1, 1, 2}, {6, 2}};
    static const std::vector<std::vector<int>> threes{{2, 2, 2}, {4, 2}, {3, 1, 2}, {2, 4}, {1, 1, 2, 2}};
    const auto& choices = eighths == 8 ? fours : threes;
    Thought thought{choices[size_t(dice.Roll(int(choices.size())))], {}};
    // Small moves are likelier because they stand here more often: one up and one down have 3
    // chances in 10 each, while 2, -2, 0 and 3 have one each.
    constexpr int Steps[] = {1, 1, -1, -1, 2, -2, 1, 0, -1, 3};
    for (size_t i = 0; i < thought.lengths.size(); ++i) thought.steps.push_back(Steps[dice.Roll(int(std::size(Steps)))]);
    return thought;
}

void Drum(Piece& piece, float at, char strength, Timbre timbre, Note note) {
    if (strength == '.') return;
    note.at = at;
    if (strength == 'o') note.loudness *= 0.5f;
    piece.Play(timbre, note);
}

// Short, at the end of a battle.
Piece MakeJingle(const std::string& name) {
    struct Chord {
        float at, length;
        std::vector<int> tones;
    };
    const bool isSad = name.ends_with("1");
    const std::vector<Chord> chords =
        isSad ? std::vector<Chord>{{0, 1.0f, {0, 3, 7, 12}},
                                   {1.0f, 1.0f, {-4, 3, 8, 10}},
                                   {2.0f, 1.0f, {-2, 2, 5, 8}},
                                   {3.0f, 1.9f, {-5, 0, 3, 7}}}
              : std::vector<Chord>{{0, 0.18f, {3, 7, 10}},    {0.2f, 0.18f, {3, 7, 10}},  {0.4f, 0.18f, {3, 7, 10}},
                                   {0.6f, 0.6f, {8, 12, 15}}, {1.2f, 0.6f, {10, 14, 17}}, {1.8f, 2.6f, {3, 10, 15, 19, 22}}};
    // The end of the name picks the kind: 1 is the sad one, unshifted; 2 lifts the happy chords by
    // two half tones and 10 lowers them by three.
    const float shift = name.ends_with("2") ? 2.f : name.ends_with("10") ? -3.f : 0.f;
    // Leaves room for the last chord: the sad one starts at 3.0 and lasts 1.9 * 1.3 = 2.47, until
    // 5.47; the happy one ends at 1.8 + 3.38 = 5.18.
    Piece piece(5.6f, Rate, false);
    for (const auto& [at, length, tones] : chords) {
        for (int tone : tones) {
            piece.Play(isSad ? Strings : Brass, {.at = at,
                                                 .length = length * 1.3f,
                                                 .pitch = Pitch(float(tone) + shift),
                                                 .loudness = 0.22f,
                                                 .attack = isSad ? 0.1f : 0.02f,
                                                 .fall = 0.7f});
            if (!isSad && length > 0.5f)
                piece.Play(Bell, {.at = at, .length = 1.4f, .pitch = Pitch(float(tone) + shift + 24), .loudness = 0.06f, .fall = 2.5f});
        }
        piece.Play(Sine, {.at = at, .length = 0.35f, .pitch = 120, .loudness = isSad ? 0.2f : 0.5f, .to = 50, .attack = 0.002f});
    }
    piece.Echo(0.5f, 0.35f);
    return piece;
}

}  // namespace

// Picks a style, then lays tune, carpet, bass, chords and drums into one Piece, bar after bar. The
// dice get the name and are rolled in a fixed order: key and pace if the style is shared, then the
// thoughts. A roll put in between would change the tunes.
Piece MakeMusic(const std::string& name) {
    if (name.find("jingle") != name.npos) return MakeJingle(name);
    const Style& style = *std::ranges::find_if(Styles, [&](const Style& one) { return name.find(one.cue) != name.npos; });
    Dice dice(name);
    // True for cues longer than "battle". Such a piece has 24 bars: plain, richer, bridge. A
    // shared style gives 8 bars, so it stays plain.
    const bool isOwn = style.cue.size() > 6;  // the others share a style: in another key, at another pace
    const float key = float(style.key + (isOwn ? 0 : dice.Roll(9) - 4));
    const int beats = int(style.groove.kick.size()) / 4, bars = isOwn ? 24 : 8;
    const float beat = 60 / (float(style.beatsPerMinute) + (isOwn ? 0 : float(dice.Roll(21) - 10))), bar = beat * float(beats),
                sixteenth = beat / 4;
    // Turns a step of the scale, counted from the key, into a pitch. Negative steps must round
    // down, which plain division would not do: step -1 gives octave -1 and index 6, in Major 11 -
    // 12 = one half tone under the key. Step 9 gives octave 1 and index 2, so 4 + 12 = 16 above
    // it.
    const auto tone = [&](int step) {
        const int octave = step >= 0 ? step / 7 : -((6 - step) / 7);
        return Pitch(key + float(Scales[style.scale][size_t(step - octave * 7)] + 12 * octave));
    };

    Piece piece(bar * float(bars), Rate, true);
    // Entries in braces are made from left to right, which keeps the rolls in order. Number 3 is
    // one note held through the bar, and both forms close with it. Numbers 4 and 5 are heard in
    // the bridge alone.
    const std::array<Thought, 6> thoughts{Think(dice, beats * 2), Think(dice, beats * 2), Think(dice, beats * 2),
                                          {{beats * 2}, {0}},     Think(dice, beats * 2), Think(dice, beats * 2)};
    constexpr int Bridge[] = {5, 2, 3, 0, 5, 2, 3, 4}, BridgeForm[] = {4, 4, 5, 3, 4, 4, 5, 3};
    constexpr int Form[] = {0, 1, 0, 2, 0, 1, 2, 3};
    const bool isBattle = &style.groove == &Fight || &style.groove == &Giant;
    // Carried from note to note and across bars, so a thought starts where the one before it
    // stopped and may come back higher or lower.
    int step = 9;
    for (int number = 0; number < bars; ++number) {
        const float start = float(number) * bar;
        const bool isBridge = number >= 16, isThin = isBridge && number < 20;  // other thoughts; it breathes before it grows again
        const int chord = isBridge ? Bridge[number % 8] : number == 15 ? 0 : style.road[size_t(number % 8)];  // the tune comes home
        const bool isRich = number >= 8 && !isBridge;
        const bool isLast = number % 8 == 7;

        // The tune. Whatever is heard on a beat belongs to the chord.
        const Thought& thought = thoughts[size_t((isBridge ? BridgeForm : Form)[number % 8])];
        float at = start;
        for (size_t i = 0; i < thought.lengths.size(); ++i) {
            // Keeps the tune from one octave above the key to a step over two; the correction
            // below may still move it two steps further, to 5 or 17.
            step = std::clamp(step + thought.steps[i], 7, 15);
            // Notes of one eighth may lie outside the chord unless they open the bar. Others go on
            // in their own direction until they are 0, 2 or 4 steps from the chord. With chord 0,
            // a rise to step 10 is 3 away, so it goes on to 11, which is 4 away.
            if (i == 0 || thought.lengths[i] > 1)
                for (int on = thought.steps[i] < 0 ? -1 : 1; int away : {0, on, 2 * on, -on})
                    if (const int inside = ((step + away - chord) % 7 + 7) % 7; inside == 0 || inside == 2 || inside == 4) {
                        step += away;
                        break;
                    }
            const float length = float(thought.lengths[i]) * beat / 2;
            // The instruments swap in bars 8 to 15: second has the tune, and lead joins two steps
            // below on the longer notes. In bars 16 to 19 second has it without that company.
            const Timbre lead = isRich || isThin ? style.second : style.lead;
            const float loudness = lead == Pluck ? 0.42f : lead == Bell ? 0.2f : lead == Flute ? 0.2f : 0.24f;
            piece.Play(lead, {.at = at,
                              .length = lead == Pluck || lead == Bell ? length + 0.8f : length * 1.15f,
                              .pitch = tone(step),
                              .loudness = loudness,
                              .attack = lead == Strings ? 0.06f : 0.015f,
                              .fall = lead == Pluck || lead == Bell ? 1.6f : 0.5f});
            if (isRich && thought.lengths[i] > 1)
                piece.Play(
                    style.lead,
                    {.at = at, .length = length, .pitch = tone(step - 2), .loudness = loudness * 0.45f, .attack = 0.03f, .fall = 0.6f});
            // Goes by the written length, not the longer one that was played, so notes overlap
            // without shifting the beat.
            at += length;
        }

        // A carpet, the bass, and what keeps the time.
        for (int third : {0, 2, 4})
            piece.Play(Strings, {.at = start,
                                 .length = bar * 1.15f,
                                 .pitch = tone(chord + third),
                                 .loudness = isBattle ? 0.05f : 0.045f,
                                 .attack = 0.25f,
                                 .fall = 0.4f});
        const Groove& groove = style.groove;
        for (size_t i = 0; i < groove.kick.size(); ++i) {
            const float moment = start + float(i) * sixteenth;
            // Late in the last bar of each eight the bass goes four steps up, to the fifth of the
            // chord. In March that is the hit at 12; the one at 8 is still the root.
            const int walk = isLast && i > groove.kick.size() / 2 ? 4 : 0;
            Drum(piece, moment, groove.bass[i], Bass,
                 {.length = sixteenth * (isBattle ? 1.9f : 5),
                  .pitch = tone(chord + walk - 7),
                  .loudness = 0.24f,
                  .attack = 0.008f,
                  .fall = 0.8f});
            if (groove.chords[i] != '.') {
                // A plucked chord outside battles sounds one tone per hit, by its place in the
                // half bar: parts 0, 1, 2, 2 add 0, 2, 4, 4 steps. The hits of Walk at 2, 6, 10
                // and 14 so add 2, 4, 2, 4.
                const int part = int(i / 2) % 4 == 3 ? 2 : int(i / 2) % 4;
                const int high = style.chords == Pluck && !isBattle ? 2 * part : 0;  // broken, or all at once
                for (int third : {0, 2, 4}) {
                    if (style.chords == Pluck && !isBattle && third != 0) continue;
                    Drum(piece, moment, groove.chords[i], style.chords,
                         {.length = style.chords == Pluck ? 1.2f : sixteenth * 2,
                          .pitch = tone(chord + third + high + (style.chords == Pluck ? 7 : 0)),
                          .loudness = style.chords == Pluck ? 0.2f : 0.09f,
                          .attack = 0.008f,
                          .fall = 1});
                }
            }
            // Bass and chords stand above this line and go on in the thin bars; kick, snare and
            // hat stand below it and pause.
            if (isThin) continue;
            Drum(piece, moment, groove.kick[i], Sine,
                 {.length = 0.22f, .pitch = isBattle ? 150.f : 110.f, .loudness = isBattle ? 0.45f : 0.3f, .to = 42, .attack = 0.002f});
            Drum(piece, moment, groove.snare[i], Noise,
                 {.length = isBattle ? 0.16f : 0.09f, .pitch = 1900, .loudness = isBattle ? 0.2f : 0.1f, .attack = 0.002f, .width = 0.8f});
            Drum(piece, moment, groove.hat[i], Noise,
                 {.length = 0.05f, .pitch = 6500, .loudness = isBattle ? 0.14f : 0.09f, .attack = 0.002f, .width = 0.7f});
        }
        if (number % 8 == 0)
            piece.Play(Noise, {.at = start,
                               .length = 1.4f,
                               .pitch = 5200,
                               .loudness = isBattle ? 0.1f : 0.03f,
                               .attack = 0.004f,
                               .width = 0.9f,
                               .fall = 3});
        // Six falling drums fill the last six sixteenths before the next eight bars, from 210 in
        // steps of 18 down to 120.
        if (isLast && isBattle)
            for (int i = 0; i < 6; ++i)
                piece.Play(Sine, {.at = start + bar - float(6 - i) * sixteenth,
                                  .length = 0.2f,
                                  .pitch = 210 - float(i) * 18,
                                  .loudness = 0.4f,
                                  .to = 70,
                                  .attack = 0.002f});
    }
    piece.Echo(isBattle ? 0.25f : 0.6f, isBattle ? 0.18f : 0.3f);
    return piece;
}

}  // namespace Orvane::Synth
