#include "model/shop/InvestmentKind.h"

#include <algorithm>

#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigInvestmentPack.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncEntityName.h"
#include "model/shop/ShopPacks.h"

namespace talvenor {

const std::array<InvestmentKind, 3>& InvestmentKind::All() {
    using Entity = SyncEntityName;
    using Name = InvestmentName;
    static constexpr std::array<InvestmentKind, 3> all{{
        {.name = Name::INVESTMENT_PACK_PRODUCT_ID,
         .record = &KeyShop::shopInvestment,
         .entity = Entity::SHOP_INVESTMENT_PACK,
         .lastChapter = 20},
        {Name::INVESTMENT_PACK2_PRODUCT_ID, &KeyShop::investmentPack2, Entity::SHOP_INVESTMENT_PACK_2,
         "InvestmentPack2", 21, 25},
        {Name::INVESTMENT_PACK3_PRODUCT_ID, &KeyShop::investmentPack3, Entity::SHOP_INVESTMENT_PACK_3,
         "InvestmentPack3", 26},
    }};
    return all;
}

const InvestmentKind* InvestmentKind::Find(std::string_view product) {
    return FindBy(All(), &InvestmentKind::Product, product);
}

Text InvestmentKind::Product() const { return ConfigSingleValue::GetStringValue(ToString(name)); }

bool InvestmentKind::IncludesReward(const ConfigInvestmentPackRecord& reward) const {
    return reward.requireChapter >= firstChapter && reward.requireChapter <= lastChapter;
}

bool InvestmentKind::IsOffered(const ClientDataPlayer& player) const {
    const auto& pack = player.Data.KeyShop.*record;
    if (!pack) return false;
    const auto* opens = GameConfigManager::configFeatureUnlock->GetConfigByFeature(feature);
    const bool isOnSale =
        feature.empty() ? pack->ExpiredAt >= UtcTime::Now() : opens && player.Statistic.Stage >= opens->stage;
    return (pack->bought || isOnSale) &&
           std::ranges::any_of(GameConfigManager::ConfigInvestmentPack->Records(), [&](const auto* reward) {
               return IncludesReward(*reward) && !pack->IsClaimedRecord(reward->id);
           });
}

bool InvestmentKind::HasClaimable(const ClientDataPlayer& player) const {
    const auto& pack = player.Data.KeyShop.*record;
    return pack && pack->bought &&
           std::ranges::any_of(GameConfigManager::ConfigInvestmentPack->Records(), [&](const auto* reward) {
               return IncludesReward(*reward) && reward->IsReached(player.Statistic.Stage) &&
                      !pack->IsClaimedRecord(reward->id);
           });
}

}  // namespace talvenor
