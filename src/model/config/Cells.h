#pragma once

#include <string_view>
#include <vector>

#include "engine/describe/Json.h"

namespace talvenor {

/// A whole number; throws std::invalid_argument when it is none.
int ReadInt(std::string_view text);
/// A whole number, or 0 when it is none.
int ReadIntOrZero(std::string_view text);
/// A decimal number; throws std::invalid_argument when it is none.
float ReadFloat(std::string_view text);
/// Whole numbers separated by ";"; an empty cell has none.
std::vector<int> ReadInts(std::string_view cell);
/// Two cells that belong together: what is given, and how much of each. Both stay null when one is empty.
void ReadItems(std::string_view ids, std::string_view quantities, List<Text>& idOfItems,
               List<int>& quantityOfItems);

/// What a cell with JSON in it says, an empty value for an empty cell. Throws when it can't be read.
template <class T>
T ReadJson(std::string_view cell) {
    return cell.empty() ? T{} : std::move(*FromJson<T>(cell));
}

}  // namespace talvenor
