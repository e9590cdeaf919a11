/*
 * Keeps Text's special members in one place, and refills or reads containers through functions
 * found by way of their TypeInfo.
 */
#include "core/Record.h"

namespace Orvane {

Text::Text() = default;
// Leaves present false, so it equals nullptr, unlike one made from an empty string.
Text::Text(std::nullptr_t) {}
Text::Text(std::string text) : std::string(std::move(text)), present(true) {}
Text::Text(std::string_view text) : std::string(text), present(true) {}
Text::Text(const char* text) : std::string(text), present(true) {}
Text::Text(const Text&) = default;
Text::Text(Text&&) noexcept = default;
Text& Text::operator=(const Text&) = default;
Text& Text::operator=(Text&&) noexcept = default;
Text::~Text() = default;

void* TypeInfo::Refill(void* container, size_t count) const {
    // Null for lists of records that cannot be absent; the element's record supplies it then.
    return refill ? refill(container, count) : element->record().refillList(container, count);
}

std::pair<void*, size_t> TypeInfo::Entries(const void* container) const {
    return entries ? entries(container) : element->record().entriesOfList(container);
}

}  // namespace Orvane
