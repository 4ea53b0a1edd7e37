#pragma once

#include <string_view>

namespace talvenor {

/// Logs a warning that a skill asks for a name that nothing has, once for each name in a battle.
/// Nobody would notice it otherwise, because players just don't see it.
void WarnOfMissing(std::string_view name);

}  // namespace talvenor
