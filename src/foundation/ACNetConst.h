#pragma once

#include <string>
#include <string_view>

#include "engine/io/Settings.h"

namespace talvenor {

/// Keys and names for connections.
struct ACNetConst {
    /// Return keys from the settings. A battle server connects to the coordinator with KEY_SERVER_BATTLE.
    /// Nothing uses KEY_CONNECTION.
    static std::string KEY_CONNECTION() { return Settings::Get("KEY_CONNECTION"); }
    static std::string KEY_SERVER_BATTLE() { return Settings::Get("KEY_SERVER_BATTLE"); }

    // Names of message filters. Nothing uses them.
    static constexpr std::string_view AC_GAME_MANAGER_FILTER = "ACGameManager";
    static constexpr std::string_view AC_SERVER_GAME_MANAGER_FILTER = "ServerGameManager";
    static constexpr std::string_view MESSAGE_BATTLE_SERVER_FILTER = "BattleNetServer";
    static constexpr std::string_view MESSAGE_BATTLE_CLIENT_FILTER = "ACBattleClient";
};

}  // namespace talvenor
