#include "Revival.h"

#include <algorithm>
#include <tuple>

#include "DefendingTeams.h"
#include "model/data/ClientDataPlayer.h"

namespace talvenor::backend {

std::shared_ptr<BattleHeroInfo> WhoToRevive(const StoredPlayer& player, GameMode mode,
                                            List<std::shared_ptr<BattleHeroInfo>> party) {
    const auto client = DefendingTeams::AsClient(player);
    std::erase_if(party, [&](const auto& hero) {
        return !hero || !client->GetUsableBattleHeroInfo(hero->instanceId, mode);
    });
    const auto need = [](const auto& hero) {
        const bool isAlive = hero->status == HeroStatus::ALIVE;
        return std::tuple(isAlive, isAlive ? hero->hpPercent : 0, -hero->level, -hero->tier, -hero->division);
    };
    const auto first = std::ranges::min_element(party, {}, need);
    return first == party.end() ? nullptr : *first;
}

}  // namespace talvenor::backend
