#include "BegunBattle.h"
#include "data/SyncEntityName.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "modes/dungeon/DungeonMode.h"
#include "modes/trail/TrailAscensionInfo.h"
#include "net/messages/DungeonMessages.h"
#include "net/messages/TrailAscensionMessages.h"
#include "shop/GiftPack.h"

// Battles of runs, in which the heroes stay as the last one has left them.

namespace talvenor::backend {
namespace {

DungeonChooseNodeResponse ChooseNode(StoredPlayer& player, const DungeonChooseNodeRequest& request) {
    auto run = player.Section<DungeonMode>(SyncEntityName::DUNGEON_MODE);
    if (!run.nextNode || run.nextNode->nodeChosen >= 0) throw Refusal{NetAPIErrorCode::DUNGEON_NODE_EMPTY};
    run.nextNode->nodeChosen = request.node;
    const auto enemies = run.nextNode->GetListEnemies();
    player.SetSection(SyncEntityName::DUNGEON_MODE, run);
    return {.enemyHeroes = enemies};
}
DungeonStartBattleResponse BeginDungeon(StoredPlayer& player, const DungeonStartBattleRequest&) {
    BegunBattle::Begin(player, GameMode::DUNGEON);
    return {};
}
DungeonCompletedNodeResponse CompleteDungeon(StoredPlayer& player,
                                             const DungeonCompletedNodeRequest& request) {
    BegunBattle::End(player, GameMode::DUNGEON, NetAPIErrorCode::DUNGEON_END_INVALID);
    player.Did("DUNGEON_BATTLE");
    auto run = player.Section<DungeonMode>(SyncEntityName::DUNGEON_MODE);
    if (!run.nextNode) throw Refusal{NetAPIErrorCode::DUNGEON_NODE_EMPTY};
    run.listHeroes = request.heroesStatus;
    DungeonCompletedNodeResponse answer;
    if (request.result == BattleResult::WIN) {
        const PFDungeonNode& won = *run.nextNode;
        answer.giftPack = won.IsBossNode()     ? won.giftPackBoss
                          : won.IsHardBattle() ? won.giftPackHard
                                               : won.giftPackNormal;
        if (answer.giftPack) player.Grant(*answer.giftPack);
    }
    player.SetSection(SyncEntityName::DUNGEON_MODE, run);
    return answer;
}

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

const Answers answers(ChooseNode, BeginDungeon, CompleteDungeon, BeginTrail, CompleteTrail);

}  // namespace
}  // namespace talvenor::backend
