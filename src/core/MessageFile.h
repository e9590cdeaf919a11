// Message files, and the texts in them: UTF-8 in which the byte 255 begins a control code.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// Control codes. The first ones become tags of the text renderer; those from `BGM` on are for stories.
// clang-format off
enum class MsgCode : uint8_t {
    color = 1, color_end, size, size_end, point, point_end, rate, rate_end, cspace, cspace_end,
    sspace, sspace_end, voffset, voffset_end, line_height, line_height_end, pos, pos_end, align, align_end,
    mspace, mspace_end, italic, italic_end, bold, bold_end, line_height_imm, line_height_imm_end, pos_rate, pos_rate_end,
    BGM = 240, SE, face, pose, anim, textwin, textmsg, effect, wait,
    ruby = 252, ruby_end, font, space,
};
// clang-format on

// The layout of a message file: a header, of which only the number of texts is used; for each text its id
// and where it begins, counted from the start of the file; the texts, each with a zero behind it.
namespace MessageLayout {
inline constexpr size_t CountOffset = 20, HeaderSize = 40;
inline constexpr uint8_t TagCode = 255;  // begins a control code
}  // namespace MessageLayout

// What a story does when so many characters of a text have been shown.
struct MessageTag {
    MsgCode code{};
    int startCharIndex = 0;
    int recordIndex = 0;  // a row of the story's own tables; -1: none
    int actorIndex = 0;   // for `face`, `pose`, `anim` and `effect`
    int milliSecond = 0;  // for `wait`

    // For `ruby`: the small text above the characters from `startCharIndex` to `endCharIndex`.
    std::string rubyString;
    int length = 0;
    int endCharIndex = 0;
    int fontSize = 0;
    int offset = 0;  // set by the story: how far variables moved the characters

    bool executed = false;  // set by the story

    static std::string RemoveTag(std::string_view text);  // without the renderer's tags
};

// Given along when a story reads a text.
struct ScenarioText {
    std::function<int(int)> getFontSize;
    std::vector<MessageTag>* tagList = nullptr;
};

// A loaded message file.
class MessageGroup {
public:
    MessageGroup() = default;
    explicit MessageGroup(std::string file);  // a damaged file gives the texts that can still be read

    bool CheckMsgId(int id) const { return offsets.contains(id); }
    std::string GetText(int id, const ScenarioText& scenario = {}) const;
    int Count() const { return int(offsets.size()); }

    int reference = 1;
    std::optional<int> duplicatedId;  // the file holds it twice; what follows was not read

private:
    std::string data;
    std::unordered_map<int, int> offsets;
};

}  // namespace Orvane
