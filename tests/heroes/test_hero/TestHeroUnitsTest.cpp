#include <gtest/gtest.h>

#include <algorithm>

#include "battle/board/ChessManager.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/units/AIController.h"
#include "heroes/test_hero/THSetupState.h"
#include "heroes/test_hero/TestHeroUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

struct Trial : Battle {
    Trial(std::string_view hero, bool hasSignature) : Battle({Dummy()}, {Dummy()}) {
        Game().heroesManager->ClearAll();
        Run(0.1f);
        const auto heroes = GameConfigManager::configHero->Records();
        const int id = (*std::ranges::find(heroes, hero, &ConfigHeroRecord::name))->id;
        Game().setup.gameMode = GameMode::TEST_HERO;
        Game().StartTestHeroPhase(TestHeroParam::Of(id, 0, hasSignature ? 30 : -1));
        Run(4.1f);
    }
    static Unit TestedHero() { return TestHeroUnits::TestedHero(); }
    /// Casts the ultimate whenever that is possible; returns how often.
    int CastFor(int seconds) {
        int casts = 0;
        for (int i = 0; i < seconds; ++i) {
            Run(1);
            SkillController* skills =
                TestedHero() && TestedHero()->IsAlive() ? TestedHero()->SkillController_().Get() : nullptr;
            const auto ultimate = skills ? skills->FindUltimateSkill() : nullptr;
            if (!ultimate || !skills->IsDoneAllSkill()) continue;
            ultimate->RequestUseSkill();
            casts += skills->CurrentSkill == ultimate;
        }
        return casts;
    }
    size_t Units() const { return Game().heroesManager->listHeroOnBoard.size(); }
};

class EveryHeroTried : public testing::TestWithParam<std::string> {};

TEST_P(EveryHeroTried, CastsAgainAndAgainAndNobodyStaysAway) {
    for (const bool hasSignature : {false, true}) {
        SCOPED_TRACE(hasSignature ? "with its signature" : "without");
        Trial trial(GetParam(), hasSignature);
        const size_t units = trial.Units();
        EXPECT_GT(trial.CastFor(25), 3);
        EXPECT_LE(trial.Units(), units + 12) << "bodies and summons go";
        for (int i = 0; i < 20 && !trial.TestedHero()->IsAlive(); ++i) trial.Run(1);
        EXPECT_TRUE(trial.TestedHero()->IsAlive());
        EXPECT_TRUE(trial.Game().IsBattlePhase());
        trial.Game().ResetGame();  // whatever it was doing
        EXPECT_FALSE(trial.TestedHero());
        EXPECT_EQ(trial.errors, "");
    }
}

TEST(TestHeroUnits, SonataAlwaysHasAFallenAllyToRevive) {
    Trial trial("Sonata", false);
    const auto hasFallen = [&] {
        return std::ranges::any_of(trial.Game().heroesManager->listHeroOnBoard, [&](const auto& hero) {
            const Battle::Unit unit = hero ? hero->Character() : nullptr;
            return unit && unit != trial.TestedHero() && unit->IsPlayerUnit() && unit->IsDied();
        });
    };
    int casts = 0;
    for (int second = 0, without = 0; second < 30; ++second) {
        casts += trial.CastFor(1);
        without = hasFallen() ? 0 : without + 1;
        EXPECT_LT(without, 2) << "after " << second << " s";
    }
    EXPECT_GT(casts, 3);
}

std::vector<std::string> Names() {
    GameConfigManager::LoadAll();
    std::vector<std::string> names;
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records()) names.push_back(hero->name);
    return names;
}

INSTANTIATE_TEST_SUITE_P(, EveryHeroTried, testing::ValuesIn(Names()),
                         [](const auto& hero) { return hero.param; });

}  // namespace
}  // namespace talvenor
