#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

namespace talvenor {

/// The options of the command line.
struct Options {
    bool help = false;
    bool headless = false;              // fight one battle without window and sound, and leave
    std::optional<int> stage;           // fight this campaign stage at once
    std::string teamsToTry;             // try this hero at once: "Ares", or "Ares,Bram:Grum,Moss"
    std::optional<std::uint32_t> seed;  // of the battle's random source
    std::string server;                 // address of the account service
    bool cells = false;                 // number the cells of the board, with `stage` or `teamsToTry`
    std::string screenshot;             // draw off-screen, write the picture to this file, leave
    double screenshotAt = 1;            // seconds after the start
    std::string dialog;                 // open only this dialog, with sample data
    int width = 1080, height = 1920;    // of the screenshot, in pixels
    std::string dumpTemplate;  // print the file that a designer of this dialog starts from, and leave

    /// Returns false if only a single battle or dialog is shown, because that needs no login.
    bool NeedsServer() const { return !stage && teamsToTry.empty() && dialog.empty(); }

    static const char* const kHelp;

    /// Reads the command line. If it is wrong, throws std::invalid_argument with a text for the player.
    static Options Parse(std::span<const char* const> arguments);
};

}  // namespace talvenor
