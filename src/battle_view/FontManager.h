// How the numbers of a battle are written: what each kind of damage and each element looks like.
#pragma once

#include "engine/Math.h"

namespace Orvane {

class Handle;

struct FontMaterial {
    Color color, outlineColor = Color::Black();
    float outline = 0;
};

class FontManager {
public:
    void RequestFontMaterialLoad();
    bool IsLoaded() const;  // also when there is nothing to load
    const FontMaterial* GetFontMaterial(uint32_t fontUid);  // none: it has not come yet, or there is none
    void Reset();

private:
    std::weak_ptr<Handle> handle;
    std::optional<std::map<uint32_t, FontMaterial>> materials;
};

}  // namespace Orvane
