#include <cstdio>
#include <stdexcept>

#include "app/Options.h"

int main(int argc, char** argv) {
    using namespace talvenor;
    Options options;
    try {
        options = Options::Parse({argv + 1, argv + argc});
    } catch (const std::invalid_argument& error) {
        std::fprintf(stderr, "%s\n%s", error.what(), Options::kHelp);
        return 2;
    }
    if (options.help) {
        std::fputs(Options::kHelp, stdout);
        return 0;
    }
    std::puts("Talvenor has no scene to show yet.");
    return 0;
}
