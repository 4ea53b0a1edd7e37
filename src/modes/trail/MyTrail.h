#pragma once

#include "data/Me.h"
#include "model/modes/TrailAscensionInfo.h"

namespace talvenor {

/// Returns the player's progress on the trail. Don't keep it, because messages from the server replace it.
inline std::shared_ptr<TrailAscensionInfo> MyTrail() {
    const auto trail = Me().Data.KeyTrailAscension.info;
    return trail ? trail : std::make_shared<TrailAscensionInfo>();
}

}  // namespace talvenor
