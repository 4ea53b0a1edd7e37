#include "data/PFDataManager.h"

#include "app/PlayFabClient.h"
#include "data/ClientDataPlayer.h"
#include "data/PFPlayerDataKey.h"
#include "data/PlayerNotice.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Json.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "net/api/ServerAPINetwork.h"
#include "net/legacy/ZKNetClient.h"
#include "net/messages/LeaderboardMessages.h"
#include "pvp/GrandTournament.h"
#include "pvp/Leaderboards.h"
#include "social/mail/PrivateMail.h"

namespace talvenor {

namespace {

/// What can't be read leaves the old value.
template <class T>
bool Read(const Text& json, T& value) {
    if (json.empty()) return false;
    auto read = FromJson<T>(json);
    if (read)
        value = std::move(*read);
    else
        LogError("Data of the account service can't be read: {}", read.Error());
    return static_cast<bool>(read);
}

void Forget() {
    if (PFDataManager::IsInstanceValid()) PFDataManager::Instance().ClearAll();
}
void ReadDocuments(ClientDataPlayer&, const Map<Text, Text>& documents) {
    auto& manager = PFDataManager::Instance();
    Read(documents.Get(PFPlayerDataKey::INBOX), manager.inboxes);
    Read(documents.Get(PFPlayerDataKey::NEWS), manager.newsRead);
    PlayerNotice notices;
    if (Read(documents.Get(PFPlayerDataKey::NOTICE), notices))
        manager.notices = std::make_shared<PlayerNotice>(std::move(notices));
}
const bool follows =
    (ZKNetClient::OnSessionReset().Add<&Forget>(), ClientDataPlayer::OnPayload().Add<&ReadDocuments>(), true);

}  // namespace

void PFDataManager::ClearAll() {
    inboxes.clear();
    newsRead.clear();
    notices = nullptr;
    CachedTotalItemWorldBoss = 0;
    listGTInfo.clear();
    listTopPlayersInRegion.clear();
    gtSeason = playerRegion = 0;
}

void PFDataManager::ParseInbox(const Text& json) { Read(json, inboxes); }

void PFDataManager::GetTitleNews() {
    if (!PlayFabClient::Instance || !PlayFabClient::Instance->IsLoggedIn()) return;
    PlayFabClient::Instance->GetTitleNews([](const List<PlayerNews>& offered) {
        if (offered.empty()) return;
        const DateTime oldest = UtcTime::Now().AddDays(-7);
        List<std::shared_ptr<PlayerNews>> kept = kEmpty;
        auto& known = Instance().newsRead;
        for (const PlayerNews& item : offered) {
            if (item.timeStamp <= oldest) continue;
            kept.push_back(std::make_shared<PlayerNews>(item));
            for (const auto& old : known)
                if (old && old->id == item.id) kept.back()->status = old->status;
        }
        known = std::move(kept);
        Messages::Send(MessageType::OnGetNewsTitle);
    });
}

void PFDataManager::InitHallOfFame() {
    ServerAPINetwork::Instance().SendRequest(
        GetLeaderboardCacheRequest{.cacheDataType = static_cast<int>(CacheDataType::All), .top1 = true},
        {.success = [](GetLeaderboardCacheResponse& answer, ClientDataPlayer&) {
            for (const char* statistic :
                 {"raceElf", "raceUndead", "raceGoblin", "raceHuman", "raceBeast", "stage", "towerLevel"})
                if (auto rows = answer.data.Get(statistic); !rows.empty())
                    Instance().HallOfFameData[statistic] = rows[0];
        }});
}

void PFDataManager::ParseHallOfFameData(const Text& json) { Read(json, hallOfFameAchivements); }

void PFDataManager::ParseRegionGrandTournament(const Text& json, int server) {
    if (!Read(json, listRegions)) return;
    for (const auto& [region, servers] : listRegions)
        if (servers.Contains(server)) {
            playerRegion = region;
            break;
        }
    if (playerRegion == 0 || !PlayFabClient::Instance) return;
    const Text info = "zGRAND_TOURNAMENT_REGION_" + std::to_string(playerRegion);
    const Text players = "zGRAND_TOURNAMENT_TOP_PLAYER_INFO_REGION_" + std::to_string(playerRegion);
    PlayFabClient::Instance->GetTitleData({info, players}, [info, players](const Map<Text, Text>& titleData) {
        auto& self = Instance();
        auto tournament = std::make_shared<TitleGrandTournament>();
        if (Read(titleData.Get(info), *tournament)) {
            self.gtSeason = tournament->season;
            self.listGTInfo[self.playerRegion] = tournament;
        }
        List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>> best;
        if (Read(titleData.Get(players), best)) self.listTopPlayersInRegion[self.playerRegion] = best;
        Messages::Send(MessageType::OnUpdateGrandTournamentTitle);
    });
}

}  // namespace talvenor
