// The file has one line for each value: a checksum of what follows, type, name and value, with a blank between.
// Names and texts carry their blanks, line feeds and the like as %XX.
#include "engine/Preferences.h"

#include "engine/Checksum.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/ParseNumber.h"
#include "engine/Paths.h"

namespace Orvane {
namespace {

// Lets a blank and a line feed part the fields and lines of the file: "a b" becomes "a%20b", and %
// itself "%25". Bytes from 0x80 up stay as they are, so UTF-8 passes through.
std::string Escape(std::string_view text) {
    std::string escaped;
    for (char c : text) {
        if (uint8_t(c) > ' ' && c != '%' && c != 0x7f) {
            escaped += c;
        } else {
            char digits[4];
            std::snprintf(digits, sizeof digits, "%%%02X", uint8_t(c));
            escaped += digits;
        }
    }
    return escaped;
}

std::optional<std::string> Unescape(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '%') {
            plain += text[i];
            continue;
        }
        // Two digits must follow: "%4" at the end of a text makes the whole text unreadable.
        if (i + 3 > text.size()) return std::nullopt;
        const auto code = ParseNumber<uint8_t>(text.substr(i + 1, 2), 16);
        if (!code) return std::nullopt;
        plain += char(*code);
        i += 2;
    }
    return plain;
}

// Without a base, a float gets the shortest digits that read back as the same value.
template <class T, class... Base>
std::string Digits(T number, Base... base) {
    char digits[32];
    return {digits, std::to_chars(digits, std::end(digits), number, base...).ptr};
}

// Takes the checksum off a line. Lines of older files have none.
bool IsWhole(std::string_view& line) {
    if (line.size() > 1 && line[1] == ' ') return true;
    const size_t blank = std::min(line.find(' '), line.size());
    const auto checksum = ParseNumber<uint64_t>(line.substr(0, blank), 16);
    // Off before the sum is taken, so that it covers just what Flush summed. A checksum that
    // cannot be read is absent and equals no sum.
    line.remove_prefix(std::min(blank + 1, line.size()));
    return checksum == Checksum(line);
}

}  // namespace

Preferences::Preferences() : Preferences(JoinPath(Storage().persistent, "preferences")) {}

Preferences::Preferences(std::string path) : path(std::move(path)) {
    if (auto text = ReadFile(this->path)) Read(*text);
}

void Preferences::Read(std::string_view text) {
    size_t damaged = 0;
    while (!text.empty()) {
        std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(text.size(), line.size() + 1));
        // IsWhole must come first, as it shortens the line. In "i volume 7" the name then begins
        // at 2 and its blank is at 8, which leaves "7" as the value.
        size_t blank = IsWhole(line) && line.size() > 2 ? line.find(' ', 2) : line.npos;
        auto name = blank == line.npos ? std::nullopt : Unescape(line.substr(2, blank - 2));
        auto keep = [&](auto value) {
            if (value) values[*name] = *value;
            else ++damaged;
        };
        std::string_view value = name ? line.substr(blank + 1) : line;
        if (name && line.starts_with("i ")) keep(ParseNumber<int32_t>(value));
        else if (name && line.starts_with("f ")) keep(ParseNumber<float>(value));
        else if (name && line.starts_with("s ")) keep(Unescape(value));
        else ++damaged;
    }
    if (damaged) LogError("Preferences: " + std::to_string(damaged) + " damaged lines left out");
}

void Preferences::Set(std::string_view name, Value value) {
    auto [place, isNew] = values.try_emplace(std::string(name), value);
    // An equal value leaves the file alone. One of another type counts as different, even 1 and
    // 1.0.
    if (!isNew && place->second == value) return;
    place->second = std::move(value);
    dirty = true;
}

void Preferences::Delete(std::string_view name) {
    auto found = values.find(name);
    if (found == values.end()) return;
    values.erase(found);
    dirty = true;
}

bool Preferences::Flush() {
    if (!dirty) return true;
    std::string text;
    for (const auto& [name, value] : values) {
        // In the order of Value's types, since index() picks from here.
        constexpr const char* types[] = {"i ", "f ", "s "};
        std::string line = types[value.index()] + Escape(name) + ' ';
        if (auto* plain = std::get_if<std::string>(&value)) line += Escape(*plain);
        else if (auto* whole = std::get_if<int32_t>(&value)) line += Digits(*whole);
        else line += Digits(std::get<float>(value));
        text += Digits(Checksum(line), 16) + ' ' + line + '\n';
    }
    // After a failed write the values stay dirty, and the next Flush, at the latest the
    // destructor's, tries again.
    dirty = !WriteFile(path, text);
    return !dirty;
}

}  // namespace Orvane
