#include "model/config/Cells.h"

#include <algorithm>
#include <stdexcept>

#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace talvenor {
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
        for (std::string_view piece : Split(cell, ';')) numbers.push_back(ReadInt(piece));
    return numbers;
}

void ReadItems(std::string_view ids, std::string_view quantities, List<Text>& idOfItems,
               List<int>& quantityOfItems) {
    idOfItems = nullptr;
    quantityOfItems = nullptr;
    if (ids.empty() || quantities.empty()) return;
    for (std::string_view id : Split(ids, ';')) idOfItems.push_back(Text(Trim(id)));
    for (int quantity : ReadInts(quantities)) quantityOfItems.push_back(quantity);
    size_t pairs = std::min(idOfItems.size(), quantityOfItems.size());
    idOfItems.resize(pairs);
    quantityOfItems.resize(pairs);
}

}  // namespace talvenor
