#include "data/DataSignals.h"
#include "data/GrandTournamentNews.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"

namespace talvenor {

void PFDataManager::ParseRegionGrandTournament(const Text& json, int server) {
    if (!GrandTournamentNews::FindRegion(json, server)) return;
    GrandTournamentNews::UpdateRegion(playerRegion,
                                      [] { Messages::Send(MessageType::OnUpdateGrandTournamentTitle); });
}

}  // namespace talvenor
