#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "Measure.h"

using namespace talvenor::measures;

MEASURE("first-picture", "s") {
    // Starts the game of this build, because there may be no other yet.
    const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("talvenor");
    // There is no server at this address, because the first picture needs none.
    const std::string start = "'" + game + "' --server http://localhost:1 --screenshot /dev/null --at 0";
    return TimeOf([&] {
        if (std::system(start.c_str()) != 0) throw std::runtime_error("the game did not start");
    });
}
