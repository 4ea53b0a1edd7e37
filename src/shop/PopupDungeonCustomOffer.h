#pragma once

#include <optional>

#include "shop/OfferCard.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;
class CountTimerComp;
struct ShopDungeonCustomOffer;

/// The offer for a player who has finished the dungeon: a pack with items of his choice.
class PopupDungeonCustomOffer : public UIDialog {
public:
    Ref<CountTimerComp> TextExpireTime;
    Ref<SceneObject> itemContent;

    /// Returns the card of the offer, or nothing if there is none, or if it is over or was bought.
    static std::optional<OfferCard::Offer> Current(const ClientDataPlayer& me);

    void Shown() override;

private:
    static std::optional<OfferCard::Offer> CardOf(int pack, const ShopDungeonCustomOffer& offer);
    void Setup();
};

}  // namespace talvenor
