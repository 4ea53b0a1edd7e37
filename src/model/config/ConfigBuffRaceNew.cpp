#include "model/config/ConfigBuffRaceNew.h"

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigBuffRaceNewRecord, id, amounts, buffs, desc);
TABLE(ConfigBuffRaceNew);
TABLE(ConfigBuffClassNew);
COLUMNS(ConfigBuffRaceRecord, id, other, value2Unit, value3Unit, value4Unit, value6Unit, value9Unit);
TABLE(ConfigBuffRace);
TABLE(ConfigBuffClass);

void BuffTable::RebuildIndex() {
    for (ConfigBuffRaceNewRecord* record : records) {
        record->listNodeActive.clear();
        for (std::string_view amount : Split(record->amounts, ';'))
            record->listNodeActive.push_back(ReadIntOrZero(amount));
    }
}

}  // namespace talvenor
