/*
 * Works on indented text instead of a tree: with one value or bracket to a line, a change is an
 * edit of lines. Each turn draws a line and either repeats the items of a list or puts something
 * else in place of the value, taking care of the commas. At the end the lines are joined again.
 * The same random sequence gives the same result, so a failure can be repeated.
 */
#include "AlterJson.h"

#include "core/Json.h"

namespace Orvane {
namespace {

// A line of the indented text: its key, if it has one, and where its value begins.
struct Line {
    // For two spaces and then "a": 5, indent is 2, the key is a and value is 7, where the 5
    // stands. Without a key, value equals indent. The key only views the text and must be used
    // before the line changes.
    explicit Line(const std::string& text) : indent(text.find_first_not_of(' ')), value(indent) {
        const size_t colon = text[indent] == '"' ? text.find("\": ") : std::string::npos;
        if (colon == std::string::npos || text[colon - 1] == '\\') return;
        key = std::string_view(text).substr(indent + 1, colon - indent - 1);
        value = colon + 3;
    }
    size_t indent, value;
    std::string_view key;
};

template <class Values>
const auto& AnyOf(const Values& values, MtRandom& random) {
    return values[size_t(random.Range(0, int32_t(std::size(values))))];
}

std::string AnyScalar(char old, MtRandom& random) {
    static const std::string Texts[] = {R"("")", "null", R"("$(Name)<size=999>")", '"' + std::string(50'000, 'W') + '"'};
    static const std::string Numbers[] = {"-1",  "0",   "1",      "2",          "3",        "4",        "7",
                                          "255", "999", "100000", "2147483647", "10000101", "30000100", "null"};
    // The first character tells the kind: booleans flip, texts become other texts, and numbers,
    // like null, take one from the numbers.
    if (old == 't' || old == 'f') return old == 't' ? "false" : "true";
    return old == '"' ? AnyOf(Texts, random) : AnyOf(Numbers, random);
}

}  // namespace

std::string AlterJson(std::string_view json, MtRandom& random, int changes, const std::function<bool(std::string_view key)>& spared) {
    constexpr size_t MostLines = 100'000;
    std::vector<std::string> lines;
    std::istringstream indented(JsonMapper::Indented(json));
    for (std::string line; std::getline(indented, line);) lines.push_back(std::move(line));

    for (; changes > 0 && lines.size() > 2; --changes) {
        // The upper bound is not drawn, as AnyOf relies on too, so the first and last lines, the
        // outer brackets, stay.
        const auto at = size_t(random.Range(1, int32_t(lines.size()) - 1));
        std::string& line = lines[at];
        const Line parts(line);
        const char kind = line[parts.value];
        // A closing bracket or a spared key uses up its turn, so fewer values may change than were
        // asked for.
        if (kind == ']' || kind == '}' || (spared && spared(parts.key))) continue;
        auto end = lines.begin() + std::ptrdiff_t(at) + 1;
        const bool isOpened = line.ends_with('[') || line.ends_with('{');
        // What is inside is indented deeper, so the next line with the same indent closes this
        // value. From here on end is one past that line.
        if (isOpened)
            end = std::find_if(end, lines.end(), [&](const std::string& other) { return Line(other).indent == parts.indent; }) + 1;
        const std::string comma = std::prev(end)->ends_with(',') ? "," : "";

        if (isOpened && kind == '[' && lines.size() < MostLines && random.Range(0, 2) == 0) {  // the same again and again
            // Copied before the comma is added below, so the last item is still bare and each copy
            // can get its own.
            std::vector<std::string> items(lines.begin() + std::ptrdiff_t(at) + 1, end - 1);
            end[-2] += ',';
            std::vector<std::string> more;
            for (int copies = random.Range(1, 60); copies > 0 && more.size() + lines.size() < MostLines; --copies) {
                more.insert(more.end(), items.begin(), items.end());
                more.back() += copies > 1 ? "," : "";
            }
            // When the limit on lines stops the copying early, the last copy still has a comma,
            // which JSON forbids before the bracket.
            if (more.back().ends_with(',')) more.back().pop_back();
            lines.insert(end - 1, more.begin(), more.end());
            continue;
        }
        const std::string other = kind == '[' ? "[]" : kind == '{' ? "{}" : AnyScalar(kind, random);
        // A list or record turns to null when the draw is 0, and is emptied otherwise. The comma
        // of its last line is put back, since that line is erased next.
        line = line.substr(0, parts.value) + (kind == '[' || kind == '{' ? random.Range(0, 3) ? other : "null" : other) + comma;
        lines.erase(lines.begin() + std::ptrdiff_t(at) + 1, end);
    }
    std::string altered;
    for (const std::string& line : lines) altered += line;
    return altered;
}

}  // namespace Orvane
