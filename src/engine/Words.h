// Lines that people write: names, numbers and lists between commas.
#pragma once

#include "engine/EnumNames.h"
#include "engine/Math.h"

namespace Orvane {

std::string_view Trim(std::string_view text);
std::string_view TakeUntil(std::string_view& text, char end);  // trimmed; the rest stays in `text`

Color ToColor(std::string_view text);  // "ff8030" or "ff803080"; throws when it is none

// What an action was written with. In  "Animate Damage, until 0.4, twice"  the first word has no name, the last no value.
// It notes what was asked for: an action reads its words when it is made, and a word that it does not know is an error.
class ActionWords {
public:
    static ActionWords Read(std::string_view text);
    void RefuseUnread() const;  // throws std::invalid_argument

    const std::string* Find(std::string_view word) const;
    bool Has(std::string_view word) const;
    std::string Text(std::string_view word = {}, std::string_view otherwise = {}) const;
    float Number(std::string_view word, float otherwise = 0) const;
    int Whole(std::string_view word, int otherwise = 0) const;  // without a fraction
    Vector3 Vector(std::string_view word, Vector3 otherwise = {}) const;  // "1 0.5 0"
    // "1 0 0 to 2 0.5 0", or one place alone. What is left out is 0.
    std::pair<Vector3, Vector3> Way(std::string_view word, Vector3 otherwise = {}) const;
    // One of these names, by its place.
    int Choice(std::string_view word, std::span<const std::string_view> names, int otherwise = 0) const;
    int Choice(std::string_view word, std::initializer_list<std::string_view> names, int otherwise = 0) const {
        return Choice(word, std::span(names.begin(), names.size()), otherwise);
    }
    template <class Enum>
    Enum Choice(std::string_view word, Enum otherwise = {}) const {
        return Enum(Choice(word, NamesOf<Enum>(), int(otherwise)));
    }

private:
    struct Word {
        std::string name, value;
        mutable bool isRead = false;
    };
    std::vector<Word> words;
};

}  // namespace Orvane
