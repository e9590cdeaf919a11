// What a place sounds like while nobody speaks. It repeats, and nobody should notice where.
#include "Synth.h"

namespace Orvane::Synth {
namespace {

using enum Timbre;

// Carries sounds up to 11025 Hz. The highest pitch asked for below is 5200, in Rain.
constexpr int Rate = 22050;
// In seconds. Places count on it for even spacing, so look at the chirps of Night before changing
// it.
constexpr float Length = 16;

struct Place {
    Piece piece{Length, Rate, true};
    Dice dice;

    // A roll of 0 gives least and 1000 gives most: Draw(0.5f, 1) with a roll of 500 is 0.75. All
    // draws of a place come from the same dice, so one more or one fewer shifts everything drawn
    // after it.
    float Draw(float least, float most) { return least + (most - least) * float(dice.Roll(1001)) / 1000; }

    // Gusts that run into each other.
    void Blow(float low, float high, float loudness, float width) {
        constexpr float Gust = 4;
        // A new gust starts every second and lasts four, so each begins while earlier ones still
        // sound. Each swells for its first two seconds and slides between two pitches drawn from
        // the same range. Those started at 13, 14 and 15 reach past the end of the piece.
        for (float at = 0; at < Length; at += Gust / 4)
            piece.Play(Noise, {.at = at,
                               .length = Gust,
                               .pitch = Draw(low, high),
                               .loudness = loudness * Draw(0.5f, 1),
                               .to = Draw(low, high),
                               .attack = Gust / 2,
                               .width = width,
                               .fall = 1});
    }
    // Many small sounds, `often` a second.
    void Scatter(float often, const std::function<void(float at)>& sound) {
        // The gaps average 1 / often but are never even: at 26 a second they lie between 0.008 and
        // 0.07 seconds. The first sound comes at 0, and often must be above zero, or the loop
        // wouldn't move on properly.
        for (float at = 0; at < Length; at += Draw(0.2f, 1.8f) / often) sound(at);
    }
    void Drop(float at, float low, float high, float loudness) {
        // Drawn once and kept, because the end of the slide depends on the start: a drop at 1000
        // rises to 1700.
        const float pitch = Draw(low, high);
        piece.Play(Sine, {.at = at,
                          .length = Draw(0.04f, 0.11f),
                          .pitch = pitch,
                          .loudness = loudness * Draw(0.3f, 1),
                          .to = pitch * 1.7f,
                          .attack = 0.008f,
                          .fall = 1.5f});
    }
    // Bits of noise of 6 to 30 milliseconds, each with its own pitch and loudness so that no two
    // need be alike.
    void Crackle(float often, float loudness) {
        Scatter(often, [&](float at) {
            piece.Play(Noise, {.at = at,
                               .length = Draw(0.006f, 0.03f),
                               .pitch = Draw(1400, 4200),
                               .loudness = loudness * Draw(0.2f, 1),
                               .attack = 0.001f,
                               .width = 0.8f});
        });
    }
    // Notes start 1.6 lengths apart, which leaves a silence of 0.6 lengths between them. Three
    // notes of 0.03 seconds start at 0, 0.048 and 0.096 after at.
    void Chirp(float at, int notes, float pitch, float to, float length, float loudness) {
        for (int i = 0; i < notes; ++i)
            piece.Play(Sine, {.at = at + float(i) * length * 1.6f,
                              .length = length,
                              .pitch = pitch,
                              .loudness = loudness,
                              .to = to,
                              .attack = length / 4,
                              .fall = 1});
    }
};

using Sounds = void (*)(Place& place);
// MakeAmbience runs every entry whose word stands in the name, so places can be laid over each
// other: a name with both Night and Rain gets both, in the order of this table. The lambdas
// capture nothing, as Sounds is a plain function pointer, and reach everything through place.
const std::pair<std::string_view, Sounds> Places[] = {
    {"Night",
     [](Place& place) {
         place.Blow(160, 380, 0.05f, 0.5f);
         // Sixteen chirps one second apart fill the 16 seconds evenly, and so do the twelve below,
         // 1.33 seconds apart. The step from the last chirp to the first of the next round is
         // therefore as long as the others, and the seam can't be heard in them.
         for (int i = 0; i < 16; ++i) place.Chirp(float(i) + 0.1f, 3, 4300, 4250, 0.03f, 0.035f);
         for (int i = 0; i < 12; ++i) place.Chirp(float(i) * Length / 12 + 0.4f, 2, 3700, 3660, 0.045f, 0.02f);
         // Two calls, a short one and a longer one: only the second is above 6, so it lasts 0.7
         // seconds and the first 0.3. Both slide from 392 down to 349.
         for (float at : {6.f, 6.55f})
             place.piece.Play(
                 Flute,
                 {.at = at, .length = at > 6 ? 0.7f : 0.3f, .pitch = 392, .loudness = 0.05f, .to = 349, .attack = 0.06f, .fall = 0.7f});
     }},
    {"Day",
     [](Place& place) {
         place.Blow(280, 620, 0.05f, 0.4f);
         place.Scatter(0.8f, [&](float at) {
             // Start and end are drawn apart from ranges that overlap, so a chirp usually rises
             // but may also fall.
             place.Chirp(at, 2 + place.dice.Roll(3), place.Draw(2500, 3400), place.Draw(2700, 4200), 0.06f, 0.03f);
         });
     }},
    {"Heights", [](Place& place) { place.Blow(240, 900, 0.13f, 0.16f), place.Blow(120, 260, 0.1f, 0.5f); }},
    {"Stream",
     [](Place& place) {
         place.Blow(900, 1900, 0.05f, 0.8f);
         place.Scatter(26, [&](float at) { place.Drop(at, 380, 1100, 0.07f); });
     }},
    {"Rain",
     [](Place& place) {
         place.Blow(3600, 5200, 0.07f, 0.9f);
         place.Scatter(18, [&](float at) { place.Drop(at, 900, 2400, 0.03f); });
     }},
    {"Fair",
     [](Place& place) {
         place.Crackle(12, 0.08f);
         place.Blow(140, 260, 0.08f, 0.6f);
         place.Scatter(7, [&](float at) {
             // Kept because the voice ends between 0.8 and 1.2 times where it began: from 200 it
             // goes to somewhere between 160 and 240.
             const float pitch = place.Draw(120, 340);
             place.piece.Play(Voice, {.at = at,
                                      .length = place.Draw(0.14f, 0.4f),
                                      .pitch = pitch,
                                      .loudness = place.Draw(0.03f, 0.1f),
                                      .to = pitch * place.Draw(0.8f, 1.2f),
                                      .attack = 0.04f,
                                      .width = place.Draw(0, 1),
                                      .fall = 0.8f});
         });
     }},
};

}  // namespace

// Builds the whole place in one piece: first every matching entry plays into it, then echo and
// loudness are applied once to the sum. A name without a known word adds no sound and raises no
// error, unlike in MakeEffect.
Piece MakeAmbience(const std::string& name) {
    Place place{.dice = Dice(name)};
    for (const auto& [word, sounds] : Places)
        if (name.find(word) != name.npos) sounds(place);
    place.piece.Echo(0.6f, 0.2f);
    // Comes after the echo, so that it works on the piece with the echo in it.
    place.piece.Settle(0.03f);  // well below the music
    return place.piece;
}

}  // namespace Orvane::Synth
