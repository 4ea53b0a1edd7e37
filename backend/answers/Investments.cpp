#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigInvestmentPack.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/InvestmentKind.h"
#include "model/shop/ShopPacks.h"

// Packs that bring gems for every chapter the player finishes.

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

ClaimInvestmentPackResponse ClaimPack(StoredPlayer& player, const ClaimInvestmentPackRequest& request) {
    const InvestmentKind* kind = InvestmentKind::Find(request.productId);
    if (!kind) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    RedeemReceipt(player, request.productId);
    player.Edit<ShopInvestment>(kind->entity, [&](auto& pack) {
        pack.bought = true;
        pack.LastPurchase = UtcTime::Now();
    });
    GiftPack reward;
    reward.IncVipExp(ConfigSingleValue::GetIntValue(ConfigSingleValueName::INVESTMENT_GAIN_VIP_EXP, 0));
    return {.reward = Give(player, std::move(reward))};
}

ClaimInvestmentPackRewardResponse ClaimReward(StoredPlayer& player,
                                              const ClaimInvestmentPackRewardRequest& request) {
    const auto* row = GameConfigManager::ConfigInvestmentPack->GetConfigById(request.recordId);
    const auto& kinds = InvestmentKind::All();
    const auto kind =
        std::ranges::find_if(kinds, [&](const auto& one) { return row && one.IncludesReward(*row); });
    if (kind == kinds.end()) throw Refusal{Error::CONFIG_NOT_EXIST};
    player.Edit<ShopInvestment>(kind->entity, [&](auto& pack) {
        if (!pack.bought) throw Refusal{Error::NEED_BUY_INVESTMENT_FIRST};
        if (pack.IsClaimedRecord(row->id)) throw Refusal{Error::ALREADY_CLAIMED_REWARD};
        if (!row->IsReached(player.Statistic("stage"))) throw Refusal{Error::NOT_PASS_REQUIREMENT};
        pack.claimed |= row->id;
    });
    GiftPack reward;
    reward.IncGem(row->gainGem);
    return {.reward = Give(player, std::move(reward))};
}

const Answers answers(ClaimPack, ClaimReward);

/// The first one is on sale for a newcomer's first weeks, the others for good.
const PeriodicUpdate offers(
    "investments", [](DateTime) { return 1; },
    [](StoredPlayer& player) {
        constexpr int kDays = 14;
        player.Edit<ShopInvestment>(Entity::SHOP_INVESTMENT_PACK, [&](auto& first) {
            if (first.ExpiredAt == DateTime()) first.ExpiredAt = UtcTime::Now().AddDays(kDays);
        });
        for (int entity : {Entity::SHOP_INVESTMENT_PACK_2, Entity::SHOP_INVESTMENT_PACK_3}) {
            player.Edit<ShopInvestment>(entity, [&](auto& pack) { pack.isUnlimited = true; });
        }
    });

}  // namespace
}  // namespace talvenor::backend
