#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigTournamentRecord {
    int id = 0;
    std::string name;  // "Novice_2": a league and its number
    int tournamentPoint = 0;
    int gladiatorCoinReward = 0, championPointReward = 0;
    int botLevel = 0, botTier = 0, botDivision = 0;  // of opponents that the computer plays
    int estimatePower = 0;
};

class ConfigTournament : public ZKConfigDataTable<ConfigTournamentRecord, &ConfigTournamentRecord::id> {
public:
    /// Returns the row with exactly this number of points, or null.
    const ConfigTournamentRecord* GetConfigByTournamentPoint(int point) const {
        return Find(&ConfigTournamentRecord::tournamentPoint, point);
    }
};

}  // namespace talvenor
