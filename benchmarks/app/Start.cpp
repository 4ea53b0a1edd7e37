#include <cstdlib>
#include <stdexcept>

#include "Measure.h"

using namespace talvenor::measures;

MEASURE("first-picture", "s") {
    return TimeOf([] {
        // Nobody answers there: the first picture needs no server.
        if (std::system("build/release/talvenor --server http://localhost:1 --screenshot /dev/null --at 0") !=
            0)
            throw std::runtime_error("the game did not start");
    });
}
