#include "model/config/ConfigTip.h"

#include "foundation/ExtensionMethods.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigTipRecord, id, tip);
TABLE(ConfigTip);

const ConfigTipRecord* ConfigTip::GetRandom() const {
    auto tips = Records();
    return tips.empty() ? nullptr : tips[GenericExtension::rng().Int(0, static_cast<int>(tips.size()))];
}

}  // namespace talvenor
