#pragma once

#include <optional>
#include <span>

#include "engine/values/Text.h"

namespace talvenor {

/// What the coordinator of the grand tournament starts a battle server with: the program and six pairs, in
/// any order.
///
///     talvenor -port 5000 -m 7 -p1 ID -p2 ID -t TITLE -sec SECRET
///
/// The title and the secret are taken and forgotten: settings say what the account service wants.
struct BattleServerArguments {
    int port = 0;   // on which the coordinator listens; 0: nobody knows
    int match = 0;  // as the coordinator calls it
    Text playerId1, playerId2;
    int errCode = 0;  // a BattleServerErrorCode when there is something wrong with them

    /// Nothing when the program is started for something else.
    static std::optional<BattleServerArguments> Find(std::span<const char* const> arguments);
};

}  // namespace talvenor
