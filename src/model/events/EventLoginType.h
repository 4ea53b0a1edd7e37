#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// The login calendars of the seasons.
ENUM(EventLoginType, int, NEW_YEAR, LUNAR_NEW_YEAR, VALENTINE, WOMEN_DAY, APRIL_FOOL_DAY,
     INTERNATIONAL_WORKERS, MOTHER_DAY, CHILDREN_DAY, FATHER_DAY, GAME_LAUNCH_ANNIVERSARY,
     INTERNALTIONAL_YOUTH, BACK2SCHOOL, HALLOWEEN, CHRISTMAS)

/// The lengths of these calendars.
ENUM(EventLoginStyle, int, Login5Day, Login7Day, Login10Day)

}  // namespace talvenor
