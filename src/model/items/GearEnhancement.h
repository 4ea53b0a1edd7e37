#pragma once

#include "model/data/ItemInstance.h"

namespace talvenor {

/// How gears and whetstones become stars of another gear. The client shows it, the server does it.
namespace GearEnhancement {

constexpr int kGoldForPoint = 100;
constexpr int kMostMaterials = 20;  // different ones at once

/// The points from one star to the next; 0 behind the highest one.
int PointsToNextStar(const ItemInstance& gear, int star);
/// What one piece of a material gives; 0 for what is none.
int PointsOf(const ItemInstance& material);

struct Progress {
    int star = 0;
    int points = 0;  // gathered towards the next star
};
/// Where a gear stands with so many points more.
Progress After(const ItemInstance& gear, int64_t gainedPoints);

}  // namespace GearEnhancement
}  // namespace talvenor
