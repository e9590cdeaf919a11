/*
 * Writes texts byte by byte as parts of web addresses, and reads them back.
 */
#include "engine/UrlText.h"

namespace Orvane {

std::string EscapeUrl(std::string_view text) {
    std::string escaped;
    for (char letter : text) {
        const bool isPlain = std::isalnum(uint8_t(letter)) || std::string_view("-._~").find(letter) != std::string_view::npos;
        char code[4];
        // Without the cast to uint8_t, a negative char would print as more than two digits.
        std::snprintf(code, sizeof code, "%%%02X", unsigned(uint8_t(letter)));
        escaped += isPlain ? std::string(1, letter) : code;
    }
    return escaped;
}

std::string UnescapeUrl(std::string_view text) {
    std::string plain;
    for (size_t at = 0; at < text.size(); ++at) {
        uint8_t code = 0;
        const char* digits = text.data() + at + 1;
        // Needs two hexadecimal digits within the text; "%2" at its end or "%zz" is copied as it
        // stands.
        if (text[at] == '%' && at + 2 < text.size() && std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2) {
            plain += char(code);
            at += 2;
        } else {
            plain += text[at];
        }
    }
    return plain;
}

}  // namespace Orvane
