/*
 * Turns UTF-8 text with tags into letters with a place, size and style, broken into lines that fit
 * a width. `Take` reads one tag or letter from the front; a tag changes `state`, while a letter
 * goes through `Add` onto the unfinished `line`, and `EndLine` moves finished lines into `layout`.
 * `Run` closes the last line and moves the result out, so a `Layouter` serves one text.
 * `CountSeen` walks the same way but keeps only the counts.
 */
#include "engine/ui/TextLayout.h"

#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"

namespace Orvane {
namespace {

// The line of a text of size 1; capital letters and kanji have their middle in its middle.
constexpr float LineHeight = 1.2f, Ascent = 0.965f;

// What tags change. Each tag remembers what held before it, and its end brings that back.
struct State {
    std::optional<Color> color;
    float size = 0;
    float spacing = 0;     // between letters, by their size
    float lineHeight = 0;  // 0: by the text's size
    Align align = Align::Left;
    bool bold = false, italic = false, underlined = false, struck = false;
};

// With a `whole` of 40 and a `size` of 20, 50% gives 20 and 1.5em gives 30. Other units are passed
// over and the number is taken as it is; what is no number gives `whole`.
float ReadNumber(std::string_view value, float whole, float size) {
    float number = 0;
    const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
    if (error != std::errc() || !std::isfinite(number)) return whole;
    const std::string_view unit(end, value.data() + value.size());
    return unit == "%" ? whole * number / 100 : unit == "em" ? size * number : number;
}

std::optional<Color> ReadColor(std::string_view value) {
    static constexpr std::pair<std::string_view, Color> names[] = {
        {"black", {0, 0, 0}}, {"white", {1, 1, 1}}, {"red", {1, 0, 0}}, {"yellow", {1, 0.92f, 0.016f}}};
    for (const auto& [name, color] : names)
        if (value == name) return color;
    if (value.size() != 7 && value.size() != 9) return {};
    uint32_t bits = 0;
    const char* end = value.data() + value.size();
    if (value[0] != '#' || std::from_chars(value.data() + 1, end, bits, 16).ptr != end) return {};
    if (value.size() == 7) bits = bits << 8 | 255;
    auto part = [&](int shift) { return float(bits >> shift & 255) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

void SetColor(State& state, std::string_view value, const TextSettings&) {
    if (auto color = ReadColor(value)) state.color = color;
}
void SetSize(State& state, std::string_view value, const TextSettings& text) {
    // A percentage goes by the text's size, em by the size that holds here: in a text of 20,
    // within a size of 40, 50% is 10 and 0.5em is 20. The lower limit keeps a tag from making
    // `SetSpacing` divide by 0.
    state.size = std::clamp(ReadNumber(value, text.size, state.size), 1.f, 400.f);
}
void SetSpacing(State& state, std::string_view value, const TextSettings&) {
    // Kept as a share so that it grows with later sizes: 2 at a size of 20 is 0.1, and makes 4 at
    // 40.
    state.spacing = ReadNumber(value, 0, state.size) / state.size;
}
void SetLineHeight(State& state, std::string_view value, const TextSettings& text) {
    state.lineHeight = ReadNumber(value, text.size * LineHeight, text.size);
}
void SetAlign(State& state, std::string_view value, const TextSettings&) {
    state.align = value == "right" ? Align::Right : value == "center" ? Align::Center : Align::Left;
}
template <bool State::* Flag>
void Set(State& state, std::string_view, const TextSettings&) {
    state.*Flag = true;
}
template <auto Member>
void Restore(State& state, const State& before) {
    // Brings back this one member, not the whole state, so tags may cross: if bold ends within
    // italic, italic stays on.
    state.*Member = before.*Member;
}

struct Tag {
    std::string_view name;
    void (*open)(State&, std::string_view value, const TextSettings&);
    void (*close)(State&, const State& before);
};

constexpr std::array Tags{
    Tag{"color", SetColor, Restore<&State::color>},         Tag{"size", SetSize, Restore<&State::size>},
    Tag{"cspace", SetSpacing, Restore<&State::spacing>},    Tag{"line-height", SetLineHeight, Restore<&State::lineHeight>},
    Tag{"align", SetAlign, Restore<&State::align>},         Tag{"b", Set<&State::bold>, Restore<&State::bold>},
    Tag{"i", Set<&State::italic>, Restore<&State::italic>}, Tag{"u", Set<&State::underlined>, Restore<&State::underlined>},
    Tag{"s", Set<&State::struck>, Restore<&State::struck>},
};

// The next character of UTF-8 text; what is malformed reads as U+FFFD.
char32_t TakeCharacter(std::string_view& text) {
    const auto first = uint8_t(text.front());
    text.remove_prefix(1);
    if (first < 0x80) return first;
    const int more = first >= 0xf0 && first < 0xf8 ? 3 : first >= 0xe0 && first < 0xf0 ? 2 : first >= 0xc2 && first < 0xe0 ? 1 : 0;
    char32_t character = more ? first & (0x3f >> more) : 0xfffd;
    for (int i = 0; i < more; ++i) {
        // The odd byte stays in the text, for it may begin the next character.
        if (text.empty() || (uint8_t(text.front()) & 0xc0) != 0x80) return 0xfffd;
        character = character << 6 | (uint8_t(text.front()) & 0x3f);
        text.remove_prefix(1);
    }
    return character <= 0x10ffff ? character : 0xfffd;
}

bool IsBlank(char32_t letter) { return letter == ' ' || letter == 0x3000; }
bool IsEastern(char32_t letter) {
    return (letter >= 0x2e80 && letter <= 0xd7af) || (letter >= 0xf900 && letter <= 0xffef) || letter >= 0x20000;
}

// Whether a new line may begin between two letters.
bool MayPart(char32_t before, char32_t after) {
    constexpr std::u32string_view neverFirst =
        U"、。，．・：；？！）］｝」』】〉》〕”’…‥ー～々ゝゞヽヾ゛゜％,.)!?:;]}%"
        U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ";
    constexpr std::u32string_view neverLast = U"（［｛「『【〈《〔“‘([{$¥￥#";
    // Asked first, so that a run of blanks stays at the end of a line and the break comes after
    // the last of them.
    if (IsBlank(after)) return false;
    if (IsBlank(before)) return true;
    if (neverFirst.find(after) != neverFirst.npos || neverLast.find(before) != neverLast.npos) return false;
    if (before == '-') return after < '0' || after > '9';
    // Two western letters hold together; one eastern letter on either side is enough to part.
    return IsEastern(before) || IsEastern(after);
}

class Layouter {
public:
    // Only a reference is kept, so the settings must outlive the layouter.
    explicit Layouter(const TextSettings& settings) : settings(settings) {
        state.size = settings.size;
        state.align = settings.align;
    }
    TextLayout Run(std::string_view text);
    std::vector<int> CountSeen(std::string_view text);

private:
    void Take(std::string_view& text);
    bool TakeTag(std::string_view& text);
    void Add(char32_t letter, float advance, std::shared_ptr<const Sprite> sprite = nullptr);
    void EndLine(size_t end);

    const TextSettings& settings;
    State state;
    std::vector<std::pair<const Tag*, State>> open;
    TextLayout layout;
    std::vector<PlacedLetter> line;  // blanks too
    float pen = 0;                   // where the next letter stands
    float paragraph = 0;             // its length if it were one line
    float top = 0;
};

// Takes a tag from the front of the text. What is none stays text.
bool Layouter::TakeTag(std::string_view& text) {
    const size_t end = text.find('>');
    // Nothing changes until a name is recognised, so `Take` can read the same text again as a
    // plain letter.
    if (end == std::string_view::npos || end > 128) return false;
    std::string_view name = text.substr(1, end - 1), value;
    if (const size_t equals = name.find('='); equals != std::string_view::npos) {
        value = name.substr(equals + 1);
        name = name.substr(0, equals);
        if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    }
    const bool ends = name.starts_with('/');
    if (ends) name.remove_prefix(1);

    if (name == "br") {
        Add('\n', 0);
    } else if (name == "space") {
        const float space = ReadNumber(value, 0, state.size);
        pen += space;
        paragraph += space;
    } else if (name == "sprite") {
        auto sprite = GetPicture(value);
        Add(0xfffc, state.size * 1.1f * sprite->area.width / sprite->area.height, sprite);
    } else {
        const auto tag = std::ranges::find(Tags, name, &Tag::name);
        if (tag == Tags.end()) return false;
        if (!ends) {
            open.emplace_back(&*tag, state);
            tag->open(state, value, settings);
        } else {
            // The innermost one of its kind; others opened after it stay open. An end without a
            // beginning changes nothing but is still taken from the text.
            auto opened = std::find_if(open.rbegin(), open.rend(), [&](const auto& one) { return one.first == &*tag; });
            if (opened != open.rend()) {
                tag->close(state, opened->second);
                open.erase(std::next(opened).base());
            }
        }
    }
    text.remove_prefix(end + 1);
    return true;
}

void Layouter::Add(char32_t letter, float advance, std::shared_ptr<const Sprite> sprite) {
    // clang-format off
    const PlacedLetter placed{letter, pen, 0, state.size, advance, state.color, state.bold, state.italic, state.underlined, state.struck,
                              layout.characters++, std::move(sprite)};
    // clang-format on
    if (letter == '\n') {
        EndLine(line.size());
        pen = paragraph = 0;
        return;
    }
    line.push_back(placed);
    pen += advance + state.spacing * state.size;
    // Unlike `pen`, this does not start again where a line is wrapped, only at a real break.
    paragraph += advance + state.spacing * state.size;
    if (!IsBlank(letter)) layout.longestLine = std::max(layout.longestLine, paragraph);
    // Blanks may stand out beyond the width, and a lone letter stays however wide it is, or its
    // line would be left empty.
    if (settings.width <= 0 || IsBlank(letter) || placed.x + advance <= settings.width + 0.01f || line.size() == 1) return;
    // Goes back to the last place where a line may part: if the d of "ab cd" is too far, three
    // letters stay and "cd" moves down. Without such a place the word is cut before the newest
    // letter.
    size_t parting = line.size() - 1;
    while (parting > 0 && !MayPart(line[parting - 1].letter, line[parting].letter)) --parting;
    layout.cutsWord |= parting == 0;
    EndLine(parting ? parting : line.size() - 1);
}

// Places the first letters of the line, and begins the next with the others.
void Layouter::EndLine(size_t end) {
    // The largest letter sets the height of the line; an empty one takes the current size, so
    // blank lines have a height too.
    float width = 0, size = end ? 0 : state.size;
    for (size_t i = 0; i < end; ++i) {
        if (!IsBlank(line[i].letter)) width = line[i].x + line[i].advance;
        size = std::max(size, line[i].size);
    }
    const float room = settings.width > 0 ? settings.width : 0;
    // With 300 of room and a width of 100, centred text begins at 100 and right-aligned text at
    // 200. Without a set width the room is 0, so the text lies around 0 or to the left of it.
    const float left = state.align == Align::Left ? 0 : (room - width) * (state.align == Align::Right ? 1 : 0.5f);
    for (size_t i = 0; i < end; ++i) {
        // A stroke under or through the text has to run on across blanks.
        if (IsBlank(line[i].letter) && !line[i].underlined && !line[i].struck) continue;
        PlacedLetter& letter = layout.letters.emplace_back(std::move(line[i]));
        letter.x += left;
        letter.y = top + Ascent * size;
    }
    // At a size of 20 and a line spacing of 1.5, the first line is 24 high and the next begins at
    // 36, so two lines make 60: the spacing counts only between lines.
    layout.size = {std::max(layout.size.x, width), top + LineHeight * size};
    top += (state.lineHeight > 0 ? state.lineHeight : LineHeight * size) * settings.lineSpacing;

    line.erase(line.begin(), line.begin() + std::ptrdiff_t(end));
    const float start = line.empty() ? pen : line.front().x;
    for (PlacedLetter& letter : line) letter.x -= start;
    pen -= start;
}

// A letter or a tag.
void Layouter::Take(std::string_view& text) {
    if (settings.isRich && text.front() == '<' && TakeTag(text)) return;
    const char32_t letter = TakeCharacter(text);
    // A carriage return is left out, so that together with a line feed it makes one break.
    if (letter != '\r') Add(letter, letter == '\n' ? 0 : Fonts::GetAdvance(settings.font, letter) * state.size);
}

TextLayout Layouter::Run(std::string_view text) {
    while (!text.empty()) Take(text);
    EndLine(line.size());
    return std::move(layout);
}

std::vector<int> Layouter::CountSeen(std::string_view text) {
    std::vector<int> seen;
    while (!text.empty()) {
        std::string_view taken = text;
        Take(text);
        // Leaves what `Take` has used up. Each character of a tag gets the count after the tag: a
        // bold tag of three characters before "ab" gives 0, 0, 0, 1, 2.
        taken.remove_suffix(text.size());
        while (!taken.empty()) TakeCharacter(taken), seen.push_back(layout.characters);
    }
    return seen;
}

}  // namespace

TextLayout LayOutText(std::string_view text, const TextSettings& settings) { return Layouter(settings).Run(text); }

std::vector<int> CountSeenCharacters(std::string_view text) {
    TextSettings settings;
    settings.font = Fonts::Find("");
    settings.isRich = true;
    return Layouter(settings).CountSeen(text);
}

}  // namespace Orvane
