/*
 * Holds the one clock-seeded random source that shuffles use by default.
 */
#include "foundation/ExtensionMethods.h"

#include <chrono>

namespace talvenor {

Random& GenericExtension::rng() {
    static Random source(std::chrono::system_clock::now().time_since_epoch().count());
    return source;
}

}  // namespace talvenor
