#include "shop/subscription/UISubscriptionTab.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "model/shop/ShopPacks.h"
#include "shop/ShopSignals.h"
#include "shop/subscription/SubscriptionTabComp.h"
#include "ui/AddPanel.h"
#include "ui/UIDialog.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UISubscriptionTab, MEMBERS(txtStatus), Operation<&Self::OnClicked>());

void UISubscriptionTab::OnCreated() { pnlSubscription_ = AddPanel<SubscriptionTabComp>(*this); }

void UISubscriptionTab::OnEnabled() {
    Messages::ListenWhileShown<&UISubscriptionTab::LoadUI>(MessageType::OnBuyFromMerchant, this);
    LoadUI();
}
void UISubscriptionTab::OnDisabled() {
    if (pnlSubscription_) pnlSubscription_->Hide();
}

void UISubscriptionTab::LoadUI() {
    const auto pack = Me().Data.KeyShop.subscriptionPack;
    txtStatus->Init({}, pack ? pack->ExpiredAt : DateTime(),
                    [this] { txtStatus->Say(Translate("UI_INACTIVE")); });
}

void UISubscriptionTab::OnClicked() { pnlSubscription_->Open(); }

}  // namespace talvenor
