#include "model/modes/IdleTime.h"

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(IdleTime,
         Member<&Self::MaxCumulativeHours>(0),
         Member<&Self::lastCollect>(1),
         Member<&Self::Gold>(2),
         Member<&Self::HeroExp>(3),
         Member<&Self::AccountExp>(4),
         Member<&Self::HeroEssence>(5),
         Member<&Self::RandomCommonItem>(6),
         Member<&Self::RandomRareItem>(7),
         Member<&Self::RandomEpicItem>(8),
         Member<&Self::RandomLegendaryItem>(9),
         Member<&Self::RandomUltimateItem>(10),
         Member<&Self::nextTimeAds>(11),
         Member<&Self::RandomImmortalItem>(12),
         Member<&Self::BlessingEssence>(13),
         Member<&Self::StoneT1>(14),
         Member<&Self::DBVersion>(15),
         Member<&Self::Artifact>(16));
DESCRIBE(FastReward,
         Member<&Self::LastClaimAt>(0),
         Member<&Self::CurrentIndex>(1),
         Member<&Self::MaxDailyClaim>(2),
         Member<&Self::ForwardMintutes>(3),
         Member<&Self::CountClaim>(4));
DESCRIBE(BootCampInfo, Member<&Self::bootCampVersion>(0, "0"), Member<&Self::expiredBootCampAt>(1, "1"));

bool BootCampInfo::IsOpen(int day) const {
    const DateTime now = UtcTime::Now();
    return now < expiredBootCampAt && now > OpensAt(day);
}

}  // namespace talvenor
