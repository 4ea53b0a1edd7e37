#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/describe/Asset.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

/// Whom a hero stands with and fights when the player tries it. content/TestHero/<its name>.json says so, and
/// Default.json for all who need nobody in particular. Heroes are called by their names.
class THSetupState : public Asset {
public:
    std::vector<std::string> supportHeroes, enemyHeroes;  // in the order of their places
    bool isEnableEnemySkill = false;                      // else the enemies only strike
    float respawnDelayTime = 1;                           // seconds that one of the player's side is missing
    // What becomes of the damage that skills do to the player's side, and to the enemies.
    float enemyDamageMultiplier = 1, playerDamageMultiplier = 1;
    bool leavesFallenAllies = false;  // the hero calls them back
    bool waitsForCopies = false;      // the hero comes back when the last of its copies has fallen

    static Ref<THSetupState> Of(std::string_view heroName);
};

/// Both teams of such a battle. All are grown as far as can be.
struct TestHeroParam {
    Ref<THSetupState> setupState;
    BattleHeroInfo playerHero;  // the one that is tried
    List<BattleHeroInfo> supportHeroes = kEmpty, enemyHeroes = kEmpty;
    bool isEnableRaceClass = false;  // both sides gain what their races and classes give

    /// Signature level -1: without its signature.
    static TestHeroParam Of(int heroId, int skinId = 0, int signatureLevel = -1);
    /// Others in place of those who are meant for the hero.
    void SetTeams(const std::vector<std::string>& allies, const std::vector<std::string>& enemies);
};

}  // namespace talvenor
