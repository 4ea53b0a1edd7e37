#include "modes/EnemyPlaces.h"

#include "battle/board/ChessBoardHexagon.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Rows.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

void EnemyPlaces::Show(const Ref<SceneObject>& content, const std::function<Enemy(int slot)>& enemyAt,
                       bool hasWounds) {
    Rows(content, ChessBoardHexagon::ENEMY_FORMATION.size(), [&](int slot, HeroTierComp& tile) {
        const Enemy enemy = enemyAt(slot);
        const auto* record = enemy ? GameConfigManager::configHero->GetConfigRecordById(enemy->id) : nullptr;
        tile.SetEmpty(!record);
        if (const auto plus = tile.emptyGO->FindChild("Plus")) plus->SetActive(false);  // not for enemies
        if (!record) return;
        tile.LoadEnemy(*record, enemy);
        if (hasWounds) tile.SetHeroStatus(enemy->status, enemy->hpPercent, enemy->mana);
    });
}

}  // namespace talvenor
