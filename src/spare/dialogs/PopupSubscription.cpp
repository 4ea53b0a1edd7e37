/*
 * Sells subscriptions through the in-app store. The dialog's int parameter chooses between the
 * shop panel and the summary panel. Each purchase button passes an alias to Subscribe, which looks
 * up the product in the config and starts the purchase. The renewal dialog buys nothing itself: it
 * sends a message that asks for the shop, and closes.
 */
#include "engine/Window.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "foundation/QEVGameConst.h"
#include "model/config/ConfigSubscription.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/OfferMessages.h"
#include "platform/InAppStore.h"
#include "shop/Purchase.h"
#include "shop/ShopSignals.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// Offers subscriptions from any screen, or shows what a subscription has brought.
class PopupSubscription : public DialogWith<int> {
public:
    // Shown tests only for TYPE_RECEIVE_ITEMS, so a value other than these two opens the shop
    // panel as well.
    static constexpr int TYPE_SHOP = 1, TYPE_RECEIVE_ITEMS = 2;

    Ref<SceneObject> mainPopup, sumaryPopup;
    Ref<Button> btnFreeTrial;

    // Buys the same product as the one-month button. Subscribe decides whether it is a trial, not
    // the button that was tapped.
    void OnFreeTrialClick() { Subscribe("month_x1"); }
    void OnOneMonthSubClick() { Subscribe("month_x1"); }
    void OnThreeMonthSubClick() { Subscribe("month_x3"); }
    void OnSixMonthSubClick() { Subscribe("month_x6"); }
    void OnPolicyClick() { Window::OpenWebPage(QEVGameConst::linkPrivacyPolice()); }
    void OnTermsClick() { Window::OpenWebPage(QEVGameConst::linkTermOfService()); }

    void Shown() override {
        mainPopup->SetActive(param_ != TYPE_RECEIVE_ITEMS);
        sumaryPopup->SetActive(param_ == TYPE_RECEIVE_ITEMS);
        btnFreeTrial->Owner().SetActive(InAppStore::Instance()->HasFreeTrial(ProductOf("month_x1")));
    }

private:
    // Gives the store's product id for an alias, or an empty text if the config has no such
    // product.
    static Text ProductOf(std::string_view alias) {
        const auto* product = GameConfigManager::configSubscription->GetLastConfigsByAlias(alias);
        return product ? product->productId : "";
    }
    // Asks at the tap whether a trial is available, so the request doesn't depend on what Shown
    // found when the dialog opened.
    static void Subscribe(std::string_view alias) {
        const Text product = ProductOf(alias);
        Purchase::Buy(product,
                      Purchase::With(SubscriptionRequest{
                          .productId = product, .isTrial = InAppStore::Instance()->HasFreeTrial(product)}));
    }
};

/// Shown when a subscription has run out.
class PopupSubscriptionRenew : public UIDialog {
public:
    void OnRenewClick() {
        Messages::Send(MessageType::OnShowSubscriptionShop);
        CloseDialog();
    }
    void OnCancelClick() { CloseDialog(); }
};

// The policy and terms buttons are outside mainPopup, so they stay when Shown hides it.
DESCRIBE(PopupSubscription, Extends<UIDialog>(), MEMBERS(mainPopup, sumaryPopup),
         Member<&Self::btnFreeTrial, &Self::OnFreeTrialClick>().In("mainPopup").Caption("UI_FREE_TRIAL"),
         Operation<&Self::OnOneMonthSubClick>().Button().In("mainPopup").Caption("UI_SUBSCRIPTION_1"),
         Operation<&Self::OnThreeMonthSubClick>().Button().In("mainPopup").Caption("UI_SUBSCRIPTION_3"),
         Operation<&Self::OnSixMonthSubClick>().Button().In("mainPopup").Caption("UI_SUBSCRIPTION_6"),
         Operation<&Self::OnPolicyClick>().Button().Caption("UI_PRIVACY_POLICY"),
         Operation<&Self::OnTermsClick>().Button().Caption("UI_TERMS_OF_SERVICE"));
DESCRIBE(PopupSubscriptionRenew, Extends<UIDialog>(),
         Operation<&Self::OnRenewClick>().Button().Caption("UI_SUBSCRIPTION"),
         Operation<&Self::OnCancelClick>().Button().Caption("UI_CANCEL"));

}  // namespace talvenor
