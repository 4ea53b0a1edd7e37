#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace talvenor {

// Text in any script, handled the same on every device whatever its language.

std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

/// Compares names in data and code: only A to Z count as capitals.
bool EqualsIgnoreCase(std::string_view a, std::string_view b);

/// Removes the white space around a text.
std::string_view Trim(std::string_view text);
std::string RemoveWhitespace(std::string_view text);

/// Splits a text at a separator: "a;;b" at ';' gives "a", "" and "b". An empty text gives one empty piece.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string ReplaceAll(std::string_view text, std::string_view old, std::string_view fresh);

}  // namespace talvenor
