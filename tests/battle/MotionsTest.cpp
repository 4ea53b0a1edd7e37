#include <gtest/gtest.h>

#include "battle/actions/KnockBack.h"
#include "battle/actions/Resurrection.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseController.h"
#include "battle/units/CharacterMovement.h"
#include "engine/core/Pooled.h"
#include "support/TriedAbility.h"

namespace talvenor {

/// A place that a test chooses.
class ChosenPlace : public FindPointToMove {
public:
    static inline Vector3 place{0};
    Vector3 Func(const Ref<IEntity>&, const Ref<IEntity>&) override { return place; }
};
DESCRIBE(ChosenPlace);

namespace {

const std::string kWeakest = R"({"$type": "UnitTerm", "typeFinder": "LowestHP", "Amount": 1,
                                 "relationShip": "Enemies", "Range": 9})";

/// Units leap, fly and are thrown. After every step, each living unit has to hold exactly one cell, and a
/// dead one none.
struct Motions : testing::Test {
    Battle battle{{Dummy().At(2, 1)}, {Dummy().At(2, 3), Dummy().At(3, 5)}};

    Motions() { battle.Enemy()->SetCurrentHp(500); }

    static std::string Move(const std::string& kind, const std::string& more = "") {
        return R"({"$type": ")" + kind + R"(", "targetMoveTo": )" + kNearestEnemy +
               R"(, "poitionToTeleport": {"$type": "ChosenPlace"}, "Duration": 0.5)" + more + "}";
    }
    static void To(Vector2Int cell) { ChosenPlace::place = BoardGeometryHexagon::KPointFromGrid(cell); }

    void Run(float seconds) {
        for (int step = 0; step < static_cast<int>(seconds * 60 + 0.5f); ++step) {
            battle.Run(1.0f / 60);
            ASSERT_EQ(Taken(), Held()) << "after " << step << " steps";
        }
    }
    std::string Taken() {
        std::string cells;
        const ChessBoardHexagon& board = *battle.Game().chessBoard;
        for (int x = 0; x < ChessBoardHexagon::COLUMN; ++x)
            for (int y = 0; y < ChessBoardHexagon::ROW; ++y) {
                const Ref<SceneObject> unit = board.PieceAtGrid({x, y});
                if (unit) cells += std::to_string(x) + std::to_string(y) + ":" + unit->name + " ";
            }
        return cells;
    }
    std::string Held() {
        std::vector<std::string> cells;
        for (const Battle::Unit& unit : {battle.Mine(), battle.Enemy(0), battle.Enemy(1)})
            if (unit->IsAlive())
                cells.push_back(std::to_string(unit->PosX) + std::to_string(unit->PosY) + ":" +
                                unit->Owner().name + " ");
        std::ranges::sort(cells);
        std::string all;
        for (const std::string& cell : cells) all += cell;
        return all;
    }
    static float Apart(const Battle::Unit& unit, Vector2Int cell) {
        return Distance(unit->Position(), BoardGeometryHexagon::KPointFromGrid(cell));
    }
};

TEST_F(Motions, EveryKindWorksAtEveryUse) {
    for (const char* kind : {"TeleportAction", "FlyAction", "ThrowAction"}) {
        SCOPED_TRACE(kind);
        const TriedAbility move(battle.Mine(), kWeakest, Move(kind));
        for (const Vector2Int cell : {Vector2Int{1, 4}, {3, 2}, {2, 4}}) {
            To(cell);
            move.Use();
            Run(1);
            EXPECT_LT(Apart(battle.Enemy(), cell), 0.1f);
            EXPECT_EQ(battle.Enemy()->GridPoint(), cell);
            EXPECT_TRUE(move.IsOver());
        }
    }
    EXPECT_EQ(battle.errors, "");
}

TEST_F(Motions, APlaceOffTheBoardLeavesAUnitWhereItStands) {
    ChosenPlace::place = {-100, 0, 0};
    for (const char* kind : {"TeleportAction", "FlyAction", "ThrowAction"}) {
        TriedAbility(battle.Mine(), kWeakest, Move(kind)).Use();
        Run(1);
        EXPECT_EQ(battle.Enemy()->GridPoint(), Vector2Int(2, 3));
        EXPECT_LT(Apart(battle.Enemy(), {2, 3}), 0.1f);
    }
}

TEST_F(Motions, LeaveTakenCellsToTheirUnits) {
    const Battle::Unit &unit = battle.Enemy(), &other = battle.Enemy(1);
    To(other->GridPoint());
    for (const char* kind : {"TeleportAction", "FlyAction", "ThrowAction"}) {
        TriedAbility(battle.Mine(), kWeakest, Move(kind)).Use();
        Run(1);
        EXPECT_LT(Apart(unit, unit->GridPoint()), 0.1f);
    }
    unit->ImDead();
    KExecuteUnit::OnResurrect(other, unit, other->GridPoint(), 300);
    Run(1);
}

TEST_F(Motions, AUnitThatDiesInALeapFreesItsCell) {
    To({1, 4});
    const TriedAbility leap(battle.Mine(), kWeakest, Move("FlyAction", R"(, "DelayToMove": 0.2)"));
    leap.Use();
    Run(0.1f);
    battle.Enemy()->ImDead();  // before the leap begins
    Run(1);
    leap.Use();
    Run(0.5f);
    battle.Enemy(1)->ImDead();  // during the leap
    Run(1);
}

TEST_F(Motions, TheFallenAreNotKnockedAside) {
    const Battle::Unit& unit = battle.Enemy(1);
    for (const bool isAlive : {true, false}) {
        if (!isAlive) unit->ImDead();
        const Vector2Int cell = unit->GridPoint();
        AbilityManager::Instance().CastKnockAside(battle.Mine(), unit, 0.4f, 4, 0);
        Run(1);
        EXPECT_EQ(unit->GridPoint() != cell, isAlive);
    }
}

TEST_F(Motions, AreOverWhenAllThatLastsOnTheUnitIsOver) {
    const Battle::Unit& unit = battle.Enemy();
    unit->SetRecovery(0);
    To({1, 4});
    for (const char* kind : {"FlyAction", "ThrowAction"}) {
        SCOPED_TRACE(kind);
        const TriedAbility move(battle.Mine(), kWeakest, Move(kind, R"(, "ActionOTOnTeleporter":
            [{"$type": "DoCreateDamage", "damageType": "Pure", "flatDamage": 10, "Duration": 1, "Interval": 0.9}])"));
        unit->SetCurrentHp(500);
        move.Use();
        Run(0.8f);
        EXPECT_EQ(unit->CurrentHp(), 490);
        EXPECT_FALSE(move.IsOver());
        Run(0.5f);
        EXPECT_EQ(unit->CurrentHp(), 480);
        EXPECT_TRUE(move.IsOver());
    }
}

TEST_F(Motions, TheNewestOneCounts) {
    const Battle::Unit& unit = battle.Enemy();
    const TriedAbility leap(battle.Mine(), kWeakest, Move("FlyAction"));
    const TriedAbility toss(battle.Mine(), kWeakest, Move("ThrowAction"));
    for (const auto& [first, second] :
         {std::pair(&leap, &toss), std::pair(&toss, &leap), std::pair(&toss, &toss)}) {
        To({1, 4});
        first->Use();
        Run(0.2f);
        To({3, 2});
        second->Use();
        Run(1);
        EXPECT_EQ(unit->GridPoint(), Vector2Int(3, 2));
        EXPECT_LT(Apart(unit, {3, 2}), 0.1f);
    }
}

TEST_F(Motions, AThrownUnitIsHitWhenItLands) {
    const Battle::Unit& unit = battle.Enemy();
    const TriedAbility toss(battle.Mine(), kWeakest, Move("ThrowAction", R"(, "SubAction":
        {"FindCharacter": {"$type": "AOETerm", "Range": 0, "relationShip": "Enemies"}, "subActionsBasedOnTargetBeaviour":
         [{"$type": "CreateDamage", "PercentBasedOnCasterAttribute": 100, "damageType": "Pure"}]})"));
    unit->SetRecovery(0);
    for (const Vector2Int cell : {Vector2Int{1, 4}, {3, 2}}) {
        To(cell);
        unit->SetCurrentHp(500);
        toss.Use();
        Run(0.4f);
        EXPECT_EQ(unit->CurrentHp(), 500);
        EXPECT_GT(unit->Position().y, 1);
        Run(0.2f);
        EXPECT_LT(unit->CurrentHp(), 470);
    }
    unit->DoImmune(std::make_shared<CCValueTimer>(9.0f), unit);  // can't be moved
    toss.Use();
    Run(0.1f);
    EXPECT_LT(unit->CurrentHp(), 435);
}

TEST_F(Motions, AUnitThrownUpTwiceLandsOnce) {
    const Ref<ICharacter> unit = battle.Enemy();
    ThrowSystem::KnockUp(unit, 1, 4);
    Run(0.1f);
    ThrowSystem::KnockUp(unit, 0.2f, 1);
    Run(0.5f);
    EXPECT_TRUE(UnitMotions::IsMoving(unit)) << "still in the air";
    Run(0.5f);
    EXPECT_FALSE(UnitMotions::IsMoving(unit));
    EXPECT_LT(Apart(battle.Enemy(), battle.Enemy()->GridPoint()), 0.1f);
}

TEST(Displacement, GivesNoCellToABody) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    battle.Enemy()->ImDead();
    Displacement::Begin(battle.Enemy(), BoardGeometryHexagon::KPointFromGrid({2, 3}));
    EXPECT_TRUE(BoardSet::IsFree({2, 3}));
}

TEST(KnockBack, PushesTheLivingAwayFromTheCaster) {
    struct Case {
        Vector2Int caster, target, lands;
        bool isAlive = true;
    };
    for (const Case& c :
         {Case{{2, 1}, {2, 3}, {1, 4}}, Case{{2, 5}, {2, 4}, {3, 3}}, Case{{0, 3}, {1, 3}, {2, 3}},
          Case{{2, 1}, {2, 6}, {3, 6}}, Case{{2, 1}, {2, 3}, {2, 3}, false}}) {
        Battle battle({Dummy().At(c.caster.x, c.caster.y)},
                      {Dummy().At(c.target.x, c.target.y), Dummy().At(4, 6)});
        if (!c.isAlive) battle.Enemy()->ImDead();
        battle.Act(*Written<KSkill::Action>(R"({"$type": "KnockBack"})"));
        battle.Run(0.3f);
        EXPECT_EQ(battle.Enemy()->GridPoint(), c.lands) << c.target.x << c.target.y;
        EXPECT_LT(Motions::Apart(battle.Enemy(), c.lands), 0.1f);
        EXPECT_EQ(battle.Game().chessBoard->IsPieceOnGridPoint(c.lands), c.isAlive);
    }
}

TEST(KnockBack, PushesNobodyAside) {
    Battle battle({Dummy().At(3, 3)},
                  {Dummy().At(2, 3), Dummy().At(1, 2), Dummy().At(1, 3), Dummy().At(1, 4)});
    battle.Act(*Written<KSkill::Action>(R"({"$type": "KnockBack"})"));
    battle.Run(0.3f);
    EXPECT_EQ(battle.Enemy()->GridPoint(), Vector2Int(2, 3)) << "the cells behind it are taken";
}

TEST(KnockBack, FindsAFreeCellAsTheCastersSideCountsThem) {
    Battle battle({Dummy().At(2, 2)}, {Dummy().At(2, 3), Dummy().At(1, 3)});
    const auto& push = battle.Make<KSkill::KnockBack>();
    Vector3 mine, theirs;
    EXPECT_TRUE(push.FuncForward(*battle.Mine(), battle.Enemy(), mine));
    EXPECT_TRUE(push.FuncForward(*battle.Enemy(1), battle.Enemy(), theirs));
    EXPECT_NE(mine, theirs);
    for (const Vector3 place : {mine, theirs})
        EXPECT_TRUE(battle.Game().chessBoard->IsFreeGrid(BoardGeometryHexagon::KGridFromPoint(place)));
}

TEST(MotionsOfWalkers, EndWhereTheyFightFrom) {
    for (const char* kind : {"FlyAction", "ThrowAction", "TeleportAction"}) {
        Battle battle({Hero("Kha").At(2, 0)}, {Dummy().At(2, 5).Level(200)});
        const Battle::Unit& walker = battle.Mine();
        battle.Run(0.3f);
        ASSERT_TRUE(walker->Controller().CharacterMovement()->isMoving);
        Motions::To({2, 4});
        TriedAbility(battle.Enemy(), kNearestEnemy, Motions::Move(kind)).Use();
        battle.Run(2);
        EXPECT_LT(Motions::Apart(walker, walker->GridPoint()), 0.1f) << kind;
        EXPECT_TRUE(walker->IsAttacking);
    }
}

TEST(MotionsOfWalkers, EndTheWalk) {
    Battle battle({Hero("Kha").At(2, 0)}, {Dummy().At(2, 5).Level(200), Dummy().At(5, 6)});
    const Battle::Unit& walker = battle.Mine();
    battle.Run(0.3f);
    ASSERT_TRUE(walker->Controller().CharacterMovement()->isMoving);
    AbilityManager::Instance().CastKnockAside(battle.Enemy(1), walker, 0.4f, 4, 0);
    walker->SetAttackRange(9);  // he can fight from there
    battle.Run(2);
    EXPECT_TRUE(walker->IsAttacking);
    EXPECT_LT(Motions::Apart(walker, walker->GridPoint()), 0.3f);
}

TEST(MotionsOfWalkers, LeaveNoTimeToWalk) {
    Battle battle({Hero("Kha").At(2, 0)}, {Dummy().At(2, 5).Level(200)});
    const Battle::Unit& walker = battle.Mine();
    Motions::To({0, 0});
    TriedAbility(battle.Enemy(), kNearestEnemy, Motions::Move("ThrowAction")).Use();
    for (int i = 0; i < 25; ++i) {
        battle.Run(1.0f / 60);
        EXPECT_EQ(walker->GridPoint(), Vector2Int(0, 0)) << "in the air after " << i << " steps";
    }
    battle.Run(1);
    EXPECT_NE(walker->GridPoint(), Vector2Int(0, 0));
}

TEST(Walkers, CoverLessGroundWhenTheyAreSlowed) {
    const auto covered = [](float percent) {
        Battle battle({Hero("Kha").At(2, 0)}, {Dummy().At(2, 6).Level(200)});
        battle.Mine()->Give(Stat::MovementSpeed, MakePooled<SoftCCValueTimer>(9.0f, percent, 0.0f),
                            battle.Mine());
        battle.Run(0.2f);
        const Vector3 start = battle.Mine()->Position();
        battle.Run(0.5f);
        return Distance(battle.Mine()->Position(), start);
    };
    const float usual = covered(0);
    EXPECT_GT(usual, 1);
    EXPECT_NEAR(covered(-40) / usual, 0.6f, 0.1f);
    EXPECT_EQ(covered(-100), 0);
}

}  // namespace
}  // namespace talvenor
