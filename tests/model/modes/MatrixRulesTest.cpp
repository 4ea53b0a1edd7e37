#include <gtest/gtest.h>

#include "engine/math/Random.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/MatrixRules.h"

namespace talvenor {
namespace {

using Helper = GameMatrixBoardHelper;

/// Makes a floor from text: "?" is hidden, "!" locked, "E" an enemy, "#" a hole, "G" the gate.
MatrixFloor FloorOf(std::vector<std::string_view> rows) {
    MatrixFloor floor;
    floor.matrix = Grid<EMatrixTile>(static_cast<int>(rows.size()), static_cast<int>(rows[0].size()));
    const Map<char, EMatrixTile> kinds{{'?', EMatrixTile::UNKNOWN},
                                       {'!', EMatrixTile::BLOCKED},
                                       {'E', EMatrixTile::BOSS},
                                       {'#', EMatrixTile::UNUSED},
                                       {'G', EMatrixTile::GATE_CLOSED}};
    for (size_t row = 0; row < rows.size(); ++row)
        for (size_t column = 0; column < rows[row].size(); ++column)
            floor.matrix(int(row), int(column)) = kinds.Get(rows[row][column]);
    return floor;
}

TEST(MatrixRulesTest, WaysLeadOverFreeTilesAndReachWhatLiesBesideThem) {
    const MatrixFloor floor = FloorOf({"G ??",  //
                                       "#E ?",  //
                                       "   ?"});
    const auto reached = [&](const List<int>& ignored) {
        std::string map;
        const Grid<bool> tiles = Helper::FindReachable(floor.matrix, {0}, ignored);
        for (const bool one : tiles.Cells()) map += one ? 'x' : '.';
        return map;
    };
    EXPECT_EQ(reached({}), "xxx.xx......");  // not across the corner, and not past the enemy
    EXPECT_EQ(reached({5}), "xxx.xxxxxxxx") << "a frozen enemy stands in nobody's way";
    EXPECT_TRUE(Helper::FindPath(floor.matrix, {5}, 5));
    EXPECT_EQ(Helper::FindGridNearest(floor.matrix, 5, {3, 5, 8, 2}), 8) << "the first of the nearest";
    EXPECT_EQ(Helper::FindGridNearest(floor.matrix, 5, {}), -1);
}

TEST(MatrixRulesTest, AnEnemyHoldsTheHiddenTilesAroundItUntilItFallsOrFreezes) {
    MatrixFloor floor = FloorOf({"?? ?",  //
                                 "?E??",  //
                                 "???E"});
    EXPECT_EQ(Helper::BlockNeightborTileByEnemy(5, floor).size(), 7u);
    EXPECT_EQ(floor.matrix(0, 3), EMatrixTile::UNKNOWN);
    EXPECT_EQ(floor.matrix(0, 2), EMatrixTile::EMPTY);

    floor.matrix(1, 1) = EMatrixTile::EMPTY;
    EXPECT_EQ(Helper::UnblockNeightborTile(5, floor), (List<int>{1, 9, 4, 0, 8}))
        << "the other one holds the rest";
    floor.tilesInfo = {{11, std::make_shared<MatrixTileInfo>(MatrixTileInfo{.beDisabledAbility = true})}};
    EXPECT_EQ(Helper::UnblockNeightborTile(11, floor).size(), 2u);
}

TEST(MatrixRulesTest, BombsAndPotionsChangeTheHealthOfATeam) {
    const auto enemy = [](const char* slot, float hp) {
        return std::make_shared<BattleHeroInfo>(
            BattleHeroInfo{.idx = slot[0] - '0', .instanceId = slot, .hpPercent = hp});
    };
    MatrixTileInfo tile{.listEnemies = {enemy("0", 0.15f), enemy("1", 1), enemy("2", 0.5f)}};
    tile.TakeDamage(0.2f);
    ASSERT_EQ(tile.listEnemies.size(), 2u) << "the dead leave the tile";
    EXPECT_FLOAT_EQ(tile.GetTotalHPPercent(), 0.55f);
    tile.Heal(0.3f);
    EXPECT_FLOAT_EQ(tile.GetTotalHPPercent(), 0.8f) << "nobody is more than well";
    tile.BoostDamage(0.15f);
    tile.BoostDamage(0.15f);
    EXPECT_FLOAT_EQ(tile.GetTotalBuffPercent(), 0.15f) << "a boost takes the place of the one before";
    tile.LowerDamageBoost(0.3f);
    EXPECT_FLOAT_EQ(tile.GetTotalBuffPercent(), 0);

    tile.ApplyFightResult({enemy("1", 0), enemy("2", 0.3f)});
    EXPECT_EQ(tile.listEnemies[0]->idx, -1) << "stays away from the next fight";
    EXPECT_EQ(tile.listEnemies[0]->status, HeroStatus::DIED);
    EXPECT_FLOAT_EQ(tile.listEnemies[1]->hpPercent, 0.3f);
    EXPECT_FALSE(tile.IsAllEnemiesDied());
}

/// Opens and fights at random whatever can be reached; returns true if the floor was won.
bool Explore(MatrixMode& run, const ConfigMatrixGameModeRecord& stage, Random& random) {
    const List<int> gate = {stage.GetGateTile(run.CurrentFloorNumber())};
    while (run.HasEnemyInBoard(stage)) {
        const MatrixFloor& floor = *run.GetCurrentMatrixFloor();
        List<int> open = kEmpty;
        const Grid<bool> reached = Helper::FindReachable(floor.matrix, gate);
        for (int tile = 0; tile < reached.Cells().Count(); ++tile) {
            const EMatrixTile kind = floor.matrix.Cells()[tile];
            if (reached.Cells()[tile] && (kind == EMatrixTile::UNKNOWN || Helper::IsEnemyTile(kind)))
                open.push_back(tile);
        }
        if (open.empty()) return false;
        const int chosen = open[random.Int(0, open.Count())];
        if (Helper::IsEnemyTile(floor.matrix.Cells()[chosen]))
            MatrixRules::RemoveDefeatedEnemy(run, stage, chosen);
        else
            MatrixRules::Open(run, stage, chosen);
    }
    return true;
}

TEST(MatrixRulesTest, TheGateOfEachFloorCanBeReached) {
    GameConfigManager::LoadAll();
    Random random(7);
    int floors = 0;
    for (const auto* stage : GameConfigManager::ConfigMatrixGameMode->Records())
        for (const ConfigMatrixFloor& floor : stage->matrixParsed) {
            ASSERT_GE(stage->GetGateTile(floor.floor), 0);
            if (floor.type == MatrixFloorType::CHEST) continue;
            ++floors;
            for (int play = 0; play < 30; ++play) {
                MatrixMode run;
                run.InitMatrixStagexFloor(*stage, floor.floor);
                ASSERT_TRUE(Explore(run, *stage, random))
                    << "stage " << stage->stage << ", floor " << floor.floor << "\n"
                    << run.GetCurrentMatrixFloor()->ToMapString();
            }
        }
    EXPECT_GT(floors, 0);
}

}  // namespace
}  // namespace talvenor
