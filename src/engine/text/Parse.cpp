#include "engine/text/Parse.h"

#include <algorithm>
#include <charconv>
#include <string>

#include "engine/math/Vector.h"

namespace talvenor {
namespace {

std::string_view TrimBlanks(std::string_view text) {
    if (!text.empty() && text.front() > ' ' && text.back() > ' ') return text;
    constexpr std::string_view kBlanks = " \t\r\n\v\f";
    size_t first = text.find_first_not_of(kBlanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

template <class T>
std::optional<T> ParseWhole(std::string_view text) {
    text = TrimBlanks(text);
    if (text.size() > 1 && text[0] == '+' && IsDigit(text[1])) text.remove_prefix(1);
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

template <class T>
std::optional<T> ParseDecimal(std::string_view text) {
    text = TrimBlanks(text);
    bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    if (text.empty() || !(IsDigit(text[0]) || text[0] == '.')) return std::nullopt;  // no "inf", no "nan"
    std::string plain;
    if (size_t comma = text.find(','); comma != text.npos) {
        size_t whole = std::min(text.find_first_of(".eE"), text.size());
        plain = text;
        plain.erase(std::remove(plain.begin(), plain.begin() + whole, ','), plain.begin() + whole);
        text = plain;
    }
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (end != text.data() + text.size()) return std::nullopt;
    if (error == std::errc::result_out_of_range && text.find('-') != text.npos) return T{0};  // almost zero
    if (error != std::errc()) return std::nullopt;
    return negative ? -number : number;
}

}  // namespace

template <>
std::optional<int16_t> Parse<int16_t>(std::string_view text) {
    return ParseWhole<int16_t>(text);
}
template <>
std::optional<int32_t> Parse<int32_t>(std::string_view text) {
    return ParseWhole<int32_t>(text);
}
template <>
std::optional<int64_t> Parse<int64_t>(std::string_view text) {
    return ParseWhole<int64_t>(text);
}
template <>
std::optional<float> Parse<float>(std::string_view text) {
    return ParseDecimal<float>(text);
}
template <>
std::optional<double> Parse<double>(std::string_view text) {
    return ParseDecimal<double>(text);
}

template <>
std::optional<bool> Parse<bool>(std::string_view text) {
    text = TrimBlanks(text);
    auto is = [text](std::string_view word) {
        return std::ranges::equal(text, word, {}, [](char c) { return c >= 'A' && c <= 'Z' ? c | 32 : c; });
    };
    if (is("true")) return true;
    if (is("false")) return false;
    return std::nullopt;
}

std::optional<Color> ParseColor(std::string_view text) {
    if (text.size() > 1 && (text.front() == '"' || text.front() == '\'') && text.back() == text.front())
        text = text.substr(1, text.size() - 2);
    if (text.starts_with('#')) {
        text.remove_prefix(1);
        size_t digits = text.size() == 3 || text.size() == 4 ? 1 : 2, count = text.size() / digits;
        if (text.size() != count * digits || count < 3 || count > 4) return std::nullopt;
        float parts[4] = {0, 0, 0, 1};
        for (size_t i = 0; i < text.size(); ++i) {
            char c = text[i] | 0x20;
            int value = c >= '0' && c <= '9' ? c - '0' : c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
            if (value < 0) return std::nullopt;
            float& part = parts[i / digits];
            part = digits == 1 ? value / 15.f : i % 2 ? (part * 16 + value) / 255 : value;
        }
        return Color{parts[0], parts[1], parts[2], parts[3]};
    }
    constexpr std::pair<std::string_view, Color> kNames[] = {
        {"white", {1, 1, 1}},
        {"black", {0, 0, 0}},
        {"red", {1, 0, 0}},
        {"green", {0, 0.5f, 0}},
        {"blue", {0, 0, 1}},
        {"yellow", {1, 0.92f, 0}},
        {"orange", {1, 0.65f, 0}},
        {"purple", {0.5f, 0, 0.5f}},
        {"lime", {0, 1, 0}},
        {"cyan", {0, 1, 1}},
        {"magenta", {1, 0, 1}},
        {"grey", {0.5f, 0.5f, 0.5f}},
        {"gray", {0.5f, 0.5f, 0.5f}},
        {"silver", {0.75f, 0.75f, 0.75f}},
        {"brown", {0.65f, 0.16f, 0.16f}},
    };
    for (const auto& [name, color] : kNames)
        if (text == name) return color;
    return std::nullopt;
}

}  // namespace talvenor
