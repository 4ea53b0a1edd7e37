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

/// Whose the castles of the season are. No season is held yet: nobody fills the data in, so no castle can be
/// attacked, and nothing on the world map leads to one. The screens are ready for it.
class ClientCastleLordManager {
public:
    std::shared_ptr<CastleSeasonData> castleSeasonData;

    bool IsEventRunning() const;
    DateTime GetBeginTime() const;
    DateTime GetConcludeTime() const;
    DateTime GetRestartTime() const;  // of the next season
    /// Null for one that isn't in the season.
    std::shared_ptr<Castle> GetCastleData(int castleId) const;
    List<std::shared_ptr<Castle>> GetListCastleOwnedByPlayer(const Text& playerId) const;
    /// In one of its teams, or in reserve.
    bool IsHeroDefendingCastle(int castleId, int heroId) const;
    /// For the player who plays: a hero can be in one castle only.
    bool IsHeroDefensingOtherCastles(int currentCastleId, int heroId) const;
    bool IsCastleBeingBusy(int castleId) const;
    bool IsCastleBeingProtected(int castleId) const;

    /// Brings the season up to date. There is nothing to fetch, so the answer comes at once.
    void PullDataCastle(const std::function<void()>& done) const { done(); }
    using LordFound = std::function<void(const std::shared_ptr<ClientDataPlayer>&)>;
    /// Null where the computer is lord.
    void GetCastleLordByCastleId(int castleId, const LordFound& done) const;

    /// The lord as others see him is as he is now.
    void CheckUpdateOwnerData(int castleId, const ClientDataPlayer& currentLord) const;

    /// For looking at the screens: a season in which the player holds the first castle.
    void MakeUpSeason();
};

ClientCastleLordManager& Castles();

}  // namespace talvenor
