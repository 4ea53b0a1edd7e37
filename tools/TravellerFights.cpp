#include <algorithm>
#include <limits>

#include "DefendingTeams.h"
#include "Traveller.h"
#include "battle/GameManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/flow/RunReport.h"
#include "battle/flow/UnitLoader.h"
#include "battle/replay/ReplayManager.h"
#include "engine/Loop.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/TowerKind.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/DungeonMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/MatrixMessages.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "model/social/SharedClanInfo.h"
#include "modes/trail/AscensionTeam.h"

namespace talvenor::journey {

Traveller::Battle Traveller::Fight(const Heroes& team, GameMode mode, int chance,
                                   const std::function<void()>& loadEnemies) {
    const DateTime now = Clock::UtcNow();
    const auto reset = [&] {
        Loop::Reset();
        Clock::SetUtcNow(now);
    };
    reset();
    Random::Battle().Seed(chance);
    Scenes::Load("scene_battle");
    Loop::Run(0.05);
    DestroyNow(ReplayManager::Instance());  // or else recording takes two thirds of the time
    GameManager& battle = *GameManager::instance;
    battle.setup.gameMode = mode;
    for (const auto& hero : team) UnitLoader::Add(*hero, "Player");
    loadEnemies();
    battle.BeginPreparation();
    constexpr int kLongest = 300;  // seconds
    for (int i = 0; i < 60 * kLongest && !battle.isEndGame; ++i) Loop::Frame(1 / 60.f);
    auto finished = FinishedBattle::Of(battle, battle.battleResult);
    finished->seconds = battle.Steps() / 60;
    reset();
    return finished;
}

Traveller::Battle Traveller::Fight(GameMode mode, const Heroes& team,
                                   const std::function<void()>& loadEnemies) {
    const Battle battle = Fight(team, mode, seed_ * 100'000 + ++fights_, loadEnemies);
    Take(kWalk + static_cast<float>(battle->seconds) / (IsOpen("X2Speed") ? 2 : 1));
    return battle;
}

bool Traveller::FightStage() {
    const int stage = Stage();
    if (GameConfigManager::configCampaignChapter->GetConfigById(stage)->IsInterstitialStage())
        return Do(CampaignNextChapterRequest{});
    if (!Do(CampaignStageBeginRequest{.playerStage = stage})) return false;
    // First tries against clearly stronger enemies don't count: a player who goes on until he loses has
    // always lost his last fight, mostly against such enemies.
    constexpr float kClearlyStronger = 1.1f;
    const Heroes team = Team();
    const bool isFirstTry = tries_ == 0 && static_cast<float>(PowerOfStage(stage)) <
                                               kClearlyStronger * static_cast<float>(PowerOf(team));
    const Battle battle =
        Fight(GameMode::CAMPAIGN, team, [&] { UnitLoader::LoadEnemyFromCampaignStage(stage); });
    const bool isWon = battle->result == BattleResult::WIN;
    Do(CampaignStageCompletedRequest{.result = isWon ? BattleResult::WIN : BattleResult::LOSE});
    ++day.fights;
    day.seconds += static_cast<float>(battle->seconds);
    auto& [fights, seconds] = chapters[stage / 100];
    ++fights, seconds += battle->seconds;
    day.firstTries += isFirstTry, day.firstWins += isFirstTry && isWon;
    tries_ = isWon ? 0 : tries_ + 1;
    for (const auto* door : GameConfigManager::configFeatureUnlock->Records())
        if (isWon && door->stage == stage) Take(kDoor);
    if (!isWon) ++walls[stage];
    if (!isWon && !first.stage) first = {stage, static_cast<int>(minutesPlayed_)};
    return isWon;
}

void Traveller::PlayCampaign() {
    for (int lost = 0, won = 0; lost < 3 && day.minutes > 0;) {
        if (!GameConfigManager::configCampaignChapter->GetConfigById(Stage())) return;
        if (FightStage()) {
            lost = 0;
            if (++won % 3 == 0) Spend();
        } else {
            ++lost;
            Collect();
            Spend();
            if (habit.isCareful) continue;
            Equip(), Enhance(), LevelUp(3);      // others do this after defeats
            if (day.lacks == "cap") LevelUp(7);  // levels of all seven may raise the cap
        }
    }
}

void Traveller::PlayTowers() {
    for (const TowerKind& tower : TowerKind::All()) {
        const bool isForAll = tower.race == TowerRace::Normal;
        for (int lost = 0; lost < 2 && day.minutes > 0 && IsOpen(isForAll ? "Tower" : "TowerRace");) {
            const int floor = std::max(Statistic(tower.statistic), 1);
            if (!Do(TowerBeginRequest{.towerType = tower.race, .towerLevel = floor})) break;
            const Heroes team = Team(
                [&](const ConfigHeroRecord& hero) { return isForAll || hero.races == ToString(tower.race); });
            const Battle battle = Fight(GameMode::TOWER, team, [&] {
                GameManager::instance->setup.towerRace = tower.race;
                UnitLoader::LoadEnemyFromTowerLevel(floor);
            });
            Do(TowerCompletedRequest{.result = battle->result});
            lost += battle->result != BattleResult::WIN;
        }
    }
}

/// Fights in the arena with the free tickets, against slightly stronger opponents.
void Traveller::PlayArena() {
    if (!IsOpen("Arena")) return;
    Do(ArenaActiveRankRequest{});
    backend::PlayerStore& players = client_->world.Players();
    while (day.minutes > 0) {
        const auto ladder = players.Ranking("ladderPoint");
        const auto own = std::ranges::find(ladder, &client_->record);
        if (own == ladder.begin() || own == ladder.end()) return;
        const StoredPlayer& other = **std::prev(own);
        if (!Do(ArenaBeginRequest{.opponentId = other.id})) return;
        const auto enemies = backend::DefendingTeams::Of(other, GameMode::ARENA)[0];
        const Battle battle = Fight(GameMode::ARENA, Team(), [&] { UnitLoader::LoadEnemyFromList(enemies); });
        Do(ArenaCompletedRequest{.result = battle->result});
    }
}

void Traveller::PlayTrail() {
    while (day.minutes > 0 && IsOpen("TrailAscension")) {
        Look();
        const int floor = Section<TrailAscensionInfo>().currentFloorUnlocked;
        const auto* enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(floor);
        if (!enemies || !Do(TrailAscensionStartBattleRequest{.floor = floor})) return;
        const Battle battle = Fight(GameMode::CAMPAIGN, Team(),
                                    [&] { UnitLoader::LoadEnemyFromList(AscensionTeam(*enemies)); });
        Do(TrailAscensionCompletedBattleRequest{
            .result = battle->result, .floor = floor, .logInfo = battle->log});
        if (battle->result != BattleResult::WIN) return;
        Do(TrailAscensionClaimFloorRewardRequest{.floor = floor});
    }
}

/// Returns the heroes of a run who are in its team, with their wounds.
static Heroes Fighters(const Heroes& run) {
    Heroes team = kEmpty;
    for (const auto& hero : run)
        if (hero->status != HeroStatus::DIED && hero->idx >= 0) team.push_back(hero);
    return team;
}

/// Puts others in the places of dead heroes.
void Traveller::ReplaceFallen(GameMode mode, const Heroes& run) {
    const auto hasFallen = [&](int id) {
        return std::ranges::any_of(
            run, [&](const auto& hero) { return hero->id == id && hero->status == HeroStatus::DIED; });
    };
    if (std::ranges::any_of(run, [&](const auto& hero) { return hasFallen(hero->id); }))
        SaveTeam(mode, [&](const ConfigHeroRecord& row) { return !hasFallen(row.id); });
}

/// Plays the dungeon. Takes the easier fights, and goes round the treasure boss.
void Traveller::PlayDungeon() {
    if (!IsOpen("Fortress")) return;
    if (Section<DungeonMode>().listHeroes.empty()) SaveTeam(GameMode::DUNGEON);
    while (day.minutes > 0) {
        const auto run = Section<DungeonMode>();
        if (run.giftPackFinishedFloor) {
            if (!Do(DungeonClaimRewardRequest{})) return;
            ++dungeonFloors[run.floor + 1];
            continue;
        }
        if (!run.nextNode) return;
        const bool hasTreasureBoss = run.nextNode->nodeLeft == DungeonNodeType::MYSTERY_BOSS;
        const int way = run.nextNode->nodeChosen >= 0 ? run.nextNode->nodeChosen : hasTreasureBoss;
        const DungeonNodeType kind = way ? run.nextNode->nodeRight : run.nextNode->nodeLeft;
        const auto& enemies = kind == DungeonNodeType::NORMAL_BATTLE ? run.nextNode->listEnemiesNormal
                                                                     : run.nextNode->listEnemiesHard;
        DungeonCompletedNodeRequest request{.heroesStatus = kEmpty, .pathChosen = way};
        if (run.nextNode->nodeChosen < 0) Do(DungeonChooseNodeRequest{.node = way});
        if (kind == DungeonNodeType::NORMAL_BATTLE || kind == DungeonNodeType::ELITE_BATTLE ||
            kind == DungeonNodeType::BOSS) {
            if (!Do(DungeonStartBattleRequest{})) return;
            const Battle battle = Fight(GameMode::DUNGEON, Fighters(run.listHeroes),
                                        [&] { UnitLoader::LoadEnemyFromList(enemies); });
            request.result = battle->result;
            request.heroesStatus = RunReport::HeroesAfterBattle(run.listHeroes, *battle);
        }
        if (!Do(request) || request.result == BattleResult::LOSE) return;
        if (!request.heroesStatus.empty()) ReplaceFallen(GameMode::DUNGEON, request.heroesStatus);
    }
}

/// Returns the effort that a tile of the matrix board takes: none, a fight, or everything that is left on the
/// floor.
static int EffortFor(const MatrixMode& run, int tile) {
    using enum EMatrixTile;
    constexpr int kNever = std::numeric_limits<int>::max();
    const EMatrixTile kind = run.GetETileByCurrentStageFloor(tile);
    if (GameMatrixBoardHelper::IsEnemyTile(kind)) return PowerOf(run.GetListEnemiesByCurrentStageFloor(tile));
    if (kind == GATE_OPENED) return kNever - 1;
    const bool isUseful = kind == UNKNOWN || kind == RUNE || kind == TREE_OF_LIFE;
    return isUseful || GameMatrixBoardHelper::IsChestTile(kind) ? 0 : kNever;
}

/// Plays the newest board, easy tiles first. A defeat ends the run.
void Traveller::PlayMatrix() {
    while (day.minutes > 0 && IsOpen("Matrix")) {
        const auto run = Section<MatrixMode>();
        const auto floor = run.GetCurrentMatrixFloor();
        if (!floor) {
            const int newest = run.GetMaxCurrentStage() + run.IsNewestStageUnlocked(Stage());
            if (run.IsStageCompleted(newest) || !Do(MatrixInitStageRequest{.stage = newest})) return;
            SaveTeam(GameMode::MATRIX);
            continue;
        }
        const auto* board = GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(run.CurrentStage());
        if (!run.HasEnemyInBoard(*board)) Do(MatrixUpdateGateOpenRequest{});
        const int gate = board->GetGateTile(run.CurrentFloorNumber());
        const auto reached = GameMatrixBoardHelper::FindReachable(floor->matrix, {gate}).Cells();
        int next = gate;
        for (int tile = 0; tile < reached.Count(); ++tile)
            if (reached[tile] && EffortFor(run, tile) < EffortFor(run, next)) next = tile;

        bool isOver = next == gate && board->IsFinalFloor(run.CurrentFloorNumber());
        if (const auto enemies = run.GetListEnemiesByCurrentStageFloor(next);
            GameMatrixBoardHelper::IsEnemyTile(floor->GetETileByIndex(next))) {
            Do(MatrixStartBattleRequest{.tileIndex = next});
            const Battle battle = Fight(GameMode::MATRIX, Fighters(run.listHeroes),
                                        [&] { UnitLoader::LoadEnemyFromList(enemies); });
            const Heroes heroes = RunReport::HeroesAfterBattle(run.listHeroes, *battle);
            Do(MatrixCompletedBattleRequest{
                .result = battle->result, .playerHeroesStatus = heroes, .tileIndex = next});
            ReplaceFallen(GameMode::MATRIX, heroes);
            isOver = battle->result != BattleResult::WIN;
        } else if (!isOver) {
            isOver = !Do(MatrixInteractTileRequest{.tileIndex = next, .customData = "0"});
        }
        if (isOver) return static_cast<void>(Do(MatrixFinishStageRequest{.stage = run.CurrentStage()}));
    }
}

/// Joins the first clan that takes him, fights its boss, and sends each friend a gift.
void Traveller::PlayClan() {
    const StoredPlayer& record = client_->record;
    List<Text> ids = kEmpty;
    List<bool> yes = kEmpty;
    for (const auto& [id, status] : record.friends) ids.push_back(id), yes.push_back(true);
    Do(FriendApproveRequest{.friendIds = ids, .isApprove = yes});
    Do(FriendSendAndReceiveGiftRequest{.sendList = ids, .receiveList = ids});
    if (!IsOpen("Clan")) return;
    for (const auto& clan : client_->Ask(GetListClanSuggestRequest{.lang = "en"}).listClans)
        if (clan && clan->info && Do(JoinClanRequest{.clanId = clan->info->id})) break;
    Do(ClanCheckInRequest{});
    while (day.minutes > 0 && Do(ClanBossFightBeginRequest{.bossType = ClanBossType::KING_OF_LIGHT})) {
        const Battle battle = Fight(GameMode::CLAN_BOSS_KOL, Team(),
                                    [] { UnitLoader::LoadClanBoss(ClanBossType::KING_OF_LIGHT); });
        Do(ClanBossFightCompletedRequest{.damage = battle->boss ? battle->boss->damage : 0});
    }
}

}  // namespace talvenor::journey
