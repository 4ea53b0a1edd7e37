#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class Image;
enum class ERace : int16_t;

/// Gives a background the colour of a race, and shows the race's land in its child "Land" or in `land`.
void ShowRaceBackground(const Ref<Image>& ground, ERace race, Ref<Image> land = {});

}  // namespace talvenor
