#include <gtest/gtest.h>

#include "foundation/Version.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigResonate.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigTower.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Tables.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

using GameConfigManagerTest = EngineTest;

TEST_F(GameConfigManagerTest, ReadsWhatTheFirstScreensNeedAndThenOneTableAFrame) {
    // In a separate process, because each process reads the tables only once.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto start = [] {
        // The first login brings this version's events before the tables are read. Here there are none.
        GameConfigManager::LoadConfigsFromJson(R"([{"version":")" + std::string(kVersion) +
                                               R"(","active":true,"configEvent":"[]"}])");
        SceneObject::Create("tables")->Add<GameConfigManager>();
        if (GameConfigManager::configHero->IsEmpty() || !GameConfigManager::ConfigVip->IsEmpty()) return 1;
        int frames = 0;
        for (; !GameConfigManager::IsAllLoaded() && frames < 200; ++frames) Loop::Frame(0.01);
        if (frames < 100 || frames == 200 || GameConfigManager::ConfigVip->IsEmpty()) return 2;
        return GameConfigManager::configEvent->IsEmpty() ? 0 : 3;
    };
    EXPECT_EXIT(std::exit(start()), testing::ExitedWithCode(0), "");
}

TEST_F(GameConfigManagerTest, TheBundleReplacesTablesThatHoldTogether) {
    LoadShippedTables();
    SceneObject::Create("tables")->Add<GameConfigManager>();
    const ConfigTower* normal = GameConfigManager::configTower;
    Replaced keepElf(GameConfigManager::configTowerElf);
    Replaced keepResonate(GameConfigManager::configResonate);
    const ConfigHero* heroes = GameConfigManager::configHero;

    std::string floor = "header\n1001" + std::string(17, '\t') + "\n";
    const TextAsset bundle[] = {{"ConfigTowerElf", floor},
                                {"ConfigHero", "header\n1\thero_X\n"},  // no row can be read
                                {"ConfigResonate", "header\n1\t77\n"},
                                {"ConfigOfNobody", "header\n"}};
    GameConfigManager::LoadConfigByTextAssets(bundle);
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(GameConfigManager::configResonate->GetConfigBySlot(1)->requireBlessing == 77, i == 3)
            << "one table a frame";
        Loop::Frame(0.01);
    }
    EXPECT_TRUE(GameConfigManager::configTowerElf->GetRecordByIndex(1001));
    EXPECT_EQ(GameConfigManager::configTower, normal);
    EXPECT_EQ(GameConfigManager::configHero, heroes);
}

TEST_F(GameConfigManagerTest, TheTitleDataSetsTheEventsOfThisVersion) {
    LoadShippedTables();
    Replaced keep(GameConfigManager::configEvent);
    Replaced keepLogins(GameConfigManager::ConfigEventLogin);
    auto text = [](const std::string& version, const char* active, const char* type) {
        return R"({"version":")" + version + R"(","server":"x","active":)" + active + R"(,"configEvent":)" +
               R"("[{\"id\":7,\"eventType\":\")" + type + R"(\",\"active\":true}]"})";
    };
    std::string version(kVersion);
    auto events = [] {
        auto records = GameConfigManager::configEvent->Records();
        return records.size() == 1 ? records[0]->eventType : std::to_string(records.size());
    };
    std::string shipped = events();
    GameConfigManager::LoadConfigsFromJson("[" + text("0.0.0", "true", "Lunar") + "]");
    GameConfigManager::LoadConfigsFromJson("[" + text(version, "true", "No_Such_Event") + "]");
    GameConfigManager::LoadConfigsFromJson("no JSON");
    EXPECT_EQ(events(), shipped);

    GameConfigManager::LoadConfigsFromJson("[" + text(version, "false", "Lunar") + "," +
                                           text(version, "true", "Halloween") + "]");
    EXPECT_EQ(events(), "Halloween");
    GameConfigManager::LoadConfigByTextAssets(TextOf("ConfigEvent", GameConfigManager::configEvent->Columns(),
                                                     {{{"id", "1"}, {"eventType", "Lunar"}}}));
    EXPECT_EQ(events(), "Halloween");  // events from the login win over the bundle's
    const TextAsset logins =
        TextOf("ConfigEventLogin", GameConfigManager::ConfigEventLogin->Columns(), {{{"id", "1"}}});
    GameConfigManager::LoadConfigByTextAssets(logins);
    GameConfigManager::LoadConfigsFromJson(
        R"([{"version":")" + version +
        R"(","active":true,"configEvent":"[]","configEventLogin":"[{\"id\":7}]"}])");
    GameConfigManager::LoadConfigByTextAssets(logins);
    EXPECT_EQ(events(), "0");
    EXPECT_EQ(GameConfigManager::ConfigEventLogin->Records()[0]->id, 7);
    GameConfigManager::LoadConfigsFromJson(R"([{"version":")" + version + R"(","active":true}])");  // no more
}

TEST_F(GameConfigManagerTest, ASingleValueKeepsTheFirstNumberItEverGot) {
    LoadShippedTables();
    Replaced table(GameConfigManager::ConfigSingleValue, "ConfigSingleValue",
                   {{{"name", "RENAME_GEM_COST"}, {"isNumber", "1"}, {"value", "5"}},
                    {{"name", "NEW_IN_THE_BUNDLE"}, {"isNumber", "2"}, {"value", "0.5"}}});
    EXPECT_EQ(ConfigSingleValue::GetIntValue(ConfigSingleValueName::RENAME_GEM_COST), 300);
    EXPECT_EQ(ConfigSingleValue::GetFloatValue("NEW_IN_THE_BUNDLE"), 0.5f);
    EXPECT_EQ(ConfigSingleValue::GetIntValue("NEW_IN_THE_BUNDLE"), INT32_MAX);  // it isn't a whole number
}

}  // namespace
}  // namespace talvenor
