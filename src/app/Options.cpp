#include "app/Options.h"

#include <fmt/core.h>

#include <charconv>
#include <limits>
#include <stdexcept>
#include <string_view>
#include <type_traits>

namespace talvenor {

const char* const Options::kHelp =
    "usage: ./play [OPTION...], or talvenor [OPTION...] if the game is installed\n"
    "  --headless          run without window and sound, fight one battle and exit\n"
    "  --stage N           fight a stage of the campaign at once; 312 is stage 3-12\n"
    "  --try HERO          try a hero at once, in a battle that never ends. You can add allies, and\n"
    "                      enemies after a colon: Ares,Bram,Corin:Grum,Moss\n"
    "  --seed N            make the battle repeatable: the same number gives the same battle\n"
    "  --server URL        play on the server at this address instead of your own\n"
    "  --cells             number the cells of the board\n"
    "  --screenshot FILE   save a picture of the game as FILE, without opening a window, and exit\n"
    "  --at SECONDS        when to take the screenshot, from the start; 1 if not given\n"
    "  --size WIDTHxHEIGHT size of the screenshot in pixels; 1080x1920 if not given\n"
    "  --dialog NAME       open one dialog with sample data, such as PopupArena\n"
    "  --dump-template DIALOG\n"
    "                      print the template of a dialog, to begin a design of your own with it:\n"
    "                      content/handmade/Dialogs/DIALOG.json\n"
    "  --help              show this text\n";

namespace {

template <class Number>
Number ParseNumber(std::string_view option, std::string_view text, Number least,
                   Number most = std::numeric_limits<Number>::max()) {
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !(number >= least && number <= most)) {
        const std::string range = std::is_integral_v<Number> ? fmt::format("from {} to {}", least, most)
                                                             : fmt::format("of at least {}", least);
        throw std::invalid_argument(fmt::format("{} needs a number {}, not \"{}\"", option, range, text));
    }
    return number;
}

}  // namespace

Options Options::Parse(std::span<const char* const> arguments) {
    Options options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        std::string_view option = arguments[i];
        auto value = [&]() -> std::string_view {
            if (i + 1 == arguments.size())
                throw std::invalid_argument(std::string(option) + " needs a value");
            return arguments[++i];
        };
        if (option == "--help") {
            options.help = true;
        } else if (option == "--headless") {
            options.headless = true;
        } else if (option == "--stage") {
            options.stage = ParseNumber<int>(option, value(), 1);
        } else if (option == "--try") {
            options.teamsToTry = value();
        } else if (option == "--seed") {
            options.seed = ParseNumber<std::uint32_t>(option, value(), 0);
        } else if (option == "--server") {
            options.server = value();
        } else if (option == "--cells") {
            options.cells = true;
        } else if (option == "--screenshot") {
            options.screenshot = value();
        } else if (option == "--dump-template") {
            options.dumpTemplate = value();
        } else if (option == "--dialog") {
            options.dialog = value();
        } else if (option == "--size") {
            const std::string_view size = value();
            const size_t cross = size.find('x');
            constexpr int kMax = 8192;  // a picture of that width and height takes 256 MB
            options.width = ParseNumber(option, size.substr(0, cross), 1, kMax);
            options.height = ParseNumber(option, cross == size.npos ? "" : size.substr(cross + 1), 1, kMax);
        } else if (option == "--at") {
            options.screenshotAt = ParseNumber<double>(option, value(), 0);
        } else {
            throw std::invalid_argument("unknown option " + std::string(option));
        }
    }
    return options;
}

}  // namespace talvenor
