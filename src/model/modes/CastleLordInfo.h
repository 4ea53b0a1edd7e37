#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

struct CastleActionData;
struct CastleLordPerk;
struct CastleStoreData;

/// What the player has for conquering castles, and what it has cost the heroes.
struct CastleLordInfo {
    CastleLordInfo();

    int freeTicket = 0;
    DateTime timeClaimFreeItems;
    List<std::shared_ptr<CastleLordPerk>> timedPerks = kEmpty;
    DateTime restrictedAttackTime;
    Map<int, std::shared_ptr<CastleActionData>> castleActionData = kEmpty;  // by castle
    std::shared_ptr<CastleStoreData> castleStore;
    DateTime initTime;
    int timeBuyTicket = 0;    // tickets bought so far
    bool freePotion = false;  // one is to be had
    HeroTeams castleLordAtkData = kEmpty;
    Map<int, float> dictInjuredHeroes = kEmpty;  // what is left of their HP, 0 to 1, by id of the hero table

    /// Between two seasons.
    void ClearData();
    /// Takes over how the heroes left a battle. One that has been healed keeps its entry.
    void UpdateInjuredHeroes(const HeroTeams& heroes);
    /// Unix seconds. Where nothing was ever collected it counts from now.
    int64_t GetLastTimeCollectFame(int castleId) const;
    void SetLastTimeCollectFame(int castleId, int64_t time);
    int64_t GetLastTimeCollectResource(int castleId) const;
    void SetLastTimeCollectResource(int castleId, int64_t time);
};

}  // namespace talvenor
