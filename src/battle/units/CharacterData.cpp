#include "battle/units/CharacterData.h"

#include "model/config/GameConfigManager.h"

namespace talvenor {

CharacterData::CharacterData(int heroId) {
    if (const auto* row = GameConfigManager::configHero->GetConfigRecordById(heroId)) info = *row;
}
BossData::BossData(int bossId) {
    if (const auto* row = GameConfigManager::configBoss->GetConfigRecordById(bossId)) info = *row;
}

std::string CharacterData::Path() const {
    std::string path = info.name;
    std::erase(path, ' ');
    return path;
}

}  // namespace talvenor
