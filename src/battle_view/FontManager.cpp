#include "battle_view/FontManager.h"

#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "tables/Accessor.h"
#include "tables/Text.h"

namespace Orvane {

// As the bundle has it.
struct WrittenFontMaterial {
    std::string color, outlineColor;  // "FF9A9A"
    float outline = 0;
};
RECORD(WrittenFontMaterial, color, outlineColor, outline);

static Color ToColor(const std::string& text) {
    uint32_t value = 0xffffff;
    std::from_chars(text.data(), text.data() + text.size(), value, 16);
    const auto part = [&](int shift) { return float(value >> shift & 255) / 255; };
    return {part(16), part(8), part(0), 1};
}

void FontManager::RequestFontMaterialLoad() {
    if (handle.expired()) handle = Global::resourceSystem().Request("font.ab");
}

bool FontManager::IsLoaded() const {
    const auto request = handle.lock();
    return request && request->isSuccess;
}

const FontMaterial* FontManager::GetFontMaterial(uint32_t fontUid) {
    if (!materials && IsLoaded()) {
        materials.emplace();
        for (const FONT& font : Accessor::Font)
            if (const auto written = ReadAsset<WrittenFontMaterial>(handle.lock()->GetResource(font.materialName.View())))
                materials->emplace(font.uid, FontMaterial{ToColor(written->color), ToColor(written->outlineColor), written->outline});
    }
    if (!materials) return nullptr;
    const auto found = materials->find(fontUid);
    return found == materials->end() ? nullptr : &found->second;
}

void FontManager::Reset() {
    materials.reset();
    if (const auto request = handle.lock()) request->Release();
    handle.reset();
}

}  // namespace Orvane
