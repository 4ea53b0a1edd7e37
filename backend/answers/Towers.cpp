#include <algorithm>

#include "Answers.h"
#include "BattlePasses.h"
#include "BegunBattle.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigTower.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/modes/TowerRace.h"
#include "model/modes/TowerRaceMode.h"
#include "model/modes/TowerReward.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

constexpr const char *kFought = "tower floor", *kTower = "tower";  // of the last battle

std::string LevelOf(TowerRace tower) {
    return tower == TowerRace::Normal ? "towerLevel" : "towerLevel" + std::string(ToString(tower));
}

/// Returns the section with the progress in a race's tower; 0 for the tower of all heroes.
int SectionOf(TowerRace tower) {
    constexpr int kBeforeBeast = SyncEntityName::TOWER_BEAST_MODE - static_cast<int>(TowerRace::Beast);
    return tower == TowerRace::Normal ? 0 : kBeforeBeast + static_cast<int>(tower);
}

void CheckDay(const StoredPlayer& player, TowerRace tower) {
    if (tower == TowerRace::Normal) return;
    if (tower < TowerRace::Normal || tower > TowerRace::Undead) throw Refusal{Error::TOWER_RACE_CONF_INVALID};
    if (!GameFormula::CheckTimeTowerRace(tower)) throw Refusal{Error::TOWER_RACE_TIME_INVALID};
    if (player.Section<TowerRaceMode>(SectionOf(tower)).IsLimited())
        throw Refusal{Error::TOWER_RACE_LIMIT_DAILY};
}

void CountFloor(StoredPlayer& player, TowerRace tower) {
    if (tower == TowerRace::Normal) return;
    player.Edit<TowerRaceMode>(SectionOf(tower), [&](auto& today) {
        ++today.countFloorFinished;
        today.nextReset = UtcTime::Tomorrow();
    });
}

const PeriodicUpdate anew("race towers", DayOf, [](StoredPlayer& player) {
    for (int section = SectionOf(TowerRace::Beast); section <= SectionOf(TowerRace::Undead); ++section)
        if (player.Section<TowerRaceMode>(section).countFloorFinished > 0)
            player.SetSection(section, TowerRaceMode{.nextReset = UtcTime::Tomorrow()});
});

TowerBeginResponse Begin(StoredPlayer& player, const TowerBeginRequest& request) {
    CheckDay(player, request.towerType);
    int level = std::max(player.Statistic(LevelOf(request.towerType)), 1);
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
        answer.nextTower = player.statistics[LevelOf(tower)] = level + 1;
    }
    return answer;
}

const Answers answers(Begin, kIdempotent<Complete>);

}  // namespace
}  // namespace talvenor::backend
