#pragma once

#include <string>

namespace talvenor {

/// How the towers of both sides are called, and look.
struct WarTower {
    static std::string NameOf(int tower, bool isOpponent);
    static std::string PictureOf(int tower, bool isOpponent, bool isDestroyed);
};

}  // namespace talvenor
