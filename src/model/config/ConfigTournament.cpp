#include "model/config/ConfigTournament.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigTournamentRecord, id, name, tournamentPoint, gladiatorCoinReward, championPointReward, botLevel,
        botTier, botDivision, estimatePower);
TABLE(ConfigTournament);

}  // namespace talvenor
