#pragma once

#include "engine/values/List.h"

namespace talvenor {

/// A two-dimensional array, kept row by row. It can be null, which differs from having no cells.
template <class T>
class Grid {
public:
    Grid() = default;
    Grid(int rows, int columns)
        : rows_(rows), columns_(columns), cells_(size_t(rows) * columns), null_(false) {}

    bool IsNull() const { return null_; }
    int Rows() const { return rows_; }
    int Columns() const { return columns_; }
    auto& operator()(int row, int column) { return cells_[size_t(row) * columns_ + column]; }
    const auto& operator()(int row, int column) const { return cells_[size_t(row) * columns_ + column]; }
    List<T>& Cells() { return cells_; }
    const List<T>& Cells() const { return cells_; }
    bool operator==(const Grid&) const = default;

private:
    int rows_ = 0, columns_ = 0;
    List<T> cells_;
    bool null_ = true;
};

}  // namespace talvenor
