// Stories are written like plays; content/stories/README.md tells how. Here each becomes the rows of its table.
#include "Content.h"
#include "core/Json.h"

namespace Orvane {
namespace {

struct Word {
    std::string_view word, value;
};
constexpr Word Positions[] = {{"left", "PositionInsideLeft"},
                              {"right", "PositionInsideRight"},
                              {"center", "PositionCenter"},
                              {"farleft", "PositionOutsideLeft"},
                              {"farright", "PositionOutsideRight"}};
// In the order in which the table ScenarioCharacter lists them.
constexpr std::string_view Faces[] = {"calm", "smiling", "sad", "surprised", "angry", "laughing", "shouting", "hurt", "crying", "doubting"};
// With an empty value AddPage writes no pose code. ReadCode, which may have to end another pose in
// the middle of a page, writes poseStand instead.
constexpr Word Poses[] = {{"stands", ""},      {"talks", "Talk"}, {"points", "Point"}, {"thinks", "Think"}, {"proud", "Proud"},
                          {"cheers", "Cheer"}, {"bows", "Bow"},   {"droops", "Droop"}, {"armed", "Armed"}};
constexpr Word Animations[] = {{"nods", "nod"},       {"jumps", "jump"},  {"shakes", "shake"},   {"trembles", "tremble"},
                               {"stepsup", "stepUp"}, {"shake", "shake"}, {"tremble", "tremble"}};
// The value is the field that the direction fills: "(music dawn)" puts "dawn" into bgm.
constexpr Word Directions[] = {{"at", "bg"},       {"view", "bgAnimation"},       {"air", "bgEffect"},
                               {"music", "bgm"},   {"ambience", "environmental"}, {"sound", "se"},
                               {"voice", "voice"}, {"action", "action"}};
// What is heard where. Elsewhere it is still.
constexpr Word Ambiences[] = {{"hillNight", "AmbienceNight"}, {"hillDark", "AmbienceNight"}, {"road", "AmbienceDay"},
                              {"crossroads", "AmbienceDay"},  {"gate", "AmbienceHeights"},   {"summit", "AmbienceHeights"},
                              {"spring", "AmbienceStream"},   {"fair", "AmbienceFair"},      {"rainyRoad", "AmbienceRain"}};

template <size_t N>
const Word* Find(const Word (&words)[N], std::string_view word) {
    const auto found = std::ranges::find(words, word, &Word::word);
    return found == std::end(words) ? nullptr : found;
}

// With Windows line ends, a line still has its \r after getline, so that is cut off too.
std::string Trim(std::string_view text) {
    const size_t begin = text.find_first_not_of(" \t\r");
    return begin == text.npos ? "" : std::string(text.substr(begin, text.find_last_not_of(" \t\r") - begin + 1));
}

std::vector<std::string> Split(const std::string& text, char at) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, at);)
        if (part = Trim(part); !part.empty()) parts.push_back(part);
    return parts;
}

std::string Quote(const std::string& text) { return JsonMapper::ToJson(text); }

using Fields = std::map<std::string, std::string>;  // as JSON

// Values must be JSON already; only names are quoted here. Texts therefore go through Quote first,
// numbers and lists don't.
std::string ToObject(const Fields& fields) {
    std::string json;
    for (const auto& [name, value] : fields) json += (json.empty() ? "{" : ", ") + Quote(name) + ": " + value;
    return json.empty() ? "{}" : json + "}";
}

std::string ToList(const std::vector<std::string>& values) {
    std::string json;
    for (const std::string& value : values) json += (json.empty() ? "[" : ", ") + value;
    return json.empty() ? "[]" : json + "]";
}

// The person's rows bear their name in small letters.
std::string GetLabel(const std::string& name) {
    if (name == "Hero") return "EP2_Hero";
    std::string label = name;
    label[0] = char(std::tolower(uint8_t(label[0])));
    return label;
}

// Turns one play into rows. The constructor splits the text into lines; Read walks them with
// `next`, keeps in `stage` who stands where, and gathers directions in `coming` until a page takes
// them. Nothing resets this state, so an object serves for one Read.
class Play {
public:
    explicit Play(const std::string& text) {
        int number = 0;
        std::istringstream stream(text);
        for (std::string line; std::getline(stream, line);) {
            ++number;
            if (const size_t comment = line.find("//"); comment != line.npos) line.resize(comment);
            // Indentation is counted in spaces, so a line that begins with a tab has none. Empty
            // lines are dropped; `number` still holds the line's place in the file for errors.
            if (const std::string plain = Trim(line); !plain.empty()) lines.push_back({line.find_first_not_of(' '), number, plain});
        }
    }

    std::string Read() {
        try {
            ReadBlock(0);
            if (next < lines.size()) throw std::runtime_error("it stands too far to the left");
        } catch (const std::exception& error) {
            throw std::runtime_error("line " + std::to_string(lines.empty() ? 0 : lines[std::min(next, lines.size() - 1)].number) + ": " +
                                     error.what());
        }
        std::vector<std::string> rows{"{}"};  // the first row is no page
        // Because of that first row, pages[0] becomes row 1; ReadAnswers counts its rows
        // accordingly.
        for (const Fields& page : pages) rows.push_back(ToObject(page));
        return ToList(rows);
    }

private:
    struct Line {
        size_t indent;
        int number;
        std::string text;
    };
    // Position, pose, face and size last until they are changed or the person leaves. Animation
    // and effect hold for one page, as Describe empties them.
    struct Person {
        std::string name, position = "PositionCenter", pose, animation, effect, size = "1";
        size_t face = 0;
    };

    // Reads on while lines are indented by at least `indent`, and leaves `next` at the first that
    // is not. An answer's block asks for one space more than its "* " line has, so the next answer
    // ends it.
    void ReadBlock(size_t indent) {
        bool hasJoined = true;
        for (; next < lines.size() && lines[next].indent >= indent; ++next) {
            const std::string& text = lines[next].text;
            if (text.starts_with("* ")) {
                ReadAnswers(lines[next].indent);
                // Within an answer, a page must still follow before the block ends. Without it,
                // the outer answer's last page would be that of the last inner answer, and the
                // inner ones would have no page in common to go on to.
                hasJoined = indent == 0;
                // ReadAnswers already stands at the line after the answers; this undoes the loop's
                // own step.
                --next;
            } else if (text.starts_with('(') && text.ends_with(')')) {
                for (const std::string& direction : Split(text.substr(1, text.size() - 2), ',')) Direct(direction);
            } else {
                AddPage(text);
                hasJoined = true;
            }
        }
        if (!hasJoined) throw std::runtime_error("a page must follow where these answers join");
    }

    // The question is the last page before the answers. Each answer notes the rows of its pages:
    // if the question is row 1, a first answer of two pages gets start 2 and end 3, a second of
    // one page start 4 and end 4.
    void ReadAnswers(size_t indent) {
        if (pages.empty()) throw std::runtime_error("there is no question");
        const size_t question = pages.size() - 1;
        const auto before = stage;
        std::vector<std::string> branches;
        for (; next < lines.size() && lines[next].indent == indent && lines[next].text.starts_with("* ");) {
            Fields branch{{"msgId", Quote(Trim(lines[next].text.substr(2)))}, {"start", std::to_string(pages.size() + 1)}};
            const size_t first = pages.size();
            ++next;
            // Each answer begins with the people as they stood at the question, and so does what
            // follows the answers.
            stage = before;
            ReadBlock(indent + 1);
            if (pages.size() == first) throw std::runtime_error("nothing follows this answer");
            branch["end"] = std::to_string(pages.size());
            branches.push_back(ToObject(branch));
        }
        stage = before;
        pages[question]["branch"] = ToList(branches);
    }

    // Whole phrases are compared first, then the first word is looked up in Directions; what is
    // left must concern a person. No page is made here: results wait in `coming` or change
    // `stage`.
    void Direct(const std::string& direction) {
        std::istringstream words(direction);
        std::string first, value;
        words >> first >> value;
        if (direction == "nobody") {
            stage = {};
        } else if (direction == "goes on") {
            coming["autoSkip"] = "1";
        } else if (direction == "music stops") {
            coming["bgm_stop"] = "1";
        } else if (direction == "ambience stops") {
            coming["env_stop"] = "1";
        } else if (const Word* known = Find(Directions, first)) {
            coming[std::string(known->value)] = Quote(value);
            if (first != "at") return;
            // "(at fair)" also sets environmental to "AmbienceFair"; a place that is not listed
            // stops the ambience.
            if (const Word* ambience = Find(Ambiences, value)) coming["environmental"] = Quote(std::string(ambience->value));
            else coming["env_stop"] = "1";
        } else {
            Change(direction);
        }
    }

    // Gives stage.size() for somebody who is not there; callers must compare before they use it.
    size_t FindPerson(const std::string& name) const {
        return size_t(std::ranges::find_if(stage, [&](const auto& one) { return one && one->name == name; }) - stage.begin());
    }

    // "Tamsin left smiling": says something of a person, who comes if they are not there.
    void Change(const std::string& direction) {
        std::istringstream words(direction);
        std::string name;
        words >> name;
        // The capital letter marks a person, so a misspelt direction in small letters fails
        // instead of bringing somebody on stage.
        if (!std::isupper(uint8_t(name[0]))) throw std::runtime_error("what is \"" + direction + "\"?");
        size_t place = FindPerson(name);
        if (place == stage.size()) {
            // A newcomer takes the first empty place and nobody moves, because codes in the text
            // name people by place.
            place = size_t(std::ranges::find_if(stage, [](const auto& one) { return !one; }) - stage.begin());
            if (place == stage.size()) throw std::runtime_error("there is no room for " + name);
            stage[place] = Person();
            stage[place]->name = name;
        }
        Person& person = *stage[place];
        for (std::string word; words >> word;) {
            const auto face = std::ranges::find(Faces, word);
            if (word == "leaves") {
                stage[place].reset();
                return;
            }
            if (face != std::end(Faces)) person.face = size_t(face - std::begin(Faces));
            else if (const Word* position = Find(Positions, word)) person.position = position->value;
            else if (const Word* pose = Find(Poses, word)) person.pose = pose->value;
            else if (const Word* animation = Find(Animations, word)) person.animation = animation->value;
            else if (word == "with") words >> person.effect;
            else if (word == "size") words >> person.size;
            else throw std::runtime_error(name + " cannot do \"" + word + "\"");
        }
    }

    void AddPage(const std::string& line) {
        Fields page = std::exchange(coming, {});
        std::string speaker, text;
        parameters.clear();
        if (line == "...") {
            // emplace keeps a field that is there already, so an earlier "(action ...)" wins over
            // this action, and over the one for narration.
            page.emplace("action", Quote("HideMsgWindow"));
        } else if (line.starts_with('>')) {
            page.emplace("action", Quote("Narration"));
            text = Trim(line.substr(1));
        } else {
            const size_t colon = line.find(": ");
            if (colon == line.npos) throw std::runtime_error("who says this?");
            const std::string head = line.substr(0, colon);
            speaker = head.substr(0, head.find(' '));
            text = Trim(line.substr(colon + 2));
            // A bare name brings nobody on stage: "Tamsin: Hello" adds no character if Tamsin is
            // not there, while "Tamsin left: Hello" lets Tamsin come first.
            if (speaker != head || FindPerson(speaker) < stage.size()) Change(head);
            page["nameId"] = Quote(GetLabel(speaker));
        }
        std::vector<std::string> people;
        std::string poses;
        for (size_t i = 0; i < stage.size(); ++i) {
            // People are described before ReadText runs, since codes in the text change faces and
            // poses, which belong into the description only from the next page on. The pose codes
            // also take the first parameter numbers this way.
            people.push_back(stage[i] ? ToObject(Describe(*stage[i], speaker)) : "{}");
            if (stage[i] && !stage[i]->pose.empty())
                poses += "{pose " + std::to_string(i + 1) + " " + AddParameter("ScenarioCharacter.pose" + stage[i]->pose) + "}";
        }
        page["character"] = ToList(people);
        text = poses + ReadText(text);
        if (!text.empty()) page["speechId"] = Quote(text);
        if (!parameters.empty()) page["interruptProcess"] = ToList(parameters);
        pages.push_back(page);
    }

    // Changes the person: animation and effect are used up here. `light` is 1 for the speaker, or
    // for everybody when nobody speaks.
    static Fields Describe(Person& person, const std::string& speaker) {
        Fields fields{{"icon", Quote(GetLabel(person.name))},
                      {"position", Quote(person.position)},
                      {"scale", person.size},
                      {"face", std::to_string(person.face)},
                      {"light", speaker.empty() || speaker == person.name ? "1" : "0"}};
        if (const std::string once = std::exchange(person.animation, ""); !once.empty()) fields["animation"] = Quote(once);
        if (const std::string once = std::exchange(person.effect, ""); !once.empty()) fields["effect"] = Quote(once);
        return fields;
    }

    // Of the codes within a text; they are counted from 1.
    std::string AddParameter(const std::string& value) {
        // The code in the text carries the parameter's number, not its value; the first call for a
        // page returns "1". Values that start with a digit stay bare numbers.
        const bool isNumber = std::isdigit(uint8_t(value[0]));
        parameters.push_back(isNumber ? value : Quote(value));
        return std::to_string(parameters.size());
    }

    // Replaces the codes in brackets; a "[" that is never closed stays as text. "Wait [wait 0.5]
    // here" becomes "Wait {wait 500}here", with one blank dropped. A backslash followed by n
    // becomes a line break.
    std::string ReadText(const std::string& text) {
        std::string read;
        for (size_t i = 0; i < text.size(); ++i) {
            const size_t end = text[i] == '[' ? text.find(']', i) : text.npos;
            if (end != text.npos) {
                // Blanks stand on both sides of what is not seen; one is enough.
                const bool isSeen = text.substr(i, end - i).find('|') != text.npos, followsBlank = i == 0 || text[i - 1] == ' ';
                read += ReadCode(text.substr(i + 1, end - i - 1));
                i = end;
                while (!isSeen && followsBlank && i + 1 < text.size() && text[i + 1] == ' ') ++i;
            } else if (text.compare(i, 2, "\\n") == 0) {
                read += '\n';
                ++i;
            } else {
                read += text[i];
            }
        }
        return read;
    }

    // With a bar, "[dusk|evening]" gives "{ruby evening}dusk{ruby_end}". Other codes are exactly
    // two words: whom it concerns, then what happens.
    std::string ReadCode(const std::string& code) {
        if (const size_t bar = code.find('|'); bar != code.npos)
            return "{ruby " + code.substr(bar + 1) + "}" + code.substr(0, bar) + "{ruby_end}";
        const auto words = Split(code, ' ');
        if (words.size() != 2) throw std::runtime_error("what is [" + code + "]?");
        const std::string &who = words[0], &what = words[1];
        // Seconds become thousandths: 0.5 gives 500.
        if (who == "wait") return "{wait " + std::to_string(std::lround(std::strtod(what.c_str(), nullptr) * 1000)) + "}";
        if (who == "sound") return "{SE " + AddParameter("SoundCue." + what) + "}";
        if (who == "music") return "{BGM " + AddParameter("SoundCue." + what) + "}";
        const Word *animation = Find(Animations, what), *pose = Find(Poses, what);
        const std::string moves = animation ? "ScenarioAnimation." + std::string(animation->value) : "";
        if (who == "window" && animation) return "{textwin " + AddParameter(moves) + "}";
        if (who == "words" && animation) return "{textmsg " + AddParameter(moves) + "}";
        const size_t place = FindPerson(who);
        if (place == stage.size()) throw std::runtime_error(who + " is not there");
        const std::string actor = std::to_string(place + 1) + " ";
        const auto face = std::ranges::find(Faces, what);
        if (face != std::end(Faces)) {
            // The stage changes along with the code, so that the next page describes the face that
            // this text ended with.
            stage[place]->face = size_t(face - std::begin(Faces));
            return "{face " + actor + AddParameter(std::to_string(face - std::begin(Faces))) + "}";
        }
        if (animation) return "{anim " + actor + AddParameter(moves) + "}";
        // Whatever is no face, animation or pose counts as an effect's name, so those lists must
        // be tried before.
        if (!pose) return "{effect " + actor + AddParameter("ScenarioResources." + what) + "}";
        stage[place]->pose = pose->value;
        return "{pose " + actor + AddParameter("ScenarioCharacter.pose" + std::string(pose->value.empty() ? "Stand" : pose->value)) + "}";
    }

    std::vector<Line> lines;
    size_t next = 0;
    std::vector<Fields> pages;
    Fields coming;  // of the next page
    // An empty place is free and is written as {}. Codes count places from 1, so index 0 is "1".
    std::array<std::optional<Person>, 3> stage;
    std::vector<std::string> parameters;
};

}  // namespace

std::string ReadStory(const std::string& text) { return Play(text).Read(); }

}  // namespace Orvane
