#include "modes/EnemyPlaces.h"

#include "battle/board/ChessBoardHexagon.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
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
    const auto show = [&](int slot, HeroTierComp& tile) {
        const Enemy enemy = enemyAt(slot);
        const auto* record = enemy ? GameConfigManager::configHero->GetConfigRecordById(enemy->id) : nullptr;
        tile.SetEmpty(!record);
        if (const auto plus = tile.emptyGO->FindChild("Plus")) plus->SetActive(false);  // not for enemies
        tile.emptyGO->Get<Image>()->SetAlpha(0.3f);  // a free place is no hole, but a plain tile
        if (!record) return;
        tile.LoadEnemy(*record, enemy);
        if (hasWounds) tile.SetHeroStatus(enemy->status, enemy->hpPercent, enemy->mana);
    };
    Rows(frontContent, kFront, show);
    Rows(backContent, kAll - kFront, [&](int i, HeroTierComp& tile) { show(kFront + i, tile); });
}

}  // namespace talvenor
