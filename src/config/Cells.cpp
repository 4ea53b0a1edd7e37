#include "config/Cells.h"

#include <stdexcept>

#include "engine/text/Parse.h"

namespace talvenor {
std::vector<std::string_view> SplitCell(std::string_view cell, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = cell.find(separator)) != cell.npos; cell.remove_prefix(end + 1))
        pieces.push_back(cell.substr(0, end));
    pieces.push_back(cell);
    return pieces;
}

int ReadInt(std::string_view text) {
    if (auto number = Parse<int32_t>(text)) return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no whole number");
}
int ReadIntOrZero(std::string_view text) { return Parse<int32_t>(text).value_or(0); }
float ReadFloat(std::string_view text) {
    if (auto number = Parse<float>(text)) return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
}

std::vector<int> ReadInts(std::string_view cell) {
    std::vector<int> numbers;
    if (!cell.empty())
        for (std::string_view piece : SplitCell(cell)) numbers.push_back(ReadInt(piece));
    return numbers;
}

}  // namespace talvenor
