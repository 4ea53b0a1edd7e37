#include <cstdio>
#include <stdexcept>

#include "app/Options.h"
#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/scene/Scenes.h"

using namespace talvenor;

static int Play(const Options& options) {
    if (options.stage) {
        std::fputs("There is no battle yet.\n", stderr);
        return 1;
    }
    Scenes::Load("scene_startup");
    if (!options.screenshot.empty())
        return Window::Screenshot(options.screenshot, options.screenshotAt) ? 0 : 1;
    if (!options.headless && Window::Open("Talvenor")) {
        Window::Run();
    } else {
        Loop::Run(5);
        std::printf("Played %s for 5 seconds without a window.\n", std::string(Scenes::Active()).c_str());
        Loop::Quit();
    }
    return 0;
}

int main(int argc, char** argv) {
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
    return Play(options);
}
