#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class Image;
enum class ERace : int16_t;

/// The light in which screens show a hero of a race, and his land, if the ground has a child "Land".
void ShowRaceGround(const Ref<Image>& ground, ERace race);

}  // namespace talvenor
