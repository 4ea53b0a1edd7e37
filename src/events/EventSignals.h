#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

enum class UIDialogName : int;

/// Signals about events and the lucky wheel.
namespace MessageType {

// Opens a dialog, or closes it if the bool is false.
constexpr Signal<UIDialogName, bool> OnOpenClosePopupInBattleTab{"OnOpenClosePopupInBattleTab"};
constexpr Signal<> OnClosePopupSubEvent{"OnCloseSubPopupEvent"};
constexpr Signal<> OnClaimRewardInEventTab{"OnClaimRewardInEventTab"};
constexpr Signal<> OnClaimNewComerLoginSuccess{"OnClaimNewComerLoginSuccess"};
constexpr Signal<> OnReadEventX2AFK{"OnReadEventX2AFK"};
constexpr Signal<> OnReadEventX2Bounty{"OnReadEventX2Bounty"};
constexpr Signal<> OnReadEventDailyDungeon{"OnReadEventDailyDungeon"};
constexpr Signal<> OnReadEventLunar{"OnReadEventLunar"};
constexpr Signal<> OnChallengeLunarBoss{"OnChallengeLunarBoss"};
constexpr Signal<> OnChallengeNagaBoss{"OnChallengeNagaBoss"};
constexpr Signal<> OnRetryLunarBoss{"OnRetryLunarBoss"};
constexpr Signal<> OnRetryNagaBoss{"OnRetryNagaBoss"};
constexpr Signal<> OnUpdateWorldBossReward{"OnUpdateWorldBossReward"};
constexpr Signal<> OnLostTreasureCollectReward{"OnLostTreasureCollectReward"};
constexpr Signal<> OnClaimedChestCollector{"OnClaimedChestCollector"};
constexpr Signal<> OnClaimedAdsLuckyWheel{"OnClaimedAdsLuckyWheel"};
constexpr Signal<> OnJoinClanSuccess{"OnJoinClanSuccess"};

}  // namespace MessageType

}  // namespace talvenor
