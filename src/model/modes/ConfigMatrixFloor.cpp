#include "model/modes/ConfigMatrixFloor.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/CustomItemReward.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(ConfigMatrixFloor, Member<&ConfigMatrixFloor::floor>("f"), Member<&ConfigMatrixFloor::type>("t"),
         Member<&ConfigMatrixFloor::matrix>("m"), Member<&ConfigMatrixFloor::tilesOpened>("r"));
DESCRIBE(ConfigMatrixTileInfo, Member<&ConfigMatrixTileInfo::index>("i"),
         Member<&ConfigMatrixTileInfo::tile>("t"), Member<&ConfigMatrixTileInfo::enemies>("e"),
         Member<&ConfigMatrixTileInfo::listRewards>("r"), Member<&ConfigMatrixTileInfo::listHeroSupport>("h"),
         Member<&ConfigMatrixTileInfo::levelRate>("lr"), Member<&ConfigMatrixTileInfo::tierRate>("tr"),
         Member<&ConfigMatrixTileInfo::divisionRate>("dr"));

std::string ConfigMatrixTileInfo::GetTileTitle() const {
    return Translate("UI_" + std::string(ToString(tile)));
}
std::string ConfigMatrixTileInfo::GetTileInfo() const {
    return Translate("UI_" + std::string(ToString(tile)) + "_INFO");
}

int ConfigMatrixTileInfo::GetHeroHighestLevel() const {
    int highest = enemies.empty() ? 0 : 1;
    for (const auto& [slot, enemy] : enemies) highest = std::max(highest, enemy.level);
    return highest;
}

List<std::shared_ptr<BattleHeroInfo>> ConfigMatrixTileInfo::GetListBattleHeroInfo() const {
    List<std::shared_ptr<BattleHeroInfo>> heroes;
    for (const auto& [slot, enemy] : enemies) {
        const auto hero = std::make_shared<BattleHeroInfo>(enemy.ToBattleHeroInfo());
        hero->idx = slot;
        hero->instanceId = std::to_string(enemy.id);
        heroes.push_back(hero);
    }
    return heroes;
}

std::shared_ptr<GiftPack> ConfigMatrixTileInfo::GetGiftPack() const {
    if (listRewards.empty()) return nullptr;
    auto pack = std::make_shared<GiftPack>();
    pack->AddItems(listRewards);
    return pack;
}
void ConfigMatrixTileInfo::SetGiftPack(GiftPack& giftPack) const {
    for (const auto& [id, quantity] : listRewards)
        giftPack.AddCustomReward({.itemId = id, .quantity = quantity});
}

}  // namespace talvenor
