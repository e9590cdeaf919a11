/*
 * Works out where the battle camera stands and how it shakes, and hands both out by reference. The
 * tables describe shots, each a point to look at and a distance from it; Place turns them into
 * positions and angles, and MakeSettings gathers these by size. MakeSettingsOfVorgath starts from
 * the finished usual settings and changes a few entries. Shakes go their own way: MakeSwings turns
 * a row's widths and swings into curves of keys.
 */
#include "battle_view/camera/CameraSettings.h"

#include "battle_view/graphics/FieldProxy.h"

namespace Orvane::Battle {
namespace {

using Resource::CameraTransform;

constexpr float Pitch = 12;  // as the stages are drawn for

// What is in the middle of the picture, and how far away it is.
struct Shot {
    Vector3 middle;
    float distance;
};

// Where the camera stands from what it looks at.
Vector3 GetOffset(float distance, float pitch) { return {0, std::sin(pitch * Degree) * distance, std::cos(pitch * Degree) * distance}; }

// Pitch sets both how high the camera stands and how far it tilts, so its line of sight runs
// through the middle of the shot; changing one alone would slide the picture up or down. The first
// common shot, at distance 21.98, gives about 4.57 up and 21.5 along z, so about 5.4 above
// FieldProxy::Middle.
CameraTransform Place(const Shot& shot) { return {FieldProxy::Middle + shot.middle + GetOffset(shot.distance, Pitch), {Pitch, 180, 0}}; }

// Of the larger side: the whole field, the player's side (which stands at +x), the enemy's.
struct SizeShots {
    Shot all, left, right;
};
constexpr std::array<SizeShots, 5> Common{{
    {{{0, 0.83f, 0}, 21.98f}, {{3, 0.75f, 0.3f}, 11.5f}, {{-3, 0.75f, 0.3f}, 11.5f}},
    {{{0, 0.95f, 0}, 22.6f}, {{3, 0.8f, 0.3f}, 12}, {{-3, 0.95f, 0.3f}, 13}},
    {{{0, 1.1f, 0}, 23.5f}, {{3, 0.8f, 0.3f}, 12}, {{-3.1f, 1.15f, 0.2f}, 15.5f}},
    {{{0, 1.25f, 0}, 24.5f}, {{3.1f, 0.8f, 0.3f}, 12}, {{-2.6f, 1.5f, 0}, 19}},
    {{{0, 1.35f, 0}, 25}, {{3.1f, 0.8f, 0.3f}, 12}, {{-2.4f, 1.55f, 0}, 20}},
}};
constexpr std::array<SizeShots, 5> AgainstMorva{{
    {{{0, 1.8f, 0}, 24}, {{3.2f, 0.8f, 0.3f}, 12}, {{-2.4f, 2.1f, 0}, 20}},
    {{{0, 1.85f, 0}, 24.5f}, {{3.2f, 0.8f, 0.3f}, 12}, {{-2.3f, 2.1f, 0}, 20.5f}},
    {{{0, 1.95f, 0}, 25}, {{3.3f, 0.8f, 0.3f}, 12}, {{-2.2f, 2.2f, 0}, 21}},
    {{{0, 2.1f, 0}, 26}, {{3.4f, 0.8f, 0.3f}, 12}, {{-2, 2.3f, 0}, 22}},
    {{{0, 2.1f, 0}, 26}, {{3.4f, 0.8f, 0.3f}, 12}, {{-2, 2.3f, 0}, 22}},
}};
constexpr SizeShots MorvaAgainstMorva{{{0, 2.1f, 0}, 26.5f}, {{2, 2.2f, 0}, 22}, {{-2, 2.2f, 0}, 22}};
constexpr Shot MorvaDown{{-0.4f, 1.9f, 0}, 24};
constexpr int FieldOfView = 18;

// From someone's feet: how high the middle of the picture is, and how far away.
struct Closeness {
    float height, distance;
};
constexpr std::array<Closeness, 5> BySize{{{0.85f, 11}, {1.1f, 13}, {1.4f, 16}, {1.8f, 20}, {1.9f, 21}}};

Resource::BattleCameraTransform Place(const SizeShots& shots) { return {Place(shots.all), Place(shots.left), Place(shots.right)}; }

Resource::CameraSettingsBattleResource MakeSettings() {
    Resource::CameraSettingsBattleResource settings;
    settings.normalBattle.fieldOfView = settings.morvaBattle.fieldOfView = settings.morvaVersusMorvaBattle.fieldOfView = FieldOfView;
    // SizeNum must not exceed the five rows of Common, AgainstMorva and BySize, as operator[] does
    // not check.
    for (size_t i = 0; i < settings.SizeNum; ++i) {
        settings.normalBattle.cameraSettingBySize[i] = Place(Common[i]);
        settings.morvaBattle.cameraSettingBySize[i] = Place(AgainstMorva[i]);
        // An offset from an actor, so FieldProxy::Middle stays out of it. For the smallest size it
        // is 0.85 + 2.29 up and 10.76 along z.
        settings.zoomOffsetBySize[i].characterOffset = Vector3(0, BySize[i].height, 0) + GetOffset(BySize[i].distance, Pitch);
        settings.zoomOffsetBySize[i].partyOffset = {0.7f, 0, 0};                  // towards who comes
        settings.footOffsetByTargetSize[i] = {0.5f, -0.35f * BySize[i].height, 0};  // towards the ground
    }
    settings.morvaVersusMorvaBattle.cameraSetting = Place(MorvaAgainstMorva);
    settings.reverseRushOffset = {Vector3(0, 1.25f, 0) + GetOffset(17, 9), {9, 180, 0}};
    settings.morvaDownCamera = Place(MorvaDown);
    return settings;
}

// Who fights the mountain looks up to him.
Resource::CameraSettingsBattleResource MakeSettingsOfVorgath() {
    constexpr Shot LookingUp{{0, 2.2f, 0}, 25.5f};
    constexpr float LowPitch = 8.5f;
    Resource::CameraSettingsBattleResource settings = MakeSettings();
    // Sizes 0 to 2 and the shots of single sides stay as usual. At size 3 the camera comes down
    // from about 6.34 to 5.97, while the point it looks at rises from 1.25 to 2.2.
    for (size_t size = 3; size < settings.SizeNum; ++size)  // his own, and larger ones
        settings.normalBattle.cameraSettingBySize[size].defaultCamera = {
            FieldProxy::Middle + LookingUp.middle + GetOffset(LookingUp.distance, LowPitch), {LowPitch, 180, 0}};
    return settings;
}

// Swings that die away within their first second.
struct Shake {
    const char* name;
    float sideways, upwards, swings;
};
constexpr Shake Shakes[] = {
    {"hit", 0.05f, 0.03f, 7},
    {"blow", 0.09f, 0.08f, 8},
    {"quake", 0.05f, 0.16f, 9},
    {"giant", 0.1f, 0.3f, 6},
};

// The squared (1 - t) brings the swing to zero at the end, and min(t * 16, 1) lets it grow from
// zero, so a curve starts at rest even if its phase is not 0.
Curve MakeSwings(float width, float swings, float phase) {
    constexpr int Keys = 48;
    Curve curve;
    const auto value = [&](float t) {
        return width * (1 - t) * (1 - t) * std::sin(t * swings * 6.2831853f + phase) * std::min(t * 16, 1.f);
    };
    for (int i = 0; i <= Keys; ++i) {
        // The slope is a difference over 0.01 of the time, hence the factor 100. Nine swings, the
        // most in the table, still get more than five keys each.
        const float t = float(i) / Keys, slope = (value(t + 0.005f) - value(std::max(t - 0.005f, 0.f))) * 100;
        curve.keys.push_back({t, value(t), slope, slope});
    }
    return curve;
}

Resource::CameraShakeBattleResource MakeShakes() {
    Resource::CameraShakeBattleResource shakes;
    // The curves of shake n lie at 3n to 3n + 2, so each name must add exactly three, the last of
    // them flat.
    for (const Shake& shake : Shakes) {
        shakes.names.push_back(shake.name);
        shakes.curves.push_back(MakeSwings(shake.sideways, shake.swings * 0.8f, 1.5f));
        shakes.curves.push_back(MakeSwings(shake.upwards, shake.swings, 0));
        shakes.curves.push_back({{{0, 0, 0, 0}}});
    }
    return shakes;
}

}  // namespace

// The settings are built on the first call and kept, so the reference stays valid for later
// frames. The name must match exactly.
const Resource::CameraSettingsBattleResource& GetCameraSettings(std::string_view cameraTemplate) {
    static const auto usual = MakeSettings(), ofVorgath = MakeSettingsOfVorgath();
    return cameraTemplate == "Vorgath" ? ofVorgath : usual;
}

const Resource::CameraShakeBattleResource& GetCameraShakes() {
    static const auto shakes = MakeShakes();
    return shakes;
}

}  // namespace Orvane::Battle
