#include "pvp/battle_server/BattleServerArguments.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <map>
#include <string_view>

#include "battle/BattleResultData.h"
#include "engine/core/Log.h"

namespace talvenor {
namespace {

constexpr std::array<std::string_view, 6> kOptions{"-port", "-m", "-p1", "-p2", "-t", "-sec"};

bool IsOption(std::string_view argument) { return std::ranges::find(kOptions, argument) != kOptions.end(); }

bool Read(std::string_view text, int& number) {
    const char* const last = text.data() + text.size();
    const auto [end, error] = std::from_chars(text.data(), last, number);
    return error == std::errc() && end == last;
}

}  // namespace

std::optional<BattleServerArguments> BattleServerArguments::Find(std::span<const char* const> arguments) {
    if (std::ranges::none_of(arguments, IsOption)) return std::nullopt;
    // Reads the port even if other arguments are invalid, because the coordinator waits there for the error.
    std::map<std::string_view, std::string_view> values;
    bool isClear = true;
    for (size_t i = 1; i < arguments.size(); ++i) {
        const bool isPair = IsOption(arguments[i]) && i + 1 < arguments.size();
        isClear &= isPair && values.emplace(arguments[i], arguments[i + 1]).second;
        i += isPair;
    }
    BattleServerArguments found{.playerId1 = Text(values["-p1"]), .playerId2 = Text(values["-p2"])};
    const bool hasMatch = Read(values["-m"], found.match), hasPort = Read(values["-port"], found.port);
    constexpr int kLastPort = 65535;
    const bool isPort = hasPort && found.port > 0 && found.port <= kLastPort;
    if (!isPort) found.port = 0;
    if (arguments.size() != 1 + 2 * kOptions.size()) {
        LogError("Arguments invalid");
        found.errCode = static_cast<int>(BattleServerErrorCode::INVALID_PARAM);
    } else if (!isClear || !hasMatch || !isPort) {
        LogError("Cannot parse command line args: {}", !isClear    ? "an option is unknown or appears twice"
                                                       : !hasMatch ? "-m needs a number"
                                                                   : "-port needs the number of a port");
        found.errCode = static_cast<int>(BattleServerErrorCode::PARSE_PARAM_FAILED);
    }
    return found;
}

}  // namespace talvenor
