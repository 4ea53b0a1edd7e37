#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// Features whose requirements are in ConfigFeatureUnlock.
ENUM(GameFeature, int, None, Store, DailyShop, Fortress, X2Speed, Guild, Arena, FastReward, Tournament, Tower,
     Resonate, Bounty, AutoFillBounty, HallOfFame, TowerRace, GrandSummon, Clan, DungeonHardMode, Mercenary,
     Matrix, Artifact, InvestmentPack2, InvestmentPack3, DesireSummon, ElderTree, TrailAscension,
     HeroesOfTheDay, QuickAssignFriendExplore, CastleLord, TrialHero)

}  // namespace talvenor
