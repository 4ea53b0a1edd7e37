#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// The names of all dialogs. A dialog's component, its file in content/handmade/Dialogs, or both have the
/// same name. If there is neither, the game doesn't have that dialog.
ENUM(UIDialogName, int, None = 0, ResultDialog, PopupChessInfo, PopupLeaderboard, PopupChangeName,
     PopupSetting, PopupLogin, PopupSelectAccount, PopupOpenChest, PopupMail_old, PopupChooseArena,
     PopupMainMenuSettings, PopupProfile, PopupLanguageSetting, PopupBuyItemConfirm, PopupKingInfo,
     PopupRateGame, PopupUserBanned, PopupLevelUp_old, PopupRankUp, PopupRankDown, PopupQuest, PopupNews,
     PopupWebView, PopupStatistics, PopupBattleLog, PopupPlayWithFriend, PopupLeaguesReward,
     PopupChangeAvatar, Credits, PopupSubscription, PopupSubscriptionRenew, PopupSocialsReward,
     PopupReward_old, PopupReportCheater, PopupContinue, PopupDailyTournamentHelp, PopupDailyTournament,
     PopupBattlePassHelp, PopupBuyBattlePass, PopupBattlePass, PopupLineUpSuggestion, PopupInviteFriend,
     PopupPersonalOffer, PopupChessInfoInGame, PopupStore, PopupMerchant, PopupHeroInfo, PopupGearEquip,
     PopupHeroStats, PopupItemInfo, PopupGearInfo, PopupNotice, PopupReward, PopupInformation,
     PopupFastRewards, PopupCollectIdleReward, PopupBag, PopupMail, PopupResult, PopupLevelUp,
     PopupMailContent, PopupLinkSwitchAccount, PopupSetupTeam, PopupBattleStatistics, PopupSummonHero,
     PopupSkillInfo, PopupGearEnhance, PopupHeroStatsUp, PopupNewHero, PopupArenaReward, PopupFeatureLocked,
     PopupClaimRedemptionCode, PopupEvents, PopupNewComerLogin, PopupDailyLogin, PopupHeroStory,
     PopupBuffRace, PopupNodeInfo, PopupArena, PopupSynergyInfo, PopupResetLvlHero, PopupHallOfFame,
     PopupCommunity, PopupChangeServer, PopupHeroLvlUpConfirm, PopupSwitchRace, PopupChoiceCard,
     PopupGemPackInfo, PopupVipInfo, PopupVipLevelUp, PopupTournament, PopupReviewPurchase, PopupDungeon,
     PopupAdvanceBattle, PopupRune, PopupHeroList, PopupChoiceItemStore, PopupRecruitHero, PopupChooseRune,
     PopupAdventureCompleted, PopupResonate, PopupSelectHero, PopupQuestBootCamp, PopupBountyHunter,
     PopupForceUpdate, PopupFirstPurchase, PopupAdsFreePack, PopupMaintenance, PopupShareFB, PopupTowerRace,
     PopupApproveFriend, PopupPurchaseHeroicPass, PopupEventAFK, PopupEventBounty, PopupClanInfo,
     PopupChangeClanBadge, PopupFriendProgress, PopupClanMember, PopupClanApplication, PopupGrandSummon,
     PopupGearResetRace, PopupColosseum, PopupEventDungeon, PopupClanSettings, PopupClanCheckIn,
     PopupChoiceItem, PopupClanLog, PopupClanCreate, PopupClanHunting, PopupClanHuntingLog,
     PopupGearStrengthen, PopupGearStrengthenUp, PopupEventLostSigils, PopupDailyChallenge,
     PopupChooseDungeonDifficulty, PopupDungeonTreasureHunt, PopupMercenary, PopupMercenaryApplicant,
     PopupMercenaryLoan, PopupChapterReward, PopupEventTreasureHunter, PopupArtifactInfo, PopupArtifactEquip,
     PopupChangeSubFormationName, PopupArtifactEnhance, PopupArtifactEnhanceUp, PopupMatrixGame,
     PopupAdvanceBattleMatrix, PopupFreeGem, PopupMatrixAdvanceBattle, PopupMatrixInteractTile,
     PopupGemGenerator, PopupMatrixStageInfo, PopupArtifactChange, PopupArtifactHeroList,
     PopupEventRiseOfEmpire, PopupEventHalloween, PopupReferFriend, PopupEventCollectKey, PopupEventMatrix,
     PopupHeroChoice, PopupEventLogin, PopupRateHero, PopupComebackLogin, PopupTestHero, PopupGrandTournament,
     PopupEventBlackFriday, PopupSignatureInfo, PopupSignatureEnhance, PopupSignatureResult,
     PopupSignatureActivate, PopupGTBattleLog, PopupElderTree, PopupEventComeback, PopupWorldMap,
     PopupChapterInfo, PopupTrailAscension, PopupClanGiftReward, PopupEventClanGift, PopupConfirmReward,
     PopupEventLunar, PopupEventLunarBoss, PopupSelectItem, PopupEventCustomBundle, PopupWishlistInfo,
     PopupEventLostTreasure, PopupHeroGrowthChoice, PopupClanWar, PopupClanWarExchangeItem, PopupCastleInfo,
     PopupCastleLordInfo, PopupWheelOfFortune, PopupDungeonCustomOffer = 200, PopupLoginPackOffer,
     PopupFriendExploreReward, PopupFriendExploreBossList, PopupFriendExploreBossInfo,
     PopupFriendExploreBossApproach, PopupCastleItemInfo, PopupCastleStore, PopupInfo, PopupEventNagaBoss,
     PopupTrialHero = 250, PopupEventWorldBossInfo, PopupEventWorldBossReward, PopupTheCollector,
     PopupLuckyWheelAds, PopupMerchantNew, PopupOffers, PopupSKinPackInfo, PopupSkinOffer, PopupEventExchange)

}  // namespace talvenor
