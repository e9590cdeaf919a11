/*
 * Reads settings.txt from the content folder on first use and keeps it as one map, which lookups
 * and overrides share.
 */
#include "engine/Settings.h"

#include "engine/Files.h"
#include "engine/Paths.h"

namespace Orvane {
namespace {

using Values = std::map<std::string, std::string, std::less<>>;

std::string_view Trim(std::string_view text) {
    size_t first = text.find_first_not_of(" \t\r");
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

Values Read(std::string_view text) {
    Values values;
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        const std::string_view line = Trim(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
        const size_t equals = line.find('=');
        if (line.empty() || line[0] == '#' || equals == line.npos) continue;
        // Of two lines with one name the first counts. Only the first equals sign divides, so "a =
        // b=c" gives a the value "b=c".
        values.emplace(Trim(line.substr(0, equals)), Trim(line.substr(equals + 1)));
    }
    return values;
}

Values& TheValues() {
    // Without a text to read the map starts empty, so the error comes from Setting, at the first
    // name asked for.
    static Values values = Read(ReadFile(JoinPath(ContentFolder(), "settings.txt")).value_or(""));
    return values;
}

}  // namespace

const std::string& Setting(std::string_view name) {
    auto found = TheValues().find(name);
    if (found == TheValues().end()) throw std::runtime_error("content/settings.txt lacks " + std::string(name));
    return found->second;
}

void OverrideSetting(const std::string& name, std::string value) { TheValues()[name] = std::move(value); }

}  // namespace Orvane
