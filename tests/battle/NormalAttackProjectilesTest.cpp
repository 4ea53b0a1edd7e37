#include <gtest/gtest.h>

#include "battle/targeting/BaseProjectile.h"
#include "battle/units/BaseController.h"
#include "engine/scene/Pool.h"
#include "model/battle/BattleResult.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

/// An archer that shoots only when the test says so, and three enemies in a row.
struct NormalShot : testing::Test {
    Battle battle{{Hero("Lynn").Idle().At(2, 0)},
                  {Dummy().Level(100).At(2, 2), Dummy().Level(100).At(2, 4), Dummy().Level(100).At(2, 6)}};
    std::string hits;  // who was hit, and how much fury it earned
    Ref<SceneObject> projectile;

    NormalShot() {
        for (size_t i = 0; i < 3; ++i) {
            battle.Enemy(i)->SetEvasion(0);
            battle.Enemy(i)->OnTakeNormalAttackData.Add(
                [this, i](const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack) {
                    hits += std::to_string(i) + (attack.ManaReceivePercent > 0 ? "! " : " ");
                });
        }
    }
    void Shoot(const std::string& kind, size_t at) {
        hits.clear();
        BaseController& archer = battle.Mine()->Controller();
        archer.RangerTypeData_.projectileName = kind;
        BasicAttack attack = BasicAttackCreater::Create();
        attack->dmgDealt = attack->preMitigatedDamage = 10;
        battle.Mine()->OnNormalAttackWhenDo(battle.Mine(), battle.Enemy(at), *attack);
        projectile = &archer.Shoot(battle.Enemy(at), attack, archer.ShootPoint(), false)->Owner();
    }
};

struct Kind : NormalShot, testing::WithParamInterface<const char*> {};

TEST_P(Kind, DeliversItsAttackOnceAndGoesBackToItsPool) {
    for (int shot = 0; shot < 2; ++shot) {
        Shoot(GetParam(), 1);
        battle.Run(4);
        EXPECT_EQ(hits, "1! ");
        EXPECT_FALSE(projectile);
    }
}
TEST_P(Kind, EndsWhenItsVictimIsGone) {
    Shoot(GetParam(), 1);
    battle.Run(0.1f);
    battle.Enemy(1)->ImDead();
    battle.Run(4);
    EXPECT_FALSE(projectile);
    Shoot(GetParam(), 2);
    battle.Run(0.1f);
    DestroyNow(Ref<SceneObject>(&battle.Enemy(2)->Owner()));
    battle.Run(4);
    EXPECT_EQ(hits, "");
    EXPECT_FALSE(projectile);
}
INSTANTIATE_TEST_SUITE_P(, Kind,
                         testing::Values("ArrowProjectile", "BulletProjectile", "RocketProjectile",
                                         "BallistaProjectile"),
                         [](const auto& info) { return info.param; });

struct Figure : Component, IIdleTarget {
    int damage = 0;
    void OnTakeDamage(int taken, bool) override { damage = taken; }
};
TEST_F(NormalShot, HitsFiguresOutsideABattle) {
    Figure& figure = battle.Enemy()->Owner().Add<Figure>();
    battle.Game().ChangeGamePhase(GamePhase::END, BattleResult::LOSE);
    Shoot("ArrowProjectile", 0);
    battle.Run(2);
    EXPECT_EQ(figure.damage, 10);
    EXPECT_EQ(hits, "");
}

TEST_F(NormalShot, AProjectileThatIsTooSlowVanishes) {
    battle.Mine()->Controller().RangerTypeData_.Speed = 1;
    Shoot("ArrowProjectile", 2);
    battle.Run(4);
    EXPECT_EQ(hits, "");
    EXPECT_FALSE(projectile);
}

TEST_F(NormalShot, PiercesOnceWhenASkillMakesItABolt) {
    auto& change = battle.Make<ModifyBaseProjectile>();
    change.ProjectileNew = "BallistaProjectile";
    change.Act(battle.Mine(), {battle.Mine()}, {});
    Shoot("ArrowProjectile", 1);
    battle.Run(4);
    EXPECT_EQ(hits, "0! 1 2 ");  // only the first one earns fury
    Shoot("ArrowProjectile", 1);
    battle.Run(4);
    EXPECT_EQ(hits, "1! ");
}

// A bewitched archer shoots at its own side. The bolt begins where it stands, but must not hit it.
TEST_F(NormalShot, NeverPiercesWhoeverShoots) {
    auto& change = battle.Make<ModifyBaseProjectile>();
    change.ProjectileNew = "BallistaProjectile";
    change.Act(battle.Mine(), {battle.Mine()}, {});
    battle.Mine()->DoMesmerize(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
    const float hp = battle.Mine()->CurrentHp();
    Shoot("ArrowProjectile", 1);
    battle.Run(1);
    EXPECT_EQ(hits, "");
    EXPECT_EQ(battle.Mine()->CurrentHp(), hp);
}

}  // namespace
}  // namespace talvenor
