#include "items/PopupConfirmReward.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "items/ItemGrid.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(PopupConfirmReward, Extends<UIDialog>(), Member<&Self::itemGrid>(), Member<&Self::txtNegative>(),
         Member<&Self::txtPositive>(), Operation<&Self::OnNegativeClicked>(),
         Operation<&Self::OnPositiveClicked>());

static PopupConfirmReward::Param Mockup() {
    auto gifts = std::make_shared<GiftPack>();
    gifts->IncGold(52000);
    gifts->AddItem("RARE_SOULSTONE", 12);
    return {.giftPack = gifts, .labelNegative = "Try Again", .labelPositive = "Confirm"};
}

void PopupConfirmReward::Init() {
    Messages::Listen<&PopupConfirmReward::CloseDialog>(MessageType::OnResetGame, this);
}

void PopupConfirmReward::Shown() {
    param_ = useMockupData ? Mockup() : std::any_cast<const Param&>(Parameter);
    preventer_.Unlock();
    itemGrid->SetGiftPack(param_.giftPack ? *param_.giftPack : GiftPack());
    txtNegative->SetText(param_.labelNegative);
    txtPositive->SetText(param_.labelPositive);
}

void PopupConfirmReward::Choose(const std::function<void()>& action) {
    if (preventer_.IsLocked()) return;
    preventer_.Lock();
    if (const auto chosen = action) chosen();
}

}  // namespace talvenor
