#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/describe/Asset.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

/// The allies and enemies of a hero in its test battle, from content/handmade/TestHero/<its name>.json, or
/// from Default.json if there is no such file. Heroes are given by name.
class THSetupState : public Asset {
public:
    std::vector<std::string> supportHeroes, enemyHeroes;  // in the order of their places
    bool isEnableEnemySkill = false;                      // else the enemies only use normal attacks
    // Seconds until a dead unit of the player's side comes back. With fewer than two others alive, it comes
    // back at once.
    float respawnDelayTime = 1;
    // Factors of the damage that skills do to the player's side, and to the enemies.
    float enemyDamageMultiplier = 1, playerDamageMultiplier = 1;
    bool leavesFallenAllies = false;  // so that the hero can revive them
    bool waitsForCopies = false;      // the hero comes back when the last of its copies has fallen

    static Ref<THSetupState> Of(std::string_view heroName);
};

/// Both teams of a test battle.
struct TestHeroParam {
    Ref<THSetupState> setupState;
    BattleHeroInfo playerHero;  // the hero that is tested
    List<BattleHeroInfo> supportHeroes = kEmpty, enemyHeroes = kEmpty;
    bool isEnableRaceClass = false;  // both sides gain what their races and classes give

    /// Returns the teams for the test of a hero. With signature level -1, the hero has no signature item.
    static TestHeroParam Of(int heroId, int skinId = 0, int signatureLevel = -1);
    /// Replaces the allies and enemies that the hero's file defines.
    void SetTeams(const std::vector<std::string>& allies, const std::vector<std::string>& enemies);
};

}  // namespace talvenor
