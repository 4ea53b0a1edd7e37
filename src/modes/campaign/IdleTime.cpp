#include "modes/campaign/IdleTime.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(IdleTime, Member<&IdleTime::MaxCumulativeHours>(0), Member<&IdleTime::lastCollect>(1),
         Member<&IdleTime::Gold>(2), Member<&IdleTime::HeroExp>(3), Member<&IdleTime::AccountExp>(4),
         Member<&IdleTime::HeroEssence>(5), Member<&IdleTime::RandomCommonItem>(6),
         Member<&IdleTime::RandomRareItem>(7), Member<&IdleTime::RandomEpicItem>(8),
         Member<&IdleTime::RandomLegendaryItem>(9), Member<&IdleTime::RandomUltimateItem>(10),
         Member<&IdleTime::nextTimeAds>(11), Member<&IdleTime::RandomImmortalItem>(12),
         Member<&IdleTime::BlessingEssence>(13), Member<&IdleTime::StoneT1>(14),
         Member<&IdleTime::DBVersion>(15), Member<&IdleTime::Artifact>(16));
DESCRIBE(FastReward, Member<&FastReward::LastClaimAt>(0), Member<&FastReward::CurrentIndex>(1),
         Member<&FastReward::MaxDailyClaim>(2), Member<&FastReward::ForwardMintutes>(3),
         Member<&FastReward::CountClaim>(4));
DESCRIBE(BootCampInfo, Member<&BootCampInfo::bootCampVersion>(0, "0"),
         Member<&BootCampInfo::expiredBootCampAt>(1, "1"));

}  // namespace talvenor
