#include "shop/Purchase.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "items/Claim.h"
#include "model/config/ConfigBattlePass.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigCustomOffer.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/ConfigHeroGrowthPack.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/ConfigLoginPackOffer.h"
#include "model/config/ConfigMonthlyCard.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigSubscription.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/HeroGrowth.h"
#include "model/shop/InvestmentKind.h"
#include "model/shop/MerchantShopType.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"
#include "net/api/APINetworkHelper.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"
#include "platform/InAppStore.h"
#include "platform/Products.h"
#include "platform/UICachedDataManager.h"
#include "shop/PurchaseReports.h"
#include "shop/ShopSignals.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Tables = GameConfigManager;

/// Finds the claim that belongs to a product, and sends it.
struct Claimer {
    const Text& product;
    const Purchase::Granted& done;

    template <class Question>
    bool Send(Question question) const {
        Purchase::With(std::move(question))(product, done);
        return true;
    }

    bool SendPack(MerchantShopType shop, int pack, bool isEventOffer) const {
        if (shop == MerchantShopType::PERSONAL_OFFER)
            return Send(ClaimPersonalOfferRequest{.productId = product, .merchantItemId = pack});
        return Send(ClaimBeginnerOrAdvancePackRequest{.productId = product,
                                                      .merchantType = static_cast<int>(shop),
                                                      .merchantItemId = pack,
                                                      .isEventOffer = isEventOffer});
    }

    bool TryPacks() const {
        using Shop = MerchantShopType;
        static constexpr std::pair<std::string_view, Shop> kShops[] = {
            {"begin", Shop::BEGINNER_PACK},     {"advance", Shop::ADVANCE_PACK},
            {"daily", Shop::DAILY_OFFER},       {"weekly", Shop::WEEKLY_OFFER},
            {"monthly", Shop::MONTHLY_OFFER},   {"event", Shop::EVENT_OFFER},
            {"event_daily", Shop::DAILY_OFFER}, {"personal", Shop::PERSONAL_OFFER}};
        for (const auto* pack : Tables::ConfigBeginnerAndAdvancePack->Records())
            if (product == pack->productId)
                for (const auto& [type, shop] : kShops)
                    if (pack->type == type) return SendPack(shop, pack->id, type == "event_daily");
        return false;
    }

    bool TryCustomOffers() const {
        using Claim = ClaimCustomOfferRequest;
        const std::pair<const ConfigCustomOffer*, int> kOffers[] = {
            {&*Tables::ConfigCustomOfferDaily, Claim::TYPE_DAILY_OFFER},
            {&*Tables::ConfigCustomOfferWeekly, Claim::TYPE_WEEKLY_OFFER},
            {&*Tables::ConfigCustomOfferMonthly, Claim::TYPE_MONTHLY_OFFER},
            {&*Tables::ConfigCustomOfferEvent, Claim::TYPE_EVENT_OFFER}};
        for (const auto& [table, type] : kOffers)
            for (const auto* offer : table->Records())
                if (product == offer->catalogId) return Send(Claim{.type = type, .pack = offer->pack});
        for (const auto* offer : Tables::ConfigCustomOfferDungeon->Records())
            if (product == offer->catalogId) return Send(ClaimCustomDungeonOfferRequest{.pack = offer->pack});
        return false;
    }

    bool TryGrowthPacks() const {
        for (const auto* hero : Tables::ConfigHeroGrowthPack->Records())
            for (const PackageInfo& pack : hero->ListOfferReward)
                if (product == pack.packageId)
                    return hero->catalogId == "custom_pack"
                               ? Send(BuyHeroGrowthCustomRequest{.packId = pack.id})
                               : Send(BuyHeroGrowthPackRequest{.catalogId = hero->catalogId,
                                                               .packId = pack.id});
        return false;
    }

    bool TryInvestments() const {
        return InvestmentKind::Find(product) && Send(ClaimInvestmentPackRequest{.productId = product});
    }

    bool TryLoginOffers() const {
        for (const auto* pack : Tables::ConfigLoginPackOffer->Records())
            if (product == pack->productId)
                return Send(
                    ClaimLoginOfferPackRequest{.remoteId = pack->remoteId,
                                               .catalogId = UICachedDataManager::LoginOffer(pack->remoteId)});
        return false;
    }

    bool TryOthers() const {
        if (Tables::ConfigGemShop->GetConfigRecordByCatalog(product))
            return Send(ClaimGemShopRequest{.productId = product});
        if (Tables::ConfigMonthlyCard->GetConfigByFirstRewardCatalog(product))
            return Send(ClaimMonthlyCardRequest{.productId = product});
        if (Tables::ConfigBattlePassIAP->GetConfigByProduct(product))
            return Send(ActiveBattlePassRequest{.productId = product});
        if (Tables::ConfigHeroSkinShop->GetConfigByProductId(product) ||
            Tables::ConfigHeroSkinShop->GetConfigByDiscountProductId(product))
            return Send(ClaimSkinPackRequest{.productId = product});
        // All other products with a price are subscriptions of some length.
        const auto* offer = Tables::ConfigLimitOfferProduct->GetConfigRecordByProductId(product);
        if (Tables::configSubscription->GetConfigById(product) || (offer && offer->alias.starts_with("sub")))
            return Send(SubscriptionRequest{.productId = product,
                                            .isTrial = InAppStore::Instance()->HasFreeTrial(product)});
        return false;
    }
};

// Answers about growth packs don't contain the reward, so it is taken from the tables.

List<PackageInfo> GrowthPacks(const BuyHeroGrowthPackRequest& claim) {
    const auto* hero = Tables::ConfigHeroGrowthPack->GetConfigByCatalogId(claim.catalogId);
    return hero ? hero->ListOfferReward : List<PackageInfo>();
}
List<PackageInfo> GrowthPacks(const BuyHeroGrowthCustomRequest&) {
    const auto& shop = Me().Data.KeyShop.shopHeroGrowthCustom;
    return shop && shop->IsLockedHero() ? HeroGrowth::PacksForChosen(shop->hero) : List<PackageInfo>();
}

template <class Question>
std::shared_ptr<GiftPack> RewardOf(const Question& claim, const typename Question::Answer& answer) {
    if constexpr (requires { GrowthPacks(claim); })
        for (const PackageInfo& pack : GrowthPacks(claim))
            if (pack.id == claim.packId) return HeroGrowth::RewardOf(pack);
    const auto reward = Claim::RewardOf(answer);
    return reward ? reward : std::make_shared<GiftPack>();
}

}  // namespace

template <class Question>
Purchase::Delivery Purchase::With(Question claim) {
    using Answer = typename Question::Answer;
    return [claim = std::move(claim)](const Text& product, const Granted& done) {
        const auto tell = [done](const std::shared_ptr<GiftPack>& reward) {
            if (done) done(reward);
        };
        ServerAPINetwork::Instance().SendRequest(
            claim, {.success =
                        [product, claim, tell](Answer& answer, ClientDataPlayer&) {
                            GameAnalytic::CheckoutShop(product);
                            const auto reward = RewardOf(claim, answer);
                            PurchaseReports::Granted(claim, *reward);
                            tell(reward);
                        },
                    .failed = [tell](int) { tell(nullptr); },
                    .showError = false});
    };
}
template Purchase::Delivery Purchase::With(ActiveBattlePassRequest);
template Purchase::Delivery Purchase::With(BuyHeroGrowthCustomRequest);
template Purchase::Delivery Purchase::With(BuyHeroGrowthPackRequest);
template Purchase::Delivery Purchase::With(ClaimBeginnerOrAdvancePackRequest);
template Purchase::Delivery Purchase::With(ClaimCustomDungeonOfferRequest);
template Purchase::Delivery Purchase::With(ClaimCustomOfferRequest);
template Purchase::Delivery Purchase::With(ClaimGemShopRequest);
template Purchase::Delivery Purchase::With(ClaimInvestmentPackRequest);
template Purchase::Delivery Purchase::With(ClaimLoginOfferPackRequest);
template Purchase::Delivery Purchase::With(ClaimMonthlyCardRequest);
template Purchase::Delivery Purchase::With(ClaimPersonalOfferRequest);
template Purchase::Delivery Purchase::With(ClaimSkinPackRequest);
template Purchase::Delivery Purchase::With(SubscriptionRequest);

bool Purchase::Claim(const Text& productId, const ClientDataPlayer& player, Granted done) {
    if (Products::ListPrice(productId).empty()) return false;
    const Claimer claim{productId, done};
    // Finds the shop in which the player bought the product, because several shops may sell it.
    const auto* offer = Tables::ConfigLimitOfferProduct->GetConfigRecordByProductId(productId);
    const auto& bought = player.Data.KeyShop.boughtLimitOfferDestiny;
    const auto [shop, pack] = offer && bought ? bought->GetMerchantShopType(offer->id)
                                              : BoughtLimitOfferDestiny::LimitOfferDestiny();
    if (shop >= MerchantShopType::BEGINNER_PACK && shop <= MerchantShopType::PERSONAL_OFFER &&
        shop != MerchantShopType::INVESTMENT_PACK) {
        const auto& event = player.Data.KeyEvent->EventOffer;
        return claim.SendPack(shop, pack,
                              shop == MerchantShopType::DAILY_OFFER && event && event->IsActive());
    }
    return claim.TryPacks() || claim.TryInvestments() || claim.TryCustomOffers() || claim.TryGrowthPacks() ||
           claim.TryLoginOffers() || claim.TryOthers();
}

void Purchase::Buy(const Text& productId, Delivery claim, std::function<void()> done) {
    const auto ask = [productId, claim = std::move(claim), done = std::move(done)](bool isPaid) {
        if (!isPaid || !PlayerMe()) return;
        claim(productId, [done](const std::shared_ptr<GiftPack>& reward) {
            UIManager& screens = UIManager::Instance();
            if (!reward) return ShowFloatingText("UI_PURCHASE_WAITS", FloatingType::OK);
            Claim::ShowReward({.rewards = reward});
            screens.AddFloatingText(Translate("UI_THANKFULL"), FloatingType::OK, {}, 4, 58);
            if (done) done();
            Messages::Send(MessageType::OnBuyFromMerchant);
        });
    };
    const auto isWaiting = [productId] { return Me().Inventory.FirstOfItemId(productId) != nullptr; };
    // An earlier purchase that still waits is handed out first.
    if (isWaiting()) return ask(true);
    InAppStore::Instance()->Buy(productId, [productId, ask, isWaiting](bool isPaid) {
        if (isPaid) PurchaseReports::Paid(productId);
        if (!isPaid || Me().IsValidConnection()) return ask(isPaid);
        APINetworkHelper::WhenConnected([ask, isWaiting] { ask(isWaiting()); });
    });
}

}  // namespace talvenor
