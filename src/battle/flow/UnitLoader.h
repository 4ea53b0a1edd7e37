#pragma once

#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

class AIController;
class BaseCharacter;
class CharacterData;
enum class ClanBossType : int;
enum class GameMode : int;
enum class TowerRace : int;
struct BattleSetup;

/// Puts units on the board.
///
/// The code is in two files: UnitLoader.cpp (single units and teams) and UnitLoaderEnemies.cpp (stages,
/// towers and bosses). A side is the tag "Player" or "Enemy".
struct UnitLoader {
    using Unit = Ref<AIController>;
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

    // --- One unit
    /// Creates a unit that isn't on the board yet. `model` replaces the hero's own model.
    static Unit LoadAIController(const BattleHeroInfo& hero, std::string_view tag,
                                 std::string_view model = "");
    static Unit LoadBossContorller(const BattleHeroInfo& boss, std::string_view tag);
    /// Returns the path of a hero's model. Each skin has a model of its own.
    static std::string ModelOf(const CharacterData& data, int skinId);
    /// Puts a unit on the cell of its place in the formation.
    static void PutOnBoard(const Unit& unit, const BattleHeroInfo& hero);
    static Unit Add(const BattleHeroInfo& hero, std::string_view tag) {
        Unit unit = LoadAIController(hero, tag);
        PutOnBoard(unit, hero);
        return unit;
    }

    /// Adds a unit with the HP that it has left.
    static Unit AddWithSavedHp(const BattleHeroInfo& hero, std::string_view tag);

    /// Shows the effect of a hero that takes its place in the set-up.
    static void ShowArrival(const Unit& unit);

    // --- The player's side, which replaces the units that stood there. Rented heroes can only fight a
    // limited number of times, and then leave their place.
    static void LoadPlayerHeroes(BattleSetup& param, bool spawnFx);

    // --- Teams
    /// Adds enemies to those that are there.
    static void LoadEnemyFromList(const HeroTeam& listConf);
    static void LoadEnemyFromList(const Heroes& listHeroes);
    /// Replaces a side by one of several teams. For the attacker of a castle, all teams but the
    /// first are only marked as hidden.
    static void LoadHeroesFromTeam(const List<HeroTeam>& listTeam, int team, std::string_view playerTag);
    static void LoadHeroesFromTeamInCastleMode(const HeroTeams& dictTeam, int team,
                                               std::string_view playerTag);

    // --- Enemies of modes (UnitLoaderEnemies.cpp)
    static void LoadEnemyFromCampaignStage(int stage);
    /// Replaces the enemies by those of a level of the tower that the team is set up for.
    static void LoadEnemyFromTowerLevel(int towerLevel);
    static void LoadBoss(int bossId);
    static void LoadClanBoss(ClanBossType bossType);
    static void LoadBossFromList(const HeroTeam& listConf);
    /// Adds a hero that is enlarged and strengthened to a boss.
    static void LoadMysteryBoss(const std::shared_ptr<BattleHeroInfo>& bossInfo, float scale, float mulStatHP,
                                float critChance, std::string_view abilityList);

private:
    static void ClearSide(std::string_view tag);
};

}  // namespace talvenor
