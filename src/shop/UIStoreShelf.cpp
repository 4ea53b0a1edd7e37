#include "shop/UIStoreShelf.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "net/accounts/GlobalTimer.h"
#include "shop/ShopSignals.h"
#include "shop/StoreSlot.h"
#include "shop/StoreStock.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/OwnedCurrency.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {
DESCRIBE(UIStoreShelf, MEMBERS(coins, gems, txt_refresh), Member<&Self::content>().Rows<StoreSlot>(),
         Member<&Self::btnRefresh, &Self::OnClickedRefresh>());

void UIStoreShelf::OnEnabled() {
    Messages::ListenWhileShown<&UIStoreShelf::RefreshSoon>(
        MessageType::OnPurchasedItemDailyDealSuccess, MessageType::OnPurchasedItemBarrackSuccess,
        MessageType::OnPurchasedItemTournamentSuccess, MessageType::OnPurchasedItemChallengerSuccess,
        MessageType::OnPurchasedItemClanStoreSuccess, this);
    RefreshSoon();
}

void UIStoreShelf::Show(StoreType store) {
    store_ = store;
    Refresh();
}

void UIStoreShelf::RefreshSoon() {
    AfterUnscaled(0, Visit(), [this] { Refresh(); });
}

void UIStoreShelf::Refresh() {
    const StoreStock stock = StoreStock::Of(store_);
    coins->Owner().SetActive(false);  // it updates its picture when it is shown again
    coins->code =
        stock.offers.empty() || store_ == StoreType::DAILY_DEAL ? Text("GO") : stock.offers.front().currency;
    coins->Owner().SetActive(true);
    Rows(content, stock.offers.size(), [&](int i, StoreSlot& slot) {
        slot.LoadUI(stock.offers[i], stock.IsBought(i));
        slot.Best->SetActive(i == stock.Best() && !stock.IsBought(i));
    });
    const TimeSpan left = stock.until - GlobalTimer::timeServer();  // this device's clock may be wrong
    txt_refresh->InitRenewal(
        UtcTime::Now() + left, [this] { Refresh(); }, "UI_REFRESH_IN");
    PriceTag::Show(*btnRefresh, "GE", stock.refreshPrice);
}

void UIStoreShelf::OnClickedRefresh() {
    const int price = StoreStock::Of(store_).refreshPrice;
    ConfirmPrice("UI_SPEND_GEMS_REFRESH", "GE", price, Visit(), [this, visit = Visit(), price] {
        if (Me().Currency.Gem < price) return ShowFloatingText("UI_NOT_ENOUGH_GEM");
        StoreStock::Refresh(store_, [this, visit] {
            if (visit) RefreshSoon();
        });
    });
}

}  // namespace talvenor
