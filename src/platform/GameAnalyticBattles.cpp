// The analytics events of battles.

#include <map>

#include "battle/HeroBoardInfo.h"
#include "engine/text/Strings.h"
#include "model/battle/BattleResult.h"
#include "model/config/ConfigHero.h"
#include "model/data/ClientDataPlayer.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/TowerRace.h"
#include "platform/GameAnalytic.h"

namespace talvenor {
namespace {

using Details = GameAnalytic::Details;

std::string Lower(BattleResult result) { return ToLower(ToString(result)); }

void Add(Details& details, const GameAnalytic::BestHeroes& tops) {
    details["top_damage_deal"] = tops.topDamageDeal;
    details["top_amount_healed"] = tops.topAmountHealed;
    details["top_damage_taken"] = tops.topDamageTaken;
}

/// Adds the heroes of a saved team as "hero_1", "hero_2" and so on, by their places.
void AddHeroes(Details& details, const ClientDataPlayer& player, const Map<int, Text>& formation) {
    const std::map<int, Text> places(formation.begin(), formation.end());
    for (const auto& [slot, id] : places) {
        const ItemRef item = player.Inventory.FindFromInstanceId(id);
        const auto* hero = item ? HeroHelper::RowOf(*item) : nullptr;
        if (hero) details["hero_" + std::to_string(slot + 1)] = Text(hero->name);
    }
}

std::string NameOf(TowerRace tower) {
    return tower == TowerRace::Normal ? "madness_tower" : ToLower(ToString(tower)) + "_tower";
}

void AddTeams(Details& details, const GameAnalytic::Teams& teams) {
    for (int i = 0; i < 3; ++i) {
        std::string heroes;
        if (const auto* team = teams.Find(i))
            for (const auto& [slot, hero] : *team)
                if (!hero.instanceId.empty()) heroes += std::to_string(hero.id) + ";";
        details["team_" + std::to_string(i + 1)] = heroes;
    }
}

}  // namespace

void GameAnalytic::CampaignEnd(int stage_id, BattleResult result, int retry, const ClientDataPlayer* player,
                               const BestHeroes& tops) {
    if (!player || !player->Data.KeyFormation.camp) return;
    Details details{{"stage_id", std::to_string(stage_id)}, {"result", Lower(result)}, {"retry", retry}};
    Add(details, tops);
    AddHeroes(details, *player, player->Data.KeyFormation.camp->l);
    AddCustomEvent("campaign_end", details);
}
void GameAnalytic::CompleteChapter(int chapter) {
    if (chapter >= 1 && chapter <= 5) AddCustomEvent("complete_chapter" + std::to_string(chapter));
}
void GameAnalytic::CampaignStart(int stage_id, int retry) {
    AddCustomEvent("campaign_start", {{"stage_id", std::to_string(stage_id)}, {"retry", retry}});
}
void GameAnalytic::CampaignFirstLose(int stage_id) {
    AddCustomEvent("campaign_first_lose", {{"stage_id", std::to_string(stage_id)}});
}
void GameAnalytic::CampaignDoubleLoseStreak(int stage_id) {
    AddCustomEvent("campaign_double_lose_streak", {{"stage_id", std::to_string(stage_id)}});
}
void GameAnalytic::CampaignTripleLoseStreak(int stage_id) {
    AddCustomEvent("campaign_triple_lose_streak", {{"stage_id", std::to_string(stage_id)}});
}

void GameAnalytic::TowerStart(int level_index, int retry, TowerRace towerRace) {
    AddCustomEvent(
        "tower_start",
        {{"level_index", std::to_string(level_index)}, {"retry", retry}, {"tower_type", NameOf(towerRace)}});
}
void GameAnalytic::TowerEnd(BattleResult result, int level_index, int retry, const ClientDataPlayer* player,
                            TowerRace towerRace, const BestHeroes& tops) {
    if (!player || !player->Data.KeyFormation.tower) return;
    Details details{
        {"level_index", std::to_string(level_index)}, {"result", Lower(result)}, {"retry", retry}};
    Add(details, tops);
    details["tower_type"] = NameOf(towerRace);
    AddHeroes(details, *player, player->Data.KeyFormation.tower->l);
    AddCustomEvent("tower_end", details);
}
void GameAnalytic::TowerFirstLose(int towerLevel) {
    AddCustomEvent("tower_first_lose", {{"floor_index", std::to_string(towerLevel)}});
}
void GameAnalytic::TowerDoubleLoseStreak(int towerLevel) {
    AddCustomEvent("tower_double_lose_streak", {{"floor_index", std::to_string(towerLevel)}});
}
void GameAnalytic::TowerTripleLoseStreak(int towerLevel) {
    AddCustomEvent("tower_triple_lose_streak", {{"floor_index", std::to_string(towerLevel)}});
}

void GameAnalytic::ArenaStart(const Ids& listHeroes, int playerPoint, int enemyPoint) {
    if (listHeroes.empty()) return;
    Details details = kEmpty;
    AddNumbered(details, "hero_", listHeroes);
    details["player_point"] = playerPoint;
    details["enemy_point"] = enemyPoint;
    AddCustomEvent("arena_start", details);
}
void GameAnalytic::ArenaEnd(BattleResult result, int timeSpend, const Ids& listHeroes, int playerPoint,
                            int enemyPoint, const BestHeroes& tops) {
    if (listHeroes.empty()) return;
    Details details{{"result", Lower(result)}, {"time_spend", timeSpend}};
    AddNumbered(details, "hero_", listHeroes);
    details["player_point"] = playerPoint;
    details["enemy_point"] = enemyPoint;
    Add(details, tops);
    AddCustomEvent("arena_end", details);
}
void GameAnalytic::ArenaFirstLose() { AddCustomEvent("arena_first_lose"); }
void GameAnalytic::ArenaDoubleLoseStreak() { AddCustomEvent("arena_double_lose_streak"); }
void GameAnalytic::ArenaTripleLoseStreak() { AddCustomEvent("arena_triple_lose_streak"); }

void GameAnalytic::TournamentStart(const Teams& teamFormation, int playerTP, int oppTP) {
    Details details = kEmpty;
    AddTeams(details, teamFormation);
    details["current_tournament_league"] = playerTP;
    details["enemy_tournament_league"] = oppTP;
    AddCustomEvent("tournament_start", details);
}
void GameAnalytic::TournamentEnd(BattleResult finalResult, std::string_view timeSpend,
                                 std::string_view roundResult, const Teams& teamFormation, int playerTP,
                                 int oppTP) {
    Details details{
        {"final_result", ToString(finalResult)}, {"time_spend", timeSpend}, {"round_result", roundResult}};
    AddTeams(details, teamFormation);
    details["current_tournament_league"] = playerTP;
    details["enemy_tournament_league"] = oppTP;
    AddCustomEvent("tournament_end", details);
}

void GameAnalytic::ClanBossEnd(std::string_view clanBossName, int timeSpend, const ClientDataPlayer* player,
                               const BestHeroes& tops, unsigned bossEnrage) {
    if (!player) return;
    const KeyFormation& saved = player->Data.KeyFormation;
    const auto& team = clanBossName == "queen_of_darkness" ? saved.qodFormation : saved.kolFormation;
    if (!team) return;
    Details details{{"type", clanBossName}, {"time_spend", timeSpend}};
    Add(details, tops);
    details["boss_enrage"] = std::to_string(bossEnrage);
    AddHeroes(details, *player, team->formation);
    AddCustomEvent("clan_boss_end", details);
}

void GameAnalytic::DungeonEnd(int floorIndex, int nodeIndex, BattleResult result, int retry,
                              const BestHeroes& tops, int server, int campaignStage) {
    Details details{{"floor_index", std::to_string(floorIndex)},
                    {"node_index", std::to_string(nodeIndex)},
                    {"result", Lower(result)},
                    {"retry", retry}};
    Add(details, tops);
    details["server"] = std::to_string(server);
    details["campaign_stage"] = std::to_string(campaignStage);
    AddCustomEvent("dungeon_battle_end", details);
}
void GameAnalytic::ClanBossStart(std::string_view clanBossName) {
    AddCustomEvent("clan_boss_start", {{"type", clanBossName}});
}

void GameAnalytic::DungeonStart(int floorIndex, int nodeIndex, int server, int campaignStage) {
    AddCustomEvent("dungeon_battle_start", {{"floor_index", std::to_string(floorIndex)},
                                            {"node_index", std::to_string(nodeIndex)},
                                            {"server", std::to_string(server)},
                                            {"campaign_stage", std::to_string(campaignStage)}});
}
void GameAnalytic::DungeonUseElixir(int floor, int nodeIndex, int enemyHighestLevel,
                                    int playerHeroHighestLevel, int server, int campaignStage) {
    AddCustomEvent("dungeon_use_elixir", {{"floor_index", std::to_string(floor)},
                                          {"node_index", std::to_string(nodeIndex)},
                                          {"enemy_highest_level", enemyHighestLevel},
                                          {"player_hero_highest_level", playerHeroHighestLevel},
                                          {"server", std::to_string(server)},
                                          {"campaign_stage", std::to_string(campaignStage)}});
}
void GameAnalytic::DungeonRelicClaim(std::string_view runeId) {
    AddCustomEvent("dungeon_relic_claim", {{"rune_id", runeId}});
}
void GameAnalytic::EventForbiddenDungeonStart(int campaign_stage) {
    AddCustomEvent("forbidden_dungeon_start", {{"campaign_stage", std::to_string(campaign_stage)}});
}
void GameAnalytic::EventForbiddenDungeonEnterFloor(int campaign_stage, int floor) {
    AddCustomEvent("forbidden_dungeon_enter_floor",
                   {{"campaign_stage", std::to_string(campaign_stage)}, {"floor", std::to_string(floor)}});
}

void GameAnalytic::AscensionTrialFloorStart(int floor_index, int campaign_stage, int server) {
    AddCustomEvent("ascension_trial_floor_start", {{"floor_index", std::to_string(floor_index)},
                                                   {"campaign_stage", std::to_string(campaign_stage)},
                                                   {"server", std::to_string(server)}});
}
void GameAnalytic::AscensionTrialFloorEnd(int floor_index, BattleResult result, int campaign_stage,
                                          int server) {
    AddCustomEvent("ascension_trial_floor_end", {{"floor_index", std::to_string(floor_index)},
                                                 {"result", ToString(result)},
                                                 {"campaign_stage", std::to_string(campaign_stage)},
                                                 {"server", std::to_string(server)}});
}
void GameAnalytic::AscensionTrialChestCollected(int floor_index, std::string_view chest_name,
                                                int campaign_stage, int server) {
    AddCustomEvent("ascension_trial_chest_collected", {{"floor_index", std::to_string(floor_index)},
                                                       {"chest_name", chest_name},
                                                       {"campaign_stage", std::to_string(campaign_stage)},
                                                       {"server", std::to_string(server)}});
}
void GameAnalytic::AscensionTrialSendHelp(int floor_index, int campaign_stage, int server) {
    AddCustomEvent("ascension_trial_send_help", {{"floor_index", std::to_string(floor_index)},
                                                 {"campaign_stage", std::to_string(campaign_stage)},
                                                 {"server", std::to_string(server)}});
}
void GameAnalytic::EventMatrixStart(int campaign_stage) {
    AddCustomEvent("event_matrix_start", {{"campaign_stage", std::to_string(campaign_stage)}});
}
void GameAnalytic::EventMatrixEnterFloor(int campaign_stage, int floor) {
    AddCustomEvent("event_matrix_enter_floor",
                   {{"campaign_stage", std::to_string(campaign_stage)}, {"floor", std::to_string(floor)}});
}

}  // namespace talvenor
