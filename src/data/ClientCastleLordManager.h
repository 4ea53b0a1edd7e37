#pragma once

#include <functional>
#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
struct Castle;
struct CastleSeasonData;

/// Who owns the castles of the season. No season is held yet: nothing fills in the data, so no castle can be
/// attacked, and nothing on the world map leads to one. The screens are ready for it.
class ClientCastleLordManager {
public:
    std::shared_ptr<CastleSeasonData> castleSeasonData;

    bool IsEventRunning() const;
    DateTime GetBeginTime() const;
    DateTime GetConcludeTime() const;
    DateTime GetRestartTime() const;  // of the next season
    /// Null for a castle that isn't in the season.
    std::shared_ptr<Castle> GetCastleData(int castleId) const;
    List<std::shared_ptr<Castle>> GetListCastleOwnedByPlayer(const Text& playerId) const;
    /// Whether a hero is in one of the castle's teams, or in reserve.
    bool IsHeroDefendingCastle(int castleId, int heroId) const;
    /// Whether a hero defends another of the player's castles: it can only be in one.
    bool IsHeroDefensingOtherCastles(int currentCastleId, int heroId) const;
    bool IsCastleBeingBusy(int castleId) const;
    bool IsCastleBeingProtected(int castleId) const;

    /// Updates the season's data. There is nothing to fetch, so `done` runs at once.
    void PullDataCastle(const std::function<void()>& done) const { done(); }
    using LordFound = std::function<void(const std::shared_ptr<ClientDataPlayer>&)>;
    /// Finds the lord of a castle; null if the computer owns it.
    void GetCastleLordByCastleId(int castleId, const LordFound& done) const;

    /// Updates what the castle shows of its lord.
    void CheckUpdateOwnerData(int castleId, const ClientDataPlayer& currentLord) const;

    /// Makes up a season in which the player holds the first castle, to try the screens.
    void MakeUpSeason();
};

ClientCastleLordManager& Castles();

}  // namespace talvenor
