#include "config/TitleConfig.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(TitleConfig, Member<&TitleConfig::version>(), Member<&TitleConfig::active>(),
         Member<&TitleConfig::configEvent>(), Member<&TitleConfig::configEventLogin>());

}  // namespace talvenor
