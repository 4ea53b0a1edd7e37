#include "Answers.h"
#include "Bundles.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/MerchantShopType.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"

// The merchant's packs: those for newcomers, and those that are new with each day, week, month or festival.

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

struct Family {
    MerchantShopType shop;
    int entity;
    std::string_view type;
};
constexpr Family kFamilies[] = {{MerchantShopType::BEGINNER_PACK, Entity::SHOP_BEGINNER_PACK, "begin"},
                                {MerchantShopType::ADVANCE_PACK, Entity::SHOP_ADVANCE_PACK, "advance"},
                                {MerchantShopType::DAILY_OFFER, Entity::SHOP_DAILY_OFFER, "daily"},
                                {MerchantShopType::WEEKLY_OFFER, Entity::SHOP_WEEKLY_OFFER, "weekly"},
                                {MerchantShopType::MONTHLY_OFFER, Entity::SHOP_MONTHLY_OFFER, "monthly"},
                                {MerchantShopType::EVENT_OFFER, Entity::SHOP_EVENT_OFFER, "event"}};

/// Hands out a pack that was paid for, even if its day is over.
ClaimBeginnerOrAdvancePackResponse ClaimPack(StoredPlayer& player,
                                             const ClaimBeginnerOrAdvancePackRequest& request) {
    const auto* pack = GameConfigManager::ConfigBeginnerAndAdvancePack->GetConfigById(request.merchantItemId);
    if (!pack || pack->productId != request.productId) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    for (const Family& family : kFamilies) {
        if (static_cast<int>(family.shop) != request.merchantType) continue;
        if (pack->type != family.type && pack->type != std::string(family.type) + "_daily" &&
            !(family.shop == MerchantShopType::DAILY_OFFER && pack->type == "event_daily"))
            break;
        GiftPack content = Bundle(*pack);
        player.Edit<ShopBeginnerPack>(family.entity, [&](auto& shop) {
            if (!pack->IsFree())
                content = RedeemReceipt(player, pack->productId);
            else if (shop.GetBoughtCount(pack->id) >= pack->maxBuyCount)
                throw Refusal{Error::REACH_MAX_BUY_ABLE_COUNT};
            shop.IncreaseBought(pack->id);
            shop.UpdateTimePurchase(UtcTime::Now());
        });
        return {.reward = Give(player, std::move(content))};
    }
    throw Refusal{Error::IAP_ITEM_NOT_FOUND};
}

void SaveDestiny(StoredPlayer& player, const SaveLimitOfferDestinyRequest& request) {
    player.Edit<BoughtLimitOfferDestiny>([&](auto& destiny) {
        destiny.Set(request.productId, static_cast<MerchantShopType>(request.merchantType),
                    request.merchantItemId);
        destiny.UpdateTimePurchase(UtcTime::Now());
    });
}

const Answers answers(ClaimPack, SaveDestiny);

void Begin(StoredPlayer& player, int entity, DateTime end) {
    player.Edit<ShopBeginnerPack>(entity, [&](auto& shop) { shop.MakeNewSession(end); });
}
const PeriodicUpdate daily("daily packs", DayOf, [](StoredPlayer& player) {
    Begin(player, Entity::SHOP_DAILY_OFFER, UtcTime::Tomorrow());
});
const PeriodicUpdate weekly("weekly packs", WeekOf, [](StoredPlayer& player) {
    Begin(player, Entity::SHOP_WEEKLY_OFFER, UtcTime::NextMonday());
});
const PeriodicUpdate monthly("monthly packs", MonthOf, [](StoredPlayer& player) {
    Begin(player, Entity::SHOP_MONTHLY_OFFER, UtcTime::NextMonth());
});

/// Starts the offer of this week if `isOn`. One week brings festive packs, the next one gems at half the
/// price.
void BeginWeek(StoredPlayer& player, int entity, bool isOn, int week) {
    if (!isOn) return;
    player.SetSection(entity, EventOffer{.startAt = UtcTime::NextMonday().AddDays(-7),
                                         .endAt = UtcTime::NextMonday().AddSeconds(-1),
                                         .version = week});
}
const PeriodicUpdate festivals("festive packs", WeekOf, [](StoredPlayer& player) {
    const int week = WeekOf(UtcTime::Now());
    BeginWeek(player, Entity::EVENT_OFFER, week % 2 == 0, week);
    BeginWeek(player, Entity::EVENT_BLACK_FRIDAY, week % 2 == 1, week);
    Begin(player, Entity::SHOP_EVENT_OFFER, UtcTime::NextMonday());
});

}  // namespace
}  // namespace talvenor::backend
