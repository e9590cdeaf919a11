#include "tables/TableText.h"

namespace Orvane {

TextPool& TextPool::Shared() {
    static TextPool pool;
    return pool;
}

uint32_t TextPool::Add(std::span<const std::string_view> added) {
    const uint32_t first = uint32_t(texts.size());
    if (added.empty()) return first;
    const char* begin = added[0].data();
    const char* end = begin;
    for (std::string_view text : added) {
        begin = std::min(begin, text.data());
        end = std::max(end, text.data() + text.size());
    }
    char* copy = kept.emplace_back(std::make_unique_for_overwrite<char[]>(size_t(end - begin))).get();
    std::memcpy(copy, begin, size_t(end - begin));
    texts.reserve(texts.size() + added.size());
    for (std::string_view text : added) texts.emplace_back(copy + (text.data() - begin), text.size());
    return first;
}

}  // namespace Orvane
