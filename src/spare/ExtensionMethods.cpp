/*
 * Holds those helpers that need no template: number parsing, flag lookups, percentage increases
 * and texts for logs. They keep no state between calls. Bad number text throws, while a missing
 * flag is simply false.
 */
#include "spare/ExtensionMethods.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/text/Parse.h"

namespace talvenor {

int ExtensionMethods::ParseIntOf(std::string_view text, std::string_view valueName) {
    if (auto number = Parse<int>(text)) return *number;
    throw std::invalid_argument("Khong the parse int value, attribute name = " + std::string(valueName));
}

float ExtensionMethods::ParseFloatOf(std::string_view text, std::string_view valueName) {
    if (auto number = Parse<float>(text)) return *number;
    throw std::invalid_argument("Khong the parse float value, attribute name = " + std::string(valueName));
}

bool ExtensionMethods::IsTrue(const Map<Text, Text>& map, std::string_view key) {
    const Text* text = map.Find(key);
    // Text that can't be read as a bool counts as false, just like a missing key.
    return text && Parse<bool>(*text).value_or(false);
}

bool ExtensionMethods::IsTrue(const Map<Text, std::any>& map, std::string_view key) {
    const std::any* value = map.Find(key);
    return value && std::any_cast<bool>(*value);
}

std::string ExtensionMethods::ListToString(const List<int>& list) {
    if (list.IsNull()) return "NULL";
    if (list.empty()) return "empty";
    std::string text;
    // The text is empty only before the first number, so that one gets the bracket and later ones
    // a comma.
    for (int number : list) text += (text.empty() ? "[" : ", ") + std::to_string(number);
    return text + ']';
}

float EnumExtension::IncreasePercent(float& value, float percent) { return value *= 1 + percent; }
int EnumExtension::IncreasePercent(int& value, float percent) {
    // Halves go to the even neighbour: with 0.5, a value of 5 becomes 7.5 and then 8, but 3
    // becomes 4.5 and then 4.
    return value = RoundHalfEven((1 + percent) * static_cast<float>(value));
}

int64_t Extensions::ReportNoMember(const EnumNames& names, std::string_view text) {
    LogError("Cannot Parse ${} to ${}", text, names.enumeration);
    return 0;
}

std::string Extensions::ArrayToString(const Grid<int>& cells, const List<Vector2Int>& highlights) {
    std::string text;
    // Rows count x here and columns count y. A grid of 2 rows and 3 columns prints the lines y =
    // 2, 1, 0 with two cells each.
    for (int y = cells.Columns(); y-- > 0;) {
        text += '\n';
        for (int x = 0; x < cells.Rows(); ++x) {
            std::string cell = std::to_string(cells(x, y));
            text += highlights.Contains({x, y}) ? '[' + cell + ']' : cell;
            text += '\t';
        }
    }
    return text;
}

}  // namespace talvenor
