/*
 * Prints two decimals, then cuts closing zeros and a bare point.
 */
#include "data/NumberText.h"

namespace Orvane {

std::string TenthsText(int64_t tenths) { return HundredthsText(float(tenths) / 10.0f); }

std::string HundredthsText(float number) {
    char digits[64];
    std::snprintf(digits, sizeof digits, "%.2f", double(number));
    std::string text = digits;
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    // -0.001 prints as "-0.00" and is cut to "-0", so the sign must go.
    return text == "-0" ? "0" : text;
}

}  // namespace Orvane
