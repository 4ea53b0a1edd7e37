#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace talvenor {

/// The pieces of a cell, empty ones among them: an empty cell has one.
std::vector<std::string_view> SplitCell(std::string_view cell, char separator = ';');

/// A whole number; throws std::invalid_argument when it is none.
int ReadInt(std::string_view text);
/// A whole number, or 0 when it is none.
int ReadIntOrZero(std::string_view text);
/// A decimal number; throws std::invalid_argument when it is none.
float ReadFloat(std::string_view text);
/// Whole numbers separated by ";"; an empty cell has none.
std::vector<int> ReadInts(std::string_view cell);

}  // namespace talvenor
