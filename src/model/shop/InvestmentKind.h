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

/// The three investment packs, named after the values that hold their products.
ENUM(InvestmentName, int, INVESTMENT_PACK_PRODUCT_ID, INVESTMENT_PACK2_PRODUCT_ID,
     INVESTMENT_PACK3_PRODUCT_ID)

/// What sets a pack apart. Each pays for some chapters of the campaign, once they are finished.
struct InvestmentKind {
    InvestmentName name{};
    std::shared_ptr<ShopInvestment> KeyShop::*record = nullptr;
    int entity = 0;            // a SyncEntityName
    std::string_view feature;  // that opens it; empty: there from the beginning, for some weeks
    int firstChapter = INT_MIN, lastChapter = INT_MAX;

    /// As the store sells it.
    Text Product() const;
    bool Pays(const ConfigInvestmentPackRecord& reward) const;
    /// The merchant has it as long as something of it can still be had.
    bool IsOffered(const ClientDataPlayer& player) const;
    bool HasClaimable(const ClientDataPlayer& player) const;

    static const std::array<InvestmentKind, 3>& All();
    static const InvestmentKind& Of(InvestmentName name) { return All()[static_cast<int>(name)]; }
    /// Null for any other product.
    static const InvestmentKind* Find(std::string_view product);
};

}  // namespace talvenor
