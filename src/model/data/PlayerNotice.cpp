#include "model/data/PlayerNotice.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PlayerNotice, Member<&Self::tickDefeatedArena>("a"), Member<&Self::tickBountyViewed>("b"),
         Member<&Self::tickDefeatedTournament>("t"), Member<&Self::tickEventX2Bounty>("eb"),
         Member<&Self::tickEventX2AFK>("ex2"), Member<&Self::tickEventDailyDungeon>("ed"),
         Member<&Self::tickEventTreasureHunter>("et"), Member<&Self::tickEventHalloween>("eh"),
         Member<&Self::tickEventCollectKey>("eck"), Member<&Self::tickEventTrialAscension>("ets"),
         Member<&Self::tickEventClanGift>("ecg"), Member<&Self::dateTimeNewGift>("eng"),
         Member<&Self::tickEventCustomBundle>("ecb"), Member<&Self::tickEventLostTreasure>("elt"),
         Member<&Self::tickEventTutorialLostTreasure>("ett"), Member<&Self::tickEventMatrix>("em"),
         Member<&Self::tickClanBossKoL>("k"), Member<&Self::tickHeroGrowthCustom>("hc"),
         Member<&Self::tickHeroGrowthPack>("hg"), Member<&Self::campaignFirstLose>("0"),
         Member<&Self::towerFirstLose>("1"), Member<&Self::arenaFirstLose>("2"), Member<&Self::firstPurchase>("3"),
         Member<&Self::tickClanWarHOF>("cwhof"), Member<&Self::tickClanWarPhaseChanged>("cwp"),
         Member<&Self::tickTrialHero>("th"), Member<&Self::tickWorldBoss>("wb"),
         Member<&Self::tickEvents>("ev"));

}  // namespace talvenor
