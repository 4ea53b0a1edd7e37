/*
 * Turns the deal records of six stores into StoreOffer, one common form with store, place, item,
 * quantity, price and currency code. Each constructor picks its store's price and currency and
 * delegates to MakeOffer; saleOff and race, which MakeOffer doesn't take, are set afterwards in
 * the constructor's body.
 */
#include "model/shop/StoreOffer.h"

#include "engine/math/Numbers.h"
#include "model/items/GameShareUtils.h"
#include "model/items/HeroGearInfo.h"
#include "model/modes/DungeonMode.h"
#include "model/shop/ShopStores.h"

namespace talvenor {
namespace {

// Rounds to a whole price, with halves going to the even number: 5 at 0.5 gives 2.5 and so 2. A
// saleOff of 0 or less returns the price as it is, without the detour through float.
int ApplyDiscount(int price, float saleOff) {
    return saleOff > 0 ? RoundHalfEven((1 - saleOff) * static_cast<float>(price)) : price;
}

StoreOffer MakeOffer(StoreType store, int idx, const Text& itemId, int quantity, int price,
                     const char* currency) {
    StoreOffer offer;
    offer.store = store, offer.idx = idx, offer.itemId = itemId;
    offer.quantity = quantity, offer.price = price, offer.currency = currency;
    return offer;
}

}  // namespace

// Gold goes first: gemCost counts only if goldCost isn't above 0. The price and the currency code
// test the same condition and must change together.
StoreOffer::StoreOffer(const PFShopDailyDealData& deal, int place)
    : StoreOffer(MakeOffer(StoreType::DAILY_DEAL, place, deal.itemId, deal.quantity,
                           ApplyDiscount(deal.goldCost > 0 ? deal.goldCost : deal.gemCost, deal.saleOff),
                           deal.goldCost > 0 ? "GO" : "GE")) {
    saleOff = deal.saleOff;
}
StoreOffer::StoreOffer(const PFShopBarrackData& deal, int place)
    : StoreOffer(
          MakeOffer(StoreType::BARRACK, place, deal.itemId, deal.quantity, deal.heroCoinRequired, "HC")) {}
StoreOffer::StoreOffer(const PFShopTournamentData& deal, int place)
    : StoreOffer(MakeOffer(StoreType::TOURNAMENT, place, deal.itemId, deal.quantity,
                           deal.gladiatorCoinRequired, "GC")) {}
StoreOffer::StoreOffer(const PFShopChallengerData& deal, int place)
    : StoreOffer(MakeOffer(StoreType::CHALLENGER, place, deal.itemId, deal.quantity,
                           deal.challengerCoinRequired, "CC")) {
    saleOff = deal.saleOff;
}
StoreOffer::StoreOffer(const PFShopClanData& deal, int place)
    : StoreOffer(MakeOffer(StoreType::CLAN, place, deal.itemId, deal.quantity,
                           ApplyDiscount(deal.clanCoinRequired, deal.saleOff), "GP")) {
    saleOff = deal.saleOff;
    // Without a gearRaceBonus, race keeps its default value.
    if (deal.gearRaceBonus) race = GameShareUtils::GetRaceByIndex(deal.gearRaceBonus->raceBonus);
}
StoreOffer::StoreOffer(const PFShopDungeonNode& deal, int place)
    : StoreOffer(MakeOffer(StoreType::DUNGEON, place, deal.itemId, deal.quantity,
                           ApplyDiscount(deal.gemCost, deal.saleOff), "GE")) {
    saleOff = deal.saleOff;
}

}  // namespace talvenor
