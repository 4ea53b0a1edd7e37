#include "items/PopupConfirmReward.h"

#include <utility>

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"

namespace talvenor {

DESCRIBE(PopupConfirmReward, Extends<UIDialog>(), MEMBERS(itemGrid, txtHint),
         Operation<&Self::OnNegativeClicked>().Button(), Member<&Self::txtNegative>().In("OnNegativeClicked"),
         Operation<&Self::OnPositiveClicked>().Button(),
         Member<&Self::txtPositive>().In("OnPositiveClicked"));

void PopupConfirmReward::Shown() {
    if (useMockupData) {
        param_ = {.labelNegative = Translate("UI_RETRY"), .labelPositive = Translate("UI_CONFIRM")};
        param_.giftPack.IncGem(100);
        param_.giftPack.AddItem("ELIXIR", 2);
    }
    hasChosen_ = false;
    itemGrid->SetGiftPack(param_.giftPack);
    txtHint->SetText(Translate(param_.giftPack.IsEmpty() ? "UI_BOSS_NO_REWARD" : "UI_BOSS_TAKE_REWARD"));
    txtNegative->SetText(param_.labelNegative);
    txtPositive->SetText(param_.labelPositive);
}

/// Runs the action, but only for the first tap, because the server may take a while to answer. The action may
/// close this dialog and open it again.
void PopupConfirmReward::Choose(std::function<void()> action) {
    if (!std::exchange(hasChosen_, true) && action) action();
}

}  // namespace talvenor
