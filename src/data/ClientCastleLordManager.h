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

/// Knows who owns the castles of the current season. There are no seasons yet, so no castle can be attacked,
/// and the world map doesn't lead to any. The screens are ready for it.
class ClientCastleLordManager {
public:
    std::shared_ptr<CastleSeasonData> castleSeasonData;

    bool IsEventRunning() const;
    DateTime GetBeginTime() const;
    DateTime GetConcludeTime() const;
    DateTime GetRestartTime() const;  // when the next season begins
    /// Returns null for a castle that isn't in the season.
    std::shared_ptr<Castle> GetCastleData(int castleId) const;
    List<std::shared_ptr<Castle>> GetListCastleOwnedByPlayer(const Text& playerId) const;
    /// Returns whether a hero is in one of the castle's defending teams, or in its reserve.
    bool IsHeroDefendingCastle(int castleId, int heroId) const;
    /// Returns whether a hero defends another of the player's castles. A hero can defend only one castle.
    bool IsHeroDefensingOtherCastles(int currentCastleId, int heroId) const;
    bool IsCastleBeingBusy(int castleId) const;
    bool IsCastleBeingProtected(int castleId) const;

    /// Calls `done` at once, because there is no season to fetch.
    void PullDataCastle(const std::function<void()>& done) const { done(); }
    using LordFound = std::function<void(const std::shared_ptr<ClientDataPlayer>&)>;
    /// Calls `done` with the player who owns a castle, or with null if there is none or the profile can't be
    /// fetched.
    void GetCastleLordByCastleId(int castleId, const LordFound& done) const;

    /// Updates the avatar, frame and level that the castle shows of its owner.
    void CheckUpdateOwnerData(int castleId, const ClientDataPlayer& currentLord) const;

    /// Fills in a test season in which the player owns the first castle, to try the screens.
    void CreateMockupSeason();
};

ClientCastleLordManager& Castles();

}  // namespace talvenor
