// The short sounds. The first recipe whose word stands in a cue's name makes it; a name without one stops the build.
#include "Synth.h"

namespace Orvane::Synth {
namespace {

using enum Timbre;

// One sound within a cue. The helpers below make the common kinds. A recipe writes a layer out in
// braces when no helper fits: for Voice, Flute and Strings, and for Brass that slides, since Horn
// holds its pitch.
struct Layer {
    // Must stay the first member, as the helpers and the table fill a layer by position and
    // MakeEffect takes it apart in the same order.
    Timbre timbre;
    // Times in it are seconds, with at counted from the start of the cue and not from the layer
    // before. The fields are named where a note is written, and C++ wants them in the order of
    // their declaration: at, length, pitch, loudness, to, attack, width, fall. What a recipe
    // leaves out keeps the default of Note. In this table only Noise and Voice are given a width.
    Note note;
};
// Everything needed to make one cue, as plain data. Recipes are filled by position: word, seconds,
// room, then the layers. A new member in the middle would shift the numbers of every row, and as
// seconds and room are both floats, swapping them would still compile.
struct Recipe {
    // Looked for anywhere in the name, and upper and lower case count. That is why some words lack
    // their first letter: eward is found in both Reward and reward, and uccess in both Success and
    // success. Defeat and defeat stand in the table twice for the same reason. The view points to
    // a string literal, which lives as long as the program.
    std::string_view word;
    // How long the cue lasts without its echo, for which MakeEffect adds time of its own. It isn't
    // worked out from the layers, so a layer that is moved later or made longer may need a larger
    // number here. StoryKnock starts its last knock at 0.4 and lets it last 0.1, within 0.9
    // seconds.
    float seconds;
    // Used twice: it is handed to Echo, and half of it is added to the length in seconds. The
    // table goes from 0 to 0.9. With 0, as for Land, Jump and cursormove, the cue gets neither
    // echo nor extra time.
    float room;  // how large the place sounds
    // Their times decide when they sound, not their places in the list. StoryKnock lists three
    // thuds and then three bits of noise, and both groups start at 0, 0.2 and 0.4, so each knock
    // is made of one thud and one noise. Layers with the same start make a chord or a single
    // richer blow; starts a few hundredths apart make a run.
    std::vector<Layer> layers;
};

// Pitches of the tempered scale in Hz, with A4 at 440. An octave doubles the number, so the
// recipes reach notes without a name by arithmetic: A4 / 2 is 220, D4 * 2 is the D above it at
// 587.4, and B5 * 2 is 1975.6. C4 * 1.5f is a fifth higher, 392.4, next to G5 / 2 at 392. Pitches
// that belong to no tune stand in the table as bare numbers.
constexpr float E5 = 659.3f, G5 = 784, A5 = 880, B5 = 987.8f, C6 = 1046.5f, D6 = 1174.7f, E6 = 1318.5f, G6 = 1568, C7 = 2093, C5 = 523.3f,
                A4 = 440, F4 = 349.2f, D4 = 293.7f, C4 = 261.6f;

// Noise whose pitch slides between two values: upwards for swings and gathering spells, downwards
// for most blows. SwingHeavy has Air(0, 0.42f, 240, 900, 1.0f, 0.35f, 0.12f): 0.42 seconds from
// 240 to 900, loudness 1, width 0.35, attack 0.12 and the usual fall of 2. The length comes second
// here but last in Thud, and the compiler can't notice a mix-up, as all are floats. To set the
// attack one must also write the width, and to set the fall, both.
Layer Air(float at, float length, float from, float to, float loudness, float width = 0.5f, float attack = 0.005f, float fall = 2) {
    // The slide starts at pitch and ends at to. The attack should be judged against the length:
    // the default of 0.005 strikes at once, while RushLaw takes 3.2 of its 4 seconds to swell,
    // which puts its height near the end.
    return {Noise,
            {.at = at, .length = length, .pitch = from, .loudness = loudness, .to = to, .attack = attack, .width = width, .fall = fall}};
}
// A low tone that drops, as in most blows and steps: HitEarth goes from 120 to 32 in half a
// second. With to above from the same helper makes bubbles and drops of water, as in StorySplash,
// where 500 rises to 1100 in 0.09 seconds. The length is the last argument, and without it the
// thud lasts a quarter of a second.
Layer Thud(float at, float from, float to, float loudness, float length = 0.25f) {
    // The attack is fixed at 2 milliseconds, so a thud can't fade in, however long it is. A tone
    // that should swell has to be written out as a layer of its own.
    return {Sine, {.at = at, .length = length, .pitch = from, .loudness = loudness, .to = to, .attack = 0.002f, .fall = 2}};
}
// A bell that keeps its pitch. After the pitch comes the loudness and only then the length, the
// other way round from Horn: Ring(0, A5, 0.2f, 1) is soft and lasts a second. Tunes are made by
// several rings with later starts: open plays E5 and then B5, close plays B5 and then E5.
Layer Ring(float at, float pitch, float loudness, float length = 0.7f) {
    // No to is given, so the note keeps the default that Note has for it. The same holds for Horn
    // and Harp. Of the four struck or blown helpers this one has the largest fall, 3, against 2
    // for Thud, 1.2 for Harp and 0.7 for Horn.
    return {Bell, {.at = at, .length = length, .pitch = pitch, .loudness = loudness, .attack = 0.002f, .fall = 3}};
}
Layer Horn(float at, float pitch, float length, float loudness = 0.35f) {
    // The attack of 20 milliseconds is ten times that of Ring. In the shortest notes of the table,
    // 0.12 seconds, it takes a sixth of the note, so still shorter ones would hardly reach their
    // loudness.
    return {Brass, {.at = at, .length = length, .pitch = pitch, .loudness = loudness, .attack = 0.02f, .fall = 0.7f}};
}
// A plucked string. Both defaults suit a run, so most recipes give only start and pitch.
// LuckyChance starts seven of them 0.06 seconds apart, and as each lasts 0.9 seconds, the first
// still sounds when the last begins and the run becomes a chord. To shorten one, the loudness must
// be written too, as in SE_Arrow: Harp(0, 196, 0.5f, 0.16f).
Layer Harp(float at, float pitch, float loudness = 0.5f, float length = 0.9f) {
    // One millisecond is the shortest attack among the helpers, for the snap of the string.
    return {Pluck, {.at = at, .length = length, .pitch = pitch, .loudness = loudness, .attack = 0.001f, .fall = 1.2f}};
}

// The table is built on the first call and kept until the program ends, so the reference stays
// good and later calls cost nothing. The order of the rows is part of their meaning, for
// MakeEffect stops at the first word it finds. A longer word must stand before a shorter one
// inside it: HitFire before Hit, RareDrop before Drop, popup before up, ResultDefeat before both
// Result and Defeat. A new short word near the top can take cues away from rows below it without
// any error.
const std::vector<Recipe>& Recipes() {
    // clang-format off
    static const std::vector<Recipe> recipes{
        // Of stories.
        {"StoryRumble", 2.6f, 0.5f, {Thud(0, 58, 34, 1.3f, 2.4f), Air(0, 2.4f, 90, 220, 1.0f, 0.6f, 0.9f, 1), Air(0.7f, 0.1f, 1100, 500, 0.3f), Air(1.1f, 0.1f, 900, 400, 0.3f), Air(1.6f, 0.12f, 1000, 400, 0.2f)}},
        {"StoryGrowl", 1.3f, 0.3f, {{Voice, {.length = 1.2f, .pitch = 78, .loudness = 1.0f, .to = 58, .attack = 0.25f, .width = 0.2f, .fall = 0.8f}}, Air(0, 1.1f, 240, 160, 0.6f, 0.4f, 0.3f, 1)}},
        {"StoryFootfalls", 1.5f, 0.2f, {Thud(0, 130, 55, 0.7f, 0.12f), Air(0, 0.1f, 900, 300, 0.3f, 0.8f), Thud(0.42f, 120, 50, 0.8f, 0.12f), Air(0.42f, 0.1f, 800, 300, 0.3f, 0.8f), Thud(0.84f, 130, 55, 0.9f, 0.12f), Air(0.84f, 0.1f, 900, 300, 0.4f, 0.8f)}},
        {"StoryKnock", 0.9f, 0.2f, {Thud(0, 260, 120, 1.0f, 0.08f), Thud(0.2f, 260, 120, 1.0f, 0.08f), Thud(0.4f, 270, 120, 1.1f, 0.1f), Air(0, 0.03f, 1800, 900, 0.4f, 0.7f), Air(0.2f, 0.03f, 1800, 900, 0.4f, 0.7f), Air(0.4f, 0.03f, 1800, 900, 0.4f, 0.7f)}},
        {"StoryPaper", 0.7f, 0.1f, {Air(0, 0.16f, 2400, 5200, 0.5f, 0.7f, 0.05f), Air(0.2f, 0.1f, 3600, 1800, 0.4f, 0.7f, 0.01f), Air(0.36f, 0.22f, 1900, 4600, 0.4f, 0.7f, 0.08f)}},
        {"StoryLamp", 1.8f, 0.6f, {Air(0, 0.25f, 1400, 4200, 0.5f, 0.7f, 0.02f), Air(0.18f, 1.2f, 260, 700, 0.5f, 0.6f, 0.2f), Ring(0.3f, E5, 0.14f, 1.2f), Ring(0.42f, B5, 0.14f, 1.2f), Ring(0.54f, E6, 0.12f, 1.2f)}},
        {"StoryGoesOut", 1.4f, 0.6f, {Air(0, 0.9f, 2600, 500, 0.5f, 0.5f, 0.02f), Ring(0.1f, E5, 0.12f, 0.9f), Ring(0.3f, C5, 0.12f, 1.0f)}},
        {"StorySplash", 1.1f, 0.3f, {Air(0, 0.5f, 2200, 800, 0.9f, 0.8f, 0.01f), Thud(0, 300, 120, 0.6f, 0.12f), Thud(0.12f, 500, 1100, 0.25f, 0.09f), Thud(0.26f, 620, 1500, 0.2f, 0.08f), Thud(0.4f, 480, 1250, 0.16f, 0.09f)}},
        {"StoryCoins", 0.9f, 0.2f, {Ring(0, 3100, 0.2f, 0.2f), Ring(0.07f, 3700, 0.2f, 0.2f), Ring(0.15f, 2900, 0.2f, 0.25f), Ring(0.26f, 3400, 0.14f, 0.3f)}},
        {"StoryBell", 3.0f, 0.8f, {Ring(0, 196, 0.7f, 2.8f), Ring(0, 392, 0.3f, 2.2f), Ring(0.01f, 587, 0.18f, 1.6f)}},
        // Weapons on their way, and what they meet.
        {"SwingHeavy", 0.5f, 0.1f, {Air(0, 0.42f, 240, 900, 1.0f, 0.35f, 0.12f), Air(0.05f, 0.3f, 700, 1800, 0.35f, 0.4f, 0.1f)}},
        {"Swing", 0.3f, 0.1f, {Air(0, 0.22f, 700, 3200, 0.8f, 0.3f, 0.06f), Air(0.02f, 0.16f, 3000, 6000, 0.3f, 0.3f, 0.05f)}},
        {"Thrust", 0.28f, 0.1f, {Air(0, 0.16f, 1400, 5200, 0.8f, 0.22f, 0.03f), Ring(0.03f, 3200, 0.05f, 0.2f)}},
        {"Fan", 0.45f, 0.2f, {Air(0, 0.16f, 1200, 3800, 0.5f, 0.3f, 0.05f), Air(0.12f, 0.2f, 1500, 5000, 0.5f, 0.3f, 0.06f), Ring(0.1f, E6, 0.08f, 0.3f)}},
        {"BowDraw", 0.4f, 0, {Air(0, 0.34f, 300, 700, 0.25f, 0.15f, 0.1f, 0.5f), Air(0.05f, 0.2f, 900, 1300, 0.12f, 0.1f, 0.05f)}},
        {"SE_Arrow", 0.45f, 0.1f, {Thud(0, 320, 90, 0.6f, 0.09f), Harp(0, 196, 0.5f, 0.16f), Air(0.01f, 0.34f, 5200, 1800, 0.5f, 0.2f, 0.02f)}},
        {"Page", 0.35f, 0.1f, {Air(0, 0.14f, 2400, 5200, 0.5f, 0.7f, 0.05f), Air(0.12f, 0.12f, 3600, 1800, 0.4f, 0.7f, 0.01f)}},
        {"HitFire", 0.9f, 0.3f, {Thud(0, 180, 45, 0.9f), Air(0, 0.3f, 900, 300, 0.9f, 0.9f), Air(0.04f, 0.75f, 500, 1700, 0.5f, 0.8f, 0.03f), Air(0.1f, 0.5f, 3800, 2600, 0.16f, 0.9f)}},
        {"HitWater", 0.9f, 0.3f, {Thud(0, 260, 110, 0.6f), Air(0, 0.25f, 2600, 900, 0.7f, 0.7f), Thud(0.05f, 500, 1100, 0.25f, 0.09f), Thud(0.14f, 620, 1500, 0.2f, 0.08f), Thud(0.22f, 480, 1250, 0.16f, 0.09f), Air(0.1f, 0.6f, 1800, 3600, 0.25f, 0.6f, 0.05f)}},
        {"HitAir", 0.8f, 0.3f, {Air(0, 0.5f, 900, 4400, 0.8f, 0.16f, 0.02f), Air(0.05f, 0.6f, 2600, 1100, 0.6f, 0.2f, 0.05f), Ring(0, 1760, 0.12f, 0.4f), Thud(0, 220, 90, 0.5f, 0.12f)}},
        {"HitEarth", 1.0f, 0.2f, {Thud(0, 120, 32, 1.2f, 0.5f), Air(0, 0.18f, 500, 160, 1.0f, 0.8f), Air(0.1f, 0.1f, 1400, 700, 0.5f, 0.5f), Air(0.19f, 0.08f, 1000, 600, 0.4f, 0.5f), Air(0.3f, 0.1f, 1200, 500, 0.3f, 0.5f), Thud(0.12f, 90, 40, 0.5f, 0.3f)}},
        {"HitHeavy", 0.7f, 0.2f, {Thud(0, 150, 38, 1.2f, 0.4f), Air(0, 0.12f, 1800, 300, 1.0f, 0.9f), Air(0.02f, 0.4f, 320, 120, 0.5f, 0.7f)}},
        {"Hit", 0.4f, 0.15f, {Thud(0, 240, 60, 0.9f, 0.18f), Air(0, 0.09f, 3000, 800, 0.9f, 0.9f), Air(0.01f, 0.2f, 900, 300, 0.4f, 0.6f)}},
        {"Critical", 0.9f, 0.4f, {Thud(0, 300, 40, 1.2f, 0.4f), Air(0, 0.14f, 5000, 900, 1.0f, 0.9f), Ring(0, E6, 0.28f), Ring(0.03f, B5 * 2, 0.22f), Ring(0.06f, 3520, 0.12f)}},
        {"Core", 0.9f, 0.5f, {Ring(0, 740, 0.4f), Ring(0.01f, 1108, 0.3f), Thud(0, 130, 50, 0.9f, 0.3f), Air(0, 0.2f, 4200, 1200, 0.6f, 0.6f)}},
        {"SE_Miss", 0.35f, 0.1f, {Air(0, 0.28f, 3800, 700, 0.4f, 0.25f, 0.05f)}},
        {"Guard", 0.6f, 0.2f, {Ring(0, 587, 0.4f, 0.5f), Ring(0.005f, 1480, 0.25f, 0.35f), Thud(0, 200, 110, 0.6f, 0.12f), Air(0, 0.06f, 4200, 2000, 0.6f, 0.8f)}},
        {"PartBroken", 1.5f, 0.3f, {Thud(0, 100, 28, 1.3f, 0.8f), Air(0, 0.2f, 2600, 400, 1.0f, 0.9f), Air(0.1f, 0.12f, 1500, 700, 0.7f, 0.5f), Air(0.24f, 0.12f, 1200, 500, 0.6f, 0.5f), Air(0.4f, 0.14f, 900, 400, 0.5f, 0.5f), Air(0.6f, 0.2f, 700, 300, 0.4f, 0.5f), Thud(0.4f, 80, 40, 0.6f, 0.3f)}},
        {"Step", 0.5f, 0.2f, {Thud(0, 75, 28, 1.4f, 0.42f), Air(0, 0.16f, 300, 120, 0.7f, 0.7f)}},
        {"Land", 0.3f, 0, {Thud(0, 150, 60, 0.8f, 0.14f), Air(0, 0.16f, 900, 300, 0.4f, 0.8f)}},
        {"Jump", 0.3f, 0, {Air(0, 0.2f, 500, 1700, 0.4f, 0.3f, 0.04f), Thud(0, 180, 380, 0.25f, 0.12f)}},
        {"Fall", 0.7f, 0.1f, {Thud(0.05f, 130, 40, 1.0f, 0.3f), Air(0.05f, 0.3f, 700, 200, 0.6f, 0.8f), Thud(0.28f, 110, 45, 0.5f, 0.2f)}},
        {"Roar", 1.8f, 0.6f, {{Voice, {.length = 1.6f, .pitch = 62, .loudness = 1.5f, .to = 44, .attack = 0.15f, .width = 0.9f, .fall = 0.7f}}, {Voice, {.length = 1.5f, .pitch = 93, .loudness = 1.0f, .to = 60, .attack = 0.1f, .width = 0.7f, .fall = 0.7f}}, Air(0, 1.5f, 260, 480, 0.9f, 0.5f, 0.2f, 1), Thud(0, 50, 30, 0.8f, 1.4f)}},
        // Spells: gathered, then let go.
        {"CastFire", 1.2f, 0.3f, {Air(0, 1.0f, 200, 1300, 0.7f, 0.6f, 0.5f, 0.6f), Air(0.4f, 0.7f, 600, 2600, 0.4f, 0.5f, 0.3f), Thud(0, 55, 120, 0.4f, 1)}},
        {"CastWater", 1.2f, 0.5f, {Ring(0, C5, 0.16f), Ring(0.14f, G5, 0.16f), Ring(0.28f, C6, 0.16f), Thud(0.1f, 400, 900, 0.18f, 0.1f), Thud(0.3f, 520, 1200, 0.18f, 0.1f), Thud(0.46f, 600, 1400, 0.16f, 0.1f), Air(0, 1.0f, 1200, 2400, 0.2f, 0.3f, 0.4f)}},
        {"CastAir", 1.2f, 0.5f, {Air(0, 1.1f, 500, 2600, 0.6f, 0.12f, 0.5f, 0.7f), Air(0.1f, 1.0f, 1500, 700, 0.35f, 0.14f, 0.4f), {Flute, {.at = 0.2f, .length = 0.8f, .pitch = A5, .loudness = 0.12f, .to = E6, .attack = 0.2f}}}},
        {"CastEarth", 1.2f, 0.2f, {Thud(0, 34, 60, 1.0f, 1.1f), Air(0, 1.0f, 110, 300, 0.8f, 0.6f, 0.4f, 0.6f), Air(0.3f, 0.1f, 900, 500, 0.3f), Air(0.5f, 0.1f, 1000, 500, 0.3f), Air(0.66f, 0.1f, 1100, 500, 0.3f)}},
        {"Cast", 1.0f, 0.5f, {Ring(0, A5, 0.14f), Ring(0.1f, E6, 0.14f), Air(0, 0.8f, 700, 3000, 0.35f, 0.25f, 0.4f), Harp(0, A4, 0.3f)}},
        {"BlastFire", 2.2f, 0.6f, {Thud(0, 110, 24, 1.5f, 1.4f), Air(0, 0.5f, 2600, 300, 1.2f, 0.9f), Air(0.1f, 1.9f, 340, 1200, 0.9f, 0.8f, 0.1f, 1.2f), Air(0.5f, 1.2f, 3800, 2000, 0.2f, 0.9f, 0.1f), Horn(0, 110, 1.2f, 0.3f), Horn(0, 165, 1.2f, 0.25f)}},
        {"BlastWater", 2.2f, 0.7f, {Thud(0, 150, 40, 1.2f, 1), Air(0, 2.0f, 400, 2400, 1.0f, 0.7f, 0.3f, 1), Air(0.3f, 1.6f, 3200, 900, 0.6f, 0.6f, 0.2f), Ring(0, C5, 0.2f, 1.4f), Ring(0.1f, G5, 0.2f, 1.4f), Ring(0.2f, E6, 0.18f, 1.4f)}},
        {"BlastAir", 2.2f, 0.8f, {Air(0, 2.0f, 300, 4200, 1.1f, 0.14f, 0.5f, 0.9f), Air(0.2f, 1.8f, 2400, 600, 0.8f, 0.16f, 0.3f), {Flute, {.length = 1.6f, .pitch = A5, .loudness = 0.25f, .to = A5 * 2, .attack = 0.3f}}, Thud(0.3f, 160, 50, 0.9f, 0.6f)}},
        {"BlastEarth", 2.2f, 0.4f, {Thud(0, 80, 20, 1.8f, 1.8f), Air(0, 0.3f, 900, 120, 1.3f, 0.9f), Air(0.2f, 1.7f, 160, 90, 1.0f, 0.7f, 0.05f, 1.2f), Air(0.3f, 0.16f, 1300, 500, 0.6f), Air(0.55f, 0.16f, 1000, 400, 0.6f), Air(0.85f, 0.2f, 800, 300, 0.5f), Horn(0, 82, 1.4f, 0.4f)}},
        {"CutIn", 0.9f, 0.4f, {Air(0, 0.5f, 500, 5000, 0.9f, 0.3f, 0.2f, 1), Thud(0.24f, 190, 45, 1.0f, 0.3f), Ring(0.24f, E6, 0.2f), Horn(0.24f, 330, 0.4f, 0.3f), Horn(0.24f, 494, 0.4f, 0.3f)}},
        {"RushCall", 1.1f, 0.5f, {Horn(0, A4, 0.16f, 0.4f), Horn(0, E5, 0.16f, 0.35f), Horn(0.14f, A5, 0.7f, 0.45f), Horn(0.14f, E5, 0.7f, 0.4f), Thud(0.14f, 170, 40, 1.1f, 0.4f), Air(0, 0.4f, 900, 5200, 0.6f, 0.3f, 0.15f, 1)}},
        // These grow until the last blow.
        {"RushLaw", 4.2f, 0.6f, {Air(0, 4.0f, 300, 3800, 0.8f, 0.3f, 3.2f, 0.6f), {Strings, {.length = 4.0f, .pitch = A4, .loudness = 0.4f, .to = A5, .attack = 3, .fall = 0.6f}}, {Strings, {.length = 4.0f, .pitch = 277, .loudness = 0.3f, .to = 554, .attack = 3, .fall = 0.6f}}, Ring(0.8f, A5, 0.12f), Ring(1.6f, C6, 0.14f), Ring(2.4f, E6, 0.16f)}},
        {"RushChaos", 4.2f, 0.5f, {Air(0, 4.0f, 120, 1500, 1.0f, 0.7f, 3.2f, 0.6f), {Brass, {.length = 4.0f, .pitch = 73, .loudness = 0.5f, .to = 147, .attack = 3, .fall = 0.6f}}, {Strings, {.length = 4.0f, .pitch = 110, .loudness = 0.4f, .to = 233, .attack = 3, .fall = 0.6f}}, Thud(0.8f, 90, 40, 0.6f), Thud(1.6f, 100, 40, 0.8f), Thud(2.4f, 110, 40, 1.0f)}},
        {"RushFinish", 2.6f, 0.8f, {Thud(0, 130, 20, 1.9f, 1.7f), Air(0, 0.4f, 5200, 400, 1.3f, 0.9f), Air(0.05f, 2.2f, 1800, 200, 1.0f, 0.8f, 0.02f, 1.4f), Horn(0, 110, 1.4f, 0.45f), Horn(0, 220, 1.4f, 0.4f), Horn(0, 330, 1.4f, 0.35f), Ring(0, A5, 0.3f, 1.6f), Ring(0.04f, E6, 0.24f, 1.6f)}},
        {"Wipe", 0.7f, 0.2f, {Air(0, 0.6f, 300, 2600, 0.6f, 0.35f, 0.25f, 1)}},
        {"SE_Appear", 0.9f, 0.5f, {Harp(0, C5), Harp(0.06f, G5), Harp(0.12f, C6), Ring(0.18f, E6, 0.14f), Air(0, 0.5f, 800, 3000, 0.25f, 0.25f, 0.2f)}},
        // What befalls somebody.
        {"Flame", 0.9f, 0.2f, {Air(0, 0.8f, 300, 1500, 0.9f, 0.7f, 0.1f), Air(0.1f, 0.6f, 3200, 2200, 0.2f, 0.9f), Thud(0, 120, 50, 0.4f)}},
        {"Frostbite", 0.9f, 0.5f, {Ring(0, 2093, 0.16f), Ring(0.05f, 2637, 0.14f), Ring(0.1f, 3136, 0.12f), Air(0, 0.3f, 6000, 3500, 0.4f, 0.4f), Air(0.08f, 0.05f, 5200, 5200, 0.5f), Air(0.17f, 0.05f, 4600, 4600, 0.4f)}},
        {"Paralysis", 0.7f, 0.1f, {Air(0, 0.06f, 4000, 2000, 0.8f, 0.9f), Air(0.1f, 0.05f, 5000, 2500, 0.7f, 0.9f), Air(0.18f, 0.06f, 4200, 2200, 0.7f, 0.9f), Air(0.3f, 0.05f, 5600, 2200, 0.5f, 0.9f), {Brass, {.length = 0.5f, .pitch = 110, .loudness = 0.4f, .to = 104}}}},
        {"Dizziness", 0.9f, 0.2f, {{Flute, {.length = 0.3f, .pitch = A5, .loudness = 0.3f, .to = 660}}, {Flute, {.at = 0.22f, .length = 0.3f, .pitch = 740, .loudness = 0.3f, .to = 554}}, {Flute, {.at = 0.44f, .length = 0.36f, .pitch = 622, .loudness = 0.3f, .to = 440}}}},
        {"Poison", 0.9f, 0.2f, {Thud(0, 180, 420, 0.4f, 0.12f), Thud(0.16f, 150, 360, 0.4f, 0.12f), Thud(0.3f, 200, 500, 0.4f, 0.1f), Thud(0.45f, 130, 300, 0.4f, 0.16f), Air(0, 0.7f, 400, 240, 0.25f, 0.5f, 0.1f)}},
        {"Sleepiness", 1.1f, 0.4f, {Ring(0, G5, 0.2f, 0.8f), Ring(0.2f, E5, 0.2f, 0.8f), Ring(0.4f, C5, 0.22f, 0.8f)}},
        {"ElementBlock", 0.7f, 0.2f, {Ring(0, 415, 0.3f, 0.4f), Ring(0.1f, 311, 0.35f, 0.5f), Air(0.1f, 0.08f, 2500, 1200, 0.6f)}},
        {"FatalWound", 1.0f, 0.4f, {Thud(0, 200, 30, 1.3f, 0.6f), Air(0, 0.2f, 3600, 500, 1.0f, 0.8f), Horn(0.02f, 147, 0.7f, 0.35f), Horn(0.02f, 156, 0.7f, 0.35f)}},
        {"ActionCancel", 0.5f, 0.1f, {Ring(0, F4, 0.3f, 0.3f), Ring(0.1f, D4, 0.35f, 0.35f)}},
        {"Debuff", 0.8f, 0.3f, {{Strings, {.length = 0.6f, .pitch = A4, .loudness = 0.4f, .to = 247, .attack = 0.03f}}, Ring(0, 466, 0.2f), Ring(0.14f, 370, 0.2f), Ring(0.28f, 277, 0.22f)}},
        {"Buff", 0.8f, 0.4f, {Harp(0, C5), Harp(0.07f, E5), Harp(0.14f, G5), Ring(0.21f, C6, 0.2f), Air(0, 0.5f, 900, 3400, 0.2f, 0.25f, 0.2f)}},
        {"Heal", 1.2f, 0.6f, {Ring(0, E5, 0.18f, 0.9f), Ring(0.1f, G5, 0.18f, 0.9f), Ring(0.2f, C6, 0.18f, 0.9f), Ring(0.3f, E6, 0.16f, 0.8f), {Flute, {.length = 1.0f, .pitch = C5, .loudness = 0.14f, .attack = 0.3f}}}},
        {"Voltage", 0.9f, 0.4f, {Horn(0, C5, 0.2f), Horn(0.16f, E5, 0.2f), Horn(0.32f, G5, 0.5f), Air(0, 0.6f, 600, 3600, 0.3f, 0.3f, 0.3f)}},
        {"OnGLineOver", 1.0f, 0.4f, {Thud(0, 140, 36, 1.1f, 0.5f), Ring(0, 932, 0.3f), Ring(0.02f, 1397, 0.2f), Air(0, 0.3f, 3000, 700, 0.7f, 0.7f)}},
        {"SoulSymbol", 1.2f, 0.6f, {Ring(0, A5, 0.2f, 1), Ring(0.08f, C6, 0.2f, 1), Ring(0.16f, E6, 0.2f, 1), Harp(0, A4, 0.4f), {Strings, {.length = 1.0f, .pitch = A4, .loudness = 0.16f, .attack = 0.3f}}}},
        {"RareDrop", 1.1f, 0.5f, {Ring(0, G5, 0.2f), Ring(0.08f, B5, 0.2f), Ring(0.16f, D6, 0.2f), Ring(0.24f, G6, 0.26f, 0.9f)}},
        {"Drop", 0.4f, 0.2f, {Ring(0, D6, 0.24f, 0.25f), Ring(0.07f, G6, 0.2f, 0.3f)}},
        // The course of a battle.
        {"TurnStart", 0.7f, 0.3f, {Thud(0, 130, 60, 0.7f), Harp(0, A4), Harp(0.08f, E5)}},
        {"CommandSelection", 0.25f, 0.1f, {Ring(0, B5, 0.2f, 0.2f)}},
        {"CommandDetermination", 0.5f, 0.2f, {Ring(0, E5, 0.22f, 0.3f), Ring(0.06f, B5, 0.24f, 0.4f), Thud(0, 200, 100, 0.3f, 0.1f)}},
        {"ElementBlastUnlock", 1.2f, 0.5f, {Harp(0, A4), Harp(0.06f, C5), Harp(0.12f, E5), Ring(0.18f, A5, 0.25f), Ring(0.24f, E6, 0.25f, 0.9f), Air(0, 0.8f, 500, 4000, 0.4f, 0.25f, 0.5f)}},
        {"SkillUnlock", 0.6f, 0.3f, {Ring(0, G5, 0.2f, 0.3f), Ring(0.08f, D6, 0.22f, 0.45f)}},
        {"ReverseRush", 1.3f, 0.5f, {Horn(0, A4, 0.24f), Horn(0.16f, C5, 0.24f), Horn(0.32f, E5, 0.24f), Horn(0.48f, A5, 0.7f), Thud(0.48f, 160, 50, 0.8f, 0.4f)}},
        {"ElementGain", 0.35f, 0.2f, {Ring(0, A5, 0.16f, 0.25f), Ring(0.05f, D6, 0.14f, 0.25f)}},
        {"Lose", 1.8f, 0.5f, {{Strings, {.length = 0.5f, .pitch = A4, .loudness = 0.5f, .attack = 0.04f}}, {Strings, {.at = 0.4f, .length = 0.5f, .pitch = E5 / 2, .loudness = 0.5f, .attack = 0.04f}}, {Strings, {.at = 0.8f, .length = 0.9f, .pitch = A4 / 2, .loudness = 0.6f, .attack = 0.05f}}, Thud(0.8f, 90, 40, 0.6f, 0.6f)}},
        {"Retreat", 0.9f, 0.3f, {Horn(0, E5, 0.2f), Horn(0.18f, C5, 0.2f), Horn(0.36f, A4, 0.4f)}},
        {"Draw", 1.2f, 0.4f, {Horn(0, C5, 0.3f), Horn(0.25f, C5, 0.6f), Ring(0.25f, G5, 0.2f)}},
        {"Victory", 1.8f, 0.4f, {Horn(0, C5, 0.16f), Horn(0.13f, C5, 0.16f), Horn(0.26f, C5, 0.16f), Horn(0.39f, E5, 0.3f), Horn(0.65f, G5, 1.0f), Horn(0.65f, C5, 1.0f), Ring(0.65f, C6, 0.25f, 1), Thud(0.65f, 130, 60, 0.6f, 0.4f)}},
        {"Win", 1.6f, 0.4f, {Horn(0, G5 / 2, 0.15f), Horn(0.12f, C5, 0.15f), Horn(0.24f, E5, 0.15f), Horn(0.36f, G5, 0.9f), Horn(0.36f, E5, 0.9f), Ring(0.36f, C6, 0.2f, 0.9f)}},
        // Menus.
        {"error", 0.4f, 0, {Ring(0, 370, 0.3f, 0.18f), Ring(0.1f, 277, 0.34f, 0.25f)}},
        {"close", 0.3f, 0.1f, {Ring(0, B5, 0.4f, 0.15f), Ring(0.05f, E5, 0.44f, 0.2f), Air(0, 0.12f, 1800, 700, 0.15f, 0.4f, 0.02f)}},
        {"Leave", 0.35f, 0.1f, {Ring(0, B5, 0.4f, 0.15f), Ring(0.06f, E5, 0.44f, 0.25f)}},
        {"open", 0.35f, 0.15f, {Ring(0, E5, 0.4f, 0.2f), Ring(0.05f, B5, 0.44f, 0.28f), Air(0, 0.14f, 700, 2200, 0.15f, 0.4f, 0.04f)}},
        {"popup", 0.35f, 0.15f, {Ring(0, G5, 0.4f, 0.2f), Ring(0.05f, C6, 0.44f, 0.28f)}},
        {"tamp", 0.5f, 0.1f, {Thud(0.06f, 170, 60, 1.0f, 0.16f), Air(0.06f, 0.08f, 1500, 500, 0.8f, 0.8f), Air(0, 0.07f, 900, 2200, 0.2f, 0.3f, 0.05f)}},
        {"uccess", 1.2f, 0.4f, {Harp(0, C5), Harp(0.08f, E5), Harp(0.16f, G5), Ring(0.24f, C6, 0.24f, 0.8f), Ring(0.32f, E6, 0.2f, 0.8f)}},
        {"eward", 1.2f, 0.4f, {Harp(0, G5 / 2), Harp(0.07f, C5), Harp(0.14f, E5), Harp(0.21f, G5), Ring(0.28f, C6, 0.24f, 0.8f)}},
        {"omplete", 1.4f, 0.4f, {Horn(0, C5, 0.14f, 0.25f), Horn(0.12f, E5, 0.14f, 0.25f), Horn(0.24f, G5, 0.7f, 0.25f), Ring(0.24f, C6, 0.24f, 1), Ring(0.34f, G6, 0.14f, 1)}},
        {"ResultPartyIn", 0.6f, 0.2f, {Air(0, 0.4f, 500, 2600, 0.6f, 0.3f, 0.14f, 1), Thud(0.26f, 170, 70, 0.7f, 0.2f)}},
        {"ResultDefeat", 0.7f, 0.2f, {Thud(0, 150, 44, 1.0f, 0.35f), Air(0, 0.14f, 2500, 500, 0.6f, 0.7f)}},
        {"ResultSurvivor", 0.6f, 0.3f, {Ring(0, G5, 0.24f, 0.3f), Ring(0.07f, C6, 0.24f, 0.4f)}},
        {"ResultElementCount", 0.3f, 0.1f, {Ring(0, C6, 0.26f, 0.25f)}},
        {"ResultTurnCount", 0.3f, 0.1f, {Ring(0, A5, 0.26f, 0.25f)}},
        {"ResultArrow", 0.5f, 0.2f, {Ring(0, E5, 0.2f, 0.2f), Ring(0.05f, A5, 0.2f, 0.2f), Ring(0.1f, E6, 0.22f, 0.35f)}},
        {"ResultFix", 0.8f, 0.2f, {Thud(0, 190, 60, 1.0f, 0.22f), Ring(0.02f, C6, 0.24f, 0.6f), Ring(0.02f, G5, 0.2f, 0.6f)}},
        {"Result", 1.2f, 0.4f, {Harp(0, D4 * 2), Harp(0.08f, G5), Ring(0.16f, B5, 0.24f, 0.8f), Ring(0.24f, D6, 0.2f, 0.8f)}},
        {"Get", 0.6f, 0.3f, {Ring(0, C6, 0.2f, 0.3f), Ring(0.07f, G6, 0.2f, 0.45f)}},
        {"LevelUp", 1.2f, 0.4f, {Harp(0, C5), Harp(0.06f, E5), Harp(0.12f, G5), Harp(0.18f, C6), Ring(0.26f, E6, 0.24f, 0.8f)}},
        {"up", 0.8f, 0.3f, {Harp(0, E5), Harp(0.06f, G5), Ring(0.12f, C6, 0.22f, 0.6f)}},
        {"Mrv", 1.6f, 0.5f, {Thud(0, 90, 30, 1.2f, 0.8f), Horn(0, 110, 1.2f, 0.4f), Horn(0, 165, 1.2f, 0.3f), Air(0, 0.8f, 300, 900, 0.5f, 0.5f, 0.3f)}},
        {"Morva", 1.6f, 0.5f, {Thud(0, 90, 30, 1.2f, 0.8f), Horn(0, 110, 1.2f, 0.4f), Horn(0, 165, 1.2f, 0.3f), Air(0, 0.8f, 300, 900, 0.5f, 0.5f, 0.3f)}},
        {"VG_Appear", 1.6f, 0.5f, {Thud(0, 90, 30, 1.2f, 0.8f), Horn(0, 110, 1.2f, 0.4f), Horn(0, 165, 1.2f, 0.3f), Air(0, 0.8f, 300, 900, 0.5f, 0.5f, 0.3f)}},
        {"SE_count", 0.07f, 0, {Ring(0, C7, 0.4f, 0.05f)}},  // again and again, until all is counted
        {"Defeat", 0.9f, 0.3f, {Thud(0, 150, 40, 1.0f, 0.4f), Ring(0, 440, 0.25f), Air(0, 0.2f, 2500, 500, 0.7f, 0.7f)}},
        {"defeat", 0.9f, 0.3f, {Thud(0, 150, 40, 1.0f, 0.4f), Ring(0, 440, 0.25f), Air(0, 0.2f, 2500, 500, 0.7f, 0.7f)}},
        {"Start", 1.0f, 0.4f, {Horn(0, G5 / 2, 0.16f), Horn(0.14f, C5, 0.6f), Horn(0.14f, E5, 0.6f), Thud(0.14f, 140, 60, 0.7f, 0.3f)}},
        // What the player makes, finds and loses.
        {"ButtonTap", 0.3f, 0.05f, {Thud(0, 460, 300, 1.1f, 0.06f), Ring(0.004f, A5, 1.3f, 0.24f), Air(0, 0.02f, 3200, 3200, 0.8f, 0.6f)}},
        {"cursormove", 0.2f, 0, {Thud(0, 620, 480, 0.9f, 0.05f), Ring(0, E6, 0.9f, 0.16f)}},
        {"TitleTap", 1.8f, 0.7f, {Harp(0, C5, 0.6f), Harp(0.05f, E5), Harp(0.1f, G5), Ring(0.15f, C6, 0.26f, 1.4f), Ring(0.22f, E6, 0.18f, 1.4f), Air(0, 0.9f, 600, 3600, 0.3f, 0.25f, 0.4f)}},
        {"partychange", 0.4f, 0.1f, {Air(0, 0.14f, 900, 2600, 0.5f, 0.4f, 0.04f), Thud(0.1f, 240, 130, 0.6f, 0.09f), Ring(0.1f, E5, 0.26f, 0.2f)}},
        {"mbonus", 2.2f, 0.7f, {Harp(0, C5), Harp(0.12f, G5), Harp(0.24f, E5), Harp(0.36f, C6), Ring(0.5f, E6, 0.22f, 1.2f), Ring(0.62f, G6, 0.18f, 1.4f), Ring(0.74f, C7, 0.12f, 1.4f)}},
        {"Openplace", 1.7f, 0.6f, {Air(0, 0.8f, 300, 2600, 0.5f, 0.3f, 0.4f, 1), Harp(0.2f, C5), Harp(0.28f, E5), Harp(0.36f, G5), Ring(0.44f, C6, 0.24f, 1), Ring(0.54f, G6, 0.14f, 1)}},
        {"SendChat", 0.32f, 0.1f, {Air(0, 0.18f, 900, 4200, 0.4f, 0.25f, 0.06f, 1), Ring(0.1f, B5, 0.26f, 0.2f)}},
        {"NewChat", 0.5f, 0.2f, {Ring(0, G5, 0.26f, 0.25f), Ring(0.1f, C6, 0.28f, 0.35f)}},
        {"Zoom", 0.5f, 0.1f, {Air(0, 0.42f, 400, 2600, 0.6f, 0.3f, 0.16f, 1), Thud(0, 120, 210, 0.3f, 0.3f)}},
        {"Lock", 0.3f, 0, {Thud(0, 500, 300, 0.5f, 0.04f), Air(0, 0.03f, 3800, 2600, 0.6f, 0.6f), Thud(0.08f, 380, 220, 0.7f, 0.05f), Air(0.08f, 0.03f, 3000, 2000, 0.6f, 0.6f), Ring(0.08f, 2100, 0.2f, 0.14f)}},
        // Three strokes on the anvil, and it shines.
        {"SymbolMake", 2.2f, 0.5f, {Thud(0, 420, 230, 0.7f, 0.08f), Ring(0, 1245, 0.34f, 0.4f), Air(0, 0.05f, 4200, 2600, 0.7f), Thud(0.26f, 420, 230, 0.8f, 0.08f), Ring(0.26f, 1245, 0.36f, 0.4f), Air(0.26f, 0.05f, 4200, 2600, 0.7f), Thud(0.52f, 300, 90, 1.1f, 0.25f), Ring(0.52f, 1661, 0.4f, 0.8f), Air(0.52f, 0.3f, 5000, 2000, 0.8f, 0.7f), Harp(0.7f, A4), Harp(0.77f, C5), Harp(0.84f, E5), Ring(0.91f, A5, 0.26f, 1), Ring(0.99f, E6, 0.2f, 1)}},
        {"CorporateIdentity", 2.8f, 0.9f, {{Strings, {.length = 2.4f, .pitch = C4, .loudness = 0.3f, .attack = 0.5f, .fall = 0.8f}}, {Strings, {.length = 2.4f, .pitch = C4 * 1.5f, .loudness = 0.26f, .attack = 0.6f, .fall = 0.8f}}, Harp(0.3f, C5), Harp(0.42f, G5), Ring(0.54f, C6, 0.24f, 1.6f), Ring(0.72f, E6, 0.2f, 1.6f)}},
        {"Symbol_Option", 1.0f, 0.4f, {Ring(0, E6, 0.22f, 0.5f), Ring(0.07f, G6, 0.22f, 0.5f), Ring(0.14f, C7, 0.24f, 0.7f), Air(0, 0.5f, 2600, 6000, 0.2f, 0.3f, 0.2f)}},
        // Something great is about to come out.
        {"LuckyChance", 2.2f, 0.5f, {Harp(0, C5), Harp(0.06f, D4 * 2), Harp(0.12f, E5), Harp(0.18f, G5), Harp(0.24f, A5), Harp(0.3f, C6), Harp(0.36f, D6), Ring(0.42f, E6, 0.26f, 1.4f), Ring(0.42f, C7, 0.2f, 1.4f), Horn(0.42f, C5, 0.9f), Horn(0.42f, G5, 0.9f), Ring(0.62f, G6, 0.2f, 1.2f), Air(0, 0.6f, 900, 6000, 0.5f, 0.25f, 0.4f, 1), Thud(0.42f, 150, 50, 0.8f, 0.4f)}},
        {"Achievement", 1.7f, 0.4f, {Horn(0, C5, 0.12f), Horn(0.12f, E5, 0.12f), Horn(0.24f, G5, 0.8f), Horn(0.24f, C5, 0.8f, 0.28f), Ring(0.24f, C6, 0.26f, 1), Ring(0.36f, E6, 0.22f, 1), Ring(0.48f, G6, 0.18f, 1)}},
        {"Sell", 0.8f, 0.2f, {Ring(0, 3100, 0.26f, 0.2f), Ring(0.06f, 3700, 0.26f, 0.2f), Ring(0.12f, 2900, 0.26f, 0.2f), Ring(0.19f, 3400, 0.24f, 0.25f), Ring(0.28f, 3900, 0.2f, 0.3f), Thud(0.02f, 260, 140, 0.4f, 0.1f)}},
        {"Fragment", 0.9f, 0.3f, {Air(0, 0.06f, 5200, 3000, 0.9f, 0.8f), Thud(0, 300, 120, 0.5f, 0.08f), Ring(0, 2637, 0.22f, 0.2f), Ring(0.05f, 3136, 0.2f, 0.25f), Ring(0.11f, 2349, 0.18f, 0.25f), Ring(0.2f, 3520, 0.14f, 0.3f)}},
        {"BattleEnd", 2.2f, 0.7f, {Thud(0, 120, 48, 1.2f, 0.7f), Ring(0, 196, 0.5f, 2), Ring(0, 294, 0.3f, 1.6f), Air(0, 0.5f, 3200, 900, 0.4f, 0.8f)}},
        // Of wars between guilds.
        {"bgmtrigger", 1.6f, 0.5f, {{Strings, {.length = 1.4f, .pitch = A4 / 2, .loudness = 0.5f, .to = A4, .attack = 1, .fall = 0.5f}}, Air(0, 1.4f, 200, 2400, 0.6f, 0.5f, 1.1f, 0.6f), Thud(1.3f, 130, 40, 1.0f, 0.3f)}},
        {"gvgwin", 3.2f, 0.5f, {Horn(0, C5, 0.16f), Horn(0.16f, C5, 0.16f), Horn(0.32f, C5, 0.16f), Horn(0.48f, F4 * 2, 0.4f), Horn(0.48f, A4, 0.4f), Horn(0.9f, G5, 0.4f), Horn(0.9f, B5 / 2, 0.4f), Horn(1.32f, C6, 1.4f), Horn(1.32f, G5, 1.4f), Horn(1.32f, E5, 1.4f), Ring(1.32f, C7, 0.2f, 1.4f), Thud(0.48f, 130, 55, 0.8f, 0.4f), Thud(0.9f, 130, 55, 0.8f, 0.4f), Thud(1.32f, 120, 40, 1.2f, 0.7f), Air(1.32f, 1.2f, 5200, 3000, 0.3f, 0.9f)}},
        {"gvglose", 3.0f, 0.6f, {{Strings, {.length = 0.7f, .pitch = A4, .loudness = 0.5f, .attack = 0.05f, .fall = 0.8f}}, {Strings, {.at = 0.6f, .length = 0.7f, .pitch = F4, .loudness = 0.5f, .attack = 0.05f, .fall = 0.8f}}, {Strings, {.at = 1.2f, .length = 1.6f, .pitch = D4, .loudness = 0.6f, .attack = 0.06f, .fall = 0.8f}}, Horn(1.2f, D4 / 2, 1.4f, 0.3f), Ring(1.2f, 147, 0.4f, 1.8f), Thud(0, 100, 44, 0.7f, 0.5f), Thud(1.2f, 90, 36, 1.1f, 0.9f)}},
        {"gvgphasestart", 1.8f, 0.5f, {Thud(0, 140, 60, 0.9f), Thud(0.18f, 140, 60, 0.9f), Horn(0.36f, A4, 1.1f), Horn(0.36f, E5, 1.1f), Horn(0.36f, A4 / 2, 1.1f, 0.3f), Thud(0.36f, 130, 40, 1.2f, 0.5f), Air(0.36f, 0.8f, 4600, 2600, 0.3f, 0.9f)}},
        {"gvgposition", 0.8f, 0.2f, {Air(0, 0.16f, 600, 2000, 0.5f, 0.4f, 0.06f), Thud(0.14f, 160, 60, 1.0f, 0.25f), Ring(0.14f, E5, 0.2f, 0.4f)}},
        {"gvggranskill", 1.9f, 0.6f, {Air(0, 1.1f, 240, 3600, 0.8f, 0.3f, 0.7f, 0.8f), {Strings, {.length = 1.2f, .pitch = A4, .loudness = 0.34f, .to = A5, .attack = 0.6f, .fall = 0.6f}}, Ring(0.5f, A5, 0.2f), Ring(0.66f, C6, 0.2f), Ring(0.82f, E6, 0.22f), Thud(0.95f, 140, 36, 1.2f, 0.6f)}},
        {"gvgpoint", 0.5f, 0.2f, {Ring(0, G5, 0.26f, 0.25f), Ring(0.06f, D6, 0.26f, 0.35f)}},
        {"gvgbattle", 1.1f, 0.4f, {Ring(0, 1480, 0.3f, 0.4f), Ring(0.01f, 2217, 0.24f, 0.4f), Air(0, 0.08f, 4600, 2600, 0.8f, 0.8f), Ring(0.22f, 1319, 0.32f, 0.6f), Ring(0.23f, 1976, 0.24f, 0.6f), Air(0.22f, 0.1f, 4200, 2200, 0.9f, 0.8f), Thud(0.22f, 170, 60, 0.9f, 0.25f)}},
        {"gvginfo", 0.7f, 0.3f, {Ring(0, E5, 0.26f, 0.35f), Ring(0.12f, A5, 0.28f, 0.5f)}},
        {"gvgscorebonus", 1.2f, 0.4f, {Harp(0, G5 / 2), Harp(0.05f, C5), Harp(0.1f, E5), Harp(0.15f, G5), Harp(0.2f, C6), Ring(0.26f, E6, 0.26f, 0.8f)}},
        // Of courses, with their cards.
        {"BonusCardShuffle", 0.9f, 0.1f, {Air(0, 0.04f, 2600, 4200, 0.5f, 0.7f), Air(0.08f, 0.04f, 2400, 4000, 0.5f, 0.7f), Air(0.15f, 0.04f, 2700, 4300, 0.5f, 0.7f), Air(0.22f, 0.04f, 2500, 4100, 0.5f, 0.7f), Air(0.28f, 0.04f, 2800, 4400, 0.5f, 0.7f), Air(0.34f, 0.04f, 2500, 4200, 0.5f, 0.7f), Air(0.4f, 0.04f, 2700, 4300, 0.5f, 0.7f), Air(0.46f, 0.2f, 1800, 4200, 0.5f, 0.6f, 0.1f), Thud(0.64f, 260, 130, 0.6f, 0.08f)}},
        {"BonusCardSelect", 0.7f, 0.3f, {Air(0, 0.1f, 1600, 4200, 0.6f, 0.6f, 0.04f), Thud(0.08f, 220, 110, 0.7f, 0.1f), Ring(0.08f, C6, 0.26f, 0.4f), Ring(0.14f, G6, 0.2f, 0.4f)}},
        {"BonusCard", 1.2f, 0.5f, {Air(0, 0.3f, 900, 5000, 0.6f, 0.3f, 0.12f, 1), Harp(0.1f, E5), Harp(0.16f, A5), Ring(0.22f, C6, 0.26f, 0.8f), Ring(0.28f, E6, 0.22f, 0.8f)}},
        {"AntNewRecord", 2.2f, 0.5f, {Horn(0, G5 / 2, 0.12f), Horn(0.12f, C5, 0.12f), Horn(0.24f, E5, 0.12f), Horn(0.36f, G5, 0.3f), Horn(0.7f, E5, 0.12f), Horn(0.84f, G5, 1.1f), Horn(0.84f, C5, 1.1f), Ring(0.84f, C6, 0.28f, 1.2f), Ring(0.94f, E6, 0.22f, 1.2f), Thud(0.84f, 130, 55, 0.8f, 0.4f)}},
        {"AntRecordOpen", 0.9f, 0.4f, {Air(0, 0.24f, 700, 2800, 0.4f, 0.4f, 0.08f, 1), Harp(0.06f, G5 / 2), Harp(0.12f, C5), Ring(0.18f, G5, 0.26f, 0.6f)}},
        {"ZenbelEquip", 0.7f, 0.3f, {Thud(0, 260, 620, 0.5f, 0.1f), Thud(0.12f, 340, 880, 0.4f, 0.09f), Ring(0.2f, G5, 0.26f, 0.3f), Ring(0.26f, C6, 0.26f, 0.4f)}},
        // Of the Zenbel, who speak with small voices.
        {"PetHunger", 0.9f, 0.1f, {{Voice, {.length = 0.34f, .pitch = 520, .loudness = 0.5f, .to = 400, .attack = 0.05f, .width = 0.3f, .fall = 0.8f}}, {Voice, {.at = 0.42f, .length = 0.4f, .pitch = 480, .loudness = 0.45f, .to = 340, .attack = 0.05f, .width = 0.3f, .fall = 0.8f}}, Thud(0.1f, 90, 130, 0.3f, 0.3f)}},
        {"PetGreatJoy", 1.0f, 0.2f, {{Voice, {.length = 0.14f, .pitch = 620, .loudness = 0.5f, .to = 900, .attack = 0.01f, .width = 0.8f}}, {Voice, {.at = 0.18f, .length = 0.14f, .pitch = 700, .loudness = 0.5f, .to = 1000, .attack = 0.01f, .width = 0.8f}}, {Voice, {.at = 0.36f, .length = 0.3f, .pitch = 780, .loudness = 0.55f, .to = 1180, .attack = 0.01f, .width = 0.9f}}, Ring(0.4f, E6, 0.14f, 0.5f), Ring(0.48f, G6, 0.12f, 0.5f)}},
        {"PetJoy", 0.6f, 0.1f, {{Voice, {.length = 0.16f, .pitch = 600, .loudness = 0.5f, .to = 860, .attack = 0.01f, .width = 0.8f}}, {Voice, {.at = 0.2f, .length = 0.24f, .pitch = 720, .loudness = 0.5f, .to = 960, .attack = 0.01f, .width = 0.8f}}}},
        {"PetAnger", 0.7f, 0.1f, {{Voice, {.length = 0.5f, .pitch = 240, .loudness = 0.6f, .to = 200, .attack = 0.04f, .width = 0.4f, .fall = 0.8f}}, Air(0, 0.45f, 700, 500, 0.3f, 0.5f, 0.06f), Thud(0.3f, 150, 70, 0.5f, 0.1f)}},
        {"PetSad", 1.2f, 0.2f, {{Voice, {.length = 0.9f, .pitch = 620, .loudness = 0.42f, .to = 330, .attack = 0.12f, .width = 0.2f, .fall = 0.7f}}}},
        {"PetHappy", 0.7f, 0.1f, {{Voice, {.length = 0.5f, .pitch = 440, .loudness = 0.4f, .to = 560, .attack = 0.08f, .width = 0.5f, .fall = 0.9f}}, Air(0, 0.5f, 180, 220, 0.3f, 0.2f, 0.1f, 0.8f), Ring(0.24f, C6, 0.08f, 0.3f)}},
        {"PetMunch", 0.8f, 0, {Air(0, 0.05f, 2600, 1200, 0.05f, 0.7f), Thud(0, 190, 110, 0.03f, 0.05f), Air(0.22f, 0.05f, 2200, 1100, 0.05f, 0.7f), Thud(0.22f, 180, 100, 0.03f, 0.05f), Air(0.46f, 0.06f, 2800, 1300, 0.04f, 0.7f), Thud(0.46f, 200, 110, 0.03f, 0.05f)}},
        {"PetMeal", 1.1f, 0.2f, {Air(0, 0.3f, 1800, 900, 0.5f, 0.6f, 0.05f), Thud(0.04f, 420, 300, 0.3f, 0.05f), Thud(0.12f, 380, 260, 0.3f, 0.05f), Thud(0.2f, 460, 320, 0.3f, 0.05f), Thud(0.28f, 400, 280, 0.25f, 0.05f), Ring(0.4f, G5, 0.18f, 0.5f), Ring(0.5f, C6, 0.18f, 0.5f)}},
        // Of the league.
        {"FlagActivate", 1.3f, 0.3f, {Air(0, 0.5f, 300, 1400, 0.8f, 0.5f, 0.1f, 1), Air(0.12f, 0.1f, 900, 1700, 0.5f, 0.5f), Air(0.26f, 0.1f, 800, 1500, 0.4f, 0.5f), Horn(0.2f, E5, 0.2f), Horn(0.36f, A5, 0.7f), Thud(0.36f, 150, 60, 0.7f, 0.3f)}},
        {"RodPoint", 0.4f, 0.1f, {Ring(0, B5, 0.28f, 0.2f), Ring(0.05f, E6, 0.26f, 0.3f)}},
        {"ScoreGauge", 1.0f, 0.2f, {{Flute, {.length = 0.8f, .pitch = A4, .loudness = 0.34f, .to = A5, .attack = 0.05f, .fall = 0.4f}}, Air(0, 0.8f, 600, 3400, 0.3f, 0.3f, 0.5f, 0.6f), Ring(0.78f, A5, 0.28f, 0.3f)}},
        {"LeagueUp", 2.6f, 0.5f, {Harp(0, C5), Harp(0.08f, E5), Harp(0.16f, G5), Horn(0.26f, C5, 0.14f), Horn(0.4f, E5, 0.14f), Horn(0.54f, G5, 0.14f), Horn(0.68f, C6, 1.3f), Horn(0.68f, G5, 1.3f), Horn(0.68f, E5, 1.3f), Ring(0.68f, C7, 0.22f, 1.4f), Ring(0.84f, G6, 0.2f, 1.4f), Thud(0.68f, 130, 45, 1.0f, 0.5f), Air(0, 0.7f, 500, 5200, 0.5f, 0.3f, 0.5f, 1)}},
        {"LeagueDown", 1.9f, 0.5f, {Harp(0, G5), Harp(0.14f, E5), Harp(0.28f, C5), {Strings, {.at = 0.4f, .length = 1.2f, .pitch = A4 / 2, .loudness = 0.5f, .attack = 0.06f, .fall = 0.9f}}, {Strings, {.at = 0.4f, .length = 1.2f, .pitch = C4, .loudness = 0.4f, .attack = 0.06f, .fall = 0.9f}}, Thud(0.4f, 110, 44, 0.8f, 0.5f)}},
        {"LeagueHold", 1.2f, 0.4f, {Thud(0, 170, 70, 0.8f, 0.2f), Horn(0.02f, C5, 0.7f), Horn(0.02f, G5, 0.7f), Ring(0.02f, C6, 0.24f, 0.8f)}},
    };
    // clang-format on
    return recipes;
}

}  // namespace

// Goes from name to finished sound in one pass: find the recipe, make a piece long enough for it
// and its echo, play all layers into it, add the echo and level the result. Just one recipe is
// used, whereas MakeAmbience lays all that match over each other. There are no dice here, so the
// recipe alone sets every number of the notes.
Piece MakeEffect(const std::string& name) {
    // Twice the rate of the ambience, and carries sounds up to 22050 Hz. Rings go up to 3900 and
    // noise to 6000 in the table, and this leaves room for overtones above them. Cues are short
    // enough to afford it: the longest, RushLaw, lasts 4.5 seconds with its echo.
    constexpr int Rate = 44100;
    // Read from the top for every name, so the order of the table settles which row wins when
    // several words fit.
    for (const Recipe& recipe : Recipes()) {
        // The word may stand at the start, in the middle or at the end. A name such as
        // SE_HitFire_01 passes the rows for stories and swings, stops at HitFire and never comes
        // to Hit. An empty name holds none of the words and ends in the error below.
        if (name.find(recipe.word) == name.npos) continue;
        // The length is fixed here, before anything is played, so the time for the echo has to be
        // added now. Victory has 1.8 seconds and a room of 0.4, which makes 2.0. StoryBell, with
        // 3.0 and 0.8, makes 3.4. The ambience adds nothing of the kind, as it has to repeat after
        // exactly its own length.
        Piece piece(recipe.seconds + recipe.room * 0.5f, Rate, false);
        // All layers go into the same piece, each at its own start, before the echo is made.
        for (const auto& [timbre, note] : recipe.layers) piece.Play(timbre, note);
        // Made once over the sum, so all layers of a cue sound in the same place. A room of 0
        // leaves the cue dry, and its piece has no spare time at the end in which an echo could
        // die away.
        if (recipe.room > 0) piece.Echo(recipe.room, 0.3f);
        // Must stay last, so that it works on what will be heard: the layers added up, with the
        // echo. The loudness in a recipe can go above 1, up to 1.9 in RushFinish, so it is to be
        // read against that of the other layers.
        piece.Level();
        // Leaves at the first recipe that fits. Without this, a name with HitFire would go on to
        // Hit and be made a second time.
        return piece;
    }
    // Reached only when no word of the table stands in the name. The message carries the whole
    // name, so that one can see which cue needs a new row or a word that fits it.
    throw std::runtime_error("nobody has written how " + name + " sounds");
}

}  // namespace Orvane::Synth
