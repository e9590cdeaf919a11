/*
 * Turns the text of a scene into a tree of nodes with their elements, animation groups and layout.
 * Indented lines first become a tree of words; a walk over it then fills in parameters, applies
 * the fragments that a line uses and after them the line's own words. Numbers, constants and
 * joined groups come last, because they depend on nodes elsewhere in the finished tree. Mistakes
 * are gathered on the way and thrown together, so that one reading shows many of them.
 */
#include "engine/SceneFile.h"

#include "engine/ParseNumber.h"

namespace Orvane {
namespace {

// Counted in steps, not in nodes alone: a node takes one step for its line and one for its words,
// and a fragment applied to it takes another. Fragments that use others several times multiply
// quickly, and this ends it.
constexpr size_t MostNodes = 20000;
constexpr int Deepest = 50;
constexpr size_t LongestWord = 4000;

// One line as words, with the lines indented below it. A fragment's lines are kept in this form
// and filled in anew for whoever uses them.
struct Line {
    std::string where;
    std::vector<std::string> words;
    std::vector<Line> below;

    bool Mentions(std::string_view parameter) const {
        return std::ranges::any_of(words, [&](const std::string& word) { return word.find(parameter) != word.npos; }) ||
               std::ranges::any_of(below, [&](const Line& line) { return line.Mentions(parameter); });
    }
};

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_'; }
bool IsName(std::string_view text) { return !text.empty() && std::ranges::all_of(text, IsLetter); }

// Also refuses "nan" and "inf", which from_chars accepts: neither compares as less than the limit.
std::optional<float> ReadNumber(std::string_view text) {
    const auto number = ParseNumber<float>(text);
    return number && std::abs(*number) < 100000 ? number : std::nullopt;
}

// 0.3 or +0.3
std::optional<float> ReadTime(std::string_view word) {
    // from_chars knows no plus sign. For "+-1" the minus remains, and the next test refuses it.
    if (word.starts_with('+')) word.remove_prefix(1);
    auto number = ReadNumber(word);
    return number && *number >= 0 ? number : std::nullopt;
}

// A text without quotes comes back unchanged. Inside quotes \n becomes a line feed, and a
// backslash before another character yields that character.
std::string Unquote(std::string_view text) {
    if (text.size() < 2 || text.front() != '"') return std::string(text);
    std::string plain;
    for (size_t i = 1; i + 1 < text.size(); ++i) {
        if (text[i] == '\\' && i + 2 < text.size()) {
            ++i;
            plain += text[i] == 'n' ? '\n' : text[i];
        } else {
            plain += text[i];
        }
    }
    return plain;
}

// The words of a line. Commas only help the eye; "//" begins a comment.
std::vector<std::string> SplitWords(std::string_view line) {
    std::vector<std::string> words;
    for (size_t i = 0; i < line.size();) {
        if (line[i] == ' ' || line[i] == ',' || line[i] == '\r') {
            ++i;
            continue;
        }
        // Asked only where a word begins, so a//b stays one word, and so does a quoted text with
        // slashes in it.
        if (line.substr(i).starts_with("//")) break;
        const size_t begin = i;
        // Quotes may open in the middle of a word: ="Yes, go" is one word and keeps its quotes for
        // Unquote.
        for (bool quoted = false; i < line.size() && (quoted || (line[i] != ' ' && line[i] != ',' && line[i] != '\r')); ++i) {
            // Steps over the escaped character, so that \" does not end the quote. This can lead
            // past the line's end, which is why i is pulled back below.
            if (quoted && line[i] == '\\') ++i;
            else if (line[i] == '"') quoted = !quoted;
        }
        i = std::min(i, line.size());
        words.emplace_back(line.substr(begin, i - begin));
    }
    return words;
}

// Counts the letters to change, insert or drop to get from a to b, with one row of the usual
// table: "gird" is 2 away from "grid". After round i, row[j] is the distance between the first i
// letters of a and the first j of b.
size_t GetDistance(std::string_view a, std::string_view b) {
    std::vector<size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), size_t(0));
    for (size_t i = 1; i <= a.size(); ++i) {
        // Holds the value diagonally above, which the row itself has overwritten by the time it is
        // needed.
        size_t corner = std::exchange(row[0], i);
        for (size_t j = 1; j <= b.size(); ++j) {
            const size_t change = corner + (a[i - 1] != b[j - 1]);
            corner = row[j];
            row[j] = std::min({change, row[j] + 1, row[j - 1] + 1});
        }
    }
    return row.back();
}

// A 0 leaves that axis to another word, so that "top right" sets both. "center" sets neither:
// ApplyWords has put both at 0 before it reads the line's words.
struct EdgeWord {
    std::string_view word;
    int x, y;
};
constexpr EdgeWord EdgeWords[] = {{"left", -1, 0}, {"right", 1, 0}, {"top", 0, -1}, {"bottom", 0, 1}, {"center", 0, 0}};
constexpr SceneWords::Word LayoutWords[] = {
    {"row", "left|center|right|spread"}, {"column", "top|center|bottom|spread"}, {"grid", "number"}, {"gap", "number"}, {"pad", "number"}};

// Compares what stands before the colon, so "gap:8" finds "gap"; a word without a colon is
// compared whole.
const SceneWords::Word* FindWord(std::span<const SceneWords::Word> words, std::string_view word) {
    auto found = std::ranges::find(words, word.substr(0, word.find(':')), &SceneWords::Word::word);
    return found == words.end() ? nullptr : &*found;
}

// 640x820, *x60, 50%x*
bool ReadSize(std::string_view text, SceneLayout& layout) {
    // The first x parts width from height. 640 is kept in pixels, 50% as a part of 0.5, and * as a
    // part of 1.
    const size_t cross = text.find('x');
    if (cross == text.npos) return false;
    auto read = [](std::string_view length, SceneLayout::Length& to) {
        if (length == "*") return to = {1, SceneLayout::Length::Part}, true;
        const bool isPart = length.ends_with('%');
        if (isPart) length.remove_suffix(1);
        auto number = ReadNumber(length);
        if (!number || *number < 0) return false;
        to = isPart ? SceneLayout::Length{*number / 100, SceneLayout::Length::Part}
                    : SceneLayout::Length{*number, SceneLayout::Length::Pixels};
        return true;
    };
    return read(text.substr(0, cross), layout.width) && read(text.substr(cross + 1), layout.height);
}

// +20-10, or +20+60+20+90: the margins left, top, right and bottom
bool ReadOffset(std::string_view text, SceneLayout& layout) {
    std::vector<float> numbers;
    while (!text.empty()) {
        // Searches from the second character on, since the first is this number's own sign. A plus
        // is then cut off and a minus kept: "+20-10" gives 20 and -10.
        const size_t end = std::min(text.find_first_of("+-", 1), text.size());
        const auto number = ReadNumber(text.substr(text[0] == '+', end - (text[0] == '+')));
        if (!number) return false;
        numbers.push_back(*number);
        text.remove_prefix(end);
    }
    if (numbers.size() != 2 && numbers.size() != 4) return false;
    layout.offset = {numbers[0], numbers[1]};
    // Two numbers serve for both corners. With four, "+20+60+20+90" puts 20, 60 into offset and
    // 20, 90 into farOffset.
    layout.farOffset = numbers.size() == 4 ? Vector2{numbers[2], numbers[3]} : layout.offset;
    return true;
}

bool ReadPlace(const std::string& word, SceneLayout& layout) {
    if (auto edge = std::ranges::find(EdgeWords, word, &EdgeWord::word); edge != std::end(EdgeWords)) {
        layout.placed = true;
        if (edge->x) layout.edgeX = edge->x;
        if (edge->y) layout.edgeY = edge->y;
        return true;
    }
    if (word == "fill") {
        layout.placed = true;
        layout.width = layout.height = {1, SceneLayout::Length::Part};
        return true;
    }
    // Looks at the first character before anything else, so that a word such as "box" is not taken
    // for a size because of its x.
    if (word.empty() || !(word[0] == '*' || word[0] == '+' || word[0] == '-' || (word[0] >= '0' && word[0] <= '9'))) return false;
    const size_t offset = word.find_first_of("+-");
    // The first sign parts size from offset: "640x820+20-10" has both, a sign at 0 means an offset
    // alone, and no sign a size alone.
    return (offset == 0 || ReadSize(std::string_view(word).substr(0, offset), layout)) &&
           (offset == word.npos || ReadOffset(std::string_view(word).substr(offset), layout));
}

// Serves for one Read, since errors, steps and the fragments found pile up in it. It keeps
// references to the words and texts it is given, which must outlive it.
class Reader {
public:
    Reader(const SceneWords& words, const SceneTexts& texts) : words(words), texts(texts) {}

    SceneFile Read(const std::string& name, std::string_view text) {
        SceneFile file;
        const Line all = ReadLines("scenes/" + name, text);
        // Lets head refer to something when the file has no lines.
        const std::vector<std::string> none;
        const auto& head = all.below.empty() ? none : all.below[0].words;
        unsigned id = 0;
        if (head.size() == 3 && head[0] == "scene") std::from_chars(head[1].data(), head[1].data() + head[1].size(), id);
        // head[2] is looked at only when id is in range, and id leaves 0 only when the head has
        // three words.
        if (id < 1 || id > 0xffff || head[2] != name) Fail("scenes/" + name + ":1", "the first line must be: scene NUMBER " + name);
        file.id = id;
        file.root.name = name;
        for (size_t i = 1; i < all.below.size(); ++i) AddNode(all.below[i], {}, file.root);
        if (!all.below.empty())
            for (const Line& line : all.below[0].below) Fail(line.where, "the canvases stand at the left margin");
        // Needs the finished tree: it keeps pointers to elements, which another node or element
        // added meanwhile could move.
        NameElements(file);
        std::vector<SceneNode*> above;
        for (SceneNode& canvas : file.root.children) JoinGroups(canvas, above);
        if (!errors.empty()) throw std::runtime_error(errors);
        return file;
    }

private:
    using Arguments = std::map<std::string, std::string, std::less<>>;
    struct Fragment {
        Arguments defaults;
        Line line;  // what its user gets, and what stands below
        bool takesText = false, takesPicture = false;
    };

    // Notes a mistake and returns, so the caller must go on with something usable. Read throws at
    // the end if anything was noted; past 4000 characters no more is added.
    void Fail(const std::string& where, const std::string& what) {
        if (errors.size() > 4000) return;
        if (!errors.empty()) errors += '\n';
        errors += where + ": " + what;
    }

    Line ReadLines(const std::string& file, std::string_view text) {
        Line all;
        // The line at place d takes what stands at depth d, beginning with the root. A line at
        // depth 1 leaves three of them open, so the next may have up to 4 blanks, while 6 are
        // refused.
        std::vector<Line*> open{&all};
        int number = 0;
        while (!text.empty()) {
            const size_t end = std::min(text.find('\n'), text.size());
            const std::string_view line = text.substr(0, end);
            text.remove_prefix(std::min(end + 1, text.size()));
            const std::string where = file + ":" + std::to_string(++number);
            auto split = SplitWords(line);
            if (split.empty()) continue;
            if (line.find('\t') != line.npos) Fail(where, "indent with blanks, not with tabs");
            // Adds its words to the line before it, which also keeps its own place for messages.
            if (split[0] == "&" && open.size() > 1) {
                open.back()->words.insert(open.back()->words.end(), split.begin() + 1, split.end());
                continue;
            }
            const size_t indent = line.find_first_not_of(' '), depth = indent / 2;
            if (indent % 2 || depth >= open.size() || depth > Deepest) {
                Fail(where, "indent by two blanks below the line above");
                continue;
            }
            // Forgets the deeper lines before the list below grows, because growing may move them
            // and leave their pointers dangling.
            open.resize(depth + 1);
            open.back()->below.push_back({where, std::move(split), {}});
            open.push_back(&open.back()->below.back());
        }
        return all;
    }

    const Fragment* FindFragment(const std::string& name) {
        // Fragments begin with a capital, so a word in small letters is turned away without asking
        // for a text.
        if (!IsName(name) || name[0] < 'A' || name[0] > 'Z') return nullptr;
        auto found = fragments.find(name);
        if (found != fragments.end()) return found->second ? &*found->second : nullptr;
        // Entered before the text is asked for: a name without one stays in the map as absent and
        // is not asked for again. Pointers handed out earlier stay valid, as a map does not move
        // its entries.
        auto& fragment = fragments[name];
        auto text = texts(name);
        if (!text) return nullptr;
        fragment.emplace();
        Line all = ReadLines("fragments/" + name, *text);
        if (all.below.size() != 1 || all.below[0].words.size() < 2 || all.below[0].words[0] != "fragment" ||
            all.below[0].words[1] != name) {
            Fail("fragments/" + name + ":1", "the first line must be: fragment " + name + ", and all else stands below it");
            // Counts as found, though empty, so that its mistake is reported once and not again at
            // its next use.
            return &*fragment;
        }
        fragment->line = std::move(all.below[0]);
        auto& head = fragment->line.words;
        head.erase(head.begin(), head.begin() + 2);
        // Words of the form name:value become defaults; what is left goes to whoever uses the
        // fragment.
        std::erase_if(head, [&](const std::string& word) {
            if (!IsArgument(word)) return false;
            const size_t colon = word.find(':');
            fragment->defaults[word.substr(0, colon)] = word.substr(colon + 1);
            return true;
        });
        // Looks below the head too, since the text may be meant for a node deeper in the fragment.
        fragment->takesText = fragment->line.Mentions("$text");
        fragment->takesPicture = fragment->line.Mentions("$picture");
        return &*fragment;
    }

    const SceneWords::Control* FindControl(std::string_view word) const {
        // Ending and number are no part of the control's name: of "Button_1#12" only "Button" is
        // looked up.
        auto found = std::ranges::find(words.controls, word.substr(0, word.find_first_of("_#")), &SceneWords::Control::word);
        return found == words.controls.end() ? nullptr : &*found;
    }

    // name:value, where the name is nothing that a node has.
    bool IsArgument(std::string_view word) const {
        const size_t colon = word.find(':');
        // What stands before the colon must be a plain name, so a quoted text with a colon in it
        // is no argument.
        return colon != word.npos && IsName(word.substr(0, colon)) && !FindWord(words.properties, word) && !FindWord(words.effects, word) &&
               !FindWord(LayoutWords, word);
    }

    // Whether an animation group begins here: a name, then a time or an effect.
    bool IsGroup(const std::vector<std::string>& line, size_t i) const {
        // The following word decides, so a name at the end of a line begins no group. The name may
        // be quoted, and a ^ may stand before it.
        std::string_view name = line[i];
        if (name.starts_with('^')) name.remove_prefix(1);
        return (IsName(name) || name.starts_with('"')) && i + 1 < line.size() &&
               (ReadTime(line[i + 1]) || FindWord(words.effects, line[i + 1]));
    }

    // Puts arguments in the place of their names, outside of quotes. False when one of them is empty.
    bool Fill(const std::string& where, std::string& word, const Arguments& arguments) {
        // A quote ends the search, so a $ inside a quoted text stays. With size:640x820,
        // "$size+20-10" becomes "640x820+20-10", as the plus ends the parameter's name.
        for (size_t at = 0; (at = word.find_first_of("$\"", at)) != word.npos && word[at] == '$';) {
            size_t end = at + 1;
            while (end < word.size() && IsLetter(word[end])) ++end;
            auto argument = arguments.find(std::string_view(word).substr(at + 1, end - at - 1));
            if (argument == arguments.end()) Fail(where, "there is no parameter " + word.substr(at, end - at));
            if (argument == arguments.end() || argument->second.empty() || word.size() > LongestWord) return false;
            word.replace(at, end - at, argument->second);
            // Goes on behind the inserted value, so that a $ within it is not filled in again.
            at += argument->second.size();
        }
        return true;
    }

    bool IsTooBig(const std::string& where) {
        // Reported at the very step that reaches the limit, while later ones are refused silently.
        if (++steps == MostNodes) Fail(where, "the scene is too big");
        return steps >= MostNodes;
    }

    void AddNode(const Line& line, const Arguments& arguments, SceneNode& parent) {
        if (IsTooBig(line.where)) return;
        // A copy, because the same line of a fragment is filled in differently for its next user.
        std::vector<std::string> split = line.words;
        for (std::string& word : split)
            if (!Fill(line.where, word, arguments)) return;  // there is nothing for it to show
        // The reference holds while the node is built: what follows adds to the node's own
        // children, not to its parent's.
        SceneNode& node = parent.children.emplace_back();
        node.where = line.where;
        node.name = split[0];
        if (!IsName(node.name)) Fail(line.where, "a name is made of letters, digits and _, not \"" + node.name + "\"");
        split.erase(split.begin());
        // Before the lines below, so that children from fragments precede those written under the
        // line itself.
        Apply(line.where, split, node);
        for (const Line& below : line.below) AddNode(below, arguments, node);
    }

    // What a line hands to the fragments that it uses.
    struct Given {
        std::vector<std::string> fragments;
        Arguments arguments;
        std::string text, picture;  // empty once a fragment has taken it
    };

    void Apply(const std::string& where, const std::vector<std::string>& line, SceneNode& node) {
        if (IsTooBig(where)) return;
        // First what it shares with others, so that its own words have the last say.
        Given given = ListGiven(line);
        // They share one Given: a text or picture that one fragment takes is gone for those after
        // it.
        for (const std::string& name : given.fragments)
            if (!ApplyFragment(where, name, given, node)) return;
        // An argument must have a default in a fragment that this very line uses; those used
        // further inside do not count.
        for (const auto& [key, value] : given.arguments)
            if (std::ranges::none_of(given.fragments, [&, &key = key](const std::string& name) {
                    const Fragment* fragment = FindFragment(name);
                    return fragment && fragment->defaults.contains(key);
                }))
                Fail(where, "nothing here takes \"" + key + ":\"" + Suggest(key));
        // Reached when no fragment has taken the text, so that the node shows it itself.
        if (!given.text.empty()) SetText(where, given.text, node);
        if (!given.picture.empty()) node.picture = given.picture;
        ApplyWords(where, line, node);
    }

    Given ListGiven(const std::vector<std::string>& line) {
        Given given;
        // A control on a line also brings the fragment of its own name. "bare" prevents that,
        // whether it stands here or in the head of a fragment that the line uses.
        const bool isBare = std::ranges::any_of(line, [&](const std::string& word) {
            if (word == "bare") return true;
            const Fragment* fragment = FindControl(word) ? nullptr : FindFragment(word);
            return fragment && std::ranges::count(fragment->line.words, "bare") > 0;
        });
        for (size_t i = 0; i < line.size(); ++i) {
            const std::string& word = line[i];
            // The characters = and @ are tested before the rest, as their texts could hold
            // anything, even a colon.
            if (word[0] == '=') given.text = word.substr(1);
            else if (word[0] == '@') given.picture = word.substr(1);
            else if (IsGroup(line, i)) continue;
            else if (const auto* control = FindControl(word)) isBare ? void() : void(given.fragments.emplace_back(control->word));
            else if (IsArgument(word)) given.arguments[word.substr(0, word.find(':'))] = word.substr(word.find(':') + 1);
            else if (FindFragment(word)) given.fragments.push_back(word);
        }
        auto takesText = [&](const std::string& name) {
            const Fragment* fragment = FindFragment(name);
            return fragment && fragment->takesText;
        };
        // A text that no fragment here takes goes to the fragment "Text". It stands in front, so
        // that the line's other fragments can change what it sets.
        if (!given.text.empty() && std::ranges::none_of(given.fragments, takesText))
            given.fragments.insert(given.fragments.begin(), "Text");
        return given;
    }

    // False when fragments stand too deep in each other.
    bool ApplyFragment(const std::string& where, const std::string& name, Given& given, SceneNode& node) {
        const Fragment* fragment = FindFragment(name);
        // Nothing to apply: a control need not have a fragment of its name.
        if (!fragment) return true;
        // Finds a circle through other fragments too, since open lists all that are in use at the
        // moment. True lets the line go on with its remaining fragments.
        if (std::ranges::count(open, name)) return Fail(where, "the fragment " + name + " uses itself"), true;
        if (open.size() > size_t(Deepest)) return Fail(where, "fragments stand too deep in each other"), false;
        Arguments arguments = fragment->defaults;
        // Only names with a default are taken over. Apply reports an argument that fits none of
        // the line's fragments.
        for (auto& [key, value] : arguments)
            if (auto own = given.arguments.find(key); own != given.arguments.end()) value = own->second;
        // Whoever takes the text empties it for the others. Where there is none, the parameter
        // still exists, with its default or empty: then Fill drops the words that use it and does
        // not call it unknown.
        auto take = [&](const char* parameter, bool takes, std::string& own) {
            if (takes && !own.empty()) arguments[parameter] = std::exchange(own, "");
            else arguments.try_emplace(parameter);
        };
        take("text", fragment->takesText, given.text);
        take("picture", fragment->takesPicture, given.picture);
        open.push_back(name);
        std::vector<std::string> own = fragment->line.words;
        // Only the word goes, not the fragment: "@$picture" vanishes when no picture was given.
        std::erase_if(own, [&](std::string& word) { return !Fill(where, word, arguments); });
        // Passes on the fragment's own place, so that mistakes among its words are reported there
        // and not at its user.
        Apply(fragment->line.where, own, node);
        for (const Line& below : fragment->line.below) AddNode(below, arguments, node);
        open.pop_back();
        return true;
    }

    void SetText(const std::string& where, const std::string& text, SceneNode& node) {
        // "=120" names message 120, and ="Yes" is the text itself. Setting one clears the other,
        // so a text replaces a message that came from a fragment. The callers see to it that text
        // is not empty.
        const auto message = ParseNumber<uint32_t>(text);
        if (!message && text[0] != '"') Fail(where, "write a message's number or a quoted text after \"=\"");
        node.message = message.value_or(0);
        node.text = message ? std::nullopt : std::optional(Unquote(text));
    }

    void ApplyWords(const std::string& where, const std::vector<std::string>& line, SceneNode& node) {
        auto isEdge = [](const std::string& word) { return word == "fill" || std::ranges::count(EdgeWords, word, &EdgeWord::word); };
        // A line that names an edge starts its placing afresh: "left" after a fragment's "top
        // right" means left alone, without the fragment's offset. Done before the words are read,
        // so an offset on this line counts, wherever it stands.
        if (std::ranges::any_of(line, isEdge)) node.layout.edgeX = node.layout.edgeY = 0, node.layout.offset = node.layout.farOffset = {};
        std::vector<SceneGroup> groups;
        for (size_t i = 0; i < line.size(); ++i) {
            const std::string& word = line[i];
            if (word[0] == '=' || word[0] == '@') continue;
            // Asked before controls and fragments, so that a word known as one of those still
            // begins a group when a time or an effect follows it.
            if (IsGroup(line, i)) groups.push_back(ReadGroup(where, line, i));
            else if (const auto* control = FindControl(word)) AddElement(where, word, *control, node);
            else if (word == "hidden") node.hidden = true;
            else if (word == "bare") continue;
            else if (ReadPlace(word, node.layout) || IsArgument(word) || FindFragment(word)) continue;
            else if (const auto* layout = FindWord(LayoutWords, word)) SetLayout(where, word, *layout, node.layout);
            else if (const auto* property = FindWord(words.properties, word)) SetProperty(where, word, *property, node);
            else Fail(where, "unknown word \"" + word + "\"" + Suggest(word));
        }
        // A group written here replaces those of the same name from fragments; their other groups
        // stay.
        std::erase_if(node.groups, [&](const SceneGroup& group) { return std::ranges::count(groups, group.name, &SceneGroup::name) > 0; });
        std::ranges::move(groups, std::back_inserter(node.groups));
    }

    // From its name up to the last word that belongs to it.
    SceneGroup ReadGroup(const std::string& where, const std::vector<std::string>& line, size_t& i) {
        const bool joins = line[i][0] == '^';
        SceneGroup group{Unquote(std::string_view(line[i]).substr(joins)), joins, {}};
        size_t timed = 0;  // effects that know how long they take
        // Leaves i on the group's last word, since the caller's loop steps on from there.
        for (; i + 1 < line.size(); ++i) {
            const std::string& word = line[i + 1];
            if (auto time = ReadTime(word)) {
                // A time without an effect, as in "In 0.3", needs an effect without a name to hold
                // it.
                if (group.effects.empty()) group.effects.emplace_back();
                const bool isDelay = word[0] == '+';
                // A delay behind a time belongs to the last effect alone. With two effects, "0.3
                // +0.1" gives both 0.3 seconds but delays only the second, while "+0.1 0.3" gives
                // both to both.
                if (isDelay && timed == group.effects.size()) {
                    group.effects.back().delay = *time;
                } else {
                    for (size_t effect = timed; effect < group.effects.size(); ++effect)
                        (isDelay ? group.effects[effect].delay : group.effects[effect].seconds) = *time;
                    // The effects so far have their time; the next one goes to those that are
                    // added after them.
                    if (!isDelay) timed = group.effects.size();
                }
            } else if (const auto* effect = FindWord(words.effects, word)) {
                group.effects.push_back({std::string(effect->word), ReadValue(where, word, *effect)});
            } else {
                break;
            }
        }
        return group;
    }

    void AddElement(const std::string& where, std::string_view word, const SceneWords::Control& control, SceneNode& node) {
        // A control named again, by a fragment and then by the line, remains one element, to which
        // the later word can add an ending or a number.
        auto found = std::ranges::find(node.elements, control.word, &SceneElement::control);
        SceneElement& element = found == node.elements.end() ? node.elements.emplace_back() : *found;
        element.control = control.word;
        element.type = control.type;
        std::string_view rest = word.substr(control.word.size());
        if (const size_t ending = rest.find('_'); ending != rest.npos) {
            // In "_1#12" the ending stops at the sign; without a sign the count is too large on
            // purpose and takes all the rest.
            element.constant = rest.substr(ending, rest.find('#') - ending);
            if (!ReadNumber(std::string_view(element.constant).substr(1)))
                Fail(where, "write the constant's ending as " + element.control + "_1");
        }
        if (const size_t sign = rest.find('#'); sign != rest.npos) {
            auto number = ReadNumber(rest.substr(sign + 1));
            // ReadNumber gives a float, so 1.5 must be refused here. Whole numbers up to 65535 are
            // exact in it.
            if (!number || *number != std::floor(*number) || *number < 0 || *number > 0xffff)
                Fail(where, "write the number as " + element.control + "#12");
            else element.number = int(*number);
        }
    }

    void SetLayout(const std::string& where, const std::string& word, const SceneWords::Word& kind, SceneLayout& layout) {
        const size_t errorsBefore = errors.size();
        // "row" and "column" may stand without a value, which puts them at the left or top. The n
        // is that of "number", which the other words cannot do without.
        const std::string value = word == kind.word && kind.values[0] != 'n' ? "" : ReadValue(where, word, kind);
        // ReadValue reports a bad value only by adding to errors; the layout then keeps what it
        // had.
        if (errors.size() != errorsBefore) return;
        const bool spreads = value == "spread";
        // -1 is left or top, 1 right or bottom, and 0 the middle, as in EdgeWords.
        const int edge = value == "center" || spreads ? 0 : value == "right" || value == "bottom" ? 1 : -1;
        const float number = ReadNumber(value).value_or(0);
        if (kind.word == "row") layout.flow = SceneLayout::Row, layout.flowEdge = edge, layout.spreads = spreads;
        else if (kind.word == "column") layout.flow = SceneLayout::Column, layout.flowEdge = edge, layout.spreads = spreads;
        else if (kind.word == "grid") layout.flow = SceneLayout::Grid, layout.columns = std::clamp(int(number), 1, 100);
        else if (kind.word == "gap") layout.gap = number;
        else layout.pad = number;
    }

    void SetProperty(const std::string& where, const std::string& word, const SceneWords::Word& kind, SceneNode& node) {
        std::string value = ReadValue(where, word, kind);
        auto found = std::ranges::find(node.properties, kind.word, &std::pair<std::string, std::string>::first);
        // Replaces the value in its old place, so a line's own word overrules the fragment's and
        // the list holds a name once.
        if (found != node.properties.end()) found->second = std::move(value);
        else node.properties.emplace_back(kind.word, std::move(value));
    }

    // Returns the value even after reporting it, so whoever must not use a bad one has to look at
    // errors.
    std::string ReadValue(const std::string& where, std::string_view word, const SceneWords::Word& kind) {
        const size_t colon = word.find(':');
        std::string value = Unquote(colon == word.npos ? "" : word.substr(colon + 1));
        auto isGood = [&] {
            if (kind.values.empty()) return colon == word.npos;
            if (kind.values == "number") return ReadNumber(value).has_value();
            if (kind.values == "name") return IsName(value);
            if (kind.values == "text") return true;
            if (kind.values == "color")
                return value.size() == 7 + 2 * (value.size() > 7) && value[0] == '#' &&
                       value.find_first_not_of("0123456789abcdefABCDEF", 1) == value.npos;
            // The bars on both sides make it match whole choices only: "cent" is not found in
            // "|left|center|right|". IsName keeps out a value that holds bars itself.
            return IsName(value) && ("|" + std::string(kind.values) + "|").find("|" + value + "|") != std::string::npos;
        };
        if (!isGood())
            Fail(where, "write " + std::string(kind.word) + (kind.values.empty() ? " alone" : ":" + std::string(kind.values)) + ", not \"" +
                            std::string(word) + "\"");
        return value;
    }

    std::string Suggest(std::string_view word) const {
        std::string_view best;
        // At most two letters may differ, and fewer than the word has: for "ab" a single one, or
        // any short word would do.
        size_t least = std::min<size_t>(3, word.size());
        auto consider = [&](std::string_view known) {
            if (size_t distance = GetDistance(word.substr(0, 40), known); distance < least) least = distance, best = known;
        };
        for (const auto& control : words.controls) consider(control.word);
        for (std::span<const SceneWords::Word> list : {words.properties, words.effects, std::span<const SceneWords::Word>(LayoutWords)})
            for (const auto& known : list) consider(known.word);
        for (const EdgeWord& edge : EdgeWords) consider(edge.word);
        // Knows only those fragments that were asked for so far and have a text.
        for (const auto& [name, fragment] : fragments)
            if (fragment) consider(name);
        return best.empty() ? " (an animation group needs a time: In 0.3)" : "; did you mean \"" + std::string(best) + "\"?";
    }

    // Numbers that are written come first; the others take what is free.
    void NameElements(SceneFile& file) {
        // Who holds a number, by type and number: elements of different types may share one.
        std::map<std::pair<uint32_t, int>, std::string> numbers;
        std::map<std::string, std::string, std::less<>> constants, paths;
        std::vector<SceneElement*> unnumbered;
        struct Unnamed {
            SceneElement* element;
            std::string constant;
        };
        std::vector<Unnamed> unnamed;
        auto walk = [&](auto& self, SceneNode& node, const SceneNode* parent, const std::string& path) -> void {
            // Only nodes with elements need a path of their own; others may repeat it.
            if (!node.elements.empty())
                if (auto [other, isNew] = paths.emplace(path, node.where); !isNew)
                    Fail(node.where, "the code cannot tell this " + node.name + " from that of " + other->second + ": rename one");
            for (SceneElement& element : node.elements) {
                if (element.number < 0) {
                    unnumbered.push_back(&element);
                } else if (auto [other, isNew] = numbers.emplace(std::pair(element.type, element.number), node.where); !isNew) {
                    int free = 0;
                    while (numbers.contains({element.type, free})) ++free;
                    Fail(node.where, element.control + "#" + std::to_string(element.number) + " is taken by " + other->second +
                                         "; leave the number out, or take " + std::to_string(free));
                }
                auto control = std::ranges::find(words.controls, element.control, &SceneWords::Control::word);
                // With the prefix "Button", a node Close below Panel gives "Button_Panel_Close". A
                // canvas has no parent to name, so its own name follows the prefix at once.
                std::string constant = std::string(control->prefix) + "_" + (parent ? parent->name + "_" : "") + node.name;
                if (element.constant.empty()) {
                    // Waits until the whole tree is walked, because a written constant further
                    // down may claim the same name.
                    unnamed.push_back({&element, std::move(constant)});
                } else {
                    // Only the written ending was kept until now: "_1" becomes
                    // "Button_Panel_Close_1".
                    element.constant.insert(0, constant);
                    if (auto [other, isNew] = constants.emplace(element.constant, node.where); !isNew)
                        Fail(node.where, element.constant + " is taken by " + other->second);
                }
            }
            for (SceneNode& child : node.children) self(self, child, &node, path + "/" + child.name);
        };
        for (SceneNode& canvas : file.root.children) walk(walk, canvas, nullptr, canvas.name);

        // Counts for each type by itself. Where 0 and 2 are written, the others get 1, 3 and 4.
        std::map<uint32_t, int> next;
        for (SceneElement* element : unnumbered) {
            int& number = next[element->type];
            while (numbers.contains({element->type, number})) ++number;
            element->number = number++;
        }
        std::map<std::string, int> endings;
        for (auto& [element, constant] : unnamed) {
            element->constant = constant;
            // The first keeps the plain constant, the next ones get _1, _2 and so on, passing over
            // those that are written.
            int& ending = endings[constant];
            while (!constants.emplace(element->constant, "").second) element->constant = constant + "_" + std::to_string(++ending);
        }
    }

    // What the code does not know plays along with what it knows: the nearest node above that has a group of
    // the same name, else the nearest element.
    void JoinGroups(SceneNode& node, std::vector<SceneNode*>& above) {
        for (SceneGroup& group : node.groups) {
            if (group.name == SceneGroup::Always) continue;
            // Without an element nobody could play the group at this node, so it joins even
            // without a ^.
            group.joins |= node.elements.empty();
            if (!group.joins) continue;
            auto leads = [&](const SceneNode* one) {
                return std::ranges::any_of(one->groups, [&](const SceneGroup& other) { return !other.joins && other.name == group.name; });
            };
            if (std::ranges::any_of(above, leads)) continue;
            auto element = std::find_if(above.rbegin(), above.rend(), [](const SceneNode* one) { return !one->elements.empty(); });
            // The nearest element gets an empty group of that name. From then on it leads, so
            // further groups of the name below it find it and add no second one. The node itself
            // is not yet in above, so the list being walked here does not grow.
            if (element == above.rend()) Fail(node.where, "nobody can play " + group.name + " here: no node above is an element");
            else (*element)->groups.push_back({group.name, false, {}});
        }
        // After its own groups, as a node cannot follow itself, and before its children, which may
        // follow it.
        above.push_back(&node);
        for (SceneNode& child : node.children) JoinGroups(child, above);
        above.pop_back();
    }

    const SceneWords& words;
    const SceneTexts& texts;
    // An empty entry stands for a name that was asked for and has no text.
    std::map<std::string, std::optional<Fragment>, std::less<>> fragments;
    std::vector<std::string> open;  // fragments being used
    size_t steps = 0;
    std::string errors;
};

}  // namespace

// Null means that the word was not written; a word that stands alone has an empty value instead.
// The pointer holds until the properties change.
const std::string* SceneNode::FindProperty(std::string_view word) const {
    for (const auto& [name, value] : properties)
        if (name == word) return &value;
    return nullptr;
}

bool SceneNode::HasControl(std::string_view word) const { return std::ranges::count(elements, word, &SceneElement::control) > 0; }

SceneTexts ReadTextsIn(std::filesystem::path folder) {
    return [folder = std::move(folder)](const std::string& name) -> std::optional<std::string> {
        // Keeps dots and slashes out of the path, so a name leads to a file directly in the
        // folder.
        if (!IsName(name)) return {};
        std::ifstream file(folder / name, std::ios::binary);
        if (!file) return {};
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
}

SceneFile ReadSceneFile(const std::string& name, const SceneWords& words, const SceneTexts& scenes, const SceneTexts& fragments) {
    auto text = scenes(name);
    if (!text) throw std::runtime_error("there is no scene " + name);
    SceneFile file = Reader(words, fragments).Read(name, *text);
    // Only a tree without mistakes gets here, since Read throws otherwise.
    ArrangeNodes(file.root);
    return file;
}

}  // namespace Orvane
