#include "heroes/team_setup/BattleHeroInfo.h"

#include "engine/describe/Describe.h"
#include "items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(BattleHeroInfo, Member<&BattleHeroInfo::idx>(0, "0"), Member<&BattleHeroInfo::id>(1, "1"),
         Member<&BattleHeroInfo::instanceId>(2, "2"), Member<&BattleHeroInfo::level>(3, "3"),
         Member<&BattleHeroInfo::tier>(4, "4"), Member<&BattleHeroInfo::division>(5, "5"),
         Member<&BattleHeroInfo::listGearEquipped>(6, "6"), Member<&BattleHeroInfo::hpPercent>(7, "7"),
         Member<&BattleHeroInfo::mana>(8, "8"), Member<&BattleHeroInfo::status>(9, "9"),
         Member<&BattleHeroInfo::levelStrengthen>(10, "10"),
         Member<&BattleHeroInfo::damageBoostPercent>(11, "11"),
         Member<&BattleHeroInfo::signatureLevel>(12, "12"), Member<&BattleHeroInfo::levelTree>(13, "13"),
         Member<&BattleHeroInfo::skinId>(14, "14"));

}  // namespace talvenor
