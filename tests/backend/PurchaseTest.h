#pragma once

#include <nlohmann/json.hpp>

#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/ui/Image.h"
#include "net/accounts/PlayFabClient.h"
#include "shop/OfferCard.h"
#include "shop/Purchase.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor::backend {

/// A player who pays for products and claims them.
struct PurchaseTest : OwnItemsTest {
    /// Returns what a card of the merchant shows beside its contents, such as
    /// "Weekly Pack - Left: 1 - 4.99$". Adds "off" if its button is off, "grey" if a tap only says what is
    /// missing, and "new" if it has a red dot.
    static std::string Read(const OfferCard& card) {
        std::string text = Plain(card.txtTitle);
        if (card.badge && card.badge->IsActive()) text += " " + Plain(card.txtBadge);
        if (card.txtNote && card.txtNote->Owner().IsActive()) text += " - " + Plain(card.txtNote);
        if (card.txtOldPrice && card.txtOldPrice->Owner().IsActive())
            text += " - instead of " + Plain(card.txtOldPrice);
        if (!card.btnBuy->Owner().IsActive()) return text;
        text += " - " + Caption(card.btnBuy);
        if (!card.btnBuy->IsInteractable())
            text += " off";
        else if (card.btnBuy->Owner().Get<Image>()->GetMaterial())
            text += " grey";
        return text + (card.Notify->IsActive() ? " new" : "");
    }
    /// Returns a line for each card in a section of the merchant.
    static std::string Read(const OfferSection& section) {
        std::string cards;
        for (const Ref<OfferCard>& card : section.SlotContainer->GetAllInChildren<OfferCard>())
            cards += Read(*card) + "\n";
        return cards;
    }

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
