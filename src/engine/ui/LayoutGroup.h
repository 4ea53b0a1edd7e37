#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/ui/Layout.h"

namespace talvenor {

/// The base class of rows, columns and grids.
class LayoutGroup : public Component, public HasSizeHint {
public:
    struct Padding {
        int left = 0, right = 0, top = 0, bottom = 0;
        bool operator==(const Padding&) const = default;
    };
    void SetPadding(Padding padding) { Set(padding_, padding); }
    void SetSpacing(Vector2 spacing) { Set(spacing_, spacing); }
    void SetSpacing(float spacing) { Set(spacing_, Vector2(spacing)); }
    /// Sets whether children that code has moved stay where they are.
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

    /// Returns the boxes to place: those of active children, unless a LayoutElement excludes them.
    std::vector<Box*> Children() const;
    /// Return the padding along an axis: before the first child, and on both sides together.
    float PaddingBefore(int axis) const {
        return static_cast<float>(axis == 0 ? padding_.left : padding_.top);
    }
    float PaddingAround(int axis) const {
        return static_cast<float>(axis == 0 ? padding_.left + padding_.right
                                            : padding_.top + padding_.bottom);
    }
    /// Return the room inside the padding along an axis, and where content of length `extent` begins, counted
    /// from the left or the top.
    float Room(int axis) const;
    float Begin(int axis, float extent) const;
    /// Places a child along one axis. `from` is counted from the left or the top. In languages such as
    /// Arabic, this mirrors it.
    void Put(Box& child, int axis, float from, float extent) const;

    Padding padding_;
    Vector2 spacing_{0};
    Vector2 align_{0, 1};
    bool leavesMoved_ = false;
};

/// Places children one after another. By default, they get the length that they prefer. If room is left over,
/// they share it according to their `stretch`. If there is too little, they shrink, but not below their least
/// length.
class LinearLayout : public LayoutGroup {
public:
    SizeHint SizeHintAlong(int axis) const override;
    void Arrange(int axis) override;

protected:
    friend struct detail::Described<LinearLayout>;
    explicit LinearLayout(int direction) : direction_(direction) {}

private:
    int direction_;
    void ShareEvenly(std::vector<SizeHint>& hints, float room) const;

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

/// Places children in cells of one size, line by line.
class GridLayout final : public LayoutGroup {
public:
    Vector2 CellSize() const { return cellSize_; }
    void SetCellSize(Vector2 size) { Set(cellSize_, size); }
    /// Returns the number of columns. 0 means as many as there is room for.
    int Columns() const { return columns_; }
    void SetColumns(int columns) { Set(columns_, columns); }

    SizeHint SizeHintAlong(int axis) const override;
    void Arrange(int axis) override;

private:
    friend struct detail::Described<GridLayout>;
    int ColumnsIn(float width) const;

    Vector2 cellSize_{100};
    int columns_ = 0;
};

/// Places children in lines that break like those of a text. Children that stretch share the rest of their
/// line.
class FlowLayout final : public LayoutGroup {
public:
    SizeHint SizeHintAlong(int axis) const override;
    void Arrange(int axis) override;

private:
    friend struct detail::Described<FlowLayout>;
    struct Line {
        std::vector<Box*> boxes;
        float width = 0, stretch = 0;
    };
    std::vector<Line> Lines() const;

    /// The last line has the same columns as the lines above, and begins where they begin. For children that
    /// are all alike.
    bool even_ = false;
};

}  // namespace talvenor
