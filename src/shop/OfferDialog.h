#pragma once

#include <memory>
#include <optional>

#include "shop/OfferCard.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;
struct ShopPersonalOffer;

/// One pack that is there for a while, and comes to the player by itself. PopupOffers shows the same packs.
class OfferDialog : public DialogWith<std::shared_ptr<ShopPersonalOffer>> {
public:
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

/// For what the player has just reached.
class PopupPersonalOffer final : public OfferDialog {
public:
    static std::optional<OfferCard::Offer> CardOf(const ShopPersonalOffer& offer);

    void Shown() override;
};

/// For coming back, by what the player is used to spend.
class PopupLoginPackOffer final : public OfferDialog {
public:
    static std::optional<OfferCard::Offer> CardOf(const ClientDataPlayer& me);

    void Shown() override;
    /// The server hears that it was seen, and may show it again another day.
    void Hidden() override;
    /// Its time is over, and nobody has looked.
    static void OnTimeOver();

private:
    bool isSeen_ = false;
};

}  // namespace talvenor
