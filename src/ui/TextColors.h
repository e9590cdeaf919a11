// What the colour of a text says. Scenes write the same ones: content/fragments/Text begins with the usual.
#pragma once

#include "engine/Math.h"

namespace Orvane::TextColor {

inline constexpr Color Usual{0.957f, 0.945f, 0.91f, 1};  // #F4F1E8
inline constexpr Color Headline{1, 0.914f, 0.659f, 1};   // #FFE9A8
inline constexpr Color Note{0.722f, 0.769f, 0.91f, 1};   // #B8C4E8
inline constexpr Color Gain{0.612f, 1, 0.69f, 1};        // #9CFFB0
inline constexpr Color Warning{1, 0.604f, 0.604f, 1};    // #FF9A9A

}  // namespace Orvane::TextColor
