#include <gtest/gtest.h>

#include "battle/board/ChessManager.h"
#include "battle/hud/HPBarController.h"
#include "battle/hud/MainGameUI.h"
#include "battle/units/AIController.h"
#include "engine/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(HpBars, GoWithoutTheirUnits) {
    Battle battle({Dummy()}, {Dummy()});
    BaseController& mine = battle.Mine()->Controller();
    ChessManager& board = *battle.Game().heroesManager;
    SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/MainGameUI"));
    MainGameUI::instance->CreateHPBar(&mine);
    ASSERT_TRUE(mine.hudController);
    EXPECT_TRUE(mine.hudController->Owner().IsShown());

    board.HideHeroUnit(&mine.Owner(), false);
    EXPECT_FALSE(mine.hudController->Owner().IsShown());
    EXPECT_TRUE(mine.Owner().IsShown());
    board.UnhideHeroUnit(&mine.Owner(), false);
    EXPECT_TRUE(mine.hudController->Owner().IsShown());

    board.Reset(GameMode::CAMPAIGN);
    Loop::Frame(0.02);
    ASSERT_TRUE(battle.Mine());
    EXPECT_FALSE(battle.Enemy());
    EXPECT_FALSE(mine.hudController);
    mine.Init(&battle.Game(), nullptr);  // the next battle
    EXPECT_TRUE(mine.hudController);
    EXPECT_EQ(battle.errors, "");
}

TEST(HealthBarFade, HitsInASeriesMakeOneTrailThatShrinksFaster) {
    HealthBarFadeComponent trail;
    trail.HealthSystem_OnDamaged(1, 0.8f);
    trail.DoUpdate(0.5f);
    EXPECT_NEAR(trail.Length(), 0.1f, 1e-5f);
    trail.HealthSystem_OnDamaged(0.8f, 0.6f);
    EXPECT_NEAR(trail.Length(), 0.3f, 1e-5f);
    trail.DoUpdate(0.5f);
    EXPECT_NEAR(trail.Length(), 0.1f, 1e-5f);
    trail.DoUpdate(0.5f);
    trail.HealthSystem_OnDamaged(0.2f, 0.6f);  // healed
    EXPECT_EQ(trail.Length(), 0);
}

}  // namespace
}  // namespace talvenor
