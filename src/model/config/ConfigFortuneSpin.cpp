#include "model/config/ConfigFortuneSpin.h"

#include "foundation/ExtensionMethods.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigFortuneSpinRecord, id, reward, quantity, rate);
TABLE(ConfigFortuneSpin);

std::pair<std::string, int> ConfigFortuneSpin::RandomItem() const {
    double drawn = GenericExtension::rng().Float(), sum = 0;
    for (const ConfigFortuneSpinRecord* record : Records())
        if (drawn <= (sum += record->rate)) return {record->reward, record->quantity};
    return {"GE", 300};
}

}  // namespace talvenor
