#pragma once

#include <string>

namespace talvenor {

/// The keys of the data that the account service publishes to all players.
struct PFTitleDataKey {
    static constexpr const char *KEY_CONFIG = "CONFIG", *KEY_REGION_CONFIG = "REGION_CONFIG",
                                *KEY_HALL_OF_FAME = "HALL_OF_FAME",
                                *KEY_GRAND_TOURNAMENT = "zGRAND_TOURNAMENT_REGION_",
                                *KEY_TOP_PLAYER_INFO_REGION = "zGRAND_TOURNAMENT_TOP_PLAYER_INFO_REGION_";

    static std::string GetKeyHallofFameByServer(int server) {
        return std::string("z") + KEY_HALL_OF_FAME + "_" + std::to_string(server);
    }
    static std::string GetKeyInfoGrandTournamentByRegion(int region) {
        return KEY_GRAND_TOURNAMENT + std::to_string(region);
    }
    /// Returns a key without its end, which is "_" and the number of a part from 0 to 7.
    static std::string GetKeyLogGrandTournamentByRegion(int region) {
        return GetKeyInfoGrandTournamentByRegion(region) + "_LOGS";
    }
    static std::string GetKeyTopPlayerInfoByRegion(int region) {
        return KEY_TOP_PLAYER_INFO_REGION + std::to_string(region);
    }
};

}  // namespace talvenor
