// needs: src/core/MessageFile.cpp src/core/MessageWriter.cpp src/core/Unicode.cpp -licuuc
// Any bytes, read as a message file, as one text of a file, and as a text that is yet to be encoded.
#include "core/MessageFile.h"
#include "core/MessageWriter.h"
#include "core/Unicode.h"
#include "engine/Log.h"

using namespace Orvane;

void Orvane::Log(LogLevel, std::string_view) {}

namespace {

void ReadText(const MessageGroup& group, int id) {
    std::vector<MessageTag> tags;
    for (const std::string& text : {group.GetText(id), group.GetText(id, {[](int size) { return size; }, &tags})}) {
        if (text.size() > 3 * 65535 || text.find('\0') != text.npos || Unicode::Repair(text) != text) std::abort();
        MessageTag::RemoveTag(text);
    }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    const std::string input(reinterpret_cast<const char*>(bytes), size);
    const MessageGroup group(input);
    for (size_t at = MessageLayout::HeaderSize, ids = 0; at + 8 <= size && ids < 50; at += 8, ++ids) {
        int id;
        std::memcpy(&id, bytes + at, sizeof(id));
        ReadText(group, id);
    }
    ReadText(MessageGroup(WriteMessageFile({{1, input}})), 1);
    try {
        ReadText(MessageGroup(WriteMessageFile({{1, EncodeMessageText(input)}})), 1);
    } catch (const std::runtime_error&) {
    }
    return 0;
}
