#include "battle/flow/RunReport.h"

#include <algorithm>
#include <string>

namespace talvenor {

using Heroes = RunReport::Heroes;

Heroes RunReport::HeroesAfterBattle(const Heroes& run, const FinishedBattle& battle, bool healsLiving) {
    Heroes after = kEmpty;
    for (const auto& hero : run) {
        after.push_back(hero ? std::make_shared<BattleHeroInfo>(*hero) : nullptr);
        const auto fought = std::ranges::find_if(battle.units, [&](const FinishedBattle::Unit& unit) {
            return hero && unit.isPlayer && unit.heroId == hero->id &&
                   (healsLiving || unit.instanceId == std::string_view(hero->instanceId));
        });
        if (fought == battle.units.end()) continue;
        BattleHeroInfo& left = *after.back();
        const bool isLost = battle.result == BattleResult::LOSE;
        left.status = isLost ? HeroStatus::DIED : fought->status;
        if (healsLiving && !isLost) continue;
        left.hpPercent = isLost ? 0 : fought->hpPercent;
        left.mana = isLost ? 0 : fought->mana;
    }
    return after;
}

Heroes RunReport::Winners(const FinishedBattle& battle, bool byPlace) {
    Heroes enemies = kEmpty;
    if (battle.result != BattleResult::LOSE) return enemies;
    for (const FinishedBattle::Unit& unit : battle.units) {
        if (unit.isPlayer || unit.isSuperMech) continue;  // its parts are saved, and merge again
        BattleHeroInfo enemy{.id = unit.heroId,
                             .hpPercent = unit.hpPercent,
                             .mana = unit.mana,
                             .status = unit.hpPercent > 0 ? unit.status : HeroStatus::DIED,
                             .signatureLevel = unit.signatureLevel,
                             .levelTree = unit.levelTree};
        if (byPlace) {
            enemy.idx = unit.idxFormation;
            enemy.instanceId = std::to_string(unit.idxFormation);
        }
        enemies.push_back(std::make_shared<BattleHeroInfo>(std::move(enemy)));
    }
    return enemies;
}

}  // namespace talvenor
