#include <cstdio>
#include <stdexcept>

#include "app/Options.h"
#include "app/PlayFabWebClient.h"
#include "app/StageBattle.h"
#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenTemplates.h"
#include "platform/PlatformUtils.h"

using namespace talvenor;

static int Play(const Options& options) {
    PlayFabWebClient accounts(options.server);
    if (!options.server.empty()) PlayFabClient::Instance = &accounts;
    PlatformUtils::isHeadless = options.headless;
    if (options.seed) Random::Battle().Seed(*options.seed);
    if (!options.stage) {
        Scenes::Load("scene_startup");
    } else if (!StageBattle::Start(*options.stage)) {
        std::fprintf(stderr, "There is no stage %d.\n", *options.stage);
        return 1;
    }
    if (options.cells) StageBattle::ShowCellNumbers();
    if (!options.screenshot.empty())
        return Window::Screenshot(options.screenshot, options.screenshotAt) ? 0 : 1;
    if (!options.headless && Window::Open("Talvenor")) {
        Window::Run();
    } else if (options.stage) {
        const StageBattle::Outcome outcome = StageBattle::FightToTheEnd();
        std::printf("%sresult %s seconds %.1f steps %d\n", StageBattle::Report().c_str(),
                    std::string(ToString(outcome.result)).c_str(), outcome.seconds, outcome.steps);
        Loop::Quit();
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
    if (!options.dumpTemplate.empty()) {
        std::string text = ScreenTemplates::Dump("Dialogs/" + options.dumpTemplate);
        if (text.empty()) std::fprintf(stderr, "There is no dialog %s.\n", options.dumpTemplate.c_str());
        std::fputs(text.c_str(), stdout);
        return text.empty() ? 1 : 0;
    }
    return Play(options);
}
