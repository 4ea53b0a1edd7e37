#include "data/PlayerNotice.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PlayerNotice, Member<&Self::tickDefeatedArena>(), Member<&Self::tickBountyViewed>(),
         Member<&Self::tickDefeatedTournament>(), Member<&Self::tickEventX2Bounty>(),
         Member<&Self::tickEventX2AFK>(), Member<&Self::tickEventDailyDungeon>(),
         Member<&Self::tickEventTreasureHunter>(), Member<&Self::tickEventHalloween>(),
         Member<&Self::tickEventCollectKey>(), Member<&Self::tickEventTrialAscension>(),
         Member<&Self::tickEventClanGift>(), Member<&Self::dateTimeNewGift>(),
         Member<&Self::tickEventCustomBundle>(), Member<&Self::tickEventLostTreasure>(),
         Member<&Self::tickEventTutorialLostTreasure>(), Member<&Self::tickEventMatrix>(),
         Member<&Self::tickClanBossKoL>(), Member<&Self::tickHeroGrowthCustom>(),
         Member<&Self::tickHeroGrowthPack>(), Member<&Self::campaignFirstLose>(),
         Member<&Self::towerFirstLose>(), Member<&Self::arenaFirstLose>(), Member<&Self::firstPurchase>(),
         Member<&Self::tickClanWarHOF>(), Member<&Self::tickClanWarPhaseChanged>(),
         Member<&Self::tickTrialHero>(), Member<&Self::tickWorldBoss>());

}  // namespace talvenor
