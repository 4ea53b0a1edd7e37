#include "shop/PendingPurchases.h"

#include "config/ConfigBattlePass.h"
#include "config/ConfigLimitOfferProduct.h"
#include "config/ConfigMonthlyCard.h"
#include "config/ConfigSingleValue.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Log.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/OfferMessages.h"
#include "platform/GameAnalytic.h"
#include "shop/MerchantShopType.h"
#include "shop/OfferEvents.h"
#include "shop/ShopPacks.h"

namespace talvenor {

namespace {

template <class Request>
bool Claim(Request request) {
    const auto granted = [product = request.productId](typename Request::Answer&, ClientDataPlayer&) {
        GameAnalytic::CheckoutShop(product);
    };
    return ServerAPINetwork::HasInstance() &&
           ServerAPINetwork::Instance().SendRequest(std::move(request), {.success = granted});
}

/// Answers whether there was something to claim.
bool ClaimOffer(const Text& product, const PFData& data) {
    if (std::string_view(product) ==
        ConfigSingleValue::GetStringValue(ConfigSingleValueName::INVESTMENT_PACK_PRODUCT_ID)) {
        Claim(ClaimInvestmentPackRequest{.productId = product});
        return true;
    }
    const auto* offer = GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(product);
    if (!offer) return false;
    const auto& destiny = data.KeyShop.boughtLimitOfferDestiny;
    const BoughtLimitOfferDestiny bought = destiny ? *destiny : BoughtLimitOfferDestiny();
    const auto& event = data.KeyEvent.EventOffer;
    auto shop = static_cast<MerchantShopType>(bought.merchantShop.Get(offer->id));
    int pack = bought.merchantShopItem.Get(offer->id);
    switch (shop) {
        case MerchantShopType::NONE:
            LogError("Pending item with unknown shop {}", offer->id);
            return false;
        case MerchantShopType::PERSONAL_OFFER:
            Claim(ClaimPersonalOfferRequest{.productId = product, .merchantItemId = pack});
            return true;
        case MerchantShopType::BEGINNER_PACK:
        case MerchantShopType::ADVANCE_PACK:
        case MerchantShopType::DAILY_OFFER:
        case MerchantShopType::WEEKLY_OFFER:
        case MerchantShopType::MONTHLY_OFFER:
        case MerchantShopType::EVENT_OFFER:
            Claim(ClaimBeginnerOrAdvancePackRequest{
                .productId = product,
                .merchantType = static_cast<int>(shop),
                .merchantItemId = pack,
                .isEventOffer = shop == MerchantShopType::DAILY_OFFER && event && event->IsActive()});
            return true;
        default:
            return false;
    }
}

bool ClaimCardOrPass(const Text& product) {
    if (GameConfigManager::ConfigMonthlyCard->GetConfigByFirstRewardCatalog(product))
        Claim(ClaimMonthlyCardRequest{.productId = product});
    else if (GameConfigManager::ConfigBattlePassIAP->GetConfigByProduct(product))
        Claim(ActiveBattlePassRequest{.productId = product});
    else
        return false;
    return true;
}

const bool claimsAtLogin = (APINetworkHandler::OnFirstConnected().Add<&ClaimPendingPurchases>(), true);

}  // namespace

void ClaimPendingPurchases(ClientDataPlayer& player) {
    for (const auto& [id, item] : player.Inventory.All()) {
        if (item->ItemClass == "GemShop")
            Claim(ClaimGemShopRequest{.productId = item->ItemId});
        else if (item->ItemClass == "LimitOfferReceipt" ? ClaimOffer(item->ItemId, player.Data)
                                                        : ClaimCardOrPass(item->ItemId))
            return;
    }
}

}  // namespace talvenor
