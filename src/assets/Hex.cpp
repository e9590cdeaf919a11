/*
 * Converts bytes to hexadecimal text and back, two digits for each byte with the high half first.
 */
#include "assets/Hex.h"

namespace Orvane {
namespace {

int Digit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return 0;
}

}  // namespace

std::string ToHex(std::string_view bytes, HexCase letters) {
    const char* digits = letters == HexCase::Upper ? "0123456789ABCDEF" : "0123456789abcdef";
    std::string hex;
    hex.reserve(bytes.size() * 2);
    // Taken as uint8_t, a byte such as 0xF0 shifts to 15 and not to a negative index.
    for (uint8_t byte : bytes) {
        hex += digits[byte >> 4];
        hex += digits[byte & 15];
    }
    return hex;
}

std::string FromHex(std::string_view digits) {
    std::string bytes;
    bytes.reserve((digits.size() + 1) / 2);
    // "4G5" gives two bytes: 0x40, because G counts as 0, and 0x50 from the single last digit.
    for (size_t i = 0; i < digits.size(); i += 2) bytes += char(Digit(digits[i]) << 4 | (i + 1 < digits.size() ? Digit(digits[i + 1]) : 0));
    return bytes;
}

}  // namespace Orvane
