#pragma once

#include <optional>

#include "shop/OfferCard.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;
class CountTimerComp;
struct ShopDungeonCustomOffer;

/// The offer for a player who comes out of the dungeon: a pack with items of his choice.
class PopupDungeonCustomOffer : public UIDialog {
public:
    Ref<CountTimerComp> TextExpireTime;
    Ref<SceneObject> itemContent;

    /// Returns the card for an offer, or nothing if the offer is over or was bought.
    static std::optional<OfferCard::Offer> CardOf(int pack, const ShopDungeonCustomOffer& offer);

    void Shown() override;

private:
    /// Returns the pack that the server has offered, or nothing if there is none any more.
    std::optional<OfferCard::Offer> Current() const;
    void Setup();
};

}  // namespace talvenor
