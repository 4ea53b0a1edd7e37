#pragma once

#include <string>

namespace talvenor {

/// Returns "Reach stage 2-5 to open this.", for something that opens as soon as the player reaches `stage`.
std::string UnlockText(int stage);
/// Returns the same for something that opens once `stage` is won, as features do.
std::string UnlockTextAfter(int stage);

}  // namespace talvenor
