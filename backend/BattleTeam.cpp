#include "BattleTeam.h"

#include "data/ClientDataPlayer.h"
#include "data/SyncPlayerDataReceipt.h"

namespace talvenor::backend {

HeroTeam BattleTeam(const StoredPlayer& stored, const Map<int, Text>& team) {
    ClientDataPlayer player(stored.id);
    player.Sync(Changes(nullptr, stored));
    HeroTeam heroes = kEmpty;
    for (const auto& [place, id] : team)
        if (const ItemRef hero = player.Inventory.FindFromInstanceId(id)) {
            heroes[place] = std::make_shared<BattleHeroInfo>(player.GetBattleHeroInfo(*hero));
            heroes[place]->idx = place;
        }
    return heroes;
}

}  // namespace talvenor::backend
