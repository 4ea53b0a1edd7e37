#include <gtest/gtest.h>

#include "battle/board/ChessManager.h"
#include "battle/hud/HPBarController.h"
#include "battle/hud/MainGameUI.h"
#include "battle/units/AIController.h"
#include "engine/Loop.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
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

TEST(HpBars, TellTheSideAndTheHealthOfWhoIsHurt) {
    Battle battle({Hero("Bram")}, {Hero("Bram")});
    const Ref<SceneObject> camera = SceneObject::Create("Camera");
    camera->Add<Camera>();
    camera->transform.SetPosition({0, 3, -16});
    SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/MainGameUI"));
    struct Colors {
        int green = 0, red = 0, gold = 0;
    };
    // Counts the pixels over the unit that have the colour of either side, or that of fury and stars.
    const auto see = [&](const Ref<BaseCharacter>& unit, float health) {
        unit->SetCurrentHp(health * static_cast<float>(unit->MaxHP()));
        unit->Controller().hudController->ResetHPBar();
        unit->Controller().hudController->UpdatePosition();
        const PictureRef picture = DrawPicture(
            540, 960, [&](Painter& painter) { unit->Controller().hudController->Draw(painter, nullptr); },
            0.5f);
        Colors seen;
        for (const Picture::Pixel pixel : picture->Pixels()) {
            const int red = pixel >> 16 & 255, green = pixel >> 8 & 255, blue = pixel & 255;
            constexpr int kClearly = 100;
            seen.green += green - std::max(red, blue) > kClearly;
            seen.red += red - std::max(green, blue) > kClearly;
            seen.gold += std::min(red, green) - blue > kClearly;
        }
        return seen;
    };
    for (const bool isMine : {true, false}) {
        const Ref<BaseCharacter>& unit = isMine ? battle.Mine() : battle.Enemy();
        MainGameUI::instance->CreateHPBar(&unit->Controller());
        unit->SetFury(50);
        const auto [green, red, gold] = see(unit, 0.5f);
        EXPECT_EQ(green > 0, isMine);
        EXPECT_EQ(red > 0, !isMine);
        const Colors weaker = see(unit, 0.25f);
        EXPECT_NEAR(2 * (weaker.green + weaker.red), green + red, 0.2 * (green + red));
        EXPECT_GT(gold, 0);
        EXPECT_EQ(see(unit, 1).gold, gold) << "its fury counts, too";
        unit->SetFury(0);
        const Colors whole = see(unit, 1);
        EXPECT_EQ(whole.green + whole.red, 0) << "needs no bar";
        unit->SetFury(static_cast<float>(unit->MaxFury()));
        EXPECT_EQ(see(unit, 0.5f).gold, 0) << "full fury is white";

        // While a team is set up, the level and the stars take the place of the bar.
        unit->Controller().hudController->SetActiveByGamePhase(GamePhase::NONE);
        EXPECT_EQ(see(unit, 0.5f).gold, 0);
        unit->Controller().hudController->ActiveTextLevel(true);
        unit->division = 0;
        const Colors one = see(unit, 0.5f);
        unit->division = 2;
        EXPECT_GT(one.gold, 0);
        EXPECT_GT(see(unit, 0.5f).gold, 1.5 * one.gold);
    }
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
