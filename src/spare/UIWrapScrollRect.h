#pragma once

#include "engine/math/Vector.h"
#include "ui/UIDepth.h"

namespace talvenor {

class Label;
class ScrollView;
class UIWrapScrollRect;

/// One of the few cells that a long list uses again and again. The code that shows the list fills it for its
/// DataIndex.
class UIWrapScrollRectItem : public UIDepth {
public:
    Ref<UIWrapScrollRect> myScrollRect;
    Ref<Label> lblPositon;  // shows the cell's position, for debugging; may be null
    int localIndex = 0;     // the cell's index among the cells, at the start
    int realIndex = 0;      // the cell's index in the list; can lie outside, unlike DataIndex()

    int DataIndex() const;

    void OnFrame() override;
};

/// A list that scrolls to the side, column by column: the cells that leave the view on one side come back on
/// the other. In a scroll view without ends it begins anew after the last entry.
class UIWrapScrollRect : public Component {
public:
    Ref<ScrollView> scrollRect;
    int itemSize = 100;  // the width and height of a cell
    int totalItem = 100;
    Vector2 gap{0};
    int maxPerLine = 1;

    /// Lays out the cells so that they show the first entries of the list.
    void Reposition();
    void SwapFirstToLast();
    void SwapLastToFirst();

    void OnFirstFrame() override;

private:
    void OnScrolling(Vector2 position);
    UIWrapScrollRectItem* ItemAt(int place) const;  // -1: the last
    void Put(UIWrapScrollRectItem& item, int column, int row) const;
    void MoveTo(UIWrapScrollRectItem& item, int realIndex) const;
    float FromLeft(const UIWrapScrollRectItem& item) const;
};

}  // namespace talvenor
