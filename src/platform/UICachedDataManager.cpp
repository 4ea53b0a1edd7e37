#include "platform/UICachedDataManager.h"

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/time/After.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/GameFeature.h"
#include "model/net/accounts/PlayFabJson.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/APINetworkHandler.h"
#include "pvp/PvpSignals.h"

namespace talvenor {

/// Fetches the player's own place on a leaderboard of the account service. If the answer doesn't include the
/// player, nothing changes.
static void FetchRank(const std::string& statistic, int PFDataManager::*rank, int best) {
    if (!PlayFabClient::IsLoggedIn()) return;
    PlayFabClient::Ask("GetLeaderboardAroundPlayer",
                       {{"PlayFabId", Me().PlayerId}, {"StatisticName", statistic}, {"MaxResultsCount", 1}},
                       [=, id = Me().PlayerId](const PlayFabClient::Json& data, const PlayFabError& error) {
                           if (error)
                               return LogError("Can't get the rank for {}: {}", statistic,
                                               error.ErrorMessage);
                           const auto& rows = playfab::MemberOf(data, "Leaderboard");
                           for (const auto& row : rows) {
                               if (playfab::TextOf(row, "PlayFabId") != id) continue;
                               PFDataManager::Instance().*rank = playfab::NumberOf(row, "Position") + best;
                               return UICachedDataManager::onRankKnown();
                           }
                       });
}

void UICachedDataManager::GetPlayerRanks() {
    const PFStatistic& own = Me().Statistic;
    if (ConfigFeatureUnlock::IsUnlocked(GameFeature::Arena, own.Stage))
        FetchRank(own.KEY_LADDER_POINT(), &PFDataManager::ArenaRank, 0);
    if (ConfigFeatureUnlock::IsUnlocked(GameFeature::Tournament, own.Stage))
        FetchRank(own.KEY_TOURNAMENT_POINT(), &PFDataManager::TournamentRank, 0);
}

void UICachedDataManager::UpdateCastleLordRank() {
    FetchRank(PFStatistic::KEY_ACCUMULATED_FAME_POINT(), &PFDataManager::CastleLordRank, 1);
}

std::string UICachedDataManager::LoginOffer(std::string_view remoteId) {
    if (remoteId == "login_small_offer_reward") return LoginSmallOffer();
    if (remoteId == "login_offer_medium_reward") return LoginMediumOffer();
    return LoginBigOffer();
}

// --- Closed leaderboards stay cached for a while, or until the player's own score changes

static void OnLeaderboardHidden(int seconds) {
    static Delay countdown;
    if (countdown.IsWaiting()) return;
    countdown = AfterUnscaled(static_cast<float>(seconds), [] {
        PFDataManager::Instance().ClearLeaderboards();
        UICachedDataManager::GetPlayerRanks();
        LogInfo("leaderboard caches deleted");
    });
}

static void SubscribeToPlayer(ClientDataPlayer& me) {
    me.Statistic.OnTowerLevelChanged.Add([](int) { PFDataManager::Instance().ClearTowerBoard(); });
    me.Statistic.OnStageLevelChanged.Add([](int) { PFDataManager::Instance().ClearCampaignBoard(); });
    me.Statistic.OnLadderPointChanged.Add([](int) {
        PFDataManager::Instance().ClearArenaLeaderboard();
        UICachedDataManager::GetPlayerRanks();
    });
    me.Statistic.OnTournamentPointChanged.Add([](int) { UICachedDataManager::GetPlayerRanks(); });
}

static const bool renewsRanks = [] {
    Messages::Of(MessageType::OnLeaderboardHidden).Add<&OnLeaderboardHidden>();
    APINetworkHandler::OnFirstConnected().Add<&SubscribeToPlayer>();
    return true;
}();

}  // namespace talvenor
