// What a battle pays falls from its enemies and flies into the counters.

#include <algorithm>
#include <cstdlib>

#include "assets/SpriteResource.h"
#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/flow/GroupStage.h"
#include "battle/hud/MainGameUI.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/CollectParticleController.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigTower.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemRewardType.h"
#include "model/modes/DungeonMode.h"

namespace talvenor {

void MainGameUI::LoadRewards() {
    const GameManager& battle = *GameManager::instance;
    chestReward.clear();
    if (battle.gameMode != GameMode::DUNGEON) goldReward = 0;  // a dungeon has told before
    if (battle.gameMode == GameMode::CAMPAIGN && battle.confCampaign) {
        const ConfigCampaignChapterRecord& stage = *battle.confCampaign;
        goldReward = stage.goldReward;
        chestReward = stage.GetListItemReward();
        numEnemy = static_cast<int>(stage.listEnemyInfo.size());
        if (stage.IsSpecialStage() && !stage.listEnemyIdGroupStage.empty()) {
            numEnemy = static_cast<int>(stage.listEnemyIdGroupStage.front().size());
            // It pays when its last team falls.
            const int teams = static_cast<int>(stage.listEnemyIdGroupStage.size());
            if (GroupStage::Victories() + 1 < teams) goldReward = 0, chestReward.clear();
        }
    } else if (battle.gameMode == GameMode::TOWER && battle.confTower) {
        goldReward = battle.confTower->goldReward;
        chestReward = battle.confTower->GetListItemReward();
        numEnemy = static_cast<int>(battle.confTower->listEnemyInfo.size());
    }
    numEnemy = std::max(numEnemy, 1);
    const bool isBoss = BattleMode::Of(battle.gameMode).HasBoss();
    txtGoldReward->Owner().SetActive(isBoss || goldReward > 0);
    txtChestReward->Owner().SetActive(isBoss || !chestReward.empty());
}

void MainGameUI::OnStartBattleDungeon(const Message& message) {
    goldReward = 0;
    numEnemy = 1;
    if (!message.Is<std::shared_ptr<PFDungeonNode>>()) return;
    const auto& node = message.Data<std::shared_ptr<PFDungeonNode>>();
    if (!node) return;
    const std::shared_ptr<GiftPack>* pays = nullptr;
    switch (node->nodeChosen ? node->nodeRight : node->nodeLeft) {
        case DungeonNodeType::NORMAL_BATTLE:
            pays = &node->giftPackNormal;
            break;
        case DungeonNodeType::ELITE_BATTLE:
            pays = &node->giftPackHard;
            break;
        case DungeonNodeType::BOSS:
            pays = &node->giftPackBoss;
            break;
        default:
            return;
    }
    if (*pays) goldReward = (*pays)->PrimitiveInts.Get("GO");
    numEnemy = std::max(1, node->GetListEnemies(Me().Statistic.Stage).Count());
}

void MainGameUI::OnHeroDied(const Message& message) {
    static Random seen;  // what only the eye needs leaves the battle's own source alone
    const auto& unit = message.Data<Ref<SceneObject>>();
    const Ref<Camera> camera = Camera::Main();
    if (!unit || unit->tag != "Enemy" || !camera) return;
    countEnemyDied = std::clamp(countEnemyDied + 1, 1, numEnemy);
    const Vector2 place(camera->WorldToScreen(unit->transform.Position()));
    if (goldReward > 0) SpawnCollectItem(place, ItemRewardType::GOLD, 0);
    if (countItemRewarded >= static_cast<int>(chestReward.size())) return;
    if (countEnemyDied < numEnemy && !seen.Coin()) return;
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
                                        // What is still in the air when the battle begins anew counts for
                                        // nothing.
                                        if (self && battle == self->battlesSeen_)
                                            self->OnCollectItem(isGold, quantity);
                                    });
    Destroy(from);
}

/// The gold never goes down: pieces overtake each other.
void MainGameUI::OnCollectItem(bool isGold, int quantity) {
    if (!isGold) return txtChestReward->SetText(std::to_string(quantity));
    const int shown = std::atoi(std::string(std::string_view(txtGoldReward->GetText())).c_str());
    if (shown >= quantity) return;
    txtGoldReward->SetText(std::to_string(countEnemyDied >= numEnemy ? goldReward : quantity));
}

}  // namespace talvenor
