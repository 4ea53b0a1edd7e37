#pragma once

#include "data/Me.h"
#include "model/modes/TrailAscensionInfo.h"

namespace talvenor {

/// The player's climb as it stands now: pushes replace it, so screens ask each time.
inline std::shared_ptr<TrailAscensionInfo> MyTrail() {
    const auto trail = Me().Data.KeyTrailAscension.info;
    return trail ? trail : std::make_shared<TrailAscensionInfo>();
}

}  // namespace talvenor
