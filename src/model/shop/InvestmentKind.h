#pragma once

#include <array>
#include <climits>
#include <memory>
#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
struct ConfigInvestmentPackRecord;
struct KeyShop;
struct ShopInvestment;

/// The three investment packs, named after the entries of ConfigSingleValue that hold their product ids.
ENUM(InvestmentName, int, INVESTMENT_PACK_PRODUCT_ID, INVESTMENT_PACK2_PRODUCT_ID,
     INVESTMENT_PACK3_PRODUCT_ID)

/// How an investment pack differs from the others. Each pays rewards for a range of campaign chapters, once
/// they are finished.
struct InvestmentKind {
    InvestmentName name{};
    std::shared_ptr<ShopInvestment> KeyShop::*record = nullptr;
    int entity = 0;            // a SyncEntityName
    std::string_view feature;  // that unlocks it; empty: on sale from the beginning, for some weeks
    int firstChapter = INT_MIN, lastChapter = INT_MAX;

    /// Returns the pack's product id in the store.
    Text Product() const;
    bool IncludesReward(const ConfigInvestmentPackRecord& reward) const;
    /// Returns whether the merchant shows the pack: it is bought or on sale, and has rewards left to claim.
    bool IsOffered(const ClientDataPlayer& player) const;
    bool HasClaimable(const ClientDataPlayer& player) const;

    static const std::array<InvestmentKind, 3>& All();
    static const InvestmentKind& Of(InvestmentName name) { return All()[static_cast<int>(name)]; }
    /// Returns the kind with this product id, or null for any other product.
    static const InvestmentKind* Find(std::string_view product);
};

}  // namespace talvenor
