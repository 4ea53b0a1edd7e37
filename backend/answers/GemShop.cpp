#include <utility>

#include "Answers.h"
#include "Clans.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopPacks.h"

// Gems for money, and for watching advertisements.

namespace talvenor::backend {
namespace {

/// Grants the gems of a pack. The first purchase of each pack gives twice as much. The player's clan gets a
/// gift, too.
ClaimGemShopResponse ClaimGems(StoredPlayer& player, const ClaimGemShopRequest& request, GameServer& server) {
    const auto* pack = GameConfigManager::ConfigGemShop->GetConfigRecordByCatalog(request.productId);
    if (!pack) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    GiftPack reward = RedeemReceipt(player, request.productId);
    player.Edit<GemShop>([&](auto& shop) {
        if (!shop.IsBought(pack->id)) reward.IncGem(reward.GetPrimitiveInt("GE"));
        shop.SetBoughtProduct(pack->id);
        shop.UpdateTimePurchase(UtcTime::Now());
    });
    const auto given = Give(player, std::move(reward));
    if (StoredClan* clan = server.AllClans().Of(player))
        server.AllClans().AddClanGift(*clan, player, pack->id);
    return {.reward = given};
}

const SavedKey kFreeToday("free gems today");

/// Grants free gems. The client says how many, and when the next ones are due; impossible values are refused.
ClaimFreeGemResponse ClaimFreeGems(StoredPlayer& player, const ClaimFreeGemRequest& request) {
    constexpr int kMax = 100, kMaxOfDay = 20;
    auto free = player.Section<FreeGem>();
    if (free.CanClaimAt > UtcTime::Now() || request.gemRequest < 1 || request.gemRequest > kMax ||
        player.session[kFreeToday]++ >= kMaxOfDay)
        throw Refusal{Error::NOT_CLAIMABLE_REWARD};
    free.CanClaimAt = request.nextClaimAt;
    ++free.ClaimCount;
    free.reset = request.flagReset;
    player.SetSection(free);
    GiftPack reward;
    reward.IncGem(request.gemRequest);
    return {.reward = Give(player, std::move(reward))};
}

const Answers answers(ClaimGems, ClaimFreeGems);

/// Starts the free gems anew. Players who still have a pause after the last ones go on waiting.
const PeriodicUpdate newDay("free gems of the day", DayOf, [](StoredPlayer& player) {
    player.session.Remove(kFreeToday);
    const auto free = player.Section<FreeGem>();
    if (free.ClaimCount > 0 && free.CanClaimAt <= UtcTime::Now()) player.SetSection(FreeGem());
});

/// Starts the free gems anew after the pause that follows the last ones. A pause of more than a week means
/// that the clock was ahead.
const PeriodicUpdate freeGemsAnew("free gems", [](StoredPlayer& player) {
    constexpr int kLongestRest = 7;  // days
    const auto free = player.Section<FreeGem>();
    const DateTime now = UtcTime::Now();
    if ((free.reset && free.CanClaimAt <= now) || free.CanClaimAt > now.AddDays(kLongestRest))
        player.SetSection(FreeGem());
});

}  // namespace
}  // namespace talvenor::backend
