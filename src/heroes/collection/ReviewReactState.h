#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a player thinks of a review.
ENUM(ReviewReactState, int, NONE, LIKE, DISLIKE)

}  // namespace talvenor
