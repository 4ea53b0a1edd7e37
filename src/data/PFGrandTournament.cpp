#include "data/DataSignals.h"
#include "data/GrandTournamentNews.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "model/data/ReadPublished.h"

namespace talvenor {

void PFDataManager::ParseRegionGrandTournament(const Text& json, int server) {
    if (!ReadPublished(json, listRegions)) return;
    for (const auto& [region, servers] : listRegions)
        if (servers.Contains(server)) {
            playerRegion = region;
            break;
        }
    if (playerRegion == 0) return;
    GrandTournamentNews::UpdateRegion(playerRegion,
                                      [] { Messages::Send(MessageType::OnUpdateGrandTournamentTitle); });
}

}  // namespace talvenor
