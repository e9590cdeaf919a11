/*
 * Checks a typed account id and password against length limits from the constant table and fixed
 * ASCII character rules. Both checks share the helpers below, keep no state and answer only yes or
 * no, without telling which rule failed.
 */
#include "net/TolmekIDPassUtility.h"

#include "tables/Accessor.h"
#include "tables/System.h"

namespace Orvane::TolmekIDPassUtility {
namespace {

// Counts bytes, and both limits are included.
bool IsWithin(size_t length, uint32_t minimum, uint32_t maximum) {
    return int64_t(length) >= Accessor::Constant[minimum].value && int64_t(length) <= Accessor::Constant[maximum].value;
}
bool IsLower(char c) { return c >= 'a' && c <= 'z'; }
bool IsLetter(char c) { return IsLower(c) || (c >= 'A' && c <= 'Z'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

}  // namespace

// The test for empty must come before `id[0]`: a minimum of 0 would let an empty id through the
// length check.
bool CheckTolmekId(std::string_view id) {
    return IsWithin(id.size(), CONSTANT::TolmekIDMinLength, CONSTANT::TolmekIDMaxLength) && !id.empty() && IsLower(id[0]) &&
           std::ranges::all_of(id, [](char c) { return IsLower(c) || IsDigit(c); });
}

// Without an id the last test is skipped. With one, the match is case-sensitive; an id that is
// present but empty is found at position 0, so the password fails.
bool CheckPassword(std::string_view password, std::optional<std::string_view> id) {
    constexpr std::string_view symbols = "-,_";
    return IsWithin(password.size(), CONSTANT::PasswordMinLength, CONSTANT::PasswordMaxLength) &&
           std::ranges::all_of(password, [&](char c) { return IsLetter(c) || IsDigit(c) || symbols.find(c) != symbols.npos; }) &&
           std::ranges::count_if(password, IsDigit) >= 1 && std::ranges::count_if(password, IsLetter) >= 2 &&
           !(id && password.find(*id) != password.npos);
}

}  // namespace Orvane::TolmekIDPassUtility
