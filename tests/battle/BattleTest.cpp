#include <gtest/gtest.h>

#include "battle/BattleSignals.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DataSkill.h"
#include "model/battle/BattleResult.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

// Makes a battle at a level at which all heroes have all their skills.
Battle SevenAgainstSeven(uint64_t seed) {
    return Battle({Hero("Durin").Level(130), Hero("Kha").Level(130), Hero("Haze").Level(130),
                   Hero("Madhawk").Level(130), Hero("Diggy").Level(130), Hero("Lorki").Level(130),
                   Hero("Zak").Level(130)},
                  {Hero("Tranqui").Level(130), Hero("Elisa").Level(130), Hero("Viktor").Level(130),
                   Hero("Lynn").Level(130), Hero("Jeath").Level(130), Hero("Ragnuk").Level(130),
                   Hero("Ares").Level(130)},
                  seed);
}

TEST(Battle, ASeedFixesAllThatHappens) {
    const auto fight = [](uint64_t seed) {
        Battle battle = SevenAgainstSeven(seed);
        battle.Run(20);
        EXPECT_EQ(battle.errors, "");
        return battle.Trace();
    };
    const uint64_t first = fight(7);
    EXPECT_EQ(fight(7), first);
    EXPECT_NE(fight(8), first);
}

TEST(Battle, EndsWhenASideHasFallen) {
    Battle battle({Hero("Kha").Level(60)}, {Hero("Pip")});
    for (int second = 0; second < 60 && !battle.Game().isEndGame; ++second) battle.Run(1);
    EXPECT_EQ(battle.Game().battleResult, BattleResult::WIN);
    EXPECT_TRUE(battle.Enemy()->IsDied());
    EXPECT_GT(battle.Mine()->CurrentHp(), 0);
}

TEST(Battle, IsDecidedByABlowAndEndsWithItsStep) {
    Battle battle({Dummy(), Dummy()}, {Dummy()});
    int ends = 0;
    const Subscription told = Messages::Of(MessageType::OnEndBattle).Add([&](const auto&) { ++ends; });
    battle.Enemy()->ImDead();
    // The last blow may set off more damage. All units are still there then, but it changes nothing.
    const float hp = battle.Mine()->CurrentHp();
    SkillDamage::Deal(battle.Enemy(), battle.Mine(), 100, DamageType::Pure);
    EXPECT_EQ(battle.Mine()->CurrentHp(), hp);
    EXPECT_EQ(battle.Mine()->totalTakeDamage, 0);
    EXPECT_EQ(battle.Mine()->Fury(), 0);
    battle.Mine(0)->ImDead();
    battle.Mine(1)->ImDead();
    EXPECT_EQ(ends, 0);
    battle.Run(0.1f);
    Messages::Of(MessageType::OnEndBattle).Remove(told);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(battle.Game().battleResult, BattleResult::WIN);
    EXPECT_EQ(battle.errors, "");
}

TEST(Battle, FightersWalkUntilTheyReachEachOther) {
    Battle battle({Hero("Kha").At(0, 0)}, {Dummy().At(5, 6)});
    battle.Run(12);
    EXPECT_LT(battle.Enemy()->CurrentHp(), static_cast<float>(battle.Enemy()->MaxHP()));
    EXPECT_LE(KMathf::RangeHexOdd_R(battle.Mine()->GridPoint(), {5, 6}), 1);
    EXPECT_EQ(battle.Enemy()->GridPoint(), Vector2Int(5, 6));
}

TEST(Battle, ADeadUnitFreesItsCell) {
    Battle battle({Dummy()}, {Dummy().At(2, 5), Dummy().At(3, 5)});
    battle.Enemy()->ImDead();
    battle.Run(0.1f);
    EXPECT_TRUE(battle.Game().chessBoard->IsFreeGrid({2, 5}));
    EXPECT_FALSE(battle.Game().chessBoard->IsFreeGrid({3, 5}));
    EXPECT_FALSE(battle.Game().isEndGame);
}

TEST(Battle, TellsOfEveryStep) {
    Battle battle({Hero("Bram").At(2, 1)}, {Dummy().At(2, 6)});
    std::vector<Vector2Int> way{{2, 1}};
    const Subscription steps = Messages::Of(MessageType::OnHeroMoveTo).Add([&](const HeroMoveToInfo& step) {
        EXPECT_EQ(step.moveObj, Ref<SceneObject>(&battle.Mine()->Owner()));
        EXPECT_EQ(step.from, way.back());
        way.push_back(step.to);
    });
    battle.Run(5);
    Messages::Of(MessageType::OnHeroMoveTo).Remove(steps);
    EXPECT_GT(way.size(), 3u);
    EXPECT_EQ(way.back(), battle.Mine()->GridPoint());
}

// The effects of one use must neither be renewed nor ended by the next one.
TEST(Skill, ItsNextUseNeedsNoNewCopyYetCountsByItself) {
    Battle battle({Hero("Zak").At(2, 2).Level(240).Fury(100)}, {Dummy().At(2, 3).Level(240)});
    const float before = battle.Mine()->PercentDecreaseDamge();
    battle.Run(2);  // of the 5 seconds that his protection lasts
    const float gained = battle.Mine()->PercentDecreaseDamge() - before;
    const size_t controllers = AbilityManager::Instance().AllAbilityInGame.size();
    EXPECT_GT(gained, 0);

    battle.Mine()->SetFury(100);
    battle.Run(2);
    EXPECT_NEAR(battle.Mine()->PercentDecreaseDamge() - before, 2 * gained, 0.1f);
    EXPECT_EQ(AbilityManager::Instance().AllAbilityInGame.size(), controllers);
}

// Every hero uses his ultimate without errors, at several levels.
class Ultimate : public testing::TestWithParam<int> {
protected:
    Ultimate() { Battle tables({Dummy()}, {Dummy()}); }
};

TEST_P(Ultimate, IsUsedWhenTheFuryIsFull) {
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records()) {
        if (!AbilityManager::Instance().Get("[DataSkill]" + hero->abilities()[0]))
            continue;  // this skill isn't written yet
        SCOPED_TRACE(hero->name);
        Battle battle(
            {Hero(hero->name).At(2, 2).Level(GetParam()).Fury(100), Dummy().At(1, 1), Dummy().At(0, 0)},
            {Dummy().At(2, 3), Dummy().At(3, 3), Dummy().At(3, 5).Level(GetParam())});
        battle.Run(0.1f);
        battle.Mine(2)->ImDead();  // some ultimates need a fallen ally
        battle.Run(6);
        EXPECT_LT(battle.Mine()->Fury(), 100);
        EXPECT_EQ(battle.errors, "");
    }
}
INSTANTIATE_TEST_SUITE_P(Levels, Ultimate, testing::Values(1, 130));

}  // namespace
}  // namespace talvenor
