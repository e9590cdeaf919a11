#include "engine/draw/Looks.h"

#include "engine/Log.h"

namespace Orvane {
namespace {

using enum LookCode::Blend;

// Bands of light, as wide as that on the screen, which run over it as it moves.
constexpr const char* Metal =
    "result = texel * tint;"
    "float band = 0.5 + 0.5 * sin((place.x + place.y * 0.6) / width.x);"
    "result.rgb += shine.rgb * result.a * brightness(texel.rgb) * pow(band, 6.0);";

const std::vector<LookCode>& Codes() {
    // clang-format off
    static const std::vector<LookCode> codes{
        {"Default", Normal, {}, "result = texel * tint;"},
        {"Gray", Normal, {{"amount", {1, 0, 0, 0}}},
         "result = texel * tint;"
         "result.rgb = mix(result.rgb, vec3(brightness(result.rgb)), amount.x);"},
        // A tint of 1 leaves it as it is, 0 makes it black, 2 white. `burnt` goes from 0 to 1, in so many flakes a unit
        // of the world.
        {"Figure", Normal, {{"gray", {0, 0, 0, 0}}, {"burnt", {0, 7, 0, 0}}, {"ember", {1, 0.7f, 0.2f, 1}}},
         "vec3 light = tint.rgb / max(tint.a, 0.001);"
         "result = texel;"
         "result.rgb = mix(result.rgb, vec3(brightness(result.rgb)), gray.x);"
         "result.rgb = mix(result.rgb * min(light, 1.0), vec3(result.a), clamp(light - 1.0, 0.0, 1.0));"
         "if (burnt.x > 0.0) {"
         "  float rest = 0.1 + 0.9 * mix(cloud(place * burnt.y), cloud(place * burnt.y * 3.1), 0.35) - 1.1 * burnt.x;"
         "  result.rgb = mix(ember.rgb * result.a, result.rgb, smoothstep(0.0, 0.1, rest));"
         "  result *= step(0.0, rest);"
         "}"
         "result *= tint.a;"},
        // A night sky in its shape, behind which the figure moves.
        {"Star", Normal, {{"sky", {0.22f, 0.16f, 0.5f, 0.75f}}},
         "vec3 light = tint.rgb / max(tint.a, 0.001);"
         "vec3 night = sky.rgb * (0.5 + 1.2 * cloud(place * 2.3));"
         "vec2 cell = floor(place * 14.0), within = fract(place * 14.0) - 0.5;"
         "night += step(0.86, speck(cell)) * smoothstep(0.28, 0.0, length(within)) * vec3(1.0, 0.95, 0.8);"
         "result = texel;"
         "result.rgb = mix(result.rgb, night * result.a, sky.a * smoothstep(0.05, 0.3, brightness(texel.rgb)));"
         "result.rgb *= min(light, 1.0);"
         "result *= tint.a;"},
        {"Additive", Normal, {}, "result = vec4((texel * tint).rgb, 0.0);"},
        {"Multiply", Multiply, {}, "result = texel * tint;"},
        // The picture's shape in one colour: a flash, a shadow, a silhouette.
        {"Fill", Normal, {{"color", {1, 1, 1, 1}}, {"amount", {1, 0, 0, 0}}},
         "result = texel * tint;"
         "result.rgb = mix(result.rgb, color.rgb * result.a, amount.x);"},
        // Burns away along the mask's brightness, with a glowing edge.
        {"Dissolve", Normal, {{"amount", {0, 0, 0, 0}}, {"edge", {0.08f, 0, 0, 0}}, {"edgeColor", {1, 0.7f, 0.2f, 1}}},
         "float rest = masked(vec2(uv.x, 1.0 - uv.y)).r * (1.0 + edge.x) - amount.x * (1.0 + edge.x);"
         "result = texel * tint;"
         "result.rgb = mix(edgeColor.rgb * result.a, result.rgb, smoothstep(0.0, edge.x, rest));"
         "result *= step(0.0, rest);"},
        // `radius` in pixels of the picture.
        {"Blur", Normal, {{"radius", {4, 0, 0, 0}}},
         "vec2 far = radius.x * pixel;"
         "vec4 sum = texel * 2.0;"
         "for (int i = 0; i < 8; ++i) {"
         "  float angle = float(i) * 0.785398;"
         "  vec2 way = vec2(cos(angle), sin(angle)) * far;"
         "  sum += texture2D(picture, uv + way) + texture2D(picture, uv + way * 0.5);"
         "}"
         "result = sum / 18.0 * tint;"},
        // Seen where the mask is opaque, which lies over the world by scale and offset.
        {"SoftMask", Normal, {{"area", {1, 1, 0, 0}}},
         "result = texel * tint * masked(place * area.xy + area.zw).a;"},
        // What the frames of cards are made of: bronze, silver, gold.
        {"CardFrame1", Normal, {{"shine", {0.35f, 0.25f, 0.15f, 0}}, {"width", {60, 0, 0, 0}}}, Metal},
        {"CardFrame2", Normal, {{"shine", {0.6f, 0.65f, 0.75f, 0}}, {"width", {45, 0, 0, 0}}}, Metal},
        {"CardFrame3", Normal, {{"shine", {1, 0.85f, 0.45f, 0}}, {"width", {35, 0, 0, 0}}}, Metal},
        // A hole: centre and radius in the world, and the width of its edge.
        {"Hole", Normal, {{"circle", {0, 0, 0, 1}}},
         "result = texel * tint * smoothstep(circle.z, circle.z + max(circle.w, 0.001), distance(place, circle.xy));"},
        // A card that darkens while flames climb up its picture, seen where the mask is.
        {"PartyCard", Normal, {{"black", {0, 0, 0, 0}}, {"flame", {1, 0.45f, 0.1f, 0}}, {"time", {0, 0, 0, 0}}},
         "result = texel * tint;"
         "result.rgb *= 1.0 - black.x;"
         "if (flame.a > 0.0) {"
         "  float fire = cloud(vec2(uv.x * 7.0, uv.y * 5.0 + time.x * 3.0)) * 0.7 + cloud(vec2(uv.x * 15.0, uv.y * 9.0 + time.x * 5.0)) * 0.3;"
         "  fire = smoothstep(1.0 - uv.y, 1.3 - uv.y, fire * flame.a + 0.1) * masked(uv).a;"
         "  result.rgb += mix(flame.rgb, vec3(1.0, 0.95, 0.7), fire * fire) * fire * result.a;"
         "}"},
        // Only its shape is left, soft and red, and goes.
        {"RedAlpha", Normal, {{"base", {0.9f, 0.12f, 0.08f, 1}}, {"blur", {0, 0, 0, 0}}, {"alpha", {1, 0, 0, 0}}},
         "float shape = texel.a;"
         "for (int i = 0; i < 8; ++i) {"
         "  float angle = float(i) * 0.785398;"
         "  shape += texture2D(picture, uv + vec2(cos(angle), sin(angle)) * blur.x * pixel).a;"
         "}"
         "result = vec4(mix(texel.rgb / max(texel.a, 0.001), base.rgb, base.a), 1.0) * shape / 9.0 * alpha.x * tint.a;"},
        // Over the picture plays the mask: a sheet of sixteen, so many of them a second.
        {"SideChange", Normal, {{"power", {1, 0.8f, 0.4f, 1}}, {"speed", {12, 0, 0, 0}}, {"time", {0, 0, 0, 0}}},
         "float number = mod(floor(time.x * speed.x), 16.0);"
         "vec4 sheet = masked((uv + vec2(mod(number, 4.0), floor(number / 4.0))) / 4.0);"
         "result = texel * tint;"
         "result.rgb += sheet.rgb * power.rgb * power.a * result.a;"},
        // A bright copy of the picture, soft at its edges, to lie over it.
        {"Glow", Normal, {{"intensity", {1, 0, 0, 0}}, {"radius", {10, 0, 0, 0}}},
         "vec2 far = radius.x * pixel;"
         "vec4 sum = texel;"
         "for (int i = 0; i < 8; ++i) {"
         "  float angle = float(i) * 0.785398;"
         "  vec2 way = vec2(cos(angle), sin(angle)) * far;"
         "  sum += texture2D(picture, uv + way) + texture2D(picture, uv + way * 0.5);"
         "}"
         "sum /= 17.0;"
         "result = vec4(max(sum.rgb - 0.45 * sum.a, 0.0) * 0.5 * intensity.x, 0.0) * tint;",
         false, true},
        // What a camera does with its finished picture. Places are fractions of the screen, from its lower left.
        //   blur    goes out from a centre, so far on each axis; in so many samples, and how much of it is seen
        //   edges   of things are smoothed, as far as it says
        //   bloom   so strong, of what is brighter than this
        //   shafts  of light from a place, so strong
        //   flare   in a lens that sees a light there, so strong; who stands before the light hides it
        //   curve   of each colour, and how colourful all of it is
        {"Lens", Normal,
         {{"blur", {0.5f, 0.5f, 0, 0}}, {"samples", {1, 1, 0, 0}}, {"edges", {0, 0, 0, 0}}, {"bloom", {0, 0.6f, 0, 0}}, {"shafts", {0, 0, 0, 0}}, {"flare", {0, 0, 0, 0}},
          {"curve", {1, 1, 1, 1}}},
         "vec3 seen = texel.rgb;"
         "if (edges.x > 0.0) {"
         "  vec2 slope = vec2(brightness(texture2D(picture, uv + vec2(pixel.x, 0.0)).rgb) - brightness(texture2D(picture, uv - vec2(pixel.x, 0.0)).rgb),"
         "                    brightness(texture2D(picture, uv + vec2(0.0, pixel.y)).rgb) - brightness(texture2D(picture, uv - vec2(0.0, pixel.y)).rgb));"
         "  float steep = length(slope);"
         "  vec2 along = vec2(-slope.y, slope.x) / max(steep, 0.001) * pixel;"
         "  vec3 beside = (texture2D(picture, uv + along).rgb + texture2D(picture, uv - along).rgb) * 0.5;"
         "  seen = mix(seen, beside, edges.x * smoothstep(0.1, 0.4, steep));"
         "}"
         "if (samples.x > 1.0) {"
         "  vec3 sum = seen;"
         "  vec2 way = (uv - blur.xy) * blur.zw;"
         "  for (int i = 1; i < 16; ++i)"
         "    if (float(i) < samples.x) sum += texture2D(picture, uv - way * float(i)).rgb;"
         "  seen = mix(seen, sum / min(samples.x, 16.0), samples.y);"
         "}"
         "if (bloom.x > 0.0) {"
         "  vec3 light = vec3(0.0);"
         "  for (int i = 0; i < 8; ++i) {"
         "    float angle = float(i) * 0.785398;"
         "    vec2 way = vec2(cos(angle), sin(angle)) * pixel;"
         "    light += texture2D(picture, uv + way * 10.0, 3.0).rgb + texture2D(picture, uv + way * 30.0, 4.0).rgb;"
         "  }"
         "  seen += max(light / 16.0 - bloom.y, 0.0) * bloom.x;"
         "}"
         "if (shafts.z > 0.0) {"
         "  vec2 at = uv, way = (shafts.xy - uv) / 14.0;"
         "  vec3 light = vec3(0.0);"
         "  for (int i = 0; i < 14; ++i) {"
         "    at += way;"
         "    light += max(texture2D(picture, at, 3.0).rgb - 0.7, 0.0) * (1.0 - float(i) / 20.0);"
         "  }"
         "  seen += light * shafts.z / 5.0;"
         "}"
         "if (flare.z > 0.0) {"
         "  float light = flare.z * smoothstep(0.6, 0.85, brightness(texture2D(picture, clamp(flare.xy, 0.01, 0.99), 4.0).rgb));"
         "  vec2 wide = vec2(pixel.y / pixel.x, 1.0);"  // as wide as high
         "  for (int i = 0; i < 5; ++i) {"
         "    float place = 0.55 + float(i) * 0.38, size = 0.03 + 0.035 * mod(float(i) * 1.7, 2.0);"
         "    float far = distance(uv * wide, mix(flare.xy, vec2(0.5), place) * wide);"
         "    float ring = smoothstep(size, size * 0.9, far) * (0.35 + 0.65 * smoothstep(0.0, size, far));"
         "    seen += light * 0.1 * ring * vec3(1.0, 0.75 + 0.2 * sin(float(i) * 2.0), 0.6 + 0.35 * cos(float(i) * 1.6));"
         "  }"
         "}"
         "if (curve != vec4(1.0)) {"
         "  seen = pow(max(seen, 0.0), curve.rgb);"
         "  seen = mix(vec3(brightness(seen)), seen, curve.a);"
         "}"
         "result = vec4(seen, 1.0);",
         true, true},
    };
    // clang-format on
    return codes;
}

}  // namespace

const LookCode& FindLookCode(std::string_view name) {
    for (const LookCode& code : Codes())
        if (name == code.name) return code;
    LogWarning("There is no look named " + std::string(name));
    return Codes().front();
}

}  // namespace Orvane
