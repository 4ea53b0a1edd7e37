#include "model/config/ConfigTip.h"

#include "foundation/ExtensionMethods.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigTipRecord, id, tip);
TABLE(ConfigTip);

const ConfigTipRecord* ConfigTip::GetRandom() const {
    return Extensions::GetRandom(Records(), GenericExtension::rng());
}

}  // namespace talvenor
