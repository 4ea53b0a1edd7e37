#pragma once

#include "model/data/ItemInstance.h"

namespace talvenor {

/// How gears and whetstones become stars of another gear. The client shows it, the server does it.
namespace GearEnhancement {

constexpr int kGoldForPoint = 100;
constexpr int kMostMaterials = 20;  // different ones at once

/// The points that the next star takes; 0 at the highest star.
int PointsToNextStar(const ItemInstance& gear, int star);
/// The points that one piece of a material gives; 0 if the item is no material.
int PointsOf(const ItemInstance& material);

struct Progress {
    int star = 0;
    int points = 0;  // gathered towards the next star
};
/// A gear's stars and points once it has gained `gainedPoints`.
Progress After(const ItemInstance& gear, int64_t gainedPoints);

}  // namespace GearEnhancement
}  // namespace talvenor
