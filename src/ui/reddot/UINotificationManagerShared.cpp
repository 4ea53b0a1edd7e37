#include <algorithm>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigResonate.h"
#include "model/config/GameFeature.h"
#include "model/data/KeyEvent.h"
#include "model/data/PlayerNotice.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/heroes/ShopResonate.h"
#include "model/modes/BountyHunter.h"
#include "model/pvp/GrandTournament.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

/// Returns what the player has looked at; an empty record if that isn't known.
static PlayerNotice Seen() { return OrEmpty(PFDataManager::Instance().notices); }

bool UINotificationManager::CheckArenaBattleLog() {
    if (!Me().IsUnlocked(GameFeature::Arena)) return false;
    const auto& arena = Me().Data.KeyBattleLog.arena;
    return arena && std::ranges::any_of(arena->battleLog, [seen = Seen().tickDefeatedArena](const auto& log) {
               return log && !log->isPlayerWin && log->time > seen;
           });
}

bool UINotificationManager::CheckBounty() {
    if (!Me().IsUnlocked(GameFeature::Bounty)) return false;
    const auto& bounty = Me().Data.KeyActivity.bounty;
    if (!bounty) return false;
    if (!bounty->GetQuestsCanClaim(0).empty() || !bounty->GetQuestsCanClaim(1).empty()) return true;
    return bounty->HasAnyQuestAvailable() && UtcTime::Now().ticks >= Seen().tickBountyViewed;
}

bool UINotificationManager::CheckFriendExplore() {
    return Me().Data.CanClaimAnyFriendQuest() || Me().Data.HasNewBossFriendExplore();
}

bool UINotificationManager::CheckGameEvent(GameEventType eventType) {
    const int64_t now = UtcTime::CurrentSeconds();
    switch (eventType) {
        case GameEventType::X2_AFK:
            return now >= Seen().tickEventX2AFK;
        case GameEventType::X2_Bounty:
            return now >= Seen().tickEventX2Bounty;
        case GameEventType::Daily_Dungeon:
            return now >= Seen().tickEventDailyDungeon;
        case GameEventType::Lost_Sigil: {
            const auto& sigil = Me().Data.KeyEvent->lostSigil;
            return sigil && sigil->countDailyActive < 1 &&
                   ConfigEvent::IsEventPlayerActive(eventType, Me().Statistic.Stage) &&
                   !ConfigEvent::IsEventConcluded(eventType);
        }
        default:
            return true;
    }
}

bool UINotificationManager::CheckAutoWeeklyEvent(CircleEventID circleEventID) {
    const auto& weekly = Me().Data.KeyEventOffer.weeklyEvent;
    if (!weekly || !weekly->IsActiveEvent(circleEventID)) return false;
    switch (circleEventID) {
        case CircleEventID::X2_AFK:
            return CheckGameEvent(GameEventType::X2_AFK);
        case CircleEventID::X2_Bounty:
            return CheckGameEvent(GameEventType::X2_Bounty);
        case CircleEventID::Daily_Dungeon:
            return CheckGameEvent(GameEventType::Daily_Dungeon);
    }
    return true;
}

bool UINotificationManager::CheckOpenSlotBlessing() {
    if (!Me().IsUnlocked(GameFeature::Resonate)) return false;
    const auto* next = OrEmpty(Me().Data.KeyShop.shopResonate).NextSlot();
    return next && Me().Currency.BlessingEssence >= next->requireBlessing;
}

bool UINotificationManager::CheckClaimGladiatorCoin() {
    constexpr int kHalfFull = 5000;
    if (!Me().IsUnlocked(GameFeature::Tournament)) return false;
    return Me().Data.GetCumGladiatorCoin(UtcTime::Now(), Me().Statistic.TournamentPoint) >= kHalfFull;
}

bool UINotificationManager::CheckClanBossHunting() {
    return Me().IsJoinedClan() &&
           UtcTime::Now() > UtcTime::ConvertFromUnixTimestamp(static_cast<double>(Seen().tickClanBossKoL));
}

bool UINotificationManager::CheckGrandTournamentBet() {
    if (!Me().IsUnlocked(GameFeature::Tournament)) return false;
    const PFDataManager& known = PFDataManager::Instance();
    const auto tournament = known.listGTInfo.Get(known.playerRegion);
    const auto& bets = Me().Data.KeyGameMode.GrandTournamentBet;
    return tournament && bets && tournament->IsBetOpen() &&
           std::ranges::any_of(bets->listBetRecord, [&](const auto& bet) {
               return bet && bet->phase == tournament->phase && bet->season == tournament->season &&
                      !bet->IsPlaced();
           });
}

}  // namespace talvenor
