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

/// The player's tickets, perks and store for the conquest of castles, and his injured heroes.
struct CastleLordInfo {
    CastleLordInfo();

    int freeTicket = 0;
    DateTime timeClaimFreeItems;
    List<std::shared_ptr<CastleLordPerk>> timedPerks = kEmpty;
    DateTime restrictedAttackTime;
    Map<int, std::shared_ptr<CastleActionData>> castleActionData = kEmpty;  // by castle
    std::shared_ptr<CastleStoreData> castleStore;
    DateTime initTime;
    int timeBuyTicket = 0;    // tickets bought, which make the next ones dearer
    bool freePotion = false;  // one can be used for free
    HeroTeams castleLordAtkData = kEmpty;
    Map<int, float> dictInjuredHeroes = kEmpty;  // what is left of their HP, 0 to 1, by id of the hero table

    /// Clears the season's data, but keeps free tickets, the free potion and perks.
    void ClearData();
    /// Stores the HP that heroes had after a battle. A hero that left it unharmed keeps its old entry.
    void UpdateInjuredHeroes(const HeroTeams& heroes);
    /// These use Unix seconds. If the player has never collected anything in the castle, the getters return
    /// the current time.
    int64_t GetLastTimeCollectFame(int castleId) const;
    void SetLastTimeCollectFame(int castleId, int64_t time);
    int64_t GetLastTimeCollectResource(int castleId) const;
    void SetLastTimeCollectResource(int castleId, int64_t time);
};

}  // namespace talvenor
