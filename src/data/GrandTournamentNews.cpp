#include "data/GrandTournamentNews.h"

#include <algorithm>
#include <map>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/data/PFTitleDataKey.h"
#include "model/data/ReadPublished.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/pvp/GrandTournament.h"
#include "net/api/RequestSender.h"

namespace talvenor {

static std::map<int, DateTime>& FetchedAt() {
    static std::map<int, DateTime> times;
    return times;
}
static PFDataManager& Cache() { return PFDataManager::Instance(); }

std::shared_ptr<TitleGrandTournament> GrandTournamentNews::OfRegion(int region) {
    return Cache().listGTInfo.Get(region, nullptr);
}
std::shared_ptr<TitleGrandTournament> GrandTournamentNews::OfPlayer() {
    return OfRegion(Cache().playerRegion);
}

std::shared_ptr<PFGrandTournamentTopPlayerInfo> GrandTournamentNews::CardOf(int region,
                                                                            const Text& playerId) {
    return FindBy(Cache().listTopPlayersInRegion.Get(region), &PFGrandTournamentTopPlayerInfo::playfabId,
                  playerId);
}
bool GrandTournamentNews::IsPlayerMeInTournament() {
    return CardOf(Cache().playerRegion, Me().PlayerId) != nullptr;
}

/// Returns true if the state may have changed since it was fetched. It changes at the times that it names, at
/// midnight, and at noon, when groups fight.
bool GrandTournamentNews::IsStale(int region) {
    const auto state = OfRegion(region);
    const auto fetched = FetchedAt().find(region);
    if (!state || state->season == 0 || fetched == FetchedAt().end() ||
        !Cache().listTopPlayersInRegion.Contains(region))
        return true;
    const DateTime now = UtcTime::Now(), noon = now.Date().AddSeconds(12 * UtcTime::SECOND_IN_HOUR);
    return std::ranges::any_of(
        std::initializer_list<DateTime>{noon, state->timeStartSeason, state->timeStartGroupStage,
                                        state->timeBetQuarterFinals, state->timeStartQuarterFinals,
                                        state->timeBetSemiFinalRound, state->timeStartSemiFinalRound,
                                        state->timeBetFinalRound, state->timeStartFinalRound, now.Date()},
        [&](DateTime time) { return fetched->second < time && time <= now; });
}

/// Stores a published state. If it can't be read, the old state stays.
static void Take(int region, const Text& info, const Text& players) {
    auto state = std::make_shared<TitleGrandTournament>();
    if (info.empty() || !ReadPublished(info, *state)) return;
    Cache().listGTInfo[region] = state;
    List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>> cards;
    if (!players.empty() && ReadPublished(players, cards)) Cache().listTopPlayersInRegion[region] = cards;
    Cache().listGTBattleLogsGroupStage.Remove(region);  // there may be new logs
    FetchedAt()[region] = UtcTime::Now();
}

bool GrandTournamentNews::FindRegion(const Text& published, int server) {
    if (!ReadPublished(published, Cache().listRegions)) return false;
    const auto home = std::ranges::find_if(
        Cache().listRegions, [&](const auto& region) { return region.second.Contains(server); });
    if (home != Cache().listRegions.end()) Cache().playerRegion = home->first;
    return Cache().playerRegion != 0;
}

void GrandTournamentNews::UpdateRegion(int region, Done done) {
    if (region == 0 || !IsStale(region)) return done();
    const Text info = PFTitleDataKey::GetKeyInfoGrandTournamentByRegion(region),
               players = PFTitleDataKey::GetKeyTopPlayerInfoByRegion(region);
    PFDataManager::GetTitleData({info, players}, [=](const PFDataManager::Texts& found) {
        Take(region, found.Get(info), found.Get(players));
        done();
    });
}

void GrandTournamentNews::Update(Done done) {
    if (!PlayerMe()) return done();
    if (Cache().playerRegion == 0) {
        constexpr const char* kRegions = PFTitleDataKey::KEY_REGION_CONFIG;
        PFDataManager::GetTitleData({kRegions}, [=](const PFDataManager::Texts& found) {
            FindRegion(found.Get(kRegions), Me().Statistic.Server) ? Update(done) : done();
        });
        return;
    }
    const int region = Cache().playerRegion;
    if (!IsStale(region)) return done();
    // Asks the game server first, because it has new results earlier. The account service is only asked if
    // the state is still out of date afterwards.
    using Request = GetGrandTournamentCacheRequest;
    const auto askAccountService = [=] { UpdateRegion(region, done); };
    AskOnce(kForever, Request{.cacheType = Request::ALL},
            [=](GetGrandTournamentCacheResponse& answer) {
                Take(region, answer.listData.Get(Request::INFO), answer.listData.Get(Request::TOP_PLAYER));
                askAccountService();
            },
            askAccountService, {.showLoading = false, .showError = false});
}

}  // namespace talvenor
