#include "Answers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Wares.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "foundation/Utils.h"
#include "model/config/ConfigDailyDeal.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/GiftPack.h"
#include "model/items/HeroGearInfo.h"
#include "model/shop/StoreKinds.h"

// The stores that sell for coins of the game. Each has new goods every day, or at once for gems.

namespace talvenor::backend {
namespace {

PFShopBarrackData ToShopSlot(const Ware& ware, PFShopBarrackData*) {
    return {ware.itemId, ware.quantity, ware.price};
}
PFShopTournamentData ToShopSlot(const Ware& ware, PFShopTournamentData*) {
    return {ware.itemId, ware.quantity, ware.price};
}
/// Returns an offer whose price is what the player pays, with the discount already taken off.
PFShopChallengerData ToShopSlot(const Ware& ware, PFShopChallengerData*) {
    const float price = (1 - ware.saleOff) * static_cast<float>(ware.price);
    return {ware.itemId, ware.quantity, RoundHalfEven(price), ware.saleOff};
}
/// Returns an offer of the clan's store. Gear has a bonus for a random race there.
PFShopClanData ToShopSlot(const Ware& ware, PFShopClanData*) {
    PFShopClanData slot{ware.itemId, ware.quantity, ware.price, nullptr, ware.saleOff};
    constexpr int kRaces = 8;
    if (GameConfigManager::configGear->GetGearByCatalogId(ware.itemId))
        slot.gearRaceBonus =
            std::make_shared<GearRaceBonus>(GearRaceBonus{ware.itemId, Random::Battle().Int(0, kRaces)});
    return slot;
}

template <StoreType Type, class Slot>
void FillSlots(const StoredPlayer&, List<std::shared_ptr<Slot>>& slots) {
    constexpr size_t kShown = 9;
    for (const Ware& ware : PickRandomWares(ToString(Type), kShown))
        slots.push_back(std::make_shared<Slot>(ToShopSlot(ware, static_cast<Slot*>(nullptr))));
}
/// Adds the daily deals, which depend on how far the player has come in the campaign.
template <StoreType Type>
void FillSlots(const StoredPlayer& player, List<std::shared_ptr<PFShopDailyDealData>>& slots) {
    const auto* row = GameConfigManager::configDailyDeal->GetConfigByStage(player.Statistic("stage"));
    if (!row) return;
    List<ShopDailyDealItemData> deals = row->listPoolItems;
    Utils::Shuffle(deals);
    constexpr size_t kFromPool = 4;
    if (deals.size() > kFromPool) deals.resize(kFromPool);
    deals.insert(deals.begin(), {row->heroEssenceData, row->rareCardData});
    deals.insert(deals.end(), row->listGears.begin(), row->listGears.end());
    for (const ShopDailyDealItemData& deal : deals)
        slots.push_back(std::make_shared<PFShopDailyDealData>(
            PFShopDailyDealData{deal.itemId, deal.quantity, deal.gem, deal.gold, deal.saleOff}));
}

template <StoreType Type>
void Restock(StoredPlayer& player, typename StoreKind<Type>::Shop shop) {
    using Kind = StoreKind<Type>;
    auto& slots = shop.*Kind::kSlots;
    slots = kEmpty;
    FillSlots<Type>(player, slots);
    Kind::SetUntil(shop, UtcTime::Tomorrow());
    player.SetSection(Kind::kEntity, shop);
    player.statistics[Kind::kStatistic] = 0;
}

template <StoreType Type>
void BeginDay(StoredPlayer& player) {
    auto shop = player.Section<typename StoreKind<Type>::Shop>(StoreKind<Type>::kEntity);
    if (int* refreshes = StoreKind<Type>::Refreshes(shop)) *refreshes = 0;
    Restock<Type>(player, shop);
}
const PeriodicUpdate newGoods("stores", DayOf, [](StoredPlayer& player) {
    BeginDay<StoreType::DAILY_DEAL>(player);
    BeginDay<StoreType::BARRACK>(player);
    BeginDay<StoreType::TOURNAMENT>(player);
    BeginDay<StoreType::CHALLENGER>(player);
    BeginDay<StoreType::CLAN>(player);
});

template <StoreType Type>
typename StoreKind<Type>::Refresh::Answer Refresh(StoredPlayer& player,
                                                  const typename StoreKind<Type>::Refresh&) {
    using Kind = StoreKind<Type>;
    auto shop = player.Section<typename Kind::Shop>(Kind::kEntity);
    Pay(player, "GE", Kind::RefreshPrice(shop));
    if (int* refreshes = Kind::Refreshes(shop)) ++*refreshes;
    Restock<Type>(player, shop);
    shop = player.Section<typename Kind::Shop>(Kind::kEntity);
    typename Kind::Refresh::Answer answer;
    answer.listItem = shop.*Kind::kSlots;
    const DateTime until = Kind::Until(shop);
    if constexpr (std::is_same_v<decltype(answer.timeRefresh), DateTime>)
        answer.timeRefresh = until;
    else
        answer.timeRefresh = UtcTime::ConvertToUnixTimestamp(until);
    return answer;
}

/// Returns the goods of an offer as a gift. A hero comes as shards. A gear with a race comes by itself,
/// because it can't lie in a stack with others.
GiftPack ToGiftPack(const StoreOffer& offer) {
    GiftPack pack;
    const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(offer.itemId);
    if (hero) {
        pack.AddItem(hero->GetHeroShardId(), GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity()));
    } else if (offer.race != ERace::None) {
        ItemInstance gear{.ItemId = offer.itemId};
        PFGear::SetRaceBonus(gear, offer.race);
        for (int i = 0; i < offer.quantity; ++i) pack.AddItemInstance(gear);
    } else {
        pack.AddItems({{offer.itemId, offer.quantity}});
    }
    return pack;
}

template <StoreType Type>
typename StoreKind<Type>::Buy::Answer Buy(StoredPlayer& player,
                                          const typename StoreKind<Type>::Buy& request) {
    using Kind = StoreKind<Type>;
    const auto shop = player.Section<typename Kind::Shop>(Kind::kEntity);
    const auto& slots = shop.*Kind::kSlots;
    const int place = request.idx;
    if (place < 0 || place >= slots.Count() || !slots[place]) throw Refusal{Kind::kUnknown};
    int& bought = player.statistics[Kind::kStatistic];
    if (bought >> place & 1) throw Refusal{Kind::kSoldOut};
    const StoreOffer offer(*slots[place], place);
    Pay(player, offer.currency, offer.price);
    bought |= 1 << place;
    if (Type == StoreType::DAILY_DEAL) player.CountAction("DAILY_DEAL");
    typename Kind::Buy::Answer answer;
    answer.giftPack = Give(player, ToGiftPack(offer));
    return answer;
}

template <StoreType... Types>
struct Counters {
    const Answers answers{Refresh<Types>..., Buy<Types>...};
};
const Counters<StoreType::DAILY_DEAL, StoreType::BARRACK, StoreType::TOURNAMENT, StoreType::CHALLENGER,
               StoreType::CLAN>
    counters;

}  // namespace
}  // namespace talvenor::backend
