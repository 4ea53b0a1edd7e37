#include "PublishedBoards.h"

#include "GrandTournamentSeason.h"
#include "OwnServers.h"
#include "engine/describe/Json.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/data/PFTitleDataKey.h"

namespace talvenor::backend {

std::optional<std::string> PublishedBoards::Find(const std::string& key, PlayerStore& players) {
    using Key = PFTitleDataKey;
    constexpr int kRegion = GrandTournamentSeason::kRegion;
    for (const OwnGameServer& game : kGameServers)
        if (key == Key::GetKeyHallofFameByServer(game.id)) return HallOfFame(game.id, players);
    if (key == Key::GetKeyInfoGrandTournamentByRegion(kRegion))
        return ToJson(GrandTournamentSeason::Now(players).Published());
    if (key == Key::GetKeyTopPlayerInfoByRegion(kRegion))
        return ToJson(GrandTournamentSeason::Now(players).players);
    for (int group = 0; group < GrandTournamentSeason::kGroups; ++group)
        if (key == Key::GetKeyLogGrandTournamentByRegion(kRegion) + "_" + std::to_string(group))
            return GrandTournamentSeason::LogsOfGroup(group, players);
    return std::nullopt;
}

}  // namespace talvenor::backend
