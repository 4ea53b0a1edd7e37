#include <fmt/core.h>
#include <gtest/gtest.h>

#include <sstream>

#include "data/Me.h"
#include "engine/io/Files.h"
#include "engine/values/Map.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/ConfigTower.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/TowerRace.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/rules/GameFormula.h"
#include "modes/trail/AscensionTeam.h"

// Compares the enemies of all stages, towers, castles and boards with recorded ones.

namespace talvenor {
namespace {

/// The enemies of a chapter, a tower or a board.
struct Enemies {
    int count = 0;
    int64_t power = 0;  // of all together
    void Add(const BattleHeroInfo& enemy) {
        ++count;
        power += GameFormula::GetHeroPowerRating(enemy);
    }
    void Add(const HeroTeam& team) {
        for (const auto& [slot, enemy] : team) Add(*enemy);
    }
    bool operator==(const Enemies&) const = default;
};

Map<std::string, Enemies> FindEnemies() {
    Map<std::string, Enemies> all;
    for (const auto* stage : GameConfigManager::configCampaignChapter->Records()) {
        Enemies& chapter = all[fmt::format("chapter{}", stage->GetChapter())];
        chapter.Add(stage->listEnemyInfo);
        for (const HeroTeam& team : stage->listEnemyIdGroupStage) chapter.Add(team);
    }
    for (const auto& [name, tower] : NamesOf<TowerRace>().entries)
        for (const auto* floor : ConfigTower::Of(static_cast<TowerRace>(tower)).Records())
            all[fmt::format("{}Tower", name)].Add(floor->listEnemyInfo);
    for (const auto* castle : GameConfigManager::ConfigCastleLord->Records())
        for (const auto& [number, team] : castle->dictFormation) all["castles"].Add(team);
    for (const auto* board : GameConfigManager::ConfigMatrixGameMode->Records())
        for (const auto& [floor, tiles] : board->listTileInfo)
            for (const ConfigMatrixTileInfo& tile : tiles)
                for (const auto& enemy : tile.GetListBattleHeroInfo())
                    all[fmt::format("matrix{}", board->stage)].Add(*enemy);
    for (const auto* month : GameConfigManager::ConfigTrailAscension->Records())
        for (const AscensionEnemyInfo& floor : month->listFloorEnemies)
            all[fmt::format("trailOfMonth{}", month->month)].Add(AscensionTeam(floor));
    return all;
}

Map<std::string, Enemies> ReadEnemies(const std::string& table) {
    Map<std::string, Enemies> all;
    std::istringstream in(table.substr(table.find('\n') + 1));
    Enemies one;
    for (std::string name; in >> name >> one.count >> one.power;) all[name] = one;
    return all;
}

}  // namespace

TEST(Enemies, AreAsStrongAsRecorded) {
    GameConfigManager::LoadAll();
    const auto me =
        std::make_shared<ClientDataPlayer>("me");  // the enemies on the trail depend on the player
    me->Data.KeyTrailAscension.info =
        std::make_shared<TrailAscensionInfo>(TrailAscensionInfo{.enemyPowerRating = 300000});
    me->TierAverage = 3;
    SetPlayerMe(me);
    const Map<std::string, Enemies> now = FindEnemies();
    SetPlayerMe(nullptr);
    const std::string record = Files::Read("tests/battle/enemies.tsv").value_or("");
    const Map<std::string, Enemies> before = ReadEnemies(record);
    std::string table = "where\tenemies\tpower\n", changes;
    for (const auto& [where, enemies] : now) {
        table += fmt::format("{}\t{}\t{}\n", where, enemies.count, enemies.power);
        const Enemies* old = before.Find(where);
        if (!old)
            changes += where + " isn't recorded yet.\n";
        else if (*old != enemies)
            changes += fmt::format(
                "{}: {} enemies (before: {}), with {:+.2f}% power\n", where, enemies.count, old->count,
                100.0 * static_cast<double>(enemies.power - old->power) / static_cast<double>(old->power));
    }
    if (table == record) return;
    Files::Write("build/enemies.tsv", table);
    ADD_FAILURE() << changes << "If this is what you want:  cp build/enemies.tsv tests/battle/enemies.tsv";
}

}  // namespace talvenor
