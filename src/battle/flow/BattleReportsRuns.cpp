// Modes in which the heroes go from battle to battle as the last one has left them.

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/PFBattleLogInfo.h"
#include "battle/flow/BattleReports.h"
#include "battle/flow/FormationStore.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/io/Preferences.h"
#include "foundation/MessageType.h"
#include "foundation/Utils.h"
#include "items/runes/PFItemRune.h"
#include "modes/dungeon/DungeonMode.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixMode.h"
#include "modes/trail/TSQuestValidation.h"
#include "modes/trail/TrailAscensionInfo.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/ClanWarMessages.h"
#include "net/messages/DungeonMessages.h"
#include "net/messages/MatrixMessages.h"
#include "net/messages/TrailAscensionMessages.h"
#include "social/clan/ClanWar.h"
#include "social/clan/ClientClanManager.h"

namespace talvenor {
namespace {

using Battle = BattleReport::Battle;
using Unit = FinishedBattle::Unit;
using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

/// The heroes of a run after the battle. They are copies: the server may refuse it.
Heroes AfterBattle(const Heroes& run, const FinishedBattle& battle) {
    const bool isClanWar = battle.gameMode == GameMode::CLAN_WAR;  // which heals everybody who lives
    Heroes after = kEmpty;
    for (const auto& hero : run) {
        // Each entry gets its own place, an empty one too, so the new list has the length and
        // order of the old one.
        after.push_back(hero ? std::make_shared<BattleHeroInfo>(*hero) : nullptr);
        // In most modes the copy of the hero must match as well as the hero, since a run may hold
        // the same hero twice. In the clan war the hero's id is enough.
        const auto fought = std::ranges::find_if(battle.units, [&](const Unit& unit) {
            return hero && unit.isPlayer && unit.heroId == hero->id &&
                   (isClanWar || unit.instanceId == std::string_view(hero->instanceId));
        });
        // Those who sat this battle out go on exactly as they were.
        if (fought == battle.units.end()) continue;
        BattleHeroInfo& left = *after.back();
        const bool isLost = battle.result == BattleResult::LOSE;
        // In a lost battle everybody who fought is dead, even if the unit still had health when it
        // ended, as it may when time runs out.
        left.status = isLost ? HeroStatus::DIED : fought->status;
        // In a clan war that was not lost the status alone is taken from the board. A hero who
        // came with 100 percent and ends at 30 keeps 100 there; in the dungeon the next battle
        // begins with 30.
        if (isClanWar && !isLost) continue;
        left.hpPercent = isLost ? 0 : fought->hpPercent;
        left.mana = isLost ? 0 : fought->mana;
    }
    return after;
}

/// Enemies who have won stay as they are for the next try.
Heroes Winners(const FinishedBattle& battle) {
    Heroes enemies = kEmpty;
    // Unless the player has lost, nobody is left to fight again, and the list is empty.
    if (battle.result != BattleResult::LOSE) return enemies;
    for (const Unit& unit : battle.units) {
        if (unit.isPlayer || unit.isMerged) continue;  // its parts join again
        BattleHeroInfo enemy{.id = unit.heroId,
                             .hpPercent = unit.hpPercent,
                             .mana = unit.mana,
                             .status = unit.hpPercent > 0 ? unit.status : HeroStatus::DIED,
                             .signatureLevel = unit.signatureLevel,
                             .levelTree = unit.levelTree};
        // In the matrix an enemy is known by its place: the one at 3 gets idx 3 and the instance
        // id "3". Two enemies of the same kind can be told apart by that.
        if (battle.gameMode == GameMode::MATRIX) {
            enemy.idx = unit.idxFormation;
            enemy.instanceId = std::to_string(unit.idxFormation);
        }
        enemies.push_back(std::make_shared<BattleHeroInfo>(std::move(enemy)));
    }
    return enemies;
}

/// The dead make room for others.
void RemoveDead(Formation& team, const Heroes& heroes) {
    // Empty entries and the living are passed over. The dead are looked up by instance id, and one
    // who was not in the team changes nothing.
    for (const auto& hero : heroes) {
        if (!hero || hero->status != HeroStatus::DIED) continue;
        const auto place = std::ranges::find_if(
            team, [&](const auto& entry) { return entry.second.instanceId == hero->instanceId; });
        // The slot's number is read before the entry goes, and the iterator is not used again; the
        // next hero starts a new search.
        if (place != team.end()) team.Remove(int((*place).first));
    }
}

}  // namespace

void BattleReports::RequestDungeonCompleted(BattleReport& report, const Battle& battle) {
    const std::shared_ptr<DungeonMode> run = ClientDataPlayer::PlayerMe()->Data.KeyGameMode.DungeonMode;
    // Without a run or a chosen node there is nothing to complete. The player leaves with the
    // error, and no request is sent.
    if (!run || !run->nextNode) return BattleReport::LeaveWithMessage(NetAPIErrorCode::DUNGEON_NODE_EMPTY);
    // A copy, because the run may point to another node by the time the answer comes, and the
    // handler still needs the one that was fought.
    const PFDungeonNode node = *run->nextNode;
    // The list is made once. The server gets it now, and the run takes the same list when the
    // battle is accepted.
    const Heroes heroes = AfterBattle(run->listHeroes, *battle);
    report.Send(DungeonCompletedNodeRequest{.heroesStatus = heroes,
                                            .result = battle->result,
                                            .enemiesStatus = Winners(*battle),
                                            .pathChosen = node.nodeChosen},
                [=](DungeonCompletedNodeResponse& answer, ClientDataPlayer&) {
                    const bool isWon = battle->result == BattleResult::WIN;
                    run->listHeroes = heroes;
                    Formation& team = *FormationStore::Instance().listPlayerDungeon;
                    // After a win the survivors keep their slots. After a defeat the formation is
                    // emptied whole, with those in it who did not match a hero of the run.
                    isWon ? RemoveDead(team, heroes) : team.clear();

                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.giftPack = answer.giftPack;
                    result.isHardBattleDungeon = node.IsHardBattle();
                    // Runes are offered for a win alone, and empty entries of the answer are
                    // dropped. The list stays empty otherwise, which the condition below relies
                    // on.
                    if (isWon)
                        for (const auto& rune : answer.runesToChoose)
                            if (rune) result.listRunes.push_back(rune->id);
                    // On the way through a floor nobody counts.
                    if (!isWon || !result.listRunes.empty() || node.IsBossNode())
                        BattleAnalytics::DungeonEnded(*battle, run->floor, node.node,
                                                      CountLosses("retryDungeon", battle->result));
                    if (isWon)
                        Messages::Send(MessageType::OnCompletedNodeDungeon, answer, GameManager::instance);
                    return BattleReport::ShowResult(result);
                });
}

void BattleReports::RequestMatrixBattleCompleted(BattleReport& report, const Battle& battle) {
    const std::shared_ptr<MatrixMode> run = ClientDataPlayer::PlayerMe()->Data.KeyMatrix.matrix;
    // Without a run the list is empty, and the battle is reported all the same.
    const Heroes heroes = AfterBattle(run ? run->listHeroes : Heroes(kEmpty), *battle);
    const Heroes enemies = Winners(*battle);
    report.Send(MatrixCompletedBattleRequest{.result = battle->result,
                                             .playerHeroesStatus = heroes,
                                             .enemyHeroesStatus = enemies,
                                             .tileIndex = battle->setup.tileIndex},
                [=](MatrixCompletedBattleResponse&, ClientDataPlayer& me) {
                    const int tile = battle->setup.tileIndex;
                    const auto& now = me.Data.KeyMatrix.matrix;  // another one after a reconnect
                    // The formation and the run are brought up to date from the list that was
                    // sent, so both sides agree about who is dead.
                    if (now) now->listHeroes = heroes;
                    Formation& team = *FormationStore::Instance().listPlayerMatrix;
                    // The answer brings no verdict in this mode, so the local result decides.
                    if (battle->result == BattleResult::WIN) {
                        RemoveDead(team, heroes);
                        Messages::Send(GameMatrixMessageType::OnMatrixTileDefeatEnemySuccess, tile);
                    } else {
                        team.clear();
                        // The enemies who won are put back on their tile as the battle left them,
                        // and the next try meets them so. If the run or the tile is gone, this is
                        // skipped.
                        if (const auto info = now ? now->GetCurrentStageFloorTileInfo(tile) : nullptr)
                            info->TakeFight(enemies);
                    }
                    return BattleReport::ShowResult(BattleReport::ResultOf(battle));
                });
}

void BattleReports::RequestTrailAscensionCompletedBattle(BattleReport& report, const Battle& battle) {
    const ClientDataPlayer& me = *ClientDataPlayer::PlayerMe();
    const int floor = battle->setup.floorTrailAscension;
    const Text helped = battle->setup.playerIdToHelp;
    const auto& trail = me.Data.KeyTrailAscension.info;
    // Asked before the request, since the answer may unlock the next floor and change the
    // comparison. With floor 12 unlocked, a battle on 12 is a first time and one on 11 is not.
    // Without trail data it counts as a repeat.
    const bool isFirstTime = trail && floor >= trail->currentFloorUnlocked;

    // Those who ask for help show this log: in it the player is the opponent.
    PFBattleLogInfo& log = *battle->log;
    // Set before the log is sent, because the replay goes up under the same id when the answer
    // comes.
    log.battleId = Utils::RandomLong();
    log.opponentId = me.Profile.playfabId;
    log.opponentName = me.Profile.DisplayName();
    log.opponentLevel = me.Statistic.Level;
    log.avatar = me.Statistic.Avatar;
    log.frame = me.Statistic.Frame;
    report.Send(TrailAscensionCompletedBattleRequest{.result = battle->result,
                                                     .floor = floor,
                                                     .completedQuest = TSQuestValidation::questCompleted,
                                                     .logInfo = battle->log,
                                                     .playerBeHelp = helped},
                [=](TrailAscensionCompletedBattleResponse& answer, ClientDataPlayer&) {
                    // Three things must hold: a win, for oneself, on a floor not passed before.
                    // Helping somebody else does not mark the floor as completed.
                    if (battle->result == BattleResult::WIN && helped.empty() && isFirstTime)
                        GameManager::instance->trialAscensionJustCompletedFloor = floor;
                    BattleAnalytics::TrailEnded(*battle);
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.isRefundHelp = answer.isRefund;
                    result.isHelpSuccess = !helped.empty();
                    result.listTSQuestCompleted = answer.listQuestCompleted.Get(floor);
                    BattleReport::UploadReplay(battle, battle->log->battleId);
                    return BattleReport::ShowResult(result);
                });
}

void BattleReports::RequestClanWarBattleCompleted(BattleReport& report, const Battle& battle) {
    const std::shared_ptr<PlayerClanWar> war = ClientDataPlayer::PlayerMe()->Data.KeyClan.clanWar;
    // Two lists are made. This one is the whole war roster and stays with the client; the one
    // below goes to the server.
    const Heroes heroes = AfterBattle(war ? war->listHeroes : Heroes(kEmpty), *battle);
    Heroes status = kEmpty;
    // Just the player's units on the board are listed, without health or mana. After a defeat each
    // of them is sent as dead, in step with AfterBattle.
    for (const Unit& unit : battle->units)
        if (unit.isPlayer)
            status.push_back(std::make_shared<BattleHeroInfo>(BattleHeroInfo{
                .idx = unit.idxFormation,
                .id = unit.heroId,
                .instanceId = unit.instanceId,
                .status = battle->result == BattleResult::LOSE ? HeroStatus::DIED : unit.status}));
    // The id was given to the battle earlier and is taken from the GameManager. It must be in the
    // log before the upload and the request, as both use it.
    battle->log->battleId = GameManager::instance->clanWarBattleId;
    // The upload does not wait for the server's answer here, unlike in the trail, where it starts
    // in the handler.
    BattleReport::UploadReplay(battle, battle->log->battleId);
    report.Send(ClanWarBattleCompletedRequest{.tower = battle->setup.clanTower,
                                              .defenseBase = battle->setup.clanDefBase,
                                              .result = battle->result,
                                              .listHeroesStatus = status,
                                              .battleLog = battle->log},
                [=](ClanWarBattleCompletedResponse& answer, ClientDataPlayer&) {
                    ClientClanManager::OnBaseFought(battle->setup.clanTower, battle->setup.clanDefBase,
                                                    answer.defBaseConquestPoint);
                    // The roster changes when the answer has come; until then it stands as it was
                    // before the battle.
                    if (war) war->listHeroes = heroes;
                    // Here the list of those who fought is used, as it carries the instance ids
                    // that the formation is searched by. After a defeat each of them leaves the
                    // formation; after a win the fallen alone do.
                    RemoveDead(*FormationStore::Instance().listPlayerClanWarBattle, status);
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.conquestPoint = answer.rewardConquestPoint;
                    result.prestigePoint = answer.rewardPrestigePoint;
                    return BattleReport::ShowResult(result);
                });
}

}  // namespace talvenor
