#pragma once

#include "engine/describe/Enum.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor {

struct ShopInvestment;

/// The three packs, named after the values that hold their products.
ENUM(InvestmentName, int, INVESTMENT_PACK_PRODUCT_ID, INVESTMENT_PACK2_PRODUCT_ID,
     INVESTMENT_PACK3_PRODUCT_ID)

/// Paid once, it brings gems for each chapter that the player finishes.
class InvestmentPack : public OfferSection {
public:
    InvestmentName InvestmentID{};

    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    std::string TabName(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    /// Buys the pack.
    void OnMore() override;
};

}  // namespace talvenor
