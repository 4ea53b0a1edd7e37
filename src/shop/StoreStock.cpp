#include "shop/StoreStock.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "data/Me.h"
#include "engine/values/FindBy.h"
#include "model/shop/StoreKinds.h"
#include "net/api/RequestSender.h"
#include "platform/GameAnalytic.h"

namespace talvenor {
namespace {

template <StoreType Type>
StoreStock Read(const ClientDataPlayer& me) {
    using Kind = StoreKind<Type>;
    const auto& shop = me.Data.KeyShop.*Kind::kShop;
    if (!shop) return {};
    StoreStock stock{.bought = me.Statistic.*Kind::kBought,
                     .until = Kind::Until(*shop),
                     .refreshPrice = Kind::RefreshPrice(*shop)};
    const auto& slots = (*shop).*Kind::kSlots;
    for (int i = 0; i < slots.Count(); ++i)
        stock.offers.push_back(slots[i] ? StoreOffer(*slots[i], i) : StoreOffer());
    return stock;
}

DateTime TimeOf(DateTime time) { return time; }
DateTime TimeOf(int64_t unixSeconds) {
    return UtcTime::ConvertFromUnixTimestamp(static_cast<double>(unixSeconds));
}

/// Stores the new stock if the answer contains it. Most servers have already sent it with the player's data.
template <StoreType Type, class Answer>
void Take(const Answer& answer, ClientDataPlayer& me) {
    using Kind = StoreKind<Type>;
    const auto& shop = me.Data.KeyShop.*Kind::kShop;
    if (!shop || answer.listItem.empty()) return;
    (*shop).*Kind::kSlots = answer.listItem;
    Kind::SetUntil(*shop, TimeOf(answer.timeRefresh));
    me.Statistic.*Kind::kBought = 0;
}

/// Returns the number of refreshes today, or null if the store's price doesn't depend on it.
template <StoreType Type>
int* RefreshesOf(const ClientDataPlayer& me) {
    const auto& shop = me.Data.KeyShop.*StoreKind<Type>::kShop;
    return shop ? StoreKind<Type>::Refreshes(*shop) : nullptr;
}

template <StoreType Type>
void Ask(std::function<void()> done) {
    static RequestSender ask;  // static, because the answer may come after the store was closed
    using Question = typename StoreKind<Type>::Refresh;
    const int price = StoreStock::Of(Type).refreshPrice;
    const int* before = RefreshesOf<Type>(Me());
    ask.Send(Question{},
             [done, price, refreshes = before ? *before + 1 : 0](typename Question::Answer& answer) {
                 Take<Type>(answer, *PlayerMe());
                 if (int* count = RefreshesOf<Type>(*PlayerMe())) *count = refreshes;
                 const char* what = StoreKind<Type>::kRefreshed;
                 GameAnalytic::SpendVirtualCurrency(what, price, what);
                 done();
             });
}

struct Store {
    StoreType type;
    StoreStock (*read)(const ClientDataPlayer&);
    void (*ask)(std::function<void()>);
};
template <StoreType Type>
constexpr Store kStore{Type, &Read<Type>, &Ask<Type>};
constexpr Store kStores[] = {kStore<StoreType::DAILY_DEAL>, kStore<StoreType::BARRACK>,
                             kStore<StoreType::TOURNAMENT>, kStore<StoreType::CHALLENGER>,
                             kStore<StoreType::CLAN>};

const Store* Find(StoreType type) { return FindBy(kStores, &Store::type, type); }

}  // namespace

int StoreStock::Best() const {
    const auto value = [](const StoreOffer& offer) {
        // Gems are worth more than gold.
        return std::tuple(offer.saleOff, offer.currency == "GE", offer.price);
    };
    return static_cast<int>(std::ranges::max_element(offers, {}, value) - offers.begin());
}

StoreStock StoreStock::Of(StoreType type) {
    const Store* store = Find(type);
    return store ? store->read(Me()) : StoreStock();
}

void StoreStock::Refresh(StoreType type, std::function<void()> done) {
    if (const Store* store = Find(type)) store->ask(std::move(done));
}

}  // namespace talvenor
