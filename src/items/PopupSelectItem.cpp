#include "items/PopupSelectItem.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "items/UITooltipComponent.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(PopupSelectItem, Extends<UIDialog>(), MEMBERS(txtTitle),
         Member<&Self::slotContent>().Rows<ItemDetailsComp>(),
         Member<&Self::itemContent>().Rows<ItemDetailsComp>(),
         Member<&Self::btnSelect, &Self::OnClickedSelect>(),
         Member<&Self::txtButtonSelect>().In("btnSelect"));

namespace {

PopupSelectItem::Param SampleBundle() {
    PopupSelectItem::Param param{.title = "UI_SPECIAL_BUNDLE",
                                 .firstIndex = 1,
                                 .listSlot = std::make_shared<PopupSelectItem::Slots>(kEmpty)};
    for (int slot = 1; slot <= 3; ++slot) {
        param.listSlot->push_back({});
        param.listItem[slot] = {{"GE", 100 * slot}, {"GOLD_24_HOURS", slot}, {"EPIC_SOULSTONE", 20 * slot}};
    }
    return param;
}

}  // namespace

void PopupSelectItem::Shown() {
    if (useMockupData) param_ = SampleBundle();
    slotSelected_ = param_.firstIndex;
    txtTitle->SetText(Translate(param_.title));
    Setup();
}

bool PopupSelectItem::IsAllSlotSelected() const {
    return std::ranges::none_of(*param_.listSlot, [](const auto& slot) { return slot.itemId.empty(); });
}

void PopupSelectItem::Setup() {
    LoadListSlot();
    LoadListItem();
    txtButtonSelect->SetText(Translate(IsAllSlotSelected() ? "UI_CONFIRM" : "UI_NEXT"));
    const bool isFilled = !param_.listSlot->empty() && !Current().itemId.empty();
    ButtonExtension::SetImageMaterial(*btnSelect, isFilled);
}

void PopupSelectItem::LoadListSlot() {
    const Slots& slots = *param_.listSlot;
    Rows(slotContent, slots.size(), [&](int i, ItemDetailsComp& cell) {
        const bool isEmpty = slots[i].itemId.empty();
        if (!isEmpty) cell.SetupItem(MakeItemDetail(slots[i].itemId, slots[i].quantity));
        cell.SetEmpty(isEmpty);
        constexpr float kLarger = 1.15f;  // scale of the slot that is being filled
        cell.Owner().transform.SetLocalScale(Vector3(param_.firstIndex + i == slotSelected_ ? kLarger : 1));
        cell.SetTap([this, i] {
            slotSelected_ = param_.firstIndex + i;
            Setup();
        });
    });
}

void PopupSelectItem::LoadListItem() {
    const Slots* candidates = param_.listItem.Find(slotSelected_);
    Rows(itemContent, candidates ? candidates->size() : 0, [&](int i, ItemDetailsComp& cell) {
        const CustomItemReward& item = (*candidates)[i];
        cell.SetupItem(MakeItemDetail(item.itemId, item.quantity));
        cell.SetSelected(std::ranges::any_of(*param_.listSlot, [&](const CustomItemReward& slot) {
            return slot.itemId == item.itemId && slot.quantity == item.quantity;
        }));
        cell.OnActionHoldItem = [](ItemDetailsComp& held) {
            if (auto* tooltip = held.Owner().Get<UITooltipComponent>()) tooltip->OnClick();
        };
        cell.SetTap([this, item] {
            Current() = {.itemId = item.itemId, .quantity = item.quantity};
            Setup();
        });
    });
}

void PopupSelectItem::OnClickedSelect() {
    if (param_.listSlot->empty() || Current().itemId.empty()) return ShowFloatingText("UI_SELECT_ITEM_EMPTY");
    if (!IsAllSlotSelected()) {
        const int count = param_.listSlot->Count();
        slotSelected_ = param_.firstIndex + (slotSelected_ - param_.firstIndex + 1) % count;
        return Setup();
    }
    if (!param_.OnSelectCompleted) return CloseDialog();
    param_.OnSelectCompleted(*param_.listSlot, [this, visit = Visit()] {
        if (visit) CloseDialog();
    });
}

}  // namespace talvenor
