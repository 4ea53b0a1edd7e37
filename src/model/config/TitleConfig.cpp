#include "model/config/TitleConfig.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(TitleConfig, MEMBERS(version, active, configEvent, configEventLogin));

}  // namespace talvenor
