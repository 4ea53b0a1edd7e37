#include "model/shop/ShopStores.h"

#include "engine/describe/Describe.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(PFShopDailyDealData,
         Member<&Self::itemId>(0, "0"),
         Member<&Self::quantity>(1, "1"),
         Member<&Self::gemCost>(2, "2"),
         Member<&Self::goldCost>(3, "3"),
         Member<&Self::saleOff>(4, "4"));
DESCRIBE(PFShopBarrackData,
         Member<&Self::itemId>(0, "0"),
         Member<&Self::quantity>(1, "1"),
         Member<&Self::heroCoinRequired>(2, "2"));
DESCRIBE(PFShopTournamentData,
         Member<&Self::itemId>(0, "0"),
         Member<&Self::quantity>(1, "1"),
         Member<&Self::gladiatorCoinRequired>(2, "2"));
DESCRIBE(PFShopChallengerData,
         Member<&Self::itemId>(0, "0"),
         Member<&Self::quantity>(1, "1"),
         Member<&Self::challengerCoinRequired>(2, "2"),
         Member<&Self::saleOff>(3, "3"));
DESCRIBE(PFShopClanData,
         Member<&Self::itemId>(0, "0"),
         Member<&Self::quantity>(1, "1"),
         Member<&Self::clanCoinRequired>(2, "2"),
         Member<&Self::gearRaceBonus>(3, "3"),
         Member<&Self::saleOff>(4, "4"));
DESCRIBE(ShopDailyDeal, Member<&Self::l>(0), Member<&Self::t>(1), Member<&Self::c>(2));
DESCRIBE(ShopBarrack, Member<&Self::l>(0), Member<&Self::t>(1), Member<&Self::timeNextRefresh>(2));
DESCRIBE(ShopTournament,
         Member<&Self::data>(0, "d"),
         Member<&Self::timeNextRefresh>(1, "t"),
         Member<&Self::countBuyTicket>(2, "c"));
DESCRIBE(ShopChallenger, Member<&Self::data>(0), Member<&Self::timeNextRefresh>(1));
DESCRIBE(ShopClan,
         Member<&Self::data>(0, "d"),
         Member<&Self::timeNextRefresh>(1, "t"),
         Member<&Self::countRefreshInDay>(2, "c"));

}  // namespace talvenor
