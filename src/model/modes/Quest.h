#pragma once

#include "engine/values/List.h"

namespace talvenor {

/// A quest of a line, kept as a row of numbers. Longer rows come from newer servers; what is new is carried
/// along.
struct Quest {
    enum { ID, DONE, IS_CLAIMED, CREATE_HOURS, LENGTH };

    List<int> data = List<int>(LENGTH);

    /// One that begins now.
    static Quest Make(int id);
    /// Takes over what the numbers say; those behind them stay.
    void FillNewData(const List<int>& numbers);

    int Id() const { return data.at(ID); }
    int Done() const { return data.at(DONE); }  // progress so far
    bool IsClaimed() const { return data.at(IS_CLAIMED) == 1; }
    void SetDone(int done) { data.at(DONE) = done; }
    void SetClaimed(bool isClaimed) { data.at(IS_CLAIMED) = isClaimed; }
    int CreateHours() const { return data.at(CREATE_HOURS); }  // since 2020
};

}  // namespace talvenor
