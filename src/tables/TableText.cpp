#include "tables/TableText.h"

#include "core/Record.h"

namespace Orvane {

RECORD(TableText, number);

TextPool& TextPool::Shared() {
    static TextPool pool;
    return pool;
}

// The texts are parts of one file: what lies between the first and the last is copied in one go.
void TextPool::Add(std::span<const std::string_view> added) {
    if (added.empty()) return;
    const char* begin = added[0].data();
    const char* end = begin;
    for (std::string_view text : added) {
        begin = std::min(begin, text.data());
        end = std::max(end, text.data() + text.size());
    }
    const size_t size = size_t(end - begin);
    const char* copy = copies.emplace_back(std::make_unique_for_overwrite<char[]>(size)).get();
    std::memcpy(copies.back().get(), begin, size);
    for (std::string_view text : added) texts.emplace_back(copy + (text.data() - begin), text.size());
}

}  // namespace Orvane
