#pragma once

#include "model/shop/InvestmentKind.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor {

/// A pack that is paid for once, and brings gems for certain chapters that the player has finished.
class InvestmentPack : public OfferSection {
public:
    InvestmentName InvestmentID{};

    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    std::string TabName(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    /// Lets the player buy the pack.
    void OnMore() override;

private:
    const InvestmentKind& Kind() const { return InvestmentKind::Of(InvestmentID); }
};

}  // namespace talvenor
