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

/// Puts units on the board of the next battle.
///
/// In two sources: UnitLoader.cpp (any unit, and the player's teams), UnitLoaderEnemies.cpp (stages, towers
/// and bosses). A side is the tag "Player" or "Enemy".
struct UnitLoader {
    using Unit = Ref<AIController>;
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

    // --- One unit: it stands nowhere yet
    /// It may look like somebody else.
    static Unit LoadAIController(const BattleHeroInfo& hero, std::string_view tag,
                                 std::string_view model = "");
    static Unit LoadBossContorller(const BattleHeroInfo& boss, std::string_view tag);
    /// Some skins are models of their own.
    static std::string ModelOf(const CharacterData& data, int skinId);
    /// On the cell of its place in the formation.
    static void PutOnBoard(const Unit& unit, const BattleHeroInfo& hero);
    static Unit Add(const BattleHeroInfo& hero, std::string_view tag) {
        Unit unit = LoadAIController(hero, tag);
        PutOnBoard(unit, hero);
        return unit;
    }

    /// With what is left of its HP.
    static Unit AddWounded(const BattleHeroInfo& hero, std::string_view tag);

    /// What is seen when a hero joins a team that is set up.
    static void ShowArrival(const Unit& unit);

    // --- The player's side, in place of who stood there. Rented heroes fight only so often,
    // and leave their place then.
    static void LoadPlayerHeroes(BattleSetup& param, bool spawnFx);

    // --- Enemies, beside those who are there
    static void LoadEnemyFromList(const HeroTeam& listConf);
    static void LoadEnemyFromList(const Heroes& listHeroes);
    /// One of several teams takes the place of a side. Where there is no such team, nothing happens.
    static void LoadHeroesFromTeam(const List<HeroTeam>& listTeam, int team, std::string_view playerTag);
    static void LoadHeroesFromTeamInCastleMode(const HeroTeams& dictTeam, int team,
                                               std::string_view playerTag);

    // --- Enemies of modes (UnitLoaderEnemies.cpp)
    static void LoadEnemyFromCampaignStage(int stage);
    /// Of the tower that the team is set up for.
    static void LoadEnemyFromTowerLevel(int towerLevel);
    static void LoadBoss(int bossId);
    static void LoadClanBoss(ClanBossType bossType);
    static void LoadBossFromList(const HeroTeam& listConf);
    /// A hero of an enemy team that has grown beyond itself.
    static void LoadMysteryBoss(const std::shared_ptr<BattleHeroInfo>& bossInfo, float scale, float mulStatHP,
                                float critChance, std::string_view abilityList);

private:
    static void ClearSide(std::string_view tag);
};

}  // namespace talvenor
