#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/values/Text.h"

namespace talvenor {

/// The store of the phone, which takes real money. This stand-in asks the player, says that no money is
/// involved, and lets the account service write the receipt. Code for a platform derives from it and replaces
/// Instance().
class InAppStore {
public:
    virtual ~InAppStore() = default;

    /// Returns the price in the player's currency, or an empty text if the store isn't ready or doesn't know
    /// the product.
    virtual std::string PriceOf(std::string_view /*productId*/) const { return {}; }
    struct Payment {
        double price;
        std::string currency;  // "EUR"
    };
    /// Returns the same price as a number with its currency, for reports, or nothing if the store can't tell.
    virtual std::optional<Payment> PaymentFor(std::string_view /*productId*/) const { return {}; }
    /// Returns whether the player would pay nothing for the first days of a subscription.
    virtual bool HasFreeTrial(std::string_view /*productId*/) const { return false; }
    /// Buys a product. `done` runs as soon as the receipt is among the player's items, or nothing was paid.
    virtual void Buy(const Text& productId, std::function<void(bool isPaid)> done);

    static std::unique_ptr<InAppStore>& Instance();
};

}  // namespace talvenor
