/*
 * Keeps a typed name within its limits and holds the last one accepted. Each change of the text is
 * cleaned and written back; the end of editing trims it and checks it for forbidden words.
 */
#include "ui/widgets/NameField.h"

#include "core/Unicode.h"
#include "data/SmutFilter.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"

namespace Orvane {
namespace {

std::string MakeName(std::string_view typed) {
    const std::string allowed = StringSurrogateUtility::DeleteCrLf(StringSurrogateUtility::StripEmoji(typed));
    // Cut after decoding, so that the limit counts code points and no letter is split between its
    // bytes.
    return Unicode::Encode(Unicode::Decode(allowed).substr(0, NameField::MaxLength));
}

// Control characters and the space, then the no-break and the ideographic space.
bool IsBlankLetter(char32_t letter) { return letter <= ' ' || letter == 0xA0 || letter == 0x3000; }

// What stands in a sentence begins and ends with a letter.
std::string WithoutOuterBlanks(std::string_view text) {
    const std::u32string letters = Unicode::Decode(text);
    const auto begin = std::ranges::find_if_not(letters, IsBlankLetter);
    // Searches backwards no further than the beginning, so text of nothing but blanks gives an
    // empty range.
    const auto end = std::find_if_not(letters.rbegin(), std::make_reverse_iterator(begin), IsBlankLetter).base();
    return Unicode::Encode({begin, end});
}

}  // namespace

NameField::NameField(InputField* inputField) : field(inputField) {
    if (!field) return;
    field->onValueChanged.Add(this, [this](const std::string& text) {
        const std::string allowed = MakeName(text);
        field->SetText(allowed);
        onChanged();
        if (allowed != text) onRefused();
    });
    field->onEndEdit.Add(this, [this](const std::string& text) { Accept(text); });
}

bool NameField::IsBlank() const { return !field || WithoutOuterBlanks(field->GetText()).empty(); }

void NameField::Clear() {
    name.clear();
    if (field) field->SetText("");
    onChanged();
}

void NameField::Accept(std::string_view typed) {
    std::string wanted = WithoutOuterBlanks(typed);
    // An empty name skips the check and is accepted, which clears the former one.
    const bool isForbidden = !wanted.empty() && SmutFilter::IsNGNameWord(wanted, true);
    if (!isForbidden) name = std::move(wanted);
    // After a forbidden word this is still the former name, so the field goes back to it before
    // the dialog appears.
    field->SetText(name);
    onChanged();
    if (isForbidden) SmutFilter::ShowNGWordDialog();
}

}  // namespace Orvane
