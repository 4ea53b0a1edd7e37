#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "Measure.h"

using namespace talvenor::measures;

MEASURE("first-picture", "s") {
    // The game in the folder of this build, because there may be no other yet.
    const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("talvenor");
    // Nobody answers there: the first picture needs no server.
    const std::string start = "'" + game + "' --server http://localhost:1 --screenshot /dev/null --at 0";
    return TimeOf([&] {
        if (std::system(start.c_str()) != 0) throw std::runtime_error("the game did not start");
    });
}
