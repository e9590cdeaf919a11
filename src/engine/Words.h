// Lines that people write: names, numbers and lists between commas.
#pragma once

#include "engine/Math.h"

namespace Orvane {

std::string_view Trim(std::string_view text);
std::string_view TakeUntil(std::string_view& text, char end);  // trimmed; the rest stays in `text`

Color ToColor(std::string_view text);  // "ff8030" or "ff803080"; throws when it is none

// What an action was written with. In  "Animate Damage, until 0.4, twice"  the first word has no name, the last no value.
class ActionWords {
public:
    static ActionWords Read(std::string_view text);
    std::vector<std::pair<std::string, std::string>> words;

    const std::string* Find(std::string_view word) const;
    bool Has(std::string_view word) const { return Find(word) || Text() == word; }
    std::string Text(std::string_view word = {}, std::string_view otherwise = {}) const;
    float Number(std::string_view word, float otherwise = 0) const;
    int Whole(std::string_view word, int otherwise = 0) const;  // without a fraction
    Vector3 Vector(std::string_view word, Vector3 otherwise = {}) const;  // "1 0.5 0"
    // "1 0 0 to 2 0.5 0", or one place alone. What is left out is 0.
    std::pair<Vector3, Vector3> Way(std::string_view word, Vector3 otherwise = {}) const;
    // One of these names, by its place.
    int Choice(std::string_view word, std::initializer_list<std::string_view> names, int otherwise = 0) const;
};

}  // namespace Orvane
