#pragma once

#include "OwnItemsTest.h"
#include "data/Me.h"
#include "net/accounts/PlayFabClient.h"
#include "shop/Purchase.h"

namespace talvenor::backend {

/// A player who pays for products and claims them.
struct PurchaseTest : OwnItemsTest {
    void Pay(const Text& product) {
        bool isDone = false;
        PlayFabClient::Ask("ConfirmPurchase", {{"ProductId", std::string(product)}},
                           [&](const auto&, const PlayFabError& error) { isDone = !error; });
        ASSERT_TRUE(Wait([&] { return isDone; })) << product;
    }
    /// Claims a product, and returns its reward; null if the server refuses.
    std::shared_ptr<GiftPack> Claim(const Text& product) {
        bool isDone = false;
        std::shared_ptr<GiftPack> got;
        EXPECT_TRUE(Purchase::Claim(product, Me(), [&](const auto& reward) { got = reward, isDone = true; }));
        EXPECT_TRUE(Wait([&] { return isDone; })) << product;
        return got;
    }
};

}  // namespace talvenor::backend
