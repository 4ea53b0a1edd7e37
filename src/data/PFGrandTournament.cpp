#include "data/PFDataManager.h"
#include "data/PFTitleDataKey.h"
#include "data/ReadPublished.h"
#include "engine/core/Messages.h"
#include "foundation/MessageType.h"
#include "pvp/GrandTournament.h"

namespace talvenor {

void PFDataManager::ParseRegionGrandTournament(const Text& json, int server) {
    if (!ReadPublished(json, listRegions)) return;
    for (const auto& [region, servers] : listRegions)
        if (servers.Contains(server)) {
            playerRegion = region;
            break;
        }
    if (playerRegion == 0) return;
    const Text info = PFTitleDataKey::GetKeyInfoGrandTournamentByRegion(playerRegion);
    const Text players = PFTitleDataKey::GetKeyTopPlayerInfoByRegion(playerRegion);
    GetTitleData({info, players}, [info, players](const Texts& titleData) {
        auto& self = Instance();
        auto tournament = std::make_shared<TitleGrandTournament>();
        if (ReadPublished(titleData.Get(info), *tournament)) {
            self.gtSeason = tournament->season;
            self.listGTInfo[self.playerRegion] = tournament;
        }
        List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>> best;
        if (ReadPublished(titleData.Get(players), best))
            self.listTopPlayersInRegion[self.playerRegion] = best;
        Messages::Send(MessageType::OnUpdateGrandTournamentTitle);
    });
}

}  // namespace talvenor
