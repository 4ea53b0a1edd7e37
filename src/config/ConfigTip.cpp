#include "config/ConfigTip.h"

#include "config/Columns.h"
#include "foundation/ExtensionMethods.h"

namespace talvenor {

COLUMNS(ConfigTipRecord, id, tip);
TABLE(ConfigTip);

const ConfigTipRecord* ConfigTip::GetRandom() const {
    auto tips = Records();
    return tips.empty() ? nullptr : tips[GenericExtension::rng().Int(0, static_cast<int>(tips.size()))];
}

}  // namespace talvenor
