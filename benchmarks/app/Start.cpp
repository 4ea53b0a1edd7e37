#include <cstdlib>
#include <stdexcept>

#include "Measure.h"

using namespace talvenor::measures;

MEASURE("first-picture", "s") {
    return TimeOf([] {
        if (std::system("build/release/talvenor --screenshot /dev/null --at 0") != 0)
            throw std::runtime_error("the game did not start");
    });
}
