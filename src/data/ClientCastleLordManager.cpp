#include "data/ClientCastleLordManager.h"

#include <algorithm>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Castle.h"

namespace talvenor {

ClientCastleLordManager& Castles() {
    static ClientCastleLordManager manager;
    return manager;
}

bool ClientCastleLordManager::IsEventRunning() const {
    return castleSeasonData && castleSeasonData->IsActive();
}
DateTime ClientCastleLordManager::GetBeginTime() const {
    return castleSeasonData ? castleSeasonData->activeDate : DateTime();
}
DateTime ClientCastleLordManager::GetConcludeTime() const {
    return castleSeasonData ? castleSeasonData->expireDate : DateTime();
}
DateTime ClientCastleLordManager::GetRestartTime() const {
    return castleSeasonData ? castleSeasonData->nextActiveDate : DateTime();
}

std::shared_ptr<Castle> ClientCastleLordManager::GetCastleData(int castleId) const {
    return castleSeasonData ? castleSeasonData->dictCastle.Get(castleId) : nullptr;
}
List<std::shared_ptr<Castle>> ClientCastleLordManager::GetListCastleOwnedByPlayer(
    const Text& playerId) const {
    List<std::shared_ptr<Castle>> owned = kEmpty;
    if (castleSeasonData)
        for (const auto& [id, castle] : castleSeasonData->dictCastle)
            if (castle && castle->ownerId == playerId) owned.push_back(castle);
    return owned;
}
bool ClientCastleLordManager::IsHeroDefendingCastle(int castleId, int heroId) const {
    const auto castle = GetCastleData(castleId);
    return castle && (castle->GetListDefenseHeroId(false).Contains(heroId) ||
                      castle->GetListDefenseHeroId(true).Contains(heroId));
}
bool ClientCastleLordManager::IsHeroDefensingOtherCastles(int currentCastleId, int heroId) const {
    return std::ranges::any_of(GetListCastleOwnedByPlayer(Me().PlayerId), [&](const auto& castle) {
        return castle->castleId != currentCastleId && IsHeroDefendingCastle(castle->castleId, heroId);
    });
}
bool ClientCastleLordManager::IsCastleBeingBusy(int castleId) const {
    const auto castle = GetCastleData(castleId);
    return castle && castle->isBusy;
}
bool ClientCastleLordManager::IsCastleBeingProtected(int castleId) const {
    const auto castle = GetCastleData(castleId);
    return castle && castle->IsBeingProtected();
}

void ClientCastleLordManager::GetCastleLordByCastleId(int castleId, const LordFound& done) const {
    const auto castle = GetCastleData(castleId);
    if (!castle || castle->ownerId.empty()) return done(nullptr);
    PFDataManager::Instance().GetPlayerProfile(castle->ownerId, castle->ownerServer, done);
}

void ClientCastleLordManager::CheckUpdateOwnerData(int castleId, const ClientDataPlayer& currentLord) const {
    const auto castle = GetCastleData(castleId);
    if (!castle || castle->ownerId != currentLord.PlayerId) return;
    castle->ownerAvatar = currentLord.Statistic.Avatar;
    castle->ownerFrame = currentLord.Statistic.Frame;
    castle->ownerLevel = currentLord.Statistic.Level;
}

void ClientCastleLordManager::CreateMockupSeason() {
    const ClientDataPlayer& me = Me();
    const DateTime now = UtcTime::Now();
    castleSeasonData = std::make_shared<CastleSeasonData>();
    castleSeasonData->activeDate = now.AddDays(-2);
    castleSeasonData->expireDate = now.AddDays(12);
    castleSeasonData->nextActiveDate = now.AddDays(13);
    for (const ConfigCastleLordRecord* record : GameConfigManager::ConfigCastleLord->Records()) {
        const auto castle = std::make_shared<Castle>();
        castle->castleId = record->id;
        castleSeasonData->dictCastle[record->id] = castle;
        if (record->id != 1) continue;
        castle->ownerId = me.PlayerId;
        castle->ownerAvatar = me.Statistic.Avatar;
        castle->ownerFrame = me.Statistic.Frame;
        castle->ownerLevel = me.Statistic.Level;
        castle->defenseTeam = record->dictFormation;
        castle->protectionExpiringTime = now.AddDays(1);
    }
}

}  // namespace talvenor
