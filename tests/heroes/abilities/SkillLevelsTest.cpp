#include <gtest/gtest.h>

#include <array>
#include <map>
#include <utility>

#include "model/config/ConfigHero.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Levels = std::array<int, 2>;  // of the ultimate and the first skill

/// Returns a hash of a fight in which the first hero's skills have these levels, and all others the highest.
uint64_t Fight(const ConfigHeroRecord& hero, Levels levels, uint64_t seed) {
    constexpr int kHero = 100, kOthers = 130;
    const auto* row = GameConfigManager::configSkillLevel->GetConfigRecordByRarity(hero.GetHeroRarity());
    auto& required = const_cast<ConfigSkillLevelRecord*>(row)->levels;
    const std::array told{required[0], required[1]};
    for (size_t skill = 0; skill < levels.size(); ++skill)
        required[skill] = {levels[skill] > 0 ? 1 : kHero + 1, levels[skill] > 1 ? 1 : kHero + 1,
                           levels[skill] > 2 ? 1 : kHero + 1};
    const auto put = [&](const char* name) { return Hero(name).Level(seed % 3 ? kOthers : kHero + 1); };
    Battle battle({Hero(hero.name).Level(kHero).Health(seed % 2 ? 50000 : 0), put("Diggy"), put("ClockCrank"),
                   put("Thistle"), put("Grum"), put("Oona")},
                  {put("Durin").Health(seed % 4 ? 0 : 100000), put("Haze"), put("Doridezi").At(5, 6),
                   put("Golemus"), put("Akyla"), put("Finn").At(0, 6)},
                  seed);
    std::tie(required[0], required[1]) = std::tie(told[0], told[1]);

    // There is somebody to heal, to call back and to finish off, and fury for several ultimates. In some
    // fights, the hero falls twice.
    battle.Mine()->SetCurrentHp(battle.Mine()->CurrentHp() / 2);
    for (size_t i = 0; i < 5; ++i) {
        if (i == 2 && battle.Mine(3)) battle.Mine(3)->SetCurrentHp(0);
        if (i % 2 && battle.Enemy(i) && battle.Enemy(i)->IsAlive()) battle.Enemy(i)->SetCurrentHp(1);
        if (battle.Mine() && battle.Mine()->IsAlive()) {
            battle.Mine()->SetFury(100);
            if (i > 2 && seed % 3 == 0) Kill(battle.Mine());
        }
        battle.Run(8);
    }
    EXPECT_EQ(battle.errors, "");
    return battle.Trace();
}

TEST(SkillLevels, EachChangesAFight) {
    using Steps = std::vector<std::pair<Levels, Levels>>;
    const Steps common{{{1, 0}, {2, 0}}, {{2, 0}, {2, 1}}};
    const Steps all{{{1, 3}, {2, 3}}, {{2, 3}, {3, 3}}, {{3, 1}, {3, 2}}, {{3, 2}, {3, 3}}};
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records()) {
        std::map<std::pair<Levels, uint64_t>, uint64_t> fights;
        const auto fight = [&](Levels levels, uint64_t seed) {
            const auto [known, isNew] = fights.try_emplace({levels, seed});
            if (isNew) known->second = Fight(*hero, levels, seed);
            return known->second;
        };
        for (const auto& [before, after] : hero->GetHeroRarity() == ItemRarity::Common ? common : all) {
            uint64_t seed = 1;
            while (seed <= 40 && fight(before, seed) == fight(after, seed)) ++seed;
            EXPECT_LE(seed, 40u) << hero->name << " gains nothing from " << before[0] << before[1] << " to "
                                 << after[0] << after[1];
        }
    }
}

}  // namespace
}  // namespace talvenor
