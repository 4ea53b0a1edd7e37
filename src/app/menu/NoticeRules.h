#pragma once

#include "ui/reddot/NoticeType.h"

namespace talvenor {

class ClientDataPlayer;

/// Returns true if something in an area waits for the player.
bool IsNoticeable(NoticeType area, const ClientDataPlayer& me);

}  // namespace talvenor
