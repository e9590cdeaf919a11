// A text in a row of a master table. Texts live as long as the process, so that a copied row outlives
// the reload of its table. A row that does not exist has no text, which is not the empty text.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class TextPool {
public:
    static constexpr uint32_t None = 0, Empty = 1;

    static TextPool& Shared();

    std::string_view operator[](uint32_t number) const { return texts[number]; }
    uint32_t GetSize() const { return uint32_t(texts.size()); }
    void Add(std::span<const std::string_view> added);  // copies them; they get the next numbers

private:
    std::vector<std::string_view> texts{{}, ""};
    std::vector<std::unique_ptr<char[]>> copies;
};

struct TableText {
    uint32_t number = TextPool::None;

    bool IsMissing() const { return number == TextPool::None; }
    bool empty() const { return number <= TextPool::Empty; }
    std::string_view View() const { return TextPool::Shared()[number]; }
    operator std::string_view() const { return View(); }
    friend bool operator==(TableText text, std::string_view other) { return text.View() == other; }
    friend bool operator==(TableText text, TableText other) { return text.View() == other.View(); }
};

}  // namespace Orvane
