#include "BegunBattle.h"
#include "data/SyncEntityName.h"
#include "modes/trail/TrailAscensionInfo.h"
#include "net/messages/TrailAscensionMessages.h"

namespace talvenor::backend {
namespace {

TrailAscensionStartBattleResponse BeginTrail(StoredPlayer& player, const TrailAscensionStartBattleRequest&) {
    BegunBattle::Begin(player, GameMode::TRAIL_ASCENSION);
    return {};
}
/// The first of a floor's rewards is for winning it, the others for how.
TrailAscensionCompletedBattleResponse CompleteTrail(StoredPlayer& player,
                                                    const TrailAscensionCompletedBattleRequest& request) {
    BegunBattle::End(player, GameMode::TRAIL_ASCENSION);
    if (request.result != BattleResult::WIN) return {};
    List<int> met{0};
    for (int kind : request.completedQuest)
        if (!met.Contains(kind)) met.push_back(kind);
    if (request.playerBeHelp.empty()) {
        auto trail = player.Section<TrailAscensionInfo>(SyncEntityName::TRAIL_ASCENSION);
        trail.currentFloorUnlocked = std::max(trail.currentFloorUnlocked, request.floor + 1);
        List<int>& unlocked = trail.listRewardsUnlocked[request.floor];
        for (int kind : met)
            if (!unlocked.Contains(kind)) unlocked.push_back(kind);
        player.SetSection(SyncEntityName::TRAIL_ASCENSION, trail);
    }
    return {.listQuestCompleted = {{request.floor, met}}};
}

const Answers answers(BeginTrail, CompleteTrail);

}  // namespace
}  // namespace talvenor::backend
