// The analytics events of what the player earns, spends and buys.

#include "data/PFDataManager.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PlayerNotice.h"
#include "model/items/GiftPack.h"
#include "platform/AnalyticsServices.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

void GameAnalytic::EarnVirtualCurrency(const Map<Text, int>& PrimitiveInts, std::string_view context) {
    static constexpr struct {
        std::string_view code;
        const char* event;
        bool hasContext;
    } kFollowed[] = {{"GE", "earn_gem", true},        {"GO", "earn_gold", true},
                     {"HX", "earn_hero_exp", true},   {"HE", "earn_hero_essence", true},
                     {"HC", "earn_hero_coin", false}, {"GP", "earn_clan_coin", false}};
    for (const auto& [code, amount] : PrimitiveInts)
        for (const auto& currency : kFollowed) {
            if (code != currency.code) continue;
            Details details{{"value", amount}};
            if (currency.hasContext) details["context"] = Text(context);
            AddCustomEvent(currency.event, details);
        }
}
void GameAnalytic::EarnVirtualCurrency(const std::shared_ptr<GiftPack>& reward, std::string_view context) {
    if (reward) EarnVirtualCurrency(reward->PrimitiveInts, context);
}
void GameAnalytic::SpendVirtualCurrency(std::string_view itemName, int value, std::string_view context) {
    AddCustomEvent("spend_virtual_currency",
                   {{"item_name", itemName}, {"value", value}, {"context", context}});
}
void GameAnalytic::ResourceChange(std::string_view resourceId, int currency_balance, int prev_balance) {
    AddCustomEvent("resource_change", {{"resource_id", resourceId},
                                       {"resource_balance", currency_balance},
                                       {"previous_balance", prev_balance}});
}

void GameAnalytic::StoreOpen(std::string_view type) { AddCustomEvent("store_open", {{"type", type}}); }
void GameAnalytic::StoreItemViewed(std::string_view store_type, std::string_view item_name, int item_price) {
    AddCustomEvent(
        "store_item_viewed",
        {{"store_type", store_type}, {"item_name", item_name}, {"item_price", std::to_string(item_price)}});
}
void GameAnalytic::StoreItemPurchased(std::string_view store_type, std::string_view item_name,
                                      int item_price) {
    AddCustomEvent(
        "store_item_purchased",
        {{"store_type", store_type}, {"item_name", item_name}, {"item_price", std::to_string(item_price)}});
}
void GameAnalytic::OpenShop(std::string_view buttonNameToOpenShop) {
    AddCustomEvent("open_shop", {{"clicked_button", buttonNameToOpenShop}});
}
void GameAnalytic::AdsFreeGem() { AddCustomEvent("ads_free_gems"); }

void GameAnalytic::CheckoutShop(std::string_view purchaseId) {
    AddCustomEvent("checkout_shop", {{"type", purchaseId}});
}
void GameAnalytic::FirstPurchase(int level, int played_days, std::string_view pack_name, double value,
                                 std::string_view currency, int server) {
    AddCustomEvent("first_purchase", {{"level", std::to_string(level)},
                                      {"played_days", played_days},
                                      {"pack_name", pack_name},
                                      {"value", value},
                                      {"currency", currency},
                                      {"server", std::to_string(server)}});
}
void GameAnalytic::CheckSendFirstPurchase(const ClientDataPlayer* player, std::string_view packName,
                                          double value, std::string_view currency) {
    // If the stored notices are not loaded yet, nothing is reported: saving new ones would overwrite them.
    const auto& notices = PFDataManager::Instance().notices;
    if (!player || !notices || notices->firstPurchase != 0) return;
    FirstPurchase(player->Statistic.Level, player->PlayedDays, packName, value, currency,
                  player->Statistic.Server);
    PFDataManager::Instance().EditNotices([](PlayerNotice& seen) { seen.firstPurchase = 1; });
}
void GameAnalytic::RecordFBPurchase(float price, const Text& currency) {
    AnalyticsServices::FacebookPurchase(price, currency);
}
void GameAnalytic::RecordAdjustRevenue(const Text& transactionId, double price, const Text& currency) {
    const Text token = Settings::Get("adjust.in_app_purchase");
    if (token.empty()) return;
    AnalyticsServices::Adjust(
        {.token = token, .revenue = price, .currency = currency, .transactionId = transactionId});
}
void GameAnalytic::RecordAppsFlyerInAppPurchase(const Text& contentId, const Text& contentType, int quantity,
                                                double price, const Text& currency) {
    AddAppsFlyerInAppEvent("af_purchase", {{"af_content_id", contentId},
                                           {"af_content_type", contentType},
                                           {"af_quantity", std::to_string(quantity)},
                                           {"af_currency", currency},
                                           {"af_revenue", FormatNumber(price)}});
}

/// Reports an event about a pack whose content the player has chosen.
static void ReportChosenPack(const char* event, std::string_view packId, const GameAnalytic::Ids& items) {
    GameAnalytic::Details details = kEmpty;
    if (!packId.empty()) details["pack_id"] = Text(packId);
    GameAnalytic::AddNumbered(details, "reward_id_slot_", items);
    GameAnalytic::AddCustomEvent(event, details);
}
void GameAnalytic::CustomizeWeeklyPack(int packId, const Ids& listItemId) {
    ReportChosenPack("customize_weekly_pack", std::to_string(packId), listItemId);
}
void GameAnalytic::CustomizeMonthlyPack(int packId, const Ids& listItemId) {
    ReportChosenPack("customize_monthly_pack", std::to_string(packId), listItemId);
}
void GameAnalytic::CustomizeEventPack(int packId, const Ids& listItemId) {
    ReportChosenPack("customize_event_pack", std::to_string(packId), listItemId);
}
void GameAnalytic::PurchaseSpecialDailyPack(int packId, const Ids& listItemId) {
    ReportChosenPack("purchase_special_daily_bundle", std::to_string(packId), listItemId);
}
void GameAnalytic::PurchaseSpecialWeeklyPack(int packId, const Ids& listItemId) {
    ReportChosenPack("purchase_customizable_weekly_pack", std::to_string(packId), listItemId);
}
void GameAnalytic::PurchaseSpecialMonthlyPack(int packId, const Ids& listItemId) {
    ReportChosenPack("purchase_customizable_monthly_pack", std::to_string(packId), listItemId);
}
void GameAnalytic::PurchaseSpecialEventPack(int packId, const Ids& listItemId) {
    ReportChosenPack("purchase_customizable_event_pack", std::to_string(packId), listItemId);
}
void GameAnalytic::ClaimSpecialEventFreePack(const Ids& listItemId) {
    ReportChosenPack("claim_customizable_event_free_pack", "", listItemId);
}
void GameAnalytic::PurchaseCustomPersonalOffer(std::string_view packId, const Ids& listItemId) {
    ReportChosenPack("purchase_customizable_personal_offers", packId, listItemId);
}
void GameAnalytic::PurchasePersonalOffer(std::string_view offer) {
    AddCustomEvent("purchase_personal_offers", {{"offer", offer}});
}
void GameAnalytic::ViewPersonalCustomPack(std::string_view packId) {
    AddCustomEvent("view_customizable_personal_offers", {{"pack_id", packId}});
}
void GameAnalytic::ViewHeroGrowthPack(std::string_view hero_id) {
    AddCustomEvent("view_hero_growth_pack", {{"hero_id", hero_id}});
}
void GameAnalytic::ViewHeroCustomGrowthPack() { AddCustomEvent("view_hero_customizable_bundle"); }
void GameAnalytic::ClaimHeroGrowthPackFree(std::string_view hero_id, int tier, int division) {
    AddCustomEvent(
        "claim_hero_growth_pack_free",
        {{"hero_id", hero_id}, {"tier", std::to_string(tier)}, {"division", std::to_string(division)}});
}
void GameAnalytic::PurchaseHeroGrowthPack(std::string_view hero_id, int tier, int division) {
    AddCustomEvent(
        "purchase_hero_growth_pack",
        {{"hero_id", hero_id}, {"tier", std::to_string(tier)}, {"division", std::to_string(division)}});
}
void GameAnalytic::PurchaseHeroCustomGrowthPack(std::string_view hero_id, int tier, int division) {
    AddCustomEvent(
        "purchase_hero_customizable_bundle",
        {{"hero_id", hero_id}, {"tier", std::to_string(tier)}, {"division", std::to_string(division)}});
}
void GameAnalytic::ViewLoginOffers(std::string_view bundle_id, int campaign_stage, int server) {
    AddCustomEvent("view_login_offers", {{"bundle_id", bundle_id},
                                         {"campaign_stage", std::to_string(campaign_stage)},
                                         {"server", std::to_string(server)}});
}
void GameAnalytic::PurchaseLoginOffers(std::string_view bundle_id, int campaign_stage, int server) {
    AddCustomEvent("purchase_login_offers", {{"bundle_id", bundle_id},
                                             {"campaign_stage", std::to_string(campaign_stage)},
                                             {"server", std::to_string(server)}});
}

}  // namespace talvenor
