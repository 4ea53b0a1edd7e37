#pragma once

#include "ui/reddot/NoticeType.h"

namespace talvenor {

class ClientDataPlayer;

/// True if something in an area waits for the player. Screens that don't exist yet never count.
bool IsNoticeable(NoticeType area, const ClientDataPlayer& me);

}  // namespace talvenor
