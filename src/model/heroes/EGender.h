#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(EGender, int, Male = 1, Female = 2, Bisexual = 3, ThirdGender = 4)

}  // namespace talvenor
