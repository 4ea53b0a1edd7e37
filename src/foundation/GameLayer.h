#pragma once

namespace talvenor {

/// Layers of scene objects. They determine which cameras draw an object, and which taps can hit it.
struct GameLayer {
    static constexpr int Default = 0;
    static constexpr int UI = 5;
    static constexpr int Character = 8;
    static constexpr int Map = 10;
    static constexpr int MatrixTile = 11;
    static constexpr int MatrixDirection = 12;
    static constexpr int Dungeon = 21;
};

}  // namespace talvenor
