#pragma once

#include <memory>
#include <optional>

#include "shop/OfferCard.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;
struct ShopPersonalOffer;

/// A dialog that opens by itself and offers one pack for a limited time. PopupOffers shows the same packs.
class OfferDialog : public DialogWith<std::shared_ptr<ShopPersonalOffer>> {
public:
    Ref<Image> imgIcon;
    Ref<Label> TxtTitle, TextCon, TextBonus;
    Ref<ItemGrid> RewardView;
    Ref<CountTimerComp> TextExpireTime;
    Ref<Button> btnBuy;

    void OnButtonBuyClick();

protected:
    void Show(const std::optional<OfferCard::Offer>& offer);

private:
    void Leave() { CloseDialog(); }

    std::function<void()> buy_;
};

/// Offers a pack for what the player has just reached.
class PopupPersonalOffer final : public OfferDialog {
public:
    static std::optional<OfferCard::Offer> CardOf(const ShopPersonalOffer& offer);

    void Shown() override;
};

/// Offers a pack at login. It depends on how much money the player has spent so far.
class PopupLoginPackOffer final : public OfferDialog {
public:
    static std::optional<OfferCard::Offer> CardOf(const ClientDataPlayer& me);

    void Shown() override;
    /// Tells the server that the player has seen the offer, so that it doesn't open again today.
    void Hidden() override;
    /// Tells the server the same if this is the offer that ended at `end`.
    static void OnTimeOver(DateTime end);

private:
    bool isSeen_ = false;
};

}  // namespace talvenor
