#pragma once

#include <string_view>

#include "engine/scene/Scenes.h"

namespace talvenor {

/// Names of scenes. The scenes None, EditUI, TestMatrix and TestDungeon don't exist.
struct SceneName {
    static constexpr std::string_view None = "none", Startup = "scene_startup", Login = "scene_login",
                                      Main_Menu = "scene_menu", Battle = "scene_battle",
                                      Replay = "scene_replay", ServerOnly = "scene_server_tournament",
                                      EditUI = "scene_edit_ui", TestMatrix = "scene_test_matrix",
                                      TestDungeon = "scene_test_dungeon";

    static bool IsBattleScene() { return Scenes::Active() == Battle; }
    static bool IsMenuScene() { return Scenes::Active() == Main_Menu; }
    static bool IsServerScene() { return Scenes::Active() == ServerOnly; }
};

}  // namespace talvenor
