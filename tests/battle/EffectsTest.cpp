#include <gtest/gtest.h>

#include <functional>

#include "battle/actions/Burns.h"
#include "battle/actions/ChangeMaterials.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/EffectTemplates.h"
#include "battle/presentation/Modeling.h"
#include "battle/presentation/Shaker.h"
#include "battle/presentation/StateLooks.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/units/BossCharacter.h"
#include "engine/draw/CameraShaker.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "foundation/Timer.h"
#include "platform/PlatformUtils.h"
#include "support/Battle.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

/// Effects are seen only where there is a display.
struct EffectsTest : EngineTest {
    EffectsTest() { PlatformUtils::isHeadless = false; }
    ~EffectsTest() override { PlatformUtils::isHeadless = true; }
    Ref<SceneObject> object = SceneObject::Create("Something");
};

TEST_F(EffectsTest, TheCameraShakesIfThePlayerLikesIt) {
    CameraShaker& camera = object->Add<CameraShaker>();
    Shaker::Shake("Unheard of");
    Preferences::SetInt("shake_option", 0);
    Shaker::Shake("MediumFast");
    EXPECT_FALSE(camera.IsShaking());
    Preferences::SetInt("shake_option", 1);
    Shaker::Shake("MediumFast");
    EXPECT_TRUE(camera.IsShaking());
}

TEST_F(EffectsTest, AModelChangeTakesThePlaceOfTheOneBefore) {
    FillEffectPool();
    const Ref<SceneObject> hand = SceneObject::Create("Hand", SceneObject::Create("Arm", object));
    VfxChangeInfo glow;
    glow.path = "/Arm//Hand";
    glow.vfxSettings.VfxName = "HolyBurst";
    const auto shown = [&] { return hand->GetAllInChildren<EffectBehaviour>().size(); };
    for (int i = 0; i < 2; ++i) glow.InitChange(object->transform);
    EXPECT_EQ(shown(), 1u);
    glow.isMultipleInstance = true;
    glow.InitChange(object->transform);
    EXPECT_EQ(shown(), 2u);
    glow.ForceStop();
    EXPECT_EQ(shown(), 0u);
    EXPECT_TRUE(glow.IsCompleted());
}

TEST_F(EffectsTest, AUnitHasItsOwnLookAgainWhenAnotherIsTakenOff) {
    const Ref<SceneObject> model = Modeling::LoadPrefab("Swift", "Player");
    const Ref<ICharacter> unit = &model->Add<CCharacter>();
    const auto glow = std::make_shared<Material>();
    glow->name = "Glow";
    const auto look = [&] { return model->GetInChildren<FlatFigure>()->material->name; };
    const std::string own = look();
    FillColorModel::Change(unit, glow);
    EXPECT_EQ(look(), "Glow");
    FillColorModel::Remove(unit, glow);
    EXPECT_EQ(look(), own);
    FillColorModel::ChangeDiff(unit, glow);
    FillColorModel::Remove(unit, glow);
    EXPECT_EQ(look(), "Glow");
}

/// A unit with a model that can be seen.
struct SeenUnit : EffectsTest {
    Ref<SceneObject> model = Modeling::LoadPrefab("Swift", "Player");
    BaseCharacter& unit = model->Add<BaseCharacter>();
    CharacterAnimatorController& animation = *model->GetInChildren<CharacterAnimatorController>();
    Animator& animator = *animation.targetAnimator;
    SeenUnit() { animation.Subscribe(&unit); }
};

TEST_F(SeenUnit, CelebratesWhateverEndsAfterTheBattle) {
    animation.OnStartPerformSkill(9);
    unit.OnVictory();
    EXPECT_FALSE(animator.GetBool("IsPerformingSkill"));
    const std::pair<const char*, std::function<void()>> late[] = {
        {"a skill", [&] { animation.OnEndPerformSkill(); }},
        {"a stun", [&] { unit.OnStun(); }},
        {"a step", [&] { unit.OnStartMove(1); }},
        {"an attack", [&] { unit.OnStartAttack(0, nullptr); }}};
    for (const auto& [what, ends] : late) {
        ends();
        Loop::Run(0.1);
        EXPECT_TRUE(animator.IsIn("Victory")) << what;
    }
    unit.OnForceIdle();  // the next battle
    EXPECT_TRUE(animator.IsIn("Idle"));
}

TEST_F(SeenUnit, GoesOnAfterItWasHidden) {
    const auto hideDuring = [&](const auto& what) {
        animation.Owner().SetActive(false);
        what();
        animation.Owner().SetActive(true);
        Loop::Run(0.1);
    };
    hideDuring([] {});
    unit.OnStartAttack(0, nullptr);
    EXPECT_TRUE(animator.IsIn("Attack"));
    hideDuring([&] { unit.SetIsDied(true), unit.OnRealDead(&unit); });
    EXPECT_TRUE(animator.IsIn("Dead"));
}

TEST_F(SeenUnit, AttacksRightAfterAWalkOverTwoCells) {
    unit.OnStartMove(1);
    Loop::Run(0.1);
    unit.OnEndMove();
    unit.OnStartMove(1);
    Loop::Run(0.1);
    EXPECT_TRUE(animator.IsIn("Move"));
    unit.OnEndMove();
    unit.OnStartAttack(0, nullptr);
    Loop::Run(0.1);
    EXPECT_TRUE(animator.IsIn("Attack"));
}

TEST_F(SeenUnit, LooksAsItsStatesSay) {
    SceneObject::Create("States", model)->Add<StateLooks>([&](StateLooks& looks) { looks.unit = &unit; });
    const FlatFigure& figure = *model->GetInChildren<FlatFigure>();
    unit.DoStun(std::make_shared<CCValueTimer>(1.0f), nullptr);
    unit.DoStone(std::make_shared<CCValueTimer>(1.0f), nullptr);
    Loop::Run(0.1);
    EXPECT_TRUE(animator.GetBool("IsStun"));
    EXPECT_TRUE(figure.isStone);
    for (int step = 0; step < 2 * 60; ++step) unit.DoUpdate(Timer::kStep);
    Loop::Run(0.1);
    EXPECT_FALSE(animator.GetBool("IsStun"));
    EXPECT_FALSE(figure.isStone);
}

TEST(StateLooks, LetNobodyFallOrCheerAsStone) {
    Battle battle({Dummy(), Dummy()}, {Dummy()});
    const auto turnToStone = [](const Ref<BaseCharacter>& unit) -> const FlatFigure& {
        SceneObject::Create("States", &unit->Owner())->Add<StateLooks>([&](StateLooks& looks) {
            looks.unit = unit;
        });
        unit->DoStone(std::make_shared<CCValueTimer>(9.0f), nullptr);
        return unit->Owner().Add<FlatFigure>();
    };
    const FlatFigure &falls = turnToStone(battle.Mine()), &wins = turnToStone(battle.Mine(1));
    battle.Run(0.1f);
    EXPECT_TRUE(falls.isStone);
    Kill(battle.Mine());
    battle.Run(0.1f);
    EXPECT_FALSE(falls.isStone);
    EXPECT_TRUE(wins.isStone);
    Kill(battle.Enemy());
    battle.Run(0.1f);
    EXPECT_FALSE(wins.isStone);
}

TEST_F(EffectsTest, OnAPointThatAModelLacksIsSeenOnTheModel) {
    FillEffectPool();
    const Ref<SceneObject> model = Modeling::LoadPrefab("Swift", "Player");
    EXPECT_TRUE(VfxOnMarker(1, "HolyBurst", "tail", true).SpawnBasedOnDummy(model->transform));
}

TEST(PoisonCask, IsSeenAsLongAsItBurns) {
    Battle battle({Dummy()}, {Dummy()});
    FillEffectPool();
    PlatformUtils::isHeadless = false;
    PoisonCaskBurnd poison;
    poison.Duration_ = 2;
    poison.Interval_ = 1;
    poison.EffectOnVictim = std::make_shared<VFXSettings>();
    poison.EffectOnVictim->VfxName = "PoisonBurst";
    BurnedDamagedManager::Apply(battle.Mine(), Characters{battle.Enemy()}, poison);
    std::string seen;
    for (int i = 0; i < 3; ++i) {
        battle.Run(0.9f);
        seen += battle.Enemy()->Owner().GetInChildren<EffectBehaviour>() ? '!' : '.';
    }
    PlatformUtils::isHeadless = true;
    EXPECT_EQ(seen, "!!.");
}

TEST(BossCharacter, LosesItsChestsInABurst) {
    Battle battle({Dummy()}, {Boss(35)});
    FillEffectPool();
    PlatformUtils::isHeadless = false;
    BossCharacter& boss = *battle.Enemy().As<BossCharacter>();
    boss.ClearAllCallback();
    boss.InitOriginAttribute(*boss.AttributeRef);
    const auto bursts = [&] {
        const auto all = boss.Owner().GetAllInChildren<ParticleBurst>();
        return std::ranges::count_if(all, [](const auto& burst) { return burst->IsPlaying(); });
    };
    EXPECT_EQ(bursts(), 0);
    boss.OnBossTakeDamaged(&boss, 1);
    EXPECT_EQ(bursts(), 1);
    boss.OnBossLosingAHealthBar();
    EXPECT_EQ(bursts(), 2);
    PlatformUtils::isHeadless = true;
}

TEST(VFxSettingBasedOnEvent, IsDressedUpOutsideTheDungeon) {
    Battle battle({Dummy()}, {Dummy()});
    VFxSettingBasedOnEvent effect;
    effect.VfxName = "Plain";
    effect.VfxInHalloween = "Pumpkin";
    EXPECT_EQ(effect.GetVFx(), "Pumpkin");
    battle.Game().setup.gameMode = GameMode::DUNGEON;
    EXPECT_EQ(effect.GetVFx(), "Plain");
    battle.Game().setup.gameMode = GameMode::CAMPAIGN;
    Clock::SetUtcNow(DateTime::Of(2000, 1, 1));  // before all events of the table
    EXPECT_EQ(effect.GetVFx(), "Plain");
    Clock::SetUtcNow({});
}

}  // namespace
}  // namespace talvenor
