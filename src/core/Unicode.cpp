#include "core/Unicode.h"

#include <unicode/utf8.h>

namespace Orvane::Unicode {

namespace {

constexpr char32_t Replacement = 0xFFFD;

template <class Take>
void Read(std::string_view text, Take take) {
    for (size_t i = 0; i < text.size();) {
        UChar32 character;
        U8_NEXT(text, i, text.size(), character);
        take(character < 0 ? Replacement : char32_t(character), character < 0);
    }
}

void Append(std::string& text, char32_t character) {
    std::array<char, U8_MAX_LENGTH> bytes;
    size_t size = 0;
    U8_APPEND_UNSAFE(bytes, size, character);
    text.append(bytes.data(), size);
}

}  // namespace

std::u32string Decode(std::string_view text) {
    std::u32string characters;
    characters.reserve(text.size());
    Read(text, [&](char32_t character, bool) { characters += character; });
    return characters;
}

std::string Encode(std::u32string_view text) {
    std::string bytes;
    bytes.reserve(text.size());
    for (char32_t character : text) Append(bytes, character);
    return bytes;
}

std::string Repair(std::string text) {
    bool sound = true;
    Read(text, [&](char32_t, bool malformed) { sound &= !malformed; });
    return sound ? text : Encode(Decode(text));
}

size_t CountCharacters(std::string_view text) {
    size_t count = 0;
    Read(text, [&](char32_t, bool) { ++count; });
    return count;
}

}  // namespace Orvane::Unicode
