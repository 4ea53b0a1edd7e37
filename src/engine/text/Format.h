#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/describe/Enum.h"

namespace talvenor {

/// Writes a number by a pattern of digits: "0.##" has at most two decimals, "000" at least three digits, "D2"
/// at least two. Halves round away from 0. A float has at most 7 significant digits, and a double 15.
std::string FormatNumber(float number, std::string_view pattern = {});
std::string FormatNumber(double number, std::string_view pattern = {});
std::string FormatNumber(int64_t number, std::string_view pattern = {});

/// A value that can replace a "{0}".
class FormatArgument {
public:
    template <class T>
    FormatArgument(const T& value) {
        if constexpr (std::is_same_v<T, float>) {
            kind_ = Kind::Float, float_ = value;
        } else if constexpr (std::is_floating_point_v<T>) {
            kind_ = Kind::Double, double_ = value;
        } else if constexpr (std::is_same_v<T, bool>) {
            text_ = value ? "True" : "False";
        } else if constexpr (std::is_integral_v<T>) {
            kind_ = Kind::Whole, whole_ = static_cast<int64_t>(value);
        } else if constexpr (NamedEnum<T>) {
            text_ = ToString(value);
            if (text_.empty()) kind_ = Kind::Whole, whole_ = static_cast<int64_t>(value);
        } else {
            text_ = value;
        }
    }
    std::string Write(std::string_view pattern) const;

private:
    enum class Kind : uint8_t { Text, Whole, Float, Double } kind_ = Kind::Text;
    std::string_view text_;
    union {
        int64_t whole_ = 0;
        float float_;
        double double_;
    };
};

std::string FormatAll(std::string_view text, std::span<const FormatArgument> arguments);

/// Replaces "{0}", "{1:D2}" or "{0:0.##}" in a text by the arguments. Translators write these texts, so a
/// placeholder without an argument stays as it is.
template <class... Args>
std::string Format(std::string_view text, const Args&... args) {
    if constexpr (sizeof...(Args) == 0) {
        return FormatAll(text, {});
    } else {
        const FormatArgument arguments[] = {args...};
        return FormatAll(text, arguments);
    }
}

}  // namespace talvenor
