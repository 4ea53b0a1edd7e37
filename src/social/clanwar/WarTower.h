#pragma once

#include <string>

namespace talvenor {

/// The names and pictures of the towers of both sides.
struct WarTower {
    static std::string NameOf(int tower, bool isOpponent);
    static std::string PictureOf(int tower, bool isOpponent, bool isDestroyed);
};

}  // namespace talvenor
