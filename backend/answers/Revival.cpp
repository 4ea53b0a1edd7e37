#include "Revival.h"

#include <algorithm>
#include <tuple>

#include "model/battle/BattleHeroInfo.h"

namespace talvenor::backend {

std::shared_ptr<BattleHeroInfo> WhoToRevive(const List<std::shared_ptr<BattleHeroInfo>>& party) {
    const auto need = [](const auto& hero) {
        const bool isAlive = hero->status == HeroStatus::ALIVE;
        return std::tuple(isAlive, isAlive ? hero->hpPercent : 0, -hero->level, -hero->tier, -hero->division);
    };
    const auto first = std::ranges::min_element(party, {}, need);
    return first == party.end() ? nullptr : *first;
}

}  // namespace talvenor::backend
