#pragma once

#include <string>

namespace talvenor {

/// "Reach stage 2-5 to open this.", of what opens as soon as the player stands at that stage.
std::string OpensAt(int stage);
/// The same of what opens behind a stage, as features do: it names the next one.
std::string OpensBehind(int stage);

}  // namespace talvenor
