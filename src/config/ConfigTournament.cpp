#include "config/ConfigTournament.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigTournamentRecord, id, name, tournamentPoint, gladiatorCoinReward, championPointReward, botLevel,
        botTier, botDivision, estimatePower);
TABLE(ConfigTournament);

}  // namespace talvenor
