#include "engine/draw/Looks.h"

#include "engine/Log.h"

namespace Orvane {
namespace {

using enum LookCode::Blend;

const std::vector<LookCode>& Codes() {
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
        // A hole: centre and radius in the world, and the width of its edge.
        {"Hole", Normal, {{"circle", {0, 0, 0, 1}}},
         "result = texel * tint * smoothstep(circle.z, circle.z + max(circle.w, 0.001), distance(place, circle.xy));"},
    };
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
