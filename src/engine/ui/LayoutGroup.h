#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/ui/Layout.h"

namespace talvenor {

/// What rows, columns and grids have in common.
class LayoutGroup : public Component, public HasWish {
public:
    struct Padding {
        int left = 0, right = 0, top = 0, bottom = 0;
        bool operator==(const Padding&) const = default;
    };
    void SetPadding(Padding padding) { Set(padding_, padding); }
    void SetSpacing(Vector2 spacing) { Set(spacing_, spacing); }
    void SetSpacing(float spacing) { Set(spacing_, Vector2(spacing)); }
    /// Leaves children where code has put them since they were last laid out.
    void SetLeavesMoved(bool leaves) { leavesMoved_ = leaves; }

    /// Places the children along one axis. The horizontal one always comes first, because the height of a
    /// text depends on its width.
    virtual void Arrange(int axis) = 0;

    void OnEnabled() override;

protected:
    friend struct detail::Described<LayoutGroup>;

    template <class T>
    void Set(T& value, const T& to) {
        if (value == to) return;
        value = to;
        Changed();
    }
    void Changed();

    /// The boxes to place: those switched on and not ignored.
    std::vector<Box*> Children() const;
    /// Padding along an axis: before the first child, and in all.
    float PaddingBefore(int axis) const {
        return static_cast<float>(axis == 0 ? padding_.left : padding_.top);
    }
    float PaddingAround(int axis) const {
        return static_cast<float>(axis == 0 ? padding_.left + padding_.right
                                            : padding_.top + padding_.bottom);
    }
    /// The inner room along an axis, and where content of some extent begins in it, from the left or the top.
    float Room(int axis) const;
    float Begin(int axis, float extent) const;
    /// Places a child along one axis, `from` being measured from the left or the top.
    void Put(Box& child, int axis, float from, float extent) const;

    Padding padding_;
    Vector2 spacing_{0};
    Vector2 align_{0, 1};
    bool leavesMoved_ = false;
};

/// Places children one after another. They get what they prefer, share what is left over by their stretch,
/// and shrink towards their least if there is too little.
class LinearLayout : public LayoutGroup {
public:
    Wish WishAlong(int axis) const override;
    void Arrange(int axis) override;

protected:
    friend struct detail::Described<LinearLayout>;
    explicit LinearLayout(int direction) : direction_(direction) {}

private:
    int direction_;
    void ShareEvenly(std::vector<Wish>& wishes, float room) const;

    bool fit_ = true, fill_ = true, reversed_ = false, even_ = false;
};

class HorizontalLayout final : public LinearLayout {
public:
    HorizontalLayout() : LinearLayout(0) {}
};
class VerticalLayout final : public LinearLayout {
public:
    VerticalLayout() : LinearLayout(1) {}
};

/// Cells of one size, line by line from the upper left.
class GridLayout final : public LayoutGroup {
public:
    Vector2 CellSize() const { return cellSize_; }
    void SetCellSize(Vector2 size) { Set(cellSize_, size); }
    /// 0: as many as there is room for.
    int Columns() const { return columns_; }
    void SetColumns(int columns) { Set(columns_, columns); }

    Wish WishAlong(int axis) const override;
    void Arrange(int axis) override;

private:
    friend struct detail::Described<GridLayout>;
    int ColumnsIn(float width) const;

    Vector2 cellSize_{100};
    int columns_ = 0;
};

/// Lines broken like a text's: children get the width they prefer, and those that stretch share the rest of
/// their line.
class FlowLayout final : public LayoutGroup {
public:
    Wish WishAlong(int axis) const override;
    void Arrange(int axis) override;

private:
    friend struct detail::Described<FlowLayout>;
    struct Line {
        std::vector<Box*> boxes;
        float width = 0, stretch = 0;
    };
    std::vector<Line> Lines() const;

    /// For things that are all alike: the last line keeps the columns of those above, and begins where they
    /// do.
    bool even_ = false;
};

}  // namespace talvenor
