/*
 * Fills the places of a composite format with arguments that were turned into decimal text
 * beforehand. Format walks through the plain text and the braces, Apply picks the kind of pattern,
 * and ApplyPattern does the rounding, filling and grouping on the digits themselves. As no number
 * is calculated with, integers of any size keep all their digits.
 */
#include "core/Format.h"

namespace Orvane {

namespace {

constexpr std::string_view Malformed;

template <class Number>
std::string Digits(Number number) {
    // Fixed notation has no exponent, so ApplyPattern can split at the point. The longest double
    // needs fewer than 350 characters.
    std::array<char, 400> digits;
    return {digits.data(), std::to_chars(digits.begin(), digits.end(), number, std::chars_format::fixed).ptr};
}

// Adds one to the last digit.
void CountUp(std::string& digits) {
    // Nines turn to zero on the way left: "199" becomes "200", and "99" gets a digit more, "100".
    for (size_t i = digits.size(); i-- > 0; digits[i] = '0')
        if (digits[i] != '9') {
            ++digits[i];
            return;
        }
    digits.insert(0, "1");
}

// "#,0.00", with other characters before and after it.
std::string ApplyPattern(std::string_view pattern, std::string number) {
    constexpr std::string_view placeholders = "#0,.";
    const size_t begin = pattern.find_first_of("#0"), end = pattern.find_last_of(placeholders) + 1;
    if (begin == pattern.npos) return std::string(pattern);
    const std::string_view places = pattern.substr(begin, end - begin);
    const std::string_view wholePlaces = places.substr(0, places.find('.'));
    const std::string_view fractionPlaces = places.substr(std::min(places.size(), wholePlaces.size() + 1));

    const bool isNegative = number.starts_with('-');
    std::string whole = number.substr(isNegative, number.find('.') - isNegative);
    std::string fraction = number.find('.') == number.npos ? "" : number.substr(number.find('.') + 1);
    // The first dropped digit decides. The sign is held apart, so half goes away from zero on both
    // sides.
    const bool roundsUp = fraction.size() > fractionPlaces.size() && fraction[fractionPlaces.size()] >= '5';
    fraction.resize(fractionPlaces.size(), '0');
    // Whole and fraction are joined so that a carry can cross the point: 9.96 in "0.0" gives "99",
    // then "100", which is split from the right into "10" and "0".
    std::string digits = whole + fraction;
    if (roundsUp) CountUp(digits);
    whole = digits.substr(0, digits.size() - fraction.size());
    fraction = digits.substr(whole.size());
    // What was rounded to nothing loses its sign: -0.04 in "0.0" is "0.0".
    const bool isZero = digits.find_first_not_of('0') == digits.npos;

    const size_t fewest = size_t(std::ranges::count(wholePlaces, '0'));
    // A whole part of 0 becomes empty here and returns only where the pattern has a '0': "#" shows
    // nothing for it, "000" shows "000".
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    if (whole.size() < fewest) whole.insert(0, fewest - whole.size(), '0');
    if (wholePlaces.find(',') != wholePlaces.npos)
        for (size_t i = whole.size(); i > 3; i -= 3) whole.insert(i - 3, ",");
    while (!fraction.empty() && fractionPlaces[fraction.size() - 1] == '#' && fraction.back() == '0') fraction.pop_back();
    if (!fraction.empty()) whole += "." + fraction;
    return (isNegative && !isZero ? "-" : "") + std::string(pattern.substr(0, begin)) + whole + std::string(pattern.substr(end));
}

std::string Apply(std::string_view pattern, const FormatArgument& argument) {
    if (pattern.empty() || !argument.isNumber) return argument.text;
    int places = 0;
    const char* end = pattern.data() + pattern.size();
    // A letter with up to two digits is a standard pattern. "000" passes this test too, but its
    // first character leads to the default case, which takes it as places.
    const bool isStandard = std::from_chars(pattern.data() + 1, end, places).ptr == end || pattern.size() == 1;
    if (!isStandard || places < 0 || places > 99) return ApplyPattern(pattern, argument.text);
    switch (pattern[0]) {
        case 'D':
        case 'd': return ApplyPattern(std::string(size_t(std::max(places, 1)), '0'), argument.text);
        case 'F':
        case 'f': return ApplyPattern("0." + std::string(pattern.size() == 1 ? 2 : size_t(places), '0'), argument.text);
        case 'X': {
            std::array<char, 32> digits;
            // 255 in "X4" gives "00FF"; a negative number shows the 16 digits of its 64-bit two's
            // complement.
            std::snprintf(digits.data(), digits.size(), "%0*llX", std::min(places, 16), std::strtoll(argument.text.c_str(), nullptr, 10));
            return digits.data();
        }
        default: return ApplyPattern(pattern, argument.text);
    }
}

}  // namespace

// Infinity and NaN count as text, so that no pattern is laid over their letters.
FormatArgument::FormatArgument(float number) : text(Digits(number)), isNumber(std::isfinite(number)) {}
FormatArgument::FormatArgument(double number) : text(Digits(number)), isNumber(std::isfinite(number)) {}

std::string Format(std::string_view format, std::initializer_list<FormatArgument> arguments) {
    std::string text;
    while (!format.empty()) {
        const size_t plain = std::min(format.find_first_of("{}"), format.size());
        text += format.substr(0, plain);
        format.remove_prefix(plain);
        if (format.empty()) break;
        if (format.size() > 1 && format[0] == format[1]) {  // "{{" is a brace
            text += format[0];
            format.remove_prefix(2);
            continue;
        }
        const size_t end = format.find('}');
        // A lone '}' is found at 0, an unclosed '{' not at all. Either gives up the whole text,
        // including what was already put together.
        if (end == 0 || end == format.npos) return std::string(Malformed);
        const std::string_view place = format.substr(1, end - 1);
        size_t index = 0;
        const char* rest = std::from_chars(place.data(), place.data() + place.size(), index).ptr;
        const std::string_view pattern = place.substr(size_t(rest - place.data()));
        // "{0:#,0}" leaves ":#,0" behind the index. A place without digits, an index beyond the
        // arguments or anything but a colon after it is malformed.
        if (rest == place.data() || index >= arguments.size() || !(pattern.empty() || pattern[0] == ':')) return std::string(Malformed);
        text += Apply(pattern.substr(pattern.empty() ? 0 : 1), arguments.begin()[index]);
        format.remove_prefix(end + 1);
    }
    return text;
}

}  // namespace Orvane
