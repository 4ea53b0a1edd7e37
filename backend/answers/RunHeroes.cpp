#include "RunHeroes.h"

#include <algorithm>

#include "StoredPlayer.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/SyncEntityName.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "heroes/team_setup/Mercenaries.h"
#include "modes/matrix/MatrixMode.h"

namespace talvenor::backend {

std::shared_ptr<BattleHeroInfo> RunHero(const StoredPlayer& player, const Text& id) {
    const ItemInstance* own = player.items.Find(id);
    const auto rented = own ? nullptr
                            : player.Section<RentMercenaries>(SyncEntityName::FRIEND_RENT_MERCENARIES)
                                  .FindMercenarySlotByInstanceId(id);
    const auto* config = own ? GameConfigManager::configHero->GetConfigRecordByCatalogId(own->ItemId)
                         : rented
                             ? GameConfigManager::configHero->GetConfigRecordByCatalogId(rented->heroItemId)
                             : nullptr;
    if (!config) return nullptr;
    return std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = -1, .id = config->id, .instanceId = id});
}

void SaveTeam(const StoredPlayer& player, MatrixMode& run, const Map<int, Text>& team) {
    for (const auto& hero : run.listHeroes)
        if (hero) hero->idx = -1;
    for (const auto& [slot, id] : team) {
        auto hero = std::ranges::find_if(run.listHeroes,
                                         [&](const auto& one) { return one && one->instanceId == id; });
        if (hero == run.listHeroes.end()) {
            const auto joining = RunHero(player, id);
            if (!joining) continue;
            joining->hpPercent = run.hpStatus;
            joining->mana = run.manaStatus;
            hero = run.listHeroes.insert(run.listHeroes.end(), joining);
        }
        (*hero)->idx = slot;
    }
}

}  // namespace talvenor::backend
