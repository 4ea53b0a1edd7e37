#pragma once

#include <utility>

#include "heroes/team_setup/TeamRequest.h"

namespace talvenor {

enum class GameMode : int;

/// How the game server is asked for a battle, in the way of each mode. A mode registers its own:
///
///     static const BattleStart kStart{GameMode::TOWER, [](BattleStart::Outcome started) { ... }};
struct BattleStart {
    /// Hears once whether the battle may begin.
    using Outcome = TeamRequest::Outcome;
    using Ask = void (*)(Outcome started);

    BattleStart(GameMode mode, Ask ask);
    /// False for modes that know no battle.
    static bool Begin(GameMode mode, Outcome started);

    /// See TeamRequest.
    template <class... Arguments>
    static void Send(Arguments&&... arguments) {
        TeamRequest::Send(std::forward<Arguments>(arguments)...);
    }
};

}  // namespace talvenor
