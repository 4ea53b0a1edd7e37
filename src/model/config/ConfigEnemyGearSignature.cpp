#include "model/config/ConfigEnemyGearSignature.h"

#include <stdexcept>

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigEnemyGearSignatureRecord, id, levelHero, rarityGear, levelGear, stoneGear, levelSignature);
TABLE(ConfigEnemyGearSignature);
COLUMNS(EnemyFormation, idx, id);
COLUMNS(ConfigEnemyFormationRecord, id, gameMode, enemyId);
TABLE(ConfigEnemyFormation);

const ConfigEnemyGearSignatureRecord* ConfigEnemyGearSignature::GetRecordByLevel(int levelHero) const {
    auto rows = Records();
    for (size_t i = rows.size(); i-- > 0;)
        if (rows[i]->levelHero <= levelHero) return i + 1 < rows.size() ? rows[i + 1] : rows[i];
    return rows.empty() ? nullptr : rows[0];
}

Map<int, EnemyFormation> ConfigEnemyFormationRecord::ParseListEnemy() const {
    Map<int, EnemyFormation> enemies;
    if (enemyId.empty()) return enemies;
    for (std::string_view entry : Split(enemyId, ';')) {
        std::vector<std::string_view> parts = Split(entry, '_');
        if (parts.size() < 2) throw std::invalid_argument("no place and enemy: " + std::string(entry));
        EnemyFormation enemy{ReadInt(parts[0]), ReadInt(parts[1])};
        enemies[enemy.idx] = enemy;
    }
    return enemies;
}

void ConfigEnemyFormation::RebuildIndex() {
    std::vector<Map<int, EnemyFormation>> normal, hard;
    for (const ConfigEnemyFormationRecord* record : Records()) {
        if (record->gameMode == "DUNGEON_NORMAL") normal.push_back(record->ParseListEnemy());
        if (record->gameMode == "DUNGEON_HARD") hard.push_back(record->ParseListEnemy());
    }
    listDungeonNormal = std::move(normal);
    listDungeonHard = std::move(hard);
}

}  // namespace talvenor
