#include "items/PopupConfirmReward.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"

namespace talvenor {

DESCRIBE(PopupConfirmReward, Extends<UIDialog>(), MEMBERS(itemGrid),
         Operation<&Self::OnNegativeClicked>().Button(), Member<&Self::txtNegative>().In("OnNegativeClicked"),
         Operation<&Self::OnPositiveClicked>().Button(),
         Member<&Self::txtPositive>().In("OnPositiveClicked"));

void PopupConfirmReward::Shown() {
    if (useMockupData) {
        param_ = {.labelNegative = Translate("UI_RETRY"), .labelPositive = Translate("UI_CONFIRM")};
        param_.giftPack.IncGem(100);
        param_.giftPack.AddItem("ELIXIR", 2);
    }
    preventer_.Unlock();
    itemGrid->SetGiftPack(param_.giftPack);
    txtNegative->SetText(param_.labelNegative);
    txtPositive->SetText(param_.labelPositive);
}

void PopupConfirmReward::Choose(const std::function<void()>& action) {
    if (preventer_.IsLocked()) return;
    preventer_.Lock();
    // It may close and open this dialog.
    if (const auto chosen = action) chosen();
}

}  // namespace talvenor
