/*
 * Converts between UTF-8 and code points with ICU, and builds the folded letters for loose
 * comparison. Read walks the bytes and hands each code point to a callback; Decode, Repair and
 * CountCharacters differ in what that callback does. Loose takes each letter through width, voiced
 * mark, kana and case, in that order, and records where it began.
 */
#include "core/Unicode.h"

#include <unicode/uchar.h>
#include <unicode/unorm2.h>
#include <unicode/utf8.h>

namespace Orvane::Unicode {

namespace {

constexpr char32_t Replacement = 0xFFFD;

template <class Take>
void Read(std::string_view text, Take take) {
    for (size_t i = 0; i < text.size();) {
        UChar32 character;
        // The macro moves i past what it read, even when the bytes are malformed, so the loop
        // needs no step of its own. A negative result marks malformed input.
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

constexpr char32_t VoicedMark = 0x3099, SemiVoicedMark = 0x309A;
constexpr char32_t HiraganaToKatakana = 0x60;

// The common form of a letter that has a full-width or a half-width one.
char32_t CommonWidth(char32_t character) {
    int width = u_getIntPropertyValue(UChar32(character), UCHAR_EAST_ASIAN_WIDTH);
    if (width != U_EA_FULLWIDTH && width != U_EA_HALFWIDTH) return character;
    UErrorCode error = U_ZERO_ERROR;
    std::array<UChar, 4> form;
    int32_t length = unorm2_getRawDecomposition(unorm2_getNFKCInstance(&error), UChar32(character), form.data(), form.size(), &error);
    // Only a form of one UTF-16 unit is taken: U+FF21 becomes U+0041. A letter with no
    // decomposition, or a longer one, stays as it is.
    return length == 1 && U_SUCCESS(error) ? form[0] : character;
}

// The letter with its mark, or 0.
char32_t Compose(char32_t letter, char32_t mark) {
    if (mark != VoicedMark && mark != SemiVoicedMark) return 0;
    UErrorCode error = U_ZERO_ERROR;
    UChar32 composed = unorm2_composePair(unorm2_getNFCInstance(&error), UChar32(letter), UChar32(mark));
    // ICU answers with a negative value when the pair has no composed form.
    return composed > 0 ? char32_t(composed) : 0;
}

char32_t ToHiragana(char32_t character) {
    // The two kana blocks lie 0x60 apart: U+30AB becomes U+304B. The long vowel mark U+30FC is
    // outside these ranges and stays.
    const bool isKatakana = (character >= 0x30A1 && character <= 0x30F6) || character == 0x30FD || character == 0x30FE;
    return isKatakana ? character - HiraganaToKatakana : character;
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

bool IsCombiningMark(char32_t character) { return U_GET_GC_MASK(UChar32(character)) & U_GC_M_MASK; }

char32_t ToUpper(char32_t character) { return char32_t(u_toupper(UChar32(character))); }

Loose::Loose(std::u32string_view text) {
    for (size_t i = 0; i < text.size(); ++i) {
        // A skipped character leaves no entry in letters or places, so the two keep step with each
        // other but not with the text.
        if (u_hasBinaryProperty(UChar32(text[i]), UCHAR_DEFAULT_IGNORABLE_CODE_POINT)) continue;
        places.push_back(i);
        char32_t letter = CommonWidth(text[i]);
        // Half-width kana carry their mark as a separate character: U+FF76 and U+FF9E become
        // U+30AB and U+3099, then U+30AC, and are stored as the hiragana U+304C. The pair counts
        // as one letter, placed at the first of the two.
        if (char32_t composed = i + 1 < text.size() ? Compose(letter, CommonWidth(text[i + 1])) : 0) {
            letter = composed;
            ++i;
        }
        letters += char32_t(u_foldCase(UChar32(ToHiragana(letter)), U_FOLD_CASE_DEFAULT));
    }
    // The closing entry makes places one longer than letters, even for an empty text.
    places.push_back(text.size());
}

}  // namespace Orvane::Unicode
