#pragma once

#include "engine/describe/Enum.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor {

/// As the server numbers them.
ENUM(BigGift, int, FirstPurchase, GiftOfSaint, MiracleGift, FortuneGift)

/// A gift for players who have spent a lot, one after another.
class BigGiftTab : public OfferSection {
public:
    BigGift gift = BigGift::GiftOfSaint;

    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    void Seen(const ClientDataPlayer& me) override;
};

}  // namespace talvenor
