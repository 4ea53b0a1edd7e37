#include <gtest/gtest.h>

#include "battle/board/ChessManager.h"
#include "battle/targeting/TargetableSystem.h"
#include "battle/units/BaseController.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(TargetableSystem, TellsWhoSwitchesToWhom) {
    Battle battle({}, {});
    TargetableSystem& system = TargetableSystem::Instance();
    std::string log;
    system.OnSwitchAttack_.Add([&](int attacker, int from, int to) {
        log += std::to_string(attacker) + ":" + std::to_string(from) + ">" + std::to_string(to) + " ";
    });
    system.AddNew(1);
    for (int victim : {5, 5, 6}) system.Attack_(1, victim);
    system.RemoveAttack_(1);
    system.Attack_(1, 6);
    EXPECT_EQ(log, "1:-1>5 1:5>6 1:-1>6 ");

    system.SkillTarget(1, 6);
    system.SkillTarget(2, 6);
    system.SkillTarget(2, 6);
    EXPECT_EQ(system.CountBeTargeted(6), 2);
    system.SkillRemoveTarget_(2, 6);
    EXPECT_EQ(system.CountBeTargeted(6), 1);
    EXPECT_EQ(system.CountBeTargeted(5), 0);

    system.ClearAll();
    system.Attack_(1, 5);
    system.Attack_(1, 6);
    EXPECT_EQ(log, "1:-1>5 1:5>6 1:-1>6 ");
}

TEST(TargetableSystem, RemembersTargetsWhenAUnitIsSummoned) {
    Battle battle({Dummy()}, {Dummy()});
    battle.Mine()->Controller().SetTarget(battle.Enemy());
    battle.Game().heroesManager->AddAHeroUnit(battle.Enemy()->Id(), "Enemy", {5, 5});
    EXPECT_EQ(TargetableSystem::Instance().GetAttack(battle.Mine()->UDID), battle.Enemy()->UDID);
}

TEST(TargetableSystem, EveryBattleHearsOfItsDead) {
    for (int battles = 0; battles < 2; ++battles) {
        Battle battle({Dummy(), Dummy()}, {Dummy()});
        TargetableSystem& system = TargetableSystem::Instance();
        const int dead = battle.Mine()->UDID, victim = battle.Enemy()->UDID;
        system.Attack_(dead, victim);
        system.Attack_(victim, dead);
        system.SkillTarget(dead, victim);
        battle.Mine()->ImDead();
        EXPECT_EQ(system.GetAttack(dead), -1);
        EXPECT_EQ(system.CountBeTargeted(victim), 0);
        EXPECT_EQ(system.CountBeTargeted(dead), 1);
    }
}

constexpr const char* kForce = R"({"$type": "ForceCasterAttackTarget", "valueModify": {"TotalTime": 2}})";

struct ForcedTargets : testing::Test {
    Battle battle{{Hero("Kha").At(2, 3)},
                  {Dummy().At(2, 4).Level(60), Dummy().At(1, 4).Level(60), Dummy().At(1, 3).Level(60)}};
    Ref<KSkill::Action> force = Written<KSkill::Action>(kForce);

    int Target() {
        const auto target = battle.Mine()->Controller().target();
        for (int i = 0; i < 3; ++i)
            if (target == battle.Enemy(i)) return i;
        return -1;
    }
    void Force(std::initializer_list<int> enemies) {
        Characters targets;
        for (int i : enemies) targets.push_back(battle.Enemy(i));
        force->Act(battle.Mine(), targets, {});
    }
    ~ForcedTargets() override { force->Reset(); }
};

TEST_F(ForcedTargets, AreAttackedUntilTheirTimeIsOver) {
    battle.Run(0.5f);
    const int own = Target(), other = own == 2 ? 1 : 2;
    for (int use = 0; use < 2; ++use) {
        Force({other});
        EXPECT_EQ(Target(), other);
        battle.Run(1.5f);
        EXPECT_EQ(Target(), other);
        EXPECT_TRUE(battle.Mine()->IsForceAttackTargeted());
        battle.Run(1);
        EXPECT_FALSE(battle.Mine()->IsForceAttackTargeted());
    }
}

TEST(ForcedTarget, IsReachedPastNearerOnes) {
    Battle field({Hero("Kha").At(0, 0)}, {Dummy().At(2, 2), Dummy().At(4, 5).Level(60)});
    field.Run(0.2f);
    const auto force = Written<KSkill::Action>(kForce);
    force->Act(field.Mine(), {field.Enemy(1)}, {});
    field.Run(1.9f);
    EXPECT_EQ(field.Mine()->Controller().target(), field.Enemy(1));
}

TEST_F(ForcedTargets, TheLastOneCounts) {
    Force({1, 2});
    EXPECT_EQ(Target(), 2);
    battle.Enemy(1)->ImDead();
    EXPECT_TRUE(battle.Mine()->IsForceAttackTargeted());
    battle.Enemy(2)->ImDead();
    EXPECT_FALSE(battle.Mine()->IsForceAttackTargeted());
    battle.Run(0.5f);
    EXPECT_EQ(Target(), 0);
}

TEST_F(ForcedTargets, ARuleChoosesWhomAUnitAttacks) {
    battle.Enemy(1)->SetCurrentHp(60);
    const auto change =
        Written<KSkill::Action>(R"({"$type": "ChangeFindTargetBehaviour", "type": "LowestHP"})");
    for (int use = 0; use < 2; ++use) {
        change->Act(battle.Mine(), {battle.Mine()}, {});
        battle.Mine()->Controller().SetTarget(nullptr);
        battle.Run(0.3f);
        EXPECT_EQ(Target(), 1);
        change->Reset();
        battle.Mine()->Controller().SetTarget(nullptr);
        battle.Run(0.3f);
        EXPECT_EQ(Target(), 0);
    }
}

}  // namespace
}  // namespace talvenor
