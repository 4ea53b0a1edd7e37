#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace talvenor {

struct Color;

/// Reads a number or a truth value from a text. The result is the same on every device, with "." for
/// decimals. Ignores blanks around the value. Returns nullopt for anything else, and for numbers that are
/// too large for the type.
///
/// Whole numbers may have a sign. Decimal ones may also have an exponent and "," between digits before the
/// point. Truth values are "true" and "false" in any case.
template <class T>
std::optional<T> Parse(std::string_view text);

template <>
std::optional<int16_t> Parse<int16_t>(std::string_view text);
template <>
std::optional<int32_t> Parse<int32_t>(std::string_view text);
template <>
std::optional<int64_t> Parse<int64_t>(std::string_view text);
template <>
std::optional<float> Parse<float>(std::string_view text);
template <>
std::optional<double> Parse<double>(std::string_view text);
template <>
std::optional<bool> Parse<bool>(std::string_view text);

/// Reads "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" or a name such as "orange".
std::optional<Color> ParseColor(std::string_view text);

}  // namespace talvenor
