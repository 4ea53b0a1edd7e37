#include "shop/ShopStores.h"

#include "engine/describe/Describe.h"
#include "items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(PFShopDailyDealData, Member<&PFShopDailyDealData::itemId>(0, "0"),
         Member<&PFShopDailyDealData::quantity>(1, "1"), Member<&PFShopDailyDealData::gemCost>(2, "2"),
         Member<&PFShopDailyDealData::goldCost>(3, "3"), Member<&PFShopDailyDealData::saleOff>(4, "4"));
DESCRIBE(PFShopBarrackData, Member<&PFShopBarrackData::itemId>(0, "0"),
         Member<&PFShopBarrackData::quantity>(1, "1"), Member<&PFShopBarrackData::heroCoinRequired>(2, "2"));
DESCRIBE(PFShopTournamentData, Member<&PFShopTournamentData::itemId>(0, "0"),
         Member<&PFShopTournamentData::quantity>(1, "1"),
         Member<&PFShopTournamentData::gladiatorCoinRequired>(2, "2"));
DESCRIBE(PFShopChallengerData, Member<&PFShopChallengerData::itemId>(0, "0"),
         Member<&PFShopChallengerData::quantity>(1, "1"),
         Member<&PFShopChallengerData::challengerCoinRequired>(2, "2"),
         Member<&PFShopChallengerData::saleOff>(3, "3"));
DESCRIBE(PFShopClanData, Member<&PFShopClanData::itemId>(0, "0"), Member<&PFShopClanData::quantity>(1, "1"),
         Member<&PFShopClanData::clanCoinRequired>(2, "2"), Member<&PFShopClanData::gearRaceBonus>(3, "3"),
         Member<&PFShopClanData::saleOff>(4, "4"));
DESCRIBE(ShopDailyDeal, Member<&ShopDailyDeal::l>(0), Member<&ShopDailyDeal::t>(1),
         Member<&ShopDailyDeal::c>(2));
DESCRIBE(ShopBarrack, Member<&ShopBarrack::l>(0), Member<&ShopBarrack::t>(1),
         Member<&ShopBarrack::timeNextRefresh>(2));
DESCRIBE(ShopTournament, Member<&ShopTournament::data>(0, "d"),
         Member<&ShopTournament::timeNextRefresh>(1, "t"), Member<&ShopTournament::countBuyTicket>(2, "c"));
DESCRIBE(ShopChallenger, Member<&ShopChallenger::data>(0), Member<&ShopChallenger::timeNextRefresh>(1));
DESCRIBE(ShopClan, Member<&ShopClan::data>(0, "d"), Member<&ShopClan::timeNextRefresh>(1, "t"),
         Member<&ShopClan::countRefreshInDay>(2, "c"));

}  // namespace talvenor
