#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class Image;
enum class ERace : int16_t;

/// Gives a background the colour of a race, and shows the race's land if it has a child "Land".
void ShowRaceBackground(const Ref<Image>& ground, ERace race);

}  // namespace talvenor
