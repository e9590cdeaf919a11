/*
 * Turns texts with named codes in braces into the bytes that MessageGroup reads, and packs them
 * into a file. EncodeMessageText copies plain characters and passes the inside of each code to
 * AppendCode, which finds the name in the table and writes its parameters letter by letter.
 * WriteMessageFile adds header and index but encodes nothing, so its texts must have gone through
 * EncodeMessageText first if they hold codes.
 */
#include "core/MessageWriter.h"

#include "core/MessageFile.h"
#include "engine/ParseNumber.h"

namespace Orvane {

namespace {

struct CodeInfo {
    std::string_view name;
    MsgCode code;
    // One letter for each parameter: (c)olour, (b)yte, (w)ord, (i)nteger, (f)loat, (t)ext to the end, and a
    // word of (0) that nobody writes.
    std::string_view parameters;
};

// Makes the written name and the enumerator from one word, so they cannot differ.
#define CODE(name, parameters) CodeInfo{#name, MsgCode::name, parameters}
// clang-format off
constexpr CodeInfo codes[] = {
    CODE(color, "c"), CODE(color_end, ""), CODE(size, "w"), CODE(size_end, ""), CODE(point, "w"), CODE(point_end, ""),
    CODE(rate, "w"), CODE(rate_end, ""), CODE(cspace, "f"), CODE(cspace_end, ""), CODE(sspace, "f"), CODE(sspace_end, ""),
    CODE(voffset, "f"), CODE(voffset_end, ""), CODE(line_height, "f"), CODE(line_height_end, ""), CODE(pos, "i"),
    CODE(pos_end, ""), CODE(align, "0t"), CODE(align_end, ""), CODE(mspace, "f"), CODE(mspace_end, ""), CODE(italic, "0"),
    CODE(italic_end, ""), CODE(bold, "0"), CODE(bold_end, ""), CODE(line_height_imm, "f"), CODE(line_height_imm_end, ""),
    CODE(pos_rate, "i"), CODE(pos_rate_end, ""), CODE(BGM, "b"), CODE(SE, "b"), CODE(face, "bb"), CODE(pose, "bb"),
    CODE(anim, "bb"), CODE(textwin, "b"), CODE(textmsg, "b"), CODE(effect, "bb"), CODE(wait, "w"), CODE(ruby, "0t"),
    CODE(ruby_end, ""),
};
// clang-format on
#undef CODE

// Copies the value as it lies in memory, so the little-endian format relies on a machine of that
// byte order.
template <class T>
void Append(std::string& bytes, T value) {
    bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));
}

// Skips spaces, then cuts the word off the front of `text`. The space behind the word stays, and
// an empty word means that nothing is left.
std::string_view TakeWord(std::string_view& text) {
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    std::string_view word = text.substr(0, text.find(' '));
    text.remove_prefix(word.size());
    return word;
}

template <class T>
void AppendNumber(std::string& bytes, std::string_view& rest, std::string_view code, auto... base) {
    const auto value = ParseNumber<T>(TakeWord(rest), base...);
    if (!value) throw std::runtime_error("{" + std::string(code) + "}: a number is expected");
    Append(bytes, *value);
}

void AppendCode(std::string& bytes, std::string_view code) {
    std::string_view rest = code;
    const std::string_view name = TakeWord(rest);
    auto info = std::ranges::find(codes, name, &CodeInfo::name);
    if (info == std::end(codes)) throw std::runtime_error("there is no code {" + std::string(name) + "}");
    Append(bytes, MessageLayout::TagCode);
    Append(bytes, info->code);
    for (char parameter : info->parameters) {
        switch (parameter) {
            case 'c': AppendNumber<uint32_t>(bytes, rest, code, 16); break;
            case 'b': AppendNumber<uint8_t>(bytes, rest, code); break;
            case 'w': AppendNumber<uint16_t>(bytes, rest, code); break;
            case 'i': AppendNumber<int32_t>(bytes, rest, code); break;
            case 'f': AppendNumber<float>(bytes, rest, code); break;
            case '0': Append(bytes, uint16_t(0)); break;
            case 't':
                // Drops just the one space behind the name; more spaces belong to the text. "
                // sunrise" is written as "sunrise" and a zero, and the exchange empties `rest` for
                // the test below.
                rest.remove_prefix(std::min<size_t>(rest.size(), 1));
                bytes.append(std::exchange(rest, {})) += '\0';
                break;
        }
    }
    // A space at the end counts too: "{wait 500 }" throws.
    if (!rest.empty()) throw std::runtime_error("{" + std::string(code) + "}: too many parameters");
}

}  // namespace

std::string EncodeMessageText(std::string_view text) {
    std::string bytes;
    for (size_t i = 0; i < text.size(); ++i) {
        const size_t end = text.find('}', i);
        // `end` lies behind `i`, so the next character exists. "{0}" does not begin with a letter
        // and stays as it is, while a word that is no code throws in AppendCode.
        if (text[i] == '{' && end != text.npos && std::isalpha(uint8_t(text[i + 1]))) {
            AppendCode(bytes, text.substr(i + 1, end - i - 1));
            i = end;
        } else {
            bytes += text[i];
        }
    }
    return bytes;
}

std::string WriteMessageFile(const std::map<int, std::string>& encodedTexts) {
    std::string file = "MESG", texts;
    // Growing the string fills it with zeros, which puts the count at its fixed place; the resize
    // below does the same up to the index.
    file.resize(MessageLayout::CountOffset);
    Append(file, uint32_t(encodedTexts.size()));
    file.resize(MessageLayout::HeaderSize);
    // Offsets count from the start of the file, so the index size must be known first. With two
    // texts they begin at 40 + 16 = 56; if the first is "Hi", the second begins at 59, behind its
    // zero.
    const size_t begin = file.size() + encodedTexts.size() * 8;
    for (const auto& [id, text] : encodedTexts) {
        Append(file, int32_t(id));
        Append(file, int32_t(begin + texts.size()));
        texts.append(text) += '\0';
    }
    return file + texts;
}

}  // namespace Orvane
