#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a quest counts.
ENUM(QuestActionID, int, None, EnhanceGear, LevelUpHero, CollectAfkReward, StartCampaign, SendFriendPoint,
     UseFastReward, RecruitHero, StartTownMadness, StartGuildBoss, StartArena, CompleteFirstFloorChallenge,
     CompleteThirdFloorChallenge, BuyItemInCollector, BuyItemInDailyDeal, VictoryArena, BuyItemInGuildStore,
     CompleteBountyHunter, Achievement)

/// What a quest of the action Achievement counts.
ENUM(AchievementID, int, None, CompleteStage, CompleteChapter, AccountLevel, MaxHeroLevel, RecruitHero,
     AfkGold, MaxMadnessTowerFloor, WinArena, PeakArenaPoint, FirstFloorOfChallenger, SecondFloorOfChallenger,
     ThirdFloorOfChallenger, CreateAccount, Discord, Instagram, Twitter, YouTube, Reddit, Facebook,
     SendFriendPoint, AcquireDailyQuestPoint, ShareHeroFb, FightGuildBoss, EnhanceGear, BattleOnArena,
     CompleteBountyHunter, WinBattleInChallenger, UseFastReward, RetireCommonHero, RecruitEpicAboveHero,
     PurchaseDailyDeal, CrystalPalaceMinLevel, AscendHero, ResonateCrystalHero, ResonateCrystalOpenedSlots,
     MaxAllRaceTowerFloor, MaxRaceBeastTowerFloor, MaxRaceElfTowerFloor, MaxRaceGoblinTowerFloor,
     MaxRaceHumanTowerFloor, MaxRaceUndeadTowerFloor)

}  // namespace talvenor
