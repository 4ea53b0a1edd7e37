#include "TrailAscension.h"

#include <algorithm>

#include "BegunBattle.h"
#include "ComputerPlayers.h"
#include "DefendingTeams.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "SendMail.h"
#include "TrailHelp.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/modes/UltimateChoices.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "model/pvp/Leaderboards.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

using Trail = TrailAscensionInfo;
using Log = std::shared_ptr<PFBattleLogInfo>;

constexpr int kBronze = 0;

/// Returns the number of the trail's month, which begins on the 6th.
int NumberOf(DateTime now) { return MonthOf(now.AddDays(1 - Trail::kFirstDay)); }

/// Returns the floor's rewards as they were in the trail's month, because its chests can still be opened in
/// the next.
const AscensionRewardInfo* RewardsOf(const Trail& trail, int floor) {
    return GameConfigManager::ConfigTrailAscension->GetListRewardsByFloor(floor, trail.timeEnd.AddDays(-1));
}

/// Returns what was earned but not claimed. If the player hasn't chosen an ultimate reward, he gets the first
/// choice.
GiftPack UnclaimedRewards(const Trail& trail, int stage) {
    GiftPack left{.Name = "UI_HUB_TRAIL_ASCENSION"};
    for (const auto& [number, earned] : trail.listRewardsUnlocked)
        if (const auto* floor = RewardsOf(trail, number))
            for (const AscensionReward& reward : floor->rewards)
                if (earned.Contains(reward.typeReward) && !trail.IsClaimed(number, reward.typeReward))
                    left.AddItems({{reward.itemId, reward.numReward}});
    if (trail.currentFloorUnlocked <= Trail::kTop) return left;
    for (const auto* reward :
         GameConfigManager::ConfigTrailAscensionUltiReward->GetConfigRewardUnlocked(stage)) {
        if (trail.listUltiRewardsClaimed.Contains(reward->id)) continue;
        const auto chosen = trail.listUltiRewardsChoiced.Get(reward->id);
        const List<CustomItemReward> choices = UltimateChoices(*reward);
        if (chosen || !choices.empty()) left.AddCustomReward(chosen ? *chosen : choices.front());
    }
    return left;
}

const PeriodicUpdate newTrail("trail ascension", NumberOf, [](StoredPlayer& player, GameServer& server) {
    TrailHelp::EndCalls(player, server);
    MailUnclaimed(player, UnclaimedRewards(TrailOf(player), player.Statistic("stage")));
    BegunBattle::Forget(player, GameMode::TRAIL_ASCENSION);
    constexpr int kUpperFloorsOpen = 7;  // days after the trail's month has begun
    const DateTime day = UtcTime::ToDay().AddDays(1 - Trail::kFirstDay), month = day.AddDays(1 - day.Day());
    Trail trail{.enemyPowerRating = DefendingTeams::PeakPowerOf(player),
                .currentFloorUnlocked = 1,
                .nextReset = month.AddMonths(1).AddDays(Trail::kFirstDay - 1),
                .timeEnd = month.AddMonths(1),
                .nextTimeOpenFullFloor = month.AddDays(Trail::kFirstDay - 1 + kUpperFloorsOpen),
                .listRewardsClaimed = kEmpty,
                .listRewardsUnlocked = kEmpty,
                .listUltiRewardsChoiced = kEmpty,
                .listUltiRewardsClaimed = kEmpty,
                .listSentHelp = kEmpty,
                .listHelpGiven = kEmpty,
                .listHelpReceived = kEmpty,
                .listHelpRequest = kEmpty};
    Keep(player, trail);
    TrailLogs::ForgetAll(player);
});

void CheckFloor(const Trail& trail, int floor) {
    if (!IsTrailFloor(floor)) throw Refusal{Error::WRONG_REQUEST};
    if (floor > trail.currentFloorUnlocked) throw Refusal{Error::TRAIL_ASCENSION_FLOOR_NOT_UNLOCK};
    if (UtcTime::Now() >= trail.timeEnd) throw Refusal{Error::EVENT_INACTIVE};
    if (trail.IsTooEarly(floor)) throw Refusal{Error::TRAIL_ASCENSION_FLOOR_NOT_OPEN};
}

// --- Battles

const SavedKey kFloor("trail floor");  // negative when helping somebody else

TrailAscensionStartBattleResponse Begin(StoredPlayer& player,
                                        const TrailAscensionStartBattleRequest& request) {
    const Trail trail = TrailOf(player);
    if (!request.isHelp)
        CheckFloor(trail, request.floor);
    else if (std::ranges::none_of(trail.listHelpRequest, [&](const auto& call) {
                 return call && call->floorToHelp == request.floor;
             }))
        throw Refusal{Error::TRAIL_ASCENSION_FINISHED_FLOOR_ALREADY};
    BegunBattle::Begin(player, GameMode::TRAIL_ASCENSION);
    player.session[kFloor] = request.isHelp ? -request.floor : request.floor;
    return {};
}

/// Returns the chests that a victory has earned. The client decides whether the conditions were met, but the
/// table says which chests exist.
List<int> Earned(const Trail& trail, int floor, const List<int>& completed) {
    List<int> earned{kBronze};
    if (const auto* rewards = RewardsOf(trail, floor))
        for (const AscensionReward& reward : rewards->rewards)
            if (reward.condition && completed.Contains(reward.typeReward))
                earned.push_back(reward.typeReward);
    return earned;
}

TrailAscensionCompletedBattleResponse Complete(StoredPlayer& player,
                                               const TrailAscensionCompletedBattleRequest& request,
                                               GameServer& server) {
    BegunBattle::End(player, GameMode::TRAIL_ASCENSION);
    const int floor = request.floor;
    const bool isHelp = !request.playerBeHelp.empty();
    if (player.session.Get(kFloor) != (isHelp ? -floor : floor)) throw Refusal{Error::BATTLE_END_INVALID};
    if (request.result != BattleResult::WIN) return {};
    const Log log = TrailLogs::Sign(player, request.logInfo);
    if (isHelp) {
        TrailHelp::Give(player, request.playerBeHelp, floor, log, server);
        return {.listQuestCompleted = {{floor, {kBronze}}}};
    }

    Trail trail = TrailOf(player);
    const List<int> earned = Earned(trail, floor, request.completedQuest);
    const bool isFirst = floor == trail.currentFloorUnlocked;
    Clear(trail, floor, earned);
    Keep(player, trail);
    TrailLogs::Keep(player, floor, log);
    // The player gets back what he has paid for help that he didn't need.
    const bool isRefund = isFirst && trail.listSentHelp.Contains(floor);
    if (isRefund) {
        TrailHelp::Refund(player);
        TrailHelp::WithdrawCall(player, floor, server);
    }
    return {.listQuestCompleted = {{floor, trail.listRewardsUnlocked[floor]}}, .isRefund = isRefund};
}

TrailAscensionSendHelpResponse CallForHelp(StoredPlayer& player, const TrailAscensionSendHelpRequest& request,
                                           GameServer& server) {
    Trail trail = TrailOf(player);
    CheckFloor(trail, request.floor);
    if (request.floor < trail.currentFloorUnlocked)
        throw Refusal{Error::TRAIL_ASCENSION_FINISHED_FLOOR_ALREADY};
    if (trail.listSentHelp.Contains(request.floor)) throw Refusal{Error::TRAIL_ASCENSION_SENT_HELP_ALREADY};
    Pay(player, "GE", GameFormula::GemCostHelpTrailAscension);
    trail.listSentHelp.push_back(request.floor);
    Keep(player, trail);
    TrailHelp::CallFriends(player, request.floor, server);
    return {};
}

// --- Rewards

TrailAscensionClaimFloorRewardResponse ClaimFloorReward(
    StoredPlayer& player, const TrailAscensionClaimFloorRewardRequest& request) {
    Trail trail = TrailOf(player);
    const auto* floor = RewardsOf(trail, request.floor);
    if (!floor) throw Refusal{Error::TRAIL_ASCENSION_FLOOR_REWARD_NULL};
    const auto* reward = FindBy(floor->rewards, &AscensionReward::typeReward, request.typeReward);
    if (!reward) throw Refusal{Error::TRAIL_ASCENSION_FLOOR_REWARD_NULL};
    if (!trail.IsEarned(request.floor, request.typeReward))
        throw Refusal{Error::TRAIL_ASCENSION_FLOOR_REWARD_NOT_UNLOCK};
    if (trail.IsClaimed(request.floor, request.typeReward))
        throw Refusal{Error::TRAIL_ASCENSION_FLOOR_REWARD_CLAIMED};
    trail.listRewardsClaimed[request.floor].push_back(request.typeReward);
    Keep(player, trail);
    GiftPack gift;
    gift.AddItems({{reward->itemId, reward->numReward}});
    return {.giftPack = Give(player, std::move(gift))};
}

/// Saves a chosen reward with the amount from the table, whatever the client says.
TrailAscensionUpdateItemRewardResponse Choose(StoredPlayer& player,
                                              const TrailAscensionUpdateItemRewardRequest& request) {
    Trail trail = TrailOf(player);
    for (const auto& [id, chosen] : request.choiceItems) {
        const auto* reward = GameConfigManager::ConfigTrailAscensionUltiReward->GetRecordByIndex(id);
        const auto choices = reward ? UltimateChoices(*reward) : kEmpty;
        const auto choice = std::ranges::find_if(
            choices, [&](const auto& one) { return chosen && one.itemId == chosen->itemId; });
        if (choice == choices.end()) throw Refusal{Error::TRAIL_ASCENSION_ULTI_REWARD_NULL};
        if (trail.listUltiRewardsClaimed.Contains(id))
            throw Refusal{Error::TRAIL_ASCENSION_ULTI_REWARD_CLAIMED_ALL};
        trail.listUltiRewardsChoiced[id] = std::make_shared<CustomItemReward>(*choice);
    }
    Keep(player, trail);
    return {};
}

TrailAscensionClaimUltiRewardResponse ClaimUltimateRewards(StoredPlayer& player,
                                                           const TrailAscensionClaimUltiRewardRequest&) {
    Trail trail = TrailOf(player);
    if (trail.currentFloorUnlocked <= Trail::kTop)
        throw Refusal{Error::TRAIL_ASCENSION_ULTI_REWARD_NOT_UNLOCK};
    GiftPack gift;
    bool areAllClaimed = true, isAnyChosen = false;
    for (const auto* reward : GameConfigManager::ConfigTrailAscensionUltiReward->GetConfigRewardUnlocked(
             player.Statistic("stage"))) {
        if (trail.listUltiRewardsClaimed.Contains(reward->id)) continue;
        areAllClaimed = false;
        const auto chosen = trail.listUltiRewardsChoiced.Get(reward->id);
        if (!chosen) continue;
        isAnyChosen = true;
        gift.AddCustomReward(*chosen);
        trail.listUltiRewardsClaimed.push_back(reward->id);
    }
    if (areAllClaimed) throw Refusal{Error::TRAIL_ASCENSION_ULTI_REWARD_CLAIMED_ALL};
    if (!isAnyChosen) throw Refusal{Error::TRAIL_ASCENSION_ULTI_REWARD_EMPTY_SLOT};
    Keep(player, trail);
    return {.giftPack = Give(player, std::move(gift)),
            .listUltiRewardsClaimed = trail.listUltiRewardsClaimed};
}

const Answers answers(Begin, kIdempotent<Complete>, CallForHelp, ClaimFloorReward, Choose,
                      ClaimUltimateRewards);

}  // namespace

TrailAscensionInfo TrailOf(const StoredPlayer& player) { return player.Section<TrailAscensionInfo>(); }

void Keep(StoredPlayer& player, const TrailAscensionInfo& trail) {
    player.SetSection(trail);
    if (ComputerPlayers::Is(player)) return;  // their points don't come from chests: see TrailHelp
    player.statistics["TrailAscension_Leaderboard"] = trail.GetAllCountChestUnlocked();
}

void UpdateTrailEnemies(StoredPlayer& player) {
    const int power = DefendingTeams::PeakPowerOf(player);
    Trail trail = TrailOf(player);
    if (trail.currentFloorUnlocked != 1 || trail.enemyPowerRating == power) return;
    trail.enemyPowerRating = power;
    Keep(player, trail);
}

void Clear(TrailAscensionInfo& trail, int floor, const List<int>& earned) {
    trail.currentFloorUnlocked = std::max(trail.currentFloorUnlocked, floor + 1);
    List<int>& unlocked = trail.listRewardsUnlocked[floor];
    for (const int reward : earned)
        if (!unlocked.Contains(reward)) unlocked.push_back(reward);
}

std::vector<StoredPlayer*> TrailRanking(const StoredPlayer& asking, PlayerStore& players) {
    auto ranking = players.Ranking("TrailAscension_Leaderboard", asking.Statistic("server"));
    std::erase_if(ranking, [now = UtcTime::Now()](const StoredPlayer* player) {
        return TrailOf(*player).nextReset <= now;
    });
    return ranking;
}

}  // namespace talvenor::backend
