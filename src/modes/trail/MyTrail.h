#pragma once

#include "data/ClientDataPlayer.h"
#include "modes/trail/TrailAscensionInfo.h"

namespace talvenor {

/// The player's climb as it stands now: pushes replace it, so screens ask each time.
inline std::shared_ptr<TrailAscensionInfo> MyTrail() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const auto trail = me ? me->Data.KeyTrailAscension.info : nullptr;
    return trail ? trail : std::make_shared<TrailAscensionInfo>();
}

}  // namespace talvenor
