#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/describe/Description.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/Tables.h"

namespace talvenor {
namespace {

TEST(ShippedTables, LoadWithoutAComplaint) { EXPECT_EQ(LoadShippedTables(), ""); }

TEST(ShippedTables, HaveTheColumnsOfTheirRecords) {
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/generated/Configs")) {
        if (file.path().extension() != ".tsv") continue;
        std::string path =
            std::filesystem::relative(file, "content/generated/Configs").replace_extension().string();
        const IZKConfigDataTable* table = GameConfigManager::TableOf(path);
        if (!table) {
            ADD_FAILURE() << "no table reads " << path;
            continue;
        }
        LoadShippedTables();
        EXPECT_FALSE(table->IsEmpty()) << path;
        std::string columns, header;
        for (const Field& column : table->Columns().Fields()) columns.append(column.name) += '\t';
        std::getline(std::ifstream(file.path()), header);
        EXPECT_EQ(header + '\t', columns) << path;
    }
}

TEST(ShippedTables, EachFloorOfTheTrailHasEnemies) {
    LoadShippedTables();
    const ConfigTrailAscension& trail = *GameConfigManager::ConfigTrailAscension;
    for (int floor = 1; floor <= 20; ++floor) {
        const AscensionEnemyInfo* enemies = trail.GetEnemyInfoByFloor(floor);
        ASSERT_TRUE(enemies) << floor;
        EXPECT_FALSE(enemies->formation.empty()) << floor;
    }
}

TEST(ShippedTables, NoBlowAgainstAClanBossCostsGold) {
    LoadShippedTables();
    using Table = ConfigClanBossReward;
    for (const auto* tier : GameConfigManager::configClanBossReward->Records())
        EXPECT_GE(Table::GetGoldRewardByDamage(tier->requiredDamage),
                  Table::GetGoldRewardByDamage(tier->requiredDamage - 1))
            << tier->requiredDamage;
}

}  // namespace
}  // namespace talvenor
