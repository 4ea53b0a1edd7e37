#pragma once

#include <optional>
#include <vector>

#include "shop/OfferCard.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;

/// All offers that have come to the player and still run: for what he has reached, after the dungeon, and for
/// coming back. Each leads to its own dialog.
class PopupOffers : public UIDialog {
public:
    Ref<SceneObject> pnlContent;

    /// Of the last one; none when there is no offer.
    static std::optional<DateTime> End(const ClientDataPlayer& me);

    void Shown() override;
    void Hidden() override;

private:
    static std::vector<OfferCard::Offer> Running(const ClientDataPlayer& me);
    void Refresh();
};

}  // namespace talvenor
