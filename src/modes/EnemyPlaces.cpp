#include "modes/EnemyPlaces.h"

#include <utility>
#include <vector>

#include "battle/board/ChessBoardHexagon.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Rows.h"
#include "foundation/QEVGameConst.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(EnemyPlaces, Member<&Self::frontContent>().Rows<HeroTierComp>(),
         Member<&Self::backContent>().Rows<HeroTierComp>());

void EnemyPlaces::Show(const std::function<Enemy(int slot)>& enemyAt, bool hasWounds) {
    constexpr int kFront = QEVGameConst::IDX_FrontLINE, kAll = ChessBoardHexagon::ENEMY_FORMATION.size();
    const auto show = [&](const auto& content, int from, int to) {
        std::vector<Enemy> enemies;
        for (int slot = from; slot < to; ++slot)
            if (Enemy enemy = enemyAt(slot)) enemies.push_back(std::move(enemy));
        Rows(content, enemies.size(), [&](int i, HeroTierComp& tile) {
            const Enemy& enemy = enemies[i];
            if (const auto* record = GameConfigManager::configHero->GetConfigRecordById(enemy->id))
                tile.LoadEnemy(*record, enemy);
            if (hasWounds) tile.SetHeroStatus(enemy->status, enemy->hpPercent, enemy->mana);
        });
    };
    show(frontContent, 0, kFront);
    show(backContent, kFront, kAll);
}

}  // namespace talvenor
