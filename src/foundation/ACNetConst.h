#pragma once

#include <string>
#include <string_view>

#include "engine/io/Settings.h"

namespace talvenor {

/// Names and keys of the connections.
struct ACNetConst {
    /// Keys that the client sends when it connects to the game server and to a battle server. The servers
    /// know the same ones.
    static std::string KEY_CONNECTION() { return Settings::Get("KEY_CONNECTION"); }
    static std::string KEY_SERVER_BATTLE() { return Settings::Get("KEY_SERVER_BATTLE"); }

    // Filters of messages.
    static constexpr std::string_view AC_GAME_MANAGER_FILTER = "ACGameManager";
    static constexpr std::string_view AC_SERVER_GAME_MANAGER_FILTER = "ServerGameManager";
    static constexpr std::string_view MESSAGE_BATTLE_SERVER_FILTER = "BattleNetServer";
    static constexpr std::string_view MESSAGE_BATTLE_CLIENT_FILTER = "ACBattleClient";
};

}  // namespace talvenor
