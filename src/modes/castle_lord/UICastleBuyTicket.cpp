/*
 * Lets the player pick a number of ticket bundles and buy them with gems. Opening the panel and
 * changing the amount both go through OnClickedChangedBuyAmount, which keeps the number in range
 * and redraws it with its price. A successful purchase is announced by a message before the panel
 * closes.
 */
#include "modes/castle_lord/UICastleBuyTicket.h"

#include <algorithm>
#include <limits>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigSingleValue.h"
#include "model/modes/CastleLordInfo.h"
#include "model/net/messages/CastleLordMessages.h"
#include "model/rules/GameFormula.h"
#include "modes/ModeSignals.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(UICastleBuyTicket, Extends<CastlePanel>(), MEMBERS(txtQuantityToBuy, txt_ticket_owned),
         Member<&Self::btnPurchase, &Self::OnClickedPurchaseTicket>(), Operation<&Self::OnClickedLess>(),
         Operation<&Self::OnClickedMore>());

static int TimesBought() {
    const auto info = Me().Data.KeyCastleLord.castleLordInfo;
    return info ? info->timeBuyTicket : 0;
}

int UICastleBuyTicket::Price() const {
    // Without a configured price the largest int is used, so that a missing entry doesn't make
    // tickets free.
    const int first = ConfigSingleValue::GetIntValue(ConfigSingleValueName::CASTLE_LORD_TICKET_BUNDLE,
                                                     std::numeric_limits<int>::max());
    return GameFormula::GetGemCostCastleBundle(first, TimesBought(), countTicketToBuy_);
}

void UICastleBuyTicket::OnEnabled() {
    txt_ticket_owned->SetText(Translate("UI_NAMED", Translate("UI_QUANTITY"), Me().GetTotalCastleTicket()));
    // A step of 0 changes nothing by itself, but brings the amount into range and draws it.
    OnClickedChangedBuyAmount(0);
}

void UICastleBuyTicket::OnClickedChangedBuyAmount(int step) {
    // If kMax were 10 and 7 were bought, 1 to 3 could be chosen. At the limit the upper bound
    // stays 1, since std::clamp needs bounds in order; the purchase then refuses that 1.
    countTicketToBuy_ = std::clamp(countTicketToBuy_ + step, 1, std::max(kMax - TimesBought(), 1));
    txtQuantityToBuy->SetText(std::to_string(countTicketToBuy_));
    PriceTag::Show(*btnPurchase, "GE", Price());
}

void UICastleBuyTicket::OnClickedPurchaseTicket() {
    if (TimesBought() + countTicketToBuy_ > kMax) return ShowFloatingText("UI_EXCEED_TIME_BUY_TICKET");
    if (Me().Currency.Gem < Price()) return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    claim_.Send(CastleLordBuyTicketRequest{.bundleQuantity = countTicketToBuy_}, [this] {
        Messages::Send(MessageType::OnBuyTicketCastleSuccess);
        Close();
    });
}

}  // namespace talvenor
