/*
 * Cuts lines that people write into trimmed pieces and turns the pieces into numbers, colours and
 * named words. Everything rests on `TakeUntil`, which shortens the caller's view as it goes;
 * `ActionWords::Read` uses it to split at commas and then at the first space. The getters look
 * words up through `Find`, which also marks them as read, so `RefuseUnread` has to be called after
 * them. A missing word gives the caller's fallback, while one that cannot be parsed throws
 * std::invalid_argument.
 */
#include "engine/Words.h"

#include "engine/ParseNumber.h"

namespace Orvane {

std::string_view Trim(std::string_view text) {
    const size_t begin = text.find_first_not_of(" \t\r");
    if (begin == text.npos) return {};
    return text.substr(begin, text.find_last_not_of(" \t\r") - begin + 1);
}

std::string_view TakeUntil(std::string_view& text, char end) {
    // Without `end` the whole text is taken and the rest becomes empty, which is how the loop in
    // `Read` ends.
    const size_t found = std::min(text.find(end), text.size());
    const std::string_view taken = Trim(text.substr(0, found));
    text = Trim(text.substr(std::min(found + 1, text.size())));
    return taken;
}

Color ToColor(std::string_view text) {
    const auto value = ParseNumber<uint32_t>(text, 16);
    if (!value || (text.size() != 6 && text.size() != 8)) throw std::invalid_argument("no colour: " + std::string(text));
    // Six digits get a full alpha: ff8030 becomes ff8030ff, and its green is 0x80 / 255, about
    // 0.5.
    const uint32_t bits = text.size() == 6 ? *value << 8 | 255 : *value;
    const auto part = [&](int shift) { return float(bits >> shift & 255) / 255; };
    return {part(24), part(16), part(8), part(0)};
}

ActionWords ActionWords::Read(std::string_view text) {
    ActionWords read;
    for (bool isFirst = true; !text.empty(); isFirst = false) {
        std::string_view part = TakeUntil(text, ',');
        // Taking the name shortens `part`, so it must happen before the value is copied. "Damage,
        // until 0.4, twice" gives an unnamed Damage, until with 0.4, and twice with an empty
        // value.
        std::string name(isFirst && part.find(' ') == part.npos ? std::string_view() : TakeUntil(part, ' '));
        read.words.push_back({std::move(name), std::string(part)});
    }
    return read;
}

template <class T = float>
static T ToNumber(std::string_view text) {
    if (const auto number = ParseNumber<T>(text)) return *number;
    throw std::invalid_argument("no number: " + std::string(text));
}

const std::string* ActionWords::Find(std::string_view word) const {
    // Of two words with one name only the first is found; the second stays unread, and
    // `RefuseUnread` reports it.
    const auto found = std::ranges::find(words, word, &Word::name);
    if (found == words.end()) return nullptr;
    found->isRead = true;
    return &found->value;
}

// The first one may stand alone.
bool ActionWords::Has(std::string_view word) const {
    if (Find(word)) return true;
    const bool isFirst = !words.empty() && words[0].name.empty() && words[0].value == word;
    if (isFirst) words[0].isRead = true;
    return isFirst;
}

void ActionWords::RefuseUnread() const {
    const auto unread = std::ranges::find(words, false, &Word::isRead);
    if (unread != words.end())
        throw std::invalid_argument("nobody reads \"" + (unread->name.empty() ? unread->value : unread->name) + "\"");
}

std::string ActionWords::Text(std::string_view word, std::string_view otherwise) const {
    const std::string* found = Find(word);
    return found ? *found : std::string(otherwise);
}

float ActionWords::Number(std::string_view word, float otherwise) const {
    const std::string* found = Find(word);
    return found ? ToNumber(*found) : otherwise;
}

int ActionWords::Whole(std::string_view word, int otherwise) const {
    const std::string* found = Find(word);
    return found ? ToNumber<int>(*found) : otherwise;
}

Vector3 ActionWords::Vector(std::string_view word, Vector3 otherwise) const {
    const std::string* found = Find(word);
    if (!found) return otherwise;
    std::string_view text = *found;
    Vector3 vector;
    vector.x = ToNumber(TakeUntil(text, ' '));
    vector.y = ToNumber(TakeUntil(text, ' '));
    // z keeps its default when only two numbers are written.
    if (!text.empty()) vector.z = ToNumber(text);
    return vector;
}

std::pair<Vector3, Vector3> ActionWords::Way(std::string_view word, Vector3 otherwise) const {
    const std::string* found = Find(word);
    if (!found) return {otherwise, otherwise};
    const auto read = [](std::string_view text) {
        Vector3 vector;
        for (float* value : {&vector.x, &vector.y, &vector.z})
            if (!text.empty()) *value = ToNumber(TakeUntil(text, ' '));
        if (!text.empty()) throw std::invalid_argument("more than three numbers");
        return vector;
    };
    // "1 0 0 to 2 0 0" is cut at 5, and the second place starts four characters on, at 9. Without
    // " to " both places are the same.
    const size_t to = found->find(" to ");
    const Vector3 from = read(std::string_view(*found).substr(0, to));
    return {from, to == found->npos ? from : read(std::string_view(*found).substr(to + 4))};
}

int ActionWords::Choice(std::string_view word, std::span<const std::string_view> names, int otherwise) const {
    const std::string* found = Find(word);
    if (!found) return otherwise;
    const auto name = std::ranges::find(names, std::string_view(*found));
    if (name == names.end()) throw std::invalid_argument("unknown name: " + *found);
    return int(name - names.begin());
}

}  // namespace Orvane
