// The loot of a battle, which drops from its enemies and flies into the counters.

#include <algorithm>
#include <cstdlib>

#include "assets/SpriteResource.h"
#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/MainGameUI.h"
#include "battle/units/AIController.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/ExtensionMethods.h"
#include "model/items/ItemRewardType.h"
#include "ui/widgets/CollectParticleController.h"

namespace talvenor {

void MainGameUI::LoadRewards() {
    const GameManager& battle = *GameManager::instance;
    const BattleModeTraits& mode = BattleMode::Of(battle.setup.gameMode);
    const bool pays = mode.enemyDrops && !battle.isReplay;
    const auto enemyDrops = pays ? mode.enemyDrops() : BattleModeTraits::EnemyDrops();
    goldReward = enemyDrops.gold;
    chestReward = enemyDrops.items;
    const auto enemies = std::ranges::count_if(battle.heroesManager->listHeroOnBoard,
                                               [](const auto& unit) { return unit && !unit->IsPlayer(); });
    numEnemy = std::max(1, static_cast<int>(enemies));
    txtGoldReward->Owner().SetActive(mode.HasBoss() || goldReward > 0);
    txtChestReward->Owner().SetActive(mode.HasBoss() || !chestReward.empty());
}

void MainGameUI::OnHeroDied(const Ref<SceneObject>& unit) {
    const Ref<Camera> camera = Camera::Main();
    if (!unit || unit->tag != "Enemy" || !camera) return;
    const Vector2 place(camera->WorldToScreen(unit->transform.Position()));
    const auto standing = std::ranges::count_if(
        GameManager::instance->heroesManager->listHeroOnBeginBattle,
        [](const auto& one) { return one && !one->IsPlayer() && !one->Character()->IsDied(); });
    // Enemies that fall again after a resurrection drop no gold, nor do those that join during the fight.
    if (const int fallen = numEnemy - static_cast<int>(standing); fallen > countEnemyDied) {
        countEnemyDied = fallen;
        if (goldReward > 0) SpawnCollectItem(place, ItemRewardType::GOLD, 0);
    }
    if (countItemRewarded >= static_cast<int>(chestReward.size())) return;
    if (countEnemyDied < numEnemy && !GenericExtension::rng().Coin()) return;
    const auto [type, id] = chestReward[countItemRewarded++];
    SpawnCollectItem(place, type, id);
}

void MainGameUI::SpawnCollectItem(Vector2 place, ItemRewardType type, int id) {
    const bool isGold = type == ItemRewardType::GOLD;
    const PictureRef picture = isGold                         ? SpriteResource::GetSprite("icon_gold")
                               : type == ItemRewardType::HERO ? SpriteResource::GetHeroSprite(id)
                                                              : SpriteResource::GetGearSprite(id);
    const Ref<SceneObject> from = SceneObject::Create("Fallen", mainHUD);
    from->Add<Box>().SetSizeDelta({0, 0});
    from->transform.SetPosition({place, 0});
    const int quantity = isGold ? countEnemyDied * (goldReward / numEnemy) : countItemRewarded;
    CollectParticleController::Play(picture, from, &(isGold ? imgGold : imgChest)->Owner(), isGold ? 5 : 1,
                                    [self = Ref(this), isGold, quantity, battle = battlesSeen_] {
                                        // Loot that is still in the air when the battle begins anew doesn't
                                        // count.
                                        if (self && battle == self->battlesSeen_)
                                            self->OnCollectItem(isGold, quantity);
                                    });
    Destroy(from);
}

/// Counts loot that has arrived. The shown gold never goes down, even if pieces of loot overtake each other.
void MainGameUI::OnCollectItem(bool isGold, int quantity) {
    if (!isGold) return txtChestReward->SetText(std::to_string(quantity));
    const int shown = std::atoi(std::string(std::string_view(txtGoldReward->GetText())).c_str());
    if (shown >= quantity) return;
    txtGoldReward->SetText(std::to_string(countEnemyDied >= numEnemy ? goldReward : quantity));
}

}  // namespace talvenor
