/*
 * Builds message files in memory with WriteMessageFile, damages some of them, and reads them back
 * through MessageGroup. A text holds control codes between its letters; reading turns them into
 * rich text tags, or into MessageTag records when a ScenarioText asks for these. EncodeMessageText
 * goes the other way, from names in braces to codes, and is checked by expanding its result again.
 */
#include "core/MessageFile.h"

#include "core/MessageWriter.h"
#include "engine/Log.h"

using namespace Orvane;
using namespace std::string_literals;

namespace {

// Stores the text under id 7 in a file of one entry and reads that id back, so each case passes
// through both the writer and the reader.
std::string Expand(std::string text, const ScenarioText& scenario = {}) {
    return MessageGroup(WriteMessageFile({{7, std::move(text)}})).GetText(7, scenario);
}

// A code is the byte FF, the code's number and its raw parameter bytes. Parameters with a zero
// byte need the s suffix at the call, or the literal would end at that zero.
std::string Code(uint8_t code, std::string parameter = "") { return "\xFF"s + char(code) + parameter; }

}  // namespace

TEST(MessageFile, ControlCodesBecomeTags) {
    std::string half = "\0\0\0\x3F"s;  // 0.5
    // Numbers are little-endian: 14 00 is size 20, and FE FF FF FF is -2. Code 3 writes no opening
    // tag without a scenario, though code 4 still closes. Unknown codes swallow their two
    // parameter bytes. In the last case a cut UTF-8 letter becomes U+FFFD, and a colour with one
    // byte of four ends the text.
    std::pair<std::string, std::string> cases[] = {
        {"A" + Code(1, "\xFF\0\0\xFF"s) + "B" + Code(2) + "\r\n", "A<color=#FF0000FF>B</color>\n\n"},
        {"a" + Code(3, "\x14\0"s) + "b" + Code(4), "ab</size>"},
        {Code(5, "\x14\0"s) + Code(7, "\x14\0"s), "<size=20><size=20%>"},
        {Code(9, half) + Code(11, half) + Code(15, half) + Code(27, half),
         "<cspace=0.5em><space=0.5em><line-height=0.5%><line-height=0.5>"},
        {Code(17, "\xFE\xFF\xFF\xFF") + Code(29, "\x02\0\0\0"s) + Code(18), "<pos=-2><pos=2%></pos>"},
        {Code(19, "\0\0left\0"s) + "x" + Code(20), "<align=left>x</align>"},
        {Code(23, "\0\0"s) + "x" + Code(24) + Code(25, "\0\0"s) + Code(26), "<i>x</i><b></b>"},
        {Code(240, "\1") + Code(242, "\1\2") + Code(248, "\1\2") + Code(252, "\0\0ab\0"s) + "x" + Code(253), "x"},
        {Code(100, "ab") + Code(249, "ab") + Code(254, "ab") + Code(255, "ab") + "x", "x"},
        {"\xE3\x81"s + "x" + Code(1, "a"), "\uFFFDx"},
    };
    for (const auto& [text, expanded] : cases) EXPECT_EQ(Expand(text), expanded);
}

TEST(MessageFile, StoriesLearnWhatHappensWhere) {
    // Starts with one old entry. Three codes leave a record, and three are expected, so reading
    // must empty the list first.
    std::vector<MessageTag> tags(1);
    ScenarioText scenario{[](int size) { return size + 10; }, &tags};
    std::string text =
        Code(3, "\2\0"s) + "\u3042" + Code(242, "\1\3") + Code(252, "\0\0ru\0"s) + "xy" + Code(253) + Code(248, "\xE8\3") + Code(4);
    EXPECT_EQ(Expand(text, scenario), "<size=12>\u3042xy</size>");
    ASSERT_EQ(tags.size(), 3u);
    EXPECT_EQ(tags[0].code, MsgCode::face);
    // Counts letters of the expanded text, tags included: nine for <size=12> and one for the kana,
    // though that takes three bytes. So x is 10, and y is 11, the inclusive end of the ruby.
    EXPECT_EQ(tags[0].startCharIndex, 10);
    EXPECT_EQ(tags[0].actorIndex, 0);
    EXPECT_EQ(tags[0].recordIndex, 2);
    EXPECT_EQ(tags[1].rubyString, "ru");
    EXPECT_EQ(tags[1].startCharIndex, 10);
    EXPECT_EQ(tags[1].endCharIndex, 11);
    EXPECT_EQ(tags[1].length, 2);
    EXPECT_EQ(tags[1].fontSize, 12);
    // The bytes E8 03 are 232 + 3 * 256.
    EXPECT_EQ(tags[2].milliSecond, 1000);
}

TEST(MessageFile, LongTextsEnd) {
    std::string text(65530, 'x');
    // The result ends at 65535 bytes: 65530 letters leave room for five more, which cuts the
    // closing tag short.
    EXPECT_EQ(Expand(text + Code(2) + "y" + std::string(100, 'z')), text + "</col");
}

TEST(MessageFile, DamagedFilesGiveWhatCanBeRead) {
    std::string file = WriteMessageFile({{1, "one"}, {2, "two"}});
    // The cuts fall before the count at byte 20, within the ids of the two entries at 40 and 48,
    // and behind both entries. Nothing is expected but that reading returns.
    for (size_t size : {0, 19, 43, 51, 60}) MessageGroup(file.substr(0, size)).GetText(2);

    std::string manyTexts = file;
    manyTexts.replace(20, 4, "\xFF\xFF\xFF\x7F");
    EXPECT_EQ(MessageGroup(manyTexts).GetText(2), "two");
    // As signed numbers these are the largest offset and -1. Only the first entry is spoiled, so
    // the second must still be found.
    for (std::string offset : {"\xFF\xFF\xFF\x7F", "\xFF\xFF\xFF\xFF"}) {
        std::string wrong = file;
        wrong.replace(44, 4, offset);
        EXPECT_EQ(MessageGroup(wrong).GetText(1), "");
        EXPECT_EQ(MessageGroup(wrong).GetText(2), "two");
    }
    std::string twice = file;
    twice.replace(48, 4, "\1\0\0\0"s);
    EXPECT_EQ(MessageGroup(twice).duplicatedId, 1);
    EXPECT_EQ(MessageGroup(twice).GetText(1), "one");
    TakeLog();
}

// A < whose > comes on the next line stays as text, while <<i> goes as a whole, from its first
// bracket.
TEST(MessageTag, RemovesTagsWithinALine) { EXPECT_EQ(MessageTag::RemoveTag("<b>x</b> 1<2\n3>2 <<i>"), "x 1<2\n3>2 "); }

TEST(MessageWriter, PutsCodesWhereTextsNameThem) {
    std::pair<std::string, std::string> cases[] = {
        {"{color FF0000FF}a{color_end} {0:#,0} {}", "<color=#FF0000FF>a</color> {0:#,0} {}"},
        {"{align left}{cspace 0.5}{pos -3}{bold}x{bold_end}", "<align=left><cspace=0.5em><pos=-3><b>x</b>"},
        {"{BGM 1}{face 1 2}{wait 500}x", "x"},
    };
    for (const auto& [text, expanded] : cases) EXPECT_EQ(Expand(EncodeMessageText(text)), expanded);
    std::vector<MessageTag> tags;
    // The text of a ruby keeps its blank, where other names take a blank as the border between two
    // arguments. It needs no size function.
    Expand(EncodeMessageText("{ruby small text}big{ruby_end}"), {{}, &tags});
    EXPECT_EQ(tags.at(0).rubyString, "small text");
    // In turn: an unknown name, too few arguments, too many, no number, and a number that does not
    // fit into a byte.
    for (const char* wrong : {"{nothing}", "{wait}", "{wait 1 2}", "{wait x}", "{face 1 256}"})
        EXPECT_THROW(EncodeMessageText(wrong), std::runtime_error) << wrong;
}
