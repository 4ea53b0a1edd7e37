#include <gtest/gtest.h>

#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/replay/ReplayManager.h"
#include "battle/skills/SkillController.h"
#include "battle/units/AIController.h"
#include "heroes/test_hero/TestHeroManager.h"
#include "support/Battle.h"

namespace talvenor {

TEST(TestHeroPhase, FightsWithoutAnEndAndOnlyTheTriedHeroHasSkills) {
    Battle battle({Dummy()}, {Dummy()});
    GameManager& game = battle.Game();
    game.heroesManager->ClearAll();
    battle.Run(0.1f);
    game.gameMode = GameMode::TEST_HERO;
    TestHeroManager::isTestingHero = true;
    constexpr int kDurin = 1, kKha = 2, kHaze = 6;
    const Battle::Unit hero = game.StartTestHeroPhase({.playerHero = {.heroId = kDurin, .formationId = 1},
                                                       .supportHeroes = {{.heroId = kKha, .formationId = 0}},
                                                       .enemyHeroes = {{.heroId = kHaze, .formationId = 0}}});
    TestHeroManager::currentHeroCharacter = hero;
    ASSERT_TRUE(hero);
    EXPECT_EQ(hero->Fury(), 50);
    EXPECT_EQ(hero->GridPoint(), ChessBoardHexagon::PLAYER_FORMATION[1]);
    battle.Run(4.2f);
    EXPECT_TRUE(game.IsBattlePhase());
    EXPECT_FALSE(ReplayManager::IsRecording());
    ASSERT_EQ(game.testHeroAllyCachingForTestSonata.size(), 1u);
    ASSERT_TRUE(hero->SkillController_());
    EXPECT_TRUE(hero->SkillController_()->FindUltimateSkill());
    EXPECT_FALSE(game.testHeroAllyCachingForTestSonata[0]->SkillController_()) << "it only strikes";

    for (const auto& unit : ChessManager::Units(game.heroesManager->listHeroOnBoard))
        unit->Character()->ImDead();
    battle.Run(2);
    EXPECT_TRUE(game.IsBattlePhase());
    EXPECT_EQ(game.intCountdown, 90);
    TestHeroManager::isTestingHero = false;
    EXPECT_EQ(battle.errors, "");
}

}  // namespace talvenor
