#include <algorithm>

#include "Answers.h"
#include "BattlePasses.h"
#include "BegunBattle.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigTower.h"
#include "model/items/GiftPack.h"
#include "model/modes/TowerKind.h"
#include "model/modes/TowerRaceMode.h"
#include "model/modes/TowerReward.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

const SavedKey kFought("tower floor"), kTower("tower");  // of the last battle

void CheckDay(const StoredPlayer& player, TowerRace tower) {
    if (tower == TowerRace::Normal) return;
    if (tower < TowerRace::Normal || tower > TowerRace::Undead) throw Refusal{Error::TOWER_RACE_CONF_INVALID};
    if (!GameFormula::CheckTimeTowerRace(tower)) throw Refusal{Error::TOWER_RACE_TIME_INVALID};
    if (player.Section<TowerRaceMode>(TowerKind::Of(tower).todayEntity).IsLimited())
        throw Refusal{Error::TOWER_RACE_LIMIT_DAILY};
}

void CountFloor(StoredPlayer& player, TowerRace tower) {
    if (tower == TowerRace::Normal) return;
    player.Edit<TowerRaceMode>(TowerKind::Of(tower).todayEntity, [&](auto& today) {
        ++today.countFloorFinished;
        today.nextReset = UtcTime::Tomorrow();
    });
}

const PeriodicUpdate anew("race towers", DayOf, [](StoredPlayer& player) {
    for (const TowerKind& tower : TowerKind::OfRaces())
        if (player.Section<TowerRaceMode>(tower.todayEntity).countFloorFinished > 0)
            player.SetSection(tower.todayEntity, TowerRaceMode{.nextReset = UtcTime::Tomorrow()});
});

TowerBeginResponse Begin(StoredPlayer& player, const TowerBeginRequest& request) {
    CheckDay(player, request.towerType);
    int level = std::max(player.Statistic(TowerKind::Of(request.towerType).statistic), 1);
    if (request.towerLevel != level) throw Refusal{Error::TOWER_LEVEL_INVALID};
    if (!ConfigTower::Of(request.towerType).GetRecordByIndex(level))
        throw Refusal{Error::CONF_TOWER_NOT_FOUND};
    player.session[kFought] = level;
    player.session[kTower] = static_cast<int>(request.towerType);
    BegunBattle::Begin(player, GameMode::TOWER);
    return {};
}

TowerCompletedResponse Complete(StoredPlayer& player, const TowerCompletedRequest& request) {
    BegunBattle::End(player, GameMode::TOWER, Error::TOWER_END_INVALID);
    auto tower = static_cast<TowerRace>(player.session.Get(kTower));
    int level = player.session.Get(kFought);
    const auto* floor = ConfigTower::Of(tower).GetRecordByIndex(level);
    if (!floor) throw Refusal{Error::TOWER_END_INVALID};
    player.CountAction("TOWER_BATTLE");

    TowerCompletedResponse answer{.battleResult = request.result, .nextTower = level, .towerType = tower};
    if (request.result == BattleResult::WIN) {
        GiftPack reward = *TowerReward(*floor, tower);
        AddCrusadePoints(reward, player);
        answer.giftPack = Give(player, std::move(reward));
        if (BegunBattle::IsOfToday(player)) CountFloor(player, tower);
        answer.nextTower = player.statistics[TowerKind::Of(tower).statistic] = level + 1;
    }
    return answer;
}

const Answers answers(Begin, kIdempotent<Complete>);

}  // namespace
}  // namespace talvenor::backend
