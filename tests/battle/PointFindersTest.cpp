#include <gtest/gtest.h>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Cell = Vector2Int;

Cell CellAt(Vector3 point) {
    const Cell cell = BoardGeometryHexagon::KGridFromPoint(point);
    EXPECT_TRUE(SamePlace(point, BoardGeometryHexagon::KPointFromGrid(cell)));
    return cell;
}

struct PointFinders : testing::Test {
    // Three of the six cells around the target are taken.
    Battle battle{{Dummy().At(2, 1), Dummy().At(2, 3)},
                  {Dummy().At(2, 4), Dummy().At(3, 5), Dummy().At(1, 4)}};

    Cell Move(const std::string& finder) {
        return CellAt(Written<FindPointToMove>(finder)->Func(battle.Mine(), battle.Enemy()));
    }
    Cell Perform(const std::string& finder) {
        return CellAt(Written<PrevFindPositionToPerform>(finder)->Func(battle.Mine()));
    }
};

TEST_F(PointFinders, ChooseAmongTheFreeCellsOfACrowd) {
    const Cell own{2, 1};
    const std::pair<const char*, Cell> moves[] = {
        {R"({"$type": "FindPositionToMove"})", {2, 5}},
        {R"({"$type": "FindPositionToMove", "type": "Front"})", {3, 3}},
        {R"({"$type": "FindPositionToMove", "type": "Nearby"})", {3, 3}},
        {R"({"$type": "FindPositionToMove", "Range": 0})", own},
        {R"({"$type": "TheMostEnemies", "Range": 7, "RangeAffect": 1})", {2, 5}},
        {R"({"$type": "TheMostEnemies", "Range": 7, "RangeAffect": 1, "IsEmpty": true})", {2, 4}}};
    for (const auto& [finder, cell] : moves) EXPECT_EQ(Move(finder), cell) << finder;

    const std::pair<const char*, Cell> places[] = {
        {R"({"$type": "PrevTheMostEnemies", "Range": 7, "RangeAffect": 1})", {2, 4}},
        {R"({"$type": "PrevTheMostEnemies", "Range": 1})", own},
        {R"({"$type": "NetherPoint", "Range": 7, "RangeAffect": 2})", {2, 3}}};
    for (const auto& [finder, cell] : places) EXPECT_EQ(Perform(finder), cell) << finder;

    battle.Mine()->DoMesmerize(MakePooled<CCValueTimer>(9.0f), nullptr);
    EXPECT_EQ(Perform(R"({"$type": "PrevTheMostEnemies", "Range": 2})"), Cell(2, 3));
}

TEST(PointFindersInACrowd, AreBackWhereTheyStartedWhenNothingIsFree) {
    Battle crowd({Dummy().At(2, 1)}, {Dummy().At(2, 4), Dummy().At(2, 3), Dummy().At(3, 3), Dummy().At(1, 4),
                                      Dummy().At(3, 4), Dummy().At(2, 5), Dummy().At(3, 5)});
    const auto finder = Written<FindPointToMove>(R"({"$type": "FindPositionToMove"})");
    EXPECT_EQ(CellAt(finder->Func(crowd.Mine(), crowd.Enemy())), Cell(2, 1));
}

TEST_F(PointFinders, LookForAUnitOfAKind) {
    battle.Enemy(1)->SetCurrentHp(50);
    battle.Enemy(2)->OriginDefense += 50;
    const auto look = [&](std::string kind) {
        return Perform(R"({"$type": "PrevFindPointCenter", "relation": "Enemies", "typeFinder": ")" + kind +
                       "\"}");
    };
    const std::pair<const char*, Cell> cases[] = {
        {"LowestHP", {3, 5}},       {"LowestHPPercent", {3, 5}}, {"HighestAttackDamage", {2, 4}},
        {"HighestDefense", {1, 4}}, {"FarthestEnemies", {3, 5}}, {"AttackTarget", {2, 1}},
        {"Nearest", {2, 1}}};
    for (const auto& [kind, cell] : cases) EXPECT_EQ(look(kind), cell) << kind;
    battle.Mine()->Controller().SetTarget(battle.Enemy(2));
    EXPECT_EQ(look("AttackTarget"), Cell(1, 4));
}

}  // namespace
}  // namespace talvenor
