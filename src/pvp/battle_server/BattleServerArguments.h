#pragma once

#include <optional>
#include <span>

#include "engine/values/Text.h"

namespace talvenor {

/// The command line with which the coordinator of the grand tournament starts a battle server: six options
/// with a value each, in any order.
///
///     talvenor -port 5000 -m 7 -p1 ID -p2 ID -t TITLE -sec SECRET
///
/// The title and the secret are ignored, because the settings tell how to log in to the account service.
struct BattleServerArguments {
    int port = 0;   // on which the coordinator listens; 0: not known
    int match = 0;  // the coordinator's number for it
    Text playerId1, playerId2;
    int errCode = 0;  // a BattleServerErrorCode if the arguments are wrong

    /// Reads the command line. Returns nothing if it has none of these options, because the program was then
    /// started for something else.
    static std::optional<BattleServerArguments> Find(std::span<const char* const> arguments);
};

}  // namespace talvenor
