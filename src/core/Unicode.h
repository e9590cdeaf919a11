// Texts are UTF-8 everywhere. What needs their characters goes through here.
#pragma once

#include "engine/Std.h"

namespace Orvane::Unicode {

std::u32string Decode(std::string_view text);  // malformed bytes become U+FFFD
std::string Encode(std::u32string_view text);
std::string Repair(std::string text);  // the same text, but for malformed bytes
size_t CountCharacters(std::string_view text);

bool IsCombiningMark(char32_t character);
char32_t ToUpper(char32_t character);

// A text as a reader hears it: without the differences between capital and small letters, hiragana and
// katakana, full and half widths.
struct Loose {
    explicit Loose(std::u32string_view text);

    std::u32string letters;
    std::vector<size_t> places;  // where each begins in the text; then its end
};

}  // namespace Orvane::Unicode
