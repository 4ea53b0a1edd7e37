#include "items/UIItemExchange.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "items/ItemDetailsComp.h"

namespace talvenor {

DESCRIBE(UIItemExchange, MEMBERS(detailComp, txtAmountGain, txtItemRequired),
         Operation<&Self::OnClickedLeast>(), Operation<&Self::OnClickedLess>(),
         Operation<&Self::OnClickedMore>(), Operation<&Self::OnClickedMost>(),
         Operation<&Self::OnClickedExchange>(), Operation<&Self::Hide>());

int UIItemExchange::GetMaxGainable(int itemRequired, int itemOwned, int remainingClaim) {
    const int paid = itemRequired > 0 ? itemOwned / itemRequired : remainingClaim;
    return std::max(std::min(paid, remainingClaim), 1);
}
std::string UIItemExchange::RequiredText(int itemRequired, int itemOwned) {
    return Format("<color={0}>{1}</color>/{2}", itemOwned < itemRequired ? "#f2433f" : "#9aff9c", itemOwned,
                  itemRequired);
}

void UIItemExchange::Show(const ItemDetailRef& item, int itemRequired, int itemOwned, int remainingClaim,
                          std::function<void(int)> onClick) {
    itemRequired_ = itemRequired;
    Ask(item, GetMaxGainable(itemRequired, itemOwned, remainingClaim), std::move(onClick));
}

void UIItemExchange::Ask(const ItemDetailRef& item, int most, std::function<void(int)> onClick) {
    maxGainable_ = std::max(most, 1);
    OnClick_ = std::move(onClick);
    detailComp->SetupItem(item);
    currentGain_ = 1;
    OnChangeAmountExchange(0);
    Owner().SetActive(true);
}

void UIItemExchange::OnChangeAmountExchange(int step) {
    currentGain_ = std::clamp(currentGain_ + step, 1, maxGainable_);
    txtAmountGain->SetText(std::to_string(currentGain_));
    ShowPrice(currentGain_);
}
void UIItemExchange::ShowPrice(int amount) {
    txtItemRequired->SetText(std::to_string(amount * itemRequired_));
}
void UIItemExchange::OnClickedExchange() const {
    if (OnClick_) OnClick_(currentGain_);
}

}  // namespace talvenor
