#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Gear for enemy heroes below a level. Rows ascend.
struct ConfigEnemyGearSignatureRecord {
    int id = 0;
    int levelHero = 0;
    int rarityGear = 0;  // an ItemRarity
    int levelGear = 0;   // stars
    int stoneGear = 0;   // enhance tier
    int levelSignature = 0;
};

class ConfigEnemyGearSignature
    : public ZKConfigDataTable<ConfigEnemyGearSignatureRecord, &ConfigEnemyGearSignatureRecord::id> {
public:
    /// Returns the row for a hero's level. The last row covers all higher levels. Null if the table is empty.
    const ConfigEnemyGearSignatureRecord* GetRecordByLevel(int levelHero) const;
};

/// An enemy and its place in a formation.
struct EnemyFormation {
    int idx = 0;
    int id = 0;
};

/// Formations of the dungeons. Only a configuration bundle can bring them, and nothing uses them yet.
struct ConfigEnemyFormationRecord {
    int id = 0;
    std::string gameMode;  // "DUNGEON_NORMAL" or "DUNGEON_HARD"
    std::string enemyId;   // "0_1012;3_1020": place and enemy

    Map<int, EnemyFormation> ParseListEnemy() const;
};

class ConfigEnemyFormation
    : public ZKConfigDataTable<ConfigEnemyFormationRecord, &ConfigEnemyFormationRecord::id> {
public:
    static inline std::vector<Map<int, EnemyFormation>> listDungeonNormal, listDungeonHard;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
