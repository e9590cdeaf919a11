// Fonts with their own materials.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class FontManager {
public:
    void RequestFontMaterialLoad();
    void Reset();
};

}  // namespace Orvane
