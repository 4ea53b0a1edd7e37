#include <gtest/gtest.h>

#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/replay/ReplayManager.h"
#include "battle/skills/SkillController.h"
#include "battle/synergies/RaceClassBuffGiver.h"
#include "battle/units/AIController.h"
#include "heroes/test_hero/THSetupState.h"
#include "heroes/test_hero/TestHeroUnits.h"
#include "support/Battle.h"

namespace talvenor {

TEST(TestHeroPhase, FightsWithoutAnEndAndOnlyTheTriedHeroHasSkills) {
    Battle battle({Dummy()}, {Dummy()});
    GameManager& game = battle.Game();
    game.heroesManager->ClearAll();
    battle.Run(0.1f);
    game.setup.gameMode = GameMode::TEST_HERO;
    constexpr int kDurin = 1;
    const Battle::Unit hero = game.StartTestHeroPhase(TestHeroParam::Of(kDurin));
    ASSERT_TRUE(hero);
    EXPECT_EQ(hero->Fury(), 50);
    EXPECT_EQ(hero->GridPoint(), ChessBoardHexagon::PLAYER_FORMATION[1]);
    battle.Run(4.2f);
    EXPECT_TRUE(game.IsBattlePhase());
    EXPECT_FALSE(ReplayManager::IsRecording());
    EXPECT_FALSE(RaceClassBuffGiver::Instance().IsDisable) << "the next battle has synergies";
    const ChessManager::Units units = game.heroesManager->listHeroOnBoard;
    for (const Ref<AIController>& unit : units)
        EXPECT_EQ(static_cast<bool>(unit->Character()->SkillController_()), unit->Character() == hero);

    for (const Ref<AIController>& unit : units) unit->Character()->ImDead();
    battle.Run(2);
    EXPECT_TRUE(game.IsBattlePhase());
    EXPECT_EQ(game.intCountdown, 90);
    EXPECT_NE(TestHeroUnits::TestedHero(), hero) << "another one has taken its place";
    EXPECT_TRUE(TestHeroUnits::TestedHero()->IsAlive());
    EXPECT_EQ(battle.errors, "");
}

}  // namespace talvenor
