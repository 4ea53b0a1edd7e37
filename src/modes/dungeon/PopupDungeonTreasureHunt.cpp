#include "modes/dungeon/PopupDungeonTreasureHunt.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/DungeonMode.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupDungeonTreasureHunt, Extends<PopupAdvanceBattle>(), MEMBERS(bossComp));

void PopupDungeonTreasureHunt::LoadParameter() {
    PopupAdvanceBattle::LoadParameter();
    if (useMockupData) param_.nodeInfo->nodeLeft = DungeonNodeType::MYSTERY_BOSS;
    param_.giftPack = nullptr;
}

void PopupDungeonTreasureHunt::LoadGameModeInfo(ItemDetails& rewards) {
    PopupAdvanceBattle::LoadGameModeInfo(rewards);
    txtTitle->SetText(param_.title);
}

void PopupDungeonTreasureHunt::LoadEnemyFormation() {
    const auto boss =
        std::ranges::find_if(param_.listEnemies, [](const auto& one) { return one != nullptr; });
    const auto* record = boss == param_.listEnemies.end()
                             ? nullptr
                             : GameConfigManager::configHero->GetConfigRecordById((*boss)->id);
    bossComp->Owner().SetActive(record != nullptr);
    if (!record) return;
    bossComp->LoadEnemy(*record, *boss);
    bossComp->SetHeroStatus((*boss)->status, (*boss)->hpPercent, (*boss)->mana);
    bossComp->SetEmpty(false);
}

}  // namespace talvenor
