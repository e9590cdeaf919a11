// Typefaces, and their letters drawn into pages on first use.
#pragma once

#include "engine/draw/Painter.h"

namespace Orvane::Fonts {

// The number of the typeface `font/NAME.ttf`; the game's main one when there is none of this name.
int Find(std::string_view name);
float GetAdvance(int font, char32_t letter);  // for a text of size 1

struct Style {
    int size;           // in pixels of the screen
    float outline = 0;  // how far the letter is widened, in pixels
    int shift = 0;      // to the right, in quarters of a pixel
    bool bold = false;
};
struct Glyph {
    std::shared_ptr<const Texture> page;  // none: nothing to see
    Rect uv;
    Rect box;  // in pixels, from where the letter stands
};
const Glyph& Draw(int font, char32_t letter, const Style& style);
// All white, for lines.
const Glyph& DrawWhite();

// Changes when the pages were full and have been begun anew.
uint32_t GetEdition();

}  // namespace Orvane::Fonts
