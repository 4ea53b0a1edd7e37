#pragma once

#include "shop/merchant/OfferSection.h"

namespace talvenor {

/// Gems for money. The first purchase of each pack brings twice as many.
class GemDeals : public OfferSection {
public:
    bool IsOffered(const ClientDataPlayer&) const override { return true; }
    bool HasNotice(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
};

}  // namespace talvenor
