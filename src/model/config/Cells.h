#pragma once

#include <string_view>
#include <vector>

#include "engine/describe/Json.h"

namespace talvenor {

/// Reads a whole number. Throws std::invalid_argument if the text isn't one.
int ReadInt(std::string_view text);
/// Reads a whole number. Returns 0 if the text isn't one.
int ReadIntOrZero(std::string_view text);
/// Reads a decimal number. Throws std::invalid_argument if the text isn't one.
float ReadFloat(std::string_view text);
/// Reads whole numbers separated by ";". An empty cell has none.
std::vector<int> ReadInts(std::string_view cell);
/// Reads two cells that belong together: ids, and the quantity of each. Both lists are null if a cell is
/// empty.
void ReadItems(std::string_view ids, std::string_view quantities, List<Text>& idOfItems,
               List<int>& quantityOfItems);

/// Reads the JSON in a cell. Returns an empty value for an empty cell, and throws if the text can't be read.
template <class T>
T ReadJson(std::string_view cell) {
    return cell.empty() ? T{} : std::move(*FromJson<T>(cell));
}

}  // namespace talvenor
