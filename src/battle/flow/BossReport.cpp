#include "battle/flow/BossReport.h"

#include <utility>

#include "engine/core/Log.h"

namespace talvenor {

bool BossReport::HasBoss(const FinishedBattle& battle) {
    if (!battle.boss) LogError("No boss in a battle of the mode {}", ToString(battle.setup.gameMode));
    return battle.boss.has_value();
}

PopupResultParam BossReport::VictoryOf(const BattleReport::Battle& battle, std::shared_ptr<GiftPack> reward) {
    PopupResultParam result = BattleReport::ResultOf(battle);
    result.giftPack = std::move(reward);
    return result;
}

}  // namespace talvenor
