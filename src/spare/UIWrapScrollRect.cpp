#include "spare/UIWrapScrollRect.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace talvenor {

DESCRIBE(UIWrapScrollRect, Member<&Self::scrollRect>().Outside(),
         MEMBERS(itemSize, totalItem, gap, maxPerLine), Operation<&Self::Reposition>(),
         Operation<&Self::SwapFirstToLast>(), Operation<&Self::SwapLastToFirst>());
DESCRIBE(UIWrapScrollRectItem, Member<&Self::myScrollRect>().Outside(), MEMBERS(lblPositon));

int UIWrapScrollRectItem::DataIndex() const {
    const int total = std::max(myScrollRect->totalItem, 1);
    return (realIndex % total + total) % total;
}

void UIWrapScrollRectItem::OnFrame() {
    if (!lblPositon) return;
    const Vector3 local = GetTransform().LocalPosition(), world = GetTransform().Position();
    lblPositon->SetText(
        fmt::format("<b><color=#ff0000>{}</color></b>\nL: ({:.1f}, {:.1f})\nW: ({:.1f}, {:.1f})\nDataIdx {}",
                    realIndex, local.x, local.y, world.x, world.y, DataIndex()));
}

void UIWrapScrollRect::OnFirstFrame() {
    if (!scrollRect) scrollRect = Owner().Get<ScrollView>();
    scrollRect->onValueChanged.Add<&UIWrapScrollRect::OnScrolling>(this);
    Reposition();
}

void UIWrapScrollRect::Reposition() {
    maxPerLine = std::max(maxPerLine, 1);
    const Ref<Box> content = scrollRect->Content();
    content->SetWidth((gap.x + static_cast<float>(itemSize)) * static_cast<float>(totalItem) /
                      static_cast<float>(maxPerLine));
    auto items = content->Owner().GetAllInChildren<UIWrapScrollRectItem>(true);
    std::ranges::stable_sort(items, {}, [](const auto& item) { return item->Depth(); });
    for (int i = 0; i < static_cast<int>(items.size()); ++i) {
        UIWrapScrollRectItem& item = *items[i];
        item.myScrollRect = this;
        item.localIndex = item.realIndex = i;
        item.Owner().name = fmt::format("{:03}", i);
        const int line = i / maxPerLine, place = i % maxPerLine;
        scrollRect->horizontal ? Put(item, line, place) : Put(item, place, line);
    }
}

void UIWrapScrollRect::Put(UIWrapScrollRectItem& item, int column, int row) const {
    const Vector2 cell = gap + static_cast<float>(itemSize);
    const float x = cell.x * static_cast<float>(column) + static_cast<float>(itemSize) / 2;
    item.GetTransform().SetLocalPosition({x, -cell.y * static_cast<float>(row), 0});
}

UIWrapScrollRectItem* UIWrapScrollRect::ItemAt(int place) const {
    const SceneObject& content = scrollRect->Content()->Owner();
    const Ref<SceneObject> object = content.Child(place < 0 ? content.ChildCount() - 1 : place);
    return object ? object->Get<UIWrapScrollRectItem>() : nullptr;
}

float UIWrapScrollRect::FromLeft(const UIWrapScrollRectItem& item) const {
    return item.GetTransform().Position().x - scrollRect->Owner().Get<Box>()->WorldCorners()[0].x;
}

void UIWrapScrollRect::OnScrolling(Vector2) {
    constexpr float kStands = 1;
    const float velocity = scrollRect->Velocity().x, width = scrollRect->Owner().Get<Box>()->Width();
    if (!scrollRect->horizontal) return;
    const auto* first = ItemAt(0);
    const auto* last = ItemAt(-1);
    if (velocity < -kStands && first && FromLeft(*first) < -0.5f * width)
        for (int i = 0; i < maxPerLine; ++i) SwapFirstToLast();
    else if (velocity > kStands && last && FromLeft(*last) > 1.5f * width)
        for (int i = 0; i < maxPerLine; ++i) SwapLastToFirst();
}

void UIWrapScrollRect::MoveTo(UIWrapScrollRectItem& item, int realIndex) const {
    item.realIndex = realIndex;
    const int column =
        static_cast<int>(std::floor(static_cast<float>(realIndex) / static_cast<float>(maxPerLine)));
    Put(item, column, item.DataIndex() % maxPerLine);
}

void UIWrapScrollRect::SwapFirstToLast() {
    UIWrapScrollRectItem *first = ItemAt(0), *last = ItemAt(-1);
    if (!first || !last) return;
    if (scrollRect->movement != ScrollMovement::Unrestricted && last->realIndex >= totalItem - 1) return;
    MoveTo(*first, last->realIndex + 1);
    first->MoveFront();
}

void UIWrapScrollRect::SwapLastToFirst() {
    UIWrapScrollRectItem *first = ItemAt(0), *last = ItemAt(-1);
    if (!first || !last) return;
    if (scrollRect->movement != ScrollMovement::Unrestricted && first->realIndex <= 0) return;
    MoveTo(*last, first->realIndex - 1);
    last->MoveBack();
}

}  // namespace talvenor
