#pragma once

#include <span>
#include <string_view>

namespace talvenor {

class Description;
struct Field;

/// Fills a record from the cells of one row of a table, in the order of its fields. Returns the first field
/// whose cell is missing or can't be read, or null if all went well.
///
/// An empty cell is valid for a text, an int (0) and an enumeration (its lowest value that isn't negative).
/// In a text \n breaks the line, and what comes after the last break may stand in quotes, with quotes inside
/// doubled.
const Field* ReadRow(const Description& record, std::span<const std::string_view> cells, void* object);

}  // namespace talvenor
