// What the looks of a model are made of. Effects, state graphs and timelines choose one by its number and move its
// values; the model shows it.
#pragma once

#include "engine/Math.h"

namespace Orvane {

enum class MaterialType {
    CharacterDrawOp,
    CharacterDrawTr,
    PlayerDead,
    EnemyDead,
    BuffUp,
    BuffDown,
    Harden,
    ChamaeleonAppear,
    ChamaeleonAttribute,
    CharacterDrawStar,
    VarozavevBackLight,
    TextureSwitch,
    MorwaCoreAppear,
    CharacterDrawGray,
    PlumbleDead,
    Phantom,
    Num,
};

// Each model has one, for all its looks.
struct MaterialControl {
    Color applyColor{0.5f, 0.5f, 0.5f, 1};  // grey leaves the picture as it is
    float deadWeight = 0, weight = 0;  // how far it is dead; turned to stone
    float ShadowRatio = 0, LightRatio = 0;
    float AnimationTime = 0;
    bool grayScaleMode = false;
};

// How a picture is drawn: a tint of 1 leaves it as it is, 0 makes it black, 2 white.
struct Appearance {
    Color tint;
    float gray = 0, burnt = 0;
    Color ember;
};

// The common looks take the model's colour, the others a colour of their own.
constexpr bool IsPlain(MaterialType type) {
    return type == MaterialType::CharacterDrawOp || type == MaterialType::PlumbleDead || type == MaterialType::Phantom;
}
Appearance GetAppearance(MaterialType type, const MaterialControl& control);

}  // namespace Orvane
