#pragma once

#include "shop/merchant/OfferSection.h"

namespace talvenor {

struct ConfigMonthlyCardRecord;

/// Cards that bring gems at once, and more by mail on each of thirty days. A player who comes back after a
/// long time gets the small one for less.
class MonthlyCardTab : public OfferSection {
public:
    bool IsOffered(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;

    /// Returns on how many days the card still pays, including today.
    static int RemainingDays(std::string_view alias, const ClientDataPlayer& me);
    static bool IsPackActive(std::string_view alias, const ClientDataPlayer& me) {
        return RemainingDays(alias, me) > 0;
    }

private:
    OfferCard::Offer RenderCard(const ConfigMonthlyCardRecord& card, const ClientDataPlayer& me);
    void OnBuy(const Text& productId);
    void RequestMarkBoughtDiscount();
};

}  // namespace talvenor
