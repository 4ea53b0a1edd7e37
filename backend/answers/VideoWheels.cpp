#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PickWheelSlot.h"
#include "foundation/UtcTime.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/modes/MatrixMode.h"
#include "model/net/messages/EventMessages.h"
#include "model/shop/AdsReward.h"

// Wheels that can be spun after a video. The server can't check that a video was watched, so spins are
// limited: to a few a day, and to one for each wheel tile of the matrix board.

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;
using Answer = ClaimFortuneWheelRewardAdsResponse;

Answer Spin(StoredPlayer& player, const ConfigWheelOfFortune& wheel, bool isFirst) {
    const List<int> won{PickWheelSlot(wheel, isFirst).id};
    return {.listItemIdxReceived = won, .giftPack = Give(player, wheel.GenerateGiftPackFromRecordIds(won))};
}

Answer SpinAfterBattle(StoredPlayer& player, int entity, const ConfigWheelOfFortune& wheel,
                       std::string_view most) {
    auto record = player.Section<AdsLuckyWheel>(entity);
    if (record.dailyClaimedReward >= ConfigSingleValue::GetIntValue(most))
        throw Refusal{Error::NOT_CLAIMABLE_REWARD};
    const bool isFirst = !std::exchange(record.claimedFirstTime, true);
    ++record.dailyClaimedReward;
    record.nextReset = UtcTime::Tomorrow();
    player.SetSection(entity, record);
    return Spin(player, wheel, isFirst);
}

const PeriodicUpdate anew("video wheels", DayOf, [](StoredPlayer& player) {
    for (const int entity : {Entity::ADS_ARENA, Entity::ADS_DUNGEON, Entity::ADS_TOURNAMENT}) {
        auto record = player.Section<AdsLuckyWheel>(entity);
        if (std::exchange(record.dailyClaimedReward, 0) > 0) player.SetSection(entity, record);
    }
});

Answer SpinOnTile(StoredPlayer& player, const MatrixClaimedReward* wanted) {
    const auto run = player.Section<MatrixMode>();
    if (!wanted || wanted->listIndexClaimed.Count() != 1 || wanted->stage != run.CurrentStage() ||
        wanted->floor != run.CurrentFloorNumber() ||
        run.GetETileByCurrentStageFloor(wanted->listIndexClaimed[0]) != EMatrixTile::ADS_LUCKY_WHEEL)
        throw Refusal{Error::WRONG_REQUEST};
    auto record = player.Section<AdsLuckyWheelMatrix>();
    auto& floors = record.listClaimedReward;
    const auto floor = std::ranges::find_if(floors, [&](const auto& claimed) {
        return claimed->stage == wanted->stage && claimed->floor == wanted->floor;
    });
    if (floor == floors.end())
        floors.push_back(std::make_shared<MatrixClaimedReward>(*wanted));
    else if ((*floor)->listIndexClaimed.Contains(wanted->listIndexClaimed[0]))
        throw Refusal{Error::ALREADY_CLAIMED_REWARD};
    else
        (*floor)->listIndexClaimed.push_back(wanted->listIndexClaimed[0]);
    const bool isFirst = !std::exchange(record.claimedFirstTime, true);
    player.SetSection(record);
    return Spin(player, *GameConfigManager::ConfigLuckyWheelMatrix, isFirst);
}

Answer Claim(StoredPlayer& player, const ClaimFortuneWheelRewardAdsRequest& request) {
    using namespace ConfigSingleValueName;
    using Tables = GameConfigManager;
    switch (request.gameMode) {
        case GameMode::ARENA:
            return SpinAfterBattle(player, Entity::ADS_ARENA, *Tables::ConfigLuckyWheelArena,
                                   ADS_WHEEL_ARENA_MAX_CLAIM);
        case GameMode::DUNGEON:
            return SpinAfterBattle(player, Entity::ADS_DUNGEON, *Tables::ConfigLuckyWheelDungeon,
                                   ADS_WHEEL_DUNGEON_MAX_CLAIM);
        case GameMode::TOURNAMENT:
            return SpinAfterBattle(player, Entity::ADS_TOURNAMENT, *Tables::ConfigLuckyWheelTournament,
                                   ADS_WHEEL_TOURNAMENT_MAX_CLAIM);
        case GameMode::MATRIX:
            return SpinOnTile(player, request.matrixClaimData.get());
        default:
            throw Refusal{Error::WRONG_REQUEST};
    }
}

const Answers answers(Claim);

}  // namespace
}  // namespace talvenor::backend
