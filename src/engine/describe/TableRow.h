#pragma once

#include <span>
#include <string_view>

namespace talvenor {

class Description;
struct Field;

/// Fills a record from the cells of one row of a table, in the order of its fields. Answers the first field
/// that has no cell, or one that says nothing it can hold; null when all went well.
///
/// Empty cells serve as texts, as an int (0) and as an enumeration (its lowest value). In a text \n breaks
/// the line, and what comes after the last break may stand in quotes, with quotes inside doubled.
const Field* ReadRow(const Description& record, std::span<const std::string_view> cells, void* object);

}  // namespace talvenor
