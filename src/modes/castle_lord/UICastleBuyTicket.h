#pragma once

#include "items/Claim.h"
#include "modes/castle_lord/CastlePanel.h"

namespace talvenor {

class Button;
class Label;

/// Sells up to `kMax` siege tickets. Each costs more than the one before.
class UICastleBuyTicket : public CastlePanel {
public:
    static constexpr int kMax = 5;

    Ref<Label> txtQuantityToBuy, txt_ticket_owned;
    Ref<Button> btnPurchase;

    void OnClickedLess() { OnClickedChangedBuyAmount(-1); }
    void OnClickedMore() { OnClickedChangedBuyAmount(1); }
    void OnClickedPurchaseTicket();

    void OnEnabled() override;

private:
    void OnClickedChangedBuyAmount(int step);
    int Price() const;

    int countTicketToBuy_ = 1;
    Claim claim_{this};
};

}  // namespace talvenor
