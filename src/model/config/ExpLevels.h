#pragma once

#include <algorithm>

#include "engine/math/Numbers.h"

namespace talvenor {

/// Returns how full the bar of a level is, from 0 to 1. `exp` is the total experience. For tables with a row
/// for each level from 1 on.
template <class Table>
float FillExpPercent(const Table& table, int level, int exp) {
    level = std::min(level, static_cast<int>(table.Records().size()));
    const auto* row = table.GetRecordByIndex(level);
    if (!row) return 0;
    const auto* previous = level >= 2 ? table.GetRecordByIndex(level - 1) : nullptr;
    int start = previous ? previous->cumXP : 0;
    if (row->cumXP <= start) return 1;
    float filled = static_cast<float>(exp - start) / static_cast<float>(row->cumXP - start);
    return std::clamp(RoundToDecimals(filled, level >= 2 ? 3 : 2), 0.0f, 1.0f);
}

/// Returns how many levels are gained when the total experience has risen to `expUpdated`.
template <class Table>
int LevelsGained(const Table& table, int currentLevel, int expUpdated) {
    int level = currentLevel;
    for (int last = static_cast<int>(table.Records().size()); level < last; ++level) {
        const auto* row = table.GetRecordByIndex(level);
        if (!row || expUpdated < row->cumXP) break;
    }
    return level - currentLevel;
}

}  // namespace talvenor
