#pragma once

#include "model/data/ItemInstance.h"

namespace talvenor {

/// Calculates the stars that a gear gains when a player uses up other gears and enhancement tokens for it.
/// The client shows the result, and the server applies it.
namespace GearEnhancement {

constexpr int kGoldForPoint = 100;
constexpr int kMaxMaterials = 20;  // different ones at once

/// Returns the points that the next star takes, or 0 at the highest star.
int PointsToNextStar(const ItemInstance& gear, int star);
/// Returns the points that one piece of a material gives, or 0 if the item can't be used as material.
int PointsOf(const ItemInstance& material);

struct Progress {
    int star = 0;
    int points = 0;  // gathered towards the next star
};
/// Returns a gear's stars and points once it has gained `gainedPoints`.
Progress After(const ItemInstance& gear, int64_t gainedPoints);

}  // namespace GearEnhancement
}  // namespace talvenor
