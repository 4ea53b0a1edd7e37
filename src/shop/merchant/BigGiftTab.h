#pragma once

#include "engine/describe/Enum.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor {

/// The gifts, numbered as on the server.
ENUM(BigGift, int, FirstPurchase, GiftOfSaint, MiracleGift, FortuneGift)

/// A gift for players who have spent a lot of money. There are several, one after the other.
class BigGiftTab : public OfferSection {
public:
    BigGift gift = BigGift::GiftOfSaint;

    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    void Seen(const ClientDataPlayer& me) override;
};

}  // namespace talvenor
