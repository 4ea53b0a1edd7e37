#pragma once

#include "engine/values/List.h"

namespace talvenor {

/// A quest of a line, stored as a list of numbers. Newer servers may send longer lists, whose further numbers
/// are kept.
struct Quest {
    enum { ID, DONE, IS_CLAIMED, CREATE_HOURS, LENGTH };

    List<int> data = List<int>(LENGTH);

    /// Makes a quest that begins now.
    static Quest Make(int id);
    /// Replaces the first numbers by these, and keeps any further ones.
    void FillNewData(const List<int>& numbers);

    int Id() const { return data.at(ID); }
    int Done() const { return data.at(DONE); }  // progress so far
    bool IsClaimed() const { return data.at(IS_CLAIMED) == 1; }
    void SetDone(int done) { data.at(DONE) = done; }
    void SetClaimed(bool isClaimed) { data.at(IS_CLAIMED) = isClaimed; }
    int CreateHours() const { return data.at(CREATE_HOURS); }  // since 2020
};

}  // namespace talvenor
