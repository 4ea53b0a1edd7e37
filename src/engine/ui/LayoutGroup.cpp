#include "engine/ui/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/LayoutElement.h"

namespace talvenor {

using Padding = LayoutGroup::Padding;
DESCRIBE(Padding, MEMBERS(left, right, top, bottom));
DESCRIBE(LayoutGroup, Member<&Self::padding_>("padding"), Member<&Self::spacing_>("spacing"),
         Member<&Self::align_>("align"), Member<&Self::leavesMoved_>("leavesMoved"));
DESCRIBE(LinearLayout, Extends<LayoutGroup>(), Member<&Self::fit_>("fit"), Member<&Self::fill_>("fill"),
         Member<&Self::reversed_>("reversed"), Member<&Self::even_>("even"));
DESCRIBE(HorizontalLayout, Extends<LinearLayout>());
DESCRIBE(VerticalLayout, Extends<LinearLayout>());
DESCRIBE(GridLayout, Extends<LayoutGroup>(), Member<&Self::cellSize_>("cellSize"),
         Member<&Self::columns_>("columns"));
DESCRIBE(FlowLayout, Extends<LayoutGroup>(), Member<&Self::even_>("even"));

void LayoutGroup::OnEnabled() { Changed(); }

void LayoutGroup::Changed() {
    if (!IsEnabledAndShown()) return;
    if (Box* box = Owner().Get<Box>()) Layout::ArrangeLater(*box);
}

std::vector<Box*> LayoutGroup::Children() const {
    std::vector<Box*> children;
    const SceneObject& owner = Owner();
    for (int i = 0, n = owner.ChildCount(); i < n; ++i) {
        Ref<SceneObject> child = owner.Child(i);
        if (!child->IsActive()) continue;
        auto* element = child->Get<LayoutElement>();
        if (element && element->IsIgnored()) continue;
        if (Box* box = child->Get<Box>()) children.push_back(box);
    }
    return children;
}

float LayoutGroup::Room(int axis) const { return Owner().Get<Box>()->Size()[axis] - PaddingAround(axis); }

float LayoutGroup::Begin(int axis, float extent) const {
    return PaddingBefore(axis) + (Room(axis) - extent) * (axis == 0 ? align_.x : 1 - align_.y);
}

void LayoutGroup::Put(Box& child, int axis, float from, float extent) const {
    constexpr Vector2 kUpperLeft{0, 1};
    if (axis == 0 && Language::IsRightToLeft()) from = Owner().Get<Box>()->Width() - from - extent;
    Vector2 size = child.Size();
    if (child.AnchorMin() != kUpperLeft || child.AnchorMax() != kUpperLeft) {
        child.SetAnchors(kUpperLeft, kUpperLeft);
        child.laidOutPosition = Box::kNowhere;
    }
    size[axis] = extent;
    child.SetSize(size);
    Vector2 position = child.AnchoredPosition();
    bool moved = std::abs(position[axis] - child.laidOutPosition[axis]) > 0.5f;  // false if it is kNowhere
    if (leavesMoved_ && moved) return;
    position[axis] = axis == 0 ? from + extent * child.Pivot().x : -from - extent * (1 - child.Pivot().y);
    child.laidOutPosition[axis] = position[axis];
    child.SetAnchoredPosition(position);
}

SizeHint LinearLayout::SizeHintAlong(int axis) const {
    SizeHint sum;
    std::vector<Box*> children = Children();
    for (Box* child : children) {
        SizeHint hint = Layout::SizeHintOf(*child, axis);
        if (!fit_) hint.least = hint.preferred = child->Size()[axis];
        if (axis == direction_) {
            sum.least += hint.least;
            sum.preferred += hint.preferred;
            sum.stretch += hint.stretch;
        } else {
            sum.least = std::max(sum.least, hint.least);
            sum.preferred = std::max(sum.preferred, hint.preferred);
            sum.stretch = std::max(sum.stretch, hint.stretch);
        }
    }
    float around = PaddingAround(axis);
    if (axis == direction_ && !children.empty())
        around += spacing_[axis] * static_cast<float>(children.size() - 1);
    sum.least += around;
    sum.preferred += around;
    return sum;
}

void LinearLayout::ShareEvenly(std::vector<SizeHint>& hints, float room) const {
    // A child that wants more than its share gets that, and the others share the rest.
    for (bool isSettled = false; !isSettled;) {
        isSettled = true;
        float rest = room, stretch = 0;
        for (const SizeHint& hint : hints) {
            if (hint.stretch <= 0) rest -= hint.preferred;
            stretch += std::max(0.0f, hint.stretch);
        }
        if (stretch <= 0 || rest <= 0) return;
        for (SizeHint& hint : hints) {
            if (hint.stretch <= 0 || hint.preferred <= rest * hint.stretch / stretch) continue;
            hint.stretch = 0;
            isSettled = false;
        }
        if (!isSettled) continue;
        for (SizeHint& hint : hints)
            if (hint.stretch > 0) hint.preferred = rest * hint.stretch / stretch;
    }
}

void LinearLayout::Arrange(int axis) {
    std::vector<Box*> children = Children();
    if (reversed_) std::ranges::reverse(children);
    if (axis != direction_) {
        for (Box* child : children) {
            float extent = child->Size()[axis];
            if (fit_) {
                const SizeHint hint = Layout::SizeHintOf(*child, axis);
                extent = fill_ || hint.stretch > 0 ? Room(axis) : std::min(Room(axis), hint.preferred);
            }
            Put(*child, axis, Begin(axis, extent), extent);
        }
        return;
    }
    std::vector<SizeHint> hints;
    for (Box* child : children) {
        SizeHint hint = Layout::SizeHintOf(*child, axis);
        if (!fit_) hint = {child->Size()[axis], child->Size()[axis], 0};
        hints.push_back(hint);
    }
    float gaps = children.empty() ? 0 : spacing_[axis] * static_cast<float>(children.size() - 1);
    if (even_) ShareEvenly(hints, Room(axis) - gaps);
    SizeHint sum;
    for (const SizeHint& hint : hints) {
        sum.least += hint.least;
        sum.preferred += hint.preferred;
        sum.stretch += hint.stretch;
    }
    float left = Room(axis) - gaps - sum.preferred;
    float shrink =
        left < 0 && sum.preferred > sum.least ? std::min(1.0f, -left / (sum.preferred - sum.least)) : 0;
    bool shares = left > 0 && sum.stretch > 0;
    float used =
        gaps + (shares ? sum.preferred + left : sum.preferred - shrink * (sum.preferred - sum.least));
    float from = Begin(axis, used);
    for (size_t i = 0; i < children.size(); ++i) {
        float extent = hints[i].preferred - shrink * (hints[i].preferred - hints[i].least);
        if (shares) extent += left * hints[i].stretch / sum.stretch;
        Put(*children[i], axis, from, extent);
        from += extent + spacing_[axis];
    }
}

int GridLayout::ColumnsIn(float width) const {
    if (columns_ > 0) return columns_;
    float step = cellSize_.x + spacing_.x;
    return step > 0 ? std::max(1, static_cast<int>((width + spacing_.x + 0.001f) / step)) : 1;
}

SizeHint GridLayout::SizeHintAlong(int axis) const {
    int count = static_cast<int>(Children().size());
    int columns = std::min(count, ColumnsIn(Room(0)));
    int lines = axis == 0 ? columns : columns > 0 ? (count + columns - 1) / columns : 0;
    float extent = PaddingAround(axis);
    if (lines > 0) extent += static_cast<float>(lines) * (cellSize_[axis] + spacing_[axis]) - spacing_[axis];
    return {extent, extent, 0};
}

void GridLayout::Arrange(int axis) {
    std::vector<Box*> children = Children();
    int columns = ColumnsIn(Room(0));
    float from = Begin(axis, SizeHintAlong(axis).preferred - PaddingAround(axis));
    for (int i = 0; i < static_cast<int>(children.size()); ++i) {
        int place = axis == 0 ? i % columns : i / columns;
        Put(*children[i], axis, from + static_cast<float>(place) * (cellSize_[axis] + spacing_[axis]),
            cellSize_[axis]);
    }
}

std::vector<FlowLayout::Line> FlowLayout::Lines() const {
    std::vector<Line> lines;
    float room = Room(0);
    for (Box* child : Children()) {
        SizeHint hint = Layout::SizeHintOf(*child, 0);
        if (hint.preferred <= 0 && Layout::SizeHintOf(*child, 1).preferred <= 0) continue;  // an empty holder
        float width = std::min(room, hint.preferred);
        if (lines.empty() || lines.back().width + spacing_.x + width > room + 0.001f)
            lines.push_back({{child}, width, hint.stretch});
        else {
            Line& line = lines.back();
            line.boxes.push_back(child);
            line.width += spacing_.x + width;
            line.stretch += hint.stretch;
        }
    }
    return lines;
}

SizeHint FlowLayout::SizeHintAlong(int axis) const {
    float extent = 0;
    if (axis == 0) {
        for (Box* child : Children())
            extent += Layout::SizeHintOf(*child, 0).preferred + (extent > 0 ? spacing_.x : 0);
    } else {
        for (const Line& line : Lines()) {
            float height = 0;
            for (Box* child : line.boxes) height = std::max(height, Layout::SizeHintOf(*child, 1).preferred);
            extent += height + (extent > 0 ? spacing_.y : 0);
        }
    }
    extent += PaddingAround(axis);
    return {axis == 0 ? PaddingAround(0) : extent, extent, 0};
}

void FlowLayout::Arrange(int axis) {
    float top = PaddingBefore(1);
    float shareBefore = INFINITY, fromBefore = -1;
    size_t columns = 1;
    for (const Line& line : Lines()) {
        if (axis == 0) {
            float left = Room(0) - line.width;
            float share = line.stretch > 0 ? left / line.stretch : 0;
            columns = std::max(columns, line.boxes.size());
            if (even_ && columns > 1) share = shareBefore = std::min(share, shareBefore);
            float from = line.stretch > 0 ? PaddingBefore(0) : Begin(0, line.width);
            if (even_ && columns > 1 && fromBefore >= 0) from = fromBefore;
            fromBefore = from;
            for (Box* child : line.boxes) {
                SizeHint hint = Layout::SizeHintOf(*child, 0);
                float width = std::min(Room(0), hint.preferred);
                width += share * hint.stretch;
                Put(*child, 0, from, width);
                from += width + spacing_.x;
            }
        } else {
            float height = 0;
            for (Box* child : line.boxes) height = std::max(height, Layout::SizeHintOf(*child, 1).preferred);
            for (Box* child : line.boxes) {
                float own = Layout::SizeHintOf(*child, 1).preferred;
                Put(*child, 1, top + (height - own) / 2, own);
            }
            top += height + spacing_.y;
        }
    }
}

}  // namespace talvenor
