/*
 * Indexes a binary message file by id and expands one stored text at a time. The constructor of
 * MessageGroup reads just the index; GetText then starts a Reader at the text's offset and hands
 * it to Expansion. That walks the bytes up to a zero, the end of the data or the length limit,
 * turning control codes into markup or into entries of the caller's tag list. Positions in those
 * entries count the characters put out so far, markup included.
 */
#include "core/MessageFile.h"

#include "core/Unicode.h"
#include "engine/Log.h"

namespace Orvane {

using namespace MessageLayout;

namespace {

constexpr uint8_t NewLineCode = 13;
constexpr size_t LongestText = 65535;

// All numbers of the files are little-endian. Behind the end everything reads as 0.
class Reader {
public:
    // Keeps a view, so the file's bytes must outlive the reader. A position behind the end is
    // allowed and reads as the end.
    Reader(std::string_view data, size_t position) : data(data), position(position) {}

    bool IsAtEnd() const { return position >= data.size(); }
    bool IsCutOff() const { return cutOff; }  // the end came within a number

    template <class T>
    T Read() {
        T value{};
        // The position can lie behind the end, where a plain subtraction would wrap to a huge
        // size; std::min makes that 0 bytes left. A number that does not fit uses up the rest, so
        // nothing is read from its pieces.
        if (data.size() - std::min(position, data.size()) < sizeof(T)) {
            position = data.size();
            cutOff = true;
            return value;
        }
        std::memcpy(&value, data.data() + position, sizeof(T));
        position += sizeof(T);
        return value;
    }

    std::string_view ReadText() {
        std::string_view rest = data.substr(std::min(position, data.size()));
        std::string_view text = rest.substr(0, rest.find('\0'));
        // Steps over the zero too. A text without one leaves the position one behind the end,
        // which does not count as cut off.
        position += text.size() + 1;
        return text;
    }

private:
    std::string_view data;
    size_t position;
    bool cutOff = false;
};

// In UTF-8 the bytes after a character's first have the form 10xxxxxx. Leaving them out counts
// characters: C3 A9 is one.
bool BeginsCharacter(uint8_t byte) { return (byte & 0xC0) != 0x80; }

// Reads one text to its end.
class Expansion {
public:
    Expansion(Reader reader, const ScenarioText& scenario) : reader(reader), scenario(scenario) {}

    std::string Run() {
        while (!reader.IsAtEnd() && text.size() < LongestText) {
            uint8_t byte = reader.Read<uint8_t>();
            if (byte == 0) break;
            if (byte == TagCode) {
                size_t whole = text.size();
                ControlCode(MsgCode(reader.Read<uint8_t>()));
                // Takes back markup built from a number that was cut off. The reader is at its end
                // by then, so the loop stops as well.
                if (reader.IsCutOff()) text.resize(whole);
                continue;
            }
            // Runs before Insert raises `characters`, so endCharIndex is the index of this very
            // character. Line breaks and markup do not add to the length.
            if (ruby && byte != NewLineCode && BeginsCharacter(byte)) {
                ++ruby->length;
                ruby->endCharIndex = characters;
            }
            Insert(byte == NewLineCode ? '\n' : char(byte));
        }
        // The loop tests the length only between steps, so the markup of one code can pass the
        // limit. The cut counts bytes and may split a character, which is why Repair comes after
        // it.
        if (text.size() > LongestText) text.resize(LongestText);
        return Unicode::Repair(std::move(text));
    }

private:
    void Insert(char byte) {
        text += byte;
        characters += BeginsCharacter(uint8_t(byte));
    }
    void Insert(std::string_view inserted) {
        for (char byte : inserted) Insert(byte);
    }
    template <class T>
    void InsertTag(std::string_view opening, std::string_view unit = "") {
        // Big enough for the shortest form of the types used here. A float of 1.5 with the unit
        // "em" gives, for example, <cspace=1.5em>.
        std::array<char, 64> number;
        auto end = std::to_chars(number.begin(), number.end(), reader.Read<T>()).ptr;
        Insert(opening);
        Insert({number.data(), end});
        Insert(unit);
        Insert(">");
    }

    void SetSize(int size) { fontSize = scenario.getFontSize ? scenario.getFontSize(size) : 0; }

    void AddTag(MsgCode code, int actorIndex, int recordIndex, int milliSecond = 0) {
        // Callers have read the parameters before this test, so the reader stays in step even when
        // no tags are wanted. A code that was cut off leaves no tag.
        if (!scenario.tagList || reader.IsCutOff()) return;
        MessageTag tag;
        tag.code = code;
        // The number of characters before the tag: behind "Hi" it is 2.
        tag.startCharIndex = characters;
        tag.actorIndex = actorIndex;
        tag.recordIndex = recordIndex;
        tag.milliSecond = milliSecond;
        scenario.tagList->push_back(std::move(tag));
    }

    // Each case must read exactly the parameters that MessageWriter writes for its code, even
    // those it has no use for. Otherwise their bytes would be taken for text or for further codes.
    void ControlCode(MsgCode code) {
        switch (code) {
            case MsgCode::color: {
                // Eight digits and the closing zero of snprintf.
                std::array<char, 9> digits;
                std::snprintf(digits.data(), digits.size(), "%08X", reader.Read<uint32_t>());
                Insert("<color=#");
                Insert(digits.data());
                return Insert(">");
            }
            case MsgCode::color_end: return Insert("</color>");
            case MsgCode::size: {
                uint16_t size = reader.Read<uint16_t>();
                if (!scenario.getFontSize) return;
                SetSize(size);
                return Insert("<size=" + std::to_string(fontSize) + ">");
            }
            case MsgCode::point: return InsertTag<uint16_t>("<size=");
            case MsgCode::rate: return InsertTag<uint16_t>("<size=", "%");
            case MsgCode::size_end:
            case MsgCode::point_end:
            // Asks for size 0 again, so that a later ruby gets the size that belongs to it and not
            // that of the ended passage.
            case MsgCode::rate_end: SetSize(0); return Insert("</size>");
            case MsgCode::cspace: return InsertTag<float>("<cspace=", "em");
            case MsgCode::cspace_end: return Insert("</cspace>");
            case MsgCode::sspace: return InsertTag<float>("<space=", "em");
            case MsgCode::sspace_end: return Insert("</space>");
            case MsgCode::voffset: return InsertTag<float>("<voffset=", "em");
            case MsgCode::voffset_end: return Insert("</voffset>");
            case MsgCode::line_height: return InsertTag<float>("<line-height=", "%");
            case MsgCode::line_height_imm: return InsertTag<float>("<line-height=");
            case MsgCode::line_height_end:
            case MsgCode::line_height_imm_end: return Insert("</line-height>");
            case MsgCode::pos: return InsertTag<int32_t>("<pos=");
            case MsgCode::pos_rate: return InsertTag<int32_t>("<pos=", "%");
            case MsgCode::pos_end:
            case MsgCode::pos_rate_end: return Insert("</pos>");
            case MsgCode::align:
                reader.Read<uint16_t>();
                Insert("<align=");
                Insert(reader.ReadText());
                return Insert(">");
            case MsgCode::align_end: return Insert("</align>");
            case MsgCode::mspace: return InsertTag<float>("<mspace=", "em");
            case MsgCode::mspace_end: return Insert("</mspace>");
            case MsgCode::italic: reader.Read<uint16_t>(); return Insert("<i>");
            case MsgCode::italic_end: return Insert("</i>");
            case MsgCode::bold: reader.Read<uint16_t>(); return Insert("<b>");
            case MsgCode::bold_end: return Insert("</b>");
            case MsgCode::BGM:
            case MsgCode::SE:
            case MsgCode::textwin:
            // Files store the row plus one, so a stored 0 becomes -1, which means none.
            case MsgCode::textmsg: return AddTag(code, 0, reader.Read<uint8_t>() - 1);
            case MsgCode::face:
            case MsgCode::pose:
            case MsgCode::anim:
            case MsgCode::effect: {
                // Read in a statement of its own because the order in which arguments are
                // evaluated is not fixed; the actor comes first in the file.
                int actor = reader.Read<uint8_t>();
                return AddTag(code, actor - 1, reader.Read<uint8_t>() - 1);
            }
            case MsgCode::wait: return AddTag(code, 0, 0, reader.Read<uint16_t>());
            case MsgCode::ruby: {
                reader.Read<uint16_t>();
                std::string_view small = reader.ReadText();
                // A ruby within an open one is read but ignored. Without a tag list none is
                // opened, so `ruby_end` can use the list without testing it.
                if (ruby || !scenario.tagList) return;
                ruby.emplace();
                ruby->code = code;
                ruby->rubyString = Unicode::Repair(std::string(small));
                ruby->fontSize = fontSize;
                return;
            }
            case MsgCode::ruby_end:
                if (!ruby) return;
                // If ruby opens after 3 characters and covers "ab", the end is 4 and the length 2,
                // so the start is 4 - 2 + 1 = 3.
                ruby->startCharIndex = ruby->endCharIndex - ruby->length + 1;
                scenario.tagList->push_back(std::move(*ruby));
                // Moving the tag out leaves the optional filled; without the reset every later
                // ruby would be ignored as nested.
                return ruby.reset();
            default: reader.Read<uint16_t>();  // codes without a meaning have a number too
        }
    }

    Reader reader;
    const ScenarioText& scenario;
    std::string text;
    int characters = 0;
    int fontSize = 0;
    std::optional<MessageTag> ruby;
};

}  // namespace

// A `<` opens a tag only if a `>` follows on the same line; otherwise it is kept as text. "a<b>c"
// gives "ac".
std::string MessageTag::RemoveTag(std::string_view text) {
    std::string kept;
    for (size_t i = 0; i < text.size(); ++i) {
        size_t end = text[i] == '<' ? text.find_first_of(">\n", i) : std::string_view::npos;
        if (end != std::string_view::npos && text[end] == '>') i = end;
        else kept += text[i];
    }
    return kept;
}

MessageGroup::MessageGroup(std::string file) : data(std::move(file)) {
    size_t count = Reader(data, CountOffset).Read<uint32_t>();
    // Each index entry takes 8 bytes, an id and an offset, so a file of 56 bytes has room for 2.
    // Limiting the count to this keeps a damaged number from reserving vast memory.
    size_t room = data.size() < HeaderSize ? 0 : (data.size() - HeaderSize) / 8;
    if (data.size() < HeaderSize || count > room) LogError("A message file is damaged.");
    count = std::min(count, room);

    offsets.reserve(count);
    Reader index(data, HeaderSize);
    for (size_t i = 0; i < count; ++i) {
        int id = index.Read<int32_t>();
        // The first entry of an id wins, and reading stops at the repeat. The id is read before
        // this call so that the two numbers keep their order.
        if (!offsets.emplace(id, index.Read<int32_t>()).second) {
            duplicatedId = id;
            return;
        }
    }
}

std::string MessageGroup::GetText(int id, const ScenarioText& scenario) const {
    auto found = offsets.find(id);
    if (found == offsets.end() || found->second < 0) return {};
    // The list holds the tags of one text, so it can be used again for the next.
    if (scenario.tagList) scenario.tagList->clear();
    return Expansion(Reader(data, size_t(found->second)), scenario).Run();
}

}  // namespace Orvane
