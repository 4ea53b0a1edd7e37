#include "battle/flow/BattleAnalytics.h"

#include "battle/BattleStatisticsHeroData.h"
#include "battle/GameManager.h"
#include "battle/PFBattleLogInfo.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/flow/FormationStore.h"
#include "battle/flow/TeamBattles.h"
#include "config/ConfigCampaignChapter.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/io/Preferences.h"
#include "modes/dungeon/DungeonMode.h"
#include "net/messages/ArenaMessages.h"
#include "platform/GameAnalytic.h"

namespace talvenor {
namespace {

using Hero = std::shared_ptr<BattleStatisticsHeroData>;

Text Top(const Hero& hero, int BattleStatisticsHeroData::*amount) {
    const auto* record = hero ? GameConfigManager::configHero->GetConfigRecordById(hero->heroId) : nullptr;
    return record ? "hero_" + std::string(record->name) + "," + std::to_string((*hero).*amount)
                  : Text(kEmpty);
}
GameAnalytic::Tops TopsOf(const FinishedBattle& battle) {
    using Data = BattleStatisticsHeroData;
    if (!battle.log) return {kEmpty, kEmpty, kEmpty};
    return {Top(battle.log->GetPlayerHeroDealHighestDamage(), &Data::dealDamage),
            Top(battle.log->GetPlayerHeroHighestAmountHealed(), &Data::heal),
            Top(battle.log->GetPlayerHeroHighestTakenDamage(), &Data::takeDamage)};
}

/// A fourth loss in a row is none to tell of.
void TellStreak(Losses losses, auto first, auto second, auto third) {
    if (losses.isFirst) first();
    if (losses.before == 1) second();
    if (losses.before == 2) third();
}

Text CatalogIdOf(int heroId) {
    const auto* record = GameConfigManager::configHero->GetConfigRecordById(heroId);
    return record ? Text(record->catalogId) : Text();
}

void ArenaBegun(const ClientDataPlayer& me) {
    GameAnalytic::Ids heroes = kEmpty;
    if (const FormationRef& team = FormationStore::Instance().listPlayerBattle)
        for (const auto& [slot, hero] : *team)
            if (const Text id = CatalogIdOf(hero.id); !id.empty()) heroes.push_back(id);
    GameAnalytic::ArenaStart(heroes, me.Statistic.LadderPoint, PopupSetupTeam::param.opponentLadderPoint);
}

}  // namespace

void BattleAnalytics::Begun(GameMode mode) {
    const ClientDataPlayer* player = ClientDataPlayer::PlayerMe();
    if (!player) return;
    const ClientDataPlayer& me = *player;
    const PopupSetupTeamParam& setup = PopupSetupTeam::param;
    const int stage = me.Statistic.Stage, server = me.Statistic.Server;
    const auto& dungeon = me.Data.KeyGameMode.DungeonMode;
    switch (mode) {
        case GameMode::CAMPAIGN:
            return GameAnalytic::CampaignStart(stage, Preferences::GetInt("retryCampaign"));
        case GameMode::TOWER:
            if (setup.towerRace == TowerRace::Normal)
                GameAnalytic::TowerStart(me.Statistic.TowerLevel, Preferences::GetInt("retryTower"),
                                         setup.towerRace);
            return;
        case GameMode::ARENA:
            return ArenaBegun(me);
        case GameMode::TOURNAMENT:
            return GameAnalytic::TournamentStart(FormationStore::Instance().listPlayerTeamTournamentAtk,
                                                 me.Statistic.TournamentPoint, setup.opponentTournamentPoint);
        case GameMode::DUNGEON:
            if (dungeon && dungeon->nextNode)
                GameAnalytic::DungeonStart(dungeon->floor, dungeon->nextNode->node, server, stage);
            return;
        case GameMode::CLAN_BOSS_KOL:
            return GameAnalytic::ClanBossStart("king_of_light");
        case GameMode::CLAN_BOSS_QOD:
            return GameAnalytic::ClanBossStart("queen_of_darkness");
        case GameMode::TRAIL_ASCENSION:
            return GameAnalytic::AscensionTrialFloorStart(setup.floorTrailAscension, stage, server);
        default:
            return;
    }
}

void BattleAnalytics::CampaignEnded(const FinishedBattle& battle, BattleResult result, const Reward& reward,
                                    int stage, Losses losses) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (result == BattleResult::LOSE) {
        TellStreak(
            losses, [=] { GameAnalytic::CampaignFirstLose(stage); },
            [=] { GameAnalytic::CampaignDoubleLoseStreak(stage); },
            [=] { GameAnalytic::CampaignTripleLoseStreak(stage); });
        return GameAnalytic::CampaignEnd(stage, result, losses.before + 1, me, TopsOf(battle));
    }
    GameAnalytic::EarnVirtualCurrency(reward, "campaign_completed_reward");
    GameAnalytic::CampaignEnd(stage, result, losses.before, me, TopsOf(battle));
    const int next = me ? me->Statistic.Stage : 0;
    const auto* record = GameConfigManager::configCampaignChapter->GetConfigById(next);
    if (record && record->IsInterstitialStage()) GameAnalytic::CompleteChapter(next / 100);
    constexpr int kAfterTutorial = 105;
    if (next == kAfterTutorial) GameAnalytic::FinishTutorial();
}

void BattleAnalytics::TowerEnded(const FinishedBattle& battle, BattleResult result, const Reward& reward,
                                 int level, Losses losses) {
    const bool isLost = result == BattleResult::LOSE;
    if (!isLost) GameAnalytic::EarnVirtualCurrency(reward, "tower_completed_reward");
    if (battle.setup.towerRace != TowerRace::Normal) return;
    if (isLost)
        TellStreak(
            losses, [=] { GameAnalytic::TowerFirstLose(level); },
            [=] { GameAnalytic::TowerDoubleLoseStreak(level); },
            [=] { GameAnalytic::TowerTripleLoseStreak(level); });
    GameAnalytic::TowerEnd(result, level, losses.before + isLost, ClientDataPlayer::PlayerMe(),
                           battle.setup.towerRace, TopsOf(battle));
}

void BattleAnalytics::ArenaEnded(const FinishedBattle& battle, const ArenaCompletedResponse& answer,
                                 Losses losses) {
    if (answer.battleResult == BattleResult::LOSE)
        TellStreak(losses, GameAnalytic::ArenaFirstLose, GameAnalytic::ArenaDoubleLoseStreak,
                   GameAnalytic::ArenaTripleLoseStreak);
    else
        GameAnalytic::EarnVirtualCurrency(answer.giftPack, "arena_win_reward");
    if (battle.setup.isRevenge) return;
    GameAnalytic::Ids heroes = kEmpty;
    for (const FinishedBattle::Unit& unit : battle.units)
        if (const Text id = unit.isPlayer ? CatalogIdOf(unit.heroId) : Text(); !id.empty())
            heroes.push_back(id);
    GameAnalytic::ArenaEnd(answer.battleResult, battle.seconds, heroes, answer.playerNewLP,
                           answer.opponentNewLP, TopsOf(battle));
}

void BattleAnalytics::TournamentEnded(const FinishedBattle& battle, BattleResult result) {
    const TeamBattles& match = *GameManager::instance->teamBattles;
    GameAnalytic::TournamentEnd(result, match.StrTimeBattleTeam, match.StrRoundResult,
                                FormationStore::Instance().listPlayerTeamTournamentAtk, match.LastPlayerTP,
                                battle.setup.opponentTournamentPoint);
}

void BattleAnalytics::ClanBossEnded(const FinishedBattle& battle, const Reward& reward) {
    GameAnalytic::EarnVirtualCurrency(reward, "clan_boss_completed_reward");
    const bool isQueen = battle.gameMode == GameMode::CLAN_BOSS_QOD;
    GameAnalytic::ClanBossEnd(isQueen ? "queen_of_darkness" : "king_of_light", battle.seconds,
                              ClientDataPlayer::PlayerMe(), TopsOf(battle),
                              battle.boss ? battle.boss->enrage : 1);
}

void BattleAnalytics::DungeonEnded(const FinishedBattle& battle, int floor, int node, Losses losses) {
    const MyStatistic& me = ClientDataPlayer::PlayerMe()->Statistic;
    GameAnalytic::DungeonEnd(floor, node, battle.result, losses.before, TopsOf(battle), me.Server, me.Stage);
}

void BattleAnalytics::TrailEnded(const FinishedBattle& battle) {
    const MyStatistic& me = ClientDataPlayer::PlayerMe()->Statistic;
    GameAnalytic::AscensionTrialFloorEnd(battle.setup.floorTrailAscension, battle.result, me.Stage,
                                         me.Server);
}

}  // namespace talvenor
