/*
 * Turns a hero's id into the two teams of its test battle. TestHeroParam::Of looks up the hero's
 * name, loads the setup under that name or the default one, and hands its lists of names to
 * SetTeams, which finds each hero and gives it a slot. Both teams take their signature level from
 * playerHero, so that has to be filled before SetTeams runs.
 */
#include "heroes/test_hero/THSetupState.h"

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/io/Content.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(THSetupState,
         MEMBERS(supportHeroes, enemyHeroes, isEnableEnemySkill, respawnDelayTime, enemyDamageMultiplier,
                 playerDamageMultiplier, leavesFallenAllies, waitsForCopies));

Ref<THSetupState> THSetupState::Of(std::string_view heroName) {
    const std::string own = "TestHero/" + std::string(heroName);
    const bool hasOwn = !Content::FileOf(own, {".json"}).empty();
    return Assets::Load<THSetupState>(hasOwn ? own : "TestHero/Default");
}

namespace {

BattleHeroInfo Grown(int heroId, int slot, int signatureLevel) {
    return {
        .idx = slot, .id = heroId, .level = 240, .tier = 5, .division = 4, .signatureLevel = signatureLevel};
}

List<BattleHeroInfo> Team(const std::vector<std::string>& names, std::span<const int> slots, int signature) {
    List<BattleHeroInfo> team = kEmpty;
    // Stops at the shorter list, so names beyond the slots are dropped. An unknown name is logged
    // and leaves its slot empty: of A, X, B for slots 0, 2, 3, with X unknown, B still gets slot
    // 3.
    for (size_t i = 0; i < std::min(names.size(), slots.size()); ++i) {
        if (const auto* hero = GameConfigManager::configHero->Find(&ConfigHeroRecord::name, names[i]))
            team.push_back(Grown(hero->id, slots[i], signature));
        else
            LogError("There is no hero {}", names[i]);
    }
    return team;
}

}  // namespace

TestHeroParam TestHeroParam::Of(int heroId, int skinId, int signatureLevel) {
    constexpr int kPlace = 1;
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordById(heroId);
    TestHeroParam param{.setupState = THSetupState::Of(hero ? hero->name : ""),
                        .playerHero = Grown(heroId, kPlace, signatureLevel)};
    param.playerHero.skinId = skinId;
    if (param.setupState) param.SetTeams(param.setupState->supportHeroes, param.setupState->enemyHeroes);
    return param;
}

void TestHeroParam::SetTeams(const std::vector<std::string>& allies,
                             const std::vector<std::string>& enemies) {
    // Slot 1 is left out because Of gives it to the tested hero.
    constexpr std::array kBesideIt{0, 2, 3, 4, 5, 6};
    constexpr std::array kBeforeIt{0, 1, 2, 3, 4, 5, 6};
    supportHeroes = Team(allies, kBesideIt, playerHero.signatureLevel);
    enemyHeroes = Team(enemies, kBeforeIt, playerHero.signatureLevel);
}

}  // namespace talvenor
