#include "engine/text/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace talvenor {
namespace {

/// A number as people write it: 12.5 is "12" and "5".
struct Decimal {
    bool negative = false;
    std::string whole, fraction;

    /// Reads a number such as "1.25e+01".
    explicit Decimal(std::string_view scientific) {
        negative = scientific.starts_with('-');
        size_t e = scientific.find('e');
        std::string digits;
        for (char c : scientific.substr(0, e))
            if (c >= '0' && c <= '9') digits += c;
        int exponent = 0;
        const char* written = scientific.data() + e + 1;
        std::from_chars(written + (*written == '+'), scientific.data() + scientific.size(), exponent);
        if (exponent < 0) digits.insert(0, -exponent, '0'), exponent = 0;
        if (exponent + 1 > static_cast<int>(digits.size())) digits.resize(exponent + 1, '0');
        whole = digits.substr(0, exponent + 1);
        fraction = digits.substr(exponent + 1);
        TrimZeros();
    }
    explicit Decimal(int64_t number) : negative(number < 0), whole(std::to_string(number)) {
        if (negative) whole.erase(0, 1);
        TrimZeros();
    }

    void TrimZeros() {
        whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
        fraction.resize(fraction.find_last_not_of('0') + 1);
    }
    void Round(size_t decimals) {
        if (fraction.size() <= decimals) return;
        bool up = fraction[decimals] >= '5';
        fraction.resize(decimals);
        std::string digits = '0' + whole + fraction;
        for (size_t i = digits.size(); up;) {
            up = digits[--i] == '9';
            digits[i] = up ? '0' : static_cast<char>(digits[i] + 1);
        }
        whole = digits.substr(0, digits.size() - decimals);
        fraction = digits.substr(digits.size() - decimals);
        TrimZeros();
    }
    std::string Write(size_t leastWhole, size_t leastDecimals) const {
        std::string text =
            whole.size() < leastWhole ? std::string(leastWhole - whole.size(), '0') + whole : whole;
        std::string decimals = fraction;
        if (decimals.size() < leastDecimals) decimals.resize(leastDecimals, '0');
        if (!decimals.empty()) text += '.' + decimals;
        return negative && !(whole.empty() && fraction.empty()) ? '-' + text : text;
    }
};

std::string WriteWithPattern(Decimal number, std::string_view pattern) {
    if (pattern.starts_with('D') || pattern.starts_with('d')) {
        size_t least = 1;
        std::from_chars(pattern.data() + 1, pattern.data() + pattern.size(), least);
        number.Round(0);
        return number.Write(std::clamp<size_t>(least, 1, 99), 0);
    }
    if (pattern.empty() || pattern.find_first_not_of("0#.") != pattern.npos) return number.Write(1, 0);
    size_t point = std::min(pattern.find('.'), pattern.size());
    std::string_view whole = pattern.substr(0, point);
    std::string_view decimals = pattern.substr(std::min(point + 1, pattern.size()));
    size_t firstZero = whole.find('0');
    size_t leastWhole = firstZero == whole.npos ? 0 : whole.size() - firstZero;
    number.Round(decimals.size());
    return number.Write(leastWhole, decimals.rfind('0') + 1);
}

/// Writes all digits to which the type is exact: 0.1f is 0.1 and not 0.100000001.
template <class Float>
std::string WriteFloat(Float number, std::string_view pattern) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";
    char digits[40];
    auto end = std::to_chars(digits, std::end(digits), number, std::chars_format::scientific,
                             std::is_same_v<Float, float> ? 6 : 14)
                   .ptr;
    return WriteWithPattern(Decimal(std::string_view(digits, end)), pattern);
}

}  // namespace

std::string FormatNumber(float number, std::string_view pattern) { return WriteFloat(number, pattern); }
std::string FormatNumber(double number, std::string_view pattern) { return WriteFloat(number, pattern); }
std::string FormatNumber(int64_t number, std::string_view pattern) {
    return WriteWithPattern(Decimal(number), pattern);
}

std::string FormatArgument::Write(std::string_view pattern) const {
    switch (kind_) {
        case Kind::Whole:
            return FormatNumber(whole_, pattern);
        case Kind::Float:
            return FormatNumber(float_, pattern);
        case Kind::Double:
            return FormatNumber(double_, pattern);
        default:
            return std::string(text_);
    }
}

std::string FormatAll(std::string_view text, std::span<const FormatArgument> arguments) {
    std::string filled;
    while (!text.empty()) {
        size_t brace = std::min(text.find_first_of("{}"), text.size());
        filled += text.substr(0, brace);
        text.remove_prefix(brace);
        if (text.starts_with("{{") || text.starts_with("}}")) {  // an escaped brace
            filled += text[0];
            text.remove_prefix(2);
            continue;
        }
        size_t end = text.find('}'), number = 0;
        if (text.starts_with('{') && end != text.npos) {
            std::string_view inside = text.substr(1, end - 1);
            auto [rest, error] = std::from_chars(inside.data(), inside.data() + inside.size(), number);
            inside.remove_prefix(rest - inside.data());
            if (error == std::errc() && number < arguments.size() && (inside.empty() || inside[0] == ':')) {
                filled += arguments[number].Write(inside.substr(!inside.empty()));
                text.remove_prefix(end + 1);
                continue;
            }
        }
        filled += text.substr(0, 1);
        text.remove_prefix(std::min<size_t>(1, text.size()));
    }
    return filled;
}

}  // namespace talvenor
