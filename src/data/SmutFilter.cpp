/*
 * Checks texts that players write and masks those they read against two word lists from the
 * tables. Words and texts go through the same loose folding, so they can be compared letter by
 * letter. A check only answers yes or no, and refuses renderer tags outright. Hiding works on the
 * decoded original instead, so what is not removed or masked keeps its own spelling.
 */
#include "data/SmutFilter.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Unicode.h"
#include "tables/Accessor.h"
#include "tables/Text.h"

namespace Orvane {

namespace {

using Characters = std::u32string;

constexpr std::u32string_view deleteStr = U" \u3000_\uFF3F\u30FB.\r\n";
constexpr char32_t hideChar = U'\u25A0';
constexpr size_t maxHideChar = 3;
// In capitals, as `FindTag` compares against capitals, and without the closing bracket, so that
// tags with values match too: "<COLOR" finds "<color=red>".
constexpr std::u32string_view tagString[] = {
    U"<COLOR",  U"<SIZE",  U"<B",  U"<I",  U"<S",  U"<MATERIAL",  U"<QUAD",  U"<#",
    U"</COLOR", U"</SIZE", U"</B", U"</I", U"</S", U"</MATERIAL", U"</QUAD",
};

template <class Row>
std::vector<Characters> ReadWords(const KeyedTable<Row>& table) {
    std::vector<Characters> words;
    for (const Row& row : table) {
        Characters word = Unicode::Loose(Unicode::Decode(row.word)).letters;
        // An empty word would be found in any text, and `Mask` would never get past it.
        if (!word.empty()) words.push_back(std::move(word));
    }
    // Longer words must be masked first. If "ab" went before "abc", the text "abc" would keep its
    // "c".
    std::ranges::stable_sort(words, std::greater(), &Characters::size);
    return words;
}

// The first tag of a kind, with its brackets; empty when there is none.
Characters FindTag(const Characters& text, std::u32string_view prefix) {
    Characters upper = text;
    std::ranges::transform(upper, upper.begin(), Unicode::ToUpper);
    const size_t begin = upper.find(prefix);
    const size_t end = begin == upper.npos ? begin : upper.find(U'>', begin);
    // Covers both a missing prefix and a missing ">". The tag is cut from the original text, so
    // its case is kept and it can be searched for there.
    return end == upper.npos ? Characters() : text.substr(begin, end + 1 - begin);
}

bool ContainsAny(const Characters& letters, const std::vector<Characters>& words) {
    return std::ranges::any_of(words, [&](const Characters& word) { return letters.find(word) != letters.npos; });
}

void Mask(Characters& text, const std::vector<Characters>& words) {
    Unicode::Loose loose(text);
    for (const Characters& word : words) {
        for (size_t found = 0; (found = loose.letters.find(word, found)) != Characters::npos;) {
            // `places` leads from a folded letter back to its position in the text. The stretch
            // hidden may therefore be longer than the word, if folding dropped or joined
            // characters.
            const size_t begin = loose.places[found], length = loose.places[found + word.size()] - begin;
            // Two characters become two squares, but five become three.
            const size_t hidden = std::min(length, maxHideChar);
            text.replace(begin, length, hidden, hideChar);
            // The replacement may have shortened the text, so the old places no longer fit.
            loose = Unicode::Loose(text);
            found += hidden;
        }
    }
}

}  // namespace

// The tables are read once, here, so they must be filled before the filter is first made.
SmutFilter::SmutFilter() : names(ReadWords(Accessor::NGName)), words(ReadWords(Accessor::SmutFilter)) {}

bool SmutFilter::CheckNgWord(std::string_view word, CheckType checkType, bool useDeleteStr) const {
    if (word.empty()) return false;
    Characters text = Unicode::Decode(word);
    // Done before the search for tags, so "< b>" is refused as "<b>" is.
    if (useDeleteStr) std::erase_if(text, [](char32_t character) { return deleteStr.find(character) != deleteStr.npos; });
    for (std::u32string_view prefix : tagString)
        if (!FindTag(text, prefix).empty()) return false;
    const Characters letters = Unicode::Loose(text).letters;
    return !(checkType & Name && ContainsAny(letters, names)) && !(checkType & Words && ContainsAny(letters, words));
}

void SmutFilter::ShowNGWordDialog(Owner owner, DialogCallback onClose) {
    Global::dialogManger().OpenErrorDialogByMessageId(ErrorDialogType::ButtonClose, MsgId::NGWordHeader, MsgId::NGWordMessage,
                                                      Owner::Nobody(), {}, [owner, onClose](DialogButton button) {
                                                          // Asked when the dialog closes, not when it opens:
                                                          // an owner that has gone by then is not called.
                                                          if (onClose && owner.IsAlive()) onClose(button);
                                                      });
}

std::string SmutFilter::NgWordHide(std::string_view word, CheckType checkType) const {
    Characters text = Unicode::Decode(word);
    for (std::u32string_view prefix : tagString)
        if (const Characters tag = FindTag(text, prefix); !tag.empty())
            for (size_t place; (place = text.find(tag)) != text.npos;) text.erase(place, tag.size());
    if (checkType & Name) Mask(text, names);
    if (checkType & Words) Mask(text, words);
    return Unicode::Encode(text);
}

}  // namespace Orvane
