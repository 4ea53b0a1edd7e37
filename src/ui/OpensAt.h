#pragma once

#include <string>

namespace talvenor {

/// "Reach stage 2-5 to open this.", for something that opens as soon as the player reaches `stage`.
std::string OpensAt(int stage);
/// The same for something that opens once `stage` is won, as features do: it names the next stage.
std::string OpensBehind(int stage);

}  // namespace talvenor
