#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

struct CastleLordPerk {
    Text instanceId;
    int perkId = 0, battlesLeft = 0;
    int castleId = 0;  // below 1: in no castle
};

/// A castle of the season. Its lord defends it with three teams and three in reserve.
struct Castle {
    int castleId = 0;  // the chapter of the world map
    Text ownerId;      // empty: the computer
    int ownerServer = 0;
    bool isBusy = false;  // under siege
    DateTime protectionExpiringTime;
    HeroTeams defenseTeam = kEmpty, subDefTeam = kEmpty;
    Map<Text, DateTime> protectedFromPlayer = kEmpty;  // until when, by attacker
    List<std::shared_ptr<CastleLordPerk>> listTimedPerks = kEmpty;
    Text currentAttackerId;
    int currentAttackerServer = 0;
    DateTime attackTime;
    int ownerAvatar = 0, ownerFrame = 0, ownerLevel = 0;

    bool IsBeingProtected() const;

    // These leave out fallen heroes, and teams without any living hero.
    void SetDefenseTeam(const HeroTeams& team);
    void SetSubDefenseTeam(const HeroTeams& team);
    /// Fills free places in the defence with heroes of the reserve.
    void FillDefTeamWithSub();
    List<int> GetListDefenseHeroId(bool isSubDef) const;

    void CacheAttacker(const Text& attackerId, int attackerServer, DateTime since);
    void ClearCacheAttacker() { CacheAttacker("", 0, {}); }
};

struct CastleSeasonData {
    Map<int, std::shared_ptr<Castle>> dictCastle = kEmpty;
    DateTime expireDate, activeDate, nextActiveDate;

    /// Returns whether all three dates are known.
    bool IsInit() const;
    bool IsActive() const;
    bool IsConcluded() const;
};

struct CastleStoreItem {
    Text itemId;
    int amount = 0, famePoint = 0, gem = 0;
    bool isBought = false;
};

struct CastleStoreData {
    List<std::shared_ptr<CastleStoreItem>> listItem = kEmpty;
    int resetStore = 0;  // resets today

    int ResetPrice() const { return 100 * (resetStore + 1); }  // in gems
    /// Returns an item of the store, or null if it isn't offered.
    std::shared_ptr<CastleStoreItem> GetItemByItemId(std::string_view itemId) const;
    bool IsItemBought(std::string_view itemId) const;
};

/// When the player last collected, in Unix seconds.
struct CastleActionData {
    int64_t lastTimeCollectFame = 0, lastTimeCollectResource = 0;
};

}  // namespace talvenor
