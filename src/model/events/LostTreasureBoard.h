#pragma once

#include <algorithm>
#include <vector>

#include "engine/values/List.h"

namespace talvenor {

/// A board of fifteen slots in five rows of three, numbered from 1 row by row.
struct LostTreasureBoard {
    static constexpr int kRows = 5, kColumns = 3, kSlots = kRows * kColumns;

    static std::vector<int> Row(int row) {
        const int first = kColumns * (row - 1) + 1;
        return {first, first + 1, first + 2};
    }
    static std::vector<int> Column(int column) {
        column = std::clamp(column, 1, kColumns);
        return {column, column + 3, column + 6, column + 9, column + 12};
    }
    static int CountClaimed(const List<int>& claimed, const std::vector<int>& line) {
        return static_cast<int>(std::ranges::count_if(
            line, [&](int slot) { return !claimed.IsNull() && claimed.Contains(slot); }));
    }
    static bool IsLineComplete(const List<int>& claimed, const std::vector<int>& line) {
        return CountClaimed(claimed, line) == static_cast<int>(line.size());
    }
};

}  // namespace talvenor
