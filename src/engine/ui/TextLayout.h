// Where the letters of a text stand: tags, lines, alignment. Knows nothing of drawing.
#pragma once

#include "engine/ui/Graphics.h"

namespace Orvane {

struct TextSettings {
    int font = 0;
    float size = 24;
    float lineSpacing = 1;
    Align align = Align::Left;
    float width = 0;  // of a line; 0: as long as it comes
    bool isRich = false;
};

struct PlacedLetter {
    char32_t letter;
    float x, y;  // where it stands: from the left and down from the top
    float size;
    float advance;
    std::optional<Color> color;
    bool bold, italic, underlined, struck;
    int index;  // among the text's characters without its tags
    std::shared_ptr<const Sprite> sprite;
};

struct TextLayout {
    std::vector<PlacedLetter> letters;  // without blanks and line ends
    Vector2 size;
    float longestLine = 0;  // as it would be without a width
    int characters = 0;     // without the tags
    bool cutsWord = false;  // since it is longer than a line
};

TextLayout LayOutText(std::string_view text, const TextSettings& settings);

// For who counts the tags' characters too: how many are seen up to each character of a rich text.
std::vector<int> CountSeenCharacters(std::string_view text);

}  // namespace Orvane
